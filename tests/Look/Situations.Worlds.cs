using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Look;

public static partial class Situations
{
    public static void Worlds(HeadlessHost host)
    {
        StartWorld("Mars", QVFaction.Gaians).SaveChange();
        host.Open(nameof(BundleListViewController));
        host.Step(1.5);
        host.MoveTo(HeadlessHost.CenterOf(Scenes.Find("Mercury") ?? Scenes.FindComponent<TableView>()!.Node));
    }

    /// <summary>Shows the end of the list of worlds, where the randomly generated ones are. One of them is inhabited.</summary>
    public static void WorldsGenerated(HeadlessHost host)
    {
        foreach (var (name, heat, air) in new[] { ("Themis", 290000, 90000), ("Quaoria", 90000, 0), ("Vulcan", 410000, 700000) })
        {
            QVArchiver.Save(new QVGeneratedWorld
            {
                planetName = name,
                planetSize = QVPlanetSize.Normal,
                elevationRange = 1500000,
                idealSeaLevel = 700000,
                baseSeaLevel = 700000,
                baseHeat = heat,
                airPressure = air,
                oxygenContent = air / 3,
                natives = new() { originalVillageCount = name == "Themis" ? 3 : 0 },
            }, name);
        }
        foreach (var won in new[] { "Themis", "Boreas" })
            QVArchiver.Save(new QVVictory(new(won)));

        Worlds(host);
        Scenes.FindComponent<TableView>()!.scrollY = 10000;
        host.Step(1);
        host.MoveTo(HeadlessHost.CenterOf(Scenes.Find("Themis")!));
        host.Step(0.1);
    }

    /// <summary>Shows a world with a saved game that the player can continue.</summary>
    public static void Orbit(HeadlessHost host)
    {
        var world = StartWorld("Mars", QVFaction.Gaians);
        world.independence = 0.34;
        world.increments = 9000;
        world.SaveChange();
        ShowOrbit(host, "Mars");
    }

    /// <summary>Shows a world that the player doesn't have yet.</summary>
    public static void OrbitEarth(HeadlessHost host) => ShowOrbit(host, "Earth");
    public static void OrbitEuropa(HeadlessHost host) => ShowOrbit(host, "Europa");

    public static void Faction(HeadlessHost host)
    {
        OrbitSelectionViewController.planetName = "Mars";
        host.Open(nameof(NewGameFactionSelectionViewController));
        host.Step(1);
    }

    /// <summary>Shows the last screen before a new game, which repeats the player's choices.</summary>
    public static void Details(HeadlessHost host)
    {
        Faction(host);
        TapContinue(host);
    }

    /// <summary>Shows the warning with which a new game on Earth begins.</summary>
    public static void HubEarth(HeadlessHost host)
    {
        QVArchiver.Save(true, QVConstants.QVHasGivenGDPRConsentUDKey);
        QVArchiver.Save(["Earth"], "QVAvailablePlanets");
        ShowOrbit(host, "Earth");
        for (var screen = 0; screen < 3; screen++)
            TapContinue(host);
        host.Step(2);
    }

    /// <summary>Shows the story with which a game on a historical Earth begins.</summary>
    public static void Narrative(HeadlessHost host)
    {
        StartWorld("Cretacea", QVFaction.UNSA);
        host.Open(nameof(HistoricalEarthsNarrativeViewController));
        host.Step(12);
    }

    public static void RandomPlanet(HeadlessHost host)
    {
        host.Open(nameof(RandomPlanetViewController));
        host.Step(1);
    }

    /// <summary>Shows the site of a city between the volcanoes and the great canyon of Mars.</summary>
    public static void FromOrbit(HeadlessHost host)
    {
        StartWorld("Mars", QVFaction.Gaians);
        RandomPlanetName.Instanc.notAutomaticCreation = true;
        AppDelegate.segueObjectValues["FromOrbitViewController.site"] = new QVCity("Kasei", 0.32, 0.52);
        host.Open(nameof(FromOrbitViewController));
        host.Step(1);
    }

    /// <summary>Shows the victory screen of a Mars where everything is as good as it can be.</summary>
    public static void Victory(HeadlessHost host)
    {
        var world = StartWorld("Mars", QVFaction.Gaians);
        world.baseHeat = 283000;
        world.airPressure = 100000;
        world.oxygenContent = 210000;
        world.independence = 1;
        world.baseSeaLevel = world.idealSeaLevel * 1.05;
        world.biomass = 600000;
        world.money = 4200;
        world.increments = 44000;
        world.cities.Add(new QVCity("Kasei", 0.4, 0.5) { population = 84_000_000 });

        host.Step(2.1); // until the population is calculated again
        host.Open(nameof(VictoryViewController));
        host.Step(5);
    }

    /// <summary>
    /// Shows the victory screen of a historical Earth. Its climate and its natives are as they were at the beginning.
    /// </summary>
    public static void VictoryHistoricalEarth(HeadlessHost host)
    {
        var world = StartWorld("Chibania", QVFaction.Sons);
        world.independence = 1;
        world.money = 498_548;
        world.increments = 94_600;
        world.cities.Add(new QVCity("Bellows", 0.4, 0.5) { population = 105_000_000 });
        host.Step(2.1);
        host.Open(nameof(VictoryViewController));
        host.Step(5);
    }

    static QVGame StartWorld(string planet, QVFaction faction)
    {
        QVArchiver.Save(["Mars", "Mercury", "Moon"], "QVAvailablePlanets");
        var world = AppDelegate.currentGame = new QVGame(planet);
        world.SetupPlanetSpecifics();
        world.setFaction(faction);
        world.hasStarted = true;
        return world;
    }

    static void ShowOrbit(HeadlessHost host, string planet)
    {
        OrbitSelectionViewController.planetName = planet;
        host.Open(nameof(OrbitSelectionViewController));
        host.Step(1);
    }

    static void TapContinue(HeadlessHost host)
    {
        host.Tap(HeadlessHost.CenterOf(Scenes.Find("QVButton")!));
        host.Step(1);
    }
}
