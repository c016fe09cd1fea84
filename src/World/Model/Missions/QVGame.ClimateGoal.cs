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
        /// The current value, but at least 0. During a step it can be negative, because it is only clamped at the end.
        /// </summary>
        public double Value { get; } = Math.Max(0, Value);

        /// <summary>The type of mission that stabilizes the value.</summary>
        public QVMissionType StabilizingMission => ChangingMission + (StabilizeTemperature - ChangeTemperature);

        public QVFacilityZone Zone => GetZone(ChangingMission);

        /// <summary>The value in 24 hours if the player changes nothing.</summary>
        public double ValueTomorrow => World.ForecastValue(MinutesPerDay, Zone);

        /// <summary>Whether animals can live with the value now, but no longer in 24 hours.</summary>
        public bool IsLeavingFaunaRange => Growth != 0 && FaunaRange.Contains(Value) && !FaunaRange.Contains(ValueTomorrow);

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

        /// <summary>Returns the climate value that a type of mission raises or lowers.</summary>
        public static QVFacilityZone GetZone(QVMissionType changingMission) =>
            (QVFacilityZone)(changingMission - ChangeTemperature);
    }
}
