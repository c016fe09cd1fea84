namespace Verdanova.Game;

/// <summary>
/// The panel with the list of all cities, outposts, and villages. While it is open, the globe is smaller and completely in view,
/// so that the player can see where the selected place is.
/// </summary>
sealed class CitiesPanel : HubPanel
{
    const string ListName = "1337", ExamineButtonName = "1338";

    const float FadeInDuration = 0.25f;

    SitesListTableViewController list = null!;

    /// <summary>The mark on the globe at the selected place, or null while no place is selected.</summary>
    Node? siteMark;

    /// <summary>The button that opens the selected place, or null while no place is selected.</summary>
    Node? examineButton;

    public override bool RefreshesPeriodically => true;

    protected override Node CreateView()
    {
        list = AddList<SitesListTableViewController>("SitesTable", ListName);
        list.tableView.Node.Get<ScrollView>()!.ScrollsVertically = AppDelegate.hasCompletedTutorial();
        MoveGlobe(GlobePlace.BesideList.X);
        ResizeGlobe(GlobePlace.BesideList.Scale, GlobeMoveDuration, rotationSpeed: 0);
        return list.tableView.Node;
    }

    protected override void OnOpen()
    {
        World.checkForCompletedConstruction();
        if (!AppDelegate.hasCompletedTutorial())
            ShowTutorial();
    }

    protected override void OnRefresh() => list.Refresh();

    protected override void OnClose()
    {
        FadeOut(ref examineButton);
        FadeOut(ref siteMark);
        ResizeGlobe(GlobePlace.AtEdge.Scale, Hub.transitionDuration, rotationSpeed: 1);
    }

    protected override void OnRowTapped(HXIndexPath path)
    {
        if (SitesListTableViewController.SiteAt(path) is { } site)
            Select(site);
        else
            OfferNewSite(isCity: path.section == SitesListTableViewController.Cities);
    }

    void ResizeGlobe(float scale, float duration, float rotationSpeed)
    {
        var globe = Hub.globe;
        if (!globe.Exists()) return;

        StartCoroutine(globe.animateScale(scale, duration));
        globe.RotationSpeed = rotationSpeed;
    }

    /// <summary>Explains the rows for founding a city and an outpost.</summary>
    void ShowTutorial()
    {
        // Scrolls to the last rows, which a large interface may hide, because the player can't scroll during the tutorial.
        list.tableView.scrollY = MathF.Max(0, list.tableView.scrollableHeight);

        var newCityRow = SitesListTableViewController.GetNewSiteRow(SitesListTableViewController.Cities);
        AppDelegate.showTutorialStep(TutorialStep.CitiesSection, "Cities",
            ["Tutorial: our places", "Tutorial: nothing yet"],
            list.GetScrolledFrame(newCityRow), completionBlock: null, FramePosition.BottomRight);

        var newOutpostRow = SitesListTableViewController.GetNewSiteRow(SitesListTableViewController.Outposts);
        AppDelegate.showTutorialStep(TutorialStep.TapToFoundAnOutpost, "Outposts",
            ["Tutorial: outposts", "Found our first outpost here."],
            list.GetScrolledFrame(newOutpostRow), completionBlock: null, FramePosition.BottomRight);

        if (AppDelegate.tutorialCurrentStep() == TutorialStep.TapResearch)
        {
            var firstOutpostRow = new HXIndexPath(SitesListTableViewController.Outposts, row: 1);
            AppDelegate.StartChildCoroutine(AppDelegate.tutorialHighlightAtFrame(list.GetScrolledFrame(firstOutpostRow)));
        }
    }

    /// <summary>Turns the globe to a place, marks the place there, and shows the button that opens it.</summary>
    void Select(QVSite site)
    {
        Hub.rotateToCityAnimated(site, animated: true);
        FadeOut(ref examineButton);
        FadeOut(ref siteMark);
        var globe = Hub.globe;
        if (globe.Exists())
        {
            siteMark = SiteMark.Add(globe.planetSphere!, site, Hub.mainCanvas.Node);
            StartCoroutine(UIKit.FadeIn(siteMark, FadeInDuration));
        }
        AddExamineButton(site);
    }

    void AddExamineButton(QVSite site)
    {
        const float ButtonWidth = 220, ButtonHeight = 34, BottomMargin = 16;
        var middleOfRightHalf = Width * 3 / 4;
        var top = Height - (BottomMargin + ButtonHeight);
        var frame = new Rect(middleOfRightHalf - ButtonWidth / 2, top, ButtonWidth, ButtonHeight);
        var title = QVLocalization.stringForKey("Examine %@", site.name);
        examineButton = UIKit.AddTextButton(Hub.mainCanvas.Node, frame, title, () => Hub.examineCity(site)).Node;
        examineButton.Name = ExamineButtonName;
        StartCoroutine(UIKit.FadeIn(examineButton, FadeInDuration));
    }

    /// <summary>Asks whether to found a city or outpost, and then opens the map on which the player chooses its place.</summary>
    static void OfferNewSite(bool isCity)
    {
        var offer = NewCityPlacementViewController.CreateFoundingOffer(isCity);
        if (!offer.TryGetPrice(World, out var price)) return;

        var title = isCity ? "Found a New City" : "Found a New Outpost";
        var question = isCity
            ? new PricedText("Found a city?") { IfFree = "Found the first city?" }
            : new PricedText("Found an outpost?");
        Notice.Ask(title, question.Format(price), World.factionIcon(), () => NewCityPlacementViewController.Open(isCity));
    }
}
