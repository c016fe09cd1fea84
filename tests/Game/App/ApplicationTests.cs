using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

/// <summary>Tests the whole game without a window.</summary>
public sealed class ApplicationTests : GameTest
{
    static QVGame CurrentWorld => AppDelegate.currentGame;

    public ApplicationTests() => KnowAllHints();

    void Start()
    {
        AppDelegate.currentGame = new();
        GameScenes.AddAll();
        Scenes.Load(nameof(AppDelegate));
        Step(0.1);
    }

    void StartFirstGame()
    {
        Start();
        GiveConsent();
        Step(0.1);
    }

    /// <summary>Closes the window, and then starts the game again.</summary>
    void CloseAndStart()
    {
        Loop.Quit();
        Restart();
        Start();
    }

    void GiveConsent()
    {
        Step(0.6); // a new popup ignores taps for half a second
        Host.Tap("QVPermissionPopup/popupView/yesButton");
        Step(0.2);
    }

    [Fact]
    public void The_first_game_starts_on_Mars_after_the_player_has_given_consent()
    {
        Start();
        Step(10);
        Assert.Equal((true, ""), (AppDelegate.gdprPopup.Exists(), CurrentWorld.planetName));
        Assert.False(QVArchiver.LoadBool(QVConstants.QVHasGivenGDPRConsentUDKey));

        GiveConsent();
        Step(0.1);
        Assert.Equal(("GameViewController", "Mars", QVFaction.Gaians),
            (Scenes.Active, CurrentWorld.planetName, CurrentWorld.factionID));
        Assert.Equal((QVGameDifficulty.Normal, TutorialStep.WelcomeAndTapPopulation, true),
            (CurrentWorld.difficulty, CurrentWorld.tutorialStep, CurrentWorld.hasStarted));
        Assert.True(QVArchiver.LoadBool(QVConstants.QVHasGivenGDPRConsentUDKey));

        Step(4);
        Assert.Equal(CurrentWorld.gameID, QVArchiver.AllGames().Single().gameID);
    }

