namespace Verdanova.World;

/// <summary>What the player should know this evening of what he orders or leaves, not in the morning: lines below the offer. Bad news is amber.</summary>
public static class ForecastText
{
    /// <param name="works">All that he would order at once.</param>
    public static string Of(params IReadOnlyCollection<QVFacility.LevelChange> works)
    {
        var (world, ahead) = (QVGame.Current, QVGame.Current.GetForecast(works));
        var upkeep = -works.Sum(static work => work.Upkeep);
        var dangers = FindNewDangers(world, ahead);
        var zones = works.Select(static work => work.Zone).OfType<QVFacilityZone>().Union(FindWorsenedZones(world, works, ahead)).Union(FindFoodZone(world, works))
            .Union(dangers.Where(static danger => danger.Target == QVGame.DangerTarget.People).Select(static danger => danger.Zone)).Order(); // who comes may have no home
        var loss = works.Sum(static work => work.Change(Effect.Money)) < 0 ? -world.ForecastGrowth(Effect.Money, works) : 0;
        return string.Concat(
        [
            upkeep > 0 ? "\n" + QVLocalization.stringForKey("Maintenance: %@/min", QVConstants.QVFormatCurrency(upkeep)) : "",
            Loss("In a day, a loss", loss),
            .. zones.Select(zone => "\n" + DescribeTomorrow(world, zone, ahead).Line).Distinct(),
            People(works, ahead),
            Species(world, dangers),
            Flood(ahead.GetValue(QVGame.MinutesPerDay, QVFacilityZone.Heat), world.ForecastValue(QVGame.MinutesPerDay, QVFacilityZone.Heat)),
        ]);
    }

    /// <summary>The same of several at once: their question doesn't list what they bring.</summary>
    public static string OfAll(IReadOnlyCollection<QVFacility.LevelChange> works)
    {
        var revenue = works.Sum(static work => work.Revenue);
        return (revenue == 0 ? "" : $"\n{QVConstants.QVFormatCurrencyWithPlus(revenue)}{QVLocalization.stringForKey("/min")}") + Of(works);
    }

    /// <summary>What goes wrong because of it and wouldn't otherwise, or nothing.</summary>
    public static string OfChange(QVFacility.LevelChange work)
    {
        var world = QVGame.Current;
        return Loss("In a day, a loss", world.ForecastGrowth(Effect.Money) < 0 ? 0 : -world.ForecastGrowth(Effect.Money, work))
            + DescribeNewDangers(world, world.GetForecast(work));
    }

    /// <summary>The same of another goal for the mirrors.</summary>
    public static string OfGoal(double goal) => DescribeNewDangers(QVGame.Current, QVGame.Current.GetForecastForSolettaGoal(goal));

    static string DescribeNewDangers(QVGame world, QVGame.WorldForecast ahead)
    {
        if (FindNewDangers(world, ahead).Count == 0) return "";
        var dangers = ahead.Dangers.FindAll(static danger => danger.Target != QVGame.DangerTarget.Plants); // who is asked reads all that is left
        return string.Concat(dangers.Where(static danger => danger.Target != QVGame.DangerTarget.Species).Select(danger => "\n" + DescribeTomorrow(world, danger.Zone, ahead).Line).Distinct())
            + Species(world, dangers);
    }

    static string Species(QVGame world, IEnumerable<QVGame.Danger> dangers) =>
        dangers.Where(static danger => danger.Target == QVGame.DangerTarget.Species).ToList() is { Count: > 0 } species ? Warning(world.DescribeDangers(species)) : "";

