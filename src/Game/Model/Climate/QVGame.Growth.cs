namespace Verdanova.Game;

// How fast the world's values change, per minute, and why. Don't reorder the causes: the order in which they are added decides
// how the sum is rounded.
public sealed partial class QVGame
{
    Cached<double> heatGrowth, pressureGrowth, oxygenGrowth, waterGrowth, biomassGrowth, populationGrowth, moneyGrowth;

    public double heatGrowthStatus() => heatGrowth.Of(this, static world => world.updateHeatGrowthStatus());
    public double pressureGrowthStatus() => pressureGrowth.Of(this, static world => world.updatePressureGrowthStatus());
    public double oxygenGrowthStatus() => oxygenGrowth.Of(this, static world => world.updateOxygenGrowthStatus());
    public double waterGrowthStatus() => waterGrowth.Of(this, static world => world.updateWaterGrowthStatus());
    public double biomassGrowthStatus() => biomassGrowth.Of(this, static world => world.updateBiomassGrowthStatus());
    public double populationGrowthStatus() => populationGrowth.Of(this, static world => world.updatePopulationGrowthStatus());
    public double moneyGrowthStatus() => moneyGrowth.Of(this, static world => world.updateMoneyGrowthStatus());

    public double updateHeatGrowthStatus() => NotBelowZero(heat(), Growth(Effect.Heat));
    public double updatePressureGrowthStatus() => NotBelowZero(airPressure, Growth(Effect.Pressure));
    public double updateOxygenGrowthStatus() => NotBelowZero(oxygenContent, Growth(Effect.Oxygen));
    public double updateWaterGrowthStatus() => NotBelowZero(baseSeaLevel, Growth(Effect.Water));
    public double updateBiomassGrowthStatus() => NotBelowZero(biomass, Growth(Effect.Biomass));
    public double updatePopulationGrowthStatus() => NotBelowZero(population(), Growth(Effect.Population));

    /// <summary>
    /// Returns the growth of money. Unlike the others, it can be negative when nothing is left, so that the player sees the loss.
    /// </summary>
    public double updateMoneyGrowthStatus() => Growth(Effect.Money);

    /// <summary>
    /// Returns the growth of <see cref="baseHeat"/>. This leaves out the air and the soletta (mirrors in orbit), whose heat is
    /// added separately.
    /// </summary>
    double BaseHeatGrowth() => NotBelowZero(heat(), Growth(Effect.Heat, isBase: true));

    /// <summary>Returns the growth of all water: sea, ice and vapor. Melting ice doesn't count, as it adds no water.</summary>
    double BaseSeaLevelGrowth() => NotBelowZero(baseSeaLevel, Growth(Effect.Water, isBase: true));

    /// <summary>Makes a change that affects many values, updates all of them without the usual delay, and saves.</summary>
    public void ApplyChange(Action change) => SaveAfter(() =>
    {
        change();
        RefreshValueCaches();
        saveGame(false);
    });

    /// <summary>Clears all cached values and recalculates the number of homes, so that a change takes effect at once.</summary>
    internal void RefreshValueCaches()
    {
        clearMineValueCaches();
        foreach (var city in allCitiesAndMoons(onlySettledMoons: false))
        {
            foreach (var facility in city.facilities) facility.clearValueCaches();
            city.IncrementPopulationValues(0);
        }
        ClearValueCaches();
    }

    /// <summary>Clears the cached values of the world itself, so that they are recalculated when they are next needed.</summary>
    void ClearValueCaches()
    {
        ClearPopulationCaches();
        habitabilityScoreUpdated = default;
        cachedForecast.Clear();
        seaLevelCached = heatGrowth = pressureGrowth = oxygenGrowth = waterGrowth = biomassGrowth = populationGrowth = moneyGrowth = default;
    }

    /// <summary>Returns all influences on the growth of heat, pressure, oxygen, water, biomass, population or money.</summary>
    public List<Influence> Influences(Effect effect)
    {
        var influences = new List<Influence>();
        Growth(effect, list: influences);
        return influences;
    }

