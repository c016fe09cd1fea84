namespace Verdanova.Game;

// What the player has played, and won.
public sealed partial class AppDelegate
{
    /// <summary>The one saved last comes first.</summary>
    public static List<QVSavedGame> savedGamesList() =>
        [.. QVArchiver.AllGames().AsEnumerable().Reverse().OrderByDescending(world => world.savedDate)];

    /// <summary>Those on one world. Their ids begin with its name: no other is read.</summary>
    public static List<QVSavedGame> savedGamesOnPlanet(string planetName) =>
    [
        .. QVArchiver.LoadAll().gameIDEntries.AsEnumerable().Reverse().Where(id => id.StartsWith(planetName + "-")).ToArray()
            .Select(QVArchiver.LoadGame).OfType<QVSavedGame>().Where(world => world.planetName == planetName)
            .OrderByDescending(world => world.savedDate),
    ];

    public static QVSavedGame? mostRecentSavedGameFromPlanet(string planetName) => savedGamesOnPlanet(planetName).FirstOrDefault();

    public static bool hasAchievedVictoryOnWorld(string planetName) => QVArchiver.VictoryHistory().HasAchievedVictoryOnWorld(planetName);

    public static bool hasAchievedVictoryOnWorld(string planetName, QVFaction faction) =>
        QVArchiver.VictoryHistory().HasAchievedVictoryOnWorld(planetName, faction);

    public static int victoryCount() => QVArchiver.VictoryHistory().Count();

    /// <summary>Worlds of events that are over go when the player has collected what he has won there.</summary>
    public static void PurgeExpiredLTEGames()
    {
        if (QVArchiver.LoadList(QVConstants.StartedLimitedTimeEvents) is not { Count: > 0 }) return;
        foreach (var world in savedGamesList())
        {
            if (world.game is not { isLTE: true, limitedTimeEvent: { } challenge } || !challenge.IsReadyToDelete()) continue;
            Ashgrove.Log($"LTE: Deleting game: {challenge.leanplumEventId}");
            QVArchiver.DeleteGame(world.gameID);
        }
    }
}
