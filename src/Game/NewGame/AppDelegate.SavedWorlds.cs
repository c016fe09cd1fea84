namespace Verdanova.Game;

// Finds and opens saved games, and looks up victories.
public sealed partial class AppDelegate
{
    /// <summary>Returns all saved games that aren't hidden, most recently saved first.</summary>
    public static List<QVSavedGame> savedGamesList()
    {
        var newestFirst = QVArchiver.AllGames().AsEnumerable().Reverse();
        return [.. newestFirst.Where(IsListed).OrderByDescending(world => world.savedDate)];
    }

    /// <summary>
    /// Returns the IDs of all saved games on a planet. The IDs start with the planet's name, so no game has to be loaded.
    /// </summary>
    public static List<string> GameIDsOnPlanet(string planetName) =>
        QVArchiver.LoadAll().gameIDEntries.FindAll(id => id.StartsWith(planetName + "-", StringComparison.Ordinal));

    public static List<QVSavedGame> savedGamesOnPlanet(string planetName)
    {
        var newestFirst = GameIDsOnPlanet(planetName).AsEnumerable().Reverse();
        return
        [
            .. newestFirst.Select(QVArchiver.LoadGame).OfType<QVSavedGame>()
                .Where(world => world.planetName == planetName && IsListed(world))
                .OrderByDescending(world => world.savedDate),
        ];
    }

    public static QVSavedGame? mostRecentSavedGameFromPlanet(string planetName) =>
        savedGamesOnPlanet(planetName).FirstOrDefault();

    /// <summary>
    /// Opens a saved game that the player chose from a list. Looks it up by ID, because the cloud may have replaced or removed it
    /// since the list was made. If the game no longer exists, reloads the screen to update the list.
    /// </summary>
    public static void Open(string gameID) => ConfirmLeave("Load Game", () =>
    {
        if (QVArchiver.LoadAll().gameIDEntries.Contains(gameID) && QVArchiver.LoadGame(gameID) is { planetName: not "" } saved)
            Open(saved.game);
        else
            Scenes.Load(Scenes.Active);
    });

    public static bool hasAchievedVictoryOnWorld(string planetName) =>
        QVArchiver.VictoryHistory().HasAchievedVictoryOnWorld(planetName);

    /// <summary>
    /// Deletes the worlds of limited-time events that are over. Called only when another event starts. Until then, these worlds
    /// are just hidden, because an event may only seem to be over while the clock is wrong.
    /// </summary>
    public static void PurgeExpiredLTEGames()
    {
        foreach (var world in QVArchiver.AllGames().Where(static world => world.gameID != currentGame.gameID))
        {
            if (world.game is not { isLTE: true, limitedTimeEvent: { } challenge } || !challenge.IsReadyToDelete()) continue;

            Ashgrove.Log($"LTE: Deleting game: {challenge.leanplumEventId}");
            challenge.End();
            QVArchiver.DeleteGame(world.gameID);
        }
    }

    static bool IsListed(QVSavedGame world) => world.gameID == currentGame.gameID || !world.game.IsHidden;
}
