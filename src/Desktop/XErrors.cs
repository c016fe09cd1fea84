using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Verdanova.Engine;

namespace Verdanova.Desktop;

/// <summary>
/// By itself, the X library ends the whole program when the display server refuses any request. Most often that was about a
/// window which another program has just closed: nothing to lose a world for.
/// </summary>
static unsafe partial class XErrors
{
    public static void Survive() => XSetErrorHandler(&Report);

    [LibraryImport("libX11.so.6")]
    private static partial nint XSetErrorHandler(delegate* unmanaged[Cdecl]<nint, byte*, int> handler);

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static int Report(nint display, byte* error)
    {
        const int Code = 32, Request = 33;
        Log.Warning($"The display server refused request {error[Request]} with error {error[Code]}.");
        return 0;
    }
}
