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
    public void A_new_player_is_led_through_the_first_day(int units, bool prefersKeys = false, bool hesitates = false,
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
    public void Whoever_closes_the_game_on_the_first_day_is_told_how_it_goes_on(int interval, int first, int minutes,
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
    public void Whatever_the_guide_says_after_a_start_the_hub_can_be_used()
    {
        QVArchiver.Save(true, QVConstants.QVHasGivenGDPRConsentUDKey);
        KnowAllHints();
        AppDelegate.currentGame = new("Mars") { hasStarted = true, firstTimeInGame = false, isUsingBiospheres = true };
        foreach (var step in Enum.GetValues<TutorialStep>().Where(static step => step >= TutorialStep.GoodLuck))
        {
            AppDelegate.currentGame.tutorialStep = step;
            AppDelegate.currentGame.saveGame(false);
            Restart();
            Start();
            Step(5);
            var player = new NewPlayer(Host);
            player.Obey();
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
    public void The_first_biosphere_is_explained_to_its_end(int units)
    {
        QVArchiver.Save(units, QVConstants.QVScreenResolution);
        QVArchiver.Save(true, QVConstants.QVHasGivenGDPRConsentUDKey);
        KnowAllHints();
        new QVGame("Venus") { hasStarted = true }.saveGame(false); // an existing world without a biosphere
        Start();
        Begin();
        var unopened = AppDelegate.currentGame;
        Begin();
        OpenBiosphere();
        Assert.Equal((1, 1), Hear(1));
        Reopen();
        OpenBiosphere();
        Assert.Equal((3, 3), Hear());
        Reopen();
        OpenBiosphere();
        Assert.Equal((0, 0), Hear());
        Design();
        Assert.Equal((2, 2), Hear(2));
        Reopen();
        Design();
        Assert.Equal((7, 6), Hear()); // one message highlights nothing
        Design();
        Assert.Equal((0, 0), Hear());

        AppDelegate.Open(unopened.gameID);
        Step(5);
        OpenBiosphere();
        Assert.Equal((0, 0), Hear());
        Begin();
        OpenBiosphere();
        Assert.Equal((0, 0), Hear());

        void Begin()
        {
            NewGame.planetName = "Mars";
            NewGame.ChooseFaction(QVFaction.Gaians);
            Host.Open(NewGame.Begin(QVGameDifficulty.Normal, isUsingBiospheres: true));
            Step(5);
        }

        void Reopen()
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

        void Design()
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
    (int Heard, int Seen) Hear(int maximum = int.MaxValue)
    {
        var heard = 0;
        var seen = 0;
        while (heard < maximum && AppDelegate.tutorialPopup.Exists())
        {
            Step(1.5);
            var panel = AppDelegate.tutorialPopup.Get<QVMultipleMessagePopup>()!.popupView;
            if (panel.Parent!.Find("subject") is { } subject
                && !panel.Box.Contains(panel.Box.FromScreen(HeadlessHost.CenterOf(subject))))
                seen++;
            if (++heard < maximum)
                Host.Tap(HeadlessHost.CenterOf(panel));
            Step(0.3);
        }
        return (heard, seen);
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
        if (hasCity)
            world.cities.Add(new("Kasei", 0.6, 0.4));
        world.hasStarted = true;
        world.tutorialStep = step;
        QVArchiver.Save(true, QVConstants.QVHasGivenGDPRConsentUDKey);
        world.saveGame(false);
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
    public void A_saved_world_in_the_middle_of_its_first_day_opens_at_once()
    {
        AppDelegate.SaveDefaultValues();
        QVArchiver.Save(true, QVConstants.QVHasGivenGDPRConsentUDKey);
        var young = new QVGame("Mars");
        var old = new QVGame("Venus");
        foreach (var world in new[] { young, old })
            world.hasStarted = true;
        young.tutorialStep = TutorialStep.NewCityPlacement;
        foreach (var world in new[] { young, old })
            world.saveGame(false);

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
        AppDelegate.hexButtonLastTapped = null;
        Host.Open(nameof(AppDelegate));
        Step(1);
    }
}
