using System.Diagnostics;
using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Bench;

static partial class Benchmarks
{
    /// <summary>
    /// Measures how long it takes until the globes of four worlds appear and until they have their detailed
    /// textures. The first one also creates the textures that all globes share. In addition, measures how
    /// long it takes to set up a new game on Lethe.
    /// </summary>
    static string MeasureGlobes()
    {
        using var host = new HeadlessHost();
        GameScenes.AddAll();
        var times = new[] { "Earth", "Mars", "Callisto", "Kepler" }.Select(world =>
        {
            var start = Stopwatch.GetTimestamp();
            var processorTime = Environment.CpuUsage.TotalTime;
            var globe = new Node("WorldSphere").Add<WorldSphere>();
            globe.PopulateWithDefaultValues(world);
            var timeUntilVisible = Stopwatch.GetElapsedTime(start);
            for (; !globe.IsFinished; Thread.Sleep(1))
                host.Step();
            processorTime = Environment.CpuUsage.TotalTime - processorTime;
            var timeUntilFinished = Stopwatch.GetElapsedTime(start);
            return $"{world} {timeUntilVisible.TotalMilliseconds:0} ms, fine after {timeUntilFinished.TotalMilliseconds:0} ms " +
                $"({processorTime.TotalMilliseconds:0} ms of processor time)";
        }).ToList();
        var setupTime = MeasureMedian(() => (AppDelegate.currentGame = new QVGame("Lethe")).SetupPlanetSpecifics());
        return $"{string.Join(", ", times)}; Lethe begins in {setupTime:0.0} ms";
    }
}
