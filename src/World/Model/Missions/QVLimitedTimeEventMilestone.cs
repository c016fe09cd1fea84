namespace Verdanova.World;

/// <summary>A part of an event: goals on its world, and what the player gets for them.</summary>
public sealed partial class QVLimitedTimeEventMilestone
{
    public string id = "";
    public string title = "";
    public string description = "";
    public string completedDescription = "";
    public string allRewards = "";
    public bool isComplete;
    public bool rewardCollected;
    public List<QVMission> subGoals = [];

    /// <summary>Once for each time that the world is opened.</summary>
    internal bool rewardPopupShown { get; set; }

    /// <summary>Whether all goals are met now: one that slips back opens the milestone again.</summary>
    public void Increment() => isComplete = subGoals.TrueForAll(goal => goal.ShouldComplete());

    /// <summary>1 when all goals are met. What is done beyond one goal doesn't stand in for another.</summary>
    public float PercentComplete() =>
        subGoals.Count == 0 ? 1 : (float)subGoals.Average(goal => goal.ShouldComplete() ? 1 : goal.PercentComplete());

    public QVMission? FirstUncompletedSubgoal() => subGoals.Find(static goal => !goal.ShouldComplete());

    public string GetRewardsString() => Goods.FormatList(allRewards);

    /// <summary>Pays once. Whoever calls it has seen that the milestone is complete.</summary>
    public void CollectReward()
    {
        var world = QVGame.Current;
        // While the player was asked, a newer copy of the world may have come from the cloud.
        if (rewardCollected || world.limitedTimeEvent?.milestones.Contains(this) != true) return;
        Ashgrove.Log($"Collected milestone reward: {allRewards}");
        rewardCollected = true;
        QVLimitedTimeEvent.Pay(allRewards);
        Tracking.Log("LTE: Event Milestone Reached", new() { ["EventID"] = world.limitedTimeEvent.leanplumEventId, ["Milestone"] = title });
        world.Track("lte.milestone_completed", new() { ["event_id"] = world.limitedTimeEvent.leanplumEventId, ["milestone_title"] = title });
    }
}
