using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

/// <summary>Tests the control panel and its buttons.</summary>
public sealed class PanelTests : GameTest
{
    readonly QVGame world;

    public PanelTests()
    {
        AppDelegate.SaveDefaultValues();
        QVArchiver.Save(true, QVConstants.QVHasGivenGDPRConsentUDKey);
        world = World();
        world.tutorialStep = TutorialStep.GoodLuck + 1;
        world.hasStarted = true;
        world.SaveChange();
        Scenes.Load(nameof(GameViewController));
        Step(0.1);
    }

    static List<string> Titles => AppDelegate.currentMenuObjects.ConvertAll(control => control.GetInChildren<Label>()!.Text);

    [Fact]
    public void Switching_tabs_replaces_the_controls()
    {
        OpenPanel();
        string[] mainControls = ["Verdanova Store", "Cloud Saving", "Restore Cloud Data", "Main Menu", "Switch Games",
            "Paused: OFF"];
        string[] settingControls = ["Interface Size", "Music: ON", "Beeps: ON", "Clear Cache", "Language"];
        Assert.Equal(mainControls, Titles);

        var buttonCount = Scenes.FindComponents<RKButton>().Count;
        Tap(AppDelegate.segmentedControl[1].Node);
        Assert.Equal(settingControls, Titles);

        Tap(AppDelegate.segmentedControl[1].Node);
        Assert.Equal((settingControls.Length, false, true),
            (Titles.Count, AppDelegate.segmentedControl[0].isToggled, AppDelegate.segmentedControl[1].isToggled));

        Tap(AppDelegate.segmentedControl[0].Node);
        Assert.Equal(mainControls, Titles);
        Assert.Equal(buttonCount, Scenes.FindComponents<RKButton>().Count);
    }

    [Fact]
    public void Tapping_four_hidden_buttons_in_order_opens_the_diagnostics()
    {
        OpenPanel();
        foreach (var index in new[] { 4, 3, 2, 1, 1, 2, 3 })
            Tap($"SecretButton{index}");
        Assert.Empty(Scenes.FindComponents<QVPermissionPopup>());

        Tap("SecretButton4");
        Assert.Equal("Diagnostics", Scenes.FindComponents<QVPermissionPopup>().Single().titleLabel.Text);
        Assert.True(AppDelegate.menuPopup.Exists());

        var id = Archiver.PlayerID()!;
        Tap(Scenes.FindComponents<Label>().Single(label => label.Text == id).Node);
        Assert.Equal((id, 1), (Device.Clipboard, Scenes.FindComponents<QVPermissionPopup>().Count));
    }

    [Fact]
    public void Changed_settings_are_kept()
    {
        Device.Settings.Set("SignalTower", "true");
        Device.Settings.Set("Close ads", "true");
        OpenPanel();
        Tap(AppDelegate.segmentedControl[1].Node);
        foreach (var title in new[] { "Music: ON", "Beeps: ON", "Tower Messages: ON" })
            TapText(title);
        string[] expected = ["Interface Size", "Music: OFF", "Beeps: OFF", "Clear Cache", "Language", "Tower Messages: OFF"];
        Assert.Equal(expected, Titles);
        Assert.Equal("false", Device.Settings.GetString("Close ads"));

        Tap(AppDelegate.segmentedControl[1].Node);
        Assert.Equal(expected, Titles);
    }

    /// <param name="dpi">The pixel density: 96 for a 15-inch screen, 300 for a 5-inch one.</param>
    [Theory]
    [InlineData(720, 96, "yesButton", 620)]
    [InlineData(560, 96, "yesButton", 500)]
    [InlineData(650, 300, "yesButton", 600)]
    [InlineData(1450, 96, "noButton", 1500)]
    [InlineData(500, 96, "yesButton", null)]
    [InlineData(600, 300, "yesButton", null)]
    [InlineData(1500, 96, "noButton", null)]
    [InlineData(560, 96, "yesButton", 500, 1680)]
    [InlineData(500, 96, "yesButton", null, 1680)]
    [InlineData(1450, 96, "noButton", 1500, 1680)]
    [InlineData(1500, 96, "noButton", null, 1680)]
    public void The_interface_size_can_be_changed_within_bounds(int resolution, float dpi, string button, int? expected,
        int width = 1280)
    {
        Screen.Resize(width, 720);
        var usualDpi = Screen.Dpi;
        try
        {
            Screen.Dpi = dpi;
            QVArchiver.Save(resolution, QVConstants.QVScreenResolution);
            AppDelegate.SelectResolutionTapped();
            Step(0.6);
            Assert.Equal(expected != null, Scenes.Find(button)!.Get<RKButton>()!.CanInteract);
            if (expected == null)
            {
                Host.PressKey(Key.Escape);
                Step(0.6);
                Assert.Equal((resolution, 0),
                    (QVArchiver.LoadInt(QVConstants.QVScreenResolution), Scenes.FindComponents<QVPermissionPopup>().Count));
                return;
            }

            Tap(button);
            Assert.Equal(expected, QVArchiver.LoadInt(QVConstants.QVScreenResolution));
            // The popup opens again in the new size.
            Assert.Equal("Interface Size", Scenes.FindComponents<QVPermissionPopup>().Single().titleLabel.Text);
        }
        finally
        {
            Screen.Dpi = usualDpi;
        }
    }

