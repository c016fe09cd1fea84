using SkiaSharp;

namespace Verdanova.Engine;

/// <summary>
/// The pixels of a sprite in main memory. The GPU draws a copy of them. If that copy is lost, the GPU gets a new one.
/// </summary>
/// <param name="isDrawn">
/// Whether the sprite was drawn for exactly the pixels that it covers, so that they don't have to be smoothed.
/// </param>
sealed class Raster(SKImage image, bool isDrawn = false) : IDisposable
{
    SKShader? tiles;

    public SKImage Image => image;

    /// <summary>A shader that repeats the image in both directions.</summary>
    public SKShader Tiles => tiles ??= image.ToShader(
        SKShaderTileMode.Repeat, SKShaderTileMode.Repeat,
        new SKSamplingOptions(isDrawn ? SKFilterMode.Nearest : SKFilterMode.Linear));

    /// <summary>The number of the last frame that showed the sprite.</summary>
    public int LastShownFrame;

    public void Dispose()
    {
        tiles?.Dispose();
        image.Dispose();
    }
}

/// <summary>Caches the pixels of sprites that are drawn by code, in the sizes in which they were shown recently.</summary>
static class RasterCache
{
    /// <summary>The capacity, as a multiple of the number of pixels on the screen.</summary>
    const int MaxScreens = 6;

    static readonly Dictionary<(Sprite Sprite, int Width, int Height), Raster> rasters = [];
    static int pixels, frame;

    public static Raster Get(Sprite sprite, int width, int height)
    {
        if (!rasters.TryGetValue((sprite, width, height), out var raster))
        {
            rasters[(sprite, width, height)] = raster = new Raster(sprite.Draw(width, height), isDrawn: true);
            pixels += width * height;
        }
        raster.LastShownFrame = frame;
        return raster;
    }

    /// <summary>
    /// Begins a new frame. If the cache is full, removes the sprites that haven't been shown for the longest time. Nothing is
    /// removed until the next call.
    /// </summary>
    public static void BeginFrame()
    {
        var maximum = Screen.Width * Screen.Height * MaxScreens;
        if (pixels > maximum)
        {
            foreach (var (key, raster) in rasters.OrderBy(static pair => pair.Value.LastShownFrame).ToList())
            {
                if (pixels <= maximum / 2 || raster.LastShownFrame == frame) break;
                Remove(key);
            }
        }
        frame++;
    }

    public static void Remove(Sprite sprite)
    {
        foreach (var key in rasters.Keys.Where(key => key.Sprite == sprite).ToList())
            Remove(key);
    }

    static void Remove((Sprite Sprite, int Width, int Height) key)
    {
        if (!rasters.Remove(key, out var raster)) return;

        pixels -= key.Width * key.Height;
        raster.Dispose();
    }
}
