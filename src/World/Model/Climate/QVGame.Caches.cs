namespace Verdanova.World;

// Caches values of the world for up to two seconds. If you add a cache, clear it in ClearValueCaches, too.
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

    /// <summary>When <see cref="habitabilityScoreCached"/> was last calculated.</summary>
    Stamp habitabilityScoreUpdated;

    /// <summary>Applies a change that affects many values of the world, clears all caches, and saves the world.</summary>
    public void ApplyChange(Action change) => SaveAfter(() =>
    {
        change();
        RefreshValueCaches();
        SaveChange();
    });

    /// <summary>Clears the caches of the world and all its places, and recalculates the number of homes.</summary>
    public void RefreshValueCaches()
    {
        clearMineValueCaches();
        foreach (var city in allCitiesAndMoons(onlySettledMoons: false))
        {
            city.ClearFacilityCaches();
            city.IncrementPopulationValues(0);
        }
        ClearValueCaches();
        ForgetForecast();
    }

    /// <summary>Clears the world's own caches but not those of its places.</summary>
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
        habitabilityScoreUpdated = default;
    }

    public void ClearPopulationCaches()
    {
        habitationsCached.Clear();
        populationCached.Clear();
    }
}
