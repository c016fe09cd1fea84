using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Verdanova.Desktop;

/// <summary>Paints as the window does, but needs no display: for pictures of screens and for measuring.</summary>
public sealed class Offscreen : IDisposable
{
    readonly Surface surface;

    public Offscreen(int width, int height)
    {
        SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "offscreen"u8);
        if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO)) throw new InvalidOperationException(SDL_GetError());
        surface = Surface.Open("Offscreen", new SDL_Rect { w = width, h = height }, 0);
    }

    /// <summary>Paints the game as it stands, and returns when that is done.</summary>
    public void Paint()
    {
        surface.Paint();
        surface.Target.Flush(submit: true, synchronous: true);
    }

    public SKImage Picture()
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
