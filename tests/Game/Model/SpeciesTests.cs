using System.Globalization;
using System.Numerics;
using static Verdanova.World.QVFacilityZone;
using static Verdanova.World.QVOrganismGeneType;
using static Verdanova.World.QVOrganismTier;

namespace Verdanova.Tests;

public class SpeciesTests : SpeciesTest
{
    [Fact]
    public void Genes_are_in_the_order_of_their_numbers_and_have_unique_codes()
    {
        var genes = Enum.GetValues<QVOrganismGeneType>();
        Assert.Equal(genes, genes.Select(gene => QVOrganism.infoForGeneType(gene).Type));
        Assert.Equal(65, genes.Select(QVOrganism.geneStringForType).Distinct().Count());
        Assert.Equal("ATATTCGGAGGTGCT",
            CreateSpecies(Plant, PhylumLandPlantGrass, AttributeLarge, AttributeSmall, AttributeDomesticated).fullGeneString());
        Assert.Equal(new('-', 15), new QVOrganism().fullGeneString());
        Assert.Equal([PhylumSeaPlantStonewort, PhylumSeaPlantGreenAlgae, PhylumSeaPlantKelp, PhylumSeaPlantSeaweed],
            QVOrganism.PhylaOf(KingdomSeaPlants));
        Assert.Equal([23, 25, 24],
            new[] { KingdomLandMicros, KingdomSeaPlants, KingdomLandAnimals }.Select(k => QVOrganism.AttributesOf(k).Count));
        Assert.All(genes[6..^1], gene => Assert.DoesNotContain($"{gene}", QVOrganism.infoForGeneType(gene).Describe()));
        Assert.EndsWith("\n\n+3,000c/min\n-30% All Tolerances", QVOrganism.infoForGeneType(AttributeDelicate).Describe());
    }

    /// <summary>
    /// Tests that an invalid gene has no effect, and is only reported once. Such a gene can only come from a damaged save.
    /// </summary>
    [Theory]
    [InlineData(-1)]
    [InlineData(65)]
    [InlineData(999999)]
    public void An_invalid_gene_has_no_effect_and_is_reported_once(int number)
    {
        var gene = (QVOrganismGeneType)number;
        var messages = new List<string>();
        Tracking.Tracked += Listen;
        var species = new QVOrganism("Damaged", Plant, KingdomLandPlants, gene, [gene, AttributeLarge, gene]);
        world.biosphere.addOrganism(species);
        world.biosphere.incrementWithCount(1, false);
        Tracking.Tracked -= Listen;
        Assert.Equal([$"ERROR: Organism Lookup {number}"], messages);
        Assert.Equal(9, species.fullGeneString().Count('-'));

        void Listen(string title, IReadOnlyDictionary<string, object> values) =>
            messages.Add($"{title} {string.Join(' ', values.Values)}");
    }

    [Theory]
    [InlineData(PhylumSeaMicroArchaea, Empty, Heat, 186950, 387050)]
    [InlineData(PhylumSeaAnimalFish, AttributeHightTempTolerance, Heat, 252000, 352000)]
    [InlineData(PhylumSeaAnimalFish, AttributeHightTempTolerance, Water, 500, 1500)]
    [InlineData(PhylumSeaAnimalCoral, Empty, Oxygen, 195000, 225000)]
    [InlineData(PhylumSeaAnimalCoral, Empty, Water, 500, 1500)] // corals are less tolerant, but not of the sea level
    [InlineData(PhylumLandAnimalBird, AttributeLowPressureTolerance, Pressure, 44750, 140250)]
    [InlineData(PhylumSeaMicroArchaea, AttributeLowPressureTolerance, Pressure, 0, 172450)] // the limit can't be below 0
    [InlineData(Empty, AttributeLarge, Heat, 0, 0)]
    public void Tolerances_follow_from_the_genes(QVOrganismGeneType phylum, QVOrganismGeneType attribute,
        QVFacilityZone zone, float low, float high) =>
        Assert.Equal(new Vector2(low, high), CreateSpecies(Micro, phylum, attribute).toleranceForZone(zone));

