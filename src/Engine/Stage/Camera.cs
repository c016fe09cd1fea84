using System.Numerics;
using SkiaSharp;

namespace Verdanova.Engine;

/// <summary>A ray in the world. It starts at a point and extends in one direction.</summary>
public readonly record struct Ray(Vector3 Origin, Vector3 Direction);

/// <summary>
/// Shows the stage as seen from its node, looking along the node's z axis. A new camera has no perspective. If its node is at the
/// origin, the camera moves it to (0, 0, -10), so that the center of the world is in view.
/// </summary>
public sealed class Camera : Component
{
    /// <summary>
    /// A picture that was painted once and is shown repeatedly. It can only be used while the size of the screen and the GPU
    /// context stay the same.
    /// </summary>
    readonly record struct CachedPicture(SKImage Image, Vector2 ScreenSize, GRRecordingContext? GpuContext, double PaintedAt,
        bool HasFullDetail);

    static readonly SKPaint paint = new();

    Matrix4x4 viewMatrix;
    Material? sky;
    (Vector2 Size, float StageHeight)? pictureOverride;
    CachedPicture? cachedPicture;
    readonly BackgroundCache backgroundCache = new();

    /// <summary>Half the height of the visible area on a 16:9 screen, in world units. Only used without perspective.</summary>
    public float Size { get; set; } = 5;

    /// <summary>The vertical field of view on a 16:9 screen, in degrees. 0 for no perspective.</summary>
    public float FieldOfView { get; set; }

    /// <summary>The position in the drawing order. Cameras with a higher number paint over the others.</summary>
    public int Order { get; set; }

    /// <summary>The layers that the camera shows. An empty set means all layers.</summary>
    public HashSet<string> Layers { get; } = [];

    /// <summary>
    /// The color that fills the picture before anything is painted. Null keeps what other cameras have painted.
    /// </summary>
    public Color? Background { get; set; } = Color.Black;

    /// <summary>
    /// The material of the sky, which surrounds the camera and is painted over the background. Its shader gets the direction as a
    /// point on a sphere of radius 1. The setter stores a copy.
    /// </summary>
    public Material? Sky { get => sky; set => Material.Replace(ref sky, value); }

    /// <summary>
    /// If this isn't 0, the camera paints its picture only once and keeps it. This is for pictures that are only the background
    /// of something else. The value is the resolution of the picture relative to the screen.
    /// </summary>
    public float CacheScale { get; set; }

    /// <summary>The time in seconds after which the cached picture is painted again. 0 to keep it forever.</summary>
    public float CacheLifetime { get; set; }

    public bool HasPerspective => FieldOfView > 0;

    /// <summary>The active camera that is painted first, below all others. Null if there is none.</summary>
    public static Camera? Main
    {
        get
        {
            Stage.Sort(Stage.Cameras, static c => c.Order);
            return Stage.Cameras.Count > 0 ? Stage.Cameras[0] : null;
        }
    }

    /// <summary>Returns the number of pixels per world unit at a distance from the camera.</summary>
    public float ScaleAt(float distance) => HasPerspective ? Scale / distance : Scale;

    /// <summary>The size in pixels of the picture that the camera is painting.</summary>
    internal Vector2 PictureSize => pictureOverride?.Size ?? Screen.Size;

    float Scale
    {
        get
        {
            var halfHeight = HasPerspective ? MathF.Tan(FieldOfView * MathF.PI / 360) : Size;
            return (pictureOverride?.StageHeight ?? Screen.StageHeight) / 2 / halfHeight;
        }
    }

    public bool Sees(Node node) => Layers.Count == 0 || Layers.Contains(node.Layer);

    /// <summary>
    /// Converts a point in the world to pixels from the lower-left corner of the screen. z is the distance from the camera.
    /// </summary>
    public Vector3 ToScreen(Vector3 point)
    {
        UpdateViewMatrix();
        var viewPoint = ToViewSpace(point);
        var position = ToCanvas(viewPoint);
        return new Vector3(position.X, Screen.Height - position.Y, viewPoint.Z);
    }

