using Verdanova.Engine;
using Verdanova.Game;
using static Verdanova.World.QVOrganismGeneType;

namespace Verdanova.Tests;

/// <summary>Tests designing species, and the panel that lists and manages them.</summary>
public sealed class BiospherePanelTests : HubTest
{
    readonly QVGame world;

    public BiospherePanelTests()
    {
        world = World();
        world.isUsingBiospheres = true;
        world.baseHeat = 282400;
        world.airPressure = 100000;
        world.oxygenContent = 210000;
        world.baseSeaLevel = world.idealSeaLevel;
        var city = new QVCity(null, 0.3, 0.5, 0.9) { name = "Arcadia", population = 100 };
        city.facilities.Add(new(city) { type = QVFacilityType.BiomassIncrease3ForestStand, level = 1 });
        world.cities.Add(city);
    }

    static OrganismCreationViewController Designer => Scenes.FindComponent<OrganismCreationViewController>()!;
    static OrganismTableViewController? Details => Scenes.FindComponent<OrganismTableViewController>();
    static BiosphereTableViewController FindList(QVOrganismTerrainType terrain) =>
        Scenes.FindComponents<BiosphereTableViewController>().Last(list => list.terrainType == terrain);

    [Fact]
    public void A_species_can_be_designed_with_the_keyboard()
    {
        OpenPanel();
        Tap(FindList(QVOrganismTerrainType.Land), new(1, 1));
        for (var gene = 1; gene < 5; gene++)
        {
            for (var row = 0; row < gene; row++)
                PressKey(Key.Down);
            var shownHealth = GetShownHealth(gene - 1);
            PressKey(Key.Enter);
            Step(0.6);
            PressKey(Key.Enter);
            Step(0.2);
            Assert.Equal((gene + 1, shownHealth), (Designer.geneIndex, Health.Format(Designer.organism.totalProjectedHealth())));
        }

        PressKey(Key.Down);
        PressKey(Key.Enter);
        Scenes.FindComponent<InputField>()!.Text = "<b>Mosquito";
        Step(0.6);
        PressKey(Key.Enter);
        Step(1);

        var species = world.biosphere.landMicros.Single();
        Assert.Equal(("<b>Mosquito", 1), (species.name, species.currentHealth));
        Assert.Equal((PhylumLandMicroActinobacteria, AttributeLowTempTolerance), (species.phylum, species.attribute1));
        Assert.Same(species, Details!.organism);

        Scenes.FindComponent<GameViewController>()!.Reload(); // as when the window changes its shape
        Step(2);
        Assert.Same(species, Details!.organism);

        PressKey(Key.Escape);
        Step(1);
        Assert.Null(Details);
        Assert.NotNull(AppDelegate.hexButtonLastTapped); // the first Escape only closes the details of the species

        PressKey(Key.Escape);
        Assert.Null(AppDelegate.hexButtonLastTapped);
    }

    [Fact]
    public void Discarding_a_design_must_be_confirmed()
    {
        OpenDesigner(PhylumLandMicroLichen);
        PressKey(Key.Escape);
        Step(0.6);
        TapText("Cancel");
        Assert.Equal(PhylumLandMicroLichen, Designer.organism.phylum);

        PressKey(Key.Escape);
        Step(0.6);
        TapText("Confirm");
        Assert.Equal(nameof(GameViewController), Scenes.Active);
    }

    /// <summary>Returns the health that the gene library shows for the gene in a row.</summary>
    static string GetShownHealth(int row)
    {
        var table = Designer.geneSelectionTableViewController.tableView;
        return table.GetCellAtRow(row + 1)!.Node.Find("Health")!.Get<Label>()!.Text;
    }

    [Fact]
    public void A_design_that_cannot_survive_is_refused_and_can_be_reset()
    {
        OpenDesigner(PhylumLandMicroLichen, AttributeLowTempTolerance, AttributeSmall, AttributeDelicate);
        var organism = Designer.organism;
        var healthy = Designer.organism.totalProjectedHealth();
        Assert.True(healthy > 0);

        world.baseHeat = 100000;
        organism.totalProjectedHealth(forceRefresh: true);
        SelectRow(0);
        AssertRefused("Organism Cannot Survive");

        Details!.sliderChanged(new() { Min = -1, Value = 0.5f });

        SelectRow(1);
        Assert.Equal((1, Empty, Empty, 0, default),
            (Designer.geneIndex, organism.phylum, organism.attribute3, organism.conservation, organism.heatTolerance));
        Assert.Empty(world.biosphere.allOrganisms());

        world.baseHeat = 282400;
        ChooseGenes(PhylumLandMicroLichen, AttributeLowTempTolerance, AttributeSmall, AttributeDelicate);
        Assert.Equal(healthy, organism.totalProjectedHealth()); // the cold has no lasting effect on the design
    }

