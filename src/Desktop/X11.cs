using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using Verdanova.Engine;
using static SDL.SDL3;

namespace Verdanova.Desktop;

/// <summary>What the X display server has to be told besides.</summary>
static unsafe partial class X11
{
    static (int Button, nuint Time) lastPress, lastRelease;

    /// <summary>
    /// By itself, the X library ends the whole program when the display server refuses any request. Most often that was about a
    /// window which another program has just closed: nothing to lose a world for.
    /// </summary>
    public static void SurviveErrors() => XSetErrorHandler(&Report);

    /// <summary>
    /// A click is told twice, by the mouse and by the pointer that it moves. Most often the second telling changes nothing. But a
    /// window manager that looks at clicks first delays it, and after a short click it would be another one, on what has come there.
    /// </summary>
    public static void IgnoreDuplicateClicks() => SDL_SetX11EventHook(&IsNewClick, 0);

    /// <summary>
    /// A window is black until its first picture, and doesn't show what was there before it; while it gets another size, it keeps the
    /// last picture until the next one. Other systems do that by themselves.
    /// </summary>
    public static void SetBackground(SDL_Window* window)
    {
        const nuint Background = 1 << 1, Gravity = 1 << 4;
        var properties = SDL_GetWindowProperties(window);
        var display = SDL_GetPointerProperty(properties, SDL_PROP_WINDOW_X11_DISPLAY_POINTER, 0);
        if (display == 0) return;
        var ground = new WindowAttributes { Gravity = 1 }; // the picture stays in the upper left corner
        XChangeWindowAttributes(display, (nuint)SDL_GetNumberProperty(properties, SDL_PROP_WINDOW_X11_WINDOW_NUMBER, 0), Background | Gravity, &ground);
    }

    /// <summary>Both tellings have the server's time of the click.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static SDLBool IsNewClick(nint _, nint e)
    {
        const int GenericEvent = 35, ButtonPress = 4, ButtonRelease = 5, LastButton = 3; // the others are the wheel's
        var about = ((DeviceEvent**)e)[6]; // of a generic event, what it is about
        if (*(int*)e != GenericEvent || about == null || about->Kind is not (ButtonPress or ButtonRelease) || about->Button > LastButton) return true;
        ref var last = ref about->Kind == ButtonPress ? ref lastPress : ref lastRelease;
        var now = (about->Button, about->Time);
        if (last == now) return false;
        last = now;
        return true;
    }

    [LibraryImport("libX11.so.6")]
    private static partial nint XSetErrorHandler(delegate* unmanaged[Cdecl]<nint, byte*, int> handler);

    [LibraryImport("libX11.so.6")]
    private static partial int XChangeWindowAttributes(nint display, nuint window, nuint which, WindowAttributes* ground);

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static int Report(nint display, byte* error)
    {
        const int Code = 32, Request = 33;
        Log.Warning($"The display server refused request {error[Request]} with error {error[Code]}.");
        return 0;
    }

    /// <summary>The beginning of the library's XSetWindowAttributes.</summary>
    [StructLayout(LayoutKind.Sequential)]
    struct WindowAttributes
    {
        readonly nuint picture, color, borderPicture, borderColor;
        public int Gravity;
    }

    /// <summary>The beginning of the library's XIDeviceEvent.</summary>
    [StructLayout(LayoutKind.Sequential)]
    readonly struct DeviceEvent
    {
        readonly int type;
        readonly nuint serial;
        readonly int isSent;
        readonly nint display;
        readonly int extension;
        public readonly int Kind;
        public readonly nuint Time;
        readonly int device, source;
        public readonly int Button;
    }
}
