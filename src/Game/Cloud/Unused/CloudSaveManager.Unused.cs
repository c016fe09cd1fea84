using System.Collections;

namespace Verdanova.Game;

// The actions of the buttons in the cloud settings.
public sealed partial class CloudSaveManager
{
    public string AutoSyncLabel => QVLocalization.stringForKey(autoSyncEnabled ? "Auto Sync: ON" : "Auto Sync: OFF");

    public void ToggleAutoSync()
    {
        autoSyncEnabled = !autoSyncEnabled;
        QVArchiver.Save(autoSyncEnabled, QVConstants.AutoSyncEnabledKey);
    }

    public void AskToSignOut(Action closeMenu)
    {
        var question = new Notice(QVLocalization.stringForKey("Log Out"),
            QVLocalization.stringForKey("Are you sure you want to log out?"))
        {
            IsDismissable = false,
            CanDeclineInTutorial = true,
            Yes = new(QVLocalization.stringForKey("Yes"), SignOut),
            No = new(QVLocalization.stringForKey("No"), closeMenu),
        };
        question.Show();

        void SignOut()
        {
            CompleteLogout();
            closeMenu();
        }
    }

    /// <param name="showLastUpload">Shows a text beside the button.</param>
    public IEnumerator UploadNow(Action<string> showLastUpload)
    {
        var isReady = facebookInitialized && firebaseInitialized && firebaseUserSignedIn == true;
        var isBusy = loginInProcess || uploading || gameSyncRunning;
        if (!isReady || isBusy)
        {
            Log.Error("Manual upload attempted but cloud save was not ready");
            var (code, reason) = ExplainWhyNotReady();
            ShowFailure(code, reason);
            yield break;
        }

        syncWindow.Toggle(true, "Uploading Data", "Uploading Data - Do Not Turn Off Your Device");
        yield return StartCoroutine(UploadSaveGames(ShowSuccess, OnUploadFailed));
        syncWindow.Toggle(false); // not in the callbacks, because neither is called if the player cancels

        void ShowSuccess() =>
            showLastUpload(QVLocalization.stringForKey("Last Upload: %@", ToLocalTime(lastUploadDate).ToLocalizedString()));

        void OnUploadFailed()
        {
            Log.Error("Manual upload attempt failed");
            ShowFailure(114, null);
        }

        void ShowFailure(int code, string? reason)
        {
            PrintDebugVariables();
            ErrorManager.ShowErrorPopup(reason, code, null);
            showLastUpload(QVLocalization.stringForKey("Last Upload: Failed"));
        }
    }

    /// <summary>Returns the error that explains why the player can't upload now.</summary>
    (int Code, string Reason) ExplainWhyNotReady()
    {
        if (uploading) return (121, "Cloud is busy with an upload");
        if (loginInProcess) return (122, "Cloud is stuck");
        if (gameSyncRunning) return (123, "Cloud is busy with a resync");
        if (firebaseUserSignedIn == true) return (115, "Cloud error");
        return (124, "You are not signed into the cloud.");
    }
}
