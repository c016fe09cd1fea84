using static Verdanova.World.QVConstants;
using static Verdanova.World.QVMissionType;

namespace Verdanova.World;

// The current missions, and the choice of the next one: keep people alive, make the world habitable for plants and then for
// animals, turn it into what the faction wants, and win.
public sealed partial class QVGame
{
    /// <summary>The result of <see cref="IsOnlyWorld"/>, and the number of worlds at that time.</summary>
    (int WorldCount, bool IsOnlyWorld) onlyWorldCached;

    /// <summary>
    /// Whether this is the only world that the player can see. If other worlds may be hidden, their saves have to be read, so the
    /// result is cached until the number of worlds changes.
    /// </summary>
    internal bool IsOnlyWorld
    {
        get
        {
            var worldCount = QVArchiver.CountGames();
            if (worldCount != onlyWorldCached.WorldCount)
                onlyWorldCached = (worldCount, AreOtherWorldsHidden(worldCount));
            return onlyWorldCached.IsOnlyWorld;
        }
    }

    /// <summary>
    /// Whether the world belongs to an event that the player has left unfinished, and that is over. The world of a won event
    /// isn't hidden, because the player only receives the total reward after leaving it.
    /// </summary>
    public bool IsHidden => isLTE && limitedTimeEvent is { totalRewardCollected: false } challenge && challenge.IsReadyToDelete();

    /// <summary>
    /// Returns the most important mission at the moment, or null if there is nothing left to do. This can be one of the current
    /// missions. A new mission isn't added to them.
    /// </summary>
    public QVMission? NewCurrentMission()
    {
        if (IsLost) return WithReward(Propose("Start a New Game", StartNewGame, 0, 1, "World Lost"), credits: 0);
        if (!HasCompletedTutorial) return ProposeFirstStep();

        var climate = GetClimateGoals();
        return ProposeSettling() ?? ProposeSurvival(climate) ?? ProposeDrainingBefore(ProposeProgress(climate));
    }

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
            var climate = GetClimateGoals();
            // The Sons of Hephaestus also get missions to stabilize values that people outside need, far from the native ones.
            currentMissions.RemoveAll(mission =>
                IsOutOfRange(mission, climate) && IsOutOfRange(mission, GetHabitableClimateGoals()));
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

    /// <summary>Returns whether the player can't see any other world. Only the worlds of events can be hidden.</summary>
    bool AreOtherWorldsHidden(int worldCount)
    {
        if (worldCount == 1) return true;

        var hasStartedEvents = QVArchiver.LoadList(StartedLimitedTimeEvents) is { Count: > 0 };
        return hasStartedEvents && QVArchiver.LoadGamesNewestFirst(except: gameID).All(static world => world.game.IsHidden);
    }

    /// <summary>Returns a mission for a player who is still in the tutorial.</summary>
    QVMission ProposeFirstStep()
    {
        const float FirstIndependence = 0.02f;
        const float IndependenceToGain = 0.05f;
        var credits = VNRemoteResources.Instance.NewGame.Get<int>("starting_credits") * 1000;

        if (cities.Count == 0)
            return WithReward(Propose("Establish a City", ConstructCity, 0, 1), credits * 0.25f, culturePoints: 1);
        if (outposts.Count == 0)
            return WithReward(new("Establish an Outpost", ConstructOutpost, 0, 1, this), credits * 0.25f);
        if (independence < FirstIndependence)
        {
            var goal = independence + IndependenceToGain;
            return WithReward(Propose(VictoryRoad(), ChangeIndependence, independence, goal, "Independence"), credits: 0);
        }
        return WithReward(Propose("Complete the Tutorial", ReachTutorialStep, 1, (int)TutorialStep.GoodLuck), credits * 0.5f);
    }

