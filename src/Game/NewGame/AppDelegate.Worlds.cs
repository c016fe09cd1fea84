namespace Verdanova.Game;

// Looks up the predefined worlds, the bundles in which they are sold, and which of them the player owns.
public sealed partial class AppDelegate
{
    static readonly string[][] bundles = [.. Enum.GetValues<QVWorldBundle>().Select(bundle => Names(w => w.Bundle == bundle))];

    public static IReadOnlyList<string> planetsInBundleAtIndex(QVWorldBundle bundle) =>
        bundle is >= 0 and < QVWorldBundle.Count ? bundles[(int)bundle] : [];

    public static QVWorldBundle bundleForPlanet(string planetName) => StartingWorlds.BundleOf(planetName);
    public static IReadOnlyList<string> BundleNames() => [.. StartingWorlds.Bundles.Select(static bundle => bundle.Key)];
    public static IReadOnlyList<string> BundleDisplayNames() => [.. StartingWorlds.Bundles.Select(static bundle => bundle.Title)];

    public static bool HasPurchasedPlanet(string planetName) =>
        QVArchiver.LoadList(QVConstants.QVAvailablePlanets)?.Contains(planetName) == true;

    /// <summary>Returns whether the player owns all predefined worlds. The random planet generator doesn't count.</summary>
    public static bool hasBoughtAllPlanets() => StartingWorlds.All.All(w => HasPurchasedPlanet(w.Name));

    /// <summary>Unlocks a world, so that the player can start games on it.</summary>
    public static void addPlanetAndShowPopup(string planetName, bool showPopup, bool alwaysShowPopup) =>
        Goods.AddWorld(planetName, showPopup, alwaysShowPopup);

    /// <summary>Returns the bundles that contain a world that the player doesn't own.</summary>
    public static List<QVWorldBundle> UnpurchasedBundles() =>
        [.. StartingWorlds.All.Where(w => !HasPurchasedPlanet(w.Name)).Select(w => w.Bundle).Distinct().Order()];

    /// <summary>Returns the worlds that the player doesn't own and that are sold individually.</summary>
    public static List<string> UnpurchasedWorlds() =>
        [.. Names(w => w.Bundle is not (QVWorldBundle.Trappist or QVWorldBundle.HistoricalEarths))
            .Where(name => !HasPurchasedPlanet(name))];

    static string[] Names(Func<StartingWorld, bool> isWanted) => [.. StartingWorlds.All.Where(isWanted).Select(w => w.Name)];
}
