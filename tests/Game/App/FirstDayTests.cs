using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

/// <summary>The tutorial in the whole game: from its first start, and after it was closed in the middle.</summary>
public class FirstDayTests : GameTest
{
    /// <summary>From the consent to "Good luck!".</summary>
    /// <param name="units">How many the screen has in width: with the fewest, least of it is free beside the guide.</param>
    [Theory]
    [InlineData(false, 720)]
    [InlineData(true, 720)]
    [InlineData(false, 500)]
    [InlineData(false, 500, false, 1440)]
    [InlineData(false, 500, false, 2400)]
    [InlineData(false, 720, true)]
    public void A_new_player_is_led_through_the_first_day(
        bool closesTheGameAtEveryStep, int units, bool prefersKeys = false, int width = 1920)
    {
        Screen.Resize(width, 1080);
        QVArchiver.Save(units, QVConstants.QVScreenResolution);
        Start();
        var player = new NewPlayer(Host, prefersKeys);
        for (var step = TutorialStep.CitiesSection; step <= TutorialStep.ViewPlanet; step++)
        {
            player.PlayTo(step);
            Assert.True(AppDelegate.tutorialCurrentStep() >= step, string.Join('\n', player.Diary));
            if (!closesTheGameAtEveryStep) continue;
            Loop.Quit();
            Restart();
            Start();
            Step(5);
        }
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

    /// <summary>What the player has chosen is there at once, and stays until he chooses something else.</summary>
    [Fact]
    public void A_saved_world_in_the_middle_of_its_first_day_opens_at_once()
    {
        AppDelegate.SaveDefaultValues();
        QVArchiver.Save(true, QVConstants.QVHasGivenGDPRConsentUDKey);
        var (young, old) = (new QVGame("Mars"), new QVGame("Venus"));
        foreach (var world in new[] { young, old }) world.hasStarted = true;
        young.tutorialStep = TutorialStep.NewCityPlacement;
        foreach (var world in new[] { young, old }) world.saveGame(false);

        AppDelegate.Open(young.gameID);
        Step(0.1);
        Assert.Equal((nameof(NewCityPlacementViewController), young.gameID), (Scenes.Active, AppDelegate.currentGame.gameID));
        AppDelegate.Open(old.gameID);
        Step(6);
        Assert.Equal((nameof(GameViewController), old.gameID), (Scenes.Active, AppDelegate.currentGame.gameID));
    }

    void Start()
    {
        GameScenes.AddAll();
        AppDelegate.currentGame = new();
        Host.Open(nameof(AppDelegate));
        Step(1);
    }
}
