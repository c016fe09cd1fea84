using Verdanova.Game;
using static Verdanova.World.QVFacilityType;

namespace Verdanova.Tests;

public class CityTests : GameTest
{
    readonly QVGame world;
    readonly QVCity city;

    public CityTests()
    {
        world = World();
        city = new(null, 0.5, 0.5, 0.6) { name = "Here" };
        world.cities.Add(city);
    }

    [Theory]
    [InlineData(0.4, 5, 0, 1, 500)] // an empty city always has room for one facility
    [InlineData(24, 0, 0, 1, 25)]
    [InlineData(24.5, 0, 0, 2, 50)]
    [InlineData(60, 2, 0, 1, 100)]
    [InlineData(60, 2, 3, 4, 100)]
    [InlineData(359, 6, 1, 0, 500)]
    [InlineData(100000, 13, 0, 0, 250000)]
    [InlineData(100000, 15, 0, 0, 1000000)]
    [InlineData(2e12, 30, 0, 4, 0)]
    public void Facility_slots_depend_on_the_population(double population, int facilityCount, int purchasedSlots, int freeSlots,
        double nextThreshold)
    {
        city.population = population;
        city.purchasedFacilities = purchasedSlots;
        for (var i = 0; i < facilityCount; i++)
            city.facilities.Add(new(city) { type = HeatIncrease1HeatingCluster });
        Assert.Equal((freeSlots, nextThreshold), (city.FacilitySlotsAvailable(), city.facilityNextThreshold()));
    }

    [Fact]
    public void The_size_of_a_moon_limits_its_facilities()
    {
        var moon = new QVMoon { size = QVPlanetSize.Huge };
        Assert.Equal(15, moon.FacilitySlotsAvailable());
        for (var i = 0; i < 16; i++)
            moon.facilities.Add(new(moon));
        Assert.Equal(-1, moon.FacilitySlotsAvailable());
    }

    [Fact]
    public void The_population_grows_through_births_facilities_and_events()
    {
        city.population = 10000;
        AddFacility(Habitations2HabComplex, 2);
        AddFacility(Population1ChildrensCreche, 1);
        city.effects.AddEvent("Festival", Effect.Population, -4);
        world.effects.AddEvent("Shelters", Effect.Habitations, 50);
        world.politics = -0.6;
        world.birthrateBoostSecondsRemaining = 1;
        Assert.Equal(0.005, city.naturalPopulationConsumptionRate(), 1e-9); // without any homes yet, everybody eats biomass

        world.orbit.hasBuiltSkyFarm = true;
        Assert.Equal(0, city.naturalPopulationConsumptionRate());

        city.IncrementPopulationValues(30);
        // The creche brings 10 people, and 4 people leave. Then 0.1% of the population is born. Democracy increases the first and
        // the last number by 30%.
        Assert.Equal(10000 + 13 - 4 + 10009 * 0.001 * 1.3, city.population, 1e-3);
        Assert.Equal(3800, city.habitations);
    }

    [Fact]
    public void People_on_moons_never_eat_plants()
    {
        var moon = new QVMoon { population = 10_000 };
        Assert.Equal(0, moon.naturalPopulationConsumptionRate());
    }

    [Fact]
    public void An_empty_city_does_not_grow()
    {
        city.population = 0.4;
        city.habitations = 100;
        AddFacility(Population1ChildrensCreche, 1);
        city.IncrementPopulationValues(30);
        Assert.Equal((0.4, 0, 0), (city.population, city.habitations, city.naturalPopulationGrowthRate()));
    }

    [Fact]
    public void The_space_elevator_brings_most_people_to_the_city_that_it_stands_in()
    {
        var otherCity = new QVCity("There", 0.1, 0.5, 0.6);
        world.cities.Add(otherCity);
        world.orbit.hasBuiltSpaceElevator = true;
        world.orbit.elevatorBase = city.siteID;
        city.population = otherCity.population = 1;
        city.IncrementPopulationValues(30);
        otherCity.IncrementPopulationValues(30);
        Assert.Equal((251.1, 101.1), (city.population, otherCity.population), closePairs);

        city.population = 0; // there is nobody to run the elevator
        Assert.Equal((0, 0), (city.GrowthByElevator(), city.RevenueByElevator()));
    }

