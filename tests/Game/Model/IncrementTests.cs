using Verdanova.Engine;
using Verdanova.Game;
using static Verdanova.World.QVFacilityType;

namespace Verdanova.Tests;

public class IncrementTests : StepTest
{
    [Theory]
    [InlineData(0, 0)]
    [InlineData(1, 0)] // halves are rounded to the nearest even number
    [InlineData(3, 2)]
    [InlineData(5, 2)]
    [InlineData(36000, 18000)]
    [InlineData(-86400, 0)] // the clock was set back
    [InlineData(13e9, 157_680_000)] // a corrupt date: 400 years count as ten
    public void An_increment_is_two_seconds_long(double seconds, long count)
    {
        world.lastIncrement = Time.UtcNow.AddSeconds(-seconds);
        world.incrementResourcesFromLast();
        // The time of the last step never moves back.
        Assert.Equal((count, Time.UtcNow.AddSeconds(Math.Max(0, -seconds))), (world.increments, world.lastIncrement));

        world.increments = 0;
        world.speedMultiplier = 10;
        world.lastIncrement = Time.UtcNow.AddSeconds(-seconds);
        world.incrementResourcesFromLast();
        Assert.Equal(count * 10, world.increments);
    }

    [Theory]
    [InlineData(-86400, false)]
    [InlineData(-315_360_000, false)]
    [InlineData(-86400, true)]
    public void Changing_the_clock_neither_repeats_nor_skips_time(int clockError, bool isReloaded)
    {
        world.hasStarted = true;
        world.speedMultiplier = 10;
        PlayForOneMinute();
        SetClock(clockError);
        PlayForOneMinute(); // time continues all the same
        SetClock(-clockError);
        PlayForOneMinute();
        Assert.Equal(900, AppDelegate.currentGame.increments);

        Clock.Advance(TimeSpan.FromHours(1)); // an absence counts, too
        PlayForOneMinute();
        Assert.Equal(900 + 18300, AppDelegate.currentGame.increments);

        void SetClock(int seconds)
        {
            Clock.SetDate(Time.UtcNow.AddSeconds(seconds));
            if (isReloaded)
                ReloadWorld();
        }
    }

    [Theory]
    [InlineData(60, 0, 10)]
    [InlineData(8 * 3600, 0, 1)]
    [InlineData(8 * 3600, -86400, 1)]
    public void Sleep_of_the_machine_counts_as_an_absence_at_normal_speed(int seconds, int clockError, int speed)
    {
        world.hasStarted = true;
        world.speedMultiplier = 10;
        world.incrementResources(1, 1);
        Clock.SetDate(Time.UtcNow.AddSeconds(clockError));
        Clock.Advance(TimeSpan.FromSeconds(seconds));
        AppDelegate.incrementGame();
        Assert.Equal((speed, 1 + seconds / 2 * speed), (world.speedMultiplier, world.increments));
    }

    [Fact]
    public void Game_speed_does_not_accelerate_construction()
    {
        var site = new QVFacility(city);
        var old = city.facilities[0];
        city.facilities.Add(site);
        site.beginConstructionOfType(HeatIncrease1HeatingCluster);
        old.beginUpgrade();
        world.incrementResources(10, 1);
        Assert.Equal((1, 1), (site.constructionTimer.iterations, old.upgradeTimer.iterations));
    }

    [Fact]
    public void A_world_continues_after_the_clock_was_set_back_by_years()
    {
        world.hasStarted = true;
        Clock.SetDate(Time.UtcNow.AddYears(5));
        world.paused = true;
        world.paused = false;
        Clock.SetDate(Time.UtcNow.AddYears(-5));
        ReloadWorld();
        PlayForOneMinute();
        Assert.Equal(30, AppDelegate.currentGame.increments);

        AppDelegate.currentGame.SaveChange();
        Clock.Advance(TimeSpan.FromHours(8));
        ReloadWorld();
        PlayForOneMinute();
        Assert.Equal(30 + 14400 + 30, AppDelegate.currentGame.increments);
    }

    [Fact]
    public void Changing_the_time_zone_does_not_affect_a_saved_world()
    {
        var clock = new MovableClock();
        Time.Clock = clock;
        world.lastIncrement = Time.UtcNow;
        var saved = Records.Write(world);
        clock.Hours = 2; // daylight saving time, or another country
        clock.Date = clock.Date.AddMinutes(1);
        var loaded = AppDelegate.currentGame = Records.Read<QVGame>(saved);
        loaded.incrementResourcesFromLast();
        Assert.Equal(30, loaded.increments);
    }

    [Fact]
    public void A_minute_changes_climate_money_and_population_by_their_growth()
    {
        world.money = 1000;
        world.HoldSteady(Effect.Heat);
        world.effects.AddEvent("Volcano", Effect.Pressure, 30);
        world.effects.AddEvent("Tax", Effect.Money, 3);
        city.effects.AddEvent("Sun", Effect.Heat, 15);
        city.effects.AddEvent("Festival", Effect.Money, 6);

        var colony = world.orbit.moons[0];
        colony.population = 1000;
        AddFacility(colony, Habitations1HabUnit);
        AddFacility(colony, HeatIncrease1HeatingCluster); // doesn't warm the planet

        Step(30);
        Assert.Equal(30, world.increments);
        Assert.Equal((218015, 640, 1750, 100000, 0),
            (world.baseHeat, world.airPressure, world.oxygenContent, world.baseSeaLevel, world.biomass)); // homes add oxygen
        Assert.Equal(1000 + 3 + 6 - 1 - 0.5 - 0.5, world.money);
        Assert.Equal((1000.5, 100), (city.population, colony.population), PairsWithin(0.001)); // limited by the colony's homes
    }