    [Fact]
    public void Native_species_tolerate_the_original_climate()
    {
        world.baseHeatNative = 210000;
        world.airPressureNative = 600;
        world.oxygenContentNative = 0;
        world.baseSeaLevelNative = 2000;

        var native = CreateSpecies(Plant, PhylumLandPlantGrass, AttributeExothermic, AttributeInvasive);
        native.IsNative = true;
        native.currentHealth = 100;
        native.updateTolerances();
        Assert.Equal([new(123000, 270900), new(0, 90600), new(0, 110000), new(1250, 2750)],
            new[] { Heat, Pressure, Oxygen, Water }.Select(native.toleranceForZone));
        Assert.Equal((0, 0, 2, 0), (native.heatEffect(), native.oxygenEffect(), native.populationEffect(), native.moneyEffect()));
    }

    [Theory]
    [InlineData(287000, 1)]
    [InlineData(312000, 0.875)]
    [InlineData(337000, 0)] // the highest temperature it can live in
    [InlineData(400000, 0)]
    [InlineData(double.NaN, 0)]
    public void The_tolerance_score_is_highest_in_the_middle_of_the_range(double heat, double score)
    {
        var crab = CreateSpecies(Herbivore, PhylumSeaAnimalCrustacean);
        world.baseSeaLevel *= world.seaLevelHeatModifier(); // keeps the sea level the same
        world.SetHeat(heat);
        world.baseSeaLevel /= world.seaLevelHeatModifier();
        Assert.Equal(score, crab.totalToleranceScore(), 1e-6);
    }

    [Theory]
    [InlineData(237000, true)]
    [InlineData(337000, true)]
    [InlineData(338000, false)]
    public void The_limits_of_a_tolerance_are_inclusive(double heat, bool toleratesHeat)
    {
        var crab = CreateSpecies(Herbivore, PhylumSeaAnimalCrustacean);
        world.airPressure = 0;
        world.baseHeat = heat;
        Assert.Equal((toleratesHeat, false, true, 0),
            (crab.isToleratingHeat(), crab.isToleratingPressure(), crab.isToleratingOxygen(), crab.totalToleranceScore()));
    }

    [Theory]
    [InlineData(0, 0, 0)]
    [InlineData(2, 0.5, 1.5)]
    [InlineData(20, 2, 6)] // no species uses more than twice what it needs
    public void Species_share_support_in_proportion_to_their_needs(double offered, double small, double large)
    {
        AddSpecies(Micro, PhylumLandMicroProtozoa).currentHealth = offered * 50;
        AddSpecies(Micro, PhylumSeaMicroDiatom); // doesn't support plants on land, because it lives in the sea
        var grass = AddSpecies(Plant, PhylumLandPlantGrass, AttributeSmall);
        var tree = AddSpecies(Plant, PhylumLandPlantTree);
        Assert.Equal((small, large), (grass.SupportReceived(Support.Micro), tree.SupportReceived(Support.Micro)));
        Assert.Equal((4, small + large, offered - small - large),
            (world.biosphere.microSupportRequiredForTerrain(QVOrganismTerrainType.Land),
                world.biosphere.microSupportUsedForTerrain(QVOrganismTerrainType.Land),
                world.biosphere.microSupportAvailableForTerrain(QVOrganismTerrainType.Land)));
        Assert.Equal((small, small, 1),
            (grass.totalSupportScore(), tree.totalSupportScore(), world.biosphere.seaMicros[0].totalSupportScore()));
    }

    [Theory]
    [InlineData(QVGameDifficulty.Expert, 1, 0, 0, 0.75)]
    [InlineData(QVGameDifficulty.Expert, 8, 0, 1, 0.56)]
    [InlineData(QVGameDifficulty.Expert, 2, 0, 1, 0)]
    [InlineData(QVGameDifficulty.Expert, 1, 0, 1, -0.75)]
    [InlineData(QVGameDifficulty.Expert, 1, 7, 1, -0.75)]
    [InlineData(QVGameDifficulty.Normal, 1, 0, 1, 0)]
    public void Predators_harm_their_prey_on_Expert_difficulty(
        QVGameDifficulty difficulty, int prey, int extinctPrey, int predators, double effect)
    {
        world.difficulty = difficulty;
        for (var i = 0; i < prey; i++)
            AddSpecies(Plant, PhylumLandPlantGrass);
        for (var i = 0; i < extinctPrey; i++)
            AddSpecies(Plant, PhylumLandPlantGrass).currentHealth = 0;
        for (var i = 0; i < predators; i++)
            AddSpecies(Herbivore, PhylumLandAnimalInsect);
        var grass = world.biosphere.landPlants[0];
        Assert.Equal(effect, grass.predationPenalty(), 1e-6);
        Assert.Equal(1 + effect, grass.modifierEffects(), 1e-6);
    }

