namespace Verdanova.World;

/// <summary>A place on a world: a city, a moon, an outpost, or a native village.</summary>
public partial class QVSite : WorldPart
{
    public string siteID = "";
    public string name = "";

    /// <summary>The position on the world's map, from 0 (west) to 1 (east).</summary>
    public double x;

    /// <summary>The position on the world's map, from 0 (north) to 1 (south).</summary>
    public double y;

    /// <summary>The height as a share of the world's <see cref="QVGame.elevationRange"/>, from 0 to 1.</summary>
    public double elevation;
    public QVBackgroundEffects effects = new();

    /// <summary>The IDs of the cities to which trade routes lead. Those cities list this one, too.</summary>
    public List<string> tradeRoutes = [];

    public QVSite() { }

    /// <param name="inputName">The name of the place, unless the game picks another one.</param>
    /// <param name="knownElevation">The elevation, or null to look it up on the height map.</param>
    /// <param name="mustKeepName">
    /// Whether the place must have the given name. If not, the game picks a name, unless the player has typed this one
    /// (<see cref="RandomPlanetName.notAutomaticCreation"/>).
    /// </param>
    protected QVSite(string? inputName, double xPosition, double yPosition, double? knownElevation = null,
        bool mustKeepName = false)
    {
        siteID = GraphicExtensions.RandomStringOfLength(32);
        name = ChooseName(inputName, mustKeepName);
        x = xPosition;
        y = yPosition;
        elevation = knownElevation ?? calculateElevation();
    }

    static string ChooseName(string? inputName, bool mustKeepName)
    {
        var givenName = string.IsNullOrEmpty(inputName) ? WordGenerator.NewName() : inputName;
        var names = RandomPlanetName.Instanc;
        if (mustKeepName || names.notAutomaticCreation)
        {
            names.notAutomaticCreation = false; // it only applies to one place
            return givenName.Trim();
        }

        var randomName = names.PlanetName();
        return string.IsNullOrEmpty(randomName) ? givenName.Trim() : randomName;
    }
}
