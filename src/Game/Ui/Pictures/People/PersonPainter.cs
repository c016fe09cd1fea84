using SkiaSharp;

namespace Verdanova.Game;

/// <summary>Draws a person in a few flat tones. Edges that face the upper left get a thin line of light.</summary>
sealed partial class PersonPainter(SKCanvas canvas, Person person, Color light)
{
    /// <summary>
    /// Draws a person on a canvas that is 120 units wide. The height of the canvas decides how much of the body is visible.
    /// </summary>
    public static void DrawWhole(SKCanvas canvas, Person person, Color light)
    {
        canvas.Translate(60, 65); // the point between the eyes
        canvas.Scale(1.22f);
        new PersonPainter(canvas, person, light).Draw();
    }

    /// <summary>
    /// Draws a face in a hexagon of 78 by 90 units. Only the head, with its hair and hat, can extend past the upper edges.
    /// </summary>
    public static void DrawFace(SKCanvas canvas, Person person, Color light)
    {
        const float Width = 78, Height = 90, VisibleBottom = 43; // 43 units below the eyes
        const string Hexagon = "M39 2.2 L75.9 23.6 V66.4 L39 87.8 L2.1 66.4 V23.6 Z";
        const string OpenAbove = "M2.1 0 H75.9 V66.4 L39 87.8 L2.1 66.4 Z";
        var hair = person.BackHair.Concat(person.FrontHair);
        var hairTop = hair.Select(static shape => CreatePath(shape).Bounds.Top).Append(-35).Min();
        var visibleTop = hairTop - 1;

        var painter = new PersonPainter(canvas, person, light);
        DrawWithin(Hexagon, () => painter.Draw(person.Behind));
        DrawWithin(OpenAbove, painter.DrawPerson);
        DrawWithin(Hexagon, () => painter.Draw(person.Front));

        void DrawWithin(string window, Action draw)
        {
            canvas.Save();
            canvas.ClipPath(SKPath.ParseSvgPathData(window), antialias: true);
            canvas.Translate(Width / 2, 0);
            canvas.Scale(Height / (VisibleBottom - visibleTop));
            canvas.Translate(0, -visibleTop);
            draw();
            canvas.Restore();
        }
    }

    void Draw()
    {
        Draw(person.Behind);
        DrawPerson();
        Draw(person.Front);
    }

    void DrawPerson()
    {
        DrawLeaning(() => Draw(person.BackHair));
        DrawNeck();

        canvas.Save();
        // The shoulders compensate for the movement of the head.
        canvas.RotateDegrees(-0.6f * person.Lean - 0.1f * person.Turn, 0, 33);
        DrawTorso();
        Draw(person.Clothes);
        canvas.Restore();

        DrawLeaning(() =>
        {
            DrawHead();
            foreach (var shape in person.FrontHair)
                Draw(ProjectOntoHead(CreatePath(shape)), shape);
        });
    }

    void DrawLeaning(Action draw)
    {
        canvas.Save();
        canvas.RotateDegrees(person.Lean, 0, 24);
        draw();
        canvas.Restore();
    }

    void Draw(PersonShape[] shapes)
    {
        foreach (var shape in shapes)
            Draw(CreatePath(shape), shape);
    }

    void Draw(SKPath path, PersonShape shape)
    {
        if (shape.Width > 0)
            Line(path, shape.Width, shape.Color);
        else if (shape.IsFlat)
            Fill(path, shape.Color);
        else
            FillShaded(path, shape.Color);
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

    void FillShaded(SKPath shape, Color color)
    {
        Fill(shape, color);
        FillEdge(shape, -2.4f, -1.8f, Color.Lerp(color, Paint.Night, 0.42f)); // shade at the lower right
        FillEdge(shape, 0.55f, 0.55f, Color.Lerp(color, light, 0.7f)); // light at the upper left
    }

    /// <summary>Fills the part of a shape that isn't covered by a copy that is moved by x and y.</summary>
    void FillEdge(SKPath shape, float x, float y, Color color)
    {
        using var movedCopy = new SKPath(shape);
        movedCopy.Transform(SKMatrix.CreateTranslation(x, y));
        canvas.Save();
        canvas.ClipPath(movedCopy, SKClipOperation.Difference, antialias: true);
        Fill(shape, color);
        canvas.Restore();
    }

    void DrawTorso()
    {
        var width = person.Body.Width;
        var top = person.Body.Shoulders;
        var torso = ParsePath($"""
            M-12 33 C-17 {top - 4} {-width * 0.6f} {top - 3} {-width * 0.76f} {top + 1}
            C{-width * 0.94f} {top + 5} {-width} {top + 14} {-width * 1.03f} {top + 26} L{-width * 1.06f} 110
            H{width * 1.06f} L{width * 1.03f} {top + 26} C{width} {top + 14} {width * 0.94f} {top + 5} {width * 0.76f} {top + 1}
            C{width * 0.6f} {top - 3} 17 {top - 4} 12 33
            {person.Body.Neckline} Z
            """);
        FillShaded(torso, person.Body.Color);
    }

    // Paths are left to the garbage collector. There are only a few, because finished pictures are kept instead of being drawn
    // again.
    static SKPath ParsePath(FormattableString outline) => SKPath.ParseSvgPathData(FormattableString.Invariant(outline));

    static SKPath CreatePath(PersonShape shape)
    {
        var path = SKPath.ParseSvgPathData(shape.Outline);
        return shape.Curl > 0 ? AddCurls(path, shape.Curl) : path;
    }

    /// <summary>Replaces the edge of a shape with a row of outward arcs.</summary>
    /// <param name="size">The approximate length of the edge that each arc replaces.</param>
    static SKPath AddCurls(SKPath shape, float size)
    {
        var radius = size * 0.56f; // a bit more than half of the size, so that the arcs are almost half circles
        using var curls = new SKPathBuilder();
        using var edge = new SKPathMeasure(shape);
        do
        {
            var points = DivideEvenly(edge, size);
            var outward = IsClockwise(points) ? SKPathDirection.Clockwise : SKPathDirection.CounterClockwise;
            SKPoint[] ends = [.. points[1..], points[0]]; // the last arc ends where the first one begins
            curls.MoveTo(points[0]);
            foreach (var end in ends)
                curls.ArcTo(radius, radius, 0, SKPathArcSize.Small, outward, end.X, end.Y);
            curls.Close();
        }
        while (edge.NextContour());
        return curls.Detach();
    }

    /// <summary>Returns at least three points that divide an edge into parts of the same length.</summary>
    /// <param name="size">The approximate length of each part.</param>
    static SKPoint[] DivideEvenly(SKPathMeasure edge, float size)
    {
        var points = new SKPoint[Math.Max(3, (int)MathF.Round(edge.Length / size))];
        for (var i = 0; i < points.Length; i++)
            points[i] = edge.GetPosition(edge.Length * i / points.Length);
        return points;
    }

    /// <summary>Returns whether the corners of a polygon are in clockwise order.</summary>
    static bool IsClockwise(SKPoint[] corners)
    {
        // The shoelace formula. Its result is positive if the order is clockwise, because y points down.
        var doubleArea = 0.0;
        var previous = corners[^1];
        foreach (var corner in corners)
        {
            doubleArea += previous.X * corner.Y - corner.X * previous.Y;
            previous = corner;
        }
        return doubleArea > 0;
    }
}
