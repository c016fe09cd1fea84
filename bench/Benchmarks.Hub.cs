using Verdanova.Desktop;
using Verdanova.Engine;
using Verdanova.Game;
using Verdanova.Look;

namespace Verdanova.Bench;

// The screen to which the player returns all the time.
static partial class Benchmarks
{
    /// <summary>The way back to the hub of a late world, and what it then does every two seconds.</summary>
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
        var (header, menu) = (Middle(hub.updateHeaderStats, Pass), Middle(hub.updateMenuStats, Pass));
        return $"open after {opening:0} ms, header refreshed in {header:0.000} ms, the rest in {menu:0.000} ms";

        void Pass() => host.Step(2); // until nothing is fresh any more
    }
}
