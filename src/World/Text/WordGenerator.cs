namespace Verdanova.World;

/// <summary>Generates pronounceable words from syllables.</summary>
public sealed class WordGenerator(string grammarName)
{
    // Each rule has a list of choices. In a choice, a part with four or more letters is the name of another rule, and a shorter
    // part is used as it is. The first and the last choice of a rule are half as likely as the others.
    static readonly Dictionary<string, string[]> common = new()
    {
        ["name"] = ["nameStart,nameMiddle0to3,nameEnd"],
        ["nameStart"] = ["nsCons,nsVowel", "nsVowel"],
        ["nameMiddle"] = ["nmCons,nmVowel"],
        ["nameEnd"] = ["neCons,neVowel", "neCons", "neCons"],
        ["tick"] = ["'"],
    };

    static readonly Dictionary<string, Dictionary<string, string[]>> grammars = new()
    {
        ["names"] = new(common)
        {
            ["nameMiddle0to3"] = ["nameMiddle", "nameMiddle", "nameMiddle", "nameMiddle,nameMiddle", "nameMiddle,nameMiddle"],
            ["nsCons"] = ["b", "d", "g", "gr", "k", "l", "m", "n", "p", "r", "s", "st", "t", "th", "v", "z"],
            ["nmCons"] = ["b", "d", "f", "g", "gr", "k", "l", "ll", "m", "n", "p", "r", "rs", "s", "st", "t", "th", "v", "w", "z"],
            ["neCons"] = ["d", "l", "n", "nt", "r", "s", "t"],
            ["nsVowel"] = ["a", "e", "i", "o", "u"],
            ["nmVowel"] = ["a", "e", "i", "o", "u"],
            ["neVowel"] = ["a", "e", "ey", "i", "o", "oi", "u", "y"],
        },
        ["species"] = new(common)
        {
            ["nameMiddle0to3"] = ["nameMiddle", "nameMiddle", "nameMiddle", "nameMiddle", "nameMiddle,nameMiddle"],
            ["nsCons"] = ["b", "d", "g", "gr", "l", "m", "n", "p", "ph", "r", "s", "sph", "st", "t", "tr", "v"],
            ["nmCons"] = ["b", "c", "d", "f", "g", "gr", "l", "m", "n", "p", "r", "rs", "s", "st", "t", "th", "tr", "v"],
            ["neCons"] = ["ns", "ns", "ns", "ns", "nx", "r", "s", "x"],
            ["nsVowel"] = ["a", "ae", "e", "iu", "o"],
            ["nmVowel"] = ["a", "e", "i", "o", "u", "y"],
            ["neVowel"] = ["a", "ae", "e", "i", "o", "u"],
        },
    };

    readonly Dictionary<string, string[]> grammar = grammars[grammarName];

    /// <summary>Returns a random capitalized name without offensive words.</summary>
    public static string NewName() => DrawInoffensive(() => new WordGenerator("names").name().capitalizedString());

    /// <summary>
    /// Returns a random species name without offensive words, in the style of scientific names: "Grobus stephans".
    /// </summary>
    public static string NewSpecies()
    {
        var words = new WordGenerator("species");
        return DrawInoffensive(() => $"{words.name().capitalizedString()} {words.name()}");
    }

    /// <summary>Draws again until the result contains no offensive words.</summary>
    public static string DrawInoffensive(Func<string> draw)
    {
        string word;
        do word = draw();
        while (word.ContainsProfanity());
        return word;
    }

    public string name() => replaceKey("name");

    public string replaceKey(string input) =>
        string.Concat(input.Split(',').Select(part => part.Length < 4 ? part : replaceKey(Choose(grammar[part]))));

    /// <summary>Returns one of the choices at random. If there is only one, no random number is drawn.</summary>
    static string Choose(string[] choices) => choices.Length == 1 ? choices[0] : choices[RKConstants.RKRand(choices.Length - 1)];
}
