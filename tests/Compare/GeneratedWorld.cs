using System.Globalization;
using Verdanova.Game;
using Verdanova.Look;

namespace Verdanova.Compare;

/// <summary>
/// Makes a world that depends on nothing but a seed. Most of these worlds are close to what people can live with, so that a lot
/// happens on them: cities drown, species die out, money runs out.
/// </summary>
sealed class GeneratedWorld(int seed)
{
    static readonly string[] planets = ["Mars", "Mars", "Earth", "Venus", "Ceres", "Mars"];

    /// <summary>The effects that events can leave behind, and their largest amount per minute.</summary>
    static readonly (string Kind, int Maximum)[] effects =
    [
        ("heat", 150), ("pressure", 150), ("oxygen", 150), ("water", 300),
        ("biomass", 3000), ("money", 100), ("population", 3000), ("habitations", 100_000),
    ];

    readonly Random random = new(seed);
    QVGame world = new();

    public QVGame Make()
    {
        world = QVGame.Current = new QVGame(planets[random.Next(planets.Length)])
        {
            hasStarted = true,
            difficulty = (QVGameDifficulty)random.Next(1, 4),
            factionID = (QVFaction)random.Next((int)QVFaction.Count),
            money = Between(0, 20_000),
        };
        SetClimate();
        if (OneIn(4)) AddDesignedSpecies();
        for (var count = random.Next(6); count > 0; count--) AddCity(count);
        for (var count = random.Next(4); count > 0; count--) AddOutpost(count);
        if (OneIn(3)) AddVillage();
        AddEffects();
        AddSatellites();
        if (OneIn(3)) world.mineBoostSecondsRemaining = random.Next(7200);
        if (OneIn(3)) world.cultureBoostSecondsRemaining = random.Next(7200);
        return world;
    }

    void SetClimate()
    {
        if (OneIn(4))
        {
            world.baseHeat = Between(100_000, 1_000_000);
            return;
        }
        world.airPressure = Between(45_000, 155_000);
        world.oxygenContent = Between(175_000, 245_000);
        world.baseHeat = Between(236_000, 338_000) - world.naturalHeatFromPressure();
        world.baseSeaLevel = world.idealSeaLevel * Between(0.2, 1.8);
        world.biomass = Between(0, 900_000);
    }

    void AddDesignedSpecies()
    {
        world.isUsingBiospheres = true;
        world.biosphere = LateWorld.Make().biosphere;
        foreach (var species in world.biosphere.allOrganisms()) species.currentHealth = Between(0, 140);
    }

    void AddCity(int number)
    {
        var city = new QVCity($"City {number}", Between(0, 1), Between(0, 1), ChooseElevation()) { population = Math.Pow(10, Between(1, 8)) };
        world.cities.Add(city);
        for (var count = random.Next(6); count > 0; count--) city.addFacilityOfLevel(ChooseFacility(), random.Next(1, 4));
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
        var outpost = new QVOutpost { siteID = $"outpost {number}", name = $"Outpost {number}", x = Between(0, 1), y = 0.5, elevation = elevation };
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
                resourceScarcity = 1,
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
        if (OneIn(6)) orbit.hasBuiltSkyFarm = true;
        else if (OneIn(3)) Begin(orbit.constructSkyFarm);
        if (OneIn(3)) Begin(orbit.constructSpaceElevator);
    }

    /// <summary>Starts a construction that ends at some time in the next day.</summary>
    void Begin(RKCountdown construction)
    {
        construction.startCountdown();
        construction.incrementWithCount(random.Next(43_200));
    }

    /// <summary>Every third place is just above the sea, where a small change can drown it.</summary>
    double ChooseElevation()
    {
        var seaLevel = world.seaLevel(true) / world.elevationRange;
        return OneIn(3) ? Math.Clamp(seaLevel + Between(-0.001, 0.02), 0, 1) : Between(0.2, 1);
    }

    QVFacilityType ChooseFacility() => (QVFacilityType)random.Next(1, (int)QVFacilityType.Count);

    double Between(double low, double high) => low + (high - low) * random.NextDouble();

    bool OneIn(int count) => random.Next(count) == 0;
}
