using System.Runtime.InteropServices;

namespace Verdanova.Engine;

/// <summary>How the C library deals with memory, from which a software OpenGL takes all textures.</summary>
static partial class NativeHeap
{
    const int TrimThreshold = -1, MapThreshold = -3;

    [LibraryImport("libc.so.6")]
    private static partial int mallopt(int parameter, int value);

    [LibraryImport("libc.so.6")]
    private static partial int malloc_trim(nint kept);

    /// <summary>
    /// Keeps so much from going back to the system after every draw call: it would be asked for again at once, and the page faults in
    /// between cost ten times as long as the drawing. But what is as large as a texture goes back as soon as it is freed.
    /// </summary>
    public static void Keep(int megabytes) => Call(() =>
    {
        mallopt(TrimThreshold, megabytes << 20);
        mallopt(MapThreshold, 1 << 20);
    });

    /// <summary>What lies free between other things goes back to the system.</summary>
    public static void Trim() => Call(static () => malloc_trim(0));

    static void Call(Action work)
    {
        if (!OperatingSystem.IsLinux()) return;
        try
        {
            work();
        }
        catch (Exception error) when (error is DllNotFoundException or EntryPointNotFoundException)
        {
            // Another C library, with habits of its own.
        }
    }
}
