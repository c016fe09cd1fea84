namespace Verdanova.Game;

/// <summary>
/// Fills the two lists on a page of the statistics with all influences on one value: a climate value, the population, or money.
/// </summary>
sealed class EffectBreakdown(QVGame world, Effect effect, SourceList lowering, SourceList raising)
{
    /// <summary>In minutes. A value that changes by less than half a unit in this time counts as constant.</summary>
    const int LongTime = 3600;

    /// <summary>
    /// Fills the lists, and returns the total change per minute. People who come to a full city are listed but not counted,
    /// because they find no home there.
    /// </summary>
    public double List()
    {
        AddBoosts();
        var growth = 0.0;
        foreach (var influence in InOrder(world.GetInfluences(effect).Where(IsListed)))
        {
            Add(influence);
            var change = influence.Cause switch
            {
                Cause.Evacuation => 0, // temporary, so not part of the trend
                Cause.Warmth => Math.Truncate(influence.Amount), // in whole centimeters, as in the list
                _ => influence.Amount,
            };
            Side(change).Sum += change;
            if (effect != Effect.Population || influence.Place is not QVCity { IsFull: true }) growth += change;
        }
        return effect == Effect.Population && world.IsFull ? 0 : growth;
    }

    /// <summary>
    /// Sorts influences: first what happens by itself, then the influences of each place, and last everything else that affects
    /// the whole world.
    /// </summary>
    static IEnumerable<Influence> InOrder(IEnumerable<Influence> influences) => influences
        .GroupBy(static influence => influence.Place)
        .SelectMany(static place => place.OrderBy(static influence => influence.Cause))
        .OrderBy(static influence => influence.Place != null ? 1 : influence.Cause < Cause.Facility ? 0 : 2);

    /// <summary>
    /// Returns whether an influence is listed. Events in deserted cities are left out, because they no longer have an effect. The
    /// population page also leaves out moons without facilities, and the space elevator's effect on moons.
    /// </summary>
    bool IsListed(Influence influence) => influence.Place switch
    {
        QVCity city when influence.Cause == Cause.Events && !city.isErisable() => false,
        QVMoon moon when effect == Effect.Population => moon.facilities.Count > 0 && influence.Cause != Cause.Elevator,
        _ => true,
    };

    void AddBoosts()
    {
        if (effect == Effect.Population) Add("Birthrate Boost (%@)", world.birthrateBoostSecondsRemaining, world.birthrateBoostFactor);
        if (effect != Effect.Money) return;
        Add("Culture Revenue Boost (%@)", world.cultureBoostSecondsRemaining, world.cultureBoostFactor);
        Add("Mining Revenue Boost (%@)", world.mineBoostSecondsRemaining, world.mineBoostFactor);

        void Add(string name, int seconds, double factor)
        {
            if (seconds > 0)
                raising.Add(new(QVLocalization.stringForKey(name, RKConstants.Duration(seconds)), Numbers.Percent(factor * 100)));
        }
    }

