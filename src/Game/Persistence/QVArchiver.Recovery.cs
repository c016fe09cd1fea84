using System.Text;

namespace Verdanova.Game;

// How a file is found again after all: lost, blank and damaged ones have their backups.
public sealed partial class QVArchiver
{
    /// <summary>Any file of the archive, wherever it lies; none when it is no installation's record.</summary>
    public static QVData? LoadInfoDict(string file) => Read<QVData>(file, nameof(LoadInfoDict));

    /// <summary>
    /// Makes sure that there is a file: a missing or blank one comes from the newest backup, or begins anew. A new record of the
    /// installation lists the worlds that are there.
    /// </summary>
    static void CreateArchive(string prefix)
    {
        try
        {
            var data = DataPath(prefix);
            if (IsFileValid(data)) return;
            FinishWriting(); // perhaps it is just being written for the first time
            if (IsFileValid(data)) return;
            var isBlank = File.Exists(data);
            var generation = Enumerable.Range(0, backupCount + 2).FirstOrDefault(g => IsFileValid(BackupPath(prefix, g)), -1);
            if (generation >= 0)
            {
                Disk.Copy(BackupPath(prefix, generation), data);
                TellOfBlankFile(new() { ["Attempt"] = Numbers.Stored(generation), ["Prefix"] = prefix });
            }
            else
            {
                if (prefix == "" && WorldsThere() is { Count: > 0 } worlds) SaveToFile(new QVData { gameIDEntries = worlds }, "", prettyPrint);
                else SetInitialArchiveContent(prefix);
                FinishWriting();
                if (isBlank)
                    TellOfBlankFile(new() { ["Attempt"] = "Failed", ["Prefix"] = prefix, ["Failure Version"] = Device.Version });
            }
            // On a disk that cannot be written, what is in memory is all there is.
            if (prefix == "" && IsFileValid(data)) MarkDataCacheDirty();
        }
        catch (Exception error)
        {
            Note("Create Archive", error);
        }
    }

    /// <summary>The file's record or, when it cannot be read, that of the newest backup that can.</summary>
    static T? LoadRecord<T>(string prefix) where T : class, new()
    {
        var operation = prefix == "" ? "LoadFileAsJson" : "LoadGameFile";
        if (Read<T>(DataPath(prefix), operation) is { } current) return current;
        for (var generation = 0; generation <= backupCount + 1; generation++)
        {
            var backup = BackupPath(prefix, generation);
            Ashgrove.Log($"ARCHIVER: Datafile is null! Trying {backup}");
            if (!File.Exists(backup) || Read<T>(backup, operation) is not { } record) continue;
            Ashgrove.Log($"ARCHIVER: Datafile was recovered using {backup}");
            return record;
        }
        return null;
    }

    /// <summary>None when the file is no such record. Sees all that was saved before.</summary>
    internal static T? Read<T>(string path, string operation = "LoadGameFile") where T : class, new()
    {
        try
        {
            FinishWriting();
            var content = File.ReadAllBytes(path);
            ReadOnlySpan<byte> json = PlainTextSaveFile ? content : Encryption.DecryptBytes(content, JSON_ENCRYPTED_KEY);
            if (json.StartsWith(Encoding.UTF8.Preamble)) json = json[Encoding.UTF8.Preamble.Length..]; // an editor's work
            return json.IsEmpty ? null : Records.Read<T>(json);
        }
        catch (Exception error)
        {
            Note(operation, error);
            return null;
        }
    }

    /// <summary>
    /// The installation's record when neither its file nor a backup can be read: a new one that lists the worlds that can. The
    /// old file is kept aside.
    /// </summary>
    static QVData Salvage()
    {
        var data = Records.Read<QVData>("{}"u8);
        try
        {
            var path = DataPath("");
            if (File.Exists(path)) Disk.Move(path, path + ".damaged");
            data.gameIDEntries = ReadableWorlds();
            data.Save(prettyPrint);
        }
        catch (Exception error)
        {
            Note(nameof(LoadAll), error);
        }
        return data;
    }

    /// <summary>Looks into the files only while nothing is in memory: on a disk that cannot be written this is asked all the time.</summary>
    static List<string> WorldsThere() =>
        Instance.infoData?.gameIDEntries.FindAll(id => IsFileValid(DataPath(id)))
        ?? (Directory.Exists(ArchivePath()) ? ReadableWorlds() : []);

    /// <summary>Those in the save folder, whether or not they are listed, the one saved last at the end.</summary>
    static List<string> ReadableWorlds()
    {
        var worlds = Directory.EnumerateFiles(ArchivePath(), "data_*.dat")
            .Where(IsFileValid)
            .Select(file => Read<QVSavedGame>(file))
            .Select(world => (Id: world?.gameID ?? "", Date: world?.savedDate))
            .Where(world => world.Id != "")
            .OrderByDescending(world => world.Date);
        return [.. worlds.Select(world => world.Id).Distinct().Reverse()];
    }

    static void TellOfBlankFile(Dictionary<string, object> attributes) =>
        AppDelegate.LogCustom("ERROR: Blank Save File", attributes);
}
