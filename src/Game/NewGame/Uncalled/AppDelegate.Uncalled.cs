namespace Verdanova.Game;

public sealed partial class AppDelegate
{
    public static bool hasAchievedVictoryOnWorld(string planetName, QVFaction faction) =>
        QVArchiver.VictoryHistory().HasAchievedVictoryOnWorld(planetName, faction);

    public static int victoryCount() => QVArchiver.VictoryHistory().Count();

    static readonly string[] ice = Names(w => w.IsIce);

    /// <summary>Worlds whose water is a shell of ice.</summary>
    public static IReadOnlyList<string> iceWorlds() => ice;

    public static bool IsPlanetInBundle(string planetName, QVWorldBundle bundle) =>
        planetsInBundleAtIndex(bundle).Contains(planetName);

    public static IReadOnlyList<string> BundleNames() => [.. StartingWorlds.Bundles.Select(static bundle => bundle.Key)];

    /// <summary>Those with a world that the player doesn't have.</summary>
    public static List<QVWorldBundle> UnpurchasedBundles() =>
        [.. StartingWorlds.All.Where(w => !HasPurchasedPlanet(w.Name)).Select(w => w.Bundle).Distinct().Order()];

    /// <summary>As far as they are sold one by one.</summary>
    public static List<string> UnpurchasedWorlds() =>
        [.. Names(w => w.Bundle is not (QVWorldBundle.Trappist or QVWorldBundle.HistoricalEarths)).Where(name => !HasPurchasedPlanet(name))];
}
