namespace Verdanova.World;

// Random words for the texts of events, such as the name of a sports league. They are translated where they are shown.
public sealed partial class QVEris
{
    /// <summary>The kinds of words. The table of words refers to them by name.</summary>
    enum WordKind
    {
        District, Demagogue, Hit, Masterpiece, Deposit, League, Artist, Festival, Flaw, Luck,
        Community, Breakfast, Hero, Games, Architecture, Cuisine, Fashion, Accent,
    }

    /// <summary>A row in the table of words.</summary>
    /// <param name="Name">The wording for a city's list of effects, and for the story if there is no phrase.</param>
    /// <param name="Phrase">The wording for the story. For the Olympic Games, it is the ID of a text.</param>
    /// <param name="Deed">What a hero saved people from. Only heroes have one.</param>
    sealed record Word(WordKind Kind, string Name, string? Phrase = null, string? Deed = null);

    static readonly ILookup<WordKind, Word> words = Table.Read<Word>("EventWords.txt").ToLookup(static word => word.Kind);

    /// <summary>Returns a random word of this kind. All words are equally likely.</summary>
    static Word PickWord(WordKind kind) => words[kind].ToList().RandomObject()!;

    /// <summary>Returns a random word of this kind. The first and the last word are half as likely as the others.</summary>
    static Word PickWordFavoringMiddle(WordKind kind) => words[kind].ElementAt(RKConstants.RKRand(words[kind].Count() - 1));

    /// <summary>Returns a text such as "A hit film" with a lowercase first letter, for use in the middle of a sentence.</summary>
    static string ToMidSentence(string text) => char.ToLower(text[0], QVLocalization.Culture) + text[1..];

    /// <summary>
    /// Returns the name of a world in lowercase, for the English word "marsquake". In other languages, returns the name as it is
    /// written in a sentence.
    /// </summary>
    static string GetNameWithinWord(QVGame world) =>
        QVLocalization.CurrentLanguage() == "English"
            ? world.localizedPlanetName().ToLowerInvariant()
            : world.WorldNameInSentence();
}
