using System.Numerics;
using System.Runtime.InteropServices;

namespace Verdanova.Engine;

/// <summary>
/// The layout of a text in a rectangle: its glyphs, lines and positions. It is cached, and a change only repeats the steps that
/// depend on it. Positions are in units from the upper left corner of the rectangle, with y pointing down.
/// </summary>
sealed partial class TextLayout
{
    // The height of a line, and the distance from its top to its baseline, as multiples of the font size. They are the same for
    // all fonts, so that a screen looks the same on every system and capital letters are in the middle of their line.
    const float LineHeight = 1.2f, BaselineOffset = 0.955f;

    /// <summary>The margin for rounding errors, so that a text always fits into the size that was measured for it.</summary>
    const float Tolerance = 0.01f;

    /// <summary>The face and style that a sequence of neighbouring glyphs has in common.</summary>
    readonly record struct Run(FontFace Face, TextStyle Style);

    /// <summary>
    /// A line of the text, which ends before the glyph at index To. If lines wrap, its width excludes trailing spaces.
    /// </summary>
    record struct Line(int From, int To, float Width, float Top, float Size)
    {
        public float Left { get; set; }

        /// <summary>Whether the rest of the line was replaced by an ellipsis.</summary>
        public bool IsCut { get; set; }

        public readonly float Bottom => Top + Size * LineHeight;
    }

    /// <summary>
    /// The state of an unfinished line before the glyph at index At. X is its width, Ink is its width without trailing spaces,
    /// and Size is its largest font size.
    /// </summary>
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

    /// <summary>The actual font size, which best fit may have chosen.</summary>
    public float Size { get; private set; }

    /// <summary>The face that an ellipsis is drawn with.</summary>
    FontFace Dots => Fonts.Get(format.Font, format.Bold, false).GetFaceFor("…", 0, null);

    public int LineCount => text == "" ? 0 : lines.Count;

    /// <summary>Lays out a text in a rectangle. Does nothing if the text, its format and the rectangle are unchanged.</summary>
    public void Arrange(string newSource, in TextFormat newFormat, Vector2 newBox)
    {
        Take(newSource, newFormat);
        if (isArranged && box == newBox) return;
        (box, isArranged, isDrawn) = (newBox, true, false);
        BreakAt(format.BestFit ? FindSize() : format.Size);
        if (format.BestFit && HasOrphan) AvoidOrphan();
        if (format.Ellipsis) Shorten();
        Align();
    }

    /// <summary>Returns the size that a text needs if its lines may be <paramref name="width"/> units wide.</summary>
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
                var face = isNewline ? own : own.GetFaceFor(text, at, null);
                var next = at + 1;
                while (!isNewline && next < end && text[next] != '\n' && own.GetFaceFor(text, next, face) == face) next++;
                if (isNewline) glyphs.Add(new Glyph { At = at, Run = runs.Count, Kind = GlyphKind.Newline });
                else face.Shape(text, at, next - at, runs.Count, glyphs);
                runs.Add(new Run(face, style));
                at = next;
            }
        }
    }

    /// <summary>Returns the largest font size, in steps of 0.5, at which the text fits and no word has to be broken.</summary>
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

    /// <summary>
    /// Whether a single character, or one and a punctuation mark, was wrapped to the last line. This happens in languages without
    /// spaces, such as Chinese, and looks as if the text was cut off.
    /// </summary>
    bool HasOrphan => lines.Count > 1 && lines[^1].From >= glyphs.Count - (glyphs[^1].MayBeginLine ? 1 : 2)
        && glyphs[lines[^1].From - 1].Kind is not (GlyphKind.Blank or GlyphKind.Newline);

    /// <summary>Makes the text up to 20% smaller if this keeps the last character from being alone on its line.</summary>
    void AvoidOrphan()
    {
        var (fitting, least) = (Size, Math.Max(format.BestFitMin, 0.8f * Size));
        while (HasOrphan && Size - 0.5f >= least) BreakAt(Size - 0.5f);
        if (HasOrphan) BreakAt(fitting);
    }

    /// <summary>
    /// Breaks the text into lines for a font size and a width. Returns the total size of the lines, and whether a word had to be
    /// broken.
    /// </summary>
    (Vector2 Extent, bool CutsWords) Break(float size, float width, List<Line>? into = null)
    {
        var all = CollectionsMarshal.AsSpan(glyphs);
        var edge = format.Wraps ? width + Tolerance : float.PositiveInfinity;
        var cutsWords = false;
        var first = 0;
        float widest = 0, top = 0, bottom = 0;
        // The state of the current line: now, before its latest character, and at the latest position where it may be broken.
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

    /// <summary>
    /// Removes lines that don't fit the height of the rectangle, and cuts off lines that are too wide. An ellipsis shows where
    /// text is missing.
    /// </summary>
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
        var share = format.Alignment.ToFraction();
        var down = (box.Y - lines[^1].Bottom) * share.Y;
        foreach (ref var line in CollectionsMarshal.AsSpan(lines)) (line.Left, line.Top) = ((box.X - line.Width) * share.X, line.Top + down);
    }

    /// <summary>
    /// Returns the font size of a glyph, given that of the text. A &lt;size&gt; tag overrides it, but can't enlarge a text with
    /// best fit.
    /// </summary>
    float SizeOf(in Glyph glyph, float size) =>
        CollectionsMarshal.AsSpan(runs)[glyph.Run].Style.Size is not { } own ? size : format.BestFit ? Math.Min(own, size) : own;

    /// <summary>
    /// Returns the width that a glyph adds to its line, including the letter spacing before it. <paramref name="own"/> is its
    /// font size.
    /// </summary>
    float Step(in Glyph glyph, float own, bool isFirst) =>
        own * (glyph.Advance + (isFirst || glyph.Kind == GlyphKind.Joined ? 0 : format.LetterSpacing / 100));
}