    /// <summary>
    /// Tests that small changes of large values add up, such as those by the first facilities on Venus. Single precision would
    /// lose them in each step.
    /// </summary>
    [Fact]
    public void An_hour_of_small_changes_adds_up()
    {
        (world.airPressure, world.baseSeaLevel, world.money) = (9_000_000, 16_000_000, 1e10);
        world.HoldSteady(Effect.Pressure, Effect.Water, Effect.Money);
        world.effects.AddEvent("Plants", Effect.Pressure, -4);
        world.effects.AddEvent("Rain", Effect.Water, 4);
        world.effects.AddEvent("Tax", Effect.Money, 4);
        for (var step = 0; step < 1800; step++)
            world.incrementResources(1, 1);
        Assert.Equal((9_000_000 - 240, 16_000_000 + 240), (world.airPressure, world.baseSeaLevel), PairsWithin(1));
        Assert.Equal(1e10 + 240, world.money, 1);
    }

    [Theory]
    [InlineData(0, 100)] // the save is from before the absence, which would be repeated after a crash
    [InlineData(1, 18100)]
    public void A_saved_world_is_consistent_with_the_time_of_the_save(int stepsAfterAbsence, int increments)
    {
        world.hasStarted = true;
        world.increments = 100;
        world.mineBoostSecondsRemaining = 40000;
        var startOfAbsence = Time.UtcNow;

        Clock.Advance(TimeSpan.FromHours(10));
        world.incrementResourcesFromLast();
        if (stepsAfterAbsence > 0)
            world.incrementResources(1, 1);
        Assert.Equal((increments, startOfAbsence.AddHours(10 * stepsAfterAbsence), 40000 - stepsAfterAbsence * 36000),
            GetSavedState());
    }

    [Fact]
    public void A_save_requested_during_a_step_is_made_at_its_end()
    {
        world.hasStarted = true;
        world.increments = 100;
        world.zorazovodTimer = StartTimer(() => world.SaveChange());
        Clock.Advance(TimeSpan.FromMinutes(1));
        world.incrementResourcesFromLast();
        Assert.Equal((130, Time.UtcNow, 0), GetSavedState());
    }

    [Fact]
    public void A_step_that_fails_saves_nothing()
    {
        world.hasStarted = true;
        world.increments = 100;
        var timeBefore = Time.UtcNow;
        world.trappistTimer = StartTimer(() => world.SaveChange());
        world.zorazovodTimer = StartTimer(() => throw new InvalidOperationException());
        Clock.Advance(TimeSpan.FromMinutes(1));
        Assert.Throws<InvalidOperationException>(world.incrementResourcesFromLast);
        Assert.Equal((100, timeBefore, 0), GetSavedState());
    }

    [Fact]
    public void Facilities_of_an_empty_city_do_nothing()
    {
        city.population = 0.4;
        city.previousPopulation = 0.4;
        AddFacility(city, HeatIncrease2Borehole);
        city.effects.AddEvent("Sun", Effect.Heat, 15);
        world.money = 1000;
        Step(30);
        Assert.Equal((218000, 1740, 1000, 0), (world.baseHeat, world.oxygenContent, world.money, city.effects.countOfEffects()));
        Assert.Empty(Notice.Open);
    }

    [Fact]
    public void Game_speed_accelerates_growth_but_not_construction_and_boosts()
    {
        world.HoldSteady(Effect.Heat);
        var site = new QVFacility(city);
        city.facilities.Add(site);
        site.beginConstructionOfType(HeatIncrease1HeatingCluster);
        site.constructionTimer.iterations = site.constructionTimer.iterationThreshold - 2;
        world.mineBoostSecondsRemaining = 50;
        world.birthrateBoostSecondsRemaining = 5;

        Step(10, 1);
        Assert.Equal((10, 30, 0), (world.increments, world.mineBoostSecondsRemaining, world.birthrateBoostSecondsRemaining));
        Assert.Equal((Empty, 218000), (site.type, world.baseHeat));

        Step(30, 1);
        Assert.Equal((HeatIncrease1HeatingCluster, 218004), (site.type, world.baseHeat)); // a finished facility works at once
    }

    [Theory]
    [InlineData(1)]
    [InlineData(10)]
    public void A_boost_has_the_same_effect_in_one_long_step_as_in_many(int steps)
    {
        world.effects.AddEvent("Fair", Effect.Money, 30);
        city.population = 0;
        world.cultureBoostSecondsRemaining = 9;
        world.money = 0;
        for (var step = 0; step < steps; step++)
            Step(10 / steps);
        Assert.Equal(14, world.money, 0.001); // the boost doubles the income of four increments
    }

