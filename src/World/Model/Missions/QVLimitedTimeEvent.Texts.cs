namespace Verdanova.World;

// The translations in the configuration of an event.
public sealed partial class QVLimitedTimeEvent
{
    /// <summary>The key of the translations for all languages that don't have a key of their own.</summary>
    const string Translations = "lte_localization";

    static string TranslationsInto(string language) => $"{Translations}_{language}";

    /// <summary>
    /// Returns the translations of the event's texts into the player's language. The keys are the English texts.
    /// </summary>
    public static Dictionary<string, string> GetLocalizationDictionary()
    {
        var texts = new Dictionary<string, string>();
        var own = TranslationsInto(QVLocalization.CurrentLanguage());
        foreach (var entry in Text(Text(own) == "" ? Translations : own).Split(';', Clean))
            if (Pair(entry) is [var text, var translation]) texts[text] = translation;
            else Ashgrove.Log($"LTE Localization Parsing Error: {entry}");
        return texts;
    }

    /// <summary>Splits an entry, such as "text" = "translation", into the text and its translation.</summary>
    static string[] Pair(string entry) => entry.Trim('"').Split("\" = \"", StringSplitOptions.RemoveEmptyEntries);

    static void CheckTranslations()
    {
        foreach (var key in otherKeys.Where(static key => key.StartsWith(Translations)))
            if (Array.Find(Text(key).Split(';', Clean), static entry => Pair(entry).Length != 2) is { } wrong)
                throw new FormatException($"'{key}' has no translation in '{wrong}'.");
    }
}
