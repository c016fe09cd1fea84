using SkiaSharp;

namespace Verdanova.Game;

// The head is a three-dimensional shape, so that it can turn and nod.
sealed partial class PersonPainter
{
    readonly float cos = MathF.Cos(who.Turn * MathF.PI / 180), sin = MathF.Sin(who.Turn * MathF.PI / 180);
    readonly float down = MathF.Sin(who.Nod * MathF.PI / 180);
    readonly Color
        bright = Color.Lerp(who.Skin, new(1, 0.94f, 0.86f), 0.35f), shade = who.Skin * new Color(0.6f, 0.5f, 0.64f),
        deep = Color.Lerp(who.Skin, Paint.Night, 0.8f);

    /// <summary>Returns where a point on the head appears in the picture.</summary>
    /// <param name="z">The distance toward the viewer while the head looks straight ahead.</param>
    SKPoint Seen(float x, float y, float z) => new(x * cos + z * sin, y + (z * cos - x * sin - 8) * down);

    static float Depth(float x, float y)
    {
        var side = Math.Clamp(x / 21, -1, 1);
        return (y < -8 ? 18.2f - (y + 8) * (y + 8) * 0.02f : 18.2f) * MathF.Sqrt(1 - side * side);
    }

    /// <summary>Projects a flat drawing onto the face.</summary>
    /// <param name="lift">The distance between the drawing and the face.</param>
    SKPath OnFace(SKPath flat, float lift = 0) => Bent(flat, point => Seen(point.X, point.Y, Depth(point.X, point.Y) + lift));

    /// <summary>
    /// Projects hair or a hat onto the head. When the head turns, the middle of the shape moves, but its outline stays in place.
    /// </summary>
    SKPath OnHead(SKPath flat) => Bent(flat, point =>
    {
        var (x, y) = (point.X / 18.5f, Math.Min(point.Y, 0) / 29);
        var depth = 17 * MathF.Sqrt(Math.Max(1 - x * x - y * y, 0));
        return new(point.X + depth * sin, point.Y + depth * down * 0.7f);
    });

    static SKPath Bent(SKPath flat, Func<SKPoint, SKPoint> at)
    {
        using var bent = new SKPathBuilder();
        using var steps = flat.CreateRawIterator();
        var p = new SKPoint[4];
        for (var step = steps.Next(p); step != SKPathVerb.Done; step = steps.Next(p))
        {
            switch (step)
            {
                case SKPathVerb.Move: bent.MoveTo(at(p[0])); break;
                case SKPathVerb.Line: bent.LineTo(at(p[1])); break;
                case SKPathVerb.Quad: bent.QuadTo(at(p[1]), at(p[2])); break;
                case SKPathVerb.Conic: bent.ConicTo(at(p[1]), at(p[2]), steps.ConicWeight()); break;
                case SKPathVerb.Cubic: bent.CubicTo(at(p[1]), at(p[2]), at(p[3])); break;
                case SKPathVerb.Close: bent.Close(); break;
            }
        }
        return bent.Detach();
    }

    SKPath Head()
    {
        // The shape of the head at several heights: half of its width, its depth at the front, and the depth of its side edges.
        (float Y, float Width, float Depth, float Edge)[] levels =
        [
            (-26, 10, 9, -9),
            (-19.5f, who.Temples - 2.3f, 15.5f, -9),
            (-9, who.Temples + 0.4f, 18.6f, -7),
            (-1, who.Temples, 16.2f, -4),
            (6, who.Cheeks, 17.6f, 0),
            (13, who.Cheeks * 0.42f + who.Jaw * 0.58f, 17.4f, 2),
            (who.Length * 0.72f, who.Jaw * 0.9f, 17.9f, 4),
            (who.Length - 2.2f, who.Chin, 17.6f, 11),
        ];
        var side = sin < 0 ? -1 : 1;
        var points = new SKPoint[levels.Length * 2 + 2];
        points[0] = new(-2 * sin, -29);
        points[levels.Length + 1] = new(16 * sin, who.Length + 12 * down);
        for (var i = 0; i < levels.Length; i++)
        {
            var (y, width, depth, edge) = levels[i];
            if (y > 10)
                y += (edge + 4) * down;
            var far = new SKPoint(side * MathF.Sqrt(width * width * cos * cos + depth * depth * sin * sin), y);
            var near = new SKPoint(-side * (width * cos - edge * side * sin), y);
            (points[i + 1], points[^(i + 1)]) = side > 0 ? (far, near) : (near, far);
        }
        return Smooth(points);
    }

    /// <summary>Returns a smooth, closed shape that goes through all points.</summary>
    static SKPath Smooth(SKPoint[] points)
    {
        using var shape = new SKPathBuilder();
        shape.MoveTo(points[0]);
        for (var i = 0; i < points.Length; i++)
        {
            var before = At(i - 1);
            var from = At(i);
            var to = At(i + 1);
            var after = At(i + 2);
            shape.CubicTo(from + Sixth(to - before), to - Sixth(after - from), to);
        }
        shape.Close();
        return shape.Detach();

        SKPoint At(int i) => points[(i + points.Length) % points.Length];
        static SKPoint Sixth(SKPoint direction) => new(direction.X / 6, direction.Y / 6);
    }

    void Neck()
    {
        var n = who.Neck;
        var x = -3 * sin;
        var neck = Path($"""
            M{x - n} 8 C{x - n} 26 {-n - 1} 30 {-n - 3} 35 C{-n - 5} 38 -17 42 -17 49 L0 66
            L17 49 C17 42 {n + 5} 38 {n + 3} 35 C{n + 1} 30 {x + n} 26 {x + n} 8 Z
            """);
        Fill(neck, who.Skin);
        canvas.Save();
        canvas.ClipPath(neck, antialias: true);
        Leaning(() =>
        {
            canvas.Translate(3.5f, 6.5f);
            Fill(Head(), Color.Lerp(shade, Paint.Night, 0.25f));
        });
        Fill(Path($"M{n * 0.45f} 20 C{n * 0.5f} 32 {n} 38 20 50 L30 10 Z"), shade);
        Line(Path($"M-7 41 C-4 42 -2 43.5 -1 45.5 M8 41 C5 42 3 43.5 2 45.5"), 0.7f, shade);
        canvas.Restore();
    }

    void Face()
    {
        Ear(-1);
        Ear(1);
        var head = Head();
        Fill(head, who.Skin);
        canvas.Save();
        canvas.ClipPath(head, antialias: true);
        Edge(head, -5.5f + sin * 6, -1.8f, shade);
        canvas.Save();
        canvas.Translate(1.6f, 2.6f); // the hair casts a shadow
        foreach (var mark in who.FrontHair)
        {
            if (mark.Width == 0)
                Fill(OnHead(Shape(mark)), shade);
        }
        canvas.Restore();
        Edge(head, 0.7f, 0.3f, bright);
        Nose();
        Eye(-1);
        Eye(1);
        Mouth();
        DrawWrinkles();
        foreach (var mark in who.Face)
        {
            if (mark.IsFlat && mark.Width == 0)
                Fill(OnFace(Shape(mark)), mark.Color);
        }
        canvas.Restore();
        foreach (var mark in who.Face)
        {
            if (!mark.IsFlat || mark.Width > 0)
                Draw(OnFace(Shape(mark), 1), mark);
        }
    }
}
