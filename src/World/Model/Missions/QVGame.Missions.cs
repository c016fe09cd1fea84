using static Verdanova.World.QVMissionType;

namespace Verdanova.World;

// The current missions. MissionPlanner chooses the next one.
public sealed partial class QVGame
{
    /// <inheritdoc cref="MissionPlanner.ProposeMission"/>
    public QVMission? NewCurrentMission() => new MissionPlanner(this).ProposeMission();

    /// <summary>Returns whether a mission of this type was completed in the last six hours.</summary>
    internal bool HasRecentlyCompleted(QVMissionType type) =>
        completedMissions.Exists(mission => mission.missionType == type && mission.IsCompletionRecent);

    /// <summary>Adds a mission, unless its start and its goal are the same.</summary>
    public void AddMission(QVMission mission)
    {
        if (Numbers.Round(mission.successThreshold - mission.beginningThreshold) == 0)
        {
            Log.Error($"Rejecting Mission: {mission.title}");
            return;
        }
        currentMissions.Add(mission);
        mission.Track("begun");
    }

    /// <summary>
    /// Puts the most important mission at the end of the list, because the player is shown the last one. If there already is a
    /// mission of the same type, the player keeps it, unless it has to be replaced.
    /// </summary>
    void UpdateMostImportantMission()
    {
        if (NewCurrentMission() is not { } next) return;

        var current = currentMissions.Find(mission => mission.missionType == next.missionType);
        if (current != null && !IsReplacedBy(current, next))
        {
            currentMissions.Remove(current);
            currentMissions.Add(current);
            return;
        }

        if (current != null)
            RemoveMission(current);
        if (!next.ShouldComplete())
            AddMission(next);
    }

    /// <summary>Removes a current mission. If the player has pinned it, the pin is removed, too.</summary>
    internal void RemoveMission(QVMission mission)
    {
        currentMissions.Remove(mission);
        if (priorityMission == mission)
            priorityMission = null;
    }

    /// <summary>
    /// Returns whether a new mission replaces a current one of the same type. It does if their titles differ, such as "Decrease"
    /// and "Increase", or if its goal is closer. After a loss of people or homes, the old goal may be out of reach, and on the
    /// way to an old temperature, the sea may flood a city.
    /// </summary>
    static bool IsReplacedBy(QVMission current, QVMission next)
    {
        if (current.title != next.title) return true;

        var canGoalBeTooFar = current.missionType is ChangePopulation or ChangeHabitations or ChangeTemperature;
        return canGoalBeTooFar && GetDistance(current) > GetDistance(next);

        static double GetDistance(QVMission mission) => Math.Abs(mission.successThreshold - mission.Value);
    }

    /// <summary>
    /// Removes missions that no longer make sense. If a value has left the range for animals, it has to be brought back before it
    /// is stabilized. After a disaster, all missions about the climate and biomass are removed, because a world that has lost its
    /// cities would count as stable.
    /// </summary>
    /// <param name="isDisaster">Whether cities were lost, people died, or living outside has become impossible.</param>
    void RemoveObsoleteMissions(bool isDisaster)
    {
        var canBeObsolete = currentMissions.Exists(mission => isDisaster ? mission.IsForNature : mission.IsForStability);
        if (!canBeObsolete) return;

        if (isDisaster)
        {
            currentMissions.RemoveAll(static mission => mission.IsForNature);
        }
        else
        {
            var climate = ClimateGoal.GetAll(this);
            // The Sons of Hephaestus also get missions to stabilize values that people outside need, far from the native ones.
            currentMissions.RemoveAll(mission =>
                IsOutOfRange(mission, climate) && IsOutOfRange(mission, ClimateGoal.GetHabitable(this)));
        }
        var isPinnedMissionGone = priorityMission != null && !currentMissions.Contains(priorityMission);
        if (isPinnedMissionGone)
            priorityMission = null;
    }

    /// <summary>Removes all current missions. The pinned one is removed, too, because it could never be completed.</summary>
    void ForgetMissions()
    {
        currentMissions.Clear();
        priorityMission = null;
    }

    /// <summary>Returns whether a mission has to stabilize a value that has left the range for animals.</summary>
    static bool IsOutOfRange(QVMission mission, ClimateGoal[] climate) =>
        Array.Exists(climate, goal => goal.StabilizingMission == mission.missionType && !goal.FaunaRange.Contains(goal.Value));
}
