using System.Text.Json;
using System.Text.Json.Nodes;
using Verdanova.Game;
using static Verdanova.World.QVFacilityType;
using static Verdanova.World.QVOrganismGeneType;
using static Verdanova.World.QVOrganismTier;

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
    public void The_price_per_hour_falls_with_the_number_of_hours(int hours, int ownedHours, int points)
    {
        QVArchiver.Save(ownedHours, QVConstants.QVFastForwardTokens);
        Assert.Equal(points, world.FastForwardOPCost(hours, false));
    }

    [Fact]
    public void A_fast_forward_changes_the_world_like_an_hour_of_play()
    {
        var city = new QVCity(null, 0.5, 0.5, 0.9) { population = 1000 };
        world.cities.Add(city);
        world.HoldSteady(Effect.Heat);
        QVFacilityType[] types = [HeatIncrease1HeatingCluster, WaterIncrease1CloudSeeder, OxygenIncrease1OxygenPlant];
        foreach (var type in types)
            city.facilities.Add(new(city) { type = type, level = 1, levelMax = 1 });

        world.increments = 100;
        world.lastIndependenceIncrement = 90;
        world.money = 500;
        world.trappistTimer.startCountdown();
        QVArchiver.Save(3, QVConstants.QVFastForwardTokens);

        world.FastForward(1, watchedAd: true);
        // Warmth melts ice, but that doesn't add any water.
        Assert.Equal((218240, 100240, 1980, 500), (world.baseHeat, world.baseSeaLevel, world.oxygenContent, world.money));
        Assert.Equal((1900, 1890, 0), (world.increments, world.lastIndependenceIncrement, world.trappistTimer.iterations));
        Assert.Equal(1030, city.population, 0.01); // half a birth per minute
        Assert.Equal(3, QVArchiver.LoadInt(QVConstants.QVFastForwardTokens));

        world.FastForward(5, watchedAd: false);
        Assert.Equal((0, 6, 6), (QVArchiver.LoadInt(QVConstants.QVFastForwardTokens), world.fastForwardHours,
            QVArchiver.LoadInt(QVConstants.QVFastForwardHours)));
    }

    /// <summary>
    /// Tests that a fast-forward changes a world as much as the same time in play, apart from what stands still. It compares all
    /// saved values, so that it also notices if a new rule isn't applied in both cases.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_fast_forward_changes_as_much_as_the_same_time_in_play(bool usesDesignedSpecies)
    {
        string[] standingStill = ["cultureBoostSecondsRemaining", "eris", "incrementsAway", "mineBoostSecondsRemaining",
            "natives", "outposts", "research", "unclaimedWelcomeBackMoney"];
        string[] signsOfFastForward = ["fastForwardHours", "lastIndependenceIncrement", "notificationHistory", "saveID"];

        FillWorld(usesDesignedSpecies);
        var saved = Records.Write(world);
        var played = SaveAfter(static world => world.AdvanceHours(6));
        var skipped = SaveAfter(static world => world.FastForward(6, watchedAd: true));
        var differences = played.Select(static field => field.Key).Where(name => !AreSimilar(played[name], skipped[name]));
        Assert.Equal(standingStill.Concat(signsOfFastForward).Order(), differences.Order());

        JsonObject SaveAfter(Action<QVGame> change)
        {
            var copy = AppDelegate.currentGame = Records.Read<QVGame>(saved);
            change(copy);
            copy.incrementResources(1, 1);
            CloseNotices();
            return JsonNode.Parse(Records.Write(copy))!.AsObject();
        }

        // Returns whether two saved values are the same, apart from small differences between numbers.
        static bool AreSimilar(JsonNode? a, JsonNode? b) => (a, b) switch
        {
            (JsonObject x, JsonObject y) => x.All(field => AreSimilar(field.Value, y[field.Key])),
            (JsonArray x, JsonArray y) => x.Count == y.Count && x.Zip(y).All(pair => AreSimilar(pair.First, pair.Second)),
            _ when a?.GetValueKind() == JsonValueKind.Number => Math.Abs((double)a - (double)b!) <= 0.001 * Math.Abs((double)a),
            _ => JsonNode.DeepEquals(a, b),
        };
    }

    /// <summary>
    /// Tests that a power boost doesn't count for skipped hours. Power boosts run in real time, so this one continues afterward.
    /// </summary>
    [Fact]
    public void A_power_boost_neither_counts_nor_ends_during_a_fast_forward()
    {
        var city = new QVCity(null, 0.5, 0.5, 0.9) { population = 1000 };
        world.cities.Add(city);
        city.addFacilityOfLevel(OxygenIncrease1OxygenPlant, 1);
        var governor = QVGovernor.GovernorForType(QVGovernorType.Common5);
        governor.level = 10; // the boost lasts for an hour
        governor.AssignToCity(city);

        var oxygenWithoutBoost = ForecastOxygen();
        governor.ActivatePower(false);
        var growth = world.oxygenGrowthStatus();
        Assert.Equal(oxygenWithoutBoost, ForecastOxygen());
        world.FastForward(1, watchedAd: true);
        Assert.Equal((oxygenWithoutBoost, growth), (world.oxygenContent, world.oxygenGrowthStatus()));

        double ForecastOxygen() => world.ForecastFastForward(1).Zones[(int)QVFacilityZone.Oxygen];
    }

    /// <summary>
    /// Tests that people who are born during a fast-forward don't count if there are no homes for them. Otherwise, the player
    /// could win before the next step removes them.
    /// </summary>
    [Fact]
    public void A_fast_forward_does_not_fill_more_homes_than_there_are()
    {
        const double Homes = QVConstants.QVVictoryUNSAMinimumPopulation * 0.8;
        world.setFaction(QVFaction.UNSA);
        world.independence = 1;
        world.cities.Add(new(null, 0.5, 0.5, 0.9));
        foreach (var place in (QVCity[])[world.cities[0], world.orbit.moons[0]])
        {
            place.effects.AddEvent("Caves", Effect.Habitations, Homes / 2);
            place.population = Homes / 2;
        }
        world.incrementResources(1, 1);

        world.FastForward(24, watchedAd: true);
        Assert.Equal((Homes, false), (world.population(), world.IsVictoryPending()));
    }

    /// <summary>Tests that the sea is also lowered during a fast-forward, before it reaches the highest land.</summary>
    [Fact]
    public void Beginners_keep_cities_on_the_highest_land()
    {
        MakeHabitable();
        world.difficulty = QVGameDifficulty.Beginner;
        world.cities.Add(new(null, 0.5, 0.5, 0.97) { population = 1000 });
        AddEvent(world, Effect.Water, 3000);
        world.FastForward(24, watchedAd: true);
        world.incrementResources(1, 1);
        Assert.Single(world.cities);
    }

    /// <summary>Adds everything that can change in a world. Nothing changes so much that life is in danger.</summary>
    void FillWorld(bool usesDesignedSpecies)
    {
        MakeHabitable();
        world.tutorialStep = TutorialStep.Infinity;
        var city = new QVCity(null, 0.5, 0.5, 0.9) { siteID = "city", population = 10000 };
        world.cities.Add(city);
        QVFacilityType[] facilities = [HeatIncrease1HeatingCluster, WaterIncrease1CloudSeeder, OxygenIncrease1OxygenPlant,
            BiomassIncrease1SoilFarm, Habitations1HabUnit, Population1ChildrensCreche];
        foreach (var type in facilities)
            city.addFacilityOfLevel(type, 1);
        world.Boost(AdReward.CreditBoostBoth);
        world.Boost(AdReward.BirthrateBoost);

        world.orbit.moons[0].population = 4000;
        world.orbit.hasBuiltSpaceElevator = true;
        world.orbit.elevatorBase = city.siteID;
        world.orbit.hasBuiltSoletta = true;
        world.orbit.solettaGoal = 291000;
        if (usesDesignedSpecies)
            AddSpecies(world, 20);

        var mine = new QVMine { elevation = 0.9, level = 1, resourceQuantity = 1e6, Richness = 1 };
        world.outposts.Add(new() { elevation = 0.9, modules = [mine] });
        world.natives.villages.Add(new("Ur", 0.2, 0.2, 0.9) { population = 1000, hasDome = true });
        world.research.BeginResearch(HeatIncrease1HeatingCluster, 100_000);
        foreach (var effect in (Effect[])[Effect.Heat, Effect.Pressure, Effect.Water, Effect.Biomass, Effect.Population])
            AddEvent(world, effect, 10);
    }

    void MakeHabitable()
    {
        world.airPressure = 100000;
        world.oxygenContent = 210000;
        world.baseSeaLevel = world.idealSeaLevel;
        world.biomass = 200000;
        world.SetHeat(290000);
    }

    /// <summary>
    /// Changes that happen during a fast-forward. At the start, people can live outside, and there is a city with a million
    /// people.
    /// </summary>
    public static TheoryData<string, Action<QVGame>> Scenarios => new()
    {
        { "Nothing happens", _ => { } },
        { "The air gets too thick", world => AddEvent(world, Effect.Pressure, 40) },
        { "The air escapes", world => AddEvent(world, Effect.Pressure, -200) },
        { "The sea takes the city", world => AddEvent(world, Effect.Water, 1500) },
        { "It freezes, and the sea with it", world => AddEvent(world, Effect.Heat, -50) },
        { "People can live outside at last", world =>
        {
            world.airPressure = 151000;
            AddEvent(world, Effect.Pressure, -10);
        } },
        { "A boost of the birthrate ends", world => world.Boost(AdReward.BirthrateBoost) },
        { "Many come", world => AddEvent(world, Effect.Population, 1000) },
        { "Many go", world => AddEvent(world, Effect.Population, -900) },
        { "A soletta helps", world =>
        {
            world.orbit.hasBuiltSoletta = true;
            world.orbit.solettaGoal = 290000;
            AddEvent(world, Effect.Heat, 60);
        } },
        { "Species don't stand it", world =>
        {
            AddSpecies(world, 20);
            AddEvent(world, Effect.Heat, 30);
        } },
        { "Species hardly stand it", world =>
        {
            AddSpecies(world, 6);
            AddEvent(world, Effect.Heat, 24);
        } },
        { "All homes are taken", world => FillAllHomes(world, 9_000_000.6) },
        { "A colony has its homes", world => (world.orbit.moons[0].population, world.orbit.moons[0].habitations) = (4000, 0) },
    };

    [Theory, MemberData(nameof(Scenarios))]
    public void The_forecast_of_a_fast_forward_matches_its_result(string scenario, Action<QVGame> apply)
    {
        MakeHabitable();
        world.cities.Add(new(null, 0.5, 0.5, 0.5) { population = 1_000_000 });
        foreach (var height in (double[])[0.45, 0.95])
        {
            world.outposts.Add(new(null, height, 0.5) { elevation = height });
            world.natives.villages.Add(new($"Dome {height}", 0.2, 0.2, height) { population = 1000, hasDome = true });
        }
        world.natives.villages.Add(new("Huts", 0.2, 0.2, 0.95) { population = 1000 });
        world.biomass = 0.5 * QVConstants.QVGameMaximumBiomass(world.planetSize);
        world.natives.heatTolerance = new(270_000, 320_000);
        world.natives.pressureTolerance = new(50_000, 140_000);
        world.natives.oxygenTolerance = new(0, 1_000_000);
        world.natives.waterTolerance = new(0, 1e9f);
        apply(world);

        world.habitabilityScore(); // updates a saved field before the comparison
        var before = Records.Write(world);
        Clock.Advance(TimeSpan.FromSeconds(3));
        var (forecast, deaths, lostOutposts, lostVillages) = world.ForecastFastForward(24);
        Assert.Equal(before, Records.Write(world));

        var placesBefore = world.allCitiesAndMoons(onlySettledMoons: true).ConvertAll(static city => (city, city.population));
        Assert.Equal(deaths, world.FastForward(24, watchedAd: true), 1);
        var isInLog = world.notificationHistory.Exists(static entry => entry.ValueForKey("title") == "Fast-Forward");
        Assert.Equal(deaths >= 1, isInLog);

        Clock.Advance(TimeSpan.FromSeconds(3));
        world.incrementResources(1, 1);
        if (scenario != "Many go") // people who have left are still alive
            Assert.Equal(placesBefore.Sum(place => Math.Max(0,
                place.population - (Exists(place.city) ? place.city.population : 0))),
                deaths, 1);
        Assert.Equal(scenario == "The sea takes the city" ? [0.45] : [],
            lostOutposts.Select(static outpost => outpost.elevation));
        Assert.Equal(2 - lostOutposts.Count, world.outposts.Count);
        Assert.Equal(world.natives.extinctVillages, lostVillages);

        double[] result = [world.heat(), world.airPressure, world.oxygenContent, world.seaLevel(true), world.biomass,
            world.population()];
        for (var zone = 0; zone < result.Length; zone++)
            Assert.True(Math.Abs(result[zone] - forecast[zone]) <= 100 + result[zone] * 0.001,
                $"{scenario}: {result[zone]} in zone {zone}, not {forecast[zone]}");

        bool Exists(QVCity city) => world.allCitiesAndMoons(onlySettledMoons: false).Contains(city);
    }

    /// <summary>Adds grass that dies on a hot day, and the microorganisms that it lives on.</summary>
    static void AddSpecies(QVGame world, int count)
    {
        world.isUsingBiospheres = true;
        for (var i = 0; i < count; i++)
        {
            world.biosphere.addOrganism(i < count / 2
                ? new($"Mold {i}", Micro, KingdomLandMicros, PhylumLandMicroFungus,
                    [AttributeLarge, AttributeLarge, AttributeLarge])
                : new($"Grass {i}", Plant, KingdomLandPlants, PhylumLandPlantGrass,
                    [AttributeDelicate, AttributeDelicate, AttributeLarge]));
        }
        foreach (var species in world.biosphere.allOrganisms())
            species.currentHealth = 100;
        foreach (var species in world.biosphere.allOrganisms())
            species.totalProjectedHealth(); // cached for a minute
    }

    /// <summary>Makes it impossible to live outside, and fills all homes.</summary>
    static void FillAllHomes(QVGame world, double homes)
    {
        world.airPressure = 0;
        for (var i = 0; i < 4; i++)
            world.cities.Add(new(null, i / 5.0, 0.2, 0.9));
        foreach (var city in world.cities)
        {
            city.effects.AddEvent("Homes", Effect.Habitations, homes);
            city.population = homes;
        }
    }

    static void AddEvent(QVGame world, Effect effect, int amount) => world.effects.AddEvent("Fate", effect, amount);
}
