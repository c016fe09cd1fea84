namespace Verdanova.World;

public sealed partial class QVMission
{
    /// <summary>Returns the value that a type of mission measures on the world in play.</summary>
    public static double CurrentValue(QVMissionType missionType, QVFacilityType facilityType, QVSatelliteType satelliteType,
        QVMineResource mineType)
    {
        var mission = new QVMission
        {
            missionType = missionType,
            facilityType = facilityType,
            satelliteType = satelliteType,
            mineType = mineType,
        };
        return mission.Value;
    }
}
