namespace Verdanova.World;

// The support that species offer each other, and how all species advance in a step of the world.
public sealed partial class QVBiosphere
{
    // The support that a tier offers to the next one.
    public double microSupportOfferedForTerrain(QVOrganismTerrainType terrainType) => SupportOffered(terrainType, Support.Micro);
    public double plantSupportOfferedForTerrain(QVOrganismTerrainType terrainType) => SupportOffered(terrainType, Support.Plant);
    public double animalSupportOfferedForTerrain(QVOrganismTerrainType terrainType) =>
        SupportOffered(terrainType, Support.Animal);

    public double SupportOffered(QVOrganismTerrainType terrainType, Support kind)
    {
        var sum = 0.0;
        var now = Stamp.Now;
        foreach (var organism in arrayForTerrainAtIndex(terrainType, (QVOrganismTier)kind))
            sum += organism.SupportOffered(kind, now);
        if (kind == Support.Animal)
        {
            foreach (var organism in carnivoresForTerrain(terrainType))
                sum += organism.SupportOffered(kind, now);
        }
        return sum;
    }

    public double SupportRequired(QVOrganismTerrainType terrainType, Support kind)
    {
        var sum = 0.0;
        foreach (var organism in arrayForTerrainAtIndex(terrainType, (QVOrganismTier)kind + 1))
            sum += organism.SupportRequired(kind);
        return sum;
    }

    /// <summary>
    /// Returns how much support plants on land offer, which counts as the biomass of the world. Cached for ten seconds.
    /// </summary>
    public double biomassRatio()
    {
        if (biomassRatioValueUpdated.Age > 10)
            updateBiomassRatio();
        return biomassRatioValueCached;
    }

    public void updateBiomassRatio()
    {
        biomassRatioValueCached = plantSupportOfferedForTerrain(QVOrganismTerrainType.Land);
        biomassRatioValueUpdated = Stamp.Now;
    }

    /// <summary>
    /// Returns how well plants on land and the microorganisms that feed them tolerate a value, as an average from 0 to 1.
    /// </summary>
    internal double ToleranceOnLand(QVFacilityZone zone, double value)
    {
        return landMicros.Concat(landPlants).Select(GetTolerance).DefaultIfEmpty().Average();

        float GetTolerance(QVOrganism species) => Math.Max(0, QVOrganism.ToleranceScore(species.toleranceForZone(zone), value));
    }

    /// <summary>
    /// How many people per minute the species attract in the current step. Negative if they drive more people away.
    /// </summary>
    internal double NetMigration { get; set; }

    /// <summary>
    /// Advances all species. Their effects on the world are added up and only applied at the end. Otherwise, in a step of several
    /// hours, a single species could empty a city or ruin the air before others make up for it.
    /// </summary>
    /// <param name="isFastForward">Whether the step belongs to a fast-forward, which applies the effects itself.</param>
    public void incrementWithCount(int iterationCount, bool isFastForward)
    {
        // Everything else has already changed the world for the whole step. While the species advance, their effects from the
        // previous step are added, so that they don't react to a world without them.
        var previousIncrements = isFastForward ? 0 : iterationCount - 1;
        World.ApplyBiosphereGrowth(previousIncrements, heatGrowthFromBiosphere, oxygenGrowthFromBiosphere, 0, 0);

        heatGrowthCounter = 0;
        oxygenGrowthCounter = 0;
        populationGrowthCounter = 0;
        moneyGrowthCounter = 0;
        NetMigration = 0;

        for (var tier = QVOrganismTier.Micro; tier <= QVOrganismTier.Carnivore; tier++)
        {
            for (var terrain = QVOrganismTerrainType.Sea; terrain <= QVOrganismTerrainType.Land; terrain++)
            {
                foreach (var organism in arrayForTerrainAtIndex(terrain, tier))
                    organism.incrementWithCount(iterationCount, this, isFastForward);
            }
        }

        World.ApplyBiosphereGrowth(-previousIncrements, heatGrowthFromBiosphere, oxygenGrowthFromBiosphere, 0, 0);

        heatGrowthFromBiosphere = heatGrowthCounter;
        oxygenGrowthFromBiosphere = oxygenGrowthCounter;
        populationGrowthFromBiosphere = populationGrowthCounter;
        moneyGrowthFromBiosphere = moneyGrowthCounter;
        if (!isFastForward)
            World.ApplyBiosphereGrowth(iterationCount, heatGrowthCounter, oxygenGrowthCounter, NetMigration, moneyGrowthCounter);
        if (StepLength.IsLong(iterationCount))
            updateBiomassRatio(); // species that have died out no longer offer food
        else
            biomassRatio();
    }
}
