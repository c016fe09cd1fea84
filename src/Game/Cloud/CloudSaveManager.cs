using System.Collections;

namespace Verdanova.Game;

/// <summary>
/// Sends the save folder to the cloud and brings the copy back. The publisher's plugin carries it (<see cref="PluginZephra"/>);
/// each operation is a routine that runs on this object, so that it outlives the screen where it began.
/// </summary>
public sealed partial class CloudSaveManager : Component
{
    /// <summary>In seconds. Who has not answered by then is not listened to any more.</summary>
    const float FirebaseTimeout = 30;

    /// <summary>How often each has run, to tell them apart in the log.</summary>
    public static int uploadCount, resyncCount;

    static CloudSaveManager? _instance;

    // The account of the cloud copy.
    public bool facebookInitialized;
    public bool firebaseInitialized;
    public string? firebaseUserId;
    public bool? firebaseUserSignedIn;
    public string? lastUser;
    public bool isAnonymous;
    public bool? facebookAuthState;

    /// <summary>The account's id as the player reads it.</summary>
    public string firebaseLabel
    {
        get => ErrorManager.AccountId;
        set => ErrorManager.AccountId = value;
    }

    // What is going on.
    public bool loginInProcess;
    public bool uploading;
    public bool gameSyncRunning;

    /// <summary>As the setting says, once a restore has asked for it.</summary>
    public bool autoSyncEnabled;

    public readonly SyncWindow syncWindow = new();

    /// <summary>The upload that waits for the plugin's verdict.</summary>
    ReferenceValue<bool>? uploadStatus;

    public static CloudSaveManager instance => _instance.Exists()
        ? _instance
        : new Node(nameof(CloudSaveManager)) { SurvivesSceneChanges = true }.Add<CloudSaveManager>();

    // Both in UTC; the year 1 is never.
    public DateTime lastUploadDate { get; private set; }
    public DateTime lastResyncDate { get; private set; }

    /// <summary>In MiB; -1 when there was nothing that could be sent.</summary>
    public float lastUploadSize { get; private set; }

    public static bool EnabledInLeanplum() => IsEnabled(otherwise: true);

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

    /// <summary>Asks for the cloud copy. The answer fills the list and completes the record.</summary>
    public void DownloadSavedGames(List<byte> saveFile, ReferenceValue<bool> statusRef, bool updateResyncTimestamp)
    {
        if (!EnabledInLeanplum()) return;
        Ashgrove.Log("Downloading save games from cloud");
        (PluginZephra.saveFile, PluginZephra.statusRef) = (saveFile, statusRef); // the answer may come at once
        try
        {
            PluginZephra.DownloadGameData();
        }
        catch (Exception error)
        {
            Log.Error(error, "Failed to download saved games");
            statusRef.completed = true;
        }
        if (updateResyncTimestamp) KeepResyncDate(Time.UtcNow);
    }

    /// <summary>The plugin has brought the cloud copy.</summary>
    public void DownloadComplete(List<byte> saveFile, ReferenceValue<bool> statusRef)
    {
        saveFile.Clear();
        saveFile.AddRange(CloudSave.result);
        statusRef.completed = statusRef.success = true;
        Log.Info("文件下载完成");
    }

    public void UploadSuccess() => HandleUploadResult(true,
        $"{QVLocalization.stringForKey("Upload successful")}\n\n{QVLocalization.stringForKey("Your copy is in %@", CloudFolder.Folder)}");

    public void UploadFail(string msg) => HandleUploadResult(false, QVLocalization.stringForKey("Upload fail") + msg);

    public void SaveUploadSize(float size)
    {
        lastUploadSize = size;
        Device.Settings.Set(QVConstants.LastCloudUploadSizeKey, size == -1 ? "Corrupted Local Data" : Numbers.Format(size, 4));
    }

    /// <summary>The account is no longer the player's on this device.</summary>
    public void CompleteLogout()
    {
        (firebaseUserSignedIn, firebaseUserId, isAnonymous) = (null, null, false);
        firebaseLabel = ErrorManager.NotSignedIn;
    }

