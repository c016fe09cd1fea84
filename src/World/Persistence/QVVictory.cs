namespace Verdanova.World;

/// <summary>The state of a world when the player won on it.</summary>
public sealed class QVVictory
{
    public string gameID = "";
    public string planetName = "";
    public string createdVersion = "";
    public string latestVersion = "";
    public string habitabilityDesc = "";
    public bool isLimitedTimeEvent;
    public bool completedAllLimitedTimeEventMilestones;
    public bool isUsingBiospheres;
    public double secondsSinceStart;
    public double money;
    public double population;
    public long increments;
    public int orvexPointsSpent;
    public QVFaction faction;
    public QVGameDifficulty difficulty;

    public QVVictory() { }

    public QVVictory(QVGame game)
    {
        gameID = game.gameID;
        planetName = game.planetName;
        createdVersion = game.createdVersion;
        latestVersion = game.latestVersion;
        habitabilityDesc = game.habitabilityDesc();
        isLimitedTimeEvent = game.isLTE;
        completedAllLimitedTimeEventMilestones = game is { isLTE: true, limitedTimeEvent.isComplete: true };
        isUsingBiospheres = game.isUsingBiospheres;
        secondsSinceStart = (float)Math.Abs(game.createdDate.TimeIntervalSinceNow());
        money = game.money;
        population = game.population();
        increments = game.increments;
        orvexPointsSpent = game.orvexPointsSpent;
        faction = game.factionID;
        difficulty = game.difficulty;
    }
}
