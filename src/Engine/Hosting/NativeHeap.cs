using System.Runtime.InteropServices;

namespace Verdanova.Engine;

/// <summary>Manages the heap of the C library, which holds all textures if OpenGL runs in software.</summary>
static partial class NativeHeap
{
    const int TrimThreshold = -1, MapThreshold = -3;

    [LibraryImport("libc.so.6")]
    private static partial int mallopt(int parameter, int value);

    [LibraryImport("libc.so.6")]
    private static partial int malloc_trim(nint kept);

    /// <summary>
    /// Keeps freed memory in the process for reuse, up to a number of megabytes. Otherwise, the memory would be returned to the
    /// system after every draw call and requested again for the next one. The resulting page faults take ten times as long as the
    /// drawing. Blocks that are as large as a texture are still returned as soon as they are freed.
    /// </summary>
    public static void KeepFreedMemory(int megabytes) => CallIfSupported(() =>
    {
        mallopt(TrimThreshold, megabytes << 20);
        mallopt(MapThreshold, 1 << 20);
    });

    /// <summary>Returns all free memory to the system, even if it lies between blocks that are still in use.</summary>
    public static void Trim() => CallIfSupported(static () => malloc_trim(0));

    static void CallIfSupported(Action work)
    {
        if (!OperatingSystem.IsLinux()) return;

        try
        {
            work();
        }
        catch (Exception error) when (error is DllNotFoundException or EntryPointNotFoundException)
        {
            // The system uses another C library, which manages memory in its own way.
        }
    }
}
