namespace Verdanova.Tests;

public class FloodTests : GameTest
{
    [Theory]
    [InlineData("Mars")]
    [InlineData("Venus")] // one mountain is much higher than all others
    [InlineData("Vaalbara")] // begins with nine times as much water as would cover all land
    [InlineData("Pontus")] // has almost no land from the start
    public void Beginners_get_a_tenth_of_the_land_back(string planet)
    {
        var world = CreateFloodedWorld(planet);
        world.difficulty = QVGameDifficulty.Beginner;
        Step(world);
        Assert.Equal(["Establish a City"], world.currentMissions.Select(mission => mission.title));

        var landArea = 0.0;
        var totalArea = 0.0;
        for (var x = 0.0; x < 1; x += 0.005)
        {
            for (var y = 0.005; y < 1; y += 0.01)
            {
                var width = Math.Sin(y * Math.PI); // the map stretches areas near the poles
                totalArea += width;
                if (world.canFoundSiteAtCoordinatesXAndY(x, y, true) == 0)
                    landArea += width;
            }
        }
        Assert.InRange(landArea / totalArea, 0.08, 0.13);
    }

    [Theory]
    [InlineData(0.5, 1, 1)] // there is other land
    [InlineData(0.94, 1, 1)] // there is no other land
    [InlineData(0.96, 1, 1)] // land returns around a city that is above the sea
    [InlineData(0.96, 0.5, 0)]
    public void Beginners_keep_cities_above_the_sea(double sea, double elevation, int cities)
    {
        var world = CreateFloodedWorld("Mars", sea);
        world.difficulty = QVGameDifficulty.Beginner;
        world.cities.Add(new("Here", 0.5, 0.5, elevation) { population = 1000 });
        Step(world);
        Assert.Equal(cities, world.cities.Count);
    }

    /// <param name="missionBefore">Players who have won a world already have a mission to start a new game.</param>
    [Theory]
    [InlineData(QVMissionType.ChangePressure)]
    [InlineData(QVMissionType.StartNewGame)]
    public void The_loss_of_a_world_is_announced_once_and_leads_to_a_new_game(QVMissionType missionBefore)
    {
        var world = CreateFloodedWorld("Mars");
        world.currentMissions.Add(new("", missionBefore, 0, 1e6));
        world.cities.Add(new("Here", 0.5, 0.5, 0.5) { population = 1000 });
        QVArchiver.LoadAll().gameIDEntries.AddRange(["1", "2", "3"]);
        for (var step = 0; step < 3; step++)
            Step(world);
        Assert.Equal(["City Drowned", "World Lost"], world.notificationHistory.Select(entry => entry.ValueForKey("title")));
        Assert.Equal("Start a New Game", world.currentMissions.Single().title);
        Assert.StartsWith("No city can stand on this world", world.currentMissions.Single().description);
    }

    /// <summary>The sea can recede for a moment, for example when the soletta cools the world again after a strike.</summary>
    [Fact]
    public void A_lost_world_stays_lost_until_there_is_land_again()
    {
        var world = CreateFloodedWorld("Mars", sea: 4); // enough even if the asteroid makes most of it freeze
        Step(world);
        world.effects.AddEvent("Vents", Effect.Water, -50);
        Step(world);
        world.effects.Clear();
        Step(world);
        world.WorldkillerImpact();
        Step(world);
        Assert.Equal(["World Lost", "Asteroid Impact"], world.notificationHistory.Select(entry => entry.ValueForKey("title")));
        Assert.Equal("Start a New Game", world.currentMissions.Single().title);

        world.baseSeaLevel = 0;
        Step(world);
        Assert.Equal("Establish a City", world.currentMissions.Single().title);
    }

    [Fact]
    public void A_lost_world_gives_no_warnings()
    {
        var world = CreateFloodedWorld("Mars");
        world.airPressure = 100_000;
        world.oxygenContent = 110_000;
        world.effects.AddEvent("Rust", Effect.Oxygen, -100);
        Assert.Equal((true, true), (world.IsLost, world.canSupportFlora()));
        Assert.Empty(world.GetDangers());
    }

    public static TheoryData<string, Action<QVGame>, string> RescueScenarios => new()
    {
        { "A colony lives in orbit", world => world.orbit.moons[0].population = 1000, "Achieve Independence" },
        { "The sea sinks", world => world.effects.AddEvent("Vents", Effect.Water, -50), "Establish a City" },
        { "The soletta will turn the sea into vapor", WarmWithSoletta, "Establish a City" },
        { "The water boils", world => world.baseHeat = 500000, "Establish a City" },
        { "There is no air to keep a sea", world => world.airPressure = 100, "Establish a City" },
        { "Everything melts", world => world.baseHeat = 2_000_000, "Start a New Game" },
    };

    [Theory, MemberData(nameof(RescueScenarios))]
    public void A_world_that_can_recover_is_not_lost(string scenario, Action<QVGame> change, string priority)
    {
        var world = CreateFloodedWorld("Mars");
        change(world);
        Assert.True(world.NewCurrentMission()!.title == priority, scenario);
    }

    [Theory]
    [InlineData(0.5, false, "Establish a City")] // there is other land
    [InlineData(0.75, true, "Establish a City")]
    [InlineData(0.84, false, "Start a New Game")] // the island is too small for a city, and an outpost isn't enough to go on
    public void A_peak_with_an_outpost_can_be_settled_if_it_is_large_enough(double sea, bool isFree, string priority)
    {
        var world = CreateFloodedWorld("Mars", sea);
        world.outposts.Add(new(null, 0.126, 0.4)); // on Olympus Mons
        Assert.Equal((isFree, priority),
            (world.canFoundSiteAtCoordinatesXAndY(0.126, 0.4, true) == 0, world.NewCurrentMission()!.title));
    }

    /// <summary>Makes the soletta melt the remaining ice, so that the sea rises at first.</summary>
    static void WarmWithSoletta(QVGame world)
    {
        world.SetHeat(290_000);
        world.orbit.hasBuiltSoletta = true;
        world.orbit.solettaGoal = 387_000;
    }

    /// <summary>Creates a flooded world without cities.</summary>
    /// <param name="sea">The sea level, as a share of the elevation range.</param>
    static QVGame CreateFloodedWorld(string planet, double sea = 0.995)
    {
        var world = World(planet);
        world.tutorialStep = TutorialStep.Infinity;
        world.difficulty = QVGameDifficulty.Normal;
        // At 300 K, all water is liquid.
        world.airPressure = 100000;
        world.baseHeat = 295400;
        world.baseSeaLevel = sea * world.elevationRange;
        return world;
    }

    void Step(QVGame world)
    {
        Clock.Advance(TimeSpan.FromSeconds(3));
        world.incrementResources(1, 1);
    }
}
