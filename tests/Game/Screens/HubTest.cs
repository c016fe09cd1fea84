using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

/// <summary>The base class for tests on the hub. The player has given consent and finished the tutorial.</summary>
public abstract class HubTest : GameTest
{
    protected HubTest()
    {
        AppDelegate.SaveDefaultValues();
        QVArchiver.Save(true, QVConstants.QVHasGivenGDPRConsentUDKey);
    }

    protected GameViewController OpenHub(QVGame world, TutorialStep step = TutorialStep.Infinity)
    {
        world.tutorialStep = step;
        world.firstTimeInGame = false;
        Scenes.Load(nameof(GameViewController));
        Step(3);
        return Scenes.FindComponent<GameViewController>()!;
    }
}
