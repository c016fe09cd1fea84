using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

public class TutorialRedirectorTests : GameTest
{
    const string Hub = "GameViewController", City = "ExamineCityViewController", Place = "NewCityPlacementViewController",
        Mine = "MinePlacementViewController";

    /// <summary>Tests on which screen each step of the tutorial continues after a restart.</summary>
    /// <param name="built">
    /// What the player has built: a city (c), a second building in it (b), an outpost (o), and a mine (m).
    /// </param>
    [Theory]
    [InlineData(TutorialStep.OpeningCinematic, "", Hub, null)]
    [InlineData(TutorialStep.CitiesSection, "", Hub, "centerButton")]
    [InlineData(TutorialStep.NewCityPlacement, "", Place, "centerButton")]
    [InlineData(TutorialStep.CityScreen, "", Place, "centerButton", TutorialStep.NewCityPlacement)]
    [InlineData(TutorialStep.CityScreen, "c", City, "centerButton")]
    [InlineData(TutorialStep.UpgradingFacilitiesWithOP, "c", City, "centerButton", TutorialStep.CityScreen)]
    [InlineData(TutorialStep.UpgradingFacilitiesWithOP, "cb", City, "centerButton")]
    [InlineData(TutorialStep.GoBackToOutposts, "cb", Hub, "centerButton", TutorialStep.TapToFoundAnOutpost)]
    [InlineData(TutorialStep.TapToFoundAnOutpost, "cb", Hub, "centerButton")]
    [InlineData(TutorialStep.BuildFirstMine, "cb", Place, "centerButton")]
    [InlineData(TutorialStep.BuildFirstMine, "cbo", City, "centerButton")]
    [InlineData(TutorialStep.MinePlacement, "cbo", Mine, "centerButton")]
    [InlineData(TutorialStep.UpgradingMines, "cbo", Mine, "centerButton", TutorialStep.MinePlacement)]
    [InlineData(TutorialStep.UpgradingMines, "cbom", City, "centerButton")]
    [InlineData(TutorialStep.ResearchBegun, "cbom", Hub, "leftButton", TutorialStep.ResearchSection)]
    [InlineData(TutorialStep.ExitCultureSection, "cbom", Hub, "rightButton", TutorialStep.CultureSection)]
    [InlineData(TutorialStep.GoodLuck, "cbom", Hub, null)]
    public void Each_tutorial_step_continues_on_the_right_screen(TutorialStep step, string built, string scene, string? panel,
        TutorialStep? expectedStep = null)
    {
        foreach (var name in new[] { Hub, City, Place, Mine })
            Scenes.Add(name, () => new Empty());

        var world = World();
        world.tutorialStep = step;
        if (built.Contains('c'))
            world.cities.Add(new() { facilities = [new()] });
        if (built.Contains('b'))
            world.cities[0].facilities.Add(new());
        if (built.Contains('o'))
            world.outposts.Add(new());
        if (built.Contains('m'))
            world.outposts[0].modules.Add(new());

        TutorialRedirector.LoadIntoCurrentTutorialStep(step);
        Step(0.1);
        Assert.Equal((scene, panel, expectedStep ?? step), (Scenes.Active, AppDelegate.hexButtonLastTapped, world.tutorialStep));

        if (scene == Place)
            Assert.Equal(built == "", NewCityPlacementViewController.isCity);
        if (scene == City)
            Assert.Same(step < TutorialStep.BuildFirstMine ? world.cities[0] : world.outposts[0], Site);
    }

    static object? Site => AppDelegate.segueObjectValues["ExamineCityViewController.site"];

    sealed class Empty : Scene
    {
        public override void Build() { }
    }
}
