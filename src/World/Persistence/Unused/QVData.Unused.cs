namespace Verdanova.World;

public sealed partial class QVData
{
    public void RemoveDict(string key) => dictEntries.RemoveKey(key);
    public void RemoveList(string key) => listEntries.RemoveKey(key);
    public QVSavedGame? GameForKey(string key) => gameEntries.FindByKey(key)?.value;

    /// <summary>Resets a list to the single entry "false", and returns the former entries.</summary>
    public List<string>? ResetForKey(string key)
    {
        var entry = listEntries.FindByKey(key);
        if (entry == null) return null;

        var formerEntries = entry.value;
        entry.value = ["false"];
        return formerEntries;
    }

    public int CountEntries() => stringEntries.Count;
    public int CountDicts() => dictEntries.Count;
    public int CountLists() => listEntries.Count;
    public int CountWorlds() => worldEntries.Count;
    public int CountVictories() => victoryHistory.Count();
}
