using System.Collections.Concurrent;

namespace Verdanova.World;

/// <summary>
/// Manages everything that the game saves on the device: the installation record, which includes the settings, and a file for
/// each world. Only the main thread may read and change saves. It works with the data in memory, and the files are written in the
/// background. A save that fails doesn't throw an exception, so that it can't end the game.
/// </summary>
public sealed partial class QVArchiver : Component
{
    enum SaveKind { Record, World }

    /// <summary>The error code that the player can tell customer support.</summary>
    const int SaveErrorCode = 125;

    /// <summary>Whether to indent the saved JSON texts, so that people can read them.</summary>
    public static bool prettyPrint;

    /// <summary>
    /// Whether to log every error, together with the memory use. Otherwise, while saving keeps failing, only the first error is
    /// logged.
    /// </summary>
    public static bool isVerbose;

    static QVArchiver? _instance;

    /// <summary>The installation record. Null until it has been loaded.</summary>
    public QVData? infoData;

    readonly WriteQueue writeQueue;

    /// <summary>Actions that the background thread has left for the main thread.</summary>
    readonly ConcurrentQueue<Action> mainThreadActions = new();

    /// <summary>The kinds of saves that couldn't be written the last time. Must be locked whenever it is used.</summary>
    readonly HashSet<SaveKind> failingKinds = [];

    /// <summary>
    /// The date of the installation record's file when the game last wrote it. Any other date means that the file has been
    /// replaced.
    /// </summary>
    DateTime recordWriteTime;

    /// <summary>
    /// The temporary files of the last change if some of its files were locked. They stay on the disk until a later change has
    /// replaced these files. Only used by the background thread, or while it is idle.
    /// </summary>
    List<string> unfinishedTempPaths = [];

    static QVArchiver() => AppDomain.CurrentDomain.ProcessExit += (_, _) => _instance?.writeQueue.Finish();

    public QVArchiver() => writeQueue = new(WriteFiles);

    public static QVArchiver Instance => _instance.Exists()
        ? _instance
        : new Node(nameof(QVArchiver)) { SurvivesSceneChanges = true }.Add<QVArchiver>();

    /// <summary>Whether some saves couldn't be written the last time.</summary>
    bool IsSavingFailing
    {
        get
        {
            lock (failingKinds)
                return failingKinds.Count > 0;
        }
    }

    /// <summary>
    /// Returns the installation record. It is loaded only once. After that, the record in memory counts, even if the save folder
    /// becomes unavailable and comes back.
    /// </summary>
    public static QVData LoadAll() => Instance.infoData ??= LoadRecord();

    /// <summary>Returns the installation record, or null if it hasn't been loaded yet.</summary>
    public static QVData? GetDataDatCached() => _instance.Exists() ? _instance.infoData : null;

    /// <summary>
    /// Causes the installation record and all text files to be read again when they are next used. Call this method after
    /// replacing files in the save folder.
    /// </summary>
    public static void MarkDataCacheDirty()
    {
        if (_instance.Exists())
            _instance.infoData = null;
        LineFile.MarkDirty();
    }

    /// <summary>
    /// Waits until all saves have been written, except for those that can't be, for example because the disk is full. Call this
    /// method before copying or deleting files.
    /// </summary>
    public static void FinishWriting() => Instance.writeQueue.Finish();

    /// <summary>
    /// Tries again to write saves that couldn't be written, and waits for all saves. Returns whether all of them have been
    /// written.
    /// </summary>
    public static bool RetryAndFinish() => Instance.writeQueue.RetryAndFinish();

    /// <summary>Runs a change. Everything that it saves is written together at the end.</summary>
    public static void WriteAfter(Action change)
    {
        var writeQueue = Instance.writeQueue;
        writeQueue.BeginChange();
        try
        {
            change();
        }
        finally
        {
            writeQueue.EndChange();
        }
    }

    /// <summary>Tells the player that the game couldn't be saved. Everything that happens from now on may be lost.</summary>
    public static void ShowSaveError() =>
        ErrorManager.ShowErrorPopup("Game could not be saved", SaveErrorCode, dismissAction: null);

    protected override void OnCreate()
    {
        _instance = this;
        FinishLastChange();
    }

    protected override void OnFrame()
    {
        while (mainThreadActions.TryDequeue(out var action))
            action();
    }

    protected override void OnDestroy() => writeQueue.Finish();

    /// <summary>
    /// Replaces the record in memory. Existing governor objects are kept and updated, because screens may be showing them.
    /// </summary>
    static void ReplaceRecord(QVData record)
    {
        record.governorRoster.ReuseGovernors(LoadAll().governorRoster.roster);
        Instance.infoData = record;
    }

    static void LogError(string operation, Exception error)
    {
        if (isVerbose)
        {
            var message = $"{operation} Error: Exception Message: {error.Message} stack trace: {error.StackTrace}";
            Ashgrove.Log(message, shouldShowMemoryUsage: true);
        }
        else if (_instance?.IsSavingFailing != true)
        {
            Log.Warning(error, operation); // only once, because a full disk would soon fill the log, too
        }
    }

    /// <summary>
    /// Tells the player when saving fails, but only once until it works again. Worlds and the installation record are tracked
    /// separately, because an almost full disk may still have space for the small record.
    /// </summary>
    void HandleSaveResult(string prefix, bool isSaved)
    {
        var kind = prefix == RecordPrefix ? SaveKind.Record : SaveKind.World;
        lock (failingKinds)
        {
            if (isSaved)
            {
                failingKinds.Remove(kind);
                return;
            }

            var couldSaveEverything = failingKinds.Count == 0;
            failingKinds.Add(kind);
            if (couldSaveEverything)
                mainThreadActions.Enqueue(ShowSaveError);
        }
    }
}
