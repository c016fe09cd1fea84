using System.Reflection;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

namespace Verdanova.World;

/// <summary>
/// Converts text entries. The logs of a late-game world contain tens of thousands of them, and this converter is faster than the
/// default one.
/// </summary>
sealed class StringEntryConverter : JsonConverter<QVStringEntry>
{
    public override QVStringEntry Read(ref Utf8JsonReader reader, Type _, JsonSerializerOptions options)
    {
        var entry = new QVStringEntry();
        while (reader.Read() && reader.TokenType == JsonTokenType.PropertyName)
        {
            var isKey = reader.ValueTextEquals("key"u8);
            var isValue = reader.ValueTextEquals("value"u8);
            reader.Read();
            if (isKey)
                entry.key = reader.GetString() ?? "";
            else if (isValue)
                entry.value = reader.GetString() ?? "";
            else
                reader.Skip();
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

/// <summary>
/// Writes a number or, if it is infinite or undefined, the initial value of its field. JSON doesn't have such numbers, and a
/// single bad value must not keep a whole world from being saved.
/// </summary>
sealed class FiniteDoubleConverter(FieldInfo field, JsonTypeInfo type) : JsonConverter<double>
{
    public override double Read(ref Utf8JsonReader reader, Type _, JsonSerializerOptions options) => reader.GetDouble();

    public override void Write(Utf8JsonWriter writer, double value, JsonSerializerOptions options) =>
        writer.WriteNumberValue(double.IsFinite(value) ? value : InvalidNumbers.Replace(value, field, type));
}

/// <inheritdoc cref="FiniteDoubleConverter"/>
sealed class FiniteFloatConverter(FieldInfo field, JsonTypeInfo type) : JsonConverter<float>
{
    public override float Read(ref Utf8JsonReader reader, Type _, JsonSerializerOptions options) => reader.GetSingle();

    public override void Write(Utf8JsonWriter writer, float value, JsonSerializerOptions options) =>
        writer.WriteNumberValue(float.IsFinite(value) ? value : InvalidNumbers.Replace(value, field, type));
}

static class InvalidNumbers
{
    /// <summary>Logs an invalid number, and returns the initial value of its field.</summary>
    public static T Replace<T>(T value, FieldInfo field, JsonTypeInfo type)
    {
        Log.Error($"{type.Type.Name}.{field.Name} is {value}. Its initial value is saved instead.");
        return (T)field.GetValue(type.CreateObject!())!;
    }
}
