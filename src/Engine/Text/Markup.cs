using System.Globalization;
using System.Text;

namespace Verdanova.Engine;

/// <summary>The style that tags apply to part of the text. The size, color, and link are null if no tag sets them.</summary>
readonly record struct TextStyle(float? Size, Color? Color, bool Bold, bool Italic, string? Link);

/// <summary>
/// Parses markup tags, such as &lt;b&gt; and &lt;color=red&gt;. A tag applies until it is closed or the text ends.
/// </summary>
static class Markup
{
    /// <summary>
    /// The character that marks a preceding "&lt;" as plain text instead of the start of a tag. It is invisible, in case the text
    /// is displayed without being parsed.
    /// </summary>
    const char EscapeCharacter = '\u2060';

    /// <summary>An opening tag. The value of &lt;size=20&gt; is "20". If a tag has no "=", its value is empty.</summary>
    readonly record struct Tag(string Name, string Value);

    /// <summary>
    /// The effect of each tag. The functions take the style outside the tag and the value of the tag. They return the style
    /// inside the tag, or null if the value is invalid.
    /// </summary>
    static readonly Dictionary<string, Func<TextStyle, string, TextStyle?>> tagEffects = new(StringComparer.OrdinalIgnoreCase)
    {
        ["b"] = static (style, _) => style with { Bold = true },
        ["i"] = static (style, _) => style with { Italic = true },
        ["size"] = static (style, value) => ParseSize(value) is { } size ? style with { Size = size } : null,
        ["color"] = static (style, value) => ParseColor(value) is { } color ? style with { Color = color } : null,
        ["link"] = static (style, value) => value == "" ? null : style with { Link = value },
    };

    // The shades are chosen to be readable on the dark glass background of the user interface.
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

    /// <summary>Escapes each "&lt;" in a value, unless it is already escaped.</summary>
    public static string Escape(string value)
    {
        var unescaped = value.Replace("<" + EscapeCharacter, "<");
        return unescaped.Replace("<", "<" + EscapeCharacter);
    }

    /// <summary>
    /// Returns the text without its tags and escape characters. Adds the style of each part to <paramref name="styles"/>, along
    /// with the index at which the part starts. The list must already contain the initial style. Anything that isn't a valid tag
    /// stays in the text. Double spaces after a period or an exclamation point are replaced with single spaces.
    /// </summary>
    public static string Parse(string text, List<(int Start, TextStyle Style)> styles)
    {
        text = text.Replace(".  ", ". ").Replace("!  ", "! ");
        if (!text.Contains('<')) return text;

        var output = new StringBuilder(text.Length);
        var openTags = new List<Tag>();
        var position = 0;
        while (position < text.Length)
        {
            var rest = text.AsSpan(position);
            if (rest is ['<', EscapeCharacter, ..])
            {
                output.Append('<');
                position += 2;
            }
            else if (rest[0] == '<' && TryApplyTag(rest, openTags, out var tagLength))
            {
                AddStyle(styles, output.Length, CombineStyles(openTags));
                position += tagLength;
            }
            else
            {
                output.Append(rest[0]);
                position++;
            }
        }
        return output.ToString();
    }

    /// <summary>
    /// Processes the tag at the start of the text. An opening tag is added to <paramref name="openTags"/>, and a closing tag
    /// removes the tag that it closes. Returns false if the text doesn't start with a valid tag.
    /// </summary>
    static bool TryApplyTag(ReadOnlySpan<char> text, List<Tag> openTags, out int tagLength)
    {
        tagLength = text.IndexOf('>') + 1;
        if (tagLength == 0) return false;

        var content = text[1..(tagLength - 1)];
        return content is ['/', .. var name] ? TryCloseTag(name, openTags) : TryOpenTag(content, openTags);
    }

    /// <summary>Adds an opening tag to <paramref name="openTags"/>. Returns false if the tag or its value is invalid.</summary>
    /// <param name="content">The text between the angle brackets.</param>
    static bool TryOpenTag(ReadOnlySpan<char> content, List<Tag> openTags)
    {
        var equals = content.IndexOf('=');
        var tag = equals < 0
            ? new Tag(content.ToString(), Value: "")
            : new Tag(content[..equals].ToString(), content[(equals + 1)..].Trim('"').ToString());
        var isValid = tagEffects.TryGetValue(tag.Name, out var applyTo) && applyTo(default, tag.Value) != null;
        if (isValid)
            openTags.Add(tag);
        return isValid;
    }

    /// <summary>Removes the most recently opened tag with the given name. Returns false if there is none.</summary>
    static bool TryCloseTag(ReadOnlySpan<char> name, List<Tag> openTags)
    {
        for (var i = openTags.Count - 1; i >= 0; i--)
        {
            if (!name.Equals(openTags[i].Name, StringComparison.OrdinalIgnoreCase)) continue;

            openTags.RemoveAt(i);
            return true;
        }
        return false;
    }

    /// <summary>
    /// Returns the combined style of all open tags. If two tags set the same property, the one that was opened later wins.
    /// </summary>
    static TextStyle CombineStyles(List<Tag> openTags)
    {
        var style = default(TextStyle);
        foreach (var tag in openTags)
            style = tagEffects[tag.Name](style, tag.Value)!.Value;
        return style;
    }

    /// <summary>Adds a style that starts at an index. If the previous style starts at the same index, it is replaced.</summary>
    static void AddStyle(List<(int Start, TextStyle Style)> styles, int start, TextStyle style)
    {
        if (styles[^1].Start == start)
            styles.RemoveAt(styles.Count - 1);
        styles.Add((start, style));
    }

    static float? ParseSize(string value)
    {
        var isNumber = float.TryParse(value, NumberStyles.Float, CultureInfo.InvariantCulture, out var size);
        return isNumber && size >= 0 ? size : null;
    }

    /// <summary>
    /// Returns the color for a name, or for a value such as #RRGGBB or #RRGGBBAA. Returns null if the value is invalid.
    /// </summary>
    static Color? ParseColor(string value)
    {
        if (colors.TryGetValue(value, out var rgb)) return FromRgb(rgb);
        if (value is not ['#', .. var digits]) return null;
        if (!uint.TryParse(digits, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var number)) return null;

        return digits.Length switch
        {
            6 => FromRgb(number),
            8 => FromRgba(number),
            _ => null,
        };
    }

    static Color FromRgb(uint rgb) => FromRgba(rgb << 8 | 0xFF);

    static Color FromRgba(uint rgba) =>
        Color.FromBytes((int)(rgba >> 24), (int)(rgba >> 16 & 0xFF), (int)(rgba >> 8 & 0xFF), (int)(rgba & 0xFF));
}
