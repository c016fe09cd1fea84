using Verdanova.Engine;
using Verdanova.Game;
using static Verdanova.World.QVOrganismGeneType;

namespace Verdanova.Look;

public static partial class Situations
{
    /// <summary>The first microorganisms are spreading.</summary>
    public static void BiosphereYoung(HeadlessHost host) => OpenBiosphere(host, YoungLife());

    /// <summary>All tiers are there, in the sea and on land; not all of them are well.</summary>
    public static void BiosphereRich(HeadlessHost host) => OpenBiosphere(host, RichLife());

    /// <summary>The world has become too cold, and those that live on others go hungry.</summary>
    public static void BiosphereDying(HeadlessHost host)
    {
        var world = RichLife();
        world.baseHeat -= 38000;
        foreach (var species in world.biosphere.allOrganisms()) species.currentHealth *= species.totalToleranceScore() > 0 ? 0.4 : 0;
        OpenBiosphere(host, world);
    }

    /// <summary>An age of the Earth begins with its own species.</summary>
    public static void BiosphereCretacea(HeadlessHost host)
    {
        var world = Play("Cretacea", QVFaction.Gaians);
        world.isUsingBiospheres = true;
        QVBiosphere.setupBiosphereOnWorld(world);
        OpenBiosphere(host, world);
    }

    /// <summary>On the first world with a biosphere the player hears how life works.</summary>
    public static void BiosphereTutorial(HeadlessHost host)
    {
        var world = Play("Mars", QVFaction.Gaians);
        world.isUsingBiospheres = true;
        OpenBiosphere(host, world, TutorialStep.WelcomeToBiosphere);
        host.Step(1);
    }

    /// <summary>All about one that is doing well.</summary>
    public static void Species(HeadlessHost host) => OpenSpecies(host, RichLife(), "Redwood");

    /// <summary>Somebody finds out why it isn't.</summary>
    public static void SpeciesInDanger(HeadlessHost host) => OpenSpecies(host, RichLife(), "Wolf");

    /// <summary>How its health comes about, and what it costs to change that.</summary>
    public static void SpeciesHealth(HeadlessHost host)
    {
        var world = RichLife();
        world.biosphere.landPlants[0].conservation = 0.5;
        OpenSpecies(host, world, world.biosphere.landPlants[0].name, section: 5);
    }

    /// <summary>What it does to its world, and the genes that make it so.</summary>
    public static void SpeciesEffects(HeadlessHost host) => OpenSpecies(host, RichLife(), "Tussock", section: 8);

    public static void SpeciesDesigner(HeadlessHost host) => OpenDesigner(host, RichLife());

    /// <summary>Of seven things to say it is the fifth.</summary>
    public static void SpeciesDesignerTutorial(HeadlessHost host)
    {
        OpenDesigner(host, RichLife(), TutorialStep.OrganismCreation);
        for (var i = 1; i < 10; i++) host.Tap("SafeArea"); // each first completes what is being said
    }

    public static void SpeciesDesignerHalfDone(HeadlessHost host) =>
        OpenDesigner(host, RichLife(), PhylumLandPlantMoss, AttributeLowTempTolerance);

    /// <summary>It has all its genes, but here it would freeze.</summary>
    public static void SpeciesDesignerCannotSurvive(HeadlessHost host)
    {
        var world = RichLife();
        world.baseHeat -= 90000;
        OpenDesigner(host, world, PhylumLandPlantTree, AttributeHightTempTolerance, AttributeLarge, AttributeBeautiful);
    }

    /// <summary>What a gene is, and what it would do.</summary>
    public static void GeneList(HeadlessHost host)
    {
        OpenDesigner(host, RichLife(), PhylumLandPlantGrass);
        var list = Scenes.FindComponent<GeneSelectionTableViewController>()!;
        list.didSelectRowInTableViewAtIndexPath(list.tableView, new(1, 8));
        host.Step(0.6);
    }

    static QVGame YoungLife()
    {
        var world = FirstWorld();
        (world.isUsingBiospheres, world.baseHeat, world.airPressure) = (true, 268000, 70000);
        (world.oxygenContent, world.baseSeaLevel) = (170000, world.idealSeaLevel * 0.8);
        GivePlaces(world, 1);
        Settle(world, "Frankia alpina", QVOrganismTier.Micro, PhylumLandMicroActinobacteria, 34, AttributeLowTempTolerance, AttributeAirborne, AttributeSmall);
        Settle(world, "Anabaena", QVOrganismTier.Micro, PhylumSeaMicroCyanobacteria, 71, AttributeLowTempTolerance, AttributeLowPressureTolerance, AttributeExtremophile);
        return world;
    }

