using System.Collections;

namespace Verdanova.Game;

// Chooses the world that is played next, and opens it.
public sealed partial class AppDelegate
{
    /// <summary>
    /// Opens the world that was saved last or, if there is none, starts the first game. With a soft refresh, the current world
    /// is loaded again instead.
    /// </summary>
    public static void LoadNextScene(bool softRefresh, bool savePreviousGame)
    {
        Trace("AppDelegate.LoadNextScene", withMemory: true);
        var saved = (softRefresh ? FindSavedGame(currentGame.gameID) : null) ?? QVArchiver.LastGame();
        if (saved == null)
        {
            StartWithoutSaves();
        }
        else
        {
            Trace("QVArchiver.CountGames() > 0", withMemory: true);
            Trace(softRefresh ? "Soft refreshing scene" : "Hard refreshing scene");
            Open(saved.game, softRefresh || savePreviousGame);
        }

        playNextSong();
        if (!Instance.IsRunning(nameof(incrementGame)))
            Instance.Repeat(incrementGame, 1, QVConstants.QVGameIncrementTimeInterval);
        Trace("AppDelegate.Start finished", withMemory: true);
    }

    public static void setCurrentGame(QVGame game, bool savePreviousGame)
    {
        Ashgrove.Log($"Setting current game to {game.gameID}");
        currentGame.WithdrawOffer();

        // If the same world is loaded again, its save has been replaced. The old version in memory must not overwrite it.
        if (savePreviousGame && currentGame.gameID != game.gameID)
            currentGame.SaveChange();

        CloseWorldNotices();
        segueObjectValues.Clear(); // the arguments of screens belong to the previous world
        if (currentWorldSphere.Exists())
            currentWorldSphere.gameID = null; // its cities may differ, even in the same world

        currentGame = game;
        QVFacility.facilities.Clear();
        QVArchiver.Save(0, QVConstants.QVPreferredResourceUDKey);
        game.TranslateNames();
        game.checkForCompletedConstruction();
        game.SaveChange();
        Carrow.UpdateSupport(showPopup: true, downloadImmediately: true);
    }

    /// <summary>
    /// Opens a saved world: in the hub or, during the tutorial, on the screen where the tutorial continues. The current screen is
    /// always replaced, even if it shows the same world, because it would go on using the old objects.
    /// </summary>
    public static void Open(QVGame world, bool savePreviousGame = true) => TryOpenWorld(() =>
    {
        setCurrentGame(world, savePreviousGame);
        world.speedMultiplier = 1; // the hub doesn't reset it if the player comes from the hub of another world
        if (!hasCompletedTutorial())
        {
            TutorialStepLoad(world);
            return;
        }
        OpenHub(1);
        GlobalCoroutines.Start(CatchUpAfterLoading());
    });

    /// <summary>
    /// Lets the world catch up as soon as the hub is open. If this happened later, news from the time away could cover what the
    /// player is reading or about to tap.
    /// </summary>
    static IEnumerator CatchUpAfterLoading()
    {
        yield return Wait.Until(static () => !Scenes.IsLoading);
        yield return null;
        incrementGame();
    }

    /// <summary>
    /// Starts the first game, after the player has agreed to the terms. If there are saves that can't be read, they are moved to
    /// another folder, and the player is told about it.
    /// </summary>
    static void StartWithoutSaves()
    {
        Trace("QVArchiver.CountGames() = 0", withMemory: true);
        if (QVArchiver.SetAsideUnreadable())
            ErrorManager.ShowErrorPopup("Saved games could not be read", errorCode: 126, Ask);
        else
            Ask();

        static void Ask() => ShowGDPRPopup(StartFirstGame);
    }

    static void StartFirstGame()
    {
        Trace("GDPR Accepted Block", withMemory: true);

        var setup = VNRemoteResources.Instance.GameSetup;
        var world = new QVGame("Mars");
        setCurrentGame(world, savePreviousGame: true);
        hexButtonLastTapped = null; // the tutorial begins without an open panel
        world.SetupPlanetSpecifics();
        world.setFaction((QVFaction)setup.Get<int>("faction_first_game"));
        world.activateTutorial();
        Trace("Activate tutorial", withMemory: true);

        world.difficulty = (QVGameDifficulty)setup.Get<int>("game_difficulty_first_game");
        QVFacility.facilities.Clear(); // their prices and durations depend on the difficulty
        world.SaveChange();
        Trace("Game saved", withMemory: true);
        OpenHub(2);
    }

    static void OpenHub(int transition)
    {
        Trace($"Start Scene Transition {transition}");
        Scenes.Load(nameof(GameViewController));
        Trace($"End Scene Transition {transition}");
    }

    /// <summary>
    /// Opens a world whose tutorial isn't finished, on the screen where the tutorial continues. The world is
    /// resumed if it was paused.
    /// </summary>
    static void TutorialStepLoad(QVGame world)
    {
        Trace("Begin TutorialStepLoad()");
        CarrowViewController.carrowPauseOverride = false;
        world.paused = false;
        world.Start();
        incrementGame(); // a task of the tutorial may have been completed in the meantime
        TutorialRedirector.LoadIntoCurrentTutorialStep(world.tutorialStep);
        Trace("End TutorialStepLoad()");
    }
}
