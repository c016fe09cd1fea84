using Verdanova.Engine;
using Verdanova.Game;
using static Verdanova.World.QVFacilityType;

namespace Verdanova.Tests;

/// <summary>The base class for tests of the screens for cities and outposts, which are mostly used with taps.</summary>
public abstract class CityScreenTest : GameTest
{
    protected readonly QVGame world;
    protected readonly QVCity city;

    protected CityScreenTest()
    {
        world = World();
        world.hasStarted = true;
        world.tutorialStep = TutorialStep.Infinity;
        world.money = 100_000;
        world.researchLog = [HeatIncrease1HeatingCluster, HeatIncrease2Borehole, Habitations1HabUnit];
        city = AddCity("Aurora", 0.4, 0.4);
        city.addFacilityOfLevel(Habitations1HabUnit, 1);
        city.population = 500;
        CloseNotices();
    }

    protected static ExamineCityViewController Screen => Scenes.FindComponent<ExamineCityViewController>()!;

    protected QVCity AddCity(string name, double x, double y)
    {
        RandomPlanetName.Instanc.notAutomaticCreation = true;
        var founded = new QVCity(name, x, y);
        world.cities.Add(founded);
        return founded;
    }

    protected QVOutpost AddOutpost(params QVMineResource[] resources)
    {
        RandomPlanetName.Instanc.notAutomaticCreation = true;
        var outpost = new QVOutpost("Ridge", 0.2, 0.6);
        world.outposts.Add(outpost);
        foreach (var resource in resources)
        {
            outpost.modules.Add(new(outpost, 0.5, -0.5)
            {
                resourceID = resource,
                resourceQuantity = 1000,
                initialResourceQuantity = 1000,
                Richness = 1,
            });
        }
        return outpost;
    }

    protected void Open(QVSite site)
    {
        AppDelegate.segueObjectValues["ExamineCityViewController.site"] = site;
        Host.Open(nameof(ExamineCityViewController));
        Step(0.5);
    }

    protected void TapRow(int row)
    {
        Host.Tap(HeadlessHost.CenterOf(Screen.facilitiesTable.tableView.GetCellAtRow(row)!.Node));
        Step(0.5);
    }

    protected QVFacility StartConstruction(QVFacilityType type)
    {
        var facility = new QVFacility(city);
        city.facilities.Add(facility);
        facility.beginConstructionOfType(type);
        return facility;
    }
}
