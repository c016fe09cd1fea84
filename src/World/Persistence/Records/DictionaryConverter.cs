using System.Text.Json;
using System.Text.Json.Serialization;

namespace Verdanova.World;

/// <summary>
/// Writes dictionaries of texts. The logs of a late-game world contain thousands of them. They hardly ever change, but are saved
/// every two seconds. The JSON text of each dictionary is therefore kept, and written again until the dictionary changes.
/// </summary>
/// <param name="defaultOptions">The options for writing a dictionary that has changed. They must not use this converter.</param>
sealed class DictionaryConverter(JsonSerializerOptions defaultOptions) : JsonConverter<QVDictionary>
{
    public override QVDictionary Read(ref Utf8JsonReader reader, Type _, JsonSerializerOptions options) =>
        throw new NotSupportedException("This converter is only for writing.");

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