    /// <summary>
    /// Returns the ray from the camera through a point on the screen, which is given in pixels from the lower-left corner.
    /// </summary>
    public Ray RayAt(Vector2 pixel)
    {
        var x = (pixel.X - Screen.Width / 2f) / Scale;
        var y = (pixel.Y - Screen.Height / 2f) / Scale;
        if (HasPerspective)
        {
            var direction = Vector3.Transform(new Vector3(x, y, 1), Node.Rotation);
            return new Ray(Node.Position, Vector3.Normalize(direction));
        }

        // Without perspective, all rays are parallel.
        var offset = Vector3.Transform(new Vector3(x, y, 0), Node.Rotation);
        return new Ray(Node.Position + offset, Node.Forward);
    }

    public float DistanceTo(Vector3 point) => Vector3.Dot(point - Node.Position, Node.Forward);

    /// <summary>Returns a picture of what this camera sees now, with a given size in pixels.</summary>
    public Texture TakeScreenshot(int width, int height)
    {
        using var surface = Painter.NewSurface(width, height);
        PaintWithSize(surface.Canvas, new(width, height), height);
        return Texture.From(surface);
    }

    protected override void OnCreate()
    {
        if (Node.LocalPosition == Vector3.Zero)
            Node.LocalPosition = new Vector3(0, 0, -10);
    }

    protected override void OnEnable() => Stage.Cameras.Add(this);

    protected override void OnDisable()
    {
        Stage.Cameras.Remove(this);
        InvalidateCache();
        backgroundCache.Clear();
    }

    protected override void OnDestroy() => sky?.ReleaseResources();

    /// <summary>Discards the cached picture. Must be called when what the camera sees has changed.</summary>
    public void InvalidateCache()
    {
        cachedPicture?.Image.Dispose();
        cachedPicture = null;
    }

    internal void PaintCached(SKCanvas canvas)
    {
        if (cachedPicture is not { } cached || !CanReuse(cached))
        {
            InvalidateCache();
            cached = PaintPictureToCache();
            cachedPicture = cached;
        }
        var screen = Screen.Size;
        canvas.DrawImage(cached.Image, SKRect.Create(screen.X, screen.Y), new SKSamplingOptions(SKFilterMode.Linear), null);
    }

    bool CanReuse(in CachedPicture picture)
    {
        if (!picture.HasFullDetail) return false;
        if (picture.ScreenSize != Screen.Size || picture.GpuContext != Painter.GpuContext) return false;
        return CacheLifetime <= 0 || Time.SinceStart - picture.PaintedAt < CacheLifetime;
    }

    CachedPicture PaintPictureToCache()
    {
        // The painter records whether anything in the frame still lacks detail. Here, only this picture matters.
        var hasFrameFullDetail = Painter.HasFullDetail;
        Painter.HasFullDetail = true;
        var image = PaintCachedImage(Screen.Size * CacheScale);
        var hasPictureFullDetail = Painter.HasFullDetail;
        Painter.HasFullDetail = hasPictureFullDetail && hasFrameFullDetail;
        return new CachedPicture(image, Screen.Size, Painter.GpuContext, Time.SinceStart, hasPictureFullDetail);
    }

    SKImage PaintCachedImage(Vector2 size)
    {
        using var surface = Painter.NewSurface((int)size.X, (int)size.Y);
        if (CacheScale == 1)
            Stage.Paint(surface.Canvas, this); // the background cache has the right size for this
        else
            PaintWithSize(surface.Canvas, size, Screen.StageHeight * CacheScale);
        return surface.Snapshot();
    }

    void PaintWithSize(SKCanvas canvas, Vector2 size, float stageHeight)
    {
        pictureOverride = (size, stageHeight);
        try
        {
            Stage.Paint(canvas, this);
        }
        finally
        {
            pictureOverride = null;
        }
    }

