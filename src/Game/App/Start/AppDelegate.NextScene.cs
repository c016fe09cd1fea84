using System.Collections;

namespace Verdanova.Game;

// Which world is played next.
public sealed partial class AppDelegate
{
    /// <summary>
    /// Opens the world that was saved last or, where there is none, a first one. A soft refresh stays in the world, but reads it
    /// again.
    /// </summary>
    public static void LoadNextScene(bool softRefresh, bool savePreviousGame)
    {
        Trace("AppDelegate.LoadNextScene", true);
        var isThere = softRefresh && QVArchiver.LoadAll().gameIDEntries.Contains(currentGame.gameID);
        var saved = isThere && QVArchiver.LoadGame(currentGame.gameID) is { planetName: not "" } same ? same : QVArchiver.LastGame();
        if (saved == null) StartWithoutSaves();
        else
        {
            Trace("QVArchiver.CountGames() > 0", true);
            Trace(softRefresh ? "Soft refreshing scene" : "Hard refreshing scene");
            Open(saved.game, softRefresh || savePreviousGame);
        }
        playNextSong();
        if (!Instance.IsRunning(nameof(incrementGame))) Instance.Repeat(incrementGame, 1, QVConstants.QVGameIncrementTimeInterval);
        Trace("AppDelegate.Start finished", true);
    }

    public static void setCurrentGame(QVGame game, bool savePreviousGame)
    {
        Ashgrove.Log($"Setting current game to {game.gameID}");
        currentGame.TakeBackOffer();
        // The same world, read again, has been replaced on the disk: the one in memory must not come back.
        if (savePreviousGame && currentGame.gameID != game.gameID) currentGame.saveGame(false);
        CloseWorldNotices();
        segueObjectValues.Clear(); // what screens have left for each other is about the world that is left, too
        if (currentWorldSphere.Exists()) currentWorldSphere.gameID = null; // its places may be others, also on the same world
        currentGame = game;
        QVFacility.facilities.Clear();
        QVArchiver.Save(0, QVConstants.QVPreferredResourceUDKey);
        game.TranslateNames();
        game.checkForCompletedConstruction();
        game.saveGame(false);
        Carrow.UpdateSupport(showPopup: true, downloadImmediately: true);
    }

    /// <summary>
    /// Goes on with a saved world, on the hub or where its tutorial was left. No screen stays, also if it was open on this very
    /// world: it would go on with a city that nobody plays any more.
    /// </summary>
    public static void Open(QVGame world, bool savePreviousGame = true) => TryOpenWorld(() =>
    {
        setCurrentGame(world, savePreviousGame);
        if (!hasCompletedTutorial())
        {
            TutorialStepLoad(world);
            return;
        }
        OpenHub(1);
        GlobalCoroutines.Start(CatchUpAfterLoading());
    });

    /// <summary>As soon as the hub is there: nobody is to touch or read anything that then is covered by what has happened meanwhile.</summary>
    static IEnumerator CatchUpAfterLoading()
    {
        yield return Wait.Until(static () => !Scenes.IsLoading);
        yield return null;
        incrementGame();
    }

    /// <summary>Saves that cannot be read any more are kept, out of the way of the new ones.</summary>
    static void StartWithoutSaves()
    {
        Trace("QVArchiver.CountGames() = 0", true);
        if (QVArchiver.SetAsideUnreadable())
            ErrorManager.ShowErrorPopup("Saved games could not be read", 126, Ask);
        else Ask();

        static void Ask() => ShowGDPRPopup(StartFirstGame);
    }

    static void StartFirstGame()
    {
        Trace("GDPR Accepted Block", true);
        var setup = VNRemoteResources.Instance.GameSetup;
        var world = new QVGame("Mars");
        setCurrentGame(world, true);
        world.SetupPlanetSpecifics();
        world.setFaction((QVFaction)NXUtils.GetValue(setup, "faction_first_game", 0));
        world.activateTutorial();
        Trace("Activate tutorial", true);
        world.difficulty = (QVGameDifficulty)NXUtils.GetValue(setup, "game_difficulty_first_game", 0);
        QVFacility.facilities.Clear(); // their prices and times go by the difficulty
        world.saveGame(false);
        Trace("Game saved", true);
        OpenHub(2);
    }

    static void OpenHub(int transition)
    {
        Trace($"Start Scene Transition {transition}");
        Scenes.Load(nameof(GameViewController));
        Trace($"End Scene Transition {transition}");
    }

    /// <summary>A world in the middle of the tutorial runs on, and opens on the screen that the player has to learn.</summary>
    static void TutorialStepLoad(QVGame world)
    {
        Trace("Begin TutorialStepLoad()");
        CarrowViewController.carrowPauseOverride = false;
        world.paused = false;
        world.Start();
        incrementGame(); // what was to be done may have been finished meanwhile
        TutorialRedirector.LoadIntoCurrentTutorialStep(world.tutorialStep);
        Trace("End TutorialStepLoad()");
    }
}
