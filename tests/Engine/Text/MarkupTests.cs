namespace Verdanova.Engine.Tests;

public sealed class MarkupTests
{
    /// <summary>
    /// The second text shows how the first one is displayed. Brackets contain the style of the text that follows.
    /// </summary>
    [Theory]
    [InlineData("plain", "plain")]
    [InlineData("One.  Two!  Three  3", "One. Two! Three  3")]
    [InlineData("%@/<color=#00ffffff>min</color> left", "%@/[#00FFFFFF]min[] left")]
    [InlineData("<color=red>a<color=#0000FF80>b</color>c</color>", "[#FF5C5CFF]a[#0000FF80]b[#FF5C5CFF]c")]
    [InlineData("<size=20>BIG</size> \n<size=9>small\n </size>", "[20]BIG[] \n[9]small\n ")]
    [InlineData("<B>a<i>b</b>c</i>d", "[b]a[b i]b[i]c[]d")]
    [InlineData("<link=\"https://a.b/c?d=1\">here</link>", "[https://a.b/c?d=1]here")]
    [InlineData("<color=red>still typing", "[#FF5C5CFF]still typing")]
    [InlineData("<color=#12>a</color>", "<color=#12>a</color>")]
    [InlineData("<size=x>1 < 2 > <<b>1</b> </u> <>", "<size=x>1 < 2 > <[b]1[] </u> <>")]
    public void Tags_become_styles_and_everything_else_is_text(string text, string shown) => Assert.Equal(shown, Describe(text));

    [Theory]
    [InlineData("<b>bold</b>")]
    [InlineData("a < b")]
    [InlineData("<<size=9>")]
    public void An_escaped_value_is_shown_as_it_is(string value) =>
    Assert.Equal($"[i]{value}", Describe($"<i>{Label.Escape(value)}</i>"));

    static string Describe(string text)
    {
        var styles = new List<(int Start, TextStyle Style)> { (0, default) };
        var shown = Markup.Parse(text, styles);
        var last = default(TextStyle);
        return string.Concat(styles.Select((part, i) =>
        {
            var end = i + 1 < styles.Count ? styles[i + 1].Start : shown.Length;
            var mark = part.Style == last || part.Start == end ? "" : $"[{DescribeStyle(part.Style)}]";
            last = part.Style;
            return mark + shown[part.Start..end];
        }));
    }

    static string DescribeStyle(TextStyle style) => string.Join(' ', new[]
    {
        style.Size?.ToString(),
        style.Color is { } color ? "#" + Hex(color) : null,
        style.Bold ? "b" : null,
        style.Italic ? "i" : null,
        style.Link,
    }.OfType<string>());

    static string Hex(Color color)
    {
        var bytes = color.ToSKColor();
        return $"{bytes.Red:X2}{bytes.Green:X2}{bytes.Blue:X2}{bytes.Alpha:X2}";
    }
}
