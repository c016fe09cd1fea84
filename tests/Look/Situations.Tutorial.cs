using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Look;

public static partial class Situations
{
    /// <summary>Shows the guide in the middle of a message.</summary>
    public static void TutorialMessage(HeadlessHost host)
    {
        ShowStep(host, default);
        host.Step(1.5);
    }

    /// <summary>Shows the tutorial after the guide's last message. Only one button can be used.</summary>
    public static void TutorialHighlight(HeadlessHost host)
    {
        ShowStep(host, new(130, 20, 100, 30));
        SkipGuideTexts(host);
    }

    /// <summary>Shows the end of the tutorial, after the first day.</summary>
    public static void TutorialGoodbye(HeadlessHost host) => OpenHub(host, CreateFirstWorld(), TutorialStep.GoodLuck);

    /// <summary>Taps until the guide has said everything.</summary>
    static void SkipGuideTexts(HeadlessHost host)
    {
        while (!Scenes.FindComponents<QVMultipleMessagePopup>()[0].HasSaidAll)
            host.Tap("SafeArea");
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
