using static Verdanova.World.QVGovernorType;

namespace Verdanova.Tests;

public class GovernorTests : GameTest
{
    readonly QVGame world;
    readonly QVCity city;

    public GovernorTests()
    {
        world = World();
        world.hasStarted = true;
        world.money = 1000;
        world.cities.Add(city = new(null, 0.5, 0.5, 0.6) { name = "Here", population = 1000 });
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(1, 1)]
    [InlineData(5, 1)]
    [InlineData(6, 2)]
    [InlineData(370, 9)]
    [InlineData(371, 10)]
    [InlineData(10000, 10)]
    public void The_number_of_cards_determines_the_level(int shards, int level) =>
        Assert.Equal(level, new QVGovernor(Common1) { shards = shards }.CalculateLevel());

    [Theory]
    [InlineData(0, 1, 1, 1, 1f)]
    [InlineData(1, 3, 2, 5, 0.4f)]
    [InlineData(9, 400, 129, 100, 1f)]
    [InlineData(10, 500, 129, -1, 1f)] // the highest level, where the bar must not have a negative width
    public void Progress_to_the_next_level_is_calculated_from_the_cards(int level, int shards, int cardsAboveLevel,
        int cardsNeeded, float progress)
    {
        var governor = new QVGovernor(Common1) { level = level, shards = shards };
        Assert.Equal((cardsAboveLevel, cardsNeeded, progress),
            (governor.ShardsAboveThreshold(), governor.ShardsNeededForNextThreshold(), governor.ProgressToNextLevel()));
    }

    [Theory]
    [InlineData(Epic2, "Te Hau Arataki|About Te Hau Arataki|Sons|heatGrowth Boost|habitations Boost|constructionTime Reduction")]
    [InlineData(Unknown, "Placeholder")]
    [InlineData(Count, null)]
    public void Governor_data_contains_names_and_effects(QVGovernorType type, string? expected)
    {
        var info = QVGovernor.infoForType(type);
        Assert.Equal(expected, info == null ? null
            : string.Join('|',
                info.Select(entry => entry.Key is "name" or "summary" or "faction"
                ? entry.Value
                : $"{entry.Key} {entry.Value}")));
    }

    [Fact]
    public void A_power_boost_replaces_the_effect_of_the_level()
    {
        var governor = AssignGovernor(Epic6, 10);
        Assert.Equal((3, 3, 0.5f, 1), GetModifiers());
        Assert.True(governor.ActivatePower(false));
        Assert.Equal((21, 3, 0.5f, 1), GetModifiers());

        Clock.Advance(TimeSpan.FromHours(1));
        Assert.Equal((3, 3, 0.5f, 1), GetModifiers());
        Assert.True(governor.IsCoolingDown() && !governor.ActivatePower(false));

        Clock.Advance(TimeSpan.FromSeconds(3601));
        Assert.True(governor.CanActivatePower());

        (float, float, float, float) GetModifiers() =>
            (governor.oxygenLossModifier, governor.habitationsModifier, governor.maintenanceModifier,
                governor.oxygenGrowthModifier);
    }

