using System.Numerics;
using SkiaSharp;

namespace Verdanova.Engine;

/// <summary>Something visible on a canvas: a picture, a text.</summary>
public abstract class Graphic : Component
{
    float fadeFrom = 1, fadeTo = 1;
    double fadeStart, fadeEnd;

    public Color Color { get; set; } = Color.White;

    /// <summary>What a control colours its graphic with on top of the graphic's own colour.</summary>
    public Color Tint { get; set; } = Color.White;

    /// <summary>Opacity apart from the colour, as cross-fades change it.</summary>
    public float Alpha
    {
        get
        {
            if (Time.SinceStart >= fadeEnd) return fadeTo;
            return float.Lerp(fadeFrom, fadeTo, (float)((Time.SinceStart - fadeStart) / (fadeEnd - fadeStart)));
        }
        set => FadeTo(value, 0);
    }

    /// <summary>Changes <see cref="Alpha"/> evenly over so many seconds.</summary>
    public void FadeTo(float alpha, float seconds)
    {
        fadeFrom = Alpha;
        fadeTo = alpha;
        fadeStart = Time.SinceStart;
        fadeEnd = fadeStart + seconds;
    }

    /// <summary>Touches on its rectangle end here instead of reaching what lies below.</summary>
    public bool TakesTouches { get; set; } = true;

    /// <summary>
    /// Paints the view. The canvas is in units of the view, with (0, 0) at its upper left corner and y downwards;
    /// <paramref name="opacity"/> is that of the groups above, <see cref="Alpha"/> included.
    /// </summary>
    public abstract void Paint(SKCanvas canvas, Vector2 size, float opacity);

    /// <summary>The colour to paint with: its own, tinted, with the opacity that <see cref="Paint"/> is given.</summary>
    protected Color Shade(float opacity)
    {
        var shade = Color * Tint;
        return shade.WithAlpha(shade.A * opacity);
    }

    /// <summary>Whether a point of the rectangle, from its lower left corner, counts as the graphic.</summary>
    public virtual bool IsHit(Vector2 point) => true;
}

/// <summary>Opacity and touch for an object and everything below it.</summary>
public sealed class CanvasGroup : Component
{
    public float Alpha { get; set; } = 1;

    /// <summary>Controls below can be used.</summary>
    public bool Interactable { get; set; } = true;

    /// <summary>Graphics below take touches; otherwise touches go through them.</summary>
    public bool TakesTouches { get; set; } = true;
}
