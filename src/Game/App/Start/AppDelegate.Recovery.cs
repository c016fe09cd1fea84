using System.Collections;

namespace Verdanova.Game;

// Handles saves that are gone, and worlds that can't be opened.
public sealed partial class AppDelegate
{
    /// <summary>
    /// Tells the player that the saves are gone, and then starts a new game. The current world isn't lost, because it is saved
    /// again next to the new one.
    /// </summary>
    public static void HandleFatalErrorAndStartNewGame()
    {
        if (!Instance.IsRunning(nameof(StartNewGameAfterFatalError)))
            Instance.StartCoroutine(StartNewGameAfterFatalError());
    }

    /// <summary>
    /// Moves all saves to another folder. They aren't deleted, contrary to the method's name, because customer support may be
    /// able to recover something from them.
    /// </summary>
    public static void DeleteAllLocalSaveData()
    {
        Ashgrove.Log("Deleting all local save data");
        QVArchiver.SetAsideAll();
    }

    /// <summary>
    /// Opens a world, and returns whether that succeeded. If not, the save isn't changed, and the player returns to the main
    /// menu, where they can choose another world.
    /// </summary>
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
            currentGame = new(); // so that the half-opened world isn't saved
            const string Message = "This world could not be opened. It is kept as it was saved.";
            ErrorManager.ShowErrorPopup(Message, errorCode: 127, returnToMainMenu);
            return false;
        }
    }

    static IEnumerator StartNewGameAfterFatalError()
    {
        var world = currentGame;
        var wasPaused = world.isPaused;
        world.paused = true; // nothing should happen while the player is reading

        var message = ErrorManager.ShowErrorPopup("FATAL ERROR: No save files were found!", errorCode: 121, dismissAction: null);
        yield return Wait.Until(() => !message.IsOpen);
        Ashgrove.Log("FATAL ERROR: Player's save files disappeared!", true);

        // Ending the pause also saves the world. This must happen before all saves are moved away. Otherwise, the world would be
        // the only save, and would be opened instead of a new game.
        world.paused = wasPaused;
        DeleteAllLocalSaveData();
        SaveDefaultValues();
        LoadNextScene(softRefresh: false, savePreviousGame: true);
        LogCustom("ERROR: Fatal Error, Game Wipe");
    }
}
