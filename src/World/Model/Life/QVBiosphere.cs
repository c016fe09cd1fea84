namespace Verdanova.World;

/// <summary>
/// The species of a world by terrain and tier, and how much they changed the world per minute in the last step. Only used on
/// worlds with designed species.
/// </summary>
public sealed partial class QVBiosphere : WorldPart
{
    // Each list is sorted by phylum, and then by name.
    public List<QVOrganism> seaMicros = [];
    public List<QVOrganism> seaPlants = [];
    public List<QVOrganism> seaHerbivores = [];
    public List<QVOrganism> seaCarnivores = [];
    public List<QVOrganism> landMicros = [];
    public List<QVOrganism> landPlants = [];
    public List<QVOrganism> landHerbivores = [];
    public List<QVOrganism> landCarnivores = [];

    /// <summary>The species that were removed from the world. The latest one is at the end.</summary>
    public List<QVOrganism> extinctSpecies = [];
    public List<QVOrganismGeneType> genesUnlocked = [.. Enum.GetValues<QVOrganismGeneType>().SkipLast(1)]; // all except Empty

    // The effects of all species per minute in the latest step.
    public double heatGrowthFromBiosphere;
    public double oxygenGrowthFromBiosphere;
    public double populationGrowthFromBiosphere;
    public double moneyGrowthFromBiosphere;

    // The same effects while a step is still adding them up.
    public double heatGrowthCounter;
    public double oxygenGrowthCounter;
    public double populationGrowthCounter;
    public double moneyGrowthCounter;

    public double biomassRatioValueCached;

    Stamp biomassRatioValueUpdated;

    /// <summary>Returns how much all species together change a value of the world per minute.</summary>
    public double GetGrowth(Effect effect) => effect switch
    {
        Effect.Heat => heatGrowthFromBiosphere,
        Effect.Oxygen => oxygenGrowthFromBiosphere,
        Effect.Population => populationGrowthFromBiosphere,
        Effect.Money => moneyGrowthFromBiosphere,
        _ => 0,
    };

    // These methods return the lists themselves, not copies.
    public List<QVOrganism> microsForTerrain(QVOrganismTerrainType terrainType) => IsSea(terrainType) ? seaMicros : landMicros;
    public List<QVOrganism> plantsForTerrain(QVOrganismTerrainType terrainType) => IsSea(terrainType) ? seaPlants : landPlants;
    public List<QVOrganism> herbivoresForTerrain(QVOrganismTerrainType terrainType) =>
        IsSea(terrainType) ? seaHerbivores : landHerbivores;
    public List<QVOrganism> carnivoresForTerrain(QVOrganismTerrainType terrainType) =>
        IsSea(terrainType) ? seaCarnivores : landCarnivores;

    public List<QVOrganism> GetSpecies(QVOrganismTerrainType terrainType, QVOrganismTier tier) => tier switch
    {
        QVOrganismTier.Micro => microsForTerrain(terrainType),
        QVOrganismTier.Plant => plantsForTerrain(terrainType),
        QVOrganismTier.Herbivore => herbivoresForTerrain(terrainType),
        _ => carnivoresForTerrain(terrainType),
    };

    static bool IsSea(QVOrganismTerrainType terrainType) => terrainType == QVOrganismTerrainType.Sea;

    /// <summary>Returns all species, sorted by tier. In each tier, the species of the sea come first.</summary>
    public List<QVOrganism> allOrganisms() =>
    [
        .. seaMicros, .. landMicros, .. seaPlants, .. landPlants,
        .. seaHerbivores, .. landHerbivores, .. seaCarnivores, .. landCarnivores,
    ];

    public List<QVOrganism> allOrganismsForTerrain(QVOrganismTerrainType terrainType, bool includeNativeSpecies) =>
        allOrganisms()
            .FindAll(organism => organism.terrainType() == terrainType && (includeNativeSpecies || !organism.IsNative));

    /// <summary>
    /// Adds a species with a health of 1%. Doesn't check whether there is a free slot, or a species with the same genes.
    /// </summary>
    public void addOrganism(QVOrganism organism)
    {
        organism.currentHealth = 1;
        var list = ListOf(organism);
        list.Add(organism);
        sortOrganismArray(list);
        World.ForgetForecast();
    }

