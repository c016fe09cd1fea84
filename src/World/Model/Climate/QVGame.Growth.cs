namespace Verdanova.World;

// Calculates how fast the world's values change per minute, and why. Don't reorder the contributions to a sum, because that would
// change the rounding.
public sealed partial class QVGame
{
    public double heatGrowthStatus() => heatGrowthCached.Get(this, static world => world.updateHeatGrowthStatus());
    public double pressureGrowthStatus() => pressureGrowthCached.Get(this, static world => world.updatePressureGrowthStatus());
    public double oxygenGrowthStatus() => oxygenGrowthCached.Get(this, static world => world.updateOxygenGrowthStatus());
    public double waterGrowthStatus() => waterGrowthCached.Get(this, static world => world.updateWaterGrowthStatus());
    public double biomassGrowthStatus() => biomassGrowthCached.Get(this, static world => world.updateBiomassGrowthStatus());
    public double populationGrowthStatus() =>
        populationGrowthCached.Get(this, static world => world.updatePopulationGrowthStatus());
    public double moneyGrowthStatus() => moneyGrowthCached.Get(this, static world => world.updateMoneyGrowthStatus());

    public double updateHeatGrowthStatus() => GetPossibleGrowth(heat(), CalculateGrowth(Effect.Heat));
    public double updatePressureGrowthStatus() => GetPossibleGrowth(airPressure, CalculateGrowth(Effect.Pressure));
    public double updateOxygenGrowthStatus() => GetPossibleGrowth(oxygenContent, CalculateGrowth(Effect.Oxygen));
    public double updateWaterGrowthStatus() => GetPossibleGrowth(baseSeaLevel, CalculateGrowth(Effect.Water));
    public double updateBiomassGrowthStatus() => GetPossibleGrowth(biomass, CalculateGrowth(Effect.Biomass));
    public double updatePopulationGrowthStatus() => GetPossibleGrowth(population(), CalculateGrowth(Effect.Population));

    /// <summary>
    /// Returns the income per minute. It can be negative even if no money is left, so that the player sees the loss.
    /// </summary>
    public double updateMoneyGrowthStatus() => CalculateGrowth(Effect.Money);

    /// <summary>Returns how fast <see cref="baseHeat"/> grows per minute.</summary>
    double CalculateBaseHeatGrowth() => GetPossibleGrowth(heat(), CalculateGrowth(Effect.Heat, isBase: true));

    /// <summary>Returns how fast the total amount of water grows per minute, including ice and vapor.</summary>
    double CalculateTotalWaterGrowth() => GetPossibleGrowth(baseSeaLevel, CalculateGrowth(Effect.Water, isBase: true));

    /// <summary>Returns the growth, or 0 if it is negative but nothing is left to shrink.</summary>
    static double GetPossibleGrowth(double amount, double growth) => amount <= 0 && growth < 0 ? 0 : growth;

    /// <summary>Returns how fast the population of a city grows per minute. It can be negative.</summary>
    internal double CalculatePopulationGrowth(QVCity city)
    {
        var growth = new Tally(list: null);
        AddGrowthFromPlace(growth, Effect.Population, city);
        growth.Add(Cause.Events, effects.totalEffectForZone(Effect.Population));
        if (isUsingBiospheres && cities.Count > 0)
            growth.Add(Cause.Biosphere, biosphere.populationGrowthFromBiosphere / cities.Count);
        return growth.Sum;
    }

    /// <summary>Returns all influences on the growth of heat, pressure, oxygen, water, biomass, population, or money.</summary>
    public List<Influence> GetInfluences(Effect effect)
    {
        var influences = new List<Influence>();
        CalculateGrowth(effect, influences: influences);
        return influences;
    }

