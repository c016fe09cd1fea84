using Verdanova.Engine;
using Verdanova.Game;
using static Verdanova.World.QVFacilityType;

namespace Verdanova.Look;

/// <summary>Simulates a player who designs species for each tier and waits for them to thrive.</summary>
public sealed class BiospherePlayer
{
    readonly ManualClock clock;
    readonly List<string> reports = [];
    int minutes, designCount;

    /// <summary>Creates a habitable Mars without life. Its city has facilities that provide room for species.</summary>
    public BiospherePlayer(ManualClock clock)
    {
        this.clock = clock;
        var world = AppDelegate.currentGame = new QVGame("Mars");
        world.SetupPlanetSpecifics();
        world.hasStarted = true;
        world.isUsingBiospheres = true;
        world.tutorialStep = TutorialStep.Infinity;
        world.airPressure = 100000;
        world.oxygenContent = 210000;
        world.SetHeat(287000);
        world.baseSeaLevel = world.idealSeaLevel / world.seaLevelHeatModifier();

        var city = new QVCity("Garden City", 0.5, 0.5, 0.9) { siteID = "Garden City", population = 1_000_000 };
        world.cities.Add(city);
        city.addFacilityOfLevel(Habitations1HabUnit, 5);
        for (var i = 0; i < 6; i++) // the facilities don't affect the world in any other way
        {
            foreach (var type in new[] { BiomassDecrease1AlgaeColony, BiomassIncrease1SoilFarm })
                city.addFacilityOfLevel(type, 5);
        }
    }

    /// <summary>The health of each tier and the food that it has for the next one, recorded every three hours.</summary>
    public IReadOnlyList<string> Reports => reports;

    static QVGame World => AppDelegate.currentGame;
    static QVBiosphere Biosphere => World.biosphere;

    public void Play(int hours)
    {
        for (var end = minutes + hours * 60; minutes < end;)
        {
            foreach (var notice in Notice.Open.ToArray())
                notice.Choose(notice.Yes);
            foreach (var terrain in Enum.GetValues<QVOrganismTerrainType>())
                DesignSpecies(terrain);
            clock.Advance(TimeSpan.FromMinutes(1));
            World.incrementResourcesFromLast();
            if (++minutes % 180 == 0)
                AddReport();
        }
    }

    /// <summary>
    /// Designs a species if the terrain has room for one, in the same way as the species designer. Keeps four microorganisms,
    /// three plants, and two herbivores for each carnivore.
    /// </summary>
    void DesignSpecies(QVOrganismTerrainType terrain)
    {
        if (Biosphere.slotsAvailableForTerrain(terrain) == 0) return;

        var tier = Enum.GetValues<QVOrganismTier>().MinBy(tier => Count(tier) / (4.0 - (int)tier));
        var kingdom = QVOrganism.KingdomOf(terrain, tier);
        var phyla = QVOrganism.PhylaOf(kingdom);
        var attributes = QVOrganism.AttributesOf(kingdom);

        var species = new QVOrganism { tier = tier, kingdom = kingdom };
        species.ChooseGene(1, phyla[++designCount % phyla.Count]);
        for (var i = 2; i <= 4; i++)
            species.ChooseGene(i, attributes[(designCount + 7 * i) % attributes.Count]);
        if (Biosphere.organismExists(species) || species.totalProjectedHealth() <= 0) return;

        species.name = $"{terrain} {tier} {designCount}";
        Biosphere.addOrganism(species);

        int Count(QVOrganismTier tier) => Biosphere.GetSpecies(terrain, tier).Count;
    }

    /// <summary>
    /// Records the average health of each tier, how much food it offers to the next tier, and how much that tier requires.
    /// </summary>
    void AddReport()
    {
        var tiers = Enum.GetValues<QVOrganismTier>();
        var terrains = Enum.GetValues<QVOrganismTerrainType>()
            .Select(terrain => $"{terrain} {string.Join(", ", tiers.Select(tier => Describe(terrain, tier)))}");
        reports.Add($"{minutes / 60,4} h: {string.Join("; ", terrains)}");
    }

    static string Describe(QVOrganismTerrainType terrain, QVOrganismTier tier)
    {
        var species = Biosphere.GetSpecies(terrain, tier);
        var health = $"{species.Count} {tier}s {species.Select(species => species.currentHealth).DefaultIfEmpty().Average():0}%";
        if (tier == QVOrganismTier.Carnivore) return health;

        var offered = Biosphere.SupportOffered(terrain, (Support)tier);
        var required = Biosphere.SupportRequired(terrain, (Support)tier);
        return $"{health} feeding {offered:0.0} of {required:0.0}";
    }
}
