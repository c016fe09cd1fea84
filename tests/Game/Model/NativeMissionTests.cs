using Verdanova.Engine;
using Verdanova.Game;
using static Verdanova.Tests.NativesTests;

namespace Verdanova.Tests;

public class NativeMissionTests : GameTest
{
    static QVVillage Friend(QVGame world, string name = "Ur")
    {
        var village = Settle(world, name);
        village.hasBeenScouted = village.hasBeenContacted = true;
        return village;
    }

    static QVNativeMission Offered(QVVillage village, string title) =>
        QVNativeMission.GetMissionsFor(village).Single(mission => mission.titleKey == title);

    /// <summary>Starts a mission that is certain to succeed or to fail.</summary>
    static QVNativeMission Begun(QVVillage village, string title, bool succeeds = true)
    {
        var mission = Offered(village, title);
        mission.chanceOfSuccess = succeeds ? 100 : 0;
        mission.beginMission();
        return mission;
    }

    [Fact]
    public void Every_mission_tells_what_is_planned_and_how_it_went()
    {
        var world = Home();
        var stranger = Settle(world, "Kish");
        var friend = Friend(world, "Ur");
        var ally = Friend(world, "Uruk");
        world.addResearch(QVFacilityType.Habitations3HabDome);
        friend.baseHappiness = ally.baseHappiness = 0.8f;
        ally.hasPeaceTreaty = ally.hasDome = ally.hasPlague = true;
        var enemy = Friend(world, "Nippur");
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
    public void What_is_offered_depends_on_the_village()
    {
        var world = Home();
        var village = Settle(world);
        Assert.Equal(["Scouting Ahead", "We Come in Peace", "A Show of Strength"], Titles());
        village.hasBeenScouted = true;
        Assert.Equal(["We Come in Peace", "A Show of Strength"], Titles());

        village.hasBeenContacted = true;
        Assert.Contains("In Memoriam", Titles());
        world.increments = 365; // the mission for the dead is only offered every eleven years
        Assert.Equal(
        [
            "Reconnaissance", "Alien Abduction", "The Pen is Mightier", "Inside Perspective", "Word from On High",
                "It Belongs in a Museum",
            "Death on the Wind", "Tainted Water", "Open Communication", "Something Special", "A Longer Table", "The Grand Tour",
                "Ivory Towers",
            "Peace in Our Time", "Protection Money", "Decimation", "Occupation", "Bombardment", "Bio-Weapon", "Annihilation",
        ], Titles());
        village.hasPeaceTreaty = true;
        village.hasPlague = true;
        village.baseHappiness = 0.2f;
        Assert.Equal(["The Cure", "Things Fall Apart"], Titles()[^2..]);
        Assert.Contains("A Knife in the Dark", Titles());

        string[] Titles() => [.. QVNativeMission.GetMissionsFor(village).Select(mission => mission.title)];
    }

    [Theory]
    [InlineData("Open Communication", 0.29f, 0.5f, 29)] // would be 28 in double precision
    [InlineData("Death on the Wind", 0.29f, 0.5f, 75)]
    [InlineData("Reconnaissance", 0, 0.5f, 95)]
    [InlineData("Reconnaissance", 0, 0.129f, 25)]
    [InlineData("Peace in Our Time", 0, 0.129f, 13)]
    [InlineData("Annihilation", 0.9f, 0.5f, 50)]
    public void Chances_are_whole_numbers(string title, float familiarity, float happiness, int chance)
    {
        var village = Friend(Home());
        village.familiarity = familiarity;
        village.baseHappiness = happiness;
        village.hasDome = true;
        village.hasPlague = false;
        Assert.Equal(chance, Offered(village, title).chanceOfSuccess);
    }

    [Fact]
    public void More_natives_than_can_be_counted_are_still_natives()
    {
        var village = Friend(Home());
        village.population = 3e9;
        var mission = Offered(village, "Annihilation");
        Assert.Equal((-int.MaxValue, -int.MaxValue), (mission.successNativesPopChange, mission.failureHumanPopChange));
    }

    [Fact]
    public void Time_in_the_village_brings_the_outcome()
    {
        var world = Home();
        var village = Friend(world);
        var other = Friend(world, "Uruk");
        var mission = Begun(village, "Decimation");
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

        Assert.Equal(100, Begun(village, "Annihilation", succeeds: false).cost); // each mission costs more than the last
        village.currentMission!.finishMission();
        Assert.Equal(-0.3, village.baseHappiness, 0.001); // loses as much as all other villages, and then more
        Assert.Equal(0.1, other.baseHappiness, 0.001);
    }

    [Theory]
    [InlineData("Scouting Ahead", true, true, false)]
    [InlineData("Scouting Ahead", false, true, true)]
    [InlineData("We Come in Peace", true, true, true)]
    public void Only_scouts_who_are_not_seen_make_no_contact(string title, bool succeeds, bool isScouted, bool isContacted)
    {
        var village = Settle(Home());
        Assert.Equal("Nobody knows how they will answer", Offered(village, "We Come in Peace").SuccessResult());
        Begun(village, title, succeeds).finishMission();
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
    public void One_moment_is_told_with_one_voice(string title, bool succeeds, NativeAggressionLevel policy, bool isCelebrated,
    string end)
    {
        var village = Settle(Home());
        village.aggressionLevel = policy;
        Begun(village, title, succeeds).finishMission();
        Assert.Equal(isCelebrated ? ["First Contact", title] : [title], Notice.Open.Select(notice => notice.Title));
        Assert.EndsWith(end, Notice.Open[^1].Text);
        Assert.Equal(succeeds && !isCelebrated, Notice.Open[^1].Text.Contains("whoever brings gifts must be weak"));
    }

    /// <summary>
    /// Tests that the player reads about deaths on a mission before other news, and can't dismiss both at once.
    /// </summary>
    [Fact]
    public void Who_has_died_on_a_mission_is_read_of_before_what_has_gone_as_planned()
    {
        var world = Home();
        var city = new QVCity(null, 0.2, 0.5, 1) { population = 5000 };
        world.cities.Add(city);
        Begun(Friend(world), "Annihilation", succeeds: false).finishMission();
        for (var i = 0; i < 2; i++)
            world.AddNotificationPopup("Construction Complete", "", "", NoticeKind.AsPlanned);
        Notice.Open[^1].Choose(Notice.Open[^1].No!); // "Dismiss All"
        var notice = Assert.Single(Notice.Open);
        Assert.Equal((4000, "Annihilation", NoticeKind.Fatal, false),
            (city.population, notice.Title, notice.Kind, notice.HasFlare));
    }

    [Fact]
    public void What_is_done_again_is_told_anew()
    {
        var world = Home();
        List<string> stories = [];
        foreach (var name in (string[])["Ur", "Uruk", "Kish"])
        {
            var tour = Begun(Friend(world, name), "The Grand Tour");
            tour.finishMission();
            stories.Add(tour.resultSuccess.Replace(name, ""));
        }
        Assert.Equal((stories[0], 2), (stories[2], stories.Distinct().Count()));
    }

    [Fact]
    public void Nobody_loses_more_people_than_live_there()
    {
        var world = Home();
        var village = Friend(world);
        var other = Friend(world, "Uruk");
        village.techLevel = NativeTechnologyLevel.Industrial;
        other.techLevel = NativeTechnologyLevel.StoneAge;
        other.population = 7;
        Assert.Contains("-7 Uruk Pop.", Offered(village, "False Flag Operation").SuccessResult());
    }

    [Fact]
    public void What_has_ended_cannot_be_called_off()
    {
        var world = Home();
        var village = Friend(world);
        QVArchiver.LoadAll().op = 10;
        var first = Begun(village, "Something Special");
        world.natives.IncrementWithCount(450);
        first.CancelMission();
        Assert.Equal((975.0, 0), (world.money, village.missions.Count));

        var second = Begun(village, "A Longer Table");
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
    public void Where_nobody_lives_any_more_the_money_comes_back()
    {
        var world = Home();
        var village = Friend(world);
        QVArchiver.LoadAll().op = 10;
        var mission = Begun(village, "Something Special");
        village.elevation = 0;
        village.IncrementWithCount(225);
        Assert.Equal((987.5, null, false), (world.money, village.RunningMission, QVArchiver.Exists(mission.Reminder)));
        Assert.Equal(["Village Drowned", "Mission Canceled"], Notice.Open.Select(notice => notice.Title));
        mission.hurryMission();
        Assert.Equal((10, false), (QVArchiver.LoadAll().op, mission.isComplete));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void What_can_be_done_once_stays_done_in_every_language(bool isOldSave)
    {
        QVLocalization.currentLanguage = "Portuguese";
        var village = Friend(Home());
        var mission = Begun(village, "Open Communication");
        Assert.NotEqual(mission.titleKey, mission.title);
        mission.finishMission();
        if (isOldSave)
            mission.titleKey = "";
        QVLocalization.currentLanguage = "English";
        Assert.DoesNotContain(QVNativeMission.GetMissionsFor(village), offer => offer.titleKey == "Open Communication");
        Assert.Contains(QVNativeMission.GetMissionsFor(village), offer => offer.titleKey == "Ivory Towers");
    }

    [Fact]
    public void A_mission_outlasts_the_night()
    {
        var world = Home();
        world.Start();
        Begun(Friend(world), "Something Special");
        Settle(world, "Uruk");
        world.saveGame(false);
        Restart();
        AppDelegate.currentGame = QVArchiver.AllGames().Single().game;
        var village = AppDelegate.currentGame.natives.villages[0];
        var idle = AppDelegate.currentGame.natives.villages[1];
        Assert.Null(idle.RunningMission); // although the save contains an empty mission
        village.IncrementWithCount(900);
        Assert.True(village.missions.Single().isComplete);
    }
}
