namespace Verdanova.World;

// Names for new cities and outposts.
public sealed partial class QVGame
{
    sealed record Theme(string Id, string[] Names);

    static readonly Dictionary<string, Theme> cityNames = Table.Read<string, Theme>("CityNames.txt");

    /// <summary>In the player's language, as cities and outposts are named. None if they have taken all of them.</summary>
    public string? cityNameSuggestion()
    {
        var bundle = StartingWorlds.BundleOf(planetName);
        var theme = bundle is QVWorldBundle.Jupiter or QVWorldBundle.Saturn or QVWorldBundle.Neptune or QVWorldBundle.Dwarf
            ? bundle.ToString()
            : planetName;
        var names = cityNames["any"].Names.Concat(cityNames.GetValueOrDefault(theme)?.Names ?? []);
        return names.shuffledArray().Select(static name => QVLocalization.stringForKey(name)).FirstOrDefault(name => !cityExistsWithName(name));
    }
}
