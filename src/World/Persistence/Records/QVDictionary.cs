namespace Verdanova.World;

/// <summary>A dictionary of texts. The keys are in the order in which they were last added.</summary>
public sealed partial class QVDictionary
{
    public List<QVStringEntry> entries = [];

    /// <summary>The JSON text from the last save, which may be outdated. Null if the dictionary hasn't been saved yet.</summary>
    internal SavedDictionary? lastSave;

    public QVDictionary() { }

    public QVDictionary(string key, string value) => Add(key, value);

    public void Add(string key, string value) => entries.AddOrReplace(new(key, value));

    public bool ContainsKey(string key) => entries.IndexOfKey(key) >= 0;

    public string? ValueForKey(string key) => entries.FindByKey(key)?.value;

    /// <summary>Returns a value as a number, or 0 if there is none.</summary>
    internal double NumberForKey(string key) => entries.FindByKey(key)?.Number ?? 0;

    public QVDictionary Copy()
    {
        var copy = new QVDictionary();
        foreach (var entry in entries)
            copy.Add(entry.key, entry.value);
        return copy;
    }

    public List<string> AllKeys() => entries.ConvertAll(static entry => entry.key);
}