    /// <summary>All of the above, for the log.</summary>
    public void PrintDebugVariables()
    {
        (string Name, object? Value)[] state =
        [
            ("loginProcess", loginInProcess),
            (nameof(facebookInitialized), facebookInitialized),
            (nameof(firebaseInitialized), firebaseInitialized),
            (nameof(firebaseUserId), firebaseUserId),
            (nameof(firebaseUserSignedIn), firebaseUserSignedIn),
            (nameof(uploading), uploading),
            (nameof(lastUser), lastUser),
            ("lastUserIsAnon", isAnonymous),
            (nameof(facebookAuthState), facebookAuthState),
            (nameof(firebaseLabel), firebaseLabel),
            (nameof(gameSyncRunning), gameSyncRunning),
            ("enabledInLeanplum", EnabledInLeanplum()),
            ("liveLeanplumCloudSettingEnabled", IsEnabled(otherwise: false)),
            ("UserIsAnon", null),
        ];
        Ashgrove.Log($"Cloud save state: {string.Join(' ', state.Select(field => $"[{field.Name} {field.Value ?? "NULL"}]"))}");
    }

    /// <summary>The same, and waits for the answer.</summary>
    IEnumerator Download(List<byte> saveFile, ReferenceValue<bool> statusRef, bool updateResyncTimestamp)
    {
        DownloadSavedGames(saveFile, statusRef, updateResyncTimestamp);
        return Answer(statusRef);
    }

    /// <summary>Waits for an answer, but not for ever: one that is not completed then has not come, and never will.</summary>
    static IEnumerator Answer(ReferenceValue<bool> statusRef)
    {
        var asked = Stamp.Now;
        yield return Wait.Until(() => statusRef.completed || asked.Age > FirebaseTimeout);
        if (asked.Age <= FirebaseTimeout) yield break;
        statusRef.cancelRequested = true;
        statusRef.completed = statusRef.success = false;
    }

    /// <summary>Until it has been answered, or is gone without an answer.</summary>
    static Wait WaitUntilClosed(Notice notice) => Wait.Until(() => !notice.IsOpen);

    void HandleUploadResult(bool isStored, string text)
    {
        if (uploadStatus is { cancelRequested: false } status) (status.completed, status.success) = (true, isStored);
        new Notice(QVLocalization.stringForKey("reminder"), text) { Name = "payment", IsDismissable = false }.Show();
    }

    /// <summary>The saves have come back from the cloud: with them the language and the world in play.</summary>
    static void OpenRestoredGames()
    {
        ReloadLanguage();
        AppDelegate.LoadNextScene(false, false);
    }

    static void ReloadLanguage()
    {
        QVLocalization.currentLanguage = "";
        QVLocalization.CurrentLanguage();
    }

    /// <summary>When nothing came of the cloud copy: saves that could not be opened before it leave only a new game.</summary>
    static void StartNewGameIfSavesUnusable()
    {
        var worlds = QVArchiver.LoadAll().gameIDEntries.ToArray();
        if (QVArchiver.IsWithinReach && worlds.Length > 0 && !Array.Exists(worlds, id => QVArchiver.LoadGame(id) is { planetName: not "" }))
            AppDelegate.HandleFatalErrorAndStartNewGame();
    }

    static bool IsEnabled(bool otherwise) => NXUtils.GetValue(VNRemoteResources.Instance.CloudSave, "cloud_save_enabled", otherwise);

    void KeepUploadDate(DateTime date) =>
        lastUploadDate = SaveDate(date, QVConstants.CloudSaveUploadTimeKey, "Setting last upload date to");

    void KeepResyncDate(DateTime date) =>
        lastResyncDate = SaveDate(date, QVConstants.CloudSaveResyncTimeKey, "Setting last resync date to");

    static DateTime SaveDate(DateTime date, string key, string what)
    {
        Device.Settings.Set(key, Numbers.ToInvariantString(date.Ticks));
        Ashgrove.Log($"{what}: {ToLocalTime(date)}");
        return date;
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
