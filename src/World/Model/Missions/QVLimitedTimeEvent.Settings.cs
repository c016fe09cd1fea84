using System.Globalization;

namespace Verdanova.World;

// Reads values from the configuration of the event. People write this file by hand, so errors quote the text that can't be read.
public sealed partial class QVLimitedTimeEvent
{
    /// <summary>The keys that every event must have.</summary>
    static readonly string[] requiredKeys =
    [
        "event_id", "title", "invitation_description", "in_game_description", "total_victory_description",
        "completed_description", "load_current_game_description", "purchase_planet_invitation_description", "milestones",
    ];

    static readonly string[] optionalKeys =
    [
        "limited_time_events_enabled", "killswitch", "start_date", "end_date",
        "governor_host_id", "faction", "planet_name", "planet_size", "game_difficulty", "is_biosphere",
        "is_fast_forward_allowed", "are_satellites_allowed",
        "start_temperature", "start_pressure", "start_oxygen", "start_sea_level", "start_biomass", "rodedovoder_stats",
        "total_reward", "random_events",
        TranslationsKey, .. QVLocalization.SupportedLanguages.Select(GetTranslationsKey),
    ];

    /// <summary>
    /// Throws if the configuration contains tabs or an unknown key, or if a required key is missing. An unknown key may be a
    /// misspelled one that the event needs.
    /// </summary>
    static void CheckKeys()
    {
        foreach (var (key, value) in VNRemoteResources.Instance.LimitedTimeEvents)
        {
            CheckTabs($"{key} {value}");
            var isKnown = requiredKeys.Contains(key) || optionalKeys.Contains(key);
            if (!isKnown) throw new FormatException($"There is no key '{key}'.");
        }

        var missingKey = Array.Find(requiredKeys, static key => GetText(key) == "");
        if (missingKey != null) throw new FormatException($"There is no '{missingKey}'.");
    }

    static void CheckTabs(string line)
    {
        if (!line.Contains('\t')) return;

        var wordWithTab = line.Split(' ').First(static word => word.Contains('\t'));
        throw new FormatException($"There is a tab in '{wordWithTab.Replace("\t", "<tab>")}'.");
    }

    /// <summary>Returns a text from the configuration, or an empty one if the key is missing.</summary>
    static string GetText(string key) => NXUtils.GetValue(VNRemoteResources.Instance.LimitedTimeEvents, key, "").Trim();

    /// <summary>
    /// Returns a permission for the world of an event. True if the value can't be read, or if the configuration already describes
    /// the next event, so that no milestone becomes impossible.
    /// </summary>
    static bool IsAllowed(string key, QVGame world)
    {
        var isForNextEvent = world.limitedTimeEvent is { } current && current.leanplumEventId != EventID();
        if (isForNextEvent) return true;

        return !bool.TryParse(GetText(key), out var isAllowed) || isAllowed;
    }

    static DateTime GetDate(string key)
    {
        const string Format = "yyyy_MM_dd_hh_mm_ssz";
        var isDate = DateTimeOffset.TryParseExact(
            GetText(key), Format, CultureInfo.InvariantCulture, DateTimeStyles.None, out var date);
        return isDate ? date.UtcDateTime : throw CreateError(key);
    }

    static T GetValue<T>(string key, T defaultValue) where T : struct, IParsable<T>
    {
        var text = GetText(key);
        if (text == "") return defaultValue;
        return T.TryParse(text, CultureInfo.InvariantCulture, out var value) ? value : throw CreateError(key);
    }

    static T GetEnum<T>(string key, T defaultValue) where T : struct, Enum
    {
        var text = GetText(key);
        return text == "" ? defaultValue : ParseEnum<T>(text);
    }

    /// <summary>Returns a number that is at least 0.</summary>
    static double GetAmount(string key, double defaultValue)
    {
        var text = GetText(key);
        if (text == "") return defaultValue;

        var amount = ParseNumber(text);
        return amount >= 0 ? amount : throw CreateError(key);
    }

    static FormatException CreateError(string key) => new($"'{key}' can't be '{GetText(key)}'.");

    static double ParseNumber(string text)
    {
        var isNumber = double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number);
        return isNumber && double.IsFinite(number) ? number : throw new FormatException($"'{text}' isn't a number.");
    }

    /// <summary>
    /// Returns the enum member with this exact name or number. "Count" is only allowed for resources, where it stands for all of
    /// them.
    /// </summary>
    static T ParseEnum<T>(string text) where T : struct, Enum
    {
        var isMember = Enum.TryParse<T>(text, out var member) && Enum.IsDefined(member);
        var isAllowed = member is QVMineResource || $"{member}" != "Count";
        return isMember && isAllowed ? member : throw new FormatException($"'{text}' isn't a valid {typeof(T).Name}.");
    }
}
