namespace Verdanova.Game;

/// <summary>The screen that lists all worlds, grouped by the bundles in which they are sold.</summary>
public sealed class BundleListViewController : WorldScreen
{
    /// <summary>The node with the controller of the list.</summary>
    public Node? bundleListTable;

    Label about = null!;

    public override bool CanReload => true;

    protected override void Build()
    {
        AddHeadline(QVLocalization.stringForKey("SELECT WORLD"));
        about = AddText("", new(60, 40, Width - 120, 16), 12, Color.White.WithAlpha(0.85f));
        about.Alignment = Alignment.MiddleCenter;
        bundleListTable = new Node(nameof(BundleListTableViewController));
        bundleListTable.Add<BundleListTableViewController>().SetupTableView(0, 62, Width, Height - 62);
    }

    protected override void GoBack() => Scenes.Load(nameof(MainMenu));

    /// <summary>Shows a sentence about the world under the mouse pointer. An empty name clears the text.</summary>
    internal void Describe(string planetName) => about.Text = WorldGuide.About(planetName) is { Length: > 0 } sentence
        ? $"<color=#81CDFF>{QVLocalization.stringForKey(planetName)}</color>   {sentence}" : "";

    internal void ShowOrbit(string planetName)
    {
        if (AppDelegate.bundleForPlanet(planetName) is not QVWorldBundle.Count and var bundle) // generated worlds have no bundle
            AppDelegate.LogCustom("Visited Bundle", new() { ["Bundle"] = $"{bundle}" });
        OrbitSelectionViewController.planetName = planetName;
        Scenes.Load(nameof(OrbitSelectionViewController));
    }
}

/// <summary>
/// Lists the worlds, with one row for each bundle. Below them are the random planet generator and the worlds that it has
/// generated, newest first.
/// </summary>
public sealed class BundleListTableViewController : QVBaseTableViewController
{
    const int GeneratedPerRow = 6;

    /// <summary>The last scroll position, which is restored when the list opens again.</summary>
    static float place;

    readonly List<string> generatedWorlds = QVArchiver.AllGeneratedWorldNames();

    static BundleListViewController Screen => Scenes.FindComponent<BundleListViewController>()!;

    protected override void OnStart()
    {
        tableView.ReloadData();
        tableView.scrollY = place;
        tableView.Node.Get<ScrollView>()!.Changed += _ => place = tableView.scrollY;
    }

    public override int GetNumberOfRowsForTableViewInSection(TableView tableView, int section) =>
        (int)QVWorldBundle.Count + 1 + generatedWorlds.Count / GeneratedPerRow;

    public override float GetHeightForIndexPathInTableView(TableView tableView, HXIndexPath indexPath) => WorldRow.Height;

    public override TableViewCell GetCellForTableViewAtIndexPath(TableView tableView, HXIndexPath indexPath)
    {
        var cell = Node.View("Bundle").Add<WorldRow>();
        cell.Node.Box.SizeDelta = new(tableView.Node.width(), WorldRow.Height);
        cell.Hovered += static (world, isOver) => Screen.Describe(isOver ? world.PlanetName : "");
        var drawnRow = indexPath.row - (int)QVWorldBundle.Count;
        if (drawnRow < 0)
        {
            cell.Show(QVLocalization.stringForKey(AppDelegate.BundleDisplayNames()[indexPath.row]),
                [.. AppDelegate.planetsInBundleAtIndex((QVWorldBundle)indexPath.row).Select(Entry)]);
        }
        else
        {
            cell.Show(drawnRow == 0 ? QVLocalization.stringForKey("Random Planet Generator") : "",
                [.. generatedWorlds.AsEnumerable().Reverse().Select(Entry).Prepend(Generator()).Skip(drawnRow * GeneratedPerRow)
                    .Take(GeneratedPerRow)]);
        }
        return cell;
    }

    static WorldRow.Entry Generator() =>
        new("Random", QVLocalization.stringForKey("New Planet"), Assets.Get<Sprite>("Bundle_Random")!,
        AppDelegate.HasPurchasedPlanet("Random"), false, 1, () => Scenes.Load(nameof(RandomPlanetViewController)));

    WorldRow.Entry Entry(string planetName) =>
        new(planetName, QVLocalization.stringForKey(planetName), Pictures.PortraitOf(planetName),
        generatedWorlds.Contains(planetName) || AppDelegate.HasPurchasedPlanet(planetName),
        AppDelegate.GameIDsOnPlanet(planetName).Count > 0,
        WorldSphere.ScaleForPlanet(planetName), () => Screen.ShowOrbit(planetName), WorldGuide.HasNatives(planetName),
        QVArchiver.VictoryHistory().HasAchievedVictoryOnWorld(planetName));
}
