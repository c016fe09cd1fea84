namespace Verdanova.World;

public static partial class GraphicExtensions
{
    static readonly string[] offensiveWords = """
        anal anus arse ass ballsack balls bastard bitch biatch bloody blowjob bollock bollok boner boob bugger bum butt
        buttplug clitoris cock coon crap cunt damn dick dildo dyke fag feck fellate fellatio felching fuck fudgepacker flange
        goddamn hell homo jerk jizz knobend labia lmao lmfao muff nazi nigger nigga omg penis piss poop prick pube pussy queer
        scrotum sex shit sh1t slut smegma spunk tit tosser turd twat vagina wank whore wtf
        """.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);

    /// <summary>
    /// Returns whether a text contains an offensive English word, even as a part of another word. Random names that do are
    /// generated again.
    /// </summary>
    public static bool ContainsProfanity(this string word)
    {
        var letters = word.ToLowerInvariant().Replace(" ", "");
        return offensiveWords.Any(letters.Contains);
    }
}
