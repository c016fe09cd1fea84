using System.Text;
using System.Text.RegularExpressions;
using System.Text.Unicode;

namespace Verdanova.World;

// Restores missing, blank, and damaged files from their backups.
public sealed partial class QVArchiver
{
    /// <summary>Loads an installation record from any path. Null if the file doesn't contain one.</summary>
    public static QVData? LoadInfoDict(string file) => Read<QVData>(file, nameof(LoadInfoDict));

    /// <summary>
    /// Loads the installation record. Normally, it knows all worlds, even those that have been deleted. If there are files of
    /// other worlds, the record was created while the save folder was unavailable, or a different file has taken its place. The
    /// newest backup that knows one of these worlds is then the original record, and the two are merged.
    /// </summary>
    static QVData FindRecord()
    {
        CreateArchive("");
        var record = ReadWithBackups<QVData>("").FirstOrDefault() ?? BeginRecord();
        try
        {
            var unknown = FindWorldIds().Where(id => !record.Knows(id)).Select(LoadGame).OfType<QVSavedGame>()
                .Where(world => world.planetName != "").OrderBy(world => world.savedDate).Select(world => world.game.gameID).ToList();
            if (unknown.Count == 0) return record;
            if (ReadWithBackups<QVData>("").FirstOrDefault(backup => unknown.Exists(backup.Knows)) is { } former)
                record = MergeRecords(former, record);
            record.gameIDEntries.InsertRange(0, unknown.Where(id => !record.Knows(id)));
            record.Save(prettyPrint);
        }
        catch (Exception error)
        {
            Note(nameof(LoadAll), error);
        }
        return record;
    }

    /// <summary>
    /// Returns the original record, together with everything that was added to a new one while the original was unavailable.
    /// </summary>
    static QVData MergeRecords(QVData former, QVData begun)
    {
        begun.stringEntries.RemoveAll(entry => former.ContainsKey(entry.key)); // most of these are the defaults of a new record
        RecordMerger.Join(former, begun);
        if (begun.op > former.op) former.ChangeBalance(begun.op - former.op);
        former.gameIDEntries = [.. former.gameIDEntries.Union(begun.gameIDEntries)];
        return former;
    }

    /// <summary>
    /// Returns the original installation record if the save folder was unavailable when the game started, and has come back
    /// since. That record is in the file that would be overwritten next, and was created before the one in memory. Null in all
    /// other cases.
    /// </summary>
    QVData? FindReturnedRecord()
    {
        var file = DataPath("");
        if (infoData is not { } begun || File.GetLastWriteTimeUtc(file) == recordWritten) return null;
        var there = ReadNow<QVData>(file, nameof(FindReturnedRecord));
        return there is { firstInstalled: > 0 } && there.firstInstalled < begun.firstInstalled ? there : null;
    }

    /// <summary>On the main thread, to which the record belongs. Until then nothing is written over the true one.</summary>
    public static void MergeReturnedRecord()
    {
        FinishWriting();
        if (Instance.FindReturnedRecord() is not { } former) return;
        Adopt(MergeRecords(former, LoadAll()));
        LoadAll().Save(prettyPrint);
    }

    /// <summary>
    /// Makes sure that a file exists. A missing or blank file is restored from its newest backup. Without a backup, it gets the
    /// content of a new record.
    /// </summary>
    static void CreateArchive(string prefix)
    {
        try
        {
            var data = DataPath(prefix);
            // The file may still be waiting to be written for the first time.
            if (Instance.writing.Find(prefix) != null || IsFileValid(data)) return;
            var isBlank = File.Exists(data);
            var generation = Enumerable.Range(0, backupCount + 2).FirstOrDefault(g => IsFileValid(BackupPath(prefix, g)), -1);
            if (generation >= 0)
            {
                Disk.Copy(BackupPath(prefix, generation), data);
                TrackBlankFile(new() { ["Attempt"] = Numbers.ToInvariantString(generation), ["Prefix"] = prefix });
            }
            // The files of a listed world may only be unavailable for now. When they come back, there must not be a blank file in
            // their place.
            else if (GetDataDatCached()?.gameIDEntries.Contains(prefix) != true)
            {
                SetInitialArchiveContent(prefix);
                FinishWriting();
                if (isBlank)
                    TrackBlankFile(new() { ["Attempt"] = "Failed", ["Prefix"] = prefix, ["Failure Version"] = Device.Version });
            }
        }
        catch (Exception error)
        {
            Note("Create Archive", error);
        }
    }

