using System.Text.RegularExpressions;
using Verdanova.Game;
using static Verdanova.World.QVMissionType;

namespace Verdanova.Tests;

public class MissionTests : GameTest
{
    [Theory]
    [InlineData(ChangeTemperature, 250000, 200000, 225000, 0.5, false, "225,000 → 200,000")]
    [InlineData(ChangeTemperature, 250000, 200000, 260000, 0, false, "260,000 → 200,000")] // progress is never below 0
    [InlineData(ChangeTemperature, 250000, 200000, 150000, 2, true, "150,000 → 200,000")]
    [InlineData(ChangeTemperature, 250000, 250000, 250000, 0, false, "250,000 / 250,000")] // starts at its goal
    [InlineData(ChangeTemperature, 250000, 250000, 250001, 1, true, "250,001 / 250,000")]
    [InlineData(ChangeTemperature, 0, 250000, 249999.6, 1, false, "249,999 / 250,000")] // a fraction is missing
    [InlineData(ChangeTemperature, 300000, 250000, 250000.4, 1, false, "250,001 → 250,000")]
    [InlineData(ReduceIce, 900000, 500000, 300001, 0, true, "898,999 → 500,000")] // above 300 K, there is no ice
    [InlineData(ReduceVapor, 900000, 500000, 300001, 0, false, "898,999 → 500,000")]
    [InlineData(ResearchrOxygen, 0, 1, 0, 0, false, "0 / 1")]
    [InlineData(ResearchrOxygen, 1, 1, 0, 1, true, "0 / 1")]
    [InlineData(Unknown, 0, 0, 0, 0, false, "0 / 0")]
    public void Progress_is_measured_from_the_beginning_to_the_goal(QVMissionType type, double beginning, double success,
        double heat, double progress, bool isDone, string text)
    {
        var world = World();
        world.baseHeat = heat;
        world.airPressure = 0;
        world.baseSeaLevel = 898999.9;
        var mission = new QVMission("Test", type, beginning, success);
        Assert.Equal((progress, isDone, text),
            (Math.Round(mission.GetProgress(), 2), mission.ShouldComplete(), mission.ProgressString()));
    }

    [Fact]
    public void Progress_is_shown_in_credits_or_percent()
    {
        var world = World();
        world.money = 250;
        world.independence = 0.25;
        Assert.Equal("250,000 / 1,000,000", new QVMission("", ChangeCredits, 0, 1000).ProgressString());
        Assert.Equal("25% / 100%", new QVMission("", ChangeIndependence, 0, 1).ProgressString());
        Assert.Equal(("50", "99", "100"),
            (Numbers.FormatProgress(0.5), Numbers.FormatProgress(0.999), Numbers.FormatProgress(1)));
    }

    [Theory]
    [InlineData(ConstructCity, 1, "Construct City", "cities", "Zone_5")]
    [InlineData(ConstructCity, 2, "Construct Cities", "cities", "Zone_5")]
    [InlineData(ConstructFacility, 3, "Construct Borehole", "Borehole", "Icon_Outpost")]
    [InlineData(ConstructMine, 2, "Construct Carbon Mines", "Carbon", "Icon_Outpost")]
    [InlineData(ConstructSatellite, 1, "Construct Soletta", "Soletta", "Icon_Satellites")]
    [InlineData(ChangeWater, 5, "Increase Sea Level", "cm", "Zone_3")]
    [InlineData(ChangeWater, -5, "Decrease Sea Level", "cm", "Zone_3")]
    [InlineData(StabilizeOxygen, -5, "Stabilize Oxygen", "ppm/min", "Zone_2")]
    [InlineData(ReachTutorialStep, 5, "", "", "Icon_Outpost")]
    public void A_mission_without_a_title_is_named_after_its_goal(QVMissionType type, double success, string title, string unit,
        string icon)
    {
        World();
        var mission = new QVMission("", type, 0, success)
        {
            facilityType = QVFacilityType.HeatIncrease2Borehole,
            satelliteType = QVSatelliteType.Soletta,
        };
        Assert.Equal((title, title, unit, icon),
            (mission.GetMissionTitle(), mission.title, mission.GoalTypeKey(), mission.MissionIcon()));
    }

    [Theory]
    [InlineData(ChangeOxygen, 7, true)]
    [InlineData(ChangeHabitations, 7, true)]
    [InlineData(ChangeOxygen, 6, false)] // there is room for another facility
    [InlineData(ChangeIndependence, 7, false)] // doesn't require any facilities
    public void A_mission_suggests_a_new_city_if_all_slots_are_taken(QVMissionType type, int facilityCount, bool isSuggested)
    {
        var city = new QVCity { population = 1000 };
        World().cities.Add(city);
        for (var i = 0; i < facilityCount; i++)
            city.facilities.Add(new(city));
        var story = new QVMission("", type, 0, 1e6) { description = "Go on!" }.GetStory();
        Assert.Equal((isSuggested, true), (story.Contains("found a new city"), story.EndsWith("Go on!")));
    }

