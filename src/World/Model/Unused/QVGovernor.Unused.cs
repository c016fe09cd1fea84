using System.Text.Json;

namespace Verdanova.World;

public sealed partial class QVGovernor
{
    static readonly Dictionary<QVGovernorType, Dictionary<string, string>?> governors = [];

    public float ModifierForEffectAndValue(string effect, double value) =>
        ModifierForEffectAndValue(Effects.FromKey(effect), value);

    /// <summary>Returns the total number of cards that each level takes, from level 1 on.</summary>
    public static List<int> LevelThresholds() => [.. ranks.Skip(1).Select(rank => rank.Shards)];

    /// <param name="considerActivation">Whether to return 1 while no power boost is active.</param>
    public float PowerBoostMultiplier(bool considerActivation) => considerActivation && !IsPowerActive() ? 1 : CurrentRank.Power;

    /// <summary>Returns a value of the governor's entry, or an empty string if there is none.</summary>
    public string infoObjectForKey(string key) => infoForType(type)?.GetValueOrDefault(key) ?? "";

    public static Dictionary<string, string>? infoForType(QVGovernorType type) =>
        governors.TryGetValue(type, out var info) ? info : governors[type] = lookupInfoForType(type);

    /// <summary>
    /// Creates an entry with the text keys of the governor's "name" and biography ("summary"), the "faction", and the type of
    /// each talent, such as "Boost" for "heatGrowth".
    /// </summary>
    public static Dictionary<string, string>? lookupInfoForType(QVGovernorType type)
    {
        var governor = new QVGovernor(type);
        if (governor.Faction() == QVFaction.Count)
            return type == QVGovernorType.Unknown ? new() { ["name"] = governor.Name() } : null;
        var info = new Dictionary<string, string>
        {
            ["name"] = governor.Name(),
            ["summary"] = $"About {governor.Name()}",
            ["faction"] = $"{governor.Faction()}",
        };
        foreach (var talent in governor.EffectList())
            info.Add(JsonNamingPolicy.CamelCase.ConvertName($"{talent}"), $"{gifts[talent].Effect}");
        return info;
    }

    public static string EffectName(string key) =>
        QVLocalization.stringForKey(key.capitalizedString().InsertSpaceBeforeUpperCase());
}
