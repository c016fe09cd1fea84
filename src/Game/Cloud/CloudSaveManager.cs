using System.Collections;

namespace Verdanova.Game;

/// <summary>
/// Uploads the saves to the cloud, and downloads the cloud copy. The publisher's plugin transfers the data (see
/// <see cref="PluginZephra"/>). All operations are coroutines of this component, so that they continue when the screen changes.
/// </summary>
public sealed partial class CloudSaveManager : Component
{
    /// <summary>The time to wait for a response, in seconds. Later responses are ignored.</summary>
    const float FirebaseTimeout = 30;

    /// <summary>The number of uploads and synchronizations so far. They identify each one in the log.</summary>
    public static int uploadCount, resyncCount;

    static CloudSaveManager? _instance;

    // The state of the account to which the cloud copy belongs.
    public bool facebookInitialized;
    public bool firebaseInitialized;
    public string? firebaseUserId;
    public bool? firebaseUserSignedIn;
    public string? lastUser;
    public bool isAnonymous;
    public bool? facebookAuthState;

    /// <summary>The ID of the account, as shown to the player.</summary>
    public string firebaseLabel
    {
        get => ErrorManager.AccountId;
        set => ErrorManager.AccountId = value;
    }

    // The operations that are in progress.
    public bool loginInProcess;
    public bool uploading;
    public bool gameSyncRunning;

    /// <summary>
    /// Whether automatic synchronization is on. The setting is only loaded when the player restores the cloud copy.
    /// </summary>
    public bool autoSyncEnabled;

    public readonly SyncWindow syncWindow = new();

    /// <summary>The state of the upload that is waiting for the plugin's response.</summary>
    ReferenceValue<bool>? uploadStatus;

    public static CloudSaveManager instance => _instance.Exists()
        ? _instance
        : new Node(nameof(CloudSaveManager)) { SurvivesSceneChanges = true }.Add<CloudSaveManager>();

    // In UTC. The year 1 means "never".
    public DateTime lastUploadDate { get; private set; }
    public DateTime lastResyncDate { get; private set; }

    /// <summary>The size of the latest upload in MiB. -1 if there was nothing to upload.</summary>
    public float lastUploadSize { get; private set; }

    public static bool EnabledInLeanplum() => VNRemoteResources.Instance.CloudSave.Get<bool>("cloud_save_enabled");

    protected override void OnCreate()
    {
        if (_instance.Exists())
        {
            Node.Destroy();
            return;
        }

        _instance = this;
        CloudSave.result = [];
        lastUploadDate = LoadDate(QVConstants.CloudSaveUploadTimeKey);
        lastResyncDate = LoadDate(QVConstants.CloudSaveResyncTimeKey);
    }

    /// <summary>
    /// Requests the cloud copy. The response fills <paramref name="saveFile"/>, and completes <paramref name="statusRef"/>. If
    /// cloud saves are disabled, there is no response.
    /// </summary>
    /// <param name="updateResyncTimestamp">Whether to save the date of the request, even if it fails later.</param>
    public void DownloadSavedGames(List<byte> saveFile, ReferenceValue<bool> statusRef, bool updateResyncTimestamp)
    {
        if (!EnabledInLeanplum()) return;

        Ashgrove.Log("Downloading save games from cloud");
        // The plugin stores the response here. Set these first, because it may come immediately.
        PluginZephra.saveFile = saveFile;
        PluginZephra.statusRef = statusRef;
        try
        {
            PluginZephra.DownloadGameData();
        }
        catch (Exception error)
        {
            Log.Error(error, "Failed to download saved games");
            statusRef.completed = true;
        }

        if (updateResyncTimestamp)
            SetLastResyncDate(Time.UtcNow);
    }

    /// <summary>Called when the plugin has downloaded the cloud copy.</summary>
    public void DownloadComplete(List<byte> saveFile, ReferenceValue<bool> statusRef)
    {
        saveFile.Clear();
        saveFile.AddRange(CloudSave.result);
        statusRef.success = true;
        statusRef.completed = true;
        Log.Info("文件下载完成");
    }

    public void UploadSuccess()
    {
        var result = QVLocalization.stringForKey("Upload successful");
        var location = QVLocalization.stringForKey("Your copy is in %@", CloudFolder.Folder);
        HandleUploadResult(isStored: true, $"{result}\n\n{location}");
    }

    public void UploadFail(string msg) =>
        HandleUploadResult(isStored: false, QVLocalization.stringForKey("Upload fail") + msg);

    public void SaveUploadSize(float size)
    {
        lastUploadSize = size;
        Device.Settings.Set(QVConstants.LastCloudUploadSizeKey, size == -1 ? "Corrupted Local Data" : Numbers.Format(size, 4));
    }

    /// <summary>Signs the player out on this device.</summary>
    public void CompleteLogout()
    {
        firebaseUserSignedIn = null;
        firebaseUserId = null;
        isAnonymous = false;
        firebaseLabel = ErrorManager.NotSignedIn;
    }

