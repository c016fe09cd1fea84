namespace Verdanova.Game;

/// <summary>
/// Opens the screen on which a step of the tutorial goes on. What an earlier step has asked for may be missing still: then that
/// comes first.
/// </summary>
public static class TutorialRedirector
{
    public static void LoadIntoCurrentTutorialStep(TutorialStep step)
    {
        var world = AppDelegate.currentGame;
        var (city, outpost) = (world.cities.FirstOrDefault(), world.outposts.FirstOrDefault());
        AppDelegate.segueObjectValues["LastViewController"] = nameof(GameViewController);
        AppDelegate.hexButtonLastTapped = step switch
        {
            TutorialStep.CitiesSection or TutorialStep.TapToFoundAnOutpost => "centerButton",
            TutorialStep.ResearchSection or TutorialStep.ResearchBegun => "leftButton",
            TutorialStep.CultureSection or TutorialStep.ExitCultureSection => "rightButton",
            _ => null,
        };
        var scene = step switch
        {
            TutorialStep.NewCityPlacement => Found(isCity: true),
            TutorialStep.CityScreen or TutorialStep.UpgradingFacilitiesWithOP or TutorialStep.GoBackToOutposts =>
                city == null ? Found(isCity: true) : Examine(city),
            TutorialStep.BuildFirstMine => outpost == null ? Found(isCity: false) : Examine(outpost),
            TutorialStep.MinePlacement => outpost == null ? Found(isCity: false) : Dig(outpost),
            TutorialStep.UpgradingMines => outpost switch
            {
                null => Found(isCity: false),
                { modules.Count: 0 } => Dig(outpost),
                _ => Examine(outpost),
            },
            _ => nameof(GameViewController),
        };
        Scenes.Load(Scenes.Names.Contains(scene) ? scene : nameof(GameViewController));
    }

    static string Found(bool isCity)
    {
        NewCityPlacementViewController.isCity = isCity;
        return nameof(NewCityPlacementViewController);
    }

    static string Examine(QVSite site)
    {
        AppDelegate.segueObjectValues["ExamineCityViewController.site"] = site;
        return nameof(ExamineCityViewController);
    }

    static string Dig(QVOutpost outpost)
    {
        AppDelegate.segueObjectValues["ExamineCityViewController.site"] = outpost;
        AppDelegate.segueObjectValues["MinePlacementViewController.outpost"] = outpost;
        return "MinePlacementViewController";
    }
}
