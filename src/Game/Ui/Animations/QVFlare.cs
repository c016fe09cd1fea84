using System.Numerics;
using SkiaSharp;

namespace Verdanova.Game;

/// <summary>
/// A flash of light for good news. A blue and a white light fly in from opposite sides of the screen, grow until they reach its
/// middle, and leave on the other side.
/// </summary>
public sealed class QVFlare : Graphic
{
    /// <summary>The size of a light at the edge of the screen.</summary>
    const float Size = 25;

    /// <summary>The distance from the edge of the screen at which the lights start and end.</summary>
    const float DistanceOutside = 10;

    /// <summary>The progress at which the light reaches the middle of the screen, and at which it disappears.</summary>
    const float Middle = 1, End = 2;

    /// <summary>Adds the light to what is behind it. Shared by all flares, because only one is painted at a time.</summary>
    static readonly SKPaint paint = new() { BlendMode = SKBlendMode.Plus };

    /// <summary>The gradient of the light. Null until it is painted for the first time.</summary>
    SKShader? gradient;

    /// <summary>The scale of the light in the middle of the screen.</summary>
    Vector2 scaleMax;

    /// <summary>The horizontal position at which the light starts, measured from the middle of the screen.</summary>
    float startX;
    float secondsToMiddle;

    /// <summary>The progress of the light, which starts at 0.</summary>
    float progress;

    /// <summary>Adds the two lights in front of everything else.</summary>
    /// <param name="secondsToMiddle">
    /// The time in which the lights reach the middle of the screen. They take just as long to leave it.
    /// </param>
    public static void ShowFlare(float secondsToMiddle)
    {
        if (Scenes.Find("Canvas") is not { } canvas) return;

        var edge = canvas.Box.Width / 2 + DistanceOutside;
        Add("flareMain", canvas, QVConstants.QVColorBlueGlow, -edge, secondsToMiddle, scaleMax: new(40, 36));
        Add("FlareTwo", canvas, Color.White, edge, secondsToMiddle, scaleMax: new(10, 6));
    }

    public override void Paint(SKCanvas canvas, Vector2 size, float opacity)
    {
        gradient ??= CreateGradient(size);
        paint.Shader = gradient;
        paint.ColorF = Color.White.WithAlpha(opacity);
        canvas.DrawRect(0, 0, size.X, size.Y, paint);
        paint.Shader = null;
    }

    protected override void OnFrame()
    {
        progress += Time.Step / secondsToMiddle;
        if (progress >= End)
        {
            Node.Destroy();
            return;
        }

        var frontView = Node.Parent!.Children[^1];
        var isBehindNewView = frontView.Get<QVFlare>() == null; // the other light may be in front
        if (isBehindNewView)
            Node.MoveToFront();
        Move();
    }

    protected override void OnDestroy() => gradient?.Dispose();

    static void Add(string name, Node canvas, Color color, float startX, float secondsToMiddle, Vector2 scaleMax)
    {
        var flare = Node.View(name, canvas).Add<QVFlare>();
        flare.Color = color;
        flare.IsHitTestVisible = false;
        flare.startX = startX;
        flare.secondsToMiddle = secondsToMiddle;
        flare.scaleMax = scaleMax;
        flare.Node.Box.SizeDelta = new(Size);
        flare.Node.Box.Position = new(startX, 0);
    }

    /// <summary>Sets the position and size of the light for its current progress.</summary>
    void Move()
    {
        float x, growth;
        if (progress < Middle)
        {
            x = startX * (1 - Curve.SmoothStep(progress));
            growth = progress;
        }
        else
        {
            var progressPastMiddle = progress - Middle;
            x = -startX * Curve.SmoothStep(progressPastMiddle);
            growth = 1 - progressPastMiddle;
        }
        Node.Box.Position = new(x, 0);
        Node.LocalScale = new(Vector2.Lerp(Vector2.One, scaleMax, growth), 1);
    }

    /// <summary>Creates the gradient of the light: white in the middle, and so soft that no rings are visible.</summary>
    SKShader CreateGradient(Vector2 size)
    {
        const int Steps = 24;
        const float Softness = 0.05f; // the smaller, the more of the light is in the middle
        var colors = new SKColorF[Steps + 1];
        for (var i = 0; i <= Steps; i++)
        {
            // The light decreases with the square of the distance, and ends at the edge.
            var radius = (float)i / Steps; // from 0 in the middle to 1 at the edge
            var opacity = (1 - radius) * (1 - radius) * Softness / (radius * radius + Softness);
            var whiteness = opacity * opacity;
            colors[i] = Color.Lerp(Color, Color.White, whiteness).WithAlpha(opacity);
        }
        return SKShader.CreateRadialGradient(new(size.X / 2, size.Y / 2), size.X / 2, colors, null, SKShaderTileMode.Clamp);
    }
}