    /// <summary>
    /// Logs the state of the cloud account and of all operations. The labels are part of a fixed log format, so they stay the
    /// same even where a field has another name.
    /// </summary>
    public void PrintDebugVariables()
    {
        (string Label, object? Value)[] state =
        [
            ("loginProcess", loginInProcess),
            ("facebookInitialized", facebookInitialized),
            ("firebaseInitialized", firebaseInitialized),
            ("firebaseUserId", firebaseUserId),
            ("firebaseUserSignedIn", firebaseUserSignedIn),
            ("uploading", uploading),
            ("lastUser", lastUser),
            ("lastUserIsAnon", isAnonymous),
            ("facebookAuthState", facebookAuthState),
            ("firebaseLabel", firebaseLabel),
            ("gameSyncRunning", gameSyncRunning),
            ("enabledInLeanplum", EnabledInLeanplum()),
            ("liveLeanplumCloudSettingEnabled", EnabledInLeanplum()),
            ("UserIsAnon", null), // the format has this field, but the game has no value for it
        ];
        var entries = state.Select(static entry => $"[{entry.Label} {entry.Value ?? "NULL"}]");
        Ashgrove.Log($"Cloud save state: {string.Join(' ', entries)}");
    }

    /// <summary>Requests the cloud copy, and waits for the response.</summary>
    IEnumerator Download(List<byte> saveFile, ReferenceValue<bool> statusRef, bool updateResyncTimestamp)
    {
        DownloadSavedGames(saveFile, statusRef, updateResyncTimestamp);
        return WaitForResponse(statusRef);
    }

    /// <summary>
    /// Waits for a response, but no longer than the timeout. If the request isn't completed after that, no response has come, and
    /// a later one will be ignored.
    /// </summary>
    static IEnumerator WaitForResponse(ReferenceValue<bool> statusRef)
    {
        var start = Stamp.Now;
        yield return Wait.Until(() => statusRef.completed || start.Age > FirebaseTimeout);
        if (start.Age <= FirebaseTimeout) yield break;

        statusRef.cancelRequested = true;
        statusRef.success = false;
        statusRef.completed = false;
    }

    /// <summary>Waits until a notice has been answered, or closed without an answer.</summary>
    static Wait WaitUntilClosed(Notice notice) => Wait.Until(() => !notice.IsOpen);

    /// <summary>Completes the upload that is waiting for a response, and tells the player the result.</summary>
    void HandleUploadResult(bool isStored, string text)
    {
        if (uploadStatus is { cancelRequested: false } status)
        {
            status.completed = true;
            status.success = isStored;
        }
        new Notice(QVLocalization.stringForKey("reminder"), text) { Name = "payment", IsDismissable = false }.Show();
    }

    /// <summary>Applies the language and opens the world from the restored saves.</summary>
    static void OpenRestoredGames()
    {
        ReloadLanguage();
        AppDelegate.LoadNextScene(softRefresh: false, savePreviousGame: false);
    }

    static void ReloadLanguage()
    {
        QVLocalization.currentLanguage = "";
        QVLocalization.CurrentLanguage();
    }

    /// <summary>Starts a new game if none of the saved worlds can be opened, and the cloud copy hasn't helped, either.</summary>
    static void StartNewGameIfSavesUnusable()
    {
        if (!QVArchiver.IsSaveFolderAvailable) return;

        var worlds = QVArchiver.LoadAll().gameIDEntries.ToArray();
        var canOpenAny = Array.Exists(worlds, id => QVArchiver.LoadGame(id) is { planetName: not "" });
        if (worlds.Length > 0 && !canOpenAny)
            AppDelegate.HandleFatalErrorAndStartNewGame();
    }

    void SetLastUploadDate(DateTime date)
    {
        SaveDate(date, QVConstants.CloudSaveUploadTimeKey, "Setting last upload date to");
        lastUploadDate = date;
    }

    void SetLastResyncDate(DateTime date)
    {
        SaveDate(date, QVConstants.CloudSaveResyncTimeKey, "Setting last resync date to");
        lastResyncDate = date;
    }

    static void SaveDate(DateTime date, string key, string message)
    {
        Device.Settings.Set(key, Numbers.ToInvariantString(date.Ticks));
        Ashgrove.Log($"{message}: {ToLocalTime(date)}");
    }

    static DateTime LoadDate(string key)
    {
        try
        {
            return new(Device.Settings.GetString(key).longValue(), DateTimeKind.Utc);
        }
        catch (Exception error) when (error is FormatException or OverflowException or ArgumentOutOfRangeException)
        {
            Ashgrove.Log($"{key}: {error}");
            return DateTime.MinValue;
        }
    }

    static DateTime ToLocalTime(DateTime date) => TimeZoneInfo.ConvertTimeFromUtc(date, Time.Clock.Zone);
}
