using Verdanova.Game;

namespace Verdanova.Tests;

/// <summary>Tests premium points that arrive daily, and the packs that had more of them at Christmas 2020.</summary>
public sealed class DailyPointsTests : GameTest
{
    static DailyRewardController Daily => QVArchiver.DailyRewards();

    static int Points => QVArchiver.LoadAll().op;

    [Fact]
    public void One_amount_comes_a_day_until_there_are_no_more()
    {
        var world = World();
        var before = Points;
        QVArchiver.DeliverDailyRewards();
        Daily.AddDailyRewards(30, 3);
        // The first amount arrives at once, even though the game has already checked for today's points.
        Assert.Equal((before + 30, 2), (Points, Daily.upcomingDeliveries.Count));
        Daily.AddDailyRewards(40, 1);
        for (var day = 0; day < 4; day++)
        {
            for (var i = 0; i < 3; i++)
                QVArchiver.DeliverDailyRewards();
            Clock.SetDate(Clock.UtcNow.AddDays(1));
        }
        Assert.Equal((before + 130, 130), (Points, world.orvexPointsPurchased));
        Assert.Equal(["2 days left", "1 day left", "the last day"], Notice.Open.Select(notice =>
            new[] { "2 days left", "1 day left", "the last day" }.Single(notice.Text.Contains)));
    }

    [Theory]
    [InlineData("2020-12-17", false)]
    [InlineData("2020-12-18", true)]
    [InlineData("2020-12-25", true)]
    [InlineData("2020-12-26", false)]
    [InlineData("2021-12-20", false)]
    public void Christmas_is_once(string date, bool isHoliday)
    {
        Clock.SetDate(DateTime.Parse(date));
        Assert.Equal(isHoliday, HolidayGiftBag.NationalDayAndMidAutumnFestival());
    }

    [Fact]
    public void A_pack_is_worth_more_once()
    {
        var bag = HolidayGiftBag.Instanc;
        Assert.True(bag.NationalDaySpecial(2, 0) && bag.NationalDaySpecial(0, 200));
        Assert.False(bag.NationalDaySpecial(0, 30) || bag.NationalDaySpecial(6, 0));
        bag.purchaseValue = 200;
        bag.TextRestructure();
        Assert.False(bag.NationalDaySpecial(2, 0) || bag.NationalDaySpecial(0, 200));
        Assert.True(bag.NationalDaySpecial(0, 500));
    }
}
