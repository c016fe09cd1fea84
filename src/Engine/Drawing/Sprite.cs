using System.Numerics;
using SkiaSharp;

namespace Verdanova.Engine;

/// <summary>
/// A picture that views can show. It is either drawn by code, which keeps it sharp at any size, or cut from a texture.
/// </summary>
public sealed class Sprite
{
    readonly Action<SKCanvas>? draw;
    readonly Rect textureArea;
    Raster? raster;
    SKImage? rasterSource;
    int drawingVersion;

    /// <summary>
    /// Creates a sprite that is drawn by code, with (0, 0) at its upper-left corner. Its size is in units. The drawing is cached
    /// until <see cref="Invalidate"/> is called.
    /// </summary>
    public Sprite(float width, float height, Action<SKCanvas> draw)
    {
        Size = new Vector2(width, height);
        this.draw = draw;
    }

    /// <summary>
    /// Creates a sprite from a part of a texture, or from all of it if no part is given. The part is in pixels from the
    /// lower-left corner. One pixel of the texture is one unit of the sprite.
    /// </summary>
    public Sprite(Texture texture, Rect? part = null)
    {
        Texture = texture;
        this.textureArea = part ?? new Rect(0, 0, texture.Width, texture.Height);
        Size = this.textureArea.Size;
    }

    public string Name { get; set; } = "";

    /// <summary>The natural size in units.</summary>
    public Vector2 Size { get; }

    /// <summary>The widths of the edges that aren't stretched in a sliced image, in units.</summary>
    public Thickness Borders { get; init; }

    /// <summary>
    /// The width of the line along the edges, in units, if the sprite is a border around another view. The line is then aligned
    /// so that the view doesn't cover it.
    /// </summary>
    public float Rim { get; init; }

    /// <summary>The texture that the sprite is cut from, or null if the sprite is drawn by code.</summary>
    public Texture? Texture { get; }

    /// <summary>A number that changes whenever the picture does.</summary>
    internal int Version => Texture?.Version ?? drawingVersion;

    /// <summary>Discards the cached drawing. Must be called when the code would now draw something else.</summary>
    public void Invalidate()
    {
        drawingVersion++;
        RasterCache.Remove(this);
    }

    /// <summary>
    /// Returns the opacity at a point. The point is measured from the upper-left corner, in fractions of the sprite's size.
    /// </summary>
    public float AlphaAt(Vector2 point)
    {
        if (point.X < 0 || point.X >= 1 || point.Y < 0 || point.Y >= 1) return 0;

        using var pixels = ToRaster((int)MathF.Ceiling(Size.X), (int)MathF.Ceiling(Size.Y)).Image.PeekPixels();
        return pixels.GetPixelColor((int)(point.X * pixels.Width), (int)(point.Y * pixels.Height)).Alpha / 255f;
    }

    /// <summary>Returns a copy of the sprite's pixels. If the sprite is drawn by code, the copy has one pixel per unit.</summary>
    public Texture ToTexture()
    {
        if (Texture == null) return Texture.Draw((int)Size.X, (int)Size.Y, draw!);
        return Texture.Crop((int)textureArea.X, (int)textureArea.Y, (int)textureArea.Width, (int)textureArea.Height);
    }

    /// <summary>
    /// Returns the sprite as pixels. The size only applies to sprites that are drawn by code. Others keep the size that they have
    /// in their texture.
    /// </summary>
    internal Raster ToRaster(int width, int height)
    {
        if (Texture == null) return RasterCache.Get(this, width, height);
        if (raster != null && rasterSource == Texture.Image) return raster;

        rasterSource = Texture.Image;
        var isWholeTexture = textureArea.Size == new Vector2(Texture.Width, Texture.Height);
        raster = new Raster(isWholeTexture ? rasterSource : CutFrom(rasterSource));
        return raster;
    }

    SKImage CutFrom(SKImage image)
    {
        var left = (int)textureArea.X;
        var top = image.Height - (int)textureArea.Top;
        return image.Subset(SKRectI.Create(left, top, (int)textureArea.Width, (int)textureArea.Height));
    }

    /// <summary>Draws the sprite. Only works for sprites that are drawn by code.</summary>
    internal void Draw(SKCanvas canvas) => draw!(canvas);

    internal SKImage Draw(int width, int height)
    {
        using var surface = SKSurface.Create(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        surface.Canvas.Scale(width / Size.X, height / Size.Y);
        draw!(surface.Canvas);
        var image = surface.Snapshot();
        // An opaque image is marked as such, because it doesn't have to be blended with what is behind it.
        using var pixels = image.PeekPixels();
        return pixels.ComputeIsOpaque()
            ? SKImage.FromPixels(pixels.WithAlphaType(SKAlphaType.Opaque), (_, _) => image.Dispose())
            : image;
    }
}
