using System.Collections;

namespace Verdanova.Game;

public sealed partial class CloudSaveManager
{
    /// <summary>The settings key for whether the player has answered the offer to restore the cloud copy.</summary>
    const string HasAnsweredOfferKey = "HasPlayed";

    /// <summary>
    /// Merges the cloud copy when the player comes back to this device, because they may have played on another one. Does nothing
    /// if the player isn't signed in, automatic synchronization is off, or the cloud is busy.
    /// </summary>
    public void ResyncIfIdle()
    {
        var isBusy = loginInProcess || gameSyncRunning || uploading;
        if (firebaseUserSignedIn == true && autoSyncEnabled && !isBusy)
            Resync();
    }

    /// <summary>
    /// Adds the progress from other devices. <see cref="CloudMerger.CacheLocalSaveGameIncrements"/> must have been called.
    /// </summary>
    public IEnumerator ResyncSaveDataWithCloud()
    {
        var worlds = AppDelegate.cachedSaveGameIncrements;
        var run = resyncCount++;
        Ashgrove.Log($"CLOUD: Resync instance {run}");
        if (!EnabledInLeanplum() || AppDelegate.disableCloudSave) yield break;

        Action? followUp = null;
        gameSyncRunning = true;
        try
        {
            Ashgrove.Log($"Checking local timestamp. It's {ToLocalTime(lastResyncDate)}. Resync instance {run}.");
            var copy = new List<byte>();
            var status = new ReferenceValue<bool>();
            yield return Download(copy, status, updateResyncTimestamp: false);
            if (TryUnpack(copy, status))
            {
                followUp = MergeSaves(worlds);
                ReloadLanguage();
            }
        }
        finally
        {
            gameSyncRunning = false;
            followUp?.Invoke();
        }
    }

    /// <summary>Unpacks a downloaded copy. If that isn't possible, logs the reason and returns false.</summary>
    static bool TryUnpack(List<byte> copy, ReferenceValue<bool> status)
    {
        if (!status.completed)
        {
            Ashgrove.Log("Firebase Timed Out");
            return false;
        }
        if (!status.success || status.noSaveFiles)
        {
            Log.Warning("Cloud save file not found");
            return false;
        }
        if (!DownloadedCopy.Unpack(copy))
        {
            Log.Error("Failed to unzip save games");
            return false;
        }
        return true;
    }

    /// <summary>
    /// Merges the unpacked copy with the saves. Returns what has to happen next, when this operation no longer blocks others.
    /// </summary>
    static Action MergeSaves(List<GameInfo> worlds)
    {
        var (refreshNeeded, currentGameDeleted) = Merge(worlds) ?? default;
        if (!refreshNeeded && !currentGameDeleted) return StartNewGameIfSavesUnusable;
        return () => AppDelegate.LoadNextScene(softRefresh: refreshNeeded, savePreviousGame: refreshNeeded);
    }

    /// <summary>
    /// Offers to restore the cloud copy. The player can also merge it with the saves on this device if they have answered the
    /// offer before, or if a world has been played longer here.
    /// </summary>
    public IEnumerator RestoreArchive()
    {
        autoSyncEnabled = QVArchiver.LoadBool(QVConstants.AutoSyncEnabledKey);
        if (!EnabledInLeanplum() || loginInProcess) yield break; // ignores a double tap

        // The saves are replaced only at the very end, when this operation no longer blocks others.
        Action? followUp = null;
        loginInProcess = true;
        try
        {
            var copy = new List<byte>();
            var status = new ReferenceValue<bool>();
            yield return Download(copy, status, updateResyncTimestamp: true);
            AppDelegate.currentGame.SaveChange(); // the saves on the disk are compared with the copy, and may be replaced

            if (!status.success)
            {
                followUp = ShowNetworkError;
            }
            else if (status.noSaveFiles)
            {
                followUp = ShowNothingToRestore;
            }
            else if (Device.Settings.GetInt(HasAnsweredOfferKey) == 0 && !DownloadedCopy.IsBehind(copy))
            {
                bool? isWanted = null;
                followUp = () => AnswerOffer(isWanted, copy);
                yield return WaitUntilClosed(AskWhetherToRestore(answer => isWanted = answer));
            }
            else
            {
                var mode = RestoreMode.None;
                followUp = () => Restore(copy, mode);
                yield return WaitUntilClosed(AskHowToRestore(chosenMode => mode = chosenMode));
            }
        }
        finally
        {
            loginInProcess = false;
            followUp?.Invoke();
        }
    }

    static void ShowNetworkError() =>
        ErrorManager.ShowErrorPopup("Download failed for the network", errorCode: 104, dismissAction: null);

    static void ShowNothingToRestore()
    {
        var text = QVLocalization.stringForKey("Nothing in the cloud yet");
        Notice.ShowMessage("Restore Cloud Data", text, "Zone_1", isTinted: true);
    }

    /// <summary>
    /// Restores the copy if the player wants to, and remembers that they have answered. If the copy can't be restored, the answer
    /// isn't remembered, and the offer stays the same.
    /// </summary>
    /// <param name="isWanted">The player's answer, or null if there is none.</param>
    static void AnswerOffer(bool? isWanted, List<byte> copy)
    {
        if (isWanted == null) return;

        if (isWanted == true && !DownloadedCopy.Restore(copy))
        {
            ShowError("An error occured when restoring your data.");
            return;
        }

        Device.Settings.Set(HasAnsweredOfferKey, 1);
        if (isWanted == true)
            OpenRestoredGames();
    }

    void Resync()
    {
        CloudMerger.CacheLocalSaveGameIncrements();
        StartCoroutine(ResyncSaveDataWithCloud());
    }

    /// <summary>Asks the player whether to restore the cloud copy.</summary>
    static Notice AskWhetherToRestore(Action<bool> onAnswered)
    {
        var question = new Notice(QVLocalization.stringForKey("Cloud Data Found"),
            QVLocalization.stringForKey("Restore from the cloud?"))
        {
            Icon = "Zone_1",
            IsTinted = true,
            IsDismissable = false,
            StaysOnTop = true,
            CanDeclineInTutorial = true,
            Yes = new(QVLocalization.stringForKey("Yes"), () => onAnswered(true)),
            No = new(QVLocalization.stringForKey("No"), () => onAnswered(false)),
        };
        return question.Show();
    }

    /// <summary>
    /// Merges the cloud copy with the saves. Nothing changes if the copy is damaged, the disk is full, or the save folder is
    /// unavailable. Without the save folder, all worlds in the copy would seem to be newer.
    /// </summary>
    /// <returns>
    /// Whether the current world has been replaced, and whether it has been deleted. Null if nothing has been merged.
    /// </returns>
    static (bool refreshNeeded, bool currentGameDeleted)? Merge(List<GameInfo> worlds)
    {
        if (!QVArchiver.IsSaveFolderAvailable) return null;

        try
        {
            return CloudMerger.MergeData(worlds);
        }
        catch (Exception error)
        {
            Log.Error(error, "Caught exception while merging cloud data");
            return null;
        }
    }
}