    public void removeOrganism(QVOrganism organism)
    {
        organism.currentHealth = 0;
        organism.conservation = 0;
        ListOf(organism).Remove(organism);
        extinctSpecies.Add(organism);
        World.ForgetForecast();
    }

    public void removeAllOrganisms()
    {
        List<QVOrganism>[] lists =
            [seaMicros, seaPlants, seaHerbivores, seaCarnivores, landMicros, landPlants, landHerbivores, landCarnivores];
        foreach (var list in lists)
            list.Clear();
        extinctSpecies.Clear();
    }

    List<QVOrganism> ListOf(QVOrganism organism) => GetSpecies(organism.terrainType(), organism.tier);

    static void sortOrganismArray(List<QVOrganism> organisms)
    {
        organisms.Sort(static (a, b) => a.phylum == b.phylum ? CompareNames(a, b) : a.phylum.CompareTo(b.phylum));

        static int CompareNames(QVOrganism a, QVOrganism b) => QVLocalization.Culture.CompareInfo.Compare(a.name, b.name);
    }

    /// <summary>Returns the number of free slots for designed species.</summary>
    public int slotsAvailableForTerrain(QVOrganismTerrainType terrainType) =>
        (int)Numbers.Round(Math.Max(0, CountFreeSlots(terrainType)));

    /// <summary>
    /// Returns how many slots are free. The result is negative if there are more species than slots. This happens on Earth, whose
    /// species count as the player's own.
    /// </summary>
    internal double CountFreeSlots(QVOrganismTerrainType terrainType) =>
        CountSlots(terrainType) - CountSpeciesInSlots(terrainType);

    /// <summary>Returns a text that says that no slot is free, and how many species and slots there are.</summary>
    /// <param name="newSlots">The number of slots that construction would add, which count as well.</param>
    public string DescribeFullSlots(QVOrganismTerrainType terrainType, double newSlots = 0)
    {
        var text = terrainType == QVOrganismTerrainType.Land ? "No free place on land" : "No free place in the sea";
        var speciesCount = Numbers.Format(CountSpeciesInSlots(terrainType));
        return QVLocalization.stringForKey(text, speciesCount, Numbers.Format(CountSlots(terrainType) + newSlots));
    }

    /// <summary>Returns the number of slots, free or not. Facilities provide them.</summary>
    double CountSlots(QVOrganismTerrainType terrainType) =>
        terrainType == QVOrganismTerrainType.Land ? World.terrestrialSpeciesSlots() : World.aquaticSpeciesSlots();

    /// <summary>Returns the number of species that need a slot. Native species don't.</summary>
    int CountSpeciesInSlots(QVOrganismTerrainType terrainType) =>
        allOrganismsForTerrain(terrainType, includeNativeSpecies: false).Count;

    /// <summary>
    /// Returns whether the player already has a species with the same genes. The order of the attributes doesn't matter.
    /// </summary>
    public bool organismExists(QVOrganism organism)
    {
        var attributes = Attributes(organism);
        return allOrganisms().Exists(other => !other.IsNative
            && other.kingdom == organism.kingdom && other.phylum == organism.phylum && Attributes(other) == attributes);

        static (QVOrganismGeneType, QVOrganismGeneType, QVOrganismGeneType) Attributes(QVOrganism organism)
        {
            QVOrganismGeneType[] genes = [organism.attribute1, organism.attribute2, organism.attribute3];
            Array.Sort(genes);
            return (genes[0], genes[1], genes[2]);
        }
    }

    /// <summary>All species that haven't died out.</summary>
    public List<QVOrganism> Living => allOrganisms().FindAll(static organism => !organism.IsExtinct);

    public QVOrganism? randomOrganism() => Living.RandomObject();
    public QVOrganism? randomExtinctOrganism() => extinctSpecies.RandomObject();

    public bool organismExistsWithName(string name) => allOrganisms().Exists(organism => organism.name == name);
}
