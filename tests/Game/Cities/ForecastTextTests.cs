using System.Text.RegularExpressions;
using Verdanova.Engine;
using Verdanova.Game;
using static Verdanova.World.QVFacilityType;

namespace Verdanova.Tests;

/// <summary>Tests the forecasts that help the player decide what to pay for, what to change, and when to leave.</summary>
public class ForecastTextTests : ForecastTest
{
    /// <summary>
    /// Tests that a forecast includes everything that is ordered or under construction. People can live at 237,000 to 337,000 mK.
    /// A Borehole adds 86,400 mK a day, and costs 1,000 credits a minute.
    /// </summary>
    [Theory]
    [InlineData(100_000, 1, 0, "people need 237,000")]
    [InlineData(200_000, 1, 0, "")]
    [InlineData(200_000, 2, 0, "people tolerate up to 337,000")]
    [InlineData(200_000, 1, 1, "people tolerate up to 337,000")]
    [InlineData(10_000, 3, 0, "you would be losing 500 Credits a minute")]
    [InlineData(10_000, 1, 2, "you would be losing 500 Credits a minute")]
    public void Forecasts_include_everything_that_is_planned_or_under_construction(double heat, int count, int underConstruction,
        string expectedWarning)
    {
        world.airPressure = 0;
        world.cultureBoostSecondsRemaining = 3600; // the boost ends within the day
        world.baseHeat = heat;
        for (var i = 0; i < underConstruction; i++)
        {
            var facility = new QVFacility(city);
            city.facilities.Add(facility);
            facility.StartConstruction(HeatIncrease2Borehole);
        }
        var lines = ForecastText.Describe([.. Enumerable.Repeat(PlanConstruction(HeatIncrease2Borehole), count)]).Split('\n');
        Assert.Contains(QVLocalization.stringForKey("Maintenance: %@/min", QVConstants.QVFormatCurrency(count)), lines);
        Assert.Equal(expectedWarning,
            string.Concat(lines.Where(static line => line.Contains("people") || line.Contains("losing")).Select(ExtractWarning)));
    }

    /// <summary>
    /// Tests that a forecast only shows values that the world can reach. An Oxygen Plant produces 5,760 ppm a day.
    /// </summary>
    [Theory]
    [InlineData(100_000, 1000, 0, "5,640 ppm")] // construction takes half an hour
    [InlineData(0, 1000, 0, "0 ppm")] // without air, there is no oxygen
    [InlineData(100_000, 0, 0, "0 ppm")] // there is nobody to run the plant
    [InlineData(100_000, 1000, -10, "0 ppm")] // more is lost than the plant produces
    [InlineData(100_000, 1000, 900, "1,000,000 ppm")]
    public void Forecast_values_stay_within_their_bounds(double pressure, double people, double change, string tomorrow)
    {
        world.airPressure = pressure;
        world.oxygenContent = 0;
        city.population = people;
        world.effects.AddEvent("Weather", Effect.Oxygen, change);
        var plant = new QVFacility(city);
        city.facilities.Add(plant);
        plant.StartConstruction(OxygenIncrease1OxygenPlant);
        Assert.Contains($"Tomorrow: {tomorrow}", ForecastText.DescribeTomorrow(world, QVFacilityZone.Oxygen).Line);
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(100, 0)] // 144 K warmer by tomorrow
    public void The_biomass_forecast_is_0_if_it_becomes_too_hot(double change, int sign)
    {
        var earth = World("Earth");
        earth.effects.AddEvent("Sunspots", Effect.Heat, change);
        Assert.Equal(sign, Math.Sign(earth.ForecastValue(QVGame.MinutesPerDay, QVFacilityZone.Biomass)));
    }

