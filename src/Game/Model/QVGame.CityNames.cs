namespace Verdanova.Game;

// Names for new cities and outposts.
public sealed partial class QVGame
{
    static readonly ILookup<string, string> cityNames = Tables.Read("CityNames")
        .SelectMany(row => row[1].Split(", "), (row, name) => (Theme: row[0], name)).ToLookup(entry => entry.Theme, entry => entry.name);

    /// <summary>In the player's language. None if cities and outposts have taken all of them, by their English wording.</summary>
    public string? cityNameSuggestion()
    {
        var bundle = AppDelegate.bundleForPlanet(planetName);
        var theme = bundle is QVWorldBundle.Jupiter or QVWorldBundle.Saturn or QVWorldBundle.Neptune or QVWorldBundle.Dwarf
            ? bundle.ToString()
            : planetName;
        var free = cityNames["-"].Concat(cityNames[theme]).shuffledArray().Find(name => !cityExistsWithName(name));
        return free == null ? null : QVLocalization.stringForKey(free);
    }
}
