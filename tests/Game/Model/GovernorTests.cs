using Verdanova.Game;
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
    public void Cards_lead_to_levels(int shards, int level) =>
        Assert.Equal(level, new QVGovernor(Common1) { shards = shards }.CalculateLevel());

    [Theory]
    [InlineData(0, 1, 1, 1, 1f)]
    [InlineData(1, 3, 2, 5, 0.4f)]
    [InlineData(9, 400, 129, 100, 1f)]
    [InlineData(10, 500, 129, -1, 1f)] // the highest level, where the bar must not have a negative width
    public void The_way_to_the_next_level(int level, int shards, int above, int needed, float progress)
    {
        var governor = new QVGovernor(Common1) { level = level, shards = shards };
        Assert.Equal((above, needed, progress),
            (governor.ShardsAboveThreshold(), governor.ShardsNeededForNextThreshold(), governor.ProgressToNextLevel()));
    }

    [Theory]
    [InlineData(Epic2, "Te Hau Arataki|About Te Hau Arataki|Sons|heatGrowth Boost|habitations Boost|constructionTime Reduction")]
    [InlineData(Unknown, "Placeholder")]
    [InlineData(Count, null)]
    public void Governors_can_be_described_in_words(QVGovernorType type, string? words)
    {
        var info = QVGovernor.infoForType(type);
        Assert.Equal(words, info == null ? null
            : string.Join('|',
                info.Select(entry => entry.Key is "name" or "summary" or "faction"
                ? entry.Value
                : $"{entry.Key} {entry.Value}")));
    }

    [Fact]
    public void A_power_takes_the_place_of_the_level_where_it_counts()
    {
        var governor = Serving(Epic6, 10);
        Assert.Equal((3, 3, 0.5f, 1), Worth());
        Assert.True(governor.ActivatePower(false));
        Assert.Equal((21, 3, 0.5f, 1), Worth());
        Clock.Advance(TimeSpan.FromHours(1));
        Assert.Equal((3, 3, 0.5f, 1), Worth());
        Assert.True(governor.IsCoolingDown() && !governor.ActivatePower(false));
        Clock.Advance(TimeSpan.FromSeconds(3601));
        Assert.True(governor.CanActivatePower());

        (float, float, float, float) Worth() =>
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
    public void What_work_will_change_is_what_it_changes(QVFacilityType type)
    {
        Serving(Epic6, 10);
        world.tutorialStep = TutorialStep.Infinity;
        world.politics = 0.5f;
        world.values = -0.25f;
        world.environmentalism = 1;
        Effect[] effects = [Effect.Heat, Effect.Pressure, Effect.Oxygen, Effect.Water, Effect.Biomass, Effect.Money];
        var facility = new QVFacility(city);
        city.facilities.Add(facility);
        for (var level = 1; level <= 2; level++)
        {
            var before = Array.ConvertAll(effects, Now);
            if (level == 1)
                facility.StartConstruction(type);
            else
                facility.StartUpgrade();
            var expected = effects.Zip(before,
                (effect, amount) => Math.Round(amount + (facility.PendingLevelChange?.GetChange(effect) ?? 0), 6)).ToList();
            if (level == 1)
                facility.finishConstruction();
            else
                facility.finishUpgrade();
            Assert.Equal(expected, effects.Select(effect => Math.Round(Now(effect), 6)));
        }

        double Now(Effect effect) => facility.type == QVFacilityType.Empty ? 0
            : facility.GetEffect(effect) + (effect == Effect.Money ? facility.maintenanceCost() : 0);
    }

    [Theory]
    [InlineData(Common8, false)] // a power boost doesn't apply to homes
    [InlineData(Common17, false)]
    [InlineData(Rare2, true)]
    public void Only_some_have_a_power(QVGovernorType type, bool hasPower) =>
    Assert.Equal(hasPower, Serving(type, 1).CanActivatePower());

    [Fact]
    public void A_boost_is_told_in_the_order_of_the_text()
    {
        Serving(Common1, 4).ActivatePower(true);
        Assert.StartsWith("Olivia Stein has activated their power boost! Their effects will now be increased by 400% for the next 20 min.",
            Notice.Open.Single().Text);
    }

    [Fact]
    public void All_figures_follow_a_governor_at_once()
    {
        world.HoldSteady(Effect.Heat);
        city.addFacilityOfLevel(QVFacilityType.HeatIncrease1HeatingCluster, 1);
        var hab = city.addFacilityOfLevel(QVFacilityType.Habitations1HabUnit, 1);
        city.IncrementPopulationValues(0);
        var heat = world.heatGrowthStatus();
        var homes = city.habitations;
        var price = hab.buildTime();
        var governor = Serving(Epic2, 10); // affects heat, homes, and construction time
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
    public void Who_adds_more_takes_no_more_away(Effect effect, QVGovernorType adding, QVGovernorType taking)
    {
        foreach (var (type, way) in new[] { (adding, 1), (taking, -1) })
        {
            var governor = Serving(type, 10);
            Assert.Equal((true, 1),
                (governor.ModifierForEffectAndValue(effect, way) > 1, governor.ModifierForEffectAndValue(effect, -way)));
        }
    }

    [Fact]
    public void A_governor_has_one_city_and_a_city_one_governor()
    {
        var moon = world.orbit.moons[0];
        var first = Serving(Common1, 1);
        var second = Serving(Common2, 1);
        Assert.Equal((null, city), (first.AssignedCity(), second.AssignedCity()));
        second.AssignToCity(moon);
        Assert.Equal((Unknown, Common2), (city.governorID, moon.governorID));
    }

    [Theory]
    [InlineData("recalled")]
    [InlineData("sent elsewhere")]
    [InlineData("replaced")]
    public void Nobody_loses_a_home_unasked(string how)
    {
        var governor = Crowd();
        var successor = QVGovernor.GovernorForType(Common1);
        var elsewhere = new QVCity(null, 0.2, 0.2, 0.6) { population = 10 };
        world.cities.Add(elsewhere);
        if (how == "recalled")
            governor.RequestUnassignment();
        else if (how == "replaced")
            successor.RequestAssignment(city, static () => { });
        else
            governor.RequestAssignment(elsewhere, static () => { });
        var question = Notice.Open.Single();
        Assert.Equal(("Too Few Homes", city), (question.Title, governor.AssignedCity()));
        Assert.StartsWith("Here would no longer have homes for everybody", question.Text);
        Assert.Contains($"lost: {Numbers.Format(city.population * 2 / 3)}\n", question.Text);
        question.Choose(question.Yes);
        Assert.NotEqual(city, governor.AssignedCity());
    }

    [Fact]
    public void Where_everybody_keeps_a_home_there_is_no_question()
    {
        var governor = Crowd();
        var equal = QVGovernor.GovernorForType(Epic6);
        equal.level = governor.level;
        equal.RequestAssignment(city, static () => { });
        Assert.Equal(equal, city.Governor());

        city.population /= 3;
        equal.RequestUnassignment();
        Assert.Equal(Unknown, city.governorID);

        Crowd();
        world.airPressure = QVConstants.IdealPressure;
        world.oxygenContent = QVConstants.IdealOxygen;
        world.orbit.hasBuiltSkyFarm = true;
        world.baseHeat = QVConstants.IdealHeat - world.naturalHeatFromPressure();
        governor.RequestUnassignment(); // no question, because people can live outside
        Assert.Equal((Unknown, 0), (city.governorID, Notice.Open.Count));
    }

    [Fact]
    public void A_city_that_is_gone_gets_nobody()
    {
        var governor = Serving(Common1, 1);
        var drowned = new QVCity(null, 0.2, 0.2, 0.6) { name = "There", population = 10 };
        governor.RequestAssignment(drowned, () => Assert.Fail("Nobody can be there."));
        Assert.Equal(city, governor.AssignedCity());
    }

    [Fact]
    public void The_support_reads_who_has_which_cards_and_who_serves()
    {
        var roster = QVArchiver.LoadAll().governorRoster;
        roster.Repopulate();
        Serving(Common2, 1);
        QVGovernor.GovernorForType(Common1).shards = 3;
        Assert.StartsWith("0/3, 1/0/A, 2/0, 3/0, ", roster.DiagnosticsSummary());
        Assert.Equal((1, 1), (roster.BoostableGovernors(), roster.UnlockedGovernors().Count));
    }

    [Fact]
    public void What_is_done_while_the_world_is_paused_is_saved()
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
    public void A_power_runs_on_while_the_game_is_closed()
    {
        Serving(Common3, 1).ActivatePower(false);
        Restart();
        Assert.Equal(600, QVGovernor.GovernorForType(Common3).powerBoostUntil.TimeIntervalSinceNow(), 0.01);
        Assert.False(QVGovernor.GovernorForType(Common4).IsPowerActive()); // a date that was never set counts as past
    }

    [Fact]
    public void What_was_begun_by_a_clock_that_was_ahead_does_not_last_for_years()
    {
        var governor = Serving(Common3, 1);
        var roster = QVArchiver.LoadAll().governorRoster;
        Clock.SetDate(Engine.Time.UtcNow.AddYears(3));
        governor.ActivatePower(false);
        var face = roster.USDDealGovernor();
        Clock.SetDate(Engine.Time.UtcNow.AddYears(-3));
        Assert.Equal((false, true), (governor.IsPowerActive(), governor.CanActivatePower()));
        Assert.NotEqual(face, roster.USDDealGovernor());
        Assert.Equal(roster.USDDealGovernor(), roster.USDDealGovernor()); // the new deal stays
    }

    /// <summary>
    /// Fills a city whose governor triples the number of homes. Without the governor, two thirds of the people would have no
    /// home.
    /// </summary>
    QVGovernor Crowd()
    {
        if (city.facilities.Count == 0)
            city.addFacilityOfLevel(QVFacilityType.Habitations1HabUnit, 1);
        var governor = Serving(Epic2, 10);
        city.population = city.habitations;
        CloseNotices();
        return governor;
    }

    QVGovernor Serving(QVGovernorType type, int level)
    {
        var governor = QVGovernor.GovernorForType(type);
        governor.level = level;
        governor.AssignToCity(city);
        return governor;
    }
}
