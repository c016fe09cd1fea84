using Verdanova.Engine;
using Verdanova.Game;
using static Verdanova.World.QVFacilityType;

namespace Verdanova.Look;

public static partial class Situations
{
    /// <summary>Shows a growing city.</summary>
    public static void City(HeadlessHost host) => OpenSite(host, CreateSettledMars().cities[0]);

    /// <summary>Shows the details of a facility that is still under construction.</summary>
    public static void CityUnderConstruction(HeadlessHost host)
    {
        OpenSite(host, CreateSettledMars().cities[0]);
        TapRow(host, 0);
    }

    public static void CityFacility(HeadlessHost host)
    {
        OpenSite(host, CreateSettledMars().cities[0]);
        TapRow(host, 3);
    }

    /// <summary>Shows the question before disabling a facility whose oxygen people need, because they live outside.</summary>
    public static void CityFacilityNeeded(HeadlessHost host)
    {
        var world = CreateSettledMars();
        world.airPressure = 100000;
        world.oxygenContent = 210000;
        world.orbit.hasBuiltSkyFarm = true;
        world.SetHeat(287000);
        world.cities[0].population = 1_248_000;
        world.effects.AddEvent("Leak", Effect.Oxygen, -240);
        var farm = world.cities[0].addFacilityOfLevel(OxygenIncrease3KelpFarm, 3);

        Notice.Open[0].Close();
        OpenSite(host, world.cities[0]);
        Scenes.FindComponent<ExamineCityViewController>()!.addInfoPanelForFacility(farm);
        host.Step(1);
        Scenes.FindComponent<ExamineCityViewController>()!.disableFacility(farm);
        host.Step(1);
    }

    /// <summary>Shows the question before an upgrade, including all its effects.</summary>
    public static void CityUpgrade(HeadlessHost host)
    {
        CityFacility(host);
        var facility = AppDelegate.currentGame.cities[0].UpgradableFacilities()[0];
        Scenes.FindComponent<ExamineCityViewController>()!.upgradeTapped(facility);
        host.Step(1);
    }

    public static void CityUpgradeAll(HeadlessHost host)
    {
        CityFacility(host);
        Scenes.FindComponent<ExamineCityViewController>()!.UpgradeAllFacilities();
        host.Step(1);
    }

    /// <summary>Shows a facility that can work at any level up to the one to which it was built.</summary>
    public static void CityFacilityLevels(HeadlessHost host)
    {
        OpenSite(host, CreateSettledMars().cities[0]);
        TapRow(host, 2);
    }

    /// <summary>Shows a city that is being evacuated because the sea is rising.</summary>
    public static void CityEvacuating(HeadlessHost host)
    {
        var world = CreateSettledMars();
        world.baseHeat = 285000;
        world.airPressure = 90000;
        world.cities[1].addFacilityOfLevel(WaterIncrease3CometSling, 3);
        Notice.Open[0].Close();
        world.baseSeaLevel = 1;
        world.baseSeaLevel = (world.cities[1].elevation * world.elevationRange - 5000) / world.seaLevel(true);
        world.seaLevel(true);
        OpenSite(host, world.cities[1]);
    }

    /// <summary>Shows a colony on a moon, whose size limits the number of its facilities.</summary>
    public static void CityMoon(HeadlessHost host)
    {
        var colony = CreateSettledMars().orbit.moons[0];
        colony.addFacilityOfLevel(Habitations3HabDome, 2);
        colony.addFacilityOfLevel(Population3Spaceport, 1);
        colony.effects.AddEvent("Film Studio", Effect.Money, 2);
        colony.IncrementPopulationValues(1);
        CloseNotices();
        OpenSite(host, colony);
    }

    public static void CityOutpost(HeadlessHost host)
    {
        OpenSite(host, CreateSettledMars().outposts[0]);
        TapRow(host, 1);
    }

    /// <summary>Shows a mine during a boost that doubles the income from mines.</summary>
    public static void CityOutpostBoost(HeadlessHost host)
    {
        var world = CreateSettledMars();
        world.mineBoostSecondsRemaining = 5000;
        OpenSite(host, world.outposts[0]);
        TapRow(host, 1);
    }

    /// <summary>Shows the question before upgrading a mine, which then earns more per minute but runs out sooner.</summary>
    public static void CityOutpostUpgrade(HeadlessHost host)
    {
        CityOutpost(host);
        Scenes.FindComponent<ExamineCityViewController>()!.upgradeModuleTapped(AppDelegate.currentGame.outposts[0].modules[1]);
        host.Step(1);
    }

