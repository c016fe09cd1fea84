using System.Text.Json;

namespace Verdanova.World;

public sealed partial class QVGovernor
{
    static readonly Dictionary<QVGovernorType, Dictionary<string, string>?> governors = [];

    public float ModifierForEffectAndValue(string effect, double value) => ModifierForEffectAndValue(Effects.FromKey(effect), value);

    /// <summary>How many cards each level takes, from the first one on.</summary>
    public static List<int> LevelThresholds() => [.. ranks.Skip(1).Select(rank => rank.Shards)];

    /// <param name="considerActivation">1 while the power rests.</param>
    public float PowerBoostMultiplier(bool considerActivation) => considerActivation && !IsPowerActive() ? 1 : CurrentRank.Power;

    /// <summary>"" when there is no such key.</summary>
    public string infoObjectForKey(string key) => infoForType(type)?.GetValueOrDefault(key) ?? "";

    public static Dictionary<string, string>? infoForType(QVGovernorType type) =>
        governors.TryGetValue(type, out var info) ? info : governors[type] = lookupInfoForType(type);

    /// <summary>The ids of the name and the biography, the faction, and what becomes of each figure: "heatGrowth" is a "Boost".</summary>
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
