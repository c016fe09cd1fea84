using System.Globalization;
using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

public class ReasonTests : GameTest
{
    static readonly Effect[] effects = [Effect.Heat, Effect.Pressure, Effect.Oxygen, Effect.Water, Effect.Biomass,
        Effect.Population, Effect.Money];

    /// <summary>Tests on random worlds that the reasons on each page add up to the world's actual growth.</summary>
    [Fact]
    public void The_influences_on_each_page_add_up_to_the_actual_growth()
    {
        HashSet<string> seenRows = [];
        for (var seed = 0; seed < 60; seed++)
        {
            var world = CreateRandomWorld(new(seed));
            var evacuated = world.cities.Where(city => city.isEvacuating()).Sum(city => city.evacuationGroupSize());
            var broughtToMoons = world.orbit.hasBuiltSpaceElevator ? 100 * world.orbit.moons.Count(moon => moon.IsInhabited) : 0;
            Check(new HeatPage(), world.heatGrowthStatus());
            Check(new PressurePage(), world.pressureGrowthStatus());
            Check(new OxygenPage(), world.oxygenGrowthStatus());
            Check(new WaterPage(), world.waterGrowthStatus(), tolerance: 1); // the page shows melting ice in whole centimeters
            Check(new BiomassPage(() => { }), world.biomassGrowthStatus());
            Check(new PopulationPage(), world.populationGrowthStatus() + evacuated - broughtToMoons); // the page leaves out both
            Check(new MoneyPage(), world.moneyGrowthStatus());

            void Check(MetricPage page, double growth, double tolerance = 1e-6)
            {
                var where = $"World {seed}, page \"{page.Title(world)}\"";
                var lowering = CreateList();
                var raising = CreateList();
                var explained = page.Explain(world, lowering, raising);
                var total = lowering.Sum + raising.Sum;
                if (page is PopulationPage)
                    explained = total; // includes people who find no home
                Assert.True(Math.Abs(growth - explained) <= tolerance,
                    $"{where}: The value changes by {growth} a minute, but the page explains {explained}.");
                Assert.Equal(explained, total, 1e-6);

                foreach (var list in new[] { lowering, raising })
                {
                    var rows = list.Sources.Where(row => row.Amount is ['+' or '-', ..] && row.Name != "EVACUATING")
                        .Sum(ParseAmount);
                    var rounding = (page.IsMoney ? 0.0005 : 0.5) * list.Sources.Count;
                    Assert.True(Math.Abs(rows - list.Sum) <= rounding,
                        $"{where}: The rows of a list add up to {rows}, but the sum above them is {list.Sum}. " +
                        "If there is a new influence on the value, the page needs a row for it.");
                    seenRows.UnionWith(list.Sources.Select(row => row.Name));
                }
            }
        }
        string[] expectedRows =
        [
            "Retained by Atmosphere", "Atmosphere Thinning", "Atmosphere Thickening", "SOLETTA", "Frozen in Ice",
            "Vapor in Atmosphere", "FLOODING RISK", "Global Cooling", "Global Warming", "Natural Growth", "Human Consumption",
            "BIOSPHERE", "CONSERVATION", "MARS", "Festival", "Native Birthrate", "EVACUATING", "Space Elevator",
            "Space Elevator Socket", "Facility Maintenance", "Population Maintenance",
        ];
        Assert.Empty(expectedRows.Except(seenRows));
    }

    /// <summary>
    /// Tests that a step changes the world as the statistics say, although some growth is calculated separately. Worlds with
    /// designed species are left out, because their statistics show the growth of the step before.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_step_changes_the_climate_and_the_money_as_the_statistics_say(bool hasCultureBoost)
    {
        foreach (var world in CreateWorldsWithoutDesignedSpecies(hasCultureBoost))
        {
            world.money = 1e6;
            // A step of a minute reveals even small mistakes. But a soletta would respond to the other changes in that time.
            var increments = world.orbit.hasBuiltSoletta ? 1 : 30;
            AssertStepMatchesStatistics(world, increments, tolerance: 0.3, Effect.Money, Effect.Heat, Effect.Pressure,
                Effect.Oxygen, Effect.Water, Effect.Biomass);
        }
    }

    /// <summary>
    /// Tests that a step changes the population as the statistics say, on worlds where nobody has to flee or dies.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_step_changes_the_population_as_the_statistics_say(bool hasCultureBoost)
    {
        foreach (var world in CreateWorldsWithoutDesignedSpecies(hasCultureBoost))
        {
            MakeSafeForPeople(world);
            // A single increment, because births depend on the number of people, which changes during a longer step.
            AssertStepMatchesStatistics(world, increments: 1, tolerance: 0.02, Effect.Population);
        }
    }

