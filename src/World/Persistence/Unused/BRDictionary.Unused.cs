namespace Verdanova.World;

public sealed partial class BRDictionary
{
    public int Count() => entries.Count;

    public bool ContainsKey(string key) => EntryForKey(key) != null;

    public void Add(string key, bool value) => Add(key, value.ToString());
    public void Add(string key, int value) => Add(key, Numbers.ToInvariantString(value));
    public void Add(string key, float value) => Add(key, Numbers.ToInvariantString(value));
    public void Add(string key, double value) => Add(key, Numbers.ToInvariantString(value));

    /// <summary>Adds a value, unless the key already exists.</summary>
    public void AddDefault(string key, string value)
    {
        if (!ContainsKey(key))
            Add(key, value);
    }

    public void AddDefault(string key, bool value) => AddDefault(key, value.ToString());
    public void AddDefault(string key, int value) => AddDefault(key, Numbers.ToInvariantString(value));
    public void AddDefault(string key, float value) => AddDefault(key, Numbers.ToInvariantString(value));
    public void AddDefault(string key, double value) => AddDefault(key, Numbers.ToInvariantString(value));

    public void Remove(string key) => entries.RemoveKey(key);

    public BRDictionary Copy()
    {
        var copy = new BRDictionary();
        foreach (var entry in entries)
            copy.Add(entry.key, entry.value);
        return copy;
    }

    public string? StringForKey(string key) => EntryForKey(key)?.value;

    // These methods throw an exception if the key doesn't exist. If in doubt, call ContainsKey first.
    public bool BoolForKey(string key) => Get(key).boolValue();
    public int IntForKey(string key) => Get(key).intValue();
    public float FloatForKey(string key) => Get(key) is "" ? 0 : Get(key).floatValue();
    public double DoubleforKey(string key) => Get(key).doubleValue();

    string Get(string key) => StringForKey(key) ?? throw new KeyNotFoundException($"There is no '{key}'.");
}
