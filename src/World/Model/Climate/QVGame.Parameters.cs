namespace Verdanova.World;

// Calculates values such as the temperature, the sea level, and the amount of ice from the values that are saved.
public sealed partial class QVGame
{
    /// <summary>The minimum air pressure for liquid water, in pascals.</summary>
    internal const double MinPressureForSea = 600;

    // Up to the first temperature, all water is ice. From the second one on, all water is vapor. Both are in millikelvin.
    const int AllIceHeat = 200_000, AllVaporHeat = 400_000;

    // At the first temperature, the ground begins to melt. At the second one, lava covers everything. Both are in millikelvin.
    const int FirstLavaHeat = 1_500_000, AllLavaHeat = 2_000_000;

    /// <summary>The heat that the air retains per pascal of pressure, in kelvin.</summary>
    const double HeatPerPascal = 0.000046;

    /// <summary>Returns the temperature in millikelvin: <see cref="baseHeat"/> plus the heat that the air retains.</summary>
    public double heat() => baseHeat + naturalHeatFromPressure();

    public double naturalHeatFromPressure() => naturalHeatFromPressure(airPressure);

    public static double naturalHeatFromPressure(double inputPressure) => inputPressure * HeatPerPascal * 1000;

    /// <summary>Returns the share of the water that is liquid: 1 at 300 K, and 0 below 200.5 K or above 399.5 K.</summary>
    public static double seaLevelHeatModifier(double heat)
    {
        var kelvinAboveIce = (float)((heat - AllIceHeat) / 1000);
        var kelvinFromPeak = MathF.Abs(kelvinAboveIce - 100);
        // Calculate half of the share first. Calculating the whole share directly would round it differently.
        var halfOfShare = kelvinFromPeak / -199 + 0.5f;
        return Math.Max(0, halfOfShare + halfOfShare);
    }

    public double seaLevelHeatModifier() => seaLevelHeatModifier(heat());

    /// <summary>
    /// Returns the highest share of the water that is liquid while the temperature changes from the current one to a new one.
    /// </summary>
    internal double GetHighestLiquidShare(double newHeat)
    {
        // If the temperature passes 300 K on the way, all water is liquid for a moment.
        var isBelowPeak = heat() < QVConstants.PeakSeaHeat;
        var willBeBelowPeak = newHeat < QVConstants.PeakSeaHeat;
        return isBelowPeak != willBeBelowPeak ? 1 : Math.Max(seaLevelHeatModifier(), seaLevelHeatModifier(newHeat));
    }

    /// <param name="forceRefresh">Whether to recalculate the sea level even if it is cached.</param>
    public double seaLevel(bool forceRefresh = false)
    {
        if (forceRefresh)
            seaLevelCached.Clear();
        return seaLevelCached.Get(this, static world => seaLevel(world.heat(), world.airPressure, world.baseSeaLevel));
    }

    public static double seaLevel(double heat, double inputAirPressure, double inputBaseSeaLevel) =>
        inputAirPressure < MinPressureForSea ? 0 : seaLevelHeatModifier(heat) * inputBaseSeaLevel;

    /// <summary>Returns the cities that would be flooded if the given amount of water were added now.</summary>
    public List<QVCity> FindCitiesFloodedBy(double water)
    {
        var sea = seaLevel(heat(), airPressure, baseSeaLevel + water);
        return cities.FindAll(city => city.heightAboveNadir() < sea);
    }

    /// <summary>Returns how many people live in all cities and moon bases. Cached for two seconds.</summary>
    public double population() =>
        populationCached.Get(this, static world => world.SumOfPlaces(static city => city.population));

    /// <summary>
    /// Returns how many people can live in the homes of all cities and moon bases. Cached for two seconds.
    /// </summary>
    public double habitations() =>
        habitationsCached.Get(this, static world => world.SumOfPlaces(static city => city.habitations));

    /// <summary>Adds up an amount, such as the population, over all cities and moon bases.</summary>
    double SumOfPlaces(Func<QVCity, double> amount)
    {
        var total = 0.0;
        foreach (var city in cities)
            total += amount(city);
        foreach (var moon in orbit.moons)
            total += amount(moon);
        return total;
    }

    public double airPressureRatio() => airPressure / QVConstants.IdealPressure;
    public double cloudLevel() => airPressureRatio();
    public double oxygenRatio() => oxygenContent / 1_000_000;
    public double populationRatio() => population() / 5_000_000_000;

    public double biomassRatio()
    {
        var maximum = QVConstants.QVGameMaximumBiomass(planetSize);
        return isUsingBiospheres
            ? biomassRatioValue() / (maximum / QVConstants.QVGameBiosphereRatioDivisor)
            : biomass / maximum;
    }

    public double biomassRatioValue() => biosphere.biomassRatio();

    /// <summary>
    /// The biomass that feeds people who live outside, in megatonnes. On worlds with designed species, only plants on land count.
    /// </summary>
    internal double Food => isUsingBiospheres ? biomassRatioValue() * QVConstants.QVGameBiosphereRatioDivisor : biomass;

    public double biomassSpread() => (heat() - QVConstants.QVToleranceFloraHeatMinimum)
        / (QVConstants.QVToleranceFloraHeatMaximum - QVConstants.QVToleranceFloraHeatMinimum) * 2;

    public double biomassOpacity() => biomassRatio() * habitabilityScore();

    /// <summary>
    /// Returns the level of the ice on the globe, as a share of the elevation range. All water is ice up to 200 K, and none is
    /// from 300 K on.
    /// </summary>
    public double iceLevel()
    {
        if (heat() > QVConstants.PeakSeaHeat) return 0;

        var isIceWorld = StartingWorlds.Find(planetName) is { IsIce: true };
        if (isIceWorld) return 0;

        var water = baseSeaLevel / elevationRange;
        if (airPressure < MinPressureForSea) return water;

        var frozenShare = 1 + Math.Max(0, (float)heat() - AllIceHeat) / (AllIceHeat - QVConstants.PeakSeaHeat);
        return frozenShare * water;
    }

    /// <summary>Returns the lava level as a share of the elevation range: 0 up to 1,500 K, and 1 from 2,000 K on.</summary>
    public double lavaRatio() => lavaRatio(heat());

    public static double lavaRatio(double heat) =>
        Math.Clamp(Math.Max(0, (float)heat - FirstLavaHeat) / (AllLavaHeat - FirstLavaHeat), 0, 1);

    public double oceanTotalRatio() =>
        airPressure < MinPressureForSea ? 0 : baseSeaLevel * seaLevelHeatModifier() / elevationRange;

    /// <summary>Returns the share of all technologies that the player has researched, from 0 to 1.</summary>
    public double scienceLevel() => (researchLog.Count + resourceLog.Count) / (float)TechnologyCount;

    /// <summary>Returns whether to warn the player of vapor that will turn into sea when the world cools down.</summary>
    public bool deservesWaterWarning()
    {
        const int MostlyVaporHeat = 375_000;
        return baseSeaLevel > idealSeaLevel * 0.5 && heat() > MostlyVaporHeat;
    }

    /// <summary>Reports the player's score to the world's leaderboard. Only worlds of the Terrestrial bundle have one.</summary>
    public void updateScore()
    {
        if (!IsInBundle(QVWorldBundle.Terrestrial)) return;

        var score = (long)(population() * independence);
        GameService.ReportScore(planetName, score);
    }
}
