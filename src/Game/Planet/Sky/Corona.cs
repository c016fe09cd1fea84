using SkiaSharp;

namespace Verdanova.Game;

/// <summary>
/// The soft glow around a sun. Worlds are drawn in front of it, so it appears at their edge before the sun itself rises.
/// </summary>
sealed class Corona : Prop
{
    /// <summary>The radius of the glow, as a fraction of the stage height.</summary>
    const float Radius = 0.5f;

    /// <summary>The tint of the glow, which has a stronger color than the sun itself.</summary>
    static readonly Color warmth = new(1, 0.80f, 0.62f, 0.38f);

    // The glow is so faint that steps in its brightness would be visible. Dithering hides them.
    readonly SKPaint paint = new() { BlendMode = SKBlendMode.Plus, IsDither = true };

    public Color Color
    {
        get;
        set
        {
            field = value;
            var color = value * warmth;
            paint.Shader?.Dispose();
            SKColorF[] colors = [Fade(1), Fade(0.53f), Fade(0.2f), Fade(0.05f), Fade(0)];
            float[] distances = [0, 0.10f, 0.3f, 0.62f, 1];
            paint.Shader = SKShader.CreateRadialGradient(default, 1, colors, SKColorSpace.CreateSrgb(), distances,
                SKShaderTileMode.Clamp);

            SKColorF Fade(float opacity) => color.WithAlpha(color.A * opacity);
        }
    }

    /// <summary>
    /// Returns a number that changes when the glow looks different. Because the glow is soft, it only moves in steps of one
    /// pixel, or of several on screens with a high resolution.
    /// </summary>
    protected override int? StateFor(Camera camera)
    {
        var stepSize = MathF.Max(1, Screen.StageHeight / 1080);
        var position = camera.ToScreen(Node.Position) / stepSize;
        return HashCode.Combine(Color, MathF.Round(position.X), MathF.Round(position.Y));
    }

    public override void Paint(SKCanvas canvas, Camera camera)
    {
        if (paint.Shader == null) return;

        var position = camera.ToScreen(Node.Position);
        var radius = Radius * Screen.StageHeight;
        canvas.Translate(position.X, Screen.Height - position.Y);
        canvas.Scale(radius);
        canvas.DrawCircle(0, 0, 1, paint);
    }
}
