namespace Verdanova.World;

public sealed partial class QVDictionary
{
    public void Remove(string key) => entries.RemoveKey(key);

    public string? KeyForValue(string value) => entries.Find(entry => entry.value == value)?.key;

    public int Count() => entries.Count;

    public List<string> AllValues() => entries.ConvertAll(static entry => entry.value);

    public QVStringEntry ObjectAtIndex(int index) => entries[index];
}
