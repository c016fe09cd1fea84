using SkiaSharp;

namespace Verdanova.Game;

/// <summary>The soft glow around a sun. Worlds stand before it: it shines out from behind their edge before the sun does.</summary>
sealed class Corona : Prop
{
    /// <summary>As a part of the height of the stage.</summary>
    const float Reach = 0.5f;

    const int Side = 128;

    /// <summary>It has more colour than the sun itself.</summary>
    static readonly Color warmth = new(1, 0.80f, 0.62f, 0.38f);

    static readonly SKPaint paint = new() { BlendMode = SKBlendMode.Plus };
    static readonly SKSamplingOptions smooth = new(SKFilterMode.Linear);

    Texture? glow;

    public Color Color
    {
        set
        {
            var color = value * warmth;
            glow = Texture.Draw(Side, Side, canvas =>
            {
                using var shader = SKShader.CreateRadialGradient(new(Side / 2, Side / 2), Side / 2,
                    [Part(1), Part(0.53f), Part(0.2f), Part(0.05f), Part(0)], [0, 0.10f, 0.3f, 0.62f, 1], SKShaderTileMode.Clamp);
                using var brush = new SKPaint { Shader = shader };
                canvas.DrawPaint(brush);
            });

            SKColor Part(float part) => color.WithAlpha(color.A * part).ToBytes();
        }
    }

    public override void Paint(SKCanvas canvas, Camera camera)
    {
        if (glow == null) return;
        var (place, reach) = (camera.ToScreen(Node.Position), Reach * Screen.StageHeight);
        canvas.DrawImage(glow.Image, SKRect.Create(place.X - reach, Screen.Height - place.Y - reach, reach * 2, reach * 2), smooth, paint);
    }
}
