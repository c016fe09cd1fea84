using SDL;
using SkiaSharp;
using Verdanova.Engine;
using static SDL.SDL3;

namespace Verdanova.Desktop;

/// <summary>A window that the game is painted on: with OpenGL if it is available, and pixel by pixel otherwise.</summary>
abstract unsafe class WindowSurface(SDL_Window* window) : IDisposable
{
    SKSurface? target;

    public SDL_Window* Window { get; } = window;

    /// <summary>The surface of the whole window in its current size, in pixels.</summary>
    public SKSurface Target => target ??= CreateTarget();

    public static WindowSurface Open(string title, SDL_Rect bounds, SDL_WindowFlags flags, bool mayUseGl = true)
    {
        if (mayUseGl)
        {
            GlSurface.SetContextAttributes();
            var window = TryCreateWindow(title, bounds, flags | SDL_WindowFlags.SDL_WINDOW_OPENGL);
            if (window != null && GlSurface.TryCreate(window) is { } surface) return surface;

            Log.Warning($"OpenGL isn't available, so drawing will be slow: {SDL_GetError()}");
            SDL_DestroyWindow(window);
        }
        var windowWithoutGl = TryCreateWindow(title, bounds, flags);
        if (windowWithoutGl == null) throw new InvalidOperationException($"The window could not be created: {SDL_GetError()}");
        return new BitmapSurface(windowWithoutGl);
    }

    static SDL_Window* TryCreateWindow(string title, SDL_Rect bounds, SDL_WindowFlags flags)
    {
        // The window is hidden at first, so that it appears in the right place instead of jumping there.
        var window = SDL_CreateWindow(title, bounds.w, bounds.h, flags | SDL_WindowFlags.SDL_WINDOW_HIDDEN);
        if (window == null) return null;

        SDL_SetWindowPosition(window, bounds.x, bounds.y);
        X11.SetBackground(window);
        SDL_ShowWindow(window);
        return window;
    }

    /// <summary>Paints the current state of the game, with black bars where it doesn't fill the window.</summary>
    public void Paint()
    {
        var canvas = Target.Canvas;
        canvas.Clear(SKColors.Black);
        canvas.Save();
        canvas.Translate(Screen.Left, Screen.Top);
        canvas.ClipRect(new SKRect(0, 0, Screen.Width, Screen.Height));
        Painter.Paint(canvas);
        canvas.Restore();
    }

    /// <summary>Shows what was painted. Returns false if the surface has been lost.</summary>
    public abstract bool Show();

    /// <summary>Discards the old surface, because the window has a new size.</summary>
    public void Resize()
    {
        target?.Dispose();
        target = null;
    }

    public virtual void Dispose()
    {
        Resize();
        SDL_DestroyWindow(Window);
    }

    protected abstract SKSurface CreateTarget();
}

sealed unsafe class BitmapSurface(SDL_Window* window) : WindowSurface(window)
{
    public override bool Show() => SDL_UpdateWindowSurface(Window);

    protected override SKSurface CreateTarget()
    {
        var pixels = SDL_GetWindowSurface(Window);
        if (pixels == null) throw new InvalidOperationException($"The window's pixels could not be accessed: {SDL_GetError()}");

        return SKSurface.Create(new SKImageInfo(pixels->w, pixels->h, SKColorType.Bgra8888, SKAlphaType.Opaque), pixels->pixels,
            pixels->pitch);
    }
}
