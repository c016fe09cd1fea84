using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

/// <summary>Tests the rewards for videos: when they are offered, what they are, and how they are delivered.</summary>
public class TransmissionTests : HubTest
{
    static AdManager Videos => AppDelegate.adManager;

    [Fact]
    public void Transmissions_arrive_at_intervals_of_game_time()
    {
        new Node("Canvas").Add<Canvas>();
        var world = World();
        Videos.startRewardTimer();
        world.paused = true;
        Advance(100);
        world.paused = false;
        Advance(44);
        new QVGame("Venus").AdvanceHours(1); // isn't in play
        Assert.False(Videos.isRewardReady);

        Advance(1);
        Assert.True(Videos.isRewardReady);
        Videos.ShowRewardPopup(AdLocation.RadioButton, AdReward.None);
        Assert.True(Videos.isRewardReady);
        Videos.ShowRewardPopup(AdLocation.IncomingTransmission, AdReward.None);
        Assert.False(Videos.isRewardReady);

        Advance(1000);
        Assert.True(Videos.isRewardReady);

        void Advance(int steps) => world.incrementResources(steps, steps);
    }

    [Theory]
    [InlineData(0, 0, 0, "FreeOPs AdOPs CreditBoostMines CreditBoostCulture CreditBoostBoth BirthrateBoost")]
    [InlineData(41400, 0, 0, "FreeOPs AdOPs CreditBoostCulture BirthrateBoost")]
    [InlineData(0, 41400, 100, "CreditBoostMines CreditBoostBoth BirthrateBoost")]
    [InlineData(43200, 43200, 100, "BirthrateBoost")]
    public void Rewards_that_would_exceed_a_limit_are_not_offered(int mineSeconds, int cultureSeconds, int pointsToday,
        string expected)
    {
        var world = World();
        world.mineBoostSecondsRemaining = mineSeconds;
        world.cultureBoostSecondsRemaining = cultureSeconds;
        world.RefreshOPPerDayTracker();
        world.opAdsToday = pointsToday;

        var drawn = Enumerable.Range(0, 3000).Select(_ => Videos.RandomAdReward(AdLocation.IncomingTransmission)).Distinct()
            .Order();
        Assert.Equal(expected, string.Join(' ', drawn));
        Assert.All(Enumerable.Range(0, 100),
            _ => Assert.Equal(AdReward.CreditBoostBoth, Videos.RandomAdReward(AdLocation.RadioButton)));
    }

    [Theory]
    [InlineData("", true)]
    [InlineData("true", true)]
    [InlineData("false", false)]
    public void A_boost_is_applied_even_if_its_notice_is_turned_off(string tips, bool isNoticeShown)
    {
        var world = World();
        Device.Settings.Set("Close ads", tips);
        var mine = new QVMine
        {
            level = 1,
            resourceID = QVMineResource.Iron,
            resourceQuantity = 1e6,
            Richness = 1,
        };
        var outpost = new QVOutpost { modules = [mine] };
        world.outposts.Add(outpost);
        var revenueBefore = outpost.outpostRevenue();

        world.cultureBoostSecondsRemaining = 41400;
        Videos.ShowRewardedVideo(AdReward.CreditBoostBoth, 2, AdLocation.IncomingTransmission);
        Assert.Equal((3600, 43200, 1),
            (world.mineBoostSecondsRemaining, world.cultureBoostSecondsRemaining, world.videosWatched));
        Assert.Equal((true, 2 * revenueBefore), (revenueBefore > 0, outpost.outpostRevenue()));
        Assert.Equal(isNoticeShown, Notice.Open.Any(notice => notice.Title == "Boost Received"));
    }

    [Fact]
    public void Points_are_delivered_once_and_count_toward_the_daily_limit()
    {
        var world = World();
        OpenHub(world);
        // Without a mine to boost, the reward is premium points.
        Videos.ShowRewardPopup(AdLocation.IncomingTransmission, AdReward.CreditBoostMines);
        Step(1);
        var pointsBefore = QVArchiver.LoadAll().op;
        TapText("Free Orvex Points");
        Assert.Equal(pointsBefore, QVArchiver.LoadAll().op);

        var expectedPoints = (int)Videos.m_rewardAmount;
        Scenes.FindComponent<RewardVideo>()!.End(true);
        Step(1);
        Assert.InRange(expectedPoints, 1, 3);
        Assert.Equal((pointsBefore + expectedPoints, expectedPoints), (QVArchiver.LoadAll().op, world.opAdsToday));
    }

