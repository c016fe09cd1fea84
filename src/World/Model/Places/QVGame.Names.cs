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
        var formerLanguage = language;
        language = QVLocalization.CurrentLanguage();
        if (language == formerLanguage) return;

        var moonNames = QVOrbit.MoonsOf(this).Select(static moon => moon.Name);
        string[] originalNames = [.. moonNames, .. GetOriginalPlaceNames()];
        QVSite[] places = [.. allCitiesAndMoons(onlySettledMoons: false), .. natives.villages];
        Translate(formerLanguage, originalNames, places, static place => place.name, RenameUnlessTaken);
        biosphere.TranslateNames(planetName, formerLanguage);

        void RenameUnlessTaken(QVSite place, string name)
        {
            if (!cityExistsWithName(name))
                Rename(place, name);
        }
    }

    /// <summary>Renames a place, and all trade routes that are named after it.</summary>
    public void Rename(QVSite site, string name)
    {
        const string RouteName = "Trade Route with %@";
        foreach (var city in cities)
        {
            var route = city.effects.effects.Find(IsRouteToSite);
            route?.Add("name", QVLocalization.stringForKey(RouteName, name));
        }
        site.name = name;

        bool IsRouteToSite(QVDictionary effect) =>
            QVLocalization.IsInAnyLanguage(effect.ValueForKey("name"), RouteName, site.name);
    }

    /// <summary>
    /// For each text, finds the object that bears its translation in another language, and renames it in the player's language.
    /// Objects that the player has renamed aren't found, so they keep their names.
    /// </summary>
    /// <param name="formerLanguage">
    /// The language of the current names. If it is empty, because an old save doesn't contain it, all languages are searched.
    /// </param>
    internal static void Translate<T>(string formerLanguage, IEnumerable<string> texts, IReadOnlyCollection<T> places,
        Func<T, string> getName, Action<T, string> rename)
    {
        foreach (var text in texts)
        {
            var newName = QVLocalization.stringForKey(text);
            var isTaken = places.Any(place => getName(place) == newName);
            if (isTaken) continue;

            var namesake = places.FirstOrDefault(place => IsTranslation(getName(place), text));
            if (namesake != null)
                rename(namesake, newName);
        }

        bool IsTranslation(string name, string text) => formerLanguage == ""
            ? QVLocalization.IsInAnyLanguage(name, text)
            : name == QVLocalization.stringForKeyAndLanguage(text, formerLanguage);
    }

    /// <summary>Returns the English names of the cities or villages that the world had from the start.</summary>
    IEnumerable<string> GetOriginalPlaceNames() => planetName switch
    {
        "Earth" => Table.Cells("EarthRegions.txt").Select(static region => region[0]),
        "Lethe" => ghostTowns.Select(static town => town.Name),
        "Chibania" => firstPeoples.Select(static people => people.Name),
        _ => [],
    };
}