    static List<QVGame.Danger> FindNewDangers(QVGame world, QVGame.WorldForecast ahead)
    {
        var otherwise = world.GetForecast();
        var known = otherwise.Dangers.ToDictionary(What, static danger => danger.MinutesLeft);
        if (ahead.LostCities.Count > otherwise.LostCities.Count) known.Remove((QVGame.DangerTarget.Cities, QVFacilityZone.Water, true, null)); // it takes more of them
        return ahead.Dangers.FindAll(danger => danger.Target != QVGame.DangerTarget.Plants && danger.MinutesLeft < TimeLeft(danger));

        // What leaves less than half of it is another danger. Who would die of something else before is better off.
        int TimeLeft(QVGame.Danger danger) => known.TryGetValue(What(danger), out var minutes) ? minutes / 2
            : danger.Target < QVGame.DangerTarget.People ? int.MaxValue
            : otherwise.Dangers.Where(other => (other.Target, other.Species) == (danger.Target, danger.Species))
                .Select(static other => other.MinutesLeft).DefaultIfEmpty(int.MaxValue).Min();

        static (QVGame.DangerTarget, QVFacilityZone, bool, QVOrganism?) What(QVGame.Danger danger) => (danger.Target, danger.Zone, danger.IsRising, danger.Species);
    }

    /// <summary>What will go wrong in this world while he is away. Nothing does while it is paused, and nobody hears of it in the first lessons.</summary>
    public static string OfAbsence()
    {
        var world = QVGame.Current;
        if (!world.hasStarted || world.paused || !world.HasCompletedTutorial) return "";
        var (dangers, outside) = (world.GetDangers(), Warning(world.DescribeDangers()));
        string[] lines =
        [
            world.FormatFloodedCities() is not "" and var names ? Warning(QVLocalization.stringForKey("Cities will drown within a day", names)) : "",
            .. dangers.Select(danger => danger.Target >= QVGame.DangerTarget.People ? outside : "\n" + DescribeTomorrow(world, danger.Zone).Line),
            !dangers.Any(static danger => danger.Target == QVGame.DangerTarget.People) && world.FindFirstDangerWhileAway() is { } later ? Deadline(later) : "",
            world.money <= 0 ? "" : world.ForecastMinutesUntilBroke() is var left and < QVGame.MinutesPerDay
                ? Loss("You will lose all that you have", -world.ForecastAverageIncome(), RKConstants.Duration(left * 60))
                : Loss("While you are gone, you will lose %@ a minute.", -world.ForecastAverageIncome()),
        ];
        return string.Join("\n", lines.Where(static line => line != "").Distinct()).Trim();
    }

    /// <summary>When he has to be back.</summary>
    static string Deadline(QVGame.Danger danger) => Warning(QVLocalization.stringForKey(
        danger.Target == QVGame.DangerTarget.Plants ? "Plants will die after more than a day" : "People will die after more than a day",
        danger.TimeLeftText, QVGame.FormatChange(danger)));

    static string Loss(string text, double loss, params ReadOnlySpan<string> more) => Numbers.Round(loss * QVConstants.QVCurrencyModifier) > 0
        ? Warning(QVLocalization.stringForKey(text, [QVConstants.QVFormatCurrency(loss), .. more])) : "";

    /// <summary>Whatever people can live with today and couldn't then, be it on the side: thicker air warms, and warmth melts ice.</summary>
    static IEnumerable<QVFacilityZone> FindWorsenedZones(QVGame world, IReadOnlyCollection<QVFacility.LevelChange> works, QVGame.WorldForecast ahead)
    {
        var otherwise = world.GetForecast();
        for (var zone = QVFacilityZone.Heat; zone <= (world.NeedsPlants ? QVFacilityZone.Biomass : QVFacilityZone.Water); zone++)
        {
            var (excess, bearable, today) = (DescribeTomorrow(world, zone, ahead).Excess, world.GetRangeForPeople(zone), world.valueForZone(zone));
            if (excess == 0 || (excess > 0 ? today > bearable.Max : today < bearable.Min)) continue;
            if (Math.Sign(excess) == Math.Sign(works.Sum(work => work.Change((Effect)zone))) || excess != DescribeTomorrow(world, zone, otherwise).Excess) yield return zone;
        }
    }

