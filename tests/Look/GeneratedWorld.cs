using System.Globalization;

namespace Verdanova.Look;

/// <summary>
/// Creates a random world. The same seed always results in the same world. Most of these worlds are habitable or almost so, which
/// makes a lot happen: cities are flooded, species die out, and money runs out.
/// </summary>
public sealed class GeneratedWorld(int seed)
{
    const int IncrementsPerDay = QVGame.MinutesPerDay * QVMine.IncrementsPerMinute;

    static readonly string[] planets = ["Mars", "Mars", "Earth", "Venus", "Ceres", "Mars"];

    /// <summary>The lasting effects that events can have, and their maximum amounts per minute.</summary>
    static readonly (string Kind, int Maximum)[] effects =
    [
        ("heat", 150), ("pressure", 150), ("oxygen", 150), ("water", 300),
        ("biomass", 3000), ("money", 100), ("population", 3000), ("habitations", 100_000),
    ];

    readonly Random random = new(seed);
    QVGame world = new();

    public QVGame Create()
    {
        world = QVGame.Current = new QVGame(planets[random.Next(planets.Length)])
        {
            hasStarted = true,
            difficulty = (QVGameDifficulty)random.Next(1, 4),
            factionID = (QVFaction)random.Next((int)QVFaction.Count),
            money = Between(0, 20_000),
        };

        SetClimate();
        if (OneIn(4))
            AddDesignedSpecies();
        for (var count = random.Next(6); count > 0; count--)
            AddCity(count);
        for (var count = random.Next(4); count > 0; count--)
            AddOutpost(count);
        if (OneIn(3))
            AddVillage();

        AddEffects();
        AddSatellites();

        if (OneIn(3))
            world.mineBoostSecondsRemaining = random.Next(7200);
        if (OneIn(3))
            world.cultureBoostSecondsRemaining = random.Next(7200);
        return world;
    }

    void SetClimate()
    {
        var isExtreme = OneIn(4);
        if (isExtreme)
        {
            world.baseHeat = Between(100_000, 1_000_000);
            return;
        }

        // These ranges are slightly larger than the ranges in which people can live.
        world.airPressure = Between(45_000, 155_000);
        world.oxygenContent = Between(175_000, 245_000);
        world.SetHeat(Between(236_000, 338_000));
        world.baseSeaLevel = world.idealSeaLevel * Between(0.2, 1.8);
        world.biomass = Between(0, 900_000);
    }

    void AddDesignedSpecies()
    {
        world.isUsingBiospheres = true;
        world.biosphere = LateWorld.Create().biosphere;
        foreach (var species in world.biosphere.allOrganisms())
            species.currentHealth = Between(0, 140);
    }

    void AddCity(int number)
    {
        var city = new QVCity($"City {number}", Between(0, 1), Between(0, 1), ChooseElevation())
        {
            population = Math.Pow(10, Between(1, 8)),
        };
        world.cities.Add(city);
        for (var count = random.Next(6); count > 0; count--)
            city.addFacilityOfLevel(ChooseFacility(), random.Next(1, 4));
        for (var count = random.Next(3); count > 0; count--)
        {
            var facility = new QVFacility(city);
            city.facilities.Add(facility);
            facility.beginConstructionOfType(ChooseFacility());
        }
    }

    void AddOutpost(int number)
    {
        var elevation = ChooseElevation();
        var outpost = new QVOutpost
        {
            siteID = $"outpost {number}",
            name = $"Outpost {number}",
            x = Between(0, 1),
            y = 0.5,
            elevation = elevation,
        };
        for (var level = 1; level <= 3; level++)
        {
            outpost.modules.Add(new QVMine
            {
                moduleID = $"mine {number}-{level}",
                outpostID = outpost.siteID,
                elevation = elevation + Between(-0.01, 0.03),
                level = level,
                resourceID = QVMineResource.Iron,
                resourceQuantity = Math.Pow(10, Between(3, 7)),
                Richness = 1,
            });
        }
        world.outposts.Add(outpost);
    }

    void AddVillage()
    {
        var village = new QVVillage("Ur", 0.2, 0.2, ChooseElevation())
        {
            population = 1000,
            hasDome = OneIn(2),
            hasTradeTreaty = OneIn(2),
            baseHappiness = 0.5f,
        };
        world.natives.villages.Add(village);
    }

    void AddEffects()
    {
        foreach (var (kind, maximum) in effects)
        {
            if (!OneIn(3)) continue;

            var amount = random.Next(-maximum, maximum);
            world.effects.addEntryWithEffects($"Effect on {kind}", new(kind, amount.ToString(CultureInfo.InvariantCulture)));
        }
    }

    void AddSatellites()
    {
        var orbit = world.orbit;
        if (OneIn(3))
        {
            orbit.hasBuiltSoletta = true;
            orbit.solettaGoal = Between(230_000, 340_000);
        }
        else if (OneIn(3))
        {
            Begin(orbit.constructSoletta);
        }
        if (OneIn(6))
            orbit.hasBuiltSkyFarm = true;
        else if (OneIn(3))
            Begin(orbit.constructSkyFarm);
        if (OneIn(3))
            Begin(orbit.constructSpaceElevator);
    }

    /// <summary>Starts construction, and skips up to a day of it.</summary>
    void Begin(RKCountdown construction)
    {
        construction.startCountdown();
        construction.incrementWithCount(random.Next(IncrementsPerDay));
    }

    /// <summary>
    /// Returns a random elevation. A third of all places are so close to the sea that a small change can flood them.
    /// </summary>
    double ChooseElevation()
    {
        var seaLevel = world.seaLevel(true) / world.elevationRange;
        return OneIn(3) ? Math.Clamp(seaLevel + Between(-0.001, 0.02), 0, 1) : Between(0.2, 1);
    }

    QVFacilityType ChooseFacility() => (QVFacilityType)random.Next(1, (int)QVFacilityType.Count);

    double Between(double low, double high) => low + (high - low) * random.NextDouble();

    bool OneIn(int count) => random.Next(count) == 0;
}
