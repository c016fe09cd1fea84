namespace Verdanova.World;

/// <summary>A place on a world: a city, an outpost or a native village.</summary>
public partial class QVSite
{
    public string siteID = "";
    public string name = "";

    /// <summary>From 0 in the west to 1 in the east.</summary>
    public double x;

    /// <summary>From 0 in the north to 1 in the south.</summary>
    public double y;

    /// <summary>From 0 to 1: the share of the world's <see cref="QVGame.elevationRange"/>.</summary>
    public double elevation;
    public QVBackgroundEffects effects = new();

    /// <summary>The cities at the other ends; each of them knows the route too.</summary>
    public List<string> tradeRoutes = [];

    public QVSite() { }

    /// <param name="inputName">Taken only when the player has typed it or a place has to have it
    /// (<see cref="RandomPlanetName.notAutomaticCreation"/>): else the game finds one.</param>
    /// <param name="knownElevation">None: the height map tells.</param>
    protected QVSite(string? inputName, double xPosition, double yPosition, double? knownElevation = null)
    {
        siteID = GraphicExtensions.RandomStringOfLength(32);
        name = ChooseName(inputName);
        (x, y) = (xPosition, yPosition);
        elevation = knownElevation ?? calculateElevation();
    }

    static string ChooseName(string? inputName)
    {
        var given = (string.IsNullOrEmpty(inputName) ? WordGenerator.NewName() : inputName).Trim();
        var names = RandomPlanetName.Instanc;
        if (!names.notAutomaticCreation) return names.PlanetName() is { Length: > 0 } found ? found : given;
        names.notAutomaticCreation = false;
        return given;
    }
}
