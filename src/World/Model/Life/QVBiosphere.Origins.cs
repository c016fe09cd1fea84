namespace Verdanova.World;

// Creates the species that live on a world from the start. Only works for the current world, and only after it has been set up.
public sealed partial class QVBiosphere
{
    /// <param name="Worlds">The names of the worlds on which the species lives from the start.</param>
    sealed record StartingSpecies(string Name, QVOrganismTerrainType Terrain, QVOrganismTier Tier, QVOrganismGeneType Phylum,
        QVOrganismGeneType[] Attributes, string[] Worlds, bool IsScientific = false);

    static readonly List<StartingSpecies> startingSpecies = Table.Read<StartingSpecies>("Species.txt");

    /// <summary>Replaces all species of the world with those that live there from the start, if any.</summary>
    public static void setupBiosphereOnWorld(QVGame world)
    {
        world.biosphere.removeAllOrganisms();
        if (world.planetName is "Earth" or "Lethe")
            setupEarthlikeBiosphereOnWorld(world);
        else if (world.IsInBundle(QVWorldBundle.HistoricalEarths))
            setupHistoricalEarthBiosphereOnWorld(world);
        else if (StartingWorlds.Find(world.planetName) == null && world.canSupportFlora())
            setupRandomBiosphereOnWorld(world);
        world.biosphere.updateBiomassRatio();
        world.couldSupportFauna = world.canSupportFauna(); // so that the next step doesn't announce existing life as news
        world.StartBiosphereTutorial();
    }

    /// <summary>
    /// Adds the species of Earth. They count as the player's own species, because people have brought them along.
    /// </summary>
    static void setupEarthlikeBiosphereOnWorld(QVGame world)
    {
        world.biosphere.AddStartingSpecies(species => species.Worlds.Contains("Earth"));
        foreach (var organism in world.biosphere.allOrganisms())
            organism.currentHealth = 100;
    }

    static void setupHistoricalEarthBiosphereOnWorld(QVGame world)
    {
        var biosphere = world.biosphere;
        var count = SpeciesCount(world);
        switch (world.planetName)
        {
            case "Cambria":
                PopulateTerrain(world, QVOrganismTerrainType.Sea, count, count, count / 2, count / 4);
                break;
            case "Ultima":
                PopulateTerrain(world, QVOrganismTerrainType.Sea, count, count, count / 2, count / 4);
                PopulateTerrain(world, QVOrganismTerrainType.Land, count, count, count / 2, count / 4);
                var landSpecies = biosphere.allOrganismsForTerrain(QVOrganismTerrainType.Land, includeNativeSpecies: true);
                biosphere.RemoveAtRandom(landSpecies, percentRemoved: 30);
                break;
            case "Dania":
                biosphere.AddStartingSpecies(static species => species.Worlds.Contains("Cretacea")
                    && !species.Worlds.Contains("Dania"));
                biosphere.RemoveAtRandom(biosphere.allOrganisms(), percentRemoved: 40);
                biosphere.AddStartingSpecies(static species => species.Worlds.Contains("Dania"));
                break;
            default:
                biosphere.AddStartingSpecies(species => species.Worlds.Contains(world.planetName));
                break;
        }

        foreach (var organism in biosphere.allOrganisms())
        {
            organism.BecomeNative();
            organism.currentHealth = 100;
        }
    }

    static void setupRandomBiosphereOnWorld(QVGame world)
    {
        var count = SpeciesCount(world);
        foreach (var terrain in Enum.GetValues<QVOrganismTerrainType>())
            PopulateTerrain(world, terrain, 2 * count, (int)Numbers.Round(1.5f * count), count, count / 2);
    }

    /// <summary>Returns the base number of species per tier. Larger worlds have more species.</summary>
    static int SpeciesCount(QVGame world) =>
        (int)(QVConstants.QVGameMaximumBiomass(world.planetSize) / QVConstants.QVGameBiosphereRatioDivisor);

