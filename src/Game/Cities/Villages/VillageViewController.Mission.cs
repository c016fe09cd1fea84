namespace Verdanova.Game;

// The panel about a mission: what was planned and what came of it. While it is under way it can be hurried or called off.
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
            : QVLocalization.stringForKey("%@%% chance of success", Numbers.Shown(mission.chanceOfSuccess)));
        var bottom = mission.IsUnderWay ? Height - 78 - Gap : Height - 10;
        var effect = mission.isComplete ? mission.FinalResult() : mission.IsUncertain ? mission.SuccessResult() : mission.Prospects();
        AddScrollingText(panel, new(20, Top, PanelWidth - 40, bottom - Top),
            $"<color=white>{effect}</color>\n\n{Label.Escape(mission.FullDescription(true).Trim())}", UIKit.Quiet);
        if (!mission.IsUnderWay) return;
        ShowWork(panel, "Completion in @time", mission.missionTimer);
        AddPair(panel, 38, ("Hurry", () => hurryMissionTapped(mission)), ("Cancel", () => cancelMissionTapped(mission)));
    }

    public void hurryMissionTapped(QVNativeMission mission) => new Offer("Hurry Mission", mission.missionIcon())
    {
        Question = new("Hurry a mission to natives?", Village.name) { IfFree = "Hurry a mission to natives for free?" },
        Refusal = "No points to hurry a mission to natives",
        IsDismissable = false,
        Price = () => new(Points: mission.hurryMissionCost()),
        IsUnderWay = () => mission.IsUnderWay && Village.IsInhabited,
        Deliver = mission.finishMission,
        Deed = new("hurry_natives_mission"),
    }.MakeTo(QVCurrentGame);

    public void cancelMissionTapped(QVNativeMission mission) => new Offer("Cancel Mission", mission.missionIcon())
    {
        Question = "Cancel a mission to natives?",
        No = "Nevermind",
        IsDismissable = false,
        IsUnderWay = () => mission.IsUnderWay,
        Deliver = mission.CancelMission,
        Then = Refresh,
    }.MakeTo(QVCurrentGame);
}
