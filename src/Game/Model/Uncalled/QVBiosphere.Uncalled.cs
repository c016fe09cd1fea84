namespace Verdanova.Game;

public sealed partial class QVBiosphere
{
    public bool hasUnlockedGene(QVOrganismGeneType gene) => genesUnlocked.Contains(gene);

    /// <summary>The lower the tier, the more species it takes.</summary>
    public int minimumOrganismsForTier(QVOrganismTier tier) => 4 - (int)tier;
}
