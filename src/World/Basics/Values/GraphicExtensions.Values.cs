using System.Globalization;
using System.Numerics;
using System.Text.RegularExpressions;

namespace Verdanova.World;

/// <summary>Parses stored values, creates IDs, shuffles lists, and formats texts.</summary>
public static partial class GraphicExtensions
{
    public static bool boolValue(this string? text) => !string.IsNullOrEmpty(text) && bool.Parse(text);

    public static int intValue(this string? text) => string.IsNullOrEmpty(text) ? 0 : ParseNumber<int>(text, NumberStyles.Float);

    public static long longValue(this string? text) =>
        string.IsNullOrEmpty(text) ? 0 : ParseNumber<long>(text, NumberStyles.Float | NumberStyles.AllowThousands);

    /// <summary>Parses a number. Unlike the similar methods, this one throws an exception if the text is empty.</summary>
    public static float floatValue(this string text) => ParseNumber<float>(text, NumberStyles.Float);

    public static double doubleValue(this string? text) =>
        string.IsNullOrEmpty(text) ? 0 : ParseNumber<double>(text, NumberStyles.Float);

    /// <summary>
    /// Parses a number in the invariant format, in which all files are written. If that fails, the method tries the format of the
    /// current culture, because old files may contain such numbers.
    /// </summary>
    static T ParseNumber<T>(string text, NumberStyles style) where T : INumberBase<T>
    {
        if (T.TryParse(text, style, CultureInfo.InvariantCulture, out var number)) return number;
        return T.Parse(text, style, CultureInfo.CurrentCulture);
    }

    public static string capitalizedString(this string text) => text == "" ? "" : char.ToUpperInvariant(text[0]) + text[1..];

    /// <summary>Converts a text to uppercase by the rules of the current language. "ß" becomes "SS".</summary>
    public static string InCapitals(this string text) => text.ToUpper(QVLocalization.Culture).Replace("ß", "SS");

    /// <summary>
    /// Returns a random ID of letters and digits, for example for a world, a place, or a facility. The ID doesn't come from the
    /// game's random numbers, because they repeat when their seed is set again.
    /// </summary>
    public static string RandomStringOfLength(int length) => Ids.New(length);

    /// <summary>Shuffles a list by swapping each element with a random one that follows it, or with itself.</summary>
    public static void shuffle<T>(this IList<T> list)
    {
        for (var i = 0; i < list.Count; i++)
        {
            var other = SeededRandom.Shared.Integer(i, list.Count);
            (list[i], list[other]) = (list[other], list[i]);
        }
    }

    public static List<T> shuffledArray<T>(this IEnumerable<T> list)
    {
        List<T> copy = [.. list];
        copy.shuffle();
        return copy;
    }

    /// <summary>Formats a date in the current language. The short form leaves out the weekday and the time.</summary>
    public static string ToLocalizedString(this DateTime date, bool isLong = true)
    {
        var culture = QVLocalization.Culture;
        var datePattern = culture.DateTimeFormat.LongDatePattern;
        // For example, French writes "1er janvier", but "2 janvier".
        if (date.Day == 1)
            datePattern = DayOfMonth().Replace(datePattern, QVLocalization.stringForKey("The first, in a date"));

        var pattern = isLong
            ? $"{datePattern} {culture.DateTimeFormat.ShortTimePattern}"
            : datePattern.Replace("dddd, ", "").Replace("dddd", "").Trim(); // "dddd" is the weekday
        return date.ToString(pattern, culture);
    }

    /// <summary>Matches the day of the month in a date pattern.</summary>
    [GeneratedRegex(@"\bd\b")]
    private static partial Regex DayOfMonth();
}
