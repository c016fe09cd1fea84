using System.Collections;
using ClaimStatus = Verdanova.World.Achievement.ClaimStatus;

namespace Verdanova.Game;

/// <summary>
/// The latest cloud copy that was downloaded. It is unpacked to a folder of its own, so that the saves don't change until the
/// copy has proved to be complete.
/// </summary>
static class DownloadedCopy
{
    /// <summary>
    /// The text files that are part of the cloud copy. They contain, for example, which gifts the player has already received, so
    /// that other devices don't give them again.
    /// </summary>
    public static readonly string[] TextFiles =
    [
        "playerID.txt", "PromptRecord.txt", "StudyDuration.txt", "record.txt", "currentDate.txt", "MonthlySignIn.txt",
        "SignInState.txt", "pathClaimStatus.txt", "TimeAndReward.txt", "obtain.txt", "ContinuousLogin.txt", "Christmas.txt",
    ];

    static string Folder => Path.Combine(Device.CacheFolder, "TempSaveFolder");

    /// <summary>Unpacks a copy, and returns whether that succeeded. The previous one is deleted.</summary>
    public static bool Unpack(List<byte> zip)
    {
        try
        {
            if (Directory.Exists(Folder))
                Directory.Delete(Folder, recursive: true);
            Directory.CreateDirectory(Folder);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Error(error, "The folder for the cloud copy could not be created");
            return false;
        }
        return ZipMaster.ExtractZipContent([.. zip], Folder);
    }

    /// <summary>Returns the installation record in the copy. Null if it can't be read or has invalid content.</summary>
    public static QVData? ReadRecord()
    {
        var record = QVArchiver.LoadInfoDict(GetUnpackedPath(QVArchiver.DataPath("")));
        if (record == null) return null;
        return AppDelegate.HasValidSettings(record) && HasPlausibleLists(record) ? record : null;
    }

    /// <summary>Loads one of the <see cref="TextFiles"/> in the copy. Returns null if that isn't possible.</summary>
    public static string? LoadTextFile(string name)
    {
        var path = GetUnpackedPath(name);
        return File.Exists(path) ? Archiver.SyncLoadFile(path) : null;
    }

    /// <summary>Reads some of the <see cref="TextFiles"/> in the copy. Those that don't exist are left out.</summary>
    public static IEnumerable<SaveFile> ReadTextFiles(IEnumerable<string> names) => names
        .Where(static name => File.Exists(GetUnpackedPath(name)))
        .Select(static name => new SaveFile(name, File.ReadAllBytes(GetUnpackedPath(name))));

    /// <summary>Returns the status of each achievement in the copy. Empty if the copy contains no achievements.</summary>
    public static IEnumerable<string> LoadAchievements()
    {
        var lines = LoadTextFile("pathClaimStatus.txt")?.Split('\n', StringSplitOptions.TrimEntries) ?? [];
        return lines.Take(Achievement.table.Count);
    }

    /// <summary>
    /// Returns whether all lists have a plausible length. The game would freeze if they were too long, because a merge compares
    /// each entry with all others.
    /// </summary>
    static bool HasPlausibleLists(QVData record)
    {
        const int MaxEntries = 10_000;
        ICollection[] lists =
        [
            record.deviceIDs, record.gameIDEntries, record.deletedGames, record.stringEntries, record.dictEntries,
            record.listEntries, record.gameEntries, record.worldEntries, record.victoryHistory.history,
            record.governorRoster.roster, .. record.listEntries.Select(static entry => entry.value),
        ];
        return Array.TrueForAll(lists, static list => list.Count <= MaxEntries);
    }

    /// <summary>Returns whether the copy contains a file for each of these worlds. The files may be damaged.</summary>
    public static bool HasAll(IEnumerable<string> ids)
    {
        return ids.All(HasFile);

        static bool HasFile(string id)
        {
            var files = FilesOf(id);
            var isWorld = files.Length > 0;
            return !isWorld || files.Select(GetUnpackedPath).Any(File.Exists);
        }
    }

    /// <summary>
    /// Returns a world, and the newest of its files that can be read, which may be a backup. Null if there is none.
    /// </summary>
    public static (QVSavedGame World, string File)? Find(string id)
    {
        foreach (var file in FilesOf(id).Select(GetUnpackedPath).Where(File.Exists))
        {
            var world = QVArchiver.Read<QVSavedGame>(file);
            if (world != null && world.HasId(id)) return (world, file);
        }
        return null;
    }

