using System.Numerics;
using SkiaSharp;

namespace Verdanova.Engine;

/// <summary>A half-line through the world.</summary>
public readonly record struct Ray(Vector3 Origin, Vector3 Direction);

/// <summary>
/// An eye on the stage that looks along z. A new one is ten units in front of the middle of the world, where it shows
/// everything in its true size, without perspective.
/// </summary>
public sealed class Camera : Component
{
    static readonly SKPaint paint = new();

    Matrix4x4 toView;
    Material? sky;
    (Vector2 Size, float StageHeight)? photograph;
    (SKImage Image, (Vector2 Size, GRRecordingContext? Processor) For, double Since)? still;
    readonly BackgroundCache backcloth = new();

    /// <summary>Half the height of what it sees on 16:9, in units of the world; without perspective only.</summary>
    public float Size { get; set; } = 5;

    /// <summary>The angle in degrees between the lower and the upper edge of what it sees on 16:9; 0 is no perspective.</summary>
    public float FieldOfView { get; set; }

    /// <summary>Cameras with a greater number paint over the others.</summary>
    public int Order { get; set; }

    /// <summary>The layers that it sees; all if none is named.</summary>
    public HashSet<string> Layers { get; } = [];

    /// <summary>What the picture is before anything is painted; none leaves what other cameras have painted.</summary>
    public Color? Background { get; set; } = Color.Black;

    /// <summary>
    /// A picture all around, painted over the background; its shader is told the direction as the point of a ball. The camera's
    /// own: it takes a copy of what it is given.
    /// </summary>
    public Material? Sky { get => sky; set => Material.Replace(ref sky, value); }

    /// <summary>
    /// What it sees is painted once and kept, as it is only there behind something else: with this part of the screen's pixels in
    /// each direction. 0: it is painted anew for every picture.
    /// </summary>
    public float CacheScale { get; set; }

    /// <summary>In seconds: then a still picture is painted once more. 0 if it may stay for good.</summary>
    public float CacheLifetime { get; set; }

    public bool HasPerspective => FieldOfView > 0;

    /// <summary>The camera at work that the others paint over.</summary>
    public static Camera? Main
    {
        get
        {
            Stage.Sort(Stage.Cameras, static c => c.Order);
            return Stage.Cameras.Count > 0 ? Stage.Cameras[0] : null;
        }
    }

    /// <summary>Pixels per unit at a distance.</summary>
    public float ScaleAt(float distance) => HasPerspective ? Scale / distance : Scale;

    /// <summary>Of the picture that it paints, in pixels.</summary>
    internal Vector2 PictureSize => photograph?.Size ?? Screen.Size;

    float Scale => (photograph?.StageHeight ?? Screen.StageHeight) / 2 / (HasPerspective ? MathF.Tan(FieldOfView * MathF.PI / 360) : Size);

    public bool Sees(Node node) => Layers.Count == 0 || Layers.Contains(node.Layer);

    /// <summary>Where a point of the world is on the screen, in pixels from the lower left corner, and how far away it is.</summary>
    public Vector3 ToScreen(Vector3 point)
    {
        Aim();
        var seen = ToViewSpace(point);
        var place = ToCanvas(seen);
        return new Vector3(place.X, Screen.Height - place.Y, seen.Z);
    }

    /// <summary>All points of the world that are behind a point of the screen, in pixels from the lower left corner.</summary>
    public Ray RayAt(Vector2 pixel)
    {
        var (x, y) = ((pixel.X - Screen.Width / 2f) / Scale, (pixel.Y - Screen.Height / 2f) / Scale);
        return HasPerspective
            ? new Ray(Node.Position, Vector3.Normalize(Vector3.Transform(new Vector3(x, y, 1), Node.Rotation)))
            : new Ray(Node.Position + Vector3.Transform(new Vector3(x, y, 0), Node.Rotation), Node.Forward);
    }

    public float DistanceTo(Vector3 point) => Vector3.Dot(point - Node.Position, Node.Forward);

    /// <summary>A picture of its own of what it sees now.</summary>
    public Texture TakeScreenshot(int width, int height)
    {
        using var surface = Painter.NewSurface(width, height);
        PaintPhotograph(surface.Canvas, new(width, height), height);
        return Texture.From(surface);
    }

    protected override void OnCreate()
    {
        if (Node.LocalPosition == Vector3.Zero) Node.LocalPosition = new Vector3(0, 0, -10);
    }

    protected override void OnEnable() => Stage.Cameras.Add(this);

    protected override void OnDisable()
    {
        Stage.Cameras.Remove(this);
        InvalidateCache();
        backcloth.Forget();
    }

    protected override void OnDestroy() => sky?.ReleaseResources();

