using System.Numerics;
using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

/// <summary>Tests the popups, countdowns, and other controls of the UI kit <see cref="Palette"/>.</summary>
public class PalettePopupTests : GameTest, ISegmentedControlDelegate
{
    readonly List<int> selectedIndexes = [];

    void ISegmentedControlDelegate.SegmentedControlIndexChanged(SegmentedControl segmentedControl, int index) =>
        selectedIndexes.Add(index);

    static Rect GetFrame(Component part) => new(part.Node.Left(), part.Node.Bottom(), part.Node.Width(), part.Node.Height());

    [Fact]
    public void The_text_makes_room_for_buttons_and_images()
    {
        var popup = Palette.AddPopup();
        Assert.Equal((new Rect(85, 102.5f, 550, 200), new Rect(10, 20, 530, 140), true),
            (GetFrame(popup.display), GetFrame(popup.summary!), popup.tapToDismiss));

        popup.AddButton("Ok");
        Assert.Equal((new Rect(10, 10, 530, 25), new Rect(10, 45, 530, 115), false),
            (GetFrame(popup.buttonLayoutGroup!), GetFrame(popup.summary!), popup.tapToDismiss));

        popup.AddInputField();
        Assert.Equal(new Rect(10, 90, 530, 80), GetFrame(popup.summary!));

        popup = Palette.AddPopup(imageName: "Zone_0");
        Assert.Equal((new Rect(10, 0, 110, 140), new Rect(130, 0, 410, 140)),
            (GetFrame(popup.imageView!), GetFrame(popup.summary!)));

        popup.AddButton("Ok");
        Assert.Equal((new Rect(10, 35, 100, 100), new Rect(120, 35, 420, 100)),
            (GetFrame(popup.imageView!), GetFrame(popup.summary!)));

        popup = Palette.AddPopup(imageName: "Zone_0");
        popup.AddButton(Assets.Get<Sprite>("Zone_1"));
        Assert.Equal((new Rect(10, 10, 530, 40), new Rect(10, 60, 100, 100)),
            (GetFrame(popup.buttonLayoutGroup!), GetFrame(popup.imageView!)));
    }

    [Fact]
    public void Taps_dismiss_a_popup_if_allowed()
    {
        var popup = Palette.AddPopup();
        var answers = 0;
        popup.durationBeforeDismisal = 2;
        Step(1);
        Host.Tap(new Vector2(5, 5));
        Assert.True(ExistsAfterStep());

        Step(1.1);
        var icon = popup.AddButton(Assets.Get<Sprite>("Zone_1"), () => answers++);
        var button = popup.AddButton("Ok", () => answers++, changeButtonSize: false);
        Step();
        Host.Tap(HeadlessHost.CenterOf(popup.titleBar.Node));
        Host.Tap(HeadlessHost.CenterOf(icon.Node));
        Assert.Equal((true, 1), (ExistsAfterStep(), answers));

        Host.Tap(HeadlessHost.CenterOf(button.Node));
        Host.Tap(HeadlessHost.CenterOf(button.Node)); // has no effect, because the popup is closing
        Assert.Equal((false, 2), (ExistsAfterStep(), answers));

        popup = Palette.AddPopup();
        Palette.KeepPopupOnTop(popup);
        Palette.AddPopup(popupName: "Later");
        Step();
        Assert.Same(popup.Node, popup.Node.Parent!.Children[^1]);

        Host.Tap(HeadlessHost.CenterOf(popup.display.Node));
        Assert.False(ExistsAfterStep());

        bool ExistsAfterStep()
        {
            Step(0.2);
            return popup.Exists();
        }
    }

    [Fact]
    public void Taps_are_ignored_right_after_a_popup_opens()
    {
        var popup = Palette.AddPopup();
        var answers = 0;
        popup.durationBeforeDismisal = 2;
        var button = popup.AddButton("Ok", () => answers++);
        for (var tap = 0; tap < 3; tap++)
        {
            Step(0.9);
            Host.Tap(HeadlessHost.CenterOf(button.Node));
            Assert.Equal(tap / 2, answers);
        }
    }

    [Fact]
    public void Taps_advance_the_messages_and_close_the_last_one()
    {
        var popup = Palette.AddMultipleMessagePopup(ScreenPosition.BottomFourth, "", ["0123456789", "second"], "Zone_0");
        var completed = 0;
        popup.completionBlock = () => completed++;
        Assert.Equal("012", popup.summary!.Text);

        Step(0.1);
        Host.Tap(HeadlessHost.CenterOf(popup.display.Node));
        Assert.Equal(("sec", 0), (popup.summary.Text, completed));

        Host.Tap(new Vector2(5, 700));
        Assert.Equal(("second", 1, true), (popup.summary.Text, completed, popup.Exists()));
        Host.Tap(new Vector2(5, 700));
        Assert.False(popup.Exists());
    }

