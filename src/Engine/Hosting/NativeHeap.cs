using System.Runtime.InteropServices;

namespace Verdanova.Engine;

/// <summary>
/// Keeps the C library from giving memory back to the system after every draw call. A software OpenGL asks for it again at
/// once, and the page faults in between cost it ten times as long as the drawing.
/// </summary>
static partial class NativeHeap
{
    const int TrimThreshold = -1;

    [LibraryImport("libc.so.6")]
    private static partial int mallopt(int parameter, int value);

    public static void Keep(int megabytes)
    {
        if (!OperatingSystem.IsLinux()) return;
        try
        {
            mallopt(TrimThreshold, megabytes << 20);
        }
        catch (Exception error) when (error is DllNotFoundException or EntryPointNotFoundException)
        {
            // Another C library, with habits of its own.
        }
    }
}