    /// <param name="isBase">Whether to leave out how air and soletta change the heat, and how heat changes the sea.</param>
    /// <param name="list">Receives each contribution to the sum.</param>
    double Growth(Effect effect, bool isBase = false, List<Influence>? list = null)
    {
        var growth = new Tally(list);
        if (effect == Effect.Money) AddMoney(ref growth);
        else AddPlaces(ref growth, effect);
        switch (effect)
        {
            case Effect.Heat when !isBase:
                if (orbit.hasBuiltSoletta) growth.Add(Cause.Soletta, orbit.solettaOutput());
                growth.Add(Cause.Air, heatChangeFromPressureChange());
                break;
            case Effect.Water when !isBase:
                growth.Add(Cause.Warmth, seaLevelChangeFromHeatChange());
                break;
            case Effect.Oxygen:
                growth.Add(Cause.Nature, naturalOxygenGrowthRate());
                break;
            case Effect.Biomass:
                growth.Add(Cause.Nature, naturalBiomassGrowthRate());
                break;
        }
        if (isUsingBiospheres) AddLife(ref growth, effect);
        return growth.Sum;
    }

    void AddPlaces(ref Tally growth, Effect effect)
    {
        foreach (var city in effect == Effect.Population ? allCitiesAndMoons(onlySettledMoons: true) : cities)
        {
            foreach (var facility in city.facilities) growth.Add(Cause.Facility, facility.Amount(effect), city, facility);
            growth.Add(Cause.Events, city.effects.totalEffectForZone(effect), city);
            if (effect == Effect.Biomass) growth.Add(Cause.Hunger, -city.naturalPopulationConsumptionRate(), city);
            if (effect != Effect.Population) continue;
            growth.Add(Cause.Births, city.naturalPopulationGrowthRate(), city);
            if (city.isEvacuating()) growth.Add(Cause.Evacuation, -city.evacuationGroupSize(), city);
            if (orbit.hasBuiltSpaceElevator) growth.Add(Cause.Elevator, city.GrowthByElevator(), city);
        }
        growth.Add(Cause.Events, effects.totalEffectForZone(effect));
    }

    void AddMoney(ref Tally growth)
    {
        growth.Add(Cause.Events, effects.totalEffectForZone(Effect.Money));
        foreach (var city in allCitiesAndMoons(onlySettledMoons: false))
        {
            growth.Add(Cause.Events, city.cultureRevenue(), city);
            growth.Add(Cause.Maintenance, city.facilityMaintenanceCost(), city);
            growth.Add(Cause.Upkeep, city.populationMaintenanceCost(), city);
            foreach (var facility in city.facilities) growth.Add(Cause.Facility, facility.money(), city, facility);
            growth.Add(Cause.Elevator, city.RevenueByElevator(), city);
        }
        foreach (var outpost in outposts)
        {
            growth.Add(Cause.Mines, outpost.outpostRevenue(), outpost);
            growth.Add(Cause.Events, outpost.effects.totalEffectForZone(Effect.Money), outpost);
        }
        foreach (var village in natives.villages)
            if (village.hasTradeTreaty) growth.Add(Cause.Trade, village.TradeTreatyRevenue(), village);
    }

    /// <summary>Returns how fast the temperature changes with the air pressure. Thicker air retains more heat.</summary>
    public double heatChangeFromPressureChange() => naturalHeatFromPressure(pressureGrowthStatus());

    /// <summary>
    /// Returns how fast the sea rises or falls because of the temperature. Warming melts ice up to 300 K, and boils the sea away
    /// above that.
    /// </summary>
    public double seaLevelChangeFromHeatChange()
    {
        var heat = this.heat();
        if (heat is < 200000 or > 400000 || Numbers.Round(heat) == QVConstants.PeakSeaHeat) return 0;
        var change = baseSeaLevel * (heatGrowthStatus() / 100000);
        return heat > QVConstants.PeakSeaHeat ? -change : change;
    }

    public double naturalBiomassGrowthRate() => biomass * QVConstants.QVBiomassNaturalGrowthRate * habitabilityScore()
        * (environmentalism * QVConstants.QVCultureEffectRange + 1) * (1 - economy * QVConstants.QVCultureEffectRange);

    public double naturalOxygenGrowthRate() => 0;

    /// <summary>Returns the growth, or 0 if it is negative and nothing is left to lose.</summary>
    static double NotBelowZero(double amount, double growth) => amount <= 0 && growth < 0 ? 0 : growth;
}