    /// <summary>Returns how fast a value grows per minute.</summary>
    /// <param name="isBase">
    /// Whether to return the growth of <see cref="baseHeat"/> and <see cref="baseSeaLevel"/> instead of the temperature and the
    /// sea level. This excludes the effects of air and soletta on the temperature, and of the temperature on the sea level.
    /// </param>
    /// <param name="influences">The list to add each contribution to, or null if only the sum is needed.</param>
    double CalculateGrowth(Effect effect, bool isBase = false, List<Influence>? influences = null)
    {
        var growth = new Tally(influences);
        if (effect == Effect.Money)
            AddIncomeAndCosts(growth);
        else
            AddGrowthFromPlaces(growth, effect);

        // Add the growth that doesn't come from a place.
        switch (effect)
        {
            case Effect.Heat when !isBase:
                if (orbit.hasBuiltSoletta)
                    growth.Add(Cause.Soletta, orbit.solettaOutput());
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

        if (isUsingBiospheres)
            AddGrowthFromSpecies(growth, effect);
        return growth.Sum;
    }

    void AddGrowthFromPlaces(Tally growth, Effect effect)
    {
        var places = effect == Effect.Population ? allCitiesAndMoons(onlySettledMoons: true) : cities;
        foreach (var city in places)
            AddGrowthFromPlace(growth, effect, city);
        growth.Add(Cause.Events, effects.totalEffectForZone(effect));
    }

    void AddGrowthFromPlace(Tally growth, Effect effect, QVCity city)
    {
        foreach (var facility in city.facilities)
            growth.Add(Cause.Facility, facility.GetEffect(effect), city, facility);
        growth.Add(Cause.Events, city.effects.totalEffectForZone(effect), city);
        if (effect == Effect.Biomass)
            growth.Add(Cause.Hunger, -city.naturalPopulationConsumptionRate(), city);
        if (effect == Effect.Population)
            AddPopulationGrowth(growth, city);
    }

    void AddPopulationGrowth(Tally growth, QVCity city)
    {
        growth.Add(Cause.Births, city.naturalPopulationGrowthRate(), city);
        if (city.isEvacuating())
            growth.Add(Cause.Evacuation, -city.evacuationGroupSize(), city);
        if (orbit.hasBuiltSpaceElevator)
            growth.Add(Cause.Elevator, city.GrowthByElevator(), city);
    }

    /// <summary>Adds all income and costs. Methods that return a cost return a negative amount.</summary>
    void AddIncomeAndCosts(Tally growth)
    {
        growth.Add(Cause.Events, effects.totalEffectForZone(Effect.Money));
        foreach (var city in allCitiesAndMoons(onlySettledMoons: false))
        {
            growth.Add(Cause.Events, city.cultureRevenue(), city);
            growth.Add(Cause.Maintenance, city.facilityMaintenanceCost(), city);
            growth.Add(Cause.Upkeep, city.populationMaintenanceCost(), city);
            foreach (var facility in city.facilities)
                growth.Add(Cause.Facility, facility.money(), city, facility);
            growth.Add(Cause.Elevator, city.RevenueByElevator(), city);
        }

        foreach (var outpost in outposts)
        {
            growth.Add(Cause.Mines, outpost.outpostRevenue(), outpost);
            growth.Add(Cause.Events, outpost.effects.totalEffectForZone(Effect.Money), outpost);
        }
        foreach (var village in natives.villages)
        {
            if (village.hasTradeTreaty)
                growth.Add(Cause.Trade, village.TradeTreatyRevenue(), village);
        }
    }

    /// <summary>Returns how much the temperature changes per minute because of the changing air pressure.</summary>
    public double heatChangeFromPressureChange() => naturalHeatFromPressure(pressureGrowthStatus());

    /// <summary>
    /// Returns how much the sea level changes per minute because of the changing temperature. Up to 300 K, warming melts ice, so
    /// the sea rises. Above 300 K, warming turns the sea into vapor, so it falls.
    /// </summary>
    public double seaLevelChangeFromHeatChange()
    {
        var heat = this.heat();
        var isAllIceOrVapor = heat is < AllIceHeat or > AllVaporHeat;
        var isAllLiquid = Numbers.Round(heat) == QVConstants.PeakSeaHeat;
        if (isAllIceOrVapor || isAllLiquid) return 0;

        const double HeatFromIceToSea = QVConstants.PeakSeaHeat - AllIceHeat; // the same as from sea to vapor
        var change = baseSeaLevel * (heatGrowthStatus() / HeatFromIceToSea);
        return heat > QVConstants.PeakSeaHeat ? -change : change;
    }

    public double naturalBiomassGrowthRate()
    {
        var environmentalismFactor = environmentalism * QVConstants.QVCultureEffectRange + 1;
        var economyFactor = 1 - economy * QVConstants.QVCultureEffectRange;
        return biomass * QVConstants.QVBiomassNaturalGrowthRate * habitabilityScore() * environmentalismFactor * economyFactor;
    }

    /// <summary>Returns 0, because oxygen doesn't change by itself.</summary>
    public double naturalOxygenGrowthRate() => 0;
}
