using Verdanova.Game;
using static Verdanova.Tests.NativesTests;

namespace Verdanova.Tests;

public class NativeMissionTests : GameTest
{
    static QVVillage AddContactedVillage(QVGame world, string name = "Ur")
    {
        var village = AddVillage(world, name);
        village.hasBeenScouted = village.hasBeenContacted = true;
        return village;
    }

    static QVNativeMission GetOfferedMission(QVVillage village, string title) =>
        QVNativeMission.GetMissionsFor(village).Single(mission => mission.titleKey == title);

    /// <summary>Starts a mission that is certain to succeed or to fail.</summary>
    static QVNativeMission BeginMission(QVVillage village, string title, bool isSuccess = true)
    {
        var mission = GetOfferedMission(village, title);
        mission.chanceOfSuccess = isSuccess ? 100 : 0;
        mission.beginMission();
        return mission;
    }

    [Fact]
    public void Each_mission_has_complete_texts()
    {
        var world = CreateWorldWithNatives();
        var stranger = AddVillage(world, "Kish");
        var friend = AddContactedVillage(world, "Ur");
        var ally = AddContactedVillage(world, "Uruk");
        world.addResearch(QVFacilityType.Habitations3HabDome);
        friend.baseHappiness = ally.baseHappiness = 0.8f;
        ally.hasPeaceTreaty = ally.hasDome = ally.hasPlague = true;

        var enemy = AddContactedVillage(world, "Nippur");
        enemy.baseHappiness = 0.4f;
        enemy.hasDome = true;

        var offered = world.natives.villages.SelectMany(QVNativeMission.GetMissionsFor).DistinctBy(mission => mission.titleKey)
            .ToList();
        Assert.Equal(34, offered.Count);

        foreach (var mission in offered)
        {
            Assert.True(mission is { description: not "", resultSuccess: not "", duration: 1800, cost: >= 50 }, mission.title);
            Assert.Equal(mission.titleKey is "We Come in Peace" or "A Show of Strength" or "Things Fall Apart",
                mission.resultFailure == "");
            Assert.DoesNotContain("%@",
                mission.description + mission.resultSuccess + mission.resultFailure + mission.FailureResult());
        }
    }

    [Fact]
    public void The_offered_missions_depend_on_the_village()
    {
        var world = CreateWorldWithNatives();
        var village = AddVillage(world);
        Assert.Equal(["Scouting Ahead", "We Come in Peace", "A Show of Strength"], GetTitles());

        village.hasBeenScouted = true;
        Assert.Equal(["We Come in Peace", "A Show of Strength"], GetTitles());

        village.hasBeenContacted = true;
        Assert.Contains("In Memoriam", GetTitles());

        world.increments = 365; // the mission for the dead is only offered every eleven years
        Assert.Equal(
        [
            "Reconnaissance", "Alien Abduction", "The Pen is Mightier", "Inside Perspective", "Word from On High",
            "It Belongs in a Museum", "Death on the Wind", "Tainted Water", "Open Communication", "Something Special",
            "A Longer Table", "The Grand Tour", "Ivory Towers", "Peace in Our Time", "Protection Money", "Decimation",
            "Occupation", "Bombardment", "Bio-Weapon", "Annihilation",
        ], GetTitles());

        village.hasPeaceTreaty = true;
        village.hasPlague = true;
        village.baseHappiness = 0.2f;
        Assert.Equal(["The Cure", "Things Fall Apart"], GetTitles()[^2..]);
        Assert.Contains("A Knife in the Dark", GetTitles());

        string[] GetTitles() => [.. QVNativeMission.GetMissionsFor(village).Select(mission => mission.title)];
    }

    [Theory]
    [InlineData("Open Communication", 0.29f, 0.5f, 29)] // would be 28 in double precision
    [InlineData("Death on the Wind", 0.29f, 0.5f, 75)]
    [InlineData("Reconnaissance", 0, 0.5f, 95)]
    [InlineData("Reconnaissance", 0, 0.129f, 25)]
    [InlineData("Peace in Our Time", 0, 0.129f, 13)]
    [InlineData("Annihilation", 0.9f, 0.5f, 50)]
    public void Chances_of_success_are_rounded(string title, float familiarity, float happiness, int chance)
    {
        var village = AddContactedVillage(CreateWorldWithNatives());
        village.familiarity = familiarity;
        village.baseHappiness = happiness;
        village.hasDome = true;
        village.hasPlague = false;
        Assert.Equal(chance, GetOfferedMission(village, title).chanceOfSuccess);
    }

