using System.Numerics;
using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

public class TutorialTests : GameTest
{
    static readonly Vector2 besidePopup = new(5, 300);

    readonly Node area;
    int completedCount;

    public TutorialTests()
    {
        area = Node.View("SafeArea", new Node("Canvas").Add<Canvas>().Node);
        area.Add<Canvas>();
        AppDelegate.setSafeArea(area);
        World().tutorialStep = TutorialStep.CitiesSection;
    }

    [Fact]
    public void Messages_are_typed_letter_by_letter_and_advance_with_taps()
    {
        var popup = ShowMessages("0123456789", "second", "third")!;
        List<string> typed = [popup.summaryLabel.Text];
        for (var i = 0; i < 4; i++)
        {
            Step();
            typed.Add(popup.summaryLabel.Text);
        }
        Assert.Equal(["012", "012345", "012345678", "0123456789", "0123456789"], typed);
        Assert.False(popup.HasSaidAll);

        Host.Step(0.6);
        Host.Tap(besidePopup);
        Assert.StartsWith("sec", popup.summaryLabel.Text);

        Host.Tap(HeadlessHost.CenterOf(popup.popupView));
        Assert.Equal("second", popup.summaryLabel.Text);
        Host.Tap(besidePopup);
        Assert.Equal((0, true), (completedCount, popup.backgroundView.Exists()));
        Step(0.2);
        Assert.Equal(("third", 1, false), (popup.summaryLabel.Text, completedCount, popup.backgroundView.Exists()));

        Host.Tap(HeadlessHost.CenterOf(popup.popupView));
        Step(0.2);
        Assert.Equal(("third", 1, true), (popup.summaryLabel.Text, completedCount, popup.Exists()));

        AppDelegate.audioBlip(true);
        Step(0.2);
        Assert.False(popup.Exists());
    }

    [Fact]
    public void A_message_closes_if_the_player_acts_before_its_end()
    {
        var popup = ShowMessages("Use this!")!;
        popup.messageTapped();
        AppDelegate.audioBlip(true);
        Step(0.2);
        Assert.False(popup.Exists());
    }

    [Fact]
    public void Two_taps_at_once_only_start_the_next_message()
    {
        var popup = ShowMessages("first message", "second message")!;
        popup.messageTapped();
        popup.messageTapped();
        Step();
        Assert.Equal("second", popup.summaryLabel.Text);
    }

    [Theory]
    [InlineData(FramePosition.BottomLeft, 1)]
    [InlineData(FramePosition.BottomRight, 394)]
    public void The_message_panel_slides_into_its_corner(FramePosition corner, float left)
    {
        var popup = ShowMessages(corner, default, "One line.")!;
        Assert.True(popup.popupView.right() <= 0 || popup.popupView.left() >= 720);
        Step(0.6);
        Assert.Equal(new(left, -304, 325, 100), popup.popupView.frame());
        Assert.Equal(new(left - 1, -303, 327, 102), popup.glowView!.frame());
    }

    [Theory]
    [InlineData(1, -38)]
    [InlineData(2, -24)]
    [InlineData(4, -16)]
    [InlineData(5, -10)]
    public void Short_messages_are_centered_vertically(int lines, float top)
    {
        var popup = ShowMessages(string.Join('\n', Enumerable.Repeat("Line", lines)))!;
        Assert.Equal(top, popup.Body.top());
        Step(1);
        Assert.Equal(lines, popup.summaryLabel.LineCount);
    }

    [Fact]
    public void The_request_to_tap_disappears_with_the_last_message()
    {
        var popup = ShowMessages("first", "second")!;
        Assert.True(IsAsking());
        popup.messageTapped();
        popup.messageTapped();
        Assert.False(IsAsking());

        bool IsAsking() => popup.popupView.GetAllInChildren<Label>().Any(static label => label.Text == "(Tap to Continue)");
    }

    /// <summary>
    /// Tests that a message moves away when the mouse rests on it. It moves sideways if possible, because it often explains
    /// something right above it.
    /// </summary>
    [Theory]
    [InlineData(FramePosition.BottomRight, 1, -304)]
    [InlineData(FramePosition.BottomMiddle, 197, -1)]
    public void A_message_moves_away_from_a_resting_mouse(FramePosition corner, float left, float top)
    {
        var popup = ShowMessages(corner, default, "Where shall it be?")!;
        Step(0.7);
        var position = HeadlessHost.CenterOf(popup.popupView);
        Host.MoveTo(position);
        Step(0.8);
        Assert.Equal((left, top), (popup.popupView.left(), popup.popupView.top()));

        Host.MoveTo(HeadlessHost.CenterOf(popup.popupView));
        Step(0.8);
        Assert.Equal(position, HeadlessHost.CenterOf(popup.popupView));
    }

