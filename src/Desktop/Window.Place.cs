using SDL;
using Verdanova.Engine;
using static SDL.SDL3;

namespace Verdanova.Desktop;

sealed unsafe partial class Window
{
    const SDL_WindowFlags Spread = SDL_WindowFlags.SDL_WINDOW_FULLSCREEN | SDL_WindowFlags.SDL_WINDOW_MAXIMIZED;

    void ToggleFullScreen() => SDL_SetWindowFullscreen(Handle, (SDL_GetWindowFlags(Handle) & SDL_WindowFlags.SDL_WINDOW_FULLSCREEN) == 0);

    /// <summary>Where the window was last time, on the display that is there now, or the nearest one.</summary>
    static (SDL_Rect Place, SDL_WindowFlags State) FindPlace()
    {
        var settings = Device.Settings;
        var place = new SDL_Rect
        {
            x = settings.GetInt("Window.X"),
            y = settings.GetInt("Window.Y"),
            w = settings.GetInt("Window.Width"),
            h = settings.GetInt("Window.Height"),
        };
        SDL_Rect display;
        SDL_GetDisplayUsableBounds(place.w > 0 ? SDL_GetDisplayForRect(&place) : SDL_GetPrimaryDisplay(), &display);
        return (WindowPlace.On(display, place), (SDL_WindowFlags)settings.GetInt("Window.State") & Spread);
    }

    void KeepPlace()
    {
        var settings = Device.Settings;
        var state = SDL_GetWindowFlags(Handle) & Spread;
        settings.Set("Window.State", (int)state);
        if (state != 0) return; // what it returns to then is its last place, not this one
        int x, y, width, height;
        SDL_GetWindowPosition(Handle, &x, &y);
        SDL_GetWindowSize(Handle, &width, &height);
        settings.Set("Window.X", x);
        settings.Set("Window.Y", y);
        settings.Set("Window.Width", width);
        settings.Set("Window.Height", height);
    }
}

/// <summary>Displays come and go, and none is like another: a window is always all within one.</summary>
public static class WindowPlace
{
    /// <summary>Above the window. How high it is shows only when the window is there.</summary>
    const int Title = 40;

    /// <param name="display">The part of it that windows may use.</param>
    /// <param name="last">Where the window was, without its title. One that has no room, or was nowhere yet, is put in the middle.</param>
    public static SDL_Rect On(SDL_Rect display, SDL_Rect last)
    {
        var place = last;
        if (last.w <= 0 || last.h <= 0 || last.w > display.w || last.h > display.h - Title)
        {
            Screen.Resize(display.w * 4 / 5, display.h * 4 / 5);
            (place.w, place.h) = (Screen.Width, Screen.Height);
            (place.x, place.y) = (display.x + (display.w - place.w) / 2, display.y + (display.h - place.h) / 2);
        }
        else if (last.y <= display.y) place.y = display.y + Title;
        place.x = Math.Max(display.x, Math.Min(place.x, display.x + display.w - place.w));
        place.y = Math.Min(place.y, display.y + display.h - place.h);
        return place;
    }
}
