using static Verdanova.Game.QVConstants;
using static Verdanova.Game.RKConstants;

namespace Verdanova.Game;

// How habitable the world is, and how close it is to what its faction wants.
public sealed partial class QVGame
{
    const float ParadiseMin = 0.95f, ParadiseMax = 1.05f, ParadiseDrift = 0.05f;

    Stamp habitabilityScoreUpdated;

    /// <summary>Returns how close temperature, air, oxygen, sea and life are to their ideal, as an average from 0 to 1.</summary>
    public double habitabilityScore()
    {
        if (habitabilityScoreUpdated.Age > 2)
        {
            var life = isUsingBiospheres ? MathF.Min((float)biomassRatio(), 1) : QVRatioAccuracy(biomassRatio(), 1);
            var sum = QVRatioAccuracy(seaLevelHeatModifier(), 1)
                + QVRatioAccuracy(airPressureRatio(), 1)
                + QVRatioAccuracy(oxygenRatio(), 0.2)
                + QVRatioAccuracy(oceanIdealRatio(), 1)
                + life;
            (habitabilityScoreCached, habitabilityScoreUpdated) = (RKMinMax(0, sum / 5, 1), Stamp.Now);
        }
        if (double.IsNaN(habitabilityScoreCached)) habitabilityScoreCached = 0; // the world has no size or elevation range
        return habitabilityScoreCached;
    }

    /// <summary>Whether there are plants that could grow here. On worlds with designed species, there may be none yet.</summary>
    bool HasPlants => !isUsingBiospheres || biosphere.allOrganisms().Exists(static species => species.tier == QVOrganismTier.Plant);

    /// <summary>Returns an English word for how habitable the world is. Screens translate it.</summary>
    public string habitabilityDesc() => (canSupportFlora() && HasPlants, canSupportFauna()) switch
    {
        (true, true) when isParadiseForFaction(QVFaction.Gaians) => "Paradise",
        (_, true) => "Habitable",
        (true, _) => "Plantlife",
        _ => "Barren",
    };

    /// <summary>Returns the ratio of liquid water to the ideal sea. Water counts even if the air is too thin for a sea.</summary>
    public double oceanIdealRatio()
    {
        var water = baseSeaLevel * seaLevelHeatModifier();
        return idealSeaLevel < 1 ? water / elevationRange + 1 : water / idealSeaLevel;
    }

    /// <summary>
    /// Returns the range that every faction except the Sons of Hephaestus considers a paradise. For the Sons, Drift is how far a
    /// value may be from what it was at the start.
    /// </summary>
    public (double Min, double Max, double Drift) ParadiseOf(QVFacilityZone zone) => zone switch
    {
        QVFacilityZone.Heat => (272650, 301350, 14350),
        QVFacilityZone.Pressure => (95000, 104999.9921875, 5000),
        QVFacilityZone.Oxygen => (199500, 220499.984375, 10500),
        QVFacilityZone.Water => (idealSeaLevel * ParadiseMin, idealSeaLevel * ParadiseMax, idealSeaLevel * ParadiseDrift),
        _ => throw new ArgumentOutOfRangeException(nameof(zone), zone, null),
    };

    // In these methods, a negative value means the one that the world has now.
    public bool isParadiseHeatForFaction(QVFaction faction, double value = -1) =>
        IsParadise(ParadiseOf(QVFacilityZone.Heat), faction, value < 0 ? heat() : value, baseHeatNative);

    public bool isParadisePressureForFaction(QVFaction faction, double value = -1) =>
        IsParadise(ParadiseOf(QVFacilityZone.Pressure), faction, value < 0 ? airPressure : value, airPressureNative);

    public bool isParadiseOxygenForFaction(QVFaction faction, double value = -1) =>
        IsParadise(ParadiseOf(QVFacilityZone.Oxygen), faction, value < 0 ? oxygenContent : value, oxygenContentNative);

    public bool isParadiseWaterForFaction(QVFaction faction, double value = -1) =>
        IsParadise(ParadiseOf(QVFacilityZone.Water), faction, value < 0 ? seaLevel() : value, baseSeaLevelNative);

    /// <summary>Whether the world has enough biomass for a faction's paradise. The Sons of Hephaestus need none.</summary>
    /// <param name="value">A ratio from 0 to 1, not an amount.</param>
    public bool isParadiseBiomassForFaction(QVFaction faction, double value = -1) =>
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

    /// <summary>Returns the value that a faction wants. The Sons of Hephaestus want the world as it was at the start.</summary>
    public double factionGoalStats(QVFacilityZone zone, QVFaction faction)
    {
        if (zone <= QVFacilityZone.Biomass) return IdealOf(zone, ofNatives: faction == QVFaction.Sons);
        Tracking.Log("ERROR: Faction Goal Lookup", new() { ["Faction"] = $"{faction}", ["Zone"] = $"{zone}" });
        return 0;
    }

    /// <summary>Returns the best value for people or, for natives, the value that the world had at the start.</summary>
    public double IdealOf(QVFacilityZone zone, bool ofNatives) => zone switch
    {
        QVFacilityZone.Heat => ofNatives ? baseHeatNative : IdealHeat,
        QVFacilityZone.Pressure => ofNatives ? airPressureNative : IdealPressure,
        QVFacilityZone.Oxygen => ofNatives ? oxygenContentNative : IdealOxygen,
        QVFacilityZone.Water => ofNatives ? baseSeaLevelNative : idealSeaLevel,
        QVFacilityZone.Biomass => ofNatives ? biomassNative : QVGameMaximumBiomass(planetSize),
        _ => throw new ArgumentOutOfRangeException(nameof(zone), zone, null),
    };

    static bool IsParadise((double Min, double Max, double Drift) band, QVFaction faction, double value, double native) =>
        faction == QVFaction.Sons
            ? RKIsBetween(native - band.Drift, value, native + band.Drift)
            : RKIsBetween(band.Min, value, band.Max);
}
