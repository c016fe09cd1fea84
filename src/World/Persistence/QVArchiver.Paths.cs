namespace Verdanova.World;

// The paths of all files. The "prefix" identifies a file: it is the ID of a world, the complete name of a text file, or empty for
// the installation record.
public sealed partial class QVArchiver
{
    /// <summary>The prefix that stands for the installation record.</summary>
    public const string RecordPrefix = "";

    /// <summary>
    /// Whether the save folder exists. It doesn't while the drive that contains it is disconnected, such as a USB stick.
    /// </summary>
    public static bool IsSaveFolderAvailable => Directory.Exists(ArchivePath());

    public static string RootPath() => Device.DataFolder;

    /// <summary>Returns the path of the save folder, with a slash at the end.</summary>
    public static string ArchivePath() => RootPath() + "/SavedData/";

    /// <summary>Returns the path of a world or of the installation record.</summary>
    public static string DataPath(string prefix) => CreatePath("data", prefix);

    /// <summary>Returns the path of a file and the paths that its backups can have, starting with the newest.</summary>
    public static IEnumerable<string> PathsWithBackups(string prefix) => [DataPath(prefix), .. BackupPaths(prefix)];

    static IEnumerable<string> BackupPaths(string prefix) =>
        Enumerable.Range(0, OldestBackup + 1).Select(generation => BackupPath(prefix, generation));

    /// <param name="generation">0 for the newest backup, up to <see cref="OldestBackup"/>.</param>
    static string BackupPath(string prefix, int generation)
    {
        var suffix = generation == 0 ? "_backup" : $"_backup_{Numbers.ToInvariantString(generation)}";
        return CreatePath("data", prefix, suffix);
    }

    /// <summary>Returns the path of a file while it is being written.</summary>
    /// <param name="changeId">A random text that is the same for all files of a change.</param>
    static string TempPath(string prefix, string changeId) => CreatePath("data_temp", prefix, "_" + changeId);

    /// <summary>Returns the final path of any file, including text files.</summary>
    static string FinalPath(string prefix) => IsTextFile(prefix) ? SafePath.Combine(ArchivePath(), prefix) : DataPath(prefix);

    static string CreatePath(string start, string prefix, string suffix = "")
    {
        var prefixPart = prefix == RecordPrefix ? "" : "_" + prefix;
        return SafePath.Combine(ArchivePath(), $"{start}{prefixPart}{suffix}.dat");
    }

    /// <summary>Returns the matching files in the save folder. Empty if there is no such folder.</summary>
    static FileInfo[] FindFiles(string pattern)
    {
        var folder = new DirectoryInfo(ArchivePath());
        return folder.Exists ? folder.GetFiles(pattern) : [];
    }
}
