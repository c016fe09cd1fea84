using SDL;
using Verdanova.Engine;
using static SDL.SDL3;

namespace Verdanova.Desktop;

sealed unsafe partial class Window
{
    const SDL_WindowFlags Spread = SDL_WindowFlags.SDL_WINDOW_FULLSCREEN | SDL_WindowFlags.SDL_WINDOW_MAXIMIZED;

    void ToggleFullScreen() => SDL_SetWindowFullscreen(Handle, (SDL_GetWindowFlags(Handle) & SDL_WindowFlags.SDL_WINDOW_FULLSCREEN) == 0);

    /// <summary>Where the window was last time, if there still is a display; otherwise the middle of the first one.</summary>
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
        SDL_Rect display, seen;
        SDL_GetDisplayUsableBounds(SDL_GetDisplayForRect(&place), &display);
        var fits = place.w <= display.w && place.h <= display.h;
        var isSeen = fits && SDL_GetRectIntersection(&place, &display, &seen) && seen.w > 100 && seen.h > 100;
        if (!isSeen)
        {
            SDL_GetDisplayUsableBounds(SDL_GetPrimaryDisplay(), &display);
            Screen.Resize(display.w * 4 / 5, display.h * 4 / 5);
            (place.w, place.h) = (Screen.Width, Screen.Height);
        }
        // It may come from a larger display.
        place.x = Math.Max(Math.Min(place.x, display.x + display.w - place.w), display.x);
        place.y = Math.Min(place.y, display.y + display.h - place.h);
        // Its title would be above the screen. Under Wayland no window knows where it is, and all are kept as if they were there.
        if (!isSeen || place.y <= display.y) place.x = place.y = (int)SDL_WINDOWPOS_CENTERED;
        return (place, (SDL_WindowFlags)settings.GetInt("Window.State") & Spread);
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
