using System.Numerics;
using SkiaSharp;

namespace Verdanova.Engine;

/// <summary>A picture for views: drawn by code and sharp at any size, or cut from a texture.</summary>
public sealed class Sprite
{
    readonly Action<SKCanvas>? draw;

    /// <summary>A drawing of this size in units, with (0, 0) at its upper left corner.</summary>
    public Sprite(float width, float height, Action<SKCanvas> draw)
    {
        Size = new Vector2(width, height);
        this.draw = draw;
    }

    public Vector2 Size { get; }
}
