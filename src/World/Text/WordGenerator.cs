namespace Verdanova.World;

/// <summary>Generates pronounceable words from syllables.</summary>
public sealed class WordGenerator(string grammarName)
{
    /// <summary>A part of a choice with at least this length is the name of a rule. A shorter one is used as it is.</summary>
    const int MinimumRuleNameLength = 4;

    /// <summary>
    /// The rules that all grammars have in common. Each rule has a list of choices, and the parts of a choice are separated by
    /// commas. The first and the last choice of a rule are half as likely as the others.
    /// </summary>
    static readonly Dictionary<string, string[]> commonRules = new()
    {
        ["name"] = ["nameStart,nameMiddle0to3,nameEnd"],
        ["nameStart"] = ["nsCons,nsVowel", "nsVowel"],
        ["nameMiddle"] = ["nmCons,nmVowel"],
        ["nameEnd"] = ["neCons,neVowel", "neCons", "neCons"],
        ["tick"] = ["'"],
    };

    static readonly Dictionary<string, Dictionary<string, string[]>> grammars = new()
    {
        ["names"] = new(commonRules)
        {
            ["nameMiddle0to3"] = ["nameMiddle", "nameMiddle", "nameMiddle", "nameMiddle,nameMiddle", "nameMiddle,nameMiddle"],
            ["nsCons"] = ["b", "d", "g", "gr", "k", "l", "m", "n", "p", "r", "s", "st", "t", "th", "v", "z"],
            ["nmCons"] = ["b", "d", "f", "g", "gr", "k", "l", "ll", "m", "n", "p", "r", "rs", "s", "st", "t", "th", "v", "w",
                "z"],
            ["neCons"] = ["d", "l", "n", "nt", "r", "s", "t"],
            ["nsVowel"] = ["a", "e", "i", "o", "u"],
            ["nmVowel"] = ["a", "e", "i", "o", "u"],
            ["neVowel"] = ["a", "e", "ey", "i", "o", "oi", "u", "y"],
        },
        ["species"] = new(commonRules)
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
    public static string NewName()
    {
        var generator = new WordGenerator("names");
        return PickInoffensive(() => generator.name().capitalizedString());
    }

    /// <summary>
    /// Returns a random species name without offensive words, in the style of scientific names: "Grobus stephans".
    /// </summary>
    public static string NewSpecies()
    {
        var generator = new WordGenerator("species");
        return PickInoffensive(() => $"{generator.name().capitalizedString()} {generator.name()}");
    }

    /// <summary>Generates names until one of them contains no offensive words.</summary>
    /// <param name="generate">Returns another random name on each call.</param>
    public static string PickInoffensive(Func<string> generate)
    {
        var name = generate();
        while (name.ContainsProfanity())
            name = generate();
        return name;
    }

    public string name() => replaceKey("name");

    /// <summary>Generates letters from a choice, such as "nameStart,nameEnd", or from the name of a single rule.</summary>
    public string replaceKey(string input)
    {
        return string.Concat(input.Split(',').Select(ReplacePart));

        string ReplacePart(string part)
        {
            var isRuleName = part.Length >= MinimumRuleNameLength;
            return isRuleName ? replaceKey(Choose(grammar[part])) : part;
        }
    }

    /// <summary>Returns one of the choices at random. If there is only one, no random number is drawn.</summary>
    static string Choose(string[] choices) => choices.Length == 1 ? choices[0] : choices[RKConstants.RKRand(choices.Length - 1)];
}
