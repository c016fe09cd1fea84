using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using Verdanova.Engine;
using static SDL.SDL3;

namespace Verdanova.Desktop;

/// <summary>Solves problems with the X display server that SDL doesn't solve.</summary>
static unsafe partial class X11
{
    static (int Button, nuint Time) lastPress, lastRelease;

    /// <summary>
    /// Logs errors of the display server instead of ending the program, which is what the X library does by default. Most of
    /// these errors are about a window that another program has just closed. That is no reason to lose a world.
    /// </summary>
    public static void SurviveErrors() => XSetErrorHandler(&LogServerError);

    /// <summary>
    /// Ignores the second report of a click. Every click is reported twice: by the mouse, and by the pointer that the mouse
    /// moves. Usually, the second report changes nothing. But a window manager that intercepts clicks delays the second report.
    /// After a short click, it would then count as another click, on whatever has appeared there in the meantime.
    /// </summary>
    public static void IgnoreDuplicateClicks() => SDL_SetX11EventHook(&FilterDuplicateClick, 0);

    /// <summary>
    /// Makes a window black until its first frame, instead of showing what was there before. While the window is being resized,
    /// it keeps the last frame until the next one. Other systems do this by themselves.
    /// </summary>
    public static void SetBackground(SDL_Window* window)
    {
        const nuint Background = 1 << 1, Gravity = 1 << 4;
        var properties = SDL_GetWindowProperties(window);
        var display = SDL_GetPointerProperty(properties, SDL_PROP_WINDOW_X11_DISPLAY_POINTER, 0);
        if (display == 0) return;

        var attributes = new WindowAttributes { Gravity = 1 }; // keeps the frame in the upper-left corner
        XChangeWindowAttributes(display, (nuint)SDL_GetNumberProperty(properties, SDL_PROP_WINDOW_X11_WINDOW_NUMBER, 0),
            Background | Gravity, &attributes);
    }

    /// <summary>Returns false for the second report of a click. Both reports have the same time.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static SDLBool FilterDuplicateClick(nint _, nint e)
    {
        const int GenericEvent = 35, ButtonPress = 4, ButtonRelease = 5;
        const int LastButton = 3; // higher numbers are the wheel
        const int DataIndex = 6; // the position of the event's data, in pointers
        var deviceEvent = ((DeviceEvent**)e)[DataIndex];
        if (*(int*)e != GenericEvent || deviceEvent == null) return true;

        var isClick = deviceEvent->Kind is ButtonPress or ButtonRelease && deviceEvent->Button <= LastButton;
        if (!isClick) return true;

        ref var last = ref deviceEvent->Kind == ButtonPress ? ref lastPress : ref lastRelease;
        var current = (deviceEvent->Button, deviceEvent->Time);
        if (current == last) return false;

        last = current;
        return true;
    }

    [LibraryImport("libX11.so.6")]
    private static partial nint XSetErrorHandler(delegate* unmanaged[Cdecl]<nint, byte*, int> handler);

    [LibraryImport("libX11.so.6")]
    private static partial int XChangeWindowAttributes(nint display, nuint window, nuint valueMask, WindowAttributes* attributes);

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static int LogServerError(nint display, byte* error)
    {
        const int Code = 32, Request = 33;
        Log.Warning($"The display server refused request {error[Request]} with error {error[Code]}.");
        return 0;
    }

    /// <summary>The first fields of the X library's XSetWindowAttributes.</summary>
    [StructLayout(LayoutKind.Sequential)]
    struct WindowAttributes
    {
        readonly nuint picture, color, borderPicture, borderColor;
        public int Gravity;
    }

    /// <summary>The first fields of the X library's XIDeviceEvent.</summary>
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
