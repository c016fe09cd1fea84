using System.Diagnostics;
using System.Diagnostics.CodeAnalysis;
using System.Runtime.InteropServices;
using SDL;
using Verdanova.Engine;
using static SDL.SDL3;

namespace Verdanova.Desktop;

/// <summary>
/// The game's window. It runs the game at a constant speed, shows the frames, and passes on the player's input.
/// </summary>
sealed unsafe partial class Window : IDisposable
{
    const SDL_WindowFlags InvisibleStates = (SDL_WindowFlags)(SDL_WINDOW_HIDDEN | SDL_WINDOW_MINIMIZED | SDL_WINDOW_OCCLUDED);

    readonly Action paint;
    WindowSurface surface;
    FixedTimestep timestep;
    long lastTimestamp = Stopwatch.GetTimestamp();
    float pixelDensity = 1;
    volatile bool closeRequested, activationRequested;
    bool hasPainted, isFrameDrawn, hasLostGl;

    public Window()
    {
        paint = Paint;
        Open(mayUseGl: true);
        SDL_AddEventWatch(&HandleLiveResize, GCHandle<Window>.ToIntPtr(new(this)));
    }

    /// <summary>Raised after the first frame of the game has been shown, for work that can wait until then.</summary>
    public event Action? FirstFrameShown;

    SDL_Window* Handle => surface.Window;

    /// <summary>Looks for a display to open windows on. Returns false and logs an error if there is none.</summary>
    public static bool FindDisplay()
    {
        // With these hints, SDL reports a press either as a touch or as a click, but never as both.
        SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0"u8);
        SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0"u8);
        SDL_SetHint(SDL_HINT_PEN_TOUCH_EVENTS, "0"u8);
        SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1"u8); // the player may leave a world alone for hours
        SDL_SetHint(SDL_HINT_FORCE_RAISEWINDOW, "1"u8); // the window is only raised when the player starts or closes the game
        SDL_SetAppMetadata("Verdanova", Device.Version, "verdanova");

        if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO))
        {
            Log.Error($"Verdanova needs a display, but none is available: {SDL_GetError()}");
            return false;
        }

        if (SDL_GetCurrentVideoDriver() == "x11")
        {
            X11.SurviveErrors();
            X11.IgnoreDuplicateClicks();
        }
        return true;
    }

    public void Run()
    {
        while (!closeRequested)
        {
            PollEvents();
            if (activationRequested)
                Activate();
            AudioOutput.ReconnectIfLost();
            Advance();
        }
        closeRequested = false; // Run may be called again
    }

    /// <summary>Makes <see cref="Run"/> return. Can be called from any thread.</summary>
    public void Close() => closeRequested = true;

    /// <summary>Brings the window to the front. Can be called from any thread.</summary>
    public void RequestActivation() => activationRequested = true;

    public void Minimize() => SDL_MinimizeWindow(Handle);

    public void Dispose()
    {
        SaveBounds();
        surface.Dispose();
    }

    [MemberNotNull(nameof(surface))]
    void Open(bool mayUseGl)
    {
        var (bounds, state) = ChooseBounds();
        surface = WindowSurface.Open("Verdanova", bounds,
            state | (SDL_WindowFlags)(SDL_WINDOW_RESIZABLE | SDL_WINDOW_HIGH_PIXEL_DENSITY), mayUseGl);
        SDL_SetWindowMinimumSize(Handle, 640, 360);
        Icon.Set(Handle);
        UpdateScreenSize();
    }

    void Activate()
    {
        activationRequested = false;
        if ((SDL_GetWindowFlags(Handle) & SDL_WindowFlags.SDL_WINDOW_MINIMIZED) != 0)
            SDL_RestoreWindow(Handle);

        // On Windows, raising a maximized window restores its normal size.
        var wasMaximized = (SDL_GetWindowFlags(Handle) & SDL_WindowFlags.SDL_WINDOW_MAXIMIZED) != 0;
        SDL_RaiseWindow(Handle);
        if (wasMaximized && OperatingSystem.IsWindows())
            SDL_MaximizeWindow(Handle);
    }

    void Advance()
    {
        var now = Stopwatch.GetTimestamp();
        var dueTicks = timestep.Advance((now - lastTimestamp) / (Time.Step * Stopwatch.Frequency));
        lastTimestamp = now;

        var state = SDL_GetWindowFlags(Handle);
        var isVisible = (state & InvisibleStates) == 0;
        if (dueTicks == 0)
        {
            // While the window can't be seen, the next tick isn't urgent. Several ticks are then run in a row, so that the
            // processor can sleep in between.
            if (isVisible)
                SDL_DelayPrecise((ulong)(timestep.TicksUntilNext * Time.Step * 1e9));
            else
                SDL_WaitEventTimeout(null, 100);
            return;
        }

        for (; dueTicks > 1; dueTicks--)
            Loop.Step();

        // While the player works in another window, only every second frame is drawn.
        var hasFocus = (state & SDL_WindowFlags.SDL_WINDOW_INPUT_FOCUS) != 0;
        isFrameDrawn = hasFocus || !isFrameDrawn;
        if (isVisible && isFrameDrawn)
        {
            Loop.Step(paint);
            Show();
        }
        else
        {
            Loop.Step();
        }
    }

    void Paint()
    {
        surface.Paint();
        hasPainted = Scenes.Active != "";
    }

    void Show()
    {
        if (!surface.Show())
        {
            Log.Warning("The graphics device was lost. The window is created again.");
            SaveBounds();
            surface.Dispose();
            Open(mayUseGl: !hasLostGl);
            hasLostGl = true; // the second time, the game continues without OpenGL
        }
        if (!hasPainted) return;

        FirstFrameShown?.Invoke();
        FirstFrameShown = null;
    }

    void UpdateScreenSize()
    {
        int width, height;
        SDL_GetWindowSizeInPixels(Handle, &width, &height);
        surface.Resize();
        pixelDensity = SDL_GetWindowPixelDensity(Handle);
        Screen.Dpi = 96 * SDL_GetWindowDisplayScale(Handle);
        Screen.Resize(width, height);
    }
}
