namespace Verdanova.World;

// The name of the world, and the bundle that it belongs to.
public sealed partial class QVGame
{
    public string localizedPlanetName() => Label.Escape(QVLocalization.stringForKey(planetName));

    /// <inheritdoc cref="QVLocalization.NameInSentence"/>
    public string WorldNameInSentence() => QVLocalization.NameInSentence(planetName);

    public bool IsInBundle(QVWorldBundle bundleID) => StartingWorlds.Find(planetName)?.Bundle == bundleID;

    public bool isTrappistWorld() => IsInBundle(QVWorldBundle.Trappist);

    /// <summary>Whether the story of this world calls Duvu "Red", as it does on the oldest historical Earths.</summary>
    public bool KnowsDuvuAsRed => planetName is "Vaalbara" or "Rodinia" or "Cambria";

    /// <summary>Returns on how many historical Earths the player has already won with a faction.</summary>
    public int ProjectZevizePreviousWorldCount(QVFaction faction) =>
        StartingWorlds.All.Count(world => world.Bundle == QVWorldBundle.HistoricalEarths
            && QVArchiver.VictoryHistory().HasAchievedVictoryOnWorld(world.Name, faction));
}
