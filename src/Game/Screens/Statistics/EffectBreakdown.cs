namespace Verdanova.Game;

/// <summary>Writes on a page why one of the seven changes: all that the world sums up, as rows that a player can read.</summary>
sealed class EffectBreakdown(QVGame world, Effect effect, SourceList lowering, SourceList raising)
{
    /// <summary>In minutes. What changes by less than half in so long a time doesn't change.</summary>
    const int LongTime = 3600;

    /// <summary>Returns the change a minute. Those who come to a full city are listed, but find no home.</summary>
    public double List()
    {
        AddBoosts();
        var growth = 0.0;
        foreach (var influence in InOrder(world.GetInfluences(effect).Where(IsListed)))
        {
            Add(influence);
            var change = influence.Cause switch
            {
                Cause.Evacuation => 0, // people who flee are no trend
                Cause.Warmth => Math.Truncate(influence.Amount), // in whole centimetres, as it is listed
                _ => influence.Amount,
            };
            Side(change).Sum += change;
            if (effect != Effect.Population || influence.Place is not QVCity { IsFull: true }) growth += change;
        }
        return effect == Effect.Population && world.IsFull ? 0 : growth;
    }

    /// <summary>What comes by itself, then one place after the other, then what is everywhere.</summary>
    static IEnumerable<Influence> InOrder(IEnumerable<Influence> influences) => influences
        .GroupBy(static influence => influence.Place)
        .SelectMany(static place => place.OrderBy(static influence => influence.Cause))
        .OrderBy(static influence => influence.Place != null ? 1 : influence.Cause < Cause.Facility ? 0 : 2);

    /// <summary>The page of the population knows of moons only what is built there. In a deserted city nothing happens any more.</summary>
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

    /// <param name="sum">Of losses and gains.</param>
    void AddEvents(QVSite? place, double sum)
    {
        var (loss, gain) = (Add(isGain: false), Add(isGain: true));
        var hidden = loss == 0 ? 0 : Math.Min(gain, gain - sum); // of both in the world's sum, which has them together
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

    /// <summary>Grey if it is switched off.</summary>
    public static Source Row(QVFacility facility, string amount) =>
        new(facility.fullName(true), amount) { Color = facility.isDisabled ? Color.White.lightGray() : Color.White };

    /// <summary>Above what is everywhere.</summary>
    public static Source Header(QVGame world) => new(world.localizedPlanetName().InCapitals(), IsHeader: true);

    /// <summary>On the page of the population, the other list is about houses.</summary>
    SourceList Side(double change) => change < 0 && effect != Effect.Population ? lowering : raising;

    string FormatAmount(double amount, int digits = 0) =>
        effect == Effect.Money ? QVConstants.QVFormatCurrencyWithPlus(amount) : QVConstants.QVAddPlusIfNecessary(amount, digits);
}
