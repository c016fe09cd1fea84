namespace Verdanova.Game;

/// <summary>
/// Lists the species of the sea or of the land by tier, each with its health and its most serious problem. The last row of each
/// tier lets the player design a new species.
/// </summary>
public sealed class BiosphereTableViewController : PanelTableViewController
{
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

    public override int GetNumberOfSectionsForTableView(TableView tableView) => 5;

    public override int GetNumberOfRowsForTableViewInSection(TableView tableView, int section) =>
        section == 0 ? 1 : OrganismsIn(section).Count + 2;

    public override float GetHeightForIndexPathInTableView(TableView tableView, HXIndexPath indexPath) =>
        indexPath.section == 0 ? SummaryHeight : base.GetHeightForIndexPathInTableView(tableView, indexPath);

    protected override (string Title, string Subtitle, string Icon) HeaderOf(int section)
    {
        var (title, icon) = tiers[(int)terrainType][section - 1];
        return (title, IsLand ? "%d of %d terrestrial species (%d available)" : "%d of %d aquatic species (%d available)", icon);
    }

    /// <summary>Returns the number of species in the tier, the total for the terrain, and the number of free slots.</summary>
    protected override string[] GetSubtitleValues(int section) =>
    [
        Numbers.Format(OrganismsIn(section).Count),
        Numbers.Format(Biosphere.allOrganismsForTerrain(terrainType, true).Count),
        Numbers.Format(Biosphere.slotsAvailableForTerrain(terrainType)),
    ];

    protected override Color IconColor => Color.White;

    protected override object? GetDetails(HXIndexPath path) => OrganismAt(path);

    List<QVOrganism> OrganismsIn(int section) => Biosphere.arrayForTerrainAtIndex(terrainType, (QVOrganismTier)(section - 1));

    protected override void FillHeader(QVBaseTableViewHeaderCell cell, HXIndexPath indexPath)
    {
        var view = cell.Node;
        if (indexPath.section == 0)
        {
            while (view.Children.Count > 0)
                view.Children[^1].DestroyNow();
            AddSummary(view);
            return;
        }
        view.Find(SummaryName)?.DestroyNow(); // left over if the cell showed the summary before
        base.FillHeader(cell, indexPath);
    }

    /// <summary>
    /// Adds the number of species, the number that are in danger, and the total support that the species offer.
    /// </summary>
    void AddSummary(Node cell)
    {
        const float IconSize = 38, SupportWidth = 90;
        var summary = Node.View(SummaryName, cell);
        summary.Box.Fill();
        var picture = UIKit.addImage(Margin, (SummaryHeight - IconSize) / 2, IconSize, IconSize, summary);
        picture.Sprite = Assets.Get<Sprite>(IsLand ? "Bio_Wolf" : "Bio_Fish");

        var textLeft = IconSize + 2 * Margin;
        var textWidth = cell.width() - textLeft - SupportWidth - 2 * Margin;
        var terrainName = QVLocalization.stringForKey(IsLand ? "TERRESTRIAL" : "AQUATIC");
        var title = AddLabel(new(textLeft, 9, textWidth, 22), terrainName, 18, Color.White);
        title.Node.Name = "titleLabel";
        AddLabel(new(textLeft, 32, textWidth, 15), CountSpecies(), 12, QVConstants.QVColorBlueGlow);

        var supportLeft = cell.width() - SupportWidth - Margin;
        var caption = AddLabel(new(supportLeft, 9, SupportWidth, 12), QVLocalization.stringForKey("SUPPORT OFFERED"), 9,
            QVConstants.QVColorBlueGlow);
        caption.Alignment = Alignment.MiddleCenter;
        QVBiosphere.addSupportTrio(supportLeft, 24, SupportWidth, 22, Biosphere.microSupportOfferedForTerrain(terrainType),
            Biosphere.plantSupportOfferedForTerrain(terrainType), Biosphere.animalSupportOfferedForTerrain(terrainType), summary);

        Label AddLabel(Rect frame, string text, float size, Color color)
        {
            var label = UIKit.AddText(summary, frame, text, size, letterSpacing: 5, color: color);
            label.Alignment = Alignment.MiddleLeft;
            label.Wraps = false;
            return label;
        }
    }

    /// <summary>Returns a text with the number of species, and how many of them are in danger.</summary>
    string CountSpecies()
    {
        var species = Biosphere.allOrganismsForTerrain(terrainType, true);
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
        if (organism.isAlienOrganism)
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
        {
            var issueWidth = AddHealthIssue(cell.Node, issue);
            cell.title.Node.setWidth(cell.title.Node.width() - issueWidth - Margin);
        }
    }

    /// <summary>
    /// Adds a health issue at the right end of a row. Returns the width that it takes from the name of the species.
    /// </summary>
    static float AddHealthIssue(Node cell, HealthIssue issue)
    {
        const float Icon = 14, Gap = 4;
        var color = Health.ColorOf(0);
        var label = UIKit.AddText(cell, new(0, 7, 0, 16), issue.Name, 12, color: color);
        label.Node.Name = HealthIssueName;
        label.Alignment = Alignment.MiddleRight;
        label.IsHitTestVisible = false;
        label.Wraps = false;
        label.Node.setWidth(MathF.Min(MathF.Ceiling(label.PreferredWidth), 0.35f * cell.width()));
        label.Node.setRight(cell.width() - Margin);

        var icon = UIKit.addImage(-Icon - Gap, 1, Icon, Icon, label.Node);
        icon.Sprite = Assets.Get<Sprite>(issue.Icon);
        icon.Color = issue.Tint(color);
        icon.IsHitTestVisible = false;

        return label.Node.width() + Icon + Gap;
    }
}
