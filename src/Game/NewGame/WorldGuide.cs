namespace Verdanova.Game;

/// <summary>What a player reads about a named world before going there.</summary>
static class WorldGuide
{
    static readonly Dictionary<string, (string Text, string? OpenedBy)> entries = Tables.Read("WorldTexts")
        .ToDictionary(row => row[0], row => (row[1], row.ElementAtOrDefault(2)));

    /// <summary>One sentence; "" about a world that nobody has described.</summary>
    public static string About(string planetName) =>
        QVLocalization.stringForKey(entries.GetValueOrDefault(planetName).Text);

    /// <summary>Whoever wins on that world gets this one for it.</summary>
    public static string? OpenedBy(string planetName) => entries.GetValueOrDefault(planetName).OpenedBy;

    /// <summary>The world that a victory on this one opens.</summary>
    public static string? OpenedFrom(string planetName) => entries.FirstOrDefault(entry => entry.Value.OpenedBy == planetName).Key;
}
