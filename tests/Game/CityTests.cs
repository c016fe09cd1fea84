using Verdanova.Game;
using static Verdanova.Game.QVFacilityType;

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
    [InlineData(0.4, 5, 0, 1, 500)] // an empty city can always begin anew
    [InlineData(24, 0, 0, 1, 25)]
    [InlineData(24.5, 0, 0, 2, 50)]
    [InlineData(60, 2, 0, 1, 100)]
    [InlineData(60, 2, 3, 4, 100)]
    [InlineData(100000, 13, 0, 0, 250000)]
    [InlineData(100000, 15, 0, 0, 1000000)]
    [InlineData(2e12, 30, 0, 4, 0)]
    public void People_make_room_for_facilities(double people, int facilities, int bought, int slots, double next)
    {
        (city.population, city.purchasedFacilities) = (people, bought);
        for (var i = 0; i < facilities; i++) city.facilities.Add(new(city) { type = HeatIncrease1HeatingCluster });
        Assert.Equal((slots, next), (city.FacilitySlotsAvailable(), city.facilityNextThreshold()));
    }

    [Fact]
    public void A_moon_has_room_by_its_size()
    {
        var moon = new QVMoon { size = QVPlanetSize.Huge };
        Assert.Equal(15, moon.FacilitySlotsAvailable());
        for (var i = 0; i < 16; i++) moon.facilities.Add(new(moon));
        Assert.Equal(-1, moon.FacilitySlotsAvailable());
    }

    [Fact]
    public void A_minute_in_a_city()
    {
        city.population = 10000;
        Add(Habitations2HabComplex, 2);
        Add(Population1ChildrensCreche, 1);
        city.effects.addEntryWithEffects("Festival", new("population", "-4"));
        world.effects.addEntryWithEffects("Shelters", new("habitations", "50"));
        (world.politics, world.birthrateBoostSecondsRemaining) = (-0.6, 1);
        Assert.Equal(0.005, city.naturalPopulationConsumptionRate(), 1e-9); // nobody is housed yet
        city.IncrementPopulationValues(30);
        // 10 from the crèche, 4 leave, then 0.1 % of those are born; democracy makes the first and the last 1.3 times as many.
        Assert.Equal(10000 + 13 - 4 + 10009 * 0.001 * 1.3, city.population, 1e-3);
        Assert.Equal(3800, city.habitations);
    }

    [Fact]
    public void Nobody_comes_to_an_empty_city()
    {
        (city.population, city.habitations) = (0.4, 100);
        Add(Population1ChildrensCreche, 1);
        city.IncrementPopulationValues(30);
        Assert.Equal((0.4, 0, 0), (city.population, city.habitations, city.naturalPopulationGrowthRate()));
    }

    [Fact]
    public void The_elevator_brings_most_people_to_its_foot()
    {
        var other = new QVCity("There", 0.1, 0.5, 0.6);
        world.cities.Add(other);
        (world.orbit.hasBuiltSpaceElevator, world.orbit.elevatorBase) = (true, city.siteID);
        city.population = other.population = 1;
        city.IncrementPopulationValues(30);
        other.IncrementPopulationValues(30);
        Assert.Equal((251.1, 101.1), (city.population, other.population), Close);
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
