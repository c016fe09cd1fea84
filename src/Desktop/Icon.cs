using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Verdanova.Desktop;

/// <summary>The program's icon: a green world in the light of its sun. Windows also shows it for the program's file.</summary>
static unsafe class Icon
{
    public static void Set(SDL_Window* window)
    {
        using var file = typeof(Icon).Assembly.GetManifestResourceStream("Verdanova.ico");
        using var largest = SKBitmap.Decode(file, new SKImageInfo(256, 256, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        var surface = SDL_CreateSurfaceFrom(largest.Width, largest.Height, SDL_PIXELFORMAT_RGBA32, largest.GetPixels(),
            largest.RowBytes);
        SDL_SetWindowIcon(window, surface);
        SDL_DestroySurface(surface);
    }
}
