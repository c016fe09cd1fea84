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
        ["memory"] = MeasureMemory, // first, because other benchmarks leave things in memory
        ["gallery"] = () => MeasureFrames("gallery"),
        ["scrolling"] = () => MeasureFrames("lists", static host => host.TurnWheel(-0.2f)),
        ["hub"] = () => MeasureFrames("hub-late"),
        ["city"] = () => MeasureFrames("city"),
        ["places"] = () => MeasureFrames("place-city"),
        ["mines"] = () => MeasureFrames("place-mine"),
        ["returning"] = MeasureHub,
        ["start"] = MeasureStart,
        ["saving"] = MeasureSaving,
        ["texts"] = MeasureTexts,
        ["planet"] = () => MeasureFrames("planet-alive"),
        ["opening"] = () => MeasureFrames("opening-begin", static host =>
        {
            Scenes.FindComponent<WaitTimePullLogin>()!.pastTime %= 2400; // keeps the animation from ending
            host.Step();
        }),
        ["film"] = () => MeasureFrames("film-sea", static host =>
        {
            if (Scenes.FindComponent<RewardVideo>() == null)
                RewardVideo.Play("A sea without a shore");
            host.Step();
        }),
        ["living"] = MeasureSteps,
        ["species"] = MeasureSpecies,
        ["species table"] = () => MeasureFrames("species"),
        ["ground"] = MeasureGlobes,
        ["night"] = MeasureNight,
        ["forests"] = () => MeasureFrames("visualization-forests"),
        ["flood"] = () => MeasureFrames("flood"),
        ["snow"] = () => MeasureFrames("snow"),
    };

    /// <summary>
    /// Measures how long a frame takes, from the tick of the game to the finished picture, and how much memory it allocates.
    /// </summary>
    static string MeasureFrames(string situation, Action<HeadlessHost>? step = null)
    {
        const int Count = 1000;
        using var screen = new OffscreenRenderer(1280, 720);
        using var host = Situations.Enter(situation);
        var times = new double[Count];
        var allocated = 0L;
        var processorTime = TimeSpan.Zero;

        for (var i = -Count; i < Count; i++) // the first half is only a warm-up
        {
            if (i == 0)
            {
                allocated = GC.GetTotalAllocatedBytes(precise: true);
                processorTime = Environment.CpuUsage.TotalTime;
            }

            var start = Stopwatch.GetTimestamp();
            if (step == null)
                host.Step();
            else
                step(host);
            screen.Paint();
            times[Math.Max(i, 0)] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }

        allocated = GC.GetTotalAllocatedBytes(precise: true) - allocated;
        processorTime = Environment.CpuUsage.TotalTime - processorTime; // of all threads; a busy machine hardly affects it
        Array.Sort(times);
        return $"{times.Average():0.00} ms a frame, 99 % under {times[Count * 99 / 100]:0.00} ms, " +
            $"{processorTime.TotalMilliseconds / Count:0.0} ms of processor time, {allocated / Count} bytes allocated";
    }

    /// <summary>
    /// Measures how long the first text takes in each language, including the time to load the texts of that language.
    /// </summary>
    static string MeasureTexts() => string.Join(", ", QVLocalization.SupportedLanguages.Select(language =>
    {
        var start = Stopwatch.GetTimestamp();
        QVLocalization.stringForKeyAndLanguage("Cancel", language);
        return $"{language} {Stopwatch.GetElapsedTime(start).TotalMilliseconds:0.0} ms";
    }));
}
