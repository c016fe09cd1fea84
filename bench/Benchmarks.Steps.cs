using System.Diagnostics;
using Verdanova.Engine;
using Verdanova.Game;
using Verdanova.Look;

namespace Verdanova.Bench;

static partial class Benchmarks
{
    /// <summary>
    /// Measures steps and forecasts of a world that has been played for months, and of the largest possible world. Both are
    /// measured with a steady climate, and while the sea floods one city after another.
    /// </summary>
    static string MeasureSteps()
    {
        for (var i = 0; i < 3; i++)
            MeasureLife(cityCount: 20); // lets the runtime optimize the code, as it does within minutes of play
        return string.Join("\n  ",
        [
            "",
            $"late world:                {MeasureLife(cityCount: 20)}",
            $"late world, rising sea:    {MeasureLife(cityCount: 20, minutesBetweenFloods: 60)}",
            $"largest world:             {MeasureLife(cityCount: 60)}",
            $"largest world, rising sea: {MeasureLife(cityCount: 60, minutesBetweenFloods: 25)}",
        ]);
    }

    /// <summary>
    /// Lets a world live for five minutes, and measures everything that the game does in each step, including saving. Then
    /// measures a forecast of the next 24 hours, and the first step after an absence.
    /// </summary>
    /// <param name="minutesBetweenFloods">How often the sea reaches a city, or null for a steady climate.</param>
    static string MeasureLife(int cityCount, int? minutesBetweenFloods = null)
    {
        const int RunCount = 5;
        const int StepCount = 150;
        var stepInterval = TimeSpan.FromSeconds(QVConstants.QVGameIncrementTimeInterval);
        var absence = TimeSpan.FromHours(10);

        // The same happens in every run, but other programs on the machine slow down some steps. Therefore, the fastest time of
        // each step is the most accurate one.
        var steps = new double[StepCount];
        Array.Fill(steps, double.MaxValue);
        var forecast = double.MaxValue;
        var stepAfterAbsence = double.MaxValue;
        for (var run = 0; run < RunCount; run++)
        {
            InitialState.StartNewInstallation();
            using var host = new HeadlessHost();
            var world = CreateLivingWorld(cityCount, minutesBetweenFloods);
            MeasureNextStep(host, stepInterval); // doesn't count, because the first step after loading repeats all warnings
            for (var i = 0; i < StepCount; i++)
                steps[i] = Math.Min(steps[i], MeasureNextStep(host, stepInterval));
            forecast = Math.Min(forecast, Measure(() => _ = new QVGame.WorldForecast(world).Dangers));
            stepAfterAbsence = Math.Min(stepAfterAbsence, MeasureNextStep(host, absence));
        }

        Array.Sort(steps);
        return $"a step takes {steps[StepCount / 2]:0.00} ms, 95 % under {steps[StepCount * 95 / 100]:0.00} ms, " +
            $"the slowest {steps[^1]:0.00} ms; a forecast {forecast:0.0} ms; " +
            $"the first step after ten hours {stepAfterAbsence:0.0} ms";
    }

    /// <summary>Lets some time pass, and returns how many milliseconds the game takes to advance the world by it.</summary>
    static double MeasureNextStep(HeadlessHost host, TimeSpan timeSinceLastStep)
    {
        host.Clock.Advance(timeSinceLastStep);
        var time = Measure(AppDelegate.incrementGame);
        QVArchiver.FinishWriting(); // the next step is two seconds later, so it doesn't have to wait for the disk
        Situations.CloseNotices();
        return time;
    }

    /// <summary>Returns the duration of a call in milliseconds.</summary>
    static double Measure(Action action)
    {
        var start = Stopwatch.GetTimestamp();
        action();
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }

    /// <summary>Creates a world with 80 designed species, where people live outside.</summary>
    /// <param name="minutesBetweenFloods">How often the sea reaches a city, or null for a steady climate.</param>
    static QVGame CreateLivingWorld(int cityCount, int? minutesBetweenFloods)
    {
        var world = AppDelegate.currentGame = LateWorld.Create(cityCount);
        world.tutorialStep = TutorialStep.Infinity;
        world.eris.countdown.stopCountdown(); // random events would change the climate
        world.isUsingBiospheres = true;
        world.money = 1e9;
        world.airPressure = QVConstants.IdealPressure;
        world.oxygenContent = QVConstants.IdealOxygen;
        world.SetHeat(QVConstants.IdealHeat);
        world.baseSeaLevel = world.idealSeaLevel;
        foreach (var city in world.cities)
            BalanceFacilities(city);
        world.HoldSteady(Effect.Heat, Effect.Pressure, Effect.Oxygen, Effect.Water);
        if (minutesBetweenFloods is { } minutes)
            RaiseSea(world, minutes);
        return world;
    }

    /// <summary>
    /// Adds an event to a city that cancels out what its facilities do to the climate. If the city is lost, the event ends with
    /// it, so the climate stays the same.
    /// </summary>
    static void BalanceFacilities(QVCity city)
    {
        foreach (var effect in (Effect[])[Effect.Oxygen, Effect.Water]) // homes don't affect anything else
        {
            var change = city.facilities.Sum(facility => facility.GetEffect(effect));
            city.effects.AddEvent("Balance", effect, -change);
        }
    }

    /// <summary>Makes the sea rise, and puts the cities at heights that it will reach one after another.</summary>
    static void RaiseSea(QVGame world, int minutesBetweenFloods)
    {
        const int MinutesUntilFirstFlood = 3;
        const double WaterPerMinute = 20; // in centimeters
        world.effects.AddEvent("Rising sea", Effect.Water, WaterPerMinute);
        var water = world.baseSeaLevel + WaterPerMinute * MinutesUntilFirstFlood;
        foreach (var city in world.cities)
        {
            city.elevation = QVGame.seaLevel(world.heat(), world.airPressure, water) / world.elevationRange;
            water += WaterPerMinute * minutesBetweenFloods;
        }
        world.RefreshValueCaches();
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
