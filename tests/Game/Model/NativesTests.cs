using System.Numerics;
using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

public class NativesTests : GameTest
{
    /// <summary>A green world that suits its natives perfectly.</summary>
    static QVGame Home()
    {
        var world = World("Cretacea");
        world.SetupPlanetSpecifics();
        world.biomass = QVConstants.QVGameMaximumBiomass(world.planetSize) * 0.5;
        world.natives.PopulateNatives(world, false);
        world.natives.heatTolerance = Around(world.heat());
        world.natives.pressureTolerance = Around(world.airPressure);
        world.natives.oxygenTolerance = Around(world.oxygenContent);
        world.natives.waterTolerance = Around(world.seaLevel());
        return world;

        static Vector2 Around(double value) => new((float)value - 100, (float)value + 100);
    }

    /// <summary>On the highest mountain.</summary>
    static QVVillage Settle(QVGame world, string name = "Ur")
    {
        var village = new QVVillage(name, 0.5, 0.5, 1)
        {
            techLevel = NativeTechnologyLevel.BronzeAge,
            aggressionLevel = NativeAggressionLevel.Defensive,
            religionType = NativeReligionType.Animism,
            population = 1000,
            originalPopulation = 1000,
        };
        world.natives.villages.Add(village);
        return village;
    }

    [Theory]
    [InlineData(0, 0.5, 1)]
    [InlineData(50, 0.25, 1)]
    [InlineData(-50, 0.25, 1)]
    [InlineData(100, 0, 0)] // they can't live there any more
    [InlineData(150, 0, 0)]
    public void What_is_done_to_the_air_is_felt_in_the_villages(double change, float happiness, int left)
    {
        var world = Home();
        var village = Settle(world);
        world.airPressure += change;
        Assert.Equal(happiness, village.happiness(), 0.001);
        world.natives.IncrementWithCount(1);
        Assert.Equal(left, world.natives.villages.Count);
        Assert.Equal(1 - left, world.natives.extinctVillages.Count);
    }

    [Fact]
    public void All_missions_have_texts_and_prices()
    {
        var world = Home();
        var village = Settle(world);
        Assert.Equal(["Scouting Ahead", "We Come in Peace", "A Show of Strength"], QVNativeMission.OfferedTo(village).Select(mission => mission.title));
    }
}
