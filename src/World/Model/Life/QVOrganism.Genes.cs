namespace Verdanova.World;

// Five genes: kingdom, phylum and three attributes.
public sealed partial class QVOrganism
{
    /// <summary>What all species of a kingdom have in common: how far from the ideal they can live, and what they need and give.</summary>
    sealed record Kingdom(QVOrganismGeneType Type, int Heat, int Pressure, int Oxygen, int Water, int SupportRequired,
        int SupportOffered, int OxygenGrowth);

    static readonly Gene[] genes = [.. Table.Read<Gene>("Genes.txt")];
    static readonly Kingdom[] kingdoms = [.. Table.Read<Kingdom>("Kingdoms.txt")];

    /// <summary>Of those that a damaged save knows each is told once: species ask for them in every step.</summary>
    static readonly HashSet<QVOrganismGeneType> missing = [];

    /// <summary>None before there is a phylum: that brings what its kingdom has.</summary>
    Kingdom? KingdomTraits => infoForGeneType(phylum).Kingdoms is [var kingdom] ? kingdoms[(int)kingdom] : null;

    /// <summary>What is no gene does nothing.</summary>
    public static Gene infoForGeneType(QVOrganismGeneType type) => (uint)type < genes.Length ? genes[(int)type] : Missing(type);

    /// <summary>All animals are of one kingdom, whatever they eat.</summary>
    public static QVOrganismGeneType KingdomOf(QVOrganismTerrainType terrainType, QVOrganismTier tier) =>
        (QVOrganismGeneType)(Math.Min((int)tier, 2) + 3 * (int)terrainType);

    /// <summary>What species of a kingdom can have as their second gene.</summary>
    public static List<QVOrganismGeneType> PhylaOf(QVOrganismGeneType kingdom) =>
        GenesFrom(QVOrganismGeneType.PhylumSeaMicroArchaea, QVOrganismGeneType.PhylumLandAnimalReptile, kingdom);

    /// <summary>And as the last three.</summary>
    public static List<QVOrganismGeneType> AttributesOf(QVOrganismGeneType kingdom) =>
        GenesFrom(QVOrganismGeneType.AttributeHightTempTolerance, QVOrganismGeneType.AttributeScavenger, kingdom);

    static List<QVOrganismGeneType> GenesFrom(QVOrganismGeneType first, QVOrganismGeneType last, QVOrganismGeneType kingdom) =>
        [.. genes[(int)first..((int)last + 1)].Where(gene => gene.Kingdoms is [] || gene.Kingdoms.Contains(kingdom)).Select(gene => gene.Type)];

    static Gene Missing(QVOrganismGeneType type)
    {
        if (missing.Add(type))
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

    /// <summary>Those behind it have to be chosen again. All that follows from the genes is new at once.</summary>
    public void ChooseGene(int index, QVOrganismGeneType gene)
    {
        (kingdom, phylum, attribute1, attribute2, attribute3) = (At(0), At(1), At(2), At(3), At(4));
        updateTolerances();
        microSupportOfferedUpdated = plantSupportOfferedUpdated = animalSupportOfferedUpdated = totalProjectedHealthUpdated = default;

        QVOrganismGeneType At(int place) => place < index ? geneAtIndex(place) : place == index ? gene : QVOrganismGeneType.Empty;
    }

    /// <summary>Three letters of the genetic code: a number to the base of four, in nucleotides.</summary>
    public static string geneStringForType(QVOrganismGeneType type) => (uint)type >= (uint)QVOrganismGeneType.Empty ? "---"
        : string.Concat("ATGC"[(int)type / 16], "ATGC"[(int)type / 4 % 4], "ATGC"[(int)type % 4]);

    public string fullGeneString() => string.Concat(Enumerable.Range(0, 5).Select(index => geneStringForType(geneAtIndex(index))));

    public static string iconNameForGene(QVOrganismGeneType gene) => infoForGeneType(gene).Icon;
    public static Sprite? iconForGene(QVOrganismGeneType gene) => Assets.Get<Sprite>(iconNameForGene(gene));
    public Sprite? icon() => iconForGene(phylum);

    /// <summary>What the phylum and the attributes make of an amount.</summary>
    double effectForKey(Trait trait, double amount) => amount * infoForGeneType(phylum).Factor(trait)
        * infoForGeneType(attribute1).Factor(trait) * infoForGeneType(attribute2).Factor(trait) * infoForGeneType(attribute3).Factor(trait);

    /// <summary>What the species changes a minute in full health.</summary>
    int staticEffectForKey(Trait trait)
    {
        var own = infoForGeneType(phylum).Amount(trait);
        if (own == 0 && trait == Trait.Oxygen) own = KingdomTraits?.OxygenGrowth ?? 0;
        return own + infoForGeneType(attribute1).Amount(trait) + infoForGeneType(attribute2).Amount(trait) + infoForGeneType(attribute3).Amount(trait);
    }
}
