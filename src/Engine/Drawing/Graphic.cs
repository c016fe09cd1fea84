using System.Numerics;
using SkiaSharp;

namespace Verdanova.Engine;

/// <summary>A component that draws something on a canvas, such as an image or a text.</summary>
public abstract class Graphic : Component
{
    Fade tint = new(Color.White), alpha = new(Color.White);

    public Color Color { get; set; } = Color.White;

    /// <summary>A color that is multiplied by <see cref="Color"/>. Controls use it to show their state.</summary>
    public Color Tint { get => tint.Current; set => TintTo(value, 0); }

    /// <summary>The opacity for cross-fades, from 0 to 1. It is multiplied by the alpha of <see cref="Color"/>.</summary>
    public float Alpha { get => alpha.Current.A; set => FadeTo(value, 0); }

    /// <summary>Changes <see cref="Tint"/> linearly over a number of seconds.</summary>
    public void TintTo(Color color, float seconds) => tint = tint.ChangeTo(color, seconds);

    /// <summary>Changes <see cref="Alpha"/> linearly over a number of seconds.</summary>
    public void FadeTo(float value, float seconds) => alpha = alpha.ChangeTo(Color.White.WithAlpha(value), seconds);

    /// <summary>Whether the graphic receives touches. Otherwise, touches pass through to what is behind it.</summary>
    public bool IsHitTestVisible { get; set; } = true;

    /// <summary>
    /// Paints the graphic. The canvas is measured in units of the view, with (0, 0) at its upper-left corner and y pointing down.
    /// The state of the canvas is restored afterward. <paramref name="opacity"/> is the product of <see cref="Alpha"/> and the
    /// opacities of all groups that contain the view.
    /// </summary>
    public abstract void Paint(SKCanvas canvas, Vector2 size, float opacity);

    /// <summary>
    /// Returns the color to paint with. It combines <see cref="Color"/>, <see cref="Tint"/>, and the opacity that
    /// <see cref="Paint"/> gets.
    /// </summary>
    protected Color GetPaintColor(float opacity)
    {
        var shade = Color * Tint;
        return shade.WithAlpha(shade.A * opacity);
    }

    /// <summary>
    /// Whether the graphic only paints inside its rectangle. If so, it is skipped while the rectangle is out of sight.
    /// </summary>
    internal virtual bool StaysInBounds => false;

    /// <summary>
    /// Returns whether the graphic can be touched at a point in its rectangle. The point is measured from the lower-left corner.
    /// </summary>
    public virtual bool IsHit(Vector2 point) => true;
}

/// <summary>A linear transition from one color to another, in game time.</summary>
readonly record struct Fade(Color From, Color To, double Start, double End)
{
    public Fade(Color color) : this(color, color, 0, 0) { }

    public Color Current =>
        Time.SinceStart >= End ? To : Color.Lerp(From, To, (float)((Time.SinceStart - Start) / (End - Start)));

    public Fade ChangeTo(Color to, float seconds) => new(Current, to, Time.SinceStart, Time.SinceStart + seconds);
}
