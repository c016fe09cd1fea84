using System.Numerics;
using SkiaSharp;

namespace Verdanova.Engine;

/// <summary>Something visible on a canvas: a picture, a text.</summary>
public abstract class Graphic : Component
{
    Fade tint = new(Color.White), alpha = new(Color.White);

    public Color Color { get; set; } = Color.White;

    /// <summary>What a control colours its graphic with on top of the graphic's own colour.</summary>
    public Color Tint { get => tint.Now; set => TintTo(value, 0); }

    /// <summary>Opacity apart from the colour, as cross-fades change it.</summary>
    public float Alpha { get => alpha.Now.A; set => FadeTo(value, 0); }

    /// <summary>Changes <see cref="Tint"/> evenly over so many seconds.</summary>
    public void TintTo(Color color, float seconds) => tint = tint.Towards(color, seconds);

    /// <summary>Changes <see cref="Alpha"/> evenly over so many seconds.</summary>
    public void FadeTo(float value, float seconds) => alpha = alpha.Towards(Color.White.WithAlpha(value), seconds);

    /// <summary>Touches on its rectangle end here instead of reaching what lies below.</summary>
    public bool IsHitTestVisible { get; set; } = true;

    /// <summary>
    /// Paints the view. The canvas is in units of the view, with (0, 0) at its upper left corner and y downwards;
    /// <paramref name="opacity"/> is that of the groups above, <see cref="Alpha"/> included. The canvas' state is put back afterwards.
    /// </summary>
    public abstract void Paint(SKCanvas canvas, Vector2 size, float opacity);

    /// <summary>The colour to paint with: its own, tinted, with the opacity that <see cref="Paint"/> is given.</summary>
    protected Color Shade(float opacity)
    {
        var shade = Color * Tint;
        return shade.WithAlpha(shade.A * opacity);
    }

    /// <summary>It paints nothing outside its rectangle, so it can be left out while that is out of sight.</summary>
    internal virtual bool StaysInside => false;

    /// <summary>Whether a point of the rectangle, from its lower left corner, counts as the graphic.</summary>
    public virtual bool IsHit(Vector2 point) => true;
}

/// <summary>A colour on its way to another one, in game time.</summary>
readonly record struct Fade(Color From, Color To, double Start, double End)
{
    public Fade(Color color) : this(color, color, 0, 0) { }

    public Color Now => Time.SinceStart >= End ? To : Color.Lerp(From, To, (float)((Time.SinceStart - Start) / (End - Start)));

    public Fade Towards(Color to, float seconds) => new(Now, to, Time.SinceStart, Time.SinceStart + seconds);
}