    [Theory]
    [InlineData(true, 1)]
    [InlineData(false, 0)]
    public void Watching_a_video_to_the_end_gives_a_fast_forward_hour(bool isWatched, int hours)
    {
        var world = World();
        OpenHub(world);
        var before = world.fastForwardHours;
        Videos.showRewardedVideo(AdReward.FastForward, 1, AdLocation.FastForward);
        Step();
        Assert.Equal(before, world.fastForwardHours);

        var video = Scenes.FindComponent<RewardVideo>()!;
        video.End(isWatched);
        video.End(true); // only the first result counts
        Step(1);
        Assert.Equal((before + hours, hours), (world.fastForwardHours, Videos.fastForwardAdsWatchedToday()));
        Assert.Equal(hours, Scenes.FindComponents<FastForwardPopup>().Count);
        Assert.Null(Scenes.FindComponent<RewardVideo>());

        Clock.Advance(TimeSpan.FromDays(1));
        Assert.Equal(0, Videos.fastForwardAdsWatchedToday());
    }

    [Theory]
    [InlineData("button_no_margin")]
    [InlineData("circle_button_animated")]
    [InlineData("ship")]
    public void A_transmission_is_announced_until_it_is_answered(string announcement)
    {
        var hub = OpenHub(World());
        var area = hub.headerLabel!.Node.frame();
        VNRemoteResources.Instance.Rewards["incoming_transmission_ship"] = announcement;
        Videos.startRewardTimer();
        Videos.RewardTimerFinished();
        AppDelegate.isInPhotoMode = true;
        Step(3);
        Assert.Null(Scenes.Find("RewardButton"));

        AppDelegate.isInPhotoMode = false;
        Step(8);
        Host.Tap("RewardButton");
        Step(1.1);
        Assert.False(hub.rewardButtonObject.Exists() || hub.mainShip.Exists());
        Assert.Equal(area, hub.headerLabel.Node.frame()); // the world's name has moved back
        Assert.Equal("Incoming Transmission", Assert.Single(Scenes.FindComponents<QVPermissionPopup>()).titleLabel.Text);
        Assert.False(Videos.isRewardReady);
    }

    [Fact]
    public void The_signal_tower_receives_transmissions_automatically()
    {
        var world = World();
        OpenHub(world);
        Device.Settings.Set("SignalTower", "true");
        world.opAdsToday = 100;
        world.RefreshOPPerDayTracker();

        Videos.startRewardTimer();
        Videos.RewardTimerFinished();
        Step(3);
        Assert.Null(Scenes.Find("RewardButton"));
        Assert.Equal(1, world.videosWatched);

        var message = Assert.Single(world.transmissionEvents).ValueForKey("message");
        Assert.StartsWith("\nWe have detected a transmission from a ship en route to Mars.", message);
        Assert.DoesNotContain(Notice.NumberPlaceholder, message);
    }

    [Theory]
    [InlineData(1280)]
    [InlineData(1680)]
    public void The_floating_offer_does_not_cover_buttons(int width)
    {
        Screen.Resize(width, 720);
        new Node("visitor") { SurvivesSceneChanges = true }.Add<SpecialAdvertisement>().ready = true;
        OpenHub(World());
        Step(1); // until everything has moved into place
        var area = Scenes.Find("Advertisement")!.frame();
        Assert.All(Scenes.FindComponent<GameViewController>()!.hexField!.Children, button =>
            // The Y of a frame is its upper edge, and increases upward.
            Assert.True(button.frame().Right <= area.X || button.frame().Y <= area.Y - area.Height, button.Name));
    }

    [Fact]
    public void A_floating_offer_appears_every_half_hour()
    {
        var visitor = new Node("visitor") { SurvivesSceneChanges = true }.Add<SpecialAdvertisement>();
        Step(899);
        Assert.False(visitor.ready);

        Step(2);
        Assert.True(visitor.ready);

        var world = World();
        OpenHub(world);
        var view = visitor.rewardButtonObject;
        var kind = visitor.clickLast;
        OpenHub(world);
        Assert.Equal((true, false, kind), (visitor.rewardButtonObject.Exists(), view.Exists(), visitor.clickLast));

        Host.Tap("Advertisement");
        Assert.Equal((false, "", false), (visitor.ready, visitor.clickLast, visitor.rewardButtonObject.Exists()));

        Step(1);
        TapText("Explore");
        var money = world.money;
        var points = QVArchiver.LoadAll().op;
        TapText("Watch and Get More");
        Assert.Equal((money, points), (world.money, QVArchiver.LoadAll().op));

        Scenes.FindComponent<RewardVideo>()!.End(true);
        var credits = world.money - money;
        var found = QVArchiver.LoadAll().op - points;
        Assert.True(visitor.rewardType == 1
            ? credits is 1000 or 1500 or 2000 or 2500
            : found % visitor.rewardAmountNumber == 0 && found > 0);
    }
}
