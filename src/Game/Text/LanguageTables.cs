namespace Verdanova.Game;

/// <summary>
/// The texts of each language by their English wording. English.txt lists them all; a long one stands behind a short id, and the
/// files of the other languages have a line for each id that they translate. A file is read once, when its language is asked for.
/// Where two people have added the same text the first line counts.
/// </summary>
static class LanguageTables
{
    static readonly Dictionary<string, IReadOnlyDictionary<string, string>> tables = [];
    static readonly Dictionary<string, string> wordings =
        Table.Cells("English.txt").DistinctBy(row => row[0]).ToDictionary(row => row[0], row => row[Math.Min(1, row.Length - 1)]);

    /// <summary>The English text behind an id.</summary>
    public static string Wording(string id) => wordings[id];

    public static IReadOnlyDictionary<string, string> Get(string language)
    {
        if (!tables.TryGetValue(language, out var table)) tables[language] = table = Read(language);
        return table;
    }

    static IReadOnlyDictionary<string, string> Read(string language)
    {
        Log.Debug($"Pulling Master String List ({language}) =========================");
        var texts = new Dictionary<string, string>(wordings.Count);
        foreach (var row in Table.Cells($"{language}.txt"))
            if (NamedByStore(row[^1]) is { } text) texts.TryAdd(wordings[row[0]], text);
        return texts.AsReadOnly();
    }

    /// <summary>A product in braces stands for its name in the store; there is no text while the store doesn't have it.</summary>
    static string? NamedByStore(string text)
    {
        if (text[0] != '{') return text;
        var end = text.IndexOf('}');
        return StoreContent.Field(text[1..end], "des_cn") is { } name ? name + text[(end + 1)..] : null;
    }
}
