using static Verdanova.World.QVMissionType;

namespace Verdanova.World;

// Measures the progress of missions.
public sealed partial class QVMission
{
    /// <summary>The current value, in the units of missions. 0 if there is nothing to measure.</summary>
    public double Value => missionType switch
    {
        ConstructCity => World.cities.Count,
        ConstructFacility => World.totalFacilities(facilityType),
        ConstructOutpost => World.outposts.Count,
        ConstructMine => World.totalMines(mineType),
        ConstructSatellite => World.orbit.hasBuiltSatelliteOfType(satelliteType) ? 1 : 0,
        ChangeTemperature => World.heat(),
        ChangePressure => World.airPressure,
        ChangeOxygen => World.oxygenContent,
        ChangeWater => World.seaLevel(),
        ChangeBiomass => World.Food,
        ChangeHabitations => World.habitations(),
        ChangePopulation => World.population(),
        ChangeCredits => World.money * QVConstants.QVCurrencyModifier,
        ChangeIndependence => World.independence * 100,
        StabilizeTemperature => Numbers.Round(World.heatGrowthStatus()),
        StabilizePressure => Numbers.Round(World.pressureGrowthStatus()),
        StabilizeOxygen => Numbers.Round(World.oxygenGrowthStatus()),
        StabilizeWater => Numbers.Round(World.waterGrowthStatus()),
        IncreaseRevenue => Numbers.Round(World.moneyGrowthStatus() * QVConstants.QVCurrencyModifier),
        ReachTutorialStep => (int)World.tutorialStep,
        ReduceIce or ReduceVapor => Math.Truncate(World.baseSeaLevel) - World.seaLevel(),
        // On a lost world, this mission is never completed, because there is nothing else to do.
        StartNewGame => World.IsLost || World.IsOnlyWorld ? 0 : QVArchiver.CountGames() - 1,
        ChangeTotalWater => Math.Truncate(World.baseSeaLevel),
        ChangeResearchCount => World.researchLog.Count + World.resourceLog.Count,
        _ => 0,
    };

    /// <summary>Whether the mission is to bring the growth rate of a climate value to 0.</summary>
    internal bool IsForStability => missionType is >= StabilizeTemperature and <= StabilizeWater;

    /// <summary>Whether the mission is to change or stabilize the climate, or to change the biomass.</summary>
    internal bool IsForNature => IsForStability || missionType is >= ChangeTemperature and <= ChangeBiomass;

    /// <summary>
    /// Starts the mission at the current value, so that only progress from now on counts. If the value has already reached the
    /// goal, the mission is completed.
    /// </summary>
    internal void StartFromCurrentValue()
    {
        // A climate value above the goal has to be lowered, but nobody has to give up cities or technologies.
        var isMinimum = missionType is ConstructCity or ConstructFacility or ConstructOutpost or ConstructMine
            or ChangeResearchCount;
        var value = Value;
        var isReached = isMinimum ? value >= successThreshold : value == successThreshold;

        // With any beginning below the goal, the mission is completed at the current value.
        beginningThreshold = isReached ? successThreshold - 1 : value;
    }

    /// <summary>Returns the progress: 0 at the beginning, 1 when the goal is reached, and more if it is exceeded.</summary>
    public double GetProgress()
    {
        if (isComplete) return 1;

        var total = successThreshold - beginningThreshold;
        return missionType switch
        {
            // The world sets the beginning of these missions to 1 when their research is finished.
            >= ResearchrThermalDust and <= ResearchrCompoundResidentialArea => GetShare(beginningThreshold, successThreshold),
            ConstructSatellite => Value,
            ResearchFacility => 0,
            // If the growth rate changes its sign, it moves away from the goal again.
            _ when IsForStability && total != 0 => Math.Max(0, 1 - Math.Abs((Value - successThreshold) / total)),
            _ => Math.Max(0, GetShare(Value - beginningThreshold, total)),
        };
    }

    /// <summary>
    /// Returns whether the mission is completed. Missions to reduce ice or vapor also end when the temperature passes 300 K,
    /// because there is no ice above it and no vapor below it.
    /// </summary>
    public bool ShouldComplete()
    {
        if (GetProgress() >= 1) return true;

        return missionType switch
        {
            ReduceIce => World.heat() > QVConstants.PeakSeaHeat,
            ReduceVapor => World.heat() < QVConstants.PeakSeaHeat,
            _ => false,
        };
    }

    /// <summary>Returns the share of the whole way that is done. If the whole way is 0, any progress counts as 1.</summary>
    static double GetShare(double progress, double total)
    {
        if (total != 0) return progress / total;
        return progress > 0 ? 1 : 0;
    }
}
