namespace Verdanova.World;

// What events are about: one of many words. They are looked up where they are shown.
public sealed partial class QVEris
{
    enum About
    {
        District, Demagogue, Hit, Masterpiece, Deposit, League, Artist, Festival, Flaw, Luck,
        Community, Breakfast, Hero, Games, Architecture, Cuisine, Fashion, Accent,
    }

    /// <param name="Name">Stands in the list of a city's effects.</param>
    /// <param name="Phrase">Stands in the story.</param>
    /// <param name="Deed">What a hero saved others from.</param>
    sealed record Word(About Kind, string Name, string? Phrase = null, string? Deed = null);

    static readonly ILookup<About, Word> words = Table.Read<Word>("EventWords.txt").ToLookup(static word => word.Kind);

    /// <summary>All are as likely.</summary>
    static Word RandomWord(About kind) => words[kind].ToList().RandomObject()!;

    /// <summary>The first and the last come half as often as the others.</summary>
    static Word RandomWordFavoringMiddle(About kind) => words[kind].ElementAt(RKConstants.RKRand(words[kind].Count() - 1));

    /// <summary>"A hit film" as it stands after other words.</summary>
    static string WithinSentence(string text) => char.ToLower(text[0], QVLocalization.Culture) + text[1..];

    /// <summary>Only English writes "marsquake".</summary>
    static string WithinWord(QVGame world) =>
        QVLocalization.CurrentLanguage() == "English" ? world.localizedPlanetName().ToLowerInvariant() : world.NameInSentence();
}
