namespace Verdanova.Game;

// The panel about a mission: its plan and its result. While the mission is under way, the player can hurry or cancel it.
public sealed partial class VillageViewController
{
    public void AddInfoPanelForMission(QVNativeMission mission) => ShowMission(mission, isRenewed: false);

    void ShowMission(QVNativeMission mission, bool isRenewed)
    {
        var panel = OpenPanel(mission, isRenewed);
        AddTitle(panel, mission.missionIcon(), Label.Escape(mission.title), DescribeOutcome(mission));

        var roomBelow = mission.IsUnderWay ? RoomForCountdown : PanelMargin;
        var textFrame = new Rect(20, PanelTextTop, PanelWidth - 40, Height - PanelTextTop - roomBelow);
        var description = Label.Escape(mission.FullDescription(true).Trim());
        var text = $"<color=white>{DescribeEffect(mission)}</color>\n\n{description}";
        AddScrollingText(panel, textFrame, text, UIKit.SecondaryTextColor);

        if (mission.IsUnderWay)
            AddMissionProgress(panel, mission);
    }

    /// <summary>
    /// Returns whether a mission has succeeded or, before its end, how likely it is to succeed. If nobody can know that, returns
    /// the type of the mission.
    /// </summary>
    static string DescribeOutcome(QVNativeMission mission)
    {
        if (mission.isComplete)
            return QVLocalization.stringForKey(mission.didSucceed ? "Succeeded" : "Failed");
        if (mission.IsUncertain)
            return QVLocalization.stringForKey($"{mission.type}");
        return QVLocalization.stringForKey("%@%% chance of success", Numbers.Format(mission.chanceOfSuccess));
    }

    /// <summary>Returns the effect that a mission has had, or those that it may have.</summary>
    static string DescribeEffect(QVNativeMission mission)
    {
        if (mission.isComplete) return mission.FinalResult();
        return mission.IsUncertain ? mission.SuccessResult() : mission.DescribeProspects();
    }

    void AddMissionProgress(Node panel, QVNativeMission mission)
    {
        AddCountdown(panel, "Completion in @time", mission.StartDate(), mission.EndDate());
        AddButtonPair(panel, CompactButtonRowHeight,
            new("Hurry", () => hurryMissionTapped(mission)),
            new("Cancel", () => cancelMissionTapped(mission)));
    }

    public void hurryMissionTapped(QVNativeMission mission)
    {
        var offer = new Offer("Hurry Mission", mission.missionIcon())
        {
            Question = new("Hurry a mission to natives?", Village.name) { IfFree = "Hurry a mission to natives for free?" },
            Refusal = "No points to hurry a mission to natives",
            IsDismissable = false,
            Price = () => new(Points: mission.hurryMissionCost()),
            IsStillRelevant = () => mission.IsUnderWay && Village.IsInhabited,
            Deliver = mission.finishMission,
            TrackedAction = new("hurry_natives_mission"),
        };
        offer.ShowTo(QVCurrentGame);
    }

    public void cancelMissionTapped(QVNativeMission mission)
    {
        var offer = new Offer("Cancel Mission", mission.missionIcon())
        {
            Question = "Cancel a mission to natives?",
            No = "Nevermind",
            IsDismissable = false,
            IsStillRelevant = () => mission.IsUnderWay,
            Deliver = mission.CancelMission,
            OnDelivered = Refresh,
        };
        offer.ShowTo(QVCurrentGame);
    }
}
