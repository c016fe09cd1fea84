using static Verdanova.World.QVMissionType;

namespace Verdanova.World;

public sealed partial class QVMission
{
    /// <summary>
    /// Returns a warning if the value of a completed mission will pass its goal and become harmful within a day, because the
    /// facilities that were built for the mission keep changing it. Otherwise empty.
    /// </summary>
    string DescribeOvershoot()
    {
        if (GetClimateValue() is not { } zone) return "";

        var world = QVGame.Current;
        var (forecast, excess) = ForecastText.DescribeTomorrow(world, zone);
        if (!IsCausedByMission(excess)) return "";

        // The Sons of Hephaestus don't want to live outside, but a rising sea can still flood their cities.
        var isFloodExpected = zone == QVFacilityZone.Water && excess > 0;
        var isHarmful = world.factionID != QVFaction.Sons || isFloodExpected;
        return isHarmful ? $"\n\n{forecast}" : "";
    }

    /// <summary>
    /// Returns the climate value that the mission changes or stabilizes, or <c>null</c> if it is about something else.
    /// </summary>
    QVFacilityZone? GetClimateValue() => missionType switch
    {
        >= ChangeTemperature and <= ChangeWater => (QVFacilityZone)(missionType - ChangeTemperature),
        >= StabilizeTemperature and <= StabilizeWater => (QVFacilityZone)(missionType - StabilizeTemperature),
        ReduceIce or ReduceVapor => QVFacilityZone.Water,
        _ => null,
    };

    /// <summary>Returns whether a value leaves its range in the direction in which the mission has changed it.</summary>
    /// <param name="excess">
    /// Positive if the value will be too high, negative if it will be too low, and 0 if it is harmless.
    /// </param>
    bool IsCausedByMission(int excess)
    {
        if (IsForStability) return excess != 0;
        return Math.Sign(excess) == Math.Sign(successThreshold - beginningThreshold);
    }
}
