using System.Numerics;
using SkiaSharp;

namespace Verdanova.Engine;

/// <summary>
/// A sphere of radius 0.5, which its node scales and rotates. It isn't made of triangles: the shader calculates the point on the
/// sphere for each pixel. Textures run around it eastward, which is to the right as the viewer sees it.
/// </summary>
public sealed class Sphere : Prop
{
    /// <summary>
    /// The minimum depth, as a fraction of the width. A flatter sphere is painted with this depth, because it would only be a
    /// line when seen from its edge.
    /// </summary>
    const float MinDepth = 0.08f;

    static readonly SKPaint paint = new() { IsAntialias = true };
    static readonly SKRoundRect unitCircle = new(new SKRect(-1, -1, 1, 1), 1);
    Material? material;

    /// <summary>The material of the surface. The setter stores a copy.</summary>
    public Material? Material { get => material; set => Material.Replace(ref material, value); }

    /// <summary>
    /// The width of a ring of light that is painted around the sphere instead of the sphere itself, as a fraction of the radius.
    /// 0 to paint the sphere.
    /// </summary>
    public float Halo { get; set; }

    /// <summary>
    /// Returns the texture coordinates of the point where a ray first meets the sphere, or null if it misses the sphere.
    /// </summary>
    public Vector2? Intersect(Ray ray)
    {
        if (!Matrix4x4.Invert(ScaleToUnitSphere(Node.WorldMatrix), out var toSphere)) return null;

        var origin = Vector3.Transform(ray.Origin, toSphere);
        var direction = Vector3.Normalize(Vector3.TransformNormal(ray.Direction, toSphere));
        var distanceToNearest = -Vector3.Dot(origin, direction);
        var nearest = origin + direction * distanceToNearest;
        // The square of half the distance that the ray travels inside the sphere. Negative if the ray misses it.
        var halfChordSquared = 1 - nearest.LengthSquared();
        if (halfChordSquared < 0) return null;

        var startsInside = distanceToNearest * distanceToNearest < halfChordSquared;
        var isBehind = distanceToNearest < 0;
        if (startsInside || isBehind) return null;

        var point = nearest - direction * MathF.Sqrt(halfChordSquared);
        var longitude = MathF.Atan2(point.Z, point.X);
        var latitude = MathF.Asin(Math.Clamp(point.Y, -1, 1));
        return new Vector2(0.5f + longitude / MathF.Tau, 0.5f + latitude / MathF.PI);
    }

    // Of two spheres with the same center, the larger one covers the smaller one.
    public override float DistanceFrom(Camera camera) => base.DistanceFrom(camera) - Node.WorldScale.X * 1e-4f;

    /// <summary>
    /// Returns the largest rectangle of the picture that the sphere hides completely. Empty if the sphere is stretched, seen in
    /// perspective, or only a halo.
    /// </summary>
    internal SKRect GetHiddenArea(Camera camera)
    {
        const float SoftEdge = 2;
        const int Steps = 32;
        var scale = Node.WorldScale;
        var isStretched = Vector3.Distance(scale, new(scale.X)) > scale.X * 1e-3f;
        if (material == null || Halo > 0 || camera.HasPerspective || isStretched) return SKRect.Empty;

        var picture = camera.PictureSize;
        var center = camera.ToCanvas(camera.ToViewSpace(Node.Position));
        var radius = scale.X / 2 * camera.ScaleAt(1) - SoftEdge;

        // Compares rectangles whose corners are on the circle, from wide to tall. Keeps the one that covers most of the picture.
        var best = SKRect.Empty;
        for (var i = 1; i < Steps; i++)
        {
            var angleOfCorner = i * MathF.PI / (2 * Steps);
            var (sin, cos) = MathF.SinCos(angleOfCorner);
            var halfWidth = cos * radius;
            var halfHeight = sin * radius;
            var left = MathF.Ceiling(Math.Max(0, center.X - halfWidth));
            var top = MathF.Ceiling(Math.Max(0, center.Y - halfHeight));
            var width = MathF.Floor(Math.Min(picture.X, center.X + halfWidth)) - left;
            var height = MathF.Floor(Math.Min(picture.Y, center.Y + halfHeight)) - top;
            if (width > 0 && height > 0 && width * height > best.Width * best.Height)
                best = SKRect.Create(left, top, width, height);
        }
        return best;
    }

