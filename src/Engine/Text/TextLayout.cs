using System.Numerics;
using System.Runtime.InteropServices;

namespace Verdanova.Engine;

/// <summary>
/// Lays out text in a box: converts it to glyphs, breaks it into lines, and positions the lines. Results are cached, so a change
/// only repeats the steps that depend on it. Positions are measured from the upper-left corner of the box, with y pointing down.
/// </summary>
sealed partial class TextLayout
{
    // The height of a line, and the distance from its top to its baseline, as multiples of the font size. They are the same for
    // all fonts, so that a screen looks the same on every system. Capital letters are vertically centered in their line.
    const float LineHeight = 1.2f;
    const float BaselineOffset = 0.955f;

    /// <summary>
    /// The tolerance for rounding errors, in units. It ensures that text always fits the size that was measured for it.
    /// </summary>
    const float Tolerance = 0.01f;

    /// <summary>
    /// The font and style that consecutive glyphs share. Each glyph refers to its run by <see cref="Glyph.RunIndex"/>.
    /// </summary>
    readonly record struct Run(FontFace Face, TextStyle Style);

    /// <summary>
    /// A line of text. <see cref="EndGlyph"/> is the index of the first glyph after the line. If lines wrap, the width excludes
    /// trailing spaces.
    /// </summary>
    record struct Line(int StartGlyph, int EndGlyph, float Width, float Top, float FontSize)
    {
        public float Left { get; set; }

        /// <summary>Whether the line ends with an ellipsis because text is missing.</summary>
        public bool IsCut { get; set; }

        public readonly float Bottom => Top + FontSize * LineHeight;
    }

    readonly List<(int Start, TextStyle Style)> styles = [];
    readonly List<Run> runs = [];
    readonly List<Glyph> glyphs = [];
    readonly List<Line> lines = [];

    /// <summary>The text including its tags.</summary>
    string source = "";

    /// <summary>The text without its tags.</summary>
    string text = "";

    TextFormat format;
    float boxWidth;
    float boxHeight;

    /// <summary>Whether the lines are up to date with the text, its format, and the box.</summary>
    bool isArranged;

    /// <summary>The <see cref="Fonts.Generation"/> for which the glyphs were created, or -1 if there are none yet.</summary>
    int fontGeneration = -1;

    /// <summary>The font size that is actually used, which may have been chosen by best fit.</summary>
    public float FontSize { get; private set; }

    public int LineCount => text == "" ? 0 : lines.Count;

    /// <summary>Lays out text in a box. Does nothing if the text, its format, and the size of the box are unchanged.</summary>
    public void Arrange(string newSource, in TextFormat newFormat, Vector2 boxSize)
    {
        SetText(newSource, newFormat);
        var isSameBox = boxWidth == boxSize.X && boxHeight == boxSize.Y;
        if (isArranged && isSameBox) return;

        boxWidth = boxSize.X;
        boxHeight = boxSize.Y;

        BreakIntoLines(format.BestFit ? FindBestFit() : format.Size);
        if (format.BestFit)
            AvoidOrphan();
        if (format.CutsOffOverflow)
            CutOffOverflow();
        AlignLines();
        isArranged = true;
        hasPieces = false;
    }

    /// <summary>Returns the size that the text needs if its lines can be up to <paramref name="width"/> units wide.</summary>
    public Vector2 Measure(string newSource, in TextFormat newFormat, float width)
    {
        SetText(newSource, newFormat);
        if (text == "") return Vector2.Zero;

        var fontSize = format.BestFit ? Math.Clamp(format.Size, format.BestFitMin, format.BestFitMax) : format.Size;
        return MeasureLines(fontSize, width).Size;
    }

    /// <summary>Sets the text and its format. Updates the glyphs if necessary.</summary>
    void SetText(string newSource, in TextFormat newFormat)
    {
        var isSameText = source == newSource;
        var areFontsCurrent = fontGeneration == Fonts.Generation;
        if (isSameText && areFontsCurrent && format == newFormat) return;

        var isSameFont = format.Font == newFormat.Font && format.Bold == newFormat.Bold;
        var isSameMarkup = isSameText && format.IsMarkup == newFormat.IsMarkup;
        var areGlyphsCurrent = areFontsCurrent && isSameFont && isSameMarkup;

        source = newSource;
        format = newFormat;
        fontGeneration = Fonts.Generation;
        isArranged = false;
        if (!areGlyphsCurrent)
            ShapeText();
    }

