using System.Globalization;
using System.Text;

namespace Verdanova.World;

/// <summary>Searches, changes, and parses texts.</summary>
public static partial class Extensions_string
{
    /// <summary>
    /// The number of a letter is its first index in this text. The extra "v" must stay, because planets are generated from these
    /// numbers.
    /// </summary>
    const string SeedLetters = "abcdefghijklmnopqrvstuvwxyz";

    /// <summary>Converts a name to a seed, so that the same name always generates the same planet.</summary>
    public static int ConvertToSeed(this string name, int maxDigits = 9)
    {
        var digits = "";
        foreach (var letter in name.ToLowerInvariant())
        {
            var number = SeedLetters.IndexOf(letter);
            if (number >= 0)
                digits += Numbers.ToInvariantString(number); // one or two digits
        }

        var seedLength = Math.Min(digits.Length, maxDigits);
        return digits[..seedLength].IntValue(); // 0 if the name has no letters from A to Z
    }

    /// <summary>
    /// Parses a whole number. An empty text is 0. Unlike <see cref="GraphicExtensions.intValue"/>, the method doesn't accept
    /// null, decimal points, or exponents.
    /// </summary>
    public static int IntValue(this string text) => text == "" ? 0 : int.Parse(text, CultureInfo.InvariantCulture);

    /// <summary>Escapes a text so that it can be used as a part of a URL.</summary>
    public static string EscapeURL(this string text) => Uri.EscapeDataString(text);

    /// <summary>Inserts a space before each uppercase letter within a text: "HelloWorld" becomes "Hello World".</summary>
    public static string InsertSpaceBeforeUpperCase(this string text)
    {
        var spaced = new StringBuilder();
        for (var i = 0; i < text.Length; i++)
        {
            var startsWord = i > 0 && char.IsUpper(text[i]) && text[i - 1] != ' ';
            if (startsWord)
                spaced.Append(' ');
            spaced.Append(text[i]);
        }
        return spaced.ToString();
    }
}
