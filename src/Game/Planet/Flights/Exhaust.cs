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
        var begin = camera.ToScreen(Node.Position);
        var end = camera.ToScreen(Node.Position - Node.Forward * Length * Strength);
        if (begin.Z <= 0.05f || end.Z <= 0.05f || Strength <= 0) return;

        var along = new Vector2(end.X - begin.X, begin.Y - end.Y);
        var radius = Width * Strength * camera.ScaleAt(begin.Z);
        var length = along.Length();
        var angle = MathF.Atan2(along.Y, along.X);

        canvas.Translate(begin.X, Screen.Height - begin.Y);
        canvas.RotateRadians(angle);
        paint.Shader = flame;
        // A round glow at the engine, and behind it a long flame, which can only be seen from the side.
        Draw(canvas, 0, radius * 1.7f, radius * 1.7f);
        if (length > radius)
            Draw(canvas, length * 0.36f, length * 0.64f, radius);
        paint.Shader = null;
    }

    static void Draw(SKCanvas canvas, float x, float halfLength, float halfWidth)
    {
        canvas.Save();
        canvas.Translate(x, 0);
        canvas.Scale(halfLength, halfWidth);
        canvas.DrawCircle(0, 0, 1, paint);
        canvas.Restore();
    }
}
