using Verdanova.Engine;
using Verdanova.Game;
using static Verdanova.Game.MonthlySignIn;

namespace Verdanova.Tests;

/// <summary>Tests the calendar with 30 gifts that follows the first week.</summary>
public sealed class SignInCalendarTests : GameTest
{
    readonly QVGame world;

    public SignInCalendarTests() => world = World();

    static MonthlySignIn Calendar => MonthlySignIn.Instanc;

    void StartDay(string date)
    {
        Clock.SetDate(DateTime.Parse(date));
        Calendar.SingInThirty();
    }

    [Fact]
    public void Each_new_day_makes_the_next_gift_available()
    {
        StartDay("2027-03-05");
        Assert.Equal(["0", "true"], Calendar.content.Skip(1));
        StartDay("2027-04-05");
        Assert.Equal("0", Calendar.content[1]);
        StartDay("2027-04-09");
        Assert.Equal("1", Calendar.content[1]);
        StartDay("2027-04-08"); // the clock was set back over midnight
        Assert.Equal("1", Calendar.content[1]);

        Restart();
        QVLocalization.currentLanguage = "German";
        StartDay("2027-04-09");
        Assert.Equal("1", Calendar.content[1]);
    }

    /// <summary>The hub checks for a new day every two seconds, which must not write any files.</summary>
    [Fact]
    public void Files_are_only_written_when_the_day_changes()
    {
        var oldDate = new DateTime(2020, 1, 1);
        CheckDay();
        var files = Directory.GetFiles(Archiver.ArchivePath(), "*.txt");
        Assert.True(files.Length >= 4);

        foreach (var file in files)
            File.SetLastWriteTime(file, oldDate);
        CheckDay();
        Restart();
        CheckDay();
        Assert.All(files, file => Assert.Equal(oldDate, File.GetLastWriteTime(file)));

        static void CheckDay()
        {
            DailyCheck.Instanc.UpdateToday();
            Calendar.SingInThirty();
            QVArchiver.FinishWriting();
        }
    }

    [Theory]
    [InlineData(RewardOptions.Credits, 500000, 500, 0, 0)]
    [InlineData(RewardOptions.OP, 6, 0, 6, 0)]
    [InlineData(RewardOptions.Fastforward, 2, 0, 0, 2)]
    [InlineData(RewardOptions.GiftBagOne, 0, 0, 10, 10)]
    [InlineData(RewardOptions.GiftBagTwo, 0, 1500, 15, 0)]
    [InlineData(RewardOptions.GiftBagThree, 0, 0, 15, 10)]
    [InlineData(RewardOptions.None, 5, 0, 0, 0)]
    public void Each_gift_delivers_its_contents(RewardOptions gift, int amount, double credits, int points, int hours)
    {
        var money = world.money;
        var op = QVArchiver.LoadAll().op;
        var tokens = QVArchiver.LoadInt(QVConstants.QVFastForwardTokens);
        Calendar.SignInReward(gift, amount);
        Assert.Equal((money + credits, op + points, tokens + hours),
            (world.money, QVArchiver.LoadAll().op, QVArchiver.LoadInt(QVConstants.QVFastForwardTokens)));
    }

    [Fact]
    public void Governor_gifts_contain_several_cards_and_name_the_governors()
    {
        Calendar.SignInReward(RewardOptions.GiftBagOneRandomQuadratic, 2);
        var governors = QVArchiver.LoadAll().governorRoster.roster.Where(static governor => governor.shards > 0).ToList();
        Assert.Equal(6, governors.Sum(static governor => governor.shards));
        Assert.All(governors, governor => Assert.Contains($" {governor.Name()}", Notice.Open.Single().Text));
    }

    /// <summary>The next gift can become available while the popup still shows the previous one.</summary>
    [Fact]
    public void The_player_receives_the_gift_that_is_shown()
    {
        StartDay("2027-03-05");
        Calendar.OfferCurrentGift();
        StartDay("2027-03-06");
        Calendar.SignIn();
        Assert.Equal((false, true, "true"), (Calendar.IsAvailable(0), Calendar.IsAvailable(1), Calendar.content[2]));

        Calendar.OfferCurrentGift();
        Calendar.SignIn();
        Calendar.SignIn();
        Assert.Equal((false, "false"), (Calendar.IsAvailable(1), Calendar.content[2]));
        Assert.Contains("come back tomorrow", Notice.Open[^1].Text);
    }

    [Fact]
    public void Videos_double_the_current_gift_and_deliver_missed_ones()
    {
        new Node("Canvas").Add<Canvas>();
        StartDay("2027-03-05");
        StartDay("2027-03-06");
        StartDay("2027-03-07"); // the gift of this day is a fast-forward hour
        Calendar.OfferCurrentGift();
        var money = world.money;

        foreach (var isWatched in new[] { false, true })
        {
            Calendar.SignInDouble();
            EndVideo(isWatched);
            Calendar.ClaimMissedForVideo(0);
            EndVideo(isWatched);
            Assert.Equal((!isWatched, true, !isWatched),
                (Calendar.IsAvailable(0), Calendar.IsAvailable(1), Calendar.IsAvailable(2)));
        }
        Assert.Equal((money + 500, 2), (world.money, QVArchiver.LoadInt(QVConstants.QVFastForwardTokens)));

        static void EndVideo(bool isWatched)
        {
            if (isWatched)
                PluginZephra.AdShowSuccessCallBack("");
            else
                PluginZephra.AdShowFailedCallBack("");
        }
    }

    [Fact]
    public void After_thirty_days_no_gift_is_available()
    {
        for (var day = 0; day < 32; day++)
            StartDay($"2027-{1 + day / 28:00}-{1 + day % 28:00}");
        Calendar.OfferCurrentGift();
        var money = world.money;
        Calendar.SignIn();
        Assert.Equal((money, 30), (world.money, Calendar.SignInState.Count(static line => line == "true")));
    }

    [Fact]
    public void Gift_bags_cannot_be_doubled()
    {
        for (var day = 1; day <= 8; day++)
            StartDay($"2027-03-0{day}");
        Calendar.OfferCurrentGift();
        Calendar.SignInDouble();
        Assert.Equal((true, "This gift can't be doubled."), (Calendar.IsAvailable(7), Notice.Open.Single().Text));
    }
}