    /// <summary>
    /// Unpacks a copy, and returns whether the player has made progress on this device that the copy doesn't contain. Worlds that
    /// are only on this device don't count, because they remain if the copy is restored.
    /// </summary>
    public static bool IsBehind(List<byte> zip)
    {
        if (!Unpack(zip) || ReadRecord() is not { } record) return false;

        return RecordMerger.HasMoreProgress(QVArchiver.LoadAll(), record)
            || HasMoreAchievements(Achievement.claimStatus, LoadAchievements())
            || QVArchiver.AllGames().Exists(IsFartherThanCopy);

        static bool IsFartherThanCopy(QVSavedGame local)
        {
            var copy = Find(local.gameID)?.World;
            return copy != null && copy.game.IncrementsPlayed < local.game.IncrementsPlayed;
        }
    }

    /// <summary>
    /// Unpacks a copy, and returns whether it contains progress that the player doesn't have on this device. Worlds that the
    /// player has deleted on this device don't count.
    /// </summary>
    public static bool IsAhead(List<byte> zip)
    {
        if (!Unpack(zip) || ReadRecord() is not { } record) return false;

        var local = QVArchiver.LoadAll();
        return RecordMerger.HasMoreProgress(record, local)
            || HasMoreAchievements(LoadAchievements(), Achievement.claimStatus)
            || record.gameIDEntries.Except(local.deletedGames).Any(IsFartherThanLocal);

        bool IsFartherThanLocal(string id)
        {
            if (Find(id)?.World is not { planetName: not "" } copy) return false;

            var localWorld = local.gameIDEntries.Contains(id) ? QVArchiver.LoadGame(id) : null;
            return localWorld == null || localWorld.game.IncrementsPlayed < copy.game.IncrementsPlayed;
        }
    }

    /// <summary>Returns whether the player has reached any achievement that is missing in another list.</summary>
    static bool HasMoreAchievements(IEnumerable<string> achievements, IEnumerable<string> otherAchievements)
    {
        return FindReached(achievements).Except(FindReached(otherAchievements)).Any();

        static IEnumerable<int> FindReached(IEnumerable<string> achievements) => achievements.Index()
            .Where(static achievement => achievement.Item is nameof(ClaimStatus.Available) or nameof(ClaimStatus.Received))
            .Select(static achievement => achievement.Index);
    }

    /// <summary>
    /// Replaces the saves with a copy. The old saves are set aside, because the copy may be much older. Worlds that are only on
    /// this device remain. If the copy has no world that can be played, nothing changes, and the method returns false.
    /// </summary>
    public static bool Restore(List<byte> zip)
    {
        if (!Unpack(zip)) return false;
        if (ReadRecord() is not { } record || !HasAll(record.gameIDEntries)) return false;

        try
        {
            record.gameIDEntries = [.. record.gameIDEntries.Distinct().Where(id => FilesOf(id).Length > 0)];
            var worldFiles = FindWorldFiles(record.gameIDEntries);
            if (worldFiles.Count == 0) return false;

            QVArchiver.SetAsideCopy();
            MergeWorldLists(record, QVArchiver.LoadAll());
            var worlds = worldFiles.Select(static file => new SaveFile(file.Id, File.ReadAllBytes(file.Path)));
            QVArchiver.ReplaceSaves([.. worlds, .. ReadTextFiles(TextFiles)], record);
            return true;
        }
        catch (Exception error)
        {
            Log.Error(error, "The cloud copy could not be restored");
            return false;
        }
    }

    /// <summary>Returns the unpacked files of all worlds that can be read.</summary>
    static List<(string Id, string Path)> FindWorldFiles(List<string> ids)
    {
        List<(string Id, string Path)> files = [];
        foreach (var id in ids)
        {
            if (Find(id) is { } found)
                files.Add((id, found.File));
        }
        return files;
    }

    /// <summary>Adds the worlds that only exist or were only deleted on this device to the lists of the copy.</summary>
    static void MergeWorldLists(QVData copy, QVData local)
    {
        copy.gameIDEntries.InsertRange(0, local.gameIDEntries.Except(copy.gameIDEntries).Except(copy.deletedGames));
        copy.deletedGames = [.. copy.deletedGames.Union(local.deletedGames.Except(copy.gameIDEntries))];
    }

    /// <summary>
    /// Returns the paths of a world's files in the save folder. Empty if the ID can't belong to a world, because the paths would
    /// be those of other files.
    /// </summary>
    public static string[] FilesOf(string id)
    {
        var isOtherFile = id == "" || QVArchiver.IsTextFile(id) || QVArchiver.BackupSuffix().IsMatch(id);
        if (isOtherFile) return [];

        try
        {
            return [.. QVArchiver.PathsWithBackups(id)];
        }
        catch (ArgumentException)
        {
            return []; // the invalid name has already been logged
        }
    }

    static string GetUnpackedPath(string file) => Path.Combine(Folder, Path.GetFileName(file));
}
