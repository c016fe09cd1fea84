namespace Verdanova.World;

// The population of a city: births, food, homes, and evacuation.
public partial class QVCity
{
    /// <summary>How far a step has taken the population below 0, as a negative number. Later arrivals make up for it.</summary>
    double missing;

    /// <summary>
    /// The number of people born so far in a step that is split into parts. They neither eat nor have children until it is over,
    /// just as if it weren't split. <c>null</c> if newborn people count like everybody else.
    /// </summary>
    internal double? Children { get; set; }

    /// <summary>The number of people who eat and have children.</summary>
    internal double Adults => Math.Max(0, population - (Children ?? 0));

    /// <summary>
    /// Recalculates the number of homes, and applies the population growth of the given number of increments. Births come after
    /// most other growth, because they depend on the number of people.
    /// </summary>
    public void IncrementPopulationValues(int iterationCount)
    {
        habitations = 0;
        if (!isErisable()) return;
        var world = QVGame.Current;
        changeHabitations(world.effects.totalEffectForZone(Effect.Habitations));
        changeHabitations(effects.totalEffectForZone(Effect.Habitations));
        foreach (var facility in facilities)
        {
            changeHabitations(facility.habitations());
            GrowBy(facility.population());
        }
        GrowBy(world.effects.totalEffectForZone(Effect.Population));
        GrowBy(effects.totalEffectForZone(Effect.Population));
        var births = isErisable() ? Births(Adults, world.BirthrateBoost) : 0;
        GrowBy(births);
        Children += QVGame.Accumulate(births, iterationCount);
        GrowBy(GrowthByElevator());
        missing = 0;

        void GrowBy(double rate) => Grow(QVGame.Accumulate(rate, iterationCount));
    }

    /// <summary>
    /// Adds people, or removes them if the amount is negative. If the population would fall below 0, the rest is kept in
    /// <see cref="missing"/>, because others may arrive later in a long step.
    /// </summary>
    internal void Grow(double amount)
    {
        var people = population + missing + amount;
        (population, missing) = (Math.Max(0, people), Math.Min(0, people));
    }

    public void changeHabitations(double amount) => habitations = Math.Max(0, habitations + amount);
    public void changePopulation(double amount) => population = Math.Max(0, population + amount);

    /// <summary>Removes people who have no home, beginning with those born in the current step.</summary>
    internal void RemoveHomeless()
    {
        Children -= Math.Min(CountHomeless(population, habitations), Children ?? 0);
        population = (float)Housed(population, habitations);
    }

    public double naturalPopulationGrowthRate() => isErisable() ? Births(population, QVGame.Current.BirthrateBoost) : 0;

    /// <summary>Returns the births per minute: at least 0.1, multiplied by the effects of politics and the governor.</summary>
    double Births(double people, double boost)
    {
        var births = Math.Max(0.1f, (float)(QVConstants.QVPopulationNaturalGrowthRate * boost * people));
        return (1 - QVConstants.QVCultureEffectRange * QVGame.Current.politics) * births * Governor().birthrateModifier;
    }

    /// <summary>Returns how much biomass the people without a home eat per minute.</summary>
    public double naturalPopulationConsumptionRate() => GetBiomassConsumption(population, habitations);

    internal double GetBiomassConsumption(double people, double homes) => !QVGame.Current.NeedsPlants || this is QVMoon ? 0
        : (float)CountHomeless(people, homes) * QVConstants.QVPopulationBiomassConsumptionRate * Governor().bioConsumptionModifier;

    /// <summary>Returns the population growth per minute that the player sees. It is never negative.</summary>
    public double cityPopulationGrowthStatus() =>
        population <= 0 ? 0 : Math.Max(0, Growth(naturalPopulationGrowthRate(), GrowthByElevator(), isEvacuating() ? evacuationGroupSize() : 0));

    /// <summary>Returns the population growth per minute.</summary>
    /// <param name="fleeing">
    /// The number of people per minute who flee from the sea. Forecasts leave them out, because they only move to another city.
    /// </param>
    double Growth(double births, double byElevator, double fleeing = 0)
    {
        var world = QVGame.Current;
        var growth = facilities.Sum(f => f.population());
        growth += effects.totalEffectForZone(Effect.Population);
        growth += births;
        growth -= fleeing;
        growth += byElevator;
        growth += world.effects.totalEffectForZone(Effect.Population);
        if (world.isUsingBiospheres && world.cities.Count > 0)
            growth += world.biosphere.populationGrowthFromBiosphere / world.cities.Count;
        return growth;
    }

