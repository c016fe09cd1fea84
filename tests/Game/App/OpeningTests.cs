using System.Numerics;
using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

/// <summary>Tests the opening scenes and the main menu.</summary>
public class OpeningTests : GameTest
{
    static readonly Sprite picture = new(400, 200, static canvas => { });

    [Fact]
    public void The_opening_leads_to_the_splash_screen()
    {
        Host.Open("Opening");
        Step(2);
        var opening = Scenes.FindComponent<WaitTimePullLogin>()!;
        Assert.Equal(0, opening.logoA.Color.A);
        Assert.InRange(opening.Light.Strength, 0.5f, 0.6f);

        Step(3);
        Assert.Equal(("none", 1), (opening.checkLogin, opening.logoA.Color.A));
        Step(0.5);
        Assert.Equal("SplashScreen", Scenes.Active);
    }

    [Theory]
    [InlineData(0, 0, 0.1)]
    [InlineData(1, 1.2, 1.4)]
    [InlineData(2, 10.2, 10.4)]
    public void The_next_scene_starts_after_the_last_splash_picture(int pictures, double secondsBefore, double secondsAfter)
    {
        Scenes.Add("Next", () => new EmptyScene());
        Scenes.Add("Splash", () => new EmptyScene());
        Host.Open("Splash");
        new Node("Canvas").Add<Canvas>();
        var manager = new SplashScreenManager { splashes = [.. Enumerable.Repeat(picture, pictures)], nextSceneName = "Next" };
        new Node("Manager").Add(manager);
        if (secondsBefore > 0)
            Step(secondsBefore);
        Assert.Equal("Splash", Scenes.Active);

        BackgroundTasks.Finish();
        Step(secondsAfter - secondsBefore);
        Assert.Equal("Next", Scenes.Active);
    }

    [Fact]
    public void Splash_pictures_of_a_store_come_first()
    {
        Sprite[] first = [new(1, 1, static canvas => { })], second = [new(1, 1, static canvas => { })];
        var manager = new SplashScreenManager { splashes = [picture], channelSplashs = [new("a", first), new("b", second)] };
        new Node("Manager").Add(manager);
        Assert.Equal([first[0], picture], manager.splashes);
    }

    [Theory]
    [InlineData(1000, 2000, 250, 875, 500, 250)]
    [InlineData(2000, 1000, 500, 250, 1000, 500)]
    public void Splash_pictures_are_centered(float width, float height, float x, float y, float w, float h) =>
        Assert.Equal(new Rect(x, y, w, h), SplashScreenManager.Place(new(400, 200), new(width, height)));

    [Fact]
    public void The_opening_waits_while_the_exit_question_is_open()
    {
        Host.Open("Opening");
        foreach (var (scene, next) in new[] { ("Opening", "SplashScreen"), ("SplashScreen", nameof(AppDelegate)) })
        {
            Host.PressKey(Key.Escape);
            Step(10);
            Assert.NotNull(Scenes.Find("ExitPopup"));
            Assert.Equal(scene, Scenes.Active);
            Host.PressKey(Key.Escape);
            Until(() => Scenes.Active == next);
        }
    }

