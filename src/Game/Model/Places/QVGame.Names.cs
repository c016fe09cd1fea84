namespace Verdanova.Game;

// What has a name from the start is called as the player's language calls it, whatever language the world was made in.
public sealed partial class QVGame
{
    /// <summary>Names that the player has given stay.</summary>
    public void TranslateNames()
    {
        if (language == QVLocalization.CurrentLanguage()) return;
        language = QVLocalization.CurrentLanguage();
        QVSite[] places = [.. allCitiesAndMoons(false), .. natives.villages];
        Translate([.. QVOrbit.MoonsOf(this).Select(static moon => moon.Name), .. NamesOfPlaces()], places, static place => place.name, Rename);
        biosphere.TranslateNames(planetName);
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
    internal static void Translate<T>(IEnumerable<string> texts, IReadOnlyCollection<T> bearers, Func<T, string> name, Action<T, string> rename)
    {
        foreach (var text in texts)
            if (QVLocalization.stringForKey(text) is var shown && bearers.All(one => name(one) != shown)
                && bearers.FirstOrDefault(one => QVLocalization.IsInAnyLanguage(name(one), text)) is { } bearer) rename(bearer, shown);
    }

    IEnumerable<string> NamesOfPlaces() => planetName switch
    {
        "Earth" => Table.Cells("EarthRegions.txt").Select(static region => region[0]),
        "Lethe" => ghostTowns.Select(static town => town.Name),
        "Chibania" => firstPeoples.Select(static people => people.Name),
        _ => [],
    };
}