    /// <summary>Returns a mission to bring people to the world, or null if its cities are inhabited.</summary>
    QVMission? ProposeSettling()
    {
        if (cities.Count > 0) return population() < 1 ? Propose("Build a New Hab", ChangePopulation, 0, 1) : null;

        // People on moons can still win, even if there is no land for a city.
        var canOnlyLiveOnMoons = population() >= 1 && !HasLand;
        return canOnlyLiveOnMoons ? ProposeVictory() : Propose("Establish a City", ConstructCity, 0, 1);
    }

    /// <summary>
    /// Returns a mission to build a home in an abandoned city, or null if there is none. Its facilities stand still until then,
    /// which can make all other missions impossible.
    /// </summary>
    QVMission? ProposeResettling()
    {
        var hasAbandonedCity = cities.Exists(static city =>
            !city.IsInhabited && city.facilities.Count > 0 && !city.anyFacilitiesUnderConstruction());
        return hasAbandonedCity
            ? Propose("Build a New Hab", ChangeHabitations, habitations(), habitations() + 1)
            : null;
    }

    /// <summary>Returns the most important mission on a world where nobody is in danger.</summary>
    QVMission? ProposeProgress(ClimateGoal[] climate) =>
        ProposeSafetyMargin(climate)
            ?? ProposeNextWorld()
            ?? ProposeRevenue()
            ?? ProposeResettling()
            ?? ProposeMoreHomes()
            ?? ProposeDrainingStoredWater()
            ?? ProposeForFlora(climate)
            ?? ProposeForFauna(climate)
            ?? ProposeParadise(climate)
            ?? ProposeBiomassForVictory()
            ?? (independence >= 1 ? ProposeVictory() : null) // before that, a stable climate is more important
            ?? ProposeStabilizingClimate(climate)
            ?? ProposeVictory();

    QVMission? ProposeNextWorld() =>
        hasBeenVictorious && IsOnlyWorld ? Propose("Start a New Game", StartNewGame, 0, 1) : null;

    QVMission? ProposeRevenue()
    {
        var revenue = moneyGrowthStatus();
        return revenue < 0 ? WithReward(Propose("Increase Revenue", IncreaseRevenue, revenue, 1), credits: 0) : null;
    }

    /// <summary>
    /// Returns the first of the proposed missions. Values that have drifted slightly since the player brought them to their goal
    /// come last. Otherwise, missions would alternate whenever the facilities for one of them move another value.
    /// </summary>
    QVMission? ChooseNext(IEnumerable<QVMission?> proposals) =>
        proposals.OfType<QVMission>().OrderBy(HasOnlyDrifted).FirstOrDefault();

    /// <summary>
    /// Returns whether the value of a mission was brought to its goal in the last six hours, and is still less than 10% away from
    /// it. Missions that only led part of the way, such as to the pressure that plants need, don't count.
    /// </summary>
    bool HasOnlyDrifted(QVMission mission)
    {
        const double MaxDrift = 0.1;
        var goal = mission.successThreshold;
        var isCloseToGoal = Math.Abs(goal - mission.Value) < goal * MaxDrift;
        return isCloseToGoal && completedMissions.Exists(HasReachedGoal);

        bool HasReachedGoal(QVMission completed)
        {
            if (completed.missionType != mission.missionType || !completed.IsCompletionRecent) return false;

            var isTooLow = mission.Value < goal;
            return isTooLow ? completed.successThreshold >= goal : completed.successThreshold <= goal;
        }
    }

    /// <summary>Creates a mission with the description that belongs to its title.</summary>
    /// <param name="descriptionName">The name of the description, if it differs from the title.</param>
    QVMission Propose(
        string title, QVMissionType type, double beginning, double success, string? descriptionName = null) =>
        new(title, type, beginning, success, this)
        {
            description = LanguageTables.GetEnglishOrThrow($"Mission: {descriptionName ?? title}"),
        };

    /// <summary>Replaces the standard reward of a mission.</summary>
    static QVMission WithReward(QVMission mission, double credits, int culturePoints = 0)
    {
        mission.SetRewards(orvexPoints: 0, credits, culturePoints, fastForwardHours: 0);
        return mission;
    }
}
