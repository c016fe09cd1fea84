using System.Numerics;
using System.Runtime.InteropServices;

namespace Verdanova.Engine;

/// <summary>
/// A text in its place: which glyphs stand where. Kept until something about it changes, and then only what has to be is done
/// again. Its places are units from the upper left corner of the rectangle, y downwards.
/// </summary>
sealed partial class TextLayout
{
    // A line is so high, and its letters stand so far below its top, in parts of the size. All fonts get the same: a screen
    // looks alike on every system, and capitals stand in the middle of their line.
    const float LineHeight = 1.2f, Foot = 0.955f;

    /// <summary>What rounding may add to a text that was measured before.</summary>
    const float Tolerance = 0.01f;

    /// <summary>Neighbouring glyphs of one face and style.</summary>
    readonly record struct Run(Face Face, TextStyle Style);

    /// <summary>The glyphs from one up to another. Blanks at the end don't count for the width.</summary>
    record struct Line(int From, int To, float Width, float Top, float Size)
    {
        public float Left { get; set; }

        /// <summary>An ellipsis stands for the rest.</summary>
        public bool IsCut { get; set; }

        public readonly float Bottom => Top + Size * LineHeight;
    }

    /// <summary>How far a line has come before a glyph, with blanks at its end and without, and its largest size.</summary>
    record struct Progress(int At, float X, float Ink, float Size);

    readonly List<(int Start, TextStyle Style)> styles = [];
    readonly List<Run> runs = [];
    readonly List<Glyph> glyphs = [];
    readonly List<Line> lines = [];
    string source = "", text = "";
    TextFormat format;
    Vector2 box;
    bool isArranged;
    int generation = -1;

    /// <summary>The size that the text has in the end.</summary>
    public float Size { get; private set; }

    /// <summary>The face that an ellipsis is drawn with.</summary>
    Face Dots => Fonts.Get(format.Font, format.Bold, false).For("…", 0, null);

    public int LineCount => text == "" ? 0 : lines.Count;

    /// <summary>Makes this the layout of a text in a rectangle; free if it is that already.</summary>
    public void Arrange(string newSource, in TextFormat newFormat, Vector2 newBox)
    {
        Take(newSource, newFormat);
        if (isArranged && box == newBox) return;
        (box, isArranged, isDrawn) = (newBox, true, false);
        BreakAt(format.BestFit ? FindSize() : format.Size);
        if (format.BestFit && EndsAlone) KeepLastCompany();
        if (format.Ellipsis) Shorten();
        Align();
    }

    /// <summary>The room that a text takes if its lines may be so wide.</summary>
    public Vector2 Measure(string newSource, in TextFormat newFormat, float width)
    {
        Take(newSource, newFormat);
        if (text == "") return Vector2.Zero;
        return Break(format.BestFit ? Math.Clamp(format.Size, format.BestFitMin, format.BestFitMax) : format.Size, width).Extent;
    }

    void Take(string newSource, in TextFormat newFormat)
    {
        var isShaped = generation == Fonts.Generation && source == newSource;
        if (isShaped && format == newFormat) return;
        isShaped &= (format.Font, format.Bold, format.IsMarkup) == (newFormat.Font, newFormat.Bold, newFormat.IsMarkup);
        (source, format, generation, isArranged) = (newSource, newFormat, Fonts.Generation, false);
        if (!isShaped) Shape();
    }

    void Shape()
    {
        glyphs.Clear();
        runs.Clear();
        styles.Clear();
        styles.Add((0, default));
        text = format.IsMarkup ? Markup.Read(source, styles) : source;
        for (var i = 0; i < styles.Count; i++)
        {
            var (at, style) = styles[i];
            var end = i + 1 < styles.Count ? styles[i + 1].Start : text.Length;
            var own = Fonts.Get(format.Font, format.Bold || style.Bold, style.Italic);
            while (at < end)
            {
                var isNewline = text[at] == '\n';
                var face = isNewline ? own : own.For(text, at, null);
                var next = at + 1;
                while (!isNewline && next < end && text[next] != '\n' && own.For(text, next, face) == face) next++;
                if (isNewline) glyphs.Add(new Glyph { At = at, Run = runs.Count, Kind = GlyphKind.Newline });
                else face.Shape(text, at, next - at, runs.Count, glyphs);
                runs.Add(new Run(face, style));
                at = next;
            }
        }
    }

    /// <summary>The largest size, in steps of a half, at which everything fits and no word has to be cut.</summary>
    float FindSize()
    {
        var (low, high) = (Math.Max(1, (int)MathF.Ceiling(format.BestFitMin * 2)), (int)(format.BestFitMax * 2));
        while (low < high)
        {
            var middle = (low + high + 1) / 2;
            var (extent, cutsWords) = Break(middle / 2f, box.X);
            if (!cutsWords && extent.X <= box.X + Tolerance && extent.Y <= box.Y + Tolerance) low = middle;
            else high = middle - 1;
        }
        return low / 2f;
    }

