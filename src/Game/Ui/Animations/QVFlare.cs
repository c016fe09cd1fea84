using System.Numerics;
using SkiaSharp;

namespace Verdanova.Game;

/// <summary>
/// A flash of light for good news. A blue and a white light fly in from opposite sides of the screen, grow until they reach its
/// middle, and leave on the other side.
/// </summary>
public sealed class QVFlare : Graphic
{
    const float Size = 25, Outside = 10;

    static readonly SKPaint light = new() { BlendMode = SKBlendMode.Plus };

    SKShader? glow;
    Vector2 scaleMax;
    float start, speed, time;

    /// <param name="speed">
    /// The time in which the lights reach the middle of the screen, in seconds. They take just as long to leave it.
    /// </param>
    public static void ShowFlare(float speed)
    {
        if (Scenes.Find("Canvas") is not { } canvas) return;
        var edge = canvas.Box.Width / 2 + Outside;
        Add("flareMain", QVConstants.QVColorBlueGlow, -edge, new(40, 36));
        Add("FlareTwo", Color.White, edge, new(10, 6));

        void Add(string name, Color color, float start, Vector2 scaleMax)
        {
            var flare = Node.View(name, canvas).Add<QVFlare>();
            (flare.Color, flare.start, flare.scaleMax, flare.speed, flare.IsHitTestVisible) = (color, start, scaleMax, speed, false);
            (flare.Node.Box.SizeDelta, flare.Node.Box.Position) = (new(Size), new(start, 0));
        }
    }

    public override void Paint(SKCanvas canvas, Vector2 size, float opacity)
    {
        light.Shader = glow ??= Glow(size);
        light.ColorF = Color.White.WithAlpha(opacity);
        canvas.DrawRect(0, 0, size.X, size.Y, light);
        light.Shader = null;
    }

    protected override void OnFrame()
    {
        time += Time.Step / speed;
        if (time >= 2)
        {
            Node.Destroy();
            return;
        }
        if (Node.Parent!.Children[^1].Get<QVFlare>() == null) Node.MoveToFront(); // a newer view would cover the lights
        var (isComing, part) = (time < 1, time % 1);
        var way = Curve.SmoothStep(part);
        var swelling = Vector2.Lerp(Vector2.One, scaleMax, isComing ? part : 1 - part);
        Node.Box.Position = new(isComing ? start * (1 - way) : -start * way, 0);
        Node.LocalScale = new(swelling, 1);
    }

    protected override void OnDestroy() => glow?.Dispose();

    /// <summary>Creates the gradient of the light: white in the middle, and so soft that no rings are visible.</summary>
    SKShader Glow(Vector2 size)
    {
        const int Steps = 24;
        var colors = new SKColorF[Steps + 1];
        for (var i = 0; i <= Steps; i++)
        {
            var r = (float)i / Steps;
            var shine = (1 - r) * (1 - r) * 0.05f / (r * r + 0.05f);
            colors[i] = Color.Lerp(Color, Color.White, shine * shine).WithAlpha(shine);
        }
        return SKShader.CreateRadialGradient(new(size.X / 2, size.Y / 2), size.X / 2, colors, null, SKShaderTileMode.Clamp);
    }
}
