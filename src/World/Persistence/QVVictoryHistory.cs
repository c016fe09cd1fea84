namespace Verdanova.World;

/// <summary>All victories of the player, in the order in which they happened.</summary>
public sealed partial class QVVictoryHistory
{
    public List<QVVictory> history = [];

    public void Add(QVVictory victory) => history.Add(victory);

    public int Count() => history.Count;

    public bool HasAchievedVictoryOnWorld(string planetName) => history.Exists(victory => victory.planetName == planetName);

    public bool HasAchievedVictoryOnWorld(string planetName, QVFaction faction) =>
        history.Exists(victory => victory.planetName == planetName && victory.faction == faction);
}