    /// <summary>What a still camera sees has changed: it is painted once more.</summary>
    public void InvalidateCache()
    {
        still?.Image.Dispose();
        still = null;
    }

    internal void PaintCached(SKCanvas canvas)
    {
        var screen = Screen.Size;
        var now = (screen, Painter.GpuContext);
        if (still?.For != now || CacheLifetime > 0 && Time.SinceStart - still!.Value.Since >= CacheLifetime)
        {
            InvalidateCache();
            var areOthersFinished = Painter.HasFullDetail;
            Painter.HasFullDetail = true;
            // One that will show more detail is only good for this picture.
            still = (TakeStill(screen * CacheScale), Painter.HasFullDetail ? now : default, Time.SinceStart);
            Painter.HasFullDetail &= areOthersFinished;
        }
        canvas.DrawImage(still!.Value.Image, SKRect.Create(screen.X, screen.Y), new SKSamplingOptions(SKFilterMode.Linear), null);
    }

    SKImage TakeStill(Vector2 size)
    {
        using var surface = Painter.NewSurface((int)size.X, (int)size.Y);
        if (CacheScale == 1) Stage.Paint(surface.Canvas, this); // the sky that it has kept fits
        else PaintPhotograph(surface.Canvas, size, Screen.StageHeight * CacheScale);
        return surface.Snapshot();
    }

    void PaintPhotograph(SKCanvas canvas, Vector2 size, float stageHeight)
    {
        photograph = (size, stageHeight);
        try
        {
            Stage.Paint(canvas, this);
        }
        finally
        {
            photograph = null;
        }
    }

    internal void Begin(SKCanvas canvas)
    {
        Aim();
        if (Background is { } color) canvas.Clear(color);
        if (sky != null) PaintSky(canvas, sky);
    }

    /// <summary>Paints the farthest props if they can be kept, and says how many those are.</summary>
    internal int PaintBackgroundCache(SKCanvas canvas, List<Prop> props, SKRect hidden) =>
        sky != null || Background == null || photograph != null || Painter.IsFullQuality ? 0 : backcloth.Paint(canvas, this, props, hidden);

    void PaintSky(SKCanvas canvas, Material sky)
    {
        if (Shaders.ForSky(sky.Shader) is not { } shader) return;
        // Without perspective all of the sky would be one point: then it is seen as by an eye with some.
        var pixel = HasPerspective ? 1 / Scale : 1 / Screen.StageHeight;
        Light.SetUniforms(shader, Node, this);
        shader.Set("fromView", Vector3.Transform(Vector3.UnitX, Node.Rotation), Vector3.Transform(Vector3.UnitY, Node.Rotation), Node.Forward);
        paint.Shader = sky.Fill(shader, MathF.Tau / pixel, canvas).Make(
            new SKMatrix(1 / pixel, 0, Screen.Width / 2f, 0, -1 / pixel, Screen.Height / 2f, 0, 0, 1));
        canvas.DrawRect(0, 0, Screen.Width, Screen.Height, paint);
        paint.Shader.Dispose();
        paint.Shader = null;
    }

    /// <summary>From the own space of an object to that of the camera: x to the right, y up, z away.</summary>
    internal Matrix4x4 GetModelViewMatrix(Node node) => node.WorldMatrix * toView;

    /// <summary>A point of the world as the camera sees it, while it paints.</summary>
    internal Vector3 ToViewSpace(Vector3 point) => Vector3.Transform(point, toView);

    /// <summary>Where on the canvas a point is, given as the camera sees it.</summary>
    internal SKPoint ToCanvas(Vector3 seen)
    {
        var scale = ScaleAt(seen.Z);
        return new SKPoint(PictureSize.X / 2 + seen.X * scale, PictureSize.Y / 2 - seen.Y * scale);
    }

    /// <summary>Maps the coordinates on a plane, given by a point and two directions as the camera sees them, to the canvas.</summary>
    internal SKMatrix PlaneToCanvas(Vector3 origin, Vector3 right, Vector3 up)
    {
        var scale = Scale;
        var (x, y) = (PictureSize.X / 2, PictureSize.Y / 2);
        return HasPerspective
            ? new SKMatrix(
                scale * right.X + x * right.Z, scale * up.X + x * up.Z, scale * origin.X + x * origin.Z,
                -scale * right.Y + y * right.Z, -scale * up.Y + y * up.Z, -scale * origin.Y + y * origin.Z,
                right.Z, up.Z, origin.Z)
            : new SKMatrix(
                scale * right.X, scale * up.X, scale * origin.X + x,
                -scale * right.Y, -scale * up.Y, -scale * origin.Y + y,
                0, 0, 1);
    }

    void Aim() => toView = Matrix4x4.CreateTranslation(-Node.Position) * Matrix4x4.CreateFromQuaternion(Quaternion.Conjugate(Node.Rotation));
}
