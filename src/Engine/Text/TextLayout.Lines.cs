using System.Numerics;
using System.Runtime.InteropServices;

namespace Verdanova.Engine;

// Breaks the text into lines, and chooses the font size if best fit is enabled.
partial class TextLayout
{
    /// <summary>The interval between the font sizes that best fit can choose.</summary>
    const float FontSizeStep = 0.5f;

    /// <summary>The smallest size to which text can shrink to avoid an orphan, as a fraction of the best-fit size.</summary>
    const float MinOrphanScale = 0.8f;

    /// <summary>A position at which a line can end.</summary>
    /// <param name="Glyph">The index of the first glyph after the line.</param>
    /// <param name="Width">The width of the line. If lines wrap, trailing spaces aren't included.</param>
    /// <param name="FontSize">The largest font size on the line.</param>
    readonly record struct LineEnd(int Glyph, float Width, float FontSize);

    /// <summary>
    /// Returns the largest font size at which the text fits the box without breaking a word. If there is none, returns the
    /// minimum size.
    /// </summary>
    float FindBestFit()
    {
        // A binary search that counts font sizes in steps of FontSizeStep.
        var lowest = Math.Max(1, (int)MathF.Ceiling(format.BestFitMin / FontSizeStep));
        var highest = (int)(format.BestFitMax / FontSizeStep);
        while (lowest < highest)
        {
            var middle = (lowest + highest + 1) / 2;
            if (Fits(middle * FontSizeStep))
                lowest = middle;
            else
                highest = middle - 1;
        }
        return lowest * FontSizeStep;
    }

    /// <summary>Returns whether the text fits the box at a font size without breaking a word.</summary>
    bool Fits(float fontSize)
    {
        var (size, breaksWords) = MeasureLines(fontSize, boxWidth);
        return !breaksWords && size.X <= boxWidth + Tolerance && size.Y <= boxHeight + Tolerance;
    }

    /// <summary>Shrinks the text by up to 20% if this prevents the last character from being alone on its line.</summary>
    void AvoidOrphan()
    {
        if (!HasOrphan()) return;

        var bestFit = FontSize;
        var minSize = Math.Max(format.BestFitMin, MinOrphanScale * bestFit);
        while (HasOrphan() && FontSize - FontSizeStep >= minSize)
            BreakIntoLines(FontSize - FontSizeStep);
        if (HasOrphan())
            BreakIntoLines(bestFit);
    }

    /// <summary>
    /// Returns whether wrapping has left a single character on the last line, with or without a punctuation mark. This happens in
    /// languages without spaces, such as Chinese, and makes the text look cut off.
    /// </summary>
    bool HasOrphan()
    {
        if (lines.Count < 2) return false;

        var lastLineStart = lines[^1].StartGlyph;
        var lastLineLength = glyphs.Count - lastLineStart;
        var endsWithPunctuation = !glyphs[^1].CanBeginLine;
        var isSingleCharacter = lastLineLength <= (endsWithPunctuation ? 2 : 1);

        var glyphBefore = glyphs[lastLineStart - 1];
        var isWrappedWithoutSpace = glyphBefore.Kind is not (GlyphKind.Blank or GlyphKind.Newline);
        return isSingleCharacter && isWrappedWithoutSpace;
    }

    /// <summary>Sets the font size and breaks the text into lines again.</summary>
    void BreakIntoLines(float fontSize)
    {
        FontSize = fontSize;
        lines.Clear();
        MeasureLines(fontSize, boxWidth, lines);
    }

    /// <summary>
    /// Breaks the text into lines for a font size and a width. Adds the lines to <paramref name="results"/> if it isn't null.
    /// Returns the total size of the lines and whether a word had to be broken.
    /// </summary>
    (Vector2 Size, bool BreaksWords) MeasureLines(float fontSize, float width, List<Line>? results = null)
    {
        var maxWidth = format.Wraps ? width + Tolerance : float.PositiveInfinity;
        var breaksWords = false;
        var widest = 0f;
        var top = 0f;
        var start = 0;
        while (true)
        {
            var end = FindLineEnd(start, fontSize, maxWidth);
            results?.Add(new Line(start, end.Glyph, end.Width, top, end.FontSize));
            widest = Math.Max(widest, end.Width);

            var lineHeight = end.FontSize * LineHeight;
            var isLastLine = end.Glyph == glyphs.Count;
            if (isLastLine) return (new Vector2(widest, top + lineHeight), breaksWords);

            top += lineHeight * format.LineSpacing;

            // A newline belongs to neither of the lines that it separates.
            var isAtNewline = glyphs[end.Glyph].Kind == GlyphKind.Newline;
            start = isAtNewline ? end.Glyph + 1 : end.Glyph;
            if (!isAtNewline && !glyphs[start].CanBeginLine)
                breaksWords = true;
        }
    }