    /// <summary>
    /// Tests that a species that dies out during a step already counts for those that advance after it in the same step. The step
    /// keeps totals for the whole tier, which are outdated at that moment.
    /// </summary>
    [Fact]
    public void Predators_need_more_of_the_other_species_as_soon_as_one_dies_out()
    {
        world.difficulty = QVGameDifficulty.Expert;
        AddSpecies(Micro, PhylumLandMicroLichen).currentHealth = 100;
        AddSpecies(Herbivore, PhylumLandAnimalInsect).currentHealth = 100;
        var grass = AddSpecies(Plant, PhylumLandPlantGrass);
        var moss = AddSpecies(Plant, PhylumLandPlantMoss, AttributeDelicate);
        var tree = AddSpecies(Plant, PhylumLandPlantTree);
        foreach (var plant in (QVOrganism[])[grass, moss, tree])
            plant.currentHealth = 100;

        world.oxygenContent = 300_000; // too much for the moss
        AdvanceBiosphere(3000);
        var healthInStep = tree.totalProjectedHealth();
        Assert.Equal((0, true), (moss.currentHealth, grass.currentHealth > 0));
        Assert.Equal(tree.totalProjectedHealth(forceRefresh: true), healthInStep, 0.01);
    }

    /// <summary>Tests that the health shown for a design is the one that the species will reach.</summary>
    /// <param name="speciesPerTier">
    /// The number of species in each tier that the next tier can live on. There is always at least one.
    /// </param>
    [Theory]
    [InlineData(QVGameDifficulty.Normal, 0)]
    [InlineData(QVGameDifficulty.Normal, 2)]
    [InlineData(QVGameDifficulty.Expert, 0)]
    [InlineData(QVGameDifficulty.Expert, 2)]
    public void The_projected_health_of_a_design_is_the_health_that_the_species_reaches(QVGameDifficulty difficulty,
        int speciesPerTier)
    {
        world.difficulty = difficulty;
        for (var tier = Micro; tier <= Carnivore; tier++)
        {
            foreach (var kingdom in new[]
            {
                QVOrganism.KingdomOf(QVOrganismTerrainType.Sea, tier), QVOrganism.KingdomOf(QVOrganismTerrainType.Land, tier),
            })
            {
                var phyla = QVOrganism.PhylaOf(kingdom);
                foreach (var phylum in phyla)
                {
                    var species = new QVOrganism { tier = tier, kingdom = kingdom };
                    species.ChooseGene(1, phylum);
                    species.ChooseGene(2, AttributeLarge);
                    var projectedHealth = species.totalProjectedHealth();
                    species.name = "Test";
                    world.biosphere.addOrganism(species);
                    Assert.Equal(projectedHealth, species.totalProjectedHealth(forceRefresh: true), 1.0);
                    world.biosphere.removeOrganism(species);
                }
                for (var i = 0; i < Math.Max(speciesPerTier, tier == Carnivore ? 0 : 1); i++)
                    AddSpecies(tier, phyla[i]).currentHealth = 40;
            }
        }
    }

    [Fact]
    public void A_mutation_of_a_native_species_is_native()
    {
        world.baseHeatNative = world.heat();
        world.airPressureNative = world.airPressure;
        world.oxygenContentNative = 500000;
        world.baseSeaLevelNative = world.seaLevel(true);
        world.oxygenContent = 500000;

        AddSpecies(Micro, PhylumLandMicroLichen).BecomeNative();
        while (world.eris.biosphereSpeciesMutated() == null) { }
        AdvanceBiosphere(300);
        Assert.All(world.biosphere.landMicros, species => Assert.Equal(11, species.currentHealth, 0.1));
        Assert.Equal(2, world.biosphere.landMicros.Count);
    }

    /// <summary>
    /// Tests that events affect a species in the same way in every language, because the language of a saved world can change.
    /// </summary>
    [Theory]
    [InlineData("en-US")]
    [InlineData("de-DE")]
    public void Events_affect_species_independently_of_the_language(string language)
    {
        var cultureBefore = CultureInfo.CurrentCulture;
        CultureInfo.CurrentCulture = new(language);
        var grass = AddSpecies(Plant, PhylumLandPlantGrass);
        grass.effects.AddEvent("Favorite of the children", Effect.Health, 0.25);
        grass.effects.AddEvent("Drought", Effect.Health, -1.5);
        Assert.Equal(-0.25, grass.modifierEffects());
        CultureInfo.CurrentCulture = cultureBefore;
    }

