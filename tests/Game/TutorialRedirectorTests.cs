using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

public class TutorialRedirectorTests : GameTest
{
    const string Hub = "GameViewController", City = "ExamineCityViewController", Place = "NewCityPlacementViewController",
        Mine = "MinePlacementViewController";

    /// <summary>What there is already: a city, an outpost, a mine.</summary>
    [Theory]
    [InlineData(TutorialStep.OpeningCinematic, "", Hub, null)]
    [InlineData(TutorialStep.CitiesSection, "", Hub, "centerButton")]
    [InlineData(TutorialStep.NewCityPlacement, "", Place, null)]
    [InlineData(TutorialStep.CityScreen, "", Place, null)] // the game was closed before the city was founded
    [InlineData(TutorialStep.CityScreen, "c", City, null)]
    [InlineData(TutorialStep.GoBackToOutposts, "c", City, null)]
    [InlineData(TutorialStep.TapToFoundAnOutpost, "c", Hub, "centerButton")]
    [InlineData(TutorialStep.BuildFirstMine, "c", Place, null)]
    [InlineData(TutorialStep.BuildFirstMine, "co", City, null)]
    [InlineData(TutorialStep.MinePlacement, "co", Mine, null)]
    [InlineData(TutorialStep.UpgradingMines, "co", Mine, null)]
    [InlineData(TutorialStep.UpgradingMines, "com", City, null)]
    [InlineData(TutorialStep.ResearchBegun, "com", Hub, "leftButton")]
    [InlineData(TutorialStep.ExitCultureSection, "com", Hub, "rightButton")]
    [InlineData(TutorialStep.GoodLuck, "com", Hub, null)]
    public void Each_step_goes_on_where_it_can(TutorialStep step, string founded, string scene, string? panel)
    {
        foreach (var name in new[] { Hub, City, Place, Mine }) Scenes.Add(name, () => new Empty());
        var world = World();
        if (founded.Contains('c')) world.cities.Add(new());
        if (founded.Contains('o')) world.outposts.Add(new());
        if (founded.Contains('m')) world.outposts[0].modules.Add(new());
        TutorialRedirector.LoadIntoCurrentTutorialStep(step);
        Step(0.1);
        Assert.Equal((scene, panel), (Scenes.Active, AppDelegate.hexButtonLastTapped));
        if (scene == Place) Assert.Equal(founded == "", NewCityPlacementViewController.isCity);
        if (scene == City) Assert.Same(step < TutorialStep.BuildFirstMine ? world.cities[0] : world.outposts[0], Site);
    }

    static object? Site => AppDelegate.segueObjectValues["ExamineCityViewController.site"];

    sealed class Empty : Scene
    {
        public override void Build() { }
    }
}
