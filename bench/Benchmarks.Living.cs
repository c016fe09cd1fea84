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
        for (var i = 0; i < 20_000; i++) // as fast as the runtime makes it after some minutes of play
        {
            Prepare();
            world.incrementResources(1, 1);
        }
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

    /// <summary>Most steps, and the one in a minute in which all of them look anew where their health is going.</summary>
    static string Species()
    {
        using var host = new HeadlessHost();
        var clock = new EarlyClock();
        Time.Clock = clock;
        var world = AppDelegate.currentGame = LateWorld.Make();
        (world.hasStarted, world.isUsingBiospheres) = (false, true);
        var (life, none) = (world.biosphere, new QVBiosphere());
        for (var i = 0; i < 20_000; i++) Step(life); // as fast as the runtime makes it after some minutes of play
        var (usual, full) = (Added(2), Added(121));
        var garbage = GC.GetAllocatedBytesForCurrentThread();
        life.incrementWithCount(1, false);
        garbage = GC.GetAllocatedBytesForCurrentThread() - garbage;
        return $"80 species add {usual:0.000} ms to a step, once a minute {full:0.000} ms, and {garbage} bytes";

        double Added(int seconds) => Middle(() => Step(life), () => Prepare(seconds)) - Middle(() => Step(none), () => Prepare(seconds));

        void Step(QVBiosphere biosphere) => (world.biosphere = biosphere).incrementWithCount(1, false);

        void Prepare(int seconds)
        {
            clock.Ahead += TimeSpan.FromSeconds(seconds);
            (world.baseHeat, world.airPressure, world.oxygenContent, world.baseSeaLevel) = (282400, 100000, 210000, 690000);
        }
    }

    /// <summary>The real one, which takes its time to read, and can be set forward.</summary>
    sealed class EarlyClock : Clock
    {
        readonly SystemClock clock = new();

        public TimeSpan Ahead { get; set; }
        public override DateTime UtcNow => clock.UtcNow + Ahead;
        public override TimeSpan Monotonic => clock.Monotonic + Ahead;
    }
}
