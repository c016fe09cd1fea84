namespace Verdanova.World;

// Suggests names for new cities and outposts.
public sealed partial class QVGame
{
    /// <param name="Id">A world, a group of worlds, or "any".</param>
    sealed record Theme(string Id, string[] Names);

    static readonly Dictionary<string, Theme> cityNames = Table.Read<string, Theme>("CityNames.txt");

    /// <summary>Returns a random name in the player's language that isn't taken yet, or null if all of them are.</summary>
    public string? cityNameSuggestion()
    {
        var bundle = StartingWorlds.BundleOf(planetName);
        var sharesNames = bundle is QVWorldBundle.Jupiter or QVWorldBundle.Saturn or QVWorldBundle.Neptune or QVWorldBundle.Dwarf;
        var themeId = sharesNames ? bundle.ToString() : planetName;
        var themeNames = cityNames.GetValueOrDefault(themeId)?.Names ?? [];

        return cityNames["any"].Names.Concat(themeNames).shuffledArray()
            .Select(static name => QVLocalization.stringForKey(name))
            .FirstOrDefault(name => !cityExistsWithName(name));
    }
}
