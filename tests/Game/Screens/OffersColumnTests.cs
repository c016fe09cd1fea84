using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

/// <summary>Tests the column of buttons on the hub that lead to offers and gifts.</summary>
public sealed class OffersColumnTests : HubTest
{
    static Node? Find(string path) => Scenes.Find(path);

    [Fact]
    public void The_column_is_updated_without_interrupting_a_press()
    {
        var world = World();
        OpenHub(world);
        Assert.Equal("3 Free Hours", Find("Icon_FastForward")!.GetInChildren<Label>()!.Text);
        Assert.False(Find("AchievementIcon")!.Find("News")!.Active);

        Achievement.Unlock(Achievement.Rhodium);
        QVArchiver.Save(0, QVConstants.QVFastForwardTokens);
        var position = HeadlessHost.CenterOf(Find("AchievementIcon")!);
        Host.PressMouse(position);
        world.paused = true;
        Step(4.5);
        Assert.True(Find("AchievementIcon")!.Find("News")!.Active);

        Host.ReleaseMouse();
        Step(1);
        Assert.NotNull(Find("AchievementsPopup"));

        Step(2);
        Assert.Null(Find("Icon_FastForward"));

        world.paused = false;
        Step(2);
        Assert.Equal("Fast-Forward", Find("Icon_FastForward")!.GetInChildren<Label>()!.Text);
    }

    [Fact]
    public void The_column_appears_at_the_end_of_the_tutorial()
    {
        var world = World();
        OpenHub(world, TutorialStep.CultureSection);
        Assert.Null(Find("OffersTable"));
        world.tutorialStep = TutorialStep.GoodLuck;
        Step(2);
        Assert.NotNull(Find("OffersTable"));
    }

    [Fact]
    public void An_uncollected_gift_of_the_first_week_is_marked()
    {
        OpenHub(World());
        Assert.True(Find("Icon_StarterPack_SingIn")!.Find("News")!.Active);
        DailyCheck.Instanc.DailyReward(DailyCheck.Instanc.m_mayDay);
        Step(2);
        Assert.False(Find("Icon_StarterPack_SingIn")!.Find("News")!.Active);
    }

