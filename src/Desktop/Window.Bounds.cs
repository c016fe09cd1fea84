using SDL;
using Verdanova.Engine;
using static SDL.SDL3;

namespace Verdanova.Desktop;

sealed unsafe partial class Window
{
    const SDL_WindowFlags FullScreenOrMaximized = SDL_WindowFlags.SDL_WINDOW_FULLSCREEN | SDL_WindowFlags.SDL_WINDOW_MAXIMIZED;

    void ToggleFullScreen() =>
        SDL_SetWindowFullscreen(Handle, (SDL_GetWindowFlags(Handle) & SDL_WindowFlags.SDL_WINDOW_FULLSCREEN) == 0);

    /// <summary>
    /// The position and size of the window when it was last neither maximized nor in full screen. The size is 0 when the game is
    /// started for the first time.
    /// </summary>
    static SDL_Rect SavedBounds
    {
        get => new()
        {
            x = Device.Settings.GetInt("Window.X"),
            y = Device.Settings.GetInt("Window.Y"),
            w = Device.Settings.GetInt("Window.Width"),
            h = Device.Settings.GetInt("Window.Height"),
        };
        set
        {
            Device.Settings.Set("Window.X", value.x);
            Device.Settings.Set("Window.Y", value.y);
            Device.Settings.Set("Window.Width", value.w);
            Device.Settings.Set("Window.Height", value.h);
        }
    }

    /// <summary>
    /// Returns where the window opens, and whether it is maximized or in full screen. If its last display is gone, the window
    /// opens on the nearest one.
    /// </summary>
    static (SDL_Rect Bounds, SDL_WindowFlags State) ChooseBounds()
    {
        var last = SavedBounds;
        var display = last.w > 0 ? SDL_GetDisplayForRect(&last) : SDL_GetPrimaryDisplay();
        var state = (SDL_WindowFlags)Device.Settings.GetInt("Window.State") & FullScreenOrMaximized;
        return (FitToDisplay(display, last), state);
    }

    static SDL_Rect FitToDisplay(SDL_DisplayID display, SDL_Rect last)
    {
        SDL_Rect usable;
        SDL_GetDisplayUsableBounds(display, &usable);
        return WindowBounds.FitTo(usable, last);
    }

    void SaveBounds()
    {
        var state = SDL_GetWindowFlags(Handle) & FullScreenOrMaximized;
        Device.Settings.Set("Window.State", (int)state);

        var bounds = SavedBounds;
        if (state == 0)
        {
            SDL_GetWindowPosition(Handle, &bounds.x, &bounds.y);
            SDL_GetWindowSize(Handle, &bounds.w, &bounds.h);
        }
        else
        {
            // The window will return to its last size on this display.
            bounds = FitToDisplay(SDL_GetDisplayForWindow(Handle), bounds);
        }
        SavedBounds = bounds;
    }
}

/// <summary>Fits the window into a single display, because the displays may have changed since the game was last open.</summary>
public static class WindowBounds
{
    /// <summary>
    /// The assumed height of the title bar above the window. The real height is only known when the window is open.
    /// </summary>
    const int TitleBarHeight = 40;

    /// <param name="display">The area of the display that windows can use.</param>
    /// <param name="last">
    /// The last place of the window, without its title bar. If it doesn't fit, or there is none yet, the window gets a new size
    /// and is centered.
    /// </param>
    public static SDL_Rect FitTo(SDL_Rect display, SDL_Rect last)
    {
        var bounds = last;
        var isFirstStart = last.w <= 0 || last.h <= 0;
        var isTooLarge = last.w > display.w || last.h > display.h - TitleBarHeight;
        if (isFirstStart || isTooLarge)
        {
            Screen.Resize(display.w * 4 / 5, display.h * 4 / 5);
            bounds.w = Screen.Width;
            bounds.h = Screen.Height;
            bounds.x = display.x + (display.w - bounds.w) / 2;
            bounds.y = display.y + (display.h - bounds.h) / 2;
        }
        else if (last.y <= display.y)
        {
            bounds.y = display.y + TitleBarHeight;
        }

        bounds.x = Math.Max(display.x, Math.Min(bounds.x, display.x + display.w - bounds.w));
        bounds.y = Math.Min(bounds.y, display.y + display.h - bounds.h);
        return bounds;
    }
}