    /// <summary>
    /// Tests that boosts run out in real time while the world is paused, even if the player has paused it from the control panel,
    /// which keeps the high speed for later.
    /// </summary>
    [Theory]
    [InlineData(1)]
    [InlineData(10)]
    public void Boosts_run_out_while_the_world_is_paused(int speed)
    {
        world.speedMultiplier = speed;
        world.paused = true;
        world.mineBoostSecondsRemaining = 50;
        world.orvexPoints = 7;
        world.latestVersion = "0.1";
        world.currentMissions.Add(new());

        Clock.Advance(TimeSpan.FromSeconds(20));
        world.incrementResourcesFromLast();
        Assert.Equal((0, 30, 0, Time.UtcNow),
            (world.increments, world.mineBoostSecondsRemaining, world.orvexPoints, world.lastIncrement));
        Assert.Equal((27, Device.Version, 0), (QVArchiver.LoadAll().op, world.latestVersion, world.currentMissions.Count));

        world.paused = false;
        CarrowViewController.carrowPauseOverride = true;
        Step(1);
        CarrowViewController.carrowPauseOverride = false;
        Assert.Equal(0, world.increments);
    }

    [Fact]
    public void The_population_of_a_paradise_never_becomes_infinite()
    {
        MakeHabitable();
        world.orbit.hasBuiltSkyFarm = true;
        world.HoldSteady(Effect.Heat, Effect.Pressure, Effect.Oxygen, Effect.Water);
        for (var day = 0; day < 200; day++)
            Step(43200);
        Assert.InRange(world.population(), 1e15, 1e16);
    }

    [Fact]
    public void Values_stay_within_their_bounds()
    {
        world.cities.Clear();
        world.airPressure = 100000;
        world.baseHeat = -5000;
        world.oxygenContent = 2e6;
        world.baseSeaLevel = -1;
        world.money = 0.1 - 5;
        Step(1);
        Assert.Equal((0, 1_000_000, 0, 0), (world.heat(), world.oxygenContent, world.baseSeaLevel, world.money));

        world.airPressure = -1;
        world.baseHeat = 250000;
        world.money = 0.1;
        Step(1);
        Assert.Equal((0, 0, 0.1), (world.airPressure, world.oxygenContent, world.money));

        MakeHabitable();
        world.biomass = 1e9;
        Step(1);
        Assert.Equal(QVConstants.QVGameMaximumBiomass(QVPlanetSize.Small), world.biomass, 0.1);
    }

    [Fact]
    public void Timers_that_end_in_the_same_step_run_in_order()
    {
        List<int> order = [];
        world.worldkillerTimer = StartRecordingTimer(4000);
        world.orbit.constructShield = StartRecordingTimer(3000);
        world.worldkillerRescueTimer = StartRecordingTimer(2000);
        world.trappistTimer = StartRecordingTimer(1000);
        Step(18000);
        Assert.Equal([1000, 2000, 3000, 4000], order);

        RKCountdown StartRecordingTimer(int seconds) => StartTimer(() => order.Add(seconds), seconds);
    }

    [Fact]
    public void Overdue_construction_is_finished_after_loading()
    {
        var secondsOverdue = AddSite(1);
        var dueSite = AddSite(0);
        world.checkForCompletedConstruction();
        Assert.Equal((HeatIncrease1HeatingCluster, Empty), (secondsOverdue.type, dueSite.type));

        QVFacility AddSite(int secondsOverdue)
        {
            var site = new QVFacility(city);
            city.facilities.Add(site);
            site.beginConstructionOfType(HeatIncrease1HeatingCluster);
            site.constructionTimer.iterations = site.constructionTimer.iterationThreshold + secondsOverdue;
            return site;
        }
    }

    /// <summary>Plays for a minute.</summary>
    void PlayForOneMinute()
    {
        for (var step = 0; step < 30; step++)
        {
            Clock.Advance(TimeSpan.FromSeconds(2));
            AppDelegate.currentGame.incrementResourcesFromLast();
        }
    }

    static void ReloadWorld() => AppDelegate.currentGame = Records.Read<QVGame>(Records.Write(AppDelegate.currentGame));

    static RKCountdown StartTimer(Action action, int seconds = 2)
    {
        var countdown = new RKCountdown(seconds, action, false);
        countdown.startCountdown();
        return countdown;
    }

    (long Increments, DateTime Moment, int Boost) GetSavedState()
    {
        Restart();
        var saved = QVArchiver.LoadGame(world.gameID)!.game;
        return (saved.increments, saved.lastIncrement, saved.mineBoostSecondsRemaining);
    }

    sealed class MovableClock : Clock
    {
        public DateTime Date { get; set; } = new(2030, 3, 31, 0, 59, 30, DateTimeKind.Utc);
        public int Hours { get; set; } = 1;

        public override DateTime UtcNow => Date;
        public override TimeSpan Monotonic => TimeSpan.Zero;
        public override TimeZoneInfo Zone => TimeZoneInfo.CreateCustomTimeZone("here", TimeSpan.FromHours(Hours), "here", "here");
    }
}
