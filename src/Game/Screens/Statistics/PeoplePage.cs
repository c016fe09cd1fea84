namespace Verdanova.Game;

/// <summary>Explains the population. The left list shows the habitations, instead of what lowers the population.</summary>
sealed class PopulationPage() : MetricPage("Population", "Zone_5", "About population")
{
    static readonly string habitationsKey = Effect.Habitations.ToKey();

    public override (string Lowering, string Raising) Headings => ("HABITATIONS", "INCREASE");
    public override StatsValue Current(QVGame world) => new("habitations", QVConstants.QVFormatPopulation(world.habitations()));
    public override StatsValue Goal(QVGame world) => new("population", QVConstants.QVFormatPopulation(world.population()));

    public override double Explain(QVGame world, SourceList houses, SourceList raising)
    {
        var places = world.allCitiesAndMoons(onlySettledMoons: false).FindAll(static place => place is not QVMoon { facilities.Count: 0 });
        foreach (var place in places)
        {
            foreach (var facility in place.facilities)
                if (facility.habitationsIgnoreDisabling(true) != 0) houses.Add(place, EffectBreakdown.Row(facility, Shown(facility.habitations())));
            if (place.isErisable() && place.effects.entriesForZoneAndIsPositive(habitationsKey, false).Count > 0)
                EffectBreakdown.AddEvents(houses, place, place.effects.entriesForZone(habitationsKey), Effect.Habitations, Shown);
        }
        var everywhere = world.effects.entriesForZone(habitationsKey);
        if (everywhere.Count > 0) houses.Add(EffectBreakdown.Header(world));
        EffectBreakdown.AddEvents(houses, null, everywhere, Effect.Habitations, Shown);

        var growth = new EffectBreakdown(world, Effect.Population, houses, raising).List();
        foreach (var colony in places.Where(static place => place is QVMoon { population: <= 0 })) // uninhabited, but listed
            raising.Add(colony, new(QVLocalization.stringForKey("Native Birthrate"), QVConstants.QVAddPlusIfNecessary(0)));
        return growth;
    }

    public override Hindrance? Hindrance(QVGame world) =>
        world.IsFull ? new(QVLocalization.stringForKey("(all habitations are full:\nbuild more, and people will come)")) : null;

    static string Shown(double people) => $"({QVConstants.QVFormatPopulation(people)})";
}

sealed class MoneyPage() : MetricPage("Money", "icon_Outpost", "About money")
{
    public override bool IsMoney => true;
    public override StatsValue Current(QVGame world) => new("current", QVConstants.QVFormatCurrency(world.money));
    public override StatsValue Goal(QVGame world) => default;

    /// <summary>
    /// Returns a forecast of the income in 24 hours, after current construction has been finished and some mines have run out.
    /// Empty if nothing will change.
    /// </summary>
    public override string Remark(QVGame world)
    {
        var (income, ending) = (world.ForecastGrowth(Effect.Money), world.FindMinesRunningOut().Count);
        if (ending == 0 && Numbers.Round((income - world.moneyGrowthStatus()) * QVConstants.QVCurrencyModifier) == 0) return "";
        var line = QVLocalization.stringForKey("In a day: %@", QVLocalization.stringForKey("%@/min", QVConstants.QVFormatCurrencyWithPlus(income)));
        if (ending > 0) line += "\n" + QVLocalization.stringForKey("Mines empty within a day: %@", Numbers.Format(ending));
        return income < 0 ? Label.Colored(line, QVConstants.WarningColor) : line;
    }

    public override double Explain(QVGame world, SourceList lowering, SourceList raising) =>
        new EffectBreakdown(world, Effect.Money, lowering, raising).List();
}
