using System.Collections;

namespace Verdanova.World;

// What has been reached, and what the player gets for it.
public sealed partial class QVLimitedTimeEvent
{
    /// <summary>What the next world gets that isn't one of an event.</summary>
    const string WonForWorld = nameof(WonForWorld);

    static readonly string[] goodsOfWorlds = ["credits", "culturepoints"];

    /// <summary>With each step of its world.</summary>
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

    public bool ShouldComplete() => milestones.TrueForAll(IsDone);

    public float PercentComplete() => milestones.Count == 0 ? 1 : (float)milestones.Count(IsDone) / milestones.Count;

    public QVLimitedTimeEventMilestone? GetFirstUncompletedMilestone() => milestones.Find(static milestone => !milestone.isComplete);

    public bool AnyAvailableUncollectedRewards() =>
        milestones.Exists(static milestone => milestone is { isComplete: true, rewardCollected: false }) || !totalRewardCollected && ShouldComplete();

    public string GetRewardsString() => Goods.FormatList(totalRewards);

    /// <summary>Pays once. Whoever calls it has seen that all milestones are done.</summary>
    public void CollectTotalReward()
    {
        if (totalRewardCollected || QVGame.Current.limitedTimeEvent != this) return;
        totalRewardCollected = true;
        ShowVictoryPopup();
        Pay(totalRewards);
        TrackEvent("LTE: Event Finished", "lte.event_completed");
    }

    /// <summary>What has been collected and what came of it is saved in one.</summary>
    internal static void Pay(string rewards)
    {
        var world = QVGame.Current;
        world.SaveAfter(() =>
        {
            Goods.Deliver(rewards);
            world.saveGame(false);
        });
    }

    /// <summary>
    /// The player has left its world. If all was won there, that goes for good, and what the total reward has for a world goes to
    /// the one in play, or to the next.
    /// </summary>
    public void End()
    {
        QVArchiver.SaveListEntry(leanplumEventId,
            totalRewardCollected ? QVConstants.CompletedLimitedTimeEvents : QVConstants.ExpiredLimitedTimeEvents);
        if (!totalRewardCollected) return;
        var goods = totalRewards.Split(',').Where(static reward => goodsOfWorlds.Contains(reward.Split('.')[0], StringComparer.OrdinalIgnoreCase));
        QVArchiver.Save(string.Join(',', [.. goods, QVArchiver.Load(WonForWorld)]), WonForWorld);
        QVArchiver.DeleteGame(parentGameId);
        GlobalCoroutines.Start(DeliverPendingRewards());
    }

    /// <summary>The game may be closed before there is a world: then it is the first errand of the next start.</summary>
    public static IEnumerator DeliverPendingRewards()
    {
        while (QVGame.Current is not { hasStarted: true, isLTE: false }) yield return null;
        if (QVArchiver.Load(WonForWorld) is not { Length: > 0 } goods) yield break;
        QVGame.Current.SaveAfter(() =>
        {
            Goods.Deliver(goods);
            QVArchiver.Delete(WonForWorld);
        });
    }

    static bool IsDone(QVLimitedTimeEventMilestone milestone) => milestone is { isComplete: true, rewardCollected: true };
}
