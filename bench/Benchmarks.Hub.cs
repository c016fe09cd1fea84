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
    static string MeasureHub()
    {
        using var screen = new OffscreenRenderer(1280, 720);
        using var host = Situations.Enter("hub-late");
        var openingTime = MeasureMedian(() =>
        {
            host.Step(2 * Time.Step);
            screen.Paint();
        }, static () => Scenes.Load(nameof(GameViewController)));

        var hub = Scenes.FindComponent<GameViewController>()!;
        var headerTime = MeasureMedian(hub.updateHeaderStats, WaitUntilCachesExpire);
        var menuTime = MeasureMedian(hub.updateMenuStats, WaitUntilCachesExpire);
        return $"open after {openingTime:0} ms, header refreshed in {headerTime:0.000} ms, the rest in {menuTime:0.000} ms";

        void WaitUntilCachesExpire() => host.Step(2); // until cached values have expired
    }
}
