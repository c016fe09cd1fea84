using System.Numerics;
using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

public class PopupTests : GameTest
{
    static readonly Vector2 besidePopup = new(5, 5);

    int taps;

    public PopupTests() => new Node("Canvas").Add<Canvas>();

    [Fact]
    public void Taps_right_after_a_popup_opens_are_ignored()
    {
        var popup = AddPopup<RKPopupView>();
        popup.setDismissable(true, () => taps++);
        popup.show();
        Host.Step(0.3);
        Host.Tap(besidePopup);
        Assert.Equal((0, true), (taps, popup.Exists()));

        Host.Step(0.3);
        Host.Tap(besidePopup);
        Host.Tap(besidePopup);
        Host.Step(0.2);
        Assert.Equal((1, false), (taps, popup.Exists()));
    }

    [Fact]
    public void Some_popups_can_be_dismissed_at_once()
    {
        var isShown = AddPopup<RKPopupView>();
        isShown.showWithInstantDismissal();
        Step();
        Host.Tap(besidePopup);

        var isOlderThanTheClock = AddPopup<RKPopupView>();
        isOlderThanTheClock.show();
        Clock.SetDate(Clock.UtcNow.AddHours(-1));
        isOlderThanTheClock.dismissPopup();

        AddPopup<RKPopupView>().dismissPopup(); // never shown
        Host.Step(0.2);
        Assert.Empty(Scenes.FindComponents<RKPopupView>());
    }

    [Fact]
    public void Popups_are_centered()
    {
        var popup = AddPopup<RKPopupView>();
        Assert.Equal(new(172.5f, -127.5f, 375, 150), popup.popupView.frame());
        Assert.Equal(new(171.5f, -126.5f, 377, 152), popup.glowView!.frame());
        popup = new Node("").Add<RKPopupView>();
        popup.initWithFrame(new(10, 100, 300, 100), true, "nowhere");
        Assert.Equal(101, popup.popupView.height());
    }

    [Fact]
    public void Tapping_a_message_closes_it()
    {
        var popup = AddPopup<QVPopup>();
        Assert.Equal(new(10, -40, 100, 100), popup.imageView.Node.frame());
        Assert.Equal(new(120, -40, 245, 100), popup.summaryLabel.Node.frame());

        popup.setImage(null);
        Assert.Equal(new(10, -40, 355, 100), popup.summaryLabel.Node.frame());

        popup.setTapToDismiss(true, () => taps++);
        popup.setTapToDismiss(true, () => taps++);
        popup.show();
        Host.Step(0.6);
        Host.Tap("summaryLabel");
        Assert.Equal(1, taps);
    }

    [Fact]
    public void The_border_of_a_popup_does_not_block_taps()
    {
        var popup = AddPopup<QVPopup>();
        popup.show();
        Host.Step(0.6);
        Host.Tap(popup.glowView!.Box.ToScreen(new(200, 0.5f)));
        Host.Step(0.2);
        Assert.False(popup.Exists());
    }

    [Fact]
    public void Buttons_have_equal_widths()
    {
        var popup = AddPopup<QVPermissionPopup>(450, 220);
        Assert.Equal(new(150, -40, 290, 130), popup.summaryLabel.Node.frame());
        AssertRow((popup.noButton, 10, 210), (popup.yesButton, 230, 210));

        popup.setCancelTitle("x");
        popup.addCancelButton();
        AssertRow((popup.noButton, 10, 136.67f), (popup.cancelButton!, 156.67f, 136.67f), (popup.yesButton, 303.33f, 136.67f));

        popup.hideNoButton();
        AssertRow((popup.cancelButton!, 10, 210), (popup.yesButton, 230, 210));
        popup.removeCancelButton();
        AssertRow((popup.yesButton, 10, 430));

        popup.showNoButton();
        AssertRow((popup.noButton, 10, 210), (popup.yesButton, 230, 210));

        static void AssertRow(params (RKButton Button, float Left, float Width)[] row)
        {
            foreach (var (button, left, width) in row)
            {
                Assert.Equal(left, button.Node.left(), 0.01f);
                Assert.Equal(width, button.Node.width(), 0.01f);
                Assert.Equal((-180, 30), (button.Node.top(), button.Node.height()));
            }
        }
    }

