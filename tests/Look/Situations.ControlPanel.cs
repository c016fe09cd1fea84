using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Look;

public static partial class Situations
{
    public static void ControlPanel(HeadlessHost host)
    {
        AddSafeArea();
        AppDelegate.SaveDefaultValues();
        AppDelegate.currentGame = new("Mars") { tutorialStep = TutorialStep.GoodLuck + 1, hasStarted = true };
        PluginZephra.onFunctionCallBack("TapTapID:kkmV6upRjyBZ9ffjuWXfloqHc0H57M4y");
        AppDelegate.headerTapped();
        host.Step(0.6);
    }

    /// <summary>Shows the settings, including the switch that only the owners of a signal tower have.</summary>
    public static void Settings(HeadlessHost host)
    {
        Device.Settings.Set("SignalTower", "true");
        Device.Settings.Set("Close ads", "true");
        ControlPanel(host);
        host.Tap("Toggle Button");
        host.Step(0.2);
    }

    /// <summary>Shows the settings at the largest interface size.</summary>
    public static void SettingsLarge(HeadlessHost host)
    {
        HubLarge(host);
        AppDelegate.headerTapped();
        host.Step(0.6);
        host.Tap(HeadlessHost.CenterOf(AppDelegate.segmentedControl[1].Node));
        host.Step(0.2);
    }

    public static void SettingsResolution(HeadlessHost host) => OpenFromControlPanel(host, AppDelegate.SelectResolutionTapped);

    public static void SettingsCache(HeadlessHost host) => OpenFromControlPanel(host, AppDelegate.clearCacheTapped);

    public static void Pause(HeadlessHost host) =>
        OpenFromControlPanel(host, () => AppDelegate.togglePausedMode(AppDelegate.currentMenuObjects[^1].Get<RKButton>()!));

    /// <summary>Shows the list of saved games with three worlds. One is being played, and one is paused.</summary>
    public static void SwitchGame(HeadlessHost host)
    {
        foreach (var name in new[] { "Europa", "Venus" })
            new QVGame(name) { hasStarted = true, paused = name == "Venus" }.SaveChange();
        OpenFromControlPanel(host, AppDelegate.SwitchGameTapped);
    }

    public static void SwitchGameLarge(HeadlessHost host)
    {
        HubLarge(host);
        foreach (var name in new[] { "Europa", "Venus", "Mercury" })
            new QVGame(name) { hasStarted = true }.SaveChange();
        AppDelegate.SwitchGameTapped();
        host.Step(0.6);
    }

    public static void SwitchGameNone(HeadlessHost host) => OpenFromControlPanel(host, AppDelegate.SwitchGameTapped);

    public static void Diagnostics(HeadlessHost host) => OpenFromControlPanel(host, AppDelegate.showDiagnosticPopup);

    public static void SupportMessage(HeadlessHost host) => OpenFromControlPanel(host, AppDelegate.ShowMessages);

    public static void NoInternet(HeadlessHost host) => OpenFromControlPanel(host, () => AppDelegate.NoInternetPopup());

    public static void Connect(HeadlessHost host)
    {
        SetUpWebPages();
        OpenFromControlPanel(host, AppDelegate.ConnectTapped);
    }

    /// <summary>Shows the links to the game's web pages in the main menu.</summary>
    public static void MainMenuConnect(HeadlessHost host)
    {
        SetUpWebPages();
        MainMenuOpen(host);
        host.Tap(HeadlessHost.CenterOf(Scenes.FindComponent<MainMenu>()!.connectButton!));
        host.Step(1);
    }

    static void SetUpWebPages()
    {
        foreach (var page in new[] { "Publisher page", "Game page", "Community page", "Encyclopedia page", "Wiki page" })
            Device.Settings.Set(page, "https://example.org/" + page.Split(' ')[0].ToLowerInvariant());
    }

    /// <summary>Opens the control panel and then what one of its buttons opens.</summary>
    static void OpenFromControlPanel(HeadlessHost host, Action open)
    {
        ControlPanel(host);
        AppDelegate.currentGame.SaveChange();
        open();
        host.Step(0.3);
    }
}
