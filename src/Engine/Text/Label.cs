using System.Numerics;
using SkiaSharp;

namespace Verdanova.Engine;

/// <summary>
/// Displays text on a canvas. The text can contain the tags &lt;color=#RRGGBBAA&gt;, &lt;color=red&gt;, &lt;size=20&gt;,
/// &lt;b&gt;, &lt;i&gt;, and &lt;link=target&gt;. Each tag applies until it is closed. Points are measured from the lower-left
/// corner of the label, with y pointing up. Character indices refer to the text without its tags and count UTF-16 code units.
/// </summary>
public class Label : Graphic, IMeasurable
{
    readonly TextLayout layout = new();
    TextFormat format = new();
    string text = "";

    public string Text
    {
        get => text;
        set
        {
            value ??= "";
            if (text == value) return;

            text = value;
            Node.InvalidateLayout();
        }
    }

    /// <summary>The name of the font, including its weight, such as "Montserrat-Light".</summary>
    public string Font { get => format.Font; set => SetFormat(format with { Font = value }); }

    public float Size { get => format.Size; set => SetFormat(format with { Size = value }); }
    public bool Bold { get => format.Bold; set => SetFormat(format with { Bold = value }); }

    /// <summary>
    /// Whether to fit the font size to the rectangle. If so, the label uses the largest size between <see cref="BestFitMin"/> and
    /// <see cref="BestFitMax"/> at which the text fits, instead of <see cref="Size"/>.
    /// </summary>
    public bool BestFit { get => format.BestFit; set => SetFormat(format with { BestFit = value }); }

    public float BestFitMin { get => format.BestFitMin; set => SetFormat(format with { BestFitMin = value }); }
    public float BestFitMax { get => format.BestFitMax; set => SetFormat(format with { BestFitMax = value }); }
    public Alignment Alignment { get => format.Alignment; set => SetFormat(format with { Alignment = value }); }

    /// <summary>The extra space between characters, as a percentage of the font size.</summary>
    public float LetterSpacing { get => format.LetterSpacing; set => SetFormat(format with { LetterSpacing = value }); }

    /// <summary>The distance between lines, as a multiple of the default distance.</summary>
    public float LineSpacing { get => format.LineSpacing; set => SetFormat(format with { LineSpacing = value }); }

    /// <summary>Whether to apply the tags in the text. Otherwise, they are shown as plain text.</summary>
    public bool IsMarkup { get => format.IsMarkup; set => SetFormat(format with { IsMarkup = value }); }

    /// <summary>Whether lines wrap at the edge of the rectangle. Otherwise, the text only breaks at newlines.</summary>
    public bool Wraps { get => format.Wraps; set => SetFormat(format with { Wraps = value }); }

    /// <summary>
    /// Whether text that doesn't fit the rectangle is truncated with an ellipsis. Otherwise, it extends beyond the rectangle.
    /// </summary>
    public bool CutsOffOverflow { get => format.CutsOffOverflow; set => SetFormat(format with { CutsOffOverflow = value }); }

    public Shadow? Shadow { get; set; }

    /// <summary>
    /// The font size that is actually used: <see cref="Size"/>, or the size that <see cref="BestFit"/> has chosen.
    /// </summary>
    public float FittedSize => GetArrangedLayout().FontSize;

    public int LineCount => GetArrangedLayout().LineCount;
    public float PreferredWidth => layout.Measure(text, format, float.PositiveInfinity).X;
    public float PreferredHeight => layout.Measure(text, format, Node.Box.Width).Y;

    /// <summary>Escapes a value for use in text with markup, so that no part of the value is treated as a tag.</summary>
    public static string Escape(string value) => Markup.Escape(value);

    /// <summary>Returns markup that displays the text in the given color. The alpha value of the color is ignored.</summary>
    public static string Colored(string text, Color color)
    {
        var shade = color.ToSKColor();
        return $"<color=#{shade.Red:X2}{shade.Green:X2}{shade.Blue:X2}>{text}</color>";
    }

    /// <summary>Returns the target of the link at a point, or null if there is none.</summary>
    public string? GetLinkAt(Vector2 point) => GetArrangedLayout().GetLinkAt(point);

    /// <summary>
    /// Returns the rectangle of a caret before the character at an index. The caret is one unit wide and as tall as its line.
    /// </summary>
    public Rect GetCaretRect(int index) => GetArrangedLayout().GetCaretRect(index);

    /// <summary>Returns the index of the caret position nearest to a point.</summary>
    public int GetCaretIndexAt(Vector2 point) => GetArrangedLayout().GetCaretIndexAt(point);

    /// <summary>
    /// Replaces the contents of the list with the rectangles that cover a range of characters, one for each line. The character
    /// at <paramref name="to"/> isn't included.
    /// </summary>
    public void GetSelectionRects(int from, int to, List<Rect> rects)
    {
        rects.Clear();
        GetArrangedLayout().GetSelectionRects(from, to, rects);
    }

    public override void Paint(SKCanvas canvas, Vector2 size, float opacity)
    {
        layout.Arrange(text, format, size);
        layout.Draw(canvas, GetPaintColor(opacity), Shadow);
    }

    void SetFormat(in TextFormat newFormat)
    {
        if (format == newFormat) return;

        format = newFormat;
        Node.InvalidateLayout();
    }

    /// <summary>Updates the layout for the current text and rectangle, and returns it.</summary>
    TextLayout GetArrangedLayout()
    {
        layout.Arrange(text, format, Node.Box.Size);
        return layout;
    }
}
