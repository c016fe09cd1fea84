namespace Verdanova.Game;

/// <summary>
/// The genes that a species being designed may have next, each with the health that it would lead to; and when it has all five,
/// what can be done with it. The arrow keys choose a row, too.
/// </summary>
public sealed class GeneSelectionTableViewController : PanelTableViewController, IKeyHandler
{
    public const int Phylum = 1, Confirmation = 5;
    const string HealthName = "Health";

    static QVGame QVCurrentGame => QVGame.Current;

    /// <summary>Which one is chosen: 1 is the phylum, 2 to 4 are attributes, and with 5 all is chosen.</summary>
    public int geneIndex;
    public List<QVOrganismGeneType> availableGenes = [];

    /// <summary>With the genes that have been chosen.</summary>
    public QVOrganism organism = null!;

    /// <summary>The one that was tapped last, or to which the keyboard has gone.</summary>
    public int? SelectedRow => (int?)SelectedDetails;

    int RowCount => geneIndex == Confirmation ? 2 : availableGenes.Count;

    /// <summary>Shows what may come next.</summary>
    public void Open()
    {
        Select(null);
        tableView.ReloadData();
        tableView.scrollY = 0;
    }

    public override int GetNumberOfSectionsForTableView(TableView tableView) => 2;

    public override int GetNumberOfRowsForTableViewInSection(TableView tableView, int section) => section == 0 ? 1 : RowCount;

    protected override bool IsHeader(HXIndexPath path) => path.section == 0;

    protected override (string Title, string Subtitle, string Icon) HeaderOf(int section) => ("GENE LIBRARY", geneIndex switch
    {
        Phylum => "SELECT PHYLUM",
        Confirmation => "CONFIRMATION",
        _ => "SELECT ATTRIBUTE %d",
    }, Gene.PlainIcon);

    protected override string[] GetSubtitleValues(int section) => geneIndex is Phylum or Confirmation ? [] : [Numbers.Format(geneIndex - 1)];

    /// <summary>With what the figures of the rows mean.</summary>
    protected override void FillHeader(QVBaseTableViewHeaderCell cell, HXIndexPath indexPath)
    {
        const float Room = 65, Margin = 10;
        base.FillHeader(cell, indexPath);
        cell.Node.Find(HealthName)?.DestroyNow();
        var isListing = geneIndex != Confirmation;
        foreach (var text in cell.Node.GetAllInChildren<Label>()) text.Node.setWidth(cell.Node.width() - text.Node.left() - Margin - (isListing ? Room + Margin : 0));
        if (!isListing) return;
        var caption = UIKit.AddText(cell.Node, new(cell.Node.width() - Room - Margin, 8, Room, 28), QVLocalization.stringForKey("PROJECTED HEALTH"), 10, letterSpacing: 5);
        (caption.Node.Name, caption.Alignment) = (HealthName, Alignment.MiddleRight);
    }

    public override TableViewCell GetCellForTableViewAtIndexPath(TableView tableView, HXIndexPath indexPath)
    {
        var cell = base.GetCellForTableViewAtIndexPath(tableView, indexPath);
        if (cell is QVBaseTableViewCell row)
        {
            row.subtitle.Wraps = true; // a gene may do much
            UIKit.setLabelSize(row.subtitle, 10);
        }
        return cell;
    }

    protected override object? DetailsAt(HXIndexPath path) => path.section == 0 ? null : path.row;

    protected override void Fill(QVBaseTableViewCell cell, HXIndexPath path)
    {
        base.Fill(cell, path);
        cell.Node.Find(HealthName)?.DestroyNow();
        if (geneIndex == Confirmation)
        {
            cell.SetIcon(null);
            (cell.title.Text, cell.subtitle.Text) = (QVLocalization.stringForKey(path.row == 0 ? "CONFIRM ORGANISM" : "Reset Organism"), "");
            cell.PlaceTexts();
            return;
        }
        var gene = QVOrganism.infoForGeneType(availableGenes[path.row]);
        cell.SetIcon(QVOrganism.iconForGene(gene.Type));
        cell.icon!.Color = OrganismTableViewController.ColorOf(gene.Type);
        cell.title.Text = QVLocalization.stringForKey(gene.Name);
        cell.subtitle.Text = QVLocalization.Joined(gene.Effects.Length == 2 ? "\n" : QVLocalization.ListSeparator, gene.Effects.Select(static effect => effect.Format()));
        cell.PlaceTexts();
        cell.title.Node.setTop(-3);
        UIKit.setToRect(new(cell.subtitle.Node.left(), 20, cell.subtitle.Node.width(), 22), cell.subtitle.Node);
        ShowFigures(cell, HealthWith(gene.Type), gene.Type);
    }

    /// <summary>Where the species would be going with it.</summary>
    double HealthWith(QVOrganismGeneType gene)
    {
        var species = new QVOrganism("", organism.tier, organism.kingdom, organism.phylum, [organism.attribute1, organism.attribute2, organism.attribute3])
        {
            conservation = organism.conservation,
        };
        species.ChooseGene(geneIndex, gene);
        return species.totalProjectedHealth();
    }

    /// <summary>At the right: the health, and below it the gene as it is written.</summary>
    static void ShowFigures(QVBaseTableViewCell cell, double health, QVOrganismGeneType gene)
    {
        const float Room = 44, Margin = 10;
        var label = UIKit.AddText(cell.Node, new(cell.Node.width() - Room - Margin, 6, Room, 18), Health.Format(health), 15, color: Health.ColorOf(health));
        var code = UIKit.AddText(label.Node, new(0, 20, Room, 12), Code(gene), 9, letterSpacing: 20);
        label.Node.Name = HealthName;
        foreach (var text in new[] { label, code }) (text.Alignment, text.IsHitTestVisible, text.Wraps) = (Alignment.MiddleRight, false, false);
        foreach (var text in new[] { cell.title, cell.subtitle }) text.Node.setWidth(text.Node.width() - Room - Margin);
    }

    /// <summary>In the colors that its nucleotides have on the strand, but lighter: most of all the blue one.</summary>
    static string Code(QVOrganismGeneType gene) => string.Concat(QVOrganism.geneStringForType(gene).Select(static letter =>
    {
        var color = QVBiosphere.colorForNucleotide(letter);
        return Label.Colored(letter.ToString(), Color.Lerp(color, Color.White, 0.35f + 0.25f * color.B));
    }));

    bool IKeyHandler.KeyPressed(Key key)
    {
        var way = key == Key.Down ? 1 : key == Key.Up ? -1 : 0;
        if (way == 0 || ArrowKeys.IsPopupOpen) return false;
        var row = Math.Clamp((SelectedRow ?? -1) + way, 0, RowCount - 1);
        Select(row);
        if (row > 0) row++; // with the first one the header is to be seen, too
        if (tableView.GetRowStart(row) < tableView.scrollY) tableView.scrollY = tableView.GetRowStart(row);
        else tableView.scrollY = MathF.Max(tableView.scrollY, tableView.GetRowEnd(row) - tableView.Node.height());
        return true;
    }
}