    [Theory]
    [InlineData(ChangeBiomass, 1e6, QVGameDifficulty.Normal, "Sky Farm")]
    [InlineData(ChangeBiomass, 1e6, QVGameDifficulty.Expert, "")] // there are no Sky Farms at this difficulty
    [InlineData(ChangeTemperature, 288000, QVGameDifficulty.Normal, "Soletta")]
    [InlineData(ChangeTemperature, 94000, QVGameDifficulty.Normal, "")] // too cold for a soletta
    [InlineData(StabilizeTemperature, 0, QVGameDifficulty.Normal, "Soletta")]
    public void A_mission_suggests_a_satellite_that_would_help(QVMissionType type, double goal, QVGameDifficulty difficulty,
        string name)
    {
        var world = World();
        world.difficulty = difficulty;
        var mission = new QVMission("", type, 1, goal) { description = "Go on!" };
        Assert.Equal(name, string.Concat(new[] { "Sky Farm", "Soletta" }.Where(mission.GetStory().Contains)));

        foreach (var satellite in new[] { QVSatelliteType.SkyFarm, QVSatelliteType.Soletta })
            world.orbit.StartConstruction(satellite);
        Assert.Equal("Go on!", mission.GetStory());

        world.orbit.hasBuiltSkyFarm = world.orbit.hasBuiltSoletta = true;
        Assert.Equal("Go on!", mission.GetStory());
    }

    [Fact]
    public void A_mission_to_build_a_satellite_says_that_the_player_needs_a_spaceport()
    {
        World();
        var mission = new QVMission("", ConstructSatellite, 0, 1)
        {
            description = "Go on!",
            satelliteType = QVSatelliteType.PlanetaryDefenseNetwork,
        };
        Assert.Equal(
            "Accessing your planet's orbit requires an active Spaceport in at least one of your cities.\n\nGo on!",
            mission.GetStory());
    }

    [Fact]
    public void A_mission_is_rewarded_once()
    {
        var world = World();
        world.tutorialStep = TutorialStep.Infinity;
        world.money = 0;
        var mission = new QVMission("Increase Pressure", ChangePressure, 0, 1);
        mission.SetRewards(5, 20000, 1, 2);
        world.currentMissions.Add(mission);
        world.priorityMission = mission;
        var pointsBefore = QVArchiver.LoadAll().op;

        mission.CompleteMission();
        mission.CompleteMission();
        Assert.Equal((0, 1, null), (world.currentMissions.Count, world.completedMissions.Count, world.priorityMission));
        Assert.Equal((20, pointsBefore + 5, 1, 2), (world.money, QVArchiver.LoadAll().op, world.cultureBonus,
            QVArchiver.LoadInt(QVConstants.QVFastForwardTokens)));
        Assert.Equal("""
            Congratulations! You've completed your mission:

            INCREASE PRESSURE

            Reward:
            +5 OP
            +20,000 Credits
            +1 Culture Point
            +2 Fast-Forward Hours
            """.ReplaceLineEndings("\n"), Notice.Open.Single().Text);
        Assert.Equal((1, "Tuesday"), (mission.GetProgress(), mission.completionDate.Split(',')[0]));
    }

    [Theory]
    [InlineData(ReduceIce, 600_000, Effect.Water, -480, "Tomorrow: 0 cm of ice (people need 165,000)")]
    [InlineData(ReduceIce, 600_000, Effect.Water, -100, "")]
    [InlineData(ReduceIce, 600_000, Effect.Water, -480, "", QVFaction.Sons)] // this faction doesn't want to live outside
    [InlineData(ChangeTemperature, 2_000_000, Effect.Heat, 10, "")] // still too cold, but getting warmer
    public void A_completed_mission_warns_if_the_value_keeps_changing_too_far(QVMissionType type, double goal, Effect effect,
        double change, string message, QVFaction faction = QVFaction.UNSA)
    {
        var world = World("Europa");
        world.factionID = faction;
        world.baseSeaLevel = 600_000;
        world.effects.AddEvent("Works", effect, change);
        new QVMission("", type, 1_800_000, goal).CompleteMission();
        Assert.Equal(message, Regex.Match(Notice.Open.Single().Text, "Tomorrow.*(?=<)").Value);
    }

    [Theory]
    [InlineData(ChangeIndependence, 0.05, 2, 1)] // only a first step toward independence
    [InlineData(ChangeIndependence, 1, 2, 1)] // the faction requires more than independence
    [InlineData(ChangePopulation, 1, 1e9, 0)]
    public void A_mission_completed_by_a_victory_has_no_notice_of_its_own(QVMissionType type, double independence, double people,
        int notices)
    {
        var world = World();
        world.factionID = QVFaction.UNSA;
        world.independence = independence;
        world.cities.Add(new() { population = people });
        new QVMission("", type, 0, independence).CompleteMission();
        Assert.Equal(notices, Notice.Open.Count);
    }

    [Fact]
    public void The_same_type_of_mission_is_rewarded_again_after_six_hours()
    {
        var world = World();
        new QVMission("", ChangePressure, 0, 1).CompleteMission();
        Clock.Advance(TimeSpan.FromSeconds(21599));
        Assert.Equal("", GetReward(ChangePressure));
        Assert.Equal("credits.40000", GetReward(ChangeOxygen));

        Clock.Advance(TimeSpan.FromSeconds(1));
        Assert.Equal("credits.40000", GetReward(ChangePressure));

        static string GetReward(QVMissionType type) => new QVMission("", type, 0, 1).rewardSKUs;
    }

    [Fact]
    public void Invalid_goods_are_not_delivered()
    {
        var world = World();
        world.money = 0;
        world.cultureBonus = 0;
        AppDelegate.deliverProduct("credits.1999,credits.-5000,credits,Credits.5000,gold.3,culturepoints.1.5,", false);
        Assert.Equal((6, 0), (world.money, world.cultureBonus));
        Assert.Equal(("", "1 Fast-Forward Hour"),
            (AppDelegate.nameForProductID("gold.3"), AppDelegate.nameForProductID("fastforward.1")));
    }
}
