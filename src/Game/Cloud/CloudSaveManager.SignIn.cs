using System.Collections;

namespace Verdanova.Game;

public enum SignInProvider { Facebook, Apple }

// Signs in to the account of the cloud copy. The services for this aren't available on this platform, so nobody can sign in here.
public sealed partial class CloudSaveManager
{
    /// <summary>
    /// How to use the cloud copy: merge it with the saves on this device, or replace them with it. None if the player cancels.
    /// </summary>
    enum RestoreMode { None, Combine, Replace }

    /// <summary>Asks a social network for permissions. The response is stored in <see cref="facebookAuthState"/>.</summary>
    public Action<string[]>? SocialLogin;

    /// <summary>
    /// Signs in to the account of the cloud copy. Takes the token of the sign-in provider, or null if there is none.
    /// </summary>
    public Action<string?, ReferenceValue<bool>>? AccountLogin;

    /// <summary>Deletes the cloud copy of an account.</summary>
    public Action<string, ReferenceValue<bool>>? AccountDeletion;

    /// <summary>Signs in with a provider, and then offers to restore the cloud copy of the player's account.</summary>
    public IEnumerator SignInProviderButtonClick(Action? closeMenu, SignInProvider provider)
    {
        var isAvailable = (provider == SignInProvider.Apple || facebookInitialized) && firebaseInitialized;
        var isBusy = loginInProcess || uploading || gameSyncRunning;
        if (!isAvailable || isBusy)
        {
            yield return RefuseSignIn(closeMenu);
            yield break;
        }

        // The saves are replaced only at the very end, when this operation no longer blocks others.
        var followUp = closeMenu;
        loginInProcess = true;
        syncWindow.Toggle(true);
        try
        {
            var previousUserId = firebaseUserSignedIn == true ? firebaseUserId : null;
            var login = new ReferenceValue<bool>();
            yield return LogIn(provider, login);
            if (!login.success) yield break;

            var copy = new List<byte>();
            var download = new ReferenceValue<bool>();
            yield return Download(copy, download, updateResyncTimestamp: true);
            if (!download.success)
            {
                yield return ShowDownloadError(download);
                CompleteLogout();
                yield break;
            }
            if (download.noSaveFiles) yield break;

            // Now that there is another copy, the one of the previous account can be deleted.
            if (previousUserId != null && previousUserId != firebaseUserId)
                yield return DeleteCloudData(previousUserId, new(), closeMenu: null);

            var isWanted = false;
            yield return WaitUntilClosed(AskWhetherToRestore(answer => isWanted = answer));
            if (!isWanted)
            {
                Log.Info("Cloud Save Restoration Cancelled");
                yield break;
            }

            var mode = RestoreMode.None;
            yield return WaitUntilClosed(AskHowToRestore(chosenMode => mode = chosenMode));
            if (mode == RestoreMode.None)
            {
                Log.Info("Cloud Restore Cancelled");
                followUp = null; // keeps the menu open for another choice
                yield break;
            }
            followUp += () => Restore(copy, mode);
        }
        finally
        {
            loginInProcess = false;
            syncWindow.Toggle(false);
            followUp?.Invoke();
        }
    }

    /// <summary>Explains why the player can't sign in now, and closes the menu.</summary>
    IEnumerator RefuseSignIn(Action? closeMenu)
    {
        Log.Error("Sign in button disabled due to invalid cloud save state. Please see logs.");
        PrintDebugVariables();
        yield return ShowErrorAndWait(errorCode: 111, ExplainWhyNobodyCanSignIn());
        closeMenu?.Invoke();
        syncWindow.Toggle(false);
    }

    string? ExplainWhyNobodyCanSignIn()
    {
        if (uploading) return "Cloud is busy with an upload";
        if (gameSyncRunning) return "Cloud is busy with a resync";
        return facebookInitialized ? null : "Cloud Save failed due to a Facebook issue.";
    }

    static IEnumerator ShowDownloadError(ReferenceValue<bool> download)
    {
        if (download.completed) return ShowErrorAndWait(errorCode: 109, "Cloud error");

        Log.Error("Download save games timout");
        return ShowErrorAndWait(errorCode: 104, "Download failed for the network");
    }

    /// <summary>Deletes the cloud copy of an account, and waits until it is deleted.</summary>
    public IEnumerator DeleteCloudData(string userId, ReferenceValue<bool> cancel, Action? closeMenu)
    {
        if (!EnabledInLeanplum())
        {
            cancel.completed = true;
            yield return ShowErrorAndWait(errorCode: 102, "Failed to delete cloud data.");
            CompleteLogout();
            closeMenu?.Invoke();
            syncWindow.Toggle(false);
            yield break;
        }

        Ashgrove.Log("Deleting Cloud Data"); // without the ID of the account, which is private
        AccountDeletion?.Invoke(userId, cancel);
        yield return WaitForResponse(cancel);
        if (cancel.completed) yield break;

        Log.Error("Network timeout");
        syncWindow.Toggle(false);
    }

