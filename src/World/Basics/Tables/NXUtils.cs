using System.Globalization;

namespace Verdanova.World;

/// <summary>Reads the values of the <see cref="VNRemoteResources"/>.</summary>
public static class NXUtils
{
    /// <summary>
    /// Returns a value from a group of settings, converted to the requested type. If the group or the key is missing, the method
    /// returns the default value. A missing key is also logged, because it is usually a mistake. A value that can't be converted
    /// throws an exception.
    /// </summary>
    public static T GetValue<T>(IReadOnlyDictionary<string, object>? source, string key, T defaultValue)
    {
        if (source == null) return defaultValue;

        if (source.TryGetValue(key, out var value))
            return value is T typedValue ? typedValue : (T)Convert.ChangeType(value, typeof(T), CultureInfo.InvariantCulture);

        // Limited-time events only have to specify what differs from the defaults.
        var isKeyOptional = source == VNRemoteResources.Instance.LimitedTimeEvents;
        if (!isKeyOptional)
            Log.Error(new KeyNotFoundException($"There is no '{key}'."), "Settings");
        return defaultValue;
    }
}