    [Theory]
    [InlineData("yesButton")]
    [InlineData("noButton")]
    [InlineData("cancelButton")]
    public void An_answer_is_given_once_even_if_its_action_fails(string button)
    {
        var popup = AddPopup<QVPermissionPopup>();
        popup.setYesBlock(Fail);
        popup.setNoBlock(Fail);
        popup.addCancelButton(Fail);
        popup.show();
        Host.Step(0.2);
        Host.Tap(button);
        Assert.Equal(0, taps);

        Host.Step(0.5);
        Host.Tap(button);
        popup.performYesBlock();
        Host.Step(0.2);
        Assert.Equal((1, false), (taps, popup.Exists()));

        void Fail()
        {
            taps++;
            throw new InvalidOperationException("expected");
        }
    }

    [Fact]
    public void Questions_during_the_tutorial_have_one_answer()
    {
        World().tutorialStep = TutorialStep.OpeningCinematic;
        var popup = AddPopup<QVPermissionPopup>();
        popup.show();
        Host.Step(0.6);
        Host.Tap(besidePopup);
        Host.Step(0.2);
        Assert.Equal((true, 580), (popup.Exists(), popup.yesButton.Node.width()));
    }

    [Theory]
    [InlineData("English", false, 0)]
    [InlineData("English", true, 14)]
    [InlineData("Russian", false, 18)]
    public void Texts_that_do_not_shrink_can_be_scrolled(string language, bool scrolls, float size)
    {
        QVLocalization.currentLanguage = language;
        var popup = new Node("").Add<QVPermissionPopup>();
        if (scrolls)
            popup.OverrideScrollView();
        popup.init();
        popup.setImage(null);
        Assert.Equal(size > 0, popup.scrollView != null);
        Assert.Equal(new(10, -40, 580, 135), popup.Body.frame());

        if (size > 0)
            Assert.Equal((false, size), (popup.summaryLabel.BestFit, popup.summaryLabel.Size));
        popup.AddSecondColumn("more");
        Assert.Equal(new(10, -40, 290, 135), popup.Body.frame());
        Assert.Equal(new(300, -40, 290, 135), popup.popupView.Children[^1].frame());
    }

    [Fact]
    public void The_consent_popup_stays_in_front()
    {
        var first = AddPopup<RKPopupView>();
        var consent = AddPopup<RKPopupView>();
        var last = AddPopup<RKPopupView>();
        first.shouldStayInFront = true;
        AppDelegate.gdprPopup = consent.Node;
        Step();
        Step();
        Assert.Equal([first.Node, last.Node, consent.Node], first.Node.Parent!.Children);

        consent.Node.Destroy();
        Step();
        Step();
        Assert.Equal([last.Node, first.Node], first.Node.Parent!.Children);
    }

    /// <summary>The screen stays equally dark while the second popup opens, and after either of them has closed.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void Several_popups_darken_the_screen_as_much_as_one(int firstToClose)
    {
        Screen.Resize(320, 180);
        var world = Node.View("World");
        world.Add<Canvas>();
        world.MoveToBack();
        world.Add<Image>();
        RKPopupView[] popups = [AddPopup<RKPopupView>(), AddPopup<RKPopupView>()];

        popups[0].show();
        Step(0.6);
        var brightnessWithOne = GetBrightness();
        popups[1].show();
        AssertBrightness(brightnessWithOne);

        popups[firstToClose].dismissPopupAnimated(true);
        AssertBrightness(brightnessWithOne);

        popups[1 - firstToClose].dismissPopupAnimated(true);
        Step(0.3);
        Assert.Equal(255, GetBrightness());

        void AssertBrightness(int expected)
        {
            for (var i = 0; i < 20; i++)
            {
                Step();
                Assert.InRange(GetBrightness(), expected - 3, expected + 3);
            }
        }

        int GetBrightness()
        {
            using var picture = Host.TakeScreenshot();
            return picture.GetPixel(5, 5).Green;
        }
    }

    [Fact]
    public void Notices_are_answered_by_their_popups()
    {
        var notice = new Notice("title", "text") { Yes = new("Ok", () => taps++) };
        notice.Show();
        Host.Step(0.6);
        Host.Tap("yesButton");
        Host.Step(0.2);
        Assert.Equal((1, false, 0), (taps, notice.IsOpen, Scenes.FindComponents<RKPopupView>().Count));

        notice.Show(); // can be closed by the player or by the game
        Host.Step(0.6);
        Host.Tap(besidePopup);
        Host.Step(0.2);
        Assert.False(notice.IsOpen);

        notice.Show();
        notice.Close();
        notice.Show();
        Host.Step(0.2);
        Assert.True(notice.IsOpen);
        Assert.Single(Scenes.FindComponents<RKPopupView>());
    }

