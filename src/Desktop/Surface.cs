using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Verdanova.Desktop;

/// <summary>A window to paint on: through OpenGL, or pixel by pixel where there is none.</summary>
abstract unsafe class Surface(SDL_Window* window) : IDisposable
{
    SKSurface? target;

    public SDL_Window* Window { get; } = window;

    /// <summary>All of the window in its present size, in pixels.</summary>
    public SKSurface Target => target ??= CreateTarget();

    public static Surface Open(string title, int width, int height, SDL_WindowFlags flags, bool mayUseGl = true)
    {
        if (mayUseGl)
        {
            GlSurface.Ask();
            var window = SDL_CreateWindow(title, width, height, flags | SDL_WindowFlags.SDL_WINDOW_OPENGL);
            if (window != null && GlSurface.TryCreate(window) is { } surface) return surface;
            Engine.Log.Warning($"Painting without OpenGL: {SDL_GetError()}");
            SDL_DestroyWindow(window);
        }
        var plain = SDL_CreateWindow(title, width, height, flags);
        return plain != null ? new BitmapSurface(plain) : throw new InvalidOperationException($"No window opens: {SDL_GetError()}");
    }

    /// <summary>Shows what was painted. False when the surface is lost.</summary>
    public abstract bool Show();

    /// <summary>The window has got another size.</summary>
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

sealed unsafe class BitmapSurface(SDL_Window* window) : Surface(window)
{
    public override bool Show() => SDL_UpdateWindowSurface(Window);

    protected override SKSurface CreateTarget()
    {
        var pixels = SDL_GetWindowSurface(Window);
        if (pixels == null) throw new InvalidOperationException($"The window takes no pixels: {SDL_GetError()}");
        return SKSurface.Create(new SKImageInfo(pixels->w, pixels->h, SKColorType.Bgra8888, SKAlphaType.Opaque), pixels->pixels, pixels->pitch);
    }
}
