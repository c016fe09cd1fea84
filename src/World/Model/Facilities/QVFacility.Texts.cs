namespace Verdanova.World;

// Texts about a facility.
public sealed partial class QVFacility
{
    public string name(bool translate)
    {
        var name = infoObjectForKey("name");
        return translate ? QVLocalization.stringForKey(name) : name;
    }

    public string summary() => infoObjectForKey("summary");

    /// <param name="includeOperatingLevel">Whether to add the current level if the facility is set to a lower one.</param>
    public string levelName(bool includeOperatingLevel) =>
        QVLocalization.stringForKey("Level %@", Roman(levelMax)) + OperatingLevel(includeOperatingLevel);

    /// <summary>
    /// Returns the name with the level, such as "Hab Dome III+ (II)" for a facility of level 3 that is being
    /// upgraded, but works at level 2.
    /// </summary>
    public string fullName(bool includeOperatingLevel) =>
        $"{name(true)} {Roman(levelMax)}{(isUpgrading() ? "+" : "")}{OperatingLevel(includeOperatingLevel)}";

    public string effectString(bool addPerMin, bool overrideDisabled, string delimiter)
    {
        if (!overrideDisabled && isDisabled) return QVLocalization.stringForKey("no effect\n(facility disabled)");
        if (!overrideDisabled && IsAbandoned && type > QVFacilityType.Empty)
        {
            Achievement.StorageStatu(Achievement.AbandonedCity);
            return QVLocalization.stringForKey("no effect\n(city abandoned)");
        }
        return effectsForType(type, delimiter, Governor, level, addPerMin, isOnMoon, false);
    }

    /// <summary>Returns the effects at the next level, one per line.</summary>
    public string upgradeEffectsString() => effectsForType(type, "\n", Governor, levelMax + 1, true, isOnMoon, true);

    /// <summary>
    /// Returns the effects of a type of facility at level 1, including the influence of culture and the governor. Room for
    /// species comes first, followed by the largest effects.
    /// </summary>
    public static List<(string Key, float Value)> effectsList(QVFacilityType type, QVGovernor? governor)
    {
        var effects = new List<(string Key, float Value)>();
        foreach (var effect in Enum.GetValues<Effect>())
        {
            if (infoForType(type)?.GetValueOrDefault(effect.ToKey()) is not { } text) continue;
            var amount = text.floatValue();
            var (first, second) = CultureFactors(effect);
            effects.Add((effect.ToKey(), amount * (float)(first * second * (governor?.ModifierForEffectAndValue(effect, amount) ?? 1))));
        }
        return [.. effects.OrderBy(e => !IsForSpecies(Effects.FromKey(e.Key))).ThenByDescending(e => Math.Abs(e.Value))];
    }

    public static void RemoveEffectsForMoon(List<(string Key, float Value)> effects) =>
        effects.RemoveAll(e => IsForPlanet(Effects.FromKey(e.Key)));

    /// <param name="isUpgrading">Whether to add the difference from the previous level.</param>
    public static string effectsForType(QVFacilityType type, string delimiter, QVGovernor? governor, int level, bool addPerMin,
        bool isMoon, bool isUpgrading)
    {
        var effects = effectsList(type, governor);
        if (isMoon) RemoveEffectsForMoon(effects);
        return QVLocalization.Joined(delimiter, effects.Select(effect => Phrase(effect.Key, effect.Value)));

        string Phrase(string key, float value)
        {
            var effect = Effects.FromKey(key);
            var sign = value < 0 ? "" : "+";
            var amount = value * AtLevel(effect, level);
            var text = QVLocalization.stringForKey(effect == Effect.Money ? "%@%@" : $"%@%.0f {key}", sign, Shown(amount));
            if (addPerMin && effect != Effect.Habitations && !IsForSpecies(effect)) text += QVLocalization.stringForKey("/min");
            if (!isUpgrading) return text;
            var change = amount - value * AtLevel(effect, level - 1);
            return QVLocalization.Beside(text, QVLocalization.stringForKey("(%@%@ change)", sign, Shown(change)));

            string Shown(float x) => effect == Effect.Money ? QVConstants.QVFormatCurrency(x) : Numbers.Format(x);
        }
    }

    string OperatingLevel(bool isWanted) =>
        isWanted && level != levelMax ? QVLocalization.stringForKey(" (%@)", Roman(level)) : "";

    static string Roman(int level) => RKConstants.stringWithRomanNumeral(level);
}
