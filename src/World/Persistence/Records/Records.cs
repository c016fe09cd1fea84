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
/// Records as JSON. A record's public fields are written in the order of their declaration, those of the base class first.
/// Nothing is ever null in the text: an absent text is written as empty, an absent record or list as a new one. What a text
/// lacks keeps the value of a new record; what a record does not know is ignored. A list with a null in it is damaged.
/// </summary>
public static class Records
{
    static readonly JsonSerializerOptions compact = new()
    {
        IncludeFields = true,
        // The text goes into files, not into web pages: other scripts than ours stay readable and short.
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

    /// <exception cref="JsonException">The text is no JSON, or a value does not fit its field. What a record itself finds wrong when
    /// it is read comes as it is.</exception>
    public static T Read<T>(ReadOnlySpan<byte> json) where T : class, new() =>
        JsonSerializer.Deserialize<T>(json, compact) ?? new();

    /// <summary>Gives a record the values of another one: whoever has it goes on with it.</summary>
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
        return depth << 24 | field.MetadataToken & 0xFFFFFF; // tokens count in the order of declaration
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

    /// <summary>JSON has no infinity: one bad number must not keep a whole world from being saved.</summary>
    static T InsteadOf<T>(T value, FieldInfo field, JsonTypeInfo type)
    {
        Log.Error($"{type.Type.Name}.{field.Name} is {value}; it is saved as in a new record.");
        return (T)field.GetValue(type.CreateObject!())!;
    }

    /// <summary>A late world has tens of thousands in its logs. Without the general way they are written in half the time.</summary>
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