    void BreakAt(float size)
    {
        Size = size;
        lines.Clear();
        Break(size, box.X, lines);
    }

    /// <summary>Where words aren't parted, a last character on a line of its own looks cut off, also with a mark behind it.</summary>
    bool EndsAlone => lines.Count > 1 && lines[^1].From >= glyphs.Count - (glyphs[^1].MayBeginLine ? 1 : 2)
        && glyphs[lines[^1].From - 1].Kind is not (GlyphKind.Blank or GlyphKind.Newline);

    /// <summary>In a text that is a little smaller it may stand with others.</summary>
    void KeepLastCompany()
    {
        var (fitting, least) = (Size, Math.Max(format.BestFitMin, 0.8f * Size));
        while (EndsAlone && Size - 0.5f >= least) BreakAt(Size - 0.5f);
        if (EndsAlone) BreakAt(fitting);
    }

    /// <summary>Finds the lines for a size and a width, and the room that they take.</summary>
    (Vector2 Extent, bool CutsWords) Break(float size, float width, List<Line>? into = null)
    {
        var all = CollectionsMarshal.AsSpan(glyphs);
        var edge = format.Wraps ? width + Tolerance : float.PositiveInfinity;
        var cutsWords = false;
        var first = 0;
        float widest = 0, top = 0, bottom = 0;
        // Where the line is, where the last character began, and where the line could have ended well.
        Progress now = default, character = default, chance = default;

        for (var i = 0; i < all.Length; i++)
        {
            ref var glyph = ref all[i];
            var own = SizeOf(glyph, size);
            now.At = i;
            if (glyph.Kind == GlyphKind.Newline)
            {
                End(i == first ? now with { Size = own } : now, i + 1);
                continue;
            }
            if (glyph.Kind != GlyphKind.Joined) character = now;
            if (glyph.MayBeginLine) chance = now;

            var x = now.X + Step(glyph, own, i == first);
            if (x > edge && glyph.Kind != GlyphKind.Blank && character.At > first)
            {
                var isGood = chance.At > first;
                cutsWords |= !isGood;
                i = (isGood ? chance : character).At;
                End(isGood ? chance : character, i--);
                continue;
            }
            now.X = x;
            if (glyph.Kind != GlyphKind.Blank || !format.Wraps) now.Ink = x;
            now.Size = Math.Max(now.Size, own);
        }
        now.At = all.Length;
        if (now.At == first) now.Size = first > 0 ? SizeOf(all[^1], size) : size;
        End(now, now.At);
        return (new Vector2(widest, bottom), cutsWords);

        void End(in Progress line, int next)
        {
            into?.Add(new Line(first, line.At, line.Ink, top, line.Size));
            widest = Math.Max(widest, line.Ink);
            bottom = top + line.Size * LineHeight;
            top += line.Size * LineHeight * format.LineSpacing;
            first = next;
            now = default;
        }
    }

    /// <summary>Leaves out what doesn't fit the rectangle.</summary>
    void Shorten()
    {
        var count = lines.Count;
        while (count > 1 && lines[count - 1].Bottom > box.Y + Tolerance) count--;
        var isShort = count < lines.Count;
        lines.RemoveRange(count, lines.Count - count);

        foreach (ref var line in CollectionsMarshal.AsSpan(lines))
            if (line.Width > box.X + Tolerance || isShort && line.From == lines[^1].From) Cut(ref line);
    }

    void Cut(ref Line line)
    {
        var dots = Dots.Ellipsis.Advance * line.Size;
        var (to, x, width) = (line.From, 0f, 0f);
        for (var i = line.From; i < line.To; i++)
        {
            x += Step(glyphs[i], SizeOf(glyphs[i], Size), i == line.From);
            if (x + dots > box.X + Tolerance) break;
            if (glyphs[i].Kind != GlyphKind.Blank) (to, width) = (i + 1, x);
        }
        line = line with { To = to, Width = width + dots, IsCut = true };
    }

    void Align()
    {
        var share = format.Alignment.Share();
        var down = (box.Y - lines[^1].Bottom) * share.Y;
        foreach (ref var line in CollectionsMarshal.AsSpan(lines)) (line.Left, line.Top) = ((box.X - line.Width) * share.X, line.Top + down);
    }

    /// <summary>The size of a glyph in a text of some size. Marks give their own, but not beyond what fits best.</summary>
    float SizeOf(in Glyph glyph, float size) =>
        CollectionsMarshal.AsSpan(runs)[glyph.Run].Style.Size is not { } own ? size : format.BestFit ? Math.Min(own, size) : own;

    /// <summary>How far a glyph moves on what follows it, the space before it included.</summary>
    float Step(in Glyph glyph, float own, bool isFirst) =>
        own * (glyph.Advance + (isFirst || glyph.Kind == GlyphKind.Joined ? 0 : format.LetterSpacing / 100));
}
