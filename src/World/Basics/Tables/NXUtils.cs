using System.Globalization;

namespace Verdanova.World;

public static class NXUtils
{
    /// <summary>
    /// A value of a group in the type that the caller wants; the default when the group or the key is missing. A value that does
    /// not convert is an error. A key that a group lacks is mostly a slip, and is logged.
    /// </summary>
    public static T GetValue<T>(IReadOnlyDictionary<string, object>? source, string key, T defaultValue)
    {
        if (source == null) return defaultValue;
        if (!source.TryGetValue(key, out var value))
        {
            // An event may leave out what is as usual.
            if (source != VNRemoteResources.Instance.LimitedTimeEvents) Log.Error(new KeyNotFoundException($"There is no '{key}'."), "Settings");
            return defaultValue;
        }
        return value is T wanted ? wanted : (T)Convert.ChangeType(value, typeof(T), CultureInfo.InvariantCulture);
    }
}
