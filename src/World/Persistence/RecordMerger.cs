namespace Verdanova.World;

/// <summary>Adds to the installation's record what another one has: a backup, or that of another device.</summary>
public static class RecordMerger
{
    // These lists contain purchases. If an entry is in a list twice, it was bought twice.
    static readonly string[] listsWithRepeats = ["QVStoreSalePurchases", "QVPurchaseHistoryUDKey", QVConstants.QVPromoCodesHistoryUDKey];

    /// <summary>Merges everything except the balance and the list of worlds, which the caller has to merge.</summary>
    public static void Join(QVData local, QVData cloud)
    {
        MergeDeletions(local, cloud);
        MergeSettings(local, cloud);
        MergeLists(local, cloud);
        MergeHistory(local, cloud);
        MergeGovernors(local.governorRoster.roster, cloud.governorRoster.roster);
    }

    /// <summary>Keeps the balance that changed last, or the larger one if a date is missing.</summary>
    public static void MergeBalance(QVData local, QVData cloud)
    {
        if (local.opChange == BRDateTime.MinValue || cloud.opChange == BRDateTime.MinValue)
            (local.op, local.opChange) = (Math.Max(local.op, cloud.op), new[] { BRDateTime.UtcNow, local.opChange, cloud.opChange }.MaxBy(static date => date.value)!);
        else if (cloud.opChange > local.opChange) (local.op, local.opChange) = (cloud.op, cloud.opChange);
    }

    static void MergeDeletions(QVData local, QVData cloud)
    {
        local.deletedGames = [.. local.deletedGames.Union(cloud.deletedGames)];
        foreach (var data in (QVData[])[local, cloud])
            foreach (var id in local.deletedGames)
            {
                data.RemoveGame(id);
                data.RemoveWorld(id);
            }
    }

    /// <summary>Turns on all settings that are on in either record. The player's ID is taken from the cloud copy.</summary>
    static void MergeSettings(QVData local, QVData cloud)
    {
        foreach (var (key, value) in cloud.stringEntries.Select(entry => (entry.key, entry.value)))
        {
            if (value != "True" && (key != QVConstants.QVPlayerIDUDKey || value == "")) continue;
            if (local.stringEntries.WithKey(key) is { } known)
            {
                known.value = value;
                continue;
            }
            Ashgrove.Log($"Could not find key: {key} in localData");
            local.Add(key, value);
        }
    }

    static void MergeLists(QVData local, QVData cloud)
    {
        foreach (var entry in local.listEntries)
        {
            if (cloud.ListForKey(entry.key) is not { } others) Ashgrove.Log($"Could not find key: {entry.key} in clouddata");
            else foreach (var item in others) entry.value.AddIfAbsent(item);
        }
        // Lists that are only in the cloud copy, such as purchases, would be lost with the next upload.
        foreach (var entry in cloud.listEntries)
            if (!local.ContainsListKey(entry.key)) local.Add(entry.key, entry.value);
        foreach (var entry in local.listEntries)
            if (!listsWithRepeats.Contains(entry.key)) entry.value = [.. entry.value.Distinct()];
    }

    static void MergeHistory(QVData local, QVData cloud)
    {
        foreach (var victory in cloud.victoryHistory.history)
            if (!local.victoryHistory.history.Exists(known => known.gameID == victory.gameID)) local.Add(victory);
        foreach (var world in cloud.worldEntries)
            if (!local.ContainsWorldKey(world.key)) local.worldEntries.Add(world);
    }

    /// <summary>
    /// If both lists have a governor of the same type, keeps the one with more cards or, if they have equally many, the one with
    /// the higher level. The governors stay in the order in which this device received them.
    /// </summary>
    static void MergeGovernors(List<QVGovernor> local, List<QVGovernor> cloud)
    {
        foreach (var governor in cloud)
        {
            var i = local.FindIndex(known => known.type == governor.type);
            if (i < 0) local.Add(governor);
            else if ((local[i].shards, local[i].level).CompareTo((governor.shards, governor.level)) < 0) local[i] = governor;
        }
    }
}
