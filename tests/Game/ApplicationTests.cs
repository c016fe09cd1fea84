using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

/// <summary>The whole game, as it runs without a window.</summary>
public sealed class ApplicationTests : GameTest
{
    static QVGame InPlay => AppDelegate.currentGame;

    void Start()
    {
        AppDelegate.currentGame = new();
        Scenes.Load(nameof(AppDelegate));
        Step(0.1);
    }

    void StartFirstGame()
    {
        Start();
        Agree();
        Step(0.1);
    }

    /// <summary>The window closes, and the program is started again.</summary>
    void CloseAndStart()
    {
        Loop.Quit();
        Restart();
        Start();
    }

    static void Agree() => Notice.Open.Single().Give(Notice.Open.Single().Yes);

    [Fact]
    public void A_first_game_begins_on_Mars_when_the_player_has_agreed()
    {
        Start();
        Step(10);
        Assert.Equal(("Welcome to Verdanova!", ""), (Notice.Open.Single().Title, InPlay.planetName));
        Assert.False(QVArchiver.LoadBool(QVConstants.QVHasGivenGDPRConsentUDKey));
        Agree();
        Step(0.1);
        Assert.Equal(("GameViewController", "Mars", QVFaction.Gaians), (Scenes.Active, InPlay.planetName, InPlay.factionID));
        Assert.Equal((QVGameDifficulty.Normal, TutorialStep.OpeningCinematic, true), (InPlay.difficulty, InPlay.tutorialStep, InPlay.hasStarted));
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
        (world.money, QVArchiver.LoadAll().op) = (4321, 77); // nobody has saved these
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
}
