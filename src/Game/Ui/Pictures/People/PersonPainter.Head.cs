using SkiaSharp;

namespace Verdanova.Game;

// The head is a three-dimensional shape, so that it can turn and nod.
sealed partial class PersonPainter
{
    readonly float turnCos = MathF.Cos(person.Turn * MathF.PI / 180), turnSin = MathF.Sin(person.Turn * MathF.PI / 180);
    readonly float nodSin = MathF.Sin(person.Nod * MathF.PI / 180);
    readonly Color
        highlight = Color.Lerp(person.Skin, new(1, 0.94f, 0.86f), 0.35f), shade = person.Skin * new Color(0.6f, 0.5f, 0.64f),
        darkShade = Color.Lerp(person.Skin, Paint.Night, 0.8f);

    /// <summary>Returns where a point on the head appears in the picture.</summary>
    /// <param name="z">The distance toward the viewer while the head looks straight ahead.</param>
    SKPoint Project(float x, float y, float z) => new(x * turnCos + z * turnSin, y + (z * turnCos - x * turnSin - 8) * nodSin);

    static float GetDepth(float x, float y)
    {
        var side = Math.Clamp(x / 21, -1, 1);
        return (y < -8 ? 18.2f - (y + 8) * (y + 8) * 0.02f : 18.2f) * MathF.Sqrt(1 - side * side);
    }

    /// <summary>Projects a flat drawing onto the face.</summary>
    /// <param name="lift">The distance between the drawing and the face.</param>
    SKPath ProjectOntoFace(SKPath flat, float lift = 0) =>
        MapPoints(flat, point => Project(point.X, point.Y, GetDepth(point.X, point.Y) + lift));

    /// <summary>
    /// Projects hair or a hat onto the head. When the head turns, the middle of the shape moves, but its outline stays in place.
    /// </summary>
    SKPath ProjectOntoHead(SKPath flat) => MapPoints(flat, point =>
    {
        var (x, y) = (point.X / 18.5f, Math.Min(point.Y, 0) / 29);
        var depth = 17 * MathF.Sqrt(Math.Max(1 - x * x - y * y, 0));
        return new(point.X + depth * turnSin, point.Y + depth * nodSin * 0.7f);
    });

    static SKPath MapPoints(SKPath flat, Func<SKPoint, SKPoint> at)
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

    SKPath CreateHeadOutline()
    {
        // The shape of the head at several heights: half of its width, its depth at the front, and the depth of its side edges.
        (float Y, float Width, float Depth, float Edge)[] levels =
        [
            (-26, 10, 9, -9),
            (-19.5f, person.Temples - 2.3f, 15.5f, -9),
            (-9, person.Temples + 0.4f, 18.6f, -7),
            (-1, person.Temples, 16.2f, -4),
            (6, person.Cheeks, 17.6f, 0),
            (13, person.Cheeks * 0.42f + person.Jaw * 0.58f, 17.4f, 2),
            (person.Length * 0.72f, person.Jaw * 0.9f, 17.9f, 4),
            (person.Length - 2.2f, person.Chin, 17.6f, 11),
        ];

        var side = turnSin < 0 ? -1 : 1;
        var points = new SKPoint[levels.Length * 2 + 2];
        points[0] = new(-2 * turnSin, -29);
        points[levels.Length + 1] = new(16 * turnSin, person.Length + 12 * nodSin);

        for (var i = 0; i < levels.Length; i++)
        {
            var (y, width, depth, edge) = levels[i];
            if (y > 10)
                y += (edge + 4) * nodSin;
            var far = new SKPoint(side * MathF.Sqrt(width * width * turnCos * turnCos + depth * depth * turnSin * turnSin), y);
            var near = new SKPoint(-side * (width * turnCos - edge * side * turnSin), y);
            (points[i + 1], points[^(i + 1)]) = side > 0 ? (far, near) : (near, far);
        }
        return CreateSmoothShape(points);
    }

    /// <summary>Returns a smooth, closed shape that goes through all points.</summary>
    static SKPath CreateSmoothShape(SKPoint[] points)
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

    void DrawNeck()
    {
        var n = person.Neck;
        var x = -3 * turnSin;
        var neck = ParsePath($"""
            M{x - n} 8 C{x - n} 26 {-n - 1} 30 {-n - 3} 35 C{-n - 5} 38 -17 42 -17 49 L0 66
            L17 49 C17 42 {n + 5} 38 {n + 3} 35 C{n + 1} 30 {x + n} 26 {x + n} 8 Z
            """);
        Fill(neck, person.Skin);

        canvas.Save();
        canvas.ClipPath(neck, antialias: true);
        DrawLeaning(() =>
        {
            canvas.Translate(3.5f, 6.5f);
            Fill(CreateHeadOutline(), Color.Lerp(shade, Paint.Night, 0.25f));
        });

        Fill(ParsePath($"M{n * 0.45f} 20 C{n * 0.5f} 32 {n} 38 20 50 L30 10 Z"), shade);
        Line(ParsePath($"M-7 41 C-4 42 -2 43.5 -1 45.5 M8 41 C5 42 3 43.5 2 45.5"), 0.7f, shade);
        canvas.Restore();
    }

    void DrawHead()
    {
        DrawEar(-1);
        DrawEar(1);

        var head = CreateHeadOutline();
        Fill(head, person.Skin);
        canvas.Save();
        canvas.ClipPath(head, antialias: true);
        FillEdge(head, -5.5f + turnSin * 6, -1.8f, shade);

        canvas.Save();
        canvas.Translate(1.6f, 2.6f); // the hair casts a shadow
        foreach (var shape in person.FrontHair)
        {
            if (shape.Width == 0)
                Fill(ProjectOntoHead(CreatePath(shape)), shade);
        }
        canvas.Restore();
        FillEdge(head, 0.7f, 0.3f, highlight);

        DrawNose();
        DrawEye(-1);
        DrawEye(1);
        DrawMouth();
        DrawWrinkles();

        foreach (var shape in person.Face)
        {
            if (shape.IsFlat && shape.Width == 0)
                Fill(ProjectOntoFace(CreatePath(shape)), shape.Color);
        }
        canvas.Restore();

        foreach (var shape in person.Face)
        {
            if (!shape.IsFlat || shape.Width > 0)
                Draw(ProjectOntoFace(CreatePath(shape), 1), shape);
        }
    }
}
