using Verdanova.Engine;
using Verdanova.Game;
using Verdanova.Look;

namespace Verdanova.Bench;

static partial class Benchmarks
{
    /// <summary>
    /// Measures a step of two seconds, a step of ten hours, and a fast-forward of ten hours in a world that has been played for
    /// months. Cached values expire before each measurement. The world isn't saved.
    /// </summary>
    static string Living()
    {
        using var host = new HeadlessHost();
        VNRemoteResources.Instance.DefineResources();
        var world = AppDelegate.currentGame = LateWorld.Make();
        world.hasStarted = false; // so that the world isn't saved
        for (var i = 0; i < 20_000; i++) // lets the runtime optimize the code, as it does within minutes of play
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
            world.baseHeat = 282400;
            world.airPressure = 100000;
            world.oxygenContent = 210000;
            world.baseSeaLevel = 690000;
            world.biomass = 500000;
            world.money = 100000;
        }
    }

    /// <summary>
    /// Measures how much time 80 designed species add to a step, both usually and once a minute, when all of them recalculate
    /// their projected health. Also measures how much memory they allocate in a step.
    /// </summary>
    static string Species()
    {
        using var host = new HeadlessHost();
        var clock = new EarlyClock();
        Time.Clock = clock;
        var world = AppDelegate.currentGame = LateWorld.Make();
        world.hasStarted = false;
        world.isUsingBiospheres = true;
        var life = world.biosphere;
        var none = new QVBiosphere();
        for (var i = 0; i < 20_000; i++)
            Step(life); // lets the runtime optimize the code, as it does within minutes of play
        var usual = Added(2);
        var full = Added(121);
        var garbage = GC.GetAllocatedBytesForCurrentThread();
        life.incrementWithCount(1, false);
        garbage = GC.GetAllocatedBytesForCurrentThread() - garbage;
        return $"80 species add {usual:0.000} ms to a step, once a minute {full:0.000} ms, and {garbage} bytes";

        double Added(int seconds) =>
            Middle(() => Step(life), () => Prepare(seconds)) - Middle(() => Step(none), () => Prepare(seconds));

        void Step(QVBiosphere biosphere) => (world.biosphere = biosphere).incrementWithCount(1, false);

        void Prepare(int seconds)
        {
            clock.Ahead += TimeSpan.FromSeconds(seconds);
            world.baseHeat = 282400;
            world.airPressure = 100000;
            world.oxygenContent = 210000;
            world.baseSeaLevel = 690000;
        }
    }

    /// <summary>The system clock, set ahead by an adjustable time. Reading the clock takes as long as in the game.</summary>
    sealed class EarlyClock : Clock
    {
        readonly SystemClock clock = new();

        public TimeSpan Ahead { get; set; }
        public override DateTime UtcNow => clock.UtcNow + Ahead;
        public override TimeSpan Monotonic => clock.Monotonic + Ahead;
    }
}
