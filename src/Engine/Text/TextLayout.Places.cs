using System.Numerics;

namespace Verdanova.Engine;

// Places for carets, selections and links: points and rectangles from the lower left corner, y upwards.
partial class TextLayout
{
    /// <summary>The place before the character at an index.</summary>
    public Rect CaretAt(int index)
    {
        var line = lines.Count - 1;
        while (line > 0 && Start(lines[line]) > index) line--;
        return Place(lines[line], XAt(lines[line], index), 1);
    }

    /// <summary>The boundary between two characters that is nearest to a point.</summary>
    public int IndexAt(Vector2 point)
    {
        var line = LineNear(point);
        var x = line.Left;
        for (var i = line.From; i < line.To; i++)
        {
            var step = Step(glyphs[i], SizeOf(glyphs[i], Size), i == line.From);
            // Behind the blank that a line was broken at, the next line begins.
            var isLast = i == line.To - 1 && glyphs[i].Kind == GlyphKind.Blank && End(line) < text.Length && text[End(line)] != '\n';
            if (isLast || glyphs[i].Kind != GlyphKind.Joined && point.X < x + step / 2) return glyphs[i].At;
            x += step;
        }
        return End(line);
    }

    /// <summary>Adds what the characters from one index up to another cover, a rectangle for each line.</summary>
    public void GetSelection(int from, int to, List<Rect> into)
    {
        foreach (var line in lines)
        {
            if (to <= Start(line) || from > End(line)) continue;
            var left = XAt(line, Math.Max(from, Start(line)));
            // A selected line break shows as a narrow blank.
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
