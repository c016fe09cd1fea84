namespace Verdanova.World;

/// <summary>
/// The texts of all languages. They can be found by their IDs or by their English wording, which old saves contain. For example,
/// Tables/Research/English.txt contains the texts about research, and German.txt in the same folder contains their German
/// translations, which may be incomplete. Each language is loaded when it is first needed.
/// </summary>
public static class LanguageTables
{
    /// <summary>A text that used to have another English wording. Old saves can still contain that wording.</summary>
    /// <param name="Id">The current ID of the text.</param>
    /// <param name="Listed">The text in the list of all English texts. Null if that is the former wording.</param>
    sealed record RewordedText(string FormerWording, string Id, string? Listed = null);

    /// <summary>The texts with another wording than before, by their former wordings.</summary>
    static readonly Dictionary<string, RewordedText> rewordedTexts = Table.Read<string, RewordedText>("FormerWordings.txt");

    /// <summary>The English texts by their IDs. Must come after the reworded texts, which it uses.</summary>
    static readonly Dictionary<string, string> englishTexts = ReadTexts("English", englishTexts: []);

    /// <summary>All texts of the languages that have been loaded, by the name of the language.</summary>
    static readonly Dictionary<string, IReadOnlyDictionary<string, string>> loadedLanguages = [];

    /// <summary>A cache of single texts in all languages.</summary>
    static readonly Dictionary<string, List<string>> textsInAllLanguages = [];

    /// <summary>Returns whether there is an English text with this ID.</summary>
    public static bool Has(string id) => englishTexts.ContainsKey(id);

    /// <summary>Returns the English text for a key. A key that isn't in the tables is returned unchanged.</summary>
    public static string GetEnglish(string key) => englishTexts.GetValueOrDefault(key, key);

    /// <summary>
    /// Returns the text to use if a language has no translation. If the key is a former English wording, that is the key itself.
    /// Otherwise, it is the English text.
    /// </summary>
    public static string GetEnglishFallback(string key) => rewordedTexts.ContainsKey(key) ? key : GetEnglish(key);

    /// <summary>
    /// Returns the English text for an ID that is composed at run time. Throws an exception if there is no such text.
    /// </summary>
    public static string GetEnglishOrThrow(string id) => englishTexts[id];

    /// <summary>
    /// Returns the keys of all texts in a language. English texts are always loaded. Those of other languages are loaded if
    /// necessary.
    /// </summary>
    public static IEnumerable<string> GetIds(string language) =>
        language == "English" ? englishTexts.Keys : GetTexts(language).Keys;

    /// <summary>Returns all texts of a language, both by their IDs and by their English wording.</summary>
    public static IReadOnlyDictionary<string, string> GetTexts(string language)
    {
        if (loadedLanguages.TryGetValue(language, out var loadedTexts)) return loadedTexts;

        Log.Debug($"Pulling Master String List ({language}) =========================");
        var texts = ReadTexts(language, englishTexts);
        if (language == "English")
        {
            foreach (var text in rewordedTexts.Values)
                texts[text.FormerWording] = text.Listed ?? text.FormerWording;
        }
        loadedLanguages[language] = texts.AsReadOnly();
        return loadedLanguages[language];
    }

    /// <summary>
    /// Returns a text in all languages, and its former English wordings. Doesn't load the other texts of these languages.
    /// </summary>
    public static List<string> GetInAllLanguages(string key)
    {
        if (textsInAllLanguages.TryGetValue(key, out var knownTexts)) return knownTexts;

        var id = rewordedTexts.TryGetValue(key, out var rewordedText) ? rewordedText.Id : key;
        var formerWordings = rewordedTexts.Values.Where(text => text.Id == id).Select(static text => text.FormerWording);
        List<string> texts = [GetEnglish(key), .. formerWordings];
        if (Has(id))
            texts.AddRange(ReadTranslations(id));
        textsInAllLanguages[key] = texts;
        return texts;
    }

    /// <summary>Reads a single text in all languages that have a translation.</summary>
    static IEnumerable<string> ReadTranslations(string id)
    {
        var englishFile = FindFiles("English").First(file => FindRow(file, id) != null);
        var topic = englishFile.Split('/')[0];
        foreach (var language in QVLocalization.SupportedLanguages)
        {
            var translatedFile = FindFiles(language, topic).FirstOrDefault();
            var row = translatedFile == null ? null : FindRow(translatedFile, id);
            if (row is [_, var text])
                yield return text;
        }
    }

    /// <summary>Returns the row with this ID, or null if the file doesn't have one.</summary>
    static string[]? FindRow(string file, string id) => Table.Cells(file).FirstOrDefault(row => row[0] == id);

    /// <summary>Returns the files with the texts of a language.</summary>
    /// <param name="topic">The name of a folder, such as "Research". Empty for all folders.</param>
    static IEnumerable<string> FindFiles(string language, string topic = "") => Table.FindFiles($"{topic}/{language}.txt");

    /// <summary>Reads all texts of a language, and returns them both by their IDs and by their English wording.</summary>
    /// <param name="englishTexts">The English texts by their IDs. Empty while these texts themselves are being read.</param>
    static Dictionary<string, string> ReadTexts(string language, Dictionary<string, string> englishTexts)
    {
        var texts = new Dictionary<string, string>(capacity: 3000);
        foreach (var row in FindFiles(language).SelectMany(Table.Cells))
        {
            var id = row[0];
            var englishText = englishTexts.GetValueOrDefault(id, id);
            var text = InsertProductName(row.Length > 1 ? row[1] : englishText);
            if (text == null) continue;

            texts[id] = text;
            var isOtherId = englishTexts.ContainsKey(englishText);
            if (!isOtherId)
                texts.TryAdd(englishText, text);
        }

        foreach (var rewordedText in rewordedTexts.Values)
        {
            if (texts.TryGetValue(rewordedText.Id, out var text))
                texts.TryAdd(rewordedText.FormerWording, text);
        }
        return texts;
    }

    /// <summary>
    /// Replaces a product in braces at the start of a text with the name that the product has in the store. Returns null if the
    /// store doesn't have the product.
    /// </summary>
    static string? InsertProductName(string text)
    {
        if (text[0] != '{') return text;

        var end = text.IndexOf('}');
        var product = text[1..end];
        var name = StoreContent.Find(product)?.ChineseName;
        return name == null ? null : name + text[(end + 1)..];
    }
}
