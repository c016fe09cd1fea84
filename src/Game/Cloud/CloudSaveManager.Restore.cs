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
    /// Adds the progress from other devices. The worlds on this device are compared as they were when
    /// <see cref="CloudMerger.CacheLocalSaveGameIncrements"/> was last called.
    /// </summary>
    public IEnumerator ResyncSaveDataWithCloud()
    {
        var worlds = AppDelegate.cachedSaveGameIncrements;
        var run = resyncCount++;
        Ashgrove.Log($"CLOUD: Resync instance {run}");
        if (!EnabledInLeanplum() || AppDelegate.disableCloudSave) yield break;

        Action? end = null;
        gameSyncRunning = true;
        try
        {
            Ashgrove.Log($"Checking local timestamp. It's {ToLocalTime(lastResyncDate)}. Resync instance {run}.");
            var copy = new List<byte>();
            var status = new ReferenceValue<bool>();
            yield return Download(copy, status, false);

            if (!status.completed)
            {
                Ashgrove.Log("Firebase Timed Out");
            }
            else if (!status.success || status.noSaveFiles)
            {
                Log.Warning("Cloud save file not found");
            }
            else if (!DownloadedCopy.Unpack(copy))
            {
                Log.Error("Failed to unzip save games");
            }
            else
            {
                var (refreshNeeded, currentGameDeleted) = Merge(worlds) ?? default;
                end = refreshNeeded || currentGameDeleted
                    ? () => AppDelegate.LoadNextScene(refreshNeeded, refreshNeeded)
                    : StartNewGameIfSavesUnusable;
                ReloadLanguage();
            }
        }
        finally
        {
            gameSyncRunning = false;
            end?.Invoke();
        }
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
        Action? end = null;
        loginInProcess = true;
        try
        {
            var copy = new List<byte>();
            var status = new ReferenceValue<bool>();
            yield return Download(copy, status, true);
            AppDelegate.currentGame.saveGame(false); // the saves on the disk are compared with the copy, and may be replaced

            if (!status.success)
            {
                end = static () => ErrorManager.ShowErrorPopup("Download failed for the network", 104, null);
            }
            else if (status.noSaveFiles)
            {
                end = ShowNothingToRestore;
            }
            else if (Device.Settings.GetInt(HasAnsweredOfferKey) == 0 && !DownloadedCopy.IsBehind(copy))
            {
                yield return WaitUntilClosed(AskWhetherToRestore(isWanted => end = () => AnswerOffer(isWanted, copy)));
            }
            else
            {
                var question = AskHowToRestore(() => end = () => CombineWith(copy), () => end = () => ReplaceWith(copy));
                yield return WaitUntilClosed(question);
            }
        }
        finally
        {
            loginInProcess = false;
            end?.Invoke();
        }
    }

    static void ShowNothingToRestore()
    {
        var text = QVLocalization.stringForKey("Nothing in the cloud yet");
        Notice.ShowMessage("Restore Cloud Data", text, "Zone_1", isTinted: true);
    }

    /// <summary>
    /// Restores the copy if the player wants to, and remembers that they have answered. If the copy can't be restored, the answer
    /// isn't remembered, and the offer stays the same.
    /// </summary>
    static void AnswerOffer(bool isWanted, List<byte> copy)
    {
        if (isWanted && !DownloadedCopy.Restore(copy))
        {
            ShowError("An error occured when restoring your data.");
            return;
        }

        Device.Settings.Set(HasAnsweredOfferKey, 1);
        if (isWanted)
            OpenRestoredGames();
    }

    void Resync()
    {
        CloudMerger.CacheLocalSaveGameIncrements();
        StartCoroutine(ResyncSaveDataWithCloud());
    }

    static Notice AskWhetherToRestore(Action<bool> answer) =>
        new Notice(QVLocalization.stringForKey("Cloud Data Found"),
            QVLocalization.stringForKey("Restore from the cloud?"))
        {
            Icon = "Zone_1",
            IsTinted = true,
            IsDismissable = false,
            StaysOnTop = true,
            CanDeclineInTutorial = true,
            Yes = new(QVLocalization.stringForKey("Yes"), () => answer(true)),
            No = new(QVLocalization.stringForKey("No"), () => answer(false)),
        }.Show();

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