    [Fact]
    public void Population_changes_are_clamped_to_the_range_of_an_integer()
    {
        var village = AddContactedVillage(CreateWorldWithNatives());
        village.population = 3e9;
        var mission = GetOfferedMission(village, "Annihilation");
        Assert.Equal((-int.MaxValue, -int.MaxValue), (mission.successNativesPopChange, mission.failureHumanPopChange));
    }

    [Fact]
    public void A_mission_ends_after_its_duration_and_has_its_effects()
    {
        var world = CreateWorldWithNatives();
        var village = AddContactedVillage(world);
        var other = AddContactedVillage(world, "Uruk");
        var mission = BeginMission(village, "Decimation");
        Assert.Equal((950.0, true), (world.money, QVArchiver.Exists(mission.Reminder)));

        world.natives.IncrementWithCount(899);
        Assert.Same(mission, village.RunningMission);

        world.natives.IncrementWithCount(1);
        Assert.Equal((true, true, false), (mission.isComplete, mission.didSucceed, QVArchiver.Exists(mission.Reminder)));
        Assert.Equal((null, 1), (village.RunningMission, village.missions.Count));
        Assert.Equal(900.3, village.population, 0.01);
        Assert.Equal(0.02f, village.familiarity);
        Assert.Equal("-100 Ur Pop., +2% Familiarity", mission.FinalResult());

        var notice = Notice.Open.Single();
        Assert.Equal("Decimation", notice.Title);
        Assert.EndsWith("\n\nMission accomplished.", notice.Text); // their happiness hasn't changed, so it isn't mentioned

        Assert.Equal(100, BeginMission(village, "Annihilation", isSuccess: false).cost); // each mission costs more than the last

        village.currentMission!.finishMission();
        Assert.Equal(-0.3, village.baseHappiness, 0.001); // loses as much as all other villages, and then more
        Assert.Equal(0.1, other.baseHappiness, 0.001);
    }

    [Theory]
    [InlineData("Scouting Ahead", true, true, false)]
    [InlineData("Scouting Ahead", false, true, true)]
    [InlineData("We Come in Peace", true, true, true)]
    public void Scouts_who_are_seen_make_first_contact(string title, bool isSuccess, bool isScouted, bool isContacted)
    {
        var village = AddVillage(CreateWorldWithNatives());
        Assert.Equal("Nobody knows how they will answer", GetOfferedMission(village, "We Come in Peace").SuccessResult());
        BeginMission(village, title, isSuccess).finishMission();
        Assert.Equal((isScouted, isContacted), (village.hasBeenScouted, village.hasBeenContacted));
    }

    /// <summary>
    /// Tests that the notices about a first contact don't contradict each other. It is only celebrated if the natives are happy
    /// about it, too.
    /// </summary>
    [Theory]
    [InlineData("Scouting Ahead", false, NativeAggressionLevel.Neutral, false,
        "The mission has failed.\nThe natives of Ur like us less now: -20% happiness.")]
    [InlineData("We Come in Peace", true, NativeAggressionLevel.Hyperaggressive, false, "like us less now: -40% happiness.")]
    [InlineData("We Come in Peace", true, NativeAggressionLevel.Pacifist, true, "like us better now: +40% happiness.")]
    [InlineData("We Come in Peace", true, NativeAggressionLevel.Neutral, true,
        "tell each other what they make of that.\n\nMission accomplished.")]
    public void The_notices_about_a_first_contact_do_not_contradict_each_other(string title, bool isSuccess,
        NativeAggressionLevel policy, bool isCelebrated, string expectedEnd)
    {
        var village = AddVillage(CreateWorldWithNatives());
        village.aggressionLevel = policy;
        BeginMission(village, title, isSuccess).finishMission();
        Assert.Equal(isCelebrated ? ["First Contact", title] : [title], Notice.Open.Select(notice => notice.Title));
        Assert.EndsWith(expectedEnd, Notice.Open[^1].Text);
        Assert.Equal(isSuccess && !isCelebrated, Notice.Open[^1].Text.Contains("whoever brings gifts must be weak"));
    }

