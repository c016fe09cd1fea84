using System.Globalization;
using System.Numerics;
using System.Text.RegularExpressions;

namespace Verdanova.World;

/// <summary>Stored texts as values, ids, the order of lists, words.</summary>
public static partial class GraphicExtensions
{
    public static bool boolValue(this string? text) => !string.IsNullOrEmpty(text) && bool.Parse(text);

    public static int intValue(this string? text) => string.IsNullOrEmpty(text) ? 0 : Number<int>(text, NumberStyles.Float);

    public static long longValue(this string? text) =>
        string.IsNullOrEmpty(text) ? 0 : Number<long>(text, NumberStyles.Float | NumberStyles.AllowThousands);

    /// <summary>Unlike the others it has no value for an empty text.</summary>
    public static float floatValue(this string text) => Number<float>(text, NumberStyles.Float);

    public static double doubleValue(this string? text) => string.IsNullOrEmpty(text) ? 0 : Number<double>(text, NumberStyles.Float);

    /// <summary>Files hold numbers in one form everywhere. Some may still have them in that of their country.</summary>
    static T Number<T>(string text, NumberStyles style) where T : INumberBase<T> =>
        T.TryParse(text, style, CultureInfo.InvariantCulture, out var number) ? number : T.Parse(text, style, CultureInfo.CurrentCulture);

    public static string capitalizedString(this string text) => text == "" ? "" : char.ToUpperInvariant(text[0]) + text[1..];

    /// <summary>As the language writes it, ß as SS.</summary>
    public static string InCapitals(this string text) => text.ToUpper(QVLocalization.Culture).Replace("ß", "SS");

    /// <summary>Letters and digits that no reseeding of the game's chance repeats: worlds, places and facilities are known by them.</summary>
    public static string RandomStringOfLength(int length) => Ids.New(length);

    /// <summary>Swaps each element with one from its own place on.</summary>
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

    /// <summary>In the shown language and its order: date and time, or only the day.</summary>
    public static string ToLocalizedString(this DateTime date, bool isLong = true)
    {
        var culture = QVLocalization.Culture;
        var day = culture.DateTimeFormat.LongDatePattern;
        if (date.Day == 1) day = DayOfMonth().Replace(day, QVLocalization.stringForKey("The first, in a date")); // "1er janvier"
        return date.ToString(isLong ? $"{day} {culture.DateTimeFormat.ShortTimePattern}"
            : day.Replace("dddd, ", "").Replace("dddd", "").Trim(), culture);
    }

    [GeneratedRegex(@"\bd\b")]
    private static partial Regex DayOfMonth();
}
