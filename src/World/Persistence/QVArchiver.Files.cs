using System.Buffers;
using System.Text;

namespace Verdanova.World;

// How a file is written, so that whatever happens meanwhile there is a whole one.
public sealed partial class QVArchiver
{
    /// <summary>Backups count from 0, the newest. This one still moves on when a newer one comes: so there are four.</summary>
    const int backupCount = 2;

    /// <summary>Seconds between two backups.</summary>
    const int backupInterval = 30;

    /// <summary>In bytes. Shorter files are blank.</summary>
    const int minimumValidFileSize = 12;

    /// <summary>Saves that are not encrypted.</summary>
    public static bool PlainTextSaveFile;

    /// <summary>The key of all saves. Everybody has the one that is given here: it keeps eyes out, not hands.</summary>
    static string JSON_ENCRYPTED_KEY => Device.Settings.GetString("SaveKey", "Verdanova keeps its worlds here.");

    /// <summary>Writes a record, as it is now, as the file of a world or, without a prefix, of the installation.</summary>
    public static void SaveToFile(object record, string prefix, bool prettyPrint = false)
    {
        _ = DataPath(prefix); // a bad one ends here, and not in the way of all others
        Instance.writing.Add(prefix, json => Records.Write(record, json, prettyPrint));
    }

    /// <summary>Reads as a new record of any kind.</summary>
    public static void SetInitialArchiveContent(string prefix) =>
        Instance.writing.Add(prefix, json => json.Write("""{"name" : "Verdanova"}"""u8));

    public static void CreateFile(string path)
    {
        if (!File.Exists(path)) File.Create(path).Dispose();
    }

    public static bool IsFileValid(string filePath) =>
        new FileInfo(filePath) is { Exists: true, Length: > minimumValidFileSize };

    /// <summary>
    /// Puts files that another archive has written in the place of those of worlds, and of notes, and the record with them, at once.
    /// What was there becomes a backup. Where the system keeps one of them shut, its new content waits as all saves do.
    /// </summary>
    /// <exception cref="IOException">The disk has taken none of them, and what it had not taken before still waits.</exception>
    public static void Take(IEnumerable<(string Prefix, byte[] Content)> files, QVData record)
    {
        record.SetDateAfter(LoadAll());
        List<(string Prefix, byte[] Content)> all = [.. files, ("", Encrypt(Records.Write(record)))];
        var left = RetryAndFinish() ? Instance.Replace(all) : null;
        if (left == null || left.Count == all.Count) throw new IOException("The disk takes no more.");
        WriteAfter(() =>
        {
            foreach (var (prefix, content) in all.Where(file => left.Contains(file.Prefix)))
                Instance.writing.Add(prefix, to => to.Write(WithoutMark(IsTextFile(prefix) ? content : Decrypt(content))));
        });
        Adopt(record);
        LineFile.MarkDirty();
    }

    /// <summary>What the queue does with the files of a change, not on the main thread. Returns those that are to wait on.</summary>
    ICollection<string> WriteFiles(Dictionary<string, ArrayBufferWriter<byte>> change)
    {
        ICollection<string> left = change.Keys;
        try
        {
            var files = change.OrderBy(static file => file.Key == "")
                .Select(static file => (Prefix: file.Key, Content: ContentOf(file.Key, file.Value.WrittenSpan)))
                .Where(static file => IsTextFile(file.Prefix) || file.Content.Length > minimumValidFileSize).ToList();
            if (files is [.., ("", _)] && FindReturnedRecord() != null)
            {
                mainThreadActions.Enqueue(MergeReturnedRecord);
                files.RemoveAt(files.Count - 1);
            }
            left = Replace(files);
            if (files is [.., ("", _)]) recordWritten = File.GetLastWriteTimeUtc(DataPath(""));
        }
        catch (Exception error)
        {
            Note(nameof(SaveToFile), error);
        }
        foreach (var prefix in change.Keys) HandleSaveResult(prefix, !left.Contains(prefix));
        return left;
    }

