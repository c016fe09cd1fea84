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
    static string MeasureSteps()
    {
        using var host = new HeadlessHost();
        VNRemoteResources.Instance.DefineResources();
        var world = AppDelegate.currentGame = LateWorld.Create();
        world.hasStarted = false; // so that the world isn't saved
        for (var i = 0; i < 20_000; i++) // lets the runtime optimize the code, as it does within minutes of play
        {
            Prepare();
            world.incrementResources(1, 1);
        }

        var fastForwardTime = MeasureMedian(() => world.FastForward(10, true), Prepare);
        var stepTime = MeasureStep(1);
        var tenHoursTime = MeasureStep(18000);
        return $"a step takes {stepTime:0.00} ms, ten hours at once {tenHoursTime:0.00} ms, " +
            $"ten hours skipped {fastForwardTime:0.00} ms";

        double MeasureStep(int count) => MeasureMedian(() => world.incrementResources(count, count), Prepare);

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
    static string MeasureSpecies()
    {
        using var host = new HeadlessHost();
        var clock = new ShiftedClock();
        Time.Clock = clock;
        var world = AppDelegate.currentGame = LateWorld.Create();
        world.hasStarted = false;
        world.isUsingBiospheres = true;
        var biosphere = world.biosphere;
        var emptyBiosphere = new QVBiosphere();
        for (var i = 0; i < 20_000; i++)
            Step(biosphere); // lets the runtime optimize the code, as it does within minutes of play

        var usualTime = MeasureAddedTime(2);
        var recalculationTime = MeasureAddedTime(121);

        var allocated = GC.GetAllocatedBytesForCurrentThread();
        biosphere.incrementWithCount(1, false);
        allocated = GC.GetAllocatedBytesForCurrentThread() - allocated;
        return $"80 species add {usualTime:0.000} ms to a step, once a minute {recalculationTime:0.000} ms, " +
            $"and {allocated} bytes";

        double MeasureAddedTime(int seconds) =>
            MeasureMedian(() => Step(biosphere), () => Prepare(seconds))
            - MeasureMedian(() => Step(emptyBiosphere), () => Prepare(seconds));

        void Step(QVBiosphere tested)
        {
            world.biosphere = tested;
            tested.incrementWithCount(1, false);
        }

        void Prepare(int seconds)
        {
            clock.Offset += TimeSpan.FromSeconds(seconds);
            world.baseHeat = 282400;
            world.airPressure = 100000;
            world.oxygenContent = 210000;
            world.baseSeaLevel = 690000;
        }
    }

    /// <summary>The system clock, set ahead by an adjustable time. Reading the clock takes as long as in the game.</summary>
    sealed class ShiftedClock : Clock
    {
        readonly SystemClock clock = new();

        public TimeSpan Offset { get; set; }
        public override DateTime UtcNow => clock.UtcNow + Offset;
        public override TimeSpan Monotonic => clock.Monotonic + Offset;
    }
}
