namespace Verdanova.Game;

// What the player has played, and won.
public sealed partial class AppDelegate
{
    /// <summary>The one saved last comes first.</summary>
    public static List<QVSavedGame> savedGamesList() =>
        [.. QVArchiver.AllGames().AsEnumerable().Reverse().OrderByDescending(world => world.savedDate)];

    public static QVSavedGame? mostRecentSavedGameFromPlanet(string planetName) =>
        savedGamesList().Find(world => world.planetName == planetName);

    public static bool hasAchievedVictoryOnWorld(string planetName) => QVArchiver.VictoryHistory().HasAchievedVictoryOnWorld(planetName);

    public static bool hasAchievedVictoryOnWorld(string planetName, QVFaction faction) =>
        QVArchiver.VictoryHistory().HasAchievedVictoryOnWorld(planetName, faction);

    public static int victoryCount() => QVArchiver.VictoryHistory().Count();

    /// <summary>Worlds of events that are over go when the player has collected what he has won there.</summary>
    public static void PurgeExpiredLTEGames()
    {
        foreach (var world in savedGamesList())
        {
            if (world.game is not { isLTE: true, limitedTimeEvent: { } challenge } || !challenge.IsReadyToDelete()) continue;
            Ashgrove.Log($"LTE: Deleting game: {challenge.leanplumEventId}");
            QVArchiver.DeleteGame(world.gameID);
        }
    }
}
