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

    public override bool CanReload => AppDelegate.hasCompletedTutorial() && cultureContainer.Exists();

    protected override QVBaseTableViewController List => facilitiesTable;

    /// <summary>The places that the player can switch between. Moons form a group of their own.</summary>
    protected override List<QVSite> SwitchableSites => site is QVMoon ? [.. QVCurrentGame.orbit.moons] : QVCurrentGame.allSites();

    // Moons are cities, too.
    QVCity? City => site as QVCity;
    QVOutpost? Outpost => site as QVOutpost;

    protected override void OnStart()
    {
        base.OnStart();
        ShowTutorial();
        if (site is QVMoon { population: > 0 }) GameService.ReportProgress("Settled Moon", 100);
    }

    /// <summary>Returns to the statistics if the player came from there, and to the hub otherwise.</summary>
    public override void goBack() => Scenes.Load(
        AppDelegate.segueObjectValues.GetValueOrDefault("LastViewController") is nameof(StatsPageViewController)
            ? nameof(StatsPageViewController)
            : nameof(GameViewController));

    public void viewFromOrbit()
    {
        hideInfoPanel();
        AppDelegate.segueObjectValues["FromOrbitViewController.site"] = site;
        Scenes.Load(nameof(FromOrbitViewController));
    }

    /// <summary>Updates the screen after a facility has changed, in this city or another one.</summary>
    public void refreshFacilities()
    {
        facilitiesTable.Refresh();
        RefreshPanel();
    }

    /// <summary>
    /// Replaces the panel if the facility or mine that it is about has changed. Otherwise leaves the panel alone, because the
    /// player may be using it.
    /// </summary>
    void RefreshPanel()
    {
        if (shownPart is QVFacility facility && City!.facilities.Contains(facility) && !StateOf(facility).Equals(shownState))
            ShowFacility(facility, isRenewed: true);
        if (shownPart is QVMine mine && Outpost!.modules.Contains(mine) && !StateOf(mine).Equals(shownState))
            ShowMine(mine, isRenewed: true);
    }

    static object StateOf(QVFacility facility) => (facility.type, facility.levelMax, facility.isDisabled,
        facility.isBuilding(), facility.isUpgrading(), facility.city()?.isErisable() == true);

    static object StateOf(QVMine mine) => (mine.name(), mine.level, mine.isDepleted);

    protected override void AddList()
    {
        facilitiesTable = new Node("SitesTable").Add<FacilitiesListTableViewController>();
        facilitiesTable.site = site;
    }

    protected override void ShowPlace() => addCityStatsInfoPanel();

    /// <summary>
    /// Shows the step of the tutorial that is due on this screen. Showing a step makes the next one due, so the later of two
    /// consecutive steps is checked first. Otherwise, both would be shown at once.
    /// </summary>
    void ShowTutorial()
    {
        var table = facilitiesTable;
        var last = table.GetNumberOfRowsForTableViewInSection(table.tableView, 0) - 1;
        if (City is { facilities.Count: >= 2 })
            ShowTutorialStep(TutorialStep.UpgradingFacilitiesWithOP, "Orvex Points", Row(0), "Tutorial: points hurry work along");
        if (Outpost != null)
        {
            ShowTutorialStep(TutorialStep.BuildFirstMine, "Mining", Row(last), "Tutorial: welcome to an outpost", "Tutorial: find a spot");
            if (Outpost.modules.Count > 0)
                ShowTutorialStep(TutorialStep.UpgradingMines, "Upgrading Mines", returnButton.frame(), "Tutorial: back to our world");
        }
        ShowTutorialStep(TutorialStep.CityScreen, "City Screen", Row(last),
            QVLocalization.stringForKey("Tutorial: welcome to a city", site.name), "Tutorial: the first homes");

        Rect Row(int row) => table.FrameOf(new(0, row));
    }

    /// <summary>
    /// Shows the tutorial step that follows the construction of the first homes. It sends the player back to found an outpost.
    /// </summary>
    void ShowGoBackTutorial() =>
        ShowTutorialStep(TutorialStep.GoBackToOutposts, "Outposts", returnButton.frame(), "Tutorial: we need an income", "Tutorial: back to the list");

    static void ShowTutorialStep(TutorialStep step, string title, Rect frame, params string[] messages) =>
        AppDelegate.showTutorialStep(step, title, messages, frame, null, FramePosition.BottomRight);
}
