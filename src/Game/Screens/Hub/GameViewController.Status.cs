namespace Verdanova.Game;

// The status labels below the header: habitability, population, and "priority" (the player's next goal).
public sealed partial class GameViewController
{
    /// <summary>The margin to the left and right of the priority.</summary>
    const float StatusMargin = 10;

    /// <summary>The minimum height of the header and the status labels, measured from the top of the screen.</summary>
    const float StatusHeight = 140;

    /// <summary>The height of a value, which is shown below its title.</summary>
    const float ValueHeight = 25;

    /// <summary>The height of the progress text below the priority.</summary>
    const float ProgressHeight = 14;

    /// <summary>The layer that contains the status labels and the column of buttons at the right edge.</summary>
    Node statusLayer = null!;

    public Label habitabilityTitle = null!, populationTitle = null!, priorityTitle = null!;
    Label habitabilityValue = null!, populationValue = null!, priorityValue = null!;

    /// <summary>The player's progress toward the priority, such as "2 / 5". Shown below the priority itself.</summary>
    public Label priorityProgress = null!;

    /// <summary>The pulsing frame and red dot that remind new players of a tutorial mission.</summary>
    Image? priorityFrame, priorityDot;

    /// <summary>The width of the space to the left of the globe.</summary>
    static float StatusWidth => Width / 2;

    /// <summary>
    /// Adds habitability and population side by side, with the priority below them. All values are placeholders until
    /// <see cref="RefreshTexts"/> is called.
    /// </summary>
    void AddStatus()
    {
        if (!statusLayer.Exists())
            AddStatusLayer();

        const float TitleMargin = 4, ValueMargin = 12;
        var columnWidth = Width / 4;
        var titleWidth = columnWidth - 2 * TitleMargin;
        var valueWidth = columnWidth - 2 * ValueMargin;
        var titleBottom = MathF.Max(Height / 5, 60);
        habitabilityTitle = AddStatusTitle("habitability", TitleMargin, titleWidth, titleBottom);
        habitabilityValue = AddStatusValue(QVLocalization.stringForKey("BARREN"), habitabilityTitle, valueWidth);
        populationTitle = AddStatusTitle("population", columnWidth + TitleMargin, titleWidth, titleBottom);
        populationValue = AddStatusValue("0", populationTitle, valueWidth);
        UIKit.MatchFontSizes([habitabilityTitle, populationTitle]);
        AddPriority();
    }

    void AddStatusLayer()
    {
        statusLayer = AddLayer("LabelField", new(0, 0, Width, Height), mainCanvas.Node);
        var isGiantBehindTexts = GetGiantInSky(QVCurrentGame.planetName) != null;
        if (isGiantBehindTexts)
            AddEdgeShade(start: Width * 0.53f, edge: 0, darkFrom: 0.2f, bottom: Height - CornerSize);
    }

    /// <summary>Adds the priority. Tapping its value opens the details.</summary>
    void AddPriority()
    {
        // Place the value slightly above the middle of the screen, or higher if the hex buttons need the space.
        var valueBottom = MathF.Min(0.45f * Height, HexTop - ProgressHeight);
        var titleBottom = valueBottom - ValueHeight;
        priorityTitle = AddStatusTitle("priority", StatusMargin, StatusWidth - 2 * StatusMargin, titleBottom);
        if (HasTutorialResearch(QVCurrentGame))
            HighlightPriority(titleBottom);

        priorityValue = AddStatusValue("INCREASE PRESSURE", priorityTitle, StatusWidth - 4 * StatusMargin);
        priorityValue.IsHitTestVisible = true;
        priorityValue.Color = QVConstants.QVColorBlueGlow;
        var button = priorityValue.Node.Add<RKButton>();
        button.Tints = textTints;
        button.Tapped += OpenPriority;

        var progressFrame = new Rect(0, ValueHeight, priorityValue.Node.width(), ProgressHeight);
        priorityProgress = UIKit.AddText(priorityValue.Node, progressFrame, "", size: 10, letterSpacing: 50);
    }