    /// <summary>Whoever plants against hunger reads whether that is enough.</summary>
    static IEnumerable<QVFacilityZone> FindFoodZone(QVGame world, IReadOnlyCollection<QVFacility.LevelChange> works) =>
        world.NeedsPlants && works.Any(static work => work.Change(Effect.Biomass) > 0)
            && world.GetDangers().Any(static danger => danger is { Target: QVGame.DangerTarget.People, Zone: QVFacilityZone.Biomass }) ? [QVFacilityZone.Biomass] : [];

    /// <summary>New homes are not full in the morning, and hold all who are left where nobody can live outside by then.</summary>
    static string People(IReadOnlyCollection<QVFacility.LevelChange> works, QVGame.WorldForecast ahead)
    {
        if (works.First().City is not { } city) return "";
        var needsHomes = city.NeedsHomes || ahead.Dangers.Exists(static danger => danger.Target == QVGame.DangerTarget.People);
        if (!works.Any(work => work.Change(Effect.Population) > 0 || needsHomes && work.Change(Effect.Habitations) > 0)) return "";
        var (people, homes) = city.ForecastPopulation(works)[^1];
        if (needsHomes) people = QVCity.Housed(people, homes);
        var count = QVConstants.QVFormatPopulation(people);
        var line = needsHomes ? QVLocalization.stringForKey("People here in a day: %@ (room for %@)", count, QVConstants.QVFormatPopulation(homes))
            : QVLocalization.stringForKey("People here in a day: %@", count);
        return (float)people < (float)city.population ? Warning(line) : "\n" + line; // who has a home is counted in single precision
    }

    /// <inheritdoc cref="QVGame.GetFloodWarning"/>
    static string Flood(double warmth, double otherwise) => QVGame.Current.GetFloodWarning(warmth, otherwise) is not "" and var line ? Warning(line) : "";

    /// <summary>Where a figure will be by then, with all that is still being built. None stops when its goal is reached.</summary>
    /// <returns>Excess: above 0 if that is too much, below if it is too little. 1 is a loss of mines, all else one of people.</returns>
    public static (string Line, int Excess) DescribeTomorrow(QVGame world, QVFacilityZone zone, QVGame.WorldForecast? ahead = null)
    {
        ahead ??= world.GetForecast();
        if (zone == QVFacilityZone.Oxygen && world.airPressure > 0 && ahead.GetValue(QVGame.MinutesPerDay, QVFacilityZone.Pressure) <= 0) zone = QVFacilityZone.Pressure; // no oxygen would help
        var (bearable, isWater) = (world.GetRangeForPeople(zone), zone == QVFacilityZone.Water);
        var value = zone == QVFacilityZone.Biomass ? ahead.GetFood(QVGame.MinutesPerDay) : ahead.GetValue(QVGame.MinutesPerDay, zone);
        var highest = isWater ? ahead.GetHighestSeaLevel() : value; // it needn't stay there
        if (highest > bearable.Max) return (Beyond(isWater ? "In a day, higher than a city" : "In a day, more than people bear", zone.Format(highest), bearable.Max), 2);
        if (isWater && highest > world.LowestMine) return (Beyond("In a day, higher than a mine", zone.Format(highest), world.LowestMine), 1);
        var shown = zone.Format(value);
        if (isWater && ahead.IsMostWaterIceOrVapor)
        {
            var water = ahead.GetTotalWater(QVGame.MinutesPerDay);
            var isVapor = ahead.GetValue(QVGame.MinutesPerDay, QVFacilityZone.Heat) > QVConstants.PeakSeaHeat;
            (value, shown) = (water, QVLocalization.stringForKey(isVapor ? "%@ of vapor" : "%@ of ice", zone.Format(water - value)));
        }
        return value < bearable.Min ? (Beyond("In a day, less than people need", shown, bearable.Min), -2) : (QVLocalization.stringForKey("In a day: %@", shown), 0);

        static string Beyond(string text, string shown, double limit) => Label.Colored(QVLocalization.stringForKey(text, shown, Numbers.Format(limit)), QVConstants.WarningColor);
    }

    static string Warning(string line) => "\n" + Label.Colored(line, QVConstants.WarningColor);
}
