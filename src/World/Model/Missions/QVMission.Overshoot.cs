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

        var forecast = ForecastText.DescribeTomorrow(World, zone);
        if (!IsCausedByMission(forecast)) return "";

        // The Sons of Hephaestus don't want to live outside, but a rising sea can still flood their cities.
        var isFloodExpected = zone == QVFacilityZone.Water && forecast.Harm is Harm.FloodsMine or Harm.TooHigh;
        var isHarmful = World.factionID != QVFaction.Sons || isFloodExpected;
        return isHarmful ? $"\n\n{forecast.Line}" : "";
    }

    /// <summary>Returns whether the mission is to raise or lower a climate value, and not to stabilize it.</summary>
    /// <param name="isRising">Whether the mission has to be to raise the value, instead of to lower it.</param>
    internal bool IsToChange(QVFacilityZone zone, bool isRising) =>
        !IsForStability && GetClimateValue() == zone && successThreshold > beginningThreshold == isRising;

    /// <summary>
    /// Returns the climate value that the mission changes or stabilizes, or null if it is about something else.
    /// </summary>
    QVFacilityZone? GetClimateValue() => missionType switch
    {
        >= ChangeTemperature and <= ChangeWater => (QVFacilityZone)(missionType - ChangeTemperature),
        >= StabilizeTemperature and <= StabilizeWater => (QVFacilityZone)(missionType - StabilizeTemperature),
        ReduceIce or ReduceVapor => QVFacilityZone.Water,
        _ => null,
    };

    /// <summary>Returns whether a value leaves its range in the direction in which the mission has changed it.</summary>
    bool IsCausedByMission(ZoneForecast forecast)
    {
        if (IsForStability) return forecast.Harm != Harm.None;
        return forecast.Direction == Math.Sign(successThreshold - beginningThreshold);
    }
}
