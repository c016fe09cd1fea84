using System.Text.Encodings.Web;
using System.Text.Json;

namespace Verdanova.Engine;

/// <summary>
/// Stores small values by key, and keeps them from one run of the program to the next in a human-readable file. Changes are
/// written to the file on a background thread after a short delay, or immediately by <see cref="Save"/>.
/// </summary>
public sealed class Settings : IDisposable
{
    static readonly TimeSpan delay = TimeSpan.FromSeconds(1), delayAfterFailure = TimeSpan.FromMinutes(1);
    static readonly JsonSerializerOptions jsonOptions = new()
    {
        WriteIndented = true,
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
    };

    readonly string path;
    readonly SortedDictionary<string, object> values;
    readonly Timer timer;
    readonly Lock writing = new();
    bool hasChanges;

    public Settings(string path)
    {
        this.path = path;
        values = Read();
        timer = new Timer(_ => Save());
    }

    public bool Has(string key)
    {
        lock (values)
            return values.ContainsKey(key);
    }

    /// <summary>Returns a value, or <paramref name="defaultValue"/> if the value is missing or has another type.</summary>
    public string GetString(string key, string defaultValue = "") => GetValue(key) as string ?? defaultValue;
    public int GetInt(string key, int defaultValue = 0) => GetValue(key) as int? ?? defaultValue;
    public float GetFloat(string key, float defaultValue = 0) =>
        GetValue(key) switch { float number => number, int number => number, _ => defaultValue };
    public bool GetBool(string key, bool defaultValue = false) => GetValue(key) as bool? ?? defaultValue;

    public void Set(string key, string value) => SetValue(key, value);
    public void Set(string key, int value) => SetValue(key, value);
    public void Set(string key, bool value) => SetValue(key, value);

    public void Set(string key, float value)
    {
        if (!float.IsFinite(value)) throw new ArgumentException($"Setting '{key}' can't be {value}.");

        // The file doesn't distinguish between 2 and 2.0. Whole numbers are read from it as integers, so they should be integers
        // here, too.
        var wholeNumber = (int)value;
        if (value == wholeNumber)
            SetValue(key, wholeNumber);
        else
            SetValue(key, value);
    }

    public void Remove(string key)
    {
        lock (values)
        {
            if (values.Remove(key))
                SaveSoon(delay);
        }
    }

    public void Clear()
    {
        lock (values)
        {
            values.Clear();
            SaveSoon(delay);
        }
    }

    /// <summary>Writes any changes to the file immediately.</summary>
    public void Save()
    {
        lock (writing)
        {
            byte[] content;
            lock (values)
            {
                if (!hasChanges) return;

                hasChanges = false;
                content = JsonSerializer.SerializeToUtf8Bytes(values, jsonOptions);
            }
            try
            {
                SafeFile.Write(path, content);
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException)
            {
                Log.Error(error, "The settings could not be written");
                lock (values)
                    SaveSoon(delayAfterFailure);
            }
        }
    }

    public void Dispose()
    {
        timer.Dispose();
        Save();
    }

    object? GetValue(string key)
    {
        lock (values)
            return values.GetValueOrDefault(key);
    }

    void SetValue(string key, object value)
    {
        lock (values)
        {
            if (value.Equals(values.GetValueOrDefault(key))) return;

            values[key] = value;
            SaveSoon(delay);
        }
    }

    void SaveSoon(TimeSpan after)
    {
        if (hasChanges) return;

        hasChanges = true;
        timer.Change(after, Timeout.InfiniteTimeSpan);
    }

    SortedDictionary<string, object> Read()
    {
        var loaded = new SortedDictionary<string, object>(StringComparer.Ordinal);
        try
        {
            if (!File.Exists(path)) return loaded;

            using var file = JsonDocument.Parse(SafeFile.Read(path));
            foreach (var entry in file.RootElement.EnumerateObject())
            {
                if (ReadValue(entry.Value) is { } value)
                    loaded[entry.Name] = value;
            }
        }
        catch (Exception error) when (error is JsonException or InvalidOperationException or IOException
            or UnauthorizedAccessException)
        {
            Log.Error(error, "The settings could not be read, so all of them have their default values");
            RenameDamagedFile();
            loaded.Clear();
        }
        return loaded;
    }

    static object? ReadValue(JsonElement value) => value.ValueKind switch
    {
        JsonValueKind.String => value.GetString(),
        JsonValueKind.True => true,
        JsonValueKind.False => false,
        JsonValueKind.Number when value.TryGetInt32(out var number) => number,
        JsonValueKind.Number when value.TryGetSingle(out var number) && float.IsFinite(number) => number,
        _ => null,
    };

    void RenameDamagedFile()
    {
        try
        {
            File.Move(path, path + ".damaged", overwrite: true);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Error(error, "The file with the damaged settings could not be renamed");
        }
    }
}
