namespace Verdanova.World;

/// <summary>
/// The texts of each language by their ids, and by the English wording, as old saves know them. Tables/Research/English.txt has what is said about
/// research, German.txt beside it the same in German, as far as it is there. A language is read once, when it is asked for.
/// </summary>
public static class LanguageTables
{
    sealed record Former(string FormerWording, string Id, string? Listed = null);

    static readonly Dictionary<string, Former> formerWordings = Table.Read<string, Former>("FormerWordings.txt");
    static readonly Dictionary<string, string> english = Read("English", []);
    static readonly Dictionary<string, IReadOnlyDictionary<string, string>> tables = [];
    static readonly Dictionary<string, List<string>> everywhere = [];

    /// <summary>What no table has is shown as it is.</summary>
    public static string English(string key) => english.GetValueOrDefault(key, key);

    /// <summary>Whoever asks for a former wording gets it back.</summary>
    public static string GetEnglishFallback(string key) => formerWordings.ContainsKey(key) ? key : English(key);

    public static bool Has(string id) => english.ContainsKey(id);

    /// <summary>The English text behind an id that is put together, and must be there.</summary>
    public static string Wording(string id) => english[id];

    /// <summary>What a language has texts for. English is there from the start.</summary>
    public static IEnumerable<string> Ids(string language) => language == "English" ? english.Keys : Get(language).Keys;

    public static IReadOnlyDictionary<string, string> Get(string language)
    {
        if (tables.TryGetValue(language, out var table)) return table;
        Log.Debug($"Pulling Master String List ({language}) =========================");
        var texts = Read(language, english);
        if (language == "English")
            foreach (var (wording, _, listed) in formerWordings.Values) texts[wording] = listed ?? wording;
        return tables[language] = texts.AsReadOnly();
    }

    /// <summary>One text as each of them has it, without reading all that they say.</summary>
    public static List<string> InAllLanguages(string key)
    {
        if (everywhere.TryGetValue(key, out var texts)) return texts;
        var id = formerWordings.TryGetValue(key, out var former) ? former.Id : key;
        texts = [English(key)];
        if (Has(id))
        {
            var subject = Files("English").First(file => Row(file) != null).Split('/')[0];
            foreach (var language in QVLocalization.SupportedLanguages)
                if (Files(language, subject).Select(Row).FirstOrDefault() is [_, var text]) texts.Add(text);
        }
        return everywhere[key] = texts;

        string[]? Row(string file) => Table.Cells(file).FirstOrDefault(row => row[0] == id);
    }

    static IEnumerable<string> Files(string language, string subject = "") => Table.Files($"{subject}/{language}.txt");

    static Dictionary<string, string> Read(string language, Dictionary<string, string> english)
    {
        var texts = new Dictionary<string, string>(3000);
        foreach (var file in Files(language))
            foreach (var row in Table.Cells(file))
            {
                var wording = english.GetValueOrDefault(row[0], row[0]);
                if (NamedByStore(row.Length > 1 ? row[1] : wording) is not { } text) continue;
                texts[row[0]] = text;
                if (!english.ContainsKey(wording)) texts.TryAdd(wording, text);
            }
        foreach (var (wording, id, _) in formerWordings.Values)
            if (texts.TryGetValue(id, out var text)) texts.TryAdd(wording, text);
        return texts;
    }

    /// <summary>A product in braces stands for its name in the store; there is no text while the store doesn't have it.</summary>
    static string? NamedByStore(string text)
    {
        if (text[0] != '{') return text;
        var end = text.IndexOf('}');
        return StoreContent.Field(text[1..end], "des_cn") is { } name ? name + text[(end + 1)..] : null;
    }
}
