namespace Verdanova.World;

public sealed partial class QVMission
{
    /// <summary>
    /// Removes the mission from the current ones, delivers its rewards, and tells the player. Rewards are only delivered once,
    /// however often this method is called.
    /// </summary>
    public void CompleteMission()
    {
        World.completedMissions.AddIfAbsent(this);
        World.RemoveMission(this);
        if (isComplete) return;

        Ashgrove.Log($"Completing Mission: {title}");
        isComplete = true;
        completionDate = Time.Now.ToLocalizedString();
        completionTimestamp = BRDateTime.UtcNow;

        var message = QVLocalization.stringForKey("Congratulations! You've completed your mission:\n\n%@",
            QVLocalization.stringForKey(title).InCapitals());
        if (rewardSKUs != "")
        {
            message += $"{QVLocalization.stringForKey("\n\nReward:")}\n{RewardString()}";
            Goods.Deliver(rewardSKUs, isTold: false, world: World); // the message already lists the rewards
        }
        message += DescribeOvershoot();
        Announce(message);
    }

    internal void Track(string action) => World.Track("mission.update",
        new() { ["action"] = action, ["mission_type"] = $"{missionType}", ["mission_name"] = title });

    void Announce(string message)
    {
        // Victory has its own notice, which may already have been shown, so don't show another one.
        var isVictory = World.IsVictoryPending() || World.hasBeenVictorious && missionType == QVMissionType.ChangeIndependence;
        World.AddNotificationPopup(QVLocalization.stringForKey("Mission Complete"), message, MissionIcon(), NoticeKind.AsPlanned,
            shouldShowFlare: true, shouldShowPopup: !isVictory);
        Tracking.Log("Mission Complete", new() { ["Type"] = $"{missionType}" });
        Track("completed");
    }
}
