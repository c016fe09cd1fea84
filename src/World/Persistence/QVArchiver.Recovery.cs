using System.Text.RegularExpressions;
using System.Text.Unicode;

namespace Verdanova.World;

// Restores missing, blank, and damaged files from their backups.
public sealed partial class QVArchiver
{
    /// <summary>Loads an installation record from any path. Null if the file doesn't contain one.</summary>
    public static QVData? LoadInfoDict(string file) => Read<QVData>(file, nameof(LoadInfoDict));

    /// <summary>
    /// Loads a world or an installation record from any path, after all saves have been written. Null if the file can't be read.
    /// </summary>
    /// <param name="operation">The name of the operation in the log if it fails.</param>
    public static T? Read<T>(string path, string operation = "LoadGameFile") where T : class, new()
    {
        FinishWriting();
        return ReadFile<T>(path, operation);
    }

    /// <summary>
    /// If the save folder was unavailable when the game started, and has come back since, merges the original installation record
    /// with the one in memory. The background thread doesn't overwrite the original record before that.
    /// </summary>
    public static void MergeReturnedRecord()
    {
        FinishWriting();
        if (Instance.FindReturnedRecord() is not { } original) return;

        ReplaceRecord(MergeRecords(original, LoadAll()));
        // The original text files have come back, too. They remain as they are, so newer versions must not replace them.
        Instance.writeQueue.Discard(IsExistingTextFile);
        LineFile.MarkDirty();
        LoadAll().Save(prettyPrint);
    }

    /// <summary>Matches the end of a backup's file name, without the extension.</summary>
    [GeneratedRegex(@"(^|_)backup(_\d)?$", RegexOptions.IgnoreCase)]
    public static partial Regex BackupSuffix();

    /// <summary>
    /// Loads the installation record. Normally, it knows all worlds, even those that have been deleted. If there are files of
    /// other worlds, the record was created while the save folder was unavailable, or a different file has taken its place. These
    /// worlds are then added to the record.
    /// </summary>
    static QVData LoadRecord()
    {
        CreateArchive(RecordPrefix);
        var record = ReadWithBackups<QVData>(RecordPrefix).FirstOrDefault() ?? CreateRecord();
        try
        {
            var unknownIds = FindUnknownWorlds(record);
            if (unknownIds.Count > 0)
            {
                record = AddUnknownWorlds(record, unknownIds);
                record.Save(prettyPrint);
            }
        }
        catch (Exception error)
        {
            LogError(nameof(LoadRecord), error);
        }
        return record;
    }

    /// <summary>
    /// Returns the IDs of the worlds that have a file, but have never been in the record. The one that was saved last is at the
    /// end.
    /// </summary>
    static List<string> FindUnknownWorlds(QVData record) => FindWorldIds()
        .Where(id => !record.Knows(id))
        .Select(LoadGame)
        .OfType<QVSavedGame>()
        .Where(static world => world.planetName != "")
        .OrderBy(static world => world.savedDate)
        .Select(static world => world.game.gameID)
        .ToList();

    /// <summary>Returns the IDs of all worlds that have a file or a backup.</summary>
    static IEnumerable<string> FindWorldIds() => FindFiles("data_*.dat")
        .Where(static file => !file.Name.StartsWith("data_temp_")) // a background thread may be writing and deleting these
        .Where(static file => file.Length > minimumValidFileSize)
        .Select(static file => BackupSuffix().Replace(file.Name["data_".Length..^".dat".Length], ""))
        .Where(static id => id != "")
        .Distinct();

    /// <summary>
    /// Adds worlds to the record. The newest backup that knows one of them is the original record, and the two are merged.
    /// </summary>
    static QVData AddUnknownWorlds(QVData record, List<string> unknownIds)
    {
        var original = ReadWithBackups<QVData>(RecordPrefix).FirstOrDefault(backup => unknownIds.Exists(backup.Knows));
        var completeRecord = original == null ? record : MergeRecords(original, record);
        completeRecord.gameIDEntries.InsertRange(0, unknownIds.Where(id => !completeRecord.Knows(id)));
        return completeRecord;
    }

