namespace Verdanova.Game;

/// <summary>Names for new places, each handed out once.</summary>
public sealed class RandomPlanetName
{
    /// <summary>What the languages' texts know them by, and what is written where they have no text for that.</summary>
    static readonly (string Key, string Name)[] names = [.. Tables.Read("PlaceNames").Select(row => (row[0], row[1]))];

    readonly HashSet<string> planetNameList = [];

    public static RandomPlanetName Instanc { get; } = new();

    /// <summary>The next place keeps the name that it is given.</summary>
    public bool notAutomaticCreation { get; set; }

    /// <summary>None when all have been handed out.</summary>
    public string? PlanetName()
    {
        foreach (var (key, name) in names.shuffledArray())
            if (planetNameList.Add(key)) return QVLocalization.stringForKey(key) is var text && text != key ? text : name;
        return null;
    }
}