    [Fact]
    public void A_message_stays_in_place_when_tapped()
    {
        var popup = ShowMessages("Where shall it be?")!;
        Step(0.7);
        var position = HeadlessHost.CenterOf(popup.popupView);
        for (var i = 0; i < 3; i++)
        {
            Host.Tap(position);
            Step(1);
            Assert.Equal(position, HeadlessHost.CenterOf(popup.popupView));
        }
    }

    [Fact]
    public void A_message_does_not_cover_the_highlighted_control()
    {
        var button = AddButton(500).Node;
        button.setTop(-300);
        var popup = ShowMessages(FramePosition.BottomRight, button.frame(), "Here.")!;
        Step(0.7);
        Assert.True(popup.popupView.bottom() > button.top());
    }

    /// <summary>
    /// Tests that a message opens behind an earlier question. With the largest interface size, it would cover the question's
    /// buttons.
    /// </summary>
    [Fact]
    public void A_message_opens_behind_an_earlier_question()
    {
        var question = new Node("Question").Add<QVPermissionPopup>();
        question.init();
        question.show();
        Assert.InRange(ShowMessages("Use this!")!.Node.SiblingIndex, 0, question.Node.SiblingIndex - 1);
    }

    [Fact]
    public void A_new_message_replaces_the_previous_one()
    {
        QVMultipleMessagePopup? second = null;
        var first = ShowMessages("a")!;
        first.completionBlock = () => second = ShowMessages("b");
        first.highlightFrame = new(0, 0, 50, 50);
        Step(0.2);
        Assert.Equal((false, true), (first.Exists(), second.Exists()));
        Assert.Null(Scenes.Find("TutorialPopupHighLight")); // the first message was replaced before it could highlight anything
        Assert.Same(second!.Node, AppDelegate.tutorialPopup);
    }

    [Fact]
    public void Each_tutorial_step_is_shown_once_and_in_order()
    {
        List<IReadOnlyDictionary<string, object>> events = [];
        void Listen(string title, IReadOnlyDictionary<string, object> attributes)
        {
            if (title == "Tutorial Step")
                events.Add(attributes);
        }

        Tracking.Tracked += Listen;
        AppDelegate.currentGame.setFaction(QVFaction.Horizon);
        Assert.Null(ShowMessages(TutorialStep.CityScreen, "too early"));
        Assert.NotNull(ShowMessages(TutorialStep.CitiesSection, "now"));
        Assert.Null(ShowMessages(TutorialStep.CitiesSection, "again"));
        Assert.Null(AppDelegate.showTutorialStep(TutorialStep.NewCityPlacement, "", ["no title"], null,
            FramePosition.BottomLeft));

        Tracking.Tracked -= Listen;
        Assert.Equal(TutorialStep.CityScreen, AppDelegate.tutorialCurrentStep());
        Assert.Equal(["NewCityPlacement", "CityScreen"], events.Select(e => e["Tutorial Step"]));
        Assert.Equal(("-1", "Horizon", "Normal", "7"),
            (events[0]["Prior Games"], events[0]["Faction"], events[0]["Difficulty"], events[0]["Tutorial Version"]));
    }

    [Theory]
    [InlineData(true, TutorialStep.WelcomeToBiosphere)]
    [InlineData(false, TutorialStep.Infinity)]
    public void Worlds_without_a_biosphere_skip_its_tutorial(bool hasBiosphere, TutorialStep next)
    {
        AppDelegate.currentGame.tutorialStep = TutorialStep.GovernorUse;
        AppDelegate.currentGame.isUsingBiospheres = hasBiosphere;
        AppDelegate.logTutorialStep(null, TutorialStep.GovernorUse);
        Assert.Equal(next, AppDelegate.tutorialCurrentStep());
    }

