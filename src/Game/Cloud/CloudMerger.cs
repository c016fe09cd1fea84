namespace Verdanova.Game;

/// <summary>
/// Merges the downloaded cloud copy with the saves on this device. If both contain the same world, only the version that has been
/// played longer is kept. Worlds that have been deleted on either side stay deleted.
/// </summary>
public static partial class CloudMerger
{
    /// <summary>A world in the cloud copy.</summary>
    /// <param name="File">The path of its unpacked file.</param>
    sealed record CloudWorld(GameInfo Info, string File);

    /// <summary>Records how long the worlds on this device have been played, so that they can be compared.</summary>
    public static void CacheLocalSaveGameIncrements()
    {
        var worlds = QVArchiver.AllGames();
        AppDelegate.cachedSaveGameIncrements = worlds.ConvertAll(world => CreateInfo(world, world.gameID, isLocal: true));
    }

    /// <summary>
    /// Merges the cloud copy with the saves. The saves are changed at the very end, when only writing to the disk can still fail.
    /// If nothing can be written, nothing changes.
    /// </summary>
    /// <param name="worlds">
    /// The worlds on this device. The method removes those that have been deleted, and adds those from the cloud copy.
    /// </param>
    /// <returns>
    /// Whether the current world has been replaced, and whether it has been deleted. Null if nothing could be written.
    /// </returns>
    /// <exception cref="Exception">The cloud copy is damaged, and nothing has changed.</exception>
    public static (bool refreshNeeded, bool currentGameDeleted)? MergeData(List<GameInfo> worlds)
    {
        Ashgrove.Log("=============================");
        Ashgrove.Log("Merging Cloud Save Data");
        Ashgrove.Log("=============================");
        QVArchiver.MergeReturnedRecord(); // must come first, because the merged record replaces the file
        // Work on a copy of the record in memory. This record is newer than the file, and must not change if the merge fails.
        var local = Records.Read<QVData>(Records.Write(QVArchiver.LoadAll()));
        var cloud = DownloadedCopy.ReadRecord()
            ?? throw new InvalidDataException("The cloud copy has no readable installation record.");

        RecordMerger.MergeBalance(local, cloud);
        RecordMerger.Merge(local, cloud);

        worlds.RemoveAll(world => !world.isLocal || local.deletedGames.Contains(world.gameId));
        worlds.AddRange(FindNewWorlds(worlds, local));
        var cloudWorlds = FindCloudWorlds(cloud);
        worlds.AddRange(cloudWorlds.Values.Select(static world => world.Info));

        var mergedWorlds = worlds.GroupBy(world => world.gameId).Select(copies => Choose([.. copies])).ToList();
        var worldsFromCloud = mergedWorlds.FindAll(world => !world.isLocal);
        // Worlds that can't be read at the moment stay in the list, too.
        local.gameIDEntries = [.. local.gameIDEntries.Union(mergedWorlds.Select(world => world.gameId))];
        LogWorlds(local);

        try
        {
            Ashgrove.Log("Saving merged data.dat");
            var worldFiles = worldsFromCloud.Select(world => ReadSave(cloudWorlds[world.gameId]));
            QVArchiver.ReplaceSaves([.. worldFiles, .. GiftMerger.FindGiftFiles()], local);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Error(error, "The cloud copy could not be saved");
            return null;
        }
        GiftMerger.MergeAchievements();

        var currentID = AppDelegate.currentGame.gameID;
        var isReplaced = worldsFromCloud.Exists(world => world.gameId == currentID);
        var isDeleted = local.deletedGames.Contains(currentID);
        return (isReplaced, isDeleted);
    }

    /// <summary>Returns the worlds that the player has started since the list was created.</summary>
    static List<GameInfo> FindNewWorlds(List<GameInfo> knownWorlds, QVData local)
    {
        List<GameInfo> newWorlds = [];
        foreach (var id in local.gameIDEntries.Except(knownWorlds.Select(world => world.gameId)))
        {
            if (QVArchiver.LoadGame(id) is { planetName: not "" } saved)
                newWorlds.Add(CreateInfo(saved, id, isLocal: true));
        }
        return newWorlds;
    }

    /// <summary>Returns the worlds in the cloud copy by their IDs. Those that can't be read are left out.</summary>
    static Dictionary<string, CloudWorld> FindCloudWorlds(QVData cloud)
    {
        if (!DownloadedCopy.HasAll(cloud.gameIDEntries))
            throw new InvalidDataException("A world in the cloud copy's list has no file.");

        var worlds = new Dictionary<string, CloudWorld>();
        foreach (var id in cloud.gameIDEntries)
        {
            if (DownloadedCopy.Find(id) is { } found)
                worlds[id] = new(CreateInfo(found.World, id, isLocal: false), found.File);
            else
                Ashgrove.Log($"Failed to load cloud game file: {id}");
        }
        return worlds;
    }

    static SaveFile ReadSave(CloudWorld world) => new(world.Info.gameId, File.ReadAllBytes(world.File));

    static void LogWorlds(QVData record)
    {
        Ashgrove.Log("All game id's after merge: ");
        foreach (var id in record.gameIDEntries)
            Ashgrove.Log(id);
    }

    /// <summary>Returns the copy of a world that has been played longer. On a tie, this is the one on this device.</summary>
    static GameInfo Choose(GameInfo[] copies)
    {
        var local = Array.Find(copies, copy => copy.isLocal);
        var cloud = Array.Find(copies, copy => !copy.isLocal);
        if (local == null || cloud == null) return copies[0];

        Ashgrove.Log($"Local Increments: {local.increments} sessionID: {local.sessionId}");
        Ashgrove.Log($"Cloud Increments: {cloud.increments} sessionID: {cloud.sessionId}");
        var isCloudAhead = local.increments < cloud.increments;
        Ashgrove.Log(isCloudAhead ? $"Using Cloud Version of {cloud.planetName}" : $"Using Local Version of {local.planetName}");
        return isCloudAhead ? cloud : local;
    }

    static GameInfo CreateInfo(QVSavedGame world, string id, bool isLocal) =>
        new(isLocal, id, world.planetName, world.game.lastSavedDate, world.game.IncrementsPlayed, world.game.saveID);
}
