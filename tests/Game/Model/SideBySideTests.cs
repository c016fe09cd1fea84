using System.Text;
using Verdanova.Engine;
using static Verdanova.World.QVFacilityType;

namespace Verdanova.Tests;

public class SideBySideTests : GameTest
{
    /// <summary>
    /// Tests that everything in a world uses the values of that world, even while another one is in play. Two different worlds
    /// live for a day, each of them once in play and once while the other one is. The order in which they advance changes.
    /// </summary>
    [Fact]
    public void Worlds_live_side_by_side_as_each_does_alone()
    {
        byte[][] saves = [Records.Write(CreateIcyWorld()), Records.Write(CreateHabitableWorld())];
        var worldsInPlay = Array.ConvertAll(saves, static save => Records.Read<QVGame>(save));
        var otherWorlds = Array.ConvertAll(saves, static save => Records.Read<QVGame>(save));

        for (var halfHour = 0; halfHour < 48; halfHour++)
        {
            Clock.Advance(TimeSpan.FromMinutes(30));
            int[] order = halfHour % 3 == 0 ? [0, 1] : [1, 0];
            foreach (var index in order)
            {
                Advance(worldsInPlay[index], worldInPlay: worldsInPlay[index], seed: halfHour);
                Advance(otherWorlds[index], worldInPlay: worldsInPlay[1 - index], seed: halfHour);
            }
        }

        foreach (var (expected, world) in worldsInPlay.Zip(otherWorlds))
        {
            Assert.Equal(Describe(expected), Describe(world));
            foreach (var owner in (QVGame[])[world, world.Copy()])
                Assert.All(WorldPart.FindPartsOf(owner), part => Assert.Same(owner, part.World));
        }
    }

    /// <summary>
    /// Tests that the copy of a world that lives through a forecast shares nothing with the world that a step changes.
    /// </summary>
    [Fact]
    public void A_forecast_does_not_change_the_world()
    {
        foreach (var world in (QVGame[])[CreateIcyWorld(), CreateHabitableWorld()])
        {
            var before = Describe(world);
            world.GetForecast().GetValue(QVGame.WorldForecast.MaxMinutes, QVFacilityZone.Heat);
            var after = Describe(world);
            Assert.True(after.SequenceEqual(before), "A forecast has changed the world itself. Copy the object with these values " +
                $"in OnCopied of its WorldPart, or in QVGame.Copy: {string.Join(", ", after.Except(before))}");
        }
    }

    /// <summary>Tests that a loaded world finds all of its parts, because it only looks for them in other parts.</summary>
    [Fact]
    public void Only_worlds_and_their_parts_contain_parts()
    {
        var owners = typeof(QVGame).Assembly.GetExportedTypes().Where(static type => WorldPart.FindPartFields(type).Length > 0);
        Assert.Equal([typeof(QVGame), typeof(QVGeneratedWorld)],
            owners.Where(static type => !type.IsAssignableTo(typeof(WorldPart))).OrderBy(static type => type.Name));
    }

    static void Advance(QVGame world, QVGame worldInPlay, int seed)
    {
        QVGame.Current = worldInPlay;
        SeededRandom.Shared.Seed(seed);
        world.AdvanceMinutes(30);
        CloseNotices();
    }

    /// <summary>Returns everything that the world would save, as lines of text.</summary>
    static string[] Describe(QVGame world) => Encoding.UTF8.GetString(Records.Write(world, indented: true)).Split('\n');

    /// <summary>Creates a world where nobody can live outside.</summary>
    static QVGame CreateIcyWorld()
    {
        var world = CreateWorld();
        world.difficulty = QVGameDifficulty.Beginner;
        world.HoldSteady(Effect.Water);
        return world;
    }

    /// <summary>Creates a world with designed species, where people live outside.</summary>
    static QVGame CreateHabitableWorld()
    {
        var world = CreateWorld();
        world.difficulty = QVGameDifficulty.Expert;
        world.isUsingBiospheres = true;
        world.airPressure = QVConstants.IdealPressure;
        world.oxygenContent = QVConstants.IdealOxygen;
        world.SetHeat(QVConstants.IdealHeat);
        world.baseSeaLevel = world.idealSeaLevel;
        world.environmentalism = 0.3;
        world.economy = -0.5;
        world.politics = 0.5;
        world.values = -0.2;
        world.HoldSteady(Effect.Heat, Effect.Pressure, Effect.Oxygen, Effect.Water);
        return world;
    }

    /// <summary>Creates a world with everything: natives, a moon base, and all kinds of work in progress.</summary>
    static QVGame CreateWorld()
    {
        var world = QVGame.Current = LateWorld.Create();
        world.eris.countdown.stopCountdown(); // random events only happen in the world in play
        world.hasAchievedFlora = true; // the reward for the first life goes to the player, not to the world
        world.hasAchievedFauna = true;

        var capital = world.cities[0];
        var constructionSite = new QVFacility(capital);
        capital.facilities.Add(constructionSite);
        constructionSite.StartConstruction(HeatIncrease2Borehole);
        world.cities[1].addFacilityOfLevel(WaterIncrease1CloudSeeder, 2).StartUpgrade();
        world.outposts[0].modules[0].resourceQuantity = 2000; // runs out within the day
        world.StartResearch(BiomassIncrease1SoilFarm); // has another name on worlds with designed species

        var moon = world.orbit.moons[0];
        moon.population = 1000;
        moon.addFacilityOfLevel(Habitations1HabUnit, 3);
        world.orbit.hasBuiltSpaceElevator = true;
        world.orbit.elevatorBase = capital.siteID;
        world.orbit.StartConstruction(QVSatelliteType.Soletta);

        var village = new QVVillage("Ur", 0.2, 0.2, 1) { hasDome = true, hasTradeTreaty = true };
        world.natives.villages.Add(village);
        QVNativeMission.GetMissionsFor(village)[0].Start();
        return world;
    }
}
