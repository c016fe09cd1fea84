using static Verdanova.World.QVMissionType;

namespace Verdanova.World;

// Suggests missions that make the world habitable: first for plants, then for animals, and then the way the faction wants it.
sealed partial class MissionPlanner
{
    /// <summary>The temperature, with the ranges that the player should reach.</summary>
    ClimateGoal Temperature => FindGoal(climate, QVFacilityZone.Heat);

    /// <summary>Returns a mission to make the world habitable for plants.</summary>
    QVMission? ProposeForFlora() =>
        ChooseNext(climate
            .Select(goal => ProposeReaching(goal, goal.FloraRange))
            .Select(mission => ProposeMeltingBefore(mission, Temperature.FaunaRange)));

    /// <summary>
    /// Returns a mission to make the world habitable for animals. Progress is measured from the values that plants need.
    /// </summary>
    QVMission? ProposeForFauna() =>
        ChooseNext(climate
            .Select(goal => ProposeReaching(goal, goal.FaunaRange, startRange: goal.FloraRange))
            .Select(mission => ProposeMeltingBefore(mission, Temperature.ParadiseRange))
            .Append(ProposeBiomassForFauna()));

    /// <summary>
    /// Returns a mission to bring the climate closer to what the faction needs to win. Only the Gaians and the Sons of Hephaestus
    /// need a certain climate.
    /// </summary>
    QVMission? ProposeParadise()
    {
        if (world.factionID != QVFaction.Gaians && !PrefersNativeClimate) return null;

        // Once the world is independent, values that still prevent victory come first.
        var isIndependent = world.independence >= 1;
        foreach (var goal in climate.OrderBy(goal => isIndependent && goal.IsGoodEnoughForVictory))
        {
            // Facilities for other values may have moved this one. Don't let two missions alternate because of that.
            var canWait = world.HasRecentlyCompleted(goal.ChangingMission) && goal.IsGoodEnoughForVictory;
            if (!canWait && ProposeReaching(goal, goal.ParadiseRange) is { } mission) return mission;
        }
        return null;
    }

    /// <summary>
    /// Returns a mission to stabilize a value that the player hasn't stabilized in the last six hours. Returns null if there is
    /// already a mission for stability and the player has a culture point to spend, because a value may never become completely
    /// stable.
    /// </summary>
    QVMission? ProposeStabilizingClimate()
    {
        var hasMissionForStability = world.currentMissions.Exists(static mission => mission.IsForStability);
        if (hasMissionForStability && world.culturePointsAvailable() > 0) return null;

        return climate.Where(goal => !world.HasRecentlyCompleted(goal.StabilizingMission))
            .OrderBy(static goal => goal.ChangingMission)
            .Select(ProposeStabilizing)
            .FirstOrDefault(static mission => mission != null);
    }

    /// <summary>
    /// Returns a mission to stabilize a value, or null if it is already stable or outside the range for animals.
    /// </summary>
    QVMission? ProposeStabilizing(ClimateGoal goal)
    {
        if (goal.IsStable || !goal.FaunaRange.Contains(goal.Value)) return null;
        return WithReward(Propose($"Stabilize {goal.Name}", goal.StabilizingMission, goal.Growth, 0), credits: 0);
    }

    /// <summary>
    /// Returns a mission to stabilize a value or, if the sea only falls because it freezes or evaporates, the temperature.
    /// </summary>
    QVMission? ProposeStabilizingCause(ClimateGoal goal)
    {
        var mission = ProposeStabilizing(goal);
        var isSeaFalling = mission?.missionType == StabilizeWater && goal.ValueTomorrow < goal.Value;
        if (!isSeaFalling || IsLosingWater) return mission;

        var temperature = FindGoal(ClimateGoal.GetHabitable(world), QVFacilityZone.Heat);
        return ProposeStabilizing(temperature) ?? mission;
    }

    /// <summary>
    /// Returns a mission to bring a value back to its ideal range if it is moving away from that range, and no city would be
    /// flooded. Otherwise, returns a mission to stabilize it.
    /// </summary>
    QVMission? ProposeReversing(ClimateGoal goal, bool isRising)
    {
        var isMovingAway = isRising ? goal.Value > goal.ParadiseRange.Max : goal.Value < goal.ParadiseRange.Min;
        var reversal = isMovingAway ? ProposeReaching(goal, goal.ParadiseRange) : null;
        return reversal != null && FindFloodedCity(reversal) == null ? reversal : ProposeStabilizingCause(goal);
    }

    /// <summary>Returns a mission to lower a value to a maximum or, if it is lower already, to stabilize it.</summary>
    QVMission? ProposeHoldingBelow(ClimateGoal goal, double max) =>
        ProposeReaching(goal, new(0, max)) ?? ProposeStabilizing(goal);

    /// <summary>Returns a mission to bring a value into a range, or null if it is already there.</summary>
    /// <param name="startRange">
    /// A wider range from whose edge progress is measured, or null to start at the current value.
    /// </param>
    QVMission? ProposeReaching(ClimateGoal goal, Band range, Band? startRange = null)
    {
        if (goal.Value < range.Min)
            return Propose($"Increase {goal.Name}", goal.ChangingMission, startRange?.Min ?? goal.Value, range.Min);
        if (goal.Value > range.Max)
            return Propose($"Decrease {goal.Name}", goal.ChangingMission, startRange?.Max ?? goal.Value, range.Max);
        return null;
    }

    static ClimateGoal FindGoal(ClimateGoal[] climate, QVFacilityZone zone) => Array.Find(climate, goal => goal.Zone == zone);
}
