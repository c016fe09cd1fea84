namespace Verdanova.World;

// What the world is called and where it belongs.
public sealed partial class QVGame
{
    public string localizedPlanetName() => Label.Escape(QVLocalization.stringForKey(planetName));

    /// <inheritdoc cref="QVLocalization.NameInSentence"/>
    public string NameInSentence() => QVLocalization.NameInSentence(planetName);

    public bool IsInBundle(QVWorldBundle bundleID) => StartingWorlds.Find(planetName)?.Bundle == bundleID;

    public bool isTrappistWorld() => IsInBundle(QVWorldBundle.Trappist);

    /// <summary>The story of the first ages has another name for him.</summary>
    public bool KnowsDuvuAsRed => planetName is "Vaalbara" or "Rodinia" or "Cambria";

    /// <summary>On how many of the historical Earths a faction has already won.</summary>
    public int ProjectZevizePreviousWorldCount(QVFaction faction) =>
        StartingWorlds.All.Count(world => world.Bundle == QVWorldBundle.HistoricalEarths
            && QVArchiver.VictoryHistory().HasAchievedVictoryOnWorld(world.Name, faction));
}
