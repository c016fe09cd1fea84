using Verdanova.Engine;
using Verdanova.Game;
using static Verdanova.Game.SatellitesListTableViewController;

namespace Verdanova.Look;

public static partial class Situations
{
    /// <summary>Shows the satellites panel with the details of a structure that hasn't been built yet.</summary>
    public static void Satellites(HeadlessHost host) => OpenSatellites(host, Structures, (int)QVSatelliteType.SpaceElevator);

    /// <summary>Shows the details of the finished soletta, where the player sets the target temperature.</summary>
    public static void SatellitesSoletta(HeadlessHost host) => OpenSatellites(host, Structures, (int)QVSatelliteType.Soletta);

    public static void SatellitesUnderConstruction(HeadlessHost host) =>
        OpenSatellites(host, Structures, (int)QVSatelliteType.SkyFarm);

    public static void SatellitesMoon(HeadlessHost host) => OpenSatellites(host, Moons, 0);

    /// <summary>Shows what a module of the alien ship can do for its owner.</summary>
    public static void SatellitesShip(HeadlessHost host)
    {
        foreach (var name in new[] { "Huanca", "Damu", "Aja" })
            QVArchiver.VictoryHistory().Add(new() { planetName = name });
        OpenSatellites(host, Modules, (int)QVZorazovodModuleType.Chemist, "Ostara");
    }

    public static void SatellitesQuestion(HeadlessHost host)
    {
        Satellites(host);
        Ask(host, hub => hub.beginSatelliteConstruction(QVSatelliteType.OrbitalSurveyor));
    }

    /// <summary>Shows the notice that a small, crowded world has no place for a space elevator.</summary>
    public static void SatellitesNoSocket(HeadlessHost host)
    {
        Satellites(host);
        var world = AppDelegate.currentGame;
        world.planetSize = QVPlanetSize.Tiny;
        world.airPressure = 0;
        world.cities.RemoveAll(static city => city.isEquatorial());
        world.outposts = [.. new[] { 0, 0.25, 0.5, 0.75 }.Select(static x => new QVOutpost
        {
            name = "Bright Hollow",
            x = x,
            y = 0.55,
        })];

        Ask(host, hub => hub.beginSatelliteConstruction(QVSatelliteType.SpaceElevator));
    }

    static void OpenSatellites(HeadlessHost host, int section, int row, string planet = "Mars")
    {
        var world = LateWorld.Create();
        if (planet != world.planetName)
            world = new(planet) { cities = world.cities, hasStarted = true, isZorazovodReady = true };
        AppDelegate.currentGame = world;
        var port = world.cities[0].facilities[0];
        port.type = QVFacilityType.Population3Spaceport;

        var orbit = world.orbit;
        world.baseHeat = 251000;
        world.money = 212_345_678.9;
        orbit.hasBuiltSoletta = orbit.hasBuiltAcademy = true;
        orbit.solettaGoal = 287000;
        if (orbit.moons.Count > 0)
        {
            orbit.moons[0].population = 34567;
            orbit.moons[0].habitations = 60000;
        }
        orbit.beginSatelliteConstructionOfType(QVSatelliteType.SkyFarm);
        orbit.constructSkyFarm.iterations = 17000;
        world.SaveChange();

        OpenHub(host, world);
        OpenPanel(host, "bottomLeftButton");

        var list = Scenes.FindComponent<SatellitesListTableViewController>()!;
        var table = list.tableView;
        var index = list.GetRowInTableViewForIndexPath(list.tableView, new(section, 1 + row));
        table.scrollY = table.GetScrollYForRow(index, above: false) - table.Node.height();
        host.Step(0.2);
        host.Tap(HeadlessHost.CenterOf(table.GetCellAtRow(index)!.Node));
        host.Step(1);
    }
}
