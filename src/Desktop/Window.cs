using System.Diagnostics;
using System.Diagnostics.CodeAnalysis;
using System.Runtime.InteropServices;
using SDL;
using Verdanova.Engine;
using static SDL.SDL3;

namespace Verdanova.Desktop;

/// <summary>The game's window: shows the picture, keeps the pace, takes what the player's hands do.</summary>
sealed unsafe partial class Window : IDisposable
{
    const SDL_WindowFlags Unseen = (SDL_WindowFlags)(SDL_WINDOW_HIDDEN | SDL_WINDOW_MINIMIZED | SDL_WINDOW_OCCLUDED);

    readonly Action paint;
    TapArea surface;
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

    /// <summary>After the first picture of the game, for what can wait until then.</summary>
    public event Action? FirstFrameShown;

    SDL_Window* Handle => surface.Window;

    /// <summary>False, and says so, when there is nothing to open a window on.</summary>
    public static bool FindDisplay()
    {
        // A press is a touch or a click, never both.
        SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0"u8);
        SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0"u8);
        SDL_SetHint(SDL_HINT_PEN_TOUCH_EVENTS, "0"u8);
        SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1"u8); // a world may be left alone for hours
        SDL_SetHint(SDL_HINT_FORCE_RAISEWINDOW, "1"u8); // it only rises when the player has started the program again
        SDL_SetAppMetadata("Verdanova", Device.Version, "verdanova");
        if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO))
        {
            Log.Error($"Verdanova needs a display, and there is none: {SDL_GetError()}");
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
            if (called) Activate();
            AudioOutput.ReconnectIfLost();
            Advance();
        }
        ended = false; // it may go on
    }

    /// <summary>Ends <see cref="Run"/>; from any thread.</summary>
    public void Close() => ended = true;

    /// <summary>Brings the window to the front; from any thread.</summary>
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
        var (place, state) = FindPlace();
        surface = TapArea.Open("Verdanova", place, state | (SDL_WindowFlags)(SDL_WINDOW_RESIZABLE | SDL_WINDOW_HIGH_PIXEL_DENSITY), mayUseGl);
        SDL_SetWindowMinimumSize(Handle, 640, 360);
        Icon.Set(Handle);
        Fit();
    }

    void Activate()
    {
        called = false;
        if ((SDL_GetWindowFlags(Handle) & SDL_WindowFlags.SDL_WINDOW_MINIMIZED) != 0) SDL_RestoreWindow(Handle);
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
            // Nobody waits for an unseen window's next step: it takes several at once, and the processor can sleep.
            if (isSeen) SDL_DelayPrecise((ulong)(pace.Left * Time.Step * 1e9));
            else SDL_WaitEventTimeout(null, 100);
            return;
        }
        for (; due > 1; due--) Loop.Step();
        // A world that goes on beside the player's other work gets every second picture.
        isInTurn = !isInTurn || (state & SDL_WindowFlags.SDL_WINDOW_INPUT_FOCUS) != 0;
        var isPainted = isSeen && isInTurn;
        Loop.Step(isPainted ? paint : null);
        if (isPainted) Show();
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
            Log.Warning("The graphics device was lost: the window opens anew.");
            KeepPlace();
            surface.Dispose();
            Open(mayUseGl: !lostGl);
            lostGl = true; // if that happens again, the game goes on without it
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
