namespace Verdanova.Game;

/// <summary>What a player reads about a named world before going there.</summary>
static class WorldGuide
{
    sealed record Entry(string Name, string Text, string? OpenedBy = null);

    static readonly Dictionary<string, Entry> entries = Table.Read<string, Entry>("WorldTexts.txt");

    /// <summary>One sentence; "" about a world that nobody has described.</summary>
    public static string About(string planetName) =>
        QVLocalization.stringForKey(entries.GetValueOrDefault(planetName)?.Text);

    /// <summary>Whoever wins on that world gets this one for it.</summary>
    public static string? OpenedBy(string planetName) => entries.GetValueOrDefault(planetName)?.OpenedBy;

    /// <summary>The world that a victory on this one opens.</summary>
    public static string? OpenedFrom(string planetName) => entries.Values.FirstOrDefault(entry => entry.OpenedBy == planetName)?.Name;
}
