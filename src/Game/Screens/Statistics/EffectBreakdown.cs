namespace Verdanova.Game;

/// <summary>
/// Fills the two lists on a page of the statistics with all influences on one value: a climate value, the population, or money.
/// </summary>
sealed class EffectBreakdown(QVGame world, Effect effect, SourceList lowering, SourceList raising)
{
    /// <summary>In minutes. A value that changes by less than half a unit in this time counts as constant.</summary>
    const int LongTime = 3600;

    SourceList Gains => raising;

    /// <summary>
    /// The list for losses. On the population page, gains and losses are in the same list, because the other one shows the
    /// habitations.
    /// </summary>
    SourceList Losses => effect == Effect.Population ? raising : lowering;

    /// <summary>Returns the line for a facility. The line is gray if the facility is disabled.</summary>
    public static SourceLine CreateFacilityLine(QVFacility facility, string amount)
    {
        var color = facility.isDisabled ? Color.White.lightGray() : Color.White;
        return new(facility.fullName(includeOperatingLevel: true), amount) { Color = color };
    }

    /// <summary>Returns the header for influences that affect the whole world.</summary>
    public static SourceLine CreateWorldHeader(QVGame world) => new(world.localizedPlanetName().InCapitals(), IsHeader: true);

    /// <summary>Adds a line for each event that affects a value.</summary>
    /// <param name="place">The place with the events, or null if they affect the whole world.</param>
    /// <param name="format">Formats the effect of an event.</param>
    public static void AddEventLines(
        SourceList list, QVSite? place, List<QVDictionary> events, Effect effect, Func<double, string> format)
    {
        foreach (var entry in events)
        {
            var name = QVLocalization.stringForKey(entry.ValueForKey("name"));
            var amount = entry.ValueForKey(effect.ToKey()).doubleValue();
            list.Add(place, new(name, format(amount)));
        }
    }

    /// <summary>
    /// Fills the lists, and returns the total change per minute. People who come to a full city are listed but not counted,
    /// because they find no home there.
    /// </summary>
    public double FillLists()
    {
        AddBoosts();
        var totalChange = 0.0;
        foreach (var influence in Sort(world.GetInfluences(effect).Where(IsListed)))
        {
            AddInfluence(influence);
            var change = GetLastingChange(influence);
            GetList(change).Sum += change;

            var isPlaceFull = influence.Place is QVCity { IsFull: true };
            if (effect != Effect.Population || !isPlaceFull)
                totalChange += change;
        }
        return effect == Effect.Population && world.IsFull ? 0 : totalChange;
    }

    /// <summary>Adds the boosts that the player has bought, with the time for which they still last.</summary>
    void AddBoosts()
    {
        if (effect == Effect.Population)
        {
            AddBoost("Birthrate Boost (%@)", world.birthrateBoostSecondsRemaining, world.birthrateBoostFactor);
        }
        else if (effect == Effect.Money)
        {
            AddBoost("Culture Revenue Boost (%@)", world.cultureBoostSecondsRemaining, world.cultureBoostFactor);
            AddBoost("Mining Revenue Boost (%@)", world.mineBoostSecondsRemaining, world.mineBoostFactor);
        }
    }

    void AddBoost(string name, int secondsLeft, double factor)
    {
        if (secondsLeft <= 0) return;

        var text = QVLocalization.stringForKey(name, RKConstants.Duration(secondsLeft));
        raising.Add(new(text, Numbers.FormatPercent(factor * 100)));
    }

    /// <summary>
    /// Returns whether an influence is listed. The population page leaves out moons without facilities, and the space elevator's
    /// effect on moons.
    /// </summary>
    bool IsListed(Influence influence)
    {
        if (effect != Effect.Population || influence.Place is not QVMoon moon) return true;
        return moon.facilities.Count > 0 && influence.Cause != Cause.Elevator;
    }

    /// <summary>
    /// Sorts influences: first what happens by itself, then the influences of each place, and last everything else that affects
    /// the whole world.
    /// </summary>
    IEnumerable<Influence> Sort(IEnumerable<Influence> influences)
    {
        QVSite?[] places = [.. world.allCitiesAndMoons(onlySettledMoons: false), .. world.outposts, .. world.natives.villages];
        return influences.OrderBy(GetGroup)
            .ThenBy(influence => Array.IndexOf(places, influence.Place))
            .ThenBy(static influence => influence.Cause);
    }

    /// <summary>Returns the position of an influence's group in the list.</summary>
    static int GetGroup(Influence influence)
    {
        if (influence.Place != null) return 1;

        var happensByItself = influence.Cause < Cause.Facility;
        return happensByItself ? 0 : 2;
    }

    /// <summary>Returns the change per minute that counts toward the total.</summary>
    static double GetLastingChange(Influence influence) => influence.Cause switch
    {
        Cause.Evacuation => 0, // temporary, so not part of the trend
        Cause.Warmth => Math.Truncate(influence.Amount), // in whole centimeters, as in the list
        _ => influence.Amount,
    };

