namespace Verdanova.Game;

// Values that are calculated from the stored ones: temperature, sea level, ratios, and how much ice and lava there is.
public sealed partial class QVGame
{
    const double MinPressureForSea = 600;

    Cached<double> seaLevelCached, populationCached, habitationsCached;

    /// <summary>Returns the temperature. It is higher than <see cref="baseHeat"/>, because the air retains heat.</summary>
    public double heat() => baseHeat + naturalHeatFromPressure();

    public double naturalHeatFromPressure() => naturalHeatFromPressure(airPressure);

    public static double naturalHeatFromPressure(double inputPressure) => inputPressure * 0.000046 * 1000;

    /// <summary>Returns the share of the water that is liquid: all of it at 300 K, none below 200.5 K or above 399.5 K.</summary>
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
        inputAirPressure < MinPressureForSea ? 0 : seaLevelHeatModifier(heat) * inputBaseSeaLevel;

    /// <summary>Returns the cities that would be flooded at once if this much water were added.</summary>
    internal List<QVCity> CitiesFloodedBy(double water)
    {
        var sea = seaLevel(heat(), airPressure, baseSeaLevel + water);
        return cities.FindAll(city => city.heightAboveNadir() < sea);
    }

    public double population() => populationCached.Of(this, static world => world.Total(static city => city.population));

    /// <summary>Returns how many people the homes of all cities and moons can hold.</summary>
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

    /// <summary>Returns the planet's cover of ice. All of its water is frozen up to 200 K, none from 300 K.</summary>
    public double iceLevel()
    {
        if (heat() > QVConstants.PeakSeaHeat || StartingWorlds.Find(planetName) is { IsIce: true }) return 0;
        var water = baseSeaLevel / elevationRange;
        return airPressure < MinPressureForSea ? water : (1 + Math.Max(0, (float)heat() - 200000) / -100000) * water;
    }

    /// <summary>Returns the level of the lava as a share of the elevation range: 0 up to 1500 K, 1 from 2000 K.</summary>
    public double lavaRatio() => lavaRatio(heat());

    public static double lavaRatio(double heat) => Math.Clamp(Math.Max(0, (float)heat - 1500000) / 500000, 0, 1);

    public double oceanTotalRatio() =>
        airPressure < MinPressureForSea ? 0 : baseSeaLevel * seaLevelHeatModifier() / elevationRange;

    /// <summary>Returns the share of all technologies that has been researched, from 0 to 1.</summary>
    public double scienceLevel() => (researchLog.Count + resourceLog.Count) / (float)TechnologyCount;

    /// <summary>Whether it is so hot that much of the water is vapor, which will become sea when the world cools down.</summary>
    public bool deservesWaterWarning() => baseSeaLevel > idealSeaLevel * 0.5 && heat() > 375000;

    /// <summary>Reports the player's score to the world's leaderboard. Only worlds of the Terrestrial bundle have one.</summary>
    public void updateScore()
    {
        if (IsInBundle(QVWorldBundle.Terrestrial)) GameService.ReportScore(planetName, (long)(population() * independence));
    }
}
