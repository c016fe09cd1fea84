using Verdanova.Engine;
using Verdanova.Game;
using static Verdanova.World.QVMissionType;

namespace Verdanova.Tests;

/// <summary>Tests how limited-time events are configured, and how they work on their worlds.</summary>
public class LimitedEventTests : GameTest
{
    static Dictionary<string, object> Settings => VNRemoteResources.Instance.LimitedTimeEvents;

    [Fact]
    public void The_documented_example_configures_a_valid_event()
    {
        ExampleEvent.Offer(Host);
        Assert.True(QVLimitedTimeEvent.IsOffered(true));

        var world = QVLimitedTimeEvent.NewWorld();
        var example = world.limitedTimeEvent!;
        Assert.Equal(("Mars", true, QVFaction.Gaians, QVPlanetSize.Small, QVGameDifficulty.Normal, 252000.0, 3000.0, 400000.0),
            (world.planetName, world.isLTE, world.factionID, world.planetSize, world.difficulty, world.baseHeat,
                world.airPressure, world.baseSeaLevel));
        Assert.Equal((world.gameID, "First Rain", "FactionCharacter_0_cropped", "OP.300,credits.2000000,culturepoints.2"),
            (example.parentGameId, example.title, example.Host(), example.totalRewards));
        Assert.Equal(
            [
                ("A Place to Get Wet", "credits.500000", ConstructCity, QVFacilityType.Empty, 1),
                ("A Place to Get Wet", "credits.500000", ConstructFacility, QVFacilityType.Habitations1HabUnit, 3),
                ("A Sky to Hang In", "OP.50,fastforward.6", ChangePressure, QVFacilityType.Empty, 10000),
                ("One Warm Afternoon", "OP.50,culturepoints.1", ChangeTemperature, QVFacilityType.Empty, 275000.0),
            ],
            example.milestones.SelectMany(m => m.subGoals.Select(goal =>
                (m.title, m.allRewards, goal.missionType, goal.facilityType, goal.successThreshold))));

        var storm = example.randomEvents.Single();
        Assert.Equal(("lteStatChange", 30, -400, 900),
            (storm.eventMethodName, storm.percentChance, storm.effectMin, storm.effectMax));

        Settings["lte_localization_French"] = "\"First Rain\" = \"Première pluie\"";
        Assert.Equal(["First Rain", "Der erste Regen", "Première pluie", "First Rain"],
            new[] { "English", "German", "French", "Korean" }.Select(language =>
            {
                QVLocalization.currentLanguage = language;
                return QVLimitedTimeEvent.Localize(example.title);
            }));
    }

    [Fact]
    public void The_bundled_event_is_valid()
    {
        Assert.False(QVLimitedTimeEvent.IsOffered(true));
        var milestones = QVLimitedTimeEvent.NewWorld().limitedTimeEvent!.milestones;
        Assert.Equal(["credits.50000,OP.100", "OP.50"], milestones.Select(milestone => milestone.allRewards));
        Assert.Equal([150000.0, 150000], milestones.Select(milestone => milestone.subGoals.Single().successThreshold));
    }

    [Theory]
    [InlineData("2027_03_01_10_00_00-5", "2027-03-01 15:00")]
    [InlineData("2027_03_01_12_00_00+0", "2027-03-01 00:00")]
    [InlineData("2027_03_01_00_30_00+05", "2027-02-28 19:30")]
    public void Dates_include_a_time_zone(string text, string utc)
    {
        Settings["start_date"] = text;
        Assert.Equal(utc, $"{QVLimitedTimeEvent.StartDate():yyyy-MM-dd HH:mm}");
    }

