using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

/// <summary>Tests the tutorial in the running game, from the first start and after closing the game halfway through.</summary>
public class FirstDayTests : GameTest
{
    /// <summary>Tests that a new player can get from the consent popup to the end of the tutorial.</summary>
    /// <param name="units">
    /// The width of the screen, in interface units. With fewer units, the tutorial's messages cover more of the screen.
    /// </param>
    [Theory]
    [InlineData(720)]
    [InlineData(500)]
    [InlineData(500, false, false, 1440)]
    [InlineData(500, false, false, 2400)]
    [InlineData(720, true)]
    [InlineData(720, false, true)]
    public void A_new_player_can_complete_the_tutorial(int units, bool prefersKeys = false, bool hesitates = false,
        int width = 1920)
    {
        Screen.Resize(width, 1080);
        QVArchiver.Save(units, QVConstants.QVScreenResolution);
        Start();
        var player = new NewPlayer(Host, prefersKeys, hesitates);
        player.PlayTo(TutorialStep.ViewPlanet);
        Assert.True(AppDelegate.tutorialCurrentStep() >= TutorialStep.ViewPlanet, string.Join('\n', player.Diary));
    }

    /// <summary>
    /// Tests that the tutorial can be continued after closing the game at any step. Some runs close it after every step, others
    /// only after every third one, because a problem may not show until two steps later.
    /// </summary>
    /// <param name="minutes">How long the game stays closed each time. An hour is enough to finish the first homes.</param>
    /// <param name="isKilled">Whether the game ends without a chance to save.</param>
    [Theory]
    [InlineData(1, 0, 0)]
    [InlineData(1, 0, 0, true)]
    [InlineData(3, 0, 60)]
    [InlineData(3, 1, 0)]
    [InlineData(3, 2, 60)]
    public void The_tutorial_can_be_continued_after_closing_the_game_at_any_step(int interval, int first, int minutes,
        bool isKilled = false)
    {
        Start();
        var player = new NewPlayer(Host);
        for (var step = TutorialStep.CitiesSection; step <= TutorialStep.ViewPlanet; step++)
        {
            player.PlayTo(step);
            Assert.True(AppDelegate.tutorialCurrentStep() >= step, string.Join('\n', player.Diary));
            if ((int)step % interval != first) continue;

            if (!isKilled)
                Loop.Quit();
            Restart();
            Clock.Advance(TimeSpan.FromMinutes(minutes));
            Start();
            Step(5);
        }
    }

    /// <summary>
    /// Tests that the hub can be used if the game is started at any of the tutorial's later steps. The tutorial may highlight a
    /// control that is still sliding in, and blocks the rest of the screen until the player taps it.
    /// </summary>
    [Fact]
    public void The_hub_can_be_used_after_starting_at_any_later_tutorial_step()
    {
        QVArchiver.Save(true, QVConstants.QVHasGivenGDPRConsentUDKey);
        KnowAllHints();
        AppDelegate.currentGame = new("Mars") { hasStarted = true, firstTimeInGame = false, isUsingBiospheres = true };
        foreach (var step in Enum.GetValues<TutorialStep>().Where(static step => step >= TutorialStep.GoodLuck))
        {
            AppDelegate.currentGame.tutorialStep = step;
            AppDelegate.currentGame.SaveChange();
            Restart();
            Start();
            Step(5);
            var player = new NewPlayer(Host);
            player.FollowTutorial();
            if (Scenes.FindComponent<NoviceCoursePlanetShow>() != null) continue; // the tutorial has started the dream

            Host.Tap("Canvas/SafeArea/HexField/centerButton");
            Step(1);
            Assert.True(Scenes.FindComponent<GameViewController>()!.buttonsOntopRow,
                $"{step}\n{string.Join('\n', player.Diary)}");
        }
    }

