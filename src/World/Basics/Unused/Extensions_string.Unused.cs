using System.Globalization;
using System.Text;

namespace Verdanova.World;

public static partial class Extensions_string
{
    static readonly Dictionary<string, Color> colors = new()
    {
        ["red"] = new(1, 0, 0),
        ["green"] = new(0, 1, 0),
        ["blue"] = new(0, 0, 1),
        ["white"] = Color.White,
        ["black"] = Color.Black,
        ["yellow"] = Color.FromBytes(255, 235, 4),
        ["gray"] = new(0.5f, 0.5f, 0.5f),
        ["grey"] = new(0.5f, 0.5f, 0.5f),
        ["clear"] = Color.Clear,
    };

    /// <summary>Returns the color with the given name, ignoring case. Throws an exception if the name is unknown.</summary>
    public static Color ToColor(this string color) => colors[color.ToLowerInvariant()];

    public static bool BoolValue(this string text) => text != "" && bool.Parse(text);
    public static long LongValue(this string text) => text == "" ? 0 : long.Parse(text, CultureInfo.InvariantCulture);
    public static float FloatValue(this string text) => float.Parse(text, CultureInfo.InvariantCulture);
    public static double DoubleValue(this string text) => text == "" ? 0 : double.Parse(text, CultureInfo.InvariantCulture);

    public static bool Contains(this string source, string search, bool caseSensitive) =>
        source.Contains(search, caseSensitive ? StringComparison.Ordinal : StringComparison.OrdinalIgnoreCase);

    public static bool ContainsAll(this string source, IEnumerable<string> searchTerms) => searchTerms.All(source.Contains);

    /// <summary>Replaces the first occurrence of a text. If there is none, nothing changes.</summary>
    public static string ReplaceFirst(this string text, string search, string replace)
    {
        var start = text.IndexOf(search, StringComparison.Ordinal);
        return start < 0 ? text : text.Remove(start, search.Length).Insert(start, replace);
    }

    /// <summary>
    /// Replaces the search text that occurs first. If several of them start at the same position, the one that comes first in
    /// <paramref name="searchStrings"/> is replaced.
    /// </summary>
    public static string ReplaceFirst(this string text, IEnumerable<string> searchStrings, string replace)
    {
        var firstSearch = searchStrings.Where(text.Contains).MinBy(search => text.IndexOf(search, StringComparison.Ordinal));
        if (firstSearch != null) return text.ReplaceFirst(firstSearch, replace);

        Log.Error($"Placeholder not found: {text}");
        return text;
    }

    /// <summary>Removes all repetitions of <paramref name="target"/> from the start and the end of the text.</summary>
    public static string Trim(this string text, string target) => text.TrimStart(target).TrimEnd(target);

    public static string TrimStart(this string text, string target)
    {
        while (text.StartsWith(target, StringComparison.Ordinal))
            text = text[target.Length..];
        return text;
    }

    public static string TrimEnd(this string text, string target)
    {
        while (text.EndsWith(target, StringComparison.Ordinal))
            text = text[..^target.Length];
        return text;
    }

    /// <summary>Appends a text, with the delimiter before it unless it is the first one.</summary>
    public static void AppendWithDelimiter(this StringBuilder builder, string append, string delimiter)
    {
        if (builder.Length > 0)
            builder.Append(delimiter);
        builder.Append(append);
    }
}
