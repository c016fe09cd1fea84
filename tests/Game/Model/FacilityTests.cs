using Verdanova.Game;
using static Verdanova.World.QVFacilityType;

namespace Verdanova.Tests;

public class FacilityTests : GameTest
{
    readonly QVGame world;
    readonly QVCity city;

    public FacilityTests()
    {
        world = World();
        city = new(null, 0.5, 0.5, 0.6) { name = "Here" };
        world.cities.Add(city);
    }

    [Theory]
    [InlineData(0, 10000)]
    [InlineData(450, 9875)]
    public void Canceling_construction_refunds_the_unfinished_part(int steps, double money)
    {
        var facility = new QVFacility(city);
        city.facilities.Add(facility);
        facility.beginConstructionOfType(HeatIncrease1HeatingCluster);
        facility.constructionTimer.incrementWithCount(steps);
        facility.cancelConstruction();
        Assert.Equal((money, 0, false), (world.money, city.facilities.Count, facility.isBuilding()));
    }

    [Fact]
    public void Canceling_an_upgrade_refunds_the_unfinished_part()
    {
        var facility = AddWorkingFacility(HeatIncrease3OrbitalMirror, 3);
        facility.beginUpgrade();
        Assert.Equal((8500, 10800, false), (world.money, facility.upgradeTimer.timeInterval, facility.canBeUpgraded()));
        Assert.Equal("Orbital Mirror III+", facility.fullName(true));

        facility.level = 1;
        Assert.Equal(("Orbital Mirror III+ (I)", "Level III"), (facility.fullName(true), facility.levelName(false)));

        facility.upgradeTimer.incrementWithCount(900);
        facility.cancelUpgrade();
        Assert.Equal((9750, 3, true), (world.money, facility.levelMax, facility.canBeUpgraded()));
    }

    [Fact]
    public void Construction_that_is_finished_can_no_longer_be_canceled()
    {
        var facility = new QVFacility(city);
        city.facilities.Add(facility);
        facility.beginConstructionOfType(HeatIncrease1HeatingCluster);
        facility.constructionTimer.incrementWithCount(5000);
        facility.cancelConstruction();
        Assert.Equal((9750, 1, 1), (world.money, city.facilities.Count, facility.levelMax));

        facility.beginUpgrade();
        facility.upgradeTimer.incrementWithCount(5000);
        facility.cancelUpgrade();
        Assert.Equal((9625, 2), (world.money, facility.levelMax));
    }

    [Theory]
    [InlineData(QVGameDifficulty.Normal, TutorialStep.Infinity, 4)]
    [InlineData(QVGameDifficulty.Expert, TutorialStep.Infinity, 5)]
    [InlineData(QVGameDifficulty.Normal, TutorialStep.GoodLuck, 0)]
    public void Orvex_Points_finish_an_upgrade_at_once(QVGameDifficulty difficulty, TutorialStep step, int cost)
    {
        QVArchiver.LoadAll().op = 4;
        world.difficulty = difficulty;
        world.tutorialStep = step;
        var facility = AddWorkingFacility(HeatIncrease1HeatingCluster, 1);
        facility.upgradeTimer = new(3602, facility.finishUpgrade, false);
        facility.upgradeTimer.startCountdown();
        Assert.Equal((cost, cost < 5), (facility.hurryUpgradeCost(), facility.canHurryUpgrade()));

        facility.hurryUpgrade();
        Assert.Equal(cost < 5 ? (4 - cost, 2) : (4, 1), (QVArchiver.LoadAll().op, facility.level));
    }

    [Theory]
    [InlineData(4, 4, 2, 2, 2)]
    [InlineData(1, 4, 2, 1, 2)]
    [InlineData(3, 4, 2, 2, 2)]
    [InlineData(2, 2, 3, 3, 3)]
    public void Losing_levels_keeps_the_level_chosen_by_the_player_if_possible(int level, int levelMax, int newLevelMax,
        int expectedLevel, int expectedLevelMax)
    {
        var facility = AddWorkingFacility(HeatIncrease1HeatingCluster, levelMax);
        facility.level = level;
        facility.changeLevelMax(newLevelMax);
        Assert.Equal((expectedLevel, expectedLevelMax), (facility.level, facility.levelMax));
        facility.changeLevelMax(0);
        Assert.Empty(city.facilities);
    }

    [Fact]
    public void A_facility_at_the_fifth_level_cannot_be_upgraded()
    {
        var facility = AddWorkingFacility(HeatIncrease1HeatingCluster, 5);
        facility.finishUpgrade();
        Assert.Equal((5, false, 0), (facility.levelMax, facility.canBeUpgraded(), Notice.Open.Count));
    }

    [Fact]
    public void Effects_are_cached_for_four_seconds()
    {
        var facility = AddWorkingFacility(BiomassIncrease2GrassFarm, 3);
        Assert.Equal(80, facility.biomass());
        world.environmentalism = 0.5;
        Clock.Advance(TimeSpan.FromSeconds(3.9));
        Assert.Equal(80, facility.biomass());
        Clock.Advance(TimeSpan.FromSeconds(0.1));
        Assert.Equal(100, facility.biomass());
    }

