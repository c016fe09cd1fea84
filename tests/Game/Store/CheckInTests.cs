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

    static string PathOf(string file) => Archiver.ArchivePath() + file;

    static string[] Lines(string file)
    {
        QVArchiver.FinishWriting();
        return File.ReadAllLines(PathOf(file));
    }

    void Come(string date)
    {
        Clock.SetDate(DateTime.Parse(date));
        Week.UpdateToday();
    }

    [Theory]
    [InlineData("2027-03-07", "2027-03-07", manyDay.one)]
    [InlineData("2027-03-07", "2027-03-13", manyDay.seven)]
    [InlineData("2027-03-07", "2027-03-14", manyDay.none)]
    [InlineData("2027-04-30", "2027-05-01", manyDay.two)]
    [InlineData("2027-05-30", "2027-06-01", manyDay.three)]
    [InlineData("2028-02-28", "2028-02-29", manyDay.none)] // February always counts as 28 days
    [InlineData("2028-02-29", "2028-03-06", manyDay.seven)]
    public void They_follow_the_calendar(string begin, string today, manyDay day)
    {
        Come(begin);
        Restart();
        Come(today);
        Assert.Equal(day, Week.m_mayDay);
    }

    [Fact]
    public void A_lost_or_damaged_beginning_is_today()
    {
        Come("2027-03-07");
        Week.DailyReward(manyDay.one);
        Restart();
        File.WriteAllText(PathOf("currentDate.txt"), "2027\n13\n7\n");
        Come("2027-03-09");
        Assert.Equal((manyDay.one, true), (Week.m_mayDay, Week.IsOpen(manyDay.one)));
        Assert.Equal(["2027", "3", "9"], Lines("currentDate.txt"));
    }

    [Theory]
    [InlineData(manyDay.one, 1, 2000, 5, 0)]
    [InlineData(manyDay.two, 2, 6000, 10, 0)]
    [InlineData(manyDay.four, 1, 4000, 10, 0)]
    [InlineData(manyDay.five, 2, 0, 40, 30)]
    [InlineData(manyDay.six, 2, 10000, 40, 0)]
    public void A_gift_comes_once(manyDay day, int times, double credits, int points, int hours)
    {
        Come("2027-03-07");
        var before = Owned();
        if (times == 1)
            Week.DailyReward(day);
        else
            Week.DoubleDailyReward(day);
        Week.DailyReward(day);
        Week.DoubleDailyRewardAdvertising(day); // doesn't start a video
        Assert.Equal((before.Credits + credits, before.Points + points, before.Hours + hours), Owned());
        Assert.Equal("false", Lines("record.txt")[(int)day - 1]);
        Assert.Equal(2, Notice.Open.Count(static notice => notice.Text.Contains("come back tomorrow")));
        Assert.Null(Scenes.Find("RewardVideo"));

        (double Credits, int Points, int Hours) Owned() =>
            (world.money, QVArchiver.LoadAll().op, QVArchiver.LoadInt(QVConstants.QVFastForwardTokens));
    }

    /// <summary>
    /// The gift and the fact that it was taken are saved together. If the game is killed or the disk is full, either both are
    /// saved or neither.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_gift_and_its_day_are_on_the_disk_together(bool isDiskFull)
    {
        world.hasStarted = true;
        Come("2027-03-07");
        world.saveGame(false);
        var points = QVArchiver.LoadAll().op;
        CutPower(Take, Look, isDiskFull);
        Assert.Equal(isDiskFull, Week.IsOpen(manyDay.one));

        void Take()
        {
            Week.DailyReward(manyDay.one);
            Assert.False(Week.IsOpen(manyDay.one));
        }

        void Look()
        {
            Come("2027-03-07");
            Assert.Equal(Week.IsOpen(manyDay.one), QVArchiver.LoadAll().op == points);
        }
    }

    [Theory]
    [InlineData("English", "by 10 million.")]
    [InlineData("ChineseSimplified", "1千万")]
    [InlineData("Japanese", "1千万")]
    public void Millions_are_counted_as_the_language_does(string language, string shown)
    {
        QVLocalization.currentLanguage = language;
        Week.DoubleDailyReward(manyDay.six);
        Assert.Contains(shown, Notice.Open[^1].Text);
    }

    [Fact]
    public void Steve_comes_on_the_third_day_and_with_a_video_not_alone()
    {
        Week.DoubleDailyReward(manyDay.three);
        Assert.Equal([QVGovernorType.Rare13, QVGovernorType.Epic1],
            QVArchiver.LoadAll().governorRoster.roster.Where(static governor => governor.shards == 1)
            .Select(static governor => governor.type));
    }

    [Fact]
    public void The_last_day_brings_a_world()
    {
        new Node("Canvas").Add<Canvas>();
        Come("2027-03-07");
        Come("2027-03-13");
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
    public void A_video_doubles_the_gift_of_the_day_on_which_it_was_begun(bool isWatched, double credits)
    {
        new Node("Canvas").Add<Canvas>();
        Come("2027-03-07");
        var before = world.money;
        Week.DoubleDailyRewardAdvertising(manyDay.one);
        Come("2027-03-08");
        if (isWatched)
            PluginZephra.AdShowSuccessCallBack("");
        else
            PluginZephra.AdShowFailedCallBack("");
        Assert.Equal(before + credits, world.money);
        Assert.Equal((!isWatched, true), (Week.IsOpen(manyDay.one), Week.IsOpen(manyDay.two)));
    }

    [Fact]
    public void What_is_open_can_be_taken_in_the_popup()
    {
        new Node("Canvas").Add<Canvas>();
        Come("2027-03-07");
        Restart();
        new Node("Canvas").Add<Canvas>();
        Come("2027-03-09");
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
