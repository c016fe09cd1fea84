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
    static readonly SKRoundRect disc = new(new SKRect(-1, -1, 1, 1), 1);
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
        if (!Matrix4x4.Invert(ToUnitBall(Node.WorldMatrix), out var toBall)) return null;
        var origin = Vector3.Transform(ray.Origin, toBall);
        var direction = Vector3.TransformNormal(ray.Direction, toBall);
        direction = Vector3.Normalize(direction);
        var passed = -Vector3.Dot(origin, direction);
        var nearest = origin + direction * passed;
        var above = 1 - nearest.LengthSquared();
        if (above < 0 || passed * passed < above || passed < 0) return null;
        var point = nearest - direction * MathF.Sqrt(above);
        return new Vector2(0.5f + MathF.Atan2(point.Z, point.X) / MathF.Tau,
            0.5f + MathF.Asin(Math.Clamp(point.Y, -1, 1)) / MathF.PI);
    }

    // Of two spheres with the same center, the larger one covers the smaller one.
    public override float DistanceFrom(Camera camera) => base.DistanceFrom(camera) - Node.WorldScale.X * 1e-4f;

    /// <summary>
    /// Returns the largest rectangle of the picture that the sphere hides completely. Empty if the sphere is stretched, seen in
    /// perspective, or only a halo.
    /// </summary>
    internal SKRect Hidden(Camera camera)
    {
        var scale = Node.WorldScale;
        var hidden = SKRect.Empty;
        if (material == null || Halo > 0 || camera.HasPerspective || Vector3.Distance(scale, new(scale.X)) > scale.X * 1e-3f)
            return hidden;
        var size = camera.PictureSize;
        var middle = camera.ToCanvas(camera.ToViewSpace(Node.Position));
        var radius = scale.X / 2 * camera.ScaleAt(1) - 2; // without the soft edge
        for (var slope = 1; slope < 32; slope++)
        {
            var (y, x) = MathF.SinCos(slope * MathF.PI / 64);
            var left = MathF.Ceiling(Math.Max(0, middle.X - x * radius));
            var top = MathF.Ceiling(Math.Max(0, middle.Y - y * radius));
            var width = MathF.Floor(Math.Min(size.X, middle.X + x * radius)) - left;
            var height = MathF.Floor(Math.Min(size.Y, middle.Y + y * radius)) - top;
            if (width > 0 && height > 0 && width * height > hidden.Width * hidden.Height)
                hidden = SKRect.Create(left, top, width, height);
        }
        return hidden;
    }

    /// <summary>
    /// Returns the distance in pixels from the sphere's center to its outline in the picture, in a given direction. A flattened
    /// sphere isn't equally wide in all directions.
    /// </summary>
    internal float ReachTowards(Vector2 direction, Camera camera)
    {
        var view = ToUnitBall(camera.GetModelViewMatrix(Node));
        var x = new Vector3(view.M11, view.M21, view.M31);
        var y = new Vector3(view.M12, view.M22, view.M32);
        var across = (x * direction.Y - y * direction.X).Length();
        return across == 0 ? 0 : Vector3.Cross(x, y).Length() / across * direction.Length() * camera.ScaleAt(view.M43);
    }

    protected override void OnDestroy() => material?.ReleaseResources();

    public override void Paint(SKCanvas canvas, Camera camera)
    {
        if (material == null) return;
        var view = ToUnitBall(camera.GetModelViewMatrix(Node));
        if (!Matrix4x4.Invert(view, out var toBall)) return;

        // The position of the viewer in the coordinates of the sphere. Without perspective, the viewer is infinitely far away,
        // and this is only a direction.
        var viewer = camera.HasPerspective ? toBall.Translation : Vector3.TransformNormal(-Vector3.UnitZ, toBall);
        var nearness = camera.HasPerspective ? 1 / viewer.Length() : 0;
        if (nearness >= 1) return;
        viewer = Vector3.Normalize(viewer);

        // The outline of the sphere is a circle around the line to the viewer. It is drawn as a circle of radius 1, which the
        // matrix of the canvas moves to its place. From each point in the circle, the shader finds the point on the sphere above.
        var radius = MathF.Sqrt(1 - nearness * nearness);
        var right = Across(new Vector3(view.M11, view.M21, view.M31), viewer);
        var up = Across(Across(new Vector3(view.M12, view.M22, view.M32), viewer), right);
        var transform = camera.PlaneToCanvas(
            Vector3.Transform(viewer * nearness, view), Vector3.TransformNormal(right * radius, view),
            Vector3.TransformNormal(up * radius, view));
        // Skia is only fast with exact circles, so rounding errors in the matrix are removed.
        if (nearness == 0
            && MathF.Abs(transform.ScaleX + transform.ScaleY) + MathF.Abs(transform.SkewX)
                + MathF.Abs(transform.SkewY) < transform.ScaleX * 1e-3f)
            transform = transform with { ScaleY = -transform.ScaleX, SkewX = 0, SkewY = 0 };
        canvas.Concat(in transform);
        var reach = 1 + Halo;
        if (canvas.QuickReject(new SKRect(-reach, -reach, reach, reach))) return;

        // A flat sphere that is seen from its edge still has its full size in one direction.
        var girth = MathF.Tau * MathF.Sqrt(Math.Max(
            transform.ScaleX * transform.ScaleX + transform.SkewY * transform.SkewY,
            transform.SkewX * transform.SkewX + transform.ScaleY * transform.ScaleY)) / transform.Persp2;
        if (Shade(toBall, camera, nearness, girth) is not { } shader) return;
        shader.Set("fromView", right * radius, up * radius, viewer);
        paint.Shader = material.Fill(shader, girth, canvas).Make(SKMatrix.Identity);
        paint.IsStroke = Halo > 0;
        paint.StrokeWidth = Halo;
        // OpenGL distorts a circle that is mostly outside the picture, so the visible area is filled and clipped to the circle.
        var seen = canvas.LocalClipBounds;
        if (Halo == 0 && nearness == 0 && seen.Width < 2)
        {
            canvas.ClipRoundRect(disc, antialias: true);
            canvas.DrawRect(seen, paint);
        }
        else
        {
            canvas.DrawCircle(0, 0, 1 + Halo / 2, paint);
        }
        paint.Shader.Dispose();
        paint.Shader = null;
    }

    /// <summary>
    /// Returns the shader for this shape, after setting the orientation of the surface and the direction of the light. Null if
    /// the shader is missing or broken.
    /// </summary>
    ShaderProgram? Shade(Matrix4x4 toBall, Camera camera, float nearness, float girth)
    {
        // Normals are scaled inversely to the sphere, so that they stay perpendicular to a flattened surface.
        var x = new Vector3(toBall.M11, toBall.M21, -toBall.M31);
        var y = new Vector3(toBall.M12, toBall.M22, -toBall.M32);
        var z = new Vector3(toBall.M13, toBall.M23, -toBall.M33);
        var scale = x.Length();
        var isRound = MathF.Abs(y.Length() / scale - 1) < 1e-3f && MathF.Abs(z.Length() / scale - 1) < 1e-3f;
        if (Shaders.ForSphere(material!.Shader, isRound && nearness == 0 && Halo == 0, girth) is not { } shader) return null;

        var toLight = Light.SetUniforms(shader, Node, camera);
        shader.Set("lightOnBall",
            Vector3.Normalize(new Vector3(Vector3.Dot(x, toLight), Vector3.Dot(y, toLight), Vector3.Dot(z, toLight))));
        shader.Set("toView", x, y, z);
        shader.Set("nearness", nearness);
        return shader;
    }

    static Matrix4x4 ToUnitBall(Matrix4x4 matrix)
    {
        var width = new Vector3(matrix.M11, matrix.M12, matrix.M13).Length();
        var depth = new Vector3(matrix.M31, matrix.M32, matrix.M33).Length();
        var thickening = depth > 0 ? MathF.Max(1, MinDepth * width / depth) : 1;
        return Matrix4x4.CreateScale(0.5f, 0.5f, 0.5f * thickening) * matrix;
    }

    static Vector3 Across(Vector3 direction, Vector3 other) =>
        Vector3.Normalize(direction - other * Vector3.Dot(direction, other));
}
