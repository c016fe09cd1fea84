using System.Diagnostics;
using Verdanova.Desktop;
using Verdanova.Engine;
using Verdanova.Game;
using Verdanova.Look;

namespace Verdanova.Bench;

/// <summary>Contains all benchmarks. Each one measures one thing and returns the result as a line of text.</summary>
static partial class Benchmarks
{
    public static readonly Dictionary<string, Func<string>> All = new()
    {
        ["memory"] = Memory, // first, because other benchmarks leave things in memory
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
            Scenes.FindComponent<WaitTimePullLogin>()!.pastTime %= 2400; // keeps the animation from ending
            host.Step();
        }),
        ["film"] = () => Frames("film-sea", static host =>
        {
            if (Scenes.FindComponent<RewardVideo>() == null)
                RewardVideo.Play("A sea without a shore");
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

    /// <summary>
    /// Measures how long a frame takes, from the tick of the game to the finished picture, and how much memory it allocates.
    /// </summary>
    static string Frames(string situation, Action<HeadlessHost>? hands = null)
    {
        const int Count = 1000;
        using var screen = new OffscreenRenderer(1280, 720);
        using var host = Situations.Enter(situation);
        var times = new double[Count];
        var allocated = 0L;
        var worked = TimeSpan.Zero;
        for (var i = -Count; i < Count; i++) // the first half is only a warm-up
        {
            if (i == 0)
            {
                allocated = GC.GetTotalAllocatedBytes(precise: true);
                worked = Environment.CpuUsage.TotalTime;
            }
            var start = Stopwatch.GetTimestamp();
            if (hands == null)
                host.Step();
            else
                hands(host);
            screen.Paint();
            times[Math.Max(i, 0)] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        allocated = GC.GetTotalAllocatedBytes(precise: true) - allocated;
        worked = Environment.CpuUsage.TotalTime - worked; // of all threads; a busy machine hardly affects it
        Array.Sort(times);
        return $"{times.Average():0.00} ms a frame, 99 % under {times[Count * 99 / 100]:0.00} ms, " +
            $"{worked.TotalMilliseconds / Count:0.0} ms of processor time, {allocated / Count} bytes allocated";
    }

    /// <summary>
    /// Measures how long the first text takes in each language, including the time to load the texts of that language.
    /// </summary>
    static string Texts() => string.Join(", ", QVLocalization.SupportedLanguages.Select(language =>
    {
        var start = Stopwatch.GetTimestamp();
        QVLocalization.stringForKeyAndLanguage("Cancel", language);
        return $"{language} {Stopwatch.GetElapsedTime(start).TotalMilliseconds:0.0} ms";
    }));
}
