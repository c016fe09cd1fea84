using System.Globalization;

namespace Verdanova.Game;

public static class NXUtils
{
    /// <summary>
    /// A value of a group in the type that the caller wants; the default when the group or the key is missing. A value that does
    /// not convert is an error.
    /// </summary>
    public static T GetValue<T>(IReadOnlyDictionary<string, object>? source, string key, T defaultValue)
    {
        if (source == null || !source.TryGetValue(key, out var value)) return defaultValue;
        return value is T wanted ? wanted : (T)Convert.ChangeType(value, typeof(T), CultureInfo.InvariantCulture);
    }
}
