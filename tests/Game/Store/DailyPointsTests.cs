namespace Verdanova.Tests;

/// <summary>Tests premium points that arrive daily, and the packs that had more of them at Christmas 2020.</summary>
public sealed class DailyPointsTests : GameTest
{
    static DailyRewardController Daily => QVArchiver.DailyRewards();

    static int Points => QVArchiver.LoadAll().op;

    [Fact]
    public void Daily_points_are_delivered_once_a_day()
    {
        var world = World();
        var pointsBefore = Points;
        QVArchiver.DeliverDailyRewards();
        Daily.AddDailyRewards(30, 3);
        // The first amount arrives at once, even though the game has already checked for today's points.
        Assert.Equal((pointsBefore + 30, 2), (Points, Daily.upcomingDeliveries.Count));

        Daily.AddDailyRewards(40, 1);
        for (var day = 0; day < 4; day++)
        {
            for (var i = 0; i < 3; i++)
                QVArchiver.DeliverDailyRewards();
            Clock.SetDate(Clock.UtcNow.AddDays(1));
        }
        Assert.Equal((pointsBefore + 130, 130), (Points, world.orvexPointsPurchased));
        Assert.Equal(["2 days left", "1 day left", "the last day"], Notice.Open.Select(notice =>
            new[] { "2 days left", "1 day left", "the last day" }.Single(notice.Text.Contains)));
    }

    [Theory]
    [InlineData("2020-12-17", false)]
    [InlineData("2020-12-18", true)]
    [InlineData("2020-12-25", true)]
    [InlineData("2020-12-26", false)]
    [InlineData("2021-12-20", false)]
    public void The_Christmas_sale_was_only_in_2020(string date, bool isHoliday)
    {
        Clock.SetDate(DateTime.Parse(date));
        Assert.Equal(isHoliday, HolidayGiftBag.NationalDayAndMidAutumnFestival());
    }

    [Fact]
    public void Packs_in_the_Christmas_sale_are_worth_more_once()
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
