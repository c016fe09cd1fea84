namespace Verdanova.World;

public static partial class GraphicExtensions
{
    const string Digits = "0123456789abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ";

    public static Color colorWithAlpha(this Color color, float alpha) => color.ColorWithAlpha(alpha);
    public static Color lighterColor(this Color color) => color.LighterColor();
    public static Color darkGray(this Color color) => color.DarkGray();

    /// <summary>Sets the opacity of a graphic, but not of its children. Even an invisible graphic still takes touches.</summary>
    public static void setOpacity(this Graphic graphic, float opacity) => graphic.Alpha = opacity;

    public static string escapeURL(this string url) => url.EscapeURL();

    /// <summary>Formats a number in any base up to 62. The digits are 0 to 9, a to z, and A to Z, in this order.</summary>
    public static string formatNumberToBase(long n, int baseNum)
    {
        if (baseNum > Digits.Length)
            Log.Error($"Not enough characters. Use base {Digits.Length} or lower.");
        return formatNumberUsingAlphabet(n, Digits[..baseNum]);
    }

    /// <summary>
    /// Formats a number with the characters of <paramref name="alphabet"/> as digits. The value of a digit is its index there.
    /// </summary>
    public static string formatNumberUsingAlphabet(long n, string alphabet)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(n);
        var (rest, digit) = Math.DivRem(n, alphabet.Length);
        var precedingDigits = rest == 0 ? "" : formatNumberUsingAlphabet(rest, alphabet);
        return precedingDigits + alphabet[(int)digit];
    }

    /// <summary>
    /// Returns whether a version is at least as new as another one. Each part is compared as a number. "7" is the same as "7.0".
    /// </summary>
    public static bool isVersionAtLeast(this string version, string other) => ParseVersion(version) >= ParseVersion(other);

    static Version ParseVersion(string version) => Version.Parse(version.Contains('.') ? version : version + ".0");
}
