using System.Text.Json;
using System.Text.Json.Serialization;

namespace Verdanova.World;

/// <summary>
/// Converts dictionaries of texts. The logs of a late-game world contain thousands of them. They hardly ever change, but are saved
/// every two seconds. The JSON text of each dictionary is therefore kept, and written again until the dictionary changes.
/// </summary>
sealed class DictionaryConverter : JsonConverter<QVDictionary>
{
    /// <summary>The options for all records, but without this converter.</summary>
    readonly JsonSerializerOptions defaultOptions;
    readonly JsonConverter<QVDictionary> defaultConverter;

    public DictionaryConverter(JsonSerializerOptions defaultOptions)
    {
        defaultOptions.MakeReadOnly(); // otherwise, the default converter can't be called directly
        this.defaultOptions = defaultOptions;
        defaultConverter = (JsonConverter<QVDictionary>)defaultOptions.GetConverter(typeof(QVDictionary));
    }

    public override QVDictionary? Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions _) =>
        defaultConverter.Read(ref reader, type, defaultOptions);

    public override void Write(Utf8JsonWriter writer, QVDictionary dictionary, JsonSerializerOptions _)
    {
        var lastSave = dictionary.lastSave;
        if (lastSave == null || !lastSave.Matches(dictionary.entries))
        {
            var json = JsonSerializer.SerializeToUtf8Bytes(dictionary, defaultOptions);
            lastSave = new(dictionary.entries, json);
            dictionary.lastSave = lastSave;
        }
        writer.WriteRawValue(lastSave.Json, skipInputValidation: true);
    }
}

/// <summary>The JSON text of a dictionary, and the entries that it contains.</summary>
sealed class SavedDictionary(List<QVStringEntry> entries, byte[] json)
{
    readonly (string Key, string Value)[] savedEntries = [.. entries.Select(static entry => (entry.key, entry.value))];

    public byte[] Json => json;

    /// <summary>
    /// Returns whether the JSON text contains exactly these entries. Only references are compared, because that is faster. If a
    /// text has been replaced with an equal one, this method returns false, and the dictionary is converted again.
    /// </summary>
    public bool Matches(List<QVStringEntry> currentEntries)
    {
        if (currentEntries.Count != savedEntries.Length) return false;

        for (var i = 0; i < savedEntries.Length; i++)
        {
            var hasSameKey = ReferenceEquals(currentEntries[i].key, savedEntries[i].Key);
            var hasSameValue = ReferenceEquals(currentEntries[i].value, savedEntries[i].Value);
            if (!hasSameKey || !hasSameValue) return false;
        }
        return true;
    }
}
