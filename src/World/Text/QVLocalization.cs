using System.Globalization;

namespace Verdanova.World;

/// <summary>Texts in the player's language. They are asked for by their id: a short text is its own, a long one has a name in the tables.</summary>
public static partial class QVLocalization
{
    /// <param name="KeepsCapitals">Also within a line: of nouns, or of each word in a title.</param>
    sealed record Language(string Name, string OwnName, string Culture, bool IsLatinBased = true, bool HasTexts = true, string Comma = ", ",
        bool KeepsCapitals = false, params BeforeVowel[] BeforeVowels);

    /// <summary>A word that is said differently there. An apostrophe takes the place of the blank.</summary>
    sealed record BeforeVowel(string Word, string Said, string Vowels = "aeiou");

    // By the names under which they are stored, with what each calls itself. "Chinese" is what a device said that didn't tell which script.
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
        new("Spanish", "Español", "es-CR"), // writes 10 000 as our texts do; es-ES would write 10.000
        new("Portuguese", "Português", "pt-BR"),
        new("ChineseTraditional", "繁體中文", "zh-TW", IsLatinBased: false, Comma: "、"),
        new("Turkish", "Türkçe", "tr-TR", KeepsCapitals: true),
        new("Chinese", "", "zh-CN", IsLatinBased: false, HasTexts: false),
    ];

    // What has been asked for in this language: with its placeholders, and as it is shown when there is nothing to fill in.
    static readonly Dictionary<string, (string Template, string Shown)> cachedLocalizations = [];

    static Language? known;

    public static IReadOnlyList<string> SupportedLanguages { get; } = [.. languages.Select(language => language.Name)];

    /// <summary>What the player can choose from.</summary>
    public static IEnumerable<(string Name, string OwnName)> SelectableLanguages => languages.Where(static language => language.HasTexts)
        .OrderBy(static language => language.Name, StringComparer.Ordinal).Select(static language => (language.Name, language.OwnName));

    /// <summary>"" until it is first asked for. Whoever stores another one empties it.</summary>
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

    /// <summary>How the shown language writes numbers and dates.</summary>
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

    /// <summary>Others need fonts and room of their own.</summary>
    public static bool CurrentLanguageIsLatinBased()
    {
        CurrentLanguage();
        return known?.IsLatinBased ?? true;
    }

    /// <summary>What stands between the things in a list.</summary>
    public static string ListSeparator
    {
        get
        {
            CurrentLanguage();
            return (known ?? languages[0]).Comma;
        }
    }

    /// <summary>Texts one behind the other. Behind a comma they begin small.</summary>
    public static string Joined(string delimiter, IEnumerable<string> texts) =>
        string.Join(delimiter, delimiter == ListSeparator ? texts.Select(static (text, i) => i == 0 ? text : ToMidSentence(text)) : texts);

    /// <summary>A text that could begin a line, as it stands behind other words.</summary>
    public static string ToMidSentence(string text)
    {
        CurrentLanguage();
        return text == "" || (known ?? languages[0]).KeepsCapitals ? text : char.ToLower(text[0], Culture) + text[1..];
    }

    /// <summary>What stands between words: nothing where commas have no blank, either.</summary>
    public static string WordSeparator => ListSeparator.EndsWith(' ') ? " " : "";

    /// <summary>The device's language if the game speaks it.</summary>
    public static string SystemLanguage()
    {
        var spoken = Array.Find(languages, language => Engine.Culture.LanguageOf(language.Culture) == Device.Language);
        if (spoken != null) return spoken.Name;
        Log.Debug("Language not supported so setting default language to english");
        return "English";
    }

    /// <summary>The text with the values in the places of its placeholders.</summary>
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

    /// <summary>With its placeholders, and in English if that language has no such text.</summary>
    public static string stringForKeyAndLanguage(string key, string language) =>
        (language is "English" or "" ? null : localizedStringList(language).GetValueOrDefault(key)) ?? LanguageTables.GetEnglishFallback(key);

    /// <summary>All texts of a language by their ids and by their English wording; English ones if it has none.</summary>
    public static IReadOnlyDictionary<string, string> localizedStringList(string language) => LanguageTables.Get(GetSupportedLanguage(language));

    /// <summary>Whether a stored text is this one, in whatever language it was stored.</summary>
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
