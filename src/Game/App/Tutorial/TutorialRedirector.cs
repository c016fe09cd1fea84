namespace Verdanova.Game;

/// <summary>
/// Opens the screen on which the tutorial continues. Most steps count as completed as soon as their messages appear. If the
/// player then closed the game without doing what a step asks for, its messages are shown again.
/// </summary>
public static class TutorialRedirector
{
    public static void LoadIntoCurrentTutorialStep(TutorialStep step)
    {
        var world = AppDelegate.currentGame;
        if (step == world.tutorialStep)
        {
            step = FindStepToResume(step, world);
            world.tutorialStep = step;
        }

        // The hub opens this panel, now or when the player returns to it.
        AppDelegate.hexButtonLastTapped = GetHubPanel(step);
        ExamineCityViewController.PreviousScreen = nameof(GameViewController);
        OpenScreen(step, world);
    }

    /// <summary>Returns the name of the hub button whose panel a step is about, or null if there is none.</summary>
    static string? GetHubPanel(TutorialStep step) => step switch
    {
        >= TutorialStep.CitiesSection and < TutorialStep.TapResearch => "centerButton",
        TutorialStep.ResearchSection or TutorialStep.ResearchBegun => "leftButton",
        TutorialStep.CultureSection or TutorialStep.ExitCultureSection => "rightButton",
        _ => null,
    };

    /// <summary>Opens the screen on which a step takes place.</summary>
    static void OpenScreen(TutorialStep step, QVGame world)
    {
        var city = world.cities.FirstOrDefault();
        var outpost = world.outposts.FirstOrDefault();
        switch (step)
        {
            case TutorialStep.NewCityPlacement:
                NewCityPlacementViewController.Open(isCity: true);
                break;
            case TutorialStep.CityScreen or TutorialStep.UpgradingFacilitiesWithOP when city != null:
                SiteViewController.Open(city);
                break;
            case TutorialStep.BuildFirstMine or TutorialStep.UpgradingMines when outpost != null:
                SiteViewController.Open(outpost);
                break;
            case TutorialStep.BuildFirstMine:
                NewCityPlacementViewController.Open(isCity: false);
                break;
            case TutorialStep.MinePlacement when outpost != null:
                MinePlacementViewController.Open(outpost);
                break;
            default:
                Scenes.Load(nameof(GameViewController));
                break;
        }
    }

    /// <summary>
    /// Returns the step at which to continue. This is the previous step if the player hasn't done what it asks for.
    /// </summary>
    static TutorialStep FindStepToResume(TutorialStep step, QVGame world) => step switch
    {
        TutorialStep.CityScreen when world.cities.Count == 0 => TutorialStep.NewCityPlacement,
        TutorialStep.UpgradingFacilitiesWithOP when !world.cities.Exists(city => city.facilities.Count > 1) =>
            TutorialStep.CityScreen,
        // The player was asked to finish a facility with premium points. By now, it may have been completed without them.
        TutorialStep.GoBackToOutposts => world.cities.Exists(city => city.facilities.Exists(facility => facility.isBuilding()))
            ? TutorialStep.UpgradingFacilitiesWithOP
            : TutorialStep.TapToFoundAnOutpost,
        TutorialStep.MinePlacement when world.outposts.Count == 0 => TutorialStep.BuildFirstMine,
        TutorialStep.UpgradingMines when !world.outposts.Exists(outpost => outpost.modules.Count > 0) =>
            TutorialStep.MinePlacement,
        TutorialStep.ResearchBegun when world.research.projects.Count == 0 => TutorialStep.ResearchSection,
        TutorialStep.ExitCultureSection => TutorialStep.CultureSection,
        _ => step,
    };
}
