namespace Verdanova.World;

// Random events on the world of a limited-time event. Their definitions say what happens, how likely it is, and how much changes.
public sealed partial class QVEris
{
    /// <summary>
    /// The methods that definitions can name. Other names are ignored, because definitions come from outside the game.
    /// </summary>
    public static readonly Dictionary<string, Func<QVLimitedTimeEventRandomEvent, int, Notice?>> routines = new()
    {
        [nameof(lteFacilityDestroyed)] = lteFacilityDestroyed,
        [nameof(lteStatChange)] = lteStatChange,
    };

    /// <summary>Triggers one of the events that the definitions describe.</summary>
    internal Notice? lteRootEvent()
    {
        Log.Debug(nameof(lteRootEvent));
        if (World is not { isLTE: true, limitedTimeEvent.randomEvents: { Count: > 0 } definitions }) return null;

        foreach (var definition in definitions.shuffledArray())
        {
            if (!RKConstants.RKRandPercent(definition.percentChance)) continue;

            var amount = RKConstants.RKRandBetween(definition.effectMin, definition.effectMax);
            if (amount == 0) continue;

            Log.Debug($"    Trying: {definition.eventMethodName}");
            var notice = routines.GetValueOrDefault(definition.eventMethodName)?.Invoke(definition, amount);
            if (notice != null) return notice;
        }
        return null;
    }

    internal static Notice? lteFacilityDestroyed(QVLimitedTimeEventRandomEvent definition, int count)
    {
        var lostFacilities = World.allFacilities().shuffledArray().Take(count).ToList();
        if (lostFacilities.Count == 0) return null;

        var list = string.Concat(lostFacilities.Select(DescribeFacility));
        foreach (var facility in lostFacilities)
            facility.RemoveFromCity();
        var summary = lostFacilities.Count == 1
            ? Translate("One of our facilities has been destroyed:")
            : Translate("%@ of our facilities have been destroyed:", Numbers.Format(lostFacilities.Count));
        return ReportLimitedTimeEvent(definition, summary + list);

        static string DescribeFacility(QVFacility facility)
        {
            var name = facility.name(translate: true);
            return $"\n- {Translate("Level %@ %@ in %@", ToRoman(facility.level), name, facility.city()?.name)}";
        }
    }

    /// <summary>Changes the value that the last part of the definition names. The value never falls below 0.</summary>
    internal static Notice? lteStatChange(QVLimitedTimeEventRandomEvent definition, int amount)
    {
        if (definition.originalData.Split('/') is not [_, _, _, _, _, var valueName, ..]) return null;

        var outcome = valueName.ToLowerInvariant() switch
        {
            "heat" => ChangeClimate(World.baseHeat, amount, World.changeHeat, "Our temperature has changed by %@ mk."),
            "pressure" => ChangeClimate(World.airPressure, amount, World.changeAirPressure, "Our pressure has changed by %@ Pa."),
            "oxygen" => ChangeClimate(World.oxygenContent, amount, World.changeOxygenRatio, "Our oxygen has changed by %@ ppm."),
            "water" => ChangeClimate(World.baseSeaLevel, amount, World.changeSeaLevel, "Our hydrosphere has changed by %@ cm."),
            "biomass" when World.canSupportFlora() =>
                ChangeClimate(World.biomass, amount, World.changeBiomass, "Our biomass has changed by %@ Mt."),
            "population" => ChangePopulation(amount),
            "money" => ChangeCredits(amount),
            _ => null,
        };
        return outcome == null ? null : ReportLimitedTimeEvent(definition, outcome);
    }

    // The following methods change a value, and return a text about it, or null if nothing has changed.

    /// <param name="value">The current value, below which it can't fall.</param>
    /// <param name="changeValue">Adds an amount to the value.</param>
    static string? ChangeClimate(double value, int amount, Action<double> changeValue, string text)
    {
        var maxLoss = (int)Math.Max(value, 0); // baseHeat can be negative in thick air
        var change = Math.Max(amount, -maxLoss);
        if (change == 0) return null;

        changeValue(change);
        return Translate(text, Numbers.Format(change));
    }

    static string? ChangePopulation(int amount)
    {
        if (World.randomCity(includeMoons: true) is not { } city) return null;

        var isFull = !World.canSupportFauna() && city.population >= city.habitations - 1;
        if (amount > 0 && isFull) return null;

        var change = amount;
        var wouldKillEveryone = amount < 0 && city.population <= -amount;
        if (wouldKillEveryone)
            change = (int)Numbers.Round(-city.population / RKConstants.RKRandBetween(2, 4));
        if (change == 0) return null;

        city.changePopulation(change);
        return Translate("Our population in %@ has changed by %@.", city.name, QVConstants.QVFormatPopulation(change));
    }

    static string? ChangeCredits(int credits)
    {
        var change = credits / 1000.0;
        var wouldTakeEverything = change < 0 && World.money < -change;
        if (wouldTakeEverything)
            change = -(int)Math.Max(World.money, 0);
        if (change == 0) return null;

        GiveCredits(change);
        return Translate("Our cash reserves have changed by %@.", QVConstants.QVFormatCurrencyWithPlus(change));
    }

    /// <param name="outcome">In the player's language.</param>
    static Notice ReportLimitedTimeEvent(QVLimitedTimeEventRandomEvent definition, string outcome)
    {
        var title = Translate(World.limitedTimeEvent!.title);
        var story = $"{Translate(definition.flavorText)}\n\n{outcome}";
        return Enlarge(ReportTranslated(title, story));
    }
}
