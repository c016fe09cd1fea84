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

    static QVGame CurrentWorld => AppDelegate.currentGame;
    static int Points => QVArchiver.LoadAll().op;

    readonly QVGame ownWorld;
    bool closesTheGame;

    public LimitedEventPlayTests()
    {
        KnowAllHints();
        AppDelegate.SaveDefaultValues();
        QVArchiver.Save(true, QVConstants.QVHasGivenGDPRConsentUDKey);

        ownWorld = World();
        ownWorld.SetupPlanetSpecifics();
        ownWorld.hasStarted = true;
        ownWorld.firstTimeInGame = false;
        ownWorld.money = 5000;
        ownWorld.cultureBonus = 3;
        ownWorld.SaveChange();
        ExampleEvent.Offer(Host);
    }

    /// <summary>
    /// Ends the game without letting it save, and starts it again. Does nothing unless the test closes the game at every step.
    /// During the start, the settings describe another event, which must not affect the one being played.
    /// </summary>
    void RestartIfTested()
    {
        if (!closesTheGame) return;

        Restart();
        AppDelegate.currentGame = new();
        GameScenes.AddAll();
        Scenes.Load(nameof(AppDelegate));
        Step(4);
        ExampleEvent.Install();
        Step(2.5);
    }

    void TapAnswer(string title)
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
        Assert.Equal((1, false), (Notice.Open.Count, CurrentWorld.isLTE));

        RestartIfTested(); // the invitation doesn't reappear by itself
        if (closesTheGame)
            Host.Tap("LimitedTimeEventButton");
        TapAnswer("Start Event");
        AppDelegate.Instance.Repeat(AppDelegate.incrementGame, 1, 2);
        Step(6);
        var id = CurrentWorld.gameID;
        Assert.Equal((true, 2, true), (CurrentWorld.isLTE, QVArchiver.CountGames(), QVLimitedTimeEvent.HasStartedEvent(null)));

        RestartIfTested();
        Assert.Equal(id, CurrentWorld.gameID);

        ExampleEvent.ReachMilestones(CurrentWorld, 3);
        Step(4);
        Assert.Equal(3, Notice.Open.Count(notice => notice.Title == "Milestone Completed"));

        RestartIfTested(); // these notices reappear until their rewards are collected
        Assert.Equal(3, Notice.Open.Count(notice => notice.Title == "Milestone Completed"));

        foreach (var (milestone, points) in new[]
        {
            ("A Place to Get Wet", 20), ("A Sky to Hang In", 70), ("One Warm Afternoon", 120),
        })
        {
            CloseNotices();
            Step(0.5);
            Host.Tap("LimitedTimeEventButton");
            TapAnswer(milestone);
            TapAnswer("Collect Reward");
            Assert.Equal(points, Points);
            CloseMessages();
            RestartIfTested();
            Assert.Equal(points, Points);
        }

        CloseNotices();
        Step(0.5);
        Host.Tap("LimitedTimeEventButton");
        Step(0.6);
        Host.Tap(HeadlessHost.CenterOf(Scenes.FindComponents<PaletteTableCell>()[^1].Node));
        TapAnswer("Complete Event");
        Assert.Equal((420, true), (Points, CurrentWorld.limitedTimeEvent!.totalRewardCollected));

        CloseMessages();
        RestartIfTested();
        Assert.Equal((420, id), (Points, CurrentWorld.gameID));

        Assert.StartsWith("At 4:12", Notice.Open.Single().Text);
        TapAnswer("Ok");
        Assert.Equal("Credits Obtained", Notice.Open.Single().Title); // the credits go to the player's own world

        Step(5);
        for (var i = 0; i < 2; i++)
        {
            Assert.Equal((ownWorld.gameID, 5000.0 + 2000, 3 + 2, 420),
                (CurrentWorld.gameID, CurrentWorld.money, CurrentWorld.cultureBonus, Points));
            Assert.Equal([ownWorld.gameID], QVArchiver.LoadAll().gameIDEntries);
            Assert.Equal((true, false), (QVLimitedTimeEvent.HasCompletedEvent(null), QVLimitedTimeEvent.HasExpiredEvent(null)));
            closesTheGame = true;
            RestartIfTested();
        }
    }

    /// <summary>Opens the hub on the event's world, some time after the event has started.</summary>
    /// <param name="milestonesReached">The number of milestones that have been reached.</param>
    QVGame OpenEvent(int milestonesReached = 0, bool isOver = false)
    {
        var world = ExampleEvent.InstallAndStartWorld(Host);
        world.hasStarted = true;
        world.firstTimeInGame = false;
        if (milestonesReached > 0)
            ExampleEvent.ReachMilestones(world, milestonesReached);
        world.limitedTimeEvent!.Increment();
        world.SaveChange();
        CloseNotices();
        if (isOver)
            Clock.SetDate(QVLimitedTimeEvent.EndDate().AddSeconds(1));
        Scenes.Load(nameof(GameViewController));
        Step(3);
        return world;
    }

    [Fact]
    public void The_speed_button_shows_that_the_world_stops_when_the_event_ends()
    {
        OpenEvent();
        Assert.Equal("Speed_Play", GetSpeedSprite());

        Clock.SetDate(QVLimitedTimeEvent.EndDate().AddSeconds(1));
        Step(2.1);
        Assert.Equal("Speed_Pause", GetSpeedSprite());

        static string GetSpeedSprite() => Scenes.Find("Canvas/SafeArea/SpeedButton")!.Get<Image>()!.Sprite!.Name;
    }

    [Fact]
    public void Rewards_can_be_collected_after_the_event_has_ended()
    {
        var world = OpenEvent(milestonesReached: 2, isOver: true);
        Assert.Equal(("Limited Time Event Over", false), (Notice.Open.Single().Title, Notice.Open.Single().IsDismissable));

        TapAnswer("Collect Reward");
        foreach (var milestone in world.limitedTimeEvent!.milestones.Take(2))
            milestone.CollectReward();
        CloseMessages();
        Scenes.Load(nameof(GameViewController));
        Step(3);
        Assert.Contains("all the rewards", Notice.Open.Single().Text);

        TapAnswer("Ok");
        Step(3);
        Assert.Equal((ownWorld.gameID, 5000, 70), (CurrentWorld.gameID, CurrentWorld.money, Points));
        Assert.Equal((false, true), (QVLimitedTimeEvent.HasCompletedEvent(null), QVLimitedTimeEvent.HasExpiredEvent(null)));
        Assert.Equal([ownWorld.gameID], AppDelegate.savedGamesList().Select(saved => saved.gameID));
    }

    /// <summary>The player has won everything, but the event ends before they have read about it.</summary>
    [Fact]
    public void A_completed_event_does_not_count_as_expired()
    {
        var world = OpenEvent();
        world.limitedTimeEvent!.CollectTotalReward();
        Assert.Equal(320, Points);

        Restart();
        Clock.SetDate(QVLimitedTimeEvent.EndDate().AddDays(1));
        AppDelegate.LoadNextScene(false, false);
        Step(3);
        TapAnswer("Ok");
        Assert.Equal((true, false), (QVLimitedTimeEvent.HasCompletedEvent(null), QVLimitedTimeEvent.HasExpiredEvent(null)));
        // 2000 credits and 5 points are the first day's gift, which waited for this world.
        Assert.Equal((ownWorld.gameID, 7000 + 2000, 320 + 5), (CurrentWorld.gameID, CurrentWorld.money, Points));
    }

    [Fact]
    public void The_player_can_switch_between_the_event_and_the_previous_world()
    {
        var other = new QVGame("Venus") { hasStarted = true };
        other.SaveChange();
        ownWorld.SaveChange();
        var world = OpenEvent();

        // As if this world had come from the cloud. It is now the latest save, ahead of the event's world.
        other.SaveChange();
        world.effects.AddEvent("Costs", Effect.Money, -755);

        Host.Tap("LimitedTimeEventButton");
        Assert.True(CanReturn());
        TapAnswer("Return to Previous World");
        Assert.Contains("you will lose", Notice.Open.Single(static notice => notice.No != null).Text);

        TapAnswer("Load Game");
        Step(2);
        Assert.Equal((other.gameID, 3), (CurrentWorld.gameID, QVArchiver.CountGames()));

        CurrentWorld.tutorialStep = TutorialStep.Infinity;
        Host.Tap("LimitedTimeEventButton");
        TapAnswer("Load Game");
        Step(2);
        Assert.Equal(world.gameID, CurrentWorld.gameID);
    }

    [Fact]
    public void The_player_cannot_return_to_the_world_of_an_event_that_they_have_left()
    {
        ownWorld.isLTE = true;
        ownWorld.limitedTimeEvent = new() { leanplumEventId = "Former event", milestones = [new()] }; // ended long ago
        ownWorld.limitedTimeEvent.End();
        ownWorld.SaveChange();
        OpenEvent();
        Host.Tap("LimitedTimeEventButton");
        Assert.False(CanReturn());
    }

    /// <summary>Returns whether the milestones popup has a button for the previous world.</summary>
    static bool CanReturn()
    {
        var button = Scenes.Find("MilestoneListPopup")!.GetInChildren<QVPermissionPopup>()!.noButton;
        return button.Node.Get<CanvasGroup>() is not { Alpha: 0 };
    }

    /// <summary>
    /// If the player has deleted all other worlds, a new game starts after the event. Its world gets the credits that were won.
    /// </summary>
    [Fact]
    public void A_new_game_starts_after_the_event_if_there_is_no_other_world()
    {
        QVArchiver.DeleteGame(ownWorld.gameID);
        var world = OpenEvent();
        Host.Tap("LimitedTimeEventButton");
        Assert.False(CanReturn());

        Scenes.Find("MilestoneListPopup")!.Destroy();
        world.limitedTimeEvent!.CollectTotalReward();
        CloseMessages();
        TapAnswer("Ok");
        TapAnswer("I Agree & Acknowledge");
        Step(2);
        Assert.Equal(("Mars", false, 12000), (CurrentWorld.planetName, CurrentWorld.isLTE, CurrentWorld.money));
        Assert.Equal([CurrentWorld.gameID], QVArchiver.LoadAll().gameIDEntries);
    }

    [Fact]
    public void Rewards_for_a_world_are_delivered_after_a_restart()
    {
        OpenEvent().limitedTimeEvent!.CollectTotalReward();
        AppDelegate.LeaveWorld();
        Clock.SetDate(QVLimitedTimeEvent.EndDate().AddDays(1));
        AppDelegate.PurgeExpiredLTEGames();
        Step(1);

        Restart();
        AppDelegate.currentGame = QVArchiver.LoadGame(ownWorld.gameID)!.game;
        var moneyBefore = CurrentWorld.money;

        for (var i = 0; i < 2; i++)
        {
            GlobalCoroutines.Start(QVLimitedTimeEvent.DeliverPendingRewards());
            Step();
            Assert.Equal(moneyBefore + 2000, CurrentWorld.money);
        }
    }

    /// <summary>
    /// The system clock may be wrong for a while. When it is right again, the event's world must still be there, even if the
    /// player has confirmed all notices in the meantime.
    /// </summary>
    [Theory]
    [InlineData(-400, "hasn't begun", true)]
    [InlineData(400, "has ended", false)]
    public void A_wrong_clock_does_not_delete_the_world_of_an_event(int days, string message, bool isListed)
    {
        var world = OpenEvent(milestonesReached: 1);
        world.limitedTimeEvent!.milestones[0].CollectReward();
        CloseMessages();
        AppDelegate.setCurrentGame(ownWorld, true);
        Clock.SetDate(Clock.UtcNow.AddDays(days));
        Assert.Equal(isListed, AppDelegate.savedGamesOnPlanet("Mars").Exists(saved => saved.gameID == world.gameID));

        Restart();
        AppDelegate.Open(QVArchiver.LoadGame(world.gameID)!.game);
        Step(3);
        Assert.Contains(message, Notice.Open.Single().Text);

        if (isListed)
            CloseMessages();
        else
            TapAnswer("Ok");
        Step(3);
        Assert.Equal(isListed ? world.gameID : ownWorld.gameID, CurrentWorld.gameID);

        Clock.SetDate(Clock.UtcNow.AddDays(-days));
        Assert.Contains(AppDelegate.savedGamesList(), saved => saved.gameID == world.gameID);

        AppDelegate.Open(ownWorld);
        Step(3);
        CloseMessages();
        Step(1);
        Host.Tap("LimitedTimeEventButton");
        TapAnswer("Load Game");
        Step(3);
        Assert.Equal((world.gameID, false, true),
            (CurrentWorld.gameID, CurrentWorld.paused, CurrentWorld.limitedTimeEvent!.milestones[0].rewardCollected));
    }

    /// <summary>Players who have won the only world that they can play get the mission to start a new game.</summary>
    [Theory]
    [InlineData(-1, false)]
    [InlineData(1, true)]
    public void The_world_of_an_ended_event_does_not_count_as_another_game(int daysAfterEnd, bool isSent)
    {
        OpenEvent();
        AppDelegate.setCurrentGame(ownWorld, true);
        Clock.SetDate(QVLimitedTimeEvent.EndDate().AddDays(daysAfterEnd));
        ownWorld.cities.Add(new("Here", 0.5, 0.5) { population = 1e6 });
        ownWorld.ClearPopulationCaches();
        ownWorld.hasBeenVictorious = true;
        Assert.Equal(isSent,
            ownWorld.NewCurrentMission() is { missionType: QVMissionType.StartNewGame } next && !next.ShouldComplete());
    }

    /// <summary>The player has no other world, so a new game starts on Mars. The event's world isn't deleted.</summary>
    [Fact]
    public void An_ended_event_does_not_delete_the_only_world()
    {
        QVArchiver.DeleteGame(ownWorld.gameID);
        var world = OpenEvent(isOver: true);
        TapAnswer("Ok");
        TapAnswer("I Agree & Acknowledge");
        Step(2);
        Assert.Equal(("Mars", false), (CurrentWorld.planetName, CurrentWorld.isLTE));
        Clock.SetDate(QVLimitedTimeEvent.StartDate());
        Assert.Contains(AppDelegate.savedGamesList(), saved => saved.gameID == world.gameID);
    }

    /// <summary>
    /// The next event is on the same planet. When it starts, the worlds of past events are deleted, unless there are rewards to
    /// collect.
    /// </summary>
    [Fact]
    public void The_next_event_starts_on_a_new_world()
    {
        var abandoned = OpenEvent();
        var withRewards = OpenEvent(milestonesReached: 1);

        var settings = VNRemoteResources.Instance.LimitedTimeEvents;
        settings["event_id"] = "second_rain";
        settings["start_date"] = "2027_05_01_00_00_00+0";
        settings["end_date"] = "2027_06_01_00_00_00+0";
        Clock.SetDate(QVLimitedTimeEvent.StartDate());

        AppDelegate.Open(ownWorld);
        Step(3);
        CloseMessages(); // a daily gift has been left behind
        if (Notice.Open.Count == 0)
            Host.Tap("LimitedTimeEventButton");
        TapAnswer("Start Event");
        Step(3);
        Assert.Equal(("second_rain", true),
            (CurrentWorld.limitedTimeEvent!.leanplumEventId, CurrentWorld.limitedTimeEvent.IsActive(false)));
        Assert.Equal((true, false), (IsListed(withRewards), IsListed(abandoned)));

        static bool IsListed(QVGame world) => QVArchiver.LoadAll().gameIDEntries.Contains(world.gameID);
    }

    [Fact]
    public void The_planet_of_a_completed_event_is_offered_to_the_player()
    {
        QVArchiver.SaveListEntry(QVLimitedTimeEvent.EventID(), QVConstants.CompletedLimitedTimeEvents);
        QVArchiver.LoadList(QVConstants.QVAvailablePlanets)!.Remove("Mars");
        AppDelegate.Open(ownWorld);
        Step(3);
        CloseNotices();
        Host.Tap("LimitedTimeEventButton");
        TapAnswer("Yes");
        Assert.Equal((true, "Planet Unlocked"), (AppDelegate.HasPurchasedPlanet("Mars"), Notice.Open.Single().Title));

        CloseMessages();
        Host.Tap("LimitedTimeEventButton");
        Assert.StartsWith("You made it rain", Notice.Open.Single().Text);
    }

    /// <summary>
    /// The settings of a new version can contain a mistake, or describe the next event. This must not affect the current one.
    /// </summary>
    [Theory]
    [InlineData("first_rain_2027", "perhaps")]
    [InlineData("second_rain", "false")]
    public void A_running_event_is_not_affected_by_new_settings(string eventID, string value)
    {
        var world = OpenEvent();
        VNRemoteResources.Instance.LimitedTimeEvents["event_id"] = eventID;
        foreach (var key in (string[])["are_satellites_allowed", "is_fast_forward_allowed", "end_date"])
            VNRemoteResources.Instance.LimitedTimeEvents[key] = value;
        Scenes.Load(nameof(GameViewController));
        Step(3);
        Assert.NotNull(Scenes.Find("Icon_FastForward"));

        Host.Tap("LimitedTimeEventButton");
        Assert.NotNull(Scenes.Find("MilestoneListPopup"));
        Assert.True(QVOrbit.CanBuild(QVSatelliteType.Soletta, world));
    }

    /// <summary>The settings of a new version can change the dates of an event, but not if the player has started it.</summary>
    [Fact]
    public void The_milestones_show_the_time_until_the_event_really_ends()
    {
        OpenEvent();
        VNRemoteResources.Instance.LimitedTimeEvents["end_date"] = "2027_12_01_00_00_00+0";
        Host.Tap("LimitedTimeEventButton");
        Step(1);
        Assert.Contains(Scenes.FindComponents<Label>(), static label => label.Text.StartsWith("Time Left: 25:"));
    }

    [Fact]
    public void A_long_description_of_a_milestone_does_not_cover_its_rewards()
    {
        var milestone = OpenEvent().limitedTimeEvent!.milestones[0];
        milestone.description = string.Join(' ', Enumerable.Repeat("Somewhere to fall, and air to hang in.", 40));
        LimitedTimeEventViewController.ShowMilestoneDetails(milestone);
        Step(1);
        var popup = Scenes.Find("MilestoneDetailsPopup")!.GetInChildren<QVPermissionPopup>()!;
        var rewards = popup.popupView.GetAllInChildren<Label>().Single(static label => label.Text.StartsWith("Rewards"));
        Assert.True(popup.Body.bottom() >= rewards.Node.top());
    }

    [Fact]
    public void Markup_in_downloaded_texts_is_escaped()
    {
        VNRemoteResources.Instance.LimitedTimeEvents["title"] = "<size=90>Rain</size>";
        AppDelegate.currentGame = ownWorld;
        Scenes.Load(nameof(GameViewController));
        Step(3);
        var title = Scenes.FindComponents<Label>().Single(label => label.Text.Contains("Rain"));
        Assert.Equal(Label.Escape("<size=90>Rain</size>"), title.Text);
    }
}
