namespace Verdanova.Game;

// The view for planning a mission. Five choices determine its duration, chance of success, and price.
public sealed partial class WorldkillersViewController
{
    const float Gap = 12;

    /// <param name="Heading">A translation key, like the options.</param>
    /// <param name="InitialOption">The index of the option that is selected at first, or <see cref="NoOption"/>.</param>
    readonly record struct Choice(string Heading, string[] Options, int InitialOption);

    /// <summary>The index that a segmented control has while no option is selected.</summary>
    const int NoOption = -1;

    static readonly Choice[] choices =
    [
        new("RECOVERY MISSION", ["Change Its Course", "Break It Into Small Pieces", "Vaporize It Entirely"], NoOption),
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

    // The values of the planned mission. Hidden until the player has made all choices.
    Label durationLabel = null!, chanceLabel = null!, priceLabel = null!;

    /// <summary>The text that is shown instead of these labels until the player has made all choices.</summary>
    Label planningHint = null!;
    RKButton launchButton = null!;

    DefensePlan ChosenPlan => new(Chosen(0), Chosen(1), Chosen(2), Chosen(3), Chosen(4));

    bool IsInTime => QVCurrentGame.worldkillerTimer.SecondsLeft() >= duration;

    bool CanAffordMission => QVCurrentGame.CanAfford(new(Credits: cost));

    public bool CanLaunchMission() => Array.TrueForAll(segments, static choice => choice.selectedIndex >= 0);

    public void SegmentedControlIndexChanged(QVSegmentedControl segmentedControl, int index) => UpdateProjections();

    /// <summary>Calculates what the planned mission will be like, and shows it once the player has made all choices.</summary>
    public void UpdateProjections()
    {
        var isReady = CanLaunchMission();
        planningHint.Node.Active = !isReady;
        launchButton.setEnabled(isReady);
        foreach (var label in (Label[])[durationLabel, chanceLabel, priceLabel])
            label.Node.Parent!.Active = isReady; // with the title above the value
        if (!isReady) return;

        var plan = ChosenPlan;
        chanceOfSuccess = plan.Chance;
        duration = plan.Duration;
        cost = plan.Cost;

        ShowProjection(durationLabel, RKConstants.Duration(duration), isWarning: !IsInTime);
        ShowProjection(chanceLabel, Numbers.FormatPercent(chanceOfSuccess * 100), isWarning: false);
        ShowProjection(priceLabel, QVConstants.QVFormatCurrency(cost), isWarning: !CanAffordMission);
    }

    public void LaunchMission()
    {
        if (!QVCurrentGame.CheckCanAct() || !CanLaunchMission()) return;

        var plan = ChosenPlan;
        if (!IsInTime)
        {
            ConfirmLateMission(plan);
            return;
        }
        if (!CanAffordMission)
        {
            var text = QVLocalization.stringForKey("No credits for this mission");
            Notice.ShowMessage("Not Enough Money", text, QVCurrentGame.factionCharacter());
            return;
        }
        SendMission(plan, new(Credits: cost));
    }

    static void ShowProjection(Label label, string text, bool isWarning)
    {
        label.Text = text;
        label.Color = isWarning ? QVConstants.WarningColor : Color.White;
    }

    /// <summary>
    /// Warns the player that the asteroid will arrive before the mission ends. They can still launch the mission, for free.
    /// </summary>
    void ConfirmLateMission(DefensePlan plan)
    {
        var text = QVLocalization.stringForKey("No time for this mission", QVCurrentGame.WorldNameInSentence());
        new Notice(QVLocalization.stringForKey("Not Enough Time"), text)
        {
            Icon = QVCurrentGame.factionCharacter(),
            Yes = new(QVLocalization.stringForKey("Launch"), () => SendMission(plan, price: default)),
            No = new(QVLocalization.stringForKey("Cancel")),
        }.Show();
    }

    int Chosen(int choice) => segments[choice].selectedIndex;

    void SendMission(DefensePlan plan, Price price) => new Offer
    {
        Price = () => price,
        CheckAvailability = static () => CurrentState == DefenseState.Possible,
        Deliver = () => QVCurrentGame.SendRescueMission(plan),
        OnDelivered = Refresh,
    }.AcceptFor(QVCurrentGame);

    /// <summary>
    /// Adds the choices and, below a line, what the planned mission will be like, with the button to launch the mission.
    /// </summary>
    void AddPlanView(Node pane)
    {
        const float LineThickness = 0.7f;
        var width = pane.width() - 2 * Gap;
        var summaryHeight = Scale(58);
        var summaryTop = pane.height() - summaryHeight;
        AddChoices(pane, width, height: summaryTop);

        var line = UIKit.addImage(Gap, summaryTop, width, LineThickness, pane);
        line.Color = QVConstants.QVColorBlueGlow.WithAlpha(0.35f);

        var buttonWidth = width / 4;
        AddProjections(pane, new(Gap, summaryTop, width - buttonWidth - Gap, summaryHeight));

        var buttonHeight = ScaleUp(34);
        var buttonLeft = pane.width() - Gap - buttonWidth;
        var buttonTop = summaryTop + (summaryHeight - buttonHeight) / 2;
        launchButton = UIKit.AddTextButton(pane, new(buttonLeft, buttonTop, buttonWidth, buttonHeight),
            QVLocalization.stringForKey("Launch"), LaunchMission, ScaleUp(16));
    }

    void AddProjections(Node pane, Rect frame)
    {
        var values = UIKit.AddStats(pane, frame, ScaleUp(1), "time", "chance of success", "price");
        durationLabel = values[0];
        chanceLabel = values[1];
        priceLabel = values[2];
        planningHint = UIKit.AddText(pane, frame, QVLocalization.stringForKey("Finish Mission Planning"), ScaleUp(16));
    }

    /// <summary>Adds the choices in three rows. The first choice fills a row, and the others share the other two.</summary>
    void AddChoices(Node pane, float width, float height)
    {
        var rowHeight = height / 3;
        var halfWidth = (width - Gap) / 2;
        var rightHalf = Gap + (halfWidth + Gap);
        segments =
        [
            AddChoice(pane, choices[0], new(Gap, 0, width, rowHeight)),
            AddChoice(pane, choices[1], new(Gap, rowHeight, halfWidth, rowHeight)),
            AddChoice(pane, choices[2], new(rightHalf, rowHeight, halfWidth, rowHeight)),
            AddChoice(pane, choices[3], new(Gap, 2 * rowHeight, halfWidth, rowHeight)),
            AddChoice(pane, choices[4], new(rightHalf, 2 * rowHeight, halfWidth, rowHeight)),
        ];

        List<Label> options = [];
        foreach (var button in segments.SelectMany(static choice => choice.buttons))
        {
            UIKit.setLabelSize(button.textLabel, ScaleUp(13));
            options.Add(button.textLabel);
        }
        UIKit.MatchFontSizes(options);
    }

    /// <summary>Adds a choice: a heading, and a row of buttons below it.</summary>
    QVSegmentedControl AddChoice(Node pane, Choice choice, Rect frame)
    {
        const float HeadingTop = 3;
        var buttonsTop = frame.Height * 0.42f;
        var buttonHeight = frame.Height * 0.5f;
        var headingFrame = new Rect(frame.X, frame.Y + HeadingTop, frame.Width, buttonsTop - HeadingTop);
        UIKit.AddText(pane, headingFrame, QVLocalization.stringForKey(choice.Heading), Scale(13), letterSpacing: 8);

        var control = UIKit.addSegmentControl(frame.X, frame.Y + buttonsTop, frame.Width, buttonHeight, pane);
        foreach (var option in choice.Options)
            control.AddButton(option);
        control.SetIndex(choice.InitialOption);
        control.controlDelegate = this;
        return control;
    }
}
