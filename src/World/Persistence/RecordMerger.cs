namespace Verdanova.World;

/// <summary>Adds the contents of another installation record to the local one: those of a backup, or of another device.</summary>
public static class RecordMerger
{
    /// <summary>
    /// The keys of the lists that contain purchases. If an entry is in such a list twice, it was bought twice.
    /// </summary>
    static readonly string[] listsWithRepeats =
        ["QVStoreSalePurchases", QVConstants.QVPurchaseHistoryUDKey, QVConstants.QVPromoCodesHistoryUDKey];

    /// <summary>Merges everything except the balance and the list of worlds, which the caller has to merge.</summary>
    public static void Merge(QVData local, QVData other)
    {
        MergeDeletions(local, other);
        MergeSettings(local, other);
        MergeLists(local, other);
        MergeVictories(local, other);
        MergeGeneratedWorlds(local, other);
        MergeGovernors(local.governorRoster.roster, other.governorRoster.roster);
    }

    /// <summary>
    /// Returns whether a record contains purchases, victories, or governors that are missing in another one. A few more cards
    /// only count if they make another level of a governor available.
    /// </summary>
    public static bool HasMoreProgress(QVData record, QVData other)
    {
        return GetPurchases(record).Except(GetPurchases(other)).Any()
            || record.victoryHistory.history.Exists(victory => !HasVictory(other, victory.gameID))
            || record.governorRoster.roster.Exists(HasHigherLevel);

        static List<string> GetPurchases(QVData record) => record.ListForKey(QVConstants.QVPurchaseHistoryUDKey) ?? [];

        bool HasHigherLevel(QVGovernor governor)
        {
            var otherGovernor = other.governorRoster.roster.Find(known => known.type == governor.type);
            return governor.CalculateLevel() > (otherGovernor?.CalculateLevel() ?? 0);
        }
    }

    /// <summary>Keeps the balance that changed last, or the larger one if a date is missing.</summary>
    public static void MergeBalance(QVData local, QVData other)
    {
        var isDateMissing = local.opChange == BRDateTime.MinValue || other.opChange == BRDateTime.MinValue;
        if (isDateMissing)
        {
            local.op = Math.Max(local.op, other.op);
            local.opChange = new[] { BRDateTime.UtcNow, local.opChange, other.opChange }.MaxBy(static date => date.value)!;
        }
        else if (other.opChange > local.opChange)
        {
            local.op = other.op;
            local.opChange = other.opChange;
        }
    }

    /// <summary>Removes the worlds that were deleted on one of the devices from both records.</summary>
    static void MergeDeletions(QVData local, QVData other)
    {
        local.deletedGames = [.. local.deletedGames.Union(other.deletedGames)];
        foreach (var id in local.deletedGames)
        {
            RemoveDeletedWorld(local, id);
            RemoveDeletedWorld(other, id);
        }
    }

    /// <param name="id">The ID of a world that the player has played, or the name of a generated one.</param>
    static void RemoveDeletedWorld(QVData record, string id)
    {
        record.RemoveGame(id);
        record.RemoveWorld(id);
    }

    /// <summary>Turns on all settings that are on in either record. The player's ID is taken from the other record.</summary>
    static void MergeSettings(QVData local, QVData other)
    {
        foreach (var otherSetting in other.stringEntries)
        {
            var isPlayerId = otherSetting.key == QVConstants.QVPlayerIDUDKey && otherSetting.value != "";
            if (otherSetting.value != "True" && !isPlayerId) continue;

            var setting = local.stringEntries.FindByKey(otherSetting.key);
            if (setting != null)
            {
                setting.value = otherSetting.value;
                continue;
            }
            Ashgrove.Log($"Could not find key: {otherSetting.key} in localData");
            local.Add(otherSetting.key, otherSetting.value);
        }
    }

    /// <summary>Adds the missing entries to all lists, and the missing lists.</summary>
    static void MergeLists(QVData local, QVData other)
    {
        foreach (var list in local.listEntries)
        {
            var otherList = other.ListForKey(list.key);
            if (otherList == null)
            {
                Ashgrove.Log($"Could not find key: {list.key} in clouddata");
                continue;
            }
            foreach (var item in otherList)
                list.value.AddIfAbsent(item);
        }

        // Lists that are only in the other record, such as purchases, would be lost with the next upload.
        foreach (var otherList in other.listEntries)
        {
            if (!local.ContainsListKey(otherList.key))
                local.Add(otherList.key, otherList.value);
        }

        foreach (var list in local.listEntries)
        {
            if (!listsWithRepeats.Contains(list.key))
                list.value = [.. list.value.Distinct()];
        }
    }

    static void MergeVictories(QVData local, QVData other)
    {
        foreach (var victory in other.victoryHistory.history)
        {
            if (!HasVictory(local, victory.gameID))
                local.Add(victory);
        }
    }

    static bool HasVictory(QVData record, string gameId) =>
        record.victoryHistory.history.Exists(victory => victory.gameID == gameId);

    static void MergeGeneratedWorlds(QVData local, QVData other)
    {
        foreach (var world in other.worldEntries)
        {
            if (!local.ContainsWorldKey(world.key))
                local.worldEntries.Add(world);
        }
    }

    /// <summary>
    /// If both lists have a governor of the same type, keeps the one with more cards or, if they have equally many, the one with
    /// the higher level. The governors stay in the order in which this device received them.
    /// </summary>
    static void MergeGovernors(List<QVGovernor> local, List<QVGovernor> other)
    {
        foreach (var otherGovernor in other)
        {
            var index = local.FindIndex(governor => governor.type == otherGovernor.type);
            if (index < 0)
                local.Add(otherGovernor);
            else if (IsBetter(otherGovernor, local[index]))
                local[index] = otherGovernor;
        }
    }

    static bool IsBetter(QVGovernor governor, QVGovernor other) =>
        governor.shards == other.shards ? governor.level > other.level : governor.shards > other.shards;
}
