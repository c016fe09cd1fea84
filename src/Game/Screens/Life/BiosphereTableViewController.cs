namespace Verdanova.Game;

/// <summary>
/// Lists the species of the sea or of the land by tier, each with its health and its most serious problem. The last row of each
/// tier lets the player design a new species.
/// </summary>
public sealed class BiosphereTableViewController : PanelTableViewController
{
    /// <summary>The first section, which consists of the summary. A section for each tier follows.</summary>
    const int Summary = 0;

    const string SummaryName = "Summary", HealthIssueName = "Trouble";
    const float SummaryHeight = 58, Margin = 10;

    /// <summary>The title and icon of each tier, indexed by terrain and tier.</summary>
    static readonly (string Title, string Icon)[][] tiers =
    [
        [("Microorganisms", "Bio_Archaea"), ("Algae", "Bio_Seaweed"), ("Herbivores", "Bio_Fish"), ("Carnivores", "Bio_Dolphin")],
        [("Microorganisms", "Bio_Protozoa"), ("Plants", "Bio_Leaf"), ("Herbivores", "Bio_Frog"), ("Carnivores", "Bio_Wolf")],
    ];

    static QVGame QVCurrentGame => QVGame.Current;
    public QVOrganismTerrainType terrainType;

    internal static string IconOf(QVOrganismTerrainType terrain, QVOrganismTier tier) => tiers[(int)terrain][(int)tier].Icon;

    QVBiosphere Biosphere => QVCurrentGame.biosphere;
    bool IsLand => terrainType == QVOrganismTerrainType.Land;

    /// <summary>Returns the species in a row. Null for headers and for the rows that create a new species.</summary>
    public QVOrganism? OrganismAt(HXIndexPath path) => OrganismsIn(path.section).ElementAtOrDefault(path.row - 1);

    /// <summary>Scrolls to a species, but leaves the row above it in view.</summary>
    public void Reveal(QVOrganism organism)
    {
        tableView.ReloadData();
        var section = (int)organism.tier + 1;
        var indexPath = new HXIndexPath(section, OrganismsIn(section).IndexOf(organism));
        var rowStart = tableView.GetRowStart(GetRowInTableViewForIndexPath(tableView, indexPath));
        tableView.scrollY = MathF.Min(rowStart, MathF.Max(0, tableView.scrollableHeight));
    }

    public override int GetNumberOfSectionsForTableView(TableView tableView) => 1 + tiers[(int)terrainType].Length;

    public override int GetNumberOfRowsForTableViewInSection(TableView tableView, int section)
    {
        const int ExtraRows = 2; // the header, and the row for designing a new species
        return section == Summary ? 1 : OrganismsIn(section).Count + ExtraRows;
    }

    public override float GetHeightForIndexPathInTableView(TableView tableView, HXIndexPath indexPath) =>
        indexPath.section == Summary ? SummaryHeight : base.GetHeightForIndexPathInTableView(tableView, indexPath);

    protected override (string Title, string Subtitle, string Icon) HeaderOf(int section)
    {
        var (title, icon) = tiers[(int)terrainType][section - 1];
        return (title, IsLand ? "%d of %d terrestrial species (%d available)" : "%d of %d aquatic species (%d available)", icon);
    }

    /// <summary>Returns the number of species in the tier, the total for the terrain, and the number of free slots.</summary>
    protected override string[] GetSubtitleValues(int section) =>
    [
        Numbers.Format(OrganismsIn(section).Count),
        Numbers.Format(Biosphere.allOrganismsForTerrain(terrainType, includeNativeSpecies: true).Count),
        Numbers.Format(Biosphere.slotsAvailableForTerrain(terrainType)),
    ];

    protected override Color IconColor => Color.White;

    protected override object? GetDetails(HXIndexPath path) => OrganismAt(path);

    List<QVOrganism> OrganismsIn(int section) => Biosphere.GetSpecies(terrainType, (QVOrganismTier)(section - 1));

    protected override void FillHeader(QVBaseTableViewHeaderCell cell, HXIndexPath indexPath)
    {
        if (indexPath.section == Summary)
        {
            cell.Node.DestroyAllChildrenNow();
            AddSummary(cell.Node);
            return;
        }
        cell.Node.Find(SummaryName)?.DestroyNow(); // left over if the cell showed the summary before
        base.FillHeader(cell, indexPath);
    }

