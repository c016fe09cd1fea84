using Verdanova.Engine;
using Verdanova.Game;
using static Verdanova.World.QVOrganismGeneType;

namespace Verdanova.Look;

public static partial class Situations
{
    /// <summary>Shows the biosphere panel with the first microorganisms.</summary>
    public static void BiosphereYoung(HeadlessHost host) => OpenBiosphere(host, CreateYoungBiosphere());

    /// <summary>
    /// Shows the biosphere panel with species of all tiers, in the sea and on land. Not all of them are healthy.
    /// </summary>
    public static void BiosphereRich(HeadlessHost host) => OpenBiosphere(host, CreateRichBiosphere());

    /// <summary>Shows the biosphere panel of a world that has become too cold, where species freeze to death or starve.</summary>
    public static void BiosphereDying(HeadlessHost host)
    {
        var world = CreateRichBiosphere();
        world.baseHeat -= 38000;
        foreach (var species in world.biosphere.allOrganisms())
            species.currentHealth *= species.totalToleranceScore() > 0 ? 0.4 : 0;
        OpenBiosphere(host, world);
    }

    /// <summary>Shows the biosphere panel of a historical Earth, which already has species when the game begins.</summary>
    public static void BiosphereCretacea(HeadlessHost host)
    {
        var world = StartWorld("Cretacea", QVFaction.Gaians);
        world.isUsingBiospheres = true;
        QVBiosphere.setupBiosphereOnWorld(world);
        OpenBiosphere(host, world);
    }

    /// <summary>Shows the explanation of the biosphere, which the player gets on the first world with designed species.</summary>
    public static void BiosphereTutorial(HeadlessHost host)
    {
        var world = StartWorld("Mars", QVFaction.Gaians);
        world.isUsingBiospheres = true;
        OpenBiosphere(host, world, TutorialStep.WelcomeToBiosphere);
        host.Step(1);
    }

    /// <summary>Shows the details of a healthy species.</summary>
    public static void Species(HeadlessHost host) => OpenSpecies(host, CreateRichBiosphere(), "Redwood");

    /// <summary>Shows the details of a species in poor health, including the cause.</summary>
    public static void SpeciesInDanger(HeadlessHost host) => OpenSpecies(host, CreateRichBiosphere(), "Wolf");

    /// <summary>Shows how the health of a species comes about and what it costs to change it.</summary>
    public static void SpeciesHealth(HeadlessHost host)
    {
        var world = CreateRichBiosphere();
        world.biosphere.landPlants[0].conservation = 0.5;
        OpenSpecies(host, world, world.biosphere.landPlants[0].name, section: 5);
    }

    /// <summary>Shows the effects of a species on its world and the genes that cause them.</summary>
    public static void SpeciesEffects(HeadlessHost host) => OpenSpecies(host, CreateRichBiosphere(), "Tussock", section: 8);

    public static void SpeciesDesigner(HeadlessHost host) => OpenDesigner(host, CreateRichBiosphere());

    /// <summary>Shows the species designer while the guide gives the fifth of seven explanations.</summary>
    public static void SpeciesDesignerTutorial(HeadlessHost host)
    {
        OpenDesigner(host, CreateRichBiosphere(), TutorialStep.OrganismCreation);
        for (var i = 1; i < 10; i++)
            host.Tap("SafeArea"); // one tap completes a text and the next leads on
    }

    public static void SpeciesDesignerHalfDone(HeadlessHost host) =>
        OpenDesigner(host, CreateRichBiosphere(), PhylumLandPlantMoss, AttributeLowTempTolerance);

    /// <summary>Shows the species designer with a complete species that would freeze to death in this world.</summary>
    public static void SpeciesDesignerCannotSurvive(HeadlessHost host)
    {
        var world = CreateRichBiosphere();
        world.baseHeat -= 90000;
        OpenDesigner(host, world, PhylumLandPlantTree, AttributeHightTempTolerance, AttributeLarge, AttributeBeautiful);
    }

