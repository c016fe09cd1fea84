using static Verdanova.World.QVMissionType;

namespace Verdanova.World;

// Measures the progress of missions.
public sealed partial class QVMission
{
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

    public double Value => CurrentValue(missionType, facilityType, satelliteType, mineType);

    /// <summary>Starts the mission at the current value, so that only progress from now on counts.</summary>
    internal void StartFromCurrentValue() => beginningThreshold = Value;

    /// <summary>Returns the progress: 0 at the beginning, 1 when the goal is reached, and more if it is exceeded.</summary>
    public double PercentComplete() => isComplete ? 1 : missionType switch
    {
        // The world sets the beginning of these missions to 1 when their research is finished.
        >= ResearchrThermalDust and <= ResearchrCompoundResidentialArea => Share(beginningThreshold, successThreshold),
        ConstructSatellite => Value,
        ResearchFacility => 0,
        // The value is a growth rate that has to reach 0. If it changes its sign, it moves away from the goal again.
        >= StabilizeTemperature and <= StabilizeWater when beginningThreshold != successThreshold =>
            Math.Max(0, 1 - Math.Abs((Value - successThreshold) / (beginningThreshold - successThreshold))),
        _ => Math.Max(0, Share(Value - beginningThreshold, successThreshold - beginningThreshold)),
    };

    /// <summary>
    /// Returns whether the mission is completed. Missions to reduce ice or vapor also end when the temperature passes 300 K,
    /// because there is no ice above it and no vapor below it.
    /// </summary>
    public bool ShouldComplete() => PercentComplete() >= 1
        || missionType == ReduceIce && QVGame.Current.heat() > QVConstants.PeakSeaHeat
        || missionType == ReduceVapor && QVGame.Current.heat() < QVConstants.PeakSeaHeat;

    /// <summary>Returns the share of the whole way that is done. If the whole way is 0, any progress counts as 1.</summary>
    static double Share(double way, double wholeWay) => wholeWay != 0 ? way / wholeWay : way > 0 ? 1 : 0;
}
