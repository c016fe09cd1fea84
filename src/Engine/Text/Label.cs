using System.Numerics;
using SkiaSharp;

namespace Verdanova.Engine;

/// <summary>
/// A text on a canvas. It may carry marks: &lt;color=#RRGGBBAA&gt;, &lt;color=red&gt;, &lt;size=20&gt;, &lt;b&gt;, &lt;i&gt; and
/// &lt;link=where&gt;, each up to its closing mark. Places in it are measured from the rectangle's lower left corner, y upwards;
/// indices count the 16-bit units of the text as it is shown.
/// </summary>
public class Label : Graphic, ILayoutElement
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
            Node.MarkLayout();
        }
    }

    /// <summary>A face by its name: "Montserrat-Light".</summary>
    public string Font { get => format.Font; set => Format = format with { Font = value }; }

    public float Size { get => format.Size; set => Format = format with { Size = value }; }
    public bool Bold { get => format.Bold; set => Format = format with { Bold = value }; }

    /// <summary>Takes the largest size between the two bounds at which the text fits its rectangle, instead of <see cref="Size"/>.</summary>
    public bool BestFit { get => format.BestFit; set => Format = format with { BestFit = value }; }

    public float BestFitMin { get => format.BestFitMin; set => Format = format with { BestFitMin = value }; }
    public float BestFitMax { get => format.BestFitMax; set => Format = format with { BestFitMax = value }; }
    public Alignment Alignment { get => format.Alignment; set => Format = format with { Alignment = value }; }

    /// <summary>Extra space between two characters, in hundredths of the size.</summary>
    public float LetterSpacing { get => format.LetterSpacing; set => Format = format with { LetterSpacing = value }; }

    /// <summary>The distance between lines, as a multiple of the usual one.</summary>
    public float LineSpacing { get => format.LineSpacing; set => Format = format with { LineSpacing = value }; }

    /// <summary>Marks in the text count as such and are not shown.</summary>
    public bool IsMarkup { get => format.IsMarkup; set => Format = format with { IsMarkup = value }; }

    /// <summary>Lines end at the rectangle's edge; otherwise only where the text says so.</summary>
    public bool Wraps { get => format.Wraps; set => Format = format with { Wraps = value }; }

    /// <summary>What doesn't fit the rectangle is left out, and an ellipsis says so; otherwise it stands over.</summary>
    public bool Ellipsis { get => format.Ellipsis; set => Format = format with { Ellipsis = value }; }

    public Shadow? Shadow { get; set; }

    /// <summary>The size that the text has: <see cref="Size"/>, or what the best fit has found.</summary>
    public float FittedSize => Layout.Size;

    public int LineCount => Layout.LineCount;
    public float PreferredWidth => layout.Measure(text, format, float.PositiveInfinity).X;
    public float PreferredHeight => layout.Measure(text, format, Node.Box.Width).Y;

    TextFormat Format
    {
        set
        {
            if (format == value) return;
            format = value;
            Node.MarkLayout();
        }
    }

    TextLayout Layout
    {
        get
        {
            layout.Arrange(text, format, Node.Box.Size);
            return layout;
        }
    }

    /// <summary>Makes a value fit for a text with marks: nothing in it is taken for one.</summary>
    public static string Escape(string value) => Markup.Escape(value);

    /// <summary>What the link at a point says, or none.</summary>
    public string? LinkAt(Vector2 point) => Layout.LinkAt(point);

    /// <summary>The place before the character at an index, one unit wide and as high as its line.</summary>
    public Rect CaretAt(int index) => Layout.CaretAt(index);

    /// <summary>The index of the boundary between two characters that is nearest to a point.</summary>
    public int IndexAt(Vector2 point) => Layout.IndexAt(point);

    /// <summary>The rectangles, one for each line, that cover the characters from one index up to another.</summary>
    public void GetSelection(int from, int to, List<Rect> into)
    {
        into.Clear();
        Layout.GetSelection(from, to, into);
    }

    public override void Paint(SKCanvas canvas, Vector2 size, float opacity)
    {
        layout.Arrange(text, format, size);
        layout.Draw(canvas, Shade(opacity), Shadow);
    }
}
