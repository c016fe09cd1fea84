namespace Verdanova.Game;

// The details of the selected mission: its story, progress, and reward.
public sealed partial class MissionsTableViewController
{
    const string PanelName = "2552";
    const float Margin = 10, LineHeight = 15, BarRoom = 46;

    /// <summary>The mission whose details are shown, or null.</summary>
    public QVMission? mission;

    /// <summary>The bar with the mission's progress, or null if the mission is complete.</summary>
    public RKProgressBar? progressBar;

    /// <summary>
    /// The label with the current value, above the end of the bar's filled part. Null for goals with a single step.
    /// </summary>
    Label? currentValueLabel;

    public void hideInfoPanel()
    {
        (mission, progressBar, currentValueLabel) = (null, null, null);
        SidePanel.Close(PanelName);
    }

    void ShowDetails(QVMission chosen, bool isOpen)
    {
        hideInfoPanel();
        mission = chosen;
        var panel = SidePanel.Open(PanelName, height);
        var (width, bottom) = (panel.width() - 2 * Margin, panel.height());
        SidePanel.AddTitle(panel, 0, QVLocalization.stringForKey(chosen.title)).Node.Name = "title bar";
        if (!isOpen) UIKit.AddText(panel, new(Margin, 30, width, 16), chosen.completionDate, 12).LetterSpacing = 1.5f;

        var reward = chosen.RewardString();
        var rewardTop = bottom - BarRoom - (reward == "" ? 0 : LineHeight * reward.Split('\n').Length + Margin);
        var top = isOpen ? 35 : 51;
        var story = chosen.Danger() is not "" and var danger ? $"{Label.Colored(danger, QVConstants.WarningColor)}\n{chosen.Story()}" : chosen.Story();
        UIKit.AddScrollingText(panel, new(Margin, top, width, rewardTop - top), story, 13);
        UIKit.AddText(panel, new(Margin, rewardTop, width, bottom - BarRoom - rewardTop), reward, 12).IsHitTestVisible = false;
        if (!isOpen)
        {
            UIKit.AddText(panel, new(0, bottom - 10 - LineHeight, panel.width(), LineHeight), QVLocalization.stringForKey("COMPLETED"), 14);
            return;
        }
        if (QVCurrentGame.currentMissions.Count > 1) AddPin(panel, chosen);
        progressBar = UIKit.addProgressBar(Margin, bottom - 30, width, 5, panel);
        if (Numbers.Round(chosen.successThreshold) != 1) currentValueLabel = UIKit.AddText(panel, new(0, bottom - 45, 0, LineHeight), "", 12, color: Color.White);
        ShowProgress();
        var below = bottom - 23;
        UIKit.AddText(panel, new(Margin, below, 100, LineHeight), Numbers.Format(chosen.beginningThreshold), 12).Alignment = Alignment.MiddleLeft;
        UIKit.AddText(panel, new(Margin + width - 100, below, 100, LineHeight), Numbers.Format(chosen.successThreshold), 12).Alignment = Alignment.MiddleRight;
        UIKit.AddText(panel, new(Margin, below, width, LineHeight), chosen.GoalTypeKey(), 12);
    }

    /// <summary>Updates the progress bar and the current value. At least 2% of the bar is always filled.</summary>
    void ShowProgress()
    {
        var part = (float)Math.Clamp(mission!.PercentComplete(), 0.02, 1);
        progressBar!.setProgress(part);
        if (!currentValueLabel.Exists()) return;
        currentValueLabel.Text = Numbers.Format(mission.Value);
        var (bar, width) = (progressBar.Node, currentValueLabel.PreferredWidth);
        currentValueLabel.Node.setWidth(width);
        currentValueLabel.Node.setLeft(bar.left() + Math.Clamp(bar.width() * part - width / 2, 0, bar.width() - width));
    }

    /// <summary>
    /// Adds the button that pins or unpins the mission. The hub shows the pinned mission as the player's priority.
    /// </summary>
    void AddPin(Node panel, QVMission chosen)
    {
        var pin = UIKit.addIconButton(panel.width() - 40, 5, 20, 20, panel);
        var image = pin.Get<Image>()!;
        image.Color = QVConstants.QVColorBlueGlow;
        Show();
        pin.Get<RKButton>()!.Tapped += () =>
        {
            // A mission that has been completed in the meantime would stay pinned forever.
            if (QVCurrentGame.currentMissions.Contains(chosen))
                QVCurrentGame.priorityMission = QVCurrentGame.priorityMission == chosen ? null : chosen;
            Scenes.FindComponent<GameViewController>()?.updateMenuStats();
            Show();
        };

        void Show() => image.Sprite = Assets.Get<Sprite>(QVCurrentGame.priorityMission == chosen ? "Icon_Pin_On" : "Icon_Pin_Off");
    }
}
