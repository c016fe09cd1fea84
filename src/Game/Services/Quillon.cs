namespace Verdanova.Game;

/// <summary>Variables that the maker's server may set. No server is asked: every one has its default.</summary>
public static class Quillon
{
    public static string GetValue(string key, string defaultText) => defaultText;
}
