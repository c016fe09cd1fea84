namespace Verdanova.Engine;

/// <summary>
/// Releases memory that was only needed temporarily, for example to prepare a screen. Otherwise, the program would keep it for
/// hours, because a quiet game allocates too little to trigger the garbage collector.
/// </summary>
public static class MemoryTrimmer
{
    const long Much = 16 << 20;

    static readonly TimeSpan quiet = TimeSpan.FromSeconds(4);

    static long allocated;
    static int screens;

    /// <summary>
    /// Calls <see cref="Trim"/> a few seconds after a screen has opened, unless another screen opens in the meantime.
    /// </summary>
    public static void TrimSoon()
    {
        var screen = ++screens;
        Task.Delay(quiet).ContinueWith(_ =>
        {
            if (screen == screens)
                Trim();
        });
    }

    /// <summary>
    /// Returns unused memory to the system if a lot has been allocated since the last time. Should be called when something large
    /// has just been prepared.
    /// </summary>
    public static void Trim()
    {
        if (GC.GetTotalAllocatedBytes() - allocated < Much) return;
        // Pictures are only freed by their finalizers, so these have to run before memory can be returned to the system.
        GC.Collect();
        GC.WaitForPendingFinalizers();
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        NativeHeap.Trim();
        allocated = GC.GetTotalAllocatedBytes();
    }
}
