using System.Numerics;
using SkiaSharp;

namespace Verdanova.Engine;

/// <summary>
/// A body made of triangles, such as a ship, a ring, or a station. Its brightness is calculated at the vertices.
/// </summary>
public sealed class Mesh : Prop
{
    /// <summary>How many times wider and higher a distant body is drawn before it is scaled down.</summary>
    const int SupersamplingFactor = 2;

    /// <summary>The largest fraction of the picture that a body can cover and still count as distant.</summary>
    const float MaxDistantArea = 1 / 16f;

    static readonly SKPaint paint = new() { Color = SKColors.White };

    Vector3[] vertices = [], normals = [];
    int[] triangles = [];
    Vector3 center;
    Material? material;

    // For each side of each triangle, the triangle that shares this side, or -1 if the surface has an edge there.
    int[] neighbors = [];

    // The arrays that are passed to canvases. The vertices of the body come first. They are followed by the vertices of soft
    // rims, two for each side of each triangle.
    SKPoint[] points = [], textureCoordinates = [];
    SKColor[] vertexColors = [];
    ushort[] indices = [];
    float[] depths = [], distances = [];
    int[] drawingOrder = [];
    bool[] isVisible = [];

    public Color Color { get; set; } = Color.White;

    /// <summary>Whether triangles are also visible from behind.</summary>
    public bool IsTwoSided { get; set; }

    /// <summary>
    /// Whether edges are drawn without smoothing. This is for edges that are transparent anyway, or that meet the edges of
    /// another mesh.
    /// </summary>
    public bool HasHardEdges { get; set; }

    /// <summary>
    /// Whether the body looks the same in any light. This is for glowing bodies, and for shaders that calculate light themselves.
    /// </summary>
    public bool IsUnlit { get; set; }

    /// <summary>
    /// The material of the surface, positioned by the texture coordinates of the vertices. The setter stores a copy.
    /// </summary>
    public Material? Material { get => material; set => Material.Replace(ref material, value); }

    protected override void OnDestroy() => material?.ReleaseResources();

    /// <summary>
    /// Sets the shape of the body. <paramref name="triangles"/> contains the indices of three vertices for each triangle,
    /// clockwise as seen from outside. <paramref name="textureCoordinates"/> contains the texture coordinates of each vertex,
    /// from 0 to 1, with y pointing up. The surface is smooth where triangles share vertices, and has an edge where they don't.
    /// </summary>
    public void SetShape(Vector3[] vertices, int[] triangles, Vector2[]? textureCoordinates = null)
    {
        var count = vertices.Length + triangles.Length * 2;
        if (count > ushort.MaxValue) throw new ArgumentException($"A mesh can't have {triangles.Length / 3} triangles.");

        this.vertices = vertices;
        this.triangles = triangles;

        points = new SKPoint[count];
        this.textureCoordinates = new SKPoint[count];
        vertexColors = new SKColor[count];
        indices = new ushort[triangles.Length * 7];
        depths = new float[vertices.Length];
        distances = new float[triangles.Length / 3];
        drawingOrder = new int[triangles.Length / 3];
        isVisible = new bool[triangles.Length / 3];

        for (var i = 0; i < textureCoordinates?.Length; i++)
            this.textureCoordinates[i] = new SKPoint(textureCoordinates[i].X, textureCoordinates[i].Y);

        FindNormals();
        FindCenter();
        FindNeighbors();
    }

    public override float DistanceFrom(Camera camera) => camera.DistanceTo(Vector3.Transform(center, Node.WorldMatrix));

    public override void Paint(SKCanvas canvas, Camera camera)
    {
        if (vertices.Length == 0 || !TryProject(camera)) return;

        CalculateVertexColors(camera);
        CollectVisibleTriangles();
        if (material != null)
        {
            if (Shaders.ForRectangle(material.Shader) is not { } shader) return;

            Light.SetUniforms(shader, Node, camera);
            paint.Shader = material.ApplyTo(shader, Screen.Width, null).CreateShader(SKMatrix.Identity);
        }

        var picture = camera.PictureSize;
        var area = GetCoveredArea(picture);
        var isDistant = area.Width * area.Height <= picture.X * picture.Y * MaxDistantArea;
        if (isDistant && !HasHardEdges)
            DrawSupersampled(canvas, area);
        else
            Draw(canvas);

        paint.Shader?.Dispose();
        paint.Shader = null;
    }