    /// <summary>Shows what a gene is and what it would do to a species.</summary>
    public static void GeneList(HeadlessHost host)
    {
        OpenDesigner(host, CreateRichBiosphere(), PhylumLandPlantGrass);
        var list = Scenes.FindComponent<GeneSelectionTableViewController>()!;
        list.didSelectRowInTableViewAtIndexPath(list.tableView, new(1, 8));
        host.Step(0.6);
    }

    static QVGame CreateYoungBiosphere()
    {
        var world = CreateFirstWorld();
        world.isUsingBiospheres = true;
        world.baseHeat = 268000;
        world.airPressure = 70000;
        world.oxygenContent = 170000;
        world.baseSeaLevel = world.idealSeaLevel * 0.8;

        AddRoomForSpecies(world, 1);
        AddSpecies(world, "Frankia alpina", QVOrganismTier.Micro, PhylumLandMicroActinobacteria, 34, AttributeLowTempTolerance,
            AttributeAirborne, AttributeSmall);
        AddSpecies(world, "Anabaena", QVOrganismTier.Micro, PhylumSeaMicroCyanobacteria, 71, AttributeLowTempTolerance,
            AttributeLowPressureTolerance, AttributeExtremophile);
        return world;
    }

    static QVGame CreateRichBiosphere()
    {
        var world = AppDelegate.currentGame = CreateLivingMars(); // species read their conditions from the current world
        world.isUsingBiospheres = true;
        world.difficulty = QVGameDifficulty.Normal;
        world.baseSeaLevel = world.idealSeaLevel;
        world.biosphere.removeAllOrganisms();
        AddRoomForSpecies(world, 4);

        AddSpecies(world, "Anabaena", QVOrganismTier.Micro, PhylumSeaMicroCyanobacteria, 104, AttributePhotosynthetic,
            AttributeSmall, AttributeLowTempTolerance);
        AddSpecies(world, "Glass boxes", QVOrganismTier.Micro, PhylumSeaMicroDiatom, 96, AttributeLarge, AttributeNitrogenFixing,
            AttributeAirborne);
        AddSpecies(world, "Giant Kelp", QVOrganismTier.Plant, PhylumSeaPlantKelp, 121, AttributeLarge, AttributePhotosynthetic,
            AttributeBeautiful);
        AddSpecies(world, "Wakame", QVOrganismTier.Plant, PhylumSeaPlantSeaweed, 88, AttributeCashCrop, AttributeDelicate,
            AttributeFruitBearing);
        AddSpecies(world, "Parrotfish", QVOrganismTier.Herbivore, PhylumSeaAnimalFish, 58, AttributeBeautiful,
            AttributeSocialBehavior, AttributeSmall);
        AddSpecies(world, "Sea Turtle", QVOrganismTier.Herbivore, PhylumSeaAnimalReptile, 24, AttributeLowMetabolism,
            AttributeHightTempTolerance, AttributeDelicate);
        AddSpecies(world, "Orca", QVOrganismTier.Carnivore, PhylumSeaAnimalMammal, 17, AttributeLarge, AttributeHighMetabolism,
            AttributeSocialBehavior);

        AddSpecies(world, "Streptomyces", QVOrganismTier.Micro, PhylumLandMicroActinobacteria, 101, AttributeNitrogenFixing,
            AttributeAirborne, AttributeLarge);
        AddSpecies(world, "Honey Mushroom", QVOrganismTier.Micro, PhylumLandMicroFungus, 92, AttributeLarge,
            AttributeHighWaterTolerance, AttributeNocturnal);
        AddSpecies(world, "Tussock", QVOrganismTier.Plant, PhylumLandPlantGrass, 133, AttributeLowTempTolerance,
            AttributeCashCrop, AttributeSmall);
        AddSpecies(world, "Redwood", QVOrganismTier.Plant, PhylumLandPlantTree, 84, AttributeLarge, AttributeLowMetabolism,
            AttributeBeautiful);
        AddSpecies(world, "Tree Frog", QVOrganismTier.Herbivore, PhylumLandAnimalAmphibian, 72, AttributePoisonous,
            AttributeSmall, AttributeHighWaterTolerance);
        AddSpecies(world, "Bird of Prey", QVOrganismTier.Carnivore, PhylumLandAnimalBird, 41, AttributeFlying,
            AttributePairBonding, AttributeLowPressureTolerance);
        AddSpecies(world, "Wolf", QVOrganismTier.Carnivore, PhylumLandAnimalMammal, 12, AttributeLarge, AttributeSocialBehavior,
            AttributeLowTempTolerance);
        return world;
    }

