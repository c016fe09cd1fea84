using System.Numerics;
using SkiaSharp;

namespace Verdanova.Engine;

/// <summary>
/// A body made of triangles, such as a ship, a ring, or a station. Its brightness is calculated at the vertices.
/// </summary>
public sealed class Mesh : Prop
{
    /// <summary>How many times wider and higher a distant body is drawn before it is scaled down.</summary>
    const int Fine = 2;

    /// <summary>The largest fraction of the picture that a body can cover and still count as distant.</summary>
    const float Far = 1 / 16f;

    static readonly SKPaint paint = new() { Color = SKColors.White };

    Vector3[] vertices = [], normals = [];
    int[] triangles = [];
    Vector3 middle;
    Material? material;

    // For each side of each triangle, the triangle that shares this side, or -1 if the surface has an edge there.
    int[] neighbours = [];

    // The arrays that are passed to canvases. The vertices of the body come first. They are followed by the vertices of soft
    // rims, two for each side of each triangle.
    SKPoint[] points = [], places = [];
    SKColor[] shades = [];
    ushort[] corners = [];
    float[] depths = [], distances = [];
    int[] order = [];
    bool[] isSeen = [];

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
    /// clockwise as seen from outside. <paramref name="places"/> contains the texture coordinates of each vertex, from 0 to 1,
    /// with y pointing up. The surface is smooth where triangles share vertices, and has an edge where they don't.
    /// </summary>
    public void SetShape(Vector3[] vertices, int[] triangles, Vector2[]? places = null)
    {
        var count = vertices.Length + triangles.Length * 2;
        if (count > ushort.MaxValue) throw new ArgumentException($"A mesh can't have {triangles.Length / 3} triangles.");
        this.vertices = vertices;
        this.triangles = triangles;
        points = new SKPoint[count];
        this.places = new SKPoint[count];
        shades = new SKColor[count];
        corners = new ushort[triangles.Length * 7];
        depths = new float[vertices.Length];
        distances = new float[triangles.Length / 3];
        order = new int[triangles.Length / 3];
        isSeen = new bool[triangles.Length / 3];
        for (var i = 0; i < places?.Length; i++)
            this.places[i] = new SKPoint(places[i].X, places[i].Y);
        FindNormals();
        FindNeighbours();
    }

    public override float DistanceFrom(Camera camera) => camera.DistanceTo(Vector3.Transform(middle, Node.WorldMatrix));

    public override void Paint(SKCanvas canvas, Camera camera)
    {
        if (vertices.Length == 0 || !Project(camera)) return;
        Shade(camera);
        Assemble();
        if (material != null)
        {
            if (Shaders.ForRectangle(material.Shader) is not { } shader) return;
            Light.SetUniforms(shader, Node, camera);
            paint.Shader = material.Fill(shader, Screen.Width, null).Make(SKMatrix.Identity);
        }
        var picture = camera.PictureSize;
        var room = Room(picture);
        if (HasHardEdges || room.Width * room.Height > picture.X * picture.Y * Far)
            Draw(canvas);
        else
            DrawFinely(canvas, room);
        paint.Shader?.Dispose();
        paint.Shader = null;
    }

    void Draw(SKCanvas canvas) =>
        canvas.DrawVertices(SKVertexMode.Triangles, points, material == null ? null : places, shades, SKBlendMode.Modulate,
        corners, paint);

    /// <summary>
    /// Draws a distant body larger and scales it down, because lines on it and between its parts are thinner than a pixel.
    /// </summary>
    void DrawFinely(SKCanvas canvas, SKRectI room)
    {
        // IsEmpty isn't enough: at the edge of the picture, only the width or only the height may be 0.
        if (room.Width <= 0 || room.Height <= 0) return;
        using var surface = Painter.NewSurface(room.Width * Fine, room.Height * Fine);
        surface.Canvas.Clear();
        surface.Canvas.Scale(Fine);
        surface.Canvas.Translate(-room.Left, -room.Top);
        Draw(surface.Canvas);
        using var picture = surface.Snapshot();
        canvas.DrawImage(picture, room, new SKSamplingOptions(SKFilterMode.Linear));
    }

    /// <summary>Returns the area of the picture that the body covers, including its soft rims.</summary>
    SKRectI Room(Vector2 picture)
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

    void FindNormals()
    {
        normals = new Vector3[vertices.Length];
        for (var i = 0; i < triangles.Length; i += 3)
        {
            var a = triangles[i];
            var b = triangles[i + 1];
            var c = triangles[i + 2];
            var normal = Vector3.Cross(vertices[b] - vertices[a], vertices[c] - vertices[a]);
            normals[a] += normal;
            normals[b] += normal;
            normals[c] += normal;
        }
        var low = new Vector3(float.MaxValue);
        var high = new Vector3(float.MinValue);
        foreach (var vertex in vertices)
        {
            low = Vector3.Min(low, vertex);
            high = Vector3.Max(high, vertex);
        }
        middle = (low + high) / 2;
    }

