using System.Globalization;

namespace Verdanova.World;

/// <summary>
/// Provides texts in the player's language. The key of a text is its ID in the language tables. A short English text is its own
/// ID, and a long one has a short name as its ID.
/// </summary>
public static partial class QVLocalization
{
    /// <param name="KeepsCapitals">
    /// Whether texts keep their capital letter when other words come before them, as German nouns and English titles do.
    /// </param>
    sealed record Language(string Name, string OwnName, string Culture, bool IsLatinBased = true, bool HasTexts = true, string Comma = ", ",
        bool KeepsCapitals = false, params BeforeVowel[] BeforeVowels);

    /// <summary>A word that changes before a vowel. If the new form ends with an apostrophe, no space follows it.</summary>
    sealed record BeforeVowel(string Word, string Said, string Vowels = "aeiou");

    // The first name of each language is the one in the settings. The second one is its name in the language itself. "Chinese"
    // comes from devices that didn't specify the script.
    static readonly Language[] languages =
    [
        new("English", "English", "en-US", KeepsCapitals: true, BeforeVowels: new BeforeVowel("a", "an")),
        new("Japanese", "日本語", "ja-JP", IsLatinBased: false, Comma: "、"),
        new("ChineseSimplified", "简体中文", "zh-CN", IsLatinBased: false, Comma: "、"),
        new("Korean", "한국어", "ko-KR", IsLatinBased: false),
        new("German", "Deutsch", "de-DE", KeepsCapitals: true),
        new("French", "Français", "fr-FR", BeforeVowels: [new("de", "d'"), new("que", "qu'")]),
        new("Italian", "Italiano", "it-IT", BeforeVowels: new BeforeVowel("a", "ad", "a")),
        new("Russian", "Русский", "ru-RU", IsLatinBased: false),
        new("Spanish", "Español", "es-CR"), // formats 10 000 like our translations; es-ES would use 10.000
        new("Portuguese", "Português", "pt-BR"),
        new("ChineseTraditional", "繁體中文", "zh-TW", IsLatinBased: false, Comma: "、"),
        new("Turkish", "Türkçe", "tr-TR", KeepsCapitals: true),
        new("Chinese", "", "zh-CN", IsLatinBased: false, HasTexts: false),
    ];

    // A cache of texts in the current language: the template with its placeholders, and the text to show if there are no values.
    static readonly Dictionary<string, (string Template, string Shown)> cachedLocalizations = [];

    static Language? known;

    public static IReadOnlyList<string> SupportedLanguages { get; } = [.. languages.Select(language => language.Name)];

    /// <summary>What the player can choose from.</summary>
    public static IEnumerable<(string Name, string OwnName)> SelectableLanguages => languages.Where(static language => language.HasTexts)
        .OrderBy(static language => language.Name, StringComparer.Ordinal).Select(static language => (language.Name, language.OwnName));

    /// <summary>
    /// The name of the current language. Empty until the saved language is first needed. After saving another language, set this
    /// to "", so that it is loaded again.
    /// </summary>
    public static string currentLanguage
    {
        get;
        set
        {
            field = value;
            cachedLocalizations.Clear();
            namesInSentence.Clear();
            contractions.Clear();
            if (value == "") return;
            known = Find(value);
            Culture = CultureInfo.GetCultureInfo((known ?? languages[0]).Culture);
            Fonts.Language = Engine.Culture.LanguageOf(Culture.Name);
            ReadNames(value);
        }
    } = "";

    /// <summary>The culture for numbers and dates in the current language.</summary>
    public static CultureInfo Culture
    {
        get
        {
            CurrentLanguage();
            return field;
        }
        private set;
    } = CultureInfo.InvariantCulture;

    public static string CurrentLanguage()
    {
        if (currentLanguage != "") return currentLanguage;
        if (QVArchiver.Load(QVConstants.QVLanguageSelectionUDKey) is not { Length: > 0 } language)
            QVArchiver.Save(language = SystemLanguage(), QVConstants.QVLanguageSelectionUDKey);
        return currentLanguage = language;
    }