    /// <summary>Adds the lines for an influence, unless it is too small to notice.</summary>
    void AddInfluence(Influence influence)
    {
        if (IsNegligible(influence)) return;

        var (cause, amount, place, facility, species, text) = influence;
        if (text != null)
        {
            GetList(amount).Add(place, new(QVLocalization.stringForKey(text), FormatAmount(amount)));
            return;
        }

        switch (cause)
        {
            case Cause.Warmth:
                AddWarmth(amount);
                break;
            case Cause.Facility:
                AddFacility(facility!, amount, place);
                break;
            case Cause.Maintenance:
                AddMaintenance((QVCity)place!);
                break;
            case Cause.Mines:
                AddMines((QVOutpost)place!);
                break;
            case Cause.Trade:
                raising.Add(new(place!.name.InCapitals(), IsHeader: true));
                raising.Add(new(QVLocalization.stringForKey("Trade Treaty"), QVConstants.QVFormatCurrency(amount)));
                break;
            case Cause.Biosphere:
                var biosphere = QVLocalization.stringForKey("BIOSPHERE");
                GetList(amount).Add(biosphere, new(species!.name, FormatAmount(amount, digits: 2)));
                break;
            case Cause.Conservation:
                var conservation = QVLocalization.stringForKey("CONSERVATION");
                GetList(amount).Add(conservation, new(species!.name, FormatAmount(amount)));
                break;
            case Cause.Events:
                AddEvents(place, amount);
                break;
            case Cause.Hunger:
                var consumption = QVLocalization.stringForKey("Human Consumption");
                Losses.Add(place, new(consumption, QVConstants.QVFormatPopulation(amount)));
                break;
        }
    }

    static bool IsNegligible(Influence influence) => influence.Cause switch
    {
        Cause.Air => Numbers.Round(influence.Amount * LongTime) == 0,
        Cause.Upkeep => Numbers.Round(influence.Amount * 1000) == 0,
        Cause.Elevator or Cause.Biosphere or Cause.Conservation => influence.Amount == 0,
        _ => false,
    };

    /// <summary>Adds how a change of the temperature changes the amount of liquid water.</summary>
    void AddWarmth(double amount)
    {
        var warming = Numbers.Round(world.heatGrowthStatus() * LongTime);
        if (warming == 0) return;

        // Below the peak, warmth melts ice. Above it, warmth evaporates the sea.
        var isBelowPeak = world.heat() <= QVConstants.PeakSeaHeat;
        var list = warming > 0 == isBelowPeak ? Gains : Losses;
        var name = QVLocalization.stringForKey(warming < 0 ? "Global Cooling" : "Global Warming");
        list.Add(new(name, FormatAmount(Math.Truncate(amount))));
    }

    /// <summary>Adds a facility, even if it is disabled. It is then in the list to which it would belong otherwise.</summary>
    void AddFacility(QVFacility facility, double amount, QVSite? place)
    {
        var usualAmount = facility.GetEffect(effect, ignoreDisabling: true);
        if (usualAmount != 0)
            GetList(usualAmount).Add(place, CreateFacilityLine(facility, FormatAmount(amount)));
    }

    void AddMaintenance(QVCity city)
    {
        if (city.facilities.Count == 0) return;

        lowering.Add(city, new(QVLocalization.stringForKey("Facility Maintenance")));
        foreach (var facility in city.facilities)
        {
            var cost = facility.maintenanceCost();
            if (cost != 0)
                lowering.Add(city, new($"- {facility.fullName(includeOperatingLevel: true)}", FormatAmount(cost)));
        }
    }

    void AddMines(QVOutpost outpost)
    {
        foreach (var mine in outpost.modules)
        {
            var revenue = mine.harvestReturnWithCount(QVMine.IncrementsPerMinute);
            if (revenue <= 0) continue;

            var level = RKConstants.stringWithRomanNumeral(mine.level);
            var resource = QVMine.nameForResource(mine.resourceID);
            raising.Add(outpost, new($"{mine.FormatName()} {level} ({resource})", FormatAmount(revenue)));
        }
    }

    /// <summary>Adds the events that affect a place or, without a place, the whole world.</summary>
    /// <param name="total">The total of all losses and gains.</param>
    void AddEvents(QVSite? place, double total)
    {
        var loss = AddEvents(place, isGain: false);
        var gain = AddEvents(place, isGain: true);

        // The amount by which losses and gains cancel each other out in the total. The sum above each list includes it.
        var canceledAmount = loss == 0 ? 0 : Math.Min(gain, gain - total);
        Gains.Sum += canceledAmount;
        Losses.Sum -= canceledAmount;
    }

    /// <summary>Adds either the gains or the losses from events, and returns their sum.</summary>
    double AddEvents(QVSite? place, bool isGain)
    {
        var list = isGain ? Gains : Losses;
        var events = (place?.effects ?? world.effects).entriesForZoneAndIsPositive(effect.ToKey(), isGain);
        if (place == null && events.Count > 0)
            list.Add(CreateWorldHeader(world));

        // Governors change what a city earns, but not what it loses.
        var factor = isGain && effect == Effect.Money && place is QVCity city ? city.Governor().cultureRevModifier : 1;
        AddEventLines(list, place, events, effect, amount => FormatAmount(amount * factor));
        return events.Sum(entry => entry.ValueForKey(effect.ToKey()).doubleValue() * factor);
    }

    SourceList GetList(double change) => change < 0 ? Losses : Gains;

    string FormatAmount(double amount, int digits = 0) =>
        effect == Effect.Money ? QVConstants.QVFormatCurrencyWithPlus(amount) : QVConstants.QVAddPlusIfNecessary(amount, digits);
}
