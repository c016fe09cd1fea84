using System.Text.RegularExpressions;
using Verdanova.Engine;
using Verdanova.Game;
using static Verdanova.World.QVFacilityType;

namespace Verdanova.Tests;

public class IncrementTests : GameTest
{
    readonly QVGame world;
    readonly QVCity city;

    public IncrementTests()
    {
        world = World();
        city = new(null, 0.5, 0.5, 0.6) { name = "Here", population = 1000, previousPopulation = 1000 };
        world.cities.Add(city);
        AddFacility(city, Habitations2HabComplex);
    }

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

        AppDelegate.currentGame.saveGame(false);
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
        world.zorazovodTimer = StartTimer(() => world.saveGame(false));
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
        world.trappistTimer = StartTimer(() => world.saveGame(false));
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

    [Fact]
    public void Boosts_run_out_while_the_world_is_paused()
    {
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
    public void Lost_cities_are_removed_from_trade_routes()
    {
        city.tradeRoutes = ["a", "b", "c"];
        world.RemoveCityFromTradeRoutes("b");
        world.RemoveCityFromTradeRoutes("x");
        Step(1);
        Assert.Equal(["a", "c"], city.tradeRoutes);
    }

    [Theory]
    [InlineData(0.3, 0, true, "City Drowned")]
    [InlineData(0.5 - 1e-9, 1_750_000, true, "City Melted")] // lava covers half of the elevation range
    [InlineData(0.503, 0, false, "City Evacuating")]
    [InlineData(0.516, 0, false, "City Threatened")]
    [InlineData(0.6, 0, false, null)]
    public void Rising_seas_and_lava_destroy_cities_after_warnings(double elevation, double heat, bool isLost, string? title)
    {
        // The sea covers half of the elevation range, and rises.
        RaiseSea(1_500_000);
        if (heat > 0)
        {
            world.SetHeat(heat);
            world.baseSeaLevel = 0;
        }
        city.elevation = elevation;
        world.orbit.hasBuiltSpaceElevator = true;
        world.orbit.elevatorBase = city.siteID;

        Step(1);
        Assert.Equal(title == null ? [] : [title], GetNewsTitles());
        Assert.Equal((isLost, !isLost), (world.cities.Count == 0, world.orbit.hasBuiltSpaceElevator));
    }

    /// <summary>Tests that new arrivals who found no home don't count among the drowned.</summary>
    [Fact]
    public void People_without_a_home_do_not_count_among_the_drowned()
    {
        Step(1);
        CloseNotices();
        RaiseSea(1_500_000);
        world.effects.AddEvent("Shuttles", Effect.Population, 5000);
        city.population = city.habitations;
        city.elevation = 0.3;
        Step(300);
        Assert.Contains($" {QVConstants.QVFormatPopulation(city.habitations)} people",
            Notice.Open.Single(static notice => notice.Title == "City Drowned").Text);
    }

    /// <summary>
    /// Tests that people who lived outside count among the drowned, even if the air became unbreathable during the same hours.
    /// </summary>
    [Fact]
    public void People_who_live_outside_count_among_the_drowned()
    {
        MakeHabitable();
        city.population = 1_000_000;
        city.elevation = 0.201;
        Step(1);
        var people = QVConstants.QVFormatPopulation(city.population);
        world.effects.AddEvent("Rain", Effect.Water, 1000);
        world.effects.AddEvent("Leak", Effect.Oxygen, 10000);
        Step(300);
        Assert.Contains($" {people} people", Notice.Open.Single(static notice => notice.Title == "City Drowned").Text);
    }

    [Theory]
    [InlineData(0.3, 0, "Outpost Drowned")]
    [InlineData(0.3, 1_750_000, "Outpost Melted")]
    [InlineData(0.6, 0, "Mine Drowned")]
    public void Rising_seas_and_lava_destroy_outposts_and_mines(double elevation, double heat, string title)
    {
        RaiseSea(1_500_000);
        if (heat > 0)
        {
            world.SetHeat(heat);
            world.baseSeaLevel = 0;
        }

        world.cities.Clear();
        var outpost = new QVOutpost { siteID = "ridge", name = "Ridge", elevation = elevation };
        foreach (var height in (double[])[0.1, 0.9, 0.2])
        {
            outpost.modules.Add(new()
            {
                outpostID = "ridge",
                elevation = height,
                level = 1,
                resourceQuantity = 100,
                resourceScarcity = 1,
            });
        }
        world.outposts.AddRange([outpost, new() { siteID = "high", elevation = 1 }]);

        var isLost = elevation < 0.5;
        Step(1);
        Assert.Equal(isLost ? [title] : [title, title], GetNewsTitles()); // the mines of a lost outpost aren't mentioned
        Assert.Equal((isLost ? 1 : 2, isLost ? 3 : 1), (world.outposts.Count, outpost.modules.Count));
        Assert.Equal(90, outpost.modules[^1].resourceQuantity); // the mine has still worked in this step

        if (!isLost)
        {
            Assert.Equal("Ridge Gamma has been submerged beneath the rising sea levels of Mars!",
                world.notificationHistory[1].ValueForKey("message"));
        }
    }

    [Fact]
    public void People_evacuate_to_another_city_if_there_is_one()
    {
        RaiseSea(1_500_000);
        city.elevation = 0.503;
        city.warnedAboutEvacuation = true;
        AddFacility(city, Habitations3HabDome);
        city.population = 10000;
        Step(1);
        Assert.Equal(10000, city.population, 1.0);

        var refuge = new QVCity(null, 0.1, 0.1, 1) { name = "There" };
        world.cities.Add(refuge);
        AddFacility(refuge, Habitations2HabComplex);
        refuge.population = 0;
        Step(30);
        // 1% flee per minute, and a few are born.
        Assert.Equal((9900, 100), (city.population, refuge.population), PairsWithin(10));
    }

    [Fact]
    public void The_space_elevator_is_lost_with_its_city()
    {
        world.orbit.hasBuiltSpaceElevator = true;
        world.orbit.elevatorBase = "gone";
        Step(1);
        Assert.False(world.orbit.hasBuiltSpaceElevator);
    }

    [Fact]
    public void Life_is_announced_each_time_and_rewarded_once()
    {
        MakeHabitable();
        Step(1);
        Assert.Equal(["LIFE TAKES ROOT", "A NEW WORLD"], GetNewsTitles());
        Assert.Equal((true, true, 50), (world.hasAchievedFlora, world.hasAchievedFauna, QVArchiver.LoadAll().op));

        world.airPressure = 5000;
        Step(1);
        Assert.Equal(["BIOSPHERE COLLAPSE", "ECOLOGICAL COLLAPSE"], GetNewsTitles().Skip(2));
        Assert.Equal(0, world.biomass);

        MakeHabitable();
        Step(1);
        Assert.Equal(("Mission Complete", 50), (GetNewsTitles()[^1], QVArchiver.LoadAll().op)); // the mission was to restore life
        Assert.EndsWith("Increase Pressure → 10,000 Pa", world.notificationHistory[2].ValueForKey("message"));
        Assert.All(world.notificationHistory.Skip(4).SkipLast(1),
            static entry => Assert.Contains(" again", entry.ValueForKey("message")));
    }

    [Theory]
    [InlineData(QVFaction.UNSA, 1)]
    [InlineData(QVFaction.Sons, 0)] // this faction wants the world as it was
    public void Paradise_is_announced_once(QVFaction faction, int announcements)
    {
        world.setFaction(faction);
        MakeHabitable();
        world.baseHeat = 282400;
        Step(1);
        world.baseSeaLevel *= world.idealSeaLevel / world.seaLevel();
        world.biomass = QVConstants.QVGameMaximumBiomass(world.planetSize);

        foreach (var pressure in new[] { 110000, 100000, 110000, 100000 })
        {
            world.airPressure = pressure;
            Step(1);
        }
        Assert.Equal("Paradise", world.habitabilityDesc());
        Assert.Equal(announcements, GetNewsTitles().Count(static title => title == "PARADISE"));
    }

    [Fact]
    public void Warnings_include_the_effects_of_unfinished_construction()
    {
        MakeHabitable();
        city.population = 10_000_000;
        Step(1);
        Assert.DoesNotContain("Lives in Danger", GetNewsTitles());

        for (var i = 0; i < 9; i++)
        {
            city.facilities.Add(new(city));
            city.facilities[^1].beginConstructionOfType(OxygenIncrease1OxygenPlant); // has no effect yet
        }
        Step(1);
        Step(1);
        Assert.EndsWith(": Oxygen ↑ (11h 16m)", Notice.Open.Single(static notice => notice.Title == "Lives in Danger").Text);

        world.oxygenContent = 260_000;
        Step(1);
        Assert.Contains("without a home: 9,998,", Notice.Open[^1].Text);
    }

    /// <summary>
    /// Tests that the player reads a warning about a danger before other news, and can't dismiss both at once. The warning is
    /// repeated when little time is left, even at high speed.
    /// </summary>
    [Fact]
    public void A_warning_comes_before_other_news_and_is_repeated_when_little_time_is_left()
    {
        MakeHabitable();
        city.population = 10_000_000;
        Step(1);
        CloseNotices();

        for (var mine = 0; mine < 2; mine++)
            world.AddNotificationPopup("Mine Depleted", "", "", NoticeKind.Unexpected);
        world.effects.AddEvent("Algae", Effect.Oxygen, 50); // too much oxygen in eight hours
        Step(1);
        var danger = Notice.Open[^1];
        Assert.Equal(("Lives in Danger", NoticeKind.Threatening), (danger.Title, danger.Kind));

        Notice.Open[1].Choose(Notice.Open[1].No!);
        Assert.Equal([danger], Notice.Open);

        danger.Choose(danger.Yes);
        Step(1);
        Assert.Empty(Notice.Open);

        for (var hour = 0; hour < 7; hour++)
            Step(1800, 180);
        Assert.EndsWith("(1h 20m)", Notice.Open.Single(static notice => notice.Title == "Lives in Danger").Text);
    }

    [Fact]
    public void The_forecast_counts_evacuated_people_as_homeless()
    {
        MakeHabitable();
        var lowCity = new QVCity(null, 0.2, 0.5, (world.baseSeaLevel + 9000) / world.elevationRange) { population = 10_000_000 };
        world.cities.Add(lowCity);
        world.HoldSteady(Effect.Heat);
        world.effects.AddEvent("Rain", Effect.Water, 100);
        Step(1);
        var forecast = world.GetForecast();
        Assert.Equal((true, lowCity), (lowCity.isEvacuating(), forecast.LostCities.Single().City));
        Assert.True(forecast.CountHomeless(300) > world.population() - world.habitations());
    }

    /// <summary>
    /// Tests that warnings aren't repeated all the time when little time is left. At ten times the speed, the last half hour
    /// takes three minutes.
    /// </summary>
    [Fact]
    public void A_warning_is_repeated_only_once_in_the_last_hour()
    {
        MakeHabitable();
        city.population = 10_000_000;
        world.effects.AddEvent("Algae", Effect.Oxygen, 500); // too much oxygen within an hour
        var warnings = 0;
        for (; world.canSupportFauna(); Step(10, 1))
        {
            warnings += Notice.Open.Count(static notice => notice.Title == "Lives in Danger");
            CloseNotices();
        }
        Assert.Equal(2, warnings);
    }

    [Theory]
    [InlineData(10_000_000, 0)]
    [InlineData(32_000_000, 1)] // enough for them, but not for their children
    [InlineData(44_000_000, 1)]
    public void The_player_is_warned_if_biomass_will_run_out_within_a_day(double people, int warnings)
    {
        MakeHabitable();
        world.biomass = 200_000;
        city.population = people; // people need 180,000
        Step(1);
        Assert.Equal(warnings,
            Notice.Open.Count(static notice => notice.Title == "Lives in Danger" && notice.Text.Contains(": Biomass ↓")));
    }

    [Theory]
    [InlineData(4_000_000, 25)] // too much oxygen in 20 hours, when there will be more people than homes
    [InlineData(4_000_000, 100)]
    [InlineData(8_000_000, 25)]
    public void A_warning_states_how_many_homeless_people_will_die(double people, int growth)
    {
        MakeHabitable();
        world.biomass = 900_000;
        city.population = people;
        city.effects.AddEvent("Homes", Effect.Habitations, 4050000);
        world.effects.AddEvent("Algae", Effect.Oxygen, growth);
        world.RefreshValueCaches();

        Step(1);
        var forecast = ReadCount("born by then");
        for (var minute = 0; minute < QVGame.MinutesPerDay && world.canSupportFauna(); minute++)
            world.AdvanceMinutes(1);
        Assert.Equal(forecast, ReadCount("Died without a home"), 0.1 * forecast);

        static double ReadCount(string label) =>
            double.Parse(Notice.Open.Select(notice => Regex.Match(notice.Text, label + ": ([0-9,]+)"))
            .First(static match => match.Success).Groups[1].Value);
    }

    /// <summary>
    /// Tests that people are warned if their lives depend on a city that will be flooded within a day. Its facilities keep the
    /// air thin enough. An upgrade that is in progress there won't help.
    /// </summary>
    [Theory]
    [InlineData(10_000_000, false, "Water Pressure")]
    [InlineData(10_000_000, true, "Water Pressure")]
    [InlineData(1000, false, "Water")] // everybody has a home
    public void The_player_is_warned_if_the_loss_of_a_city_will_harm_other_cities(int people, bool isUpgrading, string dangers)
    {
        MakeHabitable();
        var shore = new QVCity(null, 0.5, 0.5, (world.seaLevel(true) + 3000) / world.elevationRange) { population = 10 };
        world.airPressure = 110000;
        AddFacility(shore, PressureDecrease2BiofixtureLab);
        AddFacility(shore, Habitations1HabUnit);
        world.cities.Add(shore);
        world.HoldSteady(Effect.Heat);
        city.population = people;
        city.elevation = 0.9;
        world.effects.AddEvent("Gas", Effect.Pressure, -shore.facilities[0].airPressure());
        if (isUpgrading)
            shore.facilities[0].beginUpgrade();

        Step(1);
        Assert.DoesNotContain(world.GetDangers(), static danger => danger.Target == QVGame.DangerTarget.People);

        world.effects.AddEvent("Rain", Effect.Water, 50);
        world.RefreshValueCaches();
        Assert.Equal(dangers, string.Join(' ', world.GetDangers().Select(static danger => danger.Zone)));

        Step(QVGame.MinutesPerDay * 30);
        Assert.Contains("ECOLOGICAL COLLAPSE", GetNewsTitles());
    }

    [Fact]
    public void Empty_cities_cause_no_warnings_about_people()
    {
        MakeHabitable();
        world.cities.Clear();
        for (var i = 0; i < 3; i++)
            world.cities.Add(new(null, 0.5, 0.5, 0.9));
        world.effects.AddEvent("Algae", Effect.Oxygen, 50);
        Step(1);
        Assert.DoesNotContain(world.GetDangers(), static danger => danger.Target == QVGame.DangerTarget.People);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void People_outside_do_not_depend_on_homes_in_the_population_forecast(int level)
    {
        MakeHabitable();
        var home = city.addFacilityOfLevel(Habitations3HabDome, 5);
        Assert.Equal(city.ForecastPopulation([])[^1].People, city.ForecastPopulation([home.PlanLevel(level)])[^1].People);
    }

    /// <summary>
    /// Tests that hunger is no danger if a Sky Farm will be finished in time. Without one, there will be too little food in 20
    /// hours.
    /// </summary>
    [Theory]
    [InlineData(18, 0)]
    [InlineData(23, 1)]
    public void Hunger_is_no_danger_if_a_Sky_Farm_will_be_finished_in_time(int hours, int dangers)
    {
        MakeHabitable();
        world.biomass = 200_000;
        city.population = 35_000_000;
        world.orbit.StartConstruction(QVSatelliteType.SkyFarm);
        world.orbit.constructSkyFarm.incrementWithCount((24 - hours) * 1800);
        Assert.Equal(dangers, world.GetDangers().Count());
    }

    /// <summary>
    /// Tests that people don't need a sea if a Sky Farm will be finished in time. The sea will be too low after half a day.
    /// </summary>
    [Theory]
    [InlineData(6, false)]
    [InlineData(23, true)]
    public void A_low_sea_is_no_danger_if_a_Sky_Farm_will_be_finished_in_time(int hours, bool isWarning)
    {
        MakeHabitable();
        world.hasStarted = true;
        world.tutorialStep = TutorialStep.Infinity;
        city.population = 1_000_000;
        world.effects.AddEvent("Drain", Effect.Water, -world.idealSeaLevel / QVGame.MinutesPerDay);
        world.orbit.StartConstruction(QVSatelliteType.SkyFarm);
        world.orbit.constructSkyFarm.incrementWithCount((24 - hours) * 1800);
        Assert.Equal(isWarning, Regex.IsMatch(ForecastText.DescribeAbsence(), @"people here will die \(Water|live outside"));
    }

    /// <summary>
    /// Tests that a player who keeps building still gets repeated warnings. An offer says nothing about a danger that it doesn't
    /// cause.
    /// </summary>
    [Fact]
    public void Buying_something_does_not_suppress_repeated_warnings()
    {
        MakeHabitable();
        city.population = 1_000_000;
        world.effects.AddEvent("Algae", Effect.Oxygen, 20);
        Step(1);
        Notice.Open.Single(static notice => notice.Title == "Lives in Danger").Close();

        for (var minute = 0; minute < 70; minute += 10)
        {
            Clock.Advance(TimeSpan.FromMinutes(10));
            Step(1);
            new Offer { Forecast = "\nMaintenance" }.SellTo(world);
        }
        Assert.Contains("Lives in Danger", Notice.Open.Select(static notice => notice.Title));
    }

    /// <summary>
    /// Tests that the player is warned at once if an offer has put plants in danger, because its question doesn't mention plants.
    /// </summary>
    [Fact]
    public void The_player_is_warned_at_once_if_a_purchase_endangers_plants()
    {
        MakeHabitable();
        world.oxygenContent = 260_000; // too much for people
        Step(1);
        new Offer
        {
            Forecast = "\nTomorrow",
            Deliver = () => world.effects.AddEvent("Heaters", Effect.Heat, 100),
        }.SellTo(world);
        Step(1);
        Assert.Contains("Lives in Danger", GetNewsTitles());
    }

    /// <summary>
    /// Tests that a player who leaves isn't called back for people who have homes. The sea will be frozen for a few hours, and
    /// there are enough homes for that time.
    /// </summary>
    [Fact]
    public void People_who_have_homes_are_no_reason_to_return()
    {
        MakeHabitable();
        world.hasStarted = true;
        world.tutorialStep = TutorialStep.Infinity;
        city.population = 2000;
        world.orbit.hasBuiltSoletta = true;
        world.orbit.solettaGoal = 240_000;
        world.baseSeaLevel = 1.1 * world.idealSeaLevel;
        world.effects.AddEvent("Rain", Effect.Water, 600);

        Step(1);
        Assert.DoesNotContain("(Water ↓)", ForecastText.DescribeAbsence());
    }

    [Fact]
    public void A_danger_that_only_lasts_a_few_hours_is_forecast()
    {
        MakeHabitable();
        city.population = 1_000_000;
        world.orbit.hasBuiltSoletta = true;
        world.orbit.solettaGoal = 240_000; // freezes more than half of the sea
        world.baseSeaLevel = 1.1 * world.idealSeaLevel;
        world.effects.AddEvent("Rain", Effect.Water, 600);
        world.RefreshValueCaches();
        Assert.Equal(QVFacilityZone.Water, world.GetDangers().First().Zone);

        for (var minute = 0; minute < 60; minute++)
            world.AdvanceMinutes(1);
        Assert.False(world.canSupportFauna());
    }

    [Fact]
    public void The_player_is_warned_about_plants_even_with_a_Sky_Farm()
    {
        MakeHabitable();
        city.population = 1_000_000;
        world.orbit.hasBuiltSkyFarm = true;
        world.effects.AddEvent("Drought", Effect.Water, -600);
        Step(1);
        Assert.EndsWith(": Water ↓ (12h 30m)", Notice.Open.Single(static notice => notice.Title == "Lives in Danger").Text);

        world.baseSeaLevel = 0;
        Step(1);
        Assert.DoesNotContain(Notice.Open, static notice => notice.Title == "Lives in Danger"); // there are no plants left to die
    }

    /// <summary>
    /// Tests that there is only a separate warning about plants if they will die of something that people survive. With a Sky
    /// Farm, for example, people no longer need a sea, but plants do.
    /// </summary>
    [Theory]
    [InlineData(false, new[] { "live outside" })]
    [InlineData(true, new[] { "plants will die", "live outside" })]
    public void Plants_have_their_own_warning_if_people_survive_the_cause(bool hasFarm, string[] expected)
    {
        MakeHabitable();
        city.population = 1_000_000;
        world.orbit.hasBuiltSkyFarm = hasFarm;
        world.effects.AddEvent("Drought", Effect.Water, -600);
        world.effects.AddEvent("Rust", Effect.Oxygen, -50);
        Step(1);
        Assert.Equal(expected,
            Summarize(Notice.Open.Where(static notice => notice.Title == "Lives in Danger")
            .Select(static notice => notice.Text)));
        Assert.Equal(expected,
            Summarize(world.notificationHistory.Where(static entry => entry.ValueForKey("title") == "Lives in Danger")
            .Select(static entry => entry.ValueForKey("message")!)));

        static IEnumerable<string> Summarize(IEnumerable<string> texts) =>
            texts.Select(static text => Regex.Match(text, "live outside|plants will die").Value);
    }

    [Fact]
    public void A_new_danger_updates_the_warning_and_the_soonest_comes_first()
    {
        MakeHabitable();
        city.population = 44_000_000;
        world.effects.AddEvent("Algae", Effect.Oxygen, 25); // too much in 20 hours
        Step(1);
        world.biomass = 181_000; // too little in about an hour
        Step(1);
        Step(1);

        const string Both = ": Biomass ↓ (1h 8m), Oxygen ↑ (14h 18m)";
        var messages = world.notificationHistory.Select(static entry => $"{entry.ValueForKey("message")}")
            .Where(static text => text.Contains("can't bear")).ToList();
        Assert.Equal([": Oxygen ↑ (14h 18m)", Both], messages.Select(static text => text[text.LastIndexOf(':')..]));
        // The first warning has been replaced, because it was incomplete.
        Assert.Equal([messages[1]],
            Notice.Open.Where(static notice => notice.Title == "Lives in Danger").Select(static notice => notice.Text));
        Assert.EndsWith(Both, world.DescribeDangers());
        Assert.Equal("Increase Biomass", world.currentMissions[^1].title);
        Assert.EndsWith(Both, world.currentMissions[^1].DescribeDanger());
    }

    [Fact]
    public void The_player_is_warned_about_a_flood_between_melting_and_evaporation()
    {
        world.airPressure = 100_000;
        world.baseHeat = 245_400;
        world.baseSeaLevel = world.elevationRange / 2;
        city.elevation = 0.45;
        world.effects.AddEvent("Volcanoes", Effect.Heat, 100); // 394 K by tomorrow
        Step(1);
        Assert.Contains("City Threatened", GetNewsTitles());
    }

    [Fact]
    public void A_high_sea_is_no_danger_to_life()
    {
        MakeHabitable();
        world.baseSeaLevel = world.idealSeaLevel * 2.5;
        city.elevation = 0.9;
        city.population = 10_000_000;
        Step(1);
        Step(1);
        Assert.DoesNotContain("Lives in Danger", GetNewsTitles());

        world.oxygenContent = 250_000;
        Step(1);
        Assert.Contains("Decrease Oxygen → 240,000 ppm", Notice.Open[^1].Text);
    }

    [Fact]
    public void Deaths_during_an_absence_are_counted_even_if_a_city_drowns()
    {
        MakeHabitable();
        city.population = 10_000_000;
        world.cities.Add(new(null, 0.7, 0.5, 0.201) { name = "Low", population = 1000 });
        world.HoldSteady(Effect.Heat);
        Step(1);

        world.effects.AddEvent("Rain", Effect.Water, 20);
        world.effects.AddEvent("Leak", Effect.Oxygen, 500);
        Step(14400);
        Assert.Contains("City Drowned", GetNewsTitles());
        Assert.Contains("without a home: 10,", Notice.Open.Single(static notice => notice.Title == "ECOLOGICAL COLLAPSE").Text);
    }

    /// <param name="wasHabitable">
    /// Whether people could live outside before the night. If not, this becomes possible during the night, but only for a while
    /// at first.
    /// </param>
    [Theory]
    [InlineData(true, true, "neighbors count each other")]
    [InlineData(false, true, "neighbors count each other")]
    [InlineData(true, false, "nobody is left")]
    public void Deaths_during_an_absence_are_reported_even_if_the_world_has_recovered(bool wasHabitable, bool hasHomes,
        string expectedText)
    {
        MakeHabitable();
        if (!hasHomes)
            city.facilities.Clear();
        world.biomass = 250_000;
        city.population = 400_000_000;
        Step(1);
        world.couldSupportFauna = wasHabitable;
        Step(12 * 1800);
        Assert.True(world.canSupportFauna());

        var news = Notice.Open.Single(static notice => notice.Title == "ECOLOGICAL COLLAPSE").Text;
        Assert.Contains("without a home: 47", news);
        Assert.Contains(expectedText, news);
    }

    /// <summary>
    /// Tests that a warning names as many people as will really die. A space elevator brings thousands more every hour, and a
    /// home that isn't finished in time saves nobody.
    /// </summary>
    [Fact]
    public void A_warning_states_as_many_deaths_as_will_really_occur()
    {
        MakeHabitable();
        city.siteID = "City";
        city.population = 100_000;
        world.orbit.hasBuiltSpaceElevator = true;
        world.orbit.elevatorBase = "City";
        var dome = new QVFacility(city);
        city.facilities.Add(dome);
        dome.beginConstructionOfType(Habitations3HabDome);
        dome.constructionTimer.iterationThreshold = 10 * 1800;
        world.effects.AddEvent("Algae", Effect.Oxygen, 100);

        Step(1);
        var forecast = ReadCount("Lives in Danger", "born by then");
        Step(9 * 1800);
        Assert.Equal(forecast, ReadCount("ECOLOGICAL COLLAPSE", "Died without a home"), 0.03 * forecast);

        static double ReadCount(string title, string label) =>
            double.Parse(Regex.Match(Notice.Open.First(notice => notice.Title == title).Text, $"{label}: ([0-9,]+)")
            .Groups[1].Value);
    }

    [Theory]
    [InlineData(250_000, 30_000, 0.4, true)] // ice melts
    [InlineData(250_000, -30_000, 0.4, false)]
    [InlineData(350_000, -30_000, 0.4, true)] // vapor turns into rain
    [InlineData(750_000, -30_000, 0.4, false)] // still too hot for rain
    [InlineData(250_000, 30_000, 0.9, false)] // ice melts, but the sea doesn't reach the city
    public void The_player_is_warned_if_melting_or_condensing_water_would_flood_a_city(double heat, double warming,
        double elevation, bool isWarning)
    {
        world.airPressure = 100_000;
        world.baseSeaLevel = world.elevationRange / 2;
        city.elevation = elevation;
        world.SetHeat(heat);
        Assert.Equal(isWarning, world.GetFloodWarning(heat + warming, heat) != "");
    }

    /// <summary>
    /// Tests that a warning disappears when it has come true, so that a player who left the game open overnight only reads the
    /// news.
    /// </summary>
    [Fact]
    public void A_warning_disappears_when_it_has_come_true()
    {
        MakeHabitable();
        city.population = 10_000_000;
        world.effects.AddEvent("Algae", Effect.Oxygen, 250);
        Step(1);
        Assert.Contains("Lives in Danger", GetNewsTitles());

        for (var minute = 0; minute < 180; minute++)
            Step(30);
        Assert.Contains("ECOLOGICAL COLLAPSE", GetNewsTitles());
        Assert.DoesNotContain(Notice.Open,
            static notice => notice.Title == "Lives in Danger" && notice.Text.Contains("live outside"));
    }

    [Fact]
    public void Outdated_news_about_life_disappears()
    {
        MakeHabitable();
        Step(1);
        world.oxygenContent = 260_000; // too much for people, but not for plants
        Step(1);
        Assert.Equal(["LIFE TAKES ROOT", "ECOLOGICAL COLLAPSE"],
            Notice.Open.Where(static notice => !notice.IsMessage).Select(static notice => notice.Title));
    }

    [Fact]
    public void Dismissing_all_expected_news_keeps_unexpected_news()
    {
        MakeHabitable();
        world.outposts.Add(new()
        {
            elevation = 1,
            modules = { new() { elevation = 1, resourceQuantity = 1, resourceScarcity = 1 } },
        });
        Step(1);
        for (var i = 0; i < 2; i++)
            world.AddNotificationPopup("News", "", "", NoticeKind.AsPlanned);
        var last = Notice.Open[^1];
        last.Choose(last.No!);
        Assert.Equal(["Mine Depleted", "LIFE TAKES ROOT", "A NEW WORLD"],
            Notice.Open.Where(static notice => !notice.IsMessage).Select(static notice => notice.Title));
    }

    [Theory]
    [InlineData("Earth")]
    [InlineData("Chibania")]
    [InlineData("Ruaumoko")]
    [InlineData("Asintmah")]
    public void Original_life_is_not_rewarded(string planet)
    {
        var inhabited = World(planet);
        inhabited.SetupPlanetSpecifics();
        var pointsBefore = QVArchiver.LoadAll().op;
        var oxygen = inhabited.oxygenContent;
        inhabited.incrementResources(1, 1);
        Assert.DoesNotContain(inhabited.notificationHistory,
            entry => entry.ValueForKey("title") is "LIFE TAKES ROOT" or "A NEW WORLD");

        inhabited.oxygenContent = 0;
        inhabited.incrementResources(1, 1);
        Assert.False(inhabited.couldSupportFlora);

        inhabited.oxygenContent = oxygen;
        inhabited.incrementResources(1, 1);
        Assert.Equal((true, pointsBefore), (inhabited.couldSupportFlora, QVArchiver.LoadAll().op));
    }

    [Theory]
    [InlineData(true, false, 40)]
    [InlineData(true, true, 20)]
    public void Life_on_a_generated_world_is_rewarded_once_across_games(bool hadPlants, bool hadAnimals, int points)
    {
        var record = new QVGeneratedWorld { hasAchievedFlora = hadPlants, hasAchievedFauna = hadAnimals };
        QVArchiver.Save(record, world.planetName);
        MakeHabitable();
        Step(1);
        Assert.Equal((points, true), (QVArchiver.LoadAll().op, record.hasAchievedFauna));
    }

    [Fact]
    public void People_without_homes_die_when_the_world_becomes_uninhabitable()
    {
        city.population = 4000;
        MakeHabitable();
        Step(1);
        Assert.Equal(4000, city.population, 1.0);

        world.oxygenContent = 0;
        Step(1);
        Assert.Equal(2500, city.population);

        city.facilities.Clear();
        Step(1);
        Assert.Equal((0, "City Abandoned"), (city.population, GetNewsTitles().Last()));

        Step(1);
        Assert.Single(GetNewsTitles(), "City Abandoned");
    }

    [Fact]
    public void Water_that_is_all_vapor_is_announced_as_hidden_oceans()
    {
        world.baseHeat = 400000;
        world.baseSeaLevel = 299990;
        world.effects.AddEvent("Comets", Effect.Water, 600);
        Step(1);
        Step(1);
        Assert.Equal(["Hidden Oceans"], GetNewsTitles());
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
        Assert.Equal((0, 0, 0.1f), (world.airPressure, world.oxygenContent, world.money)); // in single precision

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

    /// <summary>Advances the world after all cached values have expired.</summary>
    void Step(int count, int? realCount = null)
    {
        Clock.Advance(TimeSpan.FromSeconds(5));
        world.incrementResources(count, realCount ?? count);
    }

    string[] GetNewsTitles() => [.. world.notificationHistory.Select(entry => entry.ValueForKey("title")!)];

    void MakeHabitable()
    {
        world.baseHeat = 295400;
        world.airPressure = 100000;
        world.oxygenContent = 210000; // 300 K: all water is liquid
        world.baseSeaLevel = 600000;
        world.biomass = 300000;
        world.HoldSteady(Effect.Heat);
    }

    /// <summary>Sets the sea level, and makes the sea rise by a centimeter per minute.</summary>
    void RaiseSea(double sea)
    {
        world.baseHeat = 295400;
        world.airPressure = 100000;
        world.baseSeaLevel = sea;
        world.HoldSteady(Effect.Heat);
        if (world.effects.totalEffectForZone(Effect.Water) == 0)
            world.effects.AddEvent("Rain", Effect.Water, 1);
    }

    /// <summary>Adds a finished facility without showing a notice.</summary>
    static void AddFacility(QVCity city, QVFacilityType type) => city.facilities.Add(new(city)
    {
        type = type,
        level = 1,
        levelMax = 1,
    });

    static EqualityComparer<(double, double)> PairsWithin(double tolerance) => EqualityComparer<(double, double)>.Create((a, b) =>
        Math.Abs(a.Item1 - b.Item1) <= tolerance && Math.Abs(a.Item2 - b.Item2) <= tolerance);

    sealed class MovableClock : Clock
    {
        public DateTime Date { get; set; } = new(2030, 3, 31, 0, 59, 30, DateTimeKind.Utc);
        public int Hours { get; set; } = 1;

        public override DateTime UtcNow => Date;
        public override TimeSpan Monotonic => TimeSpan.Zero;
        public override TimeZoneInfo Zone => TimeZoneInfo.CreateCustomTimeZone("here", TimeSpan.FromHours(Hours), "here", "here");
    }
}
