using System.Buffers;
using System.Text;

namespace Verdanova.World;

// Writes files so that there is always a complete version of each, whatever happens in the meantime.
public sealed partial class QVArchiver
{
    /// <summary>
    /// The number of the oldest backup that is kept when a newer one is made. It then becomes the <see cref="OldestBackup"/>.
    /// </summary>
    const int backupCount = 2;

    /// <summary>The highest number that a backup can have. The newest backup has the number 0.</summary>
    const int OldestBackup = backupCount + 1;

    /// <summary>The minimum time between two backups, in seconds.</summary>
    const int backupInterval = 30;

    /// <summary>In bytes. Only longer files are valid. All others count as blank.</summary>
    const int minimumValidFileSize = 12;

    /// <summary>Whether saves are written and read without encryption.</summary>
    public static bool PlainTextSaveFile;

    /// <summary>
    /// The encryption key of all saves. The default key isn't secret. It keeps people from reading saves by accident, but not
    /// from changing them on purpose.
    /// </summary>
    static string JSON_ENCRYPTED_KEY => Device.Settings.GetString("SaveKey", "Verdanova keeps its worlds here.");

    /// <summary>Saves the current state of a world or of the installation record.</summary>
    public static void SaveToFile(object record, string prefix, bool prettyPrint = false)
    {
        _ = DataPath(prefix); // throws an exception if the prefix is invalid, so that it doesn't block the other files
        Instance.writeQueue.Add(prefix, json => Records.Write(record, json, prettyPrint));
    }

    /// <summary>Writes a file that can be read as a new record of any type.</summary>
    public static void SetInitialArchiveContent(string prefix) =>
        Instance.writeQueue.Add(prefix, json => json.Write("""{"name" : "Verdanova"}"""u8));

    /// <summary>Creates an empty file, unless the file already exists.</summary>
    public static void CreateFile(string path)
    {
        if (!File.Exists(path))
            File.Create(path).Dispose();
    }

    public static bool IsFileValid(string filePath) =>
        new FileInfo(filePath) is { Exists: true, Length: > minimumValidFileSize };

    /// <summary>
    /// Replaces worlds and text files with files from another device, and the installation record with
    /// <paramref name="record"/>, all at once. The old files become backups. If the system has locked a file, its new content is
    /// written later, like any other save.
    /// </summary>
    /// <exception cref="IOException">
    /// None of the files could be written. If earlier saves are still waiting to be written, they keep waiting.
    /// </exception>
    public static void ReplaceSaves(IEnumerable<SaveFile> files, QVData record)
    {
        record.SetDateAfter(LoadAll());
        List<SaveFile> newFiles = [.. files, new(RecordPrefix, Encrypt(Records.Write(record)))];
        var isDiskReady = RetryAndFinish();
        if (!isDiskReady || !Instance.TryReplaceFiles(newFiles, out var lockedPrefixes))
            throw new IOException("The saves could not be written to the disk.");

        SaveLater(newFiles.Where(file => lockedPrefixes.Contains(file.Prefix)));
        ReplaceRecord(record);
        LineFile.MarkDirty();
    }

    /// <summary>
    /// Adds files that the system has locked to the queue, so that they are written together as soon as possible.
    /// </summary>
    static void SaveLater(IEnumerable<SaveFile> files) => WriteAfter(() =>
    {
        foreach (var file in files)
            Instance.writeQueue.Add(file.Prefix, buffer => buffer.Write(GetText(file)));
    });

    /// <summary>
    /// Writes the files of a change for the queue, on a background thread. Returns the prefixes of those that have to keep
    /// waiting.
    /// </summary>
    ICollection<string> WriteFiles(Dictionary<string, ArrayBufferWriter<byte>> change)
    {
        ICollection<string> unwrittenPrefixes = change.Keys;
        try
        {
            var files = EncodeFiles(change);
            if (FindReturnedRecord() != null)
            {
                // The two records are merged first. After that, the result is saved. The original text files remain as they are.
                mainThreadActions.Enqueue(MergeReturnedRecord);
                files.RemoveAll(static file => file.Prefix == RecordPrefix || IsExistingTextFile(file.Prefix));
            }

            if (TryReplaceFiles(files, out var lockedPrefixes))
                unwrittenPrefixes = lockedPrefixes;
            if (EndsWithRecord(files))
                recordWriteTime = File.GetLastWriteTimeUtc(DataPath(RecordPrefix));
        }
        catch (Exception error)
        {
            LogError(nameof(SaveToFile), error);
        }

        foreach (var prefix in change.Keys)
            HandleSaveResult(prefix, isSaved: !unwrittenPrefixes.Contains(prefix));
        return unwrittenPrefixes;
    }