    [Fact]
    public void A_world_advances_every_two_seconds_but_not_while_it_is_paused()
    {
        StartFirstGame();
        Step(60);
        Assert.InRange(CurrentWorld.increments, 29, 30);

        var incrementsBefore = CurrentWorld.increments;
        CurrentWorld.paused = true;
        Step(60);
        Assert.Equal(incrementsBefore, CurrentWorld.increments);

        CurrentWorld.paused = false;
        Step(20);
        Assert.InRange(CurrentWorld.increments - incrementsBefore, 9, 10);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_current_world_is_saved_and_restored_when_the_window_closes(bool isPaused)
    {
        StartFirstGame();
        Step(10);
        var world = CurrentWorld;
        world.tutorialStep = TutorialStep.Infinity;
        world.paused = isPaused;
        world.money = 4321;
        QVArchiver.LoadAll().op = 77; // unsaved changes

        CloseAndStart();
        Assert.Equal((world.gameID, 4321, isPaused), (CurrentWorld.gameID, CurrentWorld.money, CurrentWorld.paused));
        Assert.Equal((77, "GameViewController"), (QVArchiver.LoadAll().op, Scenes.Active));
        Assert.Empty(Notice.Open);
        Assert.NotSame(world, CurrentWorld);
    }

    [Fact]
    public void Switching_worlds_saves_the_previous_one()
    {
        StartFirstGame();
        var mars = CurrentWorld;
        mars.tutorialStep = TutorialStep.Infinity;
        mars.money = 4321;
        AppDelegate.setCurrentGame(new("Venus") { hasStarted = true }, true);
        Step(10);

        CloseAndStart();
        Assert.Equal("Venus", CurrentWorld.planetName);
        Assert.Equal(["Venus", "Mars"], AppDelegate.savedGamesList().Select(saved => saved.planetName));
        Assert.Equal(4321, AppDelegate.savedGamesList()[1].game.money);
    }

    [Fact]
    public void A_world_in_the_tutorial_continues_at_once_after_a_restart()
    {
        StartFirstGame();
        Step(4);
        CurrentWorld.tutorialStep = TutorialStep.TapResearch;
        CurrentWorld.paused = true;
        var incrementsBefore = CurrentWorld.increments;

        Loop.Quit();
        Restart();
        Clock.Advance(TimeSpan.FromDays(1)); // a paused world must not catch up on this day
        Start();
        Assert.Equal(("GameViewController", false), (Scenes.Active, CurrentWorld.paused));

        Step(4);
        Assert.InRange(CurrentWorld.increments - incrementsBefore, 1, 2);
    }

    [Fact]
    public void The_welcome_notice_appears_after_a_night_away()
    {
        StartFirstGame();
        Step(4);
        CurrentWorld.tutorialStep = TutorialStep.Infinity;
        CurrentWorld.effects.AddEvent("Tax", Effect.Money, 3);
        Loop.Quit();
        Restart();
        Clock.Advance(TimeSpan.FromHours(8));
        Start();
        Assert.Contains(Notice.Open, static notice => notice.Name == "WelcomeBackPopup");
    }

    [Fact]
    public void Loading_the_first_scene_again_changes_nothing()
    {
        StartFirstGame();
        var app = AppDelegate.Instance;
        var music = AppDelegate.audioSource;
        var world = CurrentWorld;
        QVArchiver.Save(false, QVConstants.QVMusicPreferenceUDKey);

        Scenes.Load(nameof(AppDelegate));
        Step(10);
        AppDelegate.SaveDefaultValues();
        Assert.Equal((app, music, world), (Scenes.FindComponents<AppDelegate>().Single(), AppDelegate.audioSource, CurrentWorld));
        Assert.False(QVArchiver.LoadBool(QVConstants.QVMusicPreferenceUDKey));
        Assert.InRange(CurrentWorld.increments, 4, 5); // a second timer would double this
    }

    [Theory]
    [InlineData("data_Mars*.dat")]
    [InlineData("data*.dat")]
    public void Unreadable_saves_are_moved_aside_and_kept(string filePattern)
    {
        StartFirstGame();
        Step(4);
        Loop.Quit();
        Restart();

        var files = Directory.GetFiles(QVArchiver.ArchivePath(), filePattern).Where(file => new FileInfo(file).Length > 0)
            .ToArray();
        foreach (var file in files)
            File.WriteAllText(file, "This is something else.");

        Start();
        Assert.Contains("126", Notice.Open.Single().Text);
        Assert.Equal(0, QVArchiver.CountGames());

        Step(0.6);
        Host.Tap("ErrorPopup/popupView");
        Step(0.2);
        GiveConsent();
        Step(4);
        Assert.Equal("Mars", QVArchiver.AllGames().Single().planetName);

        var backupFolder = Directory.GetDirectories(Device.DataFolder, "SavedData *").Single();
        Assert.Equal(files.Count(file => Path.GetFileName(file).StartsWith("data_Mars")),
            Directory.GetFiles(backupFolder, "data_Mars*").Length);

        CloseAndStart();
        Assert.Empty(Notice.Open);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_world_that_cannot_be_opened_is_kept_and_does_not_block_the_game(bool failsInHub)
    {
        StartFirstGame();
        Step(4);
        var saved = QVArchiver.LoadGame(CurrentWorld.gameID)!;
        QVArchiver.FinishWriting();
        var contentBefore = File.ReadAllBytes(QVArchiver.DataPath(saved.gameID));

        saved.game.tutorialStep = TutorialStep.Infinity;
        if (failsInHub)
            saved.game.currentMissions.Add(null!);
        else
            saved.game.cities.Add(null!);

        AppDelegate.Open(saved.game);
        Step(4);
        Assert.Contains("127", Notice.Open.Single().Text);

        Host.Tap("ErrorPopup/popupView");
        Step(4);
        Loop.Quit();
        Assert.Equal((nameof(MainMenu), ""), (Scenes.Active, CurrentWorld.planetName));
        Assert.Equal([saved.gameID], QVArchiver.LoadAll().gameIDEntries);

        if (!failsInHub)
            Assert.Equal(contentBefore, File.ReadAllBytes(QVArchiver.DataPath(saved.gameID)));
    }

    [Fact]
    public void The_current_world_survives_the_loss_of_all_saves()
    {
        StartFirstGame();
        Step(4);
        var lostWorld = CurrentWorld;
        Directory.CreateDirectory(TextureFiles.Folder);
        AppDelegate.HandleFatalErrorAndStartNewGame();
        AppDelegate.HandleFatalErrorAndStartNewGame();
        Step(10);
        Assert.True(lostWorld.paused);

        Scenes.Load(nameof(GameViewController)); // shows the error message again
        Step(1);
        Assert.Equal(1, QVArchiver.CountGames()); // nothing changes until the player has read the message

        AppDelegate.hexButtonLastTapped = "centerButton";
        Host.Tap("ErrorPopup/popupView");
        Step(0.2);
        Step(0.1);
        Assert.Equal(0, QVArchiver.CountGames());

        GiveConsent();
        Step(4);
        Assert.Equal([CurrentWorld.gameID, lostWorld.gameID], AppDelegate.savedGamesList().Select(saved => saved.gameID));
        Assert.All(AppDelegate.savedGamesList(), saved => Assert.False(saved.isPaused));
        Assert.True(Directory.Exists(TextureFiles.Folder));
        Assert.Null(AppDelegate.hexButtonLastTapped); // the tutorial can't continue if the panel that it asks for is already open
    }

    [Fact]
    public void The_first_game_starts_even_if_nothing_can_be_saved()
    {
        var usualPlatform = Device.Platform;
        QVArchiver.LoadAll();
        Restart();
        Device.Platform = new Platform(QVArchiver.DataPath("")); // a file instead of a folder, so nothing can be written there

        Start();
        GiveConsent();
        Step(4);
        Assert.Equal(("GameViewController", "Mars"), (Scenes.Active, CurrentWorld.planetName));
        Assert.Contains("125", Notice.Open.Single().Text); // was hidden behind the consent popup until now
        Assert.NotNull(Scenes.Find("ErrorPopup"));
        Assert.InRange(CurrentWorld.increments, 1, 2);
        Assert.Equal((1, 1), (QVArchiver.CountGames(), QVArchiver.LoadAll().deviceIDs.Count));

        Restart();
        Device.Platform = usualPlatform;
    }

    [Fact]
    public void A_failed_start_is_reported_after_a_minute()
    {
        Start();
        Step(300);
        Assert.Null(Scenes.Find("SafeArea/Text")); // no error while the player is still reading the consent popup

        AppDelegate.gdprPopup!.Destroy();
        Step(59);
        Assert.Null(Scenes.Find("SafeArea/Text"));

        Step(2);
        Assert.Equal(AppDelegate.playerID, Scenes.Find("SafeArea/Text")!.Get<Label>()!.Text);
        Assert.Equal(32, AppDelegate.playerID.Length);
    }
}
