namespace Verdanova.Game;

/// <summary>
/// One place of the world: a city, a moon colony or an outpost. At the left what it is and what stands there, at the right a
/// panel about the place itself, or about the facility or mine that was tapped.
/// </summary>
public sealed partial class ExamineCityViewController : Component, IWayBack, QVTableViewDelegate, QVSegmentedControlDelegate
{
    const float HeaderHeight = 90, Margin = 20, Gap = 10;

    public Canvas? screenCanvas, mainCanvas;
    public QVSite site = null!;
    public Node returnButton = null!;
    public FacilitiesListTableViewController facilitiesTable = null!;

    /// <summary>The panel about the place is the one that opens by itself.</summary>
    public bool MayOpenAnew => AppDelegate.hasCompletedTutorial() && cultureContainer.Exists();

    static QVGame QVCurrentGame => QVGame.Current;

    float Width => mainCanvas!.Node.width();
    float Height => mainCanvas!.Node.height();

    // A moon is a city, too.
    QVCity? City => site as QVCity;
    QVOutpost? Outpost => site as QVOutpost;

    protected override void OnStart()
    {
        screenCanvas = Scenes.Find("Canvas")!.Get<Canvas>();
        mainCanvas = Scenes.Find("SafeArea")!.Get<Canvas>();
        site = (QVSite)AppDelegate.segueObjectValues["ExamineCityViewController.site"]!;

        AddHeader();
        returnButton = UIKit.AddCloseButton(mainCanvas!.Node, goBack);
        AddList();
        updateHeaderInfo();
        UpdateSwitchButtons();
        addCityStatsInfoPanel();
        Repeat(updateHeaderInfo, 2, 2);
        ShowPicture();
        Teach();
        if (site is QVMoon { population: > 0 }) GameService.ReportProgress("Settled Moon", 100);
    }

    /// <summary>To the pages of statistics if the player came from there.</summary>
    public void goBack() => Scenes.Load(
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
        RefreshFacilityPanel();
    }

    void AddList()
    {
        facilitiesTable = new Node("SitesTable").Add<FacilitiesListTableViewController>();
        facilitiesTable.site = site;
        facilitiesTable.SetupTableView(Margin, HeaderHeight + 10, Width / 2 - Margin - Gap, Height - HeaderHeight - 10);
        facilitiesTable.tableViewDelegate = this;
    }

    /// <summary>What the tutorial has to say here. Of two steps that follow each other the later one has the first word.</summary>
    void Teach()
    {
        var table = facilitiesTable;
        var last = table.GetNumberOfRowsForTableViewInSection(table.tableView, 0) - 1;
        if (City is { facilities.Count: >= 2 })
            Say(TutorialStep.UpgradingFacilitiesWithOP, "Orvex Points", Row(0), "Tutorial: points hurry work along");
        if (Outpost != null)
        {
            Say(TutorialStep.BuildFirstMine, "Mining", Row(last), "Tutorial: welcome to an outpost", "Tutorial: find a spot");
            if (Outpost.modules.Count > 0)
                Say(TutorialStep.UpgradingMines, "Upgrading Mines", returnButton.frame(), "Tutorial: back to our world");
        }
        Say(TutorialStep.CityScreen, "City Screen", Row(last),
            QVLocalization.stringForKey("Tutorial: welcome to a city", site.name), "Tutorial: the first homes");

        Rect Row(int row) => table.FrameOf(new(0, row));

        static void Say(TutorialStep step, string title, Rect frame, params string[] messages) =>
            AppDelegate.showTutorialStep(step, title, messages, frame, null, FramePosition.BottomRight);
    }
}
