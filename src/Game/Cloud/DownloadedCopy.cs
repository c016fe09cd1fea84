using System.Collections;

namespace Verdanova.Game;

/// <summary>
/// The cloud copy that came last, unpacked in a folder of its own: nothing that is downloaded touches the saves before it has
/// proved to be whole.
/// </summary>
static class DownloadedCopy
{
    /// <summary>Small files beside the worlds that follow the player to another device. What has been given there isn't given again.</summary>
    public static readonly string[] TextFiles =
    [
        "playerID.txt", "PromptRecord.txt", "StudyDuration.txt", "record.txt", "currentDate.txt", "MonthlySignIn.txt", "SignInState.txt",
        "pathClaimStatus.txt", "TimeAndReward.txt", "obtain.txt", "ContinuousLogin.txt", "Christmas.txt",
    ];

    static string Folder => Path.Combine(Device.CacheFolder, "TempSaveFolder");

    public static bool Unpack(List<byte> zip)
    {
        try
        {
            if (Directory.Exists(Folder)) Directory.Delete(Folder, recursive: true);
            Directory.CreateDirectory(Folder);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Error(error, "There is no place for a cloud copy");
            return false;
        }
        return ZipMaster.ExtractZipContent([.. zip], Folder);
    }

    /// <summary>The record of the installation that it comes from.</summary>
    public static QVData? Record() =>
        QVArchiver.LoadInfoDict(Here(QVArchiver.DataPath(""))) is { } record && AppDelegate.HasValidSettings(record) && HasPlausibleLists(record) ? record : null;

    /// <summary>Nobody has so many worlds or purchases. A merge compares each entry with all others, and the game would stand still.</summary>
    static bool HasPlausibleLists(QVData record)
    {
        ICollection[] lists =
        [
            record.deviceIDs, record.gameIDEntries, record.deletedGames, record.stringEntries, record.dictEntries, record.listEntries,
            record.gameEntries, record.worldEntries, record.victoryHistory.history, record.governorRoster.roster,
            .. record.listEntries.Select(static entry => entry.value),
        ];
        return Array.TrueForAll(lists, static list => list.Count <= 10_000);
    }

    /// <summary>Whether there is a file for each world, be it damaged.</summary>
    public static bool HasAll(IEnumerable<string> ids) => ids.Select(FilesOf).All(files => files.Length == 0 || files.Select(Here).Any(File.Exists));

    /// <summary>A world and the newest of its files that can be read, which may be a backup.</summary>
    public static (QVSavedGame World, string File)? Find(string id)
    {
        foreach (var file in FilesOf(id).Select(Here).Where(File.Exists))
            if (QVArchiver.Read<QVSavedGame>(file) is { } world && world.HasId(id)) return (world, file);
        return null;
    }

    /// <summary>Whether a world has been played longer here.</summary>
    public static bool IsBehind(List<byte> zip) => Unpack(zip)
        && QVArchiver.AllGames().Exists(static here => Find(here.gameID) is var (there, _) && there.game.increments < here.game.increments);

    /// <summary>
    /// Puts the copy in the place of the saves, which are set aside: it may be much older than they are. Worlds that only this
    /// device has stay. A copy without a world that can be played changes nothing.
    /// </summary>
    public static bool Restore(List<byte> zip)
    {
        if (!Unpack(zip) || Record() is not { } record || !HasAll(record.gameIDEntries)) return false;
        try
        {
            record.gameIDEntries = [.. record.gameIDEntries.Distinct().Where(id => FilesOf(id).Length > 0)];
            var worlds = record.gameIDEntries.Select(id => (Id: id, Find(id)?.File)).Where(world => world.File != null).ToList();
            if (worlds.Count == 0) return false;
            QVArchiver.SetAsideCopy();
            var here = QVArchiver.LoadAll();
            record.gameIDEntries.InsertRange(0, here.gameIDEntries.Except(record.gameIDEntries).Except(record.deletedGames));
            record.deletedGames = [.. record.deletedGames.Union(here.deletedGames.Except(record.gameIDEntries))];
            var notes = TextFiles.Select(note => (Id: note, File: (string?)Here(note))).Where(note => File.Exists(note.File));
            QVArchiver.Take(worlds.Concat(notes).Select(file => (file.Id, File.ReadAllBytes(file.File!))), record);
            return true;
        }
        catch (Exception error)
        {
            Log.Error(error, "The cloud copy could not be restored");
            return false;
        }
    }

    /// <summary>A world's files in the save folder. None for what is no world's id: its files would be other ones, here or there.</summary>
    public static string[] FilesOf(string id)
    {
        if (id == "" || QVArchiver.IsTextFile(id) || QVArchiver.BackupMark().IsMatch(id)) return [];
        try
        {
            return [.. QVArchiver.Files(id)];
        }
        catch (ArgumentException)
        {
            return []; // this has been logged
        }
    }

    static string Here(string file) => Path.Combine(Folder, Path.GetFileName(file));
}
