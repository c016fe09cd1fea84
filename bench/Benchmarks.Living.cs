using Verdanova.Engine;
using Verdanova.Game;
using Verdanova.Look;

namespace Verdanova.Bench;

static partial class Benchmarks
{
    /// <summary>A late world lives on, with none of its figures fresh and without its save.</summary>
    static string Living()
    {
        using var host = new HeadlessHost();
        VNRemoteResources.Instance.DefineResources();
        var world = AppDelegate.currentGame = LateWorld.Make();
        world.hasStarted = false; // so it is not saved
        var step = Middle(() => world.incrementResources(1, 1), Prepare);
        var tenHours = Middle(() => world.incrementResources(18000, 18000), Prepare);
        var jump = Middle(() => world.FastForward(10, true), Prepare);
        return $"a step takes {step:0.00} ms, ten hours at once {tenHours:0.00} ms, ten hours skipped {jump:0.00} ms";

        void Prepare()
        {
            host.Clock.Advance(TimeSpan.FromSeconds(31));
            (world.baseHeat, world.airPressure, world.oxygenContent) = (282400, 100000, 210000);
            (world.baseSeaLevel, world.biomass, world.money) = (690000, 500000, 100000);
        }
    }
}
