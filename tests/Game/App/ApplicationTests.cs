using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

/// <summary>Tests the whole game without a window.</summary>
public sealed class ApplicationTests : GameTest
{
    static QVGame InPlay => AppDelegate.currentGame;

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
        Agree();
        Step(0.1);
    }

    /// <summary>Closes the window, and then starts the game again.</summary>
    void CloseAndStart()
    {
        Loop.Quit();
        Restart();
        Start();
    }

    void Agree()
    {
        Step(0.6); // a new popup ignores taps for half a second
        Host.Tap("QVPermissionPopup/popupView/yesButton");
        Step(0.2);
    }

    [Fact]
    public void A_first_game_begins_on_Mars_when_the_player_has_agreed()
    {
        Start();
        Step(10);
        Assert.Equal((true, ""), (AppDelegate.gdprPopup.Exists(), InPlay.planetName));
        Assert.False(QVArchiver.LoadBool(QVConstants.QVHasGivenGDPRConsentUDKey));
        Agree();
        Step(0.1);
        Assert.Equal(("GameViewController", "Mars", QVFaction.Gaians), (Scenes.Active, InPlay.planetName, InPlay.factionID));
        Assert.Equal((QVGameDifficulty.Normal, TutorialStep.WelcomeAndTapPopulation, true),
            (InPlay.difficulty, InPlay.tutorialStep, InPlay.hasStarted));
        Assert.True(QVArchiver.LoadBool(QVConstants.QVHasGivenGDPRConsentUDKey));
        Step(4);
        Assert.Equal(InPlay.gameID, QVArchiver.AllGames().Single().gameID);
    }

    [Fact]
    public void A_world_advances_every_two_seconds_but_not_while_it_is_paused()
    {
        StartFirstGame();
        Step(60);
        Assert.InRange(InPlay.increments, 29, 30);
        var then = InPlay.increments;
        InPlay.paused = true;
        Step(60);
        Assert.Equal(then, InPlay.increments);
        InPlay.paused = false;
        Step(20);
        Assert.InRange(InPlay.increments - then, 9, 10);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_is_in_play_when_the_window_closes_is_there_again(bool isPaused)
    {
        StartFirstGame();
        Step(10);
        var world = InPlay;
        world.tutorialStep = TutorialStep.Infinity;
        world.paused = isPaused;
        world.money = 4321;
        QVArchiver.LoadAll().op = 77; // unsaved changes
        CloseAndStart();
        Assert.Equal((world.gameID, 4321, isPaused), (InPlay.gameID, InPlay.money, InPlay.paused));
        Assert.Equal((77, "GameViewController"), (QVArchiver.LoadAll().op, Scenes.Active));
        Assert.Empty(Notice.Open);
        Assert.NotSame(world, InPlay);
    }

    [Fact]
    public void Another_world_takes_over_and_the_first_one_waits()
    {
        StartFirstGame();
        var mars = InPlay;
        mars.tutorialStep = TutorialStep.Infinity;
        mars.money = 4321;
        AppDelegate.setCurrentGame(new("Venus") { hasStarted = true }, true);
        Step(10);
        CloseAndStart();
        Assert.Equal("Venus", InPlay.planetName);
        Assert.Equal(["Venus", "Mars"], AppDelegate.savedGamesList().Select(saved => saved.planetName));
        Assert.Equal(4321, AppDelegate.savedGamesList()[1].game.money);
    }

    [Fact]
    public void A_world_in_the_middle_of_the_tutorial_runs_on_at_once()
    {
        StartFirstGame();
        Step(4);
        InPlay.tutorialStep = TutorialStep.TapResearch;
        InPlay.paused = true;
        var increments = InPlay.increments;
        Loop.Quit();
        Restart();
        Clock.Advance(TimeSpan.FromDays(1)); // a paused world must not catch up on this day
        Start();
        Assert.Equal(("GameViewController", false), (Scenes.Active, InPlay.paused));
        Step(4);
        Assert.InRange(InPlay.increments - increments, 1, 2);
    }

    [Fact]
    public void Whoever_comes_back_meets_no_screen_from_before_the_night()
    {
        StartFirstGame();
        Step(4);
        InPlay.tutorialStep = TutorialStep.Infinity;
        InPlay.effects.AddEvent("Tax", Effect.Money, 3);
        Loop.Quit();
        Restart();
        Clock.Advance(TimeSpan.FromHours(8));
        Start();
        Assert.Contains(Notice.Open, static notice => notice.Name == "WelcomeBackPopup");
    }

    [Fact]
    public void There_is_one_application_whose_settings_stay()
    {
        StartFirstGame();
        var app = AppDelegate.Instance;
        var music = AppDelegate.audioSource;
        var world = InPlay;
        QVArchiver.Save(false, QVConstants.QVMusicPreferenceUDKey);
        Scenes.Load(nameof(AppDelegate));
        Step(10);
        AppDelegate.SaveDefaultValues();
        Assert.Equal((app, music, world), (Scenes.FindComponents<AppDelegate>().Single(), AppDelegate.audioSource, InPlay));
        Assert.False(QVArchiver.LoadBool(QVConstants.QVMusicPreferenceUDKey));
        Assert.InRange(InPlay.increments, 4, 5); // a second timer would double this
    }

    [Theory]
    [InlineData("data_Mars*.dat")]
    [InlineData("data*.dat")]
    public void Saves_that_cannot_be_read_are_kept_for_better_days(string damaged)
    {
        StartFirstGame();
        Step(4);
        Loop.Quit();
        Restart();
        var files = Directory.GetFiles(QVArchiver.ArchivePath(), damaged).Where(file => new FileInfo(file).Length > 0).ToArray();
        foreach (var file in files)
            File.WriteAllText(file, "This is something else.");
        Start();
        Assert.Contains("126", Notice.Open.Single().Text);
        Assert.Equal(0, QVArchiver.CountGames());
        Step(0.6);
        Host.Tap("ErrorPopup/popupView");
        Step(0.2);
        Agree();
        Step(4);
        Assert.Equal("Mars", QVArchiver.AllGames().Single().planetName);
        var aside = Directory.GetDirectories(Device.DataFolder, "SavedData *").Single();
        Assert.Equal(files.Count(file => Path.GetFileName(file).StartsWith("data_Mars")),
            Directory.GetFiles(aside, "data_Mars*").Length);
        CloseAndStart();
        Assert.Empty(Notice.Open);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_world_that_fails_to_open_stays_and_leaves_the_way_to_others(bool isFirstSeenByHub)
    {
        StartFirstGame();
        Step(4);
        var saved = QVArchiver.LoadGame(InPlay.gameID)!;
        QVArchiver.FinishWriting();
        var file = File.ReadAllBytes(QVArchiver.DataPath(saved.gameID));
        saved.game.tutorialStep = TutorialStep.Infinity;
        if (isFirstSeenByHub)
            saved.game.currentMissions.Add(null!);
        else
            saved.game.cities.Add(null!);
        AppDelegate.Open(saved.game);
        Step(4);
        Assert.Contains("127", Notice.Open.Single().Text);
        Host.Tap("ErrorPopup/popupView");
        Step(4);
        Loop.Quit();
        Assert.Equal((nameof(MainMenu), ""), (Scenes.Active, InPlay.planetName));
        Assert.Equal([saved.gameID], QVArchiver.LoadAll().gameIDEntries);
        if (!isFirstSeenByHub)
            Assert.Equal(file, File.ReadAllBytes(QVArchiver.DataPath(saved.gameID)));
    }

    [Fact]
    public void When_all_saves_have_vanished_the_world_in_play_is_what_remains()
    {
        StartFirstGame();
        Step(4);
        var lost = InPlay;
        Directory.CreateDirectory(TextureFiles.Folder);
        AppDelegate.HandleFatalErrorAndStartNewGame();
        AppDelegate.HandleFatalErrorAndStartNewGame();
        Step(10);
        Assert.True(lost.paused);
        Scenes.Load(nameof(GameViewController)); // shows the error message again
        Step(1);
        Assert.Equal(1, QVArchiver.CountGames()); // nothing changes until the player has read the message
        Host.Tap("ErrorPopup/popupView");
        Step(0.2);
        Step(0.1);
        Assert.Equal(0, QVArchiver.CountGames());
        Agree();
        Step(4);
        Assert.Equal([InPlay.gameID, lost.gameID], AppDelegate.savedGamesList().Select(saved => saved.gameID));
        Assert.All(AppDelegate.savedGamesList(), saved => Assert.False(saved.isPaused));
        Assert.True(Directory.Exists(TextureFiles.Folder));
    }

    [Fact]
    public void Where_nothing_can_be_written_the_first_game_begins_all_the_same()
    {
        var here = Device.Platform;
        QVArchiver.LoadAll();
        Restart();
        Device.Platform = new Platform(QVArchiver.DataPath("")); // a file instead of a folder, so nothing can be written there
        Start();
        Agree();
        Step(4);
        Assert.Equal(("GameViewController", "Mars"), (Scenes.Active, InPlay.planetName));
        Assert.Contains("125", Notice.Open.Single().Text); // was hidden behind the consent popup until now
        Assert.NotNull(Scenes.Find("ErrorPopup"));
        Assert.InRange(InPlay.increments, 1, 2);
        Assert.Equal((1, 1), (QVArchiver.CountGames(), QVArchiver.LoadAll().deviceIDs.Count));
        Restart();
        Device.Platform = here;
    }

    [Fact]
    public void Only_a_start_that_comes_to_nothing_is_reported()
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
