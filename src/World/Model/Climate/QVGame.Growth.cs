namespace Verdanova.World;

// Calculates how fast the world's values change per minute, and why. The statistics explain all of this growth. Steps apply the
// steady part, whose rate doesn't change during a step. Don't reorder the contributions to a sum, because that would change the
// rounding.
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

    /// <summary>Returns how fast the value of a zone grows per minute.</summary>
    public double GetGrowth(QVFacilityZone zone) => zone switch
    {
        QVFacilityZone.Heat => heatGrowthStatus(),
        QVFacilityZone.Pressure => pressureGrowthStatus(),
        QVFacilityZone.Oxygen => oxygenGrowthStatus(),
        QVFacilityZone.Water => waterGrowthStatus(),
        QVFacilityZone.Biomass => biomassGrowthStatus(),
        _ => 0,
    };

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

    /// <summary>Returns the growth, or 0 if it is negative but nothing is left to shrink.</summary>
    static double GetPossibleGrowth(double amount, double growth) => amount <= 0 && growth < 0 ? 0 : growth;

    /// <summary>Returns how fast the population of a city grows per minute. It can be negative.</summary>
    internal double CalculatePopulationGrowth(QVCity city)
    {
        var growth = new Tally(list: null);
        AddGrowthFromCity(ref growth, Effect.Population, city);
        AddPopulationGrowth(ref growth, city);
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
        foreach (var city in allCitiesAndMoons(onlySettledMoons: false))
            AddGrowthFromCity(ref growth, effect, city);
        AddGrowthOutsideCities(ref growth, effect);
        AddVariableGrowth(ref growth, effect, isBase);
        return growth.Sum;
    }

    /// <summary>Changes the climate, the biomass, and the money by the steady growth from one source.</summary>
    /// <param name="city">The city or moon that causes the growth, or null for all growth outside cities.</param>
    void ApplySteadyGrowth(QVCity? city, int increments)
    {
        baseHeat += Accumulate(CalculateSteadyGrowth(Effect.Heat, city), increments);
        airPressure += Accumulate(CalculateSteadyGrowth(Effect.Pressure, city), increments);
        oxygenContent += Accumulate(CalculateSteadyGrowth(Effect.Oxygen, city), increments);
        baseSeaLevel += Accumulate(CalculateSteadyGrowth(Effect.Water, city), increments);
        biomass += Accumulate(CalculateSteadyGrowth(Effect.Biomass, city), increments);
        money += Accumulate(CalculateSteadyGrowth(Effect.Money, city), increments);
    }

    /// <summary>Returns the steady growth per minute from one source.</summary>
    /// <param name="city">The city or moon that causes the growth, or null for all growth outside cities.</param>
    internal double CalculateSteadyGrowth(Effect effect, QVCity? city)
    {
        var growth = new Tally(list: null);
        if (city != null)
            AddGrowthFromCity(ref growth, effect, city);
        else
            AddGrowthOutsideCities(ref growth, effect);
        return growth.Sum;
    }

    /// <summary>
    /// Adds the steady growth that no city or moon causes. Both steps and the statistics use this method, so a new rule only has
    /// to be added here.
    /// </summary>
    void AddGrowthOutsideCities(ref Tally growth, Effect effect)
    {
        growth.Add(Cause.Events, effects.totalEffectForZone(effect));
        if (effect == Effect.Money)
        {
            foreach (var outpost in outposts)
                growth.Add(Cause.Events, outpost.effects.totalEffectForZone(Effect.Money), outpost);
            foreach (var village in natives.villages.Where(static village => village.hasTradeTreaty))
                growth.Add(Cause.Trade, village.TradeTreatyRevenue(), village);
        }
    }

    /// <summary>Adds the steady growth that a city or moon causes. Methods that return a cost return a negative amount.</summary>
    void AddGrowthFromCity(ref Tally growth, Effect effect, QVCity city)
    {
        foreach (var facility in city.facilities)
        {
            if (QVFacility.CanHave(effect, facility.type))
                growth.Add(Cause.Facility, facility.GetEffect(effect), city, facility);
        }
        if (city.IsInhabited)
        {
            var events = effect == Effect.Money ? city.cultureRevenue() : city.effects.totalEffectForZone(effect);
            growth.Add(Cause.Events, events, city);
        }

        switch (effect)
        {
            case Effect.Biomass when city is not QVMoon: // people on moons don't eat plants
                growth.Add(Cause.Hunger, -city.naturalPopulationConsumptionRate(), city);
                break;
            case Effect.Money:
                growth.Add(Cause.Maintenance, city.facilityMaintenanceCost(), city);
                growth.Add(Cause.Upkeep, city.populationMaintenanceCost(), city, text: "Population Maintenance");
                growth.Add(Cause.Elevator, city.RevenueByElevator(), city, text: "Space Elevator Socket");
                break;
        }
    }

    /// <summary>
    /// Adds the growth whose rate can change during a step. Steps don't use this method, because they have code of their own for
    /// each of these rules: the soletta and designed species respond to all other changes, plants and people multiply, and mines
    /// run out. Steps don't apply the effects of air and warmth at all, because <see cref="heat"/> and
    /// <see cref="seaLevel(bool)"/> include them.
    /// </summary>
    void AddVariableGrowth(ref Tally growth, Effect effect, bool isBase)
    {
        switch (effect)
        {
            case Effect.Heat when !isBase:
                if (orbit.hasBuiltSoletta)
                    growth.Add(Cause.Soletta, orbit.solettaOutput(), text: "SOLETTA");
                var warming = heatChangeFromPressureChange();
                growth.Add(Cause.Air, warming, text: warming < 0 ? "Atmosphere Thinning" : "Atmosphere Thickening");
                break;
            case Effect.Water when !isBase:
                growth.Add(Cause.Warmth, seaLevelChangeFromHeatChange());
                break;
            case Effect.Biomass:
                growth.Add(Cause.Nature, naturalBiomassGrowthRate(), text: "Natural Growth");
                break;
            case Effect.Population:
                foreach (var city in allCitiesAndMoons(onlySettledMoons: true))
                    AddPopulationGrowth(ref growth, city);
                break;
            case Effect.Money:
                foreach (var outpost in outposts)
                    growth.Add(Cause.Mines, outpost.outpostRevenue(), outpost);
                break;
        }
        if (isUsingBiospheres)
            AddGrowthFromSpecies(ref growth, effect);
    }

    void AddPopulationGrowth(ref Tally growth, QVCity city)
    {
        var births = city.naturalPopulationGrowthRate();
        growth.Add(Cause.Births, births, city, text: births < 0 ? "STARVATION" : "Native Birthrate");
        if (city.isEvacuating())
            growth.Add(Cause.Evacuation, -city.evacuationGroupSize(), city, text: "EVACUATING");
        if (orbit.hasBuiltSpaceElevator)
        {
            var text = city.HasSpaceElevator ? "Space Elevator Socket" : "Space Elevator";
            growth.Add(Cause.Elevator, city.GrowthByElevator(), city, text: text);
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
}