    /// <summary>
    /// Returns the end of the line that starts with the glyph at an index. The line ends at a newline, at the end of the text, or
    /// before the first word that doesn't fit.
    /// </summary>
    LineEnd FindLineEnd(int start, float fontSize, float maxWidth)
    {
        var allGlyphs = CollectionsMarshal.AsSpan(glyphs);
        if (start == allGlyphs.Length)
        {
            // The line is empty. Either there is no text, or the text ends with a newline, which determines the font size.
            var emptyLineSize = start > 0 ? GetFontSize(allGlyphs[^1], fontSize) : fontSize;
            return new LineEnd(start, Width: 0, emptyLineSize);
        }

        // Adds glyphs until the line is too wide, and keeps track of the last positions at which it could end.
        var width = 0f;
        var widthWithoutTrailingSpaces = 0f;
        var lineFontSize = 0f;
        var endBeforeWord = default(LineEnd);
        var endBeforeCharacter = default(LineEnd);

        for (var i = start; i < allGlyphs.Length; i++)
        {
            ref var glyph = ref allGlyphs[i];
            var glyphSize = GetFontSize(glyph, fontSize);
            if (glyph.Kind == GlyphKind.Newline)
                return new LineEnd(i, widthWithoutTrailingSpaces, i == start ? glyphSize : lineFontSize);

            if (glyph.CanBeginLine)
                endBeforeWord = new LineEnd(i, widthWithoutTrailingSpaces, lineFontSize);
            if (glyph.Kind != GlyphKind.Continuation)
                endBeforeCharacter = new LineEnd(i, widthWithoutTrailingSpaces, lineFontSize);

            width += GetAdvance(glyph, glyphSize, isFirstInLine: i == start);
            var isBlank = glyph.Kind == GlyphKind.Blank;
            var isTooWide = width > maxWidth && !isBlank; // spaces may extend past the edge
            if (isTooWide)
            {
                // A word is only broken if it is the first one on the line. Every line has at least one character.
                if (endBeforeWord.Glyph > start) return endBeforeWord;
                if (endBeforeCharacter.Glyph > start) return endBeforeCharacter;
            }

            if (!isBlank || !format.Wraps)
                widthWithoutTrailingSpaces = width;
            lineFontSize = Math.Max(lineFontSize, glyphSize);
        }
        return new LineEnd(allGlyphs.Length, widthWithoutTrailingSpaces, lineFontSize);
    }

    /// <summary>
    /// Removes lines that don't fit the height of the box, and truncates lines that are too wide. An ellipsis marks missing text.
    /// </summary>
    void CutOffOverflow()
    {
        var fittingCount = lines.Count;
        while (fittingCount > 1 && lines[fittingCount - 1].Bottom > boxHeight + Tolerance)
            fittingCount--;
        var isLineMissing = fittingCount < lines.Count;
        lines.RemoveRange(fittingCount, lines.Count - fittingCount);

        var fittingLines = CollectionsMarshal.AsSpan(lines);
        for (var i = 0; i < fittingLines.Length; i++)
        {
            var isTooWide = fittingLines[i].Width > boxWidth + Tolerance;
            var isLast = i == fittingLines.Length - 1;
            if (isTooWide || isLast && isLineMissing)
                EndWithEllipsis(ref fittingLines[i]);
        }
    }

    /// <summary>Ends a line with an ellipsis, and truncates the text so that the line fits the width of the box.</summary>
    void EndWithEllipsis(ref Line line)
    {
        var ellipsisWidth = GetEllipsisFace().Ellipsis.Advance * line.FontSize;
        var endGlyph = line.StartGlyph;
        var width = 0f;
        var x = 0f;
        for (var i = line.StartGlyph; i < line.EndGlyph; i++)
        {
            x += GetAdvance(line, i);
            if (x + ellipsisWidth > boxWidth + Tolerance) break;
            if (glyphs[i].Kind == GlyphKind.Blank) continue; // no space before the ellipsis

            endGlyph = i + 1;
            width = x;
        }
        line.EndGlyph = endGlyph;
        line.Width = width + ellipsisWidth;
        line.IsCut = true;
    }

    FontFace GetEllipsisFace() => Fonts.GetFace(format.Font, format.Bold, italic: false).GetFaceFor("…", 0, previousFace: null);
}
