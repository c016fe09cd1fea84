using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Look;

public static partial class Situations
{
    public static void Statistics(HeadlessHost host) => OpenStatistics(host, CreateBusyMars(), 0);

    public static void StatisticsHeat(HeadlessHost host) => OpenStatistics(host, CreateEventfulMars(), 1);
    public static void StatisticsPressure(HeadlessHost host) => OpenStatistics(host, CreateEventfulMars(), 2);
    public static void StatisticsOxygen(HeadlessHost host) => OpenStatistics(host, CreateEventfulMars(), 3);
    public static void StatisticsWater(HeadlessHost host) => OpenStatistics(host, CreateEventfulMars(), 4);
    public static void StatisticsBiomass(HeadlessHost host) => OpenStatistics(host, CreateEventfulMars(), 5);
    public static void StatisticsPopulation(HeadlessHost host) => OpenStatistics(host, CreateEventfulMars(), 6);
    public static void StatisticsMoney(HeadlessHost host) => OpenStatistics(host, CreateEventfulMars(), 7);

    /// <summary>Shows the biomass page of a lifeless world, which tells what plants still need.</summary>
    public static void StatisticsLifeless(HeadlessHost host) => OpenStatistics(host, CreateFirstWorld(), 5);

    /// <summary>Shows the population page of a world where all homes are taken.</summary>
    public static void StatisticsFull(HeadlessHost host)
    {
        var world = AppDelegate.currentGame = CreateFirstWorld();
        QVCity city = new("Port Meridian", 0.42, 0.38) { population = 1 };
        world.cities.Add(city);
        city.addFacilityOfLevel(QVFacilityType.Habitations2HabComplex, 1);
        city.addFacilityOfLevel(QVFacilityType.Population3Spaceport, 2);
        city.IncrementPopulationValues(0);
        city.population = city.habitations;
        world.ClearPopulationCaches();
        CloseNotices();

        OpenStatistics(host, world, 6);
    }

    /// <summary>Shows the water page of a world where the rising sea will reach a mine.</summary>
    public static void StatisticsWaterRising(HeadlessHost host)
    {
        var world = CreateSettledMars();
        world.airPressure = 100000;
        world.baseSeaLevel = 100000;
        world.SetHeat(QVConstants.IdealHeat);
        world.effects.AddEvent("Monsoon", Effect.Water, 1200);
        foreach (var city in world.cities)
            city.elevation = 0.8;
        world.outposts[0].elevation = 0.1;
        OpenStatistics(host, world, 4);
    }

    public static void StatisticsFloodingRisk(HeadlessHost host)
    {
        StatisticsWater(host);
        host.Tap(HeadlessHost.CenterOf(Scenes.Roots.SelectMany(static root => root.GetAllInChildren<Label>())
            .First(static label => label.Text == QVLocalization.stringForKey("FLOODING RISK")).Node));
        host.Step(3);
    }

    /// <summary>
    /// Shows the money page with the income from designed species and the cost of protecting or culling some of them.
    /// </summary>
    public static void StatisticsSpecies(HeadlessHost host)
    {
        new BiospherePlayer(host.Clock).Play(2);
        var biosphere = AppDelegate.currentGame.biosphere;
        foreach (var (i, carnivore) in biosphere.landCarnivores.Concat(biosphere.seaCarnivores).Index())
            carnivore.conservation = i % 2 - 0.4;
        OpenStatistics(host, AppDelegate.currentGame, 7);
    }

    /// <summary>Shows the statistics of a world where nothing and nobody lives.</summary>
    public static void StatisticsEmpty(HeadlessHost host) => OpenStatistics(host, CreateFirstWorld(), 0);

    public static void StatisticsCampaign(HeadlessHost host)
    {
        var world = AppDelegate.currentGame = new("Rodinia");
        world.SetupPlanetSpecifics();
        world.effects.AddEvent("Solar Activity", Effect.Heat, 4);
        OpenStatistics(host, world, 8);
    }

    static void OpenStatistics(HeadlessHost host, QVGame world, int page)
    {
        world.RefreshValueCaches();
        new Node(nameof(DataStorage)).Add<DataStorage>();
        AppDelegate.currentGame = world;
        world.tutorialStep = TutorialStep.Infinity;
        StatsPageViewController.statsSheetNumber = page;
        host.Open(nameof(StatsPageViewController));
        host.Step(1);
    }

    /// <summary>Creates a living Mars where all cities contribute to the statistics.</summary>
    static QVGame CreateBusyMars()
    {
        var world = AppDelegate.currentGame = CreateLivingMars();
        string[] names = ["New Kyoto", "Port Meridian", "Aurora", "Tharsis Landing", "Valles", "Hellas Deep", "Silverlake",
            "Point Ares"];
        world.cities.RemoveRange(names.Length, world.cities.Count - names.Length);
        foreach (var (i, city) in world.cities.Index())
        {
            city.name = names[i];
            city.population = 31_415_926 / (i + 1);
            city.facilities.Clear();
            for (var slot = 0; slot < 12; slot++)
            {
                city.facilities.Add(new()
                {
                    facilityID = GraphicExtensions.RandomStringOfLength(32),
                    cityID = city.siteID,
                    type = (QVFacilityType)(1 + (i * 7 + slot * 5) % ((int)QVFacilityType.Count - 1)),
                    level = 1 + (i + slot) % 5,
                    levelMax = 1 + (i + slot) % 5,
                });
            }
        }
        return world;
    }

    /// <summary>
    /// Creates a Mars with everything that can raise or lower a value: a soletta that cools the world, a space elevator, a
    /// colony, boosts, events, and too much water.
    /// </summary>
    static QVGame CreateEventfulMars()
    {
        var world = CreateBusyMars();
        world.difficulty = QVGameDifficulty.Expert;
        world.baseHeat = 296_000;
        world.baseSeaLevel = 2_500_000;
        world.birthrateBoostSecondsRemaining = 7 * 3600;
        world.cultureBoostSecondsRemaining = 3 * 3600;
        world.mineBoostSecondsRemaining = 50 * 60;

        var capital = world.cities[0];
        var colony = world.orbit.moons[0];
        world.orbit.hasBuiltSoletta = true;
        world.orbit.hasBuiltSpaceElevator = true;
        world.orbit.elevatorBase = capital.siteID;
        colony.population = 4200;
        colony.addFacilityOfLevel(QVFacilityType.Habitations2HabComplex, 2);
        capital.facilities[0].isDisabled = true;
        world.seaLevel(forceRefresh: true);

        AddEvent(world.effects, "Fissure Vents", "heat 3, pressure 12, oxygen -2, water 5, biomass -8");
        AddEvent(capital.effects, "Local Music Festival", "money 15, population 25, habitations -500");
        AddEvent(world.cities[1].effects, "Killer Algae", "oxygen -30, water -4, biomass -60, money -4");

        foreach (var city in world.allCitiesAndMoons(onlySettledMoons: false))
            city.IncrementPopulationValues(0);
        CloseNotices();
        return world;

        static void AddEvent(QVBackgroundEffects effects, string name, string changes)
        {
            var entry = new QVDictionary();
            foreach (var change in changes.Split(", ").Select(static change => change.Split(' ')))
                entry.Add(change[0], change[1]);
            effects.addEntryWithEffects(name, entry);
        }
    }
}
