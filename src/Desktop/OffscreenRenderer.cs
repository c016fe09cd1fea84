using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Verdanova.Desktop;

/// <summary>Paints in the same way as the window, but without a display. Used for screenshots and measurements.</summary>
public sealed class OffscreenRenderer : IDisposable
{
    readonly WindowSurface surface;

    public OffscreenRenderer(int width, int height)
    {
        SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "offscreen"u8);
        if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO)) throw new InvalidOperationException(SDL_GetError());
        surface = WindowSurface.Open("Offscreen", new SDL_Rect { w = width, h = height }, 0);
    }

    /// <summary>Paints the current state of the game, and returns when that is done.</summary>
    public void Paint()
    {
        surface.Paint();
        surface.Target.Flush(submit: true, synchronous: true);
    }

    public SKImage TakeScreenshot()
    {
        Paint();
        return surface.Target.Snapshot();
    }

    public void Dispose()
    {
        surface.Dispose();
        SDL_Quit();
    }
}
