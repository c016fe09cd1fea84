namespace Verdanova.Game;

// Texts that come with an event.
public sealed partial class QVLimitedTimeEvent
{
    /// <summary>Translations of the event's own texts by their English wording.</summary>
    public static Dictionary<string, string> GetLocalizationDictionary()
    {
        var texts = new Dictionary<string, string>();
        var source = NXUtils.GetValue(VNRemoteResources.Instance.LimitedTimeEvents, "lte_localization", "");
        foreach (var entry in source.Split(';', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
            if (entry.Trim('"').Split("\" = \"", StringSplitOptions.RemoveEmptyEntries) is [var key, var text]) texts[key] = text;
            else Ashgrove.Log($"LTE Localization Parsing Error: {entry}");
        return texts;
    }
}
