namespace Verdanova.Game;

// The details of the selected mission: its story, progress, and reward.
public sealed partial class MissionsTableViewController
{
    const string DetailsName = "2552";

    const float Margin = 10, LineHeight = 15;

    /// <summary>The height of the space for the progress bar and its labels, at the bottom of the details.</summary>
    const float ProgressHeight = 46;

    /// <summary>The distance from the top of the screen to the details.</summary>
    public float detailsTop;

    /// <summary>The mission whose details are shown, or null.</summary>
    public QVMission? mission;

    /// <summary>The bar with the mission's progress, or null if the mission is complete.</summary>
    public RKProgressBar? progressBar;

    /// <summary>
    /// The label with the current value, above the end of the bar's filled part. Null for goals with a single step.
    /// </summary>
    Label? currentValueLabel;

    public void CloseDetails()
    {
        mission = null;
        progressBar = null;
        currentValueLabel = null;
        SidePanel.Close(DetailsName);
    }

    void ShowDetails(QVMission selected, bool isCompleted)
    {
        CloseDetails();
        mission = selected;
        var panel = SidePanel.Open(DetailsName, detailsTop);
        SidePanel.AddTitle(panel, 0, QVLocalization.stringForKey(selected.title)).Node.Name = "title bar";
        if (isCompleted)
            AddCompletionDate(panel, selected);

        var storyTop = isCompleted ? 51 : 35; // below the completion date, if there is one
        var reward = selected.RewardString();
        var rewardTop = panel.height() - ProgressHeight - GetRewardHeight(reward);
        AddStory(panel, selected, storyTop, rewardTop);
        AddReward(panel, reward, rewardTop);

        if (isCompleted)
        {
            AddCompletedText(panel);
            return;
        }
        if (QVCurrentGame.currentMissions.Count > 1)
            AddPin(panel, selected);
        AddProgress(panel, selected);
    }

    static void AddCompletionDate(Node panel, QVMission completed)
    {
        var frame = new Rect(Margin, 30, panel.width() - 2 * Margin, 16);
        UIKit.AddText(panel, frame, completed.completionDate, 12).LetterSpacing = 1.5f;
    }

    /// <summary>Returns the height of the reward's lines, including the margin above them.</summary>
    static float GetRewardHeight(string reward) => reward == "" ? 0 : LineHeight * reward.Split('\n').Length + Margin;

    /// <summary>Adds the story, which begins with a warning if the mission is dangerous.</summary>
    static void AddStory(Node panel, QVMission selected, float top, float bottom)
    {
        var danger = selected.DescribeDanger();
        var warning = danger == "" ? "" : $"{Label.Colored(danger, QVConstants.WarningColor)}\n";
        var frame = new Rect(Margin, top, panel.width() - 2 * Margin, bottom - top);
        UIKit.AddScrollingText(panel, frame, warning + selected.GetStory(), 13);
    }

    static void AddReward(Node panel, string reward, float top)
    {
        var frame = new Rect(Margin, top, panel.width() - 2 * Margin, panel.height() - ProgressHeight - top);
        UIKit.AddText(panel, frame, reward, 12).IsHitTestVisible = false;
    }

    static void AddCompletedText(Node panel)
    {
        var frame = new Rect(0, panel.height() - Margin - LineHeight, panel.width(), LineHeight);
        UIKit.AddText(panel, frame, QVLocalization.stringForKey("COMPLETED"), 14);
    }

    /// <summary>Adds a bar from the value at the beginning of the mission to its goal, with labels above and below it.</summary>
    void AddProgress(Node panel, QVMission current)
    {
        const float BarBottom = 30, ValueBottom = 45, LabelsBottom = 23, LabelWidth = 100;
        var bottom = panel.height();
        var width = panel.width() - 2 * Margin;
        progressBar = UIKit.addProgressBar(Margin, bottom - BarBottom, width, 5, panel);
        var hasSingleStep = Numbers.Round(current.successThreshold) == 1;
        if (!hasSingleStep)
            currentValueLabel = UIKit.AddText(panel, new(0, bottom - ValueBottom, 0, LineHeight), "", 12, color: Color.White);
        ShowProgress(current, progressBar);

        var start = Numbers.Format(current.beginningThreshold);
        var goal = Numbers.Format(current.successThreshold);
        var labelsTop = bottom - LabelsBottom;
        AddLabel(new(Margin, labelsTop, LabelWidth, LineHeight), start, Alignment.MiddleLeft);
        AddLabel(new(Margin + width - LabelWidth, labelsTop, LabelWidth, LineHeight), goal, Alignment.MiddleRight);
        AddLabel(new(Margin, labelsTop, width, LineHeight), current.GoalTypeKey(), Alignment.MiddleCenter);

        void AddLabel(Rect frame, string text, Alignment alignment) =>
            UIKit.AddText(panel, frame, text, 12).Alignment = alignment;
    }

    /// <summary>Updates the progress bar and the current value. At least 2% of the bar is always filled.</summary>
    void ShowProgress(QVMission current, RKProgressBar bar)
    {
        var progress = (float)Math.Clamp(current.PercentComplete(), 0.02, 1);
        bar.setProgress(progress);
        if (!currentValueLabel.Exists()) return;

        // Centers the label above the end of the filled part, but keeps it between the ends of the bar.
        currentValueLabel.Text = Numbers.Format(current.Value);
        var labelWidth = currentValueLabel.PreferredWidth;
        var barWidth = bar.Node.width();
        var labelOffset = Math.Clamp(barWidth * progress - labelWidth / 2, 0, barWidth - labelWidth);
        currentValueLabel.Node.setWidth(labelWidth);
        currentValueLabel.Node.setLeft(bar.Node.left() + labelOffset);
    }

    /// <summary>
    /// Adds the button that pins or unpins the mission. The hub shows the pinned mission as the player's priority.
    /// </summary>
    static void AddPin(Node panel, QVMission current)
    {
        var pin = UIKit.addIconButton(panel.width() - 40, 5, 20, 20, panel);
        var image = pin.Get<Image>()!;
        image.Color = QVConstants.QVColorBlueGlow;
        image.Sprite = GetPinSprite(current);
        pin.Get<RKButton>()!.Tapped += () =>
        {
            TogglePin(current);
            image.Sprite = GetPinSprite(current);
        };
    }

    static Sprite? GetPinSprite(QVMission current)
    {
        var isPinned = QVCurrentGame.priorityMission == current;
        return Assets.Get<Sprite>(isPinned ? "Icon_Pin_On" : "Icon_Pin_Off");
    }

    static void TogglePin(QVMission current)
    {
        // A mission that has been completed in the meantime would stay pinned forever.
        var isCompleted = !QVCurrentGame.currentMissions.Contains(current);
        if (!isCompleted)
        {
            var isPinned = QVCurrentGame.priorityMission == current;
            QVCurrentGame.priorityMission = isPinned ? null : current;
        }
        Scenes.FindComponent<GameViewController>()?.RefreshTexts();
    }
}
