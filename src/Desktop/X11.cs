using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using Verdanova.Engine;
using static SDL.SDL3;

namespace Verdanova.Desktop;

/// <summary>What the X display server has to be told besides.</summary>
static unsafe partial class X11
{
    /// <summary>
    /// By itself, the X library ends the whole program when the display server refuses any request. Most often that was about a
    /// window which another program has just closed: nothing to lose a world for.
    /// </summary>
    public static void SurviveErrors() => XSetErrorHandler(&Report);

    /// <summary>A window is black until its first picture, and doesn't show what was there before it. Other systems do that by themselves.</summary>
    public static void Blacken(SDL_Window* window)
    {
        var properties = SDL_GetWindowProperties(window);
        var display = SDL_GetPointerProperty(properties, SDL_PROP_WINDOW_X11_DISPLAY_POINTER, 0);
        if (display != 0) XSetWindowBackground(display, (nuint)SDL_GetNumberProperty(properties, SDL_PROP_WINDOW_X11_WINDOW_NUMBER, 0), 0);
    }

    [LibraryImport("libX11.so.6")]
    private static partial nint XSetErrorHandler(delegate* unmanaged[Cdecl]<nint, byte*, int> handler);

    [LibraryImport("libX11.so.6")]
    private static partial int XSetWindowBackground(nint display, nuint window, nuint pixel);

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static int Report(nint display, byte* error)
    {
        const int Code = 32, Request = 33;
        Log.Warning($"The display server refused request {error[Request]} with error {error[Code]}.");
        return 0;
    }
}
