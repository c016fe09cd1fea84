using Verdanova.Engine;
using Verdanova.Game;
using static Verdanova.World.QVFacilityType;

namespace Verdanova.Look;

/// <summary>Simulates a player who designs species for each tier and waits for them to thrive.</summary>
public sealed class Gardener
{
    readonly ManualClock clock;
    readonly List<string> diary = [];
    int minutes, designs;

    /// <summary>Creates a habitable Mars without life. Its city has facilities that provide room for species.</summary>
    public Gardener(ManualClock clock)
    {
        this.clock = clock;
        var world = AppDelegate.currentGame = new QVGame("Mars");
        world.SetupPlanetSpecifics();
        world.hasStarted = true;
        world.isUsingBiospheres = true;
        world.tutorialStep = TutorialStep.Infinity;
        world.airPressure = 100000;
        world.oxygenContent = 210000;
        world.baseHeat = 287000 - world.naturalHeatFromPressure();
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
    public IReadOnlyList<string> Diary => diary;

    static QVGame World => AppDelegate.currentGame;
    static QVBiosphere Life => World.biosphere;

    public void Play(int hours)
    {
        for (var end = minutes + hours * 60; minutes < end;)
        {
            foreach (var notice in Notice.Open.ToArray())
                notice.Choose(notice.Yes);
            foreach (var terrain in Enum.GetValues<QVOrganismTerrainType>())
                Design(terrain);
            clock.Advance(TimeSpan.FromMinutes(1));
            World.incrementResourcesFromLast();
            if (++minutes % 180 == 0)
                WriteDiary();
        }
    }

    /// <summary>
    /// Designs a species if the terrain has room for one, in the same way as the species designer. Keeps four microorganisms,
    /// three plants, and two herbivores for each carnivore.
    /// </summary>
    void Design(QVOrganismTerrainType terrain)
    {
        if (Life.slotsAvailableForTerrain(terrain) == 0) return;
        var tier = Enum.GetValues<QVOrganismTier>().MinBy(tier => Count(tier) / (4.0 - (int)tier));
        var kingdom = QVOrganism.KingdomOf(terrain, tier);
        var phyla = QVOrganism.PhylaOf(kingdom);
        var attributes = QVOrganism.AttributesOf(kingdom);
        var species = new QVOrganism { tier = tier, kingdom = kingdom };
        species.ChooseGene(1, phyla[++designs % phyla.Count]);
        for (var i = 2; i <= 4; i++)
            species.ChooseGene(i, attributes[(designs + 7 * i) % attributes.Count]);
        if (Life.organismExists(species) || species.totalProjectedHealth() <= 0) return;
        species.name = $"{terrain} {tier} {designs}";
        Life.addOrganism(species);

        int Count(QVOrganismTier tier) => Life.arrayForTerrainAtIndex(terrain, tier).Count;
    }

    /// <summary>
    /// Records the average health of each tier, how much food it offers to the next tier, and how much that tier requires.
    /// </summary>
    void WriteDiary() =>
        diary.Add($"{minutes / 60,4} h: {string.Join("; ", Enum.GetValues<QVOrganismTerrainType>().Select(terrain =>
        $"{terrain} {string.Join(", ", Enum.GetValues<QVOrganismTier>().Select(tier => Describe(terrain, tier)))}"))}");

    static string Describe(QVOrganismTerrainType terrain, QVOrganismTier tier)
    {
        var species = Life.arrayForTerrainAtIndex(terrain, tier);
        var health = $"{species.Count} {tier}s {species.Select(species => species.currentHealth).DefaultIfEmpty().Average():0}%";
        if (tier == QVOrganismTier.Carnivore) return health;
        var offered = Life.SupportOffered(terrain, (Support)tier);
        var required = Life.SupportRequired(terrain, (Support)tier);
        return $"{health} feeding {offered:0.0} of {required:0.0}";
    }
}