    /// <summary>
    /// Returns the number of people and homes now and after each hour of the next day. New homes count as soon as they are
    /// finished, but it takes time to fill them.
    /// </summary>
    /// <param name="more">Work that the player might order in this city.</param>
    internal (double People, double Homes)[] ForecastPopulation(IEnumerable<QVFacility.LevelChange> more)
    {
        List<QVFacility.LevelChange> works = [.. facilities.Select(static facility => facility.PendingLevelChange).OfType<QVFacility.LevelChange>(), .. more];
        var (world, people, homes, coming) = (QVGame.Current, population, habitations, Growth(births: 0, BroughtByElevator));
        var hours = new (double, double)[QVGame.MinutesPerDay / 60 + 1];
        for (var hour = 0; ; hour++)
        {
            foreach (var work in works.FindAll(work => work.Minutes <= hour * 60))
            {
                homes += work.Change(Effect.Habitations);
                people += work.InitialResidents;
                coming += work.Change(Effect.Population);
                works.Remove(work);
            }
            hours[hour] = (people, homes);
            if (hour == hours.Length - 1) return hours;
            var boost = hour * 3600 < world.birthrateBoostSecondsRemaining ? world.birthrateBoostFactor : 1;
            if (people > 0) people = Survivors(Math.Max(0, people + (Births(people, boost) + coming) * 60), homes);
        }
    }

    /// <summary>Whether people need a home to survive here, because nobody can live outside.</summary>
    public bool NeedsHomes => this is QVMoon || !QVGame.Current.canSupportFauna();

    /// <summary>Returns how many people survive here with the given number of homes.</summary>
    double Survivors(double people, double homes) => NeedsHomes ? Housed(people, homes) : people;

    /// <summary>
    /// The number of people who live here. Where nobody can live outside, this leaves out people who arrived in the
    /// current step and found no home.
    /// </summary>
    internal double Inhabitants => Survivors(population, Math.Max(habitations, previousPopulation));

    /// <summary>Returns how many people have a home.</summary>
    internal static double Housed(double people, double homes) => Math.Min(people, homes);

    /// <summary>Returns how many people have no home.</summary>
    internal static double CountHomeless(double people, double homes) => people - Housed(people, homes);

    /// <summary>Whether people need a home to survive here, and none is free.</summary>
    public bool IsFull => NeedsHomes && Numbers.Round(population) >= Numbers.Round(habitations);

    /// <summary>Returns how many people would die if the capacity of the city's homes changed.</summary>
    /// <param name="room">The new capacity of each facility, as a multiple of the current one.</param>
    public double PeopleLost(Func<QVFacility, double> room)
    {
        var change = facilities.Sum(facility => facility.habitations() * (room(facility) - 1));
        return change < 0 && NeedsHomes ? CountHomeless(population, habitations + change) : 0;
    }

    /// <summary>Returns whether the sea has come so close that people leave the city.</summary>
    public bool isEvacuating() => IsSeaWithin(10000, 10);

    /// <summary>Returns how many people per minute leave a city that is being evacuated.</summary>
    public double evacuationGroupSize() => population * 0.01;

    public bool isThreatened() => IsSeaWithin(50000, 20);

    /// <summary>Returns whether anybody lives here. Only then can events hit the city.</summary>
    public bool isErisable() => Numbers.Round(population) > 0 || missing < 0;

    /// <summary>The range of <see cref="QVSite.y"/> that is close enough to the equator for a space elevator.</summary>
    internal static readonly (double North, double South) EquatorialBelt = (0.48, 0.52);

    public bool isEquatorial() => RKConstants.RKIsBetween(EquatorialBelt.North, y, EquatorialBelt.South);

    // The size of the city on a map, and the number of its lights.
    public override double mapRadius() => MapScale * MathF.Ceiling(MathF.Pow((float)ShownPeople, 0.3125f));
    public override double mapLightCount() => MathF.Ceiling(MathF.Pow((float)(MapScale * ShownPeople), 0.45f));

    static double MapScale => QVConstants.QVPlanetSizeModifier(QVGame.Current.planetSize);
    double ShownPeople => Math.Min(population, 100_000_000_000f);

    /// <summary>Returns how many people per minute the space elevator brings to this city.</summary>
    public double GrowthByElevator() => isErisable() ? BroughtByElevator : 0;

    /// <summary>The number of people per minute whom the space elevator brings if anybody lives here.</summary>
    double BroughtByElevator => QVGame.Current.orbit is not { hasBuiltSpaceElevator: true } orbit ? 0
        : orbit.elevatorBase == siteID ? QVConstants.QVOrbitSpaceElevatorBasePopulationBonus
        : QVConstants.QVOrbitSpaceElevatorOtherPopulationBonus;

    /// <summary>Returns whether the sea is rising, and has come close to the city.</summary>
    /// <param name="limit">The sea is close if the city is less than this many centimeters above it.</param>
    /// <param name="shareOfRelief">On worlds with little relief, the limit is the elevation range divided by this number.</param>
    bool IsSeaWithin(double limit, double shareOfRelief)
    {
        var world = QVGame.Current;
        if (world.elevationRange < 100_000) limit = world.elevationRange / shareOfRelief;
        // The sea level is 0 while all water is ice.
        return world.seaLevel() > 0 && heightAboveSeaLevel() < limit && world.waterGrowthStatus() > 0;
    }
}
