namespace Verdanova.Game;

// The view for planning a mission. Five choices determine its duration, chance of success, and price.
public sealed partial class WorldkillersViewController
{
    /// <summary>
    /// The choices with their options, all as translation keys, and the index of the initial selection (-1 for none).
    /// </summary>
    static readonly (string Heading, string[] Options, int First)[] choices =
    [
        ("RECOVERY MISSION", ["Change Its Course", "Break It Into Small Pieces", "Vaporize It Entirely"], -1),
        ("TRAINING", ["Minimal", "Standard", "Rigorous"], 1),
        ("EQUIPMENT", ["Basic", "Standard", "Cutting-Edge"], 1),
        ("VEHICLE", ["Disposable", "Refitted", "Custom-Made"], 1),
        ("TEAMS", ["1", "2", "3"], 0),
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
    Label unfinished = null!;
    RKButton launchButton = null!;

    DefencePlan Plan => new(Chosen(0), Chosen(1), Chosen(2), Chosen(3), Chosen(4));

    public bool CanLaunchMission() => Array.TrueForAll(segments, static choice => choice.selectedIndex >= 0);

    public void SegmentedControlIndexChanged(QVSegmentedControl segmentedControl, int index) => UpdateProjections();

    public void UpdateProjections()
    {
        var isReady = CanLaunchMission();
        unfinished.Node.Active = !isReady;
        foreach (var figure in projections)
            figure.Node.Parent!.Active = isReady;
        launchButton.setEnabled(isReady);
        if (!isReady) return;
        var plan = Plan;
        chanceOfSuccess = plan.Chance;
        duration = plan.Duration;
        cost = plan.Cost;
        Show(0, RKConstants.Duration(duration), !IsInTime);
        Show(1, Numbers.FormatPercent(chanceOfSuccess * 100), isBad: false);
        Show(2, QVConstants.QVFormatCurrency(cost), !QVCurrentGame.Has(new(Credits: cost)));

        void Show(int index, string text, bool isBad) =>
            (projections[index].Text, projections[index].Color) = (text, isBad ? QVConstants.WarningColor : Color.White);
    }

    public void LaunchMission()
    {
        if (!QVCurrentGame.CheckCanAct() || !CanLaunchMission()) return;
        var plan = Plan;
        if (!IsInTime)
        {
            new Notice(QVLocalization.stringForKey("Not Enough Time"),
                QVLocalization.stringForKey("No time for this mission", QVCurrentGame.WorldNameInSentence()))
            {
                Icon = QVCurrentGame.factionCharacter(),
                Yes = new(QVLocalization.stringForKey("Launch"), () => Send(plan, default)),
                No = new(QVLocalization.stringForKey("Cancel")),
            }.Show();
        }
        else if (!QVCurrentGame.Has(new(Credits: cost)))
        {
            Notice.ShowMessage("Not Enough Money", QVLocalization.stringForKey("No credits for this mission"),
                QVCurrentGame.factionCharacter());
        }
        else
        {
            Send(plan, new(Credits: cost));
        }
    }

    int Chosen(int choice) => segments[choice].selectedIndex;

    bool IsInTime => QVCurrentGame.worldkillerTimer.SecondsLeft() >= duration;

    void Send(DefencePlan plan, Price price) => new Offer
    {
        Price = () => price,
        CheckAvailability = static () => CurrentState == Defence.Possible,
        Deliver = () => QVCurrentGame.SendRescueMission(plan),
        OnDelivered = Refresh,
    }.SellTo(QVCurrentGame);

    void AddPlan(Node pane)
    {
        const float Gap = 12;
        var width = pane.width() - 2 * Gap;
        var bottom = Scaled(58);
        var row = (pane.height() - bottom) / 3;
        segments = Array.ConvertAll(choices, choice =>
        {
            var index = Array.IndexOf(choices, choice);
            var half = (width - Gap) / 2;
            var x = Gap + (index > 0 && index % 2 == 0 ? half + Gap : 0);
            return AddChoice(choice, new(x, (index + 1) / 2 * row, index == 0 ? width : half, row));
        });
        Label[] options = [.. segments.SelectMany(static choice => choice.buttons, static (_, button) => button.textLabel)];
        foreach (var option in options)
            UIKit.setLabelSize(option, ScaledUp(13));
        UIKit.MatchFontSizes(options);

        var top = pane.height() - bottom;
        UIKit.addImage(Gap, top, width, 0.7f, pane).Color = QVConstants.QVColorBlueGlow.WithAlpha(0.35f);
        var launchWidth = width / 4;
        projections = UIKit.AddStats(pane, new(Gap, top, width - launchWidth - Gap, bottom), ScaledUp(1), "time",
            "chance of success", "price");
        unfinished = UIKit.AddText(
            pane, new(Gap, top, width - launchWidth - Gap, bottom), QVLocalization.stringForKey("Finish Mission Planning"),
            ScaledUp(16));
        var height = ScaledUp(34);
        launchButton = UIKit.AddTextButton(pane,
            new(pane.width() - Gap - launchWidth, top + (bottom - height) / 2, launchWidth, height),
            QVLocalization.stringForKey("Launch"), LaunchMission, ScaledUp(16));

        QVSegmentedControl AddChoice((string Heading, string[] Options, int First) choice, Rect frame)
        {
            var heading = frame.Height * 0.42f;
            UIKit.AddText(pane, new(frame.X, frame.Y + 3, frame.Width, heading - 3), QVLocalization.stringForKey(choice.Heading),
                Scaled(13), 8);
            var control = UIKit.addSegmentControl(frame.X, frame.Y + heading, frame.Width, frame.Height * 0.5f, pane);
            foreach (var option in choice.Options)
                control.AddButton(option);
            control.SetIndex(choice.First);
            control.controlDelegate = this;
            return control;
        }
    }
}
