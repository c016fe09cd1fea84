namespace Verdanova.Game;

// What changes, per minute. The order in which the causes are added is part of the rules: it decides how the sum is rounded.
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

    /// <summary>Alone in having no floor: a loss shows also when there is no money left.</summary>
    public double updateMoneyGrowthStatus() => Growth(Effect.Money);

    /// <summary>Heat that comes a minute, without what air and soletta add: they act on the world's heat by themselves.</summary>
    double BaseHeatGrowth() => NotBelowZero(heat(), Growth(Effect.Heat, isBase: true));

    /// <summary>Water that comes a minute, as sea, ice or vapor: ice that melts is no more of it.</summary>
    double BaseSeaLevelGrowth() => NotBelowZero(baseSeaLevel, Growth(Effect.Water, isBase: true));

    /// <summary>A change to much at once: all figures follow it now instead of some seconds later, and it is saved.</summary>
    public void ChangeFigures(Action change) => SaveAfter(() =>
    {
        change();
        RenewFigures();
        saveGame(false);
    });

    /// <summary>What has changed counts at once, whatever was kept for some seconds.</summary>
    internal void RenewFigures()
    {
        clearMineValueCaches();
        foreach (var city in allCitiesAndMoons(onlySettledMoons: false))
        {
            foreach (var facility in city.facilities) facility.clearValueCaches();
            city.IncrementPopulationValues(0);
        }
        ForgetFigures();
    }

    /// <summary>Whoever asks next gets them new.</summary>
    void ForgetFigures()
    {
        ClearPopulationCaches();
        habitabilityScoreUpdated = default;
        outlook.Clear();
        seaLevelCached = heatGrowth = pressureGrowth = oxygenGrowth = waterGrowth = biomassGrowth = populationGrowth = moneyGrowth = default;
    }

    /// <summary>Why one of the seven changes: all that its growth is the sum of.</summary>
    public List<Influence> Influences(Effect effect)
    {
        var influences = new List<Influence>();
        Growth(effect, list: influences);
        return influences;
    }

    /// <param name="isBase">Without what heat and water owe to air, mirrors and warmth.</param>
    /// <param name="list">Takes what is added.</param>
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

    /// <summary>Thicker air keeps more of the warmth.</summary>
    public double heatChangeFromPressureChange() => naturalHeatFromPressure(pressureGrowthStatus());

    /// <summary>Up to 300 K warmth melts ice into the sea, above it boils the sea away.</summary>
    public double seaLevelChangeFromHeatChange()
    {
        var heat = this.heat();
        if (heat is < 200000 or > 400000 || Numbers.Round(heat) == QVConstants.SeaHeat) return 0;
        var change = baseSeaLevel * (heatGrowthStatus() / 100000);
        return heat > QVConstants.SeaHeat ? -change : change;
    }

    public double naturalBiomassGrowthRate() => biomass * QVConstants.QVBiomassNaturalGrowthRate * habitabilityScore()
        * (environmentalism * QVConstants.QVCultureEffectRange + 1) * (1 - economy * QVConstants.QVCultureEffectRange);

    public double naturalOxygenGrowthRate() => 0;

    /// <summary>What is used up cannot shrink.</summary>
    static double NotBelowZero(double amount, double growth) => amount <= 0 && growth < 0 ? 0 : growth;
}
