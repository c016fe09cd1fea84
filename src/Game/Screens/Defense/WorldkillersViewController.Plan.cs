namespace Verdanova.Game;

// The view for planning a mission. Five choices determine its duration, chance of success, and price.
public sealed partial class WorldkillersViewController
{
    const float Gap = 12;

    /// <param name="Heading">A translation key, like the options.</param>
    /// <param name="InitialOption">The index of the option that is selected at first, or -1 for none.</param>
    readonly record struct Choice(string Heading, string[] Options, int InitialOption);

    static readonly Choice[] choices =
    [
        new("RECOVERY MISSION", ["Change Its Course", "Break It Into Small Pieces", "Vaporize It Entirely"], -1),
        new("TRAINING", ["Minimal", "Standard", "Rigorous"], 1),
        new("EQUIPMENT", ["Basic", "Standard", "Cutting-Edge"], 1),
        new("VEHICLE", ["Disposable", "Refitted", "Custom-Made"], 1),
        new("TEAMS", ["1", "2", "3"], 0),
    ];

    /// <summary>
    /// The planned mission's chance of success (0 to 1), duration in seconds, and cost in thousands of credits.
    /// </summary>
    public float chanceOfSuccess, duration, cost;

    /// <summary>The controls for the choices, in the same order.</summary>
    public QVSegmentedControl[] segments = [];

    /// <summary>The labels with the planned mission's duration, chance of success, and price.</summary>
    Label[] projections = [];

    /// <summary>The text that is shown instead of these labels until the player has made all choices.</summary>
    Label planningHint = null!;
    RKButton launchButton = null!;

    DefensePlan ChosenPlan => new(Chosen(0), Chosen(1), Chosen(2), Chosen(3), Chosen(4));

    public bool CanLaunchMission() => Array.TrueForAll(segments, static choice => choice.selectedIndex >= 0);

    public void SegmentedControlIndexChanged(QVSegmentedControl segmentedControl, int index) => UpdateProjections();

    public void UpdateProjections()
    {
        var isReady = CanLaunchMission();
        planningHint.Node.Active = !isReady;
        foreach (var label in projections)
            label.Node.Parent!.Active = isReady;
        launchButton.setEnabled(isReady);
        if (!isReady) return;

        var plan = ChosenPlan;
        chanceOfSuccess = plan.Chance;
        duration = plan.Duration;
        cost = plan.Cost;
        ShowProjection(projections[0], RKConstants.Duration(duration), isWarning: !IsInTime);
        ShowProjection(projections[1], Numbers.FormatPercent(chanceOfSuccess * 100), isWarning: false);
        var isTooExpensive = !QVCurrentGame.CanAfford(new(Credits: cost));
        ShowProjection(projections[2], QVConstants.QVFormatCurrency(cost), isTooExpensive);

        static void ShowProjection(Label label, string text, bool isWarning)
        {
            label.Text = text;
            label.Color = isWarning ? QVConstants.WarningColor : Color.White;
        }
    }

    public void LaunchMission()
    {
        if (!QVCurrentGame.CheckCanAct() || !CanLaunchMission()) return;

        var plan = ChosenPlan;
        if (!IsInTime)
        {
            new Notice(QVLocalization.stringForKey("Not Enough Time"),
                QVLocalization.stringForKey("No time for this mission", QVCurrentGame.WorldNameInSentence()))
            {
                Icon = QVCurrentGame.factionCharacter(),
                Yes = new(QVLocalization.stringForKey("Launch"), () => SendMission(plan, default)),
                No = new(QVLocalization.stringForKey("Cancel")),
            }.Show();
        }
        else if (!QVCurrentGame.CanAfford(new(Credits: cost)))
        {
            Notice.ShowMessage("Not Enough Money", QVLocalization.stringForKey("No credits for this mission"),
                QVCurrentGame.factionCharacter());
        }
        else
        {
            SendMission(plan, new(Credits: cost));
        }
    }

    int Chosen(int choice) => segments[choice].selectedIndex;

    bool IsInTime => QVCurrentGame.worldkillerTimer.SecondsLeft() >= duration;

    void SendMission(DefensePlan plan, Price price) => new Offer
    {
        Price = () => price,
        CheckAvailability = static () => CurrentState == DefenseState.Possible,
        Deliver = () => QVCurrentGame.SendRescueMission(plan),
        OnDelivered = Refresh,
    }.SellTo(QVCurrentGame);

    void AddPlanView(Node pane)
    {
        var width = pane.width() - 2 * Gap;
        var summaryHeight = Scale(58);
        var summaryTop = pane.height() - summaryHeight;
        AddChoices(pane, width, summaryTop);

        UIKit.addImage(Gap, summaryTop, width, 0.7f, pane).Color = QVConstants.QVColorBlueGlow.WithAlpha(0.35f);
        var buttonWidth = width / 4;
        var buttonHeight = ScaleUp(34);
        var summaryArea = new Rect(Gap, summaryTop, width - buttonWidth - Gap, summaryHeight);
        projections = UIKit.AddStats(pane, summaryArea, ScaleUp(1), "time", "chance of success", "price");
        planningHint = UIKit.AddText(pane, summaryArea, QVLocalization.stringForKey("Finish Mission Planning"), ScaleUp(16));
        var buttonFrame = new Rect(
            pane.width() - Gap - buttonWidth, summaryTop + (summaryHeight - buttonHeight) / 2, buttonWidth, buttonHeight);
        launchButton = UIKit.AddTextButton(pane, buttonFrame, QVLocalization.stringForKey("Launch"), LaunchMission, ScaleUp(16));
    }

    /// <summary>Adds the choices in three rows. The first choice fills a row, and the others share the other two.</summary>
    void AddChoices(Node pane, float width, float height)
    {
        var rowHeight = height / 3;
        var halfWidth = (width - Gap) / 2;
        var controls = new QVSegmentedControl[choices.Length];
        for (var i = 0; i < choices.Length; i++)
        {
            var row = (i + 1) / 2;
            var isWide = i == 0;
            var isOnRight = !isWide && i % 2 == 0;
            var x = Gap + (isOnRight ? halfWidth + Gap : 0);
            controls[i] = AddChoice(pane, choices[i], new(x, row * rowHeight, isWide ? width : halfWidth, rowHeight));
        }
        segments = controls;

        Label[] options = [.. segments.SelectMany(static choice => choice.buttons, static (_, button) => button.textLabel)];
        foreach (var option in options)
            UIKit.setLabelSize(option, ScaleUp(13));
        UIKit.MatchFontSizes(options);
    }

    QVSegmentedControl AddChoice(Node pane, Choice choice, Rect frame)
    {
        var headingHeight = frame.Height * 0.42f;
        UIKit.AddText(pane, new(frame.X, frame.Y + 3, frame.Width, headingHeight - 3),
            QVLocalization.stringForKey(choice.Heading), Scale(13), 8);
        var control = UIKit.addSegmentControl(frame.X, frame.Y + headingHeight, frame.Width, frame.Height * 0.5f, pane);
        foreach (var option in choice.Options)
            control.AddButton(option);
        control.SetIndex(choice.InitialOption);
        control.controlDelegate = this;
        return control;
    }
}
