using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Look;

public static partial class Situations
{
    /// <summary>The wheel around the corner, a moment after a tap on the speed button.</summary>
    public static void HubSpeed(HeadlessHost host)
    {
        OpenHub(host);
        host.Tap("Canvas/SafeArea/SpeedButton");
        host.Step(0.5);
    }

    /// <summary>What nine hours make of a settled world.</summary>
    public static void FastForward(HeadlessHost host)
    {
        var hub = OpenHub(host);
        hub.ShowFastForwardPopup();
        Scenes.First<Slider>()!.Value = 9;
        host.Step(0.6);
    }

    static GameViewController OpenHub(HeadlessHost host)
    {
        VNRemoteResources.Instance.DefineResources();
        AppDelegate.currentGame = new("Mars") { tutorialStep = TutorialStep.Infinity, firstTimeInGame = false };
        QVArchiver.Save(true, QVConstants.QVHasGivenGDPRConsentUDKey);
        host.Open(nameof(GameViewController));
        host.Step(2);
        return Scenes.First<GameViewController>()!;
    }
}