    /// <summary>Converts texts to files, without saves that would be blank. The installation record comes last.</summary>
    static List<SaveFile> EncodeFiles(Dictionary<string, ArrayBufferWriter<byte>> texts) =>
        texts.OrderBy(static text => text.Key == RecordPrefix)
            .Select(static text => EncodeFile(text.Key, text.Value.WrittenSpan))
            .Where(static file => IsTextFile(file.Prefix) || file.Content.Length > minimumValidFileSize)
            .ToList();

    /// <summary>Encrypts a world or the installation record. Text files get a byte order mark instead.</summary>
    static SaveFile EncodeFile(string prefix, ReadOnlySpan<byte> text) =>
        new(prefix, IsTextFile(prefix) ? [.. Encoding.UTF8.Preamble, .. text] : Encrypt(text));

    static bool EndsWithRecord(List<SaveFile> files) => files is [.., { Prefix: RecordPrefix }];

    static byte[] Encrypt(ReadOnlySpan<byte> json)
    {
        if (PlainTextSaveFile) return json.ToArray();
        return Encryption.Encrypt(json, JSON_ENCRYPTED_KEY) ?? throw new IOException("The save could not be encrypted.");
    }

    static ReadOnlySpan<byte> Decrypt(byte[] content) =>
        PlainTextSaveFile ? content : Encryption.DecryptBytes(content, JSON_ENCRYPTED_KEY);

    /// <summary>Returns the text of a file in UTF-8, without encryption and byte order mark.</summary>
    static ReadOnlySpan<byte> GetText(SaveFile file) =>
        RemoveByteOrderMark(IsTextFile(file.Prefix) ? file.Content : Decrypt(file.Content));

    static ReadOnlySpan<byte> RemoveByteOrderMark(ReadOnlySpan<byte> text)
    {
        var byteOrderMark = Encoding.UTF8.Preamble;
        return text.StartsWith(byteOrderMark) ? text[byteOrderMark.Length..] : text;
    }

    /// <summary>
    /// Replaces files with new content. Once all of the content has reached the disk, the files are replaced one right after the
    /// other. The installation record must be the last one, because <see cref="FinishLastChange"/> relies on that.
    /// </summary>
    /// <param name="lockedPrefixes">
    /// The prefixes of the files that couldn't be replaced, because the system has locked one of them.
    /// </param>
    /// <returns>Whether the disk has taken all of the content. If not, no file has been replaced.</returns>
    bool TryReplaceFiles(List<SaveFile> files, out List<string> lockedPrefixes)
    {
        lockedPrefixes = [];
        Directory.CreateDirectory(ArchivePath());
        var changeId = GraphicExtensions.RandomStringOfLength(8);
        var tempPaths = files.ConvertAll(file => TempPath(file.Prefix, changeId));
        var isUnfinished = false;
        try
        {
            foreach (var file in files)
            {
                var wasWritten = TryWriteTempFile(file, changeId);
                if (!wasWritten) return false;
            }
            foreach (var file in files)
            {
                if (!IsTextFile(file.Prefix))
                    RotateBackups(file.Prefix);
            }
            lockedPrefixes = MoveTempFiles(files, changeId);

            // The new files include those that were locked before, so the older versions aren't needed anymore.
            DeleteFiles(unfinishedTempPaths);
            unfinishedTempPaths = [];
            isUnfinished = lockedPrefixes.Count > 0 && EndsWithRecord(files);
            return true;
        }
        finally
        {
            // If the game is closed before the locked files can be replaced, the next start finishes the change.
            if (isUnfinished)
                unfinishedTempPaths = tempPaths;
            else
                DeleteFiles(tempPaths);
        }
    }

