using SkiaSharp;

namespace Verdanova.Game;

/// <summary>The soft glow around a sun. Worlds stand before it: it shines out from behind their edge before the sun does.</summary>
sealed class Corona : Prop
{
    /// <summary>As a part of the height of the stage.</summary>
    const float Reach = 0.5f;

    /// <summary>It has more colour than the sun itself.</summary>
    static readonly Color warmth = new(1, 0.80f, 0.62f, 0.38f);

    // So faint, whole steps of brightness would be seen: they are strewn.
    readonly SKPaint paint = new() { BlendMode = SKBlendMode.Plus, IsDither = true };

    public Color Color
    {
        get;
        set
        {
            field = value;
            var color = value * warmth;
            paint.Shader?.Dispose();
            paint.Shader = SKShader.CreateRadialGradient(default, 1,
                [Part(1), Part(0.53f), Part(0.2f), Part(0.05f), Part(0)], SKColorSpace.CreateSrgb(), [0, 0.10f, 0.3f, 0.62f, 1], SKShaderTileMode.Clamp);

            SKColorF Part(float part) => color.WithAlpha(color.A * part);
        }
    }

    /// <summary>It is so soft that it can move by whole pixels, and by more of them where they are finer.</summary>
    protected override int? StateFor(Camera camera)
    {
        var place = camera.ToScreen(Node.Position) / MathF.Max(1, Screen.StageHeight / 1080);
        return HashCode.Combine(Color, MathF.Round(place.X), MathF.Round(place.Y));
    }

    public override void Paint(SKCanvas canvas, Camera camera)
    {
        if (paint.Shader == null) return;
        var (place, reach) = (camera.ToScreen(Node.Position), Reach * Screen.StageHeight);
        canvas.Translate(place.X, Screen.Height - place.Y);
        canvas.Scale(reach);
        canvas.DrawCircle(0, 0, 1, paint);
    }
}
