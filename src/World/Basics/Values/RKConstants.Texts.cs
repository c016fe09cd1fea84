namespace Verdanova.World;

public enum RKDurationStringStyle { English, Abbreviated, Clock }

public static partial class RKConstants
{
    static readonly (int Value, string Letters)[] romanNumerals =
    [
        (1000, "M"), (900, "CM"), (500, "D"), (400, "CD"), (100, "C"), (90, "XC"), (50, "L"), (40, "XL"),
        (10, "X"), (9, "IX"), (5, "V"), (4, "IV"), (1, "I"),
    ];

    static readonly (int Seconds, string One, string Many, string Letter)[] units =
    [
        (86400, "day, ", "days, ", "d"),
        (3600, "hour, ", "hours, ", "h"),
        (60, "minute, ", "minutes, ", "m"),
        (1, "second", "seconds", "s"),
    ];

    public static string stringWithRomanNumeral(int number)
    {
        if (number is < 0 or >= 4000) throw new ArgumentOutOfRangeException(nameof(number), "insert value betwheen 1 and 3999");
        var numeral = "";
        foreach (var (value, letters) in romanNumerals)
            for (; number >= value; number -= value) numeral += letters;
        return numeral;
    }

    public static string stringByInterspersingString(string inputString, string interspersedString) =>
        string.Join(interspersedString, inputString.AsEnumerable());

    /// <summary>
    /// Formats a duration for use in a text, without units that are zero. Countdowns do show these units, so that their text
    /// doesn't jump.
    /// </summary>
    public static string Duration(double seconds) => stringWithDurationAndStyle((int)seconds, RKDurationStringStyle.Abbreviated, hideZeroes: true);

    /// <summary>
    /// Formats a duration. A unit is only used if the duration is longer than one such unit. An hour is therefore "60 minutes".
    /// </summary>
    public static string stringWithDurationAndStyle(int seconds, RKDurationStringStyle style, bool hideZeroes = false)
    {
        if (seconds < 1) return style switch { RKDurationStringStyle.English => "0 seconds", RKDurationStringStyle.Abbreviated => "0s", _ => "00" };

        var parts = new List<string>();
        var rest = seconds;
        foreach (var unit in units)
        {
            if (unit.Seconds > 1 && seconds <= unit.Seconds) continue;
            (var count, rest) = Math.DivRem(rest, unit.Seconds);
            if (style is not (RKDurationStringStyle.English or RKDurationStringStyle.Abbreviated)) parts.Add(count.ToString("D2"));
            else if (count == 0 && hideZeroes) continue;
            else if (style == RKDurationStringStyle.English) parts.Add($"{count} {(count == 1 ? unit.One : unit.Many)}");
            else parts.Add(Numbers.Format(count) + QVLocalization.stringForKey(unit.Letter));
        }
        return string.Join(style switch { RKDurationStringStyle.English => "", RKDurationStringStyle.Abbreviated => " ", _ => ":" }, parts);
    }
}
