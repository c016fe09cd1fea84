using static Verdanova.World.QVConstants;
using static Verdanova.World.RKConstants;

namespace Verdanova.World;

// Rates how habitable the world is and decides whether it is a paradise. The Sons of Hephaestus want to keep the world as it was
// at the start. All other factions want what is best for people.
public sealed partial class QVGame
{
    /// <summary>Makes methods such as <see cref="isParadiseHeatForFaction"/> use the world's current value.</summary>
    public const double CurrentValue = -1;

    const float ParadiseMin = 0.95f, ParadiseMax = 1.05f, ParadiseDrift = 0.05f; // as shares of the ideal value

    const double HabitabilityScoreLifetime = 2; // in seconds

    /// <summary>The range that a climate value has to be in for the world to be a paradise.</summary>
    /// <param name="Min">The minimum for all factions except the Sons of Hephaestus.</param>
    /// <param name="Max">The maximum for all factions except the Sons of Hephaestus.</param>
    /// <param name="Drift">For the Sons of Hephaestus, the maximum difference from the value at the start.</param>
    public readonly record struct ParadiseRange(double Min, double Max, double Drift);

    /// <summary>Returns how close the climate values are to their ideals on average, from 0 to 1.</summary>
    public double habitabilityScore()
    {
        if (habitabilityScoreUpdated.Age > HabitabilityScoreLifetime)
        {
            habitabilityScoreCached = CalculateHabitabilityScore();
            habitabilityScoreUpdated = Stamp.Now;
        }
        if (double.IsNaN(habitabilityScoreCached))
            habitabilityScoreCached = 0; // if the world has no size or elevation range
        return habitabilityScoreCached;
    }

    double CalculateHabitabilityScore()
    {
        // On worlds with designed species, excess biomass doesn't lower the score.
        var biomassScore = isUsingBiospheres ? MathF.Min((float)biomassRatio(), 1) : QVRatioAccuracy(biomassRatio(), 1);
        var sum = QVRatioAccuracy(seaLevelHeatModifier(), 1)
            + QVRatioAccuracy(airPressureRatio(), 1)
            + QVRatioAccuracy(oxygenRatio(), 0.2)
            + QVRatioAccuracy(oceanIdealRatio(), 1)
            + biomassScore;
        return RKMinMax(0, sum / 5, 1);
    }

    /// <summary>
    /// Whether there are any plants that could grow here. On worlds with designed species, the player has to design them first.
    /// </summary>
    public bool HasPlantSpecies =>
        !isUsingBiospheres || biosphere.allOrganisms().Exists(static species => species.tier == QVOrganismTier.Plant);

    /// <summary>Returns an English word for how habitable the world is, such as "Barren". Callers have to translate it.</summary>
    public string habitabilityDesc()
    {
        var hasPlants = canSupportFlora() && HasPlantSpecies;
        if (!canSupportFauna()) return hasPlants ? "Plantlife" : "Barren";
        return hasPlants && isParadiseForFaction(QVFaction.Gaians) ? "Paradise" : "Habitable";
    }

    /// <summary>Returns the ratio of liquid water to the ideal sea level, even if the air is too thin for a sea.</summary>
    public double oceanIdealRatio()
    {
        var water = baseSeaLevel * seaLevelHeatModifier();
        return idealSeaLevel < 1 ? water / elevationRange + 1 : water / idealSeaLevel;
    }

    public ParadiseRange GetParadiseRange(QVFacilityZone zone) => zone switch
    {
        QVFacilityZone.Heat => new(272650, 301350, 14350),
        QVFacilityZone.Pressure => new(95000, 104999.9921875, 5000),
        QVFacilityZone.Oxygen => new(199500, 220499.984375, 10500),
        QVFacilityZone.Water => new(idealSeaLevel * ParadiseMin, idealSeaLevel * ParadiseMax, idealSeaLevel * ParadiseDrift),
        _ => throw new ArgumentOutOfRangeException(nameof(zone), zone, null),
    };

