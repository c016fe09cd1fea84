namespace Verdanova.World;

public sealed partial class QVVictoryHistory
{
    public bool HasAchievedVictoryOnWorld(string planetName, QVGameDifficulty difficulty) =>
        history.Exists(v => v.planetName == planetName && v.difficulty == difficulty);

    /// <summary>On any world when no name is given.</summary>
    public bool HasAchievedVictoryWithBiosphere(string planetName) =>
        history.Exists(v => v.isUsingBiospheres && (planetName == "" || v.planetName == planetName));

    /// <summary>In increments; 0 when the world has never been won.</summary>
    public long FastestVictoryOnWorld(string planetName) =>
        history.Where(v => v.planetName == planetName).Select(v => v.increments).DefaultIfEmpty().Min();
}
