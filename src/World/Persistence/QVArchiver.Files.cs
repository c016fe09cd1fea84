using System.Buffers;
using System.Text;

namespace Verdanova.World;

// Writes files so that there is always a complete version of each, whatever happens in the meantime.
public sealed partial class QVArchiver
{
    /// <summary>
    /// The highest backup number that still rises by 1 when a newer backup is made. The newest backup has the number 0, so there
    /// can be four backups.
    /// </summary>
    const int backupCount = 2;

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

    /// <summary>
    /// Saves the current state of a record. The prefix is the ID of a world, or empty for the installation record.
    /// </summary>
    public static void SaveToFile(object record, string prefix, bool prettyPrint = false)
    {
        _ = DataPath(prefix); // throws an exception if the prefix is invalid, so that it doesn't block the other files
        Instance.writing.Add(prefix, json => Records.Write(record, json, prettyPrint));
    }

    /// <summary>Writes a file that can be read as a new record of any type.</summary>
    public static void SetInitialArchiveContent(string prefix) =>
        Instance.writing.Add(prefix, json => json.Write("""{"name" : "Verdanova"}"""u8));

    public static void CreateFile(string path)
    {
        if (!File.Exists(path)) File.Create(path).Dispose();
    }

    public static bool IsFileValid(string filePath) =>
        new FileInfo(filePath) is { Exists: true, Length: > minimumValidFileSize };

    /// <summary>
    /// Replaces the files of worlds and notes with files from another device, and the installation record with
    /// <paramref name="record"/>, all at once. The old files become backups. If the system has locked a file, its new content is
    /// written later, like any other save.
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

    /// <summary>
    /// Writes the files of a change for the queue, on a background thread. Returns the files that have to keep waiting.
    /// </summary>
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
    /// Replaces files with new content. Once all of the content has reached the disk, the files are replaced one right after the
    /// other. The installation record must be the last one, because <see cref="FinishLastChange"/> relies on that.
    /// </summary>
    /// <returns>The files that haven't been replaced: none or all of them, unless the system has locked a file.</returns>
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
    /// Makes a new backup if the newest one is older than half a minute. The file is copied, so that it is never missing.
    /// Existing backups are moved instead of copied, because the safest files are those that have been on the disk for a long
    /// time.
    /// </summary>
    static void RotateBackups(string prefix)
    {
        // Files are dated by the system clock. A backup from the future was made while the clock was wrong, and counts as old.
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
            Note(nameof(SaveToFile), error); // if the disk is almost full, the new save matters more than old ones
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
