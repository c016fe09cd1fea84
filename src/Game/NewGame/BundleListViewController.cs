namespace Verdanova.Game;

/// <summary>The screen that lists all worlds, grouped by the bundles in which they are sold.</summary>
public sealed class BundleListViewController : WorldScreen
{
    /// <summary>The node with the controller of the list.</summary>
    public Node? bundleListTable;

    Label description = null!;

    public override bool CanReload => true;

    protected override void Build()
    {
        AddHeadline(QVLocalization.stringForKey("SELECT WORLD"));
        description = AddText("", new(60, 40, Width - 120, 16), 12, Color.White.WithAlpha(0.85f));
        description.Alignment = Alignment.MiddleCenter;
        bundleListTable = new Node(nameof(BundleListTableViewController));
        bundleListTable.Add<BundleListTableViewController>().SetupTableView(0, 62, Width, Height - 62);
    }

    protected override void GoBack() => Scenes.Load(nameof(MainMenu));

    /// <summary>Shows a sentence about the world under the mouse pointer. An empty name clears the text.</summary>
    internal void Describe(string planetName)
    {
        var sentence = WorldGuide.Describe(planetName);
        description.Text = sentence == ""
            ? ""
            : $"<color=#81CDFF>{QVLocalization.stringForKey(planetName)}</color>   {sentence}";
    }

    internal void ShowOrbit(string planetName)
    {
        var bundle = AppDelegate.bundleForPlanet(planetName);
        var hasBundle = bundle != QVWorldBundle.Count; // generated worlds have none
        if (hasBundle)
            AppDelegate.LogCustom("Visited Bundle", new() { ["Bundle"] = $"{bundle}" });
        OrbitSelectionViewController.ShowWorld(planetName);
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
    static float lastScrollPosition;

    readonly List<string> generatedWorlds = QVArchiver.AllGeneratedWorldNames();

    static BundleListViewController Screen => Scenes.FindComponent<BundleListViewController>()!;

    protected override void OnStart()
    {
        tableView.ReloadData();
        tableView.scrollY = lastScrollPosition;
        tableView.Node.Get<ScrollView>()!.Changed += _ => lastScrollPosition = tableView.scrollY;
    }

    public override int GetNumberOfRowsForTableViewInSection(TableView tableView, int section) =>
        (int)QVWorldBundle.Count + 1 + generatedWorlds.Count / GeneratedPerRow;

    public override float GetHeightForIndexPathInTableView(TableView tableView, HXIndexPath indexPath) => WorldRow.Height;

    public override TableViewCell GetCellForTableViewAtIndexPath(TableView tableView, HXIndexPath indexPath)
    {
        var cell = Node.View("Bundle").Add<WorldRow>();
        cell.Node.Box.SizeDelta = new(tableView.Node.width(), WorldRow.Height);
        cell.Hovered += static (world, isOver) => Screen.Describe(isOver ? world.PlanetName : "");
        var generatedRow = indexPath.row - (int)QVWorldBundle.Count;
        if (generatedRow < 0)
            ShowBundle(cell, (QVWorldBundle)indexPath.row);
        else
            ShowGeneratedWorlds(cell, generatedRow);
        return cell;
    }

    void ShowBundle(WorldRow cell, QVWorldBundle bundle)
    {
        var title = AppDelegate.BundleDisplayNames()[(int)bundle];
        cell.Show(QVLocalization.stringForKey(title), [.. AppDelegate.planetsInBundleAtIndex(bundle).Select(CreateEntry)]);
    }

    /// <summary>Shows the generator, followed by the generated worlds. Only the first row has a title.</summary>
    void ShowGeneratedWorlds(WorldRow cell, int row)
    {
        var title = row == 0 ? QVLocalization.stringForKey("Random Planet Generator") : "";
        var newestFirst = generatedWorlds.AsEnumerable().Reverse();
        var entries = newestFirst.Select(CreateEntry).Prepend(CreateGeneratorEntry());
        cell.Show(title, [.. entries.Skip(row * GeneratedPerRow).Take(GeneratedPerRow)]);
    }

    static WorldRow.Entry CreateGeneratorEntry() => new(
        PlanetName: "Random",
        Title: QVLocalization.stringForKey("New Planet"),
        Portrait: Assets.Get<Sprite>("Bundle_Random")!,
        IsOwned: AppDelegate.HasPurchasedPlanet("Random"),
        IsPlayed: false,
        Scale: 1,
        Tapped: () => Scenes.Load(nameof(RandomPlanetViewController)));

    WorldRow.Entry CreateEntry(string planetName) => new(
        PlanetName: planetName,
        Title: QVLocalization.stringForKey(planetName),
        Portrait: Pictures.PortraitOf(planetName),
        IsOwned: generatedWorlds.Contains(planetName) || AppDelegate.HasPurchasedPlanet(planetName),
        IsPlayed: AppDelegate.GameIDsOnPlanet(planetName).Count > 0,
        Scale: WorldSphere.ScaleForPlanet(planetName),
        Tapped: () => Screen.ShowOrbit(planetName),
        HasNatives: WorldGuide.HasNatives(planetName),
        IsWon: QVArchiver.VictoryHistory().HasAchievedVictoryOnWorld(planetName));
}
