namespace Verdanova.World;

/// <summary>Provides names for new places. No name is used twice.</summary>
public sealed class RandomPlanetName
{
    /// <param name="Id">The translation key of the name.</param>
    /// <param name="Name">The name in languages that have no text for this key.</param>
    sealed record Place(string Id, string Name);

    static readonly List<Place> places = Table.Read<Place>("PlaceNames.txt");

    /// <summary>The IDs of the names that have been used.</summary>
    readonly HashSet<string> planetNameList = [];

    public static RandomPlanetName Instanc { get; } = new();

    /// <summary>
    /// Whether the next new place keeps the name that it is given, instead of getting one of these names. The place then resets
    /// this property.
    /// </summary>
    public bool notAutomaticCreation { get; set; }

    /// <summary>Returns a random name that hasn't been used yet. Null if all of them have been used.</summary>
    public string? PlanetName()
    {
        var unusedPlace = places.shuffledArray().Find(place => !planetNameList.Contains(place.Id));
        if (unusedPlace == null) return null;

        planetNameList.Add(unusedPlace.Id);
        var translatedName = QVLocalization.stringForKey(unusedPlace.Id);
        var isTranslated = translatedName != unusedPlace.Id;
        return isTranslated ? translatedName : unusedPlace.Name;
    }
}