    [Fact]
    public void The_genes_and_name_of_a_species_must_be_unique()
    {
        AddSpecies("Frankia", QVOrganismTier.Micro, PhylumLandMicroLichen, AttributeSmall, AttributeAirborne, AttributeLarge);
        OpenDesigner(PhylumLandMicroLichen, AttributeLarge, AttributeSmall, AttributeAirborne);
        SelectRow(0);
        AssertRefused("Organism Already Exists");

        TapText("Back");
        ChooseGenes(AttributeInfectious);
        foreach (var (name, refusal) in new[] { (" ", "Name Required"), ("Frankia", "Name Already Taken") })
        {
            SelectRow(0);
            Scenes.FindComponent<InputField>()!.Text = name;
            Step(0.6);
            PressKey(Key.Enter);
            AssertRefused(refusal);
        }
        Assert.Single(world.biosphere.allOrganisms());
    }

    [Fact]
    public void A_new_species_needs_a_free_slot()
    {
        // On Earth, many species live in the sea from the start, and none of them has a slot.
        var city = world.cities[0];
        city.facilities.Add(new(city) { type = QVFacilityType.BiomassDecrease1AlgaeColony, level = 1 });
        AddSpecies("Nostoc", QVOrganismTier.Micro, PhylumSeaMicroCyanobacteria, AttributeSmall, AttributeLarge, AttributeDelicate);
        AddSpecies("Diatom", QVOrganismTier.Micro, PhylumSeaMicroDiatom, AttributeSmall, AttributeLarge, AttributeDelicate);

        OpenPanel();
        Tap(FindList(QVOrganismTerrainType.Sea), new(1, 3));
        Assert.Contains("species: 2, places: 1", Notice.Open.Single().Text);
        AssertRefused("No Room for Another Species");
        Assert.Equal(nameof(GameViewController), Scenes.Active);
    }

    [Fact]
    public void Conservation_costs_credits_and_culling_makes_a_species_extinct()
    {
        var species = AddSpecies("Frankia", QVOrganismTier.Micro, PhylumLandMicroLichen, AttributeSmall, AttributeAirborne,
            AttributeLarge);
        species.currentHealth = 20;
        OpenPanel();
        Tap(FindList(QVOrganismTerrainType.Land), new(1, 1));

        var table = Details!.tableView;
        table.scrollY = table.GetRowStart(Details.GetRowInTableViewForIndexPath(table, new(5, 0)));
        Step(0.1);

        var healthBefore = species.totalProjectedHealth();
        PressKey(Key.Tab);
        for (var i = 0; i < 5; i++)
            PressKey(Key.Right);
        Assert.Equal(1.5 * healthBefore, species.totalProjectedHealth(), 0.001);
        Assert.Contains("Conservation: +50% Health", GetTexts());
        Assert.Contains("-5,000 Credits/min", GetTexts());
        Assert.Contains("CONSERVATION", GetTexts());

        var slider = table.Node.GetInChildren<Slider>()!;
        slider.Value = 0.04f; // close enough to 0 to snap to it
        Assert.Equal((0, 0), (slider.Value, species.conservation));

        Assert.Empty(world.GetForecast().LostSpecies);
        slider.Value = -1;
        Assert.Contains("CULLING", GetTexts());
        Assert.Single(world.GetForecast().LostSpecies); // the forecast is updated even while the world is paused

        world.incrementResources(30 * 60, 1);
        Step(2);
        Assert.Equal(0, species.currentHealth);
        Assert.StartsWith("EXTINCT", species.currentHealthString());
        Assert.Contains(species, world.biosphere.landMicros); // an extinct species keeps its slot

        List<string> GetTexts() => [.. table.Node.GetAllInChildren<Label>().Select(static label => label.Text)];
    }

    [Theory]
    [InlineData(180000, 100000, "Too cold")]
    [InlineData(345000, 100000, "Too hot")]
    [InlineData(282400, 40000, "Thin air")]
    [InlineData(282400, 100000, "Few plants")]
    public void The_list_shows_what_harms_a_species(double heat, double pressure, string expectedIssue)
    {
        world.baseHeat = heat;
        world.airPressure = pressure;
        var species = AddSpecies("Tree Frog", QVOrganismTier.Herbivore, PhylumLandAnimalAmphibian, AttributeSmall,
            AttributeNocturnal, AttributeBeautiful);
        if (expectedIssue != "Few plants")
            AddSpecies("Grass", QVOrganismTier.Plant, PhylumLandPlantGrass, AttributeLarge, AttributeFruitBearing, AttributeSmall)
                .currentHealth = 1000;
        Assert.Equal(expectedIssue, HealthIssue.Find(species)?.Name);
    }

    [Fact]
    public void A_healthy_species_that_will_die_out_is_shown_in_danger()
    {
        var species = AddSpecies("Frankia", QVOrganismTier.Micro, PhylumLandMicroLichen, AttributeSmall, AttributeAirborne,
            AttributeLarge);
        world.effects.AddEvent("Frost", Effect.Heat, -100);
        OpenPanel();
        var list = FindList(QVOrganismTerrainType.Land);
        Assert.Contains(list.tableView.Node.GetAllInChildren<Label>(), static label => label.Text == "Species: 1, in danger: 1");

        Tap(list, new(1, 1));
        Assert.True(species.totalProjectedHealth() > Health.Healthy);
        Assert.Contains(Details!.tableView.Node.GetAllInChildren<Image>(),
            static pane => pane.Color.WithAlpha(1) == Health.ColorOf(0));
    }