    /// <summary>
    /// Tests that events can't take more than all health of a species. With less than none, this grass would cost money and drive
    /// people away, although it attracts both.
    /// </summary>
    [Theory]
    [InlineData(-50, 0)] // a harsh winter, from which the grass recovers
    [InlineData(0, -1.2)] // pests and poachers, who stay
    public void Events_cannot_take_more_than_all_health(double passingChange, double lastingChange)
    {
        AddSpecies(Micro, PhylumLandMicroLichen).currentHealth = 100;
        var grass = AddSpecies(Plant, PhylumLandPlantGrass);
        grass.currentHealth = 5;
        grass.changeCurrentHealth(passingChange);
        grass.effects.AddEvent("Pests", Effect.Health, lastingChange);

        AdvanceBiosphere(600);
        AdvanceBiosphere(1);
        Assert.Equal(lastingChange == 0 ? 20 : 0, grass.currentHealth, 0.1);
        Assert.Equal(Math.Max(0, 100 * (1 + lastingChange)), grass.totalProjectedHealth());
        Assert.True(world.money >= 0 && world.biosphere.populationGrowthFromBiosphere >= 0);
    }

    [Fact]
    public void Health_is_described_in_words_from_extinct_to_overpopulated() =>
        Assert.Equal(["EXTINCT", "ENDANGERED", "THREATENED", "HEALTHY", "RAMPANT", "OVERPOPULATED"],
            new[] { 0.0, 20, 50, 100, 150, 200 }.Select(QVOrganism.stringForHealth));

    [Fact]
    public void Health_moves_toward_its_projected_value_and_stops_there()
    {
        var diatom = AddSpecies(Micro, PhylumSeaMicroDiatom);
        Assert.Equal((1, 1, 100), (diatom.currentHealth, diatom.growthRate(), diatom.totalProjectedHealth()));
        AdvanceBiosphere(1);
        Assert.Equal(1 + 1 / 30.0, diatom.currentHealth, 1e-6);

        AdvanceBiosphere(299);
        Assert.Equal(11, diatom.currentHealth, 1e-3);
        Assert.Equal("→ HEALTHY (100%)", diatom.healthChangeString());

        AdvanceBiosphere(3000);
        Assert.Equal((100, ""), (diatom.currentHealth, diatom.healthChangeString()));

        diatom.conservation = -0.5;
        Assert.Equal(100, diatom.totalProjectedHealth()); // cached for a minute
        AdvanceBiosphere(3000); // without any time passing, as after an absence
        Assert.Equal(50, diatom.currentHealth);
    }

    [Fact]
    public void A_habitable_world_without_designed_species_stays_barren()
    {
        world.tutorialStep = TutorialStep.Infinity;
        world.effects.AddEvent("Leak", Effect.Pressure, -100);
        foreach (var count in new[] { 1, 43200 })
            world.incrementResources(count, count);
        Assert.Equal((false, "Barren"), (world.canSupportFlora(), world.habitabilityDesc()));

        world.airPressure = 100000;
        world.oxygenContent = 210000;
        world.incrementResources(1, 1);
        Assert.Equal((true, "Barren"), (world.canSupportFlora(), world.habitabilityDesc()));
        Assert.Equal(["A PLACE FOR LIFE"], world.notificationHistory.Select(static entry => entry.ValueForKey("title")));
    }

    [Fact]
    public void Species_affect_oxygen_population_and_money()
    {
        QVCity[] cities = [new() { population = 10 }, new() { population = 10 }, new()];
        world.cities.AddRange(cities);
        world.HoldSteady(Effect.Heat);
        AddSpecies(Micro, PhylumLandMicroLichen).currentHealth = 100;
        AddSpecies(Plant, PhylumLandPlantGrass).currentHealth = 100;
        AdvanceBiosphere(1);
        Assert.Equal((210000 + 1 / 30.0, 1 / 30.0), (world.oxygenContent, world.money));
        Assert.Equal([10 + 2 / 90.0, 10 + 2 / 90.0, 0], cities.Select(city => city.population));

        world.FastForward(1, true);
        Assert.Equal((210060, 1 / 30.0), (Math.Round(world.oxygenContent), world.money));
        Effect[] effects = [Effect.Heat, Effect.Oxygen, Effect.Population, Effect.Money];
        Assert.Equal([0, 1, 2, 1], effects.Select(effect => Math.Round(world.biosphere.GetGrowth(effect), 2)));
    }

