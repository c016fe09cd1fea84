using Verdanova.Engine;
using Verdanova.Game;
using static Verdanova.World.QVFacilityType;

namespace Verdanova.Look;

/// <summary>A player who designs life for a world, tier after tier, and waits for it.</summary>
public sealed class Gardener
{
    readonly ManualClock clock;
    readonly List<string> diary = [];
    int minutes, designs;

    /// <summary>A habitable Mars with a city that has places for species, and nothing that lives.</summary>
    public Gardener(ManualClock clock)
    {
        this.clock = clock;
        var world = AppDelegate.currentGame = new QVGame("Mars");
        world.SetupPlanetSpecifics();
        (world.hasStarted, world.isUsingBiospheres, world.tutorialStep) = (true, true, TutorialStep.Infinity);
        (world.airPressure, world.oxygenContent) = (100000, 210000);
        world.baseHeat = 287000 - world.naturalHeatFromPressure();
        world.baseSeaLevel = world.idealSeaLevel / world.seaLevelHeatModifier();
        var city = new QVCity("Garden City", 0.5, 0.5, 0.9) { siteID = "Garden City", population = 1_000_000 };
        world.cities.Add(city);
        city.addFacilityOfLevel(Habitations1HabUnit, 5);
        for (var i = 0; i < 6; i++) // they do nothing else to the world
            foreach (var type in new[] { BiomassDecrease1AlgaeColony, BiomassIncrease1SoilFarm }) city.addFacilityOfLevel(type, 5);
    }

    /// <summary>How health and support have gone, every three hours.</summary>
    public IReadOnlyList<string> Diary => diary;

    static QVGame World => AppDelegate.currentGame;
    static QVBiosphere Life => World.biosphere;

    public void Play(int hours)
    {
        for (var end = minutes + hours * 60; minutes < end;)
        {
            foreach (var notice in Notice.Open.ToArray()) notice.Give(notice.Yes);
            foreach (var terrain in Enum.GetValues<QVOrganismTerrainType>()) Design(terrain);
            clock.Advance(TimeSpan.FromMinutes(1));
            World.incrementResourcesFromLast();
            if (++minutes % 180 == 0) WriteDiary();
        }
    }

    /// <summary>Four microorganisms, three plants and two herbivores for each carnivore, one by one as the screen makes them.</summary>
    void Design(QVOrganismTerrainType terrain)
    {
        if (Life.slotsAvailableForTerrain(terrain) == 0) return;
        var tier = Enum.GetValues<QVOrganismTier>().MinBy(tier => Count(tier) / (4.0 - (int)tier));
        var kingdom = QVOrganism.KingdomOf(terrain, tier);
        var (phyla, attributes) = (QVOrganism.PhylaOf(kingdom), QVOrganism.AttributesOf(kingdom));
        var species = new QVOrganism { tier = tier, kingdom = kingdom };
        species.ChooseGene(1, phyla[++designs % phyla.Count]);
        for (var i = 2; i <= 4; i++) species.ChooseGene(i, attributes[(designs + 7 * i) % attributes.Count]);
        if (Life.organismExists(species) || species.totalProjectedHealth() <= 0) return;
        species.name = $"{terrain} {tier} {designs}";
        Life.addOrganism(species);

        int Count(QVOrganismTier tier) => Life.arrayForTerrainAtIndex(terrain, tier).Count;
    }

    /// <summary>The average health of each tier, and how much more it could feed of the next.</summary>
    void WriteDiary() => diary.Add($"{minutes / 60,4} h: {string.Join("; ", Enum.GetValues<QVOrganismTerrainType>().Select(terrain =>
        $"{terrain} {string.Join(", ", Enum.GetValues<QVOrganismTier>().Select(tier => Describe(terrain, tier)))}"))}");

    static string Describe(QVOrganismTerrainType terrain, QVOrganismTier tier)
    {
        var species = Life.arrayForTerrainAtIndex(terrain, tier);
        var health = $"{species.Count} {tier}s {species.Select(species => species.currentHealth).DefaultIfEmpty().Average():0}%";
        if (tier == QVOrganismTier.Carnivore) return health;
        var (offered, required) = (Life.SupportOffered(terrain, (Support)tier), Life.SupportRequired(terrain, (Support)tier));
        return $"{health} feeding {offered:0.0} of {required:0.0}";
    }
}
