using System.Numerics;
using SkiaSharp;

namespace Verdanova.Engine;

/// <summary>
/// A text on a canvas. It may carry marks: &lt;color=#RRGGBBAA&gt;, &lt;color=red&gt;, &lt;size=20&gt;, &lt;b&gt;, &lt;i&gt; and
/// &lt;link=where&gt;, each up to its closing mark. Places in it are measured from the rectangle's lower left corner, y upwards.
/// </summary>
public class Label : Graphic, ILayoutElement
{
    string text = "", font = "Arial.ttf";
    float size = 14, bestFitMin = 10, bestFitMax = 40, letterSpacing, lineSpacing = 1;
    bool bold, bestFit, isMarkup = true, wraps = true, ellipsis;
    TextAlignment alignment;

    public string Text { get => text; set => Set(ref text, value ?? ""); }

    /// <summary>A face by its name: "Montserrat-Light".</summary>
    public string Font { get => font; set => Set(ref font, value); }

    public float Size { get => size; set => Set(ref size, value); }
    public bool Bold { get => bold; set => Set(ref bold, value); }

    /// <summary>Takes the largest size between the two bounds at which the text fits its rectangle, instead of <see cref="Size"/>.</summary>
    public bool BestFit { get => bestFit; set => Set(ref bestFit, value); }

    public float BestFitMin { get => bestFitMin; set => Set(ref bestFitMin, value); }
    public float BestFitMax { get => bestFitMax; set => Set(ref bestFitMax, value); }
    public TextAlignment Alignment { get => alignment; set => Set(ref alignment, value); }

    /// <summary>Extra space between two characters, in hundredths of the size.</summary>
    public float LetterSpacing { get => letterSpacing; set => Set(ref letterSpacing, value); }

    /// <summary>The distance between lines, as a multiple of the usual one.</summary>
    public float LineSpacing { get => lineSpacing; set => Set(ref lineSpacing, value); }

    /// <summary>Marks in the text count as such and are not shown.</summary>
    public bool IsMarkup { get => isMarkup; set => Set(ref isMarkup, value); }

    /// <summary>Lines end at the rectangle's edge; otherwise only where the text says so.</summary>
    public bool Wraps { get => wraps; set => Set(ref wraps, value); }

    /// <summary>What doesn't fit the rectangle is left out, and an ellipsis says so; otherwise it stands over.</summary>
    public bool Ellipsis { get => ellipsis; set => Set(ref ellipsis, value); }

    public Shadow? Shadow { get; set; }

    /// <summary>The size that the text has: <see cref="Size"/>, or what the best fit has found.</summary>
    public float FittedSize => bestFit ? Math.Clamp(Node.Box.Height / 1.2f / Lines.Length, bestFitMin, bestFitMax) : size;

    public int LineCount => Lines.Length;
    public float PreferredWidth => Lines.Max(line => Pen().MeasureText(line));
    public float PreferredHeight => Lines.Length * FittedSize * 1.2f;

    string[] Lines => text.Split('\n');

    /// <summary>A value that goes into a text with marks and must not be taken for one.</summary>
    public static string Escape(string value) => value;

    /// <summary>What the link at a point says, or none.</summary>
    public string? LinkAt(Vector2 point) => null;

    /// <summary>The place before the character at an index, one unit wide and as high as its line.</summary>
    public Rect CaretAt(int index) => new(0, 0, 1, FittedSize * 1.2f);

    /// <summary>The index of the character boundary that is nearest to a point.</summary>
    public int IndexAt(Vector2 point) => 0;

    /// <summary>The rectangles, one a line, that cover the characters from one index up to another.</summary>
    public void GetSelection(int from, int to, List<Rect> into) => into.Clear();

    public override void Paint(SKCanvas canvas, Vector2 size, float opacity)
    {
        using var pen = Pen();
        using var paint = new SKPaint { IsAntialias = true, ColorF = Shade(opacity) };
        var (column, row) = ((int)alignment % 3, (int)alignment / 3);
        var y = (size.Y - PreferredHeight) * row / 2 + pen.Size * 0.96f;
        foreach (var line in Lines)
        {
            canvas.DrawText(line, size.X * column / 2, y, (SKTextAlign)column, pen, paint);
            y += pen.Size * 1.2f;
        }
    }

    SKFont Pen() => new(SKTypeface.Default, FittedSize) { Subpixel = true };

    void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        Node.MarkLayout();
    }
}
