using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Look;

public static partial class Situations
{
    /// <summary>In the middle of what there is to say.</summary>
    public static void TutorialMessage(HeadlessHost host)
    {
        ShowStep(host, default);
        host.Step(1.5);
    }

    /// <summary>All has been said: only one button can be used.</summary>
    public static void TutorialHighlight(HeadlessHost host)
    {
        ShowStep(host, new(130, 20, 100, 30));
        HearOut(host);
    }

    /// <summary>The first day is over.</summary>
    public static void TutorialGoodbye(HeadlessHost host) => OpenHub(host, FirstWorld(), TutorialStep.GoodLuck);

    /// <summary>All that the guide has to say.</summary>
    static void HearOut(HeadlessHost host)
    {
        while (!Scenes.FindComponents<QVMultipleMessagePopup>()[0].HasSaidAll) host.Tap("SafeArea");
        host.Step(0.6);
    }

    static void ShowStep(HeadlessHost host, Rect frame)
    {
        ControlsKit(host);
        host.ReleaseMouse();
        AppDelegate.currentGame = new QVGame("Mars") { tutorialStep = TutorialStep.GoodLuck };
        AppDelegate.showTutorialStep(TutorialStep.GoodLuck, "TUTORIAL",
        [
            "In order to settle down and geochemically transform the whole planet, we need to develop new industries, and this process "
                + "needs to start with the research of science and technology. Please go to the list of studies.",
            "Please click on population to build your first city on this planet.",
        ], frame, null, FramePosition.BottomRight);
    }
}
