using System.Globalization;

namespace Verdanova.World;

/// <summary>
/// Provides texts in the player's language. The key of a text is its ID in the language tables. A short English text is its own
/// ID, and a long one has a short name as its ID.
/// </summary>
public static partial class QVLocalization
{
    /// <param name="Name">The name in the settings.</param>
    /// <param name="OwnName">The name in the language itself.</param>
    /// <param name="KeepsCapitals">
    /// Whether texts keep their capital letter when other words come before them, as German nouns and English titles do.
    /// </param>
    sealed record Language(string Name, string OwnName, string Culture, bool IsLatinBased = true, bool HasTexts = true,
        string ListSeparator = ", ", bool KeepsCapitals = false, params WordBeforeVowel[] WordsBeforeVowels);

    /// <summary>A word that changes before a vowel. If the new form ends with an apostrophe, no space follows it.</summary>
    sealed record WordBeforeVowel(string Word, string FormBeforeVowel, string Vowels = "aeiou");

    /// <param name="Template">The text with its placeholders.</param>
    /// <param name="WithoutValues">The text to show if there are no values for the placeholders.</param>
    readonly record struct CachedText(string Template, string WithoutValues);

    static readonly Language[] languages =
    [
        new("English", "English", "en-US", KeepsCapitals: true, WordsBeforeVowels: new WordBeforeVowel("a", "an")),
        new("Japanese", "日本語", "ja-JP", IsLatinBased: false, ListSeparator: "、"),
        new("ChineseSimplified", "简体中文", "zh-CN", IsLatinBased: false, ListSeparator: "、"),
        new("Korean", "한국어", "ko-KR", IsLatinBased: false),
        new("German", "Deutsch", "de-DE", KeepsCapitals: true),
        new("French", "Français", "fr-FR", WordsBeforeVowels: [new("de", "d'"), new("que", "qu'")]),
        new("Italian", "Italiano", "it-IT", WordsBeforeVowels: new WordBeforeVowel("a", "ad", "a")),
        new("Russian", "Русский", "ru-RU", IsLatinBased: false),
        new("Spanish", "Español", "es-CR"), // formats 10 000 like our translations; es-ES would use 10.000
        new("Portuguese", "Português", "pt-BR"),
        new("ChineseTraditional", "繁體中文", "zh-TW", IsLatinBased: false, ListSeparator: "、"),
        new("Turkish", "Türkçe", "tr-TR", KeepsCapitals: true),
        new("Chinese", "", "zh-CN", IsLatinBased: false, HasTexts: false), // from devices that didn't specify the script
    ];

    /// <summary>Texts in the current language by their keys.</summary>
    static readonly Dictionary<string, CachedText> cachedLocalizations = [];

    /// <summary>
    /// The current language. Null if it isn't one of the <see cref="languages"/>, as for <see cref="PseudoLocalization"/>.
    /// </summary>
    static Language? knownLanguage;

    /// <summary>The language whose rules apply: the current one or, if that isn't known, English.</summary>
    static Language KnownLanguageOrEnglish => knownLanguage ?? languages[0];

    public static IReadOnlyList<string> SupportedLanguages { get; } = [.. languages.Select(language => language.Name)];

    /// <summary>The languages that the player can choose, in alphabetical order.</summary>
    public static IEnumerable<(string Name, string OwnName)> SelectableLanguages => languages
        .Where(static language => language.HasTexts)
        .OrderBy(static language => language.Name, StringComparer.Ordinal)
        .Select(static language => (language.Name, language.OwnName));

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

            knownLanguage = FindLanguage(value);
            Culture = CultureInfo.GetCultureInfo(KnownLanguageOrEnglish.Culture);
            Fonts.Language = Engine.Culture.LanguageOf(Culture.Name);
            LoadNamesInSentence(value);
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

    /// <summary>
    /// Returns the name of the current language. The first call loads it from the settings. If they don't contain a language yet,
    /// that of the device is saved there.
    /// </summary>
    public static string CurrentLanguage()
    {
        if (currentLanguage != "") return currentLanguage;

        var language = QVArchiver.Load(QVConstants.QVLanguageSelectionUDKey);
        if (string.IsNullOrEmpty(language))
        {
            language = SystemLanguage();
            QVArchiver.Save(language, QVConstants.QVLanguageSelectionUDKey);
        }
        currentLanguage = language;
        return language;
    }

