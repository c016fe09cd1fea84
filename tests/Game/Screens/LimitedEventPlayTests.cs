using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

/// <summary>
/// Tests limited-time events from the offer to the day after the end. The player must not lose anything, or receive anything
/// twice.
/// </summary>
public class LimitedEventPlayTests : GameTest
{
    const string Title = "First Rain";

    static QVGame InPlay => AppDelegate.currentGame;
    static int Points => QVArchiver.LoadAll().op;

    readonly QVGame own;
    bool closesTheGame;

    public LimitedEventPlayTests()
    {
        KnowAllHints();
        AppDelegate.SaveDefaultValues();
        QVArchiver.Save(true, QVConstants.QVHasGivenGDPRConsentUDKey);
        own = World();
        own.SetupPlanetSpecifics();
        own.hasStarted = true;
        own.firstTimeInGame = false;
        own.money = 5000;
        own.cultureBonus = 3;
        own.saveGame(false);
        ExampleEvent.Offer(Host);
    }

    /// <summary>
    /// Ends the game without letting it save, and starts it again. Does nothing unless the test closes the game at every step.
    /// During the start, the settings describe another event, which must not affect the one being played.
    /// </summary>
    void Close()
    {
        if (!closesTheGame) return;
        Restart();
        AppDelegate.currentGame = new();
        GameScenes.AddAll();
        Scenes.Load(nameof(AppDelegate));
        Step(4);
        ExampleEvent.PutUp();
        Step(2.5);
    }

    void Answer(string title)
    {
        Step(1.1);
        TapText(title);
    }

