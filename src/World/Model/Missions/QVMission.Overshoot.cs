using static Verdanova.World.QVMissionType;

namespace Verdanova.World;

public sealed partial class QVMission
{
    /// <summary>What has been built for it doesn't stop at the goal. The Sons of Hephaestus have other goals than to live outside, but cities to lose.</summary>
    string Overshoot()
    {
        QVFacilityZone? zone = missionType switch
        {
            >= ChangeTemperature and <= ChangeWater => (QVFacilityZone)(missionType - ChangeTemperature),
            >= StabilizeTemperature and <= StabilizeWater => (QVFacilityZone)(missionType - StabilizeTemperature),
            ReduceIce or ReduceVapor => QVFacilityZone.Water,
            _ => null,
        };
        if (zone == null) return "";
        var (line, excess) = ForecastText.DescribeTomorrow(QVGame.Current, zone.Value);
        var isHarmful = QVGame.Current.factionID != QVFaction.Sons || zone == QVFacilityZone.Water && excess > 0;
        var isOnItsWay = missionType is >= StabilizeTemperature and <= StabilizeWater ? excess != 0
            : Math.Sign(excess) == Math.Sign(successThreshold - beginningThreshold);
        return isHarmful && isOnItsWay ? "\n\n" + line : "";
    }
}
