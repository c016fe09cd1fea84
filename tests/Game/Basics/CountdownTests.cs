using Verdanova.Engine;

namespace Verdanova.Tests;

public class CountdownTests : GameTest
{
    [Theory]
    [InlineData(3600, true, 18000, 1, 0, true)] // fires once, even if several intervals pass in one call
    [InlineData(3600, false, 18000, 1, 18000, false)]
    [InlineData(75, false, 36, 0, 36, true)]
    [InlineData(75, false, 37, 1, 37, false)] // 37.5 steps are rounded down
    public void A_countdown_fires_after_half_as_many_steps_as_seconds(int seconds, bool repeats, int steps, int expectedCount,
        int iterations, bool isActive)
    {
        var count = 0;
        var countdown = new RKCountdown(seconds, () => count++, repeats);
        countdown.incrementWithCount(steps); // ignored before the start
        Assert.Equal((0, false), (count, countdown.isActive()));

        countdown.startCountdown();
        countdown.incrementWithCount(steps);
        Assert.Equal((expectedCount, iterations, isActive), (count, countdown.iterations, countdown.isActive()));
    }

    [Fact]
    public void The_time_until_a_countdown_fires_is_known()
    {
        var countdown = new RKCountdown(100, () => { }, false);
        countdown.startCountdown();
        countdown.incrementWithCount(49);
        Assert.Equal((2, 0.98f), (countdown.timeIntervalToNextFireDate(), countdown.GetProgress()));
        Assert.Equal(Time.Now.AddSeconds(2), countdown.nextFireDate());

        countdown.incrementWithCount(11);
        Assert.Equal((20, true, false), (countdown.timeIntervalToNextFireDate(), countdown.hasFired, countdown.isActive()));
        Assert.Equal(1, new RKCountdown().GetProgress());
    }

    [Fact]
    public void An_action_cannot_restart_a_countdown_that_does_not_repeat()
    {
        RKCountdown countdown = null!;
        countdown = new(10, () => countdown.startCountdown(), false);
        countdown.startCountdown();
        countdown.incrementWithCount(5);
        Assert.False(countdown.isActive());
    }

    [Fact]
    public void A_variable_countdown_draws_a_new_interval_each_time()
    {
        var countdown = new RKVariableCountdown(150, 45, () => { }, true);
        countdown.startCountdown();
        Assert.Equal(75, countdown.iterationThreshold);

        var thresholds = new HashSet<int>();
        for (var i = 0; i < 500; i++)
        {
            countdown.incrementWithCount(100);
            thresholds.Add(countdown.iterationThreshold);
        }
        Assert.Equal((52, 97), (thresholds.Min(), thresholds.Max()));
    }
}
