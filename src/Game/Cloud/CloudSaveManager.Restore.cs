using System.Collections;

namespace Verdanova.Game;

public sealed partial class CloudSaveManager
{
    /// <summary>The player is back at this device, and may have played on another one.</summary>
    public void ResyncIfIdle()
    {
        if (firebaseUserSignedIn == true && autoSyncEnabled && !loginInProcess && !gameSyncRunning && !uploading) Resync();
    }

    /// <summary>
    /// Brings in what other devices have played. The worlds of this one are compared as they were when they were last noted
    /// (<see cref="CloudMerger.CacheLocalSaveGameIncrements"/>).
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
            var (copy, status) = (new List<byte>(), new ReferenceValue<bool>());
            yield return Download(copy, status, false);
            if (!status.completed) Ashgrove.Log("Firebase Timed Out");
            else if (!status.success || status.noSaveFiles) Log.Warning("Cloud save file not found");
            else if (!DownloadedCopy.Unpack(copy)) Log.Error("Failed to unzip save games");
            else
            {
                var (refreshNeeded, currentGameDeleted) = Merge(worlds) ?? default;
                end = refreshNeeded || currentGameDeleted ? () => AppDelegate.LoadNextScene(refreshNeeded, refreshNeeded) : StartNewGameIfSavesUnusable;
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
    /// Offers the cloud copy. Who has answered once, and asks again, or has played on since, may also have it joined with the saves of
    /// this device.
    /// </summary>
    public IEnumerator RestoreArchive()
    {
        const string SettledKey = "HasPlayed";
        autoSyncEnabled = QVArchiver.LoadBool(QVConstants.AutoSyncEnabledKey);
        if (!EnabledInLeanplum() || loginInProcess) yield break; // who taps twice gets one answer
        Action? end = null;
        loginInProcess = true;
        try
        {
            var (copy, status) = (new List<byte>(), new ReferenceValue<bool>());
            yield return Download(copy, status, true);
            AppDelegate.currentGame.saveGame(false); // what is restored takes the place of what is on the disk
            if (!status.success) end = static () => ErrorManager.ShowErrorPopup("Download failed for the network", 104, null);
            else if (status.noSaveFiles)
                end = static () => Notice.ShowMessage("Restore Cloud Data", QVLocalization.stringForKey("Nothing in the cloud yet"), "Zone_1", isTinted: true);
            else if (Device.Settings.GetInt(SettledKey) == 0 && !DownloadedCopy.IsBehind(copy))
                yield return WaitUntilClosed(AskWhetherToRestore(isWanted => end = () => Settle(isWanted, copy)));
            else yield return WaitUntilClosed(AskHowToRestore(() => end = () => CombineWith(copy), () => end = () => ReplaceWith(copy)));
        }
        finally
        {
            loginInProcess = false;
            end?.Invoke();
        }

        // A copy that is no good leaves the offer as it was.
        static void Settle(bool isWanted, List<byte> copy)
        {
            if (isWanted && !DownloadedCopy.Restore(copy))
            {
                ShowError("An error occured when restoring your data.");
                return;
            }
            Device.Settings.Set(SettledKey, 1);
            if (isWanted) OpenRestoredGames();
        }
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
    /// A copy that cannot be merged changes nothing. Nor does any while the disk is full, or the saves are away: all in it would seem
    /// newer than they are.
    /// </summary>
    /// <returns>What has become of the world in play; none if nothing has come of the copy.</returns>
    static (bool refreshNeeded, bool currentGameDeleted)? Merge(List<GameInfo> worlds)
    {
        if (!QVArchiver.IsWithinReach) return null;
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
