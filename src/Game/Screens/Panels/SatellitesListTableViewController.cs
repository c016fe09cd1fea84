namespace Verdanova.Game;

/// <summary>
/// Lists what orbits the world: its moons, the satellites that the player can build, and on some worlds the modules of an alien
/// ship.
/// </summary>
public sealed class SatellitesListTableViewController : PanelTableViewController
{
    /// <summary>What a row shows. Rows for things that don't exist yet are dimmed.</summary>
    readonly record struct RowContent(string Icon, string Title, string Subtitle, bool IsDimmed);

    public const int Moons = 0, Structures = 1, Modules = 2;

    const string MoonIcon = "Icon_Moon", ShipIcon = "Icon_Zorazovod";

    /// <summary>The worlds that the player has to win to unlock the ship's modules, in the order of the modules.</summary>
    static readonly string[] worldsOfModules = ["Damu", "Aja", "Ruaumoko", "Asintmah", "Aranyani"];

    /// <summary>The number of satellites in the list. The last one, the defense network, isn't available everywhere.</summary>
    readonly int satelliteCount = (int)(QVOrbit.CanBuild(QVSatelliteType.PlanetaryDefenseNetwork, World)
        ? QVSatelliteType.Count
        : QVSatelliteType.PlanetaryDefenseNetwork);

    readonly bool hasShip = World.IsInBundle(QVWorldBundle.Trappist) && AppDelegate.hasAchievedVictoryOnWorld("Huanca");

    static QVGame World => AppDelegate.currentGame;

    /// <summary>Returns the moon in a row, or null for the row that says that the world has no moons.</summary>
    public static QVMoon? MoonAt(HXIndexPath path) => World.orbit.moons.ElementAtOrDefault(path.row - 1);

    public static QVSatelliteType TypeAt(HXIndexPath path) => (QVSatelliteType)(path.row - 1);

    /// <summary>Returns the ship's module in a row, or null if the player hasn't unlocked it yet.</summary>
    public static QVZorazovodModuleType? ModuleAt(HXIndexPath path)
    {
        var index = path.row - 1;
        return AppDelegate.hasAchievedVictoryOnWorld(worldsOfModules[index]) ? (QVZorazovodModuleType)index : null;
    }

    public static string IconOf(QVSatelliteType type) => $"Satellite_{(int)type}";

    public override int GetNumberOfSectionsForTableView(TableView tableView) => hasShip ? 3 : 2;

    public override int GetNumberOfRowsForTableViewInSection(TableView tableView, int section) => 1 + section switch
    {
        Moons => Math.Max(1, World.orbit.moons.Count),
        Structures => satelliteCount,
        _ => worldsOfModules.Length,
    };

    protected override (string Title, string Subtitle, string Icon) HeaderOf(int section) => section switch
    {
        Moons => ("Natural Satellites", "Establish lunar cities for your citizens.", MoonIcon),
        Structures => ("Artificial Satellites", "Massive projects with enormous benefits.", "Icon_Satellites"),
        _ => ("Zorazovod", "An alien mothership with incredible abilities.", ShipIcon),
    };

    protected override void OnStart()
    {
        var hasSavedGames = QVArchiver.LoadAll().gameIDEntries.Count > 0;
        if (!hasSavedGames)
            AppDelegate.StartChildCoroutine(AppDelegate.tutorialHighlightAtFrame(GetRowFrame(new(Moons, 1))));
    }

    protected override object? GetDetails(HXIndexPath path) => path.section switch
    {
        Moons => MoonAt(path),
        Modules => ModuleAt(path),
        _ => TypeAt(path),
    };

    protected override void Fill(QVBaseTableViewCell cell, HXIndexPath path)
    {
        base.Fill(cell, path);
        var content = path.section switch
        {
            Moons => DescribeMoon(MoonAt(path)),
            Structures => DescribeSatellite(TypeAt(path)),
            _ => DescribeModule(ModuleAt(path)),
        };

        cell.SetIcon(Assets.Get<Sprite>(content.Icon));
        cell.icon!.Color = QVConstants.QVColorBlueGlow;
        cell.title.Text = content.Title;
        cell.subtitle.Text = content.Subtitle;
        cell.ArrangeTexts();

        // Dims the icon and the texts, but not the cell itself, so that a selected row keeps its highlight.
        var opacity = content.IsDimmed ? 0.6f : 1;
        cell.icon.Alpha = opacity;
        cell.title.Alpha = opacity;
        cell.subtitle.Alpha = opacity;
    }

    static RowContent DescribeMoon(QVMoon? moon)
    {
        if (moon == null)
            return new(MoonIcon, QVLocalization.stringForKey("(No Moons)"), "", IsDimmed: true);
        var population = QVLocalization.stringForKey("pop. %@", QVConstants.QVFormatPopulation(moon.population));
        return new(MoonIcon, Label.Escape(moon.name), population, IsDimmed: false);
    }

    static RowContent DescribeSatellite(QVSatelliteType type)
    {
        var texts = QVOrbit.FindTexts(type)!;
        var isBuilt = World.orbit.hasBuiltSatelliteOfType(type);
        var isUnderConstruction = World.orbit.constructionTimerForSatelliteOfType(type)!.isActive();
        var subtitle = isUnderConstruction ? "(Under Construction)" : texts.Tagline;
        return new(IconOf(type), QVLocalization.stringForKey(texts.Name), QVLocalization.stringForKey(subtitle),
            IsDimmed: !isBuilt && !isUnderConstruction);
    }

    /// <param name="module">The module, or null if the player hasn't unlocked it yet.</param>
    static RowContent DescribeModule(QVZorazovodModuleType? module)
    {
        if (module == null)
            return new(ShipIcon, QVLocalization.stringForKey("(empty slot)"), "", IsDimmed: true);
        var texts = QVGame.FindTexts(module.Value)!;
        var title = QVLocalization.stringForKey(texts.Name);
        return new(ShipIcon, title, QVLocalization.stringForKey(texts.Tagline), IsDimmed: false);
    }
}
