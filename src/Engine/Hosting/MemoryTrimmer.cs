namespace Verdanova.Engine;

/// <summary>Memory that was only needed to get something ready. A quiet game allocates so little that it would be kept for hours.</summary>
public static class MemoryTrimmer
{
    const long Much = 16 << 20;

    static readonly TimeSpan quiet = TimeSpan.FromSeconds(4);

    static long allocated;
    static int screens;

    /// <summary>Another screen has opened. What the last ones leave goes back once this one has been open for some seconds.</summary>
    public static void TrimSoon()
    {
        var screen = ++screens;
        Task.Delay(quiet).ContinueWith(_ =>
        {
            if (screen == screens) Trim();
        });
    }

    /// <summary>For a moment when something large is ready: if much was allocated for it, what is left of that goes back to the system.</summary>
    public static void Trim()
    {
        if (GC.GetTotalAllocatedBytes() - allocated < Much) return;
        // Pictures are only free once Skia has let go of them.
        GC.Collect();
        GC.WaitForPendingFinalizers();
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        NativeHeap.Trim();
        allocated = GC.GetTotalAllocatedBytes();
    }
}
