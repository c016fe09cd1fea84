namespace Verdanova.Game;

// When sea or lava have left no place for a city: beginners get land again, for all others the world is lost.
public sealed partial class QVGame
{
    // Shares of the ground. Nobody finds a place on a smaller island, and beginners have some to choose from.
    const double LeastLand = 0.0001, LandForBeginners = 0.1;

    /// <summary>Nobody is left, and nothing on its way that would make room for others.</summary>
    public bool IsLost => cities.Count + outposts.Count == 0 && !orbit.moons.Exists(static moon => moon.isErisable())
        && (Covers(lavaRatio()) ? heatGrowthStatus() >= 0
            : difficulty != QVGameDifficulty.Beginner && Covers(oceanTotalRatio()) && waterGrowthStatus() >= 0);

    /// <summary>A place for a city, whoever is there now.</summary>
    bool HasLand => !Covers(Math.Max(oceanTotalRatio(), lavaRatio()));

    /// <param name="level">Of sea or lava: a share of the heights.</param>
    bool Covers(double level) => level > 0 && level > LevelThatLeaves(LeastLand);

    double LevelThatLeaves(double share) => DryLand.LevelThatLeaves(share, GroundMaps.Heights(planetName, gameID));

    /// <summary>Beginners may start again on dry land.</summary>
    void EndFlood()
    {
        var isDeep = seaLevel(forceRefresh: true) > elevationRange * 0.95f;
        if (!isDeep && (cities.Count > 0 || !Covers(oceanTotalRatio()))) return;
        foreach (var city in cities.Where(static city => city.heightAboveSeaLevel() <= 0).ToArray()) city.Remove();
        ShowLights();
        baseSeaLevel = elevationRange * LevelThatLeaves(LandForBeginners) / seaLevelHeatModifier(); // above 0, or there would be no sea
        seaLevel(forceRefresh: true); // what stands on the new land doesn't drown any more
    }
}
