namespace Verdanova.Game;

// The details of a milestone or of the whole event: the goal, the progress, and the rewards, which the player can collect here.
public sealed partial class LimitedTimeEventViewController
{
    public static void ShowMilestoneDetails(QVLimitedTimeEventMilestone milestone)
    {
        var percent = milestone.PercentComplete();

        Answer collect;
        if (milestone.rewardCollected)
            collect = new("Reward Already Collected", IsPossible: false);
        else if (percent < 1)
            collect = new("Milestone Not Reached", IsPossible: false);
        else
            collect = new("Collect Reward", milestone.CollectReward);

        var goal = milestone.FirstUncompletedSubgoal() ?? milestone.subGoals.FirstOrDefault();
        var goalText = goal == null
            ? ""
            : QVLocalization.stringForKey("%@: %@", goal.GetMissionTitle(), goal.ProgressString());
        ShowDetails(milestone.title, milestone.description, milestone.GetRewardsString(), percent, collect, goalText);
    }

    public void ShowLimitedTimeEventDetails()
    {
        var percent = limitedTimeEvent.PercentComplete();
        Answer collect;
        if (limitedTimeEvent.totalRewardCollected)
            collect = new("Reward Already Collected", IsPossible: false);
        else if (percent < 1)
            collect = new("Previous Milestones Not Completed", IsPossible: false);
        else
            collect = new("Complete Event", limitedTimeEvent.CollectTotalReward);
        ShowDetails(limitedTimeEvent.title, limitedTimeEvent.description, limitedTimeEvent.GetRewardsString(), percent, collect,
            goal: "");
    }

    /// <param name="collect">The answer that collects the rewards. Its title is a translation key.</param>
    static void ShowDetails(string title, string text, string rewards, float percent, Answer collect, string goal)
    {
        var popup = MilestonesPopup.CreatePopup("MilestoneDetailsPopup", title, text, 18, spaceBelow: 110);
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
