using System.Diagnostics;
using Verdanova.Look;

namespace Verdanova.Bench;

static partial class Benchmarks
{
    /// <summary>
    /// Measures how long the player waits from the command to the first frame in a window, and how much memory the program uses a
    /// few seconds later. Other programs on the machine affect the elapsed time but hardly the processor time.
    /// </summary>
    static string MeasureStart()
    {
        const int Count = 9;
        if (!OperatingSystem.IsLinux()) return "measured on Linux only, where there are virtual screens";

        var times = new double[Count];
        var processorTimes = new double[Count];
        var mainThreadTimes = new double[Count];
        var memory = 0L;
        using var screen = new VirtualScreen(1280, 720);

        for (var i = -1; i < Count; i++) // the first start isn't counted, because it may have to build the program
        {
            var start = Stopwatch.GetTimestamp();
            var program = screen.Start(new("./play") { RedirectStandardOutput = true });
            while (program.StandardOutput.ReadLine() is var line && line?.Contains("Open after") != true)
            {
                if (line == null) return "the program ended before its first picture";
            }
            var time = Stopwatch.GetElapsedTime(start).TotalSeconds;
            program.Refresh();
            if (i >= 0)
            {
                times[i] = time;
                processorTimes[i] = program.TotalProcessorTime.TotalSeconds;
                mainThreadTimes[i] = program.Threads.Cast<ProcessThread>().First(thread => thread.Id == program.Id)
                    .TotalProcessorTime.TotalSeconds;
            }

            if (i == Count - 1)
            {
                Thread.Sleep(3000);
                program.Refresh();
                memory = program.WorkingSet64;
            }
            program.Kill();
            program.WaitForExit();
        }

        foreach (var values in (double[][])[times, processorTimes, mainThreadTimes])
            Array.Sort(values);
        return $"first picture after {times[Count / 2]:0.00} s, at best {times[0]:0.00} s; " +
            $"{processorTimes[Count / 2]:0.00} s of processor time, " +
            $"{mainThreadTimes[Count / 2]:0.00} s of it on the main thread; {memory >> 20} MB of memory";
    }
}
