namespace Verdanova.World;

// Values of the world that are cached for up to two seconds. A new cache has to be cleared in ClearValueCaches, too.
public sealed partial class QVGame
{
    Cached<double> seaLevelCached;
    Cached<double> populationCached;
    Cached<double> habitationsCached;
    Cached<double> heatGrowthCached;
    Cached<double> pressureGrowthCached;
    Cached<double> oxygenGrowthCached;
    Cached<double> waterGrowthCached;
    Cached<double> biomassGrowthCached;
    Cached<double> populationGrowthCached;
    Cached<double> moneyGrowthCached;

    /// <summary>The current forecast, which all callers share.</summary>
    Cached<WorldForecast> forecastCached;

    /// <summary>When <see cref="habitabilityScoreCached"/> was calculated.</summary>
    Stamp habitabilityScoreUpdated;

    /// <summary>Makes a change that affects many values, updates all of them at once, and saves the world.</summary>
    public void ApplyChange(Action change) => SaveAfter(() =>
    {
        change();
        RefreshValueCaches();
        saveGame(false);
    });

    /// <summary>Clears the caches of the world and all its places, and recalculates the number of homes.</summary>
    public void RefreshValueCaches()
    {
        clearMineValueCaches();
        foreach (var city in allCitiesAndMoons(onlySettledMoons: false))
        {
            foreach (var facility in city.facilities) facility.clearValueCaches();
            city.IncrementPopulationValues(0);
        }
        ClearValueCaches();
    }

    /// <summary>Clears the caches of the world itself, but not those of its places.</summary>
    void ClearValueCaches()
    {
        ClearPopulationCaches();
        seaLevelCached.Clear();
        heatGrowthCached.Clear();
        pressureGrowthCached.Clear();
        oxygenGrowthCached.Clear();
        waterGrowthCached.Clear();
        biomassGrowthCached.Clear();
        populationGrowthCached.Clear();
        moneyGrowthCached.Clear();
        forecastCached.Clear();
        habitabilityScoreUpdated = default;
    }

    public void ClearPopulationCaches()
    {
        habitationsCached.Clear();
        populationCached.Clear();
    }
}
