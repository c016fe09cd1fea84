using static Verdanova.World.QVMissionType;

namespace Verdanova.World;

/// <summary>
/// Chooses the next mission: keep people alive, make the world habitable for plants and then for animals, turn it into what the
/// faction wants, and win. The planner only looks at the world, and changes nothing.
/// </summary>
/// <param name="climate">The climate values, most important first, with the ranges that the player should reach.</param>
sealed partial class MissionPlanner(QVGame world, ClimateGoal[] climate)
{
    /// <summary>The name of the description that the mission for lost worlds has.</summary>
    const string LostWorldDescription = "World Lost";

    /// <summary>Whether the faction wants the world as it was at the start.</summary>
    bool PrefersNativeClimate => world.factionID == QVFaction.Sons;

    /// <summary>Creates a planner that leads to the climate that the world's faction wants.</summary>
    public MissionPlanner(QVGame world) : this(world, ClimateGoal.GetAll(world)) { }

    /// <summary>
    /// Returns the most important mission at the moment, or null if there is nothing left to do. This can be one of the current
    /// missions. A new mission isn't added to them.
    /// </summary>
    public QVMission? ProposeMission()
    {
        if (world.IsLost) return WithReward(Propose("Start a New Game", StartNewGame, 0, 1, LostWorldDescription), credits: 0);
        if (!world.HasCompletedTutorial) return ProposeFirstStep();

        return ProposeSettling()
            ?? ProposeAvertingFirstDanger()
            ?? ProposeDefenseNetwork()
            ?? ProposeEarlyIndependence()
            ?? ProposeDrainingBefore(ProposeRecovery())
            ?? ProposeKeepingHabitable()
            ?? ProposeDrainingBefore(ProposeProgress());
    }

    /// <summary>
    /// Describes the next change that is necessary before plants or animals can live again, such as
    /// "Increase Pressure → 50,000 Pa". Returns an empty text if all values are right.
    /// </summary>
    public static string DescribeRecoveryStep(QVGame world, bool forFauna)
    {
        // Missions usually ask for values at which life thrives. To come back, life only has to survive.
        var climate = Array.ConvertAll(ClimateGoal.GetHabitable(world), static goal => goal.WithSurvivalRanges());
        var planner = new MissionPlanner(world, climate);
        var nextStep = forFauna ? planner.ProposeForFauna() : planner.ProposeForFlora();
        if (nextStep == null) return "";

        var title = QVLocalization.stringForKey(nextStep.title);
        var valueToReach = Numbers.Format(nextStep.successThreshold);
        var unit = nextStep.GoalTypeKey();
        return $"{title} → {valueToReach} {unit}";
    }

    /// <summary>
    /// Returns whether a mission is the one for lost worlds. Players who have won a world can get a mission with the same title,
    /// but another description.
    /// </summary>
    public static bool IsForLostWorld(QVMission mission) => mission.description == GetDescription(LostWorldDescription);

    /// <summary>Returns a mission for a player who is still in the tutorial.</summary>
    QVMission ProposeFirstStep()
    {
        const float FirstIndependence = 0.02f;
        const float IndependenceToGain = 0.05f;
        var credits = VNRemoteResources.Instance.NewGame.Get<int>("starting_credits") * 1000;

        if (world.cities.Count == 0)
            return WithReward(Propose("Establish a City", ConstructCity, 0, 1), credits * 0.25f, culturePoints: 1);
        if (world.outposts.Count == 0)
            return WithReward(new("Establish an Outpost", ConstructOutpost, 0, 1, world), credits * 0.25f);
        if (world.independence < FirstIndependence)
        {
            var goal = world.independence + IndependenceToGain;
            var mission = Propose(world.VictoryRoad(), ChangeIndependence, world.independence, goal, "Independence");
            return WithReward(mission, credits: 0);
        }
        return WithReward(Propose("Complete the Tutorial", ReachTutorialStep, 1, (int)TutorialStep.GoodLuck), credits * 0.5f);
    }

    /// <summary>Returns the most important mission on a world where nobody is in danger.</summary>
    QVMission? ProposeProgress() =>
        ProposeSafetyMargin()
            ?? ProposeNextWorld()
            ?? ProposeRevenue()
            ?? ProposeResettling()
            ?? ProposeMoreHomes()
            ?? ProposeDrainingStoredWater()
            ?? ProposeForFlora()
            ?? ProposeForFauna()
            ?? ProposeParadise()
            ?? ProposeBiomassForVictory()
            ?? (world.independence >= 1 ? ProposeVictory() : null) // before that, a stable climate is more important
            ?? ProposeStabilizingClimate()
            ?? ProposeVictory();

    QVMission? ProposeNextWorld() =>
        world.hasBeenVictorious && world.IsOnlyWorld ? Propose("Start a New Game", StartNewGame, 0, 1) : null;

    QVMission? ProposeRevenue()
    {
        var revenue = world.moneyGrowthStatus();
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
        return isCloseToGoal && world.completedMissions.Exists(HasReachedGoal);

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
        new(title, type, beginning, success, world)
        {
            description = GetDescription(descriptionName ?? title),
        };

    /// <summary>Returns the English text of a description, which is also its translation key.</summary>
    static string GetDescription(string name) => LanguageTables.GetEnglishOrThrow($"Mission: {name}");

    /// <summary>Replaces the standard reward of a mission.</summary>
    static QVMission WithReward(QVMission mission, double credits, int culturePoints = 0)
    {
        mission.SetRewards(orvexPoints: 0, credits, culturePoints, fastForwardHours: 0);
        return mission;
    }
}
