using System.Text.Json;
using System.Text.Json.Serialization;

namespace Verdanova.World;

/// <summary>Creates JSON converters for all types of <see cref="SerializableDictionary{K, V}"/>.</summary>
sealed class SerializableDictionaryConverterFactory : JsonConverterFactory
{
    public override bool CanConvert(Type type) => GetKeyAndValueTypes(type) != null;

    public override JsonConverter CreateConverter(Type type, JsonSerializerOptions options)
    {
        var converterType = typeof(SerializableDictionaryConverter<,,>).MakeGenericType([type, .. GetKeyAndValueTypes(type)!]);
        return (JsonConverter)Activator.CreateInstance(converterType)!;
    }

    /// <summary>Returns the types of the keys and values. Null if the type isn't a serializable dictionary.</summary>
    static Type[]? GetKeyAndValueTypes(Type type)
    {
        var baseType = type.BaseType;
        if (baseType is not { IsGenericType: true }) return null;

        var isDictionary = baseType.GetGenericTypeDefinition() == typeof(SerializableDictionary<,>);
        return isDictionary ? baseType.GenericTypeArguments : null;
    }
}

sealed class SerializableDictionaryConverter<TDictionary, K, V> : JsonConverter<TDictionary>
    where TDictionary : SerializableDictionary<K, V>, new()
    where K : notnull
{
    /// <summary>The JSON form of a dictionary. Field names are saved.</summary>
    sealed class KeysAndValues
    {
        public List<K> keys = [];
        public List<V> values = [];
    }

    public override TDictionary Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
    {
        var lists = JsonSerializer.Deserialize<KeysAndValues>(ref reader, options) ?? new();
        var dictionary = new TDictionary { keys = lists.keys, values = lists.values };
        dictionary.OnAfterDeserialize();
        return dictionary;
    }

    public override void Write(Utf8JsonWriter writer, TDictionary dictionary, JsonSerializerOptions options)
    {
        dictionary.OnBeforeSerialize();
        JsonSerializer.Serialize(writer, new KeysAndValues { keys = dictionary.keys, values = dictionary.values }, options);
    }
}
