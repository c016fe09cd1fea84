using System.Numerics;
using SkiaSharp;

namespace Verdanova.Engine;

/// <summary>
/// Thousands of soft particles in the air in front of the camera, such as snow, dust, or ash. They stay in place or drift, and
/// fill a cube that moves with the camera. A particle that leaves the cube comes back in on the opposite side.
/// </summary>
public sealed class Particles : Prop
{
    const int InOneCall = 256;

    static readonly SKPaint paint = new();
    static readonly SKSamplingOptions smooth = new(SKFilterMode.Linear, SKMipmapMode.Nearest);
    static readonly SKRect[] sprites = new SKRect[InOneCall];
    static readonly SKRotationScaleMatrix[] places = new SKRotationScaleMatrix[InOneCall];
    static readonly SKColor[] colors = new SKColor[InOneCall];
    static readonly Texture speck = Texture.Draw(32, 32, static canvas =>
    {
        using var soft = SKShader.CreateRadialGradient(
            new SKPoint(16, 16), 15, [SKColors.White, SKColors.White.WithAlpha(190), SKColors.Transparent], [0, 0.4f, 1],
            SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = soft };
        canvas.DrawPaint(paint);
    });

    Vector3[] homes = [];

    static Particles() => Array.Fill(sprites, new SKRect(0, 0, 32, 32));

    public int Count
    {
        get => homes.Length;
        set
        {
            var random = new Random(value);
            homes = new Vector3[value];
            foreach (ref var home in homes.AsSpan())
                home = new Vector3(random.NextSingle(), random.NextSingle(), random.NextSingle());
        }
    }

    public Color Color { get; set; } = Color.White;

    /// <summary>The width of a particle in world units.</summary>
    public float Size { get; set; } = 0.1f;

    /// <summary>Half the width of the cube that the particles fill.</summary>
    public float Range { get; set; } = 16;

    /// <summary>The total movement of the air so far, in world units.</summary>
    public Vector3 Drift { get; set; }

    // The particles are all around the other props, so they are painted over them.
    public override float DistanceFrom(Camera camera) => float.Epsilon;

    public override void Paint(SKCanvas canvas, Camera camera)
    {
        var side = Range * 2;
        var middle = camera.Node.Position + camera.Node.Forward * Range;
        var count = 0;
        foreach (var home in homes)
        {
            var apart = home + (Drift - middle) / side;
            var seen = camera.ToViewSpace(middle + (apart - Vector3.Round(apart)) * side);
            if (seen.Z < side * 0.01f) continue;
            var position = camera.ToCanvas(seen);
            var radius = Size / 2 * camera.ScaleAt(seen.Z);
            if (position.X < -radius || position.Y < -radius || position.X > Screen.Width + radius
                || position.Y > Screen.Height + radius)
                continue;

            // Particles fade out when they are very close or far away, so that nobody sees them appear or disappear.
            var depth = seen.Z / side;
            colors[count] = Color.WithAlpha(Color.A * Math.Clamp(Math.Min(depth * 12, (1 - depth) * 4), 0, 1)).ToSKColor();
            places[count] = new SKRotationScaleMatrix(radius / 16, 0, position.X - radius, position.Y - radius);
            if (++count == InOneCall)
                Draw(canvas, ref count);
        }
        Draw(canvas, ref count);
    }

    static void Draw(SKCanvas canvas, ref int count)
    {
        Array.Clear(places, count, InOneCall - count);
        canvas.DrawAtlas(speck.Image, sprites, places, colors, SKBlendMode.Modulate, smooth, paint);
        count = 0;
    }
}