    static byte[] ContentOf(string prefix, ReadOnlySpan<byte> text) => IsTextFile(prefix) ? [.. Encoding.UTF8.Preamble, .. text] : Encrypt(text);

    static byte[] Encrypt(ReadOnlySpan<byte> json) => PlainTextSaveFile
        ? json.ToArray()
        : Encryption.Encrypt(json, JSON_ENCRYPTED_KEY) ?? throw new IOException("It could not be encrypted.");

    static ReadOnlySpan<byte> Decrypt(byte[] content) => PlainTextSaveFile ? content : Encryption.DecryptBytes(content, JSON_ENCRYPTED_KEY);

    /// <summary>
    /// Puts new content in the place of the old one, one file right after the other, when all of it has reached the disk. The record
    /// is the last: <see cref="FinishLastChange"/> builds on that.
    /// </summary>
    /// <returns>Those that are not there: none, or all, unless the system keeps one of them shut.</returns>
    List<string> Replace(List<(string Prefix, byte[] Content)> files)
    {
        Directory.CreateDirectory(ArchivePath());
        var (mark, left) = (GraphicExtensions.RandomStringOfLength(8), files.ConvertAll(static file => file.Prefix));
        try
        {
            foreach (var (prefix, content) in files)
            {
                if (!IsTextFile(prefix)) CreateFile(BackupPath(prefix, 0));
                var fresh = TempPath(prefix, mark);
                Disk.Write(fresh, content);
                var length = new FileInfo(fresh).Length;
                if (length == content.Length) continue;
                TrackIncompleteFile(prefix, content, length);
                return left;
            }
            foreach (var (prefix, _) in files)
                if (!IsTextFile(prefix)) RotateBackups(prefix);
            foreach (var (prefix, _) in files)
                try
                {
                    Disk.Move(TempPath(prefix, mark), PathOf(prefix));
                    left.Remove(prefix);
                }
                catch (Exception error) when (error is IOException or UnauthorizedAccessException)
                {
                    Note(nameof(SaveToFile), error);
                }
            return left;
        }
        finally
        {
            foreach (var (prefix, _) in files) Disk.TryDelete(TempPath(prefix, mark));
        }
    }

    /// <summary>
    /// Every half minute the file becomes the newest backup: as a copy, so that it is never missing. The others move on: nothing
    /// is safer than what has been on the disk for long.
    /// </summary>
    static void RotateBackups(string prefix)
    {
        // Files are dated by the system's clock. A backup from the future was made before that clock was set right.
        var age = DateTime.UtcNow - File.GetLastWriteTimeUtc(BackupPath(prefix, 0));
        if (!IsFileValid(DataPath(prefix)) || Math.Abs(age.TotalSeconds) <= backupInterval) return;
        try
        {
            for (var generation = backupCount; generation >= 0; generation--)
            {
                var (backup, older) = (BackupPath(prefix, generation), BackupPath(prefix, generation + 1));
                if (!IsFileValid(backup)) continue;
                var isReplaced = generation == 0 || IsFileValid(BackupPath(prefix, generation - 1));
                if (isReplaced) Disk.Move(backup, older);
                else Disk.Copy(backup, older);
            }
            Disk.Copy(DataPath(prefix), BackupPath(prefix, 0));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Note(nameof(SaveToFile), error); // on a disk that is almost full the new save matters more than old ones
        }
    }

    void TrackIncompleteFile(string prefix, byte[] content, long length)
    {
        var attributes = new Dictionary<string, object>
        {
            ["Prefix"] = prefix,
            ["JSON Length"] = Numbers.ToInvariantString(Encoding.UTF8.GetCharCount(IsTextFile(prefix) ? content : Decrypt(content))),
            ["Encrypted Length"] = Numbers.ToInvariantString(content.Length),
            ["File Length"] = Numbers.ToInvariantString(length),
        };
        mainThreadActions.Enqueue(() => Tracking.Log("ERROR: Temp File Failed Validation", attributes));
    }
}
