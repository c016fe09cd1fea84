using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

/// <summary>Tests what Enter, Space, and Escape do while a popup is open.</summary>
public class KeyTests : GameTest
{
    readonly List<string> actions = [];

    public KeyTests() => new Node("Canvas").Add<Canvas>();

    Action Record(string action) => () => actions.Add(action);

    void PressKey(Key key)
    {
        Host.PressKey(key);
        Step(0.3);
    }

    /// <param name="enter">The action that Enter and Space run; "" if they only close the popup, "open" if it stays open.</param>
    /// <param name="escape">The same for Escape.</param>
    [Theory]
    [InlineData("message", "ok", "")]
    [InlineData("message that has to be read", "ok", "ok")]
    [InlineData("question", "yes", "")]
    [InlineData("question that has to be answered", "yes", "open")]
    [InlineData("question with a way out", "yes", "")]
    [InlineData("answer that can't be given", "open", "")]
    [InlineData("one answer that changes something", "yes", "open")]
    [InlineData("one answer", "", "")]
    [InlineData("question of the tutorial", "yes", "open")]
    [InlineData("work", "open", "open")]
    [InlineData("consent", "yes", "open")]
    [InlineData("question of the second kit", "yes", "")]
    [InlineData("message of the second kit", "", "")]
    public void Enter_confirms_a_popup_and_Escape_closes_it_without_changes(string popup, string enter, string escape)
    {
        Answer yes = new("Yes", Record("yes")), no = new("No", Record("no")), cancel = new("Cancel");
        foreach (var (key, expected) in new[] { (Key.Enter, enter), (Key.Space, enter), (Key.Escape, escape) })
        {
            actions.Clear();
            Show();
            Step(0.6);
            PressKey(key);
            Assert.Equal(expected, string.Join(", ", Scenes.FindComponent<IKeyboardNavigation>() == null ? actions : ["open"]));
            foreach (var node in Scenes.Find("Canvas")!.Children.ToArray())
                node.DestroyNow();
        }

        void Show()
        {
            switch (popup)
            {
                case "message":
                    new Notice("", "") { IsMessage = true, Yes = new("", Record("ok")) }.Show();
                    break;
                case "message that has to be read":
                    new Notice("", "") { IsMessage = true, IsDismissable = false, Yes = new("", Record("ok")) }.Show();
                    break;
                case "question":
                    new Notice("", "") { Yes = yes, No = no }.Show();
                    break;
                case "question that has to be answered":
                    new Notice("", "") { IsDismissable = false, Yes = yes, No = no }.Show();
                    break;
                case "question with a way out":
                    new Notice("", "") { IsDismissable = false, Yes = yes, No = no, Cancel = cancel }.Show();
                    break;
                case "answer that can't be given":
                    new Notice("", "") { Yes = yes with { IsPossible = false }, No = cancel }.Show();
                    break;
                case "one answer that changes something":
                    new Notice("", "") { IsDismissable = false, Yes = yes }.Show();
                    break;
                case "one answer":
                    new Notice("", "") { IsDismissable = false }.Show();
                    break;
                case "question of the tutorial":
                    World().tutorialStep = TutorialStep.OpeningCinematic;
                    new Notice("", "") { Yes = yes, No = cancel }.Show();
                    break;
                case "work":
                    new Notice("", "") { IsBusy = true }.Show();
                    break;
                case "consent":
                    AppDelegate.ShowGDPRPopup(Record("yes"));
                    break;
                default:
                    var palette = Palette.AddPopup(Scenes.Find("Canvas"));
                    if (popup != "question of the second kit") break;
                    palette.AddButton("No", Record("no"));
                    palette.AddButton("Yes", Record("yes"));
                    break;
            }
        }
    }

    [Fact]
    public void Holding_a_key_does_not_answer_the_question_that_it_opened()
    {
        new Notice("",
            "")
        { Yes = new("", () => Palette.AddPopup(Scenes.Find("Canvas")).AddButton("Pay", Record("paid"))) }.Show();
        Step(0.6);
        for (var i = 0; i < 60; i++) // a key that is held down repeats
        {
            Input.PostKey(Key.Enter, down: true);
            Step();
        }
        Input.PostKey(Key.Enter, down: false);
        Step();
        Assert.Empty(actions);

        PressKey(Key.Enter);
        Assert.Equal(["paid"], actions);
    }

    [Fact]
    public void Keys_apply_to_the_frontmost_popup_after_a_delay()
    {
        var first = new Notice("", "") { Yes = new("", Record("first")) }.Show();
        var second = new Notice("", "") { Yes = new("", Record("second")) }.Show();
        PressKey(Key.Enter);
        PressKey(Key.Escape);
        Assert.True(first.IsOpen && second.IsOpen);

        PressKey(Key.Escape);
        PressKey(Key.Enter);
        Assert.Equal(["first"], actions);
        Assert.False(second.IsOpen);
    }

    [Fact]
    public void A_key_does_not_give_consent_while_the_policy_is_open()
    {
        AppDelegate.ShowGDPRPopup(Record("agreed"));
        Step(0.6);
        AppDelegate.TappedPrivacyPolicy(AppDelegate.gdprPopup!);
        PressKey(Key.Enter);
        Assert.Empty(actions);
        PressKey(Key.Escape);
        PressKey(Key.Enter);
        Assert.Equal(["agreed"], actions);
    }

    [Fact]
    public void Space_is_typed_into_a_name_and_Enter_confirms_it()
    {
        var popup = new Node("").Add<QVPermissionPopup>();
        popup.init();
        var field = UIKit.AddField(popup.popupView, new(10, 50, 200, 30), "");
        popup.setYesBlock(() => actions.Add(field.Text));
        popup.show();
        Step(0.6);

        Host.Type("New"); // the field has the focus at once
        Input.PostText(" ");
        PressKey(Key.Space);
        Host.Type("Port");
        Host.Tap(HeadlessHost.CenterOf(popup.titleBar));
        PressKey(Key.Space);
        Assert.Empty(actions);

        var notice = new Notice("", "") { IsMessage = true }.Show(); // covers the field
        Step(0.6);
        PressKey(Key.Enter);
        Assert.False(notice.IsOpen);
        Assert.Empty(actions);

        Host.Type(" A");
        new Notice("", "") { Kind = NoticeKind.Unexpected }.Show();
        Step(0.6);
        Host.Type("nn");
        PressKey(Key.Enter);
        Assert.Equal(["New Port Ann"], actions);
    }
}