    /// <summary>
    /// Tests that the player is only warned about disabling a facility if that causes harm, or causes it much sooner. People live
    /// outside, and a lasting effect balances what the facility does. A Grass Farm adds 57,600 Mt of biomass a day.
    /// </summary>
    [Theory]
    [InlineData(BiomassIncrease2GrassFarm, Effect.Biomass, -40, "people need 180,000")]
    [InlineData(OxygenIncrease3KelpFarm, Effect.Oxygen, -120, "people need 180,000")]
    [InlineData(OxygenIncrease3KelpFarm, Effect.Oxygen, -150, "people need 180,000")] // people would die anyway, but much later
    [InlineData(OxygenIncrease3KelpFarm, Effect.Oxygen, -300, "")] // people would die anyway, and hardly later
    [InlineData(OxygenDecrease3HydroGenerator, Effect.Oxygen, 80,
        "people tolerate up to 240,000")] // too much instead of too little
    [InlineData(WaterDecrease3IceLauncher, Effect.Water, 120, "a city drowns at 612,000")]
    // The mine will be flooded anyway, but the city won't.
    [InlineData(WaterDecrease3IceLauncher, Effect.Water, 130, "a city drowns at 612,000")]
    [InlineData(WaterDecrease3IceLauncher, Effect.Water, 120, "", false)] // disabled already
    [InlineData(WaterIncrease3CometSling, Effect.Money, -8, "you would be losing 5,500 Credits a minute")]
    [InlineData(HeatIncrease1HeatingCluster, Effect.Heat, 0, "")] // slightly colder, which harms nobody
    [InlineData(OxygenIncrease3KelpFarm, Effect.Oxygen, -120, "", true, 30_000)] // everybody will still have a home tomorrow
    public void Disabling_a_facility_warns_of_harm_that_it_causes_or_hastens(QVFacilityType type, Effect effect, double balance,
        string message, bool isEnabled = true, double homes = 0)
    {
        world.airPressure = 100_000;
        world.oxygenContent = 210_000;
        world.biomass = 30_000 + QVConstants.QVToleranceFaunaBiomassMinimum(world.planetSize);
        world.baseSeaLevel = world.idealSeaLevel;
        world.SetHeat(287_000);
        city.population = 10_000;
        // The city is just above the sea, except in the test with a Comet Sling, which would soon flood it.
        city.elevation = type == WaterIncrease3CometSling ? 0.9 : 1.02 * world.idealSeaLevel / world.elevationRange;
        city.effects.AddEvent("Homes", Effect.Habitations, homes);
        world.effects.AddEvent("Balance", effect, balance);

        var facility = city.addFacilityOfLevel(type, 1);
        facility.isDisabled = !isEnabled;
        world.outposts.Add(new(null, 0.2, 0.2)
        {
            elevation = 1,
            modules = [new() { elevation = 530_000 / world.elevationRange }],
        });
        world.RefreshValueCaches();

        Assert.True(world.canSupportFauna());
        Assert.Equal(message,
            string.Concat(ForecastText.DescribeChange(facility.PlanLevel(0)).Split('\n').Select(ExtractWarning)));
    }

    /// <summary>
    /// Tests that a new target temperature for the soletta only causes warnings that the old one doesn't. People can live at
    /// 237,000 to 337,000 mK. The city is flooded if more than nine tenths of the water are liquid.
    /// </summary>
    [Theory]
    [InlineData(336_000, 336_000, 297_000, "a city drowns at 900,000")]
    // Passes 300 K, at which all water is liquid.
    [InlineData(290_000, 250_000, 340_000, "a city drowns at 900,000")]
    [InlineData(250_000, 250_000, 230_000, "people need 237,000")]
    [InlineData(250_000, 250_000, 230_000, "", false)] // nobody can live outside
    [InlineData(250_000, 250_000, 280_000, "")]
    // Without the soletta, the world gets warmer.
    [InlineData(250_000, 250_000, 0, "a city drowns at 900,000")]
    [InlineData(250_000, 0, 280_000, "")]
    [InlineData(250_000, 230_000, 220_000, "")] // the old target was too cold, too
    public void A_new_soletta_goal_only_warns_of_its_own_consequences(double heat, double oldGoal, double newGoal, string message,
        bool canBreathe = true)
    {
        world.airPressure = 100_000;
        world.oxygenContent = canBreathe ? 210_000 : 0;
        world.biomass = 100_000 + QVConstants.QVToleranceFaunaBiomassMinimum(world.planetSize);
        world.baseSeaLevel = 1_000_000;
        world.elevationRange = 2_000_000;
        city.elevation = 0.45;
        world.idealSeaLevel = 400_000;
        world.SetHeat(heat);
        world.orbit.hasBuiltSoletta = true;
        world.orbit.solettaGoal = oldGoal;
        world.effects.AddEvent("Sunspots", Effect.Heat, 80);
        world.RefreshValueCaches();

        Assert.Equal(canBreathe, world.canSupportFauna());
        Assert.Equal(message, string.Concat(ForecastText.DescribeSolettaGoal(newGoal).Split('\n').Select(ExtractWarning)));
    }

