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
        Advance(1); // the first time takes longer
        var jump = Middle(() => world.FastForward(10, true), Prepare);
        return $"a step takes {Advance(1):0.00} ms, ten hours at once {Advance(18000):0.00} ms, ten hours skipped {jump:0.00} ms";

        double Advance(int count) => Middle(() => world.incrementResources(count, count), Prepare);

        void Prepare()
        {
            host.Clock.Advance(TimeSpan.FromSeconds(31));
            (world.baseHeat, world.airPressure, world.oxygenContent) = (282400, 100000, 210000);
            (world.baseSeaLevel, world.biomass, world.money) = (690000, 500000, 100000);
        }
    }
}
