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
    static readonly JsonSerializerOptions readable = new()
    {
        WriteIndented = true,
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
    };

    readonly string path;
    readonly SortedDictionary<string, object> values;
    readonly Timer timer;
    readonly Lock writing = new();
    bool changed;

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

    /// <summary>Returns a value, or <paramref name="otherwise"/> if the value is missing or has another type.</summary>
    public string GetString(string key, string otherwise = "") => Find(key) as string ?? otherwise;
    public int GetInt(string key, int otherwise = 0) => Find(key) as int? ?? otherwise;
    public float GetFloat(string key, float otherwise = 0) =>
        Find(key) switch { float number => number, int number => number, _ => otherwise };
    public bool GetBool(string key, bool otherwise = false) => Find(key) as bool? ?? otherwise;

    public void Set(string key, string value) => Put(key, value);
    public void Set(string key, int value) => Put(key, value);
    public void Set(string key, bool value) => Put(key, value);

    public void Set(string key, float value)
    {
        if (!float.IsFinite(value)) throw new ArgumentException($"Setting '{key}' can't be {value}.");
        // The file doesn't distinguish between 2 and 2.0. Whole numbers are read from it as integers, so they should be integers
        // here, too.
        var wholeNumber = (int)value;
        if (value == wholeNumber)
            Put(key, wholeNumber);
        else
            Put(key, value);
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
                if (!changed) return;
                changed = false;
                content = JsonSerializer.SerializeToUtf8Bytes(values, readable);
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

    object? Find(string key)
    {
        lock (values)
            return values.GetValueOrDefault(key);
    }

    void Put(string key, object value)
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
        if (changed) return;
        changed = true;
        timer.Change(after, Timeout.InfiniteTimeSpan);
    }

    SortedDictionary<string, object> Read()
    {
        var read = new SortedDictionary<string, object>(StringComparer.Ordinal);
        try
        {
            if (!File.Exists(path)) return read;
            using var file = JsonDocument.Parse(File.ReadAllBytes(path));
            foreach (var entry in file.RootElement.EnumerateObject())
            {
                if (ValueOf(entry.Value) is { } value)
                    read[entry.Name] = value;
            }
        }
        catch (Exception error) when (error is JsonException or InvalidOperationException or IOException or UnauthorizedAccessException)
        {
            Log.Error(error, "The settings could not be read, so all of them have their default values");
            KeepAside();
            read.Clear();
        }
        return read;
    }

    static object? ValueOf(JsonElement value) => value.ValueKind switch
    {
        JsonValueKind.String => value.GetString(),
        JsonValueKind.True => true,
        JsonValueKind.False => false,
        JsonValueKind.Number when value.TryGetInt32(out var number) => number,
        JsonValueKind.Number when value.TryGetSingle(out var number) && float.IsFinite(number) => number,
        _ => null,
    };

    void KeepAside()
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
