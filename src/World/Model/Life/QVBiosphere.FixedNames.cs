namespace Verdanova.World;

// Fixed names of members that have a clearer name, too.
public sealed partial class QVBiosphere
{
    public List<QVOrganism> arrayForTerrainAtIndex(QVOrganismTerrainType terrainType, QVOrganismTier tier) =>
        GetSpecies(terrainType, tier);
}
