using System.Collections;

namespace Verdanova.Game;

public sealed partial class CloudSaveManager
{
    /// <summary>The player is back at this device, and may have played on another one.</summary>
    public void KeepInStep()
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
            Ashgrove.Log($"Checking local timestamp. It's {Local(lastResyncDate)}. Resync instance {run}.");
            var (copy, status) = (new List<byte>(), new ReferenceValue<bool>());
            yield return Download(copy, status, false);
            if (!status.completed) Ashgrove.Log("Firebase Timed Out");
            else if (!status.success || status.noSaveFiles) Log.Warning("Cloud save file not found");
            else if (!DownloadedCopy.Unpack(copy)) Log.Error("Failed to unzip save games");
            else
            {
                var (refreshNeeded, currentGameDeleted) = Merge(worlds);
                end = refreshNeeded || currentGameDeleted ? () => AppDelegate.LoadNextScene(refreshNeeded, refreshNeeded) : GiveUpUnusableSaves;
                ReloadLanguage();
            }
        }
        finally
        {
            gameSyncRunning = false;
            end?.Invoke();
        }
    }

    /// <summary>Offers the cloud copy. Who has answered once, and asks again, may also have it joined with the saves of this device.</summary>
    public IEnumerator RestoreArchive()
    {
        const string SettledKey = "HasPlayed";
        autoSyncEnabled = QVArchiver.LoadBool(QVConstants.AutoSyncEnabledKey);
        if (!EnabledInLeanplum() || loginInProcess) yield break;
        Action? end = null;
        loginInProcess = true;
        try
        {
            if (!PluginZephra.IsLoggedIn)
            {
                yield return Wait.Seconds(FirebaseTimeout);
                Ashgrove.Log("Anon sign in process finished");
                yield break;
            }
            var (copy, status) = (new List<byte>(), new ReferenceValue<bool>());
            yield return Download(copy, status, true);
            if (!status.success)
            {
                end = static () => ErrorManager.ShowErrorPopup("Download failed for the network", 104, null); // the offer stands
                yield break;
            }
            if (status.noSaveFiles)
            {
                end = static () => Notice.Say("Restore Cloud Data", QVLocalization.stringForKey("Nothing in the cloud yet"), "Zone_1", isTinted: true);
                yield break;
            }
            if (Device.Settings.GetInt(SettledKey) != 0)
            {
                AppDelegate.currentGame.saveGame(false); // either answer opens it again
                yield return Closed(AskHowToRestore(() => end = () => CombineWith(copy), () => end = () => ReplaceWith(copy)));
                yield break;
            }
            bool? isWanted = null;
            yield return Closed(AskWhetherToRestore(answer => isWanted = answer));
            if (isWanted == null) yield break;
            if (isWanted == true && !DownloadedCopy.Restore(copy))
            {
                TellOfError("An error occured when restoring your data.");
                yield break;
            }
            if (isWanted == true) end = OpenRestoredGames;
            Device.Settings.Set(SettledKey, 1);
        }
        finally
        {
            loginInProcess = false;
            end?.Invoke();
        }
    }

    void Resync()
    {
        CloudMerger.CacheLocalSaveGameIncrements();
        StartRoutine(ResyncSaveDataWithCloud());
    }

    static Notice AskWhetherToRestore(Action<bool> answer) =>
        new Notice(QVLocalization.stringForKey("Cloud Data Found"),
            QVLocalization.stringForKey("Restore from the cloud?"))
        {
            Icon = "Zone_1",
            IsTinted = true,
            IsDismissable = false,
            StaysInFront = true,
            IsFreeInTutorial = true,
            Yes = new(QVLocalization.stringForKey("Yes"), () => answer(true)),
            No = new(QVLocalization.stringForKey("No"), () => answer(false)),
        }.Show();

    /// <summary>
    /// A copy that cannot be merged changes nothing. Nor does any while the saves are away: all in it would seem newer than they are.
    /// </summary>
    static (bool refreshNeeded, bool currentGameDeleted) Merge(List<GameInfo> worlds)
    {
        if (!QVArchiver.IsWithinReach) return default;
        try
        {
            return CloudMerger.MergeData(worlds);
        }
        catch (Exception error)
        {
            Log.Error(error, "Caught exception while merging cloud data");
            return default;
        }
    }
}