    /// <summary>Closes all notices that only inform the player.</summary>
    static void CloseMessages()
    {
        foreach (var notice in Notice.Open.Where(notice => notice.IsMessage).ToArray())
            notice.Close();
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_event_is_played_from_the_offer_to_the_end(bool closesTheGameAtEveryStep)
    {
        closesTheGame = closesTheGameAtEveryStep;
        Scenes.Load(nameof(GameViewController));
        _ = AppDelegate.Instance;
        Step(3);
        Assert.Equal(Title, Notice.Open.Single().Title);
        Host.PressKey(Key.Enter); // meant for earlier news, so it doesn't accept the invitation
        Step(1);
        Assert.Equal((1, false), (Notice.Open.Count, InPlay.isLTE));
        Close(); // the invitation doesn't reappear by itself
        if (closesTheGame)
            Host.Tap("LimitedTimeEventButton");
        Answer("Start Event");
        AppDelegate.Instance.Repeat(AppDelegate.incrementGame, 1, 2);
        Step(6);
        var id = InPlay.gameID;
        Assert.Equal((true, 2, true), (InPlay.isLTE, QVArchiver.CountGames(), QVLimitedTimeEvent.HasStartedEvent(null)));

        Close();
        Assert.Equal(id, InPlay.gameID);
        ExampleEvent.Reach(InPlay, 3);
        Step(4);
        Assert.Equal(3, Notice.Open.Count(notice => notice.Title == "Milestone Completed"));
        Close(); // these notices reappear until their rewards are collected
        Assert.Equal(3, Notice.Open.Count(notice => notice.Title == "Milestone Completed"));

        foreach (var (milestone, points) in new[] { ("A Place to Get Wet", 20), ("A Sky to Hang In", 70),
            ("One Warm Afternoon", 120) })
        {
            CloseNotices();
            Step(0.5);
            Host.Tap("LimitedTimeEventButton");
            Answer(milestone);
            Answer("Collect Reward");
            Assert.Equal(points, Points);
            CloseMessages();
            Close();
            Assert.Equal(points, Points);
        }

        CloseNotices();
        Step(0.5);
        Host.Tap("LimitedTimeEventButton");
        Step(0.6);
        Host.Tap(HeadlessHost.CenterOf(Scenes.FindComponents<PaletteTableCell>()[^1].Node));
        Answer("Complete Event");
        Assert.Equal((420, true), (Points, InPlay.limitedTimeEvent!.totalRewardCollected));
        CloseMessages();
        Close();
        Assert.Equal((420, id), (Points, InPlay.gameID));

        Assert.StartsWith("At 4:12", Notice.Open.Single().Text);
        Answer("Ok");
        Assert.Equal("Credits Obtained", Notice.Open.Single().Title); // the credits go to the player's own world
        Step(5);
        for (var i = 0; i < 2; i++)
        {
            Assert.Equal((own.gameID, 5000.0 + 2000, 3 + 2, 420), (InPlay.gameID, InPlay.money, InPlay.cultureBonus, Points));
            Assert.Equal([own.gameID], QVArchiver.LoadAll().gameIDEntries);
            Assert.Equal((true, false), (QVLimitedTimeEvent.HasCompletedEvent(null), QVLimitedTimeEvent.HasExpiredEvent(null)));
            closesTheGame = true;
            Close();
        }
    }

    /// <summary>Opens the hub on the event's world, some time after the event has started.</summary>
    /// <param name="reached">The number of milestones that have been reached.</param>
    QVGame OpenEvent(int reached = 0, bool isOver = false)
    {
        var world = ExampleEvent.Begin(Host);
        world.hasStarted = true;
        world.firstTimeInGame = false;
        if (reached > 0)
            ExampleEvent.Reach(world, reached);
        world.limitedTimeEvent!.Increment();
        world.saveGame(false);
        CloseNotices();
        if (isOver)
            Clock.SetDate(QVLimitedTimeEvent.EndDate().AddSeconds(1));
        Scenes.Load(nameof(GameViewController));
        Step(3);
        return world;
    }

    [Fact]
    public void What_was_won_can_be_collected_after_the_last_day()
    {
        var world = OpenEvent(reached: 2, isOver: true);
        Assert.Equal(("Limited Time Event Over", false), (Notice.Open.Single().Title, Notice.Open.Single().IsDismissable));
        Answer("Collect Reward");
        foreach (var milestone in world.limitedTimeEvent!.milestones.Take(2))
            milestone.CollectReward();
        CloseMessages();
        Scenes.Load(nameof(GameViewController));
        Step(3);
        Assert.Contains("all the rewards", Notice.Open.Single().Text);
        Answer("Ok");
        Step(3);
        Assert.Equal((own.gameID, 5000, 70), (InPlay.gameID, InPlay.money, Points));
        Assert.Equal((false, true), (QVLimitedTimeEvent.HasCompletedEvent(null), QVLimitedTimeEvent.HasExpiredEvent(null)));
        Assert.Equal([own.gameID], AppDelegate.savedGamesList().Select(saved => saved.gameID));
    }

    /// <summary>The player has won everything, but the event ends before they have read about it.</summary>
    [Fact]
    public void An_event_that_was_won_is_not_filed_as_missed()
    {
        var world = OpenEvent();
        world.limitedTimeEvent!.CollectTotalReward();
        Assert.Equal(320, Points);
        Restart();
        Clock.SetDate(QVLimitedTimeEvent.EndDate().AddDays(1));
        AppDelegate.LoadNextScene(false, false);
        Step(3);
        Answer("Ok");
        Assert.Equal((true, false), (QVLimitedTimeEvent.HasCompletedEvent(null), QVLimitedTimeEvent.HasExpiredEvent(null)));
        // 2000 credits and 5 points are the first day's gift, which waited for this world.
        Assert.Equal((own.gameID, 7000 + 2000, 320 + 5), (InPlay.gameID, InPlay.money, Points));
    }

    [Fact]
    public void The_player_goes_to_the_world_played_before_and_comes_back()
    {
        var other = new QVGame("Venus") { hasStarted = true };
        other.saveGame(false);
        own.saveGame(false);
        var world = OpenEvent();
        // As if this world had come from the cloud. It is now the latest save, ahead of the event's world.
        other.saveGame(false);
        world.effects.AddEvent("Costs", Effect.Money, -755);
        Host.Tap("LimitedTimeEventButton");
        Answer("Return to Previous World");
        Assert.Contains("you will lose", Notice.Open.Single(static notice => notice.No != null).Text);
        Answer("Load Game");
        Step(2);
        Assert.Equal((other.gameID, 3), (InPlay.gameID, QVArchiver.CountGames()));
        InPlay.tutorialStep = TutorialStep.Infinity;
        Host.Tap("LimitedTimeEventButton");
        Answer("Load Game");
        Step(2);
        Assert.Equal(world.gameID, InPlay.gameID);
    }

    /// <summary>
    /// If the player has deleted all other worlds, a new game starts after the event. Its world gets the credits that were won.
    /// </summary>
    [Fact]
    public void Without_another_world_a_first_one_begins()
    {
        QVArchiver.DeleteGame(own.gameID);
        var world = OpenEvent();
        Host.Tap("LimitedTimeEventButton");
        Step(0.6);
        Assert.DoesNotContain(Scenes.FindComponents<Label>(),
            label => label.Text == "Return to Previous World" && CanvasGroupAlpha(label) > 0);
        Scenes.Find("MilestoneListPopup")!.Destroy();
        world.limitedTimeEvent!.CollectTotalReward();
        CloseMessages();
        Answer("Ok");
        Answer("I Agree & Acknowledge");
        Step(2);
        Assert.Equal(("Mars", false, 12000), (InPlay.planetName, InPlay.isLTE, InPlay.money));
        Assert.Equal([InPlay.gameID], QVArchiver.LoadAll().gameIDEntries);

        static float CanvasGroupAlpha(Label label) => label.Node.Parent!.Get<CanvasGroup>()?.Alpha ?? 1;
    }

    [Fact]
    public void What_was_won_for_a_world_waits_for_it_also_if_the_game_is_closed()
    {
        OpenEvent().limitedTimeEvent!.CollectTotalReward();
        AppDelegate.LeaveWorld();
        Clock.SetDate(QVLimitedTimeEvent.EndDate().AddDays(1));
        AppDelegate.PurgeExpiredLTEGames();
        Step(1);
        Restart();
        AppDelegate.currentGame = QVArchiver.LoadGame(own.gameID)!.game;
        var before = InPlay.money;
        for (var i = 0; i < 2; i++)
        {
            GlobalCoroutines.Start(QVLimitedTimeEvent.DeliverPendingRewards());
            Step();
            Assert.Equal(before + 2000, InPlay.money);
        }
    }

    /// <summary>
    /// The system clock may be wrong for a while. When it is right again, the event's world must still be there, even if the
    /// player has confirmed all notices in the meantime.
    /// </summary>
    [Theory]
    [InlineData(-400, "hasn't begun", true)]
    [InlineData(400, "has ended", false)]
    public void No_clock_takes_a_world_away(int days, string message, bool isListed)
    {
        var world = OpenEvent(reached: 1);
        world.limitedTimeEvent!.milestones[0].CollectReward();
        CloseMessages();
        AppDelegate.setCurrentGame(own, true);
        Clock.SetDate(Clock.UtcNow.AddDays(days));
        Assert.Equal(isListed, AppDelegate.savedGamesOnPlanet("Mars").Exists(saved => saved.gameID == world.gameID));

        Restart();
        AppDelegate.Open(QVArchiver.LoadGame(world.gameID)!.game);
        Step(3);
        Assert.Contains(message, Notice.Open.Single().Text);
        if (isListed)
            CloseMessages();
        else
            Answer("Ok");
        Step(3);
        Assert.Equal(isListed ? world.gameID : own.gameID, InPlay.gameID);

        Clock.SetDate(Clock.UtcNow.AddDays(-days));
        Assert.Contains(AppDelegate.savedGamesList(), saved => saved.gameID == world.gameID);
        AppDelegate.Open(own);
        Step(3);
        CloseMessages();
        Step(1);
        Host.Tap("LimitedTimeEventButton");
        Answer("Load Game");
        Step(3);
        Assert.Equal((world.gameID, false, true),
            (InPlay.gameID, InPlay.paused, InPlay.limitedTimeEvent!.milestones[0].rewardCollected));
    }

    /// <summary>Players who have won the only world that they can play get the mission to start a new game.</summary>
    [Theory]
    [InlineData(-1, false)]
    [InlineData(1, true)]
    public void The_hidden_world_of_an_event_that_is_over_is_nowhere_to_go(int daysAfterEnd, bool isSent)
    {
        OpenEvent();
        AppDelegate.setCurrentGame(own, true);
        Clock.SetDate(QVLimitedTimeEvent.EndDate().AddDays(daysAfterEnd));
        own.cities.Add(new("Here", 0.5, 0.5) { population = 1e6 });
        own.ClearPopulationCaches();
        own.hasBeenVictorious = true;
        Assert.Equal(isSent,
            own.NewCurrentMission() is { missionType: QVMissionType.StartNewGame } next && !next.ShouldComplete());
    }

    /// <summary>The player has no other world, so a new game starts on Mars. The event's world isn't deleted.</summary>
    [Fact]
    public void Nor_the_only_one()
    {
        QVArchiver.DeleteGame(own.gameID);
        var world = OpenEvent(isOver: true);
        Answer("Ok");
        Answer("I Agree & Acknowledge");
        Step(2);
        Assert.Equal(("Mars", false), (InPlay.planetName, InPlay.isLTE));
        Clock.SetDate(QVLimitedTimeEvent.StartDate());
        Assert.Contains(AppDelegate.savedGamesList(), saved => saved.gameID == world.gameID);
    }

    /// <summary>
    /// The next event is on the same planet. When it starts, the worlds of past events are deleted, unless there are rewards to
    /// collect.
    /// </summary>
    [Fact]
    public void The_next_event_begins_on_a_world_of_its_own()
    {
        var left = OpenEvent();
        var waiting = OpenEvent(reached: 1);
        var settings = VNRemoteResources.Instance.LimitedTimeEvents!;
        settings["event_id"] = "second_rain";
        settings["start_date"] = "2027_05_01_00_00_00+0";
        settings["end_date"] = "2027_06_01_00_00_00+0";
        Clock.SetDate(QVLimitedTimeEvent.StartDate());
        AppDelegate.Open(own);
        Step(3);
        if (Notice.Open.Count == 0)
            Host.Tap("LimitedTimeEventButton");
        Answer("Start Event");
        Step(3);
        Assert.Equal(("second_rain", true), (InPlay.limitedTimeEvent!.leanplumEventId, InPlay.limitedTimeEvent.IsActive(false)));
        Assert.Equal((true, false), (Lists(waiting), Lists(left)));

        static bool Lists(QVGame world) => QVArchiver.LoadAll().gameIDEntries.Contains(world.gameID);
    }

    [Fact]
    public void Who_has_won_an_event_is_offered_its_world()
    {
        QVArchiver.SaveListEntry(QVLimitedTimeEvent.EventID(), QVConstants.CompletedLimitedTimeEvents);
        QVArchiver.LoadList(QVConstants.QVAvailablePlanets)!.Remove("Mars");
        AppDelegate.Open(own);
        Step(3);
        CloseNotices();
        Host.Tap("LimitedTimeEventButton");
        Answer("Yes");
        Assert.Equal((true, "Planet Unlocked"), (AppDelegate.HasPurchasedPlanet("Mars"), Notice.Open.Single().Title));
        CloseMessages();
        Host.Tap("LimitedTimeEventButton");
        Assert.StartsWith("You made it rain", Notice.Open.Single().Text);
    }

    /// <summary>The settings of a new version describe the next event, and must not affect the one being played.</summary>
    [Fact]
    public void A_running_event_outlives_settings_that_cannot_be_read()
    {
        var world = OpenEvent();
        foreach (var key in (string[])["are_satellites_allowed", "is_fast_forward_allowed", "end_date"])
            VNRemoteResources.Instance.LimitedTimeEvents![key] = "perhaps";
        Scenes.Load(nameof(GameViewController));
        Step(3);
        Assert.NotNull(Scenes.Find("Icon_FastForward"));
        Host.Tap("LimitedTimeEventButton");
        Assert.NotNull(Scenes.Find("MilestoneListPopup"));
        Assert.True(QVOrbit.CanBuild(QVSatelliteType.Soletta, world));
    }

    [Fact]
    public void Texts_from_outside_are_no_marks()
    {
        VNRemoteResources.Instance.LimitedTimeEvents!["title"] = "<size=90>Rain</size>";
        AppDelegate.currentGame = own;
        Scenes.Load(nameof(GameViewController));
        Step(3);
        var title = Scenes.FindComponents<Label>().Single(label => label.Text.Contains("Rain"));
        Assert.Equal(Label.Escape("<size=90>Rain</size>"), title.Text);
    }
}
