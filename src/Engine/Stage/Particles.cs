using System.Numerics;
using SkiaSharp;

namespace Verdanova.Engine;

/// <summary>
/// Thousands of soft particles in the air in front of the camera, such as snow, dust, or ash. They stay in place or drift, and
/// fill a cube that moves with the camera. A particle that leaves the cube comes back in on the opposite side.
/// </summary>
public sealed class Particles : Prop
{
    const int MaxPerDrawCall = 256;

    /// <summary>Half the width of the texture of a particle, in pixels.</summary>
    const int TextureRadius = 16;

    static readonly SKPaint paint = new();
    static readonly SKSamplingOptions smooth = new(SKFilterMode.Linear, SKMipmapMode.Nearest);
    static readonly SKRect[] sprites = new SKRect[MaxPerDrawCall];
    static readonly SKRotationScaleMatrix[] transforms = new SKRotationScaleMatrix[MaxPerDrawCall];
    static readonly SKColor[] colors = new SKColor[MaxPerDrawCall];
    static readonly Texture particleTexture = Texture.Draw(2 * TextureRadius, 2 * TextureRadius, static canvas =>
    {
        using var soft = SKShader.CreateRadialGradient(
            new SKPoint(TextureRadius, TextureRadius), TextureRadius - 1,
            [SKColors.White, SKColors.White.WithAlpha(190), SKColors.Transparent], [0, 0.4f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = soft };
        canvas.DrawPaint(paint);
    });

    Vector3[] positions = [];

    static Particles() => Array.Fill(sprites, new SKRect(0, 0, 2 * TextureRadius, 2 * TextureRadius));

    public int Count
    {
        get => positions.Length;
        set
        {
            var random = new Random(value);
            positions = new Vector3[value];
            foreach (ref var particle in positions.AsSpan())
                particle = new Vector3(random.NextSingle(), random.NextSingle(), random.NextSingle());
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
        var cubeSize = Range * 2;
        var center = camera.Node.Position + camera.Node.Forward * Range;
        var count = 0;
        foreach (var particle in positions)
        {
            // The offset from the center of the cube, as a fraction of its size. Wrapping keeps it between -0.5 and 0.5.
            var offset = particle + (Drift - center) / cubeSize;
            var wrappedOffset = offset - Vector3.Round(offset);
            var viewPoint = camera.ToViewSpace(center + wrappedOffset * cubeSize);
            var isTooClose = viewPoint.Z < cubeSize * 0.01f;
            if (isTooClose) continue;

            var position = camera.ToCanvas(viewPoint);
            var radius = Size / 2 * camera.ScaleAt(viewPoint.Z);
            if (!IsInPicture(position, radius)) continue;

            // Particles fade out when they are very close or far away, so that nobody sees them appear or disappear.
            var depth = viewPoint.Z / cubeSize;
            var fadeIn = depth * 12;
            var fadeOut = (1 - depth) * 4;
            var opacity = Math.Clamp(Math.Min(fadeIn, fadeOut), 0, 1);
            colors[count] = Color.WithAlpha(Color.A * opacity).ToSKColor();
            transforms[count] = new SKRotationScaleMatrix(
                radius / TextureRadius, 0, position.X - radius, position.Y - radius);
            count++;

            if (count == MaxPerDrawCall)
            {
                Draw(canvas, count);
                count = 0;
            }
        }
        Draw(canvas, count);
    }

    static bool IsInPicture(SKPoint position, float radius) =>
        position.X >= -radius && position.X <= Screen.Width + radius
        && position.Y >= -radius && position.Y <= Screen.Height + radius;

    /// <summary>Draws the first particles in the arrays.</summary>
    static void Draw(SKCanvas canvas, int count)
    {
        Array.Clear(transforms, count, MaxPerDrawCall - count); // the others get a size of 0
        canvas.DrawAtlas(particleTexture.Image, sprites, transforms, colors, SKBlendMode.Modulate, smooth, paint);
    }
}
