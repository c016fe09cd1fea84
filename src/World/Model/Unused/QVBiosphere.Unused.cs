namespace Verdanova.World;

public sealed partial class QVBiosphere
{
    public bool hasUnlockedGene(QVOrganismGeneType gene) => genesUnlocked.Contains(gene);

    // The support that each tier gives to the next one: how much of it is required, used, and still available.
    public double microSupportRequiredForTerrain(QVOrganismTerrainType terrainType) =>
        SupportRequired(terrainType, Support.Micro);
    public double plantSupportRequiredForTerrain(QVOrganismTerrainType terrainType) =>
        SupportRequired(terrainType, Support.Plant);
    public double animalSupportRequiredForTerrain(QVOrganismTerrainType terrainType) =>
        SupportRequired(terrainType, Support.Animal);

    public double microSupportUsedForTerrain(QVOrganismTerrainType terrainType) => SupportUsed(terrainType, Support.Micro);
    public double plantSupportUsedForTerrain(QVOrganismTerrainType terrainType) => SupportUsed(terrainType, Support.Plant);
    public double animalSupportUsedForTerrain(QVOrganismTerrainType terrainType) => SupportUsed(terrainType, Support.Animal);

    public double microSupportAvailableForTerrain(QVOrganismTerrainType terrainType) =>
        SupportAvailable(terrainType, Support.Micro);
    public double plantSupportAvailableForTerrain(QVOrganismTerrainType terrainType) =>
        SupportAvailable(terrainType, Support.Plant);
    public double animalSupportAvailableForTerrain(QVOrganismTerrainType terrainType) =>
        SupportAvailable(terrainType, Support.Animal);

    double SupportUsed(QVOrganismTerrainType terrainType, Support kind) =>
        GetSpecies(terrainType, (QVOrganismTier)kind + 1).Sum(organism => organism.SupportReceived(kind));

    double SupportAvailable(QVOrganismTerrainType terrainType, Support kind) =>
        SupportOffered(terrainType, kind) - SupportUsed(terrainType, kind);

    /// <summary>Returns how many species a tier should have at least. Lower tiers need more.</summary>
    public int minimumOrganismsForTier(QVOrganismTier tier) => 4 - (int)tier;
}
