namespace Verdanova.World;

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

    public QVOrbit(QVGame inputGame)
    {
        foreach (var (name, size) in MoonsOf(inputGame))
        {
            RandomPlanetName.Instanc.notAutomaticCreation = true;
            moons.Add(new QVMoon(QVLocalization.stringForKey(name)) { size = size });
        }
    }

    internal static (string Name, QVPlanetSize Size)[] MoonsOf(QVGame world) =>
        moonsOf.GetValueOrDefault(world.IsInBundle(QVWorldBundle.HistoricalEarths) ? "Earth" : world.planetName, []);
}
