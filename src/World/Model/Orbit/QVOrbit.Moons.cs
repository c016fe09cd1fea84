namespace Verdanova.World;

// The moons that worlds have from the start.
public sealed partial class QVOrbit
{
    static readonly Dictionary<string, (string Name, QVPlanetSize Size)[]> moonsOf = new()
    {
        ["Mars"] = [("Phobos", QVPlanetSize.Small), ("Deimos", QVPlanetSize.Tiny)],
        ["Earth"] = [("Moon", QVPlanetSize.Normal)],
        ["Pluto"] = [("Charon", QVPlanetSize.Small), ("Nix", QVPlanetSize.Tiny), ("Hydra", QVPlanetSize.Tiny)],
        ["Eris"] = [("Dysnomia", QVPlanetSize.Tiny)],
        ["Bacchus"] = [("Maenad", QVPlanetSize.Normal)],
        ["Ragnarok"] = [("Huginn", QVPlanetSize.Huge), ("Muninn", QVPlanetSize.Large)],
        ["Boreas"] = [("Zephyrus", QVPlanetSize.Small), ("Notos", QVPlanetSize.Tiny), ("Eurus", QVPlanetSize.Tiny)],
        ["Lethe"] = [("Moneta", QVPlanetSize.Normal)],
    };

    /// <summary>Creates the orbit of a new world, with its moons.</summary>
    public QVOrbit(QVGame inputGame)
    {
        foreach (var (name, size) in MoonsOf(inputGame))
            moons.Add(new QVMoon(QVLocalization.stringForKey(name)) { size = size });
    }

    /// <summary>Returns the moons of a world. Their names are translation keys.</summary>
    internal static (string Name, QVPlanetSize Size)[] MoonsOf(QVGame world)
    {
        var isHistoricalEarth = world.IsInBundle(QVWorldBundle.HistoricalEarths);
        return moonsOf.GetValueOrDefault(isHistoricalEarth ? "Earth" : world.planetName, []);
    }
}