    // The following methods treat any negative value like CurrentValue.
    public bool isParadiseHeatForFaction(QVFaction faction, double value = CurrentValue) =>
        IsParadise(GetParadiseRange(QVFacilityZone.Heat), faction, value < 0 ? heat() : value, baseHeatNative);

    public bool isParadisePressureForFaction(QVFaction faction, double value = CurrentValue) =>
        IsParadise(GetParadiseRange(QVFacilityZone.Pressure), faction, value < 0 ? airPressure : value, airPressureNative);

    public bool isParadiseOxygenForFaction(QVFaction faction, double value = CurrentValue) =>
        IsParadise(GetParadiseRange(QVFacilityZone.Oxygen), faction, value < 0 ? oxygenContent : value, oxygenContentNative);

    public bool isParadiseWaterForFaction(QVFaction faction, double value = CurrentValue) =>
        IsParadise(GetParadiseRange(QVFacilityZone.Water), faction, value < 0 ? seaLevel() : value, baseSeaLevelNative);

    /// <summary>
    /// Returns whether there is enough biomass for a faction's paradise. The Sons of Hephaestus don't need any.
    /// </summary>
    /// <param name="value">The biomass as a share of the maximum, from 0 to 1.</param>
    public bool isParadiseBiomassForFaction(QVFaction faction, double value = CurrentValue) =>
        faction == QVFaction.Sons || (value < 0 ? biomassRatio() : value) > ParadiseMin;

    public bool isParadiseForFaction(QVFaction faction) =>
        isParadiseHeatForFaction(faction) && isParadisePressureForFaction(faction) && isParadiseOxygenForFaction(faction)
            && isParadiseWaterForFaction(faction) && isParadiseBiomassForFaction(faction);

    public bool isZoneParadise(double value, QVFacilityZone zone) => zone switch
    {
        QVFacilityZone.Heat => isParadiseHeatForFaction(QVFaction.Gaians, value),
        QVFacilityZone.Pressure => isParadisePressureForFaction(QVFaction.Gaians, value),
        QVFacilityZone.Oxygen => isParadiseOxygenForFaction(QVFaction.Gaians, value),
        QVFacilityZone.Water => isParadiseWaterForFaction(QVFaction.Gaians, value),
        QVFacilityZone.Biomass => isParadiseBiomassForFaction(QVFaction.Gaians, value),
        _ => false,
    };

    /// <summary>Returns the climate value that a faction aims for.</summary>
    public double factionGoalStats(QVFacilityZone zone, QVFaction faction)
    {
        if (zone <= QVFacilityZone.Biomass) return GetIdealValue(zone, ofNatives: faction == QVFaction.Sons);

        Tracking.Log("ERROR: Faction Goal Lookup", new() { ["Faction"] = $"{faction}", ["Zone"] = $"{zone}" });
        return 0;
    }

    /// <summary>
    /// Returns the ideal value for people or natives. For natives, this is the value that the world had at the start.
    /// </summary>
    public double GetIdealValue(QVFacilityZone zone, bool ofNatives) => zone switch
    {
        QVFacilityZone.Heat => ofNatives ? baseHeatNative : IdealHeat,
        QVFacilityZone.Pressure => ofNatives ? airPressureNative : IdealPressure,
        QVFacilityZone.Oxygen => ofNatives ? oxygenContentNative : IdealOxygen,
        QVFacilityZone.Water => ofNatives ? baseSeaLevelNative : idealSeaLevel,
        QVFacilityZone.Biomass => ofNatives ? biomassNative : QVGameMaximumBiomass(planetSize),
        _ => throw new ArgumentOutOfRangeException(nameof(zone), zone, null),
    };

    /// <summary>Returns whether a value is good enough for a faction's paradise.</summary>
    /// <param name="nativeValue">The value that the world had at the start.</param>
    internal static bool IsParadise(ParadiseRange range, QVFaction faction, double value, double nativeValue)
    {
        if (faction == QVFaction.Sons) return RKIsBetween(nativeValue - range.Drift, value, nativeValue + range.Drift);
        return RKIsBetween(range.Min, value, range.Max);
    }
}