    /// <summary>
    /// Tests that the player reads about deaths on a mission before other news, and can't dismiss both at once.
    /// </summary>
    [Fact]
    public void News_of_deaths_on_a_mission_comes_before_other_news()
    {
        var world = CreateWorldWithNatives();
        var city = new QVCity(null, 0.2, 0.5, 1) { population = 5000 };
        world.cities.Add(city);

        BeginMission(AddContactedVillage(world), "Annihilation", isSuccess: false).finishMission();
        for (var i = 0; i < 2; i++)
            world.AddNotificationPopup("Construction Complete", "", "", NoticeKind.AsPlanned);
        Notice.Open[^1].Choose(Notice.Open[^1].No!); // "Dismiss All"
        var notice = Assert.Single(Notice.Open);
        Assert.Equal((4000, "Annihilation", NoticeKind.Fatal, false),
            (city.population, notice.Title, notice.Kind, notice.HasFlare));
    }

    [Fact]
    public void The_news_says_if_a_mission_has_killed_everybody_in_a_city()
    {
        var world = CreateWorldWithNatives();
        var city = new QVCity("Aurora", 0.2, 0.5, 1, mustKeepName: true) { population = 500, previousPopulation = 500 };
        world.cities.Add(city);
        var village = AddContactedVillage(world);
        BeginMission(village, "Annihilation", isSuccess: false).finishMission();
        world.incrementResources(1, 1);
        Assert.Contains("Nobody in Aurora has survived.", Assert.Single(Notice.Open).Text); // nobody has abandoned the city
    }

    [Fact]
    public void Repeated_missions_have_different_stories()
    {
        var world = CreateWorldWithNatives();
        List<string> stories = [];
        foreach (var name in (string[])["Ur", "Uruk", "Kish"])
        {
            var tour = BeginMission(AddContactedVillage(world, name), "The Grand Tour");
            tour.finishMission();
            stories.Add(tour.resultSuccess.Replace(name, ""));
        }
        Assert.Equal((stories[0], 2), (stories[2], stories.Distinct().Count()));
    }

    [Fact]
    public void A_mission_kills_no_more_natives_than_live_there()
    {
        var world = CreateWorldWithNatives();
        var village = AddContactedVillage(world);
        var other = AddContactedVillage(world, "Uruk");
        village.techLevel = NativeTechnologyLevel.Industrial;
        other.techLevel = NativeTechnologyLevel.StoneAge;
        other.population = 7;
        Assert.Contains("-7 Uruk Pop.", GetOfferedMission(village, "False Flag Operation").SuccessResult());
    }

    [Theory]
    [InlineData("Tainted Water")]
    [InlineData("Trail of Tears")]
    [InlineData("Annihilation")]
    public void A_mission_against_a_whole_village_spares_nobody_who_was_born_meanwhile(string title)
    {
        var world = CreateWorldWithNatives();
        AddContactedVillage(world, "Uruk");
        var village = AddContactedVillage(world);
        village.population = 1_000_000;
        BeginMission(village, title);
        for (var i = 0; i < 2; i++)
            world.natives.IncrementWithCount(450);
        Assert.DoesNotContain(village, world.natives.villages);
    }

    [Fact]
    public void A_mission_and_an_event_together_stop_at_the_last_level()
    {
        var world = CreateWorldWithNatives();
        var occupied = AddContactedVillage(world, "Ur");
        var pupil = AddContactedVillage(world, "Uruk");
        pupil.baseHappiness = 0.6f;
        QVNativeMission[] missions = [BeginMission(occupied, "Occupation"), BeginMission(pupil, "Uplift")];

        occupied.aggressionLevel = NativeAggressionLevel.Pacifist;
        pupil.techLevel = NativeTechnologyLevel.Industrial;
        foreach (var mission in missions)
            mission.finishMission();
        Assert.Equal((NativeAggressionLevel.Pacifist, NativeTechnologyLevel.Industrial),
            (occupied.aggressionLevel, pupil.techLevel));
    }

