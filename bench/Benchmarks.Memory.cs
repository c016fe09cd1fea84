using Verdanova.Desktop;
using Verdanova.Engine;
using Verdanova.Game;
using Verdanova.Look;

namespace Verdanova.Bench;

static partial class Benchmarks
{
    /// <summary>What the hub of a late world takes, and what it takes once all screens have been open three times.</summary>
    static string Memory()
    {
        using var screen = new OffscreenRenderer(1280, 720);
        using var host = Situations.Enter("hub-late");
        Scenes.Loaded += static _ => MemoryTrimmer.TrimSoon(); // as the program does
        Play(500);
        var alone = Environment.WorkingSet;
        var screens = AllScreens.Prepare();
        for (var i = 0; i < 3; i++)
            foreach (var name in screens)
            {
                host.Open(name);
                Play(20);
            }
        host.Open(nameof(GameViewController));
        Play(500);
        return $"{alone >> 20} MB in the hub, {Environment.WorkingSet >> 20} MB after all screens";

        // What nobody needs any more is given back by the clock on the wall.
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
