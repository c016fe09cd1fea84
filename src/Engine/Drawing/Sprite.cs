using System.Numerics;
using SkiaSharp;

namespace Verdanova.Engine;

/// <summary>A picture for views: drawn by code and sharp at any size, or cut from a texture.</summary>
public sealed class Sprite
{
    readonly Action<SKCanvas>? draw;
    readonly Texture? texture;
    readonly Rect part;

    /// <summary>A drawing of this size in units, with (0, 0) at its upper left corner. It is kept: it must always draw the same.</summary>
    public Sprite(float width, float height, Action<SKCanvas> draw)
    {
        Size = new Vector2(width, height);
        this.draw = draw;
    }

    /// <summary>A part of a texture, in pixels from its lower left corner; all of it if none is given. A pixel is a unit.</summary>
    public Sprite(Texture texture, Rect? part = null)
    {
        this.texture = texture;
        this.part = part ?? new Rect(0, 0, texture.Width, texture.Height);
        Size = this.part.Size;
    }

    public string Name { get; set; } = "";

    /// <summary>The natural size in units.</summary>
    public Vector2 Size { get; }

    /// <summary>The edges that keep their width when a sliced image is stretched, in units.</summary>
    public Borders Borders { get; init; }

    /// <summary>The texture that the sprite is cut from, if it is.</summary>
    public Texture? Texture => texture;

    /// <summary>The opacity at a point, in fractions of the sprite's size from its upper left corner.</summary>
    public float AlphaAt(Vector2 point)
    {
        if (point.X < 0 || point.X >= 1 || point.Y < 0 || point.Y >= 1) return 0;
        var image = ToImage((int)MathF.Ceiling(Size.X), (int)MathF.Ceiling(Size.Y));
        using var pixels = image.PeekPixels();
        return pixels.GetPixelColor((int)(point.X * image.Width), (int)(point.Y * image.Height)).Alpha / 255f;
    }

    /// <summary>The sprite as pixels: a drawing at the size asked for, a part of a texture as it is.</summary>
    internal SKImage ToImage(int width, int height)
    {
        using var surface = SKSurface.Create(new SKImageInfo(Math.Max(1, width), Math.Max(1, height), SKColorType.Rgba8888, SKAlphaType.Premul));
        surface.Canvas.Scale(width / Size.X, height / Size.Y);
        draw?.Invoke(surface.Canvas);
        return surface.Snapshot();
    }
}

/// <summary>The widths of four edges.</summary>
public readonly record struct Borders(float Left, float Top, float Right, float Bottom)
{
    public static implicit operator Borders(float all) => new(all, all, all, all);
}

/// <summary>The radii of four corners.</summary>
public readonly record struct Corners(float TopLeft, float TopRight, float BottomRight, float BottomLeft)
{
    public static implicit operator Corners(float all) => new(all, all, all, all);
}
