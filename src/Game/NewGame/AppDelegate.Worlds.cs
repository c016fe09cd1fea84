namespace Verdanova.Game;

// Looks up the predefined worlds, the bundles in which they are sold, and which of them the player owns.
public sealed partial class AppDelegate
{
    /// <summary>The names of the worlds in each bundle.</summary>
    static readonly string[][] bundles = Array.ConvertAll(Enum.GetValues<QVWorldBundle>(),
        static bundle => GetNames(world => world.Bundle == bundle));

    public static IReadOnlyList<string> planetsInBundleAtIndex(QVWorldBundle bundle) =>
        bundle is >= 0 and < QVWorldBundle.Count ? bundles[(int)bundle] : [];

    public static QVWorldBundle bundleForPlanet(string planetName) => StartingWorlds.BundleOf(planetName);
    public static IReadOnlyList<string> BundleNames() => [.. StartingWorlds.Bundles.Select(static bundle => bundle.Key)];
    public static IReadOnlyList<string> BundleDisplayNames() => [.. StartingWorlds.Bundles.Select(static bundle => bundle.Title)];

    public static bool HasPurchasedPlanet(string planetName) =>
        QVArchiver.LoadList(QVConstants.QVAvailablePlanets)?.Contains(planetName) == true;

    /// <summary>Returns whether the player owns all predefined worlds. The random planet generator doesn't count.</summary>
    public static bool hasBoughtAllPlanets() => StartingWorlds.All.All(static world => HasPurchasedPlanet(world.Name));

    /// <summary>Unlocks a world, so that the player can start games on it.</summary>
    public static void addPlanetAndShowPopup(string planetName, bool showPopup, bool alwaysShowPopup) =>
        Goods.AddWorld(planetName, showPopup, alwaysShowPopup);

    /// <summary>Returns the bundles that contain a world that the player doesn't own.</summary>
    public static List<QVWorldBundle> UnpurchasedBundles() =>
        [.. GetUnownedWorlds().Select(static world => world.Bundle).Distinct().Order()];

    /// <summary>Returns the worlds that the player doesn't own and that are sold individually.</summary>
    public static List<string> UnpurchasedWorlds()
    {
        var soldWorlds = GetUnownedWorlds().Where(static world =>
            world.Bundle is not (QVWorldBundle.Trappist or QVWorldBundle.HistoricalEarths));
        return [.. soldWorlds.Select(static world => world.Name)];
    }

    static IEnumerable<StartingWorld> GetUnownedWorlds() =>
        StartingWorlds.All.Where(static world => !HasPurchasedPlanet(world.Name));

    static string[] GetNames(Func<StartingWorld, bool> isWanted) =>
        [.. StartingWorlds.All.Where(isWanted).Select(static world => world.Name)];
}
