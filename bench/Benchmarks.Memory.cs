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
    static string Memory()
    {
        using var screen = new OffscreenRenderer(1280, 720);
        using var host = Situations.Enter("hub-late");
        Scenes.Loaded += static _ => MemoryTrimmer.TrimSoon(); // the real program does the same
        Play(500);
        var alone = Environment.WorkingSet;
        var screens = AllScreens.Prepare();
        for (var i = 0; i < 3; i++)
        {
            foreach (var name in screens)
            {
                host.Open(name);
                Play(20);
            }
        }
        host.Open(nameof(GameViewController));
        Play(500);
        return $"{alone >> 20} MB in the hub, {Environment.WorkingSet >> 20} MB after all screens";

        // Draws frames with pauses in between, because unused memory is only freed after a few seconds of real time.
        void Play(int pictures)
        {
            for (; pictures > 0; pictures--)
            {
                host.Step(0.1);
                screen.Paint();
                Thread.Sleep(10);
            }
        }
    }
}
