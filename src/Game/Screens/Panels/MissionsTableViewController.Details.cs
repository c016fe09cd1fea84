namespace Verdanova.Game;

// The details of the selected mission: its story, progress, and reward.
public sealed partial class MissionsTableViewController
{
    const string DetailsName = "2552";

    const float Margin = 10, LineHeight = 15;

    /// <summary>The distance from the top of the details to the completion date, and the height of the date.</summary>
    const float DateTop = 30, DateHeight = 16;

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
        var title = SidePanel.AddTitle(panel, 0, QVLocalization.stringForKey(selected.title)).Node;
        title.Name = "title bar";
        if (isCompleted)
            AddCompletionDate(panel, selected);

        const float Gap = 5;
        var storyTop = (isCompleted ? DateTop + DateHeight : DateTop) + Gap; // below the completion date, if there is one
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
            AddPin(panel, selected, title);
        AddProgress(panel, selected);
    }

    static void AddCompletionDate(Node panel, QVMission completed)
    {
        var frame = new Rect(Margin, DateTop, panel.width() - 2 * Margin, DateHeight);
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
    void AddProgress(Node panel, QVMission selected)
    {
        // The distances from the top of each view to the bottom of the panel.
        const float ValueToBottom = 45, BarToBottom = 30, LabelsToBottom = 23;
        const float BarThickness = 5;
        var height = panel.height();
        var width = panel.width() - 2 * Margin;
        progressBar = UIKit.addProgressBar(Margin, height - BarToBottom, width, BarThickness, panel);

        var hasSingleStep = Numbers.Round(selected.successThreshold) == 1;
        if (!hasSingleStep)
        {
            var valueFrame = new Rect(0, height - ValueToBottom, 0, LineHeight); // ShowProgress places it
            currentValueLabel = UIKit.AddText(panel, valueFrame, "", 12, color: Color.White);
        }
        ShowProgress(selected, progressBar);

        var start = Numbers.Format(selected.beginningThreshold);
        var goal = Numbers.Format(selected.successThreshold);
        AddProgressLabels(panel, new(Margin, height - LabelsToBottom, width, LineHeight), start, selected.GoalTypeKey(), goal);
    }

    /// <summary>Adds three labels in a line: at its left end, in the middle, and at its right end.</summary>
    static void AddProgressLabels(Node panel, Rect line, string left, string middle, string right)
    {
        const float EndWidth = 100;
        var leftFrame = line with { Width = EndWidth };
        var rightFrame = line with { X = line.X + line.Width - EndWidth, Width = EndWidth };
        UIKit.AddText(panel, leftFrame, left, 12).Alignment = Alignment.MiddleLeft;
        UIKit.AddText(panel, rightFrame, right, 12).Alignment = Alignment.MiddleRight;
        UIKit.AddText(panel, line, middle, 12).Alignment = Alignment.MiddleCenter;
    }

    /// <summary>Updates the progress bar and the current value. At least 2% of the bar is always filled.</summary>
    void ShowProgress(QVMission selected, RKProgressBar bar)
    {
        var progress = (float)Math.Clamp(selected.GetProgress(), 0.02, 1);
        bar.setProgress(progress);
        if (!currentValueLabel.Exists()) return;

        // Centers the label above the end of the filled part, but keeps it between the ends of the bar.
        currentValueLabel.Text = selected.FormatValue();
        var labelWidth = currentValueLabel.PreferredWidth;
        var barWidth = bar.Node.width();
        var maxOffset = MathF.Max(0, barWidth - labelWidth);
        var labelOffset = Math.Clamp(barWidth * progress - labelWidth / 2, 0, maxOffset);
        currentValueLabel.Node.setWidth(labelWidth);
        currentValueLabel.Node.setLeft(bar.Node.left() + labelOffset);
    }

    /// <summary>
    /// Adds the button that pins or unpins the mission, to the right of the title. The hub shows the pinned mission as the
    /// player's priority.
    /// </summary>
    static void AddPin(Node panel, QVMission selected, Node title)
    {
        const float Size = 20, Top = 5, RightMargin = 20;
        const float TitleMargin = RightMargin + Size + 5; // the same on both sides, so that the title stays centered
        title.setWidth(panel.width() - 2 * TitleMargin);
        title.setLeft(TitleMargin);

        var pin = UIKit.addIconButton(panel.width() - RightMargin - Size, Top, Size, Size, panel);
        var image = pin.Get<Image>()!;
        image.Color = QVConstants.QVColorBlueGlow;
        image.Sprite = GetPinSprite(selected);
        pin.Get<RKButton>()!.Tapped += () =>
        {
            TogglePin(selected);
            image.Sprite = GetPinSprite(selected);
        };
    }

    static Sprite? GetPinSprite(QVMission selected)
    {
        var isPinned = QVCurrentGame.priorityMission == selected;
        return Assets.Get<Sprite>(isPinned ? "Icon_Pin_On" : "Icon_Pin_Off");
    }

    static void TogglePin(QVMission selected)
    {
        // A mission that has been completed in the meantime would stay pinned forever.
        var isCompleted = !QVCurrentGame.currentMissions.Contains(selected);
        if (!isCompleted)
        {
            var isPinned = QVCurrentGame.priorityMission == selected;
            QVCurrentGame.priorityMission = isPinned ? null : selected;
        }
        Scenes.FindComponent<GameViewController>()?.RefreshTexts();
    }
}
