namespace Verdanova.Game;

/// <summary>
/// The screen on which the player chooses a mission to a village. The left side lists the missions. The right side shows the
/// possible results, the duration, the chance of success, and the price of the selected one.
/// </summary>
public sealed class NewNativeMissionViewController : Component, IBackNavigation, QVTableViewDelegate
{
    const string PanelName = "2552";
    const float Top = 40;

    public QVVillage village = null!;

    /// <summary>The missions that were available when the screen opened.</summary>
    public List<QVNativeMission> availableMissions = [];
    public NewNativeMissionsTableViewController missionTable = null!;

    Node area = null!;

    static QVGame QVCurrentGame => QVGame.Current;

    /// <summary>
    /// Whether a mission can begin now. That may change while the player is reading, because the world keeps running.
    /// </summary>
    bool IsPossible => !QVCurrentGame.paused && village.IsInhabited && village.RunningMission == null;

    protected override void OnStart()
    {
        area = Scenes.Find("SafeArea")!;
        village = (QVVillage)AppDelegate.segueObjectValues["NewNativeMissionViewController.site"]!;
        availableMissions = QVNativeMission.OfferedTo(village);
        var (width, height) = (area.width(), area.height());
        UIKit.AddText(area, new(50, 5, width - 100, 30), QVLocalization.stringForKey("Available Missions").InCapitals(), 20, 2);
        UIKit.AddCloseButton(area, goBack);
        missionTable = new Node("missionTable").Add<NewNativeMissionsTableViewController>();
        (missionTable.village, missionTable.availableMissions) = (village, availableMissions);
        missionTable.SetupTableView(10, Top, width / 2 - 20, height - Top);
        missionTable.tableViewDelegate = this;
    }

    public void goBack() => Scenes.Load(nameof(VillageViewController));

    public void refreshFacilities() => missionTable.Refresh();

    public void didSelectRowInTableViewAtIndexPath(TableView tableView, HXIndexPath indexPath)
    {
        if (missionTable.MissionAt(indexPath) is { } mission) addInfoPanelForEntry(mission);
    }

    public void addInfoPanelForEntry(QVNativeMission entry)
    {
        const float FiguresHeight = 50;
        missionTable.Select(entry);
        var details = new DetailsPanel(SidePanel.Open(PanelName, Top), Label.Escape(entry.title), QVLocalization.stringForKey($"{entry.type}"));
        var bottom = DetailsPanel.ButtonRoom + FiguresHeight;
        details.AddStory(entry.Prospects(), Label.Escape(entry.description), bottom);
        var figures = UIKit.AddStats(details.Panel, new(10, details.Panel.height() - bottom, details.Panel.width() - 20, FiguresHeight), 1,
            "time", "chance of success", "price");
        figures[0].Text = RKConstants.Duration(entry.duration);
        figures[1].Text = entry.FormatChance;
        figures[2].Text = QVConstants.QVFormatCurrency(entry.cost);
        details.AddButton(0, 1, QVLocalization.stringForKey("Begin Mission"), () => ConfirmBeginMission(entry));
    }

    public void ConfirmBeginMission(QVNativeMission mission)
    {
        if (IsPossible)
            new Offer("", mission.missionIcon())
            {
                Refusal = "No credits for a mission to natives",
                Price = () => new(Credits: mission.cost),
                Deliver = mission.Start,
                Then = goBack,
            }.SellTo(QVCurrentGame);
        else goBack();
    }
}
