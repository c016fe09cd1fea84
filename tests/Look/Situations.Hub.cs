using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Look;

public static partial class Situations
{
    /// <summary>Shows the hub in the first days of the player's first world.</summary>
    public static void Hub(HeadlessHost host) => OpenHub(host, CreateFirstWorld());

    /// <summary>Shows the hub of a living Mars that has been played for months.</summary>
    public static void HubLate(HeadlessHost host) => OpenHub(host, CreateLivingMars());

    /// <summary>Shows what the player finds after a night in which the people have earned money.</summary>
    public static void HubWelcomeBack(HeadlessHost host) => ReturnAfterNight(host, earned: 3);

    /// <summary>
    /// Shows what the player finds after a night in which the people have spent more than they earned. No money is left.
    /// </summary>
    public static void HubWelcomeBackLoss(HeadlessHost host) => ReturnAfterNight(host, earned: -3);

    static void ReturnAfterNight(HeadlessHost host, int earned)
    {
        var world = CreateFirstWorld();
        world.money = Math.Min(world.money, 1500);
        world.effects.AddEvent("Tax", Effect.Money, earned);
        OpenHub(host, world);
        world.AdvanceHours(10);
        host.Step(3);
    }

    /// <summary>Shows the hub of Europa, the world with the brightest ground.</summary>
    public static void HubIce(HeadlessHost host) => OpenHub(host, CreateFirstWorld("Europa"));

    /// <summary>Shows the hub with a bright giant planet behind the status texts.</summary>
    public static void HubGiant(HeadlessHost host) => OpenHub(host, CreateFirstWorld("Miranda"));

    static void WaitForCityLights() =>
        HeadlessHost.StepUntil(static () => AppDelegate.currentWorldSphere!.surfaceMaterial.GetTexture("_CityStaticMap") != null);

    /// <summary>Shows the hub with the longest numbers that can occur.</summary>
    public static void HubLargeNumbers(HeadlessHost host)
    {
        var world = CreateLivingMars();
        world.money = 999_999_999.999;
        QVArchiver.LoadAll().op = 1_000_000;
        foreach (var city in world.cities)
            city.population = 12_345_678_901;
        OpenHub(host, world);
    }

    /// <summary>Shows the hub at the largest interface size.</summary>
    public static void HubLarge(HeadlessHost host)
    {
        QVArchiver.Save(500, QVConstants.QVScreenResolution);
        OpenHub(host, CreateFirstWorld());
    }

    /// <summary>
    /// Shows the hub with the frame that reminds a new player of the next mission and with the progress of that mission.
    /// </summary>
    public static void HubReminder(HeadlessHost host)
    {
        var world = CreateFirstWorld();
        world.currentMissions.Add(new("", QVMissionType.ChangePressure, 0, 10000));
        OpenHub(host, world);
    }

    /// <summary>Shows the hub while the guide explains what to do.</summary>
    public static void HubWelcome(HeadlessHost host)
    {
        Device.Settings.Set("Official account", "Verdanova");
        new Node(nameof(PromptRecord)) { SurvivesSceneChanges = true }.Add<PromptRecord>();
        OpenHub(host, CreateFirstWorld(), TutorialStep.WelcomeAndTapPopulation);
    }

    /// <summary>Shows the hub of a world that the sea has covered completely.</summary>
    public static void HubFlooded(HeadlessHost host)
    {
        var world = CreateFirstWorld();
        world.airPressure = 100000;
        world.baseHeat = 295400;
        world.baseSeaLevel = world.elevationRange;
        world.difficulty = QVGameDifficulty.Normal;
        OpenHub(host, world);
        world.incrementResources(1, 1);
        host.Step(2);
    }

    static QVGame CreateLivingMars()
    {
        var world = LateWorld.Create();
        world.baseHeat = 282400;
        world.airPressure = 100000;
        world.oxygenContent = 210000;
        world.baseSeaLevel = 690000;
        world.biomass = 500000;
        world.money = 12_345_678.9;
        world.currentMissions = [world.NewCurrentMission()!];
        return world;
    }

    /// <summary>Creates a living Mars with cities of all sizes on its continents.</summary>
    static QVGame CreatePopulatedMars()
    {
        var world = CreateLivingMars();
        var heights = WorldSphere.HeightMap(world.planetName, world.gameID);
        var random = new SeededRandom(5);
        for (var i = 0; i < 4; i++)
            world.natives.villages.Add(new("", 0, 0, 0) { population = 20_000 });

        foreach (var site in world.allSites().Concat(world.allVillages()))
        {
            do
            {
                site.x = random.Unit();
                site.y = random.Float(0.2f, 0.8f);
            }
            while (heights[(int)(site.x * heights.Width), (int)((1 - site.y) * heights.Height)].Red
            / 255f < world.oceanTotalRatio() + 0.02);
            site.name = WordGenerator.NewName();
            if (site is QVCity city)
                city.population = Math.Pow(10, random.Float(3, 8));
        }

        foreach (var city in world.cities) // each city trades with its two nearest neighbors
        {
            city.tradeRoutes = [.. world.cities.Where(other => other != city)
                .OrderBy(other => Math.Pow(2 * (other.x - city.x), 2) + Math.Pow(other.y - city.y, 2))
                .Take(2).Select(static other => other.siteID)];
        }
        return world;
    }

    static QVGame CreateFirstWorld(string planet = "Mars")
    {
        var world = AppDelegate.currentGame = new(planet);
        world.SetupPlanetSpecifics();
        world.setFaction(QVFaction.Gaians);
        world.activateTutorial();
        return world;
    }

    static void OpenHub(HeadlessHost host, QVGame world, TutorialStep step = TutorialStep.Infinity)
    {
        QVArchiver.Save(true, QVConstants.QVHasGivenGDPRConsentUDKey);
        world.tutorialStep = step;
        world.firstTimeInGame = false;
        AppDelegate.currentGame = world;
        world.FillEventDeck();
        host.Open(nameof(GameViewController));
        host.Step(3);
    }

    /// <param name="button">The name of one of the hub's hex buttons.</param>
    static void OpenPanel(HeadlessHost host, string button, double seconds = 2)
    {
        host.Tap($"Canvas/SafeArea/HexField/{button}");
        host.Step(seconds);
    }

    /// <summary>Makes the hub ask a question and waits until the question is visible.</summary>
    static void Ask(HeadlessHost host, Action<GameViewController> tap)
    {
        tap(Scenes.FindComponent<GameViewController>()!);
        host.Step(0.6);
    }
}