    /// <summary>
    /// Tests that an offer shows how much biomass there will be, if the facility changes nothing else as much. Plants need at
    /// least 100,000 ppm of oxygen.
    /// </summary>
    [Theory]
    [InlineData(BiomassIncrease3ForestStand, 210_000, 0, "")]
    [InlineData(Population2TransitNetwork, 210_000, 0, "")]
    [InlineData(BiomassIncrease3ForestStand, 210_000, -500, "people need 180,000")] // all plants die within the day
    [InlineData(BiomassIncrease2GrassFarm, 0, 0, "people need 180,000")] // no plants can live here
    [InlineData(BiomassIncrease2GrassFarm, 0, 0, "", true)] // farms in orbit feed people without any biomass
    public void An_offer_shows_the_biomass_of_tomorrow(QVFacilityType type, double oxygen, double oxygenGrowth, string warning,
        bool hasSkyFarm = false)
    {
        world.airPressure = 100_000;
        world.oxygenContent = oxygen;
        world.baseSeaLevel = world.idealSeaLevel;
        world.SetHeat(287_000);
        world.biomass = oxygen > 0 ? 250_000 : 0;
        world.orbit.hasBuiltSkyFarm = hasSkyFarm;
        world.effects.AddEvent("Rust", Effect.Oxygen, oxygenGrowth);
        world.RefreshValueCaches();

        var line = ForecastText.Describe(PlanConstruction(type)).Split('\n').Single(static line => line.Contains(" Mt"));
        var site = new QVFacility(city);
        city.facilities.Add(site);
        site.StartConstruction(type);
        world.AdvanceHours(24);

        var forecast = Regex.Match(line, "Tomorrow: ([0-9,]+) Mt").Groups[1].Value;
        Assert.Equal(world.biomass, double.Parse(forecast), 100.0);
        Assert.Equal(warning, ExtractWarning(line));
    }

    /// <summary>
    /// Tests that an offer shows whether there will be enough biomass, if there would be too little without the facility. This is
    /// true even if the facility mainly changes something else.
    /// </summary>
    [Fact]
    public void An_offer_for_a_source_of_food_shows_whether_there_will_be_enough_biomass()
    {
        world.airPressure = 100_000;
        world.oxygenContent = 210_000;
        world.baseHeat = 282_400;
        world.baseSeaLevel = world.idealSeaLevel;
        world.biomass = 260_000;
        city.elevation = 0.9;
        city.population = 1e8;
        world.incrementResources(1, 1);
        Assert.Matches("Tomorrow: [0-9,]+ Mt", ForecastText.Describe(PlanConstruction(Habitations3HabDome)));
    }

    /// <summary>
    /// Tests that a player who leaves for days is told when to be back. The dangers are too much oxygen after a day and a half,
    /// and a flooded city after more than two days.
    /// </summary>
    [Theory]
    [InlineData(Effect.Oxygen, 14, "1d 11h, or people here will die (Oxygen ↑)")]
    [InlineData(Effect.Water, 110, "2d 5h, or people here will die (Water ↑)")]
    [InlineData(Effect.Oxygen, 50, "1d 3h, or people here will die (Oxygen ↑)", 155_000)] // too little for people at first
    [InlineData(Effect.Oxygen, 6, "")]
    public void A_player_who_leaves_for_days_is_told_when_to_return(Effect effect, double growth, string message,
        double oxygen = 210_000)
    {
        world.hasStarted = true;
        world.airPressure = 100_000;
        world.oxygenContent = oxygen;
        world.baseHeat = 282_400;
        world.baseSeaLevel = world.idealSeaLevel;
        world.biomass = 900_000;
        city.population = 1_000_000;
        city.elevation = (world.seaLevel(forceRefresh: true) + 310_000) / world.elevationRange;
        world.effects.AddEvent("Change", effect, growth);

        world.incrementResources(1, 1);
        var news = ForecastText.DescribeAbsence();
        if (message == "")
            Assert.DoesNotContain("Come back", news);
        else
            Assert.Contains(message, news);
    }

