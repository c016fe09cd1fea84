namespace Verdanova.World;

// The population of a city: births, other growth, food, and the forecast for the next day.
public partial class QVCity
{
    /// <summary>The minimum number of births per minute in an inhabited city.</summary>
    const float MinBirthRate = 0.1f;

    /// <summary>How far a step has taken the population below 0. People who arrive later in that step make up for it.</summary>
    double populationDeficit;

    /// <summary>
    /// The number of people born so far in a step that is split into parts. They neither eat nor have children until it is over,
    /// just as if it weren't split. Null if newborn people count like everybody else.
    /// </summary>
    internal double? Newborns { get; set; }

    /// <summary>The number of people who eat and have children.</summary>
    internal double Adults => Math.Max(0, population - (Newborns ?? 0));

    /// <summary>Whether anybody lives here.</summary>
    public bool IsInhabited => Numbers.Round(population) > 0 || populationDeficit > 0;

    /// <summary>Recalculates the number of homes, and applies the population growth of the given number of increments.</summary>
    public void IncrementPopulationValues(int iterationCount)
    {
        if (!IsInhabited)
        {
            habitations = 0;
            return;
        }
        RecalculateHabitations();
        ApplyPopulationGrowth(iterationCount);
    }

    /// <summary>
    /// Adds the people who are born or arrive in the given number of increments. Births come after most other growth, because
    /// they depend on the number of people.
    /// </summary>
    void ApplyPopulationGrowth(int increments)
    {
        foreach (var facility in facilities)
            AddPeople(QVGame.Accumulate(facility.population(), increments));
        AddPeople(QVGame.Accumulate(World.effects.totalEffectForZone(Effect.Population), increments));
        AddPeople(QVGame.Accumulate(effects.totalEffectForZone(Effect.Population), increments));

        var birthRate = IsInhabited ? GetBirthRate(Adults, World.BirthrateBoost) : 0;
        var births = QVGame.Accumulate(birthRate, increments);
        AddPeople(births);
        Newborns += births;

        AddPeople(QVGame.Accumulate(GrowthByElevator(), increments));
        populationDeficit = 0;
    }

    /// <summary>
    /// Adds people, or removes them if the amount is negative. If the population would fall below 0, the rest is kept in
    /// <see cref="populationDeficit"/>, because others may arrive later in a long step.
    /// </summary>
    internal void AddPeople(double amount)
    {
        var people = population - populationDeficit + amount;
        population = Math.Max(0, people);
        populationDeficit = Math.Max(0, -people);
    }

    public void changePopulation(double amount) => population = Math.Max(0, population + amount);

    /// <summary>Returns the births per minute.</summary>
    public double naturalPopulationGrowthRate() => IsInhabited ? GetBirthRate(population, World.BirthrateBoost) : 0;

    /// <summary>Returns the births per minute among a number of people. Politics and the governor affect them.</summary>
    /// <param name="boost">The factor of a birthrate boost, or 1 if there is none.</param>
    double GetBirthRate(double people, double boost)
    {
        var naturalBirths = Math.Max(MinBirthRate, (float)(QVConstants.QVPopulationNaturalGrowthRate * boost * people));
        var politicsFactor = 1 - QVConstants.QVCultureEffectRange * World.politics;
        return politicsFactor * naturalBirths * Governor().birthrateModifier;
    }

    /// <summary>Returns how many people per minute the space elevator brings to this city.</summary>
    public double GrowthByElevator() => IsInhabited ? ElevatorGrowthRate : 0;

    /// <summary>The number of people per minute whom the space elevator brings if anybody lives here.</summary>
    public double ElevatorGrowthRate
    {
        get
        {
            if (!World.orbit.hasBuiltSpaceElevator) return 0;

            return HasSpaceElevator
                ? QVConstants.QVOrbitSpaceElevatorBasePopulationBonus
                : QVConstants.QVOrbitSpaceElevatorOtherPopulationBonus;
        }
    }

    /// <summary>Returns the population growth per minute that the player sees. It is never negative.</summary>
    public double cityPopulationGrowthStatus()
    {
        if (population <= 0) return 0;

        var evacuees = isEvacuating() ? evacuationGroupSize() : 0;
        return Math.Max(0, GetGrowthRate(naturalPopulationGrowthRate(), GrowthByElevator(), evacuees));
    }

    /// <summary>Returns the population growth per minute.</summary>
    /// <param name="evacuees">
    /// The number of people per minute who flee from the sea. Forecasts leave them out, because they only move to another city.
    /// </param>
    double GetGrowthRate(double births, double byElevator, double evacuees = 0)
    {
        var growth = facilities.Sum(static facility => facility.population());
        growth += effects.totalEffectForZone(Effect.Population);
        growth += births;
        growth -= evacuees;
        growth += byElevator;
        growth += World.effects.totalEffectForZone(Effect.Population);
        var hasShareOfBiosphere = World.isUsingBiospheres && World.cities.Count > 0;
        if (hasShareOfBiosphere)
            growth += World.biosphere.populationGrowthFromBiosphere / World.cities.Count;
        return growth;
    }

    /// <summary>Returns how much biomass the people without a home eat per minute.</summary>
    public double naturalPopulationConsumptionRate() => GetBiomassConsumption(population, habitations);

    /// <summary>Returns how much biomass a number of people would eat per minute. People with a home don't eat any.</summary>
    internal double GetBiomassConsumption(double people, double homes)
    {
        var eatsBiomass = World.NeedsPlants && this is not QVMoon;
        if (!eatsBiomass) return 0;

        var homeless = (float)CountHomeless(people, homes);
        return homeless * QVConstants.QVPopulationBiomassConsumptionRate * Governor().bioConsumptionModifier;
    }

    /// <summary>
    /// Returns the number of people and homes now and after each hour of the next day. New homes count as soon as they are
    /// finished, but it takes time to fill them.
    /// </summary>
    /// <param name="proposedWork">Work that the player might order in this city.</param>
    internal (double People, double Homes)[] ForecastPopulation(IEnumerable<QVFacility.LevelChange> proposedWork)
    {
        var pendingWork = facilities.Select(static facility => facility.PendingLevelChange).OfType<QVFacility.LevelChange>();
        List<QVFacility.LevelChange> unfinishedWork = [.. pendingWork, .. proposedWork];
        var people = population;
        var homes = habitations;
        var arrivalRate = GetGrowthRate(births: 0, ElevatorGrowthRate);

        const int HoursPerDay = 24;
        var forecast = new (double People, double Homes)[HoursPerDay + 1];
        for (var hour = 0; hour <= HoursPerDay; hour++)
        {
            var finishedWork = unfinishedWork.FindAll(work => work.MinutesLeft <= hour * 60);
            foreach (var work in finishedWork)
            {
                homes += work.GetChange(Effect.Habitations);
                people += work.InitialResidents;
                arrivalRate += work.GetChange(Effect.Population);
                unfinishedWork.Remove(work);
            }
            forecast[hour] = (people, homes);
            if (people <= 0) continue; // an empty city doesn't grow

            var isBoosted = hour * 3600 < World.birthrateBoostSecondsRemaining;
            var birthRate = GetBirthRate(people, isBoosted ? World.birthrateBoostFactor : 1);
            var growthPerHour = (birthRate + arrivalRate) * 60;
            people = CountSurvivors(Math.Max(0, people + growthPerHour), homes);
        }
        return forecast;
    }
}
