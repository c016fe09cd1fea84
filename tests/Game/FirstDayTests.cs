using System.Numerics;
using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

/// <summary>The tutorial in the whole game: from its first start, and after it was closed in the middle.</summary>
public class FirstDayTests : GameTest
{
    static readonly Vector2 beside = new(640, 300);

    [Fact]
    public void A_new_player_is_led_to_his_first_city()
    {
        Start();
        Host.Tap("yesButton");
        Assert.True(Follow(() => AppDelegate.tutorialHighlightFrame.Exists()), "Nothing says what to do.");
        Assert.Equal((nameof(GameViewController), "Mars"), (Scenes.Active, AppDelegate.currentGame.planetName));
        var marked = AppDelegate.tutorialHighlightFrame!.Get<RKPopupView>()!.popupView;
        Assert.Equal(HeadlessHost.CenterOf(Scenes.Find("centerButton")!), HeadlessHost.CenterOf(marked));
        Host.Tap(HeadlessHost.CenterOf(marked));
        Step(2);
        Assert.Equal("centerButton", AppDelegate.hexButtonLastTapped);
        Assert.True(Follow(() => AppDelegate.tutorialHighlightFrame.Exists()), "Nobody says how to found a city.");
        Assert.Equal(TutorialStep.NewCityPlacement, AppDelegate.tutorialCurrentStep());
    }

    [Theory]
    [InlineData(TutorialStep.WelcomeAndTapPopulation, false, nameof(GameViewController))]
    [InlineData(TutorialStep.UpgradingFacilitiesWithOP, true, nameof(ExamineCityViewController))]
    [InlineData(TutorialStep.ResearchSection, true, nameof(GameViewController))]
    [InlineData(TutorialStep.ViewPlanet, true, nameof(GameViewController))]
    public void A_closed_game_goes_on_with_the_same_lesson(TutorialStep step, bool hasCity, string scene)
    {
        var world = World();
        world.SetupPlanetSpecifics();
        world.setFaction(QVFaction.Gaians);
        world.activateTutorial();
        if (hasCity) world.cities.Add(new("Kasei", 0.6, 0.4));
        (world.hasStarted, world.tutorialStep) = (true, step);
        QVArchiver.Save(true, QVConstants.QVHasGivenGDPRConsentUDKey);
        world.saveGame(false);
        Restart();

        Start();
        Step(5);
        Assert.Equal((scene, world.gameID), (Scenes.Active, AppDelegate.currentGame.gameID));
    }

    void Start()
    {
        GameScenes.AddAll();
        AppDelegate.currentGame = new();
        Host.Open(nameof(AppDelegate));
        Step(1);
    }

    /// <summary>Reads on until something has come about.</summary>
    bool Follow(Func<bool> hasCome)
    {
        for (var taps = 0; taps < 30 && !hasCome(); taps++)
        {
            Host.Tap(beside);
            Step(0.7);
        }
        return hasCome();
    }
}