    /// <summary>
    /// Tests that a forecast counts ice and vapor if they are the reason why there is too little sea. An Ice Launcher removes
    /// 172,800 cm of water a day.
    /// </summary>
    [Theory]
    [InlineData(100_000, 500_000, "327,200 cm of ice")]
    [InlineData(100_000, 300_000, "127,200 cm of ice (people need 150,000)")]
    [InlineData(500_000, 100_000, "0 cm of vapor (people need 150,000)")]
    [InlineData(220_000, 500_000, "265,254 cm of ice")] // thinner air retains less heat, so more water freezes
    [InlineData(300_000, 300_000, "126,353 cm (people need 150,000)")]
    public void The_water_forecast_counts_ice_and_vapor_if_there_is_too_little_sea(double heat, double water, string tomorrow)
    {
        world.airPressure = 100_000;
        world.baseSeaLevel = water;
        world.idealSeaLevel = 300_000;
        world.SetHeat(heat);
        var launcher = city.addFacilityOfLevel(WaterDecrease3IceLauncher, 1);
        launcher.isDisabled = true;
        Assert.Contains($"Tomorrow: {tomorrow}", ForecastText.Describe(launcher.PlanLevel(1)));
        launcher.isDisabled = false;
        world.RefreshValueCaches();
        Assert.Contains($"Tomorrow: {tomorrow}", new WaterPage().Remark(world));
    }

    /// <summary>
    /// Tests that an offer only mentions side effects that cause harm. An Aquifer Network adds 14,400 Pa a day in addition to its
    /// water, and an AtmoGen Suite adds 86,400 Pa.
    /// </summary>
    [Theory]
    [InlineData(WaterIncrease2AquiferNetwork, 130_000, 280_000, "")]
    [InlineData(WaterIncrease2AquiferNetwork, 140_000, 280_000, "people tolerate up to 150,000")]
    [InlineData(WaterIncrease2AquiferNetwork, 160_000, 280_000, "")] // too high for people already
    [InlineData(PressureIncrease2AtmoGenSuite, 50_000, 335_000, "people tolerate up to 337,000")] // thicker air retains more heat
    public void Offers_mention_harmful_side_effects(QVFacilityType type, double pressure, double heat, string warning)
    {
        world.airPressure = pressure;
        world.SetHeat(heat);
        Assert.Equal(warning,
            string.Concat(ForecastText.Describe(PlanConstruction(type)).Split('\n').Where(static line => !line.Contains(" cm "))
            .Select(ExtractWarning)));
    }

    [Fact]
    public void An_offer_for_several_facilities_states_revenue_and_maintenance() =>
        Assert.StartsWith("\n+16,000 Credits/min\nMaintenance: 3,000 Credits/min\n",
            ForecastText.DescribeWithRevenue([PlanConstruction(WaterIncrease3CometSling),
                PlanConstruction(WaterIncrease3CometSling)]));

    [Theory]
    [InlineData(1000, 0, false)] // new homes aren't full by the next day
    [InlineData(1000, 0, false, 3600)] // the boost ends after an hour
    [InlineData(1000, -5, false)] // more people leave than are born
    [InlineData(0, 0, true)] // a space elevator fills the homes
    public void The_population_forecast_for_new_homes_is_correct(double population, double eventGrowth, bool hasElevator,
        int boost = 0)
    {
        world.airPressure = 0;
        city.population = population;
        city.habitations = population;
        world.orbit.hasBuiltSpaceElevator = hasElevator;
        world.orbit.elevatorBase = city.siteID;
        city.effects.AddEvent("Organized Crime", Effect.Population, eventGrowth);
        world.birthrateBoostSecondsRemaining = boost;

        var message = ForecastText.Describe(PlanConstruction(Habitations2HabComplex));
        var site = new QVFacility(city);
        city.facilities.Add(site);
        site.StartConstruction(Habitations2HabComplex);
        for (var minute = 0; minute < QVGame.MinutesPerDay; minute++)
            world.AdvanceMinutes(1);

        var forecast = Regex.Match(message, "People here tomorrow: ([0-9,]+) ").Groups[1].Value;
        var housed = Math.Min(city.population, city.habitations);
        Assert.Equal(housed, double.Parse(forecast), 0.02 * housed);
    }

