using System.Numerics;
using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Look;

public static partial class Situations
{
    /// <summary>The world lives, and the game's name is on its way.</summary>
    public static void Opening(HeadlessHost host)
    {
        host.Open(nameof(Opening));
        host.Step(4.2);
        // Or it would be over before it is painted, with the stars still on their way.
        Scenes.FindComponent<WaitTimePullLogin>()!.Enabled = false;
        Scenes.Find("Background Image")!.Get<StageSprite>()!.Color = Color.White;
    }

    /// <summary>While there is no life yet.</summary>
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

    /// <summary>After a tap.</summary>
    public static void MainMenuOpen(HeadlessHost host)
    {
        MainMenu(host);
        host.Tap(new Vector2(1, 1));
        host.Step(1.5);
    }

    /// <summary>With an article open.</summary>
    public static void Archives(HeadlessHost host)
    {
        MainMenuOpen(host);
        host.Tap(HeadlessHost.CenterOf(Scenes.FindComponent<MainMenu>()!.archiveButton!));
        host.Step(1);
        TapRow(host, 1);
    }
}