    /// <summary>Every popup has a "Dismiss All" button, except for the last.</summary>
    [Fact]
    public void Only_one_news_popup_is_visible_at_a_time()
    {
        NoticePopup.Begin();
        var world = World();
        world.tutorialStep = TutorialStep.Infinity;
        for (var mine = 0; mine < 3; mine++)
            world.AddNotificationPopup("Mine Depleted", "", "", NoticeKind.Unexpected);
        while (Scenes.FindComponents<QVPermissionPopup>().Exists(static popup => !popup.IsClosing))
        {
            for (var frame = 0; frame < 20; frame++)
            {
                Step();
                Assert.InRange(Scenes.FindComponents<QVPermissionPopup>()
                    .Count(static popup => !popup.IsClosing && GetOpacity(popup) > 0), frame > 1 ? 1 : 0, 1);
            }
            var front = Scenes.FindComponents<QVPermissionPopup>()[^1];
            Assert.Equal((1, Notice.Open.Count > 1 ? 1 : 0), (GetOpacity(front), GetOpacity(front.noButton)));
            Step(1);
            Host.Tap(HeadlessHost.CenterOf(front.yesButton.Node));
        }

        static float GetOpacity(Component view) => view.Node.Get<CanvasGroup>()?.Alpha ?? 1;
    }

    [Fact]
    public void News_that_arrives_does_not_place_a_button_under_a_finger()
    {
        NoticePopup.Begin();
        var world = World();
        world.tutorialStep = TutorialStep.Infinity;
        world.AddNotificationPopup("First", "", "", NoticeKind.Unexpected);
        Step(2);

        var ok = Scenes.FindComponent<QVPermissionPopup>()!.yesButton.Node.Box;
        var position = ok.ToScreen(ok.Size * new Vector2(0.2f, 0.5f));
        world.AddNotificationPopup("Second", "", "", NoticeKind.Unexpected);
        Step();
        Host.Tap(position);
        Step(0.2);
        Assert.Equal("Second", Assert.Single(Notice.Open).Title);
    }

    [Fact]
    public void A_celebration_waits_until_fatal_news_is_closed()
    {
        NoticePopup.Begin();
        new Notice("Construction Complete", "") { Kind = NoticeKind.AsPlanned, HasFlare = true }.Show();
        new Notice("City Threatened", "") { Kind = NoticeKind.Threatening }.Show().Close(); // the city has drowned since then
        var dead = new Notice("City Drowned", "") { Kind = NoticeKind.Fatal }.Show();
        Host.Step(0.1);
        Assert.Null(Scenes.FindComponent<QVFlare>());
        dead.Close();
        Assert.NotNull(Scenes.FindComponent<QVFlare>());
    }

    [Fact]
    public void Closing_news_quickly_does_not_answer_the_question_behind_it()
    {
        NoticePopup.Begin();
        Notice.ShowMessage("News", "", "");
        new Notice("Send the assassin?", "")
        {
            Kind = NoticeKind.Unexpected,
            HasNoDefaultAnswer = true,
            Yes = new("Yes", () => taps++),
            No = new("No"),
        }.Show();

        Host.Step(2);
        var button = Scenes.FindComponent<QVPermissionPopup>()!.yesButton.Node;
        Host.Tap(HeadlessHost.CenterOf(button)); // hits the news in front of the question
        for (var hastyTap = 0; hastyTap < 5; hastyTap++)
        {
            Host.Step(1.1);
            Host.Tap(HeadlessHost.CenterOf(button));
        }
        Assert.Equal((0, 1), (taps, Notice.Open.Count));

        Host.Step(2.1);
        Host.Tap(HeadlessHost.CenterOf(button));
        Assert.Equal(1, taps);
    }

    [Fact]
    public void Arrow_keys_select_the_answers_of_a_question()
    {
        var popup = ShowQuestion();
        Host.PressKey(Key.Left);
        Assert.Same(popup.noButton, Keyboard.Focus);
        Host.PressKey(Key.Left);
        Assert.Same(popup.noButton, Keyboard.Focus);
        Host.PressKey(Key.Right);
        Assert.Same(popup.yesButton, Keyboard.Focus);
        Host.PressKey(Key.Enter);
        Assert.Equal(1, taps);
    }

