namespace Verdanova.Engine;

/// <summary>Memory that was only needed to get something ready. A quiet game allocates so little that it would be kept for hours.</summary>
public static class Leftovers
{
    const long Much = 32 << 20;

    static long allocated;

    /// <summary>For a moment when something large is ready: if much was allocated for it, what is left of that goes back to the system.</summary>
    public static void GiveBack()
    {
        if (GC.GetTotalAllocatedBytes() - allocated < Much) return;
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        allocated = GC.GetTotalAllocatedBytes();
    }
}
