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
    const string AccentedVowels = "ÅÉÎÕŮåéîõů"; // in the same order

    /// <summary>Adds an accented vowel after each vowel: "World" becomes "Woõrld".</summary>
    public static string Lengthen(string englishText) => VowelOrMarkup().Replace(englishText, static match =>
    {
        var isVowel = match.Groups[1].Success;
        return isVowel ? match.Value + AccentedVowels[Vowels.IndexOf(match.Value[0])] : match.Value;
    });

    /// <summary>
    /// Matches vowels, markup, and placeholders. Only vowels are captured in the first group, because everything else must stay
    /// as it is.
    /// </summary>
    [GeneratedRegex("<[^>]*>|%lu|@time|&value|([AEIOUaeiou])")]
    private static partial Regex VowelOrMarkup();
}