    /// <summary>
    /// Tests that construction, followed by an upgrade, changes exactly as much as announced. This includes the effects of the
    /// governor and of the culture.
    /// </summary>
    [Theory]
    [InlineData(QVFacilityType.HeatIncrease2Borehole)]
    [InlineData(QVFacilityType.OxygenIncrease3KelpFarm)]
    [InlineData(QVFacilityType.WaterIncrease3CometSling)]
    public void Construction_and_upgrades_change_as_much_as_announced(QVFacilityType type)
    {
        AssignGovernor(Epic6, 10);
        world.tutorialStep = TutorialStep.Infinity;
        world.politics = 0.5f;
        world.values = -0.25f;
        world.environmentalism = 1;
        Effect[] effects = [Effect.Heat, Effect.Pressure, Effect.Oxygen, Effect.Water, Effect.Biomass, Effect.Money];
        var facility = new QVFacility(city);
        city.facilities.Add(facility);

        for (var level = 1; level <= 2; level++)
        {
            var plan = level == 1 ? QVFacility.PlanConstruction(type, city) : facility.PlannedUpgrade;
            var expected = effects.Select(effect => Math.Round(GetAmount(effect) + plan.GetChange(effect), 6)).ToList();
            if (level == 1)
                facility.StartConstruction(type);
            else
                facility.StartUpgrade();

            if (level == 1)
                facility.finishConstruction();
            else
                facility.finishUpgrade();
            Assert.Equal(expected, effects.Select(effect => Math.Round(GetAmount(effect), 6)));
        }

        double GetAmount(Effect effect) => facility.type == QVFacilityType.Empty ? 0
            : facility.GetEffect(effect) + (effect == Effect.Money ? facility.maintenanceCost() : 0);
    }

    [Theory]
    [InlineData(Common8, false)] // a power boost doesn't apply to homes
    [InlineData(Common17, false)]
    [InlineData(Rare2, true)]
    public void Some_governors_have_no_power_boost(QVGovernorType type, bool hasPower) =>
    Assert.Equal(hasPower, AssignGovernor(type, 1).CanActivatePower());

    [Fact]
    public void The_notice_about_a_power_boost_states_its_strength_and_duration()
    {
        AssignGovernor(Common1, 4).ActivatePower(true);
        Assert.StartsWith("Olivia Stein has activated their power boost! " +
            "Their effects will now be increased by 400% for the next 20 min.", Notice.Open.Single().Text);
    }

    [Fact]
    public void Assigning_a_governor_changes_the_effects_at_once()
    {
        world.HoldSteady(Effect.Heat);
        city.addFacilityOfLevel(QVFacilityType.HeatIncrease1HeatingCluster, 1);
        var hab = city.addFacilityOfLevel(QVFacilityType.Habitations1HabUnit, 1);
        city.IncrementPopulationValues(0);
        var heat = world.heatGrowthStatus();
        var homes = city.habitations;
        var price = hab.buildTime();
        var governor = AssignGovernor(Epic2, 10); // affects heat, homes, and construction time
        Assert.Equal((3 * heat, 3 * homes, price / 2), (world.heatGrowthStatus(), city.habitations, hab.buildTime()));

        governor.ActivatePower(false);
        Assert.Equal((21 * heat, 3 * homes), (world.heatGrowthStatus(), city.habitations));
        governor.Unassign();
        Assert.Equal((heat, homes, price), (world.heatGrowthStatus(), city.habitations, hab.buildTime()));
    }

    [Theory]
    [InlineData(Effect.Heat, Common2, Common1)]
    [InlineData(Effect.Pressure, Common3, Common4)]
    [InlineData(Effect.Oxygen, Common5, Common6)]
    [InlineData(Effect.Water, Common12, Common11)]
    public void A_governor_improves_either_gains_or_losses(Effect effect, QVGovernorType gainGovernor,
        QVGovernorType lossGovernor)
    {
        foreach (var (type, sign) in new[] { (gainGovernor, 1), (lossGovernor, -1) })
        {
            var governor = AssignGovernor(type, 10);
            Assert.Equal((true, 1),
                (governor.ModifierForEffectAndValue(effect, sign) > 1, governor.ModifierForEffectAndValue(effect, -sign)));
        }
    }

    [Theory]
    [InlineData(Common1, -300, -20)] // reduces heat
    [InlineData(Common7, -100, -20)] // only increases gains of biomass
    public void A_governor_never_increases_a_loss_of_biomass(QVGovernorType type, double heat, double biomass)
    {
        var shade = city.addFacilityOfLevel(QVFacilityType.HeatDecrease3SolarShade, 1);
        AssignGovernor(type, 10);
        Assert.Equal((heat, biomass), (shade.heat(), shade.biomass()));
    }

