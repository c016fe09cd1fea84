using System.Globalization;

namespace Verdanova.World;

/// <summary>
/// Formats numbers: for the player in the style of the current language, and for files always in the same style.
/// </summary>
public static class Numbers
{
    /// <summary>
    /// Formats a number with group separators. Halves are rounded to the nearest even digit. The result is never "-0".
    /// </summary>
    public static string Format(double value, int digits = 0)
    {
        var rounded = Math.Round(value, digits, MidpointRounding.ToEven) + 0.0; // -0 + 0 is 0
        return rounded.ToString("N" + digits, QVLocalization.Culture);
    }

    /// <summary>Formats a percentage in the style of the current language, such as "50%", "50 %", or "%50".</summary>
    public static string FormatPercent(double value) => QVLocalization.stringForKey("%@%%", Format(value));

    /// <summary>
    /// Formats progress as a percentage without a percent sign. It is at most 99 until the goal is reached, however little is
    /// missing.
    /// </summary>
    /// <param name="progress">1 or more if the goal is reached.</param>
    public static string FormatProgress(double progress)
    {
        var percent = progress * 100;
        return Format(progress < 1 ? Math.Min(percent, 99) : percent);
    }

    /// <summary>Rounds to a whole number, as <see cref="Format"/> does. Halves are rounded to the nearest even number.</summary>
    public static double Round(double value) => Math.Round(value, MidpointRounding.ToEven);

    public static string ToInvariantString(int value) => value.ToString(CultureInfo.InvariantCulture);
    public static string ToInvariantString(long value) => value.ToString(CultureInfo.InvariantCulture);
    public static string ToInvariantString(float value) => value.ToString("G7", CultureInfo.InvariantCulture);
    public static string ToInvariantString(double value) => value.ToString("G15", CultureInfo.InvariantCulture);
}
