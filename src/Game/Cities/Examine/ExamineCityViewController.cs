namespace Verdanova.Game;

/// <summary>
/// The screen of a city, a moon colony, or an outpost. The left side shows a header and a list of facilities or mines. The right
/// side shows a panel about the place itself, or about the facility or mine that the player has tapped.
/// </summary>
public sealed partial class ExamineCityViewController : SiteViewController, QVSegmentedControlDelegate
{
    public FacilitiesListTableViewController facilitiesTable = null!;

    /// <summary>
    /// The state of the facility or mine when its panel was created. If the state changes, the panel has to be replaced.
    /// </summary>
    object? shownState;

    /// <summary>The screen that going back leads to: the hub or the statistics, whichever was open last.</summary>
    public static string? ReturnScreen
    {
        get => (string?)AppDelegate.segueObjectValues.GetValueOrDefault("LastViewController");
        set => AppDelegate.segueObjectValues["LastViewController"] = value;
    }

    public override bool CanReload => AppDelegate.hasCompletedTutorial() && tabContent.Exists();

    protected override QVBaseTableViewController List => facilitiesTable;

    /// <summary>The places that the player can switch between. Moons form a group of their own.</summary>
    protected override List<QVSite> SwitchableSites => site is QVMoon ? [.. QVCurrentGame.orbit.moons] : QVCurrentGame.allSites();

    /// <summary>The city or moon colony, or null if the place is an outpost.</summary>
    QVCity? City => site as QVCity;

    /// <summary>The outpost, or null if the place is a city or moon colony.</summary>
    QVOutpost? Outpost => site as QVOutpost;

    protected override void OnStart()
    {
        base.OnStart();
        ShowTutorial();
        if (site is QVMoon { population: > 0 })
            GameService.ReportProgress("Settled Moon", 100);
    }

    protected override void AddList()
    {
        facilitiesTable = new Node("SitesTable").Add<FacilitiesListTableViewController>();
        facilitiesTable.site = site;
    }

    /// <summary>Returns to the statistics if the player came from there, and to the hub otherwise.</summary>
    public override void goBack()
    {
        var isFromStatistics = ReturnScreen == nameof(StatsPageViewController);
        Scenes.Load(isFromStatistics ? nameof(StatsPageViewController) : nameof(GameViewController));
    }

    public void viewFromOrbit()
    {
        hideInfoPanel();
        FromOrbitViewController.Open(site);
    }

    /// <summary>Updates the screen after a facility has changed, in this city or another one.</summary>
    public void refreshFacilities()
    {
        facilitiesTable.Refresh();
        RefreshItemPanel();
    }

    /// <summary>Opens the panel about a facility or mine. Does nothing if there is none.</summary>
    void ShowItemPanel(object? item, bool isRenewed = false)
    {
        if (item is QVFacility facility)
            ShowFacility(facility, isRenewed);
        else if (item is QVMine mine)
            ShowMine(mine, isRenewed);
    }

    /// <summary>
    /// Replaces the panel if the facility or mine that it is about has changed. Otherwise leaves the panel alone, because the
    /// player may be using it.
    /// </summary>
    void RefreshItemPanel()
    {
        if (shownItem == null || !HasItem(shownItem)) return;

        if (!GetState(shownItem).Equals(shownState))
            ShowItemPanel(shownItem, isRenewed: true);
    }

    /// <summary>Returns whether a facility or mine still exists in the place.</summary>
    bool HasItem(object item) => item switch
    {
        QVFacility facility => City!.facilities.Contains(facility),
        QVMine mine => Outpost!.modules.Contains(mine),
        _ => false,
    };

    /// <summary>
    /// Returns the values that decide what the panel about a facility or mine looks like, in an object that can be compared.
    /// </summary>
    static object GetState(object item) => item switch
    {
        QVFacility facility => (facility.type, facility.levelMax, facility.isDisabled,
            facility.isBuilding(), facility.isUpgrading(), IsInhabited(facility)),
        QVMine mine => (mine.name(), mine.level, mine.isDepleted, QVCurrentGame.speedMultiplier),
        _ => item,
    };

    /// <summary>Returns whether people live in the city of a facility.</summary>
    static bool IsInhabited(QVFacility facility) => facility.city()?.IsInhabited == true;

    /// <summary>
    /// Shows the step of the tutorial that is due on this screen. Showing a step makes the next one due, so the later of two
    /// consecutive steps is checked first. Otherwise, both would be shown at once.
    /// </summary>
    void ShowTutorial()
    {
        var rowCount = facilitiesTable.GetNumberOfRowsForTableViewInSection(facilitiesTable.tableView, 0);
        var lastRow = facilitiesTable.GetRowFrame(new(0, rowCount - 1));

        if (City is { facilities.Count: >= 2 })
        {
            var firstRow = facilitiesTable.GetRowFrame(new(0, 0));
            ShowTutorialStep(TutorialStep.UpgradingFacilitiesWithOP, "Orvex Points", firstRow,
                "Tutorial: points hurry work along");
        }
        if (Outpost != null)
        {
            ShowTutorialStep(TutorialStep.BuildFirstMine, "Mining", lastRow,
                "Tutorial: welcome to an outpost", "Tutorial: find a spot");
        }
        if (Outpost is { modules.Count: > 0 })
        {
            ShowTutorialStep(TutorialStep.UpgradingMines, "Upgrading Mines", returnButton.frame(),
                "Tutorial: back to our world");
        }

        var welcome = QVLocalization.stringForKey("Tutorial: welcome to a city", site.name);
        ShowTutorialStep(TutorialStep.CityScreen, "City Screen", lastRow, welcome, "Tutorial: the first homes");
    }

    /// <summary>
    /// Shows the tutorial step that follows the construction of the first homes. It sends the player back to found an outpost.
    /// </summary>
    void ShowGoBackTutorial() => ShowTutorialStep(TutorialStep.GoBackToOutposts, "Outposts", returnButton.frame(),
        "Tutorial: we need an income", "Tutorial: back to the list");

    /// <summary>Shows the messages of a step of the tutorial if it is due, and highlights a part of the screen.</summary>
    static void ShowTutorialStep(TutorialStep step, string title, Rect highlight, params string[] messages) =>
        AppDelegate.showTutorialStep(step, title, messages, highlight, null, FramePosition.BottomRight);
}
