using System.Diagnostics;

namespace Verdanova.Bench;

static class Measure
{
    /// <summary>Prints what a call takes once everything is warm: the middle one of many.</summary>
    public static void Time(string what, Action action, int times = 200)
    {
        for (var i = 0; i < times; i++) action();
        var runs = new double[times];
        var allocated = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < times; i++)
        {
            var start = Stopwatch.GetTimestamp();
            action();
            runs[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        allocated = (GC.GetAllocatedBytesForCurrentThread() - allocated) / times;
        Array.Sort(runs);
        Console.WriteLine($"{what,-40} {runs[times / 2],8:F2} ms {allocated / 1024,8:N0} KB");
    }
}
