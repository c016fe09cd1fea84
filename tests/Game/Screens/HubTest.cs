using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

/// <summary>On the hub, as somebody finds it who has played before.</summary>
public abstract class HubTest : GameTest
{
    protected HubTest()
    {
        AppDelegate.SaveDefaultValues();
        QVArchiver.Save(true, QVConstants.QVHasGivenGDPRConsentUDKey);
    }

    protected GameViewController OpenHub(QVGame world, TutorialStep step = TutorialStep.Infinity)
    {
        (world.tutorialStep, world.firstTimeInGame) = (step, false);
        Scenes.Load(nameof(GameViewController));
        Step(3);
        return Scenes.FindComponent<GameViewController>()!;
    }
}