    void Draw(SKCanvas canvas)
    {
        var coordinates = material == null ? null : textureCoordinates;
        canvas.DrawVertices(SKVertexMode.Triangles, points, coordinates, vertexColors, SKBlendMode.Modulate, indices, paint);
    }

    /// <summary>
    /// Draws a distant body larger and scales it down, because lines on it and between its parts are thinner than a pixel.
    /// </summary>
    void DrawSupersampled(SKCanvas canvas, SKRectI coveredArea)
    {
        // IsEmpty isn't enough: at the edge of the picture, only the width or only the height may be 0.
        if (coveredArea.Width <= 0 || coveredArea.Height <= 0) return;

        using var surface = Painter.NewSurface(coveredArea.Width * SupersamplingFactor, coveredArea.Height * SupersamplingFactor);
        surface.Canvas.Clear();
        surface.Canvas.Scale(SupersamplingFactor);
        surface.Canvas.Translate(-coveredArea.Left, -coveredArea.Top);
        Draw(surface.Canvas);
        using var picture = surface.Snapshot();
        canvas.DrawImage(picture, coveredArea, new SKSamplingOptions(SKFilterMode.Linear));
    }

    /// <summary>Returns the area of the picture that the body covers, including its soft rims.</summary>
    SKRectI GetCoveredArea(Vector2 picture)
    {
        var left = float.MaxValue;
        var top = float.MaxValue;
        var right = float.MinValue;
        var bottom = float.MinValue;
        foreach (var point in points.AsSpan(0, vertices.Length))
        {
            left = MathF.Min(left, point.X);
            top = MathF.Min(top, point.Y);
            right = MathF.Max(right, point.X);
            bottom = MathF.Max(bottom, point.Y);
        }

        return SKRectI.Intersect(SKRectI.Ceiling(new SKRect(left - 2, top - 2, right + 2, bottom + 2), true),
            new(0, 0, (int)picture.X, (int)picture.Y));
    }

    /// <summary>Finds the direction that the surface faces at each vertex: the average of the triangles that share it.</summary>
    void FindNormals()
    {
        normals = new Vector3[vertices.Length];
        for (var i = 0; i < triangles.Length; i += 3)
        {
            var a = triangles[i];
            var b = triangles[i + 1];
            var c = triangles[i + 2];
            var normal = Vector3.Cross(vertices[b] - vertices[a], vertices[c] - vertices[a]); // longer for larger triangles
            normals[a] += normal;
            normals[b] += normal;
            normals[c] += normal;
        }
    }

    void FindCenter()
    {
        var low = new Vector3(float.MaxValue);
        var high = new Vector3(float.MinValue);
        foreach (var vertex in vertices)
        {
            low = Vector3.Min(low, vertex);
            high = Vector3.Max(high, vertex);
        }
        center = (low + high) / 2;
    }

    void FindNeighbors()
    {
        var trianglesBySide = new Dictionary<(int Start, int End), int>();
        for (var i = 0; i < triangles.Length; i++)
            trianglesBySide[(triangles[i], triangles[GetNextCorner(i)])] = i / 3;

        // All triangles are clockwise, so the neighbor has the same side in the opposite direction.
        neighbors = new int[triangles.Length];
        for (var i = 0; i < triangles.Length; i++)
            neighbors[i] = trianglesBySide.GetValueOrDefault((triangles[GetNextCorner(i)], triangles[i]), -1);
    }

    /// <summary>Returns the index of the next corner of the same triangle.</summary>
    static int GetNextCorner(int corner) => corner % 3 == 2 ? corner - 2 : corner + 1;

    /// <summary>
    /// Calculates the positions of the vertices in the picture. Returns false if any vertex is behind the camera, in which case
    /// nothing is drawn.
    /// </summary>
    bool TryProject(Camera camera)
    {
        var view = camera.GetModelViewMatrix(Node);
        for (var i = 0; i < vertices.Length; i++)
        {
            var viewPoint = Vector3.Transform(vertices[i], view);
            if (viewPoint.Z <= 0) return false;

            points[i] = camera.ToCanvas(viewPoint);
            depths[i] = viewPoint.Z;
        }
        return true;
    }

