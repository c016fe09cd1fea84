namespace Verdanova.Game;

// The named worlds by the bundles in which they are sold.
public sealed partial class AppDelegate
{
    static readonly string[][] bundles = [.. Enum.GetValues<QVWorldBundle>().Select(bundle => Names(w => w.Bundle == bundle))];
    static readonly string[] ice = Names(w => w.IsIce);

    /// <summary>Worlds whose water is a shell of ice.</summary>
    public static IReadOnlyList<string> iceWorlds() => ice;

    public static IReadOnlyList<string> planetsInBundleAtIndex(QVWorldBundle bundle) =>
        bundle is >= 0 and < QVWorldBundle.Count ? bundles[(int)bundle] : [];

    public static bool IsPlanetInBundle(string planetName, QVWorldBundle bundle) =>
        planetsInBundleAtIndex(bundle).Contains(planetName);

    /// <summary><see cref="QVWorldBundle.Count"/> for a world that is in none.</summary>
    public static QVWorldBundle bundleForPlanet(string planetName) =>
        StartingWorlds.Find(planetName)?.Bundle ?? QVWorldBundle.Count;

    static string[] Names(Func<StartingWorld, bool> isWanted) => [.. StartingWorlds.All.Where(isWanted).Select(w => w.Name)];
}
