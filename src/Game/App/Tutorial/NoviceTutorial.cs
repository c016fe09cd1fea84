namespace Verdanova.Game;

public static class NoviceTutorial
{
    public static bool IsComplete(string title) => AppDelegate.currentGame.HasLesson(title);
}