    /// <summary>
    /// Returns the distance in pixels from the sphere's center to its outline in the picture, in a given direction. A flattened
    /// sphere isn't equally wide in all directions.
    /// </summary>
    internal float GetOutlineDistance(Vector2 direction, Camera camera)
    {
        var view = ScaleToUnitSphere(camera.GetModelViewMatrix(Node));
        var (right, up) = GetPictureAxes(view);

        // The outline is an ellipse. Its radius in a direction, multiplied by half its width across that direction, is the same
        // for all directions.
        var product = Vector3.Cross(right, up).Length();
        var halfWidthAcross = (right * direction.Y - up * direction.X).Length();
        if (halfWidthAcross == 0) return 0;
        return product / halfWidthAcross * direction.Length() * camera.ScaleAt(view.M43);
    }

    /// <summary>
    /// Returns the directions to the right and upward in the picture, in the coordinates of the sphere. The larger the sphere,
    /// the longer the vectors.
    /// </summary>
    static (Vector3 Right, Vector3 Up) GetPictureAxes(Matrix4x4 view) =>
        (new(view.M11, view.M21, view.M31), new(view.M12, view.M22, view.M32));

    protected override void OnDestroy() => material?.ReleaseResources();

    public override void Paint(SKCanvas canvas, Camera camera)
    {
        if (material == null) return;

        var view = ScaleToUnitSphere(camera.GetModelViewMatrix(Node));
        if (!Matrix4x4.Invert(view, out var toSphere)) return;

        // The position of the viewer in the coordinates of the sphere. Without perspective, the viewer is infinitely far away,
        // and this is only a direction.
        var viewer = camera.HasPerspective ? toSphere.Translation : Vector3.TransformNormal(-Vector3.UnitZ, toSphere);
        var nearness = camera.HasPerspective ? 1 / viewer.Length() : 0;
        if (nearness >= 1) return;

        viewer = Vector3.Normalize(viewer);

        // The outline of the sphere is a circle around the line to the viewer. It is drawn as a circle of radius 1, which the
        // matrix of the canvas moves to its place. From each point in the circle, the shader finds the point on the sphere above.
        var radius = MathF.Sqrt(1 - nearness * nearness);
        var (pictureRight, pictureUp) = GetPictureAxes(view);
        var right = GetPerpendicular(pictureRight, viewer);
        var up = GetPerpendicular(GetPerpendicular(pictureUp, viewer), right);

        var transform = camera.PlaneToCanvas(
            origin: Vector3.Transform(viewer * nearness, view),
            right: Vector3.TransformNormal(right * radius, view),
            up: Vector3.TransformNormal(up * radius, view));
        if (nearness == 0)
            transform = MakeExactIfCircle(transform);
        canvas.Concat(in transform);

        var paintedRadius = 1 + Halo;
        if (canvas.QuickReject(new SKRect(-paintedRadius, -paintedRadius, paintedRadius, paintedRadius))) return;

        var circumference = MeasureCircumference(transform);
        if (PrepareShader(toSphere, camera, nearness, circumference) is not { } shader) return;

        shader.Set("fromView", right * radius, up * radius, viewer);
        paint.Shader = material.ApplyTo(shader, circumference, canvas).CreateShader(SKMatrix.Identity);
        if (Halo > 0)
            DrawHalo(canvas);
        else
            DrawCircle(canvas, hasPerspective: nearness > 0);
        paint.Shader.Dispose();
        paint.Shader = null;
    }

    /// <summary>
    /// Removes rounding errors from a matrix that turns a circle into a circle, because Skia is only fast with those.
    /// </summary>
    static SKMatrix MakeExactIfCircle(SKMatrix transform)
    {
        var error = MathF.Abs(transform.ScaleX + transform.ScaleY) + MathF.Abs(transform.SkewX) + MathF.Abs(transform.SkewY);
        var isCircle = error < transform.ScaleX * 1e-3f;
        return isCircle ? transform with { ScaleY = -transform.ScaleX, SkewX = 0, SkewY = 0 } : transform;
    }