    [Theory]
    [InlineData(KingdomSeaPlants, PhylumSeaPlantKelp, "Poor water", "Bio_Archaea")]
    [InlineData(KingdomSeaAnimals, PhylumSeaAnimalFish, "Few algae", "Bio_Seaweed")]
    [InlineData(KingdomLandPlants, PhylumLandPlantMoss, "Poor soil", "Bio_Protozoa")]
    public void The_limiting_factor_of_a_design_depends_on_its_phylum(
        QVOrganismGeneType kingdom, QVOrganismGeneType phylum, string expectedIssue, string icon)
    {
        var design = new QVOrganism
        {
            kingdom = kingdom,
            tier = expectedIssue == "Few algae" ? QVOrganismTier.Herbivore : QVOrganismTier.Plant,
        };
        Assert.Null(HealthIssue.FindLimitingFactor(design));

        design.ChooseGene(1, phylum);
        Assert.Equal((expectedIssue, icon),
            (HealthIssue.FindLimitingFactor(design)?.Name, HealthIssue.FindLimitingFactor(design)?.Icon));
    }

    [Fact]
    public void The_limiting_factor_of_a_healthy_species_is_its_shortage_if_any()
    {
        world.baseHeat = 282400;
        world.airPressure = 100000;
        var species = AddSpecies("Tree Frog", QVOrganismTier.Herbivore, PhylumLandAnimalAmphibian, AttributeSmall,
            AttributeNocturnal, AttributeBeautiful);
        var grass = AddSpecies("Grass", QVOrganismTier.Plant, PhylumLandPlantGrass, AttributeLarge, AttributeFruitBearing,
            AttributeSmall);
        for (var i = 0; i < 3; i++)
            AddSpecies($"Crust {i}", QVOrganismTier.Micro, PhylumLandMicroLichen, AttributeLarge, AttributeFruitBearing,
                AttributeSmall).currentHealth = 100;

        FeedWith(1);
        Assert.Null(HealthIssue.FindLimitingFactor(species));

        species.currentHealth += 10;
        Assert.StartsWith("It does best at", HealthIssue.FindLimitingFactor(species)?.Advice);

        FeedWith(0.9);
        Assert.StartsWith("It gets 90% of what it needs.", HealthIssue.FindLimitingFactor(species)?.Advice);
        Assert.Null(HealthIssue.Find(species)); // the shortage is too small for a warning in the list

        void FeedWith(double share)
        {
            grass.currentHealth = 10;
            grass.currentHealth *= share / species.totalSupportScore();
            species.currentHealth = species.totalProjectedHealth(true);
        }
    }

    [Fact]
    public void Selecting_a_gene_does_not_squeeze_its_effects_into_one_line()
    {
        OpenDesigner();
        var list = Designer.geneSelectionTableViewController;
        list.didSelectRowInTableViewAtIndexPath(list.tableView, new(1, 0));
        Assert.All(list.tableView.Node.GetAllInChildren<QVBaseTableViewCell>(), static cell => Assert.True(cell.subtitle.Wraps));
    }

    QVOrganism AddSpecies(string name, QVOrganismTier tier, QVOrganismGeneType phylum, params QVOrganismGeneType[] attributes)
    {
        var species = new QVOrganism(name, tier, QVOrganism.infoForGeneType(phylum).Kingdoms[0], phylum, attributes);
        world.biosphere.addOrganism(species);
        return species;
    }

    void OpenPanel()
    {
        OpenHub(world);
        Host.Tap("Canvas/SafeArea/HexField/bottomRightButton");
        Step(2);
    }

    void OpenDesigner(params QVOrganismGeneType[] genes)
    {
        world.tutorialStep = TutorialStep.Infinity;
        AppDelegate.segueObjectValues[OrganismCreationViewController.OrganismKey] =
            new QVOrganism { kingdom = KingdomLandMicros };
        Host.Open(nameof(OrganismCreationViewController));
        ChooseGenes(genes);
    }

    /// <summary>Chooses genes in the library, and confirms each of them.</summary>
    void ChooseGenes(params QVOrganismGeneType[] genes)
    {
        foreach (var gene in genes)
        {
            SelectRow(Designer.geneSelectionTableViewController.availableGenes.IndexOf(gene));
            Notice.Open.Single().Choose(Notice.Open.Single().Yes);
        }
    }

    static void SelectRow(int row) =>
        Designer.didSelectRowInTableViewAtIndexPath(Designer.geneSelectionTableViewController.tableView, new(1, row));

    void AssertRefused(string title)
    {
        var notice = Notice.Open.Single();
        Assert.Equal(title, notice.Title);
        notice.Close();
        Step(0.6);
    }

    void Tap(QVBaseTableViewController list, HXIndexPath path)
    {
        Host.Tap(HeadlessHost.CenterOf(list.tableView.GetCellAtRow(list.GetRowInTableViewForIndexPath(list.tableView,
            path))!.Node));
        Step(1);
    }

    void PressKey(Key key)
    {
        Host.PressKey(key);
        Step(0.05);
    }
}
