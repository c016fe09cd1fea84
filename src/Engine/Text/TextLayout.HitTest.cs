using System.Numerics;

namespace Verdanova.Engine;

// Finds carets, selections and links. Unlike in the rest of the layout, points and rectangles are measured from the lower left
// corner, with y pointing up.
partial class TextLayout
{
    /// <summary>Returns the rectangle of a caret before the character at an index.</summary>
    public Rect CaretAt(int index)
    {
        var line = lines.Count - 1;
        while (line > 0 && Start(lines[line]) > index) line--;
        return Place(lines[line], XAt(lines[line], index), 1);
    }

    /// <summary>Returns the index of the caret position that is nearest to a point.</summary>
    public int IndexAt(Vector2 point)
    {
        var line = LineNear(point);
        var x = line.Left;
        for (var i = line.From; i < line.To; i++)
        {
            var step = Step(glyphs[i], SizeOf(glyphs[i], Size), i == line.From);
            // A caret after the space where the line was wrapped would appear on the next line, so it goes before that space.
            var isLast = i == line.To - 1 && glyphs[i].Kind == GlyphKind.Blank && End(line) < text.Length && text[End(line)] != '\n';
            if (isLast || glyphs[i].Kind != GlyphKind.Joined && point.X < x + step / 2) return glyphs[i].At;
            x += step;
        }
        return End(line);
    }

    /// <summary>
    /// Adds the rectangles that cover a range of characters, one for each line. The character at <paramref name="to"/> isn't part
    /// of the range.
    /// </summary>
    public void GetSelection(int from, int to, List<Rect> into)
    {
        foreach (var line in lines)
        {
            if (to <= Start(line) || from > End(line)) continue;
            var left = XAt(line, Math.Max(from, Start(line)));
            // A selected newline is shown as a narrow space.
            var right = XAt(line, to) + (to > End(line) && text[End(line)] == '\n' ? line.Size / 4 : 0);
            if (right > left) into.Add(Place(line, left, right - left));
        }
    }

    public string? LinkAt(Vector2 point)
    {
        var line = LineNear(point);
        if (!Place(line, line.Left, line.Width).Contains(point)) return null;
        var x = line.Left;
        for (var i = line.From; i < line.To; i++)
        {
            x += Step(glyphs[i], SizeOf(glyphs[i], Size), i == line.From);
            if (point.X < x) return runs[glyphs[i].Run].Style.Link;
        }
        return null;
    }

    Line LineNear(Vector2 point)
    {
        foreach (var line in lines)
            if (box.Y - point.Y < line.Bottom) return line;
        return lines[^1];
    }

    Rect Place(in Line line, float left, float width) => new(left, box.Y - line.Bottom, width, line.Bottom - line.Top);

    float XAt(in Line line, int index)
    {
        var x = line.Left;
        for (var i = line.From; i < line.To && glyphs[i].At < index; i++) x += Step(glyphs[i], SizeOf(glyphs[i], Size), i == line.From);
        return x;
    }

    int Start(in Line line) => CharacterOf(line.From);
    int End(in Line line) => CharacterOf(line.To);
    int CharacterOf(int glyph) => glyph < glyphs.Count ? glyphs[glyph].At : text.Length;
}
