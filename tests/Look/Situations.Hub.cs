using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Look;

public static partial class Situations
{
    /// <summary>Mars in its first days.</summary>
    public static void Hub(HeadlessHost host) => OpenHub(host, new("Mars") { tutorialStep = TutorialStep.Infinity });

    /// <summary>A world after months.</summary>
    public static void HubLate(HeadlessHost host) => OpenHub(host, LateWorld.Make());

    static void OpenHub(HeadlessHost host, QVGame world)
    {
        QVArchiver.Save(true, QVConstants.QVHasGivenGDPRConsentUDKey);
        AppDelegate.currentGame = world;
        host.Open(nameof(GameViewController));
        host.Step(3);
    }
}
