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
    public void People_make_room_for_facilities(double people, int facilities, int bought, int slots, double next)
    {
        city.population = people;
        city.purchasedFacilities = bought;
        for (var i = 0; i < facilities; i++)
            city.facilities.Add(new(city) { type = HeatIncrease1HeatingCluster });
        Assert.Equal((slots, next), (city.FacilitySlotsAvailable(), city.facilityNextThreshold()));
    }

    [Fact]
    public void A_moon_has_room_by_its_size()
    {
        var moon = new QVMoon { size = QVPlanetSize.Huge };
        Assert.Equal(15, moon.FacilitySlotsAvailable());
        for (var i = 0; i < 16; i++)
            moon.facilities.Add(new(moon));
        Assert.Equal(-1, moon.FacilitySlotsAvailable());
    }

    [Fact]
    public void A_minute_in_a_city()
    {
        city.population = 10000;
        Add(Habitations2HabComplex, 2);
        Add(Population1ChildrensCreche, 1);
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
    public void Nobody_comes_to_an_empty_city()
    {
        city.population = 0.4;
        city.habitations = 100;
        Add(Population1ChildrensCreche, 1);
        city.IncrementPopulationValues(30);
        Assert.Equal((0.4, 0, 0), (city.population, city.habitations, city.naturalPopulationGrowthRate()));
    }

    [Fact]
    public void The_elevator_brings_most_people_to_its_foot()
    {
        var other = new QVCity("There", 0.1, 0.5, 0.6);
        world.cities.Add(other);
        world.orbit.hasBuiltSpaceElevator = true;
        world.orbit.elevatorBase = city.siteID;
        city.population = other.population = 1;
        city.IncrementPopulationValues(30);
        other.IncrementPopulationValues(30);
        Assert.Equal((251.1, 101.1), (city.population, other.population), Close);

        city.population = 0; // there is nobody to run the elevator
        Assert.Equal((0, 0), (city.GrowthByElevator(), city.RevenueByElevator()));
    }

    [Theory]
    [InlineData(1000000, 595000, 1, true, true)]
    [InlineData(1000000, 560000, 1, false, true)]
    [InlineData(1000000, 595000, 0, false, false)] // the sea isn't rising
    [InlineData(50000, 26000, 1, true, false)] // on flat worlds, people leave before there is a warning
    [InlineData(1000000, 1000, 1, false, false, 0, 0.005)] // without air, there is no liquid water
    public void People_flee_from_a_rising_sea(double relief, double sea, int growth, bool flee, bool isThreatened,
    double air = 100000, double height = 0.6)
    {
        world.elevationRange = relief;
        world.baseSeaLevel = sea;
        city.elevation = height;
        world.airPressure = air;
        world.baseHeat = 295400; // at 300 K, all water is liquid
        world.effects.AddEvent("Rain", Effect.Water, growth);
        Assert.Equal((flee, isThreatened), (city.isEvacuating(), city.isThreatened()));
        city.population = 1000;
        Assert.Equal(flee, city.cityPopulationGrowthStatus() == 0); // more people leave than are born
    }

    /// <summary>
    /// Tests that a world with a single city has exactly the same growth as the city. Both have to add the causes in the same
    /// order, because that decides how the sum is rounded.
    /// </summary>
    [Fact]
    public void A_world_with_one_city_grows_as_the_city_does()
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
        Assert.All(Enumerable.Range(1, 100), people =>
        {
            city.population = 100.1 * people;
            Assert.True(city.isEvacuating());
            Assert.Equal(world.updatePopulationGrowthStatus(), city.cityPopulationGrowthStatus());
        });
    }

    [Fact]
    public void Cities_share_what_the_biosphere_brings()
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
    public void Only_a_living_planet_has_room_for_all()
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
    public void Species_find_places_in_all_cities()
    {
        world.isUsingBiospheres = true;
        city.population = 1000;
        Add(BiomassDecrease3CoralReef, 2);
        Add(BiomassIncrease1SoilFarm, 5);
        Assert.Equal((6, 5), (world.aquaticSpeciesSlots(), world.terrestrialSpeciesSlots()));
    }

    [Fact]
    public void Costs_and_lights()
    {
        Assert.Equal((1000, 0), (city.demolishPrice(), city.mapLightCount()));
        city.population = 50_000_000;
        world.difficulty = QVGameDifficulty.Expert;
        Add(Habitations3HabDome, 4);
        Add(HeatIncrease2Borehole, 1);
        Assert.Equal(50_000_014, city.demolishPrice());
        Assert.Equal((-0.5, -7), (city.populationMaintenanceCost(), city.facilityMaintenanceCost()));
        city.population = 1;
        world.planetSize = QVPlanetSize.Normal;
        Assert.Equal((1, 1), (city.mapRadius(), city.mapLightCount()));
    }

    static readonly IEqualityComparer<(double, double)> Close =
        EqualityComparer<(double, double)>.Create((a, b) => Math.Abs(a.Item1 - b.Item1) + Math.Abs(a.Item2 - b.Item2) < 1e-6);

    void Add(QVFacilityType type, int level) => city.facilities.Add(new(city) { type = type, level = level, levelMax = level });
}
