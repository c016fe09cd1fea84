using System.Diagnostics;
using Verdanova.Desktop;
using Verdanova.Engine;
using Verdanova.Game;
using Verdanova.Look;

namespace Verdanova.Bench;

/// <summary>All that is measured. Each measures one thing and says what it found in a line.</summary>
static partial class Benchmarks
{
    public static readonly Dictionary<string, Func<string>> All = new()
    {
        ["memory"] = Memory, // the first: it would have what others leave
        ["gallery"] = () => Frames("gallery"),
        ["scrolling"] = () => Frames("lists", static host => host.TurnWheel(-0.2f)),
        ["hub"] = () => Frames("hub-late"),
        ["city"] = () => Frames("city"),
        ["places"] = () => Frames("place-city"),
        ["mines"] = () => Frames("place-mine"),
        ["returning"] = Returning,
        ["start"] = Start,
        ["saving"] = Saving,
        ["texts"] = Texts,
        ["planet"] = () => Frames("planet-alive"),
        ["opening"] = () => Frames("opening-begin", static host =>
        {
            Scenes.FindComponent<WaitTimePullLogin>()!.pastTime %= 2400; // again and again
            host.Step();
        }),
        ["film"] = () => Frames("film-sea", static host =>
        {
            if (Scenes.FindComponent<RewardVideo>() == null) RewardVideo.Play("A sea without a shore");
            host.Step();
        }),
        ["living"] = Living,
        ["species"] = Species,
        ["species table"] = () => Frames("species"),
        ["ground"] = Ground,
        ["night"] = Night,
        ["forests"] = () => Frames("visualization-forests"),
        ["flood"] = () => Frames("flood"),
        ["snow"] = () => Frames("snow"),
    };

    /// <summary>The time and the garbage of one frame, from the step of the game to the finished picture.</summary>
    static string Frames(string situation, Action<HeadlessHost>? hands = null)
    {
        const int Count = 1000;
        using var screen = new OffscreenRenderer(1280, 720);
        using var host = Situations.Enter(situation);
        var times = new double[Count];
        var (allocated, worked) = (0L, TimeSpan.Zero);
        for (var i = -Count; i < Count; i++) // the first half only warms up
        {
            if (i == 0) (allocated, worked) = (GC.GetTotalAllocatedBytes(precise: true), Environment.CpuUsage.TotalTime);
            var start = Stopwatch.GetTimestamp();
            if (hands == null) host.Step();
            else hands(host);
            screen.Paint();
            times[Math.Max(i, 0)] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        allocated = GC.GetTotalAllocatedBytes(precise: true) - allocated;
        worked = Environment.CpuUsage.TotalTime - worked; // of all processors; a busy machine hardly changes it
        Array.Sort(times);
        return $"{times.Average():0.00} ms a frame, 99 % under {times[Count * 99 / 100]:0.00} ms, " +
            $"{worked.TotalMilliseconds / Count:0.0} ms of processor time, {allocated / Count} bytes allocated";
    }

    /// <summary>The first text in each language, for which its table is read.</summary>
    static string Texts() => string.Join(", ", QVLocalization.SupportedLanguages.Select(language =>
    {
        var start = Stopwatch.GetTimestamp();
        QVLocalization.stringForKeyAndLanguage("Cancel", language);
        return $"{language} {Stopwatch.GetElapsedTime(start).TotalMilliseconds:0.0} ms";
    }));
}