    [Fact]
    public void The_player_is_told_during_the_opening_if_nothing_can_be_saved()
    {
        Host.Open("Opening");
        Host.PressKey(Key.Escape);
        Step(10);

        Disk.BeforeStep = static (_, _) => throw new IOException("No space left on device");
        Host.Tap("ExitPopup/popupView/yesButton");
        Step(2);
        Disk.BeforeStep = null;
        Assert.Equal("Opening", Scenes.Active);
        Assert.Contains(Scenes.FindComponents<TitledPopup>(),
            static popup => popup.summaryLabel.Text == QVLocalization.stringForKey("Exit without saving?"));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_opening_can_be_skipped_after_it_was_seen_once(bool usesKey)
    {
        foreach (var time in new[] { 1, 2 })
        {
            Host.Open("Opening");
            if (usesKey)
                Host.PressKey(Key.Escape);
            else
                Host.Tap(new Vector2(5, 5));
            BackgroundTasks.Finish();
            Step();
            Assert.Equal(time == 1 ? "Opening" : nameof(AppDelegate), Scenes.Active);
            Scenes.Find("ExitPopup")?.DestroyNow();
        }
    }

    [Fact]
    public void The_main_menu_waits_for_consent()
    {
        Host.Open(nameof(MainMenu));
        Step(1);
        var menu = Scenes.FindComponent<MainMenu>()!;
        Host.PressKey(Key.Escape);
        Step(1);
        Assert.Null(menu.titleLabel);

        Host.Tap(HeadlessHost.CenterOf(AppDelegate.gdprPopup!.Get<QVPermissionPopup>()!.yesButton.Node));
        Step(1);
        Assert.True(menu.titleLabel.Exists());
    }

    [Fact]
    public void An_earlier_notice_stays_in_front_of_the_main_menu()
    {
        QVArchiver.Save(true, QVConstants.QVHasGivenGDPRConsentUDKey);
        _ = AppDelegate.Instance;
        var notice = new Notice("", "").Show();
        Host.Open(nameof(MainMenu));
        Step(1);
        Host.Tap("QVPermissionPopup/popupView/yesButton");
        Step(1);
        Assert.False(notice.IsOpen);
    }

    [Fact]
    public void Escape_returns_from_the_archive_to_the_main_menu()
    {
        var menu = OpenMenu();
        Host.Tap(HeadlessHost.CenterOf(menu.archiveButton!));
        Step(1);
        Assert.False(menu.archiveButton.Exists());

        new Node("Plugin").Add<PluginZephra>(); // asks whether to exit when nothing else handles Escape
        Host.PressKey(Key.Escape);
        Step(1);
        Assert.Null(Scenes.Find("ExitPopup"));
        Assert.Null(Scenes.Find("ArchiveView"));
        Assert.Null(Scenes.FindComponent<TableView>());
        // There is no third button, because no web pages are configured.
        Assert.Equal(2, Scenes.Find("SafeArea")!.Children.Count(child => child.Name == "HexButton"));
    }

    [Fact]
    public void Holding_Escape_opens_the_exit_question_and_the_next_press_closes_it()
    {
        OpenMenu();
        new Node("Plugin").Add<PluginZephra>();
        Input.PostKey(Key.Escape, true);
        Step(1);
        Input.PostKey(Key.Escape, false);
        Step(1);
        Assert.NotNull(Scenes.Find("ExitPopup"));

        Host.PressKey(Key.Escape);
        Step(1);
        Assert.Null(Scenes.Find("ExitPopup"));
    }

    [Fact]
    public void Opening_another_article_replaces_the_first()
    {
        QVLocalization.currentLanguage = "German";
        var menu = OpenMenu();
        Host.Tap(HeadlessHost.CenterOf(menu.archiveButton!));
        Step(1);

        foreach (var row in new[] { 0, 2 })
        {
            Host.Tap(HeadlessHost.CenterOf(Scenes.FindComponent<TableView>()!.GetCellAtRow(row)!.Node));
            Step(0.5);
        }
        Assert.Equal("DIE ETHIK DES TERRAFORMINGS", menu.archiveTitle!.Text);
        Assert.Single(Scenes.Find("ArchiveView")!.Children, child => child.Name == "ScrollTextView");
    }

    MainMenu OpenMenu()
    {
        QVArchiver.Save(true, QVConstants.QVHasGivenGDPRConsentUDKey);
        Host.Open(nameof(MainMenu));
        Step(0.2);
        Host.Tap(new Vector2(1, 1));
        Step(1.5);
        return Scenes.FindComponent<MainMenu>()!;
    }

    sealed class EmptyScene : Scene
    {
        public override void Build() { }
    }
}
