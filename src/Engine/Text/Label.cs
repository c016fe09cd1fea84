using System.Numerics;
using SkiaSharp;

namespace Verdanova.Engine;

/// <summary>
/// A text on a canvas. It may contain the tags &lt;color=#RRGGBBAA&gt;, &lt;color=red&gt;, &lt;size=20&gt;, &lt;b&gt;, &lt;i&gt;
/// and &lt;link=target&gt;, which apply until they are closed. Points are measured from the lower left corner of the rectangle,
/// with y pointing up. Indices count the UTF-16 code units of the text without its tags.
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

    /// <summary>The name of the font, including its weight: "Montserrat-Light".</summary>
    public string Font { get => format.Font; set => SetFormat(format with { Font = value }); }

    public float Size { get => format.Size; set => SetFormat(format with { Size = value }); }
    public bool Bold { get => format.Bold; set => SetFormat(format with { Bold = value }); }

    /// <summary>
    /// Whether to use the largest size from <see cref="BestFitMin"/> to <see cref="BestFitMax"/> at which the text fits its
    /// rectangle, instead of <see cref="Size"/>.
    /// </summary>
    public bool BestFit { get => format.BestFit; set => SetFormat(format with { BestFit = value }); }

    public float BestFitMin { get => format.BestFitMin; set => SetFormat(format with { BestFitMin = value }); }
    public float BestFitMax { get => format.BestFitMax; set => SetFormat(format with { BestFitMax = value }); }
    public Alignment Alignment { get => format.Alignment; set => SetFormat(format with { Alignment = value }); }

    /// <summary>The extra space between characters, in hundredths of the font size.</summary>
    public float LetterSpacing { get => format.LetterSpacing; set => SetFormat(format with { LetterSpacing = value }); }

    /// <summary>The distance between lines, as a multiple of the default distance.</summary>
    public float LineSpacing { get => format.LineSpacing; set => SetFormat(format with { LineSpacing = value }); }

    /// <summary>Whether tags in the text set its style. Otherwise they are shown as plain text.</summary>
    public bool IsMarkup { get => format.IsMarkup; set => SetFormat(format with { IsMarkup = value }); }

    /// <summary>Whether lines wrap at the edge of the rectangle. Otherwise they only end at the newlines in the text.</summary>
    public bool Wraps { get => format.Wraps; set => SetFormat(format with { Wraps = value }); }

    /// <summary>Whether text that doesn't fit the rectangle is cut off with an ellipsis. Otherwise it overflows.</summary>
    public bool CutsOffOverflow { get => format.CutsOffOverflow; set => SetFormat(format with { CutsOffOverflow = value }); }

    public Shadow? Shadow { get; set; }

    /// <summary>The actual font size: <see cref="Size"/>, or the one that <see cref="BestFit"/> has found.</summary>
    public float FittedSize => GetArrangedLayout().FontSize;

    public int LineCount => GetArrangedLayout().LineCount;
    public float PreferredWidth => layout.Measure(text, format, float.PositiveInfinity).X;
    public float PreferredHeight => layout.Measure(text, format, Node.Box.Width).Y;

    /// <summary>Escapes a value that is inserted into a text with markup, so that nothing in it is read as a tag.</summary>
    public static string Escape(string value) => Markup.Escape(value);

    /// <summary>Returns markup that shows a part of a text in another color.</summary>
    public static string Colored(string text, Color color)
    {
        var shade = color.ToSKColor();
        return $"<color=#{shade.Red:X2}{shade.Green:X2}{shade.Blue:X2}>{text}</color>";
    }

    /// <summary>Returns the target of the link at a point, or null if there is none.</summary>
    public string? GetLinkAt(Vector2 point) => GetArrangedLayout().GetLinkAt(point);

    /// <summary>
    /// Returns the rectangle of a caret before the character at an index. It is one unit wide and as high as its line.
    /// </summary>
    public Rect GetCaretRect(int index) => GetArrangedLayout().GetCaretRect(index);

    /// <summary>Returns the index of the caret position that is nearest to a point.</summary>
    public int GetCaretIndexAt(Vector2 point) => GetArrangedLayout().GetCaretIndexAt(point);

    /// <summary>
    /// Fills a list with the rectangles that cover a range of characters, one for each line. The character at
    /// <paramref name="to"/> isn't part of the range.
    /// </summary>
    public void GetSelectionRects(int from, int to, List<Rect> rects)
    {
        rects.Clear();
        GetArrangedLayout().GetSelectionRects(from, to, rects);
    }

    public override void Paint(SKCanvas canvas, Vector2 size, float opacity)
    {
        layout.Arrange(text, format, size);
        layout.Draw(canvas, Shade(opacity), Shadow);
    }

    void SetFormat(in TextFormat newFormat)
    {
        if (format == newFormat) return;
        format = newFormat;
        Node.InvalidateLayout();
    }

    /// <summary>Returns the layout of the current text in the current rectangle.</summary>
    TextLayout GetArrangedLayout()
    {
        layout.Arrange(text, format, Node.Box.Size);
        return layout;
    }
}
