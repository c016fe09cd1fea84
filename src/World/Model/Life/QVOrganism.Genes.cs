namespace Verdanova.World;

// The five genes of a species: its kingdom, its phylum, and three attributes.
public sealed partial class QVOrganism
{
    /// <summary>
    /// The traits that all species of a kingdom share: how far from the ideal values they can live, the support that they need
    /// and offer, and the oxygen that they produce.
    /// </summary>
    sealed record Kingdom(QVOrganismGeneType Type, int Heat, int Pressure, int Oxygen, int Water, int SupportRequired,
        int SupportOffered, int OxygenGrowth);

    /// <summary>Microorganisms, plants, and animals. The kingdoms of the sea come first, and then those on land.</summary>
    const int KingdomsPerTerrain = 3;

    static readonly Gene[] genes = [.. Table.Read<Gene>("Genes.txt")];
    static readonly Kingdom[] kingdoms = [.. Table.Read<Kingdom>("Kingdoms.txt")];

    /// <summary>
    /// The unknown genes that have been logged. They come from damaged saves, and are only logged once, because species look up
    /// their genes in every step.
    /// </summary>
    static readonly HashSet<QVOrganismGeneType> loggedGenes = [];

    /// <summary>
    /// The traits of the kingdom to which the phylum belongs, or null if the player hasn't chosen a phylum yet.
    /// </summary>
    Kingdom? KingdomTraits => infoForGeneType(phylum).Kingdoms is [var kingdom] ? kingdoms[(int)kingdom] : null;

    /// <summary>Returns the name, kingdoms, and effects of a gene. An unknown gene has no effects.</summary>
    public static Gene infoForGeneType(QVOrganismGeneType type) =>
        (uint)type < genes.Length ? genes[(int)type] : GetMissingGene(type);

    /// <summary>
    /// Returns the kingdom for a terrain and a tier. Herbivores and carnivores of the same terrain share a kingdom.
    /// </summary>
    public static QVOrganismGeneType KingdomOf(QVOrganismTerrainType terrainType, QVOrganismTier tier)
    {
        var indexOnTerrain = Math.Min((int)tier, KingdomsPerTerrain - 1);
        return (QVOrganismGeneType)(KingdomsPerTerrain * (int)terrainType + indexOnTerrain);
    }

    /// <summary>Returns the phyla of a kingdom.</summary>
    public static List<QVOrganismGeneType> PhylaOf(QVOrganismGeneType kingdom) =>
        GenesFrom(QVOrganismGeneType.PhylumSeaMicroArchaea, QVOrganismGeneType.PhylumLandAnimalReptile, kingdom);

    /// <summary>Returns the attributes that the species of a kingdom can have.</summary>
    public static List<QVOrganismGeneType> AttributesOf(QVOrganismGeneType kingdom) =>
        GenesFrom(QVOrganismGeneType.AttributeHightTempTolerance, QVOrganismGeneType.AttributeScavenger, kingdom);

    static List<QVOrganismGeneType> GenesFrom(QVOrganismGeneType first, QVOrganismGeneType last, QVOrganismGeneType kingdom) =>
        [.. genes[(int)first..((int)last + 1)].Where(gene => gene.Kingdoms is [] || gene.Kingdoms.Contains(kingdom))
            .Select(gene => gene.Type)];

    static Gene GetMissingGene(QVOrganismGeneType type)
    {
        if (loggedGenes.Add(type))
        {
            Ashgrove.Log($"=================  ERROR: NO ORGANISM FOR THAT ID ({type}) =================");
            Tracking.Log("ERROR: Organism Lookup", new() { ["OrganismID"] = $"{type}" });
        }
        return genes[^1];
    }

    public QVOrganismGeneType geneAtIndex(int index) => index switch
    {
        0 => kingdom,
        1 => phylum,
        2 => attribute1,
        3 => attribute2,
        4 => attribute3,
        _ => QVOrganismGeneType.Empty,
    };

    /// <summary>
    /// Sets the gene at an index, and clears the genes after it, which have to be chosen again. Tolerances, health, and support
    /// follow at once.
    /// </summary>
    public void ChooseGene(int index, QVOrganismGeneType gene)
    {
        kingdom = GetNewGene(0);
        phylum = GetNewGene(1);
        attribute1 = GetNewGene(2);
        attribute2 = GetNewGene(3);
        attribute3 = GetNewGene(4);
        updateTolerances();
        ClearValueCaches();

        QVOrganismGeneType GetNewGene(int geneIndex)
        {
            if (geneIndex < index) return geneAtIndex(geneIndex);
            return geneIndex == index ? gene : QVOrganismGeneType.Empty;
        }
    }

    /// <summary>Makes the projected health and the offered support be calculated again when they are next needed.</summary>
    void ClearValueCaches()
    {
        totalProjectedHealthUpdated = default;
        microSupportOfferedUpdated = default;
        plantSupportOfferedUpdated = default;
        animalSupportOfferedUpdated = default;
    }

    /// <summary>
    /// Returns the number of a gene as three letters of genetic code: in base 4, with A, T, G, and C as digits.
    /// </summary>
    public static string geneStringForType(QVOrganismGeneType type)
    {
        const string Digits = "ATGC";
        var number = (int)type;
        if (number < 0 || type >= QVOrganismGeneType.Empty) return "---";
        return string.Concat(Digits[number / 16], Digits[number / 4 % 4], Digits[number % 4]);
    }

    public string fullGeneString() =>
        string.Concat(Enumerable.Range(0, 5).Select(index => geneStringForType(geneAtIndex(index))));

    public static string iconNameForGene(QVOrganismGeneType gene) => infoForGeneType(gene).Icon;
    public static Sprite? iconForGene(QVOrganismGeneType gene) => Assets.Get<Sprite>(iconNameForGene(gene));
    public Sprite? icon() => iconForGene(phylum);

    /// <summary>Returns the size of a trait after the phylum and the attributes have changed it.</summary>
    /// <param name="amount">The size of the trait before that.</param>
    double ApplyGenes(Trait trait, double amount) => amount * infoForGeneType(phylum).Factor(trait)
        * infoForGeneType(attribute1).Factor(trait) * infoForGeneType(attribute2).Factor(trait)
        * infoForGeneType(attribute3).Factor(trait);

    /// <summary>Returns how much the species changes a value of the world per minute, at full health.</summary>
    int GetEffectAtFullHealth(Trait trait)
    {
        var amount = infoForGeneType(phylum).Amount(trait);
        if (amount == 0 && trait == Trait.Oxygen)
            amount = KingdomTraits?.OxygenGrowth ?? 0;
        return amount + infoForGeneType(attribute1).Amount(trait) + infoForGeneType(attribute2).Amount(trait)
            + infoForGeneType(attribute3).Amount(trait);
    }
}
