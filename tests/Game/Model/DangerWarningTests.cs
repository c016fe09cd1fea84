using System.Text.RegularExpressions;
using Verdanova.Engine;
using Verdanova.Game;
using static Verdanova.World.QVFacilityType;

namespace Verdanova.Tests;

public class DangerWarningTests : StepTest
{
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
        var news = Notice.Open.Single(static notice => notice.Title == "ECOLOGICAL COLLAPSE").Text;
        Assert.Contains("without a home: 9,998,", news);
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
        var homeless = forecast.CountHomeless(300);
        for (var minute = 0; minute < 300; minute++)
            world.AdvanceMinutes(1);
        Assert.Equal([city], world.cities);
        Assert.Equal(city.population - city.habitations, homeless, 0.05 * homeless);
    }

    /// <summary>
    /// Tests that warnings aren't repeated all the time when little time is left. At ten times the speed, the last hour takes six
    /// minutes.
    /// </summary>
    [Theory]
    [InlineData(500, 1)] // too much oxygen within an hour
    [InlineData(150, 2)] // within four hours
    public void The_player_is_not_reminded_of_a_danger_that_was_already_urgent(int growth, int expectedWarnings)
    {
        MakeHabitable();
        city.population = 10_000_000;
        world.effects.AddEvent("Algae", Effect.Oxygen, growth);
        var warnings = 0;
        for (; world.canSupportFauna(); Step(10, 1))
        {
            warnings += Notice.Open.Count(static notice => notice.Title == "Lives in Danger");
            CloseNotices();
        }
        Assert.Equal(expectedWarnings, warnings);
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
        Assert.Equal(world.GetForecast().GetPopulation(city).People,
            world.GetForecast(home.PlanLevel(level)).GetPopulation(city).People);
    }

    /// <summary>
    /// Tests that hunger is no danger if a Sky Farm will be finished in time. Without one, there will be too little food in 20
    /// hours of the world's time. At high speed, they pass in two hours, but construction takes as long as always.
    /// </summary>
    [Theory]
    [InlineData(18, 1, false)]
    [InlineData(23, 1, true)]
    [InlineData(1, 10, false)]
    [InlineData(3, 10, true)]
    public void Hunger_is_no_danger_if_a_Sky_Farm_will_be_finished_in_time(int hours, int speed, bool isWarning)
    {
        MakeHabitable();
        world.biomass = 200_000;
        city.population = 35_000_000;
        world.orbit.StartConstruction(QVSatelliteType.SkyFarm);
        world.orbit.constructSkyFarm.incrementWithCount((24 - hours) * 1800);
        world.speedMultiplier = speed;
        Step(speed, 1);
        Assert.Equal(isWarning, GetNewsTitles().Contains("Lives in Danger"));
    }

    /// <summary>
    /// Tests that a forecast names what will really kill people. Oxygen is too low at first, and too high after half a day. In
    /// between, people live outside.
    /// </summary>
    [Fact]
    public void A_forecast_names_the_cause_of_death_even_if_nobody_can_live_outside_yet()
    {
        MakeHabitable();
        world.oxygenContent = 170_000;
        city.population = 10_000_000;
        world.effects.AddEvent("Algae", Effect.Oxygen, 100);
        var danger = world.GetDangers().Single(static danger => danger.Target == QVGame.DangerTarget.People);
        Assert.Equal((QVFacilityZone.Oxygen, true), danger.Cause);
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
    /// Tests that a player who keeps building is still told when a danger has come much closer. An offer says nothing about a
    /// danger that it doesn't cause.
    /// </summary>
    [Fact]
    public void Buying_something_does_not_suppress_repeated_warnings()
    {
        MakeHabitable();
        city.population = 1_000_000;
        world.effects.AddEvent("Algae", Effect.Oxygen, 100);
        Step(1);
        Notice.Open.Single(static notice => notice.Title == "Lives in Danger").Close();

        for (var minute = 0; minute < 240; minute += 10)
        {
            Step(10 * QVMine.IncrementsPerMinute);
            new Offer { Forecast = "\nMaintenance" }.AcceptFor(world);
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
        }.AcceptFor(world);
        Step(1);
        Assert.Contains("Lives in Danger", GetNewsTitles());
    }

    /// <summary>
    /// Tests that the player is warned at once if an offer, such as a power boost, will soon kill people. The question only says
    /// what the next day will bring.
    /// </summary>
    [Fact]
    public void The_player_is_warned_at_once_if_an_offer_will_soon_kill_people()
    {
        MakeHabitable();
        city.population = 10_000_000;
        Step(1);
        new Offer
        {
            Forecast = "\nTomorrow",
            Deliver = () => world.effects.AddEvent("Algae", Effect.Oxygen, 1000), // too much oxygen in half an hour
        }.AcceptFor(world);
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
        world.RefreshValueCaches();
        Step(1);
        Step(1);

        const string Both = ": Biomass ↓ (1h 9m), Oxygen ↑ (14h 18m)";
        Assert.EndsWith(Both, Notice.Open.Single(static notice => notice.Title == "Lives in Danger").Text);
        Assert.Single(GetNewsTitles(), "Lives in Danger"); // nobody has read the first warning, which was incomplete
        Assert.EndsWith(Both, world.DescribeDangers(world.GetDangers()));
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

    /// <summary>Tests that the player isn't warned whenever a sea that is close to a city begins to rise by a little.</summary>
    [Fact]
    public void A_close_but_harmless_sea_causes_a_single_warning()
    {
        const double Sea = 600_000;
        city.elevation = (Sea + 30_000) / world.elevationRange;
        for (var i = 0; i < 2; i++)
        {
            RaiseSea(Sea);
            world.RefreshValueCaches();
            Step(1);

            world.effects.effects = []; // the sea stops rising
            world.HoldSteady(Effect.Heat);
            world.RefreshValueCaches();
            Clock.Advance(TimeSpan.FromMinutes(70));
            Step(1);
        }
        Assert.Single(GetNewsTitles(), "City Threatened");
    }

    /// <summary>
    /// Tests that a warning with the time that is left replaces the notice about a close sea. That notice never covers a more
    /// urgent one.
    /// </summary>
    [Fact]
    public void A_flood_warning_replaces_the_notice_about_a_close_sea()
    {
        MakeHabitable();
        city.population = 10_000_000;
        city.elevation = (world.baseSeaLevel + 40_000) / world.elevationRange;
        world.effects.AddEvent("Rain", Effect.Water, 1);
        world.effects.AddEvent("Algae", Effect.Oxygen, 50);
        Step(1);
        Assert.StartsWith("Rising sea levels on Mars are approaching Here.", FindCityWarning().Text);
        Assert.Equal("Lives in Danger", Notice.Open[^1].Title);

        world.effects.AddEvent("Rain", Effect.Water, 200);
        world.RefreshValueCaches();
        Step(1);
        Notice.CloseOutdated();
        Assert.StartsWith("Under water within a day: Here", FindCityWarning().Text);

        static Notice FindCityWarning() => Assert.Single(Notice.Open, static notice => notice.Title == "City Threatened");
    }

    /// <summary>
    /// Tests that nobody dies without a warning because the danger was over for a moment, which closes an unread notice.
    /// </summary>
    [Fact]
    public void An_urgent_warning_that_nobody_has_read_returns_with_the_danger()
    {
        MakeHabitable();
        city.population = 10_000_000;
        var harmlessEffects = world.effects.effects.ToList();
        for (var i = 0; i < 2; i++)
        {
            world.effects.AddEvent("Algae", Effect.Oxygen, 1000); // too much oxygen in half an hour
            world.RefreshValueCaches();
            Step(30);
            Assert.Contains(Notice.Open, static notice => notice.Title == "Lives in Danger");

            world.effects.effects = [.. harmlessEffects];
            world.RefreshValueCaches();
            Step(30);
            Assert.DoesNotContain(Notice.Open, static notice => notice.Title == "Lives in Danger");
        }
    }

    /// <summary>
    /// Tests that a player who comes back to the open game after hours sees the most urgent warning first, even if others are
    /// newer, and that all warnings say how much time is left now.
    /// </summary>
    [Fact]
    public void The_most_urgent_warning_stays_in_front_and_all_stay_up_to_date()
    {
        new Node("Canvas").Add<Canvas>();
        NoticePopup.Begin();
        MakeHabitable();
        world.couldSupportFlora = world.couldSupportFauna = true; // no news about that
        city.elevation = (world.baseSeaLevel + 9000) / world.elevationRange;
        world.effects.AddEvent("Rain", Effect.Water, 20); // reaches the city in 7.5 hours
        PassHours(1);
        world.outposts.Add(new()
        {
            name = "Pit",
            elevation = 0.9,
            modules = [new() { elevation = city.elevation, level = 1, resourceQuantity = 1e9, Richness = 1 }],
        });
        PassHours(4);

        var popups = Scenes.FindComponents<QVPermissionPopup>().FindAll(static popup => !popup.IsClosing)[^3..];
        Assert.Equal(["Outposts in Danger: Pit (2h 31m)", "City Threatened: Here (2h 31m)", "City Evacuating: "],
            popups.Select(static popup => $"{popup.titleLabel.Text}: {Regex.Match(popup.summaryLabel.Text, @"\w+ \(.*\)")}"));

        new Notice("Incoming Asteroid!", "") { Kind = NoticeKind.Threatening }.Show();
        Assert.Equal("Incoming Asteroid!", Scenes.FindComponents<QVPermissionPopup>()[^1].titleLabel.Text);

        void PassHours(int hours)
        {
            for (var minute = 0; minute < hours * 60; minute++)
            {
                Clock.Advance(TimeSpan.FromMinutes(1));
                world.AdvanceMinutes(1);
            }
            Host.Step(1);
        }
    }

    [Theory]
    [InlineData(1)]
    [InlineData(1800)] // after an absence
    public void A_single_notice_lists_the_cities_that_are_in_danger_at_the_same_time(int increments)
    {
        RaiseSea(600_000);
        city.elevation = 0.25;
        world.cities.Add(new(null, 0.2, 0.5, 0.26) { population = 1000 });
        Step(1);
        Assert.DoesNotContain("City Threatened", GetNewsTitles());

        world.effects.AddEvent("Rain", Effect.Water, 200);
        world.RefreshValueCaches();
        Step(increments);
        Assert.Single(GetNewsTitles(), "City Threatened");
        var warning = Assert.Single(Notice.Open, static notice => notice.Title == "City Threatened");
        Assert.StartsWith("Under water within a day: ", warning.Text);
        Assert.Equal(warning.Text, world.currentMissions[^1].DescribeDanger());
    }

    [Fact]
    public void A_single_notice_lists_the_cities_that_people_are_leaving()
    {
        const double Sea = 600_000;
        RaiseSea(Sea);
        city.elevation = (Sea + 5000) / world.elevationRange;
        world.cities.Add(new(null, 0.2, 0.5, city.elevation) { name = "There", population = 1000 });
        Step(1);
        var warning = Notice.Open.Single(static notice => notice.Title == "City Evacuating");
        Assert.Contains("close to several cities: Here, There. ", warning.Text);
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
    [InlineData(287_000, 13_000, 0.4, false, 15_000)] // all ice melts in any case
    [InlineData(330_000, 10_000, 0.4, false, 20_000)] // even with the offer, the sea turns into vapor
    [InlineData(280_000, 50_000, 0.4, true, 10_000)] // all ice melts before the sea turns into vapor
    public void The_player_is_warned_if_melting_or_condensing_water_would_flood_a_city(double heat, double warming,
        double elevation, bool isWarning, double warmingIfDeclined = 0)
    {
        world.airPressure = 100_000;
        world.baseSeaLevel = world.elevationRange / 2;
        city.elevation = elevation;
        world.SetHeat(heat);
        Assert.Equal(isWarning, world.GetFloodWarning(heat + warming, heat + warmingIfDeclined) != "");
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
    public void Dismissing_all_expected_news_keeps_unexpected_news()
    {
        MakeHabitable();
        world.outposts.Add(new()
        {
            elevation = 1,
            modules = { new() { elevation = 1, resourceQuantity = 1, Richness = 1 } },
        });
        Step(1);
        for (var i = 0; i < 2; i++)
            world.AddNotificationPopup("News", "", "", NoticeKind.AsPlanned);
        var last = Notice.Open[^1];
        last.Choose(last.No!);
        Assert.Equal(["Mine Depleted", "LIFE TAKES ROOT", "A NEW WORLD"],
            Notice.Open.Where(static notice => !notice.IsMessage).Select(static notice => notice.Title));
    }
}