    /// <summary>
    /// Tests the population forecast for a Children's Creche. It brings 14,400 people a day, who also have children, as long as
    /// there is room for all of them.
    /// </summary>
    [Theory]
    [InlineData(1000, 0, "1,500 (room for 1,500)")]
    [InlineData(1500.4, 0, "1,500 (room for 1,500)")] // losing a fraction of a person isn't worth a warning
    [InlineData(1000, 100_000, "22,573")]
    public void The_population_forecast_for_a_creche_is_correct(double people, double pressure, string message)
    {
        world.airPressure = pressure;
        world.oxygenContent = 210_000;
        world.orbit.hasBuiltSkyFarm = true;
        city.population = people;
        city.effects.AddEvent("Huts", Effect.Habitations, 500.3);
        world.SetHeat(287_000);
        Assert.EndsWith($"\nPeople here tomorrow: {message}",
            ForecastText.Describe(PlanConstruction(Population1ChildrensCreche)));
    }

    [Theory]
    [InlineData(1, 1)] // at 300 kg a minute, the mine is empty within six hours
    [InlineData(1, 1, 3600)]
    [InlineData(1000, 0)]
    public void The_player_is_warned_once_about_mines_that_run_out(double ore, int warnings, int boost = 0)
    {
        world.mineBoostSecondsRemaining = boost;
        world.cultureBoostSecondsRemaining = boost;
        world.effects.effects.Clear();
        world.effects.AddEvent("Taxes", Effect.Money, -0.1);
        var mine = new QVMine
        {
            level = 1,
            resourceID = QVMineResource.Iron,
            resourceQuantity = ore * 100_000,
            Richness = 1,
            elevation = 1,
        };
        world.outposts.Add(new("Pit", 0.2, 0.2) { modules = [mine] });

        for (var minute = 0; minute < 3; minute++)
        {
            Step(61);
            world.incrementResources(1, 1);
        }
        Assert.True(world.moneyGrowthStatus() > 0);
        Assert.Equal(warnings, Notice.Open.Count(static notice => notice.Title == "Mines Running Out"));
        Assert.All(Notice.Open, static notice => Assert.EndsWith("we will lose 100 Credits a minute.", notice.Text));
    }

    /// <summary>Tests that the forecast of tomorrow's income doesn't depend on boosts, which end before then.</summary>
    /// <param name="mineBoost">In hours.</param>
    /// <param name="cultureBoost">In hours.</param>
    [Theory]
    [InlineData(0, 0, false)]
    [InlineData(5, 0, false)]
    [InlineData(0, 12, false)]
    [InlineData(12, 1, false)]
    [InlineData(1, 12, true)]
    public void The_income_forecast_ignores_boosts_that_will_end(int mineBoost, int cultureBoost, bool hasPoorMine)
    {
        world.mineBoostSecondsRemaining = mineBoost * 3600;
        world.cultureBoostSecondsRemaining = cultureBoost * 3600;
        city.governorID = QVGovernorType.Common1;
        city.previousPopulation = city.population;
        city.addFacilityOfLevel(Habitations3HabDome, 1);
        city.effects.AddEvent("Fair", Effect.Money, 3);
        world.outposts.Add(new("Pit", 0.2, 0.7) { modules = [Mine(1e8), Mine(hasPoorMine ? 1e5 : 1e8)] });
        world.RefreshValueCaches();

        var forecast = world.ForecastGrowth(Effect.Money);
        Clock.Advance(TimeSpan.FromDays(1));
        world.AdvanceHours(24);
        world.RefreshValueCaches();
        Assert.Equal(world.moneyGrowthStatus(), forecast, 1e-6);

        static QVMine Mine(double ore) => new()
        {
            level = 1,
            resourceID = QVMineResource.Iron,
            resourceQuantity = ore,
            Richness = 1,
            elevation = 1,
        };
    }