    public static void NewFacility(HeadlessHost host)
    {
        AppDelegate.segueObjectValues["NewFacilityViewController.city"] = CreateSettledMars().cities[0];
        host.Open(nameof(NewFacilityViewController));
        host.Step(1);
    }

    public static void NewFacilityZone(HeadlessHost host)
    {
        NewFacility(host);
        host.Tap("SafeArea/0");
        host.Step(1);
    }

    /// <summary>
    /// Shows the facilities of the biomass zone in a game with designed species, where they provide room for species.
    /// </summary>
    public static void NewFacilitySpecies(HeadlessHost host)
    {
        NewFacility(host);
        AppDelegate.currentGame.isUsingBiospheres = true;
        host.Tap("SafeArea/4");
        host.Step(1);
    }

    public static void NewFacilityPrice(HeadlessHost host)
    {
        NewFacilityZone(host);
        host.Tap("SafeArea/5");
        host.Step(1);
    }

    public static void NewFacilitySeveral(HeadlessHost host)
    {
        NewFacilityPrice(host);
        host.Tap("Canvas/QVPermissionPopup/popupView/noButton");
        host.Step(1);
    }

    /// <summary>Creates a Mars that was settled some years ago. It has two cities and an outpost.</summary>
    static QVGame CreateSettledMars()
    {
        QVArchiver.Save(true, QVConstants.QVHasGivenGDPRConsentUDKey);
        var world = AppDelegate.currentGame = new("Mars")
        {
            hasStarted = true,
            tutorialStep = TutorialStep.Infinity,
            money = 48200,
            increments = 400_000,
        };
        for (var type = HeatDecrease1CoolingPlant; type < Count; type++)
        {
            if (((int)type - 1) % 3 < 2)
                world.researchLog.Add(type);
        }

        var city = AddCity("Port Meridian", 0.42, 0.38, 12480);
        foreach (var (type, level) in new[]
        {
            (Habitations2HabComplex, 5), (Habitations2HabComplex, 4), (HeatIncrease2Borehole, 2),
            (HeatIncrease1HeatingCluster, 5), (PressureIncrease1ThermalDust, 1), (OxygenIncrease1OxygenPlant, 1),
            (Population1ChildrensCreche, 2),
        })
            city.addFacilityOfLevel(type, level);

        city.population = 12480;
        city.effects.AddEvent("First Landing Festival", Effect.Money, 4);
        city.effects.AddEvent("Trade Route with New Kyoto", Effect.Population, 12);

        var unfinishedFacility = new QVFacility(city);
        city.facilities.Add(unfinishedFacility);
        unfinishedFacility.beginConstructionOfType(WaterIncrease2AquiferNetwork);

        AddCity("New Kyoto", 0.7, 0.55, 830).addFacilityOfLevel(Habitations2HabComplex, 1);

        RandomPlanetName.Instanc.notAutomaticCreation = true;
        var outpost = new QVOutpost("Iron Ridge", 0.3, 0.6) { siteID = "Ridge" }; // the resources in its ground depend on the ID
        world.outposts.Add(outpost);
        foreach (var (resource, level, x) in new[]
        {
            (QVMineResource.Iron, 2, 0.2), (QVMineResource.Silver, 1, 0.6), (QVMineResource.Carbon, 5, 0.8),
        })
        {
            outpost.modules.Add(new(outpost, x, -0.4)
            {
                resourceID = resource,
                level = level,
                initialResourceQuantity = 800_000,
                resourceQuantity = 610_000,
                Richness = 0.7,
            });
        }

        foreach (var settledCity in world.cities)
            settledCity.IncrementPopulationValues(1);
        CloseNotices();
        return world;

        QVCity AddCity(string name, double x, double y, double population)
        {
            RandomPlanetName.Instanc.notAutomaticCreation = true;
            var city = new QVCity(name, x, y) { population = population };
            world.cities.Add(city);
            return city;
        }
    }

    static void OpenSite(HeadlessHost host, QVSite site)
    {
        AppDelegate.segueObjectValues["ExamineCityViewController.site"] = site;
        host.Open(nameof(ExamineCityViewController));
        host.Step(1);
    }

    static void TapRow(HeadlessHost host, int row)
    {
        host.Tap(HeadlessHost.CenterOf(Scenes.FindComponent<TableView>()!.GetCellAtRow(row)!.Node));
        host.Step(1);
    }
}
