using static Verdanova.World.QVMissionType;

namespace Verdanova.World;

public sealed partial class QVMission
{
    /// <summary>
    /// Returns a warning if the value of a completed mission will pass its goal and become harmful within a day, because the
    /// facilities that were built for the mission keep changing it. Otherwise, returns an empty string.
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

    /// <summary>Returns whether the mission asks the player to raise a climate value, or to lower it.</summary>
    /// <param name="isRising">True if the mission has to raise the value, or false if it has to lower it.</param>
    internal bool IsToChange(QVFacilityZone zone, bool isRising)
    {
        if (IsForStability || GetClimateValue() != zone) return false;

        var isToRaise = successThreshold > beginningThreshold;
        return isToRaise == isRising;
    }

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

    /// <summary>
    /// Returns whether a value leaves its range in the direction in which the mission has changed it. If the mission was to
    /// stabilize the value, both directions count.
    /// </summary>
    bool IsCausedByMission(ZoneForecast forecast)
    {
        if (IsForStability) return forecast.Harm != Harm.None;
        return forecast.Direction == Math.Sign(successThreshold - beginningThreshold);
    }
}