    internal void PaintBackground(SKCanvas canvas)
    {
        UpdateViewMatrix();
        if (Background is { } color)
            canvas.Clear(color);
        if (sky != null)
            PaintSky(canvas, sky);
    }

    /// <summary>
    /// Paints the farthest props from the background cache. Returns how many props these are, or 0 if none can be cached.
    /// </summary>
    internal int PaintBackgroundCache(SKCanvas canvas, List<Prop> props, SKRect hidden)
    {
        var canUseCache = sky == null && Background != null && pictureOverride == null && !Painter.IsFullQuality;
        return canUseCache ? backgroundCache.Paint(canvas, this, props, hidden) : 0;
    }

    void PaintSky(SKCanvas canvas, Material sky)
    {
        if (Shaders.ForSky(sky.Shader) is not { } shader) return;

        // Without perspective, the camera would see only one point of the sky. So the sky is always painted with some
        // perspective.
        var pixelSize = HasPerspective ? 1 / Scale : 1 / Screen.StageHeight;
        var right = Vector3.Transform(Vector3.UnitX, Node.Rotation);
        var up = Vector3.Transform(Vector3.UnitY, Node.Rotation);

        Light.SetUniforms(shader, Node, this);
        shader.Set("fromView", right, up, Node.Forward);
        var toDirection = new SKMatrix(
            1 / pixelSize, 0, Screen.Width / 2f,
            0, -1 / pixelSize, Screen.Height / 2f,
            0, 0, 1);

        paint.Shader = sky.ApplyTo(shader, MathF.Tau / pixelSize, canvas).CreateShader(toDirection);
        canvas.DrawRect(0, 0, Screen.Width, Screen.Height, paint);
        paint.Shader.Dispose();
        paint.Shader = null;
    }

    /// <summary>
    /// Returns the matrix that converts a node's own coordinates to camera coordinates. x points right, y up, and z forward.
    /// </summary>
    internal Matrix4x4 GetModelViewMatrix(Node node) => node.WorldMatrix * viewMatrix;

    /// <summary>
    /// Converts a point from world coordinates to camera coordinates. <see cref="UpdateViewMatrix"/> must have been called
    /// before.
    /// </summary>
    internal Vector3 ToViewSpace(Vector3 point) => Vector3.Transform(point, viewMatrix);

    /// <summary>Converts a point from camera coordinates to pixels of the picture.</summary>
    internal SKPoint ToCanvas(Vector3 viewPoint)
    {
        var scale = ScaleAt(viewPoint.Z);
        return new SKPoint(PictureSize.X / 2 + viewPoint.X * scale, PictureSize.Y / 2 - viewPoint.Y * scale);
    }

    /// <summary>
    /// Returns the matrix that converts coordinates on a plane to pixels of the picture. The plane is defined by its origin and
    /// the directions of its axes, in camera coordinates.
    /// </summary>
    internal SKMatrix PlaneToCanvas(Vector3 origin, Vector3 right, Vector3 up)
    {
        var scale = Scale;
        var centerX = PictureSize.X / 2;
        var centerY = PictureSize.Y / 2;
        if (!HasPerspective)
        {
            return new SKMatrix(
                scale * right.X, scale * up.X, scale * origin.X + centerX,
                -scale * right.Y, -scale * up.Y, -scale * origin.Y + centerY,
                0, 0, 1);
        }

        // The last row is the distance from the camera, by which Skia divides the other two. The center is multiplied by it, so
        // that it stays the same.
        return new SKMatrix(
            scale * right.X + centerX * right.Z, scale * up.X + centerX * up.Z, scale * origin.X + centerX * origin.Z,
            -scale * right.Y + centerY * right.Z, -scale * up.Y + centerY * up.Z, -scale * origin.Y + centerY * origin.Z,
            right.Z, up.Z, origin.Z);
    }

    void UpdateViewMatrix() =>
        viewMatrix = Matrix4x4.CreateTranslation(-Node.Position)
            * Matrix4x4.CreateFromQuaternion(Quaternion.Conjugate(Node.Rotation));
}