    [Fact]
    public void A_disabled_facility_has_no_effect_and_no_maintenance()
    {
        var facility = AddWorkingFacility(HeatIncrease2Borehole, 2);
        Assert.Equal((90, 15, -2), (facility.heat(), facility.airPressure(), facility.maintenanceCost()));
        facility.isDisabled = true;
        Assert.Equal((0, 90, 0), (facility.heat(), facility.heatIgnoreDisabling(true), facility.maintenanceCost()));
        Assert.Equal("no effect\n(facility disabled)", facility.effectString(true, false, ", "));
        Assert.Equal("+90 heat/min, +15 pressure/min", facility.effectString(true, true, ", "));
    }

    [Theory]
    [InlineData(QVGameDifficulty.Normal, -2, -2)]
    [InlineData(QVGameDifficulty.Beginner, 0, 0)]
    [InlineData(QVGameDifficulty.Normal, -2, 0, TutorialStep.ResearchSection)] // free during the tutorial
    public void The_planned_maintenance_of_an_upgrade_is_correct(QVGameDifficulty difficulty, double plannedCost,
        double actualCost, TutorialStep step = TutorialStep.Infinity)
    {
        world.difficulty = difficulty;
        world.tutorialStep = step;
        Assert.Equal(plannedCost, AddWorkingFacility(HeatIncrease2Borehole, 1).PlannedUpgrade.Upkeep);
        Assert.Equal(actualCost, AddWorkingFacility(HeatIncrease2Borehole, 2).maintenanceCost());
    }

    [Fact]
    public void Homes_in_an_abandoned_city_remain()
    {
        var dome = AddWorkingFacility(Habitations3HabDome, 1);
        city.population = 0.5;
        Assert.Equal((50000, 0, 0, false), (dome.habitations(), dome.seaLevel(), dome.maintenanceCost(), dome.IsWorking));
    }

    [Theory]
    [InlineData(Habitations1HabUnit, 100)]
    [InlineData(Habitations3HabDome, 100)]
    [InlineData(Population1ChildrensCreche, 0)]
    public void The_first_homes_bring_the_first_settlers(QVFacilityType type, double people)
    {
        city.addFacilityOfLevel(type, 1);
        Assert.Equal(people, city.population);
        Assert.Equal("Construction Complete", Notice.Open.Single().Title);
    }

    [Fact]
    public void Facilities_of_ghost_towns_are_not_announced()
    {
        var lethe = World("Lethe");
        lethe.SetupPlanetSpecifics();
        Assert.Contains(lethe.cities, town => town.facilities.Exists(f => f.level == 3));
        Assert.All(lethe.cities, town => Assert.Equal(0, town.population));
        Assert.Empty(lethe.notificationHistory);
    }

    [Fact]
    public void Construction_costs_money_and_time()
    {
        city.population = 100;
        var facility = new QVFacility(city);
        city.facilities.Add(facility);
        facility.beginConstructionOfType(HeatIncrease1HeatingCluster);
        Assert.Equal((9750, 1800, true), (world.money, facility.constructionTimer.timeInterval, facility.isBuilding()));
        Assert.True(QVArchiver.Exists($"Build_{facility.facilityID}"));

        facility.constructionTimer.incrementWithCount(899);
        Assert.Equal((Empty, 0), (facility.type, facility.heat()));

        facility.constructionTimer.incrementWithCount(1);
        Assert.Equal((HeatIncrease1HeatingCluster, Empty), (facility.type, facility.constructionType));
        Assert.Equal((1, 4), (facility.level, facility.heat()));
        Assert.False(QVArchiver.Exists($"Build_{facility.facilityID}"));
        Assert.Equal("The Here Heating Cluster has finished construction.", Notice.Open.Single().Text);

        facility.finishConstructionOfType(HeatDecrease1CoolingPlant);
        Assert.Equal(HeatIncrease1HeatingCluster, facility.type);
    }

    [Fact]
    public void A_facility_on_a_moon_does_not_change_the_climate_of_the_planet()
    {
        var moon = world.orbit.moons[0];
        moon.population = 1000;
        var port = moon.addFacilityOfLevel(Population3Spaceport, 1);
        Assert.Equal((120, 10, 0), (port.population(), port.money(), port.airPressure()));
    }

    [Fact]
    public void Construction_continues_in_a_loaded_world()
    {
        city.facilities.Add(new(city));
        city.facilities[0].beginConstructionOfType(Habitations1HabUnit);
        var loaded = AppDelegate.currentGame = Records.Read<QVGame>(Records.Write(world));
        var facility = loaded.cities[0].facilities[0];
        facility.constructionTimer.incrementWithCount(900);
        Assert.Equal((Habitations1HabUnit, 100, 0), (facility.type, loaded.cities[0].population, city.population));
    }

    QVFacility AddWorkingFacility(QVFacilityType type, int level)
    {
        city.population = 1000;
        var facility = new QVFacility(city) { type = type, level = level, levelMax = level };
        city.facilities.Add(facility);
        return facility;
    }
}
