using System.Buffers;
using System.Text;

namespace Verdanova.Game;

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
    public static void SaveToFile(object record, string prefix, bool prettyPrint = false) =>
        Instance.writing.Add(prefix, json => Records.Write(record, json, prettyPrint));

    /// <summary>Reads as a new record of any kind.</summary>
    public static void SetInitialArchiveContent(string prefix) =>
        Instance.writing.Add(prefix, json => json.Write("""{"name" : "Verdanova"}"""u8));

    public static void CreateFile(string path)
    {
        if (!File.Exists(path)) File.Create(path).Dispose();
    }

    public static bool IsFileValid(string filePath) =>
        new FileInfo(filePath) is { Exists: true, Length: > minimumValidFileSize };

    /// <summary>Puts a file that another archive has written in the place of a world's file, at once. That becomes a backup.</summary>
    /// <exception cref="IOException">It has not reached the disk, and nothing has changed.</exception>
    internal static void Take(string prefix, byte[] content)
    {
        FinishWriting();
        if (Replace(prefix, content) != content.Length) throw new IOException("The disk takes no more.");
    }

    /// <summary>The same for the installation's record.</summary>
    /// <inheritdoc cref="Take(string, byte[])"/>
    internal static void Take(QVData record)
    {
        Take("", Sealed(Records.Write(record)));
        MarkDataCacheDirty();
    }

    /// <summary>What the queue does with a file, not on the main thread.</summary>
    void WriteFile(string prefix, ReadOnlyMemory<byte> json)
    {
        try
        {
            var content = Sealed(json.Span);
            if (content.Length <= minimumValidFileSize) return;
            if (prefix == "" && Returned() != null)
            {
                news.Enqueue(TakeUpReturned);
                return;
            }
            var written = Replace(prefix, content);
            if (prefix == "") recordWritten = File.GetLastWriteTimeUtc(DataPath(""));
            if (written != content.Length) TellOfHalfAFile(prefix, json.Span, content.Length, written);
            NoteSaved(prefix, written == content.Length);
        }
        catch (Exception error)
        {
            Note(nameof(SaveToFile), error);
            NoteSaved(prefix, false);
        }
    }

    static byte[] Sealed(ReadOnlySpan<byte> json) => PlainTextSaveFile
        ? json.ToArray()
        : Encryption.Encrypt(json, JSON_ENCRYPTED_KEY) ?? throw new IOException("It could not be encrypted.");

    /// <summary>Puts new content in the place of the old one when all of it has reached the disk. Returns how much has.</summary>
    static long Replace(string prefix, byte[] content)
    {
        Directory.CreateDirectory(ArchivePath());
        CreateFile(BackupPath(prefix, 0));
        var fresh = TempPath(prefix);
        try
        {
            Disk.Write(fresh, content);
            var written = new FileInfo(fresh).Length;
            if (written != content.Length) return written;
            RotateBackups(prefix);
            Disk.Move(fresh, DataPath(prefix));
            return written;
        }
        finally
        {
            File.Delete(fresh);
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

    void TellOfHalfAFile(string prefix, ReadOnlySpan<byte> json, int length, long written)
    {
        var attributes = new Dictionary<string, object>
        {
            ["Prefix"] = prefix,
            ["JSON Length"] = Numbers.Stored(Encoding.UTF8.GetCharCount(json)),
            ["Encrypted Length"] = Numbers.Stored(length),
            ["File Length"] = Numbers.Stored(written),
        };
        news.Enqueue(() => Tracking.Log("ERROR: Temp File Failed Validation", attributes));
    }
}
