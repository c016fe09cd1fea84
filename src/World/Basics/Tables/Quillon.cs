using System.Globalization;

namespace Verdanova.World;

/// <summary>
/// Variables that the developer's server could set. The game doesn't ask any server yet, so all of them have their default
/// values.
/// </summary>
public static class Quillon
{
    /// <summary>The variables that the server has set.</summary>
    public static Dictionary<string, string> Variables { get; } = [];

    public static T GetValue<T>(string key, T defaultValue) where T : IConvertible
    {
        if (!Variables.TryGetValue(key, out var text)) return defaultValue;
        return (T)Convert.ChangeType(text, typeof(T), CultureInfo.InvariantCulture);
    }
}
