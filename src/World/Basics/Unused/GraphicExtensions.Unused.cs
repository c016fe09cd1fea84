namespace Verdanova.World;

public static partial class GraphicExtensions
{
    public static Color colorWithAlpha(this Color color, float alpha) => color.ColorWithAlpha(alpha);
    public static Color lighterColor(this Color color) => color.LighterColor();
    public static Color darkGray(this Color color) => color.DarkGray();

    /// <summary>Of this picture or text alone; it goes on taking touches.</summary>
    public static void setOpacity(this Graphic graphic, float opacity) => graphic.Alpha = opacity;

    public static string escapeURL(this string url) => url.EscapeURL();

    const string Digits = "0123456789abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ";

    /// <summary>With 0 to 9, a to z and A to Z as digits, as many as the base has.</summary>
    public static string formatNumberToBase(long n, int baseNum)
    {
        if (baseNum > Digits.Length) Log.Error($"Not enough characters. Use base {Digits.Length} or lower.");
        return formatNumberUsingAlphabet(n, Digits[..baseNum]);
    }

    /// <summary>The place of a character in the alphabet is its value as a digit.</summary>
    public static string formatNumberUsingAlphabet(long n, string alphabet)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(n);
        var (rest, digit) = Math.DivRem(n, alphabet.Length);
        return (rest == 0 ? "" : formatNumberUsingAlphabet(rest, alphabet)) + alphabet[(int)digit];
    }

    /// <summary>Part by part; "7" is "7.0".</summary>
    public static bool isVersionAtLeast(this string version, string other) => Parts(version) >= Parts(other);

    static Version Parts(string version) => Version.Parse(version.Contains('.') ? version : version + ".0");
}
