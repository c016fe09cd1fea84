namespace Verdanova.Game;

// What changes, per minute. The order in which the causes are added is part of the rules: it decides how the sum is rounded.
public sealed partial class QVGame
{
    Cached heatGrowth, pressureGrowth, oxygenGrowth, waterGrowth, biomassGrowth, populationGrowth, moneyGrowth;

    public double heatGrowthStatus() => heatGrowth.Of(this, static world => world.updateHeatGrowthStatus());
    public double pressureGrowthStatus() => pressureGrowth.Of(this, static world => world.updatePressureGrowthStatus());
    public double oxygenGrowthStatus() => oxygenGrowth.Of(this, static world => world.updateOxygenGrowthStatus());
    public double waterGrowthStatus() => waterGrowth.Of(this, static world => world.updateWaterGrowthStatus());
    public double biomassGrowthStatus() => biomassGrowth.Of(this, static world => world.updateBiomassGrowthStatus());
    public double populationGrowthStatus() => populationGrowth.Of(this, static world => world.updatePopulationGrowthStatus());
    public double moneyGrowthStatus() => moneyGrowth.Of(this, static world => world.updateMoneyGrowthStatus());

    public double updateHeatGrowthStatus()
    {
        var growth = GrowthOnSurface(Effect.Heat, static facility => facility.heat());
        if (orbit.hasBuiltSoletta) growth += orbit.solettaOutput();
        growth += heatChangeFromPressureChange();
        if (isUsingBiospheres) growth += biosphere.heatGrowthFromBiosphere;
        return NotBelowZero(heat(), growth);
    }

    /// <summary>Without what air and soletta add: they act on the world's heat by themselves.</summary>
    double BaseHeatGrowth()
    {
        var growth = GrowthOnSurface(Effect.Heat, static facility => facility.heat());
        if (isUsingBiospheres) growth += biosphere.heatGrowthFromBiosphere;
        return NotBelowZero(heat(), growth);
    }

    public double updatePressureGrowthStatus() =>
        NotBelowZero(airPressure, GrowthOnSurface(Effect.Pressure, static facility => facility.airPressure()));

    public double updateOxygenGrowthStatus()
    {
        var growth = GrowthOnSurface(Effect.Oxygen, static facility => facility.oxygenContent());
        growth += naturalOxygenGrowthRate();
        if (isUsingBiospheres) growth += biosphere.oxygenGrowthFromBiosphere;
        return NotBelowZero(oxygenContent, growth);
    }

    public double updateWaterGrowthStatus()
    {
        var growth = GrowthOnSurface(Effect.Water, static facility => facility.seaLevel());
        growth += seaLevelChangeFromHeatChange();
        return NotBelowZero(baseSeaLevel, growth);
    }

    /// <summary>Of all water: ice that melts is no more of it.</summary>
    double BaseSeaLevelGrowth() => NotBelowZero(baseSeaLevel, GrowthOnSurface(Effect.Water, static facility => facility.seaLevel()));

    public double updateBiomassGrowthStatus()
    {
        var growth = 0.0;
        foreach (var city in cities)
        {
            AddGrowth(ref growth, city, Effect.Biomass, static facility => facility.biomass());
            growth -= city.naturalPopulationConsumptionRate();
        }
        growth += effects.totalEffectForZone(Effect.Biomass);
        growth += naturalBiomassGrowthRate();
        return NotBelowZero(biomass, growth);
    }

    public double updatePopulationGrowthStatus()
    {
        var growth = 0.0;
        foreach (var city in allCitiesAndMoons(onlySettledMoons: true))
        {
            AddGrowth(ref growth, city, Effect.Population, static facility => facility.population());
            growth += city.naturalPopulationGrowthRate();
            if (city.isEvacuating()) growth -= city.evacuationGroupSize();
            growth += city.GrowthByElevator();
        }
        growth += effects.totalEffectForZone(Effect.Population);
        if (isUsingBiospheres) growth += biosphere.populationGrowthFromBiosphere;
        return NotBelowZero(population(), growth);
    }

    /// <summary>Alone in having no floor: a loss shows also when there is no money left.</summary>
    public double updateMoneyGrowthStatus()
    {
        var growth = effects.totalEffectForZone(Effect.Money);
        foreach (var city in allCitiesAndMoons(onlySettledMoons: false))
        {
            growth += city.cultureRevenue();
            growth += city.facilityMaintenanceCost();
            growth += city.populationMaintenanceCost();
            foreach (var facility in city.facilities) growth += facility.money();
            growth += city.RevenueByElevator();
        }
        foreach (var outpost in outposts)
        {
            growth += outpost.outpostRevenue();
            growth += outpost.effects.totalEffectForZone(Effect.Money);
        }
        if (isUsingBiospheres) growth += biosphere.moneyGrowthFromBiosphere;
        return growth;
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

    /// <summary>Only what grows counts.</summary>
    public bool isAnythingChanging() => heatGrowthStatus() > 0 || pressureGrowthStatus() > 0 || oxygenGrowthStatus() > 0
        || waterGrowthStatus() > 0 || biomassGrowthStatus() > 0 || populationGrowthStatus() > 0 || moneyGrowthStatus() > 0;

    double GrowthOnSurface(Effect zone, Func<QVFacility, double> effect)
    {
        var growth = 0.0;
        foreach (var city in cities) AddGrowth(ref growth, city, zone, effect);
        return growth + effects.totalEffectForZone(zone);
    }

    static void AddGrowth(ref double growth, QVCity city, Effect zone, Func<QVFacility, double> effect)
    {
        foreach (var facility in city.facilities) growth += effect(facility);
        growth += city.effects.totalEffectForZone(zone);
    }

    /// <summary>What is used up cannot shrink.</summary>
    static double NotBelowZero(double amount, double growth) => amount <= 0 && growth < 0 ? 0 : growth;
}