    [Theory]
    [InlineData(Key.Enter)]
    [InlineData(Key.Escape)]
    public void Keys_do_not_change_the_interface_size(Key key)
    {
        QVArchiver.Save(1400, QVConstants.QVScreenResolution);
        AppDelegate.SelectResolutionTapped();
        Step(0.6);
        Host.PressKey(key);
        Step(0.3);
        Assert.Null(Scenes.FindComponent<QVPermissionPopup>());
        Assert.Equal(1400, QVArchiver.LoadInt(QVConstants.QVScreenResolution));
    }

    [Fact]
    public void A_world_is_paused_when_the_player_confirms_it()
    {
        OpenPanel();
        var pause = AppDelegate.currentMenuObjects[^1];
        Tap(pause);
        Assert.False(world.paused);

        Tap("yesButton");
        Assert.Equal((true, "Paused: ON"), (world.paused, pause.GetInChildren<Label>()!.Text));

        Tap(pause);
        // Ending the pause reloads the hub, which closes the panel.
        Assert.Equal((false, false), (world.paused, AppDelegate.menuPopup.Exists()));
    }

    [Fact]
    public void A_pause_button_shows_whether_the_world_is_paused()
    {
        var icon = UIKit.addIconButton(0, 0, 38, 38, Scenes.Find("SafeArea")!);
        icon.Get<Image>()!.Sprite = Assets.Get<Sprite>("Icon_Pause_Off");
        AppDelegate.togglePauseView(icon.Get<RKButton>()!, true);
        Assert.Equal("Icon_Pause_On", icon.Get<Image>()!.Sprite!.Name);

        // Sets the same state twice, which must not change the icon. This happens when the end of an event pauses its world.
        for (var i = 0; i < 2; i++)
        {
            AppDelegate.togglePauseView(icon.Get<RKButton>()!, false);
            Assert.Equal("Icon_Pause_Off", icon.Get<Image>()!.Sprite!.Name);
        }
    }

    [Fact]
    public void The_player_can_switch_to_another_world()
    {
        var other = new QVGame("Venus") { hasStarted = true };
        other.SaveChange();
        world.money = 4321;
        AppDelegate.SwitchGameTapped();
        Step(0.6);
        var row = Scenes.FindComponents<QVBaseCollectionViewCell>().Single();
        Assert.Equal("Venus", row.title.Text);

        Tap(row.Node);
        Assert.Equal((other.gameID, nameof(GameViewController)), (AppDelegate.currentGame.gameID, Scenes.Active));
        Assert.Equal(4321, QVArchiver.LoadGame(world.gameID)!.game.money);
    }

    [Fact]
    public void The_player_can_start_a_new_game()
    {
        world.money = 4321;
        AppDelegate.SwitchGameTapped();
        Step(0.6);
        TapText("New Game");
        Assert.Equal((nameof(BundleListViewController), ""), (Scenes.Active, AppDelegate.currentGame.planetName));
        Assert.Equal(4321, QVArchiver.LoadGame(world.gameID)!.game.money);
    }

    [Fact]
    public void Opening_the_main_menu_saves_the_world()
    {
        OpenPanel();
        world.money = 4321;
        Tap(AppDelegate.currentMenuObjects[^3]);
        Assert.Equal((nameof(MainMenu), ""), (Scenes.Active, AppDelegate.currentGame.planetName));
        Assert.Equal(4321, QVArchiver.LoadGame(world.gameID)!.game.money);
    }

    [Theory]
    [InlineData("noButton", nameof(GameViewController), false)]
    [InlineData("cancelButton", nameof(MainMenu), true)]
    [InlineData("yesButton", nameof(MainMenu), false)]
    public void The_player_can_pause_a_world_that_loses_money_when_leaving_it(string answer, string screen, bool isPaused)
    {
        world.money = 4321;
        world.effects = new();
        world.effects.AddEvent("Costs", Effect.Money, -0.755);
        OpenPanel();
        Tap(AppDelegate.currentMenuObjects[^3]);
        Assert.Contains("lose 755 Credits a minute", Notice.Open.Single().Text);
        Tap(answer);
        Assert.Equal((screen, isPaused), (Scenes.Active, QVArchiver.LoadGame(world.gameID)!.game.isPaused));
    }

    [Fact]
    public void Cloud_saving_without_an_account_shows_an_error()
    {
        OpenPanel();
        Tap(AppDelegate.currentMenuObjects[1]);
        Assert.Contains("Error code: 124", Assert.Single(Notice.Open).Text);
    }

    [Fact]
    public void New_messages_are_announced_once()
    {
        for (var i = 0; i < 2; i++)
            AppDelegate.ShowMessages();
        Step(0.6);
        Assert.Single(Notice.Open);

        Host.Tap(new System.Numerics.Vector2(5, 5)); // beside the popup
        Step(0.3);
        Assert.False(AppDelegate.supportNotificationOpen);

        AppDelegate.ShowMessages();
        Step(0.1);
        Assert.Single(Notice.Open);
    }

    void OpenPanel()
    {
        AppDelegate.headerTapped();
        Step(0.6);
    }

    void Tap(string view) => Tap(Scenes.Find(view)!);

    /// <summary>Taps a view, and waits long enough for a new popup to accept taps.</summary>
    void Tap(Node view)
    {
        Host.Tap(HeadlessHost.CenterOf(view));
        Step(0.6);
    }
}
