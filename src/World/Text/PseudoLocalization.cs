using System.Text.RegularExpressions;

namespace Verdanova.World;

/// <summary>
/// An artificial language for testing: English with additional accented vowels, which make texts about a third longer. It shows
/// which texts won't have enough space in other languages.
/// </summary>
public static partial class PseudoLocalization
{
    public const string Language = "Long";

    const string Vowels = "AEIOUaeiou";
    const string Accented = "ÅÉÎÕŮåéîõů";

    public static string Of(string english) =>
        Vowel().Replace(english, vowel => vowel.Groups[1].Success ? vowel.Value + Accented[Vowels.IndexOf(vowel.Value[0])] : vowel.Value);

    /// <summary>
    /// Matches vowels, markup, and placeholders. Only vowels are captured in the first group, because everything else must stay
    /// as it is.
    /// </summary>
    [GeneratedRegex("<[^>]*>|%lu|@time|&value|([AEIOUaeiou])")]
    private static partial Regex Vowel();
}