    /// <summary>
    /// Tests that a player who leaves is only told about a loss if there will be one in total. A mine earns four times what taxes
    /// cost. Even if it runs out within an hour, it is paid for the whole absence, and the loss only begins after that.
    /// </summary>
    [Theory]
    [InlineData(1, false)]
    [InlineData(0, true)]
    public void A_player_who_leaves_is_only_told_about_a_loss_in_total(double hours, bool isLoss)
    {
        const int KilogramsPerMinute = 300; // per minute
        var mine = new QVMine
        {
            level = 1,
            resourceID = QVMineResource.Iron,
            resourceQuantity = KilogramsPerMinute,
            Richness = 1,
            elevation = 1,
        };

        world.outposts.Add(new("Pit", 0.2, 0.2) { modules = [mine] });
        world.effects.effects.Clear();
        world.effects.AddEvent("Taxes", Effect.Money, -mine.harvestReturnWithCount(QVMine.IncrementsPerMinute) / 4);
        mine.resourceQuantity = hours * 60 * KilogramsPerMinute;
        mine.isDepleted = hours == 0;
        mine.clearValueCaches();
        world.RefreshValueCaches();

        world.Start();
        var text = ForecastText.DescribeAbsence();
        Assert.Equal(isLoss, text.Contains("While you are gone, you will lose"));
        Assert.Equal(!isLoss, text.Contains("a minute once you are back."));

        world.orbit.elevatorBase = city.siteID;
        world.orbit.StartConstruction(QVSatelliteType.SpaceElevator);
        // The elevator will be finished during the absence.
        world.orbit.constructSpaceElevator.iterations = world.orbit.constructSpaceElevator.iterationThreshold / 2;
        world.RefreshValueCaches();
        Assert.DoesNotContain("you will lose", ForecastText.DescribeAbsence());
    }

    [Theory]
    [InlineData("", true)]
    [InlineData("\nOxygen", false)]
    public void A_danger_that_the_player_has_accepted_is_not_announced_again(string forecast, bool isWarning)
    {
        world.baseHeat = 295400;
        world.airPressure = 100000;
        world.oxygenContent = 210000;
        world.baseSeaLevel = 600000;
        world.biomass = 300000;
        city.population = 10_000_000;
        world.incrementResources(1, 1);
        CloseNotices();
        Assert.Empty(world.GetDangers()); // caches the forecast, as the question of an offer does

        new Offer
        {
            Forecast = forecast,
            Deliver = () => world.effects.AddEvent("Forests", Effect.Oxygen, 100),
        }.AcceptFor(world);
        world.incrementResources(1, 1);
        Assert.Equal(isWarning, Notice.Open.Any(static notice => notice.Title == "Lives in Danger"));
    }

    [Fact]
    public void A_player_who_leaves_is_told_about_dying_plants_too()
    {
        world.baseHeat = 295400;
        world.airPressure = 100000;
        world.oxygenContent = 210000;
        world.baseSeaLevel = 600000;
        world.biomass = 300000;
        world.hasStarted = true;
        world.effects.AddEvent("Rust", Effect.Oxygen, -200);
        Assert.Matches("(?s): Oxygen ↓ .2h 31m.*plants will die.*: Oxygen ↓ .9h 11m", ForecastText.DescribeAbsence());
    }

    /// <summary>
    /// Tests that an offer to bring people warns if it will become impossible to live outside. Everybody who lives in the city
    /// today has a home.
    /// </summary>
    [Fact]
    public void An_offer_to_bring_people_warns_if_they_will_not_be_able_to_live_outside()
    {
        world.baseHeat = 295400;
        world.airPressure = 100000;
        world.oxygenContent = 210000;
        world.baseSeaLevel = 600000;
        world.biomass = 300000;
        city.addFacilityOfLevel(Habitations3HabDome, 1);
        world.effects.AddEvent("Algae", Effect.Oxygen, 600);

        world.incrementResources(1, 1);
        var message = ForecastText.Describe(PlanConstruction(Population3Spaceport));
        Assert.Contains("people tolerate up to", message);
        Assert.Contains("\nPeople here tomorrow: 51,000 (room for 51,000)", message);

        city.population = 1_000_000;
        Assert.Contains(Highlight("People here tomorrow: 51,000 (room for 51,000)"),
            ForecastText.Describe(PlanConstruction(Population3Spaceport)));
    }

