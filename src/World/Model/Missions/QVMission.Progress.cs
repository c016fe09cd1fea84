using static Verdanova.World.QVMissionType;

namespace Verdanova.World;

// What each type of mission measures, and how far it has come.
public sealed partial class QVMission
{
    /// <summary>On the world in play, in the units of missions; 0 for what cannot be measured.</summary>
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
            StartNewGame => world.IsLost || world.IsOnlyWorld ? 0 : QVArchiver.CountGames() - 1, // on a lost one it stays the only thing to do
            ChangeTotalWater => Math.Truncate(world.baseSeaLevel),
            ChangeResearchCount => world.researchLog.Count + world.resourceLog.Count,
            _ => 0,
        };
    }

    public double Value => CurrentValue(missionType, facilityType, satelliteType, mineType);

    /// <summary>What is there already counts for nothing.</summary>
    internal void StartFromCurrentValue() => beginningThreshold = Value;

    /// <summary>1 when the goal is reached, more beyond it, never less than 0.</summary>
    public double PercentComplete() => isComplete ? 1 : missionType switch
    {
        // The world writes the beginning of these when their research is done.
        >= ResearchrThermalDust and <= ResearchrCompoundResidentialArea => Share(beginningThreshold, successThreshold),
        ConstructSatellite => Value,
        ResearchFacility => 0,
        // Beyond the goal it runs away on the other side.
        >= StabilizeTemperature and <= StabilizeWater when beginningThreshold != successThreshold =>
            Math.Max(0, 1 - Math.Abs((Value - successThreshold) / (beginningThreshold - successThreshold))),
        _ => Math.Max(0, Share(Value - beginningThreshold, successThreshold - beginningThreshold)),
    };

    /// <summary>Stored water is also harmless once it is warm enough for ice to melt, or cold enough for vapour to fall.</summary>
    public bool ShouldComplete() => PercentComplete() >= 1
        || missionType == ReduceIce && QVGame.Current.heat() > QVConstants.PeakSeaHeat
        || missionType == ReduceVapor && QVGame.Current.heat() < QVConstants.PeakSeaHeat;

    /// <summary>Where there is no way to go, any step beyond the goal is all of it.</summary>
    static double Share(double way, double wholeWay) => wholeWay != 0 ? way / wholeWay : way > 0 ? 1 : 0;
}
