using System.Globalization;

namespace Verdanova.World;

// Where a value meets its neighbours they may melt: "auf Mond" is "auf dem Mond", "de Aurora" is "d'Aurora", "a Iron Age" is "an Iron Age".
public static partial class QVLocalization
{
    /// <summary>What texts say around a name, and what is said instead of all three.</summary>
    sealed record Contraction(string Before, string After, string Said);

    const string WithinSentence = ", within a sentence";

    // Of the names that the shown language changes: how each stands in a sentence, and what becomes of the words beside it.
    static readonly Dictionary<string, string> namesInSentence = [];
    static readonly Dictionary<string, Contraction[]> contractions = [];

    /// <summary>
    /// A world's name for a sentence: "the Moon". Its text in the tables is that, and then what becomes of the words beside the bare
    /// name: "der Mond | auf Mond = auf dem Mond". Where names have no cases, most worlds need none.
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
        // On the Earth they stand where texts expect a city, and most have the same words beside them.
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

    /// <summary>Two texts in a line. A wide bracket or colon has its blank within itself.</summary>
    public static string Beside(string first, string second) => $"{first}{(first is [.., '）' or '：'] || second is ['（', ..] ? "" : " ")}{second}";

    /// <summary>Adds a value to what is filled.</summary>
    /// <returns>How much of the rest of the text has been said with it.</returns>
    static int Join(string value, ReadOnlySpan<char> rest)
    {
        if (contractions.TryGetValue(value, out var own)) return JoinName(value, own, rest);
        if (value is ['+' or '-', ..] && filled.Length > 0 && filled[^1] == '%') // where a percentage begins with its mark, the sign still comes first
        {
            filled.Insert(filled.Length - 1, value[0]);
            value = value[1..];
        }
        foreach (var (word, said, vowels) in known?.BeforeVowels ?? [])
            if (EndsWith(word, blanks: 1) && BeginsWithOneOf(vowels, value))
            {
                filled.Length -= word.Length; // its first letter stays: it may be a capital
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

    /// <summary>Numerals and abbreviations are read by their letters.</summary>
    static bool BeginsWithOneOf(string vowels, string value) => value.Length > 1 && char.IsLower(value[1])
        && CultureInfo.InvariantCulture.CompareInfo.IndexOf(vowels, value[..1], CompareOptions.IgnoreCase | CompareOptions.IgnoreNonSpace) >= 0;

    /// <summary>Whether these are the last words so far, also at the beginning of a sentence.</summary>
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
