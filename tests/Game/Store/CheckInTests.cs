using Verdanova.Engine;
using Verdanova.Game;
using static Verdanova.Game.DailyCheck;

namespace Verdanova.Tests;

/// <summary>Tests the gifts of the player's first seven days.</summary>
public sealed class CheckInTests : GameTest
{
    readonly QVGame world;

    public CheckInTests() => world = World();

    static DailyCheck Week => DailyCheck.Instanc;

    static string GetPath(string file) => Archiver.ArchivePath() + file;

    static string[] ReadLines(string file)
    {
        QVArchiver.FinishWriting();
        return File.ReadAllLines(GetPath(file));
    }

    void StartDay(string date)
    {
        Clock.SetDate(DateTime.Parse(date));
        Week.UpdateToday();
    }

    [Theory]
    [InlineData("2027-03-07", "2027-03-07", manyDay.one)]
    [InlineData("2027-03-07", "2027-03-13", manyDay.seven)]
    [InlineData("2027-03-07", "2027-03-14", manyDay.none)]
    [InlineData("2027-03-07", "2027-04-09", manyDay.three)] // the days return every month
    [InlineData("2027-04-30", "2027-05-01", manyDay.two)]
    [InlineData("2027-05-30", "2027-06-01", manyDay.three)]
    [InlineData("2028-02-28", "2028-02-29", manyDay.none)] // February always counts as 28 days
    [InlineData("2028-02-29", "2028-03-06", manyDay.seven)]
    public void The_days_of_the_first_week_follow_the_calendar(string begin, string today, manyDay day)
    {
        StartDay(begin);
        Restart();
        StartDay(today);
        Assert.Equal(day, Week.m_mayDay);
    }

    [Fact]
    public void A_damaged_start_date_is_replaced_by_the_current_day()
    {
        StartDay("2027-03-07");
        Week.DailyReward(manyDay.one);
        Restart();
        File.WriteAllText(GetPath("currentDate.txt"), "2027\n13\n7\n");
        StartDay("2027-03-09");
        Assert.Equal((manyDay.one, true), (Week.m_mayDay, Week.IsOpen(manyDay.one)));
        Assert.Equal(["2027", "3", "9"], ReadLines("currentDate.txt"));
    }

    [Theory]
    [InlineData(manyDay.one, 1, 2000, 5, 0)]
    [InlineData(manyDay.two, 2, 6000, 10, 0)]
    [InlineData(manyDay.four, 1, 4000, 10, 0)]
    [InlineData(manyDay.five, 2, 0, 40, 30)]
    [InlineData(manyDay.six, 2, 10000, 40, 0)]
    public void A_daily_gift_is_delivered_once(manyDay day, int multiplier, double credits, int points, int hours)
    {
        StartDay("2027-03-07");
        var ownedBefore = GetOwned();

        if (multiplier == 1)
            Week.DailyReward(day);
        else
            Week.DoubleDailyReward(day);

        Week.DailyReward(day);
        Week.DoubleDailyRewardAdvertising(day); // doesn't start a video
        Assert.Equal((ownedBefore.Credits + credits, ownedBefore.Points + points, ownedBefore.Hours + hours), GetOwned());
        Assert.Equal("false", ReadLines("record.txt")[(int)day - 1]);
        Assert.Equal(2, Notice.Open.Count(static notice => notice.Text.Contains("come back tomorrow")));
        Assert.Null(Scenes.Find("RewardVideo"));

        (double Credits, int Points, int Hours) GetOwned() =>
            (world.money, QVArchiver.LoadAll().op, QVArchiver.LoadInt(QVConstants.QVFastForwardTokens));
    }

    /// <summary>
    /// The gift and the fact that it was taken are saved together. If the game is killed or the disk is full, either both are
    /// saved or neither.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_gift_and_its_record_are_saved_together(bool isDiskFull)
    {
        world.hasStarted = true;
        StartDay("2027-03-07");
        world.SaveChange();
        var points = QVArchiver.LoadAll().op;
        CutPower(TakeGift, AssertConsistent, isDiskFull);
        Assert.Equal(isDiskFull, Week.IsOpen(manyDay.one));

        void TakeGift()
        {
            Week.DailyReward(manyDay.one);
            Assert.False(Week.IsOpen(manyDay.one));
        }

        void AssertConsistent()
        {
            StartDay("2027-03-07");
            Assert.Equal(Week.IsOpen(manyDay.one), QVArchiver.LoadAll().op == points);
        }
    }

    [Theory]
    [InlineData("English", "by 10 million.")]
    [InlineData("ChineseSimplified", "1千万")]
    [InlineData("Japanese", "1千万")]
    public void Millions_are_formatted_for_the_language(string language, string expectedText)
    {
        QVLocalization.currentLanguage = language;
        Week.DoubleDailyReward(manyDay.six);
        Assert.Contains(expectedText, Notice.Open[^1].Text);
    }

    [Fact]
    public void The_gift_of_the_third_day_is_a_governor_card()
    {
        Week.DoubleDailyReward(manyDay.three);
        Assert.Equal([QVGovernorType.Rare13, QVGovernorType.Epic1],
            QVArchiver.LoadAll().governorRoster.roster.Where(static governor => governor.shards == 1)
            .Select(static governor => governor.type));
    }

    [Fact]
    public void The_gift_of_the_last_day_is_a_world()
    {
        new Node("Canvas").Add<Canvas>();
        StartDay("2027-03-07");
        StartDay("2027-03-13");
        CheckInPopup.Open();
        Step(1);
        TapText("Receive");
        Step(1);
        Assert.Contains("Bacchus", QVArchiver.LoadList(QVConstants.QVAvailablePlanets)!);
        Assert.Equal(["Resources Acquired", "World Unlocked"], Notice.Open.TakeLast(2).Select(static notice => notice.Title));
    }

    /// <summary>The video may end after midnight.</summary>
    [Theory]
    [InlineData(true, 4000)]
    [InlineData(false, 0)]
    public void A_video_doubles_the_gift_of_the_day_on_which_it_started(bool isWatched, double credits)
    {
        new Node("Canvas").Add<Canvas>();
        StartDay("2027-03-07");
        var creditsBefore = world.money;

        Week.DoubleDailyRewardAdvertising(manyDay.one);
        StartDay("2027-03-08");
        if (isWatched)
            PluginZephra.AdShowSuccessCallBack("");
        else
            PluginZephra.AdShowFailedCallBack("");
        Assert.Equal(creditsBefore + credits, world.money);
        Assert.Equal((!isWatched, true), (Week.IsOpen(manyDay.one), Week.IsOpen(manyDay.two)));
    }

    [Fact]
    public void Only_available_gifts_can_be_collected_in_the_popup()
    {
        new Node("Canvas").Add<Canvas>();
        StartDay("2027-03-07");
        Restart();
        new Node("Canvas").Add<Canvas>();
        StartDay("2027-03-09");

        CheckInPopup.Open();
        Step(1);
        TapText("Day 6");
        TapText("Receive");
        Assert.True(Week.IsOpen(manyDay.three)); // the popup shows another day, whose gift can't be taken yet

        TapText("Today");
        TapText("Receive Double");
        PluginZephra.AdShowSuccessCallBack("");
        Assert.False(Week.IsOpen(manyDay.three));
        Assert.Equal(["Received"],
            Scenes.FindComponent<CheckInPopup>()!.popupView.GetAllInChildren<Label>().Select(static label => label.Text)
            .Where(static text => text.StartsWith("Receive", StringComparison.Ordinal)));
    }
}