    void Add(Influence influence)
    {
        var (cause, amount, place, facility, species) = influence;
        switch (cause)
        {
            case Cause.Facility:
                var usual = facility!.Amount(effect, ignoreDisabling: true);
                if (usual != 0) Side(usual).Add(place, Row(facility, FormatAmount(amount)));
                break;
            case Cause.Events:
                AddEvents(place, amount);
                break;
            case Cause.Maintenance:
                AddMaintenance((QVCity)place!);
                break;
            case Cause.Mines:
                foreach (var mine in ((QVOutpost)place!).modules)
                    if (mine.harvestReturnWithCount(QVMine.Minute) is > 0 and var revenue)
                        Add(1, $"{mine.FormatName()} {RKConstants.stringWithRomanNumeral(mine.level)} ({QVMine.nameForResource(mine.resourceID)})", FormatAmount(revenue), place);
                break;
            case Cause.Trade:
                raising.Add(new(place!.name.InCapitals(), IsHeader: true));
                raising.Add(new(QVLocalization.stringForKey("Trade Treaty"), QVConstants.QVFormatCurrency(amount)));
                break;
            case Cause.Air when Numbers.Round(amount * LongTime) != 0:
                Add(amount, amount < 0 ? "Atmosphere Thinning" : "Atmosphere Thickening");
                break;
            case Cause.Soletta:
                Add(amount, "SOLETTA");
                break;
            case Cause.Warmth when Numbers.Round(world.heatGrowthStatus() * LongTime) is not 0 and var warming:
                var melts = warming > 0 == world.heat() <= QVConstants.PeakSeaHeat;
                Add(melts ? 1 : -1, QVLocalization.stringForKey(warming < 0 ? "Global Cooling" : "Global Warming"), FormatAmount(Math.Truncate(amount)));
                break;
            case Cause.Nature when effect == Effect.Biomass:
                Add(1, QVLocalization.stringForKey("Natural Growth"), FormatAmount(amount));
                break;
            case Cause.Hunger:
                Add(-1, QVLocalization.stringForKey("Human Consumption"), QVConstants.QVFormatPopulation(amount), place);
                break;
            case Cause.Births:
                Add(amount, amount < 0 ? "STARVATION" : "Native Birthrate", place);
                break;
            case Cause.Evacuation:
                Add(amount, "EVACUATING", place);
                break;
            case Cause.Elevator when amount != 0:
                Add(amount, world.orbit.elevatorBase == place!.siteID ? "Space Elevator Socket" : "Space Elevator", place);
                break;
            case Cause.Upkeep when Numbers.Round(amount * 1000) != 0:
                Add(amount, QVLocalization.stringForKey("Population Maintenance"), QVConstants.QVFormatCurrency(amount), place);
                break;
            case Cause.Biosphere when amount != 0:
                Side(amount).Add(QVLocalization.stringForKey("BIOSPHERE"), new(species!.name, FormatAmount(amount, 2)));
                break;
            case Cause.Conservation when amount != 0:
                Side(amount).Add(QVLocalization.stringForKey("CONSERVATION"), new(species!.name, FormatAmount(amount)));
                break;
        }
    }

    /// <param name="sum">The total of all losses and gains.</param>
    void AddEvents(QVSite? place, double sum)
    {
        var (loss, gain) = (Add(isGain: false), Add(isGain: true));
        // The amount by which losses and gains cancel each other out in the total. The sum above each list includes it.
        var hidden = loss == 0 ? 0 : Math.Min(gain, gain - sum);
        Side(1).Sum += hidden;
        Side(-1).Sum -= hidden;

        double Add(bool isGain)
        {
            var list = Side(isGain ? 1 : -1);
            var factor = isGain && effect == Effect.Money && place is QVCity city ? city.Governor().cultureRevModifier : 1;
            var entries = (place?.effects ?? world.effects).entriesForZoneAndIsPositive(effect.ToKey(), isGain);
            if (place == null && entries.Count > 0) list.Add(Header(world));
            AddEvents(list, place, entries, effect, amount => FormatAmount(amount * factor));
            return entries.Sum(entry => entry.ValueForKey(effect.ToKey()).doubleValue() * factor);
        }
    }

    public static void AddEvents(SourceList list, QVSite? place, List<QVDictionary> events, Effect effect, Func<double, string> shown)
    {
        foreach (var entry in events)
            list.Add(place, new(QVLocalization.stringForKey(entry.ValueForKey("name")),
                shown(entry.ValueForKey(effect.ToKey()).doubleValue())));
    }

    void AddMaintenance(QVCity city)
    {
        if (city.facilities.Count == 0) return;
        lowering.Add(city, new(QVLocalization.stringForKey("Facility Maintenance")));
        foreach (var facility in city.facilities)
            if (facility.maintenanceCost() is not 0 and var cost)
                lowering.Add(city, new($"- {facility.fullName(true)}", FormatAmount(cost)));
    }

    void Add(double amount, string name, QVSite? place = null) => Add(amount, QVLocalization.stringForKey(name), FormatAmount(amount), place);

    void Add(double side, string name, string amount, QVSite? place = null) => Side(side).Add(place, new(name, amount));

    /// <summary>Returns the line for a facility. The line is gray if the facility is disabled.</summary>
    public static Source Row(QVFacility facility, string amount) =>
        new(facility.fullName(true), amount) { Color = facility.isDisabled ? Color.White.lightGray() : Color.White };

    /// <summary>Returns the header for influences that affect the whole world.</summary>
    public static Source Header(QVGame world) => new(world.localizedPlanetName().InCapitals(), IsHeader: true);

    /// <summary>
    /// Returns the list for a gain or a loss. On the population page, this is always the same list, because the other one shows
    /// the habitations.
    /// </summary>
    SourceList Side(double change) => change < 0 && effect != Effect.Population ? lowering : raising;

    string FormatAmount(double amount, int digits = 0) =>
        effect == Effect.Money ? QVConstants.QVFormatCurrencyWithPlus(amount) : QVConstants.QVAddPlusIfNecessary(amount, digits);
}
