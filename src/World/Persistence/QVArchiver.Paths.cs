namespace Verdanova.World;

// The paths of all files. The prefix of a world's files is the ID of the world. The installation record has no prefix.
public sealed partial class QVArchiver
{
    public static string RootPath() => Device.DataFolder;

    /// <summary>Returns the path of the save folder, with a slash at the end.</summary>
    public static string ArchivePath() => RootPath() + "/SavedData/";

    /// <summary>Not while the stick that it is on is pulled, or its network drive is gone.</summary>
    public static bool IsWithinReach => Directory.Exists(ArchivePath());

    public static string DataPath(string prefix) => PathOf("data", prefix);

    /// <summary>The file and its backups, the newest first.</summary>
    public static IEnumerable<string> Files(string prefix) =>
        [DataPath(prefix), .. Enumerable.Range(0, backupCount + 2).Select(generation => BackupPath(prefix, generation))];

    /// <summary>Returns the matching files in the save folder. Empty if there is no such folder.</summary>
    static FileInfo[] FindFiles(string pattern) => new DirectoryInfo(ArchivePath()) is { Exists: true } folder ? folder.GetFiles(pattern) : [];

    static string BackupPath(string prefix, int generation) =>
        PathOf("data", prefix, generation == 0 ? "_backup" : $"_backup_{Numbers.ToInvariantString(generation)}");

    /// <param name="mark">A random text that is the same for all files of a change.</param>
    static string TempPath(string prefix, string mark) => PathOf("data_temp", prefix, "_" + mark);

    /// <summary>Returns the final path of a file. For a note, the prefix is the complete file name.</summary>
    static string PathOf(string prefix) => IsTextFile(prefix) ? SafePath.In(ArchivePath(), prefix) : DataPath(prefix);

    static string PathOf(string kind, string prefix, string end = "") =>
        SafePath.In(ArchivePath(), kind + (prefix == "" ? "" : "_" + prefix) + end + ".dat");
}
