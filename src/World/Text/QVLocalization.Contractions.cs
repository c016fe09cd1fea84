using System.Globalization;

namespace Verdanova.World;

// Adjusts the words around a value that is inserted into a text: "auf Mond" becomes "auf dem Mond", "de Aurora" becomes
// "d'Aurora", and "a Iron Age" becomes "an Iron Age".
public static partial class QVLocalization
{
    /// <summary>A text that replaces a name together with the words before and after it.</summary>
    sealed record Contraction(string Before, string After, string Said);

    const string WithinSentence = ", within a sentence";

    // For each name that changes in the current language, its form within a sentence.
    static readonly Dictionary<string, string> namesInSentence = [];

    // The contractions of these forms with the words around them.
    static readonly Dictionary<string, Contraction[]> contractions = [];

    /// <summary>
    /// Returns the name of a world as it is written within a sentence, such as "the Moon". The language tables contain this form,
    /// followed by contractions of the plain name with the words around it: "der Mond | auf Mond = auf dem Mond". In languages
    /// without cases, most worlds don't need such an entry.
    /// </summary>
    public static string NameInSentence(string world)
    {
        CurrentLanguage();
        return namesInSentence.GetValueOrDefault(world) ?? Label.Escape(stringForKey(world));
    }

    static void ReadNames(string language)
    {
        var names = LanguageTables.Ids(GetSupportedLanguage(language)).Where(static id => id.EndsWith(WithinSentence, StringComparison.Ordinal))
            .ToDictionary(static id => id.Replace(WithinSentence, ""), id => Translate(id, language));
        // On Earth, regions take the place of cities, and most of them share the same contractions.
        if (names.Remove("Regions", out var shared))
            foreach (var region in Table.Cells("EarthRegions.txt"))
                names.TryAdd(region[0], shared.Replace("%@", Translate(region[0], language)));
        foreach (var (name, text) in names)
        {
            var (bare, forms) = (Translate(name, language), text.Split(" | "));
            namesInSentence[name] = forms[0];
            contractions[forms[0]] = [.. forms.Skip(1).Select(form => Read(form, bare)).OrderByDescending(static joint => (joint.Before + joint.After).Length)];
        }

        static Contraction Read(string form, string bare)
        {
            var words = form.Split(" = ");
            var name = words[0].LastIndexOf(bare, StringComparison.Ordinal);
            return new(words[0][..name], words[0][(name + bare.Length)..], words[1]);
        }
    }

    /// <summary>
    /// Joins two texts with a space. There is no space next to a full-width parenthesis or colon, because these characters
    /// already include one.
    /// </summary>
    public static string Beside(string first, string second) => $"{first}{(first is [.., '）' or '：'] || second is ['（', ..] ? "" : " ")}{second}";

    /// <summary>Appends a value to the filled text, and adjusts the words around it.</summary>
    /// <returns>The number of characters at the start of <paramref name="rest"/> that the contraction replaces.</returns>
    static int Join(string value, ReadOnlySpan<char> rest)
    {
        if (contractions.TryGetValue(value, out var own)) return JoinName(value, own, rest);
        // In languages that write the percent sign first, a plus or minus still comes before it.
        if (value is ['+' or '-', ..] && filled.Length > 0 && filled[^1] == '%')
        {
            filled.Insert(filled.Length - 1, value[0]);
            value = value[1..];
        }
        foreach (var (word, said, vowels) in known?.BeforeVowels ?? [])
            if (EndsWith(word, blanks: 1) && BeginsWithOneOf(vowels, value))
            {
                filled.Length -= word.Length; // keeps the first letter, which may be a capital
                filled.Append(said.AsSpan(1)).Append(said[^1] == '\'' ? "" : " ");
            }
        filled.Append(value);
        return 0;
    }

    static int JoinName(string name, Contraction[] own, ReadOnlySpan<char> rest)
    {
        var after = 0;
        foreach (var joint in own)
        {
            if (!EndsWith(joint.Before) || !rest.StartsWith(joint.After)) continue;
            filled.Length -= joint.Before.Length;
            (name, after) = (joint.Said, joint.After.Length);
            break;
        }
        filled.Append(BeginsSentence() ? name.capitalizedString() : name);
        return after;
    }

    /// <summary>
    /// Returns whether a value is a word that starts with one of the vowels. Numerals and abbreviations don't count, because they
    /// are pronounced differently.
    /// </summary>
    static bool BeginsWithOneOf(string vowels, string value) => value.Length > 1 && char.IsLower(value[1])
        && CultureInfo.InvariantCulture.CompareInfo.IndexOf(vowels, value[..1], CompareOptions.IgnoreCase | CompareOptions.IgnoreNonSpace) >= 0;

    /// <summary>
    /// Returns whether the filled text ends with certain words, even if they start with a capital letter there.
    /// </summary>
    /// <param name="blanks">The number of spaces after the words.</param>
    static bool EndsWith(string words, int blanks = 0)
    {
        var start = filled.Length - blanks - words.Length;
        if (start < 0 || blanks > 0 && filled[^1] != ' ') return false;
        if (words != "" && start > 0 && char.IsLetter(words[0]) && char.IsLetter(filled[start - 1])) return false;
        for (var i = 0; i < words.Length; i++)
            if (filled[start + i] != words[i] && (i > 0 || char.ToLowerInvariant(filled[start]) != words[0])) return false;
        return true;
    }

    static bool BeginsSentence()
    {
        var last = filled.Length - 1;
        while (last >= 0 && filled[last] is ' ' or '\u00A0' or '¡' or '¿') last--;
        return last < 0 || filled[last] is '.' or '!' or '?' or '\n';
    }
}