    /// <summary>
    /// Returns whether the current language uses the Latin alphabet. Other languages need different fonts and layouts.
    /// </summary>
    public static bool CurrentLanguageIsLatinBased()
    {
        CurrentLanguage();
        return KnownLanguageOrEnglish.IsLatinBased;
    }

    /// <summary>The separator between the items of a list, such as a comma and a space.</summary>
    public static string ListSeparator
    {
        get
        {
            CurrentLanguage();
            return KnownLanguageOrEnglish.ListSeparator;
        }
    }

    /// <summary>
    /// Joins texts with a delimiter. If the delimiter is <see cref="ListSeparator"/>, <see cref="ToMidSentence"/> is applied to
    /// all texts except the first.
    /// </summary>
    public static string Join(string delimiter, IEnumerable<string> texts)
    {
        if (delimiter != ListSeparator) return string.Join(delimiter, texts);

        var textsInSentence = texts.Select(static (text, index) => index == 0 ? text : ToMidSentence(text));
        return string.Join(delimiter, textsInSentence);
    }

    /// <summary>Returns a text for use after other words. In most languages, its first letter becomes lowercase.</summary>
    public static string ToMidSentence(string text)
    {
        CurrentLanguage();
        if (text == "" || KnownLanguageOrEnglish.KeepsCapitals) return text;
        return char.ToLower(text[0], Culture) + text[1..];
    }

    /// <summary>
    /// The separator between words: a space, or nothing in languages that don't put a space after a comma, either.
    /// </summary>
    public static string WordSeparator => ListSeparator.EndsWith(' ') ? " " : "";

    /// <summary>Returns the language of the device, or English if the game doesn't support that language.</summary>
    public static string SystemLanguage()
    {
        var deviceLanguage = Array.Find(languages,
            static language => Engine.Culture.LanguageOf(language.Culture) == Device.Language);
        if (deviceLanguage != null) return deviceLanguage.Name;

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
            text = new(template, WithoutValues: Fill(template, []));
            cachedLocalizations[key] = text;
        }
        return values.IsEmpty ? text.WithoutValues : Fill(text.Template, values);
    }

    /// <summary>
    /// Returns a text in the given language, including its placeholders. If there is no translation, the text is in English.
    /// </summary>
    public static string stringForKeyAndLanguage(string key, string language)
    {
        var isEnglish = language is "English" or "";
        var translation = isEnglish ? null : localizedStringList(language).GetValueOrDefault(key);
        return translation ?? LanguageTables.GetEnglishFallback(key);
    }

    /// <summary>
    /// Returns all texts of a language, both by their IDs and by their English wording. For an unsupported language, the texts
    /// are in English.
    /// </summary>
    public static IReadOnlyDictionary<string, string> localizedStringList(string language) =>
        LanguageTables.GetTexts(GetSupportedLanguage(language));

    /// <summary>
    /// Returns whether a saved text is the one with this key and these values, no matter in which language it was saved.
    /// </summary>
    public static bool IsInAnyLanguage(string? text, string key, params string?[] values)
    {
        if (text == key) return true;
        if (text == null) return false;

        var translations = LanguageTables.GetInAllLanguages(key);
        return translations.Exists(template => Fill(template, values) == KoreanParticles.Resolve(text));
    }

    /// <summary>Returns the given language if there are texts in it, and English otherwise.</summary>
    static string GetSupportedLanguage(string language) => FindLanguage(language) is { HasTexts: true } ? language : "English";

    static Language? FindLanguage(string name) => Array.Find(languages, language => language.Name == name);

    static string Translate(string key, string language)
    {
        var englishText = LanguageTables.GetEnglish(key);
        if (language == "English") return englishText;
        if (language == PseudoLocalization.Language) return PseudoLocalization.Lengthen(englishText);
        if (localizedStringList(language).TryGetValue(key, out var text)) return text;
        if (QVLimitedTimeEvent.GetLocalizationDictionary().TryGetValue(key, out text)) return text;

        Log.Debug($"Failed to find string #{cachedLocalizations.Count}: {key}");
        return englishText;
    }
}
