using System.Globalization;

namespace Verdanova.Game;

/// <summary>Where the store looks up what is on sale. Nobody sets prices from afar: it knows the defaults, and at once.</summary>
public static class NXPricingTool
{
    static readonly Dictionary<string, object?> _defaults = [];

    public static event Action? OnPricingToolInitialized;

    public static void Initialize() => OnPricingToolInitialized?.Invoke();

    public static void AddDefault(string key, object? value) => _defaults[key] = value;

    /// <summary>"" when there is no such value.</summary>
    public static string GetValue(string key) => GetValue<string>(key) ?? "";

    /// <summary>False, 0 or none when there is no such value. One that does not convert is an error.</summary>
    public static T? GetValue<T>(string key) =>
        _defaults.GetValueOrDefault(key) is { } value ? (T)Convert.ChangeType(value, typeof(T), CultureInfo.InvariantCulture) : default;
}
