namespace Verdanova.World;

// Texts about a facility.
public sealed partial class QVFacility
{
    /// <summary>
    /// Returns the name of a type of facility in the player's language. Some types have other names on worlds with designed
    /// species.
    /// </summary>
    public static string LocalizedName(QVFacilityType type, QVGame world) =>
        QVLocalization.stringForKey(GetInfo(type, world)?["name"]);

    /// <summary>Returns the name of a type of facility on a world, as a translation key.</summary>
    public static string GetNameKey(QVFacilityType type, QVGame world) => GetInfo(type, world)!["name"];

    /// <summary>Returns the description of a type of facility on a world, as a translation key.</summary>
    public static string GetSummaryKey(QVFacilityType type, QVGame world) => GetInfo(type, world)!["summary"];

    public string name(bool translate)
    {
        var name = infoObjectForKey("name");
        return translate ? QVLocalization.stringForKey(name) : name;
    }

    /// <summary>Returns the translation key of the description.</summary>
    public string summary() => infoObjectForKey("summary");

    /// <param name="includeOperatingLevel">Whether to add the current level if the facility is set to a lower one.</param>
    public string levelName(bool includeOperatingLevel)
    {
        var text = QVLocalization.stringForKey("Level %@", FormatLevel(levelMax));
        return includeOperatingLevel ? text + FormatOperatingLevel() : text;
    }

    /// <summary>
    /// Returns the name with the level, such as "Hab Dome III+ (II)" for a facility of level 3 that is being
    /// upgraded, but works at level 2.
    /// </summary>
    public string fullName(bool includeOperatingLevel)
    {
        var text = $"{name(translate: true)} {FormatLevel(levelMax)}";
        if (isUpgrading())
            text += "+";
        return includeOperatingLevel ? text + FormatOperatingLevel() : text;
    }

    /// <summary>
    /// Returns the current effects, or the reason why there are none. If the reason is that the city is abandoned, also makes an
    /// achievement available.
    /// </summary>
    /// <param name="overrideDisabled">Whether to return the effects that the facility would have if it worked.</param>
    public string effectString(bool addPerMin, bool overrideDisabled, string delimiter)
    {
        if (isDisabled && !overrideDisabled) return QVLocalization.stringForKey("no effect\n(facility disabled)");

        var isIdle = IsAbandoned && type > QVFacilityType.Empty;
        if (isIdle && !overrideDisabled)
        {
            Achievement.Unlock(Achievement.AbandonedCity);
            return QVLocalization.stringForKey("no effect\n(city abandoned)");
        }
        return FormatEffects(type, delimiter, Governor, level, addPerMin, isOnMoon, isUpgrading: false, World);
    }

    /// <summary>Returns the effects at the next level, one per line.</summary>
    public string upgradeEffectsString() =>
        FormatEffects(type, "\n", Governor, levelMax + 1, addPerMin: true, isOnMoon, isUpgrading: true, World);

    /// <summary>
    /// Returns the effects of a type of facility at level 1, including the influence of culture and the governor. Room for
    /// species comes first, followed by the largest effects.
    /// </summary>
    static List<(string Key, float Value)> GetEffects(QVFacilityType type, QVGovernor? governor, QVGame world)
    {
        var effects = new List<(string Key, float Value)>();
        foreach (var effect in Enum.GetValues<Effect>())
        {
            var baseValue = GetInfo(type, world)?.GetValueOrDefault(effect.ToKey())?.floatValue();
            if (baseValue is not { } amount) continue;

            var (firstFactor, secondFactor) = GetCultureFactors(effect, world);
            var governorFactor = governor?.ModifierForEffectAndValue(effect, amount) ?? 1;
            effects.Add((effect.ToKey(), amount * (float)(firstFactor * secondFactor * governorFactor)));
        }
        return
        [
            .. effects
                .OrderByDescending(static effect => IsForSpecies(Effects.FromKey(effect.Key)))
                .ThenByDescending(static effect => Math.Abs(effect.Value)),
        ];
    }

    public static void RemoveEffectsForMoon(List<(string Key, float Value)> effects) =>
        effects.RemoveAll(static effect => IsForPlanet(Effects.FromKey(effect.Key)));

    /// <summary>Returns the effects of a type of facility as text.</summary>
    /// <param name="isUpgrading">Whether to add the difference from the previous level.</param>
    static string FormatEffects(QVFacilityType type, string delimiter, QVGovernor? governor, int level, bool addPerMin,
        bool isMoon, bool isUpgrading, QVGame world)
    {
        var effects = GetEffects(type, governor, world);
        if (isMoon)
            RemoveEffectsForMoon(effects);
        return QVLocalization.Join(delimiter, effects.Select(Format));

        string Format((string Key, float Value) effect) =>
            FormatEffect(Effects.FromKey(effect.Key), effect.Value, level, addPerMin, isUpgrading);
    }

    /// <summary>Returns an effect as text, such as "+15 biomass/min (+5 change)".</summary>
    /// <param name="firstLevelValue">The amount of the effect at level 1.</param>
    /// <param name="addChange">Whether to add the difference from the previous level.</param>
    static string FormatEffect(Effect effect, float firstLevelValue, int level, bool addPerMin, bool addChange)
    {
        var sign = firstLevelValue < 0 ? "" : "+";
        var amount = firstLevelValue * GetLevelFactor(effect, level);
        var template = effect == Effect.Money ? "%@%@" : $"%@%.0f {effect.ToKey()}";
        var text = QVLocalization.stringForKey(template, sign, FormatAmount(effect, amount));

        var isPerMinute = effect != Effect.Habitations && !IsForSpecies(effect);
        if (isPerMinute && addPerMin)
            text += QVLocalization.stringForKey("/min");
        if (!addChange) return text;

        var change = amount - firstLevelValue * GetLevelFactor(effect, level - 1);
        var changeText = QVLocalization.stringForKey("(%@%@ change)", sign, FormatAmount(effect, change));
        return QVLocalization.JoinWithSpace(text, changeText);
    }

    static string FormatAmount(Effect effect, float amount) =>
        effect == Effect.Money ? QVConstants.QVFormatCurrency(amount) : Numbers.Format(amount);

    /// <summary>Returns the current level in parentheses, or an empty string if it is the full level.</summary>
    string FormatOperatingLevel() => level == levelMax ? "" : QVLocalization.stringForKey(" (%@)", FormatLevel(level));

    /// <summary>Returns a level as a Roman numeral.</summary>
    static string FormatLevel(int level) => RKConstants.stringWithRomanNumeral(level);
}
