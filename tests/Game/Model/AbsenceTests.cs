using Verdanova.Game;
using static Verdanova.World.QVOrganismGeneType;

namespace Verdanova.Tests;

/// <summary>
/// Tests that an absence leaves a world in the same state as if the game had been open, although a single step has to do what
/// many short ones would have done.
/// </summary>
public class AbsenceTests : GameTest
{
    const int AbsenceHours = 12;

    /// <param name="pests">
    /// The number of species that drive people away. With many of them, the town only survives because of its Children's Creche.
    /// </param>
    [Theory]
    [InlineData(3)]
    [InlineData(12)]
    public void An_absence_changes_a_world_as_much_as_the_same_time_in_the_open_game(int pests)
    {
        var saved = Records.Write(CreateBalancedWorld(pests));
        var valuesWhenOpen = GetValuesAfterAbsence(steps: AbsenceHours * 60);
        var valuesWhenClosed = GetValuesAfterAbsence(steps: 1);
        Assert.All(valuesWhenOpen.Keys,
            key => Assert.True(Math.Abs(valuesWhenClosed[key] - valuesWhenOpen[key]) <= 0.2 * Math.Abs(valuesWhenOpen[key]),
                $"{key}: {valuesWhenOpen[key]} when open, {valuesWhenClosed[key]} when closed"));

        Dictionary<string, double> GetValuesAfterAbsence(int steps)
        {
            var world = AppDelegate.currentGame = Records.Read<QVGame>(saved);
            for (var step = 0; step < steps; step++)
            {
                Clock.Advance(TimeSpan.FromHours(AbsenceHours) / steps);
                world.incrementResources(AbsenceHours * 1800 / steps, AbsenceHours * 1800 / steps);
            }
            return new()
            {
                ["money"] = world.money + world.unclaimedWelcomeBackMoney,
                ["people of the town"] = world.cities[0].population,
                ["oxygen"] = world.oxygenContent,
                ["sea"] = world.seaLevel(true),
                ["outposts"] = world.outposts.Count,
                ["ore"] = world.outposts.Sum(outpost => outpost.modules.Sum(mine => mine.resourceQuantity)),
                ["villagers"] = world.natives.totalPopulation(),
                ["plants"] = world.biosphere.landPlants.Sum(species => species.currentHealth),
                ["animals"] = world.biosphere.landHerbivores.Sum(species => species.currentHealth),
            };
        }
    }

    /// <summary>
    /// Tests that the player reads the final values right after an absence. Values that were cached during the long step can be
    /// far off.
    /// </summary>
    [Theory]
    [InlineData(Effect.Water, -1000)]
    [InlineData(Effect.Biomass, 3000)]
    public void Values_are_up_to_date_right_after_an_absence(Effect effect, int growth)
    {
        var world = CreateHabitableWorld(500000);
        world.cities.Add(new("Here", 0.5, 0.5, 0.9) { population = 20000 });
        world.effects.AddEvent("Change", effect, growth);
        Clock.Advance(TimeSpan.FromHours(AbsenceHours));
        world.AdvanceHours(AbsenceHours);
        var values = GetValues();
        Clock.Advance(TimeSpan.FromMinutes(1));
        Assert.Equal(GetValues(), values);

        double[] GetValues() =>
            [world.seaLevel(), world.habitabilityScore(), world.population(), world.biomassGrowthStatus(),
                world.waterGrowthStatus()];
    }

    /// <summary>
    /// Tests that an absence isn't affected by values that were cached before the machine went to sleep. They should expire after
    /// two seconds, but their clock stops while the machine sleeps.
    /// </summary>
    [Fact]
    public void Values_cached_before_an_absence_do_not_affect_it()
    {
        var world = World();
        world.airPressure = 100000;
        world.baseHeat = 295400;
        world.baseSeaLevel = 0.5 * world.elevationRange;
        foreach (var elevation in (double[])[0.503, 0.9])
            world.cities.Add(new(null, 0.5, 0.5, elevation) { population = 20000 });
        world.effects.AddEvent("Caves", Effect.Habitations, 50000);
        StartConstruction(world, QVFacilityType.WaterIncrease1CloudSeeder, 1);
        var timer = world.cities[0].facilities[0].constructionTimer;
        timer.iterations = timer.iterationThreshold - 30; // finished in a minute, after which the sea rises and people flee

        var saved = Records.Write(world);
        Assert.Equal(GetPopulations(fillsCaches: false), GetPopulations(fillsCaches: true));

        double[] GetPopulations(bool fillsCaches)
        {
            world = AppDelegate.currentGame = Records.Read<QVGame>(saved);
            if (fillsCaches)
                world.waterGrowthStatus();
            world.AdvanceHours(1);
            return [.. world.cities.Select(static city => city.population)];
        }
    }