    [Fact]
    public void Each_city_has_one_governor_and_each_governor_one_city()
    {
        var moon = world.orbit.moons[0];
        var first = AssignGovernor(Common1, 1);
        var second = AssignGovernor(Common2, 1);
        Assert.Equal((null, city), (first.AssignedCity(), second.AssignedCity()));
        second.AssignToCity(moon);
        Assert.Equal((Unknown, Common2), (city.governorID, moon.governorID));
    }

    [Theory]
    [InlineData("recalled")]
    [InlineData("sent elsewhere")]
    [InlineData("replaced")]
    public void Reassigning_a_governor_who_provides_homes_must_be_confirmed(string action)
    {
        var governor = FillCity();
        var successor = QVGovernor.GovernorForType(Common1);
        var otherCity = new QVCity(null, 0.2, 0.2, 0.6) { population = 10 };
        world.cities.Add(otherCity);

        if (action == "recalled")
            governor.RequestUnassignment();
        else if (action == "replaced")
            successor.RequestAssignment(city, static () => { });
        else
            governor.RequestAssignment(otherCity, static () => { });

        var question = Notice.Open.Single();
        Assert.Equal(("Too Few Homes", city), (question.Title, governor.AssignedCity()));
        Assert.StartsWith("Here would no longer have homes for everybody", question.Text);
        Assert.Contains($"lost: {Numbers.Format(city.population * 2 / 3)}\n", question.Text);

        question.Choose(question.Yes);
        Assert.NotEqual(city, governor.AssignedCity());
    }

    [Fact]
    public void Reassigning_a_governor_needs_no_confirmation_if_nobody_becomes_homeless()
    {
        var governor = FillCity();
        var successor = QVGovernor.GovernorForType(Epic6);
        successor.level = governor.level;
        successor.RequestAssignment(city, static () => { });
        Assert.Equal(successor, city.Governor());

        city.population /= 3;
        successor.RequestUnassignment();
        Assert.Equal(Unknown, city.governorID);

        FillCity();
        world.airPressure = QVConstants.IdealPressure;
        world.oxygenContent = QVConstants.IdealOxygen;
        world.orbit.hasBuiltSkyFarm = true;
        world.SetHeat(QVConstants.IdealHeat);
        governor.RequestUnassignment(); // no question, because people can live outside
        Assert.Equal((Unknown, 0), (city.governorID, Notice.Open.Count));
    }

    [Fact]
    public void A_governor_cannot_be_assigned_to_a_lost_city()
    {
        var governor = AssignGovernor(Common1, 1);
        var drowned = new QVCity(null, 0.2, 0.2, 0.6) { name = "There", population = 10 };
        governor.RequestAssignment(drowned, () => Assert.Fail("Nobody can be there."));
        Assert.Equal(city, governor.AssignedCity());
    }

    [Fact]
    public void The_diagnostics_list_cards_and_assignments()
    {
        var roster = QVArchiver.LoadAll().governorRoster;
        roster.Repopulate();
        AssignGovernor(Common2, 1);
        QVGovernor.GovernorForType(Common1).shards = 3;
        Assert.StartsWith("0/3, 1/0/A, 2/0, 3/0, ", roster.DiagnosticsSummary());
        Assert.Equal((1, 1), (roster.BoostableGovernors(), roster.UnlockedGovernors().Count));
    }

    [Fact]
    public void Changes_to_governors_are_saved_while_the_world_is_paused()
    {
        world.paused = true;
        var governor = QVGovernor.GovernorForType(Common3);
        governor.shards = 20;
        governor.Upgrade();
        governor.Upgrade();
        governor.AssignToCity(city);
        Restart();
        Assert.Equal((2, 20), (QVGovernor.GovernorForType(Common3).level, QVGovernor.GovernorForType(Common3).shards));
        Assert.Equal(Common3, QVArchiver.LoadGame(world.gameID)!.game.cities[0].governorID);
    }

