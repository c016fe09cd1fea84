namespace Verdanova.World;

/// <summary>Names for new places, each handed out once.</summary>
public sealed class RandomPlanetName
{
    /// <param name="Id">What the languages' texts know it by.</param>
    /// <param name="Name">What is written where they have no text for that.</param>
    sealed record Place(string Id, string Name);

    static readonly List<Place> names = Table.Read<Place>("PlaceNames.txt");

    readonly HashSet<string> planetNameList = [];

    public static RandomPlanetName Instanc { get; } = new();

    /// <summary>The next place keeps the name that it is given.</summary>
    public bool notAutomaticCreation { get; set; }

    /// <summary>None when all have been handed out.</summary>
    public string? PlanetName()
    {
        foreach (var (id, name) in names.shuffledArray())
            if (planetNameList.Add(id)) return QVLocalization.stringForKey(id) is var text && text != id ? text : name;
        return null;
    }
}
