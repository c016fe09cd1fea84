using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

public class WelcomeBackTests : GameTest
{
    readonly QVGame world;

    public WelcomeBackTests()
    {
        world = World();
        world.money = 1000;
        world.effects.AddEvent("Tax", Effect.Money, 3);
    }

    static Notice CurrentNotice => Assert.Single(Notice.Open, notice => notice.Name == "WelcomeBackPopup");

    [Fact]
    public void Money_earned_during_an_absence_is_collected_by_the_player()
    {
        world.eris.countdown.iterations = 0;
        StayAway(30); // too short to count as an absence
        Assert.Equal((1003, 0), (world.money, world.unclaimedWelcomeBackMoney));

        StayAway(18000);
        Assert.Equal((1003, 1800, false), (world.money, world.unclaimedWelcomeBackMoney, AppDelegate.hasPassedWelcomeBack));
        Assert.Equal(("While you were gone, your citizens on Mars earned &value Credits!", 1_800_000, false),
            (CurrentNotice.Text, CurrentNotice.CountTo, CurrentNotice.IsDismissable));
        Assert.Equal(("Collect", "4x Credits for 4 OP", null),
            (CurrentNotice.Yes.Title, CurrentNotice.No?.Title, CurrentNotice.Cancel));
        Assert.Equal("While you were gone, your citizens on Mars earned 1,800,000 Credits!",
            world.notificationHistory.Last().ValueForKey("message"));

        StayAway(60); // replaces the open notice with one for the new total
        Assert.Equal(1_806_000, CurrentNotice.CountTo);
        Assert.Equal("While you were gone, your citizens on Mars earned 1,806,000 Credits!",
            Assert.Single(world.notificationHistory).ValueForKey("message"));

        CurrentNotice.Choose(CurrentNotice.Yes);
        Assert.Equal((1003 + 1806, 0, true), (world.money, world.unclaimedWelcomeBackMoney, AppDelegate.hasPassedWelcomeBack));
        Assert.Equal(0.9f, world.eris.countdown.GetProgress(), 0.01f); // the next event comes soon
    }

    [Fact]
    public void Orvex_Points_multiply_the_money()
    {
        StayAway(300);
        var offer = CurrentNotice;
        QVArchiver.LoadAll().op = 3;
        offer.Choose(offer.No!); // opens the store, after which the notice returns
        Step();
        Assert.Equal(nameof(StorePageViewController), Scenes.Active);
        Assert.Equal((1000, 30, 3), (world.money, world.unclaimedWelcomeBackMoney, QVArchiver.LoadAll().op));

        QVArchiver.LoadAll().op = 5;
        offer.Show();
        offer.Choose(offer.No!);
        Assert.Equal((1120, 0, 1), (world.money, world.unclaimedWelcomeBackMoney, QVArchiver.LoadAll().op));
    }

    [Theory]
    [InlineData(true, 1)]
    [InlineData(false, 0)]
    public void Watching_a_video_doubles_the_money(bool isWatched, int videos)
    {
        VNRemoteResources.Instance.WelcomeBack["welcome_back_options"] = "both";
        StayAway(300);
        Assert.Equal(("2x Credits for a transmission", "Collect"), (CurrentNotice.Yes.Title, CurrentNotice.Cancel?.Title));
        CurrentNotice.Choose(CurrentNotice.Yes);
        Scenes.FindComponent<RewardVideo>()!.End(isWatched);
        Assert.Equal((1060, 0, videos), (world.money, world.unclaimedWelcomeBackMoney, world.videosWatched));
    }

    [Theory]
    [InlineData(-5, 3000, 200)]
    [InlineData(-15, 3 * 43200, 1000)] // the player can't lose more than they have
    public void Losses_during_an_absence_are_reported_and_deducted(int strike, int increments, int lost)
    {
        world.effects.AddEvent("Strike", Effect.Money, strike);
        StayAway(increments);
        Assert.Equal((1000, -lost), (world.money, world.unclaimedWelcomeBackMoney));
        Assert.StartsWith("Your settlers on Mars are spending more money than they're making!", CurrentNotice.Text);
        Assert.Contains($"they lost {Numbers.Format(lost * 1000)} Credits!", CurrentNotice.Text);
        Assert.Equal((0, "Ok", null), (CurrentNotice.CountTo, CurrentNotice.Yes.Title, CurrentNotice.No));

        CurrentNotice.Choose(CurrentNotice.Yes);
        Assert.Equal((1000 - lost, 0), (world.money, world.unclaimedWelcomeBackMoney));

        world.effects.effects.RemoveAt(1);
        StayAway(1500);
        Assert.Equal(150_000, CurrentNotice.CountTo);
    }

    [Fact]
    public void A_loss_reduces_uncollected_money()
    {
        StayAway(3000);
        world.effects.AddEvent("Strike", Effect.Money, -5);
        StayAway(3000);
        Assert.Equal(("While you were gone, your citizens on Mars earned &value Credits!\n\nBut now you are losing 2,000 Credits a minute.", 100_000),
            (CurrentNotice.Text, CurrentNotice.CountTo));
        CurrentNotice.Choose(CurrentNotice.Yes);
        Assert.Equal(1100, world.money);
    }

    /// <summary>
    /// Tests that uncollected money on one world doesn't prevent events on another. Events only happen when no money is waiting.
    /// </summary>
    [Theory]
    [InlineData(3, false)]
    [InlineData(3, true)]
    [InlineData(-3, false)]
    public void Uncollected_money_does_not_affect_other_worlds(int tax, bool isInStore)
    {
        world.effects.AddEvent("Change", Effect.Money, tax - 3);
        StayAway(300);
        QVArchiver.LoadAll().op = 0;
        if (isInStore)
            CurrentNotice.Choose(CurrentNotice.No!);
        Assert.False(AppDelegate.hasPassedWelcomeBack);
        AppDelegate.setCurrentGame(new("Venus"), true);
        Assert.Equal((0, true, null), (Notice.Open.Count, AppDelegate.hasPassedWelcomeBack, AppDelegate.advancedWelcombackPopup));
    }

    [Fact]
    public void A_world_without_uncollected_money_has_events()
    {
        StayAway(300);
        var other = AppDelegate.currentGame = World("Venus");
        CurrentNotice.Close(); // closes together with its screen
        other.incrementResources(1, 1);
        Assert.True(AppDelegate.hasPassedWelcomeBack); // otherwise, there would be no events
    }

    [Fact]
    public void During_the_tutorial_money_is_paid_at_once()
    {
        world.tutorialStep = TutorialStep.GoodLuck - 1;
        StayAway(3000);
        Assert.Equal((1300, 0), (world.money, world.unclaimedWelcomeBackMoney));
    }

    void StayAway(int increments)
    {
        Clock.Advance(TimeSpan.FromSeconds(increments * 2));
        world.incrementResourcesFromLast();
    }
}
