using System.Collections;

namespace Verdanova.Game;

// When the saves are gone for good, or one cannot be played.
public sealed partial class AppDelegate
{
    /// <summary>Tells the player, and then begins a new game. The world in play is not lost: it is saved beside the new one.</summary>
    public static void HandleFatalErrorAndStartNewGame()
    {
        if (!Instance.IsRunning(nameof(StartNewGameAfterFatalError))) Instance.StartCoroutine(StartNewGameAfterFatalError());
    }

    /// <summary>None is deleted: they may be all that the support can recover.</summary>
    public static void DeleteAllLocalSaveData()
    {
        Ashgrove.Log("Deleting all local save data");
        QVArchiver.SetAsideAll();
    }

    /// <summary>A world that fails to open stays as it was saved. The way to the others begins in the main menu.</summary>
    internal static bool TryOpenWorld(Action open)
    {
        try
        {
            open();
            return true;
        }
        catch (Exception error)
        {
            Log.Error(error, $"Opening {currentGame.gameID}");
            currentGame = new(); // what has come of it so far is not saved
            ErrorManager.ShowErrorPopup("This world could not be opened. It is kept as it was saved.", 127, returnToMainMenu);
            return false;
        }
    }

    static IEnumerator StartNewGameAfterFatalError()
    {
        var (world, wasPaused) = (currentGame, currentGame.isPaused);
        world.paused = true;
        var message = ErrorManager.ShowErrorPopup("FATAL ERROR: No save files were found!", 121, null);
        yield return Wait.Until(() => !message.IsOpen);
        Ashgrove.Log("FATAL ERROR: Player's save files disappeared!", true);
        world.paused = wasPaused; // this saves it: a moment later it would be the only one, and no new game would begin
        DeleteAllLocalSaveData();
        SaveDefaultValues();
        LoadNextScene(false, true);
        LogCustom("ERROR: Fatal Error, Game Wipe");
    }
}
