namespace Verdanova.World;

// People: how many come, stay, eat and flee.
public partial class QVCity
{
    /// <summary>Below 0: people whom this step has taken beyond those who were there. Whoever comes in it makes up for them.</summary>
    double missing;

    /// <summary>People who were born in an absence that goes in parts, where that must make no difference: they neither eat nor have children in it.</summary>
    internal double? Children { get; set; }

    /// <summary>Who eats and has children.</summary>
    internal double Adults => Math.Max(0, population - (Children ?? 0));

    /// <summary>Rates are per minute, steps two seconds long. What is added first counts for what grows by it.</summary>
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

    /// <summary>In a step of hours nobody is gone for good before those who come meanwhile are counted, too.</summary>
    internal void Grow(double amount)
    {
        var people = population + missing + amount;
        (population, missing) = (Math.Max(0, people), Math.Min(0, people));
    }

    public void changeHabitations(double amount) => habitations = Math.Max(0, habitations + amount);
    public void changePopulation(double amount) => population = Math.Max(0, population + amount);

    /// <summary>Who has no home is gone, the youngest first.</summary>
    internal void RemoveHomeless()
    {
        Children -= Math.Min(CountHomeless(population, habitations), Children ?? 0);
        population = (float)Housed(population, habitations);
    }

    public double naturalPopulationGrowthRate() => isErisable() ? Births(population, QVGame.Current.BirthrateBoost) : 0;

    /// <summary>Births a minute, at least a tenth of a person.</summary>
    double Births(double people, double boost)
    {
        var births = Math.Max(0.1f, (float)(QVConstants.QVPopulationNaturalGrowthRate * boost * people));
        return (1 - QVConstants.QVCultureEffectRange * QVGame.Current.politics) * births * Governor().birthrateModifier;
    }

    /// <summary>What those who are not housed eat of the world's biomass in a minute.</summary>
    public double naturalPopulationConsumptionRate() => GetBiomassConsumption(population, habitations);

    internal double GetBiomassConsumption(double people, double homes) => !QVGame.Current.NeedsPlants || this is QVMoon ? 0
        : (float)CountHomeless(people, homes) * QVConstants.QVPopulationBiomassConsumptionRate * Governor().bioConsumptionModifier;

    /// <summary>Growth of its people a minute, as the player sees it: never below 0.</summary>
    public double cityPopulationGrowthStatus() =>
        population <= 0 ? 0 : Math.Max(0, Growth(naturalPopulationGrowthRate(), GrowthByElevator(), isEvacuating() ? evacuationGroupSize() : 0));

    /// <param name="fleeing">None for the forecast: whoever flees from the sea is still there, in another city.</param>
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

    /// <summary>Now and after each hour of a day: homes are there when they are finished, but it takes people long to fill them.</summary>
    /// <param name="more">What might be ordered here besides.</param>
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

    /// <summary>Nobody can live outside: who has no home dies.</summary>
    public bool NeedsHomes => this is QVMoon || !QVGame.Current.canSupportFauna();

    /// <summary>How many of so many people live on here.</summary>
    double Survivors(double people, double homes) => NeedsHomes ? Housed(people, homes) : people;

    /// <summary>Whoever has come in this step and found no home doesn't live here, but all do who lived outside before it.</summary>
    internal double Inhabitants => Survivors(population, Math.Max(habitations, previousPopulation));

    /// <summary>How many of so many people have a home.</summary>
    internal static double Housed(double people, double homes) => Math.Min(people, homes);

    /// <summary>How many have none.</summary>
    internal static double CountHomeless(double people, double homes) => people - Housed(people, homes);

    /// <summary>Whoever comes finds no home.</summary>
    public bool IsFull => NeedsHomes && Numbers.Round(population) >= Numbers.Round(habitations);

    /// <param name="room">How many people each facility would house, compared with now.</param>
    public double PeopleLost(Func<QVFacility, double> room)
    {
        var change = facilities.Sum(facility => facility.habitations() * (room(facility) - 1));
        return change < 0 && NeedsHomes ? CountHomeless(population, habitations + change) : 0;
    }

    /// <summary>The sea has come so close that people leave.</summary>
    public bool isEvacuating() => IsSeaWithin(10000, 10);

    /// <summary>People who flee a minute.</summary>
    public double evacuationGroupSize() => population * 0.01;

    public bool isThreatened() => IsSeaWithin(50000, 20);

    /// <summary>Somebody lives here, so events may come.</summary>
    public bool isErisable() => Numbers.Round(population) > 0 || missing < 0;

    /// <summary>Close enough to the equator for a space elevator, in parts of the map from its upper edge.</summary>
    internal static readonly (double North, double South) EquatorialBelt = (0.48, 0.52);

    public bool isEquatorial() => RKConstants.RKIsBetween(EquatorialBelt.North, y, EquatorialBelt.South);

    // How the planet shows it.
    public override double mapRadius() => MapScale * MathF.Ceiling(MathF.Pow((float)ShownPeople, 0.3125f));
    public override double mapLightCount() => MathF.Ceiling(MathF.Pow((float)(MapScale * ShownPeople), 0.45f));

    static double MapScale => QVConstants.QVPlanetSizeModifier(QVGame.Current.planetSize);
    double ShownPeople => Math.Min(population, 100_000_000_000f);

    /// <summary>People whom the space elevator brings a minute.</summary>
    public double GrowthByElevator() => isErisable() ? BroughtByElevator : 0;

    /// <summary>The same, as soon as anybody lives here.</summary>
    double BroughtByElevator => QVGame.Current.orbit is not { hasBuiltSpaceElevator: true } orbit ? 0
        : orbit.elevatorBase == siteID ? QVConstants.QVOrbitSpaceElevatorBasePopulationBonus
        : QVConstants.QVOrbitSpaceElevatorOtherPopulationBonus;

    /// <summary>Only while it rises. Worlds with little relief have limits of their own.</summary>
    bool IsSeaWithin(double limit, double shareOfRelief)
    {
        var world = QVGame.Current;
        if (world.elevationRange < 100_000) limit = world.elevationRange / shareOfRelief;
        return world.seaLevel() > 0 && heightAboveSeaLevel() < limit && world.waterGrowthStatus() > 0; // nobody flees from ice
    }
}
