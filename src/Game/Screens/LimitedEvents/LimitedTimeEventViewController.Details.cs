namespace Verdanova.Game;

// The details of a milestone or of the whole event: the goal, the progress, and the rewards, which the player can collect here.
public sealed partial class LimitedTimeEventViewController
{
    public static void ShowMilestoneDetails(QVLimitedTimeEventMilestone milestone)
    {
        var progress = milestone.GetProgress();
        Answer collect;
        if (milestone.rewardCollected)
            collect = new("Reward Already Collected", IsPossible: false);
        else if (progress < 1)
            collect = new("Milestone Not Reached", IsPossible: false);
        else
            collect = new("Collect Reward", milestone.CollectReward);

        var goal = milestone.FirstUncompletedSubgoal() ?? milestone.subGoals.FirstOrDefault();
        var goalText = goal == null
            ? ""
            : QVLocalization.stringForKey("%@: %@", goal.GetMissionTitle(), goal.ProgressString());
        ShowDetails(milestone.title, milestone.description, milestone.GetRewardsString(), goalText, progress, collect);
    }

    public void ShowLimitedTimeEventDetails()
    {
        var progress = limitedTimeEvent.GetProgress();
        Answer collect;
        if (limitedTimeEvent.totalRewardCollected)
            collect = new("Reward Already Collected", IsPossible: false);
        else if (progress < 1)
            collect = new("Previous Milestones Not Completed", IsPossible: false);
        else
            collect = new("Complete Event", limitedTimeEvent.CollectTotalReward);
        ShowDetails(limitedTimeEvent.title, limitedTimeEvent.description, limitedTimeEvent.GetRewardsString(), goal: "", progress,
            collect);
    }

    /// <param name="progress">From 0 to 1.</param>
    /// <param name="collect">The answer that collects the rewards. Its title is a translation key.</param>
    static void ShowDetails(string title, string text, string rewards, string goal, float progress, Answer collect)
    {
        var popup = MilestonesPopup.CreatePopup("MilestoneDetailsPopup", title, text, maxFontSize: 18, spaceBelow: 110);
        AddProgress(popup.popupView, rewards, goal, progress);
        popup.setNoTitle(QVLocalization.stringForKey(collect.Title));
        popup.noButton.setEnabled(collect.IsPossible);
        popup.setNoBlock(() =>
        {
            collect.OnChosen!();
            Scenes.Find(MilestonesPopup.Name)?.Destroy(); // it still shows the reward as available
            Scenes.FindComponent<GameViewController>()?.CheckForCompletedLTE(allowCollectPopup: false);
        });
        popup.show();
    }

    /// <summary>Adds the rewards, a bar with the progress, and the goal, between the text and the buttons of a popup.</summary>
    static void AddProgress(Node panel, string rewards, string goal, float progress)
    {
        const float Margin = 10, DistanceToBottom = 138; // from the top of the first line
        var lines = new LineStack(Margin, top: panel.height() - DistanceToBottom, panel.width() - 2 * Margin);

        var percent = Numbers.FormatProgress(Math.Clamp(progress, 0, 1));
        var rewardsLine = QVLocalization.stringForKey("Rewards: %@", rewards);
        var progressLine = QVLocalization.stringForKey("Progress: %@%%", percent);
        UIKit.AddText(panel, lines.AddLine(height: 57), $"{rewardsLine}\n{progressLine}", 18, color: Color.White);

        var barFrame = lines.AddLine(height: 5, gap: 6);
        var bar = UIKit.addProgressBar(barFrame.X, barFrame.Y, barFrame.Width, barFrame.Height, panel);
        bar.setProgress(progress);
        UIKit.AddText(panel, lines.AddLine(height: 20, gap: 6), goal, 16);
    }
}
