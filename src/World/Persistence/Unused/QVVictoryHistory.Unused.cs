namespace Verdanova.World;

public sealed partial class QVVictoryHistory
{
    public bool HasAchievedVictoryOnWorld(string planetName, QVGameDifficulty difficulty) =>
        history.Exists(v => v.planetName == planetName && v.difficulty == difficulty);

    /// <summary>
    /// Returns whether the player has won with designed species on a world or, if the name is empty, on any world.
    /// </summary>
    public bool HasAchievedVictoryWithBiosphere(string planetName) =>
        history.Exists(v => v.isUsingBiospheres && (planetName == "" || v.planetName == planetName));

    /// <summary>Returns how many increments the fastest victory on a world took. 0 if the player has never won there.</summary>
    public long FastestVictoryOnWorld(string planetName) =>
        history.Where(v => v.planetName == planetName).Select(v => v.increments).DefaultIfEmpty().Min();
}
