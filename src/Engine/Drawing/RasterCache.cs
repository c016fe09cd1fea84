using SkiaSharp;

namespace Verdanova.Engine;

/// <summary>A sprite as pixels in memory: a graphics processor gets its copy from there, and a new one after the old is lost.</summary>
/// <param name="isDrawn">It was made for the very pixels of the picture, so that nothing has to be smoothed.</param>
sealed class Raster(SKImage image, bool isDrawn = false) : IDisposable
{
    SKShader? tiles;

    public SKImage Image => image;

    /// <summary>The image over and over in both directions.</summary>
    public SKShader Tiles => tiles ??= image.ToShader(
        SKShaderTileMode.Repeat, SKShaderTileMode.Repeat, new SKSamplingOptions(isDrawn ? SKFilterMode.Nearest : SKFilterMode.Linear));

    /// <summary>The last picture that showed it.</summary>
    public int LastShown;

    public void Dispose()
    {
        tiles?.Dispose();
        image.Dispose();
    }
}

/// <summary>Keeps drawn sprites as pixels, at the sizes in which they were shown lately.</summary>
static class RasterCache
{
    /// <summary>How many whole pictures' worth of pixels.</summary>
    const int MaxPictures = 6;

    static readonly Dictionary<(Sprite Sprite, int Width, int Height), Raster> kept = [];
    static int pixels, picture;

    public static Raster Get(Sprite sprite, int width, int height)
    {
        if (!kept.TryGetValue((sprite, width, height), out var raster))
        {
            kept[(sprite, width, height)] = raster = new Raster(sprite.Draw(width, height), isDrawn: true);
            pixels += width * height;
        }
        raster.LastShown = picture;
        return raster;
    }

    /// <summary>Another picture is about to be painted. Until the next one, nothing is thrown away.</summary>
    public static void BeginPicture()
    {
        var most = Screen.Width * Screen.Height * MaxPictures;
        if (pixels > most)
            foreach (var (key, raster) in kept.OrderBy(static pair => pair.Value.LastShown).ToList())
            {
                if (pixels <= most / 2 || raster.LastShown == picture) break;
                Forget(key);
            }
        picture++;
    }

    public static void Forget(Sprite sprite)
    {
        foreach (var key in kept.Keys.Where(key => key.Sprite == sprite).ToList()) Forget(key);
    }

    static void Forget((Sprite Sprite, int Width, int Height) key)
    {
        if (!kept.Remove(key, out var raster)) return;
        pixels -= key.Width * key.Height;
        raster.Dispose();
    }
}