    /// <summary>
    /// Adds facilities that have room for six times <paramref name="count"/> species in the sea and for as many on land.
    /// </summary>
    static void AddRoomForSpecies(QVGame world, int count)
    {
        if (world.cities.Count == 0)
            world.cities.Add(new(null, 0.3, 0.5) { name = "Arcadia", population = 12000 });
        foreach (var type in new[] { QVFacilityType.BiomassDecrease3CoralReef, QVFacilityType.BiomassIncrease3ForestStand })
        {
            for (var i = 0; i < count; i++)
                world.cities[0].facilities.Add(new(world.cities[0]) { type = type, level = 2 });
        }
    }

    static void AddSpecies(QVGame world, string name, QVOrganismTier tier, QVOrganismGeneType phylum, double health,
        params QVOrganismGeneType[] attributes)
    {
        var species = new QVOrganism(name, tier, QVOrganism.infoForGeneType(phylum).Kingdoms[0], phylum, attributes);
        world.biosphere.addOrganism(species);
        species.currentHealth = health;
    }

    static void OpenBiosphere(HeadlessHost host, QVGame world, TutorialStep step = TutorialStep.Infinity)
    {
        OpenHub(host, world, step);
        OpenPanel(host, "bottomRightButton");
        host.MoveTo(new(Screen.Width / 2, Screen.Height - 1)); // away from the rows, so that none is highlighted
    }

    static void OpenSpecies(HeadlessHost host, QVGame world, string name, int section = 0)
    {
        OpenBiosphere(host, world);
        var species = world.biosphere.allOrganisms().Find(species => species.name == name)!;
        var list = Scenes.FindComponents<BiosphereTableViewController>().Find(list => list.terrainType == species.terrainType())!;
        var row = Enumerable.Range(0, list.tableView.RowCount)
            .First(row => list.OrganismAt(list.GetIndexPathInTableViewForRow(list.tableView, row)) == species);

        list.tableView.scrollY = MathF.Min(list.tableView.GetRowStart(row), list.tableView.scrollableHeight);
        host.Step(0.1);
        host.Tap(HeadlessHost.CenterOf(list.tableView.GetCellAtRow(row)!.Node));
        host.Step(1);

        var table = Scenes.FindComponent<OrganismTableViewController>()!;
        table.tableView.scrollY = MathF.Min(
            table.tableView.GetRowStart(table.GetRowInTableViewForIndexPath(table.tableView, new(section, 0))),
            table.tableView.scrollableHeight);
        host.Step(0.1);
    }

    static void OpenDesigner(HeadlessHost host, QVGame world, params QVOrganismGeneType[] genes) =>
        OpenDesigner(host, world, TutorialStep.Infinity, genes);

    static void OpenDesigner(HeadlessHost host, QVGame world, TutorialStep step, params QVOrganismGeneType[] genes)
    {
        world.tutorialStep = step;
        AppDelegate.currentGame = world;
        AppDelegate.segueObjectValues[OrganismCreationViewController.OrganismKey] =
            new QVOrganism { tier = QVOrganismTier.Plant, kingdom = KingdomLandPlants };
        host.Open(nameof(OrganismCreationViewController));
        var designer = Scenes.FindComponent<OrganismCreationViewController>()!;
        foreach (var gene in genes)
        {
            designer.organism.ChooseGene(designer.geneIndex, gene);
            designer.navigateToGeneAtIndexAnimated(designer.geneIndex + 1, false);
        }
        host.Step(0.5);
    }
}
