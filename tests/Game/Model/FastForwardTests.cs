using Verdanova.Game;
using static Verdanova.Game.QVFacilityType;

namespace Verdanova.Tests;

public class FastForwardTests : GameTest
{
    readonly QVGame world;

    public FastForwardTests() => world = World();

    [Theory]
    [InlineData(24, 0, 96)]
    [InlineData(24, 10, 64)]
    [InlineData(24, 24, 0)]
    [InlineData(24, 30, 0)]
    [InlineData(40, 0, 120)]
    public void More_hours_are_cheaper(int hours, int owned, int points)
    {
        QVArchiver.Save(owned, QVConstants.QVFastForwardTokens);
        Assert.Equal(points, world.FastForwardOPCost(hours, false));
    }

    [Fact]
    public void An_hour()
    {
        var city = new QVCity(null, 0.5, 0.5, 0.9) { population = 1000 };
        world.cities.Add(city);
        QVFacilityType[] types = [HeatIncrease1HeatingCluster, WaterIncrease1CloudSeeder, OxygenIncrease1OxygenPlant];
        foreach (var type in types)
            city.facilities.Add(new(city) { type = type, level = 1, levelMax = 1 });
        (world.increments, world.lastIndependenceIncrement, world.money) = (100, 90, 500);
        world.trappistTimer.startCountdown();
        QVArchiver.Save(3, QVConstants.QVFastForwardTokens);

        world.FastForward(1, watchedAd: true);
        // Warmth melts ice, but that is no more water.
        Assert.Equal((218240, 100240, 1980, 500), (world.baseHeat, world.baseSeaLevel, world.oxygenContent, world.money));
        Assert.Equal((1900, 1890, 0), (world.increments, world.lastIndependenceIncrement, world.trappistTimer.iterations));
        Assert.Equal(1030, city.population, 0.01); // half a birth a minute
        Assert.Equal(3, QVArchiver.LoadInt(QVConstants.QVFastForwardTokens));

        world.FastForward(5, watchedAd: false);
        Assert.Equal((0, 6, 6), (QVArchiver.LoadInt(QVConstants.QVFastForwardTokens), world.fastForwardHours,
            QVArchiver.LoadInt(QVConstants.QVFastForwardHours)));
    }

    [Fact]
    public void Air_and_soletta_warm_the_world_once()
    {
        world.effects.addEntryWithEffects("Volcano", new("pressure", "1000"));
        (world.orbit.hasBuiltSoletta, world.orbit.solettaGoal) = (true, 250000);
        world.FastForward(24, watchedAd: true);
        Assert.Equal((250000, 1_440_610, 100000), (world.heat(), world.airPressure, world.baseSeaLevel), Near);
    }

    static readonly EqualityComparer<(double, double, double)> Near = EqualityComparer<(double, double, double)>.Create((a, b) =>
        Math.Abs(a.Item1 - b.Item1) < 0.1 && a.Item2 == b.Item2 && a.Item3 == b.Item3);
}
