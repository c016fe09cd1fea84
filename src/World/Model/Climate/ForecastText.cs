namespace Verdanova.World;

/// <summary>
/// Describes the consequences of accepting an offer or staying away for a while. The text appears below the question to the
/// player, with warnings in amber.
/// </summary>
public static partial class ForecastText
{
    /// <summary>
    /// Describes the consequences of construction or upgrades: the maintenance costs, the affected values in a day, and warnings.
    /// </summary>
    /// <param name="orders">All construction and upgrades that the player would order at once. At least one.</param>
    public static string Describe(params IReadOnlyCollection<QVFacility.LevelChange> orders)
    {
        var world = QVGame.Current;
        var forecast = world.GetForecast(orders);
        var newDangers = FindNewDangers(world, forecast);
        var zones = FindAffectedZones(world, orders, forecast, newDangers);
        return string.Concat(
        [
            DescribeMaintenance(orders),
            DescribeLoss(world, orders, forecast),
            DescribeZones(world, zones, forecast),
            DescribePopulation(orders, forecast),
            DescribeFullSlots(world, orders, QVOrganismTerrainType.Sea, Effect.AquaticSpecies),
            DescribeFullSlots(world, orders, QVOrganismTerrainType.Land, Effect.TerrestrialSpecies),
            DescribeHiddenDangers(world, newDangers, forecast),
            DescribeFloodRisk(world, forecast),
        ]);
    }

    /// <summary>
    /// Returns the same text as <see cref="Describe"/>, preceded by the total revenue, because questions about several facilities
    /// don't mention it.
    /// </summary>
    public static string DescribeWithRevenue(IReadOnlyCollection<QVFacility.LevelChange> orders)
    {
        var revenue = orders.Sum(static order => order.Revenue);
        if (revenue == 0) return Describe(orders);

        var perMinute = QVLocalization.stringForKey("/min");
        return $"\n{QVConstants.QVFormatCurrencyWithPlus(revenue)}{perMinute}" + Describe(orders);
    }

    /// <summary>Returns warnings if a change to a facility would cause new problems. Otherwise empty.</summary>
    public static string DescribeChange(QVFacility.LevelChange order)
    {
        var world = QVGame.Current;
        var isMakingLoss = world.ForecastGrowth(Effect.Money) < 0;
        var newLoss = isMakingLoss ? 0 : -world.ForecastGrowth(Effect.Money, order);
        return FormatLoss("In a day, a loss", newLoss) + DescribeNewDangers(world, world.GetForecast(order));
    }

    /// <summary>
    /// Returns warnings if another target temperature for the soletta would cause new problems. Otherwise empty.
    /// </summary>
    public static string DescribeSolettaGoal(double goal)
    {
        var world = QVGame.Current;
        return DescribeNewDangers(world, world.GetForecastForSolettaGoal(goal));
    }

    /// <summary>Returns warnings if power boosts of these governors would cause new problems. Otherwise empty.</summary>
    public static string DescribePowerBoosts(List<QVGovernor> governors)
    {
        var world = QVGame.Current;
        return DescribeNewDangers(world, world.GetForecastForPowerBoosts(governors));
    }

    static string DescribeNewDangers(QVGame world, QVGame.WorldForecast forecast)
    {
        if (FindNewDangers(world, forecast).Count == 0) return "";

        // The player is warned anyway, so list all dangers that would remain, not only the new ones.
        var dangers = forecast.Dangers.FindAll(static danger => danger.Target != QVGame.DangerTarget.Flora);
        var zones = dangers
            .Where(danger => IsVisibleInValues(world, danger, forecast))
            .Select(static danger => danger.Zone);
        return DescribeZones(world, zones, forecast) + DescribeHiddenDangers(world, dangers, forecast);
    }

    /// <summary>Returns the dangers that don't exist in the current forecast, or that come much sooner than there.</summary>
    static List<QVGame.Danger> FindNewDangers(QVGame world, QVGame.WorldForecast forecast)
    {
        var currentForecast = world.GetForecast();
        return forecast.Dangers.FindAll(danger =>
            danger.Target != QVGame.DangerTarget.Flora && IsNew(danger, forecast, currentForecast));
    }

    static bool IsNew(QVGame.Danger danger, QVGame.WorldForecast forecast, QVGame.WorldForecast currentForecast)
    {
        var destroysMoreCities = danger.Target == QVGame.DangerTarget.Cities
            && CountLostCities(forecast, danger.Zone) > CountLostCities(currentForecast, danger.Zone);
        if (destroysMoreCities) return true;

        // A danger that exists in any case only counts as new if it leaves less than half of the time.
        var currentDangers = currentForecast.Dangers.FindAll(other =>
            other.Target == danger.Target && other.Species == danger.Species);
        foreach (var current in currentDangers)
        {
            if (current.Cause == danger.Cause) return danger.MinutesLeft < current.MinutesLeft / 2;
        }

        // New dangers to people and species only matter if they strike before those that exist in any case.
        var threatensPlaces = danger.Target is QVGame.DangerTarget.Cities or QVGame.DangerTarget.Mines;
        return threatensPlaces || currentDangers.TrueForAll(current => danger.MinutesLeft < current.MinutesLeft);
    }

