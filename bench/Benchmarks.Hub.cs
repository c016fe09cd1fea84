using Verdanova.Desktop;
using Verdanova.Engine;
using Verdanova.Game;
using Verdanova.Look;

namespace Verdanova.Bench;

// Measures the hub, because players keep coming back to it.
static partial class Benchmarks
{
    /// <summary>
    /// Measures how long it takes to open the hub of a world that has been played for months and to refresh the
    /// hub's texts, which happens every two seconds.
    /// </summary>
    static string Returning()
    {
        using var screen = new OffscreenRenderer(1280, 720);
        using var host = Situations.Enter("hub-late");
        var opening = Middle(() =>
        {
            host.Step(2 * Time.Step);
            screen.Paint();
        }, static () => Scenes.Load(nameof(GameViewController)));
        var hub = Scenes.FindComponent<GameViewController>()!;
        var header = Middle(hub.updateHeaderStats, Pass);
        var menu = Middle(hub.updateMenuStats, Pass);
        return $"open after {opening:0} ms, header refreshed in {header:0.000} ms, the rest in {menu:0.000} ms";

        void Pass() => host.Step(2); // until cached values have expired
    }
}
