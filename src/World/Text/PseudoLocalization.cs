using System.Text.RegularExpressions;

namespace Verdanova.World;

/// <summary>A language that nobody speaks: English, a third longer and with accents. It shows which texts will have no room.</summary>
public static partial class PseudoLocalization
{
    public const string Language = "Long";

    const string Vowels = "AEIOUaeiou";
    const string Accented = "ÅÉÎÕŮåéîõů";

    public static string Of(string english) =>
        Vowel().Replace(english, vowel => vowel.Groups[1].Success ? vowel.Value + Accented[Vowels.IndexOf(vowel.Value[0])] : vowel.Value);

    /// <summary>The first group is empty for what isn't written for the player.</summary>
    [GeneratedRegex("<[^>]*>|%lu|@time|&value|([AEIOUaeiou])")]
    private static partial Regex Vowel();
}
