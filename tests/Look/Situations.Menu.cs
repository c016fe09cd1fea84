using System.Numerics;
using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Look;

public static partial class Situations
{
    /// <summary>Shows the opening after the world has come to life and the title has appeared.</summary>
    public static void Opening(HeadlessHost host)
    {
        host.Open(nameof(Opening));
        host.Step(4.2);
        // Stops the opening, which would otherwise end before the picture is taken. Shows the
        // stars, which would still be fading in.
        Scenes.FindComponent<WaitTimePullLogin>()!.Enabled = false;
        Scenes.Find("Background Image")!.Get<StageSprite>()!.Color = Color.White;
    }

    /// <summary>Shows the beginning of the opening, when the world is still lifeless.</summary>
    public static void OpeningBegin(HeadlessHost host)
    {
        host.Open(nameof(Opening));
        host.Step(0.3);
    }

    public static void Splash(HeadlessHost host)
    {
        host.Open("SplashScreen");
        host.Step(1.1);
    }

    public static void MainMenu(HeadlessHost host)
    {
        QVArchiver.Save(true, QVConstants.QVHasGivenGDPRConsentUDKey);
        host.Open(nameof(MainMenu));
        host.Step(6);
    }

    /// <summary>Shows the main menu after a tap, which makes the buttons appear.</summary>
    public static void MainMenuOpen(HeadlessHost host)
    {
        MainMenu(host);
        host.Tap(new Vector2(1, 1));
        host.Step(1.5);
    }

    /// <summary>Shows the archives with an open article.</summary>
    public static void Archives(HeadlessHost host)
    {
        MainMenuOpen(host);
        host.Tap(HeadlessHost.CenterOf(Scenes.FindComponent<MainMenu>()!.archiveButton!));
        host.Step(1);
        TapRow(host, 1);
    }
}
