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
    static string MeasureNight()
    {
        using var screen = new OffscreenRenderer(1280, 720);
        using var host = Situations.Enter("hub-night");
        var surface = WorldSphere.Shown!.surfaceMaterial;
        do MeasureFrame();
        while (!Painter.HasFullDetail || !WorldSphere.Shown.IsFinished);

        var usualFrames = new List<double>();
        for (var i = 0; i < 500; i++)
            usualFrames.Add(MeasureFrame());

        var cities = MeasureRefresh("cities", "_CityStaticMap", CityLightsRenderer.Refresh);
        var roads = MeasureRefresh("roads", "_Highways", static () => GlobalCoroutines.Start(WorldSphere.RefreshHighwayLights()));
        return $"frames take {Describe(usualFrames)}; {cities}; {roads}";

        string MeasureRefresh(string name, string map, Action refresh)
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
                    frames.Add(MeasureFrame());
                times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
                do frames.Add(MeasureFrame());
                while (!Painter.HasFullDetail);
            }
            Array.Sort(times);
            return $"{name} after {times[Count / 2]:0} ms, frames meanwhile {Describe(frames)}";
        }

        static string Describe(List<double> frames)
        {
            frames.Sort();
            return $"{frames[frames.Count / 2]:0.0} ms, 99 % under {frames[frames.Count * 99 / 100]:0.0} ms";
        }

        double MeasureFrame()
        {
            var start = Stopwatch.GetTimestamp();
            host.Step();
            screen.Paint();
            return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
    }
}
