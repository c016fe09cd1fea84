namespace Verdanova.World;

/// <summary>The designed life of a world, by terrain and tier, and what it did to the world in the last step, per minute.</summary>
public sealed partial class QVBiosphere
{
    // Each by phylum, and there by name.
    public List<QVOrganism> seaMicros = [];
    public List<QVOrganism> seaPlants = [];
    public List<QVOrganism> seaHerbivores = [];
    public List<QVOrganism> seaCarnivores = [];
    public List<QVOrganism> landMicros = [];
    public List<QVOrganism> landPlants = [];
    public List<QVOrganism> landHerbivores = [];
    public List<QVOrganism> landCarnivores = [];

    /// <summary>The last one at the end.</summary>
    public List<QVOrganism> extinctSpecies = [];
    public List<QVOrganismGeneType> genesUnlocked = [.. Enum.GetValues<QVOrganismGeneType>().SkipLast(1)]; // the last one is none
    public double heatGrowthFromBiosphere;
    public double oxygenGrowthFromBiosphere;
    public double populationGrowthFromBiosphere;
    public double moneyGrowthFromBiosphere;
    public double heatGrowthCounter;
    public double oxygenGrowthCounter;
    public double populationGrowthCounter;
    public double moneyGrowthCounter;
    public double biomassRatioValueCached;

    Stamp biomassRatioValueUpdated;

    /// <summary>What all species together change a minute.</summary>
    public double Growth(Effect effect) => effect switch
    {
        Effect.Heat => heatGrowthFromBiosphere,
        Effect.Oxygen => oxygenGrowthFromBiosphere,
        Effect.Population => populationGrowthFromBiosphere,
        Effect.Money => moneyGrowthFromBiosphere,
        _ => 0,
    };

    // The lists themselves.
    public List<QVOrganism> microsForTerrain(QVOrganismTerrainType terrainType) => IsSea(terrainType) ? seaMicros : landMicros;
    public List<QVOrganism> plantsForTerrain(QVOrganismTerrainType terrainType) => IsSea(terrainType) ? seaPlants : landPlants;
    public List<QVOrganism> herbivoresForTerrain(QVOrganismTerrainType terrainType) => IsSea(terrainType) ? seaHerbivores : landHerbivores;
    public List<QVOrganism> carnivoresForTerrain(QVOrganismTerrainType terrainType) => IsSea(terrainType) ? seaCarnivores : landCarnivores;

    public List<QVOrganism> arrayForTerrainAtIndex(QVOrganismTerrainType terrainType, QVOrganismTier tier) => tier switch
    {
        QVOrganismTier.Micro => microsForTerrain(terrainType),
        QVOrganismTier.Plant => plantsForTerrain(terrainType),
        QVOrganismTier.Herbivore => herbivoresForTerrain(terrainType),
        _ => carnivoresForTerrain(terrainType),
    };

    static bool IsSea(QVOrganismTerrainType terrainType) => terrainType == QVOrganismTerrainType.Sea;

    /// <summary>Tier by tier, those of the sea first.</summary>
    public List<QVOrganism> allOrganisms() =>
    [
        .. seaMicros, .. landMicros, .. seaPlants, .. landPlants,
        .. seaHerbivores, .. landHerbivores, .. seaCarnivores, .. landCarnivores,
    ];

    public List<QVOrganism> allOrganismsForTerrain(QVOrganismTerrainType terrainType, bool includeNativeSpecies) =>
        allOrganisms().FindAll(organism => organism.terrainType() == terrainType && (includeNativeSpecies || !organism.isAlienOrganism));

    /// <summary>A new species begins small. Whether there is room for it, and none like it, is asked before.</summary>
    public void addOrganism(QVOrganism organism)
    {
        organism.currentHealth = 1;
        var list = ListOf(organism);
        list.Add(organism);
        sortOrganismArray(list);
    }

    public void removeOrganism(QVOrganism organism)
    {
        (organism.currentHealth, organism.conservation) = (0, 0);
        ListOf(organism).Remove(organism);
        extinctSpecies.Add(organism);
    }

    public void removeAllOrganisms()
    {
        foreach (var list in new[] { seaMicros, seaPlants, seaHerbivores, seaCarnivores, landMicros, landPlants, landHerbivores, landCarnivores })
            list.Clear();
        extinctSpecies.Clear();
    }

    List<QVOrganism> ListOf(QVOrganism organism) => arrayForTerrainAtIndex(organism.terrainType(), organism.tier);

    static void sortOrganismArray(List<QVOrganism> organisms) => organisms.Sort(static (one, other) =>
        one.phylum != other.phylum ? one.phylum.CompareTo(other.phylum)
        : QVLocalization.Culture.CompareInfo.Compare(one.name, other.name));

    /// <summary>How many more species the facilities of the world have a place for. Natives need none.</summary>
    public int slotsAvailableForTerrain(QVOrganismTerrainType terrainType)
    {
        var world = QVGame.Current;
        var slots = terrainType == QVOrganismTerrainType.Land ? world.terrestrialSpeciesSlots() : world.aquaticSpeciesSlots();
        return (int)Numbers.Round(Math.Max(0, slots - allOrganismsForTerrain(terrainType, false).Count));
    }

    /// <summary>Whether the player has one with the same genes, in whatever order its attributes stand.</summary>
    public bool organismExists(QVOrganism organism)
    {
        var attributes = Attributes(organism);
        return allOrganisms().Exists(other => !other.isAlienOrganism
            && other.kingdom == organism.kingdom && other.phylum == organism.phylum && Attributes(other) == attributes);

        static (QVOrganismGeneType, QVOrganismGeneType, QVOrganismGeneType) Attributes(QVOrganism organism)
        {
            QVOrganismGeneType[] genes = [organism.attribute1, organism.attribute2, organism.attribute3];
            Array.Sort(genes);
            return (genes[0], genes[1], genes[2]);
        }
    }

    /// <summary>All that haven't died out.</summary>
    public List<QVOrganism> Living => allOrganisms().FindAll(static organism => !organism.IsExtinct);

    public QVOrganism? randomOrganism() => Living.RandomObject();
    public QVOrganism? randomExtinctOrganism() => extinctSpecies.RandomObject();

    public bool organismExistsWithName(string name) => allOrganisms().Exists(organism => organism.name == name);
}
