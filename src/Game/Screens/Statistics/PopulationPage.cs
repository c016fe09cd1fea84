namespace Verdanova.Game;

/// <summary>Explains the population. The left list shows the habitations, instead of what lowers the population.</summary>
sealed class PopulationPage() : MetricPage("Population", "Zone_5", "About population")
{
    static readonly string habitationsKey = Effect.Habitations.ToKey();

    public override (string Lowering, string Raising) Headings => ("HABITATIONS", "INCREASE");
    public override StatsValue Current(QVGame world) => new("habitations", QVConstants.QVFormatPopulation(world.habitations()));
    public override StatsValue Goal(QVGame world) => new("population", QVConstants.QVFormatPopulation(world.population()));

    public override double Explain(QVGame world, SourceList habitations, SourceList raising)
    {
        var cities = world.allCitiesAndMoons(onlySettledMoons: false)
            .FindAll(static city => city is not QVMoon { facilities.Count: 0 });
        foreach (var city in cities)
            AddHabitations(habitations, city);
        AddWorldEvents(habitations, world);

        var growth = new EffectBreakdown(world, Effect.Population, habitations, raising).FillLists();
        foreach (var moon in cities.Where(static city => city is QVMoon { population: <= 0 })) // uninhabited, but listed
            raising.Add(moon, new(QVLocalization.stringForKey("Native Birthrate"), QVConstants.QVAddPlusIfNecessary(0)));
        return growth;
    }

    public override Hindrance? FindHindrance(QVGame world) =>
        world.IsFull ? new(QVLocalization.stringForKey("(all habitations are full:\nbuild more, and people will come)")) : null;

    /// <summary>Adds the facilities of a city in which people live, and the events that change the number of its homes.</summary>
    static void AddHabitations(SourceList habitations, QVCity city)
    {
        foreach (var facility in city.facilities)
        {
            var hasHomes = facility.habitationsIgnoreDisabling(true) != 0;
            if (hasHomes)
                habitations.Add(city, EffectBreakdown.CreateFacilityLine(facility, FormatPeople(facility.habitations())));
        }
        if (!city.IsInhabited) return; // events have no effect in deserted cities

        var hasLosses = city.effects.entriesForZoneAndIsPositive(habitationsKey, isPositive: false).Count > 0;
        if (hasLosses)
        {
            var events = city.effects.entriesForZone(habitationsKey);
            EffectBreakdown.AddEventLines(habitations, city, events, Effect.Habitations, FormatPeople);
        }
    }

    /// <summary>Adds the events that change the number of homes on the whole world.</summary>
    static void AddWorldEvents(SourceList habitations, QVGame world)
    {
        var events = world.effects.entriesForZone(habitationsKey);
        if (events.Count > 0)
            habitations.Add(EffectBreakdown.CreateWorldHeader(world));
        EffectBreakdown.AddEventLines(habitations, place: null, events, Effect.Habitations, FormatPeople);
    }

    /// <summary>Formats a number of people. The parentheses set it apart from the changes per minute.</summary>
    static string FormatPeople(double people) => $"({QVConstants.QVFormatPopulation(people)})";
}
