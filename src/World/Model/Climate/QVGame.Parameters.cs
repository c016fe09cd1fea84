namespace Verdanova.World;

// Calculates values such as the temperature, the sea level and the cover of ice from those that are saved.
public sealed partial class QVGame
{
    /// <summary>The lowest air pressure at which there is liquid water, in pascals.</summary>
    const double MinPressureForSea = 600;

    // The temperatures at which all water is ice or vapor, in millikelvin.
    const int AllIceHeat = 200_000, AllVaporHeat = 400_000;

    // The temperatures at which the ground begins to melt and at which lava covers everything, in millikelvin.
    const int FirstLavaHeat = 1_500_000, AllLavaHeat = 2_000_000;

    /// <summary>How much heat the air retains for each pascal of its pressure, in kelvin.</summary>
    const double HeatPerPascal = 0.000046;

    /// <summary>Returns the temperature in millikelvin: <see cref="baseHeat"/> and the heat that the air retains.</summary>
    public double heat() => baseHeat + naturalHeatFromPressure();

    public double naturalHeatFromPressure() => naturalHeatFromPressure(airPressure);

    public static double naturalHeatFromPressure(double inputPressure) => inputPressure * HeatPerPascal * 1000;

    /// <summary>Returns the share of the water that is liquid: all of it at 300 K, none below 200.5 K or above 399.5 K.</summary>
    public static double seaLevelHeatModifier(double heat)
    {
        var kelvinAboveIce = (float)((heat - AllIceHeat) / 1000);
        var kelvinFromPeak = MathF.Abs(kelvinAboveIce - 100);
        // Twice the half rather than the whole, because the result would be rounded differently.
        var halfOfShare = kelvinFromPeak / -199 + 0.5f;
        return Math.Max(0, halfOfShare + halfOfShare);
    }

    public double seaLevelHeatModifier() => seaLevelHeatModifier(heat());

    /// <param name="forceRefresh">Whether to calculate the sea level again even if it is cached.</param>
    public double seaLevel(bool forceRefresh = false)
    {
        if (forceRefresh) seaLevelCached.Clear();
        return seaLevelCached.Get(this, static world => seaLevel(world.heat(), world.airPressure, world.baseSeaLevel));
    }

    public static double seaLevel(double heat, double inputAirPressure, double inputBaseSeaLevel) =>
        inputAirPressure < MinPressureForSea ? 0 : seaLevelHeatModifier(heat) * inputBaseSeaLevel;

    /// <summary>Returns the cities that would be flooded if this amount of water were added now.</summary>
    public List<QVCity> FindCitiesFloodedBy(double water)
    {
        var sea = seaLevel(heat(), airPressure, baseSeaLevel + water);
        return cities.FindAll(city => city.heightAboveNadir() < sea);
    }

    public double population() =>
        populationCached.Get(this, static world => world.SumOfPlaces(static city => city.population));

    /// <summary>Returns how many people have room in the homes of all cities and moons.</summary>
    public double habitations() =>
        habitationsCached.Get(this, static world => world.SumOfPlaces(static city => city.habitations));

    /// <summary>Adds up an amount, such as the population, over all cities and moons.</summary>
    double SumOfPlaces(Func<QVCity, double> amount)
    {
        var total = 0.0;
        foreach (var city in cities) total += amount(city);
        foreach (var moon in orbit.moons) total += amount(moon);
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

    public double biomassSpread() => (heat() - QVConstants.QVToleranceFloraHeatMinimum)
        / (QVConstants.QVToleranceFloraHeatMaximum - QVConstants.QVToleranceFloraHeatMinimum) * 2;

    public double biomassOpacity() => biomassRatio() * habitabilityScore();

    /// <summary>
    /// Returns how much ice the globe shows, as a share of the elevation range. All water is ice up to 200 K, none from 300 K.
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

    /// <summary>Returns the level of the lava as a share of the elevation range: 0 up to 1500 K, 1 from 2000 K.</summary>
    public double lavaRatio() => lavaRatio(heat());

    public static double lavaRatio(double heat) =>
        Math.Clamp(Math.Max(0, (float)heat - FirstLavaHeat) / (AllLavaHeat - FirstLavaHeat), 0, 1);

    public double oceanTotalRatio() =>
        airPressure < MinPressureForSea ? 0 : baseSeaLevel * seaLevelHeatModifier() / elevationRange;

    /// <summary>Returns the share of all technologies that the player has researched, from 0 to 1.</summary>
    public double scienceLevel() => (researchLog.Count + resourceLog.Count) / (float)TechnologyCount;

    /// <summary>Whether so much water is vapor that the player should know: it becomes sea when the world cools down.</summary>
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
