namespace Verdanova.Game;

// What the player has played, and won.
public sealed partial class AppDelegate
{
    /// <summary>The one saved last comes first.</summary>
    public static List<QVSavedGame> savedGamesList() =>
        [.. QVArchiver.AllGames().AsEnumerable().Reverse().OrderByDescending(world => world.savedDate)];

    /// <summary>An id begins with the name of the game's world: none has to be read for this.</summary>
    public static List<string> GameIDsOnPlanet(string planetName) =>
        QVArchiver.LoadAll().gameIDEntries.FindAll(id => id.StartsWith(planetName + "-", StringComparison.Ordinal));

    public static List<QVSavedGame> savedGamesOnPlanet(string planetName) =>
    [
        .. GameIDsOnPlanet(planetName).AsEnumerable().Reverse().Select(QVArchiver.LoadGame).OfType<QVSavedGame>()
            .Where(world => world.planetName == planetName).OrderByDescending(world => world.savedDate),
    ];

    public static QVSavedGame? mostRecentSavedGameFromPlanet(string planetName) => savedGamesOnPlanet(planetName).FirstOrDefault();

    /// <summary>
    /// Goes on with a game from a list. The cloud copy may have replaced it since the list was made, or removed it: then the
    /// screen is put up anew, without it.
    /// </summary>
    public static void Open(string gameID)
    {
        if (QVArchiver.LoadAll().gameIDEntries.Contains(gameID) && QVArchiver.LoadGame(gameID) is { planetName: not "" } saved) Open(saved.game);
        else Scenes.Load(Scenes.Active);
    }

    public static bool hasAchievedVictoryOnWorld(string planetName) => QVArchiver.VictoryHistory().HasAchievedVictoryOnWorld(planetName);

    /// <summary>Worlds of events that are over go when the player has collected what he has won there.</summary>
    public static void PurgeExpiredLTEGames()
    {
        if (QVArchiver.LoadList(QVConstants.StartedLimitedTimeEvents) is not { Count: > 0 }) return;
        foreach (var world in savedGamesList())
        {
            // The one in play ends on the hub.
            if (world.gameID == currentGame.gameID || world.game is not { isLTE: true, limitedTimeEvent: { } challenge } || !challenge.IsReadyToDelete()) continue;
            Ashgrove.Log($"LTE: Deleting game: {challenge.leanplumEventId}");
            challenge.End();
        }
    }
}
