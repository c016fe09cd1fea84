namespace Verdanova.World;

/// <summary>
/// Describes the consequences of accepting an offer or staying away for a while. The text appears below the question to the
/// player, with warnings in amber.
/// </summary>
public static class ForecastText
{
    /// <summary>
    /// Returns the lines to show below an offer of construction or upgrades: the maintenance costs, the affected values in a day,
    /// and warnings.
    /// </summary>
    /// <param name="works">All construction and upgrades that the player would order at once.</param>
    public static string Describe(params IReadOnlyCollection<QVFacility.LevelChange> works)
    {
        var (world, ahead) = (QVGame.Current, QVGame.Current.GetForecast(works));
        var upkeep = -works.Sum(static work => work.Upkeep);
        var dangers = FindNewDangers(world, ahead);
        // Include the causes of new dangers to people, because the construction may bring people who will have no home.
        var zones = works.Select(static work => work.Zone).OfType<QVFacilityZone>().Union(FindWorsenedZones(world, works, ahead)).Union(FindFoodZone(world, works))
            // Also include the causes of new dangers to people, because newcomers may have no home.
            .Union(dangers.Where(static danger => danger.Target == QVGame.DangerTarget.People).Select(static danger => danger.Zone)).Order();
        var loss = works.Sum(static work => work.GetChange(Effect.Money)) < 0 ? -world.ForecastGrowth(Effect.Money, works) : 0;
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

    /// <summary>
    /// Returns the same lines as <see cref="Describe"/>, preceded by the total revenue, because questions about several facilities
    /// don't mention it.
    /// </summary>
    public static string OfAll(IReadOnlyCollection<QVFacility.LevelChange> works)
    {
        var revenue = works.Sum(static work => work.Revenue);
        return (revenue == 0 ? "" : $"\n{QVConstants.QVFormatCurrencyWithPlus(revenue)}{QVLocalization.stringForKey("/min")}") + Describe(works);
    }

    /// <summary>Returns warnings if a change to a facility would cause new problems. Otherwise empty.</summary>
    public static string OfChange(QVFacility.LevelChange work)
    {
        var world = QVGame.Current;
        return Loss("In a day, a loss", world.ForecastGrowth(Effect.Money) < 0 ? 0 : -world.ForecastGrowth(Effect.Money, work))
            + DescribeNewDangers(world, world.GetForecast(work));
    }

    /// <summary>
    /// Returns warnings if another target temperature for the soletta would cause new problems. Otherwise empty.
    /// </summary>
    public static string OfGoal(double goal) => DescribeNewDangers(QVGame.Current, QVGame.Current.GetForecastForSolettaGoal(goal));

    static string DescribeNewDangers(QVGame world, QVGame.WorldForecast ahead)
    {
        if (FindNewDangers(world, ahead).Count == 0) return "";
        // The player is warned anyway, so list all dangers that would remain, not only the new ones.
        var dangers = ahead.Dangers.FindAll(static danger => danger.Target != QVGame.DangerTarget.Flora);
        return string.Concat(dangers.Where(static danger => danger.Target != QVGame.DangerTarget.Species).Select(danger => "\n" + DescribeTomorrow(world, danger.Zone, ahead).Line).Distinct())
            + Species(world, dangers);
    }

    static string Species(QVGame world, IEnumerable<QVGame.Danger> dangers) =>
        dangers.Where(static danger => danger.Target == QVGame.DangerTarget.Species).ToList() is { Count: > 0 } species ? Warning(world.DescribeDangers(species)) : "";

    static List<QVGame.Danger> FindNewDangers(QVGame world, QVGame.WorldForecast ahead)
    {
        var otherwise = world.GetForecast();
        var known = otherwise.Dangers.ToDictionary(What, static danger => danger.MinutesLeft);
        // If the sea or lava would destroy more cities than otherwise, it counts as a new danger.
        foreach (var cause in (QVFacilityZone[])[QVFacilityZone.Heat, QVFacilityZone.Water])
        {
            var destroysMore = CountLostCities(ahead, cause) > CountLostCities(otherwise, cause);
            if (destroysMore) known.Remove((QVGame.DangerTarget.Cities, cause, true, null));
        }
        return ahead.Dangers.FindAll(danger => danger.Target != QVGame.DangerTarget.Flora && danger.MinutesLeft < TimeLeft(danger));

        // Returns the number of minutes within which a danger has to strike to count as new. If it would strike anyway, that is
        // half of the time that would be left. Other dangers to cities and mines always count. Other dangers to people and
        // species only count if they strike before all those that would strike anyway.
        int TimeLeft(QVGame.Danger danger) => known.TryGetValue(What(danger), out var minutes) ? minutes / 2
            : danger.Target < QVGame.DangerTarget.People ? int.MaxValue
            : otherwise.Dangers.Where(other => (other.Target, other.Species) == (danger.Target, danger.Species))
                .Select(static other => other.MinutesLeft).DefaultIfEmpty(int.MaxValue).Min();

        static int CountLostCities(QVGame.WorldForecast forecast, QVFacilityZone cause) =>
            forecast.LostCities.Count(danger => danger.Zone == cause);

        static (QVGame.DangerTarget, QVFacilityZone, bool, QVOrganism?) What(QVGame.Danger danger) => (danger.Target, danger.Zone, danger.IsRising, danger.Species);
    }

    /// <summary>
    /// Returns warnings of what will go wrong in the world while the player is away. Empty if nothing will, or if the world is
    /// paused, hasn't started, or is still in the tutorial.
    /// </summary>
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

    /// <summary>Returns a warning that tells the player how soon they have to be back.</summary>
    static string Deadline(QVGame.Danger danger) => Warning(QVLocalization.stringForKey(
        danger.Target == QVGame.DangerTarget.Flora ? "Plants will die after more than a day" : "People will die after more than a day",
        danger.TimeLeftText, QVGame.FormatChange(danger)));

    static string Loss(string text, double loss, params ReadOnlySpan<string> more) => Numbers.Round(loss * QVConstants.QVCurrencyModifier) > 0
        ? Warning(QVLocalization.stringForKey(text, [QVConstants.QVFormatCurrency(loss), .. more])) : "";

    /// <summary>
    /// Finds the values that are harmless today but will be harmful in a day, if the proposed work contributes to that. Side
    /// effects count, too: thicker air warms the world, and warmth melts ice.
    /// </summary>
    static IEnumerable<QVFacilityZone> FindWorsenedZones(QVGame world, IReadOnlyCollection<QVFacility.LevelChange> works, QVGame.WorldForecast ahead)
    {
        var otherwise = world.GetForecast();
        for (var zone = QVFacilityZone.Heat; zone <= (world.NeedsPlants ? QVFacilityZone.Biomass : QVFacilityZone.Water); zone++)
        {
            var (excess, bearable, today) = (DescribeTomorrow(world, zone, ahead).Excess, world.GetRangeForPeople(zone), world.valueForZone(zone));
            if (excess == 0 || (excess > 0 ? today > bearable.Max : today < bearable.Min)) continue;
            if (Math.Sign(excess) == Math.Sign(works.Sum(work => work.GetChange((Effect)zone))) || excess != DescribeTomorrow(world, zone, otherwise).Excess) yield return zone;
        }
    }

    /// <summary>
    /// Returns the biomass zone if people are about to starve and the proposed work adds plants, so that the player reads whether
    /// the plants will be enough. Otherwise empty.
    /// </summary>
    static IEnumerable<QVFacilityZone> FindFoodZone(QVGame world, IReadOnlyCollection<QVFacility.LevelChange> works) =>
        world.NeedsPlants && works.Any(static work => work.GetChange(Effect.Biomass) > 0)
            && world.GetDangers().Any(static danger => danger is { Target: QVGame.DangerTarget.People, Zone: QVFacilityZone.Biomass }) ? [QVFacilityZone.Biomass] : [];

    /// <summary>
    /// Returns a line with the number of people who will live in the city in a day. Empty unless the proposed work brings people,
    /// or homes that are needed. New homes take time to fill. If nobody will be able to live outside, only people with a home
    /// count.
    /// </summary>
    static string People(IReadOnlyCollection<QVFacility.LevelChange> works, QVGame.WorldForecast ahead)
    {
        if (works.First().City is not { } city) return "";
        var needsHomes = city.NeedsHomes || ahead.Dangers.Exists(static danger => danger.Target == QVGame.DangerTarget.People);
        if (!works.Any(work => work.GetChange(Effect.Population) > 0 || needsHomes && work.GetChange(Effect.Habitations) > 0)) return "";
        var (people, homes) = city.ForecastPopulation(works)[^1];
        if (needsHomes) people = QVCity.CountHoused(people, homes);
        var count = QVConstants.QVFormatPopulation(people);
        var line = needsHomes ? QVLocalization.stringForKey("People here in a day: %@ (room for %@)", count, QVConstants.QVFormatPopulation(homes))
            : QVLocalization.stringForKey("People here in a day: %@", count);
        // The current population may have been rounded to single precision, so both numbers are compared in single precision.
        return (float)people < (float)city.population ? Warning(line) : "\n" + line;
    }

    /// <inheritdoc cref="QVGame.GetFloodWarning"/>
    static string Flood(double warmth, double otherwise) => QVGame.Current.GetFloodWarning(warmth, otherwise) is not "" and var line ? Warning(line) : "";

    /// <summary>
    /// Describes the value that a zone will have in a day, including the effects of unfinished construction. Facilities keep
    /// changing a value even after the player's goal has been reached.
    /// </summary>
    /// <returns>
    /// The line, which is amber if the value will be harmful, and an excess: 2 if the value will be too high for people or for a
    /// city, 1 if the sea will only reach a mine, 0 if the value is harmless, and -2 if it will be too low for people.
    /// </returns>
    public static (string Line, int Excess) DescribeTomorrow(QVGame world, QVFacilityZone zone, QVGame.WorldForecast? ahead = null)
    {
        ahead ??= world.GetForecast();
        // If there will be no air left, describe the pressure instead, because more oxygen wouldn't help.
        if (zone == QVFacilityZone.Oxygen && world.airPressure > 0 && ahead.GetValue(QVGame.MinutesPerDay, QVFacilityZone.Pressure) <= 0) zone = QVFacilityZone.Pressure;
        var (bearable, isWater) = (world.GetRangeForPeople(zone), zone == QVFacilityZone.Water);
        var value = zone == QVFacilityZone.Biomass ? ahead.GetFood(QVGame.MinutesPerDay) : ahead.GetValue(QVGame.MinutesPerDay, zone);
        var highest = isWater ? ahead.GetHighestSeaLevel() : value; // the sea may fall again before the day is over
        if (highest > bearable.Max) return (Beyond(isWater ? "In a day, higher than a city" : "In a day, more than people bear", zone.Format(highest), bearable.Max), 2);
        if (isWater && highest > world.LowestMineHeight) return (Beyond("In a day, higher than a mine", zone.Format(highest), world.LowestMineHeight), 1);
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
