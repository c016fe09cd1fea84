namespace Verdanova.Game;

/// <summary>
/// Joins the downloaded cloud copy with the saves of this device. Of each world the copy that has been played longer stays, with
/// nothing of the other one; what is deleted on one side is deleted.
/// </summary>
public static partial class CloudMerger
{
    /// <summary>
    /// Notes how far the worlds of this device are. It is done when the player comes back, before the time away counts: otherwise
    /// a device that only lay around would win against one that was played on.
    /// </summary>
    public static void CacheLocalSaveGameIncrements() =>
        AppDelegate.cachedSaveGameIncrements = QVArchiver.AllGames().ConvertAll(world => Info(world, world.gameID, isLocal: true));

    /// <summary>The saves change at the very end, when nothing can go wrong any more but the disk: one that takes nothing changes nothing.</summary>
    /// <param name="worlds">Those of this device. The deleted ones leave the list, those of the cloud join it.</param>
    /// <returns>Whether the world in play has been replaced, and whether it has been deleted; none if the disk has taken nothing.</returns>
    /// <exception cref="Exception">The copy is damaged, and nothing has changed.</exception>
    public static (bool refreshNeeded, bool currentGameDeleted)? MergeData(List<GameInfo> worlds)
    {
        Ashgrove.Log("=============================");
        Ashgrove.Log("Merging Cloud Save Data");
        Ashgrove.Log("=============================");
        QVArchiver.MergeReturnedRecord(); // the merged record is written over what is there
        // A copy of its own: what is in memory is newer than the file, and must not change if the merge fails.
        var local = Records.Read<QVData>(Records.Write(QVArchiver.LoadAll()));
        var cloud = DownloadedCopy.Record() ?? throw new InvalidDataException("The cloud copy has no record that can be read.");

        RecordMerger.MergeBalance(local, cloud);
        RecordMerger.Join(local, cloud);

        worlds.RemoveAll(world => !world.isLocal || local.deletedGames.Contains(world.gameId));
        AddNewWorlds(worlds, local);
        var files = AddCloudWorlds(worlds, cloud);
        List<GameInfo> chosen = [.. worlds.GroupBy(world => world.gameId).Select(copies => Choose([.. copies]))];
        // Those that cannot be read now stay, too.
        local.gameIDEntries = [.. local.gameIDEntries.Union(chosen.Select(world => world.gameId))];

        Ashgrove.Log("All game id's after merge: ");
        foreach (var id in local.gameIDEntries) Ashgrove.Log(id);
        try
        {
            Ashgrove.Log("Saving merged data.dat");
            QVArchiver.Take(chosen.Where(world => !world.isLocal).Select(world => (world.gameId, File.ReadAllBytes(files[world.gameId]))), local);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Error(error, "The cloud copy could not be saved");
            return null;
        }

        var current = AppDelegate.currentGame.gameID;
        return (chosen.Exists(world => !world.isLocal && world.gameId == current), local.deletedGames.Contains(current));
    }

    /// <summary>What has begun since the list was made.</summary>
    static void AddNewWorlds(List<GameInfo> worlds, QVData local)
    {
        foreach (var id in local.gameIDEntries.Except(worlds.Select(world => world.gameId)).ToList())
            if (QVArchiver.LoadGame(id) is { planetName: not "" } world) worlds.Add(Info(world, id, isLocal: true));
    }

    /// <summary>Returns where they are.</summary>
    static Dictionary<string, string> AddCloudWorlds(List<GameInfo> worlds, QVData cloud)
    {
        if (!DownloadedCopy.HasAll(cloud.gameIDEntries)) throw new InvalidDataException("The cloud copy lacks a world that it lists.");
        var files = new Dictionary<string, string>();
        foreach (var id in cloud.gameIDEntries)
            if (DownloadedCopy.Find(id) is var (world, file))
            {
                worlds.Add(Info(world, id, isLocal: false));
                files[id] = file;
            }
            else Ashgrove.Log($"Failed to load cloud game file: {id}");
        return files;
    }

    static GameInfo Choose(GameInfo[] copies)
    {
        if (Array.Find(copies, copy => copy.isLocal) is not { } local || Array.Find(copies, copy => !copy.isLocal) is not { } cloud)
            return copies[0];
        Ashgrove.Log($"Local Increments: {local.increments} sessionID: {local.sessionId}");
        Ashgrove.Log($"Cloud Increments: {cloud.increments} sessionID: {cloud.sessionId}");
        var isCloudAhead = local.increments < cloud.increments;
        Ashgrove.Log(isCloudAhead ? $"Using Cloud Version of {cloud.planetName}" : $"Using Local Version of {local.planetName}");
        return isCloudAhead ? cloud : local;
    }

    static GameInfo Info(QVSavedGame world, string id, bool isLocal) =>
        new(isLocal, id, world.planetName, world.game.lastSavedDate, world.game.increments, world.game.saveID);
}
