namespace Verdanova.World;

// Random events on the world of a limited-time event. Their definitions say what happens, how likely it is, and how much changes.
public sealed partial class QVEris
{
    /// <summary>Definitions come from outside: what isn't named here doesn't happen.</summary>
    public static readonly Dictionary<string, Func<QVLimitedTimeEventRandomEvent, int, Notice?>> routines = new()
    {
        [nameof(lteFacilityDestroyed)] = lteFacilityDestroyed,
        [nameof(lteStatChange)] = lteStatChange,
    };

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
            if (routines.GetValueOrDefault(definition.eventMethodName)?.Invoke(definition, amount) is { } notice) return notice;
        }
        return null;
    }

    internal static Notice? lteFacilityDestroyed(QVLimitedTimeEventRandomEvent definition, int count)
    {
        if (World.allFacilities().shuffledArray().Take(count).ToList() is not { Count: > 0 } lost) return null;
        var list = string.Concat(lost.Select(facility =>
            $"\n- {Text("Level %@ %@ in %@", Roman(facility.level), facility.name(translate: true), facility.city()?.name)}"));
        foreach (var facility in lost) facility.RemoveFromCity();
        return TellOfEvent(definition, (lost.Count == 1 ? Text("One of our facilities has been destroyed:")
            : Text("%@ of our facilities have been destroyed:", Numbers.Format(lost.Count))) + list);
    }

    /// <summary>Changes the value that the last part of the definition names. The value never falls below 0.</summary>
    internal static Notice? lteStatChange(QVLimitedTimeEventRandomEvent definition, int amount)
    {
        if (definition.originalData.Split('/') is not [_, _, _, _, _, var stat, ..]) return null;
        return stat.ToLowerInvariant() switch
        {
            "heat" => Change(World.baseHeat, World.changeHeat, "Our temperature has changed by %@ mk."),
            "pressure" => Change(World.airPressure, World.changeAirPressure, "Our pressure has changed by %@ Pa."),
            "oxygen" => Change(World.oxygenContent, World.changeOxygenRatio, "Our oxygen has changed by %@ ppm."),
            "water" => Change(World.baseSeaLevel, World.changeSeaLevel, "Our hydrosphere has changed by %@ cm."),
            "biomass" when World.canSupportFlora() => Change(World.biomass, World.changeBiomass, "Our biomass has changed by %@ Mt."),
            "population" => People(),
            "money" => Money(),
            _ => null,
        };

        Notice? Change(double value, Action<double> change, string text)
        {
            var by = amount > 0 ? amount : Math.Max(amount, -(int)Math.Max(value, 0)); // baseHeat can be negative in thick air
            if (by == 0) return null;
            change(by);
            return TellOfEvent(definition, Text(text, Numbers.Format(by)));
        }

        Notice? People()
        {
            if (World.randomCity(includeMoons: true) is not { } city) return null;
            if (amount > 0 && !World.canSupportFauna() && city.population >= city.habitations - 1) return null;
            var by = amount < 0 && city.population <= -amount
                ? (int)Numbers.Round(-city.population / RKConstants.RKRandBetween(2, 4)) : amount; // some people always survive
            if (by == 0) return null;
            city.changePopulation(by);
            return TellOfEvent(definition, Text("Our population in %@ has changed by %@.", city.name, QVConstants.QVFormatPopulation(by)));
        }

        Notice Money()
        {
            var by = amount / 1000.0;
            if (by < 0 && World.money < -by) by = -(int)Math.Max(World.money, 0);
            Earn(by);
            return TellOfEvent(definition, Text("Our cash reserves have changed by %@.", QVConstants.QVFormatCurrencyWithPlus(by)));
        }
    }

    static Notice TellOfEvent(QVLimitedTimeEventRandomEvent definition, string outcome) =>
        TellText(Text(World.limitedTimeEvent!.title), $"{Text(definition.flavorText)}\n\n{outcome}", isLarge: true);
}
