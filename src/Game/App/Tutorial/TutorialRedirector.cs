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
        AppDelegate.segueObjectValues["LastViewController"] = nameof(GameViewController);
        Scenes.Load(PrepareScene(step, world));
    }

    /// <summary>Returns the name of the hub button whose panel a step is about, or null if there is none.</summary>
    static string? GetHubPanel(TutorialStep step) => step switch
    {
        >= TutorialStep.CitiesSection and < TutorialStep.TapResearch => "centerButton",
        TutorialStep.ResearchSection or TutorialStep.ResearchBegun => "leftButton",
        TutorialStep.CultureSection or TutorialStep.ExitCultureSection => "rightButton",
        _ => null,
    };

    /// <summary>Sets the arguments of the screen on which a step takes place. Returns the name of its scene.</summary>
    static string PrepareScene(TutorialStep step, QVGame world)
    {
        var city = world.cities.FirstOrDefault();
        var outpost = world.outposts.FirstOrDefault();
        return step switch
        {
            TutorialStep.NewCityPlacement => PrepareCityPlacement(isCity: true),
            TutorialStep.CityScreen or TutorialStep.UpgradingFacilitiesWithOP when city != null => PrepareSiteScreen(city),
            TutorialStep.BuildFirstMine or TutorialStep.UpgradingMines when outpost != null => PrepareSiteScreen(outpost),
            TutorialStep.BuildFirstMine => PrepareCityPlacement(isCity: false),
            TutorialStep.MinePlacement when outpost != null => PrepareMinePlacement(outpost),
            _ => nameof(GameViewController),
        };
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

    static string PrepareCityPlacement(bool isCity)
    {
        NewCityPlacementViewController.isCity = isCity;
        return nameof(NewCityPlacementViewController);
    }

    static string PrepareSiteScreen(QVSite site)
    {
        AppDelegate.segueObjectValues["ExamineCityViewController.site"] = site;
        return nameof(ExamineCityViewController);
    }

    static string PrepareMinePlacement(QVOutpost outpost)
    {
        AppDelegate.segueObjectValues["ExamineCityViewController.site"] = outpost;
        AppDelegate.segueObjectValues["MinePlacementViewController.outpost"] = outpost;
        return nameof(MinePlacementViewController);
    }
}
