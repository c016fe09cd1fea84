using System.Globalization;

namespace Verdanova.World;

/// <summary>Numbers as texts: for the player in the habits of the shown language, for files in one form everywhere.</summary>
public static class Numbers
{
    /// <summary>With groups; halves go to the even neighbour, and nothing is ever "-0".</summary>
    public static string Format(double value, int digits = 0) =>
        (Math.Round(value, digits, MidpointRounding.ToEven) + 0.0).ToString("N" + digits, QVLocalization.Culture); // -0 + 0 is 0

    /// <summary>The sign stands where the language wants it: "50%", "50 %", "%50".</summary>
    public static string Percent(double value) => QVLocalization.stringForKey("%@%%", Format(value));

    /// <summary>To the nearest whole number, as the rules of the world round: in single precision, halves to the even neighbour.</summary>
    public static float Round(double value) => MathF.Round((float)value, MidpointRounding.ToEven);

    /// <summary>An amount of the world, as its rules round it.</summary>
    public static string Whole(double value) => Format(Round(value));

    public static string ToInvariantString(int value) => value.ToString(CultureInfo.InvariantCulture);
    public static string ToInvariantString(long value) => value.ToString(CultureInfo.InvariantCulture);
    public static string ToInvariantString(float value) => value.ToString("G7", CultureInfo.InvariantCulture);
    public static string ToInvariantString(double value) => value.ToString("G15", CultureInfo.InvariantCulture);
}