    /// <summary>
    /// Tests that an event with a mistake in its configuration isn't offered, and that the log names the mistake.
    /// </summary>
    /// <param name="loggedText">What the log names, or null if it is the whole value.</param>
    [Theory]
    [InlineData("start_date", "2027_03_01_13_00_00+0")]
    [InlineData("end_date", "next week")]
    [InlineData("end_date", "2026_03_01_00_00_00+0")]
    [InlineData("event_id", " ", "event_id")]
    [InlineData("milestone", "Title/Text/Done/ChangePressure_5/OP.1", "milestone")]
    [InlineData("title\tFirst", "Rain", "title<tab>First")]
    [InlineData("planet_name", "Plutoo")]
    [InlineData("faction", "Count")]
    [InlineData("governor_host_id", "44")]
    [InlineData("governor_host_id", "Epic10")]
    [InlineData("start_pressure", "-1")]
    [InlineData("start_temperature", "NaN")]
    [InlineData("start_sea_level", "9000000", "Mars")] // no land is left
    [InlineData("is_biosphere", "perhaps")]
    [InlineData("are_satellites_allowed", "perhaps")]
    [InlineData("is_fast_forward_allowed", "perhaps")]
    [InlineData("rodedovoder_stats", "1,2,x,4,5", "x")]
    [InlineData("rodedovoder_stats", "1,2,3")]
    [InlineData("total_reward", "OP.-5")]
    [InlineData("total_reward", "OP.5, gold.5", "gold.5")]
    [InlineData("total_reward", "OP.1.5")]
    [InlineData("milestones", "Title/Text//ChangePressure_5/OP.1")]
    [InlineData("milestones", "One/Text/Done/ChangePressure_5/OP.1/Two/Text/Done/ChangePressure_9/OP.1")]
    [InlineData("milestones", "Title/Text/Done/ChangePressure_5, ChangeWeather_5/OP.1", "ChangeWeather")]
    [InlineData("milestones", "Title/Text/Done/ChangePressure_much/OP.1", "much")]
    [InlineData("milestones", "Title/Text/Done/ChangePressure_10_000/OP.1", "ChangePressure_10_000")]
    [InlineData("milestones", "Title/Text/Done/ConstructMine_2_Gold/OP.1", "Gold")]
    [InlineData("milestones", "Title/Text/Done/ResearchFacility_1/OP.1", "ResearchFacility_1")]
    [InlineData("milestones", "Title/Text/Done/ChangeIndependence_50/OP.1", "ChangeIndependence_50")]
    [InlineData("milestones", "Title/Text/Done/ChangeBiomass_900000/OP.1", "ChangeBiomass_900000")]
    [InlineData("milestones", "Title/Text/Done/ConstructSatellite_PlanetaryDefenseNetwork/OP.1", "PlanetaryDefenseNetwork")]
    [InlineData("random_events", "lteStatChange/often/1/2/Text/heat", "often")]
    [InlineData("random_events", "lteStatsChange/5/1/2/Text/heat", "lteStatsChange")]
    [InlineData("random_events", "lteStatChange/5/1/2/Text/warmth", "warmth")]
    [InlineData("random_events", "lteStatChange/5/1/2/Text")]
    [InlineData("lte_localization_Klingon", "\"First Rain\" = \"SIS\"", "lte_localization_Klingon")]
    [InlineData("lte_localization_German", "\"First Rain\" : \"Der erste Regen\"")]
    public void An_event_with_a_mistake_is_not_offered_and_the_mistake_is_logged(string key, string value,
        string? loggedText = null)
    {
        ExampleEvent.Offer(Host);
        Assert.True(QVLimitedTimeEvent.IsOffered(false));
        Settings[key] = value;
        Assert.False(QVLimitedTimeEvent.IsOffered(true));
        Assert.Contains($"'{loggedText ?? value}'", Log.Recent[^1].Text);
        Assert.Equal((0, false), (QVArchiver.CountGames(), QVLimitedTimeEvent.HasStartedEvent("first_rain_2027")));
    }

    [Fact]
    public void A_repeated_key_is_a_mistake()
    {
        ExampleEvent.Offer(Host);
        foreach (var (key, value) in VNRemoteResources.CreateGroup([["title", "Rain"], ["title", "Snow"]]))
            Settings[key] = value;
        Assert.False(QVLimitedTimeEvent.IsOffered(true));
        Assert.Contains("'title, again'", Log.Recent[^1].Text);
    }

