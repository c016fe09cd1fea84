namespace Verdanova.Game;

/// <summary>What a player reads about a named world before going there.</summary>
static class WorldGuide
{
    sealed record Opened(string Name, string OpenedBy);

    static readonly Dictionary<string, Opened> openedWorlds = Table.Read<string, Opened>("OpenedWorlds.txt");

    /// <summary>One sentence. Nobody has described the worlds that were drawn: of them it is only said if somebody lives there.</summary>
    public static string About(string planetName) => StartingWorlds.Find(planetName) == null && HasNatives(planetName)
        ? QVLocalization.stringForKey("\n\nNative Civilization Detected").Trim()
        : TranslateOrEmpty($"About {planetName}");

    /// <summary>Whoever begins a game there will meet them.</summary>
    public static bool HasNatives(string planetName) =>
        StartingWorlds.Find(planetName)?.HasNatives ?? QVArchiver.LoadWorld(planetName)?.natives.originalVillageCount > 0;

    /// <summary>What he finds when he comes to an age of the Earth.</summary>
    public static string Arrival(string planetName) => TranslateOrEmpty($"Age {planetName}");

    /// <summary>Whoever wins on that world gets this one for it.</summary>
    public static string? UnlockedBy(string planetName) => openedWorlds.GetValueOrDefault(planetName)?.OpenedBy;

    /// <summary>The world that a victory on this one opens.</summary>
    public static string? UnlocksWorld(string planetName) => openedWorlds.Values.FirstOrDefault(entry => entry.OpenedBy == planetName)?.Name;

    static string TranslateOrEmpty(string id) => LanguageTables.Has(id) ? QVLocalization.stringForKey(id) : "";
}
