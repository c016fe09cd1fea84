namespace Verdanova.Game;

// The details of a milestone or of the whole event: the goal, the progress, and the rewards, which the player can collect here.
public sealed partial class LimitedTimeEventViewController
{
    public static void ShowMilestoneDetails(QVLimitedTimeEventMilestone milestone)
    {
        var percent = milestone.PercentComplete();
        var goal = milestone.FirstUncompletedSubgoal() ?? milestone.subGoals.FirstOrDefault();
        var collect = milestone.rewardCollected ? new Answer("Reward Already Collected", IsPossible: false)
            : percent < 1 ? new("Milestone Not Reached", IsPossible: false)
            : new("Collect Reward", milestone.CollectReward);
        ShowDetails(milestone.title, milestone.description, milestone.GetRewardsString(), percent, collect,
            goal == null ? "" : QVLocalization.stringForKey("%@: %@", goal.GetMissionTitle(), goal.ProgressString()));
    }

    public void ShowLimitedTimeEventDetails()
    {
        var percent = limitedTimeEvent.PercentComplete();
        var collect = limitedTimeEvent.totalRewardCollected ? new Answer("Reward Already Collected", IsPossible: false)
            : percent < 1 ? new("Previous Milestones Not Completed", IsPossible: false)
            : new("Complete Event", limitedTimeEvent.CollectTotalReward);
        ShowDetails(limitedTimeEvent.title, limitedTimeEvent.description, limitedTimeEvent.GetRewardsString(), percent, collect,
            "");
    }

    /// <param name="collect">The answer that collects the rewards. Its title is a translation key.</param>
    static void ShowDetails(string title, string text, string rewards, float percent, Answer collect, string goal)
    {
        var popup = MilestonesPopup.CreatePopup("MilestoneDetailsPopup", title, text, 18, roomBelow: 110);
        var view = popup.popupView;
        var width = popup.popupView.width() - 20;
        var bottom = popup.popupView.height();
        var progress = QVLocalization.stringForKey("Progress: %@%%", Numbers.Format(Math.Clamp(percent, 0, 1) * 100));
        UIKit.AddText(view, new(10, bottom - 138, width, 57),
            $"{QVLocalization.stringForKey("Rewards: %@", rewards)}\n{progress}", 18, color: Color.White);
        UIKit.addProgressBar(10, bottom - 75, width, 5, view).setProgress(percent);
        UIKit.AddText(view, new(10, bottom - 64, width, 20), goal, 16);

        popup.setNoTitle(QVLocalization.stringForKey(collect.Title));
        popup.noButton.setEnabled(collect.IsPossible);
        popup.setNoBlock(() =>
        {
            collect.OnChosen!();
            Scenes.Find(MilestonesPopup.Name)?.Destroy(); // it still shows the reward as available
            Scenes.FindComponent<GameViewController>()?.CheckForCompletedLTE(false);
        });
        popup.show();
    }
}
