using Verdanova.Desktop;
using Verdanova.Engine;
using Verdanova.Game;
using Verdanova.Look;

namespace Verdanova.Bench;

static partial class Benchmarks
{
    /// <summary>
    /// Measures how much memory the program uses in the hub of a world that has been played for months, both before and after
    /// all screens have been opened three times.
    /// </summary>
    static string MeasureMemory()
    {
        using var screen = new OffscreenRenderer(1280, 720);
        using var host = Situations.Enter("hub-late");
        Scenes.Loaded += static _ => MemoryTrimmer.TrimSoon(); // the real program does the same
        DrawFrames(500);
        var memoryInHub = Environment.WorkingSet;

        var screens = AllScreens.Prepare();
        for (var i = 0; i < 3; i++)
        {
            foreach (var name in screens)
            {
                host.Open(name);
                DrawFrames(20);
            }
        }
        host.Open(nameof(GameViewController));
        DrawFrames(500);
        return $"{memoryInHub >> 20} MB in the hub, {Environment.WorkingSet >> 20} MB after all screens";

        // Draws frames with pauses in between, because unused memory is only freed after a few seconds of real time.
        void DrawFrames(int count)
        {
            for (; count > 0; count--)
            {
                host.Step(0.1);
                screen.Paint();
                Thread.Sleep(10);
            }
        }
    }
}