    /// <summary>
    /// Tests that a player sees the whole biosphere tutorial exactly once, even if the game is closed halfway through.
    /// </summary>
    /// <param name="units">
    /// The width of the screen, in interface units. With fewer units, the tutorial's messages cover more of the screen.
    /// </param>
    [Theory]
    [InlineData(720)]
    [InlineData(500)]
    public void The_biosphere_tutorial_is_shown_completely_and_once(int units)
    {
        QVArchiver.Save(units, QVConstants.QVScreenResolution);
        QVArchiver.Save(true, QVConstants.QVHasGivenGDPRConsentUDKey);
        KnowAllHints();
        new QVGame("Venus") { hasStarted = true }.SaveChange(); // an existing world without a biosphere

        Start();
        BeginBiosphereGame();
        var worldWithUnopenedBiosphere = AppDelegate.currentGame;
        BeginBiosphereGame();
        OpenBiosphere();
        Assert.Equal((1, 1), ReadMessages(1));

        RestartGame();
        OpenBiosphere();
        Assert.Equal((3, 3), ReadMessages());

        RestartGame();
        OpenBiosphere();
        Assert.Equal((0, 0), ReadMessages());

        OpenSpeciesDesign();
        Assert.Equal((2, 2), ReadMessages(2));

        RestartGame();
        OpenSpeciesDesign();
        Assert.Equal((7, 6), ReadMessages()); // one message highlights nothing

        OpenSpeciesDesign();
        Assert.Equal((0, 0), ReadMessages());

        AppDelegate.Open(worldWithUnopenedBiosphere.gameID);
        Step(5);
        OpenBiosphere();
        Assert.Equal((0, 0), ReadMessages());

        BeginBiosphereGame();
        OpenBiosphere();
        Assert.Equal((0, 0), ReadMessages());

        void BeginBiosphereGame()
        {
            NewGame.planetName = "Mars";
            NewGame.ChooseFaction(QVFaction.Gaians);
            Host.Open(NewGame.Begin(QVGameDifficulty.Normal, isUsingBiospheres: true));
            Step(5);
        }

        void RestartGame()
        {
            Loop.Quit();
            Restart();
            Start();
            Step(5);
        }

        void OpenBiosphere()
        {
            Host.Tap("Canvas/SafeArea/HexField/bottomRightButton");
            Step(2);
            Assert.NotNull(Scenes.FindComponent<BiosphereTableViewController>());
        }

        void OpenSpeciesDesign()
        {
            AppDelegate.segueObjectValues[OrganismCreationViewController.OrganismKey] =
                new QVOrganism { kingdom = QVOrganismGeneType.KingdomLandMicros };
            Host.Open(nameof(OrganismCreationViewController));
            Step(1);
        }
    }

    /// <summary>
    /// Reads the tutorial's messages, up to a maximum number. Returns how many were read, and how many of them highlighted a part
    /// of the screen without covering it.
    /// </summary>
    (int Heard, int Seen) ReadMessages(int maximum = int.MaxValue)
    {
        var messagesRead = 0;
        var highlightsSeen = 0;
        while (messagesRead < maximum && AppDelegate.tutorialPopup.Exists())
        {
            Step(1.5);
            var panel = AppDelegate.tutorialPopup.Get<QVMultipleMessagePopup>()!.popupView;
            if (panel.Parent!.Find("subject") is { } subject
                && !panel.Box.Contains(panel.Box.FromScreen(HeadlessHost.CenterOf(subject))))
                highlightsSeen++;
            if (++messagesRead < maximum)
                Host.Tap(HeadlessHost.CenterOf(panel));
            Step(0.3);
        }
        return (messagesRead, highlightsSeen);
    }

    [Theory]
    [InlineData(TutorialStep.WelcomeAndTapPopulation, false, nameof(GameViewController))]
    [InlineData(TutorialStep.UpgradingFacilitiesWithOP, true, nameof(ExamineCityViewController))]
    [InlineData(TutorialStep.ResearchSection, true, nameof(GameViewController))]
    [InlineData(TutorialStep.ViewPlanet, true, nameof(GameViewController))]
    public void A_restarted_game_continues_at_the_same_tutorial_step(TutorialStep step, bool hasCity, string scene)
    {
        var world = World();
        world.SetupPlanetSpecifics();
        world.setFaction(QVFaction.Gaians);
        world.activateTutorial();
        if (hasCity)
            world.cities.Add(new("Kasei", 0.6, 0.4));
        world.hasStarted = true;
        world.tutorialStep = step;
        QVArchiver.Save(true, QVConstants.QVHasGivenGDPRConsentUDKey);
        world.SaveChange();

        Restart();

        Start();
        Step(5);
        Assert.Equal((scene, world.gameID), (Scenes.Active, AppDelegate.currentGame.gameID));
    }

    /// <summary>
    /// Tests that a world opens as soon as the player chooses it, even in the middle of the tutorial, and that it stays open
    /// until the player chooses another one.
    /// </summary>
    [Fact]
    public void A_world_in_the_tutorial_opens_when_the_player_selects_it()
    {
        AppDelegate.SaveDefaultValues();
        QVArchiver.Save(true, QVConstants.QVHasGivenGDPRConsentUDKey);
        var worldInTutorial = new QVGame("Mars");
        var worldAfterTutorial = new QVGame("Venus");
        foreach (var world in new[] { worldInTutorial, worldAfterTutorial })
            world.hasStarted = true;
        worldInTutorial.tutorialStep = TutorialStep.NewCityPlacement;
        foreach (var world in new[] { worldInTutorial, worldAfterTutorial })
            world.SaveChange();

        AppDelegate.Open(worldInTutorial.gameID);
        Step(0.1);
        Assert.Equal((nameof(NewCityPlacementViewController), worldInTutorial.gameID),
            (Scenes.Active, AppDelegate.currentGame.gameID));

        AppDelegate.Open(worldAfterTutorial.gameID);
        Step(6);
        Assert.Equal((nameof(GameViewController), worldAfterTutorial.gameID), (Scenes.Active, AppDelegate.currentGame.gameID));
    }

    void Start()
    {
        GameScenes.AddAll();
        AppDelegate.currentGame = new();
        AppDelegate.hexButtonLastTapped = null;
        Host.Open(nameof(AppDelegate));
        Step(1);
    }
}