    /// <summary>
    /// Tests that a species without a phylum doesn't harm the rest of the world. A value that isn't a number would spread to the
    /// money and the cities, and the world could no longer be saved.
    /// </summary>
    [Fact]
    public void A_species_without_a_phylum_has_no_effect()
    {
        world.cities.Add(new() { population = 10 });
        foreach (var tier in Enum.GetValues<QVOrganismTier>())
            AddSpecies(tier, Empty).currentHealth = 100;
        world.idealSeaLevel = 0; // no species can live in a sea that shouldn't exist
        AddSpecies(Micro, PhylumSeaMicroArchaea).currentHealth = 100;
        AdvanceBiosphere(1);
        Assert.All(world.biosphere.allOrganisms(), species => Assert.Equal(0, species.currentHealth));
        Assert.Equal((0, 10), (world.money, world.cities[0].population));
    }

    /// <summary>
    /// Tests that the values of a design change with its genes. Other species cache them for minutes, but a design takes seconds.
    /// </summary>
    [Fact]
    public void Changing_the_genes_of_a_design_updates_its_values()
    {
        var design = new QVOrganism { tier = Micro, kingdom = KingdomSeaMicros };
        Assert.Equal((0, 0), (design.totalProjectedHealth(), design.SupportOffered(Support.Micro)));
        design.ChooseGene(1, PhylumSeaMicroDiatom);
        Assert.Equal((100, 3), (design.totalProjectedHealth(), design.SupportOffered(Support.Micro)));

        design.ChooseGene(2, AttributeSmall);
        design.ChooseGene(4, AttributeExothermic);
        Assert.Equal((1.5, 1), (design.SupportOffered(Support.Micro), design.heatEffect()));

        design.ChooseGene(1, Empty);
        Assert.Equal((KingdomSeaMicros, Empty, Empty, Empty),
            (design.kingdom, design.phylum, design.attribute1, design.attribute3));
        Assert.Equal((default, 0), (design.heatTolerance, design.totalProjectedHealth()));
    }

    [Fact]
    public void Species_are_sorted_by_name_and_found_by_genes_or_name()
    {
        var life = world.biosphere;
        var beta = AddSpecies(Herbivore, PhylumLandAnimalInsect, AttributeLarge, AttributeSmall, AttributeFlying);
        var alpha = AddSpecies(Herbivore, PhylumLandAnimalInsect);
        beta.name = "beta";
        alpha.name = "Alpha";
        var frog = AddSpecies(Herbivore, PhylumLandAnimalAmphibian);
        Assert.Equal([frog, alpha, beta], life.landHerbivores);

        Assert.True(life.organismExists(CreateSpecies(Herbivore, PhylumLandAnimalInsect, AttributeFlying, AttributeLarge,
            AttributeSmall)));
        Assert.False(life.organismExists(CreateSpecies(Herbivore, PhylumLandAnimalBird, AttributeFlying, AttributeLarge,
            AttributeSmall)));

        beta.IsNative = true;
        Assert.False(life.organismExists(beta));
        Assert.Equal((true, false), (life.organismExistsWithName("beta"), life.organismExistsWithName("alpha")));

        beta.makeExtinct();
        Assert.Equal((0, 2, beta, beta),
            (beta.currentHealth, life.allOrganisms().Count, life.extinctSpecies[^1], life.randomExtinctOrganism()));
        Assert.Equal("Extinction", world.notificationHistory[^1].ValueForKey("title"));
    }

    [Fact]
    public void Native_species_need_no_slots()
    {
        var city = new QVCity { siteID = "City", population = 1000 };
        world.cities.Add(city);
        city.addFacilityOfLevel(QVFacilityType.BiomassIncrease1SoilFarm, 2);
        AddSpecies(Plant, PhylumLandPlantGrass);
        AddSpecies(Plant, PhylumSeaPlantKelp);
        AddSpecies(Plant, PhylumLandPlantTree).IsNative = true;
        Assert.Equal((1, 0), (CountFreeSlots(QVOrganismTerrainType.Land), CountFreeSlots(QVOrganismTerrainType.Sea)));

        int CountFreeSlots(QVOrganismTerrainType terrain) => world.biosphere.slotsAvailableForTerrain(terrain);
    }
}
