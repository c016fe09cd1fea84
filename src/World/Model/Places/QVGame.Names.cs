namespace Verdanova.World;

// Keeps the names that a world had from the start in the player's language, no matter in which language the world was created.
public sealed partial class QVGame
{
    /// <summary>
    /// Translates the names that the world had from the start into the player's language. Names that the player
    /// has chosen stay the same.
    /// </summary>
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

    /// <summary>Renames a place, and all trade routes that are named after it.</summary>
    public void Rename(QVSite site, string name)
    {
        const string Route = "Trade Route with %@";
        foreach (var city in cities)
            city.effects.effects.Find(effect => QVLocalization.IsInAnyLanguage(effect.ValueForKey("name"), Route, site.name))
                ?.Add("name", QVLocalization.stringForKey(Route, name));
        site.name = name;
    }

    /// <summary>
    /// For each text, finds the object that bears its translation in another language, and renames it in the player's language.
    /// Objects that the player has renamed aren't found, so they keep their names.
    /// </summary>
    /// <param name="former">
    /// The language of the current names. If it is empty, because an old save doesn't contain it, all languages are searched.
    /// </param>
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
