namespace Verdanova.World;

// Texts that come with an event.
public sealed partial class QVLimitedTimeEvent
{
    /// <summary>For all languages that have no translations of their own.</summary>
    const string Translations = "lte_localization";

    static string TranslationsInto(string language) => $"{Translations}_{language}";

    /// <summary>Translations of the event's own texts into the player's language, by their English wording.</summary>
    public static Dictionary<string, string> GetLocalizationDictionary()
    {
        var texts = new Dictionary<string, string>();
        var own = TranslationsInto(QVLocalization.CurrentLanguage());
        foreach (var entry in Text(Text(own) == "" ? Translations : own).Split(';', Clean))
            if (Pair(entry) is [var text, var translation]) texts[text] = translation;
            else Ashgrove.Log($"LTE Localization Parsing Error: {entry}");
        return texts;
    }

    /// <summary>"text" = "translation"</summary>
    static string[] Pair(string entry) => entry.Trim('"').Split("\" = \"", StringSplitOptions.RemoveEmptyEntries);

    static void CheckTranslations()
    {
        foreach (var key in otherKeys.Where(static key => key.StartsWith(Translations)))
            if (Array.Find(Text(key).Split(';', Clean), static entry => Pair(entry).Length != 2) is { } wrong)
                throw new FormatException($"'{key}' has no translation in '{wrong}'.");
    }
}