    void FindNeighbours()
    {
        var sides = new Dictionary<(int, int), int>();
        for (var i = 0; i < triangles.Length; i++)
            sides[(triangles[i], triangles[Next(i)])] = i / 3;
        neighbours = new int[triangles.Length];
        for (var i = 0; i < triangles.Length; i++)
            neighbours[i] = sides.GetValueOrDefault((triangles[Next(i)], triangles[i]), -1);
    }

    /// <summary>Returns the index of the next corner of the same triangle.</summary>
    static int Next(int corner) => corner % 3 == 2 ? corner - 2 : corner + 1;

    /// <summary>
    /// Calculates the positions of the vertices in the picture. Returns false if any vertex is behind the camera, in which case
    /// nothing is drawn.
    /// </summary>
    bool Project(Camera camera)
    {
        var view = camera.GetModelViewMatrix(Node);
        for (var i = 0; i < vertices.Length; i++)
        {
            var seen = Vector3.Transform(vertices[i], view);
            if (seen.Z <= 0) return false;
            points[i] = camera.ToCanvas(seen);
            depths[i] = seen.Z;
        }
        return true;
    }

    void Shade(Camera camera)
    {
        if (IsUnlit)
        {
            Array.Fill(shades, Color.ToSKColor(), 0, vertices.Length);
            return;
        }
        var (direction, color) = Light.GetFor(Node, camera);
        if (!Matrix4x4.Invert(Node.WorldMatrix, out var fromWorld)) return;
        direction = Vector3.Normalize(Vector3.TransformNormal(direction, fromWorld));
        for (var i = 0; i < vertices.Length; i++)
        {
            var lit = Vector3.Dot(Vector3.Normalize(normals[i]), direction);
            var strength = MathF.Sqrt(0.02f + Math.Max(0, IsTwoSided ? Math.Abs(lit) : lit));
            shades[i] = (Color * new Color(color.X * strength, color.Y * strength, color.Z * strength)).ToSKColor();
        }
    }

    /// <summary>Lists the corners of all triangles that don't face away from the camera, from far to near.</summary>
    void Assemble()
    {
        var seen = 0;
        for (var i = 0; i < isSeen.Length; i++)
        {
            var a = triangles[i * 3];
            var b = triangles[i * 3 + 1];
            var c = triangles[i * 3 + 2];
            var one = points[b] - points[a];
            var other = points[c] - points[a];
            isSeen[i] = IsTwoSided || one.X * other.Y > one.Y * other.X;
            if (!isSeen[i]) continue;
            distances[seen] = -(depths[a] + depths[b] + depths[c]);
            order[seen++] = i;
        }
        Array.Sort(distances, order, 0, seen);

        var count = 0;
        foreach (var triangle in order.AsSpan(0, seen))
        {
            var first = triangle * 3;
            for (var i = first; i < first + 3; i++)
                corners[count++] = (ushort)triangles[i];
            for (var i = first; i < first + 3 && !HasHardEdges; i++)
            {
                if (neighbours[i] < 0 || !isSeen[neighbours[i]])
                    AddRim(i, ref count);
            }
        }
        Array.Clear(corners, count, corners.Length - count);
    }

    /// <summary>
    /// Adds a rim that fades out within one pixel, along a side of a triangle where the visible surface ends. Without the rim,
    /// the edge would be jagged.
    /// </summary>
    void AddRim(int side, ref int count)
    {
        var a = triangles[side];
        var b = triangles[Next(side)];
        var inner = triangles[Next(Next(side))];
        var along = points[b] - points[a];
        var length = MathF.Max(0.01f, along.Length);
        var across = new SKPoint(along.Y / length, -along.X / length);
        var inwards = points[inner] - points[a];
        if (across.X * inwards.X + across.Y * inwards.Y > 0)
            across = new SKPoint(-across.X, -across.Y);

        var rim = vertices.Length + side * 2;
        (points[rim], points[rim + 1]) = (points[a] + across, points[b] + across);
        (places[rim], places[rim + 1]) = (places[a], places[b]);
        (shades[rim], shades[rim + 1]) = (shades[a].WithAlpha(0), shades[b].WithAlpha(0));
        ReadOnlySpan<int> quad = [a, b, rim, rim, b, rim + 1];
        foreach (var corner in quad)
            corners[count++] = (ushort)corner;
    }
}
