using System.Globalization;

namespace Verdanova.World;

/// <summary>
/// Reads settings that may be missing, such as those of a limited-time event. For all others, use <see cref="SettingGroup.Get"/>.
/// </summary>
public static class NXUtils
{
    /// <summary>
    /// Returns a value from a group, converted to the requested type. If the group or the key is missing, the method returns the
    /// default value. A value that can't be converted throws an exception.
    /// </summary>
    public static T GetValue<T>(IReadOnlyDictionary<string, object>? source, string key, T defaultValue)
    {
        if (source == null || !source.TryGetValue(key, out var value)) return defaultValue;
        return value is T typedValue ? typedValue : (T)Convert.ChangeType(value, typeof(T), CultureInfo.InvariantCulture);
    }
}