    [Fact]
    public void Only_the_highlighted_control_can_be_used()
    {
        var highlighted = AddButton(100);
        var other = AddButton(300);
        var taps = "";
        highlighted.Tapped += () => taps += "marked";
        other.Tapped += () => taps += "other";
        var popup = ShowMessages(FramePosition.BottomRight, highlighted.Node.frame(), "Here.")!;
        Step(0.7);

        Host.Tap(HeadlessHost.CenterOf(other.Node));
        Host.Tap(HeadlessHost.CenterOf(popup.popupView));
        Assert.Equal(("", true), (taps, AppDelegate.tutorialHighlightFrame.Exists()));

        Host.Tap(HeadlessHost.CenterOf(highlighted.Node));
        Step(0.2);
        Host.Tap(HeadlessHost.CenterOf(other.Node));
        Assert.Equal("markedother", taps);
        Assert.Empty(Scenes.FindComponents<RKPopupView>());
    }

    [Fact]
    public void A_new_highlight_replaces_the_previous_one()
    {
        foreach (var frame in new Rect[] { new(10, 10, 100, 30), new(200, 10, 100, 60), new(0, 0, 0, 60) })
        {
            AppDelegate.StartChildCoroutine(AppDelegate.tutorialHighlightAtFrame(frame));
            Step(0.1);
        }
        var popup = Assert.Single(Scenes.FindComponents<RKPopupView>());
        Assert.Equal(new(200, -10, 100, 60), popup.popupView.frame());
        Assert.Equal(new(0, -40, 4, 16), popup.Node.Find("bracket31")!.frame());
    }

    [Fact]
    public void A_box_highlight_does_not_block_other_controls()
    {
        var highlighted = AddButton(100);
        var other = AddButton(300);
        var taps = 0;
        highlighted.Tapped += () => taps++;
        other.Tapped += () => taps++;

        foreach (var button in new[] { highlighted, other })
        {
            AppDelegate.StartChildCoroutine(AppDelegate.tutorialHighlightBoxAtFrame(highlighted.Node.frame()));
            Step(0.2);
            Assert.NotNull(Scenes.Find("bracket"));
            Host.Tap(HeadlessHost.CenterOf(button.Node));
            Assert.Null(Scenes.Find("bracket"));
        }
        Assert.Equal(2, taps);
    }

    [Theory]
    [InlineData(30, 11)]
    [InlineData(100, 16)]
    public void Highlight_brackets_fit_the_height_of_the_control(float height, float length)
    {
        AppDelegate.StartChildCoroutine(AppDelegate.tutorialHighlightAtFrame(new(10, 10, 100, height)));
        Step(0.1);
        var upper = Scenes.Find("bracket21")!;
        var lower = Scenes.Find("bracket41")!;
        Assert.Equal(new(96, -4, 4, length), upper.frame());
        Assert.Equal(Scenes.Find("bracket42")!.top(), lower.bottom());
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Testers_can_end_the_tutorial_with_a_gesture(bool isAllowed)
    {
        VNRemoteResources.Instance.TesterMode["tutorial_killswitch_enabled"] = isAllowed;
        AppDelegate.currentGame.money = 5;
        var popup = ShowMessages("a", "b")!;
        Step(0.7);

        Host.Touch(1, TouchPhase.Began, new(10, 710));
        for (var i = 0; i < 5; i++)
        {
            Host.Touch(2, TouchPhase.Began, new(1270, 710));
            Host.Touch(2, TouchPhase.Ended, new(1270, 710));
        }
        Step(0.2);
        Assert.Equal(isAllowed ? (TutorialStep.Infinity, 10000, false) : (TutorialStep.NewCityPlacement, 5, true),
            (AppDelegate.tutorialCurrentStep(), AppDelegate.currentGame.money, popup.Exists()));
    }

    QVMultipleMessagePopup? ShowMessages(params string[] messages) => ShowMessages(FramePosition.BottomRight, default, messages);

    QVMultipleMessagePopup? ShowMessages(TutorialStep step, string message) =>
        AppDelegate.showTutorialStep(step, "Title", [message], null, FramePosition.BottomRight);

    QVMultipleMessagePopup? ShowMessages(FramePosition corner, Rect frame, params string[] messages) =>
        AppDelegate.showTutorialStep(AppDelegate.tutorialCurrentStep(), "Title", messages, frame, () => completedCount++, corner);

    RKButton AddButton(float x) => UIKit.addQVButton(x, 20, 100, 30, area).Get<RKButton>()!;
}
