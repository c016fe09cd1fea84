using System.Globalization;
using System.Text;

namespace Verdanova.World;

// Adjusts the words around a value that is inserted into a text: "auf Mond" becomes "auf dem Mond", "de Aurora" becomes
// "d'Aurora", and "a Iron Age" becomes "an Iron Age".
public static partial class QVLocalization
{
    /// <summary>A text that replaces a name together with the words before and after it.</summary>
    sealed record Contraction(string WordsBefore, string WordsAfter, string Replacement);

    /// <summary>The end of the IDs of texts that contain a name as it is written within a sentence.</summary>
    const string InSentenceSuffix = ", within a sentence";

    /// <summary>For each name that changes in the current language, its form within a sentence.</summary>
    static readonly Dictionary<string, string> namesInSentence = [];

    /// <summary>The contractions of these forms with the words around them. The longest one comes first.</summary>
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

    /// <summary>
    /// Joins two texts with a space. There is no space next to a full-width parenthesis or colon, because these characters
    /// already include one.
    /// </summary>
    public static string JoinWithSpace(string first, string second)
    {
        var includesSpace = first is [.., '）' or '：'] || second is ['（', ..];
        return includesSpace ? first + second : $"{first} {second}";
    }

    /// <summary>Loads the forms that names have within a sentence, and their contractions.</summary>
    static void LoadNamesInSentence(string language)
    {
        var entries = LanguageTables.GetIds(GetSupportedLanguage(language))
            .Where(static id => id.EndsWith(InSentenceSuffix, StringComparison.Ordinal))
            .ToDictionary(static id => id.Replace(InSentenceSuffix, ""), id => Translate(id, language));

        // On Earth, regions take the place of cities, and most of them share the same contractions.
        if (entries.Remove("Regions", out var sharedEntry))
        {
            foreach (var region in Table.Cells("EarthRegions.txt"))
            {
                var id = region[0];
                entries.TryAdd(id, sharedEntry.Replace("%@", Translate(id, language)));
            }
        }

        foreach (var (id, entry) in entries)
            AddNameInSentence(id, Translate(id, language), entry);
    }

    /// <param name="entry">The form within a sentence, followed by contractions: "der Mond | auf Mond = auf dem Mond".</param>
    static void AddNameInSentence(string id, string plainName, string entry)
    {
        var parts = entry.Split(" | ");
        var nameInSentence = parts[0];
        namesInSentence[id] = nameInSentence;
        contractions[nameInSentence] = parts.Skip(1)
            .Select(part => ParseContraction(part, plainName))
            .OrderByDescending(static contraction => contraction.WordsBefore.Length + contraction.WordsAfter.Length)
            .ToArray();
    }

    /// <param name="text">The plain name with the words around it, and their replacement: "auf Mond = auf dem Mond".</param>
    static Contraction ParseContraction(string text, string plainName)
    {
        var sides = text.Split(" = ");
        var original = sides[0];
        var nameStart = original.LastIndexOf(plainName, StringComparison.Ordinal);
        var nameEnd = nameStart + plainName.Length;
        return new(WordsBefore: original[..nameStart], WordsAfter: original[nameEnd..], Replacement: sides[1]);
    }

    /// <summary>Appends a value to a text, and adjusts the words around it.</summary>
    /// <param name="rest">The template after the placeholder.</param>
    /// <returns>The number of characters at the start of <paramref name="rest"/> that a contraction replaces.</returns>
    static int AppendValue(StringBuilder output, string value, ReadOnlySpan<char> rest)
    {
        if (contractions.TryGetValue(value, out var ownContractions)) return AppendName(output, value, ownContractions, rest);

        // In languages that write the percent sign first, a plus or minus still comes before it.
        if (value is ['+' or '-', ..] && output.Length > 0 && output[^1] == '%')
        {
            output.Insert(output.Length - 1, value[0]);
            value = value[1..];
        }
        AdjustWordBeforeVowel(output, value);
        output.Append(value);
        return 0;
    }

    /// <summary>Appends a name in the form that it has after and before certain words.</summary>
    /// <inheritdoc cref="AppendValue"/>
    static int AppendName(StringBuilder output, string name, Contraction[] ownContractions, ReadOnlySpan<char> rest)
    {
        var form = name;
        var replacedLength = 0;
        foreach (var contraction in ownContractions)
        {
            if (!EndsWith(output, contraction.WordsBefore) || !rest.StartsWith(contraction.WordsAfter)) continue;

            output.Length -= contraction.WordsBefore.Length;
            form = contraction.Replacement;
            replacedLength = contraction.WordsAfter.Length;
            break;
        }
        output.Append(IsAtSentenceStart(output) ? form.capitalizedString() : form);
        return replacedLength;
    }

    /// <summary>Changes the last word if it has another form before a value: "a" becomes "an", and "de" becomes "d'".</summary>
    static void AdjustWordBeforeVowel(StringBuilder output, string value)
    {
        foreach (var (word, formBeforeVowel, vowels) in knownLanguage?.WordsBeforeVowels ?? [])
        {
            if (!EndsWith(output, word, spaceCount: 1) || !StartsWithVowel(value, vowels)) continue;

            output.Length -= word.Length; // removes the space and all letters but the first, which may be a capital
            output.Append(formBeforeVowel.AsSpan(1));
            var isFollowedBySpace = !formBeforeVowel.EndsWith('\'');
            if (isFollowedBySpace)
                output.Append(' ');
        }
    }

    /// <summary>
    /// Returns whether a value is a word that starts with one of the vowels. Numerals and abbreviations don't count, because they
    /// are pronounced differently.
    /// </summary>
    static bool StartsWithVowel(string value, string vowels)
    {
        var isWord = value.Length > 1 && char.IsLower(value[1]);
        if (!isWord) return false;

        const CompareOptions IgnoreCaseAndAccents = CompareOptions.IgnoreCase | CompareOptions.IgnoreNonSpace;
        return CultureInfo.InvariantCulture.CompareInfo.IndexOf(vowels, value[..1], IgnoreCaseAndAccents) >= 0;
    }

    /// <summary>Returns whether a text ends with certain words, even if they start with a capital letter there.</summary>
    /// <param name="spaceCount">The number of spaces after the words: 0 or 1.</param>
    static bool EndsWith(StringBuilder text, string words, int spaceCount = 0)
    {
        var start = text.Length - spaceCount - words.Length;
        if (start < 0) return false;
        if (spaceCount > 0 && text[^1] != ' ') return false;
        if (words == "") return true;

        var isPartOfLongerWord = start > 0 && char.IsLetter(words[0]) && char.IsLetter(text[start - 1]);
        if (isPartOfLongerWord) return false;

        var firstLetter = text[start];
        if (firstLetter != words[0] && char.ToLowerInvariant(firstLetter) != words[0]) return false;

        for (var i = 1; i < words.Length; i++)
        {
            if (text[start + i] != words[i]) return false;
        }
        return true;
    }

    /// <summary>Returns whether the next word would be the first one of a sentence.</summary>
    static bool IsAtSentenceStart(StringBuilder text)
    {
        var last = text.Length - 1;
        while (last >= 0 && text[last] is ' ' or '\u00A0' or '¡' or '¿')
            last--;
        return last < 0 || text[last] is '.' or '!' or '?' or '\n';
    }
}
