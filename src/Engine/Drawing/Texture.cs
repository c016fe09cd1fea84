using SkiaSharp;

namespace Verdanova.Engine;

/// <summary>A picture made of pixels that code can read and write. Row 0 is the bottom row.</summary>
public sealed class Texture
{
    readonly uint[] pixels;

    public Texture(int width, int height)
    {
        Width = width;
        Height = height;
        pixels = new uint[width * height];
    }

    public int Width { get; }
    public int Height { get; }
}
