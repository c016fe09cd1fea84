namespace Verdanova.Engine.Tests;

public sealed class PaceTests
{
    [Theory]
    [InlineData(24)]
    [InlineData(50)]
    [InlineData(59.94)]
    [InlineData(60.2)]
    [InlineData(75)]
    [InlineData(144)]
    [InlineData(1000)]
    public void The_game_keeps_up_with_real_time_on_any_display(double rate)
    {
        var pace = new FixedTimestep();
        var steps = 0;
        for (var picture = 0; picture < rate * 100; picture++)
            steps += pace.Advance(60 / rate);
        Assert.InRange(steps, 6000 * 0.99, 6000 * 1.01);
    }

    [Theory]
    [InlineData(59.9)]
    [InlineData(60.1)]
    public void A_display_of_about_60_Hz_shows_each_step_once(double rate)
    {
        var pace = new FixedTimestep();
        var jitter = new Random(1);
        var late = 0.0;
        for (var picture = 0; picture < 10_000; picture++)
        {
            var before = late;
            late = jitter.NextDouble() * 0.2;
            Assert.Equal(1, pace.Advance(60 / rate + late - before));
        }
    }

    [Fact]
    public void After_a_hang_the_game_does_not_rush()
    {
        var pace = new FixedTimestep();
        Assert.InRange(pace.Advance(60 * 60), 1, 15);
        Assert.Equal(1, pace.Advance(1));
    }
}
