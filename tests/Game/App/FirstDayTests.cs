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
    /// <param name="isKilled">Nothing is saved at the end.</param>
    [Theory]
    [InlineData(1, 0, 0)]
    [InlineData(1, 0, 0, true)]
    [InlineData(3, 0, 60)]
    [InlineData(3, 1, 0)]
    [InlineData(3, 2, 60)]
    public void Whoever_closes_the_game_on_the_first_day_is_told_how_it_goes_on(int interval, int first, int minutes, bool isKilled = false)
    {
        Start();
        var player = new NewPlayer(Host);
        for (var step = TutorialStep.CitiesSection; step <= TutorialStep.ViewPlanet; step++)
        {
            player.PlayTo(step);
            Assert.True(AppDelegate.tutorialCurrentStep() >= step, string.Join('\n', player.Diary));
            if ((int)step % interval != first) continue;
            if (!isKilled) Loop.Quit();
            Restart();
            Clock.Advance(TimeSpan.FromMinutes(minutes));
            Start();
            Step(5);
        }
    }

    /// <summary>What she marks may still be on its way in, and all else is dark until it has been tapped.</summary>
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
            if (Scenes.FindComponent<NoviceCoursePlanetShow>() != null) continue; // she has led him into a dream
            Host.Tap("Canvas/SafeArea/HexField/centerButton");
            Step(1);
            Assert.True(Scenes.FindComponent<GameViewController>()!.buttonsOntopRow, $"{step}\n{string.Join('\n', player.Diary)}");
        }
    }

    /// <summary>Once in a player's life, though the game may be closed on the way.</summary>
    /// <param name="units">With the fewest, least of the screen is free beside the guide.</param>
    [Theory]
    [InlineData(720)]
    [InlineData(500)]
    public void The_first_biosphere_is_explained_to_its_end(int units)
    {
        QVArchiver.Save(units, QVConstants.QVScreenResolution);
        QVArchiver.Save(true, QVConstants.QVHasGivenGDPRConsentUDKey);
        KnowAllHints();
        new QVGame("Venus") { hasStarted = true }.saveGame(false); // where nobody knew of biospheres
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
        Assert.Equal((7, 6), Hear()); // one is a comfort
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
            NewGame.Choose(QVFaction.Gaians);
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
            AppDelegate.segueObjectValues[OrganismCreationViewController.OrganismKey] = new QVOrganism { kingdom = QVOrganismGeneType.KingdomLandMicros };
            Host.Open(nameof(OrganismCreationViewController));
            Step(1);
        }
    }

    /// <summary>Listens to so many messages, and sees what most of them speak of.</summary>
    (int Heard, int Seen) Hear(int most = int.MaxValue)
    {
        var (heard, seen) = (0, 0);
        while (heard < most && AppDelegate.tutorialPopup.Exists())
        {
            Step(1.5);
            var panel = AppDelegate.tutorialPopup.Get<QVMultipleMessagePopup>()!.popupView;
            if (panel.Parent!.Find("subject") is { } subject && !panel.Box.Contains(panel.Box.FromScreen(HeadlessHost.CenterOf(subject)))) seen++;
            if (++heard < most) Host.Tap(HeadlessHost.CenterOf(panel));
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
        (AppDelegate.currentGame, AppDelegate.hexButtonLastTapped) = (new(), null);
        Host.Open(nameof(AppDelegate));
        Step(1);
    }
}
