namespace Verdanova.Game;

public static class Extensions_string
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
            if (SeedLetters.IndexOf(letter) is >= 0 and var number) digits += Numbers.Stored(number);
        }
        return digits[..Math.Min(digits.Length, maxDigits)].intValue();
    }

    /// <summary>Without any repetition of the target at the start and at the end.</summary>
    public static string Trim(this string text, string target)
    {
        while (text.StartsWith(target, StringComparison.Ordinal)) text = text[target.Length..];
        while (text.EndsWith(target, StringComparison.Ordinal)) text = text[..^target.Length];
        return text;
    }
}