    /// <summary>
    /// Adds the number of species, the number that are in danger, and the total support that the species offer.
    /// </summary>
    void AddSummary(Node cell)
    {
        const float PictureSize = 38, SupportWidth = 90, Top = 9;
        var summary = Node.View(SummaryName, cell);
        summary.Box.Fill();
        var picture = UIKit.addImage(Margin, (SummaryHeight - PictureSize) / 2, PictureSize, PictureSize, summary);
        picture.Sprite = Assets.Get<Sprite>(IsLand ? "Bio_Wolf" : "Bio_Fish");

        const float TextLeft = Margin + PictureSize + Margin;
        var supportLeft = cell.width() - Margin - SupportWidth;
        var lines = new LineStack(TextLeft, Top, width: supportLeft - Margin - TextLeft);
        var terrainName = QVLocalization.stringForKey(IsLand ? "TERRESTRIAL" : "AQUATIC");
        var title = AddSummaryText(summary, lines.AddLine(height: 22), terrainName, 18, Color.White);
        title.Node.Name = "titleLabel";
        AddSummaryText(summary, lines.AddLine(height: 15, gap: 1), CountSpecies(), 12, QVConstants.QVColorBlueGlow);

        var supportLines = new LineStack(supportLeft, Top, SupportWidth);
        var captionText = QVLocalization.stringForKey("SUPPORT OFFERED");
        var caption = AddSummaryText(summary, supportLines.AddLine(height: 12), captionText, 9, QVConstants.QVColorBlueGlow);
        caption.Alignment = Alignment.MiddleCenter;
        var support = supportLines.AddLine(height: 22, gap: 3);
        QVBiosphere.addSupportTrio(
            support.X, support.Y, support.Width, support.Height, Biosphere.microSupportOfferedForTerrain(terrainType),
            Biosphere.plantSupportOfferedForTerrain(terrainType), Biosphere.animalSupportOfferedForTerrain(terrainType), summary);
    }

    static Label AddSummaryText(Node summary, Rect frame, string text, float size, Color color)
    {
        var label = UIKit.AddText(summary, frame, text, size, letterSpacing: 5, color: color);
        label.Alignment = Alignment.MiddleLeft;
        label.Wraps = false;
        return label;
    }

    /// <summary>Returns a text with the number of species, and how many of them are in danger.</summary>
    string CountSpecies()
    {
        var species = Biosphere.allOrganismsForTerrain(terrainType, includeNativeSpecies: true);
        if (species.Count == 0) return QVLocalization.stringForKey("Nothing lives here yet");

        var endangeredCount = species.Count(static organism =>
            organism.totalProjectedHealth() < Health.Threatened || QVCurrentGame.FindDangerTo(organism) != null);
        return QVLocalization.stringForKey("Species: %@, in danger: %@", Numbers.Format(species.Count),
            Numbers.Format(endangeredCount));
    }

    protected override void Fill(QVBaseTableViewCell cell, HXIndexPath path)
    {
        base.Fill(cell, path);
        cell.Node.Find(HealthIssueName)?.DestroyNow();
        if (OrganismAt(path) is { } organism)
        {
            cell.title.Color = Color.White;
            Fill(cell, organism);
            return;
        }

        var hasFreeSlot = Biosphere.slotsAvailableForTerrain(terrainType) > 0;
        cell.title.Color = Color.White.WithAlpha(hasFreeSlot ? 1 : 0.5f);
        cell.SetIcon(null);
        cell.title.Text = QVLocalization.stringForKey("+ Create New Organism");
        cell.subtitle.Text = "";
        cell.ArrangeTexts();
    }

    void Fill(QVBaseTableViewCell cell, QVOrganism organism)
    {
        cell.SetIcon(organism.icon());
        if (organism.IsNative)
        {
            cell.icon!.Color = new(1, 0, 1);
            cell.title.Text = QVLocalization.JoinWithSpace(QVLocalization.stringForKey(organism.name),
                QVLocalization.stringForKey("(Native Lifeform)"));
        }
        else
        {
            cell.title.Text = Label.Escape(organism.name);
        }

        var health = $"{organism.currentHealthString()} ({Health.Format(organism.currentHealth)})";
        cell.subtitle.Text = Health.Colored(health, organism.currentHealth)
            + " " + Health.Colored(organism.healthChangeString(), organism.totalProjectedHealth());
        cell.ArrangeTexts();

        if (HealthIssue.Find(organism) is { } issue)
            AddHealthIssue(cell, issue);
    }

    /// <summary>Adds a health issue at the right end of a row, and shortens the name of the species to make room.</summary>
    static void AddHealthIssue(QVBaseTableViewCell cell, HealthIssue issue)
    {
        const float Top = 7, Height = 16, IconSize = 14, IconGap = 4;
        var row = cell.Node;
        var color = Health.ColorOf(0);
        var label = UIKit.AddText(row, new(0, Top, 0, Height), issue.Name, 12, color: color);
        label.Node.Name = HealthIssueName;
        label.Alignment = Alignment.MiddleRight;
        label.IsHitTestVisible = false;
        label.Wraps = false;

        var maxWidth = 0.35f * row.width();
        label.Node.setWidth(MathF.Min(MathF.Ceiling(label.PreferredWidth), maxWidth));
        label.Node.setRight(row.width() - Margin);

        var icon = UIKit.addImage(-IconSize - IconGap, 1, IconSize, IconSize, label.Node); // to the left of the label
        icon.Sprite = Assets.Get<Sprite>(issue.Icon);
        icon.Color = issue.Tint(color);
        icon.IsHitTestVisible = false;

        var issueLeft = label.Node.left() - IconGap - IconSize;
        cell.title.Node.setWidth(issueLeft - Margin - cell.title.Node.left());
    }
}
