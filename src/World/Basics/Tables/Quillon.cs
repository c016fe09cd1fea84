using System.Globalization;

namespace Verdanova.World;

/// <summary>Variables that the maker's server may set. No server is asked yet: every one has its default.</summary>
public static class Quillon
{
    /// <summary>What the server has answered.</summary>
    public static Dictionary<string, string> Variables { get; } = [];

    public static T GetValue<T>(string key, T otherwise) where T : IConvertible =>
        Variables.TryGetValue(key, out var text) ? (T)Convert.ChangeType(text, typeof(T), CultureInfo.InvariantCulture) : otherwise;
}
