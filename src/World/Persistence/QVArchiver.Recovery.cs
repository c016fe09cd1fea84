using System.Text;
using System.Text.RegularExpressions;
using System.Text.Unicode;

namespace Verdanova.World;

// How a file is found again after all: lost, blank and damaged ones have their backups.
public sealed partial class QVArchiver
{
    /// <summary>Any file of the archive, wherever it lies; none when it is no installation's record.</summary>
    public static QVData? LoadInfoDict(string file) => Read<QVData>(file, nameof(LoadInfoDict));

    /// <summary>
    /// The installation's record never forgets a world, not even a deleted one. If there are worlds here that it doesn't know, it
    /// was begun while they were away, or is something else: then a backup that knows them is the true record.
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

    /// <summary>The true record, with what one adds to it that was begun while it was away.</summary>
    static QVData MergeRecords(QVData former, QVData begun)
    {
        begun.stringEntries.RemoveAll(entry => former.ContainsKey(entry.key)); // mostly what every new record begins with
        RecordMerger.Join(former, begun);
        if (begun.op > former.op) former.ChangeBalance(begun.op - former.op);
        former.gameIDEntries = [.. former.gameIDEntries.Union(begun.gameIDEntries)];
        return former;
    }

    /// <summary>
    /// The true record, if the game was started while the save folder was away and that is back: it lies where the one in memory
    /// is to be written, and was begun before it.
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

    /// <summary>Makes sure that there is a file: a missing or blank one comes from the newest backup, or begins anew.</summary>
    static void CreateArchive(string prefix)
    {
        try
        {
            var data = DataPath(prefix);
            if (Instance.writing.Find(prefix) != null || IsFileValid(data)) return; // perhaps it has yet to be written for the first time
            var isBlank = File.Exists(data);
            var generation = Enumerable.Range(0, backupCount + 2).FirstOrDefault(g => IsFileValid(BackupPath(prefix, g)), -1);
            if (generation >= 0)
            {
                Disk.Copy(BackupPath(prefix, generation), data);
                TrackBlankFile(new() { ["Attempt"] = Numbers.ToInvariantString(generation), ["Prefix"] = prefix });
            }
            // The files of a listed world may only be away: they would come back to a blank one in their place.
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

    /// <summary>What can be read of a file and its backups, the newest first: that may be what a full disk has not taken yet.</summary>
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
            var json = WithoutMark(read()); // an editor may have set one
            // One wrong bit makes noise of 16 bytes. In the name of a field that would read as one that nobody knows.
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

    /// <summary>A new record, when neither the file nor a backup can be read. The old file is kept aside.</summary>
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

    /// <summary>The ids of all that have a file or a backup.</summary>
    static IEnumerable<string> FindWorldIds() => FindFiles("data_*.dat").Where(file => file.Length > minimumValidFileSize)
        .Select(file => BackupMark().Replace(file.Name["data_".Length..^".dat".Length], "")).Where(id => id != "").Distinct();

    /// <summary>
    /// What was being written when the program was killed. The record is the last to be written, and the last to get into its place:
    /// if it still waits there, whole, so does all that had not got there before it. Otherwise nothing had, and nothing shall.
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

    /// <summary>A record that can be read, and is not older than the one in place: it may be left over from a save that failed.</summary>
    static bool IsCurrentRecord(string file) => ReadNow<QVData>(file, nameof(FinishLastChange)) is { } record
        && !(ReadNow<QVData>(DataPath(""), nameof(FinishLastChange)) is { } former && former.lastSaved > record.lastSaved);

    static void TrackBlankFile(Dictionary<string, object> attributes) =>
        Tracking.Log("ERROR: Blank Save File", attributes);

    [GeneratedRegex(@"(^|_)backup(_\d)?$", RegexOptions.IgnoreCase)]
    public static partial Regex BackupMark();
}
