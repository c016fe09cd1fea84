using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

/// <summary>The tutorial in the whole game: from its first start, and after it was closed in the middle.</summary>
public class FirstDayTests : GameTest
{
    /// <summary>From the consent to "Good luck!".</summary>
    /// <param name="units">How many the screen has in width: with the fewest, least of it is free beside the guide.</param>
    [Theory]
    [InlineData(720)]
    [InlineData(500)]
    [InlineData(500, false, false, 1440)]
    [InlineData(500, false, false, 2400)]
    [InlineData(720, true)]
    [InlineData(720, false, true)]
    public void A_new_player_is_led_through_the_first_day(int units, bool prefersKeys = false, bool hesitates = false, int width = 1920)
    {
        Screen.Resize(width, 1080);
        QVArchiver.Save(units, QVConstants.QVScreenResolution);
        Start();
        var player = new NewPlayer(Host, prefersKeys, hesitates);
        player.PlayTo(TutorialStep.ViewPlanet);
        Assert.True(AppDelegate.tutorialCurrentStep() >= TutorialStep.ViewPlanet, string.Join('\n', player.Diary));
    }

    /// <summary>What is missing at one step may show only at the next but one: so there are days with fewer breaks, too.</summary>
    /// <param name="minutes">In which the first homes may be finished.</param>
    [Theory]
    [InlineData(1, 0, 0)]
    [InlineData(3, 0, 60)]
    [InlineData(3, 1, 0)]
    [InlineData(3, 2, 60)]
    public void Whoever_closes_the_game_on_the_first_day_is_told_how_it_goes_on(int interval, int first, int minutes)
    {
        Start();
        var player = new NewPlayer(Host);
        for (var step = TutorialStep.CitiesSection; step <= TutorialStep.ViewPlanet; step++)
        {
            player.PlayTo(step);
            Assert.True(AppDelegate.tutorialCurrentStep() >= step, string.Join('\n', player.Diary));
            if ((int)step % interval != first) continue;
            Loop.Quit();
            Restart();
            Clock.Advance(TimeSpan.FromMinutes(minutes));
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
