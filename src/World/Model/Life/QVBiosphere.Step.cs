namespace Verdanova.World;

// What species give each other, and how all of them live on.
public sealed partial class QVBiosphere
{
    // What feeds the next tier.
    public double microSupportOfferedForTerrain(QVOrganismTerrainType terrainType) => SupportOffered(terrainType, Support.Micro);
    public double plantSupportOfferedForTerrain(QVOrganismTerrainType terrainType) => SupportOffered(terrainType, Support.Plant);
    public double animalSupportOfferedForTerrain(QVOrganismTerrainType terrainType) => SupportOffered(terrainType, Support.Animal);

    public double SupportOffered(QVOrganismTerrainType terrainType, Support kind)
    {
        var (sum, now) = (0.0, Stamp.Now);
        foreach (var organism in arrayForTerrainAtIndex(terrainType, (QVOrganismTier)kind)) sum += organism.SupportOffered(kind, now);
        if (kind == Support.Animal)
            foreach (var organism in carnivoresForTerrain(terrainType)) sum += organism.SupportOffered(kind, now);
        return sum;
    }

    public double SupportRequired(QVOrganismTerrainType terrainType, Support kind)
    {
        var sum = 0.0;
        foreach (var organism in arrayForTerrainAtIndex(terrainType, (QVOrganismTier)kind + 1)) sum += organism.SupportRequired(kind);
        return sum;
    }

    /// <summary>How much the plants on land feed. Kept for ten seconds.</summary>
    public double biomassRatio()
    {
        if (biomassRatioValueUpdated.Age > 10) updateBiomassRatio();
        return biomassRatioValueCached;
    }

    public void updateBiomassRatio() =>
        (biomassRatioValueCached, biomassRatioValueUpdated) = (plantSupportOfferedForTerrain(QVOrganismTerrainType.Land), Stamp.Now);

    /// <summary>Of the step under way, a minute: below 0 where more people are driven away than come.</summary>
    internal double NetMigration { get; set; }

    /// <summary>
    /// All species find the same world, and only their sum changes it, unless a fast-forward has done that: in a step of hours
    /// one alone could empty a town or spoil the air before the others make up for it.
    /// </summary>
    public void incrementWithCount(int iterationCount, bool isFastForward)
    {
        // By now all else has changed the world for the whole step. Until life looks at it, life has gone on as before.
        var (world, meanwhile) = (QVGame.Current, isFastForward ? 0 : iterationCount - 1);
        world.ApplyBiosphereGrowth(meanwhile, heatGrowthFromBiosphere, oxygenGrowthFromBiosphere, 0, 0);
        heatGrowthCounter = oxygenGrowthCounter = populationGrowthCounter = moneyGrowthCounter = NetMigration = 0;
        for (var tier = QVOrganismTier.Micro; tier <= QVOrganismTier.Carnivore; tier++)
            for (var terrain = QVOrganismTerrainType.Sea; terrain <= QVOrganismTerrainType.Land; terrain++)
                foreach (var organism in arrayForTerrainAtIndex(terrain, tier))
                    organism.incrementWithCount(iterationCount, this, isFastForward);
        world.ApplyBiosphereGrowth(-meanwhile, heatGrowthFromBiosphere, oxygenGrowthFromBiosphere, 0, 0);
        heatGrowthFromBiosphere = heatGrowthCounter;
        oxygenGrowthFromBiosphere = oxygenGrowthCounter;
        populationGrowthFromBiosphere = populationGrowthCounter;
        moneyGrowthFromBiosphere = moneyGrowthCounter;
        if (!isFastForward) world.ApplyBiosphereGrowth(iterationCount, heatGrowthCounter, oxygenGrowthCounter, NetMigration, moneyGrowthCounter);
        if (IsLong(iterationCount)) updateBiomassRatio(); // what can't live there feeds nobody any more
        else biomassRatio();
    }

    /// <summary>Hours may pass for the world in a moment for the player: what was kept before them isn't true any more.</summary>
    internal static bool IsLong(int iterationCount) => iterationCount > QVConstants.QVGameIncrementCountPerMin;
}
