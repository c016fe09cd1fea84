namespace Verdanova.World;

public sealed partial class QVVictoryHistory
{
    public bool HasAchievedVictoryOnWorld(string planetName, QVGameDifficulty difficulty) =>
        history.Exists(victory => victory.planetName == planetName && victory.difficulty == difficulty);

    /// <summary>
    /// Returns whether the player has won with designed species on a world or, if the name is empty, on any world.
    /// </summary>
    public bool HasAchievedVictoryWithBiosphere(string planetName) =>
        history.Exists(victory => victory.isUsingBiospheres && (planetName == "" || victory.planetName == planetName));

    /// <summary>Returns how many increments the fastest victory on a world took. 0 if the player has never won there.</summary>
    public long FastestVictoryOnWorld(string planetName)
    {
        var victories = history.Where(victory => victory.planetName == planetName);
        return victories.Select(static victory => victory.increments).DefaultIfEmpty().Min();
    }
}
