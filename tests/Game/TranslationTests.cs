using System.Collections;
using System.Text.RegularExpressions;
using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

/// <summary>What a text must keep in every language, and which texts have no line yet.</summary>
public partial class TranslationTests(Notes notes) : GameTest, IClassFixture<Notes>
{
    // Fields of tables that are no texts, or are only looked up together with others.
    static readonly string[] untranslated =
        ["Faction.Details", "Faction.Victory", "Faction.Background", "Gift.", "NamedText.", "Place.", "Product.", "Row."];

    // What no text in this language has, unless it is the English one.
    static readonly Dictionary<string, string> wrongMarks = new()
    {
        ["ChineseTraditional"] = @"\p{IsCJKUnifiedIdeographs}[,!?;:]",
        ["French"] = @"[^\s?!][!?:»]|«\S|[""“”;…]",
        ["German"] = @" [!?:;]|[«»]",
        ["Italian"] = @" [!:;?]|[«»“”…]",
        ["Japanese"] = @"[\p{IsHiragana}\p{IsKatakana}\p{IsCJKUnifiedIdeographs}][,!?;]",
        ["Korean"] = "[，。！？：「」“”…]",
        ["Portuguese"] = " [!:;]|[«»…]",
        ["Russian"] = @"[""“”]|\d %",
        ["Spanish"] = @"^[^¿]*\?|^[^¡]*!|[«»“”…]",
        ["Turkish"] = @" [!?:;]|[«»]",
    };

    // In capitals only in English.
    static readonly string[] calmer = ["FYI", "FREE", "SELECT ATTRIBUTE %d"];

    public static TheoryData<string> Languages => [.. QVLocalization.SupportedLanguages];

    [Theory, MemberData(nameof(Languages))]
    public void Translations_keep_what_the_game_needs(string language)
    {
        var faults =
            from text in QVLocalization.localizedStringList(language)
            from fault in Faults(language, text.Key, text.Value)
            select $"{fault}:\n{text.Value}\n{text.Key}\n";
        Assert.True(!faults.Any(), string.Join('\n', faults));
    }

    [Fact]
    public void New_texts_are_reported()
    {
        var known = QVLocalization.localizedStringList("English");
        List<string> texts = [.. TextsInCode.All().Concat(TextsInTables()).Concat(ComposedTexts()).Distinct()
            .Where(text => !known.ContainsKey(text)).Select(text => text.Replace("\n", @"\n")).Order(StringComparer.OrdinalIgnoreCase)];
        if (texts.Count > 0) notes.Write($"Texts without a line in English.txt: {texts.Count}", texts);
    }

    static IEnumerable<string> Faults(string language, string english, string text)
    {
        if (!Places(english).SequenceEqual(Places(text))) yield return "Other placeholders";
        foreach (var mark in new[] { "%%", "@time", "&value", "<color", "</color>" })
            if (Regex.Count(english, mark) != Regex.Count(text, mark)) yield return $"More or fewer {mark}";
        if (!text.StartsWith(Start().Match(english).Value) || !text.EndsWith(End().Match(english).Value)) yield return "No room to its neighbours";
        if (text == english) yield break;
        if (wrongMarks.TryGetValue(language, out var marks) && Regex.IsMatch(Tag().Replace(text, ""), marks)) yield return "A wrong mark";
        if (Letters(english) is { Length: > 1 } letters && IsInCapitals(letters) && !IsInCapitals(Letters(text)) && !calmer.Contains(english))
            yield return "Not in capitals";
    }

    static IEnumerable<string> TextsInTables() =>
        from source in TextsInCode.Tables()
        let table = source.Read()
        from object row in table is IDictionary byKey ? byKey.Values : table
        from field in row.GetType().GetProperties()
        where field.Name != "Id" && !untranslated.Any($"{row.GetType().Name}.{field.Name}".StartsWith)
        select field.GetValue(row) as string into text
        where text != null
        select text;

    /// <summary>Looked up in a language without texts of its own, which says what it doesn't find.</summary>
    static List<string> ComposedTexts()
    {
        List<string> texts = [];
        void Listen(LogLevel level, string line)
        {
            if (line.StartsWith("Failed to find string #")) texts.Add(line[(line.IndexOf(": ") + 2)..]);
        }

        QVLocalization.currentLanguage = "Chinese";
        Log.Written += Listen;
        foreach (var faction in Enum.GetValues<QVFaction>())
            foreach (var world in new[] { "Mars", "Huanca" }) QVGame.factionDescriptions(faction, world);
        Log.Written -= Listen;
        return texts;
    }

    /// <summary>The kinds of the values in their order: a text may number them.</summary>
    static IEnumerable<string> Places(string text) => Place().Matches(text).Where(place => place.Value != "%%")
        .Select((place, i) => (Number: place.Groups[1].Success ? int.Parse(place.Groups[1].Value) : i + 1, Kind: place.Groups[2].Value))
        .OrderBy(place => place.Number).Select(place => $"{place.Number}{place.Kind}");

    static string Letters(string text) => string.Concat(NotWords().Replace(text, "").Where(char.IsLetter));

    static bool IsInCapitals(string letters) => letters == letters.ToUpperInvariant();

    [GeneratedRegex(@"%%|%(?:(\d)\$)?(@|d|f|\.0f|\.1f|\.2f|lu)")]
    private static partial Regex Place();

    [GeneratedRegex(@"^\s*")]
    private static partial Regex Start();

    [GeneratedRegex(@"\s*$")]
    private static partial Regex End();

    [GeneratedRegex("<[^>]*>")]
    private static partial Regex Tag();

    [GeneratedRegex(@"%(\d\$)?(\.\df|lu|d|@)|<[^>]*>|@time|\b(mK|мК|Pa|Па|ppm|ч/млн|cm|Mt|c|kg|pop/min|pop/dk)\b")]
    private static partial Regex NotWords();
}