    [Fact]
    public void The_tab_key_starts_with_the_same_answer_in_each_question()
    {
        for (var i = 0; i < 2; i++)
        {
            var popup = ShowQuestion();
            Host.PressKey(Key.Tab);
            Assert.Same(popup.yesButton, Keyboard.Focus);
            Host.PressKey(Key.Tab);
            Assert.Same(popup.noButton, Keyboard.Focus);
            Host.PressKey(Key.Enter);
            Host.Step(0.7);
        }
    }

    /// <summary>Keys and second taps that were meant for the popup in front don't close the news behind it.</summary>
    [Theory]
    [InlineData(Key.None)]
    [InlineData(Key.Escape)]
    [InlineData(Key.Enter)]
    public void Quick_input_does_not_close_the_next_news(Key key)
    {
        NoticePopup.Begin();
        Notice[] news = [.. Enumerable.Range(0, 2).Select(static _ => new Notice("News", "")
        {
            Kind = NoticeKind.Unexpected,
            Yes = new("Ok", static () => { }),
        }.Show())];
        var outdated = new Notice("Last", "") { Kind = NoticeKind.Unexpected }.Show();
        for (var read = 0; read < news.Length; read++)
        {
            Close(after: 0.7);
            outdated.Close(); // closing a notice behind the news doesn't restart its delay
            Assert.Equal(news.Length - read, Notice.Open.Count);
            Close(after: 0.3);
            Assert.Equal([.. news.Skip(read + 1)], Notice.Open);
        }

        void Close(double after)
        {
            Host.Step(after);
            // The button looks disabled as long as taps are ignored.
            Assert.Equal(after < 0.5, Scenes.FindComponents<QVPermissionPopup>()[^1].yesButton.CanInteract);
            Host.Tap(besidePopup);
            if (key == Key.None)
                Host.Tap(HeadlessHost.CenterOf(Scenes.FindComponent<QVPermissionPopup>()!.yesButton.Node));
            else
                Host.PressKey(key);
            Host.Step(0.15);
        }
    }

    [Fact]
    public void Notices_wait_for_a_screen_and_close_with_it()
    {
        Scenes.Add("Next", static () => new GameScreen<HoverButton>());
        Scenes.Find("Canvas")!.DestroyNow();
        var notice = new Notice("title", "text") { IsMessage = true, Yes = new("Ok", () => taps++) };
        notice.Show();
        Assert.Empty(Scenes.FindComponents<QVPopup>());

        Host.Open("Next");
        Assert.Single(Scenes.FindComponents<QVPopup>());

        Host.Open("Next");
        Assert.Empty(Scenes.FindComponents<QVPopup>());
        Assert.Equal((0, false), (taps, notice.IsOpen));
    }

    [Fact]
    public void A_popup_is_never_larger_than_the_screen()
    {
        var popup = AddPopup<QVPopup>(5000, 5000);
        var panel = popup.popupView;
        var canvas = Scenes.Find("Canvas")!;
        Assert.True(panel.left() > 0 && panel.top() < 0 && panel.right() < canvas.width() && panel.bottom() > -canvas.height());
    }

    [Fact]
    public void A_popup_can_survive_a_scene_change()
    {
        var popup = AddPopup<QVPopup>();
        popup.show();
        popup.dontDestroy();
        Step(1);
        var position = HeadlessHost.CenterOf(popup.popupView);
        Host.Open(nameof(MainMenu));
        Step(1);
        Assert.Equal(position, HeadlessHost.CenterOf(popup.popupView));

        Host.Tap(besidePopup); // must not hit a button of the menu behind the popup
        Step(1);
        Assert.Equal((false, nameof(MainMenu)), (popup.Exists(), Scenes.Active));
    }

    QVPermissionPopup ShowQuestion()
    {
        var popup = AddPopup<QVPermissionPopup>();
        popup.setYesBlock(() => taps++);
        popup.showNoButton();
        popup.show();
        Host.Step(0.7);
        return popup;
    }

    static T AddPopup<T>(float width = 0, float height = 0) where T : RKPopupView, new()
    {
        var popup = new Node(typeof(T).Name).Add<T>();
        if (width > 0)
            popup.initWithSize(new(width, height));
        else
            popup.init();
        return popup;
    }
}
