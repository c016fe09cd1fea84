using System.Globalization;

namespace Verdanova.Game;

/// <summary>
/// Holds the prices and sales that a server could set for the store. There is no such server, so only the default values exist,
/// and they are available at once.
/// </summary>
public static class NXPricingTool
{
    static readonly Dictionary<string, object?> _defaults = [];

    public static event Action? OnPricingToolInitialized;

    public static void Initialize() => OnPricingToolInitialized?.Invoke();

    public static void AddDefault(string key, object? value) => _defaults[key] = value;

    /// <summary>Returns a value as text, or "" if it doesn't exist.</summary>
    public static string GetValue(string key) => GetValue<string>(key) ?? "";

    /// <summary>
    /// Returns a value, or the default of the type if there is no such value. Throws an exception if the
    /// value can't be converted.
    /// </summary>
    public static T? GetValue<T>(string key)
    {
        if (_defaults.GetValueOrDefault(key) is not { } value) return default;
        return (T)Convert.ChangeType(value, typeof(T), CultureInfo.InvariantCulture);
    }
}
