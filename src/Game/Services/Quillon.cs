namespace Verdanova.Game;

/// <summary>Variables that the maker's server may set. No server is asked yet: every one has its default.</summary>
public static class Quillon
{
    /// <summary>What the server has answered.</summary>
    public static Dictionary<string, string> Variables { get; } = [];

    public static string GetValue(string key, string defaultText) => Variables.GetValueOrDefault(key, defaultText);
}
