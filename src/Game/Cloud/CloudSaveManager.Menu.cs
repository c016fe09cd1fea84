using System.Collections;

namespace Verdanova.Game;

// The actions of the buttons in the cloud settings.
public sealed partial class CloudSaveManager
{
    public string AutoSyncLabel => QVLocalization.stringForKey(autoSyncEnabled ? "Auto Sync: ON" : "Auto Sync: OFF");

    public void ToggleAutoSync() => QVArchiver.Save(autoSyncEnabled = !autoSyncEnabled, QVConstants.AutoSyncEnabledKey);

    public void AskToSignOut(Action closeMenu) =>
        new Notice(QVLocalization.stringForKey("Log Out"), QVLocalization.stringForKey("Are you sure you want to log out?"))
        {
            IsDismissable = false,
            CanDeclineInTutorial = true,
            Yes = new(QVLocalization.stringForKey("Yes"), () =>
            {
                CompleteLogout();
                closeMenu();
            }),
            No = new(QVLocalization.stringForKey("No"), closeMenu),
        }.Show();

    /// <param name="showLastUpload">Shows a text beside the button.</param>
    public IEnumerator UploadNow(Action<string> showLastUpload)
    {
        if (!facebookInitialized || !firebaseInitialized || firebaseUserSignedIn != true || loginInProcess || uploading
            || gameSyncRunning)
        {
            Log.Error("Manual upload attempted but cloud save was not ready");
            var (code, reason) = uploading ? (121, "Cloud is busy with an upload")
                : loginInProcess ? (122, "Cloud is stuck")
                : gameSyncRunning ? (123, "Cloud is busy with a resync")
                : firebaseUserSignedIn == true ? (115, "Cloud error")
                : (124, "You are not signed into the cloud.");
            Fail(code, reason);
            yield break;
        }
        syncWindow.Toggle(true, "Uploading Data", "Uploading Data - Do Not Turn Off Your Device");
        yield return StartCoroutine(UploadSaveGames(Succeed, () =>
        {
            Log.Error("Manual upload attempt failed");
            Fail(114, null);
        }));
        syncWindow.Toggle(false); // not in the callbacks, because neither is called if the player cancels

        void Succeed() =>
            showLastUpload(QVLocalization.stringForKey("Last Upload: %@", ToLocalTime(lastUploadDate).ToLocalizedString()));

        void Fail(int code, string? reason)
        {
            PrintDebugVariables();
            ErrorManager.ShowErrorPopup(reason, code, null);
            showLastUpload(QVLocalization.stringForKey("Last Upload: Failed"));
        }
    }
}
