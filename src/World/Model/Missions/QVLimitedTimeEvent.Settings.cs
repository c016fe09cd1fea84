using System.Globalization;

namespace Verdanova.World;

// Reads values from the configuration of the event. People write this file by hand, so errors quote the text that can't be read.
public sealed partial class QVLimitedTimeEvent
{
    /// <summary>The keys that every event must have.</summary>
    static readonly string[] neededKeys =
    [
        "event_id", "title", "invitation_description", "in_game_description", "total_victory_description", "completed_description",
        "load_current_game_description", "purchase_planet_invitation_description", "milestones",
    ];

    static readonly string[] otherKeys =
    [
        "limited_time_events_enabled", "start_date", "end_date", "killswitch", "governor_host_id", "faction", "planet_name", "planet_size",
        "game_difficulty", "is_biosphere", "is_fast_forward_allowed", "are_satellites_allowed", "start_temperature", "start_pressure",
        "start_oxygen", "start_sea_level", "start_biomass", "rodedovoder_stats", "total_reward", "random_events", Translations,
        .. QVLocalization.SupportedLanguages.Select(TranslationsInto),
    ];

    /// <summary>
    /// Throws if the configuration contains tabs or an unknown key, or if a required key is missing. An unknown key may be a
    /// misspelled one that the event needs.
    /// </summary>
    static void CheckKeys()
    {
        foreach (var (key, value) in VNRemoteResources.Instance.LimitedTimeEvents ?? [])
            if ($"{key} {value}" is var line && line.Contains('\t'))
                throw new FormatException($"There is a tab in '{line.Split(' ').First(static word => word.Contains('\t')).Replace("\t", "<tab>")}'.");
            else if (!neededKeys.Contains(key) && !otherKeys.Contains(key)) throw new FormatException($"There is no key '{key}'.");
        if (Array.Find(neededKeys, static key => Text(key) == "") is { } missing) throw new FormatException($"There is no '{missing}'.");
    }

    static string Text(string key) => NXUtils.GetValue(VNRemoteResources.Instance.LimitedTimeEvents, key, "").Trim();

    static bool IsAllowed(string key) => !bool.TryParse(Text(key), out var isAllowed) || isAllowed;

    static DateTime Date(string key) => FindDate(key) ?? throw new FormatException($"'{key}' can't be '{Text(key)}'.");

    /// <summary>Returns when the event ends. The configuration can have changed that since the event began.</summary>
    public DateTime FindEnd() => (leanplumEventId == EventID() ? FindDate("end_date") : null) ?? endDate.value;

    static DateTime? FindDate(string key) =>
        DateTimeOffset.TryParseExact(Text(key), "yyyy_MM_dd_hh_mm_ssz", CultureInfo.InvariantCulture, DateTimeStyles.None, out var date)
            ? date.UtcDateTime : null;

    static T Value<T>(string key, T otherwise) where T : struct, IParsable<T> => Text(key) is { Length: > 0 } text
        ? T.TryParse(text, CultureInfo.InvariantCulture, out var value) ? value : throw new FormatException($"'{key}' can't be '{text}'.")
        : otherwise;

    static T Choice<T>(string key, T otherwise) where T : struct, Enum => Text(key) is { Length: > 0 } text ? Member<T>(text) : otherwise;

    static double Amount(string key, double otherwise) => Text(key) is { Length: > 0 } text
        ? Number(text) is >= 0 and var amount ? amount : throw new FormatException($"'{key}' can't be '{text}'.")
        : otherwise;

    static double Number(string text) =>
        double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) && double.IsFinite(number)
            ? number : throw new FormatException($"'{text}' is no number.");

    /// <summary>
    /// Returns the enum member with this exact name or number. "Count" is only allowed for resources, where it stands for all of
    /// them.
    /// </summary>
    static T Member<T>(string text) where T : struct, Enum =>
        Enum.TryParse<T>(text, out var member) && Enum.IsDefined(member) && (member is QVMineResource || $"{member}" != "Count")
            ? member : throw new FormatException($"'{text}' is no {typeof(T).Name}.");
}
