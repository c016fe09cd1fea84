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
        Add(city, Habitations2HabComplex);
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(1, 0)] // halves are rounded to the nearest even number
    [InlineData(3, 2)]
    [InlineData(5, 2)]
    [InlineData(36000, 18000)]
    [InlineData(-86400, 0)] // the clock was set back
    [InlineData(13e9, 157_680_000)] // a corrupt date: 400 years count as ten
    public void Time_is_counted_in_steps_of_two_seconds(double seconds, long count)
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
    public void A_day_is_lived_once_however_the_clock_is_set(int error, bool isOpenedAgain)
    {
        world.hasStarted = true;
        world.speedMultiplier = 10;
        Play();
        SetClock(error);
        Play(); // time continues all the same
        SetClock(-error);
        Play();
        Assert.Equal(900, AppDelegate.currentGame.increments);

        Clock.Advance(TimeSpan.FromHours(1)); // an absence counts, too
        Play();
        Assert.Equal(900 + 18300, AppDelegate.currentGame.increments);

        void SetClock(int seconds)
        {
            Clock.SetDate(Time.UtcNow.AddSeconds(seconds));
            if (isOpenedAgain)
                OpenAgain();
        }
    }

    [Theory]
    [InlineData(60, 0, 10)]
    [InlineData(8 * 3600, 0, 1)]
    [InlineData(8 * 3600, -86400, 1)]
    public void A_night_with_the_lid_shut_lasts_no_longer_than_a_night(int seconds, int clockError, int speed)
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
    public void A_fast_world_is_built_no_faster()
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
    public void A_clock_that_was_ahead_stops_no_world()
    {
        world.hasStarted = true;
        Clock.SetDate(Time.UtcNow.AddYears(5));
        world.paused = true;
        world.paused = false;
        Clock.SetDate(Time.UtcNow.AddYears(-5));
        OpenAgain();
        Play();
        Assert.Equal(30, AppDelegate.currentGame.increments);

        AppDelegate.currentGame.saveGame(false);
        Clock.Advance(TimeSpan.FromHours(8));
        OpenAgain();
        Play();
        Assert.Equal(30 + 14400 + 30, AppDelegate.currentGame.increments);
    }

    [Fact]
    public void A_saved_world_does_not_care_for_the_hour_of_the_place()
    {
        var clock = new Travellers();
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
    public void A_minute()
    {
        world.money = 1000;
        world.HoldSteady(Effect.Heat);
        world.effects.AddEvent("Volcano", Effect.Pressure, 30);
        world.effects.AddEvent("Tax", Effect.Money, 3);
        city.effects.AddEvent("Sun", Effect.Heat, 15);
        city.effects.AddEvent("Festival", Effect.Money, 6);
        var colony = world.orbit.moons[0];
        colony.population = 1000;
        Add(colony, Habitations1HabUnit);
        Add(colony, HeatIncrease1HeatingCluster); // doesn't warm the planet

        Step(30);
        Assert.Equal(30, world.increments);
        Assert.Equal((218015, 640, 1750, 100000, 0),
            (world.baseHeat, world.airPressure, world.oxygenContent, world.baseSeaLevel, world.biomass)); // homes add oxygen
        Assert.Equal(1000 + 3 + 6 - 1 - 0.5 - 0.5, world.money);
        Assert.Equal((1000.5, 100), (city.population, colony.population), Close(0.001)); // limited by the colony's homes
    }

    [Theory]
    [InlineData(0, 100)] // the save is from before the absence, which would be repeated after a crash
    [InlineData(1, 18100)]
    public void A_world_on_the_disk_belongs_to_its_moment(int stepsMore, int increments)
    {
        world.hasStarted = true;
        world.increments = 100;
        world.mineBoostSecondsRemaining = 40000;
        var leaving = Time.UtcNow;
        Clock.Advance(TimeSpan.FromHours(10));
        world.incrementResourcesFromLast();
        if (stepsMore > 0)
            world.incrementResources(1, 1);
        Assert.Equal((increments, leaving.AddHours(10 * stepsMore), 40000 - stepsMore * 36000), OnDisk());
    }

    [Fact]
    public void A_step_that_asks_for_saves_gets_one_at_its_end()
    {
        world.hasStarted = true;
        world.increments = 100;
        world.zorazovodTimer = Due(() => world.saveGame(false));
        Clock.Advance(TimeSpan.FromMinutes(1));
        world.incrementResourcesFromLast();
        Assert.Equal((130, Time.UtcNow, 0), OnDisk());
    }

    [Fact]
    public void A_step_that_fails_leaves_the_disk_as_it_was()
    {
        world.hasStarted = true;
        world.increments = 100;
        var leaving = Time.UtcNow;
        world.trappistTimer = Due(() => world.saveGame(false));
        world.zorazovodTimer = Due(() => throw new InvalidOperationException());
        Clock.Advance(TimeSpan.FromMinutes(1));
        Assert.Throws<InvalidOperationException>(world.incrementResourcesFromLast);
        Assert.Equal((100, leaving, 0), OnDisk());
    }

    [Fact]
    public void Nothing_is_done_where_nobody_lives()
    {
        city.population = 0.4;
        city.previousPopulation = 0.4;
        Add(city, HeatIncrease2Borehole);
        city.effects.AddEvent("Sun", Effect.Heat, 15);
        world.money = 1000;
        Step(30);
        Assert.Equal((218000, 1740, 1000, 0), (world.baseHeat, world.oxygenContent, world.money, city.effects.countOfEffects()));
        Assert.Empty(Notice.Open);
    }

    [Fact]
    public void Speed_counts_for_growth_but_not_for_dates()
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
    public void A_boost_is_no_shorter_and_no_longer_in_one_step_than_in_many(int steps)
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
    public void A_paused_world_waits_but_boosts_run_down()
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
    public void Lost_places_are_forgotten_by_trade()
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
    public void Sea_and_lava_take_cities(double elevation, double heat, bool isLost, string? title)
    {
        // The sea covers half of the elevation range, and rises.
        Flood(1_500_000);
        if (heat > 0)
        {
            world.baseHeat = heat - world.naturalHeatFromPressure();
            world.baseSeaLevel = 0;
        }
        city.elevation = elevation;
        world.orbit.hasBuiltSpaceElevator = true;
        world.orbit.elevatorBase = city.siteID;
        Step(1);
        Assert.Equal(title == null ? [] : [title], Titles());
        Assert.Equal((isLost, !isLost), (world.cities.Count == 0, world.orbit.hasBuiltSpaceElevator));
    }

    /// <summary>Tests that new arrivals who found no home don't count among the drowned.</summary>
    [Fact]
    public void No_more_people_drown_than_live_there()
    {
        Step(1);
        CloseNotices();
        Flood(1_500_000);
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
    public void Who_has_lived_outside_drowns_with_the_city()
    {
        MakeFit();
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
    public void Sea_and_lava_take_outposts_and_mines(double elevation, double heat, string title)
    {
        Flood(1_500_000);
        if (heat > 0)
        {
            world.baseHeat = heat - world.naturalHeatFromPressure();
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
        Assert.Equal(isLost ? [title] : [title, title], Titles()); // the mines of a lost outpost aren't mentioned
        Assert.Equal((isLost ? 1 : 2, isLost ? 3 : 1), (world.outposts.Count, outpost.modules.Count));
        Assert.Equal(90, outpost.modules[^1].resourceQuantity); // the mine has still worked in this step
        if (!isLost)
        {
            Assert.Equal("Ridge Gamma has been submerged beneath the rising sea levels of Mars!",
                world.notificationHistory[1].ValueForKey("message"));
        }
    }

    [Fact]
    public void People_flee_to_another_city_if_there_is_one()
    {
        Flood(1_500_000);
        city.elevation = 0.503;
        city.warnedAboutEvacuation = true;
        Add(city, Habitations3HabDome);
        city.population = 10000;
        Step(1);
        Assert.Equal(10000, city.population, 1.0);

        var refuge = new QVCity(null, 0.1, 0.1, 1) { name = "There" };
        world.cities.Add(refuge);
        Add(refuge, Habitations2HabComplex);
        refuge.population = 0;
        Step(30);
        Assert.Equal((9900, 100), (city.population, refuge.population), Close(10)); // 1% flee per minute, and a few are born
    }

    [Fact]
    public void An_elevator_needs_its_city()
    {
        world.orbit.hasBuiltSpaceElevator = true;
        world.orbit.elevatorBase = "gone";
        Step(1);
        Assert.False(world.orbit.hasBuiltSpaceElevator);
    }

    [Fact]
    public void Life_comes_and_goes_and_pays_once()
    {
        MakeFit();
        Step(1);
        Assert.Equal(["LIFE TAKES ROOT", "A NEW WORLD"], Titles());
        Assert.Equal((true, true, 50), (world.hasAchievedFlora, world.hasAchievedFauna, QVArchiver.LoadAll().op));

        world.airPressure = 5000;
        Step(1);
        Assert.Equal(["BIOSPHERE COLLAPSE", "ECOLOGICAL COLLAPSE"], Titles().Skip(2));
        Assert.Equal(0, world.biomass);

        MakeFit();
        Step(1);
        Assert.Equal(("Mission Complete", 50), (Titles()[^1], QVArchiver.LoadAll().op)); // the mission was to restore life
        Assert.EndsWith("Increase Pressure → 10,000 Pa", world.notificationHistory[2].ValueForKey("message"));
        Assert.All(world.notificationHistory.Skip(4).SkipLast(1),
            static entry => Assert.Contains(" again", entry.ValueForKey("message")));
    }

    [Theory]
    [InlineData(QVFaction.UNSA, 1)]
    [InlineData(QVFaction.Sons, 0)] // this faction wants the world as it was
    public void Paradise_is_told_of_once(QVFaction faction, int times)
    {
        world.setFaction(faction);
        MakeFit();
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
        Assert.Equal(times, Titles().Count(static title => title == "PARADISE"));
    }

    [Fact]
    public void Whoever_builds_too_much_hears_what_it_will_do_tomorrow()
    {
        MakeFit();
        city.population = 10_000_000;
        Step(1);
        Assert.DoesNotContain("Lives in Danger", Titles());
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
    public void A_danger_is_read_first_and_last()
    {
        MakeFit();
        city.population = 10_000_000;
        Step(1);
        foreach (var notice in Notice.Open.ToList())
            notice.Close();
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
    public void Who_flees_from_the_sea_will_need_a_home_elsewhere()
    {
        MakeFit();
        var low = new QVCity(null, 0.2, 0.5, (world.baseSeaLevel + 9000) / world.elevationRange) { population = 10_000_000 };
        world.cities.Add(low);
        world.HoldSteady(Effect.Heat);
        world.effects.AddEvent("Rain", Effect.Water, 100);
        Step(1);
        var ahead = world.GetForecast();
        Assert.Equal((true, low), (low.isEvacuating(), ahead.LostCities.Single().City));
        Assert.True(ahead.CountHomeless(300) > world.population() - world.habitations());
    }

    /// <summary>
    /// Tests that warnings aren't repeated all the time when little time is left. At ten times the speed, the last half hour
    /// takes three minutes.
    /// </summary>
    [Fact]
    public void Who_has_little_time_left_is_not_told_so_all_the_time()
    {
        MakeFit();
        city.population = 10_000_000;
        world.effects.AddEvent("Algae", Effect.Oxygen, 500); // too much oxygen within an hour
        var told = 0;
        for (; world.canSupportFauna(); Step(10, 1))
        {
            told += Notice.Open.Count(static notice => notice.Title == "Lives in Danger");
            CloseNotices();
        }
        Assert.Equal(2, told);
    }

    [Theory]
    [InlineData(10_000_000, 0)]
    [InlineData(32_000_000, 1)] // enough for them, but not for their children
    [InlineData(44_000_000, 1)]
    public void Whoever_eats_more_than_grows_hears_that_there_will_be_too_little_tomorrow(double people, int warnings)
    {
        MakeFit();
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
    public void Who_has_no_home_by_then_is_counted(double people, int growth)
    {
        MakeFit();
        world.biomass = 900_000;
        city.population = people;
        city.effects.AddEvent("Homes", Effect.Habitations, 4050000);
        world.effects.AddEvent("Algae", Effect.Oxygen, growth);
        world.RefreshValueCaches();
        Step(1);
        var forecast = Count("born by then");
        for (var minute = 0; minute < QVGame.MinutesPerDay && world.canSupportFauna(); minute++)
            world.incrementResources(30, 30);
        Assert.Equal(forecast, Count("Died without a home"), 0.1 * forecast);

        static double Count(string what) =>
            double.Parse(Notice.Open.Select(notice => Regex.Match(notice.Text, what + ": ([0-9,]+)"))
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
    public void Who_lives_on_what_a_drowning_city_does_is_warned(int people, bool isUpgrading, string dangers)
    {
        MakeFit();
        var shore = new QVCity(null, 0.5, 0.5, (world.seaLevel(true) + 3000) / world.elevationRange) { population = 10 };
        world.airPressure = 110000;
        Add(shore, PressureDecrease2BiofixtureLab);
        Add(shore, Habitations1HabUnit);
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
        Assert.Contains("ECOLOGICAL COLLAPSE", Titles());
    }

    [Fact]
    public void Empty_cities_have_nobody_to_warn()
    {
        MakeFit();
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
    public void Who_loses_his_home_is_still_there_tomorrow(int level)
    {
        MakeFit();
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
    public void Hunger_that_farms_in_orbit_will_end_in_time_is_no_danger(int hours, int dangers)
    {
        MakeFit();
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
    public void Who_will_be_fed_from_orbit_needs_no_sea(int hours, bool isTold)
    {
        MakeFit();
        world.hasStarted = true;
        world.tutorialStep = TutorialStep.Infinity;
        city.population = 1_000_000;
        world.effects.AddEvent("Drain", Effect.Water, -world.idealSeaLevel / QVGame.MinutesPerDay);
        world.orbit.StartConstruction(QVSatelliteType.SkyFarm);
        world.orbit.constructSkyFarm.incrementWithCount((24 - hours) * 1800);
        Assert.Equal(isTold, Regex.IsMatch(ForecastText.DescribeAbsence(), @"people here will die \(Water|live outside"));
    }

    /// <summary>
    /// Tests that a player who keeps building still gets repeated warnings. An offer says nothing about a danger that it doesn't
    /// cause.
    /// </summary>
    [Fact]
    public void Who_builds_all_the_time_is_warned_again_all_the_same()
    {
        MakeFit();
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
    public void Who_builds_what_kills_plants_hears_of_it_at_once()
    {
        MakeFit();
        world.oxygenContent = 260_000; // too much for people
        Step(1);
        new Offer
        {
            Forecast = "\nTomorrow",
            Deliver = () => world.effects.AddEvent("Heaters", Effect.Heat, 100),
        }.SellTo(world);
        Step(1);
        Assert.Contains("Lives in Danger", Titles());
    }

    /// <summary>
    /// Tests that a player who leaves isn't called back for people who have homes. The sea will be frozen for a few hours, and
    /// there are enough homes for that time.
    /// </summary>
    [Fact]
    public void Nobody_is_called_back_for_those_who_have_homes()
    {
        MakeFit();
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
    public void What_comes_back_within_the_day_is_foretold()
    {
        MakeFit();
        city.population = 1_000_000;
        world.orbit.hasBuiltSoletta = true;
        world.orbit.solettaGoal = 240_000; // freezes more than half of the sea
        world.baseSeaLevel = 1.1 * world.idealSeaLevel;
        world.effects.AddEvent("Rain", Effect.Water, 600);
        world.RefreshValueCaches();
        Assert.Equal(QVFacilityZone.Water, world.GetDangers().First().Zone);
        for (var minute = 0; minute < 60; minute++)
            world.incrementResources(30, 30);
        Assert.False(world.canSupportFauna());
    }

    [Fact]
    public void Plants_are_missed_also_where_farms_in_orbit_feed_everybody()
    {
        MakeFit();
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
    public void Plants_are_named_besides_people_where_they_die_of_something_else(bool hasFarm, string[] told)
    {
        MakeFit();
        city.population = 1_000_000;
        world.orbit.hasBuiltSkyFarm = hasFarm;
        world.effects.AddEvent("Drought", Effect.Water, -600);
        world.effects.AddEvent("Rust", Effect.Oxygen, -50);
        Step(1);
        Assert.Equal(told,
            Gist(Notice.Open.Where(static notice => notice.Title == "Lives in Danger").Select(static notice => notice.Text)));
        Assert.Equal(told,
            Gist(world.notificationHistory.Where(static entry => entry.ValueForKey("title") == "Lives in Danger")
            .Select(static entry => entry.ValueForKey("message")!)));

        static IEnumerable<string> Gist(IEnumerable<string> texts) =>
            texts.Select(static text => Regex.Match(text, "live outside|plants will die").Value);
    }

    [Fact]
    public void A_new_danger_is_told_at_once_and_the_soonest_is_named_first()
    {
        MakeFit();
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
    public void Cities_hear_of_the_sea_between_ice_and_vapor()
    {
        world.airPressure = 100_000;
        world.baseHeat = 245_400;
        world.baseSeaLevel = world.elevationRange / 2;
        city.elevation = 0.45;
        world.effects.AddEvent("Volcanoes", Effect.Heat, 100); // 394 K by tomorrow
        Step(1);
        Assert.Contains("City Threatened", Titles());
    }

    [Fact]
    public void No_sea_is_too_high_for_life()
    {
        MakeFit();
        world.baseSeaLevel = world.idealSeaLevel * 2.5;
        city.elevation = 0.9;
        city.population = 10_000_000;
        Step(1);
        Step(1);
        Assert.DoesNotContain("Lives in Danger", Titles());
        world.oxygenContent = 250_000;
        Step(1);
        Assert.Contains("Decrease Oxygen → 240,000 ppm", Notice.Open[^1].Text);
    }

    [Fact]
    public void The_dead_of_a_night_are_counted_also_when_the_sea_takes_a_city()
    {
        MakeFit();
        city.population = 10_000_000;
        world.cities.Add(new(null, 0.7, 0.5, 0.201) { name = "Low", population = 1000 });
        world.HoldSteady(Effect.Heat);
        Step(1);
        world.effects.AddEvent("Rain", Effect.Water, 20);
        world.effects.AddEvent("Leak", Effect.Oxygen, 500);
        Step(14400);
        Assert.Contains("City Drowned", Titles());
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
    public void Who_starves_at_night_is_read_of_also_if_plants_have_grown_back_by_the_morning(bool wasHabitable, bool hasHomes,
    string end)
    {
        MakeFit();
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
        Assert.Contains(end, news);
    }

    /// <summary>
    /// Tests that a warning names as many people as will really die. A space elevator brings thousands more every hour, and a
    /// home that isn't finished in time saves nobody.
    /// </summary>
    [Fact]
    public void The_evening_names_as_many_as_will_die()
    {
        MakeFit();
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
        var forecast = Count("Lives in Danger", "born by then");
        Step(9 * 1800);
        Assert.Equal(forecast, Count("ECOLOGICAL COLLAPSE", "Died without a home"), 0.03 * forecast);

        static double Count(string title, string what) =>
            double.Parse(Regex.Match(Notice.Open.First(notice => notice.Title == title).Text, $"{what}: ([0-9,]+)")
            .Groups[1].Value);
    }

    [Theory]
    [InlineData(250_000, 30_000, 0.4, true)] // ice melts
    [InlineData(250_000, -30_000, 0.4, false)]
    [InlineData(350_000, -30_000, 0.4, true)] // vapor turns into rain
    [InlineData(750_000, -30_000, 0.4, false)] // still too hot for rain
    [InlineData(250_000, 30_000, 0.9, false)] // ice melts, but the sea doesn't reach the city
    public void Hidden_water_is_told_of_where_it_would_drown_a_city(double heat, double warmth, double elevation, bool isTold)
    {
        world.airPressure = 100_000;
        world.baseSeaLevel = world.elevationRange / 2;
        city.elevation = elevation;
        world.baseHeat = heat - world.naturalHeatFromPressure();
        Assert.Equal(isTold, world.GetFloodWarning(heat + warmth, heat) != "");
    }

    /// <summary>
    /// Tests that a warning disappears when it has come true, so that a player who left the game open overnight only reads the
    /// news.
    /// </summary>
    [Fact]
    public void Who_reads_of_a_collapse_is_not_warned_of_it_after_that()
    {
        MakeFit();
        city.population = 10_000_000;
        world.effects.AddEvent("Algae", Effect.Oxygen, 250);
        Step(1);
        Assert.Contains("Lives in Danger", Titles());
        for (var minute = 0; minute < 180; minute++)
            Step(30);
        Assert.Contains("ECOLOGICAL COLLAPSE", Titles());
        Assert.DoesNotContain(Notice.Open,
            static notice => notice.Title == "Lives in Danger" && notice.Text.Contains("live outside"));
    }

    [Fact]
    public void Nobody_reads_of_a_life_that_is_over()
    {
        MakeFit();
        Step(1);
        world.oxygenContent = 260_000; // too much for people, but not for plants
        Step(1);
        Assert.Equal(["LIFE TAKES ROOT", "ECOLOGICAL COLLAPSE"],
            Notice.Open.Where(static notice => !notice.IsMessage).Select(static notice => notice.Title));
    }

    [Fact]
    public void What_nobody_expects_is_not_dismissed_with_all_the_rest()
    {
        MakeFit();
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
    public void Life_that_was_there_before_the_player_pays_nothing(string planet)
    {
        var inhabited = World(planet);
        inhabited.SetupPlanetSpecifics();
        var points = QVArchiver.LoadAll().op;
        var oxygen = inhabited.oxygenContent;
        inhabited.incrementResources(1, 1);
        Assert.DoesNotContain(inhabited.notificationHistory,
            entry => entry.ValueForKey("title") is "LIFE TAKES ROOT" or "A NEW WORLD");

        inhabited.oxygenContent = 0;
        inhabited.incrementResources(1, 1);
        Assert.False(inhabited.couldSupportFlora);
        inhabited.oxygenContent = oxygen;
        inhabited.incrementResources(1, 1);
        Assert.Equal((true, points), (inhabited.couldSupportFlora, QVArchiver.LoadAll().op));
    }

    [Theory]
    [InlineData(true, false, 40)]
    [InlineData(true, true, 20)]
    public void A_generated_world_remembers_what_lived_there_in_other_games(bool hadPlants, bool hadAnimals, int points)
    {
        var record = new QVGeneratedWorld { hasAchievedFlora = hadPlants, hasAchievedFauna = hadAnimals };
        QVArchiver.Save(record, world.planetName);
        MakeFit();
        Step(1);
        Assert.Equal((points, true), (QVArchiver.LoadAll().op, record.hasAchievedFauna));
    }

    [Fact]
    public void A_dying_world_has_room_only_where_there_are_homes()
    {
        city.population = 4000;
        MakeFit();
        Step(1);
        Assert.Equal(4000, city.population, 1.0);
        world.oxygenContent = 0;
        Step(1);
        Assert.Equal(2500, city.population);

        city.facilities.Clear();
        Step(1);
        Assert.Equal((0, "City Abandoned"), (city.population, Titles().Last()));
        Step(1);
        Assert.Single(Titles(), "City Abandoned");
    }

    [Fact]
    public void Hot_worlds_hide_their_oceans()
    {
        world.baseHeat = 400000;
        world.baseSeaLevel = 299990;
        world.effects.AddEvent("Comets", Effect.Water, 600);
        Step(1);
        Step(1);
        Assert.Equal(["Hidden Oceans"], Titles());
    }

    [Fact]
    public void All_values_have_bounds()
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

        MakeFit();
        world.biomass = 1e9;
        Step(1);
        Assert.Equal(QVConstants.QVGameMaximumBiomass(QVPlanetSize.Small), world.biomass, 0.1);
    }

    [Fact]
    public void What_is_due_first_acts_first()
    {
        List<int> order = [];
        world.worldkillerTimer = Note(4000);
        world.orbit.constructShield = Note(3000);
        world.worldkillerRescueTimer = Note(2000);
        world.trappistTimer = Note(1000);
        Step(18000);
        Assert.Equal([1000, 2000, 3000, 4000], order);

        RKCountdown Note(int seconds) => Due(() => order.Add(seconds), seconds);
    }

    [Fact]
    public void A_world_that_comes_back_finishes_what_is_overdue()
    {
        var late = Site(1);
        var due = Site(0);
        world.checkForCompletedConstruction();
        Assert.Equal((HeatIncrease1HeatingCluster, Empty), (late.type, due.type));

        QVFacility Site(int late)
        {
            var site = new QVFacility(city);
            city.facilities.Add(site);
            site.beginConstructionOfType(HeatIncrease1HeatingCluster);
            site.constructionTimer.iterations = site.constructionTimer.iterationThreshold + late;
            return site;
        }
    }

    /// <summary>Plays for a minute.</summary>
    void Play()
    {
        for (var step = 0; step < 30; step++)
        {
            Clock.Advance(TimeSpan.FromSeconds(2));
            AppDelegate.currentGame.incrementResourcesFromLast();
        }
    }

    static void OpenAgain() => AppDelegate.currentGame = Records.Read<QVGame>(Records.Write(AppDelegate.currentGame));

    static RKCountdown Due(Action action, int seconds = 2)
    {
        var countdown = new RKCountdown(seconds, action, false);
        countdown.startCountdown();
        return countdown;
    }

    (long Increments, DateTime Moment, int Boost) OnDisk()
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

    string[] Titles() => [.. world.notificationHistory.Select(entry => entry.ValueForKey("title")!)];

    void MakeFit()
    {
        world.baseHeat = 295400;
        world.airPressure = 100000;
        world.oxygenContent = 210000; // 300 K: all water is liquid
        world.baseSeaLevel = 600000;
        world.biomass = 300000;
        world.HoldSteady(Effect.Heat);
    }

    /// <summary>Sets the sea level, and makes the sea rise by a centimeter per minute.</summary>
    void Flood(double sea)
    {
        world.baseHeat = 295400;
        world.airPressure = 100000;
        world.baseSeaLevel = sea;
        world.HoldSteady(Effect.Heat);
        if (world.effects.totalEffectForZone(Effect.Water) == 0)
            world.effects.AddEvent("Rain", Effect.Water, 1);
    }

    /// <summary>Adds a finished facility without showing a notice.</summary>
    static void Add(QVCity city, QVFacilityType type) => city.facilities.Add(new(city) { type = type, level = 1, levelMax = 1 });

    static EqualityComparer<(double, double)> Close(double tolerance) => EqualityComparer<(double, double)>.Create((a, b) =>
        Math.Abs(a.Item1 - b.Item1) <= tolerance && Math.Abs(a.Item2 - b.Item2) <= tolerance);

    sealed class Travellers : Clock
    {
        public DateTime Date { get; set; } = new(2030, 3, 31, 0, 59, 30, DateTimeKind.Utc);
        public int Hours { get; set; } = 1;

        public override DateTime UtcNow => Date;
        public override TimeSpan Monotonic => TimeSpan.Zero;
        public override TimeZoneInfo Zone => TimeZoneInfo.CreateCustomTimeZone("here", TimeSpan.FromHours(Hours), "here", "here");
    }
}
