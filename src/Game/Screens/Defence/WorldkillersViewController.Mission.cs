namespace Verdanova.Game;

// The view for a mission that is under way. The player can pay premium points to finish it at once, or abort it.
public sealed partial class WorldkillersViewController
{
    void AddMission(Node pane)
    {
        const float Gap = 12;
        var width = pane.width() / 4;
        var height = ScaledUp(34);
        var buttons = pane.height() - height - Gap;
        var top = (buttons - Scaled(100)) / 2;
        UIKit.AddText(pane, Line(0, 18), QVLocalization.stringForKey("MISSION PROGRESS"), Scaled(14), 8);
        var countdown = UIKit.AddCountdown(pane, Line(20, 44), "@time", QVCurrentGame.worldkillerRescueTimer.nextFireDate(),
            Scaled(36));
        countdown.Color = Color.White;
        countdown.LetterSpacing = 6;
        UIKit.setLabelFont(countdown, "Montserrat-Thin");
        UIKit.AddText(pane, Line(76, 24),
            QVLocalization.stringForKey("%@%% chance of success", Numbers.Format(QVCurrentGame.worldkillerRescueChance * 100)),
            Scaled(18));
        AddButton(pane.width() / 2 - 5 - width, "Hurry", HurryMission);
        AddButton(pane.width() / 2 + 5, "Abort", AbortMission);

        Rect Line(float y, float height) => new(Gap, top + Scaled(y), pane.width() - 2 * Gap, Scaled(height));

        void AddButton(float x, string title, Action tapped) =>
            UIKit.AddTextButton(pane, new(x, buttons, width, height), QVLocalization.stringForKey(title), tapped, ScaledUp(16));
    }

    public void HurryMission() => new Offer("Hurry Mission", "Icon_Satellites")
    {
        Question = "Hurry the defence?",
        Refusal = "No points to hurry the defence",
        IsDismissable = false,
        Price = static () => new(Points: QVCurrentGame.PointsFor(QVCurrentGame.worldkillerRescueTimer.timeIntervalToNextFireDate())),
        IsStillRelevant = static () => CurrentState == Defence.UnderWay,
        Deliver = () => QVCurrentGame.WorldkillerRescueMission(() =>
        {
            if (this.Exists())
                goBack();
        }),
        TrackedAction = new("hurry_worldkiller_mission"),
        OnDelivered = Refresh,
    }.ShowTo(QVCurrentGame);

    public void AbortMission() => new Offer("Are You Sure?", QVCurrentGame.factionCharacter())
    {
        Question = "Abort the defence?",
        IsTinted = false,
        IsDismissable = false,
        Yes = "Ok",
        IsStillRelevant = static () => CurrentState == Defence.UnderWay,
        Deliver = static () => QVCurrentGame.worldkillerRescueTimer.stopCountdown(),
        OnDelivered = Refresh,
    }.ShowTo(QVCurrentGame);
}