    /// <param name="key">The translation key of the title.</param>
    /// <param name="bottom">The distance from the top of the screen to the bottom of the title.</param>
    Label AddStatusTitle(string key, float x, float width, float bottom)
    {
        var title = QVLocalization.stringForKey(key).InCapitals();
        var label = AddStatusLabel(title, new(x, 0, width, 20), size: 11, letterSpacing: 30);
        label.Color = QVConstants.QVColorBlueGlow.WithAlpha(0.8f);
        label.Node.setBottom(-bottom);
        return label;
    }

    /// <summary>Adds a value centered below its title.</summary>
    Label AddStatusValue(string text, Label title, float width)
    {
        var left = title.Node.left() + (title.Node.width() - width) / 2;
        var label = AddStatusLabel(text, new(left, 0, width, ValueHeight), size: 18, letterSpacing: 0);
        label.Node.setTop(title.Node.bottom());
        label.Color = Color.White;
        return label;
    }

    Label AddStatusLabel(string text, Rect frame, float size, float letterSpacing)
    {
        var label = UIKit.AddText(statusLayer, frame, text, size, letterSpacing);
        label.IsHitTestVisible = false;
        label.BestFitMin = 6;
        label.Shadow = new(new(0.7f, -0.7f), Color.Black.WithAlpha(0.8f)); // keeps text readable in front of a giant planet
        label.Node.Add<CanvasGroup>();
        return label;
    }

    /// <summary>Returns whether there is tutorial research left to do on Mars, where new players start.</summary>
    static bool HasTutorialResearch(QVGame world) =>
        world.planetName == "Mars" && QVGame.CourseMissions.Values.Any(world.HasLesson);

    /// <summary>Surrounds the priority with a pulsing frame and adds a red dot to remind new players of it.</summary>
    /// <param name="titleBottom">The distance from the top of the screen to the bottom of the priority's title.</param>
    void HighlightPriority(float titleBottom)
    {
        const float SpaceAbove = 25, SpaceBelow = 3, MaxWidth = 340;
        var width = MathF.Min(StatusWidth - 2 * StatusMargin, MaxWidth);
        var left = StatusWidth / 2 - width / 2;
        var habitabilityBottom = -habitabilityValue.Node.bottom();
        var top = MathF.Max(titleBottom - SpaceAbove, habitabilityBottom);
        var bottom = titleBottom + (ValueHeight + ProgressHeight + SpaceBelow);

        priorityFrame = UIKit.addImage(left, top, width, bottom - top, statusLayer);
        priorityFrame.Sprite = Assets.Get<Sprite>("frame");
        priorityFrame.Style = ImageStyle.Sliced;
        priorityFrame.KeepsAspect = false;
        priorityFrame.Color = QVConstants.QVColorBlueGlow;
        priorityFrame.IsHitTestVisible = false;
        priorityDot = AddRedDot(priorityFrame.Node);

        StartCoroutine(UIKit.Pulse(priorityFrame));
        StartCoroutine(UIKit.Pulse(priorityDot));
    }

    /// <summary>Adds a red dot in the upper-right corner of a frame.</summary>
    static Image AddRedDot(Node frame)
    {
        const float Size = 8;
        var dot = UIKit.addImage(frame.width() - 2 * Size, Size, Size, Size, frame);
        dot.Sprite = Assets.Get<Sprite>("Circle");
        dot.Color = alarmColor;
        dot.IsHitTestVisible = false;
        return dot;
    }

    /// <summary>Opens the details of the next goal: the missions panel or, during a limited-time event, a milestone.</summary>
    void OpenPriority()
    {
        if (!QVCurrentGame.isLTE)
            OpenPanel(MissionsButton);
        else if (FindNextMilestone() is { } milestone)
            LimitedTimeEventViewController.ShowMilestoneDetails(milestone);
        else
            ShowEvent();
    }

    /// <summary>
    /// Returns the next milestone of this world's event. Null if all milestones are complete, or if the event isn't running.
    /// </summary>
    QVLimitedTimeEventMilestone? FindNextMilestone()
    {
        if (CurrentEvent is not { } currentEvent || !currentEvent.IsActive(logFailureReasons: false)) return null;
        return currentEvent.GetFirstUncompletedMilestone();
    }
}
