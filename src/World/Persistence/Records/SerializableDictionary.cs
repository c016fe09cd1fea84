using System.Text.Json;
using System.Text.Json.Serialization;

namespace Verdanova.World;

/// <summary>A dictionary that records can contain. It is saved as a list of keys and a list of values.</summary>
public abstract class SerializableDictionary<K, V> : Dictionary<K, V>, IRecordHooks where K : notnull
{
    public List<K> keys = [];
    public List<V> values = [];

    public void OnBeforeSerialize() => (keys, values) = ([.. Keys], [.. Values]);

    public void OnAfterDeserialize() => LoadFromLists();

    public void LoadFromLists()
    {
        Clear();
        if (keys.Count != values.Count)
            throw new JsonException($"SerializableDictionary: There are {keys.Count} keys and {values.Count} values after deserialization. Make sure that both key and value types are serializable.");
        for (var i = 0; i < keys.Count; i++) Add(keys[i], values[i]);
    }
}

public sealed class IntIntDictionary : SerializableDictionary<int, int>;

public sealed class LongLongDictionary : SerializableDictionary<long, long>;

public sealed class IntDictionary : SerializableDictionary<string, int>;

public sealed class FloatDictionary : SerializableDictionary<string, float>;

public sealed class StringDictionary : SerializableDictionary<string, string>;

/// <summary>Creates JSON converters for all types of <see cref="SerializableDictionary{K, V}"/>.</summary>
sealed class PairListsFactory : JsonConverterFactory
{
    public override bool CanConvert(Type type) => ArgumentsOf(type) != null;

    public override JsonConverter CreateConverter(Type type, JsonSerializerOptions options) =>
        (JsonConverter)Activator.CreateInstance(typeof(PairLists<,,>).MakeGenericType([type, .. ArgumentsOf(type)!]))!;

    static Type[]? ArgumentsOf(Type type) =>
        type.BaseType is { IsGenericType: true } parent && parent.GetGenericTypeDefinition() == typeof(SerializableDictionary<,>)
            ? parent.GenericTypeArguments
            : null;

    sealed class PairLists<T, K, V> : JsonConverter<T> where T : SerializableDictionary<K, V>, new() where K : notnull
    {
        public override T Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
        {
            var pairs = JsonSerializer.Deserialize<Pairs>(ref reader, options) ?? new();
            var dictionary = new T { keys = pairs.keys, values = pairs.values };
            dictionary.OnAfterDeserialize();
            return dictionary;
        }

        public override void Write(Utf8JsonWriter writer, T dictionary, JsonSerializerOptions options)
        {
            dictionary.OnBeforeSerialize();
            JsonSerializer.Serialize(writer, new Pairs { keys = dictionary.keys, values = dictionary.values }, options);
        }

        sealed class Pairs
        {
            public List<K> keys = [];
            public List<V> values = [];
        }
    }
}
