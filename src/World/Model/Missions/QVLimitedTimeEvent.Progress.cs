using System.Collections;

namespace Verdanova.World;

// The player's progress in the event, and its rewards.
public sealed partial class QVLimitedTimeEvent
{
    /// <summary>The key of saved rewards that are waiting for a world that doesn't belong to an event.</summary>
    const string PendingRewardsKey = "WonForWorld";

    /// <summary>The rewards that a world receives, and not the player.</summary>
    static readonly string[] rewardsForWorlds = ["credits", "culturepoints"];

    /// <summary>
    /// Updates the milestones, and tells the player about completed ones. Called in each step of the event's world.
    /// </summary>
    public void Increment()
    {
        foreach (var milestone in milestones)
        {
            milestone.Increment();
            if (!milestone.isComplete || milestone.rewardPopupShown || milestone.rewardCollected) continue;

            milestone.rewardPopupShown = true;
            ShowMilestoneCompletionPopup(milestone);
        }
        isComplete = milestones.TrueForAll(static milestone => milestone.isComplete);
    }

    public bool ShouldComplete() => milestones.TrueForAll(IsFinished);

    public float GetProgress() => milestones.Count == 0 ? 1 : (float)milestones.Count(IsFinished) / milestones.Count;

    public QVLimitedTimeEventMilestone? GetFirstUncompletedMilestone() =>
        milestones.Find(static milestone => !milestone.isComplete);

    public bool AnyAvailableUncollectedRewards()
    {
        var hasMilestoneReward = milestones.Exists(static milestone => milestone is { isComplete: true, rewardCollected: false });
        return hasMilestoneReward || !totalRewardCollected && ShouldComplete();
    }

    public string GetRewardsString() => Goods.FormatList(totalRewards);

    /// <summary>Delivers the total reward, but only once. Callers have to check that all milestones are completed.</summary>
    public void CollectTotalReward()
    {
        // A newer copy of the world from the cloud may have replaced this one while the popup was open.
        if (totalRewardCollected || QVGame.Current.limitedTimeEvent != this) return;

        totalRewardCollected = true;
        ShowVictoryPopup();
        Goods.Deliver(totalRewards); // also saves that it was collected
        TrackEvent("LTE: Event Finished", "lte.event_completed");
    }

    /// <summary>
    /// Ends the event after the player has left its world. If they have won the event, its world is deleted. The credits and
    /// culture points of the total reward then go to the current world or, if there is none, to the next one.
    /// </summary>
    public void End()
    {
        var listKey = totalRewardCollected ? QVConstants.CompletedLimitedTimeEvents : QVConstants.ExpiredLimitedTimeEvents;
        QVArchiver.SaveListEntry(leanplumEventId, listKey);
        if (!totalRewardCollected) return;

        var rewards = totalRewards.Split(',').Where(IsForWorld);
        QVArchiver.Save(string.Join(',', [.. rewards, QVArchiver.Load(PendingRewardsKey)]), PendingRewardsKey);
        QVArchiver.DeleteGame(parentGameId);
        GlobalCoroutines.Start(DeliverPendingRewards());
    }

    /// <summary>
    /// Delivers saved rewards as soon as the current world doesn't belong to an event. Also called when the game starts, in case
    /// it was closed before that.
    /// </summary>
    public static IEnumerator DeliverPendingRewards()
    {
        while (QVGame.Current is not { hasStarted: true, isLTE: false })
            yield return null;

        var rewards = QVArchiver.Load(PendingRewardsKey);
        if (string.IsNullOrEmpty(rewards)) yield break;

        QVGame.Current.SaveAfter(() =>
        {
            Goods.Deliver(rewards);
            QVArchiver.Delete(PendingRewardsKey);
        });
    }

    static bool IsFinished(QVLimitedTimeEventMilestone milestone) => milestone is { isComplete: true, rewardCollected: true };

    /// <param name="reward">A kind of reward and its amount, such as "credits.5000".</param>
    static bool IsForWorld(string reward)
    {
        var kind = reward.Split('.')[0];
        return rewardsForWorlds.Contains(kind, StringComparer.OrdinalIgnoreCase);
    }
}
