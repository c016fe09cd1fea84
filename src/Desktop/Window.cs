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
    const SDL_WindowFlags Unseen = (SDL_WindowFlags)(SDL_WINDOW_HIDDEN | SDL_WINDOW_MINIMIZED | SDL_WINDOW_OCCLUDED);

    readonly Action paint;
    WindowSurface surface;
    FixedTimestep pace;
    long lastTimestamp = Stopwatch.GetTimestamp();
    float density = 1;
    volatile bool ended, called;
    bool hasPainted, isInTurn, lostGl;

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
        while (!ended)
        {
            PollEvents();
            if (called)
                Activate();
            AudioOutput.ReconnectIfLost();
            Advance();
        }
        ended = false; // Run may be called again
    }

    /// <summary>Makes <see cref="Run"/> return. Can be called from any thread.</summary>
    public void Close() => ended = true;

    /// <summary>Brings the window to the front. Can be called from any thread.</summary>
    public void RequestActivation() => called = true;

    public void Minimize() => SDL_MinimizeWindow(Handle);

    public void Dispose()
    {
        KeepPlace();
        surface.Dispose();
    }

    [MemberNotNull(nameof(surface))]
    void Open(bool mayUseGl)
    {
        var (bounds, state) = FindPlace();
        surface = WindowSurface.Open("Verdanova", bounds,
            state | (SDL_WindowFlags)(SDL_WINDOW_RESIZABLE | SDL_WINDOW_HIGH_PIXEL_DENSITY), mayUseGl);
        SDL_SetWindowMinimumSize(Handle, 640, 360);
        Icon.Set(Handle);
        Fit();
    }

    void Activate()
    {
        called = false;
        if ((SDL_GetWindowFlags(Handle) & SDL_WindowFlags.SDL_WINDOW_MINIMIZED) != 0)
            SDL_RestoreWindow(Handle);
        SDL_RaiseWindow(Handle);
    }

    void Advance()
    {
        var now = Stopwatch.GetTimestamp();
        var due = pace.Advance((now - lastTimestamp) / (Time.Step * Stopwatch.Frequency));
        lastTimestamp = now;
        var state = SDL_GetWindowFlags(Handle);
        var isSeen = (state & Unseen) == 0;
        if (due == 0)
        {
            // While the window can't be seen, the next tick isn't urgent. Several ticks are then run in a row, so that the
            // processor can sleep in between.
            if (isSeen)
                SDL_DelayPrecise((ulong)(pace.Left * Time.Step * 1e9));
            else
                SDL_WaitEventTimeout(null, 100);
            return;
        }
        for (; due > 1; due--)
            Loop.Step();
        // While the player works in another window, only every second frame is drawn.
        isInTurn = !isInTurn || (state & SDL_WindowFlags.SDL_WINDOW_INPUT_FOCUS) != 0;
        var isPainted = isSeen && isInTurn;
        Loop.Step(isPainted ? paint : null);
        if (isPainted)
            Show();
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
            KeepPlace();
            surface.Dispose();
            Open(mayUseGl: !lostGl);
            lostGl = true; // the second time, the game continues without OpenGL
        }
        if (!hasPainted) return;
        FirstFrameShown?.Invoke();
        FirstFrameShown = null;
    }

    void Fit()
    {
        int width, height;
        SDL_GetWindowSizeInPixels(Handle, &width, &height);
        surface.Resize();
        density = SDL_GetWindowPixelDensity(Handle);
        Screen.Dpi = 96 * SDL_GetWindowDisplayScale(Handle);
        Screen.Resize(width, height);
    }
}
