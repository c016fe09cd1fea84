namespace Verdanova.Tests;

public class GrowthTests : GameTest
{
    [Fact]
    public void Growth_rates_are_cached_for_two_seconds()
    {
        var world = World();
        Assert.Equal(0, world.pressureGrowthStatus());
        AddEvent(world, Effect.Pressure, 100);
        Clock.Advance(TimeSpan.FromSeconds(2));
        Assert.Equal(0, world.pressureGrowthStatus());
        Clock.Advance(TimeSpan.FromMilliseconds(1));
        Assert.Equal(100, world.pressureGrowthStatus());
    }

    [Fact]
    public void Thicker_air_warms_the_world_and_melts_ice()
    {
        var world = World();
        world.baseHeat = 250000;
        world.airPressure = 1000;
        world.baseSeaLevel = 100000;
        AddEvent(world, Effect.Pressure, 2000);
        AddEvent(world, Effect.Heat, 8);
        Assert.Equal(8 + 2000 * 0.046, world.heatGrowthStatus(), 1e-9); // 100 mK
        Assert.Equal(100, world.waterGrowthStatus(), 1e-9); // a thousandth of all water
    }

    [Theory]
    [InlineData(199999, 0)]
    [InlineData(299999, 100)]
    [InlineData(300000.4, 0)]
    [InlineData(399999, -100)]
    [InlineData(400001, 0)]
    public void Warming_raises_the_sea_until_all_ice_has_melted_and_then_lowers_it(double heat, double change)
    {
        var world = World();
        world.baseHeat = heat;
        world.airPressure = 0;
        world.baseSeaLevel = 100000;
        AddEvent(world, Effect.Heat, 100);
        Assert.Equal(change, world.seaLevelChangeFromHeatChange(), 1e-9);
    }

    [Fact]
    public void Growth_is_the_sum_of_facilities_events_births_and_costs()
    {
        var world = World();
        world.money = 0;
        var city = new QVCity("", 0.1, 0.5, 1) { population = 1000 };
        var colony = world.orbit.moons[0];
        world.cities.Add(city);
        world.HoldSteady(Effect.Heat);

        city.addFacilityOfLevel(QVFacilityType.HeatIncrease1HeatingCluster, 3); // 4 mK at level 1, and twice as much at level 3
        city.addFacilityOfLevel(QVFacilityType.HeatIncrease1HeatingCluster, 1).isDisabled = true;
        city.effects.AddEvent("Festival", Effect.Population, 5);
        colony.addFacilityOfLevel(QVFacilityType.Habitations1HabUnit, 1); // brings 100 people

        Assert.Equal(8, world.heatGrowthStatus());
        // 0.5 for the 1,000 people in the city, and the minimum of 0.1 for the colony.
        Assert.Equal(5 + 0.5 + 0.1, world.populationGrowthStatus(), 1e-6);
        Assert.Equal(-1.5 - 0.5, world.moneyGrowthStatus());

        world.orbit.hasBuiltSpaceElevator = true;
        world.orbit.elevatorBase = city.siteID;
        Assert.Equal(250 + 100 + 5 + 0.5 + 0.1, world.updatePopulationGrowthStatus(), 1e-6);
        Assert.Equal(50 - 1.5 - 0.5, world.updateMoneyGrowthStatus());

        colony.population = 0;
        Assert.Equal(250 + 5 + 0.5, world.updatePopulationGrowthStatus(), 1e-6);
    }

    [Fact]
    public void Values_that_are_0_do_not_decrease_except_money()
    {
        var world = World("Mercury");
        world.baseHeat = world.airPressure = world.oxygenContent = world.baseSeaLevel = world.biomass = world.money = 0;
        Effect[] effects = [Effect.Heat, Effect.Pressure, Effect.Oxygen, Effect.Water, Effect.Biomass, Effect.Population,
            Effect.Money];
        foreach (var effect in effects)
            AddEvent(world, effect, -5);
        Assert.Equal((0, 0, 0, 0, 0, 0, -5), (world.heatGrowthStatus(), world.pressureGrowthStatus(), world.oxygenGrowthStatus(),
            world.waterGrowthStatus(), world.biomassGrowthStatus(), world.populationGrowthStatus(), world.moneyGrowthStatus()));
        Assert.False(world.isAnythingChanging());
    }

    static void AddEvent(QVGame world, Effect effect, int amount) => world.effects.AddEvent($"{effect}", effect, amount);
}