    [Theory]
    [InlineData(1000000, 595000, 1, true, true)]
    [InlineData(1000000, 560000, 1, false, true)]
    [InlineData(1000000, 595000, 0, false, false)] // the sea isn't rising
    [InlineData(50000, 26000, 1, true, false)] // on flat worlds, people leave before there is a warning
    [InlineData(1000000, 1000, 1, false, false, 0, 0.005)] // without air, there is no liquid water
    public void People_evacuate_a_city_before_the_sea_reaches_it(double elevationRange, double seaLevel, int rain,
        bool isEvacuating, bool isThreatened, double airPressure = 100000, double elevation = 0.6)
    {
        world.elevationRange = elevationRange;
        world.baseSeaLevel = seaLevel;
        city.elevation = elevation;
        world.airPressure = airPressure;
        world.baseHeat = 295400; // at 300 K, all water is liquid
        world.effects.AddEvent("Rain", Effect.Water, rain);
        Assert.Equal((isEvacuating, isThreatened), (city.isEvacuating(), city.isThreatened()));

        city.population = 1000;
        Assert.Equal(isEvacuating, city.cityPopulationGrowthStatus() == 0); // more people leave than are born
    }

    /// <summary>
    /// Tests that a world with a single city has exactly the same growth as the city. Both have to add the causes in the same
    /// order, because that decides how the sum is rounded.
    /// </summary>
    [Fact]
    public void The_population_of_a_world_with_one_city_grows_exactly_like_the_city()
    {
        world.elevationRange = 1000000;
        world.baseSeaLevel = 595000;
        world.airPressure = 100000;
        world.baseHeat = 295400;
        city.elevation = 0.6;
        world.effects.AddEvent("Rain", Effect.Water, 1);
        city.effects.AddEvent("Fair", Effect.Population, 0.1);
        world.orbit.hasBuiltSpaceElevator = true;
        world.orbit.elevatorBase = city.siteID;

        Assert.All(Enumerable.Range(1, 100), hundreds =>
        {
            city.population = 100.1 * hundreds;
            Assert.True(city.isEvacuating());
            Assert.Equal(world.updatePopulationGrowthStatus(), city.cityPopulationGrowthStatus());
        });
    }

    [Fact]
    public void Cities_share_the_population_growth_from_species()
    {
        var moon = world.orbit.moons[0];
        world.isUsingBiospheres = true;
        world.biosphere.populationGrowthFromBiosphere = 50;
        city.population = moon.population = 1000;
        world.cities.Add(new() { siteID = "other" });
        Assert.Equal(25.5, city.cityPopulationGrowthStatus(), 1e-6);
        world.cities.Clear();
        Assert.Equal(0.5, moon.cityPopulationGrowthStatus(), 1e-6);
    }

    [Fact]
    public void Homes_limit_the_forecast_population_where_nobody_can_live_outside()
    {
        AppDelegate.currentGame = new("Earth");
        AppDelegate.currentGame.biomass = 900000;
        var moon = new QVMoon();
        foreach (var place in (QVCity[])[city, moon])
        {
            place.population = 1000;
            place.habitations = 1010;
        }
        Assert.Equal(1030, city.predictedPopulationAfterHours(1), 1e-4);
        Assert.Equal(1010, moon.predictedPopulationAfterHours(1));

        AppDelegate.currentGame = world;
        Assert.Equal(1010, city.predictedPopulationAfterHours(1));
    }

    [Fact]
    public void Facilities_provide_slots_for_species()
    {
        world.isUsingBiospheres = true;
        city.population = 1000;
        AddFacility(BiomassDecrease3CoralReef, 2);
        AddFacility(BiomassIncrease1SoilFarm, 5);
        Assert.Equal((6, 5), (world.aquaticSpeciesSlots(), world.terrestrialSpeciesSlots()));
    }

    [Fact]
    public void Demolition_maintenance_and_city_lights_depend_on_the_population()
    {
        Assert.Equal((1000, 0), (city.demolishPrice(), city.mapLightCount()));

        city.population = 50_000_000;
        world.difficulty = QVGameDifficulty.Expert;
        AddFacility(Habitations3HabDome, 4);
        AddFacility(HeatIncrease2Borehole, 1);
        Assert.Equal(50_000_014, city.demolishPrice());
        Assert.Equal((-0.5, -7), (city.populationMaintenanceCost(), city.facilityMaintenanceCost()));

        city.population = 1;
        world.planetSize = QVPlanetSize.Normal;
        Assert.Equal((1, 1), (city.mapRadius(), city.mapLightCount()));
    }

    static readonly IEqualityComparer<(double, double)> closePairs =
        EqualityComparer<(double, double)>.Create((a, b) => Math.Abs(a.Item1 - b.Item1) + Math.Abs(a.Item2 - b.Item2) < 1e-6);

    void AddFacility(QVFacilityType type, int level) => city.facilities.Add(new(city)
    {
        type = type,
        level = level,
        levelMax = level,
    });
}
