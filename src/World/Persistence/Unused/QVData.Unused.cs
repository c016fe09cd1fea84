namespace Verdanova.World;

public sealed partial class QVData
{
    public void RemoveDict(string key) => dictEntries.RemoveKey(key);
    public void RemoveList(string key) => listEntries.RemoveKey(key);
    public QVSavedGame? GameForKey(string key) => gameEntries.WithKey(key)?.value;

    /// <summary>Resets a list to the single entry "false", and returns the former entries.</summary>
    public List<string>? ResetForKey(string key)
    {
        if (listEntries.WithKey(key) is not { } entry) return null;
        var held = entry.value;
        entry.value = ["false"];
        return held;
    }

    public int CountEntries() => stringEntries.Count;
    public int CountDicts() => dictEntries.Count;
    public int CountLists() => listEntries.Count;
    public int CountWorlds() => worldEntries.Count;
    public int CountVictories() => victoryHistory.Count();
}
