namespace Verdanova.Game;

/// <summary>
/// Lists what orbits the world: its moons, the satellites that the player can build, and on some worlds the modules of an alien
/// ship.
/// </summary>
public sealed class SatellitesListTableViewController : PanelTableViewController
{
    public const int Moons = 0, Structures = 1, Modules = 2;

    /// <summary>The worlds that the player has to win to unlock the ship's modules, in the order of the modules.</summary>
    static readonly string[] worldsOfModules = ["Damu", "Aja", "Ruaumoko", "Asintmah", "Aranyani"];

    readonly int structures = (int)(QVOrbit.CanBuild(QVSatelliteType.PlanetaryDefenseNetwork, World)
        ? QVSatelliteType.Count
        : QVSatelliteType.PlanetaryDefenseNetwork);

    readonly bool hasShip = World.IsInBundle(QVWorldBundle.Trappist) && AppDelegate.hasAchievedVictoryOnWorld("Huanca");

    static QVGame World => AppDelegate.currentGame;

    /// <summary>Returns the moon in a row, or null for the row that says that the world has no moons.</summary>
    public static QVMoon? MoonAt(HXIndexPath path) => World.orbit.moons.ElementAtOrDefault(path.row - 1);

    public static QVSatelliteType TypeAt(HXIndexPath path) => (QVSatelliteType)(path.row - 1);

    /// <summary>Returns the ship's module in a row, or null if the player hasn't unlocked it yet.</summary>
    public static QVZorazovodModuleType? ModuleAt(HXIndexPath path) =>
        AppDelegate.hasAchievedVictoryOnWorld(worldsOfModules[path.row - 1]) ? (QVZorazovodModuleType)(path.row - 1) : null;

    public static string IconOf(QVSatelliteType type) => $"Satellite_{(int)type}";

    public override int GetNumberOfSectionsForTableView(TableView tableView) => hasShip ? 3 : 2;

    public override int GetNumberOfRowsForTableViewInSection(TableView tableView, int section) => 1 + section switch
    {
        Moons => Math.Max(1, World.orbit.moons.Count),
        Structures => structures,
        _ => worldsOfModules.Length,
    };

    protected override (string Title, string Subtitle, string Icon) HeaderOf(int section) => section switch
    {
        Moons => ("Natural Satellites", "Establish lunar cities for your citizens.", "Icon_Moon"),
        Structures => ("Artificial Satellites", "Massive projects with enormous benefits.", "Icon_Satellites"),
        _ => ("Zorazovod", "An alien mothership with incredible abilities.", "Icon_Zorazovod"),
    };

    protected override void OnStart()
    {
        if (QVArchiver.LoadAll().gameIDEntries.Count == 0)
            AppDelegate.StartChildCoroutine(AppDelegate.tutorialHighlightAtFrame(FrameOf(new(Moons, 1))));
    }

    protected override object? DetailsAt(HXIndexPath path) => path.section switch
    {
        Moons => MoonAt(path),
        Modules => ModuleAt(path),
        _ => TypeAt(path),
    };

    protected override void Fill(QVBaseTableViewCell cell, HXIndexPath path)
    {
        const float Dimmed = 0.6f;
        base.Fill(cell, path);
        var (icon, title, subtitle, isThere) = Describe(path);
        cell.SetIcon(Assets.Get<Sprite>(icon));
        cell.icon!.Color = QVConstants.QVColorBlueGlow;
        (cell.title.Text, cell.subtitle.Text) = (title, subtitle);
        cell.PlaceTexts();
        // Dims the icon and the texts, but not the cell itself, so that a selected row keeps its highlight.
        cell.icon.Alpha = cell.title.Alpha = cell.subtitle.Alpha = isThere ? 1 : Dimmed;
    }

    static (string Icon, string Title, string Subtitle, bool IsThere) Describe(HXIndexPath path)
    {
        if (path.section == Moons)
            return MoonAt(path) is { } moon
                ? ("Icon_Moon", Label.Escape(moon.name), QVLocalization.stringForKey("pop. %@", QVConstants.QVFormatPopulation(moon.population)), true)
                : ("Icon_Moon", QVLocalization.stringForKey("(No Moons)"), "", false);
        if (path.section == Structures)
            return Texts(IconOf(TypeAt(path)), QVOrbit.infoForSatelliteType(TypeAt(path))!, World.orbit.hasBuiltSatelliteOfType(TypeAt(path)), IsUnderWay(TypeAt(path)));
        return ModuleAt(path) is { } module
            ? Texts("Icon_Zorazovod", QVGame.infoForModuleType(module)!, true)
            : ("Icon_Zorazovod", QVLocalization.stringForKey("(empty slot)"), "", false);

        static (string, string, string, bool) Texts(string icon, Dictionary<string, string> info, bool isThere, bool isUnderWay = false) =>
            (icon, QVLocalization.stringForKey(info["name"]), QVLocalization.stringForKey(isUnderWay ? "(Under Construction)" : info["tagline"]), isThere || isUnderWay);

        static bool IsUnderWay(QVSatelliteType type) => World.orbit.constructionTimerForSatelliteOfType(type)!.isActive();
    }
}
