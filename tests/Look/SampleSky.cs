using SkiaSharp;
using Verdanova.Engine;

namespace Verdanova.Look;

/// <summary>The sky behind everything: stars of all sizes, and gas that they shine on.</summary>
static class SampleSky
{
    static readonly SKColor[] tints = [new(255, 255, 255), new(190, 210, 255), new(255, 236, 210), new(255, 205, 165)];

    public static Texture Paint(int width, int height, int seed)
    {
        var gas = Texture.Draw(width / 4, height / 4, canvas =>
        {
            canvas.Clear(new SKColor(3, 5, 11));
            PaintGas(canvas, new SKColor(14, 26, 56), 2.2f / width, seed);
            PaintGas(canvas, new SKColor(24, 13, 32), 3.4f / width, seed + 1);
            PaintGas(canvas, new SKColor(5, 20, 28), 5f / width, seed + 2);
        });
        return Texture.Draw(width, height, canvas =>
        {
            canvas.DrawImage(gas.Image, new SKRect(0, 0, width, height), new SKSamplingOptions(SKCubicResampler.Mitchell));
            PaintStars(canvas, width, height, new Random(seed));
        });
    }

    static void PaintGas(SKCanvas canvas, SKColor color, float fineness, int seed)
    {
        // Only where the noise is high there is gas: its red part becomes the opacity.
        using var noise = SKShader.CreatePerlinNoiseFractalNoise(fineness * 4, fineness * 6, 5, seed);
        using var cloud = SKColorFilter.CreateColorMatrix([
            0, 0, 0, 0, color.Red / 255f,
            0, 0, 0, 0, color.Green / 255f,
            0, 0, 0, 0, color.Blue / 255f,
            2.4f, 0, 0, 0, -0.95f]);
        using var paint = new SKPaint { Shader = noise, ColorFilter = cloud, BlendMode = SKBlendMode.Screen };
        canvas.DrawPaint(paint);
    }

    static void PaintStars(SKCanvas canvas, int width, int height, Random random)
    {
        using var paint = new SKPaint { IsAntialias = true, BlendMode = SKBlendMode.Plus };
        for (var i = width * height / 450; i > 0; i--)
        {
            // Many faint ones and few bright ones.
            var light = MathF.Pow(random.NextSingle(), 14);
            var place = new SKPoint(random.NextSingle() * width, random.NextSingle() * height);
            var tint = tints[random.Next(tints.Length)];
            paint.Color = tint.WithAlpha((byte)(40 + 215 * MathF.Sqrt(light)));
            canvas.DrawCircle(place, 0.4f + light * 0.9f, paint);
            if (light < 0.6f) continue;
            using var shine = SKShader.CreateRadialGradient(place, 10 * light, [tint.WithAlpha(110), tint.WithAlpha(18), tint.WithAlpha(0)], [0, 0.3f, 1], SKShaderTileMode.Clamp);
            paint.Shader = shine;
            canvas.DrawCircle(place, 10 * light, paint);
            paint.Shader = null;
        }
    }
}