    void CalculateVertexColors(Camera camera)
    {
        if (IsUnlit)
        {
            Array.Fill(vertexColors, Color.ToSKColor(), 0, vertices.Length);
            return;
        }

        var (direction, color) = Light.GetFor(Node, camera);
        if (!Matrix4x4.Invert(Node.WorldMatrix, out var fromWorld)) return;

        direction = Vector3.Normalize(Vector3.TransformNormal(direction, fromWorld));
        for (var i = 0; i < vertices.Length; i++)
        {
            var facing = Vector3.Dot(Vector3.Normalize(normals[i]), direction); // 1 if the surface faces the light
            var light = Math.Max(0, IsTwoSided ? Math.Abs(facing) : facing);
            var brightness = MathF.Sqrt(0.02f + light);
            var tint = new Color(color.X * brightness, color.Y * brightness, color.Z * brightness);
            vertexColors[i] = (Color * tint).ToSKColor();
        }
    }

    /// <summary>Lists the corners of all triangles that don't face away from the camera, from far to near.</summary>
    void CollectVisibleTriangles()
    {
        var visibleCount = SortVisibleTriangles();
        var count = 0;
        foreach (var triangle in drawingOrder.AsSpan(0, visibleCount))
        {
            var first = triangle * 3;
            for (var i = first; i < first + 3; i++)
                indices[count++] = (ushort)triangles[i];
            for (var i = first; i < first + 3 && !HasHardEdges; i++)
            {
                var isOuterSide = neighbors[i] < 0 || !isVisible[neighbors[i]];
                if (isOuterSide)
                    AddRim(i, ref count);
            }
        }

        Array.Clear(indices, count, indices.Length - count);
    }

    /// <summary>
    /// Fills <see cref="drawingOrder"/> with the triangles that don't face away from the camera, from far to near. Returns their
    /// number.
    /// </summary>
    int SortVisibleTriangles()
    {
        var count = 0;
        for (var i = 0; i < isVisible.Length; i++)
        {
            var a = triangles[i * 3];
            var b = triangles[i * 3 + 1];
            var c = triangles[i * 3 + 2];
            var ab = points[b] - points[a];
            var ac = points[c] - points[a];
            var isClockwise = ab.X * ac.Y > ab.Y * ac.X; // counterclockwise triangles are seen from behind
            isVisible[i] = IsTwoSided || isClockwise;
            if (!isVisible[i]) continue;

            distances[count] = -(depths[a] + depths[b] + depths[c]);
            drawingOrder[count] = i;
            count++;
        }
        Array.Sort(distances, drawingOrder, 0, count);
        return count;
    }

    /// <summary>
    /// Adds a rim that fades out within one pixel, along a side of a triangle where the visible surface ends. Without the rim,
    /// the edge would be jagged.
    /// </summary>
    void AddRim(int side, ref int count)
    {
        var start = triangles[side];
        var end = triangles[GetNextCorner(side)];
        var opposite = triangles[GetNextCorner(GetNextCorner(side))];
        var along = points[end] - points[start];
        var length = MathF.Max(0.01f, along.Length);

        // One pixel at a right angle to the side, and away from the triangle.
        var outward = new SKPoint(along.Y / length, -along.X / length);
        var inward = points[opposite] - points[start];
        var pointsInward = outward.X * inward.X + outward.Y * inward.Y > 0;
        if (pointsInward)
            outward = new SKPoint(-outward.X, -outward.Y);

        var rimStart = vertices.Length + side * 2;
        var rimEnd = rimStart + 1;
        AddRimVertex(rimStart, start, outward);
        AddRimVertex(rimEnd, end, outward);
        ReadOnlySpan<int> quad = [start, end, rimStart, rimStart, end, rimEnd];
        foreach (var vertex in quad)
            indices[count++] = (ushort)vertex;
    }

    /// <summary>Sets a vertex of a rim to a transparent copy of a vertex of the body, one pixel farther out.</summary>
    void AddRimVertex(int vertex, int original, SKPoint outward)
    {
        points[vertex] = points[original] + outward;
        textureCoordinates[vertex] = textureCoordinates[original];
        vertexColors[vertex] = vertexColors[original].WithAlpha(0);
    }
}