    /// <summary>
    /// Tests that a finished facility changes the growth as announced, although the two are calculated separately. Biomass is
    /// left out, because it also depends on the people who move into new homes.
    /// </summary>
    [Fact]
    public void A_finished_facility_changes_the_growth_as_announced()
    {
        Effect[] effects = [Effect.Heat, Effect.Pressure, Effect.Oxygen, Effect.Water, Effect.Money];
        for (var seed = 0; seed < 60; seed++)
        {
            var world = CreateRandomWorld(new(seed));
            var random = new SeededRandom(seed);
            foreach (var city in world.allCitiesAndMoons(onlySettledMoons: true).Where(static city => city.IsInhabited))
            {
                var facility = city.facilities[0];
                var type = (QVFacilityType)random.Integer(1, (int)QVFacilityType.Count);
                facility.beginConstructionOfType(type);
                var announced = QVFacility.PlanConstruction(type, city);
                var growthBefore = Array.ConvertAll(effects, GetGrowth);
                facility.finishConstruction();
                foreach (var (effect, before) in effects.Zip(growthBefore))
                {
                    var change = GetGrowth(effect) - before;
                    Assert.True(Math.Abs(change - announced.GetChange(effect)) < 0.001,
                        $"{type}: The growth of {effect} was announced to change by {announced.GetChange(effect)} a minute, but " +
                        $"changes by {change}. If a rule depends on facilities, it must also be in GetChange in " +
                        "QVFacility.LevelChange.cs.");
                }
            }

            double GetGrowth(Effect effect)
            {
                world.RefreshValueCaches();
                return world.GetInfluences(effect)
                    .Where(static influence => influence.Cause is not (Cause.Soletta or Cause.Air or Cause.Warmth))
                    .Sum(static influence => influence.Amount);
            }
        }
    }

    static IEnumerable<QVGame> CreateWorldsWithoutDesignedSpecies(bool hasCultureBoost)
    {
        for (var seed = 0; seed < 60; seed++)
        {
            var world = CreateRandomWorld(new(seed));
            if (world.isUsingBiospheres) continue;

            world.cultureBoostSecondsRemaining = hasCultureBoost ? 3600 : 0;
            yield return world;
        }
    }

    static void MakeSafeForPeople(QVGame world)
    {
        world.airPressure = 100_000;
        world.oxygenContent = 210_000;
        world.SetHeat(290_000);
        world.baseSeaLevel = world.idealSeaLevel;
        world.orbit.hasBuiltSkyFarm = true;
        world.orbit.hasBuiltSoletta = false;
        world.effects = new(); // events only change the population of single cities

        foreach (var city in world.cities)
        {
            city.elevation = 1;
            city.population += 100_000; // so that events can't empty the city
        }
        foreach (var moon in world.orbit.moons)
            moon.population = 0; // nobody can live outside on a moon
    }

    /// <summary>Advances a world by one step, and compares the changes with the growth that the statistics show.</summary>
    static void AssertStepMatchesStatistics(QVGame world, int increments, double tolerance, params Effect[] effects)
    {
        world.RefreshValueCaches();
        var valuesBefore = effects.Select(effect => GetAmount(world, effect)).ToArray();
        var growth = effects.Select(effect => GetGrowth(world, effect)).ToArray();
        world.incrementResources(increments, increments);

        for (var i = 0; i < effects.Length; i++)
        {
            var expected = Math.Max(0, valuesBefore[i] + QVGame.Accumulate(growth[i], increments));
            if (effects[i] == Effect.Biomass && !world.canSupportFlora())
                expected = 0;
            var actual = GetAmount(world, effects[i]);
            var hasSolettaResponded = effects[i] == Effect.Heat && world.orbit.hasBuiltSoletta;
            var allowedDifference = hasSolettaResponded ? 2 : tolerance; // it counteracts some of the changes in the same step
            Assert.True(Math.Abs(actual - expected) <= allowedDifference,
                $"{effects[i]} was {valuesBefore[i]}. After a step, it is {actual}, but the statistics promise {expected}. " +
                "If a step changes it in a method of its own, AddVariableGrowth in QVGame.Growth.cs has to explain that change.");
        }
    }

    static double GetAmount(QVGame world, Effect effect) => effect switch
    {
        Effect.Money => world.money,
        Effect.Heat => world.heat(),
        Effect.Pressure => world.airPressure,
        Effect.Oxygen => world.oxygenContent,
        Effect.Water => world.baseSeaLevel,
        Effect.Biomass => world.biomass,
        _ => world.population(),
    };

