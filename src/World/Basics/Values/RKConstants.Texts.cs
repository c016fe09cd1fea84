namespace Verdanova.World;

public enum RKDurationStringStyle { English, Abbreviated, Clock }

public static partial class RKConstants
{
    static readonly (int Value, string Letters)[] romanNumerals =
    [
        (1000, "M"), (900, "CM"), (500, "D"), (400, "CD"), (100, "C"), (90, "XC"), (50, "L"), (40, "XL"),
        (10, "X"), (9, "IX"), (5, "V"), (4, "IV"), (1, "I"),
    ];

    /// <param name="Singular">The English name for a single unit, with the separator before the next unit.</param>
    /// <param name="Letter">The translation key of the abbreviation.</param>
    sealed record DurationUnit(int Seconds, string Singular, string Plural, string Letter);

    static readonly DurationUnit[] durationUnits =
    [
        new(86400, "day, ", "days, ", "d"),
        new(3600, "hour, ", "hours, ", "h"),
        new(60, "minute, ", "minutes, ", "m"),
        new(1, "second", "seconds", "s"),
    ];

    /// <summary>Formats a number from 0 to 3999. The numeral for 0 is empty.</summary>
    public static string stringWithRomanNumeral(int number)
    {
        if (number is < 0 or >= 4000) throw new ArgumentOutOfRangeException(nameof(number), "insert value betwheen 1 and 3999");

        var numeral = "";
        var remainder = number;
        foreach (var (value, letters) in romanNumerals)
        {
            while (remainder >= value)
            {
                numeral += letters;
                remainder -= value;
            }
        }
        return numeral;
    }

    /// <summary>Inserts a text between each two characters of another one.</summary>
    public static string stringByInterspersingString(string inputString, string interspersedString) =>
        string.Join(interspersedString, inputString.AsEnumerable());

    /// <summary>
    /// Formats a duration for use in a text, without units that are zero. Countdowns do show these units, so that their text
    /// doesn't jump.
    /// </summary>
    public static string Duration(double seconds) =>
        stringWithDurationAndStyle((int)seconds, RKDurationStringStyle.Abbreviated, hideZeroes: true);

    /// <summary>
    /// Formats a duration. A unit is only used if the duration is longer than one such unit. An hour is therefore "60 minutes".
    /// </summary>
    public static string stringWithDurationAndStyle(int seconds, RKDurationStringStyle style, bool hideZeroes = false)
    {
        if (seconds < 1) return FormatZeroDuration(style);

        var isClock = style is not (RKDurationStringStyle.English or RKDurationStringStyle.Abbreviated);
        var parts = new List<string>();
        var remainder = seconds;
        foreach (var unit in durationUnits)
        {
            var isUsed = unit.Seconds == 1 || seconds > unit.Seconds;
            if (!isUsed) continue;

            var count = remainder / unit.Seconds;
            remainder %= unit.Seconds;
            var isHidden = count == 0 && hideZeroes && !isClock;
            if (!isHidden)
                parts.Add(FormatUnit(count, unit, style));
        }

        var separator = style switch
        {
            RKDurationStringStyle.English => "",
            RKDurationStringStyle.Abbreviated => " ",
            _ => ":",
        };
        return string.Join(separator, parts);
    }

    static string FormatZeroDuration(RKDurationStringStyle style) => style switch
    {
        RKDurationStringStyle.English => "0 seconds",
        RKDurationStringStyle.Abbreviated => "0s",
        _ => "00",
    };

    static string FormatUnit(int count, DurationUnit unit, RKDurationStringStyle style) => style switch
    {
        RKDurationStringStyle.English => $"{count} {(count == 1 ? unit.Singular : unit.Plural)}",
        RKDurationStringStyle.Abbreviated => Numbers.Format(count) + QVLocalization.stringForKey(unit.Letter),
        _ => count.ToString("D2"),
    };
}