    static QVGame RichLife()
    {
        var world = AppDelegate.currentGame = LivingMars(); // species measure themselves by it
        (world.isUsingBiospheres, world.difficulty) = (true, QVGameDifficulty.Normal);
        world.baseSeaLevel = world.idealSeaLevel;
        world.biosphere.removeAllOrganisms();
        GivePlaces(world, 4);
        Settle(world, "Anabaena", QVOrganismTier.Micro, PhylumSeaMicroCyanobacteria, 104, AttributePhotosynthetic, AttributeSmall, AttributeLowTempTolerance);
        Settle(world, "Glass boxes", QVOrganismTier.Micro, PhylumSeaMicroDiatom, 96, AttributeLarge, AttributeNitrogenFixing, AttributeAirborne);
        Settle(world, "Giant Kelp", QVOrganismTier.Plant, PhylumSeaPlantKelp, 121, AttributeLarge, AttributePhotosynthetic, AttributeBeautiful);
        Settle(world, "Wakame", QVOrganismTier.Plant, PhylumSeaPlantSeaweed, 88, AttributeCashCrop, AttributeDelicate, AttributeFruitBearing);
        Settle(world, "Parrotfish", QVOrganismTier.Herbivore, PhylumSeaAnimalFish, 58, AttributeBeautiful, AttributeSocialBehavior, AttributeSmall);
        Settle(world, "Sea Turtle", QVOrganismTier.Herbivore, PhylumSeaAnimalReptile, 24, AttributeLowMetabolism, AttributeHightTempTolerance, AttributeDelicate);
        Settle(world, "Orca", QVOrganismTier.Carnivore, PhylumSeaAnimalMammal, 17, AttributeLarge, AttributeHighMetabolism, AttributeSocialBehavior);
        Settle(world, "Streptomyces", QVOrganismTier.Micro, PhylumLandMicroActinobacteria, 101, AttributeNitrogenFixing, AttributeAirborne, AttributeLarge);
        Settle(world, "Honey Mushroom", QVOrganismTier.Micro, PhylumLandMicroFungus, 92, AttributeLarge, AttributeHighWaterTolerance, AttributeNocturnal);
        Settle(world, "Tussock", QVOrganismTier.Plant, PhylumLandPlantGrass, 133, AttributeLowTempTolerance, AttributeCashCrop, AttributeSmall);
        Settle(world, "Redwood", QVOrganismTier.Plant, PhylumLandPlantTree, 84, AttributeLarge, AttributeLowMetabolism, AttributeBeautiful);
        Settle(world, "Tree Frog", QVOrganismTier.Herbivore, PhylumLandAnimalAmphibian, 72, AttributePoisonous, AttributeSmall, AttributeHighWaterTolerance);
        Settle(world, "Bird of Prey", QVOrganismTier.Carnivore, PhylumLandAnimalBird, 41, AttributeFlying, AttributePairBonding, AttributeLowPressureTolerance);
        Settle(world, "Wolf", QVOrganismTier.Carnivore, PhylumLandAnimalMammal, 12, AttributeLarge, AttributeSocialBehavior, AttributeLowTempTolerance);
        return world;
    }

    /// <summary>Facilities with room for so many species, times six, in the sea and on land.</summary>
    static void GivePlaces(QVGame world, int count)
    {
        if (world.cities.Count == 0) world.cities.Add(new(null, 0.3, 0.5) { name = "Arcadia", population = 12000 });
        foreach (var type in new[] { QVFacilityType.BiomassDecrease3CoralReef, QVFacilityType.BiomassIncrease3ForestStand })
            for (var i = 0; i < count; i++) world.cities[0].facilities.Add(new(world.cities[0]) { type = type, level = 2 });
    }

    static void Settle(QVGame world, string name, QVOrganismTier tier, QVOrganismGeneType phylum, double health, params QVOrganismGeneType[] attributes)
    {
        var species = new QVOrganism(name, tier, QVOrganism.infoForGeneType(phylum).Kingdoms[0], phylum, attributes);
        world.biosphere.addOrganism(species);
        species.currentHealth = health;
    }

    static void OpenBiosphere(HeadlessHost host, QVGame world, TutorialStep step = TutorialStep.Infinity)
    {
        OpenHub(host, world, step);
        OpenPanel(host, "bottomRightButton");
        host.MoveTo(new(Screen.Width / 2, Screen.Height - 1)); // away from the rows
    }

    static void OpenSpecies(HeadlessHost host, QVGame world, string name, int section = 0)
    {
        OpenBiosphere(host, world);
        var species = world.biosphere.allOrganisms().Find(species => species.name == name)!;
        var list = Scenes.FindComponents<BiosphereTableViewController>().Find(list => list.terrainType == species.terrainType())!;
        var row = Enumerable.Range(0, list.tableView.RowCount).First(row => list.OrganismAt(list.GetIndexPathInTableViewForRow(list.tableView, row)) == species);
        list.tableView.scrollY = MathF.Min(list.tableView.GetRowStart(row), list.tableView.scrollableHeight);
        host.Step(0.1);
        host.Tap(HeadlessHost.CenterOf(list.tableView.GetCellAtRow(row)!.Node));
        host.Step(1);
        var table = Scenes.FindComponent<OrganismTableViewController>()!;
        table.tableView.scrollY = MathF.Min(
            table.tableView.GetRowStart(table.GetRowInTableViewForIndexPath(table.tableView, new(section, 0))), table.tableView.scrollableHeight);
        host.Step(0.1);
    }

    static void OpenDesigner(HeadlessHost host, QVGame world, params QVOrganismGeneType[] genes) =>
        OpenDesigner(host, world, TutorialStep.Infinity, genes);

    static void OpenDesigner(HeadlessHost host, QVGame world, TutorialStep step, params QVOrganismGeneType[] genes)
    {
        (world.tutorialStep, AppDelegate.currentGame) = (step, world);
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