    [Fact]
    public void Construction_finished_during_an_absence_takes_effect_from_then_on()
    {
        var world = World();
        world.cities.Add(new("Here", 0.5, 0.5, 0.9) { population = 1000 });
        world.cities[0].addFacilityOfLevel(QVFacilityType.Habitations3HabDome, 1);
        world.HoldSteady(Effect.Heat);
        StartConstruction(world, QVFacilityType.HeatIncrease2Borehole, 1);

        var heatBefore = world.heat();
        var daySeconds = QVGame.MinutesPerDay * 60;
        var forecast = world.ForecastValue(QVGame.MinutesPerDay, QVFacilityZone.Heat);
        // Only the time after the Borehole is finished must count.
        Assert.InRange(forecast, heatBefore + 1, heatBefore + 0.98 * 60 * QVGame.MinutesPerDay);

        Clock.Advance(TimeSpan.FromSeconds(daySeconds));
        world.incrementResources(daySeconds / 2, daySeconds / 2);
        Assert.Equal(forecast, world.heat(), 0.02 * (forecast - heatBefore));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Income_of_a_mine_that_runs_out_during_an_absence_matches_the_forecast(bool isBuilding)
    {
        var world = World();
        world.tutorialStep = TutorialStep.Infinity;
        world.money = 1000;
        world.effects.AddEvent("Taxes", Effect.Money, -0.5);

        // The ore lasts for an hour.
        var mine = new QVMine
        {
            elevation = 1,
            level = 1,
            resourceID = QVMineResource.Iron,
            resourceQuantity = 18000,
            Richness = 1,
        };
        world.outposts.Add(new()
        {
            elevation = 1,
            modules = [mine],
        });
        world.cities.Add(new("Here", 0.5, 0.5, 0.9));
        if (isBuilding)
            StartConstruction(world, QVFacilityType.BiomassIncrease1SoilFarm, 1);

        var forecast = world.money + world.GetForecast().GetAverageIncome(QVGame.MinutesPerDay) * QVGame.MinutesPerDay;
        Assert.True(forecast > world.money);

        Clock.Advance(TimeSpan.FromDays(1));
        world.AdvanceHours(24);
        Assert.Equal(forecast, world.money + world.unclaimedWelcomeBackMoney, 10.0);
    }

    /// <summary>
    /// Tests that an asteroid strikes at its own time during an absence. All mines pay until then, and those that are left pay
    /// until the end.
    /// </summary>
    [Fact]
    public void Mines_pay_until_an_asteroid_destroys_them()
    {
        const int MineCount = 40;
        var world = World();
        for (var i = 0; i < MineCount; i++)
        {
            world.outposts.Add(new()
            {
                siteID = $"{i}",
                elevation = 1,
                modules = [new() { elevation = 1, level = 1, resourceQuantity = 1e9, Richness = 1 }],
            });
        }
        var incomePerMine = 60 * world.outposts[0].modules[0].GetIncomeWithoutBoost(1);
        world.StartWorldkiller();
        world.worldkillerTimer.iterationThreshold = 5 * 1800;

        var moneyBefore = world.money;
        Clock.Advance(TimeSpan.FromHours(8));
        world.AdvanceHours(8);
        Assert.InRange(world.outposts.Count, 1, MineCount - 1);
        var expectedIncome = (5 * MineCount + 3 * world.outposts.Count) * incomePerMine;
        Assert.Equal(expectedIncome, world.money + world.unclaimedWelcomeBackMoney - moneyBefore, 0.01 * expectedIncome);
    }

    /// <summary>
    /// Tests the forecast of when the money will run out. The player earns money until a boost ends, and loses it after that.
    /// </summary>
    [Fact]
    public void Money_runs_out_at_the_time_in_the_forecast()
    {
        var world = World();
        var mine = new QVMine
        {
            level = 1,
            elevation = 1,
            resourceID = QVMineResource.Iron,
            resourceQuantity = 1e9,
            Richness = 1,
        };
        world.outposts.Add(new() { elevation = 1, modules = [mine] });
        world.hasStarted = true;
        world.tutorialStep = TutorialStep.Infinity;
        world.money = 1;
        world.mineBoostSecondsRemaining = 2 * 3600;
        world.effects.AddEvent("Costs", Effect.Money, -1.5 * mine.GetIncomeWithoutBoost(1));

        var minutes = world.GetForecast().FindMinuteWithoutMoney()!.Value;
        Assert.InRange(minutes, 150, 12 * 60);
        Assert.EndsWith($"in {RKConstants.Duration(minutes * 60)} nothing will be left.</color>", ForecastText.DescribeAbsence());

        var saved = Records.Write(world);
        foreach (var delay in (int[])[-5, 5])
        {
            CloseNotices();
            world = AppDelegate.currentGame = Records.Read<QVGame>(saved);
            Clock.Advance(TimeSpan.FromMinutes(minutes + delay));
            world.incrementResources(30 * (minutes + delay), 30 * (minutes + delay));
            Assert.Equal(delay > 0, world.money + world.unclaimedWelcomeBackMoney <= 0);
            Assert.Equal(delay > 0, Notice.Open.Any(static notice => notice.Text.EndsWith("No Credits are left.")));
        }
    }

    /// <summary>
    /// Tests that players are told that they will lose all their money, even if they earn some on average. A city costs more than
    /// the world earns, but only until the sea floods it.
    /// </summary>
    [Fact]
    public void The_player_is_told_about_a_loss_at_the_beginning_of_an_absence()
    {
        var world = CreateHabitableWorld();
        world.hasStarted = true;
        world.tutorialStep = TutorialStep.Infinity;
        world.money = 100;
        var shoreElevation = (world.seaLevel(forceRefresh: true) + 10_000) / world.elevationRange;
        var shore = new QVCity("Shore", 0.5, 0.5, shoreElevation) { population = 100 };
        world.cities.AddRange([shore, new("Hill", 0.5, 0.5, 0.9) { population = 100 }]);
        world.HoldSteady(Effect.Heat, Effect.Water, Effect.Money);
        world.effects.AddEvent("Rain", Effect.Water, 100);
        world.effects.AddEvent("Taxes", Effect.Money, 1);
        shore.effects.AddEvent("Festival", Effect.Money, -5);

        var forecast = world.GetForecastForAbsence();
        Assert.Same(shore, forecast.LostCities.Single().City);
        Assert.True(forecast.GetAverageIncome(QVGame.MinutesPerDay) > 0);
        Assert.Contains("you will lose 4,000 Credits a minute, and in 25m nothing will be left.", ForecastText.DescribeAbsence());
    }

    /// <summary>
    /// Tests that a player who comes back reads up-to-date warnings. They can't depend on when the last one was given, because
    /// the clock for that stops while the machine sleeps.
    /// </summary>
    [Theory]
    [InlineData(25, "14h 4m", new[] { "(4h 4m)" })]
    [InlineData(25, "14h 4m", new[] { "(4h 4m)" }, true)]
    [InlineData(40, "8h 48m", new string[0])] // by then, the danger has come true
    public void Warnings_are_up_to_date_after_an_absence(int growth, string timeLeftBefore, string[] timesLeftAfter,
        bool isSkipped = false)
    {
        var world = World();
        world.airPressure = 100000;
        world.oxygenContent = 218900;
        world.baseHeat = 282400;
        world.biomass = 900000;
        world.baseSeaLevel = world.idealSeaLevel;
        world.tutorialStep = TutorialStep.Infinity;
        world.cities.Add(new("Here", 0.5, 0.5, 0.9) { population = 1_000_000 });
        world.HoldSteady(Effect.Heat);
        world.effects.AddEvent("Algae", Effect.Oxygen, growth);

        world.incrementResources(1, 1);
        Assert.Equal([$"({timeLeftBefore})"], GetTimesLeft());

        if (isSkipped)
            world.FastForward(10, watchedAd: true);
        var count = isSkipped ? 1 : 10 * 1800;
        world.incrementResources(count, count);
        Assert.Equal(timesLeftAfter, GetTimesLeft());

        static IEnumerable<string> GetTimesLeft() => Notice.Open.Where(static notice => notice.Title == "Lives in Danger")
            .Select(static notice => notice.Text[notice.Text.LastIndexOf('(')..]);
    }

    /// <summary>
    /// Tests that a warning about too little food counts everybody who lives there after an absence. The forecast may have been
    /// cached when the first city was updated, before the last one grew.
    /// </summary>
    [Fact]
    public void A_food_warning_after_an_absence_counts_everybody_who_lives_there_now()
    {
        var world = CreateHabitableWorld(400000);
        world.tutorialStep = TutorialStep.Infinity;
        foreach (var (height, people) in new[] { (150_000, 1000), (900_000, 1000), (900_000, 2e8) })
            world.cities.Add(new(null, 0.5, 0.5, (world.seaLevel(true) + height) / world.elevationRange) { population = people });
        world.HoldSteady(Effect.Heat);
        world.effects.AddEvent("Rain", Effect.Water, 100);

        world.incrementResources(1, 1);
        world.AdvanceHours(10);
        var message = Notice.Open.Single(static notice => notice.Title == "Lives in Danger").Text;
        world.RefreshValueCaches();
        Assert.Equal(world.DescribeDangers(world.GetDangers()), message);
    }

    [Fact]
    public void Flood_warnings_disappear_when_the_sea_has_boiled_away()
    {
        var world = World();
        world.airPressure = 100000;
        world.SetHeat(QVConstants.PeakSeaHeat);
        world.baseSeaLevel = 0.615 * world.elevationRange;
        foreach (var elevation in (double[])[0.62, 0.617])
            world.cities.Add(new(null, 0.5, 0.5, elevation) { population = 1000 });
        foreach (var city in world.cities)
            city.addFacilityOfLevel(QVFacilityType.Habitations2HabComplex, 1);
        world.HoldSteady(Effect.Heat);
        world.effects.AddEvent("Rain", Effect.Water, 1);
        StartConstruction(world, QVFacilityType.BiomassIncrease1SoilFarm, 1);

        string[] threats = ["City Evacuating", "City Threatened"];
        world.incrementResources(1, 1);
        Assert.Equal(threats, Notice.Open.Select(static notice => notice.Title).Intersect(threats).Order());

        world.effects.AddEvent("Volcanoes", Effect.Heat, 100);
        Clock.Advance(TimeSpan.FromDays(1));
        world.AdvanceHours(24);
        Notice.CloseOutdated();
        Assert.DoesNotContain(Notice.Open, notice => threats.Contains(notice.Title));

        world.SetHeat(QVConstants.PeakSeaHeat);
        world.effects.effects = [];
        world.HoldSteady(Effect.Heat);
        world.effects.AddEvent("Rain", Effect.Water, 1); // the sea is back and rising
        world.RefreshValueCaches();
        world.incrementResources(1, 1);
        Assert.Contains(Notice.Open, static notice => notice.Title == "City Evacuating");
    }

    /// <summary>
    /// Tests that the game warns again about a city that will be flooded, because there is less time left after an absence.
    /// </summary>
    [Fact]
    public void A_flood_warning_is_repeated_after_an_absence()
    {
        const int Rain = 200; // per minute
        var world = World();
        world.elevationRange = 2_000_000;
        world.airPressure = 100_000;
        world.baseSeaLevel = 150_000;
        world.SetHeat(QVConstants.PeakSeaHeat);
        var lowCity = new QVCity(null, 0.5, 0.5, 0.2) { name = "Shore", population = 100 };
        var highCity = new QVCity(null, 0.5, 0.5, 0.9) { name = "Summit", population = 100 };
        foreach (var city in new[] { lowCity, highCity })
        {
            city.addFacilityOfLevel(QVFacilityType.Habitations1HabUnit, 1);
            world.cities.Add(city);
        }
        world.HoldSteady(Effect.Heat);
        world.effects.AddEvent("Rain", Effect.Water, Rain);

        world.incrementResources(1, 1);
        while (FindWarning() is { } warning)
            warning.Close();
        world.AdvanceMinutes(1);
        Assert.Null(FindWarning());

        world.AdvanceHours(5);
        Assert.Equal($"Under water within a day: Shore ({TimeLeft()})", FindWarning()?.Text);

        world.FastForward(5, watchedAd: true);
        world.incrementResources(1, 1);
        Assert.Equal($"Under water within a day: Shore ({TimeLeft()})", FindWarning()?.Text);

        for (var minute = 0; minute < 11 * 60; minute++)
            world.AdvanceMinutes(1);
        Assert.Equal([highCity], world.cities);
        Assert.Null(FindWarning());

        static Notice? FindWarning() => Notice.Open.SingleOrDefault(static notice => notice.Title == "City Threatened");

        string TimeLeft()
        {
            var minutes = (lowCity.elevation * world.elevationRange - world.seaLevel(forceRefresh: true)) / Rain;
            return RKConstants.Duration((Math.Floor(minutes) + 1) * 60); // it drowns in the minute after the sea has reached it
        }
    }

    /// <summary>
    /// Tests that construction and floods, which split a long absence into parts, don't change the number of births and don't let
    /// anybody starve. The player couldn't have been warned about hunger that begins after more than a day.
    /// </summary>
    [Theory]
    [InlineData(0.5, false)]
    [InlineData(4, false)]
    [InlineData(4, true)]
    public void Splitting_an_absence_changes_neither_births_nor_deaths(double days, bool isFlooding)
    {
        var world = CreateHabitableWorld();
        world.cities.Add(new("Here", 0.5, 0.5, 0.9) { population = 1e8 });
        world.HoldSteady(Effect.Heat);
        if (isFlooding)
        {
            world.effects.AddEvent("Rain", Effect.Water, 1);
            world.cities.Add(new("Shore", 0.5, 0.5, (world.seaLevel(true) + 500) / world.elevationRange) { population = 100 });
        }
        else
        {
            StartConstruction(world, QVFacilityType.BiomassIncrease1SoilFarm, 1);
        }

        Clock.Advance(TimeSpan.FromDays(days));
        world.incrementResources((int)(days * 43200), (int)(days * 43200));
        Assert.Single(world.cities);
        Assert.Equal(1e8 * (1 + 0.0005 * 1440 * days), world.population(), 1000.0);
    }

    /// <summary>
    /// Tests that a player who leaves is told when to be back if there will be too little biomass after more than a day. Either
    /// people eat it, not counting those who are born during the absence, or designed plants wither in air that people can still
    /// live in.
    /// </summary>
    [Theory]
    [InlineData(false, 250_000_000)]
    [InlineData(true, 1_000_000)]
    public void The_player_is_told_when_to_return_before_people_starve(bool usesDesignedSpecies, double people)
    {
        var world = CreateHabitableWorld();
        world.hasStarted = true;
        world.tutorialStep = TutorialStep.Infinity;
        world.isUsingBiospheres = usesDesignedSpecies;
        world.cities.Add(new("Here", 0.5, 0.5, 0.9) { population = people });
        world.HoldSteady(Effect.Heat);

        if (usesDesignedSpecies)
        {
            for (var i = 0; i < 9; i++)
            {
                AddSpecies(QVOrganismTier.Micro, PhylumLandMicroFungus, Empty);
                AddSpecies(QVOrganismTier.Plant, PhylumLandPlantTree, AttributeDelicate);
            }
            world.effects.AddEvent("Leak", Effect.Pressure, -20);
            world.effects.AddEvent("Rust", Effect.Oxygen, -15); // as much as the trees produce
        }

        world.incrementResources(1, 1);
        var danger = world.GetForecastForAbsence().FindLaterDanger()!.Value;
        Assert.Equal((QVGame.DangerTarget.People, QVFacilityZone.Biomass), (danger.Target, danger.Zone));
        Assert.Contains($"Come back within {danger.TimeLeftText}, or people here will die (Biomass ↓)",
            ForecastText.DescribeAbsence());

        var saved = Records.Write(world);
        foreach (var extraHours in (int[])[0, 2])
        {
            world = AppDelegate.currentGame = Records.Read<QVGame>(saved);
            Clock.Advance(TimeSpan.FromMinutes(danger.MinutesLeft + 60 * extraHours));
            world.incrementResources(30 * (danger.MinutesLeft + 60 * extraHours), 30 * (danger.MinutesLeft + 60 * extraHours));
            Assert.Equal(extraHours == 0, world.population() >= people);
        }

        void AddSpecies(QVOrganismTier tier, QVOrganismGeneType phylum, QVOrganismGeneType attribute)
        {
            var species = new QVOrganism($"{phylum}", tier, QVOrganism.infoForGeneType(phylum).Kingdoms[0], phylum,
                [attribute, attribute, Empty]);
            world.biosphere.addOrganism(species);
            species.currentHealth = 100;
        }
    }

    /// <summary>
    /// Tests a world where plants are still spreading. When enough of them have grown, people move there, and eat more than grows.
    /// </summary>
    [Fact]
    public void Hunger_is_a_lack_of_plants_even_if_there_are_fewer_today()
    {
        var world = CreateHabitableWorld(biomass: 90000);
        world.cities.Add(new("Here", 0.5, 0.5, 0.9) { population = 2000 });
        AddFacilities(world, QVFacilityType.Habitations3HabDome, 1);
        world.effects.AddEvent("Seeds", Effect.Biomass, 500);
        world.effects.AddEvent("Migration", Effect.Population, 1_000_000);

        var danger = world.GetForecastForAbsence().FindLaterDanger()!.Value;
        Assert.Equal((QVFacilityZone.Biomass, false), (danger.Zone, danger.IsRising));
    }

    /// <summary>
    /// Tests that everybody is alive if the player is back in time, even though construction that is finished during an absence
    /// takes effect some minutes too soon.
    /// </summary>
    [Fact]
    public void Nobody_dies_if_the_player_returns_in_time()
    {
        var world = CreateHabitableWorld();
        world.oxygenContent = 210640;
        world.cities.Add(new("Here", 0.5, 0.5, 0.9) { population = 1_000_000 });
        StartConstruction(world, QVFacilityType.OxygenIncrease1OxygenPlant, 4);
        world.incrementResources(1, 1);
        var minutes = world.GetForecastForAbsence().FindLaterDanger()!.Value.MinutesLeft;
        Assert.InRange(minutes, QVGame.MinutesPerDay, QVGame.WorldForecast.MaxMinutes);

        Clock.Advance(TimeSpan.FromMinutes(minutes));
        world.incrementResources(30 * minutes, 30 * minutes);
        Assert.True(world.population() > 1_000_000);
    }

    /// <summary>
    /// Tests that people who never had a home don't count as dead. When the air became unbreathable, there were homes for
    /// everybody, but not for all who were born after that.
    /// </summary>
    [Fact]
    public void People_who_never_had_a_home_do_not_count_as_dead()
    {
        var world = CreateHabitableWorld();
        world.cities.Add(new("Here", 0.5, 0.5, 0.9) { population = 30_000 });
        world.effects.AddEvent("Caves", Effect.Habitations, 70000);
        world.effects.AddEvent("Algae", Effect.Oxygen, 50);
        world.incrementResources(1, 1);
        Assert.Empty(world.GetDangers());

        Clock.Advance(TimeSpan.FromDays(2));
        world.AdvanceHours(48);
        Assert.Equal((false, 70_000), (world.canSupportFauna(), world.population()));
        Assert.Contains(Notice.Open, static notice => notice.Title == "ECOLOGICAL COLLAPSE");
        Assert.DoesNotContain(Notice.Open, static notice => notice.Text.Contains("Died without a home"));
    }

    /// <summary>
    /// Tests that homes are filled even if they are finished late in a long absence. Before that, there was no room for the
    /// people who were born.
    /// </summary>
    [Fact]
    public void Homes_finished_late_in_a_long_absence_are_filled()
    {
        var world = World();
        world.cities.Add(new("Here", 0.5, 0.5, 0.9) { population = 2500 });
        world.cities[0].addFacilityOfLevel(QVFacilityType.Habitations2HabComplex, 1);
        StartConstruction(world, QVFacilityType.Habitations3HabDome, 1);
        world.cities[0].facilities[1].constructionTimer.iterationThreshold = 4 * 43200;
        Clock.Advance(TimeSpan.FromDays(6));
        world.AdvanceHours(144);
        Assert.Equal(2600 * (1 + 0.0005 * 2 * 1440), world.population(), 20.0); // 100 people move in when the homes are finished

        var forecast = world.ForecastFastForward(10).Zones;
        AppDelegate.currentGame = Records.Read<QVGame>(Records.Write(world));
        // People who were born during the absence now count like all others.
        Assert.Equal(AppDelegate.currentGame.ForecastFastForward(10).Zones, forecast);
    }

    [Theory]
    [InlineData(AbsenceHours)]
    [InlineData(48)]
    public void A_soletta_finished_during_an_absence_keeps_the_temperature_of_that_moment(int hours)
    {
        var world = World();
        world.effects.AddEvent("Volcanoes", Effect.Heat, 10);
        world.orbit.StartConstruction(QVSatelliteType.Soletta);
        var timer = world.orbit.constructSoletta;
        timer.iterations = timer.iterationThreshold - 6 * 1800;

        var heatBefore = world.heat();
        var forecast = world.ForecastValue(hours * 60, QVFacilityZone.Heat);
        Clock.Advance(TimeSpan.FromHours(hours));
        world.AdvanceHours(hours);
        Assert.Equal(heatBefore + 3600, forecast, 150.0);
        Assert.Equal(heatBefore + 3600, world.heat(), 150.0);
    }

    /// <summary>
    /// The threats to a city on low ground and one on high ground, and the cities that are left after three days.
    /// </summary>
    public static TheoryData<string, Action<QVGame>, string> Threats => new()
    {
        { "None", _ => { }, "Low High" },
        { "The low one brings water", world => AddFacilities(world, QVFacilityType.WaterIncrease3CometSling, 3), "High" },
        { "It will bring water", world => StartConstruction(world, QVFacilityType.WaterIncrease3CometSling, 3), "High" },
        { "It brings heat", world => AddFacilities(world, QVFacilityType.HeatIncrease3OrbitalMirror, 18), "High" },
        { "Mirrors make it rain", MakeVaporCondense, "High" },
        { "The sea comes and boils away within the hour", MakeSeaBoilAway, "High" },
        { "Both drown", world => world.effects.AddEvent("Rain", Effect.Water, 300), "" },
    };

    [Theory, MemberData(nameof(Threats))]
    public void A_lost_city_no_longer_affects_the_world(string threat, Action<QVGame> apply, string survivors)
    {
        var world = World();
        world.tutorialStep = TutorialStep.Infinity;
        world.difficulty = QVGameDifficulty.Normal;
        world.airPressure = 100000;
        world.baseHeat = 295400;
        world.baseSeaLevel = 0.45 * world.elevationRange;

        foreach (var (name, elevation) in new[] { ("Low", 0.6), ("High", 0.75) })
        {
            var city = new QVCity(null, 0.5, 0.5, elevation)
            {
                name = name,
                siteID = name,
                population = 20000,
                previousPopulation = 20000,
            };
            world.cities.Add(city);
            city.addFacilityOfLevel(QVFacilityType.Habitations3HabDome, 1);
        }
        world.HoldSteady(Effect.Heat);
        apply(world);

        var saved = Records.Write(world);
        Assert.All((int[])[1, 3 * 24 * 6], steps =>
        {
            world = AppDelegate.currentGame = Records.Read<QVGame>(saved);
            for (var step = 0; step < steps; step++)
            {
                Clock.Advance(TimeSpan.FromDays(3) / steps);
                world.incrementResources(3 * 43200 / steps, 3 * 43200 / steps);
            }
            Assert.True(survivors == string.Join(' ', world.cities.Select(city => city.name)), $"{threat}, in {steps} steps");
            Assert.Equal(2 - world.cities.Count,
                world.notificationHistory.Count(entry => entry.ValueForKey("title") is "City Drowned" or "City Melted"));
        });
    }

    /// <summary>
    /// Tests that a sea that only exists for an hour still floods outposts, mines, and villages, even if no city is in danger.
    /// </summary>
    [Theory]
    [InlineData(0.6, 0.9, 0.9, "High Ur")]
    [InlineData(0.9, 0.6, 0.9, "High Pit Ur")]
    [InlineData(0.9, 0.9, 0.6, "High Pit")]
    public void A_sea_that_lasts_an_hour_floods_outposts_mines_and_villages(double outpostElevation, double mineElevation,
        double villageElevation, string survivors)
    {
        var world = World();
        world.tutorialStep = TutorialStep.Infinity;
        world.difficulty = QVGameDifficulty.Normal;
        world.airPressure = 100000;
        MakeSeaBoilAway(world);
        world.cities.Add(new(null, 0.5, 0.5, 0.9) { name = "High", population = 1000 });
        world.outposts.Add(new()
        {
            name = "Pit",
            elevation = outpostElevation,
            modules = [new() { elevation = mineElevation, level = 1, resourceQuantity = 1e9, Richness = 1 }],
        });
        world.natives.villages.Add(new("Ur", 0.2, 0.2, villageElevation) { population = 1000, hasDome = true });

        var saved = Records.Write(world);
        Assert.All((int[])[1, 24 * 6], steps =>
        {
            world = AppDelegate.currentGame = Records.Read<QVGame>(saved);
            for (var step = 0; step < steps; step++)
            {
                Clock.Advance(TimeSpan.FromDays(1) / steps);
                world.incrementResources(43200 / steps, 43200 / steps);
            }
            Assert.Equal(survivors,
                string.Join(' ', world.allSites().Concat(world.natives.villages).Select(static site => site.name)));
            Assert.Equal(mineElevation > 0.6 && outpostElevation > 0.6 ? 1 : 0,
                world.outposts.Sum(static pit => pit.modules.Count));
        });
    }

    static void AddFacilities(QVGame world, QVFacilityType type, int count)
    {
        for (var i = 0; i < count; i++)
            world.cities[0].addFacilityOfLevel(type, 1);
    }

    static void StartConstruction(QVGame world, QVFacilityType type, int count)
    {
        for (var i = 0; i < count; i++)
        {
            var site = new QVFacility(world.cities[0]);
            world.cities[0].facilities.Add(site);
            site.beginConstructionOfType(type);
        }
    }

    /// <summary>
    /// Makes mirrors cool a hot world, so that its vapor turns into sea within an hour. The facilities of the low city add more
    /// water.
    /// </summary>
    static void MakeVaporCondense(QVGame world)
    {
        world.baseHeat = 380000;
        world.baseSeaLevel = 0.65 * world.elevationRange;
        world.orbit.hasBuiltSoletta = true;
        world.orbit.solettaGoal = 300000;
        AddFacilities(world, QVFacilityType.WaterIncrease3CometSling, 3);
    }

    /// <summary>Creates a world where people can live outside.</summary>
    static QVGame CreateHabitableWorld(double biomass = 600000)
    {
        var world = World();
        world.airPressure = 100000;
        world.oxygenContent = 210000;
        world.baseHeat = 282400;
        world.baseSeaLevel = world.idealSeaLevel;
        world.biomass = biomass;
        return world;
    }

    /// <summary>Makes the world warm up past 300 K. At that temperature, all water is liquid for a short time.</summary>
    static void MakeSeaBoilAway(QVGame world)
    {
        world.baseHeat = 273800;
        world.baseSeaLevel = 0.615 * world.elevationRange;
        world.effects.AddEvent("Volcanoes", Effect.Heat, 100);
    }

    /// <summary>Creates a world where much is gained and lost, but almost nothing changes in total.</summary>
    QVGame CreateBalancedWorld(int pestCount)
    {
        var world = World();
        world.isUsingBiospheres = true;
        world.tutorialStep = TutorialStep.Infinity;
        world.money = 0;
        world.airPressure = 100000;
        world.oxygenContent = 210000;
        world.SetHeat(287000);
        world.baseSeaLevel = world.idealSeaLevel / world.seaLevelHeatModifier();
        foreach (var countdown in (RKCountdown[])[world.eris.countdown, world.trappistTimer, world.zorazovodTimer])
            countdown.stopCountdown();

        // The boosts last for half of the absence.
        world.mineBoostSecondsRemaining = AbsenceHours * 1800;
        world.cultureBoostSecondsRemaining = AbsenceHours * 1800;

        var town = new QVCity(null, 0.5, 0.5, 0.9) { name = "Here", siteID = "here", population = 200, previousPopulation = 200 };
        world.cities.Add(town);
        town.addFacilityOfLevel(QVFacilityType.Population1ChildrensCreche, 1);
        town.effects.AddEvent("Fair", Effect.Money, 20);

        var shore = world.seaLevel(true) / world.elevationRange;
        world.outposts.Add(new()
        {
            siteID = "shore",
            elevation = shore + 0.01,
            modules = [new() { outpostID = "shore", elevation = 1, level = 1, resourceQuantity = 1e6, Richness = 1 }],
        });

        world.natives.PopulateNatives(world, false);
        world.natives.villages.Add(new("Ur", 0.2, 0.2, 1)
        {
            population = 1000,
            hasDome = true,
            hasTradeTreaty = true,
            baseHappiness = 0.5f,
        });

        for (var i = 0; i < 12; i++)
            AddSpecies(QVOrganismTier.Micro, PhylumLandMicroFungus, AttributeLarge,
                i < pestCount ? AttributeInfectious : AttributeLarge);
        for (var i = 0; i < 12; i++)
            AddSpecies(QVOrganismTier.Plant, PhylumLandPlantTree, AttributePhotosynthetic, AttributeDeciduous,
                AttributeDeciduous);
        for (var i = 0; i < 2; i++)
            AddSpecies(QVOrganismTier.Herbivore, PhylumLandAnimalMammal, AttributeDomesticated);

        for (var i = 0; i < 20; i++)
        {
            Clock.Advance(TimeSpan.FromMinutes(3));
            world.biosphere.incrementWithCount(3000, true);
        }

        world.effects.AddEvent("Rust", Effect.Oxygen, -world.biosphere.oxygenGrowthFromBiosphere);
        world.effects.AddEvent("Rain", Effect.Water, 100);
        town.effects.AddEvent("Drains", Effect.Water, -100);
        return world;

        void AddSpecies(QVOrganismTier tier, QVOrganismGeneType phylum, params QVOrganismGeneType[] attributes) =>
            world.biosphere.addOrganism(new("", tier, QVOrganism.infoForGeneType(phylum).Kingdoms[0], phylum,
                [.. attributes, .. Enumerable.Repeat(Empty, 3 - attributes.Length)]));
    }
}
