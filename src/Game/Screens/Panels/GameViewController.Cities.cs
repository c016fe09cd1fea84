namespace Verdanova.Game;

// The panel of all places. The globe shrinks, so that the player sees where the chosen one is.
public sealed partial class GameViewController
{
    const string CitiesPanel = "1337", ExamineButton = "1338", Mark = nameof(SiteMark);

    public void activateCitiesView() => OpenPanel(slot: 1, 0.5f, MakeCitiesPanel, CitiesPanelReady);

    public void deactivateCitiesView()
    {
        if (!ClosePanel(CitiesPanel)) return;
        ClosePanel(ExamineButton);
        ClosePanel(Mark);
        if (!worldSphere.Exists()) return;
        StartRoutine(worldSphere.animateScale(3, transitionSpeed));
        StartRoutine(worldSphere.animatePosition(1.5f, 0, 0, transitionSpeed));
        worldSphere.RotationSpeed = 1;
    }

    Node MakeCitiesPanel()
    {
        var list = AddPanelList<SitesListTableViewController>("SitesTable", CitiesPanel);
        list.Get<ScrollView>()!.Vertical = AppDelegate.hasCompletedTutorial();
        ShowWorld(0.67f, 1);
        if (worldSphere.Exists())
        {
            StartRoutine(worldSphere.animateScale(1, 1));
            worldSphere.RotationSpeed = 0;
        }
        return list;
    }

    void CitiesPanelReady()
    {
        QVCurrentGame!.checkForCompletedConstruction();
        if (AppDelegate.hasCompletedTutorial()) return;
        var list = Scenes.First<SitesListTableViewController>()!;
        var table = list.tableView;
        table.scrollY = MathF.Max(0, table.scrollableHeight); // the player can't scroll yet, and a large interface has few rows in view
        AppDelegate.showTutorialStep(TutorialStep.CitiesSection, "Cities",
        [
            "Here you see every place that is ours: the cities in which our people live, and the outposts that pay for them.",
            "There is nothing yet. Let's change that, and found our first city!",
        ], RowFrame(SitesListTableViewController.LastRow(SitesListTableViewController.Cities)), null, FramePosition.BottomRight);
        AppDelegate.showTutorialStep(TutorialStep.TapToFoundAnOutpost, "Outposts",
        [
            "Outposts stand where the ground is rich. Their mines earn the credits that everything else is built with.",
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

    void CitiesRowTapped(HXIndexPath indexPath)
    {
        if (indexPath.row == 0) return;
        if (SitesListTableViewController.SiteAt(indexPath) is { } site) ShowSite(site);
        else OfferSite(isCity: indexPath.section == SitesListTableViewController.Cities);
    }

    void ShowSite(QVSite site)
    {
        rotateToCityAnimated(site, true);
        ClosePanel(ExamineButton);
        ClosePanel(Mark);
        if (worldSphere.Exists()) StartRoutine(UIKit.FadeIn(SiteMark.Add(worldSphere.planetSphere!, site, mainCanvas!.Node), 0.25f));
        if (site is QVVillage && !Scenes.Names.Contains(nameof(VillageViewController))) return; // it leads there
        var button = UIKit.AddTextButton(mainCanvas!.Node, new(Width * 3 / 4 - 110, Height - 50, 220, 34),
            QVLocalization.stringForKey("Examine %@", site.name), () => examineCity(site)).Node;
        button.Name = ExamineButton;
        StartRoutine(UIKit.FadeIn(button, 0.25f));
    }

    void OfferSite(bool isCity)
    {
        if (!NewCityPlacementViewController.Place(isCity).IsOpenTo(QVCurrentGame!, out var price)) return;
        Notice.Ask(isCity ? "Found a New City" : "Found a New Outpost", new PricedText(isCity
            ? "Adding a new city will cost %@. Would you like to begin construction now?"
            : "Adding a new outpost will cost %@. Would you like to begin construction now?").With(price), QVCurrentGame!.factionIcon(), () =>
            {
                NewCityPlacementViewController.isCity = isCity;
                Scenes.Load(nameof(NewCityPlacementViewController));
            });
    }
}
