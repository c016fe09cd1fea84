namespace Verdanova.World;

/// <summary>
/// A dictionary of texts. The keys are in the order in which they were first added. Adding a key again replaces its value.
/// </summary>
public sealed partial class BRDictionary
{
    public List<BRStringEntry> entries = [];

    public BRDictionary() { }

    public BRDictionary(string key, string value) => Add(key, value);

    public void Add(string key, string value)
    {
        if (EntryForKey(key) is { } entry) entry.value = value;
        else entries.Add(new(key, value));
    }

    public BRStringEntry? EntryForKey(string key) => entries.WithKey(key);
}
