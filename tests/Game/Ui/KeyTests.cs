using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

/// <summary>Tests what Enter, Space, and Escape do while a popup is open.</summary>
public class KeyTests : GameTest
{
    readonly List<string> done = [];

    public KeyTests() => new Node("Canvas").Add<Canvas>();

    Action Do(string deed) => () => done.Add(deed);

    void Push(Key key)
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
    public void Enter_gives_the_main_answer_and_Escape_none_that_changes_anything(string popup, string enter, string escape)
    {
        Answer yes = new("Yes", Do("yes")), no = new("No", Do("no")), cancel = new("Cancel");
        foreach (var (key, expected) in new[] { (Key.Enter, enter), (Key.Space, enter), (Key.Escape, escape) })
        {
            done.Clear();
            Show();
            Step(0.6);
            Push(key);
            Assert.Equal(expected, string.Join(", ", Scenes.FindComponent<IKeyboardNavigation>() == null ? done : ["open"]));
            foreach (var node in Scenes.Find("Canvas")!.Children.ToArray())
                node.DestroyNow();
        }

        void Show()
        {
            switch (popup)
            {
                case "message": new Notice("", "") { IsMessage = true, Yes = new("", Do("ok")) }.Show(); break;
                case "message that has to be read": new Notice("", "") { IsMessage = true, IsDismissable = false, Yes = new("", Do("ok")) }.Show(); break;
                case "question": new Notice("", "") { Yes = yes, No = no }.Show(); break;
                case "question that has to be answered": new Notice("", "") { IsDismissable = false, Yes = yes, No = no }.Show(); break;
                case "question with a way out": new Notice("", "") { IsDismissable = false, Yes = yes, No = no, Cancel = cancel }.Show(); break;
                case "answer that can't be given": new Notice("", "") { Yes = yes with { IsPossible = false }, No = cancel }.Show(); break;
                case "one answer that changes something": new Notice("", "") { IsDismissable = false, Yes = yes }.Show(); break;
                case "one answer": new Notice("", "") { IsDismissable = false }.Show(); break;
                case "question of the tutorial":
                    World().tutorialStep = TutorialStep.OpeningCinematic;
                    new Notice("", "") { Yes = yes, No = cancel }.Show();
                    break;
                case "work": new Notice("", "") { IsBusy = true }.Show(); break;
                case "consent": AppDelegate.ShowGDPRPopup(Do("yes")); break;
                default:
                    var palette = Palette.AddPopup(Scenes.Find("Canvas"));
                    if (popup != "question of the second kit") break;
                    palette.AddButton("No", Do("no"));
                    palette.AddButton("Yes", Do("yes"));
                    break;
            }
        }
    }

    [Fact]
    public void The_key_that_opens_a_question_does_not_answer_it()
    {
        new Notice("", "") { Yes = new("", () => Palette.AddPopup(Scenes.Find("Canvas")).AddButton("Pay", Do("paid"))) }.Show();
        Step(0.6);
        for (var i = 0; i < 60; i++) // a key that is held down repeats
        {
            Input.PostKey(Key.Enter, down: true);
            Step();
        }
        Input.PostKey(Key.Enter, down: false);
        Step();
        Assert.Empty(done);
        Push(Key.Enter);
        Assert.Equal(["paid"], done);
    }

    [Fact]
    public void Keys_are_for_what_is_in_front_and_not_too_soon()
    {
        var first = new Notice("", "") { Yes = new("", Do("first")) }.Show();
        var second = new Notice("", "") { Yes = new("", Do("second")) }.Show();
        Push(Key.Enter);
        Push(Key.Escape);
        Assert.True(first.IsOpen && second.IsOpen);
        Push(Key.Escape);
        Push(Key.Enter);
        Assert.Equal(["first"], done);
        Assert.False(second.IsOpen);
    }

    [Fact]
    public void Nobody_agrees_with_a_key_to_what_he_is_still_reading()
    {
        AppDelegate.ShowGDPRPopup(Do("agreed"));
        Step(0.6);
        AppDelegate.TappedPrivacyPolicy(AppDelegate.gdprPopup!);
        Push(Key.Enter);
        Assert.Empty(done);
        Push(Key.Escape);
        Push(Key.Enter);
        Assert.Equal(["agreed"], done);
    }

    [Fact]
    public void Whoever_types_a_name_types_it_with_spaces_and_Enter_gives_it()
    {
        var popup = new Node("").Add<QVPermissionPopup>();
        popup.init();
        var field = UIKit.AddField(popup.popupView, new(10, 50, 200, 30), "");
        popup.setYesBlock(() => done.Add(field.Text));
        popup.show();
        Step(0.6);
        Host.Type("New"); // the field has the focus at once
        Input.PostText(" ");
        Push(Key.Space);
        Host.Type("Port");
        Host.Tap(HeadlessHost.CenterOf(popup.titleBar));
        Push(Key.Space);
        Assert.Empty(done);

        var notice = new Notice("", "") { IsMessage = true }.Show(); // covers the field
        Step(0.6);
        Push(Key.Enter);
        Assert.False(notice.IsOpen);
        Assert.Empty(done);
        Host.Type(" A");
        new Notice("", "") { Kind = NoticeKind.Unexpected }.Show();
        Step(0.6);
        Host.Type("nn");
        Push(Key.Enter);
        Assert.Equal(["New Port Ann"], done);
    }
}
