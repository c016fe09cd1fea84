using Verdanova.Engine;

namespace Verdanova.Tests;

public class HabitabilityTests : GameTest
{
    /// <summary>
    /// Creates Mars with ideal conditions. At 300 K, all water is liquid, so the sea is at its ideal level of 600,000 cm.
    /// </summary>
    static QVGame CreateIdealWorld()
    {
        var world = World();
        world.airPressure = 100000;
        world.oxygenContent = 200000;
        world.baseSeaLevel = 600000;
        world.SetHeat(300000);
        world.biomass = QVConstants.QVGameMaximumBiomass(world.planetSize);
        return world;
    }

    [Theory]
    [InlineData(100000, 200000, 600000, 1, 1)]
    [InlineData(300000, 200000, 600000, 1, 0.6)] // the score of the air pressure is -1
    [InlineData(100000, 1000000, 600000, 1, 0.8)]
    [InlineData(100000, 200000, 300000, 0.5, 0.8)]
    [InlineData(9000000, 0, 0, 0, 0)]
    public void The_habitability_score_is_the_mean_of_five_scores(double pressure, double oxygen, double sea, double life,
        double score)
    {
        var world = CreateIdealWorld();
        world.airPressure = pressure;
        world.oxygenContent = oxygen;
        world.baseSeaLevel = sea;
        world.SetHeat(300000);
        world.biomass *= life;
        Assert.Equal(score, world.habitabilityScore(), 1e-6);
    }

    [Fact]
    public void A_world_without_an_elevation_range_has_a_habitability_score_of_0() =>
    Assert.Equal(0, World("Kepler").habitabilityScore());

    [Fact]
    public void The_habitability_depends_on_climate_biomass_and_sea()
    {
        var world = CreateIdealWorld();
        Assert.Equal((true, true, "Paradise"), GetHabitability()); // 300 K is within the range of a paradise

        world.baseHeat += 10000;
        Assert.Equal((true, true, "Habitable"), GetHabitability());

        world.biomass *= 0.3;
        Assert.Equal((true, false, "Plantlife"), GetHabitability());

        world.baseSeaLevel = world.idealSeaLevel * 0.25;
        world.baseHeat -= 10000;
        Assert.Equal((false, false, "Barren"), GetHabitability()); // the sea has to be higher than the minimum

        world.orbit.hasBuiltSkyFarm = true;
        Assert.Equal((false, true, "Habitable"), GetHabitability());

        (bool, bool, string) GetHabitability()
        {
            world.seaLevel(true);
            return (world.canSupportFlora(), world.canSupportFauna(), world.habitabilityDesc());
        }
    }

    [Theory]
    [InlineData(QVFacilityZone.Heat, 272650, 301350, 301350.01)]
    [InlineData(QVFacilityZone.Pressure, 95000, 104999.99, 105000)]
    [InlineData(QVFacilityZone.Oxygen, 199500, 220499.98, 220500)]
    [InlineData(QVFacilityZone.Water, 570000, 629999.97, 630000)]
    [InlineData(QVFacilityZone.Biomass, 0.95, 2, 0.9499)]
    [InlineData(QVFacilityZone.Population, double.NaN, double.NaN, 1)]
    public void Paradise_requires_values_within_bounds(QVFacilityZone zone, double min, double max, double outside)
    {
        var world = World();
        if (!double.IsNaN(min))
            Assert.True(world.isZoneParadise(min, zone) && world.isZoneParadise(max, zone));
        Assert.False(world.isZoneParadise(outside, zone));
    }

    [Fact]
    public void Paradise_for_the_Sons_of_Hephaestus_is_the_original_climate()
    {
        var world = World();
        world.SetupPlanetSpecifics();
        Assert.True(world.isParadiseForFaction(QVFaction.Sons));
        Assert.Equal((218028.06, 287000), (world.factionGoalStats(QVFacilityZone.Heat, QVFaction.Sons),
            world.factionGoalStats(QVFacilityZone.Heat, QVFaction.FFI)));

        world.airPressure += 5001;
        Assert.False(world.isParadiseForFaction(QVFaction.Sons));
    }

    [Fact]
    public void Asking_for_a_population_goal_is_reported_as_an_error()
    {
        var messages = new List<string>();
        void Listen(string name, IReadOnlyDictionary<string, object> values) =>
            messages.Add($"{name}: {string.Join(' ', values.Values)}");
        Tracking.Tracked += Listen;
        Assert.Equal(0, World().factionGoalStats(QVFacilityZone.Population, QVFaction.Gaians));
        Tracking.Tracked -= Listen;
        Assert.Equal(["ERROR: Faction Goal Lookup: Gaians Population"], messages);
    }

    [Fact]
    public void Each_faction_has_its_own_victory_requirement()
    {
        var world = World();
        var city = new QVCity { population = 500000000 - 1 };
        world.cities.Add(city);
        world.researchLog = [.. Enum.GetValues<QVFacilityType>().Skip(1).SkipLast(2)];
        world.resourceLog = [.. Enum.GetValues<QVMineResource>().SkipLast(1)];
        world.money = 999999;
        Assert.All(Enum.GetValues<QVFaction>().SkipLast(1), faction => Assert.False(MeetsRequirement(faction)));

        city.population++;
        world.ClearPopulationCaches();
        world.researchLog.Add(QVFacilityType.Population3Spaceport);
        world.money++;
        Assert.Equal([QVFaction.UNSA, QVFaction.Horizon, QVFaction.FFI],
            Enum.GetValues<QVFaction>().SkipLast(1).Where(MeetsRequirement));

        bool MeetsRequirement(QVFaction faction)
        {
            world.factionID = faction;
            return world.MeetsFactionVictoryRequirement();
        }
    }

    [Theory]
    [InlineData("Mars", 1, "Achieve Independence", "Independence")]
    [InlineData("Earth", 1, "Achieve Unification", "Unification")]
    [InlineData("Lethe", 0.33, "Repopulate Lethe", "Investigation")]
    [InlineData("Lethe", 0.34, "Find a Cure", "Cure")]
    [InlineData("Damu", 0, "Decrypt Artifact", "Decryption")]
    [InlineData("Vaalbara", 1, "Achieve Independence", "Completion")]
    public void The_victory_requirement_is_named_after_the_world(string planet, double independence, string requirement,
        string term) =>
        Assert.Equal((requirement, term),
            (QVGame.VictoryRequirementForWorld(planet, independence), QVGame.VictoryTerm(planet, independence)));

    [Fact]
    public void Leaderboards_keep_the_best_score()
    {
        foreach (var (planet, people) in (ReadOnlySpan<(string, double)>)[("Ceres", 100), ("Mars", 1001), ("Mars", 11)])
        {
            var world = World(planet);
            world.cities.Add(new() { population = people });
            world.independence = 0.5;
            world.updateScore();
        }
        Assert.Equal(("500", false), (Device.Settings.GetString("Leaderboard Mars"), Device.Settings.Has("Leaderboard Ceres")));
    }
}
