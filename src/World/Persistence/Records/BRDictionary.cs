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
        var entry = EntryForKey(key);
        if (entry == null)
            entries.Add(new(key, value));
        else
            entry.value = value;
    }

    public BRStringEntry? EntryForKey(string key) => entries.FindByKey(key);
}
