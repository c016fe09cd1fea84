using System.Collections;
using System.Text.RegularExpressions;

namespace Verdanova.Tests;

/// <summary>
/// Tests that every text is in the tables exactly once, and that translations keep its placeholders, markup, and spaces.
/// </summary>
public partial class TranslationTests(TestNotes notes) : GameTest, IClassFixture<TestNotes>
{
    /// <summary>A row in the text tables of a language.</summary>
    sealed record Line(string Id, string Text = "");

    /// <summary>The maximum length of an id. Longer texts get a short id, so that the code doesn't have to repeat them.</summary>
    const int MaxIdLength = 62;

    // Fields of data tables without texts for the player. An entry covers all fields that begin with it.
    static readonly string[] untranslated =
    [
        "Entry.Reward", "Entry.SecondReward", "Gene.Icon", "Gift.", "Place.", "Product.", "RewordedText.", "Row.",
        "SocialPage.Address", "SocialPage.Icon", "SocialPage.Page", "SocialPage.Taken", "SocialPage.Variable",
    ];

    // Patterns of punctuation and spacing that are wrong in a language. Texts that are the same as in English aren't checked.
    static readonly Dictionary<string, string> wrongPunctuation = new()
    {
        ["ChineseTraditional"] = @"\p{IsCJKUnifiedIdeographs}[,!?;:]",
        ["French"] = @"[^\s?!][!?:»]|«\S|[""“”;…]",
        ["German"] = @" [!?:;](?!\?)|[«»]",
        ["Italian"] = @" [!:;?](?!\?)|[«»“”…]",
        ["Japanese"] = @"[\p{IsHiragana}\p{IsKatakana}\p{IsCJKUnifiedIdeographs}][,!?;]",
        ["Korean"] = "[，。！？：「」“”…]",
        ["Portuguese"] = " [!:;]|[«»…]",
        ["Russian"] = @"[""“”]|\d %",
        ["Spanish"] = @"^[^¿]*(?<!\?)\?(?!\?)|^[^¡]*!|[«»“”…]",
        ["Turkish"] = @" [!?:;](?!\?)|[«»]|[\d@df]%%(?!%)|\d%(?![\d%])",
    };

    // Texts that are in capitals in English, but don't have to be in other languages.
    static readonly string[] notInCapitals = ["%@ BC", "AIO", "FYI", "FREE", "GNER", "LAK", "SELECT ATTRIBUTE %d"];

    public static TheoryData<string> Languages => [.. QVLocalization.SupportedLanguages];

    [Theory, MemberData(nameof(Languages))]
    public void Translations_keep_placeholders_markup_and_spaces(string language)
    {
        var faults =
            from text in QVLocalization.localizedStringList(language)
            where !text.Value.Contains(" = ") // skips the forms of a name within a sentence
            from fault in FindFaults(language, LanguageTables.GetEnglishFallback(text.Key), text.Value)
            select $"{fault}:\n{text.Value}\n{text.Key}\n";
        Assert.True(!faults.Any(), string.Join('\n', faults));
    }

    [Fact]
    public void Each_text_used_by_the_game_is_in_a_table()
    {
        var ids = ReadIds("English").Select(line => line.Id).ToHashSet();
        var missing = TextsInCode.FindAll().Concat(TextsInTables())
            .Where(use => !ids.Contains(use.Text) && !ids.Contains($"Story: {use.Text}")).Distinct()
            .Select(use => $"{use.Place} asks for '{use.Text.Replace("\n", @"\n")}'.");
        Assert.True(!missing.Any(), string.Join('\n', missing));
    }

    [Fact]
    public void Each_text_is_in_the_tables_once_and_in_English()
    {
        var english = ReadIds("English").Select(line => line.Id).ToHashSet();
        var known = QVLocalization.localizedStringList("English"); // includes former wordings
        List<string> missing = [],
            faults = [.. english.Where(id => id.Length > MaxIdLength).Select(id => $"'{id}' needs a short id.")];
        foreach (var language in QVLocalization.SupportedLanguages)
        {
            var lines = ReadIds(language).ToLookup(line => line.Id, line => line.File);
            faults.AddRange(lines.Where(line => line.Count() > 1)
                .Select(line => $"{string.Join(" and ", line)} have '{line.Key}'."));
            faults.AddRange(lines.Where(line => !known.ContainsKey(line.Key) && !IsWithinSentence(line.Key))
                .Select(line => $"{line.First()} has '{line.Key}', and English doesn't."));
            faults.AddRange(QVLocalization.localizedStringList(language)
                .Where(text => text.Key != text.Value && english.Contains(text.Value) && IsPhrase(text.Value))
                .Select(text => $"'{text.Value}' is {language}, and not English."));
            if (lines.Count > 0)
                missing.AddRange(english.Where(id => !lines.Contains(id) && !IsWithinSentence(id))
                    .Select(id => $"{language}: {id.Replace("\n", @"\n")}"));
        }
        Assert.True(faults.Count == 0, string.Join('\n', faults));

        if (missing.Count > 0)
            notes.Write($"Texts that are English in other languages: {missing.Count}", missing);
    }

