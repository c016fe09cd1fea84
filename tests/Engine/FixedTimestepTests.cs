namespace Verdanova.Engine.Tests;

public sealed class FixedTimestepTests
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
        var timestep = new FixedTimestep();
        var steps = 0;
        for (var frame = 0; frame < rate * 100; frame++)
            steps += timestep.Advance(60 / rate);
        Assert.InRange(steps, 6000 * 0.99, 6000 * 1.01);
    }

    [Theory]
    [InlineData(59.9)]
    [InlineData(60.1)]
    public void A_display_of_about_60_Hz_shows_each_step_once(double rate)
    {
        var timestep = new FixedTimestep();
        var jitter = new Random(1);
        var delay = 0.0;
        for (var frame = 0; frame < 10_000; frame++)
        {
            var lastDelay = delay;
            delay = jitter.NextDouble() * 0.2;
            Assert.Equal(1, timestep.Advance(60 / rate + delay - lastDelay));
        }
    }

    [Fact]
    public void The_game_doesnt_catch_up_after_a_long_pause()
    {
        var timestep = new FixedTimestep();
        Assert.InRange(timestep.Advance(60 * 60), 1, 15);
        Assert.Equal(1, timestep.Advance(1));
    }
}
