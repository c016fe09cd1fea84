using System.Diagnostics;
using Verdanova.Desktop;
using Verdanova.Engine;
using Verdanova.Game;
using Verdanova.Look;

namespace Verdanova.Bench;

static partial class Benchmarks
{
    /// <summary>
    /// Measures frame times on the night side of a world that has been played for months, both while nothing changes and while
    /// the lights of cities and roads are redrawn. Also measures how long it takes until the new lights appear.
    /// </summary>
    static string Night()
    {
        using var screen = new OffscreenRenderer(1280, 720);
        using var host = Situations.Enter("hub-night");
        var surface = WorldSphere.Shown!.surfaceMaterial;
        do Frame();
        while (!Painter.HasFullDetail || !WorldSphere.Shown.IsFinished);
        var quiet = new List<double>();
        for (var i = 0; i < 500; i++)
            quiet.Add(Frame());
        return $"frames take {Spread(quiet)}; {Await("cities", "_CityStaticMap", CityLightsRenderer.Refresh)}; " +
            Await("roads", "_Highways", static () => GlobalCoroutines.Start(WorldSphere.RefreshHighwayLights()));

        string Await(string what, string map, Action refresh)
        {
            const int Count = 20;
            var times = new double[Count];
            var frames = new List<double>();
            for (var i = 0; i < Count; i++)
            {
                var old = surface.GetTexture(map);
                var start = Stopwatch.GetTimestamp();
                refresh();
                while (surface.GetTexture(map) == old)
                    frames.Add(Frame());
                times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
                do frames.Add(Frame());
                while (!Painter.HasFullDetail);
            }
            Array.Sort(times);
            return $"{what} after {times[Count / 2]:0} ms, frames meanwhile {Spread(frames)}";
        }

        static string Spread(List<double> frames)
        {
            frames.Sort();
            return $"{frames[frames.Count / 2]:0.0} ms, 99 % under {frames[frames.Count * 99 / 100]:0.0} ms";
        }

        double Frame()
        {
            var start = Stopwatch.GetTimestamp();
            host.Step();
            screen.Paint();
            return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
    }
}