    /// <summary>
    /// Returns the original record, together with everything that was added to a new one while the original was unavailable.
    /// </summary>
    static QVData MergeRecords(QVData original, QVData replacement)
    {
        // Settings that are in both records keep their original values. Most of the new ones are only defaults.
        replacement.stringEntries.RemoveAll(entry => original.ContainsKey(entry.key));
        RecordMerger.Merge(original, replacement);
        if (replacement.op > original.op)
            original.ChangeBalance(replacement.op - original.op);
        original.gameIDEntries = [.. original.gameIDEntries.Union(replacement.gameIDEntries)];
        return original;
    }

    /// <summary>
    /// Returns the original installation record if the save folder was unavailable when the game started, and has come back
    /// since. That record is in the file that would be overwritten next, and was created before the one in memory. Null in all
    /// other cases.
    /// </summary>
    QVData? FindReturnedRecord()
    {
        var currentRecord = infoData; // the main thread may replace it in the meantime
        if (currentRecord == null) return null;

        var path = DataPath(RecordPrefix);
        var isOtherFile = File.Exists(path) && File.GetLastWriteTimeUtc(path) != recordWriteTime;
        if (!isOtherFile) return null;

        var savedRecord = ReadFile<QVData>(path, nameof(FindReturnedRecord));
        var isOriginal = savedRecord is { firstInstalled: > 0 } && savedRecord.firstInstalled < currentRecord.firstInstalled;
        return isOriginal ? savedRecord : null;
    }

    /// <summary>
    /// Makes sure that a file exists. A missing or blank file is restored from its newest backup. Without a backup, it gets the
    /// content of a new record.
    /// </summary>
    static void CreateArchive(string prefix)
    {
        try
        {
            var isWaiting = Instance.writeQueue.Find(prefix) != null; // the file may not have been written for the first time yet
            if (isWaiting || IsFileValid(DataPath(prefix))) return;

            var newestBackup = BackupPaths(prefix).ToList().FindIndex(IsFileValid);
            if (newestBackup >= 0)
            {
                Disk.Copy(BackupPath(prefix, newestBackup), DataPath(prefix));
                TrackBlankFile(new() { ["Attempt"] = Numbers.ToInvariantString(newestBackup), ["Prefix"] = prefix });
                return;
            }

            // The files of a listed world may only be unavailable for now. When they come back, there must not be a blank file in
            // their place.
            var isListedWorld = GetDataDatCached()?.gameIDEntries.Contains(prefix) == true;
            if (!isListedWorld)
                CreateBlankArchive(prefix);
        }
        catch (Exception error)
        {
            LogError("Create Archive", error);
        }
    }

    static void CreateBlankArchive(string prefix)
    {
        var wasBlank = File.Exists(DataPath(prefix));
        SetInitialArchiveContent(prefix);
        FinishWriting();
        if (wasBlank)
            TrackBlankFile(new() { ["Attempt"] = "Failed", ["Prefix"] = prefix, ["Failure Version"] = Device.Version });
    }

    static void TrackBlankFile(Dictionary<string, object> attributes) => Tracking.Log("ERROR: Blank Save File", attributes);

    /// <summary>
    /// Returns all readable versions of a file, from the newest to the oldest backup. The newest version may still be waiting to
    /// be written, for example because the disk is full.
    /// </summary>
    static IEnumerable<T> ReadWithBackups<T>(string prefix) where T : class, new()
    {
        var operation = prefix == RecordPrefix ? "LoadFileAsJson" : "LoadGameFile";
        if (ReadWaitingFile<T>(prefix, operation) is { } waitingVersion)
            yield return waitingVersion;
        if (Read<T>(DataPath(prefix), operation) is { } currentVersion)
            yield return currentVersion;

        foreach (var path in BackupPaths(prefix))
        {
            Ashgrove.Log($"ARCHIVER: Datafile is null! Trying {path}");
            if (!File.Exists(path) || Read<T>(path, operation) is not { } backup) continue;

            Ashgrove.Log($"ARCHIVER: Datafile was recovered using {path}");
            yield return backup;
        }
    }

    static T? ReadWaitingFile<T>(string prefix, string operation) where T : class, new()
    {
        var json = Instance.writeQueue.Find(prefix);
        return json == null ? null : ReadOrLog(() => Parse<T>(json), operation);
    }

    /// <summary>Reads a file without waiting for other saves. Null if this fails.</summary>
    static T? ReadFile<T>(string path, string operation) where T : class, new() =>
        ReadOrLog(() => Parse<T>(Decrypt(SafeFile.Read(path))), operation);

