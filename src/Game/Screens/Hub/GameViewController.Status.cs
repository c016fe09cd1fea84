namespace Verdanova.Game;

// The status texts below the header: habitability, population and priority, which is the player's next goal.
public sealed partial class GameViewController
{
    const float StatusMargin = 10;

    /// <summary>The space that the header and the status texts need at least, from the top of the screen.</summary>
    const float StatusHeight = 140;

    /// <summary>The heights of a value, which is below its title, and of the progress text below the value.</summary>
    const float ValueHeight = 25, ProgressHeight = 14;

    /// <summary>The layer with the status texts and the column of buttons at the right edge.</summary>
    public Node? LabelField;

    public Label? habitabilityTitle, habitabilityDesc, populationTitle, populationDesc, priorityTitle, priorityDesc, priorityProgress;

    /// <summary>The pulsing frame and the red dot that remind a new player of a tutorial mission.</summary>
    public Image? taskUI, redPointUI;

    void AddStatus()
    {
        if (!LabelField.Exists())
        {
            LabelField = AddLayer("LabelField", new(0, 0, Width, Height), mainCanvas!.Node);
            if (GetGiantInSky(QVCurrentGame!.planetName) != null) AddEdgeShade(Width * 0.53f, 0, 0.2f, Height - CornerSize);
        }
        // A large interface leaves less room between the date and the hex buttons.
        var (quarter, upper, lower) = (Width / 4, MathF.Max(Height / 5, 60), MathF.Min(0.45f * Height, HexTop - ProgressHeight) - ValueHeight);
        habitabilityTitle = AddStatusTitle("habitability", 4, quarter - 8, upper);
        habitabilityDesc = AddStatusValue(QVLocalization.stringForKey("BARREN"), habitabilityTitle, quarter - 24);
        populationTitle = AddStatusTitle("population", quarter + 4, quarter - 8, upper);
        populationDesc = AddStatusValue("0", populationTitle, quarter - 24);
        UIKit.AlignSizes([habitabilityTitle, populationTitle]);
        priorityTitle = AddStatusTitle("priority", 10, Width / 2 - 20, lower);
        HighlightPriority(lower);
        priorityDesc = AddStatusValue("INCREASE PRESSURE", priorityTitle, Width / 2 - 4 * StatusMargin);
        (priorityDesc.IsHitTestVisible, priorityDesc.Color) = (true, QVConstants.QVColorBlueGlow);
        var button = priorityDesc.Node.Add<RKButton>();
        button.Tints = textTints;
        button.Tapped += OpenPriority;
        priorityProgress = UIKit.AddText(priorityDesc.Node, new(0, ValueHeight, priorityDesc.Node.width(), ProgressHeight), "", 10, letterSpacing: 50);
    }

    Label AddStatusTitle(string text, float x, float width, float bottom)
    {
        var label = AddStatusLabel(QVLocalization.stringForKey(text).InCapitals(), new(x, 0, width, 20), 11, 30);
        label.Color = QVConstants.QVColorBlueGlow.WithAlpha(0.8f);
        label.Node.setBottom(-bottom);
        return label;
    }

    /// <summary>Adds a value, centred below its title.</summary>
    Label AddStatusValue(string text, Label title, float width)
    {
        var label = AddStatusLabel(text, new(title.Node.left() + (title.Node.width() - width) / 2, 0, width, ValueHeight), 18, 0);
        label.Node.setTop(title.Node.bottom());
        label.Color = Color.White;
        return label;
    }

    Label AddStatusLabel(string text, Rect frame, float size, float spacing)
    {
        var label = UIKit.AddText(LabelField!, frame, text, size, spacing);
        // The shadow keeps the text readable in front of a giant planet.
        (label.IsHitTestVisible, label.BestFitMin, label.Shadow) = (false, 6, new(new(0.7f, -0.7f), Color.Black.WithAlpha(0.8f)));
        label.Node.Add<CanvasGroup>();
        return label;
    }

    /// <summary>Adds a pulsing frame around the priority while a new player on Mars has tutorial research left to do.</summary>
    /// <param name="middle">The lower edge of the priority's title, measured from the top of the screen.</param>
    void HighlightPriority(float middle)
    {
        const float Above = 25, Below = ValueHeight + ProgressHeight + 3, Widest = 340, Dot = 8;
        if (QVCurrentGame!.planetName != "Mars" || !QVGame.CourseMissions.Values.Any(QVCurrentGame.HasLesson)) return;
        var width = MathF.Min(Width / 2 - 2 * StatusMargin, Widest);
        var top = MathF.Max(middle - Above, -habitabilityDesc!.Node.bottom());
        taskUI = UIKit.addImage(Width / 4 - width / 2, top, width, middle + Below - top, LabelField!);
        (taskUI.Sprite, taskUI.Style, taskUI.KeepsAspect) = (Assets.Get<Sprite>("frame"), ImageStyle.Sliced, false);
        (taskUI.Color, taskUI.IsHitTestVisible) = (QVConstants.QVColorBlueGlow, false);
        redPointUI = UIKit.addImage(width - 2 * Dot, Dot, Dot, Dot, taskUI.Node);
        (redPointUI.Sprite, redPointUI.Color, redPointUI.IsHitTestVisible) = (Assets.Get<Sprite>("Circle"), alarm, false);
        StartCoroutine(UIFade(taskUI));
        StartCoroutine(UIFade(redPointUI));
    }

    /// <summary>Opens the details of the next goal: the missions panel or, in a limited-time event, a milestone.</summary>
    void OpenPriority()
    {
        var world = QVCurrentGame!;
        if (!world.isLTE) OpenPanel(Missions);
        else if (world.limitedTimeEvent is { } limited && limited.IsActive(false) && limited.GetFirstUncompletedMilestone() is { } milestone)
            LimitedTimeEventViewController.ShowMilestoneDetails(milestone);
        else OnLimitedTimeEventIconClicked();
    }
}
