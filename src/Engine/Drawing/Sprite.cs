using System.Numerics;
using SkiaSharp;

namespace Verdanova.Engine;

/// <summary>A picture for views: drawn by code and sharp at any size, or cut from a texture.</summary>
public sealed class Sprite
{
    readonly Action<SKCanvas>? draw;
    readonly Rect part;
    Raster? cut;
    SKImage? cutFrom;
    int redrawn;

    /// <summary>A drawing of this size in units, with (0, 0) at its upper left corner. What it draws is kept until <see cref="Invalidate"/>.</summary>
    public Sprite(float width, float height, Action<SKCanvas> draw)
    {
        Size = new Vector2(width, height);
        this.draw = draw;
    }

    /// <summary>A part of a texture, in pixels from its lower left corner; all of it if none is given. A pixel is a unit.</summary>
    public Sprite(Texture texture, Rect? part = null)
    {
        Texture = texture;
        this.part = part ?? new Rect(0, 0, texture.Width, texture.Height);
        Size = this.part.Size;
    }

    public string Name { get; set; } = "";

    /// <summary>The natural size in units.</summary>
    public Vector2 Size { get; }

    /// <summary>The edges that keep their width when a sliced image is stretched, in units.</summary>
    public Thickness Borders { get; init; }

    /// <summary>How wide the line along its edges is, in units, if it is a frame around another view: that one doesn't cover it.</summary>
    public float Rim { get; init; }

    /// <summary>What the sprite is cut from; none if code draws it.</summary>
    public Texture? Texture { get; }

    /// <summary>Counts the changes.</summary>
    internal int Version => Texture?.Version ?? redrawn;

    /// <summary>What code draws has changed.</summary>
    public void Invalidate()
    {
        redrawn++;
        RasterCache.Forget(this);
    }

    /// <summary>The opacity at a point, in fractions of the sprite's size from its upper left corner.</summary>
    public float AlphaAt(Vector2 point)
    {
        if (point.X < 0 || point.X >= 1 || point.Y < 0 || point.Y >= 1) return 0;
        using var pixels = ToRaster((int)MathF.Ceiling(Size.X), (int)MathF.Ceiling(Size.Y)).Image.PeekPixels();
        return pixels.GetPixelColor((int)(point.X * pixels.Width), (int)(point.Y * pixels.Height)).Alpha / 255f;
    }

    /// <summary>A copy of its pixels; a drawing has one for each unit.</summary>
    public Texture ToTexture() =>
        Texture?.Crop((int)part.X, (int)part.Y, (int)part.Width, (int)part.Height) ?? Texture.Draw((int)Size.X, (int)Size.Y, draw!);

    /// <summary>The sprite as pixels: a drawing has as many as are asked for, a part of a texture those that it has.</summary>
    internal Raster ToRaster(int width, int height)
    {
        if (Texture == null) return RasterCache.Get(this, width, height);
        if (cut != null && cutFrom == Texture.Image) return cut;
        cutFrom = Texture.Image;
        var (left, top) = ((int)part.X, Texture.Height - (int)part.Top);
        return cut = new Raster(part.Size == new Vector2(Texture.Width, Texture.Height)
            ? cutFrom
            : cutFrom.Subset(SKRectI.Create(left, top, (int)part.Width, (int)part.Height)));
    }

    /// <summary>For one that code draws.</summary>
    internal void Draw(SKCanvas canvas) => draw!(canvas);

    internal SKImage Draw(int width, int height)
    {
        using var surface = SKSurface.Create(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        surface.Canvas.Scale(width / Size.X, height / Size.Y);
        draw!(surface.Canvas);
        var image = surface.Snapshot();
        // What covers all that is below it need not be mixed with that.
        using var pixels = image.PeekPixels();
        return pixels.ComputeIsOpaque() ? SKImage.FromPixels(pixels.WithAlphaType(SKAlphaType.Opaque), (_, _) => image.Dispose()) : image;
    }
}
