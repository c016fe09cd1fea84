namespace Verdanova.Game;

/// <summary>
/// The screen on which the player chooses a mission to a village. The left side lists the missions. The right side shows the
/// possible results, the duration, the chance of success, and the price of the selected one.
/// </summary>
public sealed class NewNativeMissionViewController : Component, IBackNavigation, QVTableViewDelegate
{
    const string VillageKey = "NewNativeMissionViewController.site";

    const string PanelName = "2552";

    /// <summary>The distance from the top of the screen to the list and to the panel.</summary>
    const float Top = 40;

    public QVVillage village = null!;

    /// <summary>The missions that were available when the screen opened.</summary>
    public List<QVNativeMission> availableMissions = [];
    public NewNativeMissionsTableViewController missionTable = null!;

    static QVGame QVCurrentGame => QVGame.Current;

    /// <summary>
    /// Whether a mission can begin now. That may change while the player is reading, because the world keeps running.
    /// </summary>
    bool CanBeginMission => !QVCurrentGame.paused && village.IsInhabited && village.RunningMission == null;

    public static void Open(QVVillage village)
    {
        AppDelegate.segueObjectValues[VillageKey] = village;
        Scenes.Load(nameof(NewNativeMissionViewController));
    }

    protected override void OnStart()
    {
        village = (QVVillage)AppDelegate.segueObjectValues[VillageKey]!;
        availableMissions = QVNativeMission.GetMissionsFor(village);

        var area = Scenes.Find("SafeArea")!;
        var title = QVLocalization.stringForKey("Available Missions").InCapitals();
        UIKit.AddText(area, new(50, 5, area.width() - 100, 30), title, size: 20, letterSpacing: 2);
        UIKit.AddCloseButton(area, goBack);

        missionTable = new Node("missionTable").Add<NewNativeMissionsTableViewController>();
        missionTable.village = village;
        missionTable.availableMissions = availableMissions;
        missionTable.SetupTableView(10, Top, area.width() / 2 - 20, area.height() - Top);
        missionTable.tableViewDelegate = this;
    }

    public void goBack() => SiteViewController.Open(village);

    public void refreshFacilities() => missionTable.Refresh();

    public void didSelectRowInTableViewAtIndexPath(TableView tableView, HXIndexPath indexPath)
    {
        if (missionTable.MissionAt(indexPath) is { } mission)
            addInfoPanelForEntry(mission);
    }

    /// <summary>Opens the panel about a mission.</summary>
    public void addInfoPanelForEntry(QVNativeMission entry)
    {
        const float FiguresHeight = 50;
        missionTable.Select(entry);
        var type = QVLocalization.stringForKey($"{entry.type}");
        var details = new DetailsPanel(SidePanel.Open(PanelName, Top), Label.Escape(entry.title), type);
        var bottomHeight = DetailsPanel.ButtonRoom + FiguresHeight;
        details.AddStory(entry.DescribeProspects(), Label.Escape(entry.description), bottomHeight);

        var panel = details.Panel;
        var figuresFrame = new Rect(10, panel.height() - bottomHeight, panel.width() - 20, FiguresHeight);
        var labels = UIKit.AddStats(panel, figuresFrame, scale: 1, "time", "chance of success", "price");
        labels[0].Text = RKConstants.Duration(entry.duration);
        labels[1].Text = entry.FormatChance;
        labels[2].Text = QVConstants.QVFormatCurrency(entry.cost);
        details.AddButton(0, 1, QVLocalization.stringForKey("Begin Mission"), () => ConfirmBeginMission(entry));
    }

    /// <summary>Begins a mission if the player can afford it. Returns to the village if no mission can begin anymore.</summary>
    public void ConfirmBeginMission(QVNativeMission mission)
    {
        if (!CanBeginMission)
        {
            goBack();
            return;
        }

        var offer = new Offer("", mission.missionIcon())
        {
            Refusal = "No credits for a mission to natives",
            Price = () => new(Credits: mission.cost),
            Deliver = mission.Start,
            OnDelivered = goBack,
        };
        offer.AcceptFor(QVCurrentGame);
    }
}