    /// <summary>
    /// Returns all readable versions of a file, from the newest to the oldest backup. The newest version may still be waiting to
    /// be written, for example because the disk is full.
    /// </summary>
    static IEnumerable<T> ReadWithBackups<T>(string prefix) where T : class, new()
    {
        var operation = prefix == "" ? "LoadFileAsJson" : "LoadGameFile";
        if (Instance.writing.Find(prefix) is { } waiting && Parse<T>(() => waiting, operation) is { } latest) yield return latest;
        if (Read<T>(DataPath(prefix), operation) is { } current) yield return current;
        foreach (var backup in Files(prefix).Skip(1))
        {
            Ashgrove.Log($"ARCHIVER: Datafile is null! Trying {backup}");
            if (!File.Exists(backup) || Read<T>(backup, operation) is not { } record) continue;
            Ashgrove.Log($"ARCHIVER: Datafile was recovered using {backup}");
            yield return record;
        }
    }

    /// <summary>None when the file is no such record. Sees all that was saved before.</summary>
    public static T? Read<T>(string path, string operation = "LoadGameFile") where T : class, new()
    {
        FinishWriting();
        return ReadNow<T>(path, operation);
    }

    static T? ReadNow<T>(string path, string operation) where T : class, new() => Parse<T>(() => Decrypt(File.ReadAllBytes(path)), operation);

    static T? Parse<T>(Func<ReadOnlySpan<byte>> read, string operation) where T : class, new()
    {
        try
        {
            var json = WithoutMark(read()); // a text editor may have added a byte order mark
            // Invalid UTF-8 is rejected, because a single wrong bit in the file turns 16 bytes into garbage. In the name of a
            // field, they would make it look like an unknown field, which is ignored.
            return json.IsEmpty || !Utf8.IsValid(json) ? null : Records.Read<T>(json);
        }
        catch (Exception error)
        {
            Note(operation, error);
            return null;
        }
    }

    static ReadOnlySpan<byte> WithoutMark(ReadOnlySpan<byte> text) =>
        text.StartsWith(Encoding.UTF8.Preamble) ? text[Encoding.UTF8.Preamble.Length..] : text;

    /// <summary>
    /// Creates a new installation record, because neither the file nor any backup can be read. The old file is renamed and kept.
    /// </summary>
    static QVData BeginRecord()
    {
        try
        {
            var data = DataPath("");
            if (File.Exists(data)) Disk.Move(data, data + ".damaged");
        }
        catch (Exception error)
        {
            Note(nameof(LoadAll), error);
        }
        return Records.Read<QVData>("{}"u8);
    }

    /// <summary>Returns the IDs of all worlds that have a file or a backup.</summary>
    static IEnumerable<string> FindWorldIds() => FindFiles("data_*.dat").Where(file => file.Length > minimumValidFileSize)
        .Select(file => BackupMark().Replace(file.Name["data_".Length..^".dat".Length], "")).Where(id => id != "").Distinct();

    /// <summary>
    /// Finishes the change that was being saved when the game was killed. The installation record is always written last, and
    /// also replaced last. If its temporary file is complete, so are those of all other files that haven't been replaced yet, and
    /// they are moved to their places now. Otherwise, all temporary files are deleted, as if the change had never been saved.
    /// </summary>
    static void FinishLastChange()
    {
        try
        {
            foreach (var record in FindFiles("data_temp_????????.dat").Where(static file => IsCurrentRecord(file.FullName)))
            {
                var end = record.Name["data_temp".Length..];
                foreach (var file in FindFiles($"data_temp_*{end}")) Disk.Move(file.FullName, PathOf(file.Name["data_temp_".Length..^end.Length]));
                Disk.Move(record.FullName, DataPath(""));
            }
            foreach (var file in FindFiles("data_temp_*.dat").Concat(FindFiles("data*.new"))) file.Delete();
        }
        catch (Exception error)
        {
            Note(nameof(LoadAll), error);
        }
    }

    /// <summary>
    /// Returns whether a file is a readable installation record that isn't older than the current one. An older record is left
    /// over from a save that failed.
    /// </summary>
    static bool IsCurrentRecord(string file) => ReadNow<QVData>(file, nameof(FinishLastChange)) is { } record
        && !(ReadNow<QVData>(DataPath(""), nameof(FinishLastChange)) is { } former && former.lastSaved > record.lastSaved);

    static void TrackBlankFile(Dictionary<string, object> attributes) =>
        Tracking.Log("ERROR: Blank Save File", attributes);

    [GeneratedRegex(@"(^|_)backup(_\d)?$", RegexOptions.IgnoreCase)]
    public static partial Regex BackupMark();
}
