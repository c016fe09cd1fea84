namespace Verdanova.Game;

// The named worlds by the bundles in which they are sold, and which of them the player has.
public sealed partial class AppDelegate
{
    const string QVAvailablePlanets = nameof(QVAvailablePlanets);

    static readonly string[][] bundles = [.. Enum.GetValues<QVWorldBundle>().Select(bundle => Names(w => w.Bundle == bundle))];

    /// <summary>In the order of <see cref="QVWorldBundle"/>: what the store calls them, and the player.</summary>
    static readonly (string Key, string Title)[] bundleNames =
    [
        ("VenusEarth", "Terrestrial Planets"),
        ("Jupiter", "Moons of Jupiter"),
        ("Saturn", "Moons of Saturn"),
        ("Uranus", "Moons of Uranus"),
        ("Neptune", "Moon of Neptune"),
        ("Dwarf", "Dwarf Planets"),
        ("Trappist", "TRAPPIST-1"),
        ("historicalearths", "Historical Earths"),
        ("Fictional", "Fictional Planets"),
    ];

    public static IReadOnlyList<string> planetsInBundleAtIndex(QVWorldBundle bundle) =>
        bundle is >= 0 and < QVWorldBundle.Count ? bundles[(int)bundle] : [];

    public static QVWorldBundle bundleForPlanet(string planetName) => StartingWorlds.BundleOf(planetName);
    public static IReadOnlyList<string> BundleDisplayNames() => [.. bundleNames.Select(name => name.Title)];

    public static bool HasPurchasedPlanet(string planetName) => QVArchiver.LoadList(QVAvailablePlanets)?.Contains(planetName) == true;

    /// <summary>The player may begin games on this world from now on.</summary>
    public static void addPlanetAndShowPopup(string planetName, bool showPopup, bool alwaysShowPopup)
    {
        Ashgrove.Log($"Adding Planet: {planetName}");
        QVArchiver.SaveListEntry(planetName, QVAvailablePlanets);
        var isOfEvent = savedGamesOnPlanet(planetName).Exists(world => world.game.isLTE);
        // These screens show by themselves what the player has.
        var isShown = Scenes.Active is nameof(GameViewController) or nameof(MainMenu) or nameof(BundleListViewController)
            or nameof(OrbitSelectionViewController);
        if (!isOfEvent && !alwaysShowPopup && (!showPopup || isShown || Notice.Open.Count > 0)) return;
        new Notice(QVLocalization.stringForKey("Planet Unlocked"), QVLocalization.stringForKey(
            "World unlocked", QVLocalization.stringForKey(planetName)))
        {
            Icon = $"Planet_{planetName}_Icon",
            IsMessage = true,
        }.Show();
    }

    static string[] Names(Func<StartingWorld, bool> isWanted) => [.. StartingWorlds.All.Where(isWanted).Select(w => w.Name)];
}