    void AddStartingSpecies(Predicate<StartingSpecies> isChosen)
    {
        foreach (var species in startingSpecies.FindAll(isChosen))
        {
            var name = species.IsScientific ? species.Name : QVLocalization.stringForKey(species.Name);
            var kingdom = QVOrganism.KingdomOf(species.Terrain, species.Tier);
            addOrganism(new(name, species.Tier, kingdom, species.Phylum, species.Attributes));
        }
    }

    /// <inheritdoc cref="QVGame.TranslateNames"/>
    internal void TranslateNames(string planet, string previousLanguage)
    {
        var hasStartingSpecies = planet == "Lethe" || startingSpecies.Exists(species => species.Worlds.Contains(planet));
        if (!hasStartingSpecies) return;

        QVOrganism[] namedSpecies = [.. allOrganisms(), .. extinctSpecies];
        foreach (var original in startingSpecies.Where(static species => !species.IsScientific))
        {
            var species = QVGame.FindUntranslated(namedSpecies, static species => species.name, original.Name, previousLanguage);
            if (species != null)
                species.name = QVLocalization.stringForKey(original.Name);
        }

        foreach (var terrain in Enum.GetValues<QVOrganismTerrainType>())
        {
            foreach (var tier in Enum.GetValues<QVOrganismTier>())
                sortOrganismArray(GetSpecies(terrain, tier));
        }
    }

    /// <summary>Removes each of these species with a given probability.</summary>
    void RemoveAtRandom(List<QVOrganism> organisms, int percentRemoved)
    {
        foreach (var organism in organisms)
        {
            if (RKConstants.RKRandPercent(percentRemoved))
                removeOrganism(organism);
        }
    }

    /// <param name="counts">
    /// The number of species in each tier, from the lowest to the highest. Lower tiers are created first, so that the higher ones
    /// find food.
    /// </param>
    static void PopulateTerrain(QVGame world, QVOrganismTerrainType terrainType, params ReadOnlySpan<int> counts)
    {
        for (var tier = 0; tier < counts.Length; tier++)
            PopulateBiosphere(world, terrainType, (QVOrganismTier)tier, counts[tier]);
    }

    /// <summary>Creates a number of random native species, and adds those that can survive on the world.</summary>
    public static void PopulateBiosphere(QVGame world, QVOrganismTerrainType terrainType, QVOrganismTier tier, int speciesCount)
    {
        var words = new WordGenerator("species");
        var kingdom = QVOrganism.KingdomOf(terrainType, tier);
        var phyla = QVOrganism.PhylaOf(kingdom);
        var attributes = attributeGenesForKingdom(kingdom);

        for (var i = 0; i < speciesCount; i++)
        {
            var name = WordGenerator.PickInoffensive(() => words.name().capitalizedString());
            var phylum = (QVOrganismGeneType)RKConstants.RKRandBetween((int)phyla[0], (int)phyla[^1]);
            var organism = new QVOrganism(name, tier, kingdom, phylum,
                [attributes.RandomObject(), attributes.RandomObject(), attributes.RandomObject()]);
            organism.BecomeNative();
            var health = organism.totalProjectedHealth();
            if (health <= 0) continue;

            world.biosphere.addOrganism(organism);
            organism.currentHealth = health; // instead of the 1% of a new species
        }
    }

    /// <summary>
    /// Returns the attributes that native species can have. Most of those that change tolerances are left out, because native
    /// species are already adapted to their world.
    /// </summary>
    static List<QVOrganismGeneType> attributeGenesForKingdom(QVOrganismGeneType kingdom)
    {
        return QVOrganism.AttributesOf(kingdom)
            .FindAll(static type => type == QVOrganismGeneType.AttributeAirborne || !ChangesTolerances(type));

        static bool ChangesTolerances(QVOrganismGeneType type) =>
            Array.Exists(QVOrganism.infoForGeneType(type).Effects, static effect => effect.Trait <= Trait.HighWaterTolerance);
    }
}
