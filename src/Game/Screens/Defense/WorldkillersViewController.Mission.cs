namespace Verdanova.Game;

// The view for a mission that is under way. The player can pay premium points to finish it at once, or abort it.
public sealed partial class WorldkillersViewController
{
    void AddMissionView(Node pane)
    {
        var buttonWidth = pane.width() / 4;
        var buttonHeight = ScaleUp(34);
        var buttonTop = pane.height() - buttonHeight - Gap;
        var textTop = (buttonTop - Scale(100)) / 2;

        UIKit.AddText(pane, GetLineFrame(0, 18), QVLocalization.stringForKey("MISSION PROGRESS"), Scale(14), 8);
        var countdown = UIKit.AddCountdown(pane, GetLineFrame(20, 44), "@time",
            QVCurrentGame.worldkillerRescueTimer.nextFireDate(), Scale(36));
        countdown.Color = Color.White;
        countdown.LetterSpacing = 6;
        UIKit.setLabelFont(countdown, "Montserrat-Thin");

        var chance = Numbers.Format(QVCurrentGame.worldkillerRescueChance * 100);
        UIKit.AddText(pane, GetLineFrame(76, 24), QVLocalization.stringForKey("%@%% chance of success", chance), Scale(18));

        AddButton(pane.width() / 2 - 5 - buttonWidth, "Hurry", HurryMission);
        AddButton(pane.width() / 2 + 5, "Abort", AbortMission);

        Rect GetLineFrame(float y, float height) => new(Gap, textTop + Scale(y), pane.width() - 2 * Gap, Scale(height));

        void AddButton(float x, string title, Action tapped)
        {
            var frame = new Rect(x, buttonTop, buttonWidth, buttonHeight);
            UIKit.AddTextButton(pane, frame, QVLocalization.stringForKey(title), tapped, ScaleUp(16));
        }
    }

    public void HurryMission() => new Offer("Hurry Mission", "Icon_Satellites")
    {
        Question = "Hurry the defence?",
        Refusal = "No points to hurry the defence",
        IsDismissable = false,
        Price = GetHurryPrice,
        IsStillRelevant = static () => CurrentState == DefenseState.InProgress,
        Deliver = () => QVCurrentGame.WorldkillerRescueMission(() =>
        {
            if (this.Exists())
                goBack();
        }),
        TrackedAction = new("hurry_worldkiller_mission"),
        OnDelivered = Refresh,
    }.ShowTo(QVCurrentGame);

    static Price GetHurryPrice()
    {
        var remainingTime = QVCurrentGame.worldkillerRescueTimer.timeIntervalToNextFireDate();
        return new(Points: QVCurrentGame.PointsFor(remainingTime));
    }

    public void AbortMission() => new Offer("Are You Sure?", QVCurrentGame.factionCharacter())
    {
        Question = "Abort the defence?",
        IsTinted = false,
        IsDismissable = false,
        Yes = "Ok",
        IsStillRelevant = static () => CurrentState == DefenseState.InProgress,
        Deliver = static () => QVCurrentGame.worldkillerRescueTimer.stopCountdown(),
        OnDelivered = Refresh,
    }.ShowTo(QVCurrentGame);
}
