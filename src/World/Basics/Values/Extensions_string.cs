using System.Globalization;
using System.Text;

namespace Verdanova.World;

/// <summary>Searching, cutting and reading texts.</summary>
public static partial class Extensions_string
{
    // The number of a letter is its place here. The v stands twice, and planets are built from the numbers: it stays.
    const string SeedLetters = "abcdefghijklmnopqrvstuvwxyz";

    /// <summary>A number that stands for a name: the same name always builds the same planet.</summary>
    public static int ConvertToSeed(this string name, int maxDigits = 9)
    {
        var digits = "";
        foreach (var letter in name.ToLowerInvariant())
        {
            if (digits.Length >= maxDigits) break;
            if (SeedLetters.IndexOf(letter) is >= 0 and var number) digits += Numbers.ToInvariantString(number);
        }
        return digits[..Math.Min(digits.Length, maxDigits)].IntValue();
    }

    // These are stricter than boolValue and its like: whole numbers have only digits, and there must be a text.
    public static int IntValue(this string text) => text == "" ? 0 : int.Parse(text, CultureInfo.InvariantCulture);

    /// <summary>As a part of an address, in which it ends nothing and begins nothing.</summary>
    public static string EscapeURL(this string text) => Uri.EscapeDataString(text);

    /// <summary>"HelloWorld" becomes "Hello World".</summary>
    public static string InsertSpaceBeforeUpperCase(this string text)
    {
        var spaced = new StringBuilder();
        for (var i = 0; i < text.Length; i++)
        {
            if (i > 0 && char.IsUpper(text[i]) && text[i - 1] != ' ') spaced.Append(' ');
            spaced.Append(text[i]);
        }
        return spaced.ToString();
    }
}
