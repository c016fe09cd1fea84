using SkiaSharp;

namespace Verdanova.Game;

/// <summary>The soft glow around a sun. Worlds stand before it: it shines out from behind their edge before the sun does.</summary>
sealed class Corona : Prop
{
    /// <summary>As a part of the height of the picture.</summary>
    const float Reach = 0.5f;

    /// <summary>It has more colour than the sun itself.</summary>
    static readonly Color warmth = new(1, 0.80f, 0.62f, 0.8f);

    static readonly SKPaint paint = new() { BlendMode = SKBlendMode.Plus };

    static readonly SKShader glow = SKShader.CreateRadialGradient(default, 1,
        [SKColors.White.WithAlpha(120), SKColors.White.WithAlpha(64), SKColors.White.WithAlpha(24), SKColors.White.WithAlpha(6), SKColors.White.WithAlpha(0)],
        [0, 0.10f, 0.3f, 0.62f, 1], SKShaderTileMode.Clamp);

    SKColorFilter? filter;

    public Color Color
    {
        get;
        set
        {
            field = value;
            filter?.Dispose();
            filter = SKColorFilter.CreateBlendMode((value * warmth).ToBytes(), SKBlendMode.Modulate);
        }
    }

    public override void Paint(SKCanvas canvas, Camera camera)
    {
        var place = camera.ToScreen(Node.Position);
        canvas.Translate(place.X, Screen.Height - place.Y);
        canvas.Scale(Reach * Screen.Height);
        (paint.Shader, paint.ColorFilter) = (glow, filter);
        canvas.DrawCircle(0, 0, 1, paint);
    }
}