    [Fact]
    public void An_event_is_active_between_its_dates_unless_it_is_canceled()
    {
        var example = ExampleEvent.InstallAndStartWorld(Host).limitedTimeEvent!;
        var start = QVLimitedTimeEvent.StartDate();
        var end = QVLimitedTimeEvent.EndDate();
        Settings["end_date"] = "2027_12_01_00_00_00+0"; // for the next event; this one keeps its own dates
        Assert.Equal([false, true, true, false], new[] { start.AddSeconds(-1), start, end, end.AddSeconds(1) }.Select(date =>
        {
            Clock.SetDate(date);
            return example.IsActive(false);
        }));

        Clock.SetDate(start);
        Settings["killswitch"] = "other, first_rain_2027";
        Assert.Equal((false, false, true),
            (example.IsActive(false), QVLimitedTimeEvent.IsOffered(false), AppDelegate.currentGame.paused));
    }

    [Theory]
    [InlineData("ConstructFacility_3_31", 0, 3, "Construct Hab Unit")]
    [InlineData("ConstructFacility_9", 2, 9, "Construct Facilities")]
    [InlineData("ConstructMine_2", 0, 2, "Construct Carbon Mines")]
    [InlineData("ConstructMine_2_Iron", 1, 2, "Construct Iron Mines")]
    [InlineData("ConstructMine_5_Count", 1, 5, "Construct Mines")]
    [InlineData("ChangeCredits_500", 10000, 500000, "Save Up Credits")]
    [InlineData("ChangeIndependence_0.5", 20, 50, "The Road to Independence")]
    [InlineData("ConstructSatellite_2", 0, 1, "Construct Sky Farm")]
    public void A_goal_is_named_after_what_the_player_has_to_do_and_starts_from_the_current_value(string goal, double beginning,
        double success, string title)
    {
        ExampleEvent.Offer(Host);
        Settings["milestones"] = $"Title/Text/Done/{goal}/OP.1";
        var world = AppDelegate.currentGame = QVLimitedTimeEvent.NewWorld();
        world.money = 10;
        world.independence = 0.2;
        var city = new QVCity("Kasei", 0.6, 0.4) { population = 100 };
        world.cities.Add(city);
        foreach (var type in new[] { QVFacilityType.Population3Spaceport, QVFacilityType.BiomassIncrease3ForestStand })
            city.facilities.Add(new() { cityID = city.siteID, type = type });
        world.outposts.Add(new() { modules = { new QVMine { resourceID = QVMineResource.Iron, resourceQuantity = 1000 } } });

        world.limitedTimeEvent!.Init();
        var mission = world.limitedTimeEvent.milestones[0].subGoals[0];
        Assert.Equal((beginning, success, 0), (mission.beginningThreshold, mission.successThreshold, mission.GetProgress()));
        Assert.Equal(title, mission.GetMissionTitle());
        SavedTexts.AssertListed(mission.title);
    }

    /// <summary>Mars starts with three technologies, and Earth with twelve cities.</summary>
    [Theory]
    [InlineData("Mars", "ChangeResearchCount_1")]
    [InlineData("Mars", "ChangeResearchCount_3")]
    [InlineData("Mars", "ChangePressure_3000")]
    [InlineData("Earth", "ConstructCity_12")]
    public void A_goal_that_the_world_has_reached_from_the_start_is_completed(string planet, string goal)
    {
        ExampleEvent.Install();
        Settings["planet_name"] = planet;
        Settings["milestones"] = $"Title/Text/Done/{goal}/OP.1";
        var milestone = ExampleEvent.StartWorld(Host).limitedTimeEvent!.milestones.Single();
        milestone.Increment();
        Assert.True(milestone.isComplete);
    }