    /// <summary>Returns the growth per minute. For water, that is the growth of all water, without the ice that melts.</summary>
    static double GetGrowth(QVGame world, Effect effect) =>
        world.GetInfluences(effect).Where(static influence => influence.Cause != Cause.Warmth)
        .Sum(static influence => influence.Amount);

    /// <summary>Tests that people who come to a full city don't count as growth, although they are listed.</summary>
    [Fact]
    public void People_who_come_to_a_full_city_do_not_count_as_growth()
    {
        var world = World();
        foreach (var (name, homes) in new[] { ("Full", 1000), ("Roomy", 5000) })
        {
            var city = new QVCity(name, 0.3, 0.5) { population = 1000, habitations = homes };
            city.effects.AddEvent("Festival", Effect.Population, 70);
            world.cities.Add(city);
        }
        var lowering = CreateList();
        var raising = CreateList();
        Assert.Equal((70.5, 141), (new PopulationPage().Explain(world, lowering, raising), raising.Sum));

        world.cities[1].habitations = 1000;
        world.effects.AddEvent("Festival", Effect.Population, 30);
        Assert.Equal(0, new PopulationPage().Explain(world, CreateList(), CreateList()));
    }

    [Fact]
    public void Deserted_cities_are_listed_before_moons()
    {
        var world = World();
        var city = new QVCity("Deserted", 0.3, 0.5) { population = 0 };
        world.cities.Add(city);
        var moon = new QVMoon { population = 1000 };
        moon.facilities.Add(new(moon) { type = QVFacilityType.Population3Spaceport, level = 1 });
        world.orbit.moons.Add(moon);
        var raising = CreateList();
        new PopulationPage().Explain(world, CreateList(), raising);
        Assert.Equal([city, moon], raising.Sources.Where(row => row.IsHeader).Select(row => row.Site));
    }

    /// <summary>
    /// Tests that the sums include a culture boost. It also increases the costs of events, although their rows show the amounts
    /// without it.
    /// </summary>
    [Fact]
    public void The_sums_include_a_culture_boost()
    {
        var world = World();
        world.cultureBoostSecondsRemaining = 60;
        world.cultureBoostFactor = 2;
        world.effects.AddEvent("Festival", Effect.Money, 15);
        world.effects.AddEvent("Strike", Effect.Money, -4);
        var lowering = CreateList();
        var raising = CreateList();
        Assert.Equal((22, -8, 30), (new MoneyPage().Explain(world, lowering, raising), lowering.Sum, raising.Sum));
    }

    [Fact]
    public void Trade_with_a_village_is_listed()
    {
        var world = World();
        world.natives.villages.Add(new()
        {
            name = "Ur",
            population = 100_000,
            techLevel = NativeTechnologyLevel.BronzeAge,
            hasTradeTreaty = true,
        });
        var lowering = CreateList();
        var raising = CreateList();
        Assert.Equal((2, 0, 2), (new MoneyPage().Explain(world, lowering, raising), lowering.Sum, raising.Sum));
        Assert.Equal([("UR", "", null), ("Trade Treaty", "2,000 Credits", null)],
            raising.Sources.Select(row => (row.Name, row.Amount, row.Site)));
    }

    [Theory]
    [InlineData(199_999, 1000, "100% Ice")]
    [InlineData(250_250, 1000, "50% Liquid, 50% Ice")]
    [InlineData(250_250, 0, "0% Liquid, 100% Ice")]
    [InlineData(349_750, 1000, "50% Liquid, 50% Vapor")]
    [InlineData(400_001, 1000, "100% Vapor")]
    public void The_water_page_shows_the_shares_of_ice_liquid_and_vapor(double heat, double water, string expected)
    {
        var world = World();
        world.airPressure = 1000;
        world.baseSeaLevel = water;
        world.SetHeat(heat);
        Assert.Equal(expected, new WaterPage().Remark(world));
    }

