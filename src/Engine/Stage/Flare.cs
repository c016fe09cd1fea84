using System.Numerics;
using SkiaSharp;

namespace Verdanova.Engine;

/// <summary>
/// The glare of a sun: a glow with rays that lies over everything else. Its size doesn't depend on the distance of the sun. The
/// glare fades when a sphere moves in front of the sun.
/// </summary>
public sealed class Flare : Prop
{
    const string Shader = """
        uniform half4 Tint;

        // Returns the brightness of a ray through the middle.
        float ray(float2 p, float2 direction, float sharpness) {
            float offset = dot(p, float2(-direction.y, direction.x));
            return 1 / (1 + offset * offset * sharpness);
        }

        half4 paint(Surface s) {
            float2 p = s.uv * 2 - 1;
            float distanceSquared = dot(p, p);
            float fade = max(0, 1 - distanceSquared); // 0 at the edge
            fade *= fade;
            float glow = 0.0015 / (distanceSquared + 0.0006) + 0.13 * fade * fade;
            float rays = ray(p, float2(0.966, 0.259), 9000)
                + ray(p, float2(0.259, 0.966), 9000) * 0.7
                + ray(p, float2(0.707, -0.707), 9000) * 0.7;
            rays *= 0.022 / (distanceSquared * 4 + 0.04);
            float light = (glow + rays) * fade * Tint.a;
            // The brightest part is white, regardless of the tint.
            return half4(half3(mix(float3(Tint.rgb), float3(1), clamp(light * 0.7, 0, 1)) * light), 0);
        }
        """;

    /// <summary>The fraction of the radius beyond which the glow is too faint to be seen on any screen.</summary>
    const float VisibleRadius = 0.8f;

    static readonly SKPaint paint = new() { BlendMode = SKBlendMode.Plus };

    readonly Material material = new("Flare");

    static Flare() => Shaders.Add("Flare", Shader);

    public Color Tint { get; set; } = Color.White;
    public float Brightness { get; set; } = 1;

    /// <summary>The radius of the glow, as a fraction of the height of the stage.</summary>
    public float Size { get; set; } = 0.5f;

    /// <summary>
    /// Returns the smallest possible distance, so that the glare lies over everything else. 0 if the sun is behind the camera.
    /// </summary>
    public override float DistanceFrom(Camera camera) => base.DistanceFrom(camera) > 0 ? float.Epsilon : 0;

    public override void Paint(SKCanvas canvas, Camera camera)
    {
        var position = camera.ToScreen(Node.Position);
        var light = Brightness * GetVisibleFraction(camera, position);
        if (light <= 0) return;

        var radius = Size * Screen.StageHeight * MathF.Sqrt(Math.Min(1, light));
        canvas.Translate(position.X - radius, Screen.Height - position.Y - radius);
        var area = new SKRect(0, 0, radius * 2, radius * 2);
        if (canvas.QuickReject(area)) return;

        material.Set("Tint", Tint.WithAlpha(light));
        paint.Shader = material.ToShader(new Vector2(radius * 2));
        if (paint.Shader != null)
            canvas.DrawCircle(radius, radius, radius * VisibleRadius, paint);
        paint.Shader = null;
    }

    /// <summary>
    /// Returns how much of the sun is visible, from 0 (behind a sphere) to 1 (all of it). At the edge of a sphere, only a part of
    /// the sun is visible, because it isn't just a point.
    /// </summary>
    float GetVisibleFraction(Camera camera, Vector3 position)
    {
        const float SunRadius = 0.014f; // as a fraction of the height of the stage
        var sunWidth = SunRadius * 2 * Screen.StageHeight;
        var fraction = 1f;
        foreach (var prop in Stage.Props)
        {
            if (prop is not Sphere { Halo: 0 } sphere || !camera.Sees(sphere.Node)) continue;

            var center = camera.ToScreen(sphere.Node.Position);
            var isBetween = center.Z > 0 && center.Z < position.Z;
            if (!isBetween) continue;

            var direction = new Vector2(position.X - center.X, position.Y - center.Y);
            if (direction == Vector2.Zero) return 0;

            var distanceFromOutline = direction.Length() - sphere.GetOutlineDistance(direction, camera);
            fraction = Math.Min(fraction, 0.5f + distanceFromOutline / sunWidth);
        }
        return Math.Max(0, fraction);
    }
}