    /// <param name="cause">Heat for lava, or water for the sea.</param>
    static int CountLostCities(QVGame.WorldForecast forecast, QVFacilityZone cause) =>
        forecast.LostCities.Count(danger => danger.Zone == cause);

    /// <summary>Returns the climate values that the player should read about before ordering construction, in order.</summary>
    static IEnumerable<QVFacilityZone> FindAffectedZones(
        QVGame world,
        IReadOnlyCollection<QVFacility.LevelChange> orders,
        QVGame.WorldForecast forecast,
        List<QVGame.Danger> newDangers)
    {
        var zones = new SortedSet<QVFacilityZone>();
        zones.UnionWith(orders.Select(static order => order.Zone).OfType<QVFacilityZone>());
        zones.UnionWith(FindWorsenedZones(world, orders, forecast));
        if (IsAboutToFeedPeople(world, orders))
            zones.Add(QVFacilityZone.Biomass);

        // The construction may bring people who will have no home.
        var dangersToPeople = newDangers.Where(danger =>
            danger.Target == QVGame.DangerTarget.People && IsVisibleInValues(world, danger, forecast));
        zones.UnionWith(dangersToPeople.Select(static danger => danger.Zone));
        var bringsPeople = orders.Any(static order => order.GetChange(Effect.Population) > 0);
        if (bringsPeople && world.canSupportFauna() && !forecast.CanPeopleLiveOutside)
            zones.UnionWith(FindHarmfulZones(world, forecast));
        return zones;
    }

    /// <summary>Returns the climate values that will be too high or too low for people in a day.</summary>
    static IEnumerable<QVFacilityZone> FindHarmfulZones(QVGame world, QVGame.WorldForecast forecast)
    {
        var lastZone = world.NeedsPlants ? QVFacilityZone.Biomass : QVFacilityZone.Water;
        for (var zone = QVFacilityZone.Heat; zone <= lastZone; zone++)
        {
            if (DescribeTomorrow(world, zone, forecast).Harm != Harm.None)
                yield return zone;
        }
    }

    /// <summary>
    /// Finds the values that are harmless today but will be harmful in a day, if the proposed orders contribute to that. Side
    /// effects count, too: thicker air warms the world, and warmth melts ice.
    /// </summary>
    static IEnumerable<QVFacilityZone> FindWorsenedZones(
        QVGame world, IReadOnlyCollection<QVFacility.LevelChange> orders, QVGame.WorldForecast forecast)
    {
        foreach (var zone in FindHarmfulZones(world, forecast))
        {
            var tomorrow = DescribeTomorrow(world, zone, forecast);
            if (IsAlreadyHarmful(world, zone, tomorrow.Direction)) continue;

            var change = orders.Sum(order => order.GetChange((Effect)zone));
            var isCausedDirectly = Math.Sign(change) == tomorrow.Direction;
            if (isCausedDirectly || tomorrow.Harm != DescribeTomorrow(world, zone).Harm)
                yield return zone;
        }
    }

    /// <summary>Returns whether the current value is too high or too low for people.</summary>
    /// <param name="direction">The limit to check: the maximum if positive, and the minimum if negative.</param>
    static bool IsAlreadyHarmful(QVGame world, QVFacilityZone zone, int direction)
    {
        var range = world.GetRangeForPeople(zone);
        var value = world.valueForZone(zone);
        return direction > 0 ? value > range.Max : value < range.Min;
    }

    /// <summary>
    /// Returns whether people are about to starve and the proposed orders add plants. The player then reads whether the plants
    /// will be enough.
    /// </summary>
    static bool IsAboutToFeedPeople(QVGame world, IReadOnlyCollection<QVFacility.LevelChange> orders)
    {
        var addsFood = world.NeedsPlants && orders.Any(static order => order.GetChange(Effect.Biomass) > 0);
        return addsFood && world.GetDangers().Any(static danger =>
            danger is { Target: QVGame.DangerTarget.People, Zone: QVFacilityZone.Biomass });
    }

    static string DescribeMaintenance(IReadOnlyCollection<QVFacility.LevelChange> orders)
    {
        var cost = -orders.Sum(static order => order.Upkeep);
        return cost > 0 ? "\n" + QVLocalization.stringForKey("Maintenance: %@/min", QVConstants.QVFormatCurrency(cost)) : "";
    }

    /// <summary>
    /// Returns a warning if the world will lose money in a day. Empty if the proposed orders cost nothing, or if the loss will
    /// only be smaller than now because people will have died.
    /// </summary>
    static string DescribeLoss(
        QVGame world, IReadOnlyCollection<QVFacility.LevelChange> orders, QVGame.WorldForecast forecast)
    {
        var costsMoney = orders.Sum(static order => order.GetChange(Effect.Money)) < 0;
        if (!costsMoney) return "";

        var loss = -forecast.GetGrowth(Effect.Money);
        var currentLoss = -world.moneyGrowthStatus();
        var willPeopleDie = forecast.Dangers.Exists(static danger =>
            danger.Target is QVGame.DangerTarget.People or QVGame.DangerTarget.Cities);
        var isFalseComfort = willPeopleDie && loss < currentLoss;
        return isFalseComfort ? "" : FormatLoss("In a day, a loss", loss);
    }

