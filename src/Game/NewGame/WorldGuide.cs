namespace Verdanova.Game;

/// <summary>
/// Provides descriptions of worlds for players who haven't been there yet, and says which victory unlocks which world.
/// </summary>
static class WorldGuide
{
    sealed record UnlockedWorld(string Name, string OpenedBy);

    static readonly Dictionary<string, UnlockedWorld> unlockedWorlds = Table.Read<string, UnlockedWorld>("OpenedWorlds.txt");

    /// <summary>
    /// Returns a sentence about a world. Generated worlds have no description. For them, the sentence only says that there are
    /// natives, or is empty if there are none.
    /// </summary>
    public static string Describe(string planetName)
    {
        var isGenerated = StartingWorlds.Find(planetName) == null;
        return isGenerated && HasNatives(planetName)
            ? QVLocalization.stringForKey("\n\nNative Civilization Detected").Trim()
            : TranslateOrEmpty($"About {planetName}");
    }

    /// <summary>Returns whether there are natives on a world when a game starts.</summary>
    public static bool HasNatives(string planetName) =>
        StartingWorlds.Find(planetName)?.HasNatives ?? QVArchiver.LoadWorld(planetName)?.natives.originalVillageCount > 0;

    /// <summary>Returns the text about the player's arrival on a historical Earth.</summary>
    public static string DescribeArrival(string planetName) => TranslateOrEmpty($"Age {planetName}");

    /// <summary>Returns the world on which a victory unlocks this one. Null if there is none.</summary>
    public static string? UnlockedBy(string planetName) => unlockedWorlds.GetValueOrDefault(planetName)?.OpenedBy;

    /// <summary>Returns the world that a victory on this one unlocks. Null if there is none.</summary>
    public static string? UnlocksWorld(string planetName) =>
        unlockedWorlds.Values.FirstOrDefault(entry => entry.OpenedBy == planetName)?.Name;

    static string TranslateOrEmpty(string id) => LanguageTables.Has(id) ? QVLocalization.stringForKey(id) : "";
}
