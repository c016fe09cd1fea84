namespace Verdanova.Game;

/// <summary>The designed life of a world, by terrain and tier, and what it did to the world in the last step, per minute.</summary>
public sealed partial class QVBiosphere
{
    public List<QVOrganism> seaMicros = [];
    public List<QVOrganism> seaPlants = [];
    public List<QVOrganism> seaHerbivores = [];
    public List<QVOrganism> seaCarnivores = [];
    public List<QVOrganism> landMicros = [];
    public List<QVOrganism> landPlants = [];
    public List<QVOrganism> landHerbivores = [];
    public List<QVOrganism> landCarnivores = [];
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

    /// <summary>A minute.</summary>
    public double Growth(Effect effect) => effect switch
    {
        Effect.Heat => heatGrowthFromBiosphere,
        Effect.Oxygen => oxygenGrowthFromBiosphere,
        Effect.Population => populationGrowthFromBiosphere,
        Effect.Money => moneyGrowthFromBiosphere,
        _ => 0,
    };

    public List<QVOrganism> allOrganisms() =>
    [
        .. seaMicros, .. landMicros, .. seaPlants, .. landPlants,
        .. seaHerbivores, .. landHerbivores, .. seaCarnivores, .. landCarnivores,
    ];

    public double biomassRatio() => allOrganisms().Count == 0 ? 0 : throw new NotImplementedException();

    // What feeds the next tier.
    public double microSupportOfferedForTerrain(QVOrganismTerrainType terrainType) => SupportOffered();
    public double plantSupportOfferedForTerrain(QVOrganismTerrainType terrainType) => SupportOffered();
    public double animalSupportOfferedForTerrain(QVOrganismTerrainType terrainType) => SupportOffered();

    /// <summary>Nothing changes where nothing lives.</summary>
    public void incrementWithCount(int iterationCount, bool isFastForward)
    {
        if (allOrganisms().Count > 0) throw new NotImplementedException();
    }

    double SupportOffered() => allOrganisms().Count == 0 ? 0 : throw new NotImplementedException();
}