    /// <summary>
    /// Returns a line with the number of people who will live in the city in a day. Empty unless the proposed orders bring
    /// people, or homes that are needed. New homes take time to fill. If nobody will be able to live outside, only people with a
    /// home count.
    /// </summary>
    static string DescribePopulation(IReadOnlyCollection<QVFacility.LevelChange> orders, QVGame.WorldForecast forecast)
    {
        if (orders.First().City is not { } city) return "";

        var needsHomes = city.NeedsHomes || !forecast.CanPeopleLiveOutside;
        var bringsPeople = orders.Any(static order => order.GetChange(Effect.Population) > 0);
        var bringsNeededHomes = needsHomes && orders.Any(static order => order.GetChange(Effect.Habitations) > 0);
        if (!bringsPeople && !bringsNeededHomes) return "";

        var (people, homes) = forecast.GetPopulation(city);
        if (needsHomes)
            people = QVCity.CountHoused(people, homes);
        var peopleText = QVConstants.QVFormatPopulation(people);
        var homesText = QVConstants.QVFormatPopulation(homes);
        var line = needsHomes
            ? QVLocalization.stringForKey("People here in a day: %@ (room for %@)", peopleText, homesText)
            : QVLocalization.stringForKey("People here in a day: %@", peopleText);

        var willShrink = Numbers.Round(people) < Numbers.Round(city.population);
        return willShrink ? FormatWarning(line) : "\n" + line;
    }

    /// <summary>
    /// Returns a warning if the proposed orders provide slots for designed species, but none of the slots will be free. This
    /// happens on Earth, which starts with many species and no slots.
    /// </summary>
    /// <param name="slotEffect">The effect that provides slots on this terrain.</param>
    static string DescribeFullSlots(
        QVGame world, IReadOnlyCollection<QVFacility.LevelChange> orders, QVOrganismTerrainType terrain, Effect slotEffect)
    {
        var newSlots = orders.Sum(order => order.GetChange(slotEffect));
        if (newSlots <= 0) return "";

        var freeSlots = world.biosphere.CountFreeSlots(terrain) + newSlots;
        var areAllTaken = Numbers.Round(freeSlots) <= 0;
        return areAllTaken ? FormatWarning(world.biosphere.DescribeFullSlots(terrain, newSlots)) : "";
    }

    /// <summary>Returns a warning about dangers that the climate values in a day don't show. Empty if there are none.</summary>
    static string DescribeHiddenDangers(QVGame world, List<QVGame.Danger> dangers, QVGame.WorldForecast forecast)
    {
        var hiddenDangers = dangers.FindAll(danger => !IsVisibleInValues(world, danger, forecast));
        return hiddenDangers.Count > 0 ? FormatWarning(world.DescribeDangers(hiddenDangers)) : "";
    }

    /// <summary>
    /// Returns whether the climate values in a day show a danger. They never show dangers to designed species. A danger to people
    /// may also be over by then, or the value may be harmful in the other direction, because facilities stop when nobody is left
    /// to run them.
    /// </summary>
    static bool IsVisibleInValues(QVGame world, QVGame.Danger danger, QVGame.WorldForecast forecast) => danger.Target switch
    {
        QVGame.DangerTarget.Species => false,
        QVGame.DangerTarget.People =>
            DescribeTomorrow(world, danger.Zone, forecast).Direction == (danger.IsRising ? 1 : -1),
        _ => true,
    };

    /// <inheritdoc cref="QVGame.GetFloodWarning"/>
    static string DescribeFloodRisk(QVGame world, QVGame.WorldForecast forecast)
    {
        var heatIfAccepted = forecast.GetValue(QVGame.MinutesPerDay, QVFacilityZone.Heat);
        var heatIfDeclined = world.ForecastValue(QVGame.MinutesPerDay, QVFacilityZone.Heat);
        var warning = world.GetFloodWarning(heatIfAccepted, heatIfDeclined);
        return warning == "" ? "" : FormatWarning(warning);
    }

    /// <summary>Returns a warning about a loss per minute. Empty if there is none, or if it is less than a credit.</summary>
    /// <param name="moreValues">The values for further placeholders in the text, after the loss.</param>
    static string FormatLoss(string text, double loss, params ReadOnlySpan<string> moreValues)
    {
        var credits = Numbers.Round(loss * QVConstants.QVCurrencyModifier);
        if (credits <= 0) return "";
        return FormatWarning(QVLocalization.stringForKey(text, [QVConstants.QVFormatCurrency(loss), .. moreValues]));
    }

    static string FormatWarning(string line) => "\n" + Label.Colored(line, QVConstants.WarningColor);
}
