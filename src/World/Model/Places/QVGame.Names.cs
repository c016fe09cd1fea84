namespace Verdanova.World;

// What has a name from the start is called as the player's language calls it, whatever language the world was made in.
public sealed partial class QVGame
{
    /// <summary>Names that the player has given stay.</summary>
    public void TranslateNames()
    {
        var former = language;
        if (former == QVLocalization.CurrentLanguage()) return;
        language = QVLocalization.CurrentLanguage();
        QVSite[] places = [.. allCitiesAndMoons(false), .. natives.villages];
        Translate(former, [.. QVOrbit.MoonsOf(this).Select(static moon => moon.Name), .. NamesOfPlaces()], places, static place => place.name,
            (place, name) =>
            {
                if (!cityExistsWithName(name)) Rename(place, name);
            });
        biosphere.TranslateNames(planetName, former);
    }

    /// <summary>Trade routes are called after where they lead.</summary>
    public void Rename(QVSite site, string name)
    {
        const string Route = "Trade Route with %@";
        foreach (var city in cities)
            city.effects.effects.Find(effect => QVLocalization.IsInAnyLanguage(effect.ValueForKey("name"), Route, site.name))
                ?.Add("name", QVLocalization.stringForKey(Route, name));
        site.name = name;
    }

    /// <summary>Each of these texts goes to the one who bears it in another language, if there still is one.</summary>
    /// <param name="former">The language that they are in. Any will do where nobody knows it.</param>
    internal static void Translate<T>(string former, IEnumerable<string> texts, IReadOnlyCollection<T> bearers, Func<T, string> name,
        Action<T, string> rename)
    {
        foreach (var text in texts)
            if (QVLocalization.stringForKey(text) is var shown && bearers.All(one => name(one) != shown)
                && bearers.FirstOrDefault(one => IsCalled(name(one), text)) is { } bearer) rename(bearer, shown);

        bool IsCalled(string given, string text) => former == ""
            ? QVLocalization.IsInAnyLanguage(given, text)
            : given == QVLocalization.stringForKeyAndLanguage(text, former);
    }

    IEnumerable<string> NamesOfPlaces() => planetName switch
    {
        "Earth" => Table.Cells("EarthRegions.txt").Select(static region => region[0]),
        "Lethe" => ghostTowns.Select(static town => town.Name),
        "Chibania" => firstPeoples.Select(static people => people.Name),
        _ => [],
    };
}
