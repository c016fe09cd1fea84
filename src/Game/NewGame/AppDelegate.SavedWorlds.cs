namespace Verdanova.Game;

// What the player has played, and won.
public sealed partial class AppDelegate
{
    /// <summary>The one saved last comes first.</summary>
    public static List<QVSavedGame> savedGamesList() =>
        [.. QVArchiver.AllGames().AsEnumerable().Reverse().Where(IsListed).OrderByDescending(world => world.savedDate)];

    /// <summary>An id begins with the name of the game's world: none has to be read for this.</summary>
    public static List<string> GameIDsOnPlanet(string planetName) =>
        QVArchiver.LoadAll().gameIDEntries.FindAll(id => id.StartsWith(planetName + "-", StringComparison.Ordinal));

    public static List<QVSavedGame> savedGamesOnPlanet(string planetName) =>
    [
        .. GameIDsOnPlanet(planetName).AsEnumerable().Reverse().Select(QVArchiver.LoadGame).OfType<QVSavedGame>()
            .Where(world => world.planetName == planetName && IsListed(world)).OrderByDescending(world => world.savedDate),
    ];

    public static QVSavedGame? mostRecentSavedGameFromPlanet(string planetName) => savedGamesOnPlanet(planetName).FirstOrDefault();

    /// <summary>
    /// Goes on with a game from a list. The cloud copy may have replaced it since the list was made, or removed it: then the
    /// screen is put up anew, without it.
    /// </summary>
    public static void Open(string gameID) => ConfirmLeave("Load Game", () =>
    {
        if (QVArchiver.LoadAll().gameIDEntries.Contains(gameID) && QVArchiver.LoadGame(gameID) is { planetName: not "" } saved) Open(saved.game);
        else Scenes.Load(Scenes.Active);
    });

    public static bool hasAchievedVictoryOnWorld(string planetName) => QVArchiver.VictoryHistory().HasAchievedVictoryOnWorld(planetName);

    /// <summary>
    /// Worlds of events that are over go when another one begins. Until then they are hidden: a clock that was ahead may be set
    /// right.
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
