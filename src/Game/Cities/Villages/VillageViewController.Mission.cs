namespace Verdanova.Game;

// The panel about a mission: its plan and its result. While the mission is under way, the player can hurry or cancel it.
public sealed partial class VillageViewController
{
    public void AddInfoPanelForMission(QVNativeMission mission) => ShowMission(mission, isRenewed: false);

    void ShowMission(QVNativeMission mission, bool isRenewed)
    {
        const float Top = 101, Gap = 7;
        var panel = AddPanel(mission, isRenewed);
        AddTitle(panel, mission.missionIcon(), Label.Escape(mission.title), mission.isComplete
            ? QVLocalization.stringForKey(mission.didSucceed ? "Succeeded" : "Failed")
            : mission.IsUncertain ? QVLocalization.stringForKey($"{mission.type}")
            : QVLocalization.stringForKey("%@%% chance of success", Numbers.Format(mission.chanceOfSuccess)));
        var bottom = mission.IsUnderWay ? Height - 78 - Gap : Height - 10;
        var effect = mission.isComplete ? mission.FinalResult() : mission.IsUncertain ? mission.SuccessResult() : mission.Prospects();
        AddScrollingText(panel, new(20, Top, PanelWidth - 40, bottom - Top),
            $"<color=white>{effect}</color>\n\n{Label.Escape(mission.FullDescription(true).Trim())}", UIKit.SecondaryTextColor);
        if (!mission.IsUnderWay) return;
        ShowCountdown(panel, "Completion in @time", mission.missionTimer);
        AddPair(panel, 38, ("Hurry", () => hurryMissionTapped(mission)), ("Cancel", () => cancelMissionTapped(mission)));
    }

    public void hurryMissionTapped(QVNativeMission mission) => new Offer("Hurry Mission", mission.missionIcon())
    {
        Question = new("Hurry a mission to natives?", Village.name) { IfFree = "Hurry a mission to natives for free?" },
        Refusal = "No points to hurry a mission to natives",
        IsDismissable = false,
        Price = () => new(Points: mission.hurryMissionCost()),
        IsStillRelevant = () => mission.IsUnderWay && Village.IsInhabited,
        Deliver = mission.finishMission,
        TrackedAction = new("hurry_natives_mission"),
    }.ShowTo(QVCurrentGame);

    public void cancelMissionTapped(QVNativeMission mission) => new Offer("Cancel Mission", mission.missionIcon())
    {
        Question = "Cancel a mission to natives?",
        No = "Nevermind",
        IsDismissable = false,
        IsStillRelevant = () => mission.IsUnderWay,
        Deliver = mission.CancelMission,
        Then = Refresh,
    }.ShowTo(QVCurrentGame);
}
