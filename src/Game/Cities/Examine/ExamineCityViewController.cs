namespace Verdanova.Game;

/// <summary>
/// One place of the world: a city, a moon colony or an outpost. At the left what it is and what stands there, at the right a
/// panel about the place itself, or about the facility or mine that was tapped.
/// </summary>
public sealed partial class ExamineCityViewController : SiteViewController, QVSegmentedControlDelegate
{
    public FacilitiesListTableViewController facilitiesTable = null!;

    /// <summary>What a panel about a facility or mine depends on, as it was when it was made.</summary>
    object? shownState;

    public override bool CanReload => AppDelegate.hasCompletedTutorial() && cultureContainer.Exists();

    protected override QVBaseTableViewController List => facilitiesTable;

    /// <summary>Moons are a round of their own.</summary>
    protected override List<QVSite> SwitchableSites => site is QVMoon ? [.. QVCurrentGame.orbit.moons] : QVCurrentGame.allSites();

    // A moon is a city, too.
    QVCity? City => site as QVCity;
    QVOutpost? Outpost => site as QVOutpost;

    protected override void OnStart()
    {
        base.OnStart();
        ShowTutorial();
        if (site is QVMoon { population: > 0 }) GameService.ReportProgress("Settled Moon", 100);
    }

    /// <summary>To the pages of statistics if the player came from there.</summary>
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

    /// <summary>A facility has changed, in whatever city.</summary>
    public void refreshFacilities()
    {
        facilitiesTable.Refresh();
        RefreshPanel();
    }

    /// <summary>The panel stays as it is, with the player's finger on it, unless this very facility or mine has changed.</summary>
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

    /// <summary>What the tutorial has to say here. Of two steps that follow each other the later one has the first word.</summary>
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

    /// <summary>The first homes are there.</summary>
    void ShowGoBackTutorial() =>
        ShowTutorialStep(TutorialStep.GoBackToOutposts, "Outposts", returnButton.frame(), "Tutorial: we need an income", "Tutorial: back to the list");

    static void ShowTutorialStep(TutorialStep step, string title, Rect frame, params string[] messages) =>
        AppDelegate.showTutorialStep(step, title, messages, frame, null, FramePosition.BottomRight);
}
