namespace Verdanova.Game;

/// <summary>
/// Lists the genes that the player can choose next while designing a species, each with the projected health that it would lead
/// to. After the last gene, the list offers to confirm or reset the design. The arrow keys also select rows.
/// </summary>
public sealed class GeneSelectionTableViewController : PanelTableViewController, IKeyHandler
{
    /// <summary>
    /// Values of <see cref="geneIndex"/>: the first gene that the player chooses, and the number after the last one. The genes
    /// between them are the attributes.
    /// </summary>
    public const int Phylum = 1, Confirmation = 5;

    /// <summary>The section with the header. The genes, or the two buttons after the last gene, are in the other one.</summary>
    const int HeaderSection = 0;

    const string HealthName = "Health";
    const float Margin = 10;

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

    /// <summary>Whether all genes have been chosen. The rows then confirm or reset the design.</summary>
    bool IsComplete => geneIndex == Confirmation;

    int RowCount => IsComplete ? 2 : availableGenes.Count;

    /// <summary>Reloads the list for the next gene, clears the selection, and scrolls to the top.</summary>
    public void Open()
    {
        Select(null);
        tableView.ReloadData();
        tableView.scrollY = 0;
    }

    public override int GetNumberOfSectionsForTableView(TableView tableView) => 2;

    public override int GetNumberOfRowsForTableViewInSection(TableView tableView, int section) =>
        section == HeaderSection ? 1 : RowCount;

    protected override bool IsHeader(HXIndexPath path) => path.section == HeaderSection;

    protected override (string Title, string Subtitle, string Icon) HeaderOf(int section)
    {
        var subtitle = geneIndex switch
        {
            Phylum => "SELECT PHYLUM",
            Confirmation => "CONFIRMATION",
            _ => "SELECT ATTRIBUTE %d",
        };
        return ("GENE LIBRARY", subtitle, Gene.PlainIcon);
    }

    protected override string[] GetSubtitleValues(int section) =>
        geneIndex is Phylum or Confirmation ? [] : [Numbers.Format(geneIndex - 1)];

    /// <summary>Fills the header. If the list contains genes, also adds a caption for their projected health.</summary>
    protected override void FillHeader(QVBaseTableViewHeaderCell cell, HXIndexPath indexPath)
    {
        const float CaptionTop = 8, CaptionWidth = 65, CaptionHeight = 28;
        base.FillHeader(cell, indexPath);
        var header = cell.Node;
        header.Find(HealthName)?.DestroyNow();

        var captionLeft = header.width() - Margin - CaptionWidth;
        var textsRight = IsComplete ? header.width() - Margin : captionLeft - Margin;
        foreach (var text in header.GetAllInChildren<Label>())
            text.Node.setWidth(textsRight - text.Node.left());
        if (IsComplete) return;

        var captionFrame = new Rect(captionLeft, CaptionTop, CaptionWidth, CaptionHeight);
        var captionText = QVLocalization.stringForKey("PROJECTED HEALTH");
        var caption = UIKit.AddText(header, captionFrame, captionText, 10, letterSpacing: 5);
        caption.Node.Name = HealthName;
        caption.Alignment = Alignment.MiddleRight;
    }

    protected override object? GetDetails(HXIndexPath path) => IsHeader(path) ? null : path.row;

    protected override void Fill(QVBaseTableViewCell cell, HXIndexPath path)
    {
        base.Fill(cell, path);
        cell.Node.Find(HealthName)?.DestroyNow();
        if (IsComplete)
            FillButton(cell, path.row == 0 ? "CONFIRM ORGANISM" : "Reset Organism");
        else
            FillGene(cell, QVOrganism.infoForGeneType(availableGenes[path.row]));
    }

    static void FillButton(QVBaseTableViewCell cell, string title)
    {
        cell.SetIcon(null);
        cell.title.Text = QVLocalization.stringForKey(title);
        cell.subtitle.Text = "";
        cell.ArrangeTexts();
    }

    /// <summary>Shows a gene with its effects, and the projected health that it would lead to.</summary>
    void FillGene(QVBaseTableViewCell cell, Gene gene)
    {
        cell.SetIcon(QVOrganism.iconForGene(gene.Type));
        cell.icon!.Color = OrganismTableViewController.GetIconColor(gene.Type);
        cell.title.Text = QVLocalization.stringForKey(gene.Name);
        var separator = gene.Effects.Length == 2 ? "\n" : QVLocalization.ListSeparator; // two effects get a line each
        cell.subtitle.Text = QVLocalization.Join(separator, gene.Effects.Select(static effect => effect.Format()));
        cell.ArrangeTexts();

        // Make room for two lines of effects.
        cell.subtitle.Wraps = true;
        UIKit.setLabelSize(cell.subtitle, 10);
        var effects = cell.subtitle.Node;
        cell.title.Node.setTop(-3);
        effects.setTop(-20);
        effects.setHeight(22);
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
        const float Top = 6, Width = 44, HealthHeight = 18;
        var healthFrame = new Rect(cell.Node.width() - Margin - Width, Top, Width, HealthHeight);
        var healthLabel = UIKit.AddText(cell.Node, healthFrame, Health.Format(health), 15, color: Health.ColorOf(health));
        healthLabel.Node.Name = HealthName;
        AlignRight(healthLabel);

        const float CodeTop = HealthHeight + 2, CodeHeight = 12;
        var codeFrame = new Rect(0, CodeTop, Width, CodeHeight);
        var code = UIKit.AddText(healthLabel.Node, codeFrame, FormatGeneCode(gene), 9, letterSpacing: 20);
        AlignRight(code);

        cell.title.Node.setWidth(cell.title.Node.width() - Width - Margin);
        cell.subtitle.Node.setWidth(cell.subtitle.Node.width() - Width - Margin);

        static void AlignRight(Label label)
        {
            label.Alignment = Alignment.MiddleRight;
            label.IsHitTestVisible = false;
            label.Wraps = false;
        }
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
            var whiteness = 0.35f + 0.25f * color.B;
            return Label.Colored(letter.ToString(), Color.Lerp(color, Color.White, whiteness));
        }
    }

    bool IKeyHandler.KeyPressed(Key key)
    {
        if (key is not (Key.Up or Key.Down) || ArrowKeys.IsPopupOpen) return false;

        var step = key == Key.Down ? 1 : -1;
        var rowBefore = SelectedRow ?? -1; // without a selection, the down key selects the first row
        var row = Math.Clamp(rowBefore + step, 0, RowCount - 1);
        Select(row);

        // In the table, the header comes first, so the index is one higher. For the first row, scroll to the header, so that both
        // are visible.
        var tableRow = row == 0 ? 0 : row + 1;
        tableView.ScrollIntoView(tableRow);
        return true;
    }
}
