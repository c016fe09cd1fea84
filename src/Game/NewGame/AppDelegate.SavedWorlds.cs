namespace Verdanova.Game;

// Finds and opens saved games, and looks up victories.
public sealed partial class AppDelegate
{
    /// <summary>Returns all saved games that aren't hidden, most recently saved first.</summary>
    public static List<QVSavedGame> savedGamesList()
    {
        var newestFirst = QVArchiver.AllGames().AsEnumerable().Reverse();
        return [.. newestFirst.Where(IsListed).OrderByDescending(static saved => saved.savedDate)];
    }

    /// <summary>
    /// Returns the IDs of all saved games on a planet. The IDs start with the planet's name, so no game has to be loaded.
    /// </summary>
    public static List<string> GameIDsOnPlanet(string planetName) =>
        QVArchiver.LoadAll().gameIDEntries.FindAll(id => id.StartsWith(planetName + "-", StringComparison.Ordinal));

    public static List<QVSavedGame> savedGamesOnPlanet(string planetName)
    {
        var newestFirst = GameIDsOnPlanet(planetName).AsEnumerable().Reverse();
        var savedGames = newestFirst.Select(QVArchiver.LoadGame).OfType<QVSavedGame>(); // leaves out unreadable ones
        var listedGames = savedGames.Where(saved => saved.planetName == planetName && IsListed(saved));
        return [.. listedGames.OrderByDescending(static saved => saved.savedDate)];
    }

    public static QVSavedGame? mostRecentSavedGameFromPlanet(string planetName) =>
        savedGamesOnPlanet(planetName).FirstOrDefault();

    /// <summary>
    /// Opens a saved game that the player chose from a list. Looks it up by ID, because the cloud may have replaced or removed it
    /// since the list was made. If the game no longer exists, reloads the screen to update the list.
    /// </summary>
    public static void Open(string gameID)
    {
        // The title screen can also open while a world is in play. Going back to that world isn't leaving it.
        var isInPlay = gameID == currentGame.gameID;
        if (isInPlay)
            OpenSaved();
        else
            ConfirmLeave("Load Game", OpenSaved);

        void OpenSaved()
        {
            if (FindSavedGame(gameID) is { } saved)
                Open(saved.game);
            else
                Scenes.Load(Scenes.Active);
        }
    }

    public static bool hasAchievedVictoryOnWorld(string planetName) =>
        QVArchiver.VictoryHistory().HasAchievedVictoryOnWorld(planetName);

    /// <summary>
    /// Deletes the worlds of limited-time events that are over. Called only when another event starts. Until then, these worlds
    /// are just hidden, because an event may only seem to be over while the clock is wrong.
    /// </summary>
    public static void PurgeExpiredLTEGames()
    {
        foreach (var saved in QVArchiver.AllGames())
        {
            var limitedTimeEvent = saved.game.isLTE ? saved.game.limitedTimeEvent : null;
            var isCurrentGame = saved.gameID == currentGame.gameID;
            if (limitedTimeEvent == null || isCurrentGame || !limitedTimeEvent.IsReadyToDelete()) continue;

            Ashgrove.Log($"LTE: Deleting game: {limitedTimeEvent.leanplumEventId}");
            limitedTimeEvent.End();
            QVArchiver.DeleteGame(saved.gameID);
        }
    }

    static bool IsListed(QVSavedGame saved) => saved.gameID == currentGame.gameID || !saved.game.IsHidden;

    /// <summary>Returns the saved game with an ID, or null if it doesn't exist or can't be read.</summary>
    static QVSavedGame? FindSavedGame(string gameID)
    {
        if (!QVArchiver.LoadAll().gameIDEntries.Contains(gameID)) return null;
        return QVArchiver.LoadGame(gameID) is { planetName: not "" } saved ? saved : null;
    }
}