    [Theory]
    [InlineData(false, 1)]
    [InlineData(true, 0)]
    public void A_missed_gift_of_the_first_week_is_delivered_on_the_next_visit(bool wasCollected, int gifts)
    {
        var world = World();
        var week = DailyCheck.Instanc;
        OpenHub(world);
        if (wasCollected)
            week.DailyReward(DailyCheck.manyDay.one);
        CloseNotices();
        var money = world.money;

        Clock.Advance(TimeSpan.FromDays(2));
        for (var visits = 0; visits < 2; visits++)
            OpenHub(world);
        Assert.Equal(money + 2000 * gifts, world.money);
        Assert.Equal(gifts,
            Notice.Open.Count(static notice => notice.Text.EndsWith("2,000,000 Credits & 5 OP", StringComparison.Ordinal)));
        Assert.Equal((false, true, true),
            (week.IsOpen(DailyCheck.manyDay.one), week.IsOpen(DailyCheck.manyDay.two), week.IsOpen(DailyCheck.manyDay.three)));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_day_that_begins_while_the_hub_is_open_counts(bool isPausedOverNight)
    {
        var world = World();
        var week = DailyCheck.Instanc;
        OpenHub(world);
        world.paused = isPausedOverNight;
        Clock.Advance(TimeSpan.FromDays(1));
        if (isPausedOverNight)
            OpenHub(world);
        Assert.True(week.IsOpen(DailyCheck.manyDay.one));

        world.paused = false;
        for (var yesterday = DailyCheck.manyDay.one; yesterday < DailyCheck.manyDay.seven; yesterday++)
        {
            Step(3);
            Assert.Equal((false, true), (week.IsOpen(yesterday), week.IsOpen(yesterday + 1)));
            Clock.Advance(TimeSpan.FromDays(1));
        }
    }

    /// <summary>
    /// Tests that the calendar replaces the first week's gifts, even if the game stays open for days on a laptop that is asleep.
    /// When the same dates come in the next month, the calendar stays, except for a gift that the player has missed.
    /// </summary>
    [Theory]
    [InlineData(DailyCheck.manyDay.six, false)]
    [InlineData(DailyCheck.manyDay.seven, false)]
    [InlineData(DailyCheck.manyDay.six, true)]
    public void The_calendar_follows_the_first_week(DailyCheck.manyDay lastVisit, bool isClosed)
    {
        var world = World();
        OpenHub(world);
        Clock.Advance(TimeSpan.FromDays((int)lastVisit - 1));
        Step(3);
        Assert.NotNull(Find("Icon_StarterPack_SingIn"));

        foreach (var daysAfterFirst in new[] { 7, 31 })
        {
            if (isClosed)
            {
                Restart();
                GameScenes.AddAll();
            }
            Clock.SetDate(new DateTime(2030, 1, 1, 12, 0, 0).AddDays(daysAfterFirst));
            OpenHub(world);
            Assert.Equal((false, true), (Find("Icon_StarterPack_SingIn") != null, Find("ThirtyDay") != null));
            Assert.False(DailyCheck.Instanc.IsOpen(lastVisit)); // the gift was delivered
        }

        Clock.Advance(TimeSpan.FromDays(1)); // the second day of the month, on which the player hasn't been here
        OpenHub(world);
        var canClaimMissedGift = lastVisit != DailyCheck.manyDay.seven; // the last gift ends the first week for good
        Assert.Equal(canClaimMissedGift, Find("Icon_StarterPack_SingIn") != null);
        DailyCheck.Instanc.DailyReward(DailyCheck.manyDay.two);
        OpenHub(world);
        Assert.Equal((false, true), (Find("Icon_StarterPack_SingIn") != null, Find("ThirtyDay") != null));
    }

    [Fact]
    public void A_gift_whose_video_ends_after_midnight_is_delivered_once()
    {
        var world = World();
        var week = DailyCheck.Instanc;
        OpenHub(world);
        var money = world.money;

        week.DoubleDailyRewardAdvertising(DailyCheck.manyDay.one);
        Clock.Advance(TimeSpan.FromDays(1));
        Step(3);
        Scenes.FindComponent<RewardVideo>()!.End(true);
        Step(3);
        Assert.Equal((money + 4000, false), (world.money, week.IsOpen(DailyCheck.manyDay.one)));
    }

    [Fact]
    public void The_calendar_stays_until_all_gifts_are_collected()
    {
        Archiver.SyncSaveFile(Archiver.ArchivePath() + "MonthlySignIn.txt",
            $"{LineFile.ToInvariantString(Time.Now)}\n29\ntrue\n");
        Archiver.SyncSaveFile(Archiver.ArchivePath() + "SignInState.txt",
            string.Concat(Enumerable.Range(0, 30).Select(static gift => gift is 7 or 29 ? "true\n" : "false\n")));
        OpenHub(World());
        DailyCheck.Instanc.DailyReward(DailyCheck.manyDay.seven);
        MonthlySignIn.Instanc.OfferCurrentGift();
        MonthlySignIn.Instanc.SignIn(); // takes the last gift
        Step(2);
        Assert.NotNull(Find("ThirtyDay"));

        MonthlySignIn.Instanc.ClaimMissedForVideo(7);
        PluginZephra.AdShowSuccessCallBack("");
        Step(2);
        Assert.Null(Find("ThirtyDay"));
    }

    [Fact]
    public void The_calendar_appears_after_the_first_week()
    {
        OpenHub(World());
        Assert.Equal((true, false), (Find("Icon_StarterPack_SingIn") != null, Find("ThirtyDay") != null));
        var filesBefore = GetFileTimes();
        Assert.NotEmpty(filesBefore);

        Step(10);
        Assert.Equal(filesBefore, GetFileTimes());

        DailyCheck.Instanc.DailyReward(DailyCheck.manyDay.seven);
        Step(2);
        Assert.Equal((false, true), (Find("Icon_StarterPack_SingIn") != null, Find("ThirtyDay") != null));

        static List<(string, DateTime)> GetFileTimes()
        {
            QVArchiver.FinishWriting();
            return [.. Directory.GetFiles(Archiver.ArchivePath(), "*.txt").Order()
                .Select(static file => (file, File.GetLastWriteTimeUtc(file)))];
        }
    }
}
