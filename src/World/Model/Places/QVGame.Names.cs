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
        foreach (var originalName in originalNames)
        {
            var newName = QVLocalization.stringForKey(originalName);
            var place = FindUntranslated(places, static place => place.name, originalName, formerLanguage);
            if (place != null && !cityExistsWithName(newName))
                Rename(place, newName);
        }
        biosphere.TranslateNames(planetName, formerLanguage);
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
    /// Returns the place or species that still has an original name in the language in which the world was last played. Returns
    /// null if the player has renamed it, or if another one already has that name in the player's current language.
    /// </summary>
    /// <param name="candidates">All places or all species of the world.</param>
    /// <param name="originalName">The translation key of the name.</param>
    /// <param name="formerLanguage">
    /// The language of the current names. If it is empty, because an old save doesn't contain it, all languages are searched.
    /// </param>
    internal static T? FindUntranslated<T>(T[] candidates, Func<T, string> getName, string originalName, string formerLanguage)
        where T : class
    {
        var newName = QVLocalization.stringForKey(originalName);
        var isTaken = Array.Exists(candidates, candidate => getName(candidate) == newName);
        return isTaken ? null : Array.Find(candidates, candidate => HasOriginalName(getName(candidate)));

        bool HasOriginalName(string name) => formerLanguage == ""
            ? QVLocalization.IsInAnyLanguage(name, originalName)
            : name == QVLocalization.stringForKeyAndLanguage(originalName, formerLanguage);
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
