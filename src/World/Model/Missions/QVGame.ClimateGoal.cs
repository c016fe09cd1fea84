using static Verdanova.World.QVMissionType;

namespace Verdanova.World;

public sealed partial class QVGame
{
    /// <summary>
    /// A climate value that missions are about, with the increasingly narrow ranges that the player should reach.
    /// </summary>
    /// <param name="Name">The name of the value in the titles of missions, such as "Pressure".</param>
    /// <param name="ChangingMission">The type of mission that raises or lowers the value.</param>
    /// <param name="Growth">Per minute. Rounded, so that very slow growth counts as none.</param>
    readonly record struct ClimateGoal(
        QVGame World, string Name, QVMissionType ChangingMission, double Value, double Growth,
        Band FloraRange, Band FaunaRange, Band ParadiseRange)
    {
        public double Growth { get; } = Numbers.Round(Growth);

        /// <summary>
        /// The value as it will be at the end of the current step. Until then, it can be negative, and there can be oxygen
        /// without any air.
        /// </summary>
        public double Value { get; } = ChangingMission == ChangeOxygen && World.airPressure <= 0 ? 0 : Math.Max(0, Value);

        /// <summary>The type of mission that stabilizes the value.</summary>
        public QVMissionType StabilizingMission => ChangingMission + (StabilizeTemperature - ChangeTemperature);

        public QVFacilityZone Zone => GetZone(ChangingMission);

        /// <summary>The value in 24 hours if the player changes nothing.</summary>
        public double ValueTomorrow => World.ForecastValue(MinutesPerDay, Zone);

        /// <summary>
        /// Whether the value hardly changes. If the world is too cold for a sea, for example, its level is stable, however much
        /// water is added.
        /// </summary>
        public bool IsStable => Growth == 0 || IsLevelOfMissingSea;

        /// <summary>Whether the value is the sea level, and there is no sea, neither now nor in 24 hours.</summary>
        bool IsLevelOfMissingSea => Zone == QVFacilityZone.Water && Value == 0 && ValueTomorrow == 0;

        /// <summary>
        /// Whether animals can only just live with the value, or could no longer live with it after the next strike of an alien
        /// artifact.
        /// </summary>
        public bool IsAtEdge
        {
            get
            {
                if (!FaunaRange.Contains(Value)) return false;

                var survivalRange = World.GetSurvivalRange(Zone, forFauna: true);
                if (!survivalRange.Contains(World.GetValueAfterStrike(Zone))) return true;

                var distanceToEdge = Math.Min(Value - survivalRange.Min, survivalRange.Max - Value);
                return distanceToEdge < 0.05 * (FaunaRange.Max - FaunaRange.Min);
            }
        }

        /// <summary>Returns whether the value is in a range now, but will have left it in 24 hours.</summary>
        public bool IsLeaving(Band range) => !IsStable && range.Contains(Value) && !range.Contains(ValueTomorrow);

        /// <summary>Returns the climate value that a type of mission raises or lowers.</summary>
        public static QVFacilityZone GetZone(QVMissionType changingMission) =>
            (QVFacilityZone)(changingMission - ChangeTemperature);
    }
}
