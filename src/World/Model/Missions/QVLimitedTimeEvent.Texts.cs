using System.Text.RegularExpressions;

namespace Verdanova.World;

// The translations in the configuration of an event.
public sealed partial class QVLimitedTimeEvent
{
    /// <summary>The key of the translations for all languages that don't have a key of their own.</summary>
    const string TranslationsKey = "lte_localization";

    /// <summary>
    /// Returns the translations of the event's texts into the player's language. The keys are the English texts.
    /// </summary>
    public static Dictionary<string, string> GetLocalizationDictionary()
    {
        var ownKey = GetTranslationsKey(QVLocalization.CurrentLanguage());
        var hasOwnTranslations = GetText(ownKey) != "";

        var translations = new Dictionary<string, string>();
        foreach (var entry in GetTranslationEntries(hasOwnTranslations ? ownKey : TranslationsKey))
        {
            if (SplitEntry(entry) is [var text, var translation])
                translations[text] = translation;
            else
                Ashgrove.Log($"LTE Localization Parsing Error: {entry}");
        }
        return translations;
    }

    static string GetTranslationsKey(string language) => $"{TranslationsKey}_{language}";

    static string[] GetTranslationEntries(string key) => GetText(key).Split(';', TrimmedEntries);

    /// <summary>Splits an entry, such as "text" = "translation", into the text and its translation.</summary>
    static string[] SplitEntry(string entry) =>
        OuterQuotationMarks().Replace(entry, "").Split("\" = \"", StringSplitOptions.RemoveEmptyEntries);

    static void CheckTranslations()
    {
        foreach (var key in optionalKeys.Where(static key => key.StartsWith(TranslationsKey)))
        {
            var wrongEntry = Array.Find(GetTranslationEntries(key), static entry => SplitEntry(entry).Length != 2);
            if (wrongEntry != null) throw new FormatException($"'{key}' has no translation in '{wrongEntry}'.");
        }
    }

    /// <summary>Matches the first and the last character of an entry. Texts can also contain quotation marks.</summary>
    [GeneratedRegex("""^"|"$""")]
    private static partial Regex OuterQuotationMarks();
}
