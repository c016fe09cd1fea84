using SkiaSharp;

namespace Verdanova.Game;

/// <summary>Draws a person in a few flat tones. Edges that face the upper left get a thin line of light.</summary>
sealed partial class PersonPainter(SKCanvas canvas, Person who, Color light)
{
    /// <summary>
    /// Draws a person on a canvas that is 120 units wide. The height of the canvas decides how much of the body is visible.
    /// </summary>
    public static void DrawWhole(SKCanvas canvas, Person who, Color light)
    {
        canvas.Translate(60, 65);
        canvas.Scale(1.22f);
        new PersonPainter(canvas, who, light).Draw();
    }

    /// <summary>
    /// Draws a face in a hexagon of 78 by 90 units. Only the head, with its hair and hat, can extend past the upper edges.
    /// </summary>
    public static void DrawFace(SKCanvas canvas, Person who, Color light)
    {
        const string Hexagon = "M39 2.2 L75.9 23.6 V66.4 L39 87.8 L2.1 66.4 V23.6 Z";
        const string OpenAbove = "M2.1 0 H75.9 V66.4 L39 87.8 L2.1 66.4 Z";
        var top = who.BackHair.Concat(who.FrontHair).Select(static mark => Shape(mark).Bounds.Top).Append(-35).Min() - 1;
        var figure = new PersonPainter(canvas, who, light);
        Within(Hexagon, () => figure.Draw(who.Behind));
        Within(OpenAbove, figure.DrawPerson);
        Within(Hexagon, () => figure.Draw(who.Front));

        void Within(string window, Action draw)
        {
            canvas.Save();
            canvas.ClipPath(SKPath.ParseSvgPathData(window), antialias: true);
            canvas.Translate(39, 0);
            canvas.Scale(90 / (43 - top));
            canvas.Translate(0, -top);
            draw();
            canvas.Restore();
        }
    }

    void Draw()
    {
        Draw(who.Behind);
        DrawPerson();
        Draw(who.Front);
    }

    void DrawPerson()
    {
        Leaning(() => Draw(who.BackHair));
        Neck();
        canvas.Save();
        canvas.RotateDegrees(-0.6f * who.Lean - 0.1f * who.Turn, 0, 33); // the shoulders compensate for the movement of the head
        Torso();
        Draw(who.Clothes);
        canvas.Restore();
        Leaning(() =>
        {
            Face();
            foreach (var mark in who.FrontHair)
                Draw(OnHead(Shape(mark)), mark);
        });
    }

    void Leaning(Action draw)
    {
        canvas.Save();
        canvas.RotateDegrees(who.Lean, 0, 24);
        draw();
        canvas.Restore();
    }

    void Draw(PersonShape[] marks)
    {
        foreach (var mark in marks)
            Draw(Shape(mark), mark);
    }

    void Draw(SKPath shape, PersonShape mark)
    {
        if (mark.Width > 0)
            Line(shape, mark.Width, mark.Color);
        else if (mark.IsFlat)
            Fill(shape, mark.Color);
        else
            Light(shape, mark.Color);
    }

    void Fill(SKPath shape, Color color)
    {
        using var paint = new SKPaint { IsAntialias = true, ColorF = color };
        canvas.DrawPath(shape, paint);
    }

    void Line(SKPath shape, float width, Color color)
    {
        using var paint = Shapes.Pen(width, color);
        canvas.DrawPath(shape, paint);
    }

    void Light(SKPath shape, Color color)
    {
        Fill(shape, color);
        Edge(shape, -2.4f, -1.8f, Color.Lerp(color, Paint.Night, 0.42f));
        Edge(shape, 0.55f, 0.55f, Color.Lerp(color, light, 0.7f));
    }

    /// <summary>Fills the part of a shape that isn't covered by a copy that is moved by x and y.</summary>
    void Edge(SKPath shape, float x, float y, Color color)
    {
        using var moved = new SKPath(shape);
        moved.Transform(SKMatrix.CreateTranslation(x, y));
        canvas.Save();
        canvas.ClipPath(moved, SKClipOperation.Difference, antialias: true);
        Fill(shape, color);
        canvas.Restore();
    }

    void Torso()
    {
        var (color, width, top, neckline) = who.Body;
        Light(Path($"""
            M-12 33 C-17 {top - 4} {-width * 0.6f} {top - 3} {-width * 0.76f} {top + 1}
            C{-width * 0.94f} {top + 5} {-width} {top + 14} {-width * 1.03f} {top + 26} L{-width * 1.06f} 110
            H{width * 1.06f} L{width * 1.03f} {top + 26} C{width} {top + 14} {width * 0.94f} {top + 5} {width * 0.76f} {top + 1}
            C{width * 0.6f} {top - 3} 17 {top - 4} 12 33
            {neckline} Z
            """), color);
    }

    // Paths are left to the garbage collector. There are only a few, because finished pictures are kept instead of being drawn
    // again.
    static SKPath Path(FormattableString outline) => SKPath.ParseSvgPathData(FormattableString.Invariant(outline));

    static SKPath Shape(PersonShape mark)
    {
        var shape = SKPath.ParseSvgPathData(mark.Outline);
        return mark.Curl > 0 ? Curled(shape, mark.Curl) : shape;
    }

    static SKPath Curled(SKPath shape, float size)
    {
        using var curls = new SKPathBuilder();
        using var edge = new SKPathMeasure(shape);
        do
        {
            var count = Math.Max(3, (int)MathF.Round(edge.Length / size));
            var points = Enumerable.Range(0, count).Select(i => edge.GetPosition(edge.Length * i / count)).ToArray();
            SKPoint[] next = [.. points[1..], points[0]];
            var isClockwise = points.Zip(next, static (from, to) => from.X * to.Y - to.X * from.Y).Sum() > 0;
            var outwards = isClockwise ? SKPathDirection.Clockwise : SKPathDirection.CounterClockwise;
            curls.MoveTo(points[0]);
            foreach (var to in next)
                curls.ArcTo(size * 0.56f, size * 0.56f, 0, SKPathArcSize.Small, outwards, to.X, to.Y);
            curls.Close();
        }
        while (edge.NextContour());
        return curls.Detach();
    }
}
