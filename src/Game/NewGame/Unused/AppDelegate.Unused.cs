namespace Verdanova.Game;

public sealed partial class AppDelegate
{
    public static bool hasAchievedVictoryOnWorld(string planetName, QVFaction faction) =>
        QVArchiver.VictoryHistory().HasAchievedVictoryOnWorld(planetName, faction);

    public static int victoryCount() => QVArchiver.VictoryHistory().Count();

    static readonly string[] ice = GetNames(static world => world.IsIce);

    /// <summary>Returns the worlds whose water is a shell of ice.</summary>
    public static IReadOnlyList<string> iceWorlds() => ice;

    public static bool IsPlanetInBundle(string planetName, QVWorldBundle bundle) =>
        planetsInBundleAtIndex(bundle).Contains(planetName);
}
