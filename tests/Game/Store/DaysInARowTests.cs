using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

/// <summary>Tests the rewards for returning players: the signal tower, and the count of days in a row.</summary>
public sealed class DaysInARowTests : HubTest
{
    QVGame world = null!;

    public DaysInARowTests() => CreateWorld();

    static string[] Days => ReadLines("ContinuousLogin.txt");
    static bool IsTowerOwned => QVArchiver.LoadList(QVConstants.QVAvailablePlanets)?.Contains("SignalTower") == true;

    (int Points, int Hours, double Credits) Balance =>
        (QVArchiver.LoadAll().op, QVArchiver.LoadInt(QVConstants.QVFastForwardTokens), world.money);

    static string[] ReadLines(string file)
    {
        QVArchiver.FinishWriting();
        return File.ReadAllLines(Archiver.ArchivePath() + file);
    }

    void CreateWorld()
    {
        world = World();
        world.hasStarted = true;
        world.tutorialStep = TutorialStep.Infinity;
        world.money = 0;
        world.paused = true;
        QVArchiver.LoadAll().op = 0;
        QVArchiver.Save(0, QVConstants.QVFastForwardTokens);
    }

    void VisitOn(DateTime day)
    {
        Clock.Advance(day - Time.Now);
        OpenHub(world);
    }

    [Fact]
    public void The_signal_tower_gives_rewards_for_thirty_days()
    {
        var first = new DateTime(2027, 1, 1, 12, 0, 0);
        Clock.Advance(first - Time.Now);
        AppDelegate.deliverProduct("com.corvane.verdanova.Planets.SignalTower", true);
        Assert.Equal((10, 10, 1000.0), Balance);
        Assert.Equal(("true", "true"), (Device.Settings.GetString("SignalTower"), Device.Settings.GetString("Close ads")));

        for (var day = 1; day < 30; day++)
        {
            Clock.Advance(first.AddDays(day + 3 * (day / 10)) - Time.Now); // days without a visit don't count
            for (var visit = 0; visit < 2; visit++)
                MonthlyCardTime.GiveTodaysReward();
            Assert.Equal((10 * (day + 1), 10 * (day + 1), 1000.0 * (day + 1)), Balance);
            Assert.True(IsTowerOwned);
        }
        VisitOn(Time.Now.AddDays(1));
        Assert.Equal((300, false, false), (Balance.Points, IsTowerOwned, AppDelegate.HasSignalTower));
        Assert.Contains("Moon", QVArchiver.LoadList(QVConstants.QVAvailablePlanets)!);

        QVArchiver.SaveListEntry("SignalTower", QVConstants.QVAvailablePlanets); // as if an old cloud copy had restored it
        Assert.False(AppDelegate.HasSignalTower);
        AppDelegate.deliverProduct("Planets.SignalTower", false);
        Assert.Equal((310, true), (Balance.Points, IsTowerOwned));
    }

    [Fact]
    public void Each_notice_of_the_signal_tower_is_shown_once()
    {
        AppDelegate.deliverProduct("Planets.SignalTower", true);
        Assert.Equal("The Signal Tower Stands", Assert.Single(Notice.Open).Title);

        Notice.Open[0].Close();
        Clock.Advance(TimeSpan.FromDays(1));
        MonthlyCardTime.GiveTodaysReward();
        Assert.Equal("From the Signal Tower", Assert.Single(Notice.Open).Title);

        Notice.Open[0].Close();

        for (var i = 0; i < 3; i++)
            AppDelegate.adManager.AddShowRewardPopup(AdLocation.IncomingTransmission, AdReward.BirthrateBoost);
        var message = Assert.Single(Notice.Open); // the others are only in the log
        Assert.Equal(("Boost Received", 3), (message.Title, world.transmissionEvents.Count));

        message.Close();
        // A boost that is only extended isn't announced.
        AppDelegate.adManager.AddShowRewardPopup(AdLocation.IncomingTransmission, AdReward.BirthrateBoost);
        Assert.Empty(Notice.Open);

        world.birthrateBoostSecondsRemaining = 0;
        AppDelegate.adManager.AddShowRewardPopup(AdLocation.IncomingTransmission, AdReward.BirthrateBoost);
        message = Assert.Single(Notice.Open);
        message.Choose(message.No!);
        foreach (var reward in (AdReward[])[AdReward.BirthrateBoost, AdReward.AdOPs])
            AppDelegate.adManager.AddShowRewardPopup(AdLocation.IncomingTransmission, reward);
        Assert.Empty(Notice.Open);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_signal_tower_and_its_first_reward_are_saved_together(bool isDiskFull)
    {
        world.SaveChange();
        CutPower(static () => AppDelegate.deliverProduct("Planets.SignalTower", true), AssertConsistent, isDiskFull);
        Assert.Equal(isDiskFull, !IsTowerOwned);

        static void AssertConsistent()
        {
            var days = new LineFile("TimeAndReward.txt", LineFile.LineType.Number(0));
            Assert.Equal(IsTowerOwned ? (10, "1") : (0, "0"), (QVArchiver.LoadAll().op, days[0]));
        }
    }

    [Theory]
    [InlineData("TimeAndReward.txt")]
    [InlineData("obtain.txt")]
    public void A_damaged_file_does_not_affect_the_signal_tower(string file)
    {
        AppDelegate.deliverProduct("Planets.SignalTower", false);
        VisitOn(Time.Now.AddDays(1));
        Archiver.SyncSaveFile(Archiver.ArchivePath() + file, "\0\0");
        VisitOn(Time.Now.AddDays(1));
        Assert.Equal((30, "3"), (Balance.Points, ReadLines("TimeAndReward.txt")[0]));
    }

    [Theory]
    [InlineData("2027-02-27", 1, 2, "3")] // across the end of a month
    [InlineData("2028-02-27", 1, 3, "1")] // skips February 29
    [InlineData("2027-12-31", 1, 1, "2")] // the same day counts once
    [InlineData("2027-03-05", 1, 3, "1")]
    [InlineData("2027-03-05", 1, 0, "2")] // the clock was set back over midnight
    public void Days_in_a_row_are_counted(string first, int second, int third, string count)
    {
        var day = DateTime.Parse(first).AddHours(12);
        foreach (var next in new[] { 0, second, third })
            VisitOn(day.AddDays(next));
        Assert.Equal(count, Days[3]);
    }

    [Fact]
    public void An_invalid_date_counts_as_another_day()
    {
        var tomorrow = Time.Now.AddDays(1);
        Archiver.SyncSaveFile(Archiver.ArchivePath() + "ContinuousLogin.txt", $"31.31.31\n{tomorrow.Month}\n{tomorrow.Day}\n6\n");
        VisitOn(tomorrow);
        Assert.Equal("7", Days[3]);
    }
}
