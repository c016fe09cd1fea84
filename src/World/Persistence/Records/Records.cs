using System.Buffers;
using System.Collections;
using System.Numerics;
using System.Reflection;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;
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
    static readonly JsonSerializerOptions compact = new()
    {
        IncludeFields = true,
        // The text is only saved in files, and not shown on web pages. Non-Latin letters therefore don't have to be escaped, and
        // stay readable and short.
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        Converters = { new PairListsFactory(), new StringEntry() },
        TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { Describe } },
    };

    static readonly JsonSerializerOptions readable = new(compact) { WriteIndented = true };

    public static byte[] Write<T>(T record, bool indented = false) where T : class =>
        JsonSerializer.SerializeToUtf8Bytes(record, indented ? readable : compact);

    public static void Write(object record, IBufferWriter<byte> to, bool indented = false)
    {
        var options = indented ? readable : compact;
        using var writer = new Utf8JsonWriter(to, new() { Encoder = options.Encoder, Indented = indented });
        JsonSerializer.Serialize(writer, record, options);
    }

    /// <exception cref="JsonException">
    /// The text isn't valid JSON, or a value doesn't fit its field. Exceptions that the record itself throws while it is read are
    /// passed on.
    /// </exception>
    public static T Read<T>(ReadOnlySpan<byte> json) where T : class, new() =>
        JsonSerializer.Deserialize<T>(json, compact) ?? new();

    /// <summary>
    /// Copies all values from one record to another, so that existing references to the second record stay valid.
    /// </summary>
    public static void Copy<T>(T from, T to) where T : class, IRecordHooks
    {
        from.OnBeforeSerialize();
        foreach (var field in typeof(T).GetFields(BindingFlags.Instance | BindingFlags.Public)) field.SetValue(to, field.GetValue(from));
        to.OnAfterDeserialize();
    }

    static void Describe(JsonTypeInfo type)
    {
        if (type.Kind != JsonTypeInfoKind.Object) return;
        foreach (var property in type.Properties.ToArray())
        {
            if (property.AttributeProvider is not FieldInfo field)
            {
                type.Properties.Remove(property);
                continue;
            }
            property.Order = PlaceOf(field);
            if (!field.FieldType.IsValueType) NeverNull(property);
            if (field.FieldType == typeof(double)) property.CustomConverter = new FiniteDouble(field, type);
            if (field.FieldType == typeof(float)) property.CustomConverter = new FiniteFloat(field, type);
            if (field.DeclaringType == typeof(Vector2)) property.Name = field.Name.ToLowerInvariant();
        }
        if (!type.Type.IsAssignableTo(typeof(IRecordHooks))) return;
        type.OnSerializing = static record => ((IRecordHooks)record).OnBeforeSerialize();
        type.OnDeserialized = static record => ((IRecordHooks)record).OnAfterDeserialize();
    }

    static int PlaceOf(FieldInfo field)
    {
        var depth = 0;
        for (var type = field.DeclaringType; type != null; type = type.BaseType) depth++;
        return depth << 24 | field.MetadataToken & 0xFFFFFF; // tokens are numbered in the order of declaration
    }

    static void NeverNull(JsonPropertyInfo property)
    {
        var (get, set, type) = (property.Get!, property.Set!, property.PropertyType);
        property.Get = type == typeof(string)
            ? record => get(record) ?? ""
            : record => get(record) ?? Activator.CreateInstance(type);
        property.Set = (record, value) =>
        {
            if (value is IList list && list.Contains(null)) throw new JsonException($"There is a null in '{property.Name}'.");
            if (value != null) set(record, value);
        };
    }

    /// <summary>
    /// Returns the initial value of a field, which is saved instead of an infinite or undefined number. JSON doesn't have such
    /// numbers, and a single bad value must not keep a whole world from being saved.
    /// </summary>
    static T InsteadOf<T>(T value, FieldInfo field, JsonTypeInfo type)
    {
        Log.Error($"{type.Type.Name}.{field.Name} is {value}; it is saved as in a new record.");
        return (T)field.GetValue(type.CreateObject!())!;
    }

    /// <summary>
    /// Converts text entries. The logs of a late-game world contain tens of thousands of them, and this converter writes them
    /// twice as fast as the default one.
    /// </summary>
    sealed class StringEntry : JsonConverter<QVStringEntry>
    {
        public override QVStringEntry Read(ref Utf8JsonReader reader, Type _, JsonSerializerOptions options)
        {
            var entry = new QVStringEntry();
            while (reader.Read() && reader.TokenType == JsonTokenType.PropertyName)
            {
                var (isKey, isValue) = (reader.ValueTextEquals("key"u8), reader.ValueTextEquals("value"u8));
                reader.Read();
                if (isKey) entry.key = reader.GetString() ?? "";
                else if (isValue) entry.value = reader.GetString() ?? "";
                else reader.Skip();
            }
            return entry;
        }

        public override void Write(Utf8JsonWriter writer, QVStringEntry entry, JsonSerializerOptions options)
        {
            writer.WriteStartObject();
            writer.WriteString("key"u8, entry.key ?? "");
            writer.WriteString("value"u8, entry.value ?? "");
            writer.WriteEndObject();
        }
    }

    sealed class FiniteDouble(FieldInfo field, JsonTypeInfo type) : JsonConverter<double>
    {
        public override double Read(ref Utf8JsonReader reader, Type _, JsonSerializerOptions options) => reader.GetDouble();

        public override void Write(Utf8JsonWriter writer, double value, JsonSerializerOptions options) =>
            writer.WriteNumberValue(double.IsFinite(value) ? value : InsteadOf(value, field, type));
    }

    sealed class FiniteFloat(FieldInfo field, JsonTypeInfo type) : JsonConverter<float>
    {
        public override float Read(ref Utf8JsonReader reader, Type _, JsonSerializerOptions options) => reader.GetSingle();

        public override void Write(Utf8JsonWriter writer, float value, JsonSerializerOptions options) =>
            writer.WriteNumberValue(float.IsFinite(value) ? value : InsteadOf(value, field, type));
    }
}
