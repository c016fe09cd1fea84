using System.Collections.Concurrent;

namespace Verdanova.World;

/// <summary>
/// Everything that the game keeps on the device: the installation's record with the settings, and a file for each world. Reads
/// and changes belong to the main thread, where they take what is in memory; files are written behind it. Nothing here throws:
/// a save that fails must not take the game with it.
/// </summary>
public sealed partial class QVArchiver : Component
{
    /// <summary>JSON for people to read.</summary>
    public static bool prettyPrint;

    /// <summary>Logs what it could not do.</summary>
    public static bool isVerbose;

    static QVArchiver? _instance;

    /// <summary>The installation's record, once it has been read.</summary>
    public QVData? infoData;

    readonly WriteQueue writing;
    readonly ConcurrentQueue<Action> mainThreadActions = new();
    readonly HashSet<FileKind> failing = [];

    /// <summary>When the record's file was last written here, by the file's own date.</summary>
    DateTime recordWritten;

    static QVArchiver() => AppDomain.CurrentDomain.ProcessExit += (_, _) => _instance?.writing.Finish();

    public QVArchiver() => writing = new(WriteFiles);

    public static QVArchiver Instance => _instance.Exists()
        ? _instance
        : new Node(nameof(QVArchiver)) { SurvivesSceneChanges = true }.Add<QVArchiver>();

    /// <summary>
    /// The installation's record. It is read once: from then on the file follows what is in memory, even if the save folder goes
    /// away and comes back.
    /// </summary>
    public static QVData LoadAll() => Instance.infoData ??= FindRecord();

    /// <summary>None until the record has been asked for.</summary>
    public static QVData? GetDataDatCached() => _instance.Exists() ? _instance.infoData : null;

    /// <summary>Takes the place of the record in memory. Whoever shows a governor goes on with the same one.</summary>
    static void Adopt(QVData record)
    {
        record.governorRoster.Keep(LoadAll().governorRoster.roster);
        Instance.infoData = record;
    }

    /// <summary>For whoever replaces the files: the next access reads them again.</summary>
    public static void MarkDataCacheDirty()
    {
        if (_instance.Exists()) _instance.infoData = null;
        LineFile.MarkDirty();
    }

    /// <summary>Waits until all that was saved is on the disk, as far as that takes it. Who copies or deletes files begins with it.</summary>
    public static void FinishWriting() => Instance.writing.Finish();

    /// <summary>The same, after another try at what a full disk has not taken. Returns whether all of it is there now.</summary>
    public static bool RetryAndFinish() => Instance.writing.RetryAndFinish();

    /// <summary>All that is saved during a change gets on the disk after it, together.</summary>
    public static void WriteAfter(Action change)
    {
        var writing = Instance.writing;
        writing.Hold();
        try
        {
            change();
        }
        finally
        {
            writing.Release();
        }
    }

    protected override void OnCreate()
    {
        _instance = this;
        FinishLastChange();
    }

    /// <summary>What the writing behind it has to tell.</summary>
    protected override void OnFrame()
    {
        while (mainThreadActions.TryDequeue(out var tell)) tell();
    }

    protected override void OnDestroy() => writing.Finish();

    static void Note(string operation, Exception error)
    {
        if (isVerbose)
            Ashgrove.Log($"{operation} Error: Exception Message: {error.Message} stack trace: {error.StackTrace}", true);
    }

    /// <summary>
    /// The player hears once of a disk that takes no saves, and again only after it has taken them. One that is almost full may
    /// still take the small record, so worlds are watched apart from it.
    /// </summary>
    void HandleSaveResult(string prefix, bool isSaved)
    {
        var kind = prefix == "" ? FileKind.Record : FileKind.World;
        lock (failing)
            if (isSaved) failing.Remove(kind);
            else if (failing.Add(kind) && failing.Count == 1) mainThreadActions.Enqueue(ShowSaveError);
    }

    /// <summary>What is played from now on may be lost.</summary>
    public static void ShowSaveError() => ErrorManager.ShowErrorPopup("Game could not be saved", 125, null);

    enum FileKind { Record, World }
}
