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
    static string Ground()
    {
        using var host = new HeadlessHost();
        GameScenes.AddAll();
        var times = new[] { "Earth", "Mars", "Callisto", "Kepler" }.Select(world =>
        {
            var start = Stopwatch.GetTimestamp();
            var worked = Environment.CpuUsage.TotalTime;
            var globe = new Node("WorldSphere").Add<WorldSphere>();
            globe.PopulateWithDefaultValues(world);
            var seen = Stopwatch.GetElapsedTime(start);
            for (; !globe.IsFinished; Thread.Sleep(1))
                host.Step();
            worked = Environment.CpuUsage.TotalTime - worked;
            return $"{world} {seen.TotalMilliseconds:0} ms, fine after {Stopwatch.GetElapsedTime(start).TotalMilliseconds:0} ms "
                +
                $"({worked.TotalMilliseconds:0} ms of processor time)";
        }).ToList();
        var begin = Middle(() => (AppDelegate.currentGame = new QVGame("Lethe")).SetupPlanetSpecifics());
        return $"{string.Join(", ", times)}; Lethe begins in {begin:0.0} ms";
    }
}