    /// <summary>Plants that can't live on the world die in its first step, which must not reach any goal.</summary>
    [Fact]
    public void Goals_start_from_values_that_are_possible_on_the_world()
    {
        ExampleEvent.Install();
        Settings["start_biomass"] = "100000";
        Settings["milestones"] = "Title/Text/Done/ChangeBiomass_50000/OP.1";
        var world = ExampleEvent.StartWorld(Host);
        world.hasStarted = true;
        world.AdvanceMinutes(1);
        world.AdvanceMinutes(1);
        Assert.Equal((0, false), (world.biomass, world.limitedTimeEvent!.milestones.Single().isComplete));
    }

    [Fact]
    public void Texts_and_translations_can_contain_quotation_marks()
    {
        ExampleEvent.Install();
        Settings["lte_localization_German"] =
            """ ""Rain" at last" = "Endlich "Regen""; "It said "drip"" = ""Tropf", sagte es" """;
        QVLocalization.currentLanguage = "German";
        Assert.Equal("Endlich \"Regen\"", QVLimitedTimeEvent.Localize("\"Rain\" at last"));
        Assert.Equal("\"Tropf\", sagte es", QVLimitedTimeEvent.Localize("It said \"drip\""));
    }

    [Fact]
    public void A_milestone_is_announced_once_and_can_become_incomplete_again()
    {
        var world = ExampleEvent.InstallAndStartWorld(Host);
        var challenge = world.limitedTimeEvent!;
        var air = world.limitedTimeEvent!.milestones[1];
        world.airPressure = 50000; // five times the goal, which doesn't count toward other milestones
        challenge.Increment();
        challenge.Increment();
        Assert.Equal("A kite flew today", Notice.Open.Single().Text[..17]);
        Assert.Equal((true, true, false), (air.isComplete, challenge.AnyAvailableUncollectedRewards(), challenge.isComplete));

        air.CollectReward();
        air.CollectReward(); // pays only once
        Assert.Equal((1 / 3f, 70), (challenge.GetProgress(), QVArchiver.LoadAll().op));

        world.airPressure = 4000;
        challenge.Increment();
        Assert.Equal((false, true, 0), (air.isComplete, air.rewardCollected, challenge.GetProgress()));
        Assert.Equal(air, challenge.milestones.Find(milestone => milestone.rewardCollected));

        ExampleEvent.ReachMilestones(world, 3);
        CloseNotices();
        challenge.Increment();
        Assert.Equal(["The lights are on", "The ground is dar"], Notice.Open.Select(notice => notice.Text[..17]));
    }

    [Fact]
    public void A_reward_can_still_be_collected_if_a_goal_changes_after_the_event()
    {
        var world = ExampleEvent.InstallAndStartWorld(Host);
        var air = world.limitedTimeEvent!.milestones[1];
        world.airPressure = 10000;
        world.limitedTimeEvent.Increment();
        Clock.SetDate(QVLimitedTimeEvent.EndDate().AddDays(1));
        world.airPressure = 4000;
        Assert.Equal((true, 1), (world.limitedTimeEvent.AnyAvailableUncollectedRewards(), air.GetProgress()));
    }

    [Fact]
    public void Events_with_designed_species_begin_with_original_species()
    {
        ExampleEvent.Install();
        Settings["planet_name"] = "Cretacea";
        Settings["is_biosphere"] = "true";
        Assert.NotEmpty(ExampleEvent.StartWorld(Host).biosphere.allOrganisms());
    }

    /// <summary>Tests that a milestone requires all of its goals. Exceeding one of them doesn't make up for another.</summary>
    [Fact]
    public void A_milestone_requires_all_of_its_goals()
    {
        var world = ExampleEvent.InstallAndStartWorld(Host);
        var place = world.limitedTimeEvent!.milestones[0];
        for (var i = 0; i < 5; i++)
            world.cities.Add(new());
        Assert.Equal((0.5f, ConstructFacility), (place.GetProgress(), place.FirstUncompletedSubgoal()!.missionType));
    }
}
