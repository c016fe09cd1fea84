namespace Verdanova.World;

/// <summary>
/// The texts of all languages. They can be found by their IDs or by their English wording, which old saves contain. For example,
/// Tables/Research/English.txt contains the texts about research, and German.txt in the same folder contains their German
/// translations, which may be incomplete. Each language is loaded when it is first needed.
/// </summary>
public static class LanguageTables
{
    sealed record Former(string FormerWording, string Id, string? Listed = null);

    static readonly Dictionary<string, Former> formerWordings = Table.Read<string, Former>("FormerWordings.txt");
    static readonly Dictionary<string, string> english = Read("English", []);
    static readonly Dictionary<string, IReadOnlyDictionary<string, string>> tables = [];
    static readonly Dictionary<string, List<string>> everywhere = [];

    /// <summary>Returns the English text for a key. A key that isn't in the tables is returned unchanged.</summary>
    public static string English(string key) => english.GetValueOrDefault(key, key);

    /// <summary>
    /// Returns the text to use if a language has no translation. If the key is a former English wording, that is the key itself.
    /// Otherwise, it is the English text.
    /// </summary>
    public static string GetEnglishFallback(string key) => formerWordings.ContainsKey(key) ? key : English(key);

    public static bool Has(string id) => english.ContainsKey(id);

    /// <summary>
    /// Returns the English text for an ID that is composed at run time. Throws an exception if there is no such text.
    /// </summary>
    public static string Wording(string id) => english[id];

    /// <summary>
    /// Returns the keys of all texts in a language. English texts are always loaded. Those of other languages are loaded if
    /// necessary.
    /// </summary>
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

    /// <summary>Returns a text in all languages, without loading the other texts of these languages.</summary>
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

    /// <summary>
    /// Replaces a product in braces at the start of a text with the name that the product has in the store. Returns null if the
    /// store doesn't have the product.
    /// </summary>
    static string? NamedByStore(string text)
    {
        if (text[0] != '{') return text;
        var end = text.IndexOf('}');
        return StoreContent.Field(text[1..end], "des_cn") is { } name ? name + text[(end + 1)..] : null;
    }
}