    /// <summary>
    /// Tests that a forecast without air is about the pressure instead of the oxygen, and says so even on the page about oxygen.
    /// </summary>
    [Fact]
    public void Forecasts_without_air_name_the_pressure_instead_of_the_oxygen()
    {
        world.airPressure = 60_000;
        world.oxygenContent = 210_000;
        var lines = ForecastText.Describe(PlanConstruction(PressureDecrease3HydrogenProcessor)).Split('\n');
        Assert.Single(lines, static line => line.Contains("Tomorrow: Pressure 0 Pa"));
        Assert.DoesNotContain(lines, static line => line.Contains("ppm"));

        world.effects.AddEvent("Leak", Effect.Pressure, -100);
        world.RefreshValueCaches();
        Assert.Contains("Tomorrow: Pressure 0 Pa", new OxygenPage().Remark(world));
    }

    /// <summary>
    /// Tests that the player doesn't read that the world will lose less money than now, if this is only so because people will
    /// have died. Ten Boreholes cost 10,000 credits a minute until nobody is left to run them.
    /// </summary>
    [Theory]
    [InlineData(600, 0, "")]
    [InlineData(0, 0, "you would be losing 12,000 Credits a minute")] // nobody dies
    [InlineData(600, 20, "you would be losing 2,000 Credits a minute")] // the world earns money now
    public void A_loss_is_not_mentioned_if_it_only_shrinks_because_people_die(double algae, double tourists, string message)
    {
        world.airPressure = 100_000;
        world.oxygenContent = 210_000;
        world.biomass = 100_000 + QVConstants.QVToleranceFaunaBiomassMinimum(world.planetSize);
        world.baseSeaLevel = world.idealSeaLevel;
        world.SetHeat(287_000);
        world.effects.AddEvent("Debts", Effect.Money, -4);

        var doomedCity = new QVCity("Dusk", 0.2, 0.5, 0.9) { population = 10_000 };
        world.cities.Add(doomedCity);
        doomedCity.effects.AddEvent("Tourists", Effect.Money, tourists);
        for (var i = 0; i < 10; i++)
            doomedCity.facilities.Add(new(doomedCity) { type = HeatIncrease2Borehole, level = 1, levelMax = 1 });
        world.HoldSteady(Effect.Heat, Effect.Pressure);
        world.effects.AddEvent("Algae", Effect.Oxygen, algae); // people die of too much oxygen
        world.RefreshValueCaches();

        Assert.Equal(message, string.Concat(ForecastText.Describe(PlanConstruction(Habitations1HabUnit)).Split('\n')
            .Where(static line => line.Contains("losing")).Select(ExtractWarning)));
    }

    /// <summary>Tests that the player is told if a facility for more species leaves no room for one on a living world.</summary>
    [Theory]
    [InlineData("Earth", 0, true)]
    [InlineData("Earth", 40, false)]
    [InlineData("Mars", 0, false)]
    public void A_facility_that_leaves_no_room_for_another_species_says_so(string planet, int otherFacilities, bool isFull)
    {
        var world = World(planet);
        world.isUsingBiospheres = true;
        world.SetupPlanetSpecifics();
        QVBiosphere.setupBiosphereOnWorld(world);
        world.tutorialStep = TutorialStep.Infinity;
        if (world.cities.Count == 0)
            world.cities.Add(new("Aurora", 0.5, 0.5, 0.9) { population = 1000 });
        var city = world.cities[0];
        for (var i = 0; i < otherFacilities; i++)
            city.facilities.Add(new(city) { type = BiomassDecrease1AlgaeColony, level = 1, levelMax = 1 });

        var message = ForecastText.Describe(QVFacility.PlanConstruction(BiomassDecrease1AlgaeColony, city));
        Assert.Equal(isFull, message.Contains("none is free (species: 37, places: 1)"));
    }

    [Fact]
    public void Markup_in_names_is_escaped()
    {
        new Offer
        {
            Question = new("Hurry this construction?", "<b>Dome", "<size=90>Rome"),
            Price = static () => new(Points: 0),
            Forecast = "\n" + Highlight("Bad"),
        }.ShowTo(world);
        var text = Notice.Open.Single().Text;
        Assert.Contains(Label.Escape("<b>Dome"), text);
        Assert.Contains(Label.Escape("<size=90>Rome"), text);
        Assert.Contains($".\n{Highlight("Bad")}\n\n", text);
    }
}
