namespace Verdanova.Game;

public static class NoviceTutorial
{
    /// <summary>Whether the world in play has a mission of the course whose title contains this.</summary>
    public static bool IsComplete(string title) => AppDelegate.currentGame.currentMissions.Exists(m => m.title.Contains(title));
}