    [Fact]
    public void A_mission_that_has_ended_can_no_longer_be_canceled_or_hurried()
    {
        var world = CreateWorldWithNatives();
        var village = AddContactedVillage(world);
        QVArchiver.LoadAll().op = 10;
        var first = BeginMission(village, "Something Special");
        world.natives.IncrementWithCount(450);
        first.CancelMission();
        Assert.Equal((975.0, 0), (world.money, village.missions.Count));

        var second = BeginMission(village, "A Longer Table");
        first.CancelMission();
        first.hurryMission();
        Assert.Equal((925.0, 10), (world.money, QVArchiver.LoadAll().op));
        Assert.Same(second, village.RunningMission);

        Assert.Equal(2, second.hurryMissionCost());
        second.hurryMission();
        Assert.Equal((8, true), (QVArchiver.LoadAll().op, second.isComplete));

        second.CancelMission();
        second.hurryMission();
        Assert.Equal((925.0, 8, 1), (world.money, QVArchiver.LoadAll().op, village.missions.Count));
    }

    [Fact]
    public void A_mission_to_a_lost_village_is_canceled_and_refunded()
    {
        var world = CreateWorldWithNatives();
        var village = AddContactedVillage(world);
        QVArchiver.LoadAll().op = 10;
        var mission = BeginMission(village, "Something Special");
        village.elevation = 0;
        village.IncrementWithCount(225);
        Assert.Equal((987.5, null, false), (world.money, village.RunningMission, QVArchiver.Exists(mission.Reminder)));
        Assert.Equal(["Village Drowned", "Mission Canceled"], Notice.Open.Select(notice => notice.Title));

        mission.hurryMission();
        Assert.Equal((10, false), (QVArchiver.LoadAll().op, mission.isComplete));
    }

    /// <summary>Tests that nobody is sent to a place where everybody would die.</summary>
    [Fact]
    public void Natives_are_not_resettled_to_a_lost_village()
    {
        var world = CreateWorldWithNatives();
        var village = AddContactedVillage(world);
        var newHome = AddContactedVillage(world, "Uruk");
        BeginMission(village, "Trail of Tears");
        newHome.elevation = 0;
        world.natives.IncrementWithCount(450);
        world.natives.IncrementWithCount(450);
        Assert.Equal([village], world.natives.villages);
        Assert.Equal(["Village Drowned", "Mission Canceled"], Notice.Open.Select(notice => notice.Title));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void One_time_missions_are_not_offered_again_in_another_language(bool isOldSave)
    {
        QVLocalization.currentLanguage = "Portuguese";
        var village = AddContactedVillage(CreateWorldWithNatives());
        var mission = BeginMission(village, "Open Communication");
        Assert.NotEqual(mission.titleKey, mission.title);

        mission.finishMission();
        if (isOldSave)
            mission.titleKey = "";
        QVLocalization.currentLanguage = "English";
        Assert.DoesNotContain(QVNativeMission.GetMissionsFor(village), offer => offer.titleKey == "Open Communication");
        Assert.Contains(QVNativeMission.GetMissionsFor(village), offer => offer.titleKey == "Ivory Towers");
    }

    [Fact]
    public void A_mission_continues_after_loading()
    {
        var world = CreateWorldWithNatives();
        world.Start();
        BeginMission(AddContactedVillage(world), "Something Special");
        AddVillage(world, "Uruk");

        world.SaveChange();
        Restart();
        AppDelegate.currentGame = QVArchiver.AllGames().Single().game;
        var village = AppDelegate.currentGame.natives.villages[0];
        var idle = AppDelegate.currentGame.natives.villages[1];
        Assert.Null(idle.RunningMission); // although the save contains an empty mission

        village.IncrementWithCount(900);
        Assert.True(village.missions.Single().isComplete);
    }
}