    [Theory]
    [InlineData(287_000, 100_000, 210_000, 300_000, null)]
    [InlineData(199_999, 1, 1, 0, "(plantlife requires at least\n200,000 mK of heat)")]
    [InlineData(374_001, 1, 1, 0, "(plantlife requires no more than\n374,000 mK of heat)")]
    [InlineData(287_000, 9_999, 1, 0, "(plantlife requires at least\n10,000 pascals of pressure)")]
    [InlineData(287_000, 190_001, 1, 0, "(plantlife requires no more than\n190,000 pascals of pressure)")]
    [InlineData(287_000, 100_000, 99_999, 0, "(plantlife requires at least\n100,000 ppm of oxygen)")]
    [InlineData(287_000, 100_000, 320_001, 0, "(plantlife requires no more than\n320,000 ppm of oxygen)")]
    [InlineData(287_000, 100_000, 210_000, 0, "(plantlife requires a sea level\nof at least 150,000 cm)")]
    public void The_biomass_page_names_what_prevents_plants_from_growing(double heat, double pressure, double oxygen,
        double water, string? expected)
    {
        var world = World();
        world.airPressure = pressure;
        world.oxygenContent = oxygen;
        world.baseSeaLevel = water;
        world.idealSeaLevel = 600_000;
        world.SetHeat(heat);
        Assert.Equal(expected, new BiomassPage(() => { }).FindHindrance(world)?.Text);
    }

    static double ParseAmount(SourceLine row)
    {
        var number = double.Parse(row.Amount.Replace(" Credits", ""), NumberStyles.Number, CultureInfo.InvariantCulture);
        return row.Amount.EndsWith("Credits") ? number / 1000 : number;
    }

    static SourceList CreateList() => new(Node.View("List"), new(0, 0, 300, 200), _ => { });

    static QVGame CreateRandomWorld(SeededRandom random)
    {
        var world = World();
        world.tutorialStep = TutorialStep.Infinity;
        if (Chance(0.5f))
            world.difficulty = QVGameDifficulty.Expert;

        world.baseHeat = random.Float(150_000, 450_000);
        world.airPressure = random.Float(1000, 150_000);
        world.oxygenContent = 200_000;
        world.baseSeaLevel = random.Float(1000, 3_000_000);
        world.biomass = random.Float(1000, 600_000);
        world.birthrateBoostSecondsRemaining = random.Integer(0, 2) * 60;
        world.mineBoostSecondsRemaining = random.Integer(0, 2) * 60;

        world.isUsingBiospheres = Chance(0.2f);
        if (world.isUsingBiospheres)
            AddLife(world.biosphere, random);
        AddEvents(world.effects);

        for (var i = random.Integer(0, 6); i > 0; i--)
            world.cities.Add(new($"City {i}", 0.1 * i, 0.5, random.Float(0, 0.5f)));
        foreach (var city in world.allCitiesAndMoons(onlySettledMoons: false))
        {
            city.population = Chance(0.2f) ? 0.4 : Math.Pow(10, random.Float(0, 9));
            city.facilities.Add(new(city)); // under construction
            for (var i = random.Integer(0, 12); i > 0; i--)
                city.addFacilityOfLevel((QVFacilityType)random.Integer(1, (int)QVFacilityType.Count), random.Integer(1, 6))
                    .isDisabled = Chance(0.2f);
            if (city.IsInhabited)
                AddEvents(city.effects);
        }

        if (Chance(0.5f))
        {
            var mine = new QVMine { level = 3, resourceQuantity = 1e6, Richness = 0.5 };
            world.outposts.Add(new("Outpost", 0.7, 0.3) { modules = [mine] });
        }

        world.orbit.hasBuiltSoletta = Chance(0.5f);
        world.orbit.hasBuiltSpaceElevator = Chance(0.5f);
        if (world.cities.Count > 0)
            world.orbit.elevatorBase = world.cities[0].siteID;
        return world;

        bool Chance(float share) => random.Unit() < share;

        static void AddLife(QVBiosphere life, SeededRandom random)
        {
            for (var i = 0; i < 20; i++)
            {
                var kingdom = (QVOrganismGeneType)random.Integer(0, 6);
                var phyla = QVOrganism.PhylaOf(kingdom);
                var attributes = QVOrganism.AttributesOf(kingdom);
                var species = new QVOrganism($"Species {i}", (QVOrganismTier)((int)kingdom % 3), kingdom, Draw(phyla),
                    [Draw(attributes), Draw(attributes), Draw(attributes)]);
                life.addOrganism(species);
                species.currentHealth = random.Float(0, 200);
                species.conservation = random.Integer(-1, 2);
            }
            life.incrementWithCount(1, true);

            QVOrganismGeneType Draw(List<QVOrganismGeneType> genes) => genes[random.Integer(0, genes.Count)];
        }

        void AddEvents(QVBackgroundEffects to)
        {
            foreach (var effect in effects.Concat(effects))
            {
                if (Chance(0.3f))
                    to.AddEvent("Festival", effect, random.Integer(-2000, 3000));
            }
        }
    }
}
