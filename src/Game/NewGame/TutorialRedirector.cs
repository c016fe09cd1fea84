namespace Verdanova.Game;

/// <summary>Opens the screen that a step of the tutorial is about. Yet there is only the hub.</summary>
public static class TutorialRedirector
{
    public static void LoadIntoCurrentTutorialStep(TutorialStep step) => Scenes.Load(nameof(GameViewController));
}
