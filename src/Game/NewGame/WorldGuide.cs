namespace Verdanova.Game;

/// <summary>What a player reads about a named world before going there.</summary>
static class WorldGuide
{
    sealed record Opened(string Name, string OpenedBy);

    static readonly Dictionary<string, Opened> openedWorlds = Table.Read<string, Opened>("OpenedWorlds.txt");

    /// <summary>One sentence; "" about a world that nobody has described.</summary>
    public static string About(string planetName) => IfThere($"About {planetName}");

    /// <summary>What he finds when he comes to an age of the Earth.</summary>
    public static string Arrival(string planetName) => IfThere($"Age {planetName}");

    /// <summary>Whoever wins on that world gets this one for it.</summary>
    public static string? OpenedBy(string planetName) => openedWorlds.GetValueOrDefault(planetName)?.OpenedBy;

    /// <summary>The world that a victory on this one opens.</summary>
    public static string? OpenedFrom(string planetName) => openedWorlds.Values.FirstOrDefault(entry => entry.OpenedBy == planetName)?.Name;

    static string IfThere(string id) => LanguageTables.Has(id) ? QVLocalization.stringForKey(id) : "";
}
