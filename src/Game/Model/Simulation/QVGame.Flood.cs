namespace Verdanova.Game;

// What happens when the sea or lava leaves no land for a city. Beginners get land back from the sea, otherwise the world is lost.
public sealed partial class QVGame
{
    // Shares of the planet's surface: the smallest island on which a player can find a place for a city, and how much land
    // beginners get back, so that they have a choice.
    const double LeastLand = 0.0001, LandForBeginners = 0.1;

    /// <summary>
    /// Whether nobody is left and nobody can settle here again, because there is no land for a city and the sea or lava isn't
    /// receding. Outposts don't prevent that, as they need less land than a city.
    /// </summary>
    public bool IsLost => cities.Count == 0 && !orbit.moons.Exists(static moon => moon.isErisable())
        && (Covers(lavaRatio()) ? heatGrowthStatus() >= 0
            : difficulty != QVGameDifficulty.Beginner && Covers(oceanTotalRatio()) && waterGrowthStatus() >= 0);

    /// <summary>Whether there is land for a city, even if other places occupy it.</summary>
    internal bool HasLand => !Covers(Math.Max(oceanTotalRatio(), lavaRatio()));

    /// <summary>Whether the sea or lava leaves no land for a city.</summary>
    /// <param name="level">The level of the sea or lava, as a share of the elevation range.</param>
    bool Covers(double level) => level > 0 && level > GetSeaLevelFor(LeastLand);

    double GetSeaLevelFor(double share) => DryLand.GetSeaLevelFor(share, GroundMaps.Heights(planetName, gameID));

    /// <summary>
    /// Gives beginners land again when almost everything is flooded. The new land includes all cities that are still dry.
    /// </summary>
    void EndFlood()
    {
        var isDeep = seaLevel(forceRefresh: true) > elevationRange * 0.95f;
        if (!isDeep && (cities.Count > 0 || !Covers(oceanTotalRatio()))) return;
        baseSeaLevel = elevationRange * GetSeaLevelFor(LandForBeginners) / seaLevelHeatModifier(); // not 0, as there is a sea
        seaLevel(forceRefresh: true); // refreshes the cache, so that places on the new land don't drown
    }

    /// <summary>
    /// Whether the sea or lava will reach a city, outpost, mine or village during the step, if the world goes on changing as it
    /// does now. Construction in progress counts as finished.
    /// </summary>
    bool WillFloodPlaces(int count)
    {
        double[] places = [.. allSites().Concat(natives.villages).Select(static site => site.elevation),
            .. outposts.SelectMany(static outpost => outpost.modules).Select(static mine => mine.elevation)];
        if (places.Length == 0) return false;
        var looks = PartsOf(count); // several checks, because a sea can come and boil away within hours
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

        double UntilNextLook(Effect effect) => Sum(ForecastGrowth(effect), count) / looks;
    }
}
