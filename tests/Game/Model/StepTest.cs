using static Verdanova.World.QVFacilityType;

namespace Verdanova.Tests;

/// <summary>The base class of tests in which a world with one city advances.</summary>
public abstract class StepTest : GameTest
{
    protected readonly QVGame world;
    protected readonly QVCity city;

    protected StepTest()
    {
        world = World();
        city = new(null, 0.5, 0.5, 0.6) { name = "Here", population = 1000, previousPopulation = 1000 };
        world.cities.Add(city);
        AddFacility(city, Habitations2HabComplex);
    }

    /// <summary>Advances the world after all cached values have expired.</summary>
    protected void Step(int count, int? realCount = null)
    {
        Clock.Advance(TimeSpan.FromSeconds(5));
        world.incrementResources(count, realCount ?? count);
    }

    protected string[] GetNewsTitles() => [.. world.notificationHistory.Select(entry => entry.ValueForKey("title")!)];

    protected void MakeHabitable()
    {
        world.baseHeat = 295400;
        world.airPressure = 100000;
        world.oxygenContent = 210000; // 300 K: all water is liquid
        world.baseSeaLevel = 600000;
        world.biomass = 300000;
        world.HoldSteady(Effect.Heat);
    }

    /// <summary>Sets the sea level, and makes the sea rise by a centimeter per minute.</summary>
    protected void RaiseSea(double sea)
    {
        world.baseHeat = 295400;
        world.airPressure = 100000;
        world.baseSeaLevel = sea;
        world.HoldSteady(Effect.Heat);
        if (world.effects.totalEffectForZone(Effect.Water) == 0)
            world.effects.AddEvent("Rain", Effect.Water, 1);
    }

    /// <summary>Adds a finished facility without showing a notice.</summary>
    protected static void AddFacility(QVCity city, QVFacilityType type) => city.facilities.Add(new(city)
    {
        type = type,
        level = 1,
        levelMax = 1,
    });

    protected static EqualityComparer<(double, double)> PairsWithin(double tolerance)
    {
        return EqualityComparer<(double, double)>.Create(AreClose);

        bool AreClose((double, double) a, (double, double) b) =>
            Math.Abs(a.Item1 - b.Item1) <= tolerance && Math.Abs(a.Item2 - b.Item2) <= tolerance;
    }
}
