using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

/// <summary>Tests progress bars, countdowns, and texts that change over time.</summary>
public class CountingTests : GameTest
{
    readonly Node canvas;

    public CountingTests()
    {
        canvas = new Node("Canvas").Add<Canvas>().Node;
        World();
    }

    [Fact]
    public void A_progress_bar_shows_its_progress()
    {
        var bar = UIKit.addProgressBar(10, 10, 200, 6, canvas);
        Assert.Equal((0, 200), (bar.bar.Node.width(), bar.track.Node.width()));
        bar.setProgress(0.3f);
        Assert.Equal(60, bar.bar.Node.width(), 0.001f);
        bar.setProgress(1.7f);
        Assert.Equal((1, 200), (bar.progress, bar.bar.Node.width()));
        bar.setProgress(-0.2f);
        Assert.Equal(0, bar.bar.Node.width());
    }

    [Fact]
    public void A_countdown_bar_pauses_with_the_world()
    {
        var bar = UIKit.addCountdownProgressBar(10, 10, 200, 6, canvas);
        bar.setStartDateAndTargetDate(Time.Now, Time.Now.AddSeconds(10));
        Host.Step(4);
        AppDelegate.currentGame.paused = true;
        Host.Step(3);
        AppDelegate.currentGame.paused = false;
        Host.Step(1);
        Assert.Equal(0.5f, bar.progress, 0.01f);

        Host.Step(6);
        Assert.Equal((1, false), (bar.progress, bar.shouldRefresh));
    }

    [Fact]
    public void A_countdown_bar_created_during_a_pause_shows_its_progress()
    {
        AppDelegate.currentGame.paused = true;
        var bar = UIKit.addCountdownProgressBar(10, 10, 200, 6, canvas);
        bar.setStartDateAndTargetDate(Time.Now.AddSeconds(-30), Time.Now.AddSeconds(90));
        Host.Step(2);
        Assert.Equal(0.25f, bar.progress, 0.01f);
    }

    [Fact]
    public void A_countdown_shows_the_time_left()
    {
        var label = AddCountdown(Time.Now.AddSeconds(90));
        Assert.Equal("Ready in 1m 30s", label.Text);
        Host.Step(40);
        Assert.Equal("Ready in 50s", label.Text);
        Host.Step(51);
        Assert.Equal(("Ready in 0s", false), (label.Text, label.shouldRefresh));
    }

    [Fact]
    public void A_countdown_is_extended_by_a_pause()
    {
        var label = AddCountdown(Time.Now.AddSeconds(90));
        // A second call doesn't make the countdown faster.
        label.setBaseTextAndTargetDateWithStyle("@time", label.targetDate, RKDurationStringStyle.Clock);
        var other = AddCountdown(Time.UtcNow.AddSeconds(90));
        other.shouldWorkWhenPaused = true;

        Host.Step(30.5);
        AppDelegate.currentGame.paused = true;
        Host.Step(20);
        Assert.Equal("Game Paused", label.Text);
        Assert.Equal("Ready in 40s", other.Text);

        AppDelegate.currentGame.paused = false;
        Host.Step(1);
        Assert.InRange((label.targetDate - Time.Now).TotalSeconds, 58, 60);

        label.stopCountdown();
        var text = label.Text;
        AppDelegate.currentGame.paused = true;
        Host.Step(1);
        Assert.Equal("Game Paused", label.Text);

        AppDelegate.currentGame.paused = false;
        Host.Step(1);
        Assert.Equal(text, label.Text);
    }

    /// <summary>
    /// Tests that the time left stays right when daylight saving time begins while a panel is open, or when a laptop travels.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_countdown_is_not_affected_by_a_change_of_the_time_zone(bool isPaused)
    {
        var clock = new TravelingClock(Clock);
        Time.Clock = clock;
        var label = AddCountdown(Time.Now.AddMinutes(30));
        var bar = UIKit.addCountdownProgressBar(10, 10, 200, 6, canvas);
        bar.setStartDateAndTargetDate(Time.Now.AddMinutes(-30), Time.Now.AddMinutes(30));

        AppDelegate.currentGame.paused = isPaused;
        clock.Hours = 1;
        Host.Step(2);
        AppDelegate.currentGame.paused = false;
        Host.Step(1.1);
        Assert.StartsWith("Ready in 29m 5", label.Text);
        Assert.Equal(0.5f, bar.progress, 0.01f);
    }

    [Theory]
    [InlineData("English", "12,345c", "16,")]
    [InlineData("English", "12,345 Credits", "16,")]
    [InlineData("German", "12.345 Credits", "16.")]
    [InlineData("German", "12,345c", "16.")]
    [InlineData("French", "12\u202f345 crédits", "16\u202f")]
    [InlineData("English", "none", "10,")]
    public void A_money_label_counts_from_the_shown_amount(string language, string text, string half)
    {
        QVLocalization.currentLanguage = language;
        var label = UIKit.addCountingLabel(0, 0, 200, 30, canvas);
        label.Text = text;
        label.newMoneyValue(20);
        Host.Step(0.25);
        Assert.StartsWith(half, label.Text);

        Host.Step(0.3);
        Assert.Equal((QVConstants.AddCurrencyName(Numbers.Format(20000)), false), (label.Text, label.shouldRefresh));
        label.newMoneyValue(10);
        Assert.Equal(20000, label.startingValue);
        Host.Step(0.6);
        Assert.StartsWith(Numbers.Format(10000), label.Text);
    }

    [Theory]
    [InlineData(1_000_000_000, 1_000_000_010, "1,000,000,010")] // money is counted to the last credit
    [InlineData(7, 7, "7")]
    public void A_counting_label_reaches_its_final_value(double from, double to, string end)
    {
        var label = UIKit.addCountingLabel(0, 0, 200, 30, canvas);
        label.startingValue = from;
        label.currentValue = from;
        label.finalValue = to;
        label.baseText = "&value";
        label.beginCountingWithDuration(0.2);
        Host.Step(0.3);
        Assert.Equal((end, false), (label.Text, label.shouldRefresh));
    }

    [Fact]
    public void A_text_is_typed_letter_by_letter()
    {
        var label = Node.View("text", canvas).Add<QVTypingText>();
        label.fullString = "0123456789";
        label.lettersPerFrame = 3;
        Step();
        Assert.Equal(("012", false), (label.Text, label.HasCompleted()));

        Host.Step(0.05);
        Assert.Equal(("0123456789", true), (label.Text, label.HasCompleted()));

        label.letterIndex = 0;
        Step();
        label.CompleteNow();
        Step();
        Assert.Equal(("0123456789", false), (label.Text, label.HasCompleted()));
    }

    RKCountdownLabel AddCountdown(DateTime target)
    {
        var label = Node.View("countdown", canvas).Add<RKCountdownLabel>();
        label.setBaseTextAndTargetDateWithStyle("Ready in @time", target, RKDurationStringStyle.Abbreviated);
        Step();
        return label;
    }

    sealed class TravelingClock(Clock clock) : Clock
    {
        /// <summary>The difference between the local time and UTC.</summary>
        public int Hours { get; set; }

        public override DateTime UtcNow => clock.UtcNow;
        public override TimeSpan Monotonic => clock.Monotonic;
        public override TimeZoneInfo Zone => TimeZoneInfo.CreateCustomTimeZone("here", TimeSpan.FromHours(Hours), "here", "here");
    }
}
