namespace Verdanova.Game;

/// <summary>
/// The panel with the list of all cities, outposts, and villages. While it is open, the globe is smaller and completely in view,
/// so that the player can see where the selected place is.
/// </summary>
sealed class CitiesPanel : HubPanel
{
    SitesListTableViewController list = null!;

    /// <summary>
    /// The marker on the globe and the "Examine" button for the selected place. Null while no place is selected.
    /// </summary>
    Node? mark, examineButton;

    public override bool RefreshesPeriodically => true;

    protected override Node Make()
    {
        list = AddList<SitesListTableViewController>("SitesTable", "1337");
        list.tableView.Node.Get<ScrollView>()!.ScrollsVertically = AppDelegate.hasCompletedTutorial();
        ShowWorld(GlobePlace.BesideList.X);
        TurnGlobe(GlobePlace.BesideList.Scale, MoveTime, speed: 0);
        return list.tableView.Node;
    }

    protected override void OnOpen()
    {
        World.checkForCompletedConstruction();
        if (!AppDelegate.hasCompletedTutorial()) ShowTutorial();
    }

    protected override void OnRefresh() => list.Refresh();

    protected override void OnClose()
    {
        FadeOut(ref examineButton);
        FadeOut(ref mark);
        TurnGlobe(GlobePlace.AtEdge.Scale, Hub.transitionSpeed, speed: 1);
    }

    void TurnGlobe(float scale, float duration, float speed)
    {
        if (Hub.worldSphere is not { IsDestroyed: false } globe) return;
        StartCoroutine(globe.animateScale(scale, duration));
        globe.RotationSpeed = speed;
    }

    void ShowTutorial()
    {
        var table = list.tableView;
        // Scrolls to the last rows, which a large interface may hide, because the player can't scroll during the tutorial.
        table.scrollY = MathF.Max(0, table.scrollableHeight);
        AppDelegate.showTutorialStep(TutorialStep.CitiesSection, "Cities",
        [
            "Tutorial: our places", "Tutorial: nothing yet",
        ], RowFrame(SitesListTableViewController.LastRow(SitesListTableViewController.Cities)), null, FramePosition.BottomRight);
        AppDelegate.showTutorialStep(TutorialStep.TapToFoundAnOutpost, "Outposts",
        [
            "Tutorial: outposts",
            "Found our first outpost here.",
        ], RowFrame(SitesListTableViewController.LastRow(SitesListTableViewController.Outposts)), null, FramePosition.BottomRight);
        if (AppDelegate.tutorialCurrentStep() == TutorialStep.TapResearch)
            AppDelegate.StartChildCoroutine(AppDelegate.tutorialHighlightAtFrame(RowFrame(new(SitesListTableViewController.Outposts, 1))));

        Rect RowFrame(HXIndexPath path)
        {
            var frame = list.FrameOf(path);
            return frame with { Y = frame.Y + table.scrollY };
        }
    }

    protected override void OnChoice(HXIndexPath path)
    {
        if (SitesListTableViewController.SiteAt(path) is { } site) Show(site);
        else OfferSite(isCity: path.section == SitesListTableViewController.Cities);
    }

    void Show(QVSite site)
    {
        Hub.rotateToCityAnimated(site, true);
        FadeOut(ref examineButton);
        FadeOut(ref mark);
        var canvas = Hub.mainCanvas!.Node;
        if (Hub.worldSphere is { IsDestroyed: false } globe)
            StartCoroutine(UIKit.FadeIn(mark = SiteMark.Add(globe.planetSphere!, site, canvas), 0.25f));
        examineButton = UIKit.AddTextButton(canvas, new(Width * 3 / 4 - 110, Height - 50, 220, 34),
            QVLocalization.stringForKey("Examine %@", site.name), () => Hub.examineCity(site)).Node;
        examineButton.Name = "1338";
        StartCoroutine(UIKit.FadeIn(examineButton, 0.25f));
    }

    static void OfferSite(bool isCity)
    {
        if (!NewCityPlacementViewController.CreateFoundingOffer(isCity).TryGetPrice(World, out var price)) return;
        var question = isCity ? new PricedText("Found a city?") { IfFree = "Found the first city?" } : "Found an outpost?";
        Notice.Ask(isCity ? "Found a New City" : "Found a New Outpost", question.With(price), World.factionIcon(), () =>
        {
            NewCityPlacementViewController.isCity = isCity;
            Scenes.Load(nameof(NewCityPlacementViewController));
        });
    }
}
