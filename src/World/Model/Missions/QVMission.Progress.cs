using static Verdanova.World.QVMissionType;

namespace Verdanova.World;

// Measures the progress of missions.
public sealed partial class QVMission
{
    /// <summary>The current value, in the units of missions.</summary>
    public double Value => CurrentValue(missionType, facilityType, satelliteType, mineType);

    /// <summary>Whether the mission is to bring the growth rate of a climate value to 0.</summary>
    bool IsForStability => missionType is >= StabilizeTemperature and <= StabilizeWater;

    /// <summary>
    /// Returns the value that a type of mission measures on the current world, in the units of missions. Returns 0 if there is
    /// nothing to measure.
    /// </summary>
    public static double CurrentValue(QVMissionType missionType, QVFacilityType facilityType, QVSatelliteType satelliteType,
        QVMineResource mineType)
    {
        var world = QVGame.Current;
        return missionType switch
        {
            ConstructCity => world.cities.Count,
            ConstructFacility => world.totalFacilities(facilityType),
            ConstructOutpost => world.outposts.Count,
            ConstructMine => world.totalMines(mineType),
            ConstructSatellite => world.orbit.hasBuiltSatelliteOfType(satelliteType) ? 1 : 0,
            ChangeTemperature => world.heat(),
            ChangePressure => world.airPressure,
            ChangeOxygen => world.oxygenContent,
            ChangeWater => world.seaLevel(),
            ChangeBiomass => world.biomass,
            ChangeHabitations => world.habitations(),
            ChangePopulation => world.population(),
            ChangeCredits => world.money * QVConstants.QVCurrencyModifier,
            ChangeIndependence => world.independence * 100,
            StabilizeTemperature => Numbers.Round(world.heatGrowthStatus()),
            StabilizePressure => Numbers.Round(world.pressureGrowthStatus()),
            StabilizeOxygen => Numbers.Round(world.oxygenGrowthStatus()),
            StabilizeWater => Numbers.Round(world.waterGrowthStatus()),
            IncreaseRevenue => Numbers.Round(world.moneyGrowthStatus() * QVConstants.QVCurrencyModifier),
            ReachTutorialStep => (int)world.tutorialStep,
            ReduceIce or ReduceVapor => Math.Truncate(world.baseSeaLevel) - world.seaLevel(),
            // On a lost world, this mission is never completed, because there is nothing else to do.
            StartNewGame => world.IsLost || world.IsOnlyWorld ? 0 : QVArchiver.CountGames() - 1,
            ChangeTotalWater => Math.Truncate(world.baseSeaLevel),
            ChangeResearchCount => world.researchLog.Count + world.resourceLog.Count,
            _ => 0,
        };
    }

    /// <summary>Starts the mission at the current value, so that only progress from now on counts.</summary>
    internal void StartFromCurrentValue() => beginningThreshold = Value;

    /// <summary>Returns the progress: 0 at the beginning, 1 when the goal is reached, and more if it is exceeded.</summary>
    public double PercentComplete()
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
        if (PercentComplete() >= 1) return true;

        return missionType switch
        {
            ReduceIce => QVGame.Current.heat() > QVConstants.PeakSeaHeat,
            ReduceVapor => QVGame.Current.heat() < QVConstants.PeakSeaHeat,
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