    [Fact]
    public void A_power_boost_continues_while_the_game_is_closed()
    {
        AssignGovernor(Common3, 1).ActivatePower(false);
        Restart();
        Assert.Equal(600, QVGovernor.GovernorForType(Common3).powerBoostUntil.TimeIntervalSinceNow(), 0.01);
        Assert.False(QVGovernor.GovernorForType(Common4).IsPowerActive()); // a date that was never set counts as past
    }

    /// <summary>
    /// Tests that a power boost lasts as long in an absence as it would have while the player stays, and that the forecast for
    /// the absence knows this. When the player leaves, 40 minutes of the boost are left.
    /// </summary>
    [Theory]
    [InlineData(30)]
    [InlineData(50)]
    [InlineData(1440)]
    public void A_power_boost_counts_until_it_runs_out_even_if_the_player_is_away(int minutes)
    {
        city.addFacilityOfLevel(QVFacilityType.Habitations1HabUnit, 5);
        city.addFacilityOfLevel(QVFacilityType.WaterIncrease1CloudSeeder, 1);
        var governor = AssignGovernor(Common12, 10);
        var growth = world.waterGrowthStatus();
        governor.ActivatePower(false);
        var boostedGrowth = world.waterGrowthStatus();
        Assert.True(boostedGrowth > 2 * growth);

        Clock.Advance(TimeSpan.FromMinutes(20));
        var boostedMinutes = Math.Min(minutes, 40);
        var expected = world.baseSeaLevel + boostedMinutes * boostedGrowth + (minutes - boostedMinutes) * growth;
        world.speedMultiplier = 10; // doesn't matter for an absence
        Assert.Equal(expected, world.GetForecastForAbsence().GetTotalWater(minutes), 0.01);

        world.speedMultiplier = 1;
        Clock.SetDate(Engine.Time.UtcNow.AddMinutes(minutes)); // the machine sleeps, so cached values don't expire
        world.AdvanceMinutes(minutes);
        Assert.Equal(expected, world.baseSeaLevel, 0.01);
    }

    /// <summary>
    /// Tests that a power boost that the player starts in another world doesn't change what has happened here in the meantime.
    /// </summary>
    [Fact]
    public void A_power_boost_started_in_another_world_does_not_affect_an_absence()
    {
        city.addFacilityOfLevel(QVFacilityType.Habitations1HabUnit, 5);
        city.addFacilityOfLevel(QVFacilityType.WaterIncrease1CloudSeeder, 1);
        var governor = AssignGovernor(Common12, 10);
        var forecast = world.GetForecastForAbsence().GetTotalWater(QVGame.MinutesPerDay);
        governor.ActivatePower(false);
        world.AdvanceHours(24); // the boost has only just begun
        Assert.Equal(forecast, world.baseSeaLevel, 0.01);
        Assert.True(city.Governor().IsPowerActive());
    }

    /// <summary>
    /// Tests that the player is warned before and during a power boost that makes the air too thin within minutes, and that the
    /// warning says exactly when.
    /// </summary>
    [Theory]
    [InlineData(10, 1)]
    [InlineData(2, 10)]
    public void The_player_is_warned_of_a_dangerous_power_boost(int level, int speed)
    {
        world.speedMultiplier = speed;
        world.tutorialStep = TutorialStep.Infinity;
        var governor = AssignGovernor(Common4, level);
        MakePowerBoostDangerous(world, city);
        NativesTests.AddVillage(world);
        world.natives.heatTolerance = new(0, 500_000);
        world.natives.pressureTolerance = new(50_000, 150_000);
        world.natives.oxygenTolerance = new(0, 1_000_000);
        world.natives.waterTolerance = new(0, 2_000_000);
        Assert.Empty(world.GetDangers());
        Assert.Contains("Pressure ↓ (", ForecastText.DescribePowerBoosts([governor])); // even if it will be too high tomorrow

        governor.ActivatePower(false);
        // The game slows down in an absence, so that the boost ends in time if it is only dangerous at high speed.
        Assert.Equal(speed == 1, ForecastText.DescribeAbsence().Contains("too fast for those who have always lived here"));
        var minutes = world.GetDangers()[0].MinutesLeft;
        Assert.InRange(minutes, 2, 99);
        for (var minute = 1; minute <= minutes; minute++)
        {
            Assert.True(world.canSupportFauna());
            Clock.Advance(TimeSpan.FromMinutes(1.0 / speed));
            world.AdvanceMinutes(1);
        }
        Assert.False(world.canSupportFauna());
    }

