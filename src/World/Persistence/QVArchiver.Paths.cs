namespace Verdanova.World;

// Where the files are. The prefix of a world's files is its id, the installation's record has none.
public sealed partial class QVArchiver
{
    public static string RootPath() => Device.DataFolder;

    /// <summary>The save folder, with a separator at its end.</summary>
    public static string ArchivePath() => RootPath() + "/SavedData/";

    /// <summary>Not while the stick that it is on is pulled, or its network drive is gone.</summary>
    public static bool IsWithinReach => Directory.Exists(ArchivePath());

    public static string DataPath(string prefix) => PathOf("data", prefix);

    /// <summary>The file and its backups, the newest first.</summary>
    public static IEnumerable<string> Files(string prefix) =>
        [DataPath(prefix), .. Enumerable.Range(0, backupCount + 2).Select(generation => BackupPath(prefix, generation))];

    /// <summary>What is in the save folder, if that is there.</summary>
    static FileInfo[] FindFiles(string pattern) => new DirectoryInfo(ArchivePath()) is { Exists: true } folder ? folder.GetFiles(pattern) : [];

    static string BackupPath(string prefix, int generation) =>
        PathOf("data", prefix, generation == 0 ? "_backup" : $"_backup_{Numbers.ToInvariantString(generation)}");

    /// <param name="mark">The same for all files of a change.</param>
    static string TempPath(string prefix, string mark) => PathOf("data_temp", prefix, "_" + mark);

    /// <summary>Where a file gets in the end. Notes are named as they are, with their ending.</summary>
    static string PathOf(string prefix) => IsTextFile(prefix) ? SafePath.In(ArchivePath(), prefix) : DataPath(prefix);

    static string PathOf(string kind, string prefix, string end = "") =>
        SafePath.In(ArchivePath(), kind + (prefix == "" ? "" : "_" + prefix) + end + ".dat");
}
