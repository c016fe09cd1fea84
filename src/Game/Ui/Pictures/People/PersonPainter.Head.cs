using SkiaSharp;

namespace Verdanova.Game;

// The head is a three-dimensional shape, so that it can turn and nod.
sealed partial class PersonPainter
{
    readonly float turnCos = MathF.Cos(person.Turn * MathF.PI / 180), turnSin = MathF.Sin(person.Turn * MathF.PI / 180);
    readonly float nodSin = MathF.Sin(person.Nod * MathF.PI / 180);

    readonly Color
        highlight = Color.Lerp(person.Skin, new(1, 0.94f, 0.86f), 0.35f),
        shade = person.Skin * new Color(0.6f, 0.5f, 0.64f),
        darkShade = Color.Lerp(person.Skin, Paint.Night, 0.8f);

    /// <summary>Returns where a point on the head appears in the picture.</summary>
    /// <param name="z">The distance toward the viewer while the head looks straight ahead.</param>
    SKPoint Project(float x, float y, float z)
    {
        const float NeckDepth = 8; // where the head is hinged when it nods
        var turnedX = x * turnCos + z * turnSin;
        var turnedZ = z * turnCos - x * turnSin;
        return new(turnedX, y + (turnedZ - NeckDepth) * nodSin);
    }

    /// <summary>
    /// Returns the z coordinate of a point on the face. The face is half of a cylinder, and the forehead is bent backward.
    /// </summary>
    static float GetDepth(float x, float y)
    {
        const float HalfWidth = 21, Depth = 18.2f, ForeheadBottom = -8;
        var distanceFromMiddle = Math.Clamp(x / HalfWidth, -1, 1);
        var heightOnForehead = Math.Min(y - ForeheadBottom, 0);
        var depthInMiddle = Depth - heightOnForehead * heightOnForehead * 0.02f;
        return depthInMiddle * MathF.Sqrt(1 - distanceFromMiddle * distanceFromMiddle);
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
        // The upper half of the head is part of an ellipsoid. Below the eyes, the head has the same width and depth everywhere.
        const float HalfWidth = 18.5f, Height = 29, Depth = 17;
        var x = point.X / HalfWidth;
        var y = Math.Min(point.Y, 0) / Height;
        var z = Depth * MathF.Sqrt(Math.Max(1 - x * x - y * y, 0));
        return new(point.X + z * turnSin, point.Y + z * nodSin * 0.7f);
    });

    /// <summary>Returns a copy of a path in which each point has been replaced.</summary>
    static SKPath MapPoints(SKPath path, Func<SKPoint, SKPoint> map)
    {
        using var result = new SKPathBuilder();
        using var steps = path.CreateRawIterator();
        var points = new SKPoint[4]; // the first one is where the previous step ended

        for (var step = steps.Next(points); step != SKPathVerb.Done; step = steps.Next(points))
        {
            switch (step)
            {
                case SKPathVerb.Move:
                    result.MoveTo(map(points[0]));
                    break;
                case SKPathVerb.Line:
                    result.LineTo(map(points[1]));
                    break;
                case SKPathVerb.Quad:
                    result.QuadTo(map(points[1]), map(points[2]));
                    break;
                case SKPathVerb.Conic:
                    result.ConicTo(map(points[1]), map(points[2]), steps.ConicWeight());
                    break;
                case SKPathVerb.Cubic:
                    result.CubicTo(map(points[1]), map(points[2]), map(points[3]));
                    break;
                case SKPathVerb.Close:
                    result.Close();
                    break;
            }
        }
        return result.Detach();
    }

    SKPath CreateHeadOutline()
    {
        // The shape of the head at several heights: half of its width, its depth at the front, and the depth of its side edges.
        (float Y, float Width, float Depth, float EdgeDepth)[] levels =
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

        var leftSide = new List<SKPoint>();
        var rightSide = new List<SKPoint>();
        foreach (var (levelY, width, depth, edgeDepth) in levels)
        {
            var y = levelY > 10 ? levelY + (edgeDepth + 4) * nodSin : levelY; // only the jaw moves when the head nods

            // The head turns to one side, where its outline is that of an ellipse. On the other side, its edge becomes visible.
            var ellipseX = MathF.Sqrt(width * width * turnCos * turnCos + depth * depth * turnSin * turnSin);
            var edgeX = width * turnCos - edgeDepth * MathF.Abs(turnSin);
            var turnsLeft = turnSin < 0;
            leftSide.Add(new(turnsLeft ? -ellipseX : -edgeX, y));
            rightSide.Add(new(turnsLeft ? edgeX : ellipseX, y));
        }

        var top = new SKPoint(-2 * turnSin, -29);
        var chin = new SKPoint(16 * turnSin, person.Length + 12 * nodSin);
        return CreateSmoothShape([top, .. rightSide, chin, .. Enumerable.Reverse(leftSide)]);
    }

    /// <summary>Returns a smooth, closed shape that goes through all points. Its edge is a Catmull-Rom spline.</summary>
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
        var right = person.Neck;
        var left = -person.Neck;
        var topX = -3 * turnSin; // the upper end follows the head
        var neck = ParsePath($"""
            M{topX + left} 8 C{topX + left} 26 {left - 1} 30 {left - 3} 35 C{left - 5} 38 -17 42 -17 49 L0 66
            L17 49 C17 42 {right + 5} 38 {right + 3} 35 C{right + 1} 30 {topX + right} 26 {topX + right} 8 Z
            """);
        Fill(neck, person.Skin);

        canvas.Save();
        canvas.ClipPath(neck, antialias: true);
        DrawLeaning(() =>
        {
            canvas.Translate(3.5f, 6.5f); // the head casts a shadow
            Fill(CreateHeadOutline(), Color.Lerp(shade, Paint.Night, 0.25f));
        });

        var shadedSide = ParsePath($"M{right * 0.45f} 20 C{right * 0.5f} 32 {right} 38 20 50 L30 10 Z");
        Fill(shadedSide, shade);
        var collarbones = ParsePath($"M-7 41 C-4 42 -2 43.5 -1 45.5 M8 41 C5 42 3 43.5 2 45.5");
        Line(collarbones, 0.7f, shade);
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