    /// <summary>
    /// Tests that the facilities of a city stop as soon as a power boost has killed everybody there. This way, the boost does the
    /// same damage whether the game is open or the player is away.
    /// </summary>
    [Theory]
    [InlineData(1)]
    [InlineData(1800)]
    public void A_power_boost_does_no_more_damage_when_everybody_is_dead(int steps)
    {
        MakePowerBoostDangerous(world, city);
        world.incrementResources(1, 1);
        AssignGovernor(Common4, 10).ActivatePower(false);
        var forecast = world.GetForecastForAbsence().GetValue(60, QVFacilityZone.Pressure);
        for (var step = 0; step < steps; step++)
        {
            Clock.Advance(TimeSpan.FromHours(1) / steps);
            world.incrementResources(1800 / steps, 1800 / steps);
        }
        Assert.Equal(0, world.population());
        Assert.Equal(forecast, world.airPressure, 500.0);
    }

    [Fact]
    public void Boosts_and_deals_end_if_the_clock_was_set_back_by_years()
    {
        var governor = AssignGovernor(Common3, 1);
        var roster = QVArchiver.LoadAll().governorRoster;
        Clock.SetDate(Engine.Time.UtcNow.AddYears(3));
        governor.ActivatePower(false);
        var dealBefore = roster.USDDealGovernor();
        Clock.SetDate(Engine.Time.UtcNow.AddYears(-3));
        Assert.Equal((false, true), (governor.IsPowerActive(), governor.CanActivatePower()));
        Assert.NotEqual(dealBefore, roster.USDDealGovernor());
        Assert.Equal(roster.USDDealGovernor(), roster.USDDealGovernor()); // the new deal stays
    }

    /// <summary>
    /// Fills a city whose governor triples the number of homes. Without the governor, two thirds of the people would have no
    /// home.
    /// </summary>
    QVGovernor FillCity()
    {
        if (city.facilities.Count == 0)
            city.addFacilityOfLevel(QVFacilityType.Habitations1HabUnit, 1);
        var governor = AssignGovernor(Epic2, 10);
        city.population = city.habitations;
        CloseNotices();
        return governor;
    }

    /// <summary>
    /// Keeps the air of a living world steady with the help of a city. If its governor is Common4, a power boost makes the air
    /// too thin within minutes.
    /// </summary>
    internal static void MakePowerBoostDangerous(QVGame world, QVCity city)
    {
        world.SetupPlanetSpecifics();
        city.addFacilityOfLevel(QVFacilityType.PressureDecrease3HydrogenProcessor, 5);
        city.population = city.previousPopulation = 1_000_000;
        (world.airPressure, world.oxygenContent, world.baseSeaLevel, world.biomass) = (100_000, 210_000, 600_000, 300_000);
        world.SetHeat(290_000);
        world.HoldSteady(Effect.Heat, Effect.Pressure, Effect.Oxygen, Effect.Water, Effect.Biomass, Effect.Population);
    }

    QVGovernor AssignGovernor(QVGovernorType type, int level)
    {
        var governor = QVGovernor.GovernorForType(type);
        governor.level = level;
        governor.AssignToCity(city);
        return governor;
    }
}
