namespace Verdanova.Game;

// The view for a mission that is under way. The player can pay premium points to finish it at once, or abort it.
public sealed partial class WorldkillersViewController
{
    /// <summary>Adds three lines about the mission and, below them, a button to finish it and one to abort it.</summary>
    void AddMissionView(Node pane)
    {
        const float TextHeight = 100;
        var buttonHeight = ScaleUp(34);
        var buttonTop = pane.height() - buttonHeight - Gap;
        var textTop = (buttonTop - Scale(TextHeight)) / 2; // centered above the buttons
        AddMissionProgress(pane, textTop);

        const float DistanceToMiddle = 5;
        var middle = pane.width() / 2;
        var buttonWidth = pane.width() / 4;
        AddMissionButton(middle - DistanceToMiddle - buttonWidth, "Hurry", HurryMission);
        AddMissionButton(middle + DistanceToMiddle, "Abort", AbortMission);

        void AddMissionButton(float left, string title, Action tapped)
        {
            var frame = new Rect(left, buttonTop, buttonWidth, buttonHeight);
            UIKit.AddTextButton(pane, frame, QVLocalization.stringForKey(title), tapped, ScaleUp(16));
        }
    }

    /// <summary>Adds a title, the time until the mission ends, and the chance of success.</summary>
    void AddMissionProgress(Node pane, float top)
    {
        var titleFrame = GetLineFrame(distanceFromTop: 0, height: 18);
        UIKit.AddText(pane, titleFrame, QVLocalization.stringForKey("MISSION PROGRESS"), Scale(14), letterSpacing: 8);

        var missionEnd = QVCurrentGame.worldkillerRescueTimer.nextFireDate();
        var countdownFrame = GetLineFrame(distanceFromTop: 20, height: 44);
        var countdown = UIKit.AddCountdown(pane, countdownFrame, "@time", missionEnd, Scale(36));
        countdown.Color = Color.White;
        countdown.LetterSpacing = 6;
        UIKit.setLabelFont(countdown, "Montserrat-Thin");

        var chance = Numbers.Format(QVCurrentGame.worldkillerRescueChance * 100);
        var chanceFrame = GetLineFrame(distanceFromTop: 76, height: 24);
        UIKit.AddText(pane, chanceFrame, QVLocalization.stringForKey("%@%% chance of success", chance), Scale(18));

        Rect GetLineFrame(float distanceFromTop, float height) =>
            new(Gap, top + Scale(distanceFromTop), pane.width() - 2 * Gap, Scale(height));
    }

    public void HurryMission() => new Offer("Hurry Mission", "Icon_Satellites")
    {
        Question = "Hurry the defence?",
        Refusal = "No points to hurry the defence",
        IsDismissable = false,
        Price = GetHurryPrice,
        IsStillRelevant = static () => CurrentState == DefenseState.InProgress,
        Deliver = () => QVCurrentGame.WorldkillerRescueMission(CloseIfOpen),
        TrackedAction = new("hurry_worldkiller_mission"),
        OnDelivered = Refresh,
    }.ShowTo(QVCurrentGame);

    void CloseIfOpen()
    {
        if (this.Exists())
            goBack();
    }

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
