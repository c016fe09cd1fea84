namespace Verdanova.World;

/// <summary>A milestone of a limited-time event: one or more goals, and the rewards for reaching them.</summary>
public sealed partial class QVLimitedTimeEventMilestone : WorldPart
{
    public string id = "";
    public string title = "";
    public string description = "";
    public string completedDescription = "";
    public string allRewards = "";
    public bool isComplete;
    public bool rewardCollected;
    public List<QVMission> subGoals = [];

    /// <summary>Whether the player has been told about the reward since the world was opened.</summary>
    internal bool rewardPopupShown { get; set; }

    /// <summary>Updates whether the milestone is complete. That can change back if a goal is no longer reached.</summary>
    public void Increment() => isComplete = subGoals.TrueForAll(static goal => goal.ShouldComplete());

    /// <summary>
    /// Returns the average progress of all goals, up to 1. Exceeding one goal doesn't make up for another. A milestone that was
    /// complete at the end of the event stays complete, even if a goal changes afterward, for example because a boost runs out.
    /// </summary>
    public float GetProgress()
    {
        if (isComplete || subGoals.Count == 0) return 1;
        return (float)subGoals.Average(static goal => goal.ShouldComplete() ? 1 : goal.GetProgress());
    }

    public QVMission? FirstUncompletedSubgoal() => subGoals.Find(static goal => !goal.ShouldComplete());

    public string GetRewardsString() => Goods.FormatList(allRewards);

    /// <summary>Delivers the rewards, but only once. Callers have to check that the milestone is complete.</summary>
    public void CollectReward()
    {
        var world = QVGame.Current;
        // A newer copy of the world from the cloud may have replaced this one while the popup was open.
        if (rewardCollected || world.limitedTimeEvent?.milestones.Contains(this) != true) return;

        Ashgrove.Log($"Collected milestone reward: {allRewards}");
        rewardCollected = true;
        Goods.Deliver(allRewards); // also saves that they were collected

        var eventID = world.limitedTimeEvent.leanplumEventId;
        Tracking.Log("LTE: Event Milestone Reached", new() { ["EventID"] = eventID, ["Milestone"] = title });
        world.Track("lte.milestone_completed", new() { ["event_id"] = eventID, ["milestone_title"] = title });
    }
}
