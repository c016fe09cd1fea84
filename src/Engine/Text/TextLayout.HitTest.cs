using System.Numerics;

namespace Verdanova.Engine;

// Finds carets, selections, and links. Unlike in the other parts of this class, points and rectangles are measured from the
// lower-left corner of the box, with y pointing up.
partial class TextLayout
{
    /// <summary>Returns the rectangle of a caret before the character at an index.</summary>
    public Rect GetCaretRect(int index)
    {
        var line = FindLineOf(index);
        return GetRect(line, GetCharacterX(line, index), width: 1);
    }

    /// <summary>Returns the index of the caret position nearest to a point.</summary>
    public int GetCaretIndexAt(Vector2 point)
    {
        // A caret after the space at which a line wraps would appear on the next line, so the last position is before that space.
        var line = FindLineAt(point);
        var lastPosition = EndsWithWrappingSpace(line) ? line.EndGlyph - 1 : line.EndGlyph;

        var x = line.Left;
        for (var i = line.StartGlyph; i < lastPosition; i++)
        {
            var advance = GetAdvance(line, i);
            var isOnLeftHalf = point.X < x + advance / 2;
            var canHaveCaretBefore = glyphs[i].Kind != GlyphKind.Continuation;
            if (isOnLeftHalf && canHaveCaretBefore) return glyphs[i].CharacterIndex;
            x += advance;
        }
        return GetCharacterIndex(lastPosition);
    }

    /// <summary>
    /// Adds the rectangles that cover a range of characters to <paramref name="rects"/>, one for each line. The character at
    /// <paramref name="to"/> isn't included.
    /// </summary>
    public void GetSelectionRects(int from, int to, List<Rect> rects)
    {
        foreach (var line in lines)
        {
            var lineStart = GetStartCharacter(line);
            var lineEnd = GetEndCharacter(line);
            var isInRange = to > lineStart && from <= lineEnd;
            if (!isInRange) continue;

            var left = GetCharacterX(line, Math.Max(from, lineStart));
            var right = GetCharacterX(line, to);
            var includesNewline = to > lineEnd && text[lineEnd] == '\n';
            if (includesNewline)
                right += line.FontSize / 4; // a selected newline looks like a narrow space
            if (right > left)
                rects.Add(GetRect(line, left, right - left));
        }
    }

    /// <summary>Returns the target of the link at a point, or null if there is none.</summary>
    public string? GetLinkAt(Vector2 point)
    {
        var line = FindLineAt(point);
        if (!GetRect(line, line.Left, line.Width).Contains(point)) return null;

        var x = line.Left;
        for (var i = line.StartGlyph; i < line.EndGlyph; i++)
        {
            x += GetAdvance(line, i);
            if (point.X < x) return runs[glyphs[i].RunIndex].Style.Link;
        }
        return null;
    }

    /// <summary>Returns the line that contains the character at an index.</summary>
    Line FindLineOf(int characterIndex)
    {
        var lineIndex = lines.Count - 1;
        while (lineIndex > 0 && GetStartCharacter(lines[lineIndex]) > characterIndex)
            lineIndex--;
        return lines[lineIndex];
    }

    /// <summary>
    /// Returns the line at the height of a point. If the point is above or below the text, returns the first or last line.
    /// </summary>
    Line FindLineAt(Vector2 point)
    {
        var distanceFromTop = boxHeight - point.Y;
        foreach (var line in lines)
        {
            if (distanceFromTop < line.Bottom) return line;
        }
        return lines[^1];
    }

    /// <summary>Returns whether a line wraps after a space.</summary>
    bool EndsWithWrappingSpace(in Line line)
    {
        var end = GetEndCharacter(line);
        var isWrapped = end < text.Length && text[end] != '\n';
        return isWrapped && line.EndGlyph > line.StartGlyph && glyphs[line.EndGlyph - 1].Kind == GlyphKind.Blank;
    }

    /// <summary>Returns a rectangle that covers the full height of a line.</summary>
    Rect GetRect(in Line line, float left, float width) =>
        new(left, boxHeight - line.Bottom, width, line.Bottom - line.Top);

    /// <summary>Returns the left edge of a character, or the end of the line if the character comes after the line.</summary>
    float GetCharacterX(in Line line, int characterIndex)
    {
        var x = line.Left;
        for (var i = line.StartGlyph; i < line.EndGlyph && glyphs[i].CharacterIndex < characterIndex; i++)
            x += GetAdvance(line, i);
        return x;
    }

    int GetStartCharacter(in Line line) => GetCharacterIndex(line.StartGlyph);
    int GetEndCharacter(in Line line) => GetCharacterIndex(line.EndGlyph);
    int GetCharacterIndex(int glyph) => glyph < glyphs.Count ? glyphs[glyph].CharacterIndex : text.Length;
}