    /// <summary>
    /// Returns whether a text can only belong to one language. Single words, texts with placeholders, and the names of cities in
    /// other scripts can be the same in two languages.
    /// </summary>
    static bool IsPhrase(string text) => text.Contains(' ') && !text.Contains('%') && char.IsAscii(text[0]);

    /// <summary>
    /// Returns whether an id stands for the forms of a name within a sentence. Languages only list the names that they change.
    /// </summary>
    static bool IsWithinSentence(string id) => id.EndsWith(", within a sentence");

    static IEnumerable<(string File, string Id)> ReadIds(string language) =>
        from file in Table.FindFiles($"/{language}.txt")
        from id in Table.Read<string, Line>(file, new StreamReader(typeof(Table).Assembly.GetManifestResourceStream(file)!)).Keys
        select (file, id);

    static IEnumerable<string> FindFaults(string language, string english, string text)
    {
        if (!GetPlaceholders(english).SequenceEqual(GetPlaceholders(text)))
            yield return "Other placeholders";
        foreach (var mark in new[] { "%%", "@time", "&value", "<color", "</color>" })
        {
            if (Regex.Count(english, mark) != Regex.Count(text, mark))
                yield return $"More or fewer {mark}";
        }
        if (!WideCharacterRegex().IsMatch(text[..1]) && !text.StartsWith(LeadingSpaceRegex().Match(english).Value)
            || !WideCharacterRegex().IsMatch(text[^1..]) && !text.EndsWith('-')
                && !text.EndsWith(TrailingSpaceRegex().Match(english).Value))
            yield return "No room to its neighbours";
        if (text == english) yield break;

        if (wrongPunctuation.TryGetValue(language, out var marks) && Regex.IsMatch(TagRegex().Replace(text, ""), marks))
            yield return "A wrong mark";
        if (GetLetters(english) is { Length: > 1 } letters && IsInCapitals(letters) && !IsInCapitals(GetLetters(text))
            && !notInCapitals.Contains(english))
            yield return "Not in capitals";
    }

    static IEnumerable<(string Place, string Text)> TextsInTables() =>
        from source in TextsInCode.FindTables()
        let table = source.Read()
        from object row in table is IDictionary byKey ? byKey.Values : table
        from field in row.GetType().GetProperties()
        where field.Name != "Id" && !untranslated.Any($"{row.GetType().Name}.{field.Name}".StartsWith)
        let text = field.GetValue(row) as string
        where text != null
        select (source.File, text);

    /// <summary>
    /// Returns the number and type of each placeholder, sorted by number, because translations can number them to change their
    /// order.
    /// </summary>
    static IEnumerable<string> GetPlaceholders(string text) =>
        PlaceholderRegex().Matches(text).Where(place => place.Value != "%%")
        .Select((place, i) => (Number: place.Groups[1].Success ? int.Parse(place.Groups[1].Value) : i + 1,
            Kind: place.Groups[2].Value))
        .OrderBy(place => place.Number).Select(place => $"{place.Number}{place.Kind}");

    static string GetLetters(string text) => string.Concat(NotWordsRegex().Replace(text, "").Where(char.IsLetter));

    static bool IsInCapitals(string letters) => letters == letters.ToUpperInvariant();

    [GeneratedRegex(@"%%|%(?:(\d)\$)?(@|d|f|\.0f|\.1f|\.2f|lu)")]
    private static partial Regex PlaceholderRegex();

    /// <summary>Matches Chinese and Japanese characters, which need no spaces around them.</summary>
    [GeneratedRegex(@"[\u3000-\u9fff\uff00-\uff60]")]
    private static partial Regex WideCharacterRegex();

    [GeneratedRegex(@"^\s*")]
    private static partial Regex LeadingSpaceRegex();

    [GeneratedRegex(@"\s*$")]
    private static partial Regex TrailingSpaceRegex();

    [GeneratedRegex("<[^>]*>")]
    private static partial Regex TagRegex();

    [GeneratedRegex(@"%(\d\$)?(\.\df|lu|d|@)|<[^>]*>|@time|\b(mK|мК|Pa|Па|ppm|ч/млн|cm|см|Mt|Мт|c|kg|pop/min|pop/dak|pobl./min|чел./мин)\b")]
    private static partial Regex NotWordsRegex();
}
