namespace Verdanova.Engine;

/// <summary>
/// Releases memory that was only needed temporarily, for example to prepare a screen. Otherwise, the program would keep it for
/// hours, because a quiet game allocates too little to trigger the garbage collector.
/// </summary>
public static class MemoryTrimmer
{
    const long MinAllocatedBytes = 16 << 20;

    static readonly TimeSpan trimDelay = TimeSpan.FromSeconds(4);

    static long allocatedAtLastTrim;
    static int screensOpened;

    /// <summary>
    /// Calls <see cref="Trim"/> a few seconds after a screen has opened, unless another screen opens in the meantime.
    /// </summary>
    public static void TrimSoon()
    {
        var screen = ++screensOpened;
        Task.Delay(trimDelay).ContinueWith(_ =>
        {
            if (screen == screensOpened)
                Trim();
        });
    }

    /// <summary>
    /// Returns unused memory to the system if a lot has been allocated since the last time. Should be called when something large
    /// has just been prepared.
    /// </summary>
    public static void Trim()
    {
        if (GC.GetTotalAllocatedBytes() - allocatedAtLastTrim < MinAllocatedBytes) return;

        // Pictures are only freed by their finalizers, so these have to run before memory can be returned to the system.
        GC.Collect();
        GC.WaitForPendingFinalizers();
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        NativeHeap.Trim();
        allocatedAtLastTrim = GC.GetTotalAllocatedBytes();
    }
}
