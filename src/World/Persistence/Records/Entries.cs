namespace Verdanova.World;

/// <summary>The base class of list entries, which consist of a key and a value.</summary>
public abstract class Entry(string key)
{
    public string key = key;
}

public sealed class QVStringEntry(string key, string value) : Entry(key)
{
    public string value = value;

    string? parsedValue;
    double parsedNumber;

    public QVStringEntry() : this("", "") { }

    /// <summary>The value as a number, or 0 if it isn't one. Only parsed again if the value has changed.</summary>
    internal double Number
    {
        get
        {
            if (!ReferenceEquals(value, parsedValue))
            {
                parsedNumber = value.doubleValue();
                parsedValue = value;
            }
            return parsedNumber;
        }
    }
}

public sealed class QVDictEntry(string key, QVDictionary value) : Entry(key)
{
    public QVDictionary value = value;

    public QVDictEntry() : this("", new()) { }
}

public sealed class QVListEntry(string key, List<string> value) : Entry(key)
{
    public List<string> value = value;

    public QVListEntry() : this("", []) { }
}

public sealed class QVSavedGameEntry(string key, QVSavedGame value) : Entry(key)
{
    public QVSavedGame value = value;

    public QVSavedGameEntry() : this("", new()) { }
}

public sealed class QVGeneratedWorldEntry(string key, QVGeneratedWorld value) : Entry(key)
{
    public QVGeneratedWorld value = value;

    public QVGeneratedWorldEntry() : this("", new()) { }
}

public sealed class BRStringEntry(string key, string value) : Entry(key)
{
    public string value = value;

    public BRStringEntry() : this("", "") { }
}

public sealed class BRDictEntry(string key, BRDictionary value) : Entry(key)
{
    public BRDictionary value = value;

    public BRDictEntry() : this("", new()) { }
}

public sealed class BRIntEntry(string key, int value) : Entry(key)
{
    public int value = value;

    public BRIntEntry() : this("", 0) { }
}

public sealed class BRFloatEntry(string key, float value) : Entry(key)
{
    public float value = value;

    public BRFloatEntry() : this("", 0) { }
}

/// <summary>Finds, adds, and removes entries by their keys. Keys are case-sensitive.</summary>
static class EntryLists
{
    /// <summary>Returns the index of the first entry with this key, or -1 if there is none.</summary>
    public static int IndexOfKey<T>(this List<T> entries, string key) where T : Entry
    {
        // This loop avoids the memory allocation of a lambda, because effects are looked up in every increment of a world.
        for (var i = 0; i < entries.Count; i++)
        {
            if (entries[i].key == key) return i;
        }
        return -1;
    }

    /// <summary>Returns the first entry with this key, or null if there is none.</summary>
    public static T? FindByKey<T>(this List<T> entries, string key) where T : Entry
    {
        var index = entries.IndexOfKey(key);
        return index >= 0 ? entries[index] : null;
    }

    public static void RemoveKey<T>(this List<T> entries, string key) where T : Entry
    {
        var index = entries.IndexOfKey(key);
        if (index >= 0)
            entries.RemoveAt(index);
    }

    /// <summary>Adds an entry at the end of the list. An existing entry with the same key is removed.</summary>
    public static void AddOrReplace<T>(this List<T> entries, T entry) where T : Entry
    {
        entries.RemoveKey(entry.key);
        entries.Add(entry);
    }
}
