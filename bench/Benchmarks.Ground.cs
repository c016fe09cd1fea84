using System.Diagnostics;
using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Bench;

static partial class Benchmarks
{
    /// <summary>The height maps of some worlds, the first one with all that is only needed once, and a world that has its map.</summary>
    static string Ground()
    {
        using var host = new HeadlessHost();
        var times = new[] { "Earth", "Earth", "Mars", "Callisto", "Lethe" }.Select(world =>
        {
            var (start, worked) = (Stopwatch.GetTimestamp(), Environment.CpuUsage.TotalTime);
            Relief.Map(world);
            worked = Environment.CpuUsage.TotalTime - worked;
            return $"{world} {Stopwatch.GetElapsedTime(start).TotalMilliseconds:0} ms ({worked.TotalMilliseconds:0} ms of processor time)";
        }).ToList();
        var begin = Middle(() => (AppDelegate.currentGame = new QVGame("Lethe")).SetupPlanetSpecifics());
        return $"{string.Join(", ", times)}; Lethe begins in {begin:0.0} ms";
    }
}
