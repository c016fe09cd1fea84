using System.Text.Json;

namespace Verdanova.World;

/// <summary>A dictionary that records can contain. It is saved as a list of keys and a list of values.</summary>
public abstract class SerializableDictionary<K, V> : Dictionary<K, V>, IRecordHooks where K : notnull
{
    // These lists are only valid while the dictionary is being saved or loaded.
    public List<K> keys = [];
    public List<V> values = [];

    public void OnBeforeSerialize()
    {
        keys = [.. Keys];
        values = [.. Values];
    }

    public void OnAfterDeserialize() => LoadFromLists();

    public void LoadFromLists()
    {
        Clear();
        if (keys.Count != values.Count)
        {
            throw new JsonException(
                $"SerializableDictionary: There are {keys.Count} keys and {values.Count} values after deserialization. " +
                "Make sure that both key and value types are serializable.");
        }
        for (var i = 0; i < keys.Count; i++)
            Add(keys[i], values[i]);
    }
}

public sealed class IntIntDictionary : SerializableDictionary<int, int>;

public sealed class LongLongDictionary : SerializableDictionary<long, long>;

public sealed class IntDictionary : SerializableDictionary<string, int>;

public sealed class FloatDictionary : SerializableDictionary<string, float>;

public sealed class StringDictionary : SerializableDictionary<string, string>;
