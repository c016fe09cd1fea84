namespace Verdanova.Tests;

public class PointsTests : GameTest
{
    [Fact]
    public void The_balance_stays_within_its_bounds()
    {
        var world = World();
        world.changeOrvexPoints(-50);
        Assert.Equal((0, 50), (QVArchiver.LoadAll().op, world.orvexPointsSpent));
        foreach (var amount in (int[])[int.MaxValue, 5])
            world.changeOrvexPoints(amount);
        Assert.Equal(int.MaxValue, QVArchiver.LoadAll().op);
    }

    [Fact]
    public void Points_from_videos_are_counted_per_day()
    {
        var world = World();
        world.changeOrvexPoints(3, fromAds: true);
        world.changeOrvexPoints(2, fromAds: true);
        Assert.Equal((25, 5), (QVArchiver.LoadAll().op, world.opAdsToday));

        Clock.Advance(TimeSpan.FromDays(1));
        world.changeOrvexPoints(1, fromAds: true);
        Assert.Equal(1, world.opAdsToday);
    }

    [Theory]
    [InlineData(QVGameDifficulty.Normal, 3600, 3)]
    [InlineData(QVGameDifficulty.Normal, 3601, 4)]
    [InlineData(QVGameDifficulty.Expert, 3601, 5)]
    [InlineData(QVGameDifficulty.Normal, -3600, 0)] // overdue work is free
    public void The_price_of_hurrying_depends_on_time_and_difficulty(QVGameDifficulty difficulty, int seconds, int cost)
    {
        var world = World();
        world.difficulty = difficulty;
        Assert.Equal(cost, world.PointsToHurry(seconds));
        world.tutorialStep = TutorialStep.GoodLuck;
        Assert.Equal(0, world.PointsToHurry(seconds));
    }
}
