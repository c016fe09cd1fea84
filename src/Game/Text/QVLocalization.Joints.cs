using System.Globalization;

namespace Verdanova.Game;

// Where a value meets its neighbours they may melt: "auf Mond" is "auf dem Mond", "de Aurora" is "d'Aurora", "a Iron Age" is "an Iron Age".
public static partial class QVLocalization
{
    /// <summary>What texts say around a name, and what is said instead of all three.</summary>
    sealed record Joint(string Before, string After, string Said);

    // Of the names that NameWithin has given, in the shown language.
    static readonly Dictionary<string, Joint[]> joints = [];

    /// <summary>
    /// A world's name for a sentence: "the Moon". Its text in the tables is that, and then what becomes of the words beside the bare
    /// name: "der Mond | auf Mond = auf dem Mond". Where names have no cases, most worlds need none.
    /// </summary>
    public static string NameWithin(string world)
    {
        var (id, bare) = ($"{world}, within a sentence", stringForKey(world));
        if (!localizedStringList(CurrentLanguage()).ContainsKey(id)) return Label.Escape(bare);
        var forms = stringForKey(id).Split(" | ");
        if (!joints.ContainsKey(forms[0]))
            joints[forms[0]] = [.. forms.Skip(1).Select(Read).OrderByDescending(static joint => joint.Before.Length + joint.After.Length)];
        return forms[0];

        Joint Read(string form)
        {
            var words = form.Split(" = ");
            var name = words[0].LastIndexOf(bare, StringComparison.Ordinal);
            return new(words[0][..name], words[0][(name + bare.Length)..], words[1]);
        }
    }

    // What stands before the name of a region, how that begins, and what is said instead of both.
    static (string Before, string Name, string Said)[]? regions;

    /// <summary>On the Earth regions stand where texts expect cities: "à Moyen-Orient" is "au Moyen-Orient".</summary>
    static bool JoinRegion(string value)
    {
        regions ??= [.. localizedStringList(CurrentLanguage()).GetValueOrDefault("Regions, within a sentence", "").Split(" | ").Select(static form => form.Split(" = ")).Where(static words => words.Length > 1)
            .Select(static words => (words[0][..(words[0].IndexOf(' ') + 1)], words[0][(words[0].IndexOf(' ') + 1)..], words[1]))];
        foreach (var (before, name, said) in regions)
            if (value.StartsWith(name, StringComparison.Ordinal) && EndsWith(before))
            {
                filled.Length -= before.Length;
                filled.Append(BeginsSentence() ? said.capitalizedString() : said).Append(value.AsSpan(name.Length));
                return true;
            }
        return false;
    }

    /// <summary>Two texts in a line. A wide bracket or colon has its blank within itself.</summary>
    public static string Beside(string first, string second) => $"{first}{(first is [.., '）' or '：'] || second is ['（', ..] ? "" : " ")}{second}";

    /// <summary>Adds a value to what is filled.</summary>
    /// <returns>How much of the rest of the text has been said with it.</returns>
    static int Join(string value, ReadOnlySpan<char> rest)
    {
        if (joints.TryGetValue(value, out var own)) return JoinName(value, own, rest);
        if (JoinRegion(value)) return 0;
        foreach (var (word, said, vowels) in known?.BeforeVowels ?? [])
            if (EndsWith(word, blanks: 1) && BeginsWithOneOf(vowels, value))
            {
                filled.Length -= word.Length; // its first letter stays: it may be a capital
                filled.Append(said.AsSpan(1)).Append(said[^1] == '\'' ? "" : " ");
            }
        filled.Append(value);
        return 0;
    }

    static int JoinName(string name, Joint[] own, ReadOnlySpan<char> rest)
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