    /// <summary>
    /// Returns the circumference of the sphere in pixels. A flat sphere that is seen from its edge still has its full size in one
    /// direction.
    /// </summary>
    static float MeasureCircumference(SKMatrix transform)
    {
        var widthSquared = transform.ScaleX * transform.ScaleX + transform.SkewY * transform.SkewY;
        var heightSquared = transform.SkewX * transform.SkewX + transform.ScaleY * transform.ScaleY;
        return MathF.Tau * MathF.Sqrt(Math.Max(widthSquared, heightSquared)) / transform.Persp2;
    }

    void DrawHalo(SKCanvas canvas)
    {
        paint.IsStroke = true;
        paint.StrokeWidth = Halo;
        canvas.DrawCircle(0, 0, 1 + Halo / 2, paint);
    }

    static void DrawCircle(SKCanvas canvas, bool hasPerspective)
    {
        paint.IsStroke = false;
        paint.StrokeWidth = 0;

        // OpenGL distorts a circle that is mostly outside the picture, so the visible area is filled and clipped to the circle.
        var visibleArea = canvas.LocalClipBounds;
        var isMostlyOutside = visibleArea.Width < 2;
        if (isMostlyOutside && !hasPerspective)
        {
            canvas.ClipRoundRect(unitCircle, antialias: true);
            canvas.DrawRect(visibleArea, paint);
        }
        else
        {
            canvas.DrawCircle(0, 0, 1, paint);
        }
    }

    /// <summary>
    /// Returns the shader for this shape, after setting the orientation of the surface and the direction of the light. Null if
    /// the shader is missing or broken.
    /// </summary>
    ShaderProgram? PrepareShader(Matrix4x4 toSphere, Camera camera, float nearness, float circumference)
    {
        // Normals are scaled inversely to the sphere, so that they stay perpendicular to a flattened surface.
        var x = new Vector3(toSphere.M11, toSphere.M21, -toSphere.M31);
        var y = new Vector3(toSphere.M12, toSphere.M22, -toSphere.M32);
        var z = new Vector3(toSphere.M13, toSphere.M23, -toSphere.M33);
        var scale = x.Length();
        var isRound = MathF.Abs(y.Length() / scale - 1) < 1e-3f && MathF.Abs(z.Length() / scale - 1) < 1e-3f;
        var isPlain = isRound && nearness == 0 && Halo == 0;
        if (Shaders.ForSphere(material!.Shader, isPlain, circumference) is not { } shader) return null;

        var toLight = Light.SetUniforms(shader, Node, camera);
        var toLightOnSphere = new Vector3(Vector3.Dot(x, toLight), Vector3.Dot(y, toLight), Vector3.Dot(z, toLight));
        shader.Set("lightOnBall", Vector3.Normalize(toLightOnSphere));
        shader.Set("toView", x, y, z);
        shader.Set("nearness", nearness);
        return shader;
    }

    /// <summary>
    /// Changes a matrix so that it applies to a sphere of radius 1, instead of 0.5. If the sphere is too flat, it is also
    /// thickened.
    /// </summary>
    static Matrix4x4 ScaleToUnitSphere(Matrix4x4 matrix)
    {
        var width = new Vector3(matrix.M11, matrix.M12, matrix.M13).Length();
        var depth = new Vector3(matrix.M31, matrix.M32, matrix.M33).Length();
        var thickening = depth > 0 ? MathF.Max(1, MinDepth * width / depth) : 1;
        return Matrix4x4.CreateScale(0.5f, 0.5f, 0.5f * thickening) * matrix;
    }

    /// <summary>Turns a direction until it is at a right angle to another one. Returns it with a length of 1.</summary>
    static Vector3 GetPerpendicular(Vector3 direction, Vector3 other) =>
        Vector3.Normalize(direction - other * Vector3.Dot(direction, other));
}
