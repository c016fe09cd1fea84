using System.Buffers;
using System.Collections;
using System.Numerics;
using System.Reflection;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization.Metadata;

namespace Verdanova.World;

/// <summary>
/// Converts records to JSON and back. The public fields are written in the order in which they are declared, and those of the
/// base class come first. The JSON text never contains null. Instead of a missing text, an empty one is written, and instead of a
/// missing record or list, a new one. When a record is read, missing fields keep their initial values, and unknown fields are
/// ignored. A list that contains null is an error.
/// </summary>
public static class Records
{
    static readonly JsonSerializerOptions defaultOptions = new()
    {
        IncludeFields = true,
        // The text is only saved in files, and not shown on web pages. Non-Latin letters therefore don't have to be escaped, and
        // stay readable and short.
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        Converters = { new SerializableDictionaryConverterFactory(), new StringEntryConverter() },
        TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { ConfigureType } },
    };

    static readonly JsonSerializerOptions compactOptions = new(defaultOptions)
    {
        Converters = { new DictionaryConverter(defaultOptions) },
    };

    static readonly JsonSerializerOptions indentedOptions = new(defaultOptions) { WriteIndented = true };

    public static byte[] Write<T>(T record, bool indented = false) where T : class =>
        JsonSerializer.SerializeToUtf8Bytes(record, indented ? indentedOptions : compactOptions);

    public static void Write(object record, IBufferWriter<byte> buffer, bool indented = false)
    {
        var options = indented ? indentedOptions : compactOptions;
        using var writer = new Utf8JsonWriter(buffer, new() { Encoder = options.Encoder, Indented = indented });
        JsonSerializer.Serialize(writer, record, options);
    }

    /// <exception cref="JsonException">
    /// The text isn't valid JSON, or a value doesn't fit its field. Exceptions that the record itself throws while it is read are
    /// passed on.
    /// </exception>
    public static T Read<T>(ReadOnlySpan<byte> json) where T : class, new() =>
        JsonSerializer.Deserialize<T>(json, defaultOptions) ?? new();

    /// <summary>
    /// Copies all values from one record to another, so that existing references to the second record stay valid.
    /// </summary>
    public static void Copy<T>(T from, T to) where T : class, IRecordHooks
    {
        from.OnBeforeSerialize();
        foreach (var field in typeof(T).GetFields(BindingFlags.Instance | BindingFlags.Public))
            field.SetValue(to, field.GetValue(from));
        to.OnAfterDeserialize();
    }

    /// <summary>Defines which fields of a type are saved, and how. Called once for each type.</summary>
    static void ConfigureType(JsonTypeInfo type)
    {
        if (type.Kind != JsonTypeInfoKind.Object) return;

        foreach (var property in type.Properties.ToArray())
        {
            if (property.AttributeProvider is FieldInfo field)
                ConfigureField(property, field, type);
            else
                type.Properties.Remove(property); // only fields are saved
        }

        if (!type.Type.IsAssignableTo(typeof(IRecordHooks))) return;

        type.OnSerializing = static record => ((IRecordHooks)record).OnBeforeSerialize();
        type.OnDeserialized = static record => ((IRecordHooks)record).OnAfterDeserialize();
    }

    static void ConfigureField(JsonPropertyInfo property, FieldInfo field, JsonTypeInfo type)
    {
        property.Order = GetFieldOrder(field);
        if (!field.FieldType.IsValueType)
            ConfigureNull(property);
        if (field.FieldType == typeof(double))
            property.CustomConverter = new FiniteDoubleConverter(field, type);
        if (field.FieldType == typeof(float))
            property.CustomConverter = new FiniteFloatConverter(field, type);
        if (field.DeclaringType == typeof(Vector2))
            property.Name = field.Name.ToLowerInvariant(); // "x" and "y"
    }

    /// <summary>Returns a number that sorts fields by the order of declaration, with those of base classes first.</summary>
    static int GetFieldOrder(FieldInfo field)
    {
        var inheritanceDepth = 0;
        for (var type = field.DeclaringType; type != null; type = type.BaseType)
            inheritanceDepth++;

        // The lower three bytes of a field's token are its number within the assembly, in the order of declaration.
        var fieldNumber = field.MetadataToken & 0xFFFFFF;
        return inheritanceDepth << 24 | fieldNumber;
    }

    /// <summary>
    /// Defines what happens to null in a field. Instead of null, an empty text or a new object is written. When a record is read,
    /// a null is ignored, but a list that contains null is rejected.
    /// </summary>
    static void ConfigureNull(JsonPropertyInfo property)
    {
        var getValue = property.Get!;
        var setValue = property.Set!;
        var type = property.PropertyType;

        property.Get = type == typeof(string)
            ? record => getValue(record) ?? ""
            : record => getValue(record) ?? Activator.CreateInstance(type);
        property.Set = (record, value) =>
        {
            if (value is IList list && list.Contains(null)) throw new JsonException($"There is a null in '{property.Name}'.");

            if (value != null)
                setValue(record, value);
        };
    }
}
