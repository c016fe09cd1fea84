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
        var indexPath = new HXIndexPath((int)organism.tier + 1, OrganismsIn((int)organism.tier + 1).IndexOf(organism));
        tableView.scrollY = MathF.Min(tableView.GetRowStart(GetRowInTableViewForIndexPath(tableView, indexPath)),
            MathF.Max(0, tableView.scrollableHeight));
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
        const float Icon = 38, Support = 90;
        var summary = Node.View(SummaryName, cell);
        summary.Box.Fill();
        var picture = UIKit.addImage(Margin, (SummaryHeight - Icon) / 2, Icon, Icon, summary);
        picture.Sprite = Assets.Get<Sprite>(IsLand ? "Bio_Wolf" : "Bio_Fish");
        var left = Icon + 2 * Margin;
        var width = cell.width() - left - Support - 2 * Margin;
        var species = Biosphere.allOrganismsForTerrain(terrainType, true);
        Write(new(left, 9, width, 22), QVLocalization.stringForKey(IsLand ? "TERRESTRIAL" : "AQUATIC"), 18, Color.White)
            .Node.Name = "titleLabel";
        Write(new(left, 32, width, 15), species.Count == 0
            ? QVLocalization.stringForKey("Nothing lives here yet")
            : QVLocalization.stringForKey("Species: %@, in danger: %@", Numbers.Format(species.Count),
                Numbers.Format(species.Count(one => one.totalProjectedHealth() < Health.Threatened
                    || QVCurrentGame.FindDangerTo(one) != null))), 12, QVConstants.QVColorBlueGlow);
        var right = cell.width() - Support - Margin;
        var caption = Write(new(right, 9, Support, 12), QVLocalization.stringForKey("SUPPORT OFFERED"), 9,
            QVConstants.QVColorBlueGlow);
        caption.Alignment = Alignment.MiddleCenter;
        QVBiosphere.addSupportTrio(right, 24, Support, 22, Biosphere.microSupportOfferedForTerrain(terrainType),
            Biosphere.plantSupportOfferedForTerrain(terrainType), Biosphere.animalSupportOfferedForTerrain(terrainType), summary);

        Label Write(Rect frame, string text, float size, Color color)
        {
            var label = UIKit.AddText(summary, frame, text, size, letterSpacing: 5, color: color);
            label.Alignment = Alignment.MiddleLeft;
            label.Wraps = false;
            return label;
        }
    }

    protected override void Fill(QVBaseTableViewCell cell, HXIndexPath path)
    {
        base.Fill(cell, path);
        cell.Node.Find(HealthIssueName)?.DestroyNow();
        cell.title.Color = Color.White.WithAlpha(OrganismAt(path) != null || Biosphere.slotsAvailableForTerrain(terrainType) > 0
            ? 1
            : 0.5f);
        if (OrganismAt(path) is { } organism)
        {
            Fill(cell, organism);
        }
        else
        {
            cell.SetIcon(null);
            cell.title.Text = QVLocalization.stringForKey("+ Create New Organism");
            cell.subtitle.Text = "";
            cell.ArrangeTexts();
        }
    }

    void Fill(QVBaseTableViewCell cell, QVOrganism organism)
    {
        cell.SetIcon(organism.icon());
        if (organism.isAlienOrganism)
            cell.icon!.Color = new(1, 0, 1);
        cell.title.Text = organism.isAlienOrganism
            ? QVLocalization.JoinWithSpace(QVLocalization.stringForKey(organism.name),
                QVLocalization.stringForKey("(Native Lifeform)"))
            : Label.Escape(organism.name);
        cell.subtitle.Text = Health.Colored($"{organism.currentHealthString()} ({Health.Format(organism.currentHealth)})",
            organism.currentHealth)
                + " " + Health.Colored(organism.healthChangeString(), organism.totalProjectedHealth());
        cell.ArrangeTexts();
        if (HealthIssue.Of(organism) is { } ailment)
            cell.title.Node.setWidth(cell.title.Node.width() - ShowHealthIssue(cell.Node, ailment) - Margin);
    }

    /// <summary>
    /// Adds a health issue at the right end of a row. Returns the width that it takes from the name of the species.
    /// </summary>
    static float ShowHealthIssue(Node cell, HealthIssue ailment)
    {
        const float Icon = 14, Gap = 4;
        var color = Health.ColorOf(0);
        var label = UIKit.AddText(cell, new(0, 7, 0, 16), ailment.Name, 12, color: color);
        label.Node.Name = HealthIssueName;
        label.Alignment = Alignment.MiddleRight;
        label.IsHitTestVisible = false;
        label.Wraps = false;
        label.Node.setWidth(MathF.Min(MathF.Ceiling(label.PreferredWidth), 0.35f * cell.width()));
        label.Node.setRight(cell.width() - Margin);
        var icon = UIKit.addImage(-Icon - Gap, 1, Icon, Icon, label.Node);
        icon.Sprite = Assets.Get<Sprite>(ailment.Icon);
        icon.Color = ailment.Tint(color);
        icon.IsHitTestVisible = false;
        return label.Node.width() + Icon + Gap;
    }
}