    [Fact]
    public void Countdowns_show_the_time_left_and_can_be_paused()
    {
        var label = Palette.AddCountdownLabel(0, 0, 100, 20, null, 3725);
        var bar = Palette.AddCountDownProgressBar(0, 0, 100, 20, Time.Now, 60);
        var none = Palette.AddCountDownProgressBar(0, 0, 100, 20, Time.Now, 0);
        Step();
        Assert.Equal(("1h 2m 5s", 1, false), (label.Text, none.progress, none.shouldRefresh));

        label.isPaused = true;
        Step(30);
        Assert.Equal(0.5f, bar.progress, 0.01f);

        bar.stopCountdown();
        Step(10);
        label.isPaused = false;
        label.baseText = "in @time";
        label.style = DurationStringStyle.Clock;
        bar.shouldRefresh = true;
        Step(1);
        Assert.Equal(0.5f, bar.progress, 0.02f);
        Assert.Equal("in 01:02:04", label.Text);

        label.Init(0);
        Step();
        Assert.Equal(("in 00", false), (label.Text, label.shouldRefresh));
    }

    [Theory]
    [InlineData(0, 10, 10, 5, "5")]
    [InlineData(100, 40, 3, 1, "80")]
    [InlineData(100, 40, 3, 4, "40")]
    [InlineData(0, 0, 0, 0.02, "0")]
    [InlineData(0, 108000, 0, 0.02, "108,000")]
    [InlineData(7, 7, 5, 0.02, "7")]
    public void A_counting_label_reaches_its_final_value(double from, double to, double duration, double elapsed,
        string expectedText)
    {
        var label = Palette.AddCountingLabel(0, 0, 100, 20, null, (float)duration);
        label.startingValue = from;
        label.currentValue = from;
        label.finalValue = to;
        Step(elapsed);
        Assert.Equal((expectedText, elapsed < duration && from != to), (label.Text, label.shouldRefresh));
    }

    [Fact]
    public void Exactly_one_segment_is_selected()
    {
        var control = Palette.AddSegmentedControl(0, 0, 300, 30, this);
        foreach (var title in new[] { "b", "c" })
            control.AddButton(title);
        control.AddButton("a", 0);
        control.SetIndex(2);
        Step();
        Assert.Equal([false, false, true], control.buttons.Select(static b => b.IsOn));
        Assert.Empty(selectedIndexes);

        for (var taps = 0; taps < 2; taps++)
            Host.Tap(HeadlessHost.CenterOf(control.buttons[1].Node));
        Assert.Equal([false, true, false], control.buttons.Select(static b => b.IsOn));
        Assert.Equal([1, 1], selectedIndexes);
    }

    [Fact]
    public void The_label_of_a_progress_bar_has_a_margin()
    {
        var bar = Palette.AddProgressBar(0, 0, 200, 100, 0.6f);
        bar.AddLabel("60 %");
        Assert.Equal((0.6f, new Rect(40, 40, 120, 20)), (bar.bar.FillAmount, GetFrame(bar.label!)));
    }

    [Fact]
    public void A_dialog_scrolls_to_its_end_but_not_sideways()
    {
        var view = Palette.AddDialogueScrollView(0, 0, 200, 100, null, margin: 10);
        for (var i = 0; i < 5; i++)
            Palette.AddImage(0, 0, 100, 100, view.Content);
        Step(1);
        Assert.Equal(1, view.NormalizedPosition.Y, 0.01f);

        view.shouldScrollDown = true;
        Step(0.5);
        Assert.Equal(180, view.Offset.Y, 10f);

        Step(1);
        Assert.Equal((0, false), ((int)(view.NormalizedPosition.Y * 100), view.shouldScrollDown));

        var middle = HeadlessHost.CenterOf(view.Node);
        Host.Drag(middle, middle - new Vector2(100, 0));
        Assert.Equal(0, view.Offset.X);
    }

    [Fact]
    public void A_side_panel_is_destroyed_when_it_closes()
    {
        var left = Palette.AddInfoPanel(true, 200);
        var right = Palette.AddInfoPanel(false, 300);
        left.Show(0.1f, true);
        Step(0.3);
        Assert.Equal((0, false), (left.Node.Left(), right.Exists()));

        Host.Tap(HeadlessHost.CenterOf(left.panel.Node));
        Step(0.4);
        Assert.True(left.Exists());

        Host.Tap(new Vector2(1000, 300));
        Step(0.4);
        Assert.False(left.Exists());
    }
}