    static void DeleteFiles(List<string> paths)
    {
        foreach (var path in paths)
            Disk.TryDelete(path);
    }

    /// <summary>Writes a temporary file, and returns whether all of its content has reached the disk.</summary>
    bool TryWriteTempFile(SaveFile file, string changeId)
    {
        // The date of the newest backup decides when the next one is made. For a new file, an empty backup provides that date.
        if (!IsTextFile(file.Prefix))
            CreateFile(BackupPath(file.Prefix, generation: 0));

        var path = TempPath(file.Prefix, changeId);
        Disk.Write(path, file.Content);
        var writtenLength = new FileInfo(path).Length;
        if (writtenLength == file.Content.Length) return true;

        TrackIncompleteFile(file, writtenLength);
        return false;
    }

    /// <summary>
    /// Moves all temporary files to their final places. The installation record stays where it is if another file is locked,
    /// because its new version marks the change as complete. Returns the prefixes of the files that haven't been moved.
    /// </summary>
    static List<string> MoveTempFiles(List<SaveFile> files, string changeId)
    {
        var unmovedPrefixes = new List<string>();
        foreach (var file in files)
        {
            var mustWait = file.Prefix == RecordPrefix && unmovedPrefixes.Count > 0;
            var wasMoved = !mustWait && TryMoveTempFile(file.Prefix, changeId);
            if (!wasMoved)
                unmovedPrefixes.Add(file.Prefix);
        }
        return unmovedPrefixes;
    }

    /// <summary>Moves a temporary file to its final place. Returns false if the system has locked the file there.</summary>
    static bool TryMoveTempFile(string prefix, string changeId)
    {
        try
        {
            Disk.Move(TempPath(prefix, changeId), FinalPath(prefix));
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            LogError(nameof(SaveToFile), error);
            return false;
        }
    }

    /// <summary>
    /// Makes a new backup if the newest one is older than half a minute. The file is copied, so that it is never missing.
    /// Existing backups are moved instead of copied, because the safest files are those that have been on the disk for a long
    /// time.
    /// </summary>
    static void RotateBackups(string prefix)
    {
        // Files are dated by the system clock. A backup from the future was made while the clock was wrong, and counts as old.
        var age = DateTime.UtcNow - File.GetLastWriteTimeUtc(BackupPath(prefix, generation: 0));
        var isBackupRecent = Math.Abs(age.TotalSeconds) <= backupInterval;
        if (isBackupRecent || !IsFileValid(DataPath(prefix))) return;

        try
        {
            for (var generation = backupCount; generation >= 0; generation--)
                MakeBackupOlder(prefix, generation);
            Disk.Copy(DataPath(prefix), BackupPath(prefix, generation: 0));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            LogError(nameof(SaveToFile), error); // if the disk is almost full, the new save matters more than old ones
        }
    }

    /// <summary>
    /// Gives a backup the next higher number. If no newer backup will take its place, a copy remains there.
    /// </summary>
    static void MakeBackupOlder(string prefix, int generation)
    {
        var backup = BackupPath(prefix, generation);
        var olderBackup = BackupPath(prefix, generation + 1);
        if (!IsFileValid(backup)) return;

        var willBeReplaced = generation == 0 || IsFileValid(BackupPath(prefix, generation - 1));
        if (willBeReplaced)
            Disk.Move(backup, olderBackup);
        else
            Disk.Copy(backup, olderBackup);
    }

    void TrackIncompleteFile(SaveFile file, long writtenLength)
    {
        var text = IsTextFile(file.Prefix) ? file.Content : Decrypt(file.Content);
        var attributes = new Dictionary<string, object>
        {
            ["Prefix"] = file.Prefix,
            ["JSON Length"] = Numbers.ToInvariantString(Encoding.UTF8.GetCharCount(text)),
            ["Encrypted Length"] = Numbers.ToInvariantString(file.Content.Length),
            ["File Length"] = Numbers.ToInvariantString(writtenLength),
        };
        mainThreadActions.Enqueue(() => Tracking.Log("ERROR: Temp File Failed Validation", attributes));
    }
}
