namespace Verdanova.World;

// The support that species offer each other, and how all species advance in a step of the world.
public sealed partial class QVBiosphere
{
    /// <summary>What <see cref="GetTotal"/> can add up for all species on a terrain.</summary>
    enum SupportTotal { Required, Offered, AtFullHealth }

    /// <summary>
    /// Caches the totals while all species advance, and is null at other times. Every species asks for the totals, so if they
    /// were calculated each time, worlds with hundreds of species would stutter.
    /// </summary>
    Dictionary<(SupportTotal, QVOrganismTerrainType, Support), double>? totalsInStep;

    // The support that a tier offers to the next one.
    public double microSupportOfferedForTerrain(QVOrganismTerrainType terrainType) => SupportOffered(terrainType, Support.Micro);
    public double plantSupportOfferedForTerrain(QVOrganismTerrainType terrainType) => SupportOffered(terrainType, Support.Plant);
    public double animalSupportOfferedForTerrain(QVOrganismTerrainType terrainType) =>
        SupportOffered(terrainType, Support.Animal);

    public double SupportOffered(QVOrganismTerrainType terrainType, Support kind) =>
        GetTotal(SupportTotal.Offered, terrainType, kind);

    /// <summary>
    /// Returns how much support of a kind the species on a terrain would offer at full health. Those that have died out offer
    /// none.
    /// </summary>
    internal double SupportAtFullHealth(QVOrganismTerrainType terrainType, Support kind) =>
        GetTotal(SupportTotal.AtFullHealth, terrainType, kind);

    public double SupportRequired(QVOrganismTerrainType terrainType, Support kind) =>
        GetTotal(SupportTotal.Required, terrainType, kind);

    double GetTotal(SupportTotal total, QVOrganismTerrainType terrainType, Support kind)
    {
        if (totalsInStep == null) return CalculateTotal(total, terrainType, kind);

        var key = (total, terrainType, kind);
        if (!totalsInStep.TryGetValue(key, out var sum))
        {
            sum = CalculateTotal(total, terrainType, kind);
            totalsInStep[key] = sum;
        }
        return sum;
    }

    double CalculateTotal(SupportTotal total, QVOrganismTerrainType terrainType, Support kind) => total switch
    {
        SupportTotal.Required => SumSupportRequired(terrainType, kind),
        SupportTotal.Offered => SumSupport(terrainType, kind, static (species, kind, now) => species.SupportOffered(kind, now)),
        _ => SumSupport(terrainType, kind,
            static (species, kind, now) => species.IsExtinct ? 0 : species.SupportAtFullHealth(kind, now)),
    };

    /// <summary>Returns the total support of all species on a terrain that offer this kind.</summary>
    /// <param name="getSupport">Returns the support of one species.</param>
    double SumSupport(QVOrganismTerrainType terrainType, Support kind, Func<QVOrganism, Support, Stamp, double> getSupport)
    {
        var sum = 0.0;
        var now = Stamp.Now;
        foreach (var species in GetSpecies(terrainType, (QVOrganismTier)kind))
            sum += getSupport(species, kind, now);
        if (kind == Support.Animal)
        {
            foreach (var species in carnivoresForTerrain(terrainType))
                sum += getSupport(species, kind, now);
        }
        return sum;
    }

    double SumSupportRequired(QVOrganismTerrainType terrainType, Support kind)
    {
        var consumers = GetSpecies(terrainType, (QVOrganismTier)kind + 1); // each kind of support feeds the next tier
        var sum = 0.0;
        foreach (var organism in consumers)
            sum += organism.SupportRequired(kind);
        return sum;
    }

    /// <summary>
    /// Returns how much support plants on land offer, which counts as the biomass of the world. Cached for ten seconds.
    /// </summary>
    public double biomassRatio()
    {
        if (IsBiomassRatioOutdated)
            updateBiomassRatio();
        return biomassRatioValueCached;
    }

    bool IsBiomassRatioOutdated => biomassRatioValueUpdated.Age > 10;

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
    /// How many people per minute the species attract in the current step. Negative if more people leave because of them than
    /// arrive.
    /// </summary>
    internal double NetMigration { get; set; }

    /// <summary>
    /// Advances all species. Their effects on the world are added up and only applied at the end. Otherwise, in a step of several
    /// hours, a single species could empty a city or ruin the air before others make up for it.
    /// </summary>
    /// <param name="isFastForward">Whether to leave out the effects on the world. Always false in the game.</param>
    public void incrementWithCount(int iterationCount, bool isFastForward)
    {
        // Everything else has already changed the climate for the whole step. While the species react to this climate, it also
        // has to include their own effects in all increments but the last. These aren't known yet, so assume the same effects as
        // in the previous step, and take them back afterward.
        var assumedIncrements = isFastForward ? 0 : iterationCount - 1;
        ApplyClimateEffects(assumedIncrements);
        AdvanceAllSpecies(iterationCount, isFastForward);
        ApplyClimateEffects(-assumedIncrements);

        heatGrowthFromBiosphere = heatGrowthCounter;
        oxygenGrowthFromBiosphere = oxygenGrowthCounter;
        populationGrowthFromBiosphere = populationGrowthCounter;
        moneyGrowthFromBiosphere = moneyGrowthCounter;
        if (!isFastForward)
        {
            ApplyClimateEffects(iterationCount);
            World.money += QVGame.Accumulate(moneyGrowthFromBiosphere, iterationCount);
            World.ApplyMigration(NetMigration, iterationCount);
        }

        // After a long step, even a recent value is outdated, because species that have died out no longer offer food.
        if (StepLength.IsLong(iterationCount) || IsBiomassRatioOutdated)
            updateBiomassRatio();
    }

    /// <summary>
    /// Changes the temperature and the oxygen by as much as all species do in a number of increments. A negative number takes
    /// such a change back.
    /// </summary>
    void ApplyClimateEffects(int increments)
    {
        World.baseHeat += QVGame.Accumulate(heatGrowthFromBiosphere, increments);
        World.oxygenContent += QVGame.Accumulate(oxygenGrowthFromBiosphere, increments);
    }

    /// <summary>Updates the health of all species, and adds up their effects on the world.</summary>
    void AdvanceAllSpecies(int iterationCount, bool isFastForward)
    {
        heatGrowthCounter = 0;
        oxygenGrowthCounter = 0;
        populationGrowthCounter = 0;
        moneyGrowthCounter = 0;
        NetMigration = 0;

        totalsInStep = [];
        try
        {
            for (var tier = QVOrganismTier.Micro; tier <= QVOrganismTier.Carnivore; tier++)
            {
                totalsInStep.Clear(); // the previous tier offers another amount now
                for (var terrain = QVOrganismTerrainType.Sea; terrain <= QVOrganismTerrainType.Land; terrain++)
                {
                    foreach (var organism in GetSpecies(terrain, tier))
                        AdvanceSpecies(organism, iterationCount, isFastForward);
                }
            }
        }
        finally
        {
            totalsInStep = null;
        }
    }

    /// <summary>Advances a species. Clears the cached totals if this affects the other species of its tier.</summary>
    void AdvanceSpecies(QVOrganism organism, int iterationCount, bool isFastForward)
    {
        var wasExtinct = organism.IsExtinct;
        organism.incrementWithCount(iterationCount, this, isFastForward);

        // The other species of the tier only depend on its health if it is a carnivore, or if it has died out or returned.
        if (organism.tier == QVOrganismTier.Carnivore || organism.IsExtinct != wasExtinct)
            totalsInStep!.Clear();
    }
}