    /// <summary>Signs in with the provider first, and then to the account of the cloud copy.</summary>
    IEnumerator LogIn(SignInProvider provider, ReferenceValue<bool> login)
    {
        Ashgrove.Log($"Trying to login to {provider.ToString().ToLowerInvariant()}");
        var apple = AppDelegate.appleSignInHelper;
        bool? appleAuthState = null;
        facebookAuthState = null;

        if (provider == SignInProvider.Facebook)
            SocialLogin?.Invoke(["public_profile", "email"]);
        else if (apple == null)
            appleAuthState = false;
        else
            apple.SignInWithApple(() => appleAuthState = true, () => appleAuthState = false);

        // Only the chosen provider sets its state.
        yield return Wait.Until(() => appleAuthState != null || facebookAuthState != null);
        var isAuthenticated = (appleAuthState ?? facebookAuthState) == true;
        Ashgrove.Log($"{provider} login process finished");
        if (!isAuthenticated)
        {
            Log.Error("Cloud save login failed");
            yield return ShowErrorAndWait(errorCode: 110, "Authentication failed.");
            yield break;
        }

        if (provider == SignInProvider.Facebook)
            AppDelegate.LogCustom("Cloud Save FB Login", new() { ["Result"] = "Success" });

        var token = provider == SignInProvider.Apple ? apple?.IdentityToken : null;
        AccountLogin?.Invoke(token, login);
        yield return WaitForResponse(login);
        if (login.success) yield break;

        if (!login.completed)
            Log.Error("Firebase login timeout");
        yield return ShowErrorAndWait(errorCode: 103, "Sign-in failed");
    }

    /// <summary>Asks the player how to use the cloud copy. They can also cancel.</summary>
    static Notice AskHowToRestore(Action<RestoreMode> onChosen)
    {
        var question = new Notice(QVLocalization.stringForKey("Choose An Option"),
            QVLocalization.stringForKey("Merge with the cloud?"))
        {
            Icon = "Warning",
            IsDismissable = false,
            CanDeclineInTutorial = true,
            HasNoDefaultAnswer = true,
            Yes = new(QVLocalization.stringForKey("Combine Data"), () => onChosen(RestoreMode.Combine)),
            No = new(QVLocalization.stringForKey("Use Cloud Data"), () => onChosen(RestoreMode.Replace)),
            Cancel = new(QVLocalization.stringForKey("Cancel")),
        };
        return question.Show();
    }

    static void Restore(List<byte> copy, RestoreMode mode)
    {
        if (mode == RestoreMode.Combine)
            CombineWith(copy);
        else if (mode == RestoreMode.Replace)
            ReplaceWith(copy);
    }

    static void CombineWith(List<byte> copy)
    {
        if (!DownloadedCopy.Unpack(copy))
        {
            AppDelegate.LogCustom("Unzip Save Files Failed");
            ShowRestoreError();
            return;
        }

        CloudMerger.CacheLocalSaveGameIncrements();
        if (Merge(AppDelegate.cachedSaveGameIncrements) is not var (refreshNeeded, currentGameDeleted))
        {
            ShowRestoreError();
            return;
        }

        Ashgrove.Log("Save Game Restoration Complete");
        ReloadLanguage();
        // If the current world has been replaced, its old version must not be saved over the better one.
        var isUnchanged = !refreshNeeded && !currentGameDeleted;
        AppDelegate.LoadNextScene(softRefresh: false, savePreviousGame: isUnchanged);
    }

    static void ReplaceWith(List<byte> copy)
    {
        if (DownloadedCopy.Restore(copy))
            OpenRestoredGames();
        else
            ShowRestoreError();
    }

    /// <summary>
    /// Tells the player that the cloud copy couldn't be restored. The copy may still be fine, for example if the disk is full.
    /// </summary>
    static void ShowRestoreError()
    {
        Log.Error("Failed To Unzip Save Data");
        ErrorManager.ShowErrorPopup("An error occured when restoring your data.", errorCode: 105, StartNewGameIfSavesUnusable);
    }

    /// <summary>Shows an error, and waits until the player has closed it.</summary>
    static IEnumerator ShowErrorAndWait(int errorCode, string? summary)
    {
        yield return WaitUntilClosed(ErrorManager.ShowErrorPopup(summary, errorCode, dismissAction: null));
    }
}
