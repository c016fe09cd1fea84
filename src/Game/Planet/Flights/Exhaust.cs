using System.Numerics;
using SkiaSharp;

namespace Verdanova.Game;

/// <summary>
/// The blue flame behind an engine that faces along the z axis. The flame consists only of light, which is added to the colors
/// behind it.
/// </summary>
sealed class Exhaust : Prop
{
    static readonly SKPaint paint = new() { BlendMode = SKBlendMode.Plus };

    static readonly SKShader flame = SKShader.CreateRadialGradient(default, 1,
        [new(235, 245, 255), new(120, 180, 255, 200), new(50, 100, 255, 70), new(20, 50, 200, 0)], [0, 0.16f, 0.45f, 1],
        SKShaderTileMode.Clamp);

    public float Length { get; set; } = 1.1f;
    public float Width { get; set; } = 0.085f;

    /// <summary>The scale of the flame, which depends on the engine's thrust. 0 hides the flame.</summary>
    public float Strength { get; set; } = 1;

    public override void Paint(SKCanvas canvas, Camera camera)
    {
        const float MinDistance = 0.05f; // from the camera
        var begin = camera.ToScreen(Node.Position);
        var end = camera.ToScreen(Node.Position - Node.Forward * Length * Strength);
        if (begin.Z <= MinDistance || end.Z <= MinDistance || Strength <= 0) return;

        // The flame in the picture, where y points down.
        var flameVector = new Vector2(end.X - begin.X, begin.Y - end.Y);
        var length = flameVector.Length();
        var angle = MathF.Atan2(flameVector.Y, flameVector.X);
        var radius = Width * Strength * camera.ScaleAt(begin.Z);
        canvas.Translate(begin.X, Screen.Height - begin.Y);
        canvas.RotateRadians(angle);

        // A round glow at the engine, and behind it a long flame, which can only be seen from the side.
        var glowRadius = radius * 1.7f;
        paint.Shader = flame;
        DrawEllipse(canvas, 0, glowRadius, glowRadius);
        if (length > radius)
            DrawEllipse(canvas, length * 0.36f, length * 0.64f, radius);
        paint.Shader = null;
    }

    static void DrawEllipse(SKCanvas canvas, float centerX, float halfLength, float halfWidth)
    {
        canvas.Save();
        canvas.Translate(centerX, 0);
        canvas.Scale(halfLength, halfWidth);
        canvas.DrawCircle(0, 0, 1, paint);
        canvas.Restore();
    }
}
