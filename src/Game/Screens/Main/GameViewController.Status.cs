namespace Verdanova.Game;

// The state of the world in a few words, below the header.
public sealed partial class GameViewController
{
    const float StatusMargin = 10;

    /// <summary>The layer of all of them.</summary>
    public Node? LabelField;

    public Label? habitabilityTitle, habitabilityDesc, populationTitle, populationDesc, priorityTitle, priorityDesc, priorityProgress;

    /// <summary>Reminds of a task on Mars.</summary>
    public Image? taskUI, redPointUI;

    /// <summary>Open missions of whose research a new player on Mars is reminded.</summary>
    static readonly string[] remindedMissions =
        ["RESEARCHHotDust", "RESEARCOxygen", "RESEARCloudGenerationSystem", "RESEARCFertileSoil", "RESEARCCompoundResidentialArea"];

    void AddStatus()
    {
        if (!LabelField.Exists()) LabelField = AddLayer("LabelField", new(0, 0, Width, Height), mainCanvas!.Node);
        // A large interface has less room below the date.
        var (quarter, upper, lower) = (Width / 4, MathF.Min(-Height / 5, -60), 25 - 0.45f * Height);
        habitabilityTitle = AddStatusTitle("habitability", 0, quarter, upper);
        habitabilityDesc = AddStatusValue(QVLocalization.stringForKey("BARREN"), habitabilityTitle, quarter);
        populationTitle = AddStatusTitle("population", quarter, quarter, upper);
        populationDesc = AddStatusValue("0", populationTitle, quarter);
        priorityTitle = AddStatusTitle("priority", 10, Width / 2 - 20, lower);
        RemindOfTask();
        priorityDesc = AddStatusValue("INCREASE PRESSURE", priorityTitle, Width / 2 - 4 * StatusMargin);
        priorityDesc.Node.setLeft(2 * StatusMargin); // within the reminder's frame
        (priorityDesc.TakesTouches, priorityDesc.Color) = (true, QVConstants.QVColorBlueGlow);
        var button = priorityDesc.Node.Add<RKButton>();
        button.Tints = textTints;
        button.Tapped += OpenPriority;
        priorityProgress = UIKit.AddText(priorityDesc.Node, new(0, 25, priorityDesc.Node.width(), 14), "", 10, letterSpacing: 50);
    }

    Label AddStatusTitle(string text, float x, float width, float bottom)
    {
        var label = AddStatusLabel(Capitals(QVLocalization.stringForKey(text)), new(x, 0, width, 20), 11, 30);
        label.Color = QVConstants.QVColorBlueGlow.WithAlpha(0.8f);
        label.Node.setBottom(bottom);
        return label;
    }

    /// <summary>Below its title.</summary>
    Label AddStatusValue(string text, Label title, float width)
    {
        var label = AddStatusLabel(text, new(title.Node.left(), 0, width, 25), 18, 0);
        label.Node.setTop(title.Node.bottom());
        label.Color = Color.White;
        return label;
    }

    Label AddStatusLabel(string text, Rect frame, float size, float spacing)
    {
        var label = UIKit.AddText(LabelField!, frame, text, size, spacing);
        label.TakesTouches = false;
        label.Node.Add<CanvasGroup>();
        return label;
    }

    void RemindOfTask()
    {
        if (QVCurrentGame!.planetName != "Mars" || !remindedMissions.Any(IsComplete)) return;
        var (scale, width) = (Height / 750, Width / 2 - 2 * StatusMargin);
        taskUI = UIKit.addImage(StatusMargin, 110, width, MathF.Max(144.787f * scale, 58), LabelField!);
        (taskUI.Sprite, taskUI.Style, taskUI.KeepsAspect) = (Assets.Get<Sprite>("frame"), ImageStyle.Sliced, false);
        (taskUI.Color, taskUI.TakesTouches) = (QVConstants.QVColorBlueGlow, false);
        taskUI.Node.setBottom(-0.45f * Height - 15);
        redPointUI = UIKit.addImage(width - 14, 0, 19.3f * scale, 19.3f * scale, taskUI.Node);
        (redPointUI.Sprite, redPointUI.Color, redPointUI.TakesTouches) = (Assets.Get<Sprite>("Circle"), alarm, false);
        redPointUI.Node.setBottom(-Height / 6 - 8);
        StartRoutine(UIFade(taskUI));
        StartRoutine(UIFade(redPointUI));
    }

    /// <summary>What the player should do next, in full.</summary>
    void OpenPriority()
    {
        var world = QVCurrentGame!;
        if (!world.isLTE)
        {
            activateMissionView();
            DeactivateClickedButton(Missions);
        }
        else if (world.limitedTimeEvent?.IsActive(false) != true) OnLimitedTimeEventIconClicked();
        else if (world.limitedTimeEvent.GetFirstUncompletedMilestone() is { } milestone) LimitedTimeEventViewController.ShowMilestoneDetails(milestone);
    }

    public void priorityDescTapped() => activateMissionView();
}
