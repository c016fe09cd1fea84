using System.Globalization;
using System.Text;

namespace Verdanova.Engine;

/// <summary>The style that markup gives to a part of a text. Null means that the value of the whole text applies.</summary>
readonly record struct TextStyle(float? Size, Color? Color, bool Bold, bool Italic, string? Link);

/// <summary>
/// A parser for markup tags such as &lt;b&gt; and &lt;color=red&gt;. A tag applies until it is closed or the text ends.
/// </summary>
static class Markup
{
    /// <summary>
    /// An escape character: no tag starts at a "&lt;" that is followed by it. It is invisible, in case it is ever displayed.
    /// </summary>
    const char Literal = '\u2060';

    static readonly Dictionary<string, Func<TextStyle, string, TextStyle?>> tags = new(StringComparer.OrdinalIgnoreCase)
    {
        ["b"] = (style, _) => style with { Bold = true },
        ["i"] = (style, _) => style with { Italic = true },
        ["size"] = (style, value) =>
            float.TryParse(value, NumberStyles.Float, CultureInfo.InvariantCulture, out var size) && size >= 0 ? style with { Size = size } : null,
        ["color"] = (style, value) => ReadColor(value) is { } color ? style with { Color = color } : null,
        ["link"] = (style, value) => value == "" ? null : style with { Link = value },
    };

    // Shades that are readable on the dark glass background of the UI.
    static readonly Dictionary<string, uint> colors = new(StringComparer.OrdinalIgnoreCase)
    {
        ["white"] = 0xFFFFFF,
        ["grey"] = 0x9AA7B4,
        ["black"] = 0x000000,
        ["red"] = 0xFF5C5C,
        ["orange"] = 0xFFA94D,
        ["yellow"] = 0xFFE066,
        ["green"] = 0x69DB7C,
        ["cyan"] = 0x66E0FF,
        ["blue"] = 0x5CA8FF,
        ["purple"] = 0xC792FF,
    };

    /// <summary>Escapes every "&lt;" in a value, except those that are escaped already.</summary>
    public static string Escape(string value) => value.Replace("<" + Literal, "<").Replace("<", "<" + Literal);

    /// <summary>
    /// Returns a text without its tags, and adds each style to <paramref name="styles"/> with the index at which it starts.
    /// Anything that isn't a valid tag stays in the text. A double space between sentences becomes a single one.
    /// </summary>
    public static string Read(string text, List<(int Start, TextStyle Style)> styles)
    {
        text = text.Replace(".  ", ". ").Replace("!  ", "! ");
        var next = text.IndexOf('<');
        if (next < 0) return text;

        var shown = new StringBuilder(text.Length);
        var open = new List<(string Name, string Value)>();
        var done = 0;
        for (; next >= 0; next = text.IndexOf('<', Math.Max(done, next + 1)))
        {
            shown.Append(text, done, next - done);
            done = next;
            if (next + 1 < text.Length && text[next + 1] == Literal)
            {
                shown.Append('<');
                done = next + 2;
                continue;
            }
            var end = text.IndexOf('>', next);
            if (end < 0 || !Take(text.AsSpan(next + 1, end - next - 1), open)) continue;
            var style = open.Aggregate(default(TextStyle), static (style, mark) => tags[mark.Name](style, mark.Value)!.Value);
            if (styles[^1].Start == shown.Length) styles.RemoveAt(styles.Count - 1);
            styles.Add((shown.Length, style));
            done = end + 1;
        }
        return shown.Append(text, done, text.Length - done).ToString();
    }

    /// <summary>
    /// Adds an opening tag to the list of open tags, or removes the one that a closing tag ends. Returns false if the tag is
    /// invalid.
    /// </summary>
    static bool Take(ReadOnlySpan<char> mark, List<(string Name, string Value)> open)
    {
        if (mark is ['/', .. var closed])
        {
            var last = open.Count - 1;
            while (last >= 0 && !closed.Equals(open[last].Name, StringComparison.OrdinalIgnoreCase)) last--;
            if (last >= 0) open.RemoveAt(last);
            return last >= 0;
        }
        var equals = mark.IndexOf('=');
        var name = (equals < 0 ? mark : mark[..equals]).ToString();
        var value = equals < 0 ? "" : mark[(equals + 1)..].Trim('"').ToString();
        if (!tags.TryGetValue(name, out var apply) || apply(default, value) == null) return false;
        open.Add((name, value));
        return true;
    }

    static Color? ReadColor(string value)
    {
        if (colors.TryGetValue(value, out var rgb)) return FromNumber(rgb << 8 | 0xFF);
        if (value is not ['#', .. var digits] || !uint.TryParse(digits, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var number)) return null;
        return digits.Length switch { 6 => FromNumber(number << 8 | 0xFF), 8 => FromNumber(number), _ => null };
    }

    static Color FromNumber(uint rgba) => Color.FromBytes((int)(rgba >> 24), (int)(rgba >> 16 & 255), (int)(rgba >> 8 & 255), (int)(rgba & 255));
}