    /// <summary>
    /// Returns whether the current language uses the Latin alphabet. Other languages need different fonts and layouts.
    /// </summary>
    public static bool CurrentLanguageIsLatinBased()
    {
        CurrentLanguage();
        return known?.IsLatinBased ?? true;
    }

    /// <summary>The separator between the items of a list, such as a comma and a space.</summary>
    public static string ListSeparator
    {
        get
        {
            CurrentLanguage();
            return (known ?? languages[0]).Comma;
        }
    }

    /// <summary>
    /// Joins texts with a delimiter. If the delimiter is <see cref="ListSeparator"/>, <see cref="ToMidSentence"/> is applied to
    /// all texts except the first.
    /// </summary>
    public static string Joined(string delimiter, IEnumerable<string> texts) =>
        string.Join(delimiter, delimiter == ListSeparator ? texts.Select(static (text, i) => i == 0 ? text : ToMidSentence(text)) : texts);

    /// <summary>Returns a text for use after other words. In most languages, its first letter becomes lowercase.</summary>
    public static string ToMidSentence(string text)
    {
        CurrentLanguage();
        return text == "" || (known ?? languages[0]).KeepsCapitals ? text : char.ToLower(text[0], Culture) + text[1..];
    }

    /// <summary>
    /// The separator between words: a space, or nothing in languages that don't put a space after a comma, either.
    /// </summary>
    public static string WordSeparator => ListSeparator.EndsWith(' ') ? " " : "";

    /// <summary>Returns the language of the device, or English if the game doesn't support that language.</summary>
    public static string SystemLanguage()
    {
        var spoken = Array.Find(languages, language => Engine.Culture.LanguageOf(language.Culture) == Device.Language);
        if (spoken != null) return spoken.Name;
        Log.Debug("Language not supported so setting default language to english");
        return "English";
    }

    /// <summary>Returns a text in the current language, with its placeholders replaced by values.</summary>
    public static string stringForKey(string? key, params ReadOnlySpan<string?> values)
    {
        if (string.IsNullOrEmpty(key)) return "";
        var language = CurrentLanguage();
        if (!cachedLocalizations.TryGetValue(key, out var text))
        {
            var template = Translate(key, language);
            cachedLocalizations[key] = text = (template, Fill(template, []));
        }
        return values.IsEmpty ? text.Shown : Fill(text.Template, values);
    }

    /// <summary>
    /// Returns a text in the given language, including its placeholders. If there is no translation, the text is in English.
    /// </summary>
    public static string stringForKeyAndLanguage(string key, string language) =>
        (language is "English" or "" ? null : localizedStringList(language).GetValueOrDefault(key)) ?? LanguageTables.GetEnglishFallback(key);

    /// <summary>
    /// Returns all texts of a language, both by their IDs and by their English wording. For an unsupported language, the texts
    /// are in English.
    /// </summary>
    public static IReadOnlyDictionary<string, string> localizedStringList(string language) => LanguageTables.Get(GetSupportedLanguage(language));

    /// <summary>
    /// Returns whether a saved text is the one with this key and these values, no matter in which language it was saved.
    /// </summary>
    public static bool IsInAnyLanguage(string? text, string key, params string?[] values) =>
        text == key || text != null && LanguageTables.InAllLanguages(key).Exists(template => Fill(template, values) == KoreanParticles.Resolve(text));

    static string GetSupportedLanguage(string language) => Find(language) is { HasTexts: true } ? language : "English";

    static Language? Find(string name) => Array.Find(languages, language => language.Name == name);

    static string Translate(string key, string language)
    {
        var english = LanguageTables.English(key);
        if (language == "English") return english;
        if (language == PseudoLocalization.Language) return PseudoLocalization.Of(english);
        if (localizedStringList(language).TryGetValue(key, out var text)
            || QVLimitedTimeEvent.GetLocalizationDictionary().TryGetValue(key, out text)) return text;
        Log.Debug($"Failed to find string #{cachedLocalizations.Count}: {key}");
        return english;
    }
}
