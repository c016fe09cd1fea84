namespace Verdanova.Game;

// When sea or lava have left no place for a city: beginners get land again, for all others the world is lost.
public sealed partial class QVGame
{
    // Shares of the ground. Nobody finds a place on a smaller island, and beginners have some to choose from.
    const double LeastLand = 0.0001, LandForBeginners = 0.1;

    /// <summary>Nobody is left, and nothing on its way that would make room for others: an outpost needs less than a city.</summary>
    public bool IsLost => cities.Count == 0 && !orbit.moons.Exists(static moon => moon.isErisable())
        && (Covers(lavaRatio()) ? heatGrowthStatus() >= 0
            : difficulty != QVGameDifficulty.Beginner && Covers(oceanTotalRatio()) && waterGrowthStatus() >= 0);

    /// <summary>A place for a city, whoever is there now.</summary>
    internal bool HasLand => !Covers(Math.Max(oceanTotalRatio(), lavaRatio()));

    /// <param name="level">Of sea or lava: a share of the heights.</param>
    bool Covers(double level) => level > 0 && level > LevelThatLeaves(LeastLand);

    double LevelThatLeaves(double share) => DryLand.LevelThatLeaves(share, GroundMaps.Heights(planetName, gameID));

    /// <summary>Beginners get land again, around whoever still stands on dry ground.</summary>
    void EndFlood()
    {
        var isDeep = seaLevel(forceRefresh: true) > elevationRange * 0.95f;
        if (!isDeep && (cities.Count > 0 || !Covers(oceanTotalRatio()))) return;
        baseSeaLevel = elevationRange * LevelThatLeaves(LandForBeginners) / seaLevelHeatModifier(); // above 0, or there would be no sea
        seaLevel(forceRefresh: true); // what stands on the new land doesn't drown any more
    }

    /// <summary>Sea or lava would reach one on the way, if all went on as it does now. What is being built counts as built.</summary>
    bool TakesPlaces(int count)
    {
        double[] places = [.. allSites().Concat(natives.villages).Select(static site => site.elevation),
            .. outposts.SelectMany(static outpost => outpost.modules).Select(static mine => mine.elevation)];
        if (places.Length == 0) return false;
        var looks = PartsOf(count); // a sea may come and boil away within hours
        var (now, lowest, isReached) = ((baseHeat, airPressure, baseSeaLevel), places.Min(), false);
        var (heat, pressure, water) = (UntilNextLook(Effect.Heat), UntilNextLook(Effect.Pressure), UntilNextLook(Effect.Water));
        for (var look = 0; look < looks && !isReached; look++)
        {
            (baseHeat, airPressure, baseSeaLevel) = (baseHeat + heat, airPressure + pressure, baseSeaLevel + water);
            if (orbit.hasBuiltSoletta) orbit.incrementSolettaWithCount(count / looks);
            isReached = Math.Max(oceanTotalRatio(), lavaRatio()) > lowest;
        }
        (baseHeat, airPressure, baseSeaLevel) = now;
        return isReached;

        double UntilNextLook(Effect effect) => Sum(GrowthAhead(effect), count) / looks;
    }
}