    /// <summary>Removes the tags from the text and converts it to glyphs.</summary>
    void ShapeText()
    {
        glyphs.Clear();
        runs.Clear();
        styles.Clear();
        styles.Add((0, default));
        text = format.IsMarkup ? Markup.Parse(source, styles) : source;
        for (var i = 0; i < styles.Count; i++)
        {
            var (start, style) = styles[i];
            var end = i + 1 < styles.Count ? styles[i + 1].Start : text.Length;
            AddRuns(start, end, style);
        }
    }

    /// <summary>
    /// Adds the runs and glyphs for a part of the text that has a single style. A new run starts wherever the font changes, such
    /// as between Latin and Chinese characters.
    /// </summary>
    void AddRuns(int start, int end, TextStyle style)
    {
        var styleFace = Fonts.GetFace(format.Font, format.Bold || style.Bold, style.Italic);
        var runStart = start;
        while (runStart < end)
        {
            if (text[runStart] == '\n')
            {
                glyphs.Add(new Glyph { Kind = GlyphKind.Newline, RunIndex = runs.Count, CharacterIndex = runStart });
                runs.Add(new Run(styleFace, style));
                runStart++;
            }
            else
            {
                var face = styleFace.GetFaceFor(text, runStart, previousFace: null);
                var runEnd = FindRunEnd(runStart, end, styleFace, face);
                face.Shape(text, runStart, runEnd - runStart, runs.Count, glyphs);
                runs.Add(new Run(face, style));
                runStart = runEnd;
            }
        }
    }

    /// <summary>
    /// Returns the index of the first character after a run. The run ends at a newline, at a change of font, or at
    /// <paramref name="end"/>.
    /// </summary>
    int FindRunEnd(int start, int end, FontFace styleFace, FontFace face)
    {
        for (var i = start + 1; i < end; i++)
        {
            if (text[i] == '\n' || styleFace.GetFaceFor(text, i, previousFace: face) != face) return i;
        }
        return end;
    }

    /// <summary>Moves the lines to their final positions in the box.</summary>
    void AlignLines()
    {
        var alignment = format.Alignment.ToFraction();
        var textHeight = lines[^1].Bottom;
        var textTop = (boxHeight - textHeight) * alignment.Y;
        foreach (ref var line in CollectionsMarshal.AsSpan(lines))
        {
            line.Left = (boxWidth - line.Width) * alignment.X;
            line.Top += textTop;
        }
    }

    /// <summary>
    /// Returns the font size of a glyph. This is <paramref name="textSize"/>, unless a &lt;size&gt; tag overrides it. With best
    /// fit, a tag can only make the glyph smaller.
    /// </summary>
    float GetFontSize(in Glyph glyph, float textSize)
    {
        ref var run = ref CollectionsMarshal.AsSpan(runs)[glyph.RunIndex]; // not copied, because this is called for every glyph
        if (run.Style.Size is not { } taggedSize) return textSize;
        return format.BestFit ? Math.Min(taggedSize, textSize) : taggedSize;
    }

    /// <summary>Returns the width that a glyph adds to its line, including the letter spacing before it.</summary>
    float GetAdvance(in Line line, int glyphIndex)
    {
        ref var glyph = ref CollectionsMarshal.AsSpan(glyphs)[glyphIndex];
        return GetAdvance(glyph, GetFontSize(glyph, FontSize), isFirstInLine: glyphIndex == line.StartGlyph);
    }

    float GetAdvance(in Glyph glyph, float glyphSize, bool isFirstInLine)
    {
        var hasSpacing = !isFirstInLine && glyph.Kind != GlyphKind.Continuation;
        var spacing = hasSpacing ? format.LetterSpacing / 100 : 0;
        return glyphSize * (glyph.Advance + spacing);
    }
}
