namespace Verdanova.Game;

/// <summary>
/// Lists the genes that the player can choose next while designing a species, each with the projected health that it would lead
/// to. After the last gene, the list offers to confirm or reset the design. The arrow keys also select rows.
/// </summary>
public sealed class GeneSelectionTableViewController : PanelTableViewController, IKeyHandler
{
    public const int Phylum = 1, Confirmation = 5;
    const string HealthName = "Health";

    static QVGame QVCurrentGame => QVGame.Current;

    /// <summary>
    /// The index of the gene to choose next: 1 for the phylum, 2 to 4 for the attributes, or 5 if all genes have been chosen.
    /// </summary>
    public int geneIndex;
    public List<QVOrganismGeneType> availableGenes = [];

    /// <summary>The species that the player is designing, with the genes chosen so far.</summary>
    public QVOrganism organism = null!;

    /// <summary>The index of the row that was last tapped or selected with the arrow keys. Null if there is none.</summary>
    public int? SelectedRow => (int?)SelectedDetails;

    int RowCount => geneIndex == Confirmation ? 2 : availableGenes.Count;

    /// <summary>Reloads the list for the next gene, clears the selection, and scrolls to the top.</summary>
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

    protected override string[] GetSubtitleValues(int section) =>
        geneIndex is Phylum or Confirmation ? [] : [Numbers.Format(geneIndex - 1)];

    /// <summary>Fills the header. If the list contains genes, also adds a caption for their projected health.</summary>
    protected override void FillHeader(QVBaseTableViewHeaderCell cell, HXIndexPath indexPath)
    {
        const float Room = 65, Margin = 10;
        base.FillHeader(cell, indexPath);
        cell.Node.Find(HealthName)?.DestroyNow();
        var isListing = geneIndex != Confirmation;
        foreach (var text in cell.Node.GetAllInChildren<Label>())
            text.Node.setWidth(cell.Node.width() - text.Node.left() - Margin - (isListing ? Room + Margin : 0));
        if (!isListing) return;

        var caption = UIKit.AddText(cell.Node, new(cell.Node.width() - Room - Margin, 8, Room, 28),
            QVLocalization.stringForKey("PROJECTED HEALTH"), 10, letterSpacing: 5);
        caption.Node.Name = HealthName;
        caption.Alignment = Alignment.MiddleRight;
    }

    public override TableViewCell GetCellForTableViewAtIndexPath(TableView tableView, HXIndexPath indexPath)
    {
        var cell = base.GetCellForTableViewAtIndexPath(tableView, indexPath);
        if (cell is QVBaseTableViewCell row)
        {
            row.subtitle.Wraps = true; // a gene can have many effects
            UIKit.setLabelSize(row.subtitle, 10);
        }
        return cell;
    }

    protected override object? GetDetails(HXIndexPath path) => path.section == 0 ? null : path.row;

    protected override void Fill(QVBaseTableViewCell cell, HXIndexPath path)
    {
        base.Fill(cell, path);
        cell.Node.Find(HealthName)?.DestroyNow();
        if (geneIndex == Confirmation)
        {
            cell.SetIcon(null);
            cell.title.Text = QVLocalization.stringForKey(path.row == 0 ? "CONFIRM ORGANISM" : "Reset Organism");
            cell.subtitle.Text = "";
            cell.ArrangeTexts();
            return;
        }

        var gene = QVOrganism.infoForGeneType(availableGenes[path.row]);
        cell.SetIcon(QVOrganism.iconForGene(gene.Type));
        cell.icon!.Color = OrganismTableViewController.GetIconColor(gene.Type);
        cell.title.Text = QVLocalization.stringForKey(gene.Name);
        cell.subtitle.Text = QVLocalization.Join(gene.Effects.Length == 2 ? "\n" : QVLocalization.ListSeparator,
            gene.Effects.Select(static effect => effect.Format()));
        cell.ArrangeTexts();

        cell.title.Node.setTop(-3);
        UIKit.setToRect(new(cell.subtitle.Node.left(), 20, cell.subtitle.Node.width(), 22), cell.subtitle.Node);
        AddHealthAndCode(cell, GetHealthWithGene(gene.Type), gene.Type);
    }

    /// <summary>Returns what the projected health of the species would be with an additional gene.</summary>
    double GetHealthWithGene(QVOrganismGeneType gene)
    {
        var species = new QVOrganism("", organism.tier, organism.kingdom, organism.phylum,
            [organism.attribute1, organism.attribute2, organism.attribute3])
        {
            conservation = organism.conservation,
        };
        species.ChooseGene(geneIndex, gene);
        return species.totalProjectedHealth();
    }

    /// <summary>Adds the projected health at the right end of a row, with the three-letter code of the gene below it.</summary>
    static void AddHealthAndCode(QVBaseTableViewCell cell, double health, QVOrganismGeneType gene)
    {
        const float Room = 44, Margin = 10;
        var label = UIKit.AddText(cell.Node, new(cell.Node.width() - Room - Margin, 6, Room, 18), Health.Format(health), 15,
            color: Health.ColorOf(health));
        var code = UIKit.AddText(label.Node, new(0, 20, Room, 12), FormatGeneCode(gene), 9, letterSpacing: 20);
        label.Node.Name = HealthName;

        foreach (var text in new[] { label, code })
        {
            text.Alignment = Alignment.MiddleRight;
            text.IsHitTestVisible = false;
            text.Wraps = false;
        }
        foreach (var text in new[] { cell.title, cell.subtitle })
            text.Node.setWidth(text.Node.width() - Room - Margin);
    }

    /// <summary>
    /// Returns the three-letter code of a gene. Each letter has the color of its nucleotide on the strand, but lighter,
    /// especially if it is blue.
    /// </summary>
    static string FormatGeneCode(QVOrganismGeneType gene)
    {
        return string.Concat(QVOrganism.geneStringForType(gene).Select(FormatLetter));

        static string FormatLetter(char letter)
        {
            var color = QVBiosphere.colorForNucleotide(letter);
            return Label.Colored(letter.ToString(), Color.Lerp(color, Color.White, 0.35f + 0.25f * color.B));
        }
    }

    bool IKeyHandler.KeyPressed(Key key)
    {
        if (key is not (Key.Up or Key.Down) || ArrowKeys.IsPopupOpen) return false;

        var step = key == Key.Down ? 1 : -1;
        var row = Math.Clamp((SelectedRow ?? -1) + step, 0, RowCount - 1);
        Select(row);

        // In the table, the header comes first, so the index is one higher. For the first row, scroll to the header, so that both
        // are visible.
        var tableRow = row == 0 ? 0 : row + 1;
        var rowStart = tableView.GetRowStart(tableRow);
        if (rowStart < tableView.scrollY)
            tableView.scrollY = rowStart;
        else
            tableView.scrollY = MathF.Max(tableView.scrollY, tableView.GetRowEnd(tableRow) - tableView.Node.height());
        return true;
    }
}
