namespace Verdanova.World;

// The population of a city: births, other growth, and food.
public partial class QVCity
{
    /// <summary>The minimum number of births per minute in an inhabited city.</summary>
    const float MinBirthRate = 0.1f;

    /// <summary>
    /// The population at which people stop having children. It earns the last culture point. Without a limit, the population of
    /// a paradise with a sky farm would become infinite within months, and the world would be lost.
    /// </summary>
    const double MaxPopulation = 1_000_000_000_000_000;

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

    /// <summary>Whether the last people have left or died in the current step, and the player hasn't been told yet.</summary>
    internal bool IsNewlyAbandoned { get; set; }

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
        AddPeople(QVGame.Accumulate(World.CalculateSteadyGrowth(Effect.Population, this), increments));
        AddPeople(QVGame.Accumulate(World.effects.totalEffectForZone(Effect.Population), increments));

        var birthRate = IsInhabited ? GetBirthRate(Adults) : 0;
        var births = QVGame.Accumulate(birthRate, increments);
        AddPeople(births);
        Newborns += births;

        AddPeople(QVGame.Accumulate(GrowthByElevator(), increments));
        populationDeficit = 0; // nobody else arrives who could make up for it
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
    public double naturalPopulationGrowthRate() => IsInhabited ? GetBirthRate(population) : 0;

    /// <summary>Returns the births per minute among a number of people. Politics and the governor affect them.</summary>
    double GetBirthRate(double people)
    {
        if (people >= MaxPopulation) return 0;

        var naturalBirths = (float)(QVConstants.QVPopulationNaturalGrowthRate * World.BirthrateBoost * people);
        var politicsFactor = 1 - QVConstants.QVCultureEffectRange * World.politics;
        return politicsFactor * Math.Max(MinBirthRate, naturalBirths) * Governor().birthrateModifier;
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
    public double cityPopulationGrowthStatus() =>
        population > 0 ? Math.Max(0, World.CalculatePopulationGrowth(this)) : 0;

    /// <summary>Returns how much biomass the people without a home eat per minute. People with a home don't eat any.</summary>
    public double naturalPopulationConsumptionRate()
    {
        var eatsPlants = World.NeedsPlants && this is not QVMoon;
        if (!eatsPlants) return 0;

        var homeless = (float)CountHomeless(Adults, habitations);
        return homeless * QVConstants.QVPopulationBiomassConsumptionRate * Governor().bioConsumptionModifier;
    }
}