    /// <summary>Returns the result of a function. If the function fails, the error is logged, and the result is null.</summary>
    static T? ReadOrLog<T>(Func<T?> read, string operation) where T : class
    {
        try
        {
            return read();
        }
        catch (Exception error)
        {
            LogError(operation, error);
            return null;
        }
    }

    static T? Parse<T>(ReadOnlySpan<byte> text) where T : class, new()
    {
        var json = RemoveByteOrderMark(text); // a text editor may have added one
        // Invalid UTF-8 is rejected, because a single wrong bit in the file turns 16 bytes into garbage. In the name of a field,
        // they would make it look like an unknown field, which is ignored.
        return json.IsEmpty || !Utf8.IsValid(json) ? null : Records.Read<T>(json);
    }

    /// <summary>
    /// Creates a new installation record, because neither the file nor any backup can be read. The old file is renamed and kept.
    /// </summary>
    static QVData CreateRecord()
    {
        try
        {
            var path = DataPath(RecordPrefix);
            if (File.Exists(path))
                Disk.Move(path, path + ".damaged");
        }
        catch (Exception error)
        {
            LogError(nameof(CreateRecord), error);
        }
        return Records.Read<QVData>("{}"u8);
    }

    /// <summary>
    /// Finishes the change that was being saved when the game ended. A change is first written to temporary files, which then
    /// replace the old files. The installation record comes last in both steps, so its temporary file proves that all others were
    /// complete. Without such a record, all temporary files are deleted, as if the change had never been saved.
    /// </summary>
    static void FinishLastChange()
    {
        try
        {
            if (FindUnfinishedChange() is { } tempRecord)
            {
                var wasFinished = TryFinishChange(tempRecord);
                if (!wasFinished) return; // the next start tries again, so it needs the temporary files
            }

            var remainingFiles = FindFiles("data_temp_*.dat").Concat(FindFiles("data*.new"));
            foreach (var file in remainingFiles)
                file.Delete();
        }
        catch (Exception error)
        {
            LogError(nameof(FinishLastChange), error);
        }
    }

    /// <summary>
    /// Returns the temporary installation record of the change that has to be finished. Null if there is none, or if the current
    /// record is newer, because the temporary one is then left over from a save that failed.
    /// </summary>
    static FileInfo? FindUnfinishedChange()
    {
        // There can be two changes if the game ended right after a newer one was written. Only the newer one counts, because it
        // includes all files that the older one couldn't replace.
        var tempRecord = FindFiles("data_temp_????????.dat").MaxBy(static file => ReadSaveDate(file.FullName));
        if (tempRecord == null || ReadSaveDate(tempRecord.FullName) is not { } tempDate) return null;

        var isCurrentRecordNewer = ReadSaveDate(DataPath(RecordPrefix)) > tempDate;
        return isCurrentRecordNewer ? null : tempRecord;
    }

    /// <summary>Returns when an installation record was saved, or null if the file doesn't contain one.</summary>
    static DateTime? ReadSaveDate(string path) => ReadFile<QVData>(path, nameof(FinishLastChange))?.lastSaved.value;

    /// <summary>
    /// Moves all temporary files of a change to their places, and the installation record last. If the system has locked one of
    /// the files there, the game continues with the new versions, and writes them as soon as it can.
    /// </summary>
    /// <returns>Whether all files have been moved.</returns>
    static bool TryFinishChange(FileInfo tempRecord)
    {
        var changeSuffix = tempRecord.Name["data_temp".Length..]; // all files of the change end like this
        var changeId = changeSuffix["_".Length..^".dat".Length];
        var files = FindFiles($"data_temp_*{changeSuffix}")
            .Select(file => file.Name["data_temp_".Length..^changeSuffix.Length])
            .Append(RecordPrefix)
            .Select(prefix => new SaveFile(prefix, SafeFile.Read(TempPath(prefix, changeId))))
            .ToList();

        var lockedPrefixes = MoveTempFiles(files, changeId);
        if (lockedPrefixes.Count == 0) return true;

        // As soon as a later change includes the locked files, all temporary files are deleted, even those of an older change. If
        // they remained, and the installation record was damaged, the next start would replace newer worlds with them.
        Instance.unfinishedTempPaths = [.. FindFiles("data_temp_*.dat").Select(static file => file.FullName)];
        SaveLater(files.Where(file => lockedPrefixes.Contains(file.Prefix)));
        return false;
    }
}
