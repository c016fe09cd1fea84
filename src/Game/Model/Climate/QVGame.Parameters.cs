namespace Verdanova.Game;

// What follows from the stored parameters: temperature, sea, ratios and levels.
public sealed partial class QVGame
{
    const double LeastPressureForSea = 600;

    Cached<double> seaLevelCached, populationCached, habitationsCached;

    /// <summary>The temperature: the air keeps warm.</summary>
    public double heat() => baseHeat + naturalHeatFromPressure();

    public double naturalHeatFromPressure() => naturalHeatFromPressure(airPressure);

    public static double naturalHeatFromPressure(double inputPressure) => inputPressure * 0.000046 * 1000;

    /// <summary>The share of the water that is liquid: all at 300 K, none below 200.5 K and above 399.5 K.</summary>
    public static double seaLevelHeatModifier(double heat)
    {
        var x = (float)((heat - 200000) / 1000);
        var half = MathF.Abs(x - 100) / -199 + 0.5f;
        return Math.Max(0, half + half);
    }

    public double seaLevelHeatModifier() => seaLevelHeatModifier(heat());

    public double seaLevel(bool forceRefresh = false)
    {
        if (forceRefresh) seaLevelCached.Clear();
        return seaLevelCached.Of(this, static world => seaLevel(world.heat(), world.airPressure, world.baseSeaLevel));
    }

    public static double seaLevel(double heat, double inputAirPressure, double inputBaseSeaLevel) =>
        inputAirPressure < LeastPressureForSea ? 0 : seaLevelHeatModifier(heat) * inputBaseSeaLevel;

    /// <summary>Cities that so much more water would reach at once.</summary>
    internal List<QVCity> DrownedBy(double water)
    {
        var sea = seaLevel(heat(), airPressure, baseSeaLevel + water);
        return cities.FindAll(city => city.heightAboveNadir() < sea);
    }

    public double population() => populationCached.Of(this, static world => world.Total(static city => city.population));

    /// <summary>How many people can be housed.</summary>
    public double habitations() => habitationsCached.Of(this, static world => world.Total(static city => city.habitations));

    public void ClearPopulationCaches()
    {
        habitationsCached.Clear();
        populationCached.Clear();
    }

    double Total(Func<QVCity, double> amount)
    {
        var total = 0.0;
        foreach (var city in cities) total += amount(city);
        foreach (var moon in orbit.moons) total += amount(moon);
        return total;
    }

    public double airPressureRatio() => airPressure / QVConstants.IdealPressure;
    public double cloudLevel() => airPressureRatio();
    public double oxygenRatio() => oxygenContent / 1000000;
    public double populationRatio() => population() / 5000000000;

    public double biomassRatio()
    {
        var most = QVConstants.QVGameMaximumBiomass(planetSize);
        return isUsingBiospheres ? biomassRatioValue() / (most / QVConstants.QVGameBiosphereRatioDivisor) : biomass / most;
    }

    public double biomassRatioValue() => biosphere.biomassRatio();

    public double biomassSpread() => (heat() - QVConstants.QVToleranceFloraHeatMinimum)
        / (QVConstants.QVToleranceFloraHeatMaximum - QVConstants.QVToleranceFloraHeatMinimum) * 2;

    public double biomassOpacity() => biomassRatio() * habitabilityScore();

    /// <summary>How much of the planet ice covers: all of its water up to 200 K, nothing from 300 K on.</summary>
    public double iceLevel()
    {
        if (heat() > QVConstants.SeaHeat || StartingWorlds.Find(planetName) is { IsIce: true }) return 0;
        var water = baseSeaLevel / elevationRange;
        return airPressure < LeastPressureForSea ? water : (1 + Math.Max(0, (float)heat() - 200000) / -100000) * water;
    }

    /// <summary>How much of the planet lava covers: nothing up to 1500 K, everything from 2000 K on.</summary>
    public double lavaRatio() => lavaRatio(heat());

    public static double lavaRatio(double heat) => Math.Clamp(Math.Max(0, (float)heat - 1500000) / 500000, 0, 1);

    public double oceanTotalRatio() =>
        airPressure < LeastPressureForSea ? 0 : baseSeaLevel * seaLevelHeatModifier() / elevationRange;

    /// <summary>1 when everything has been researched.</summary>
    public double scienceLevel() => (researchLog.Count + resourceLog.Count) / (float)TechnologyCount;

    /// <summary>Much water hangs in the hot air and will come down one day.</summary>
    public bool deservesWaterWarning() => baseSeaLevel > idealSeaLevel * 0.5 && heat() > 375000;

    /// <summary>The nearest worlds have a leaderboard each.</summary>
    public void updateScore()
    {
        if (IsInBundle(QVWorldBundle.Terrestrial)) GameService.ReportScore(planetName, (long)(population() * independence));
    }
}
