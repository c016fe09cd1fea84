namespace Verdanova.World;

// Events that give cities a character of their own.
public sealed partial class QVEris
{
    /// <summary>The stages in which the people of a city develop their own language.</summary>
    static readonly string[] languageStages = ["Local Accent", "Local Dialect", "Local Language"];

    internal Notice? flavorCulturalHotspot()
    {
        if (World.randomCity(includeMoons: true) is not { } city) return null;

        // The last community in the table consists of natives. It is left out if the world has none.
        var communities = words[WordKind.Community].ToList();
        var lastIndex = HasVillages ? communities.Count - 1 : communities.Count - 2;
        var community = communities[RKConstants.RKRand(lastIndex)];
        AddLastingEffect(city, community.Name);
        return ReportEvent("Cultural Hotspot", city.name, Translate(community.Phrase), city.name);
    }

    internal Notice? flavorGovernorEvent()
    {
        if (World.randomCity(includeMoons: true) is not { governorID: not QVGovernorType.Unknown } city) return null;

        var governor = Translate(QVGovernor.GovernorForType(city.governorID).Name());
        var planet = World.WorldNameInSentence();

        switch (RKConstants.RKRand(6))
        {
            case 0:
                var building = PickBuildingOfFaction();
                return ReportEvent("In Their Honor", city.name, building, governor, building, planet);
            case 1: return ReportEvent("What's In a Name?", city.name, governor, planet);
            case 2: return ReportEvent("Greasy Spoon", governor, city.name);
            case 3:
                var breakfast = Translate(PickWord(WordKind.Breakfast).Name);
                return ReportEvent("Breakfast of Champions", governor, breakfast, city.name, planet);
            case 4: return ReportEvent("Relief Aid", governor);
            case 5: return ReportEvent("Behind the Scenes", governor, city.name);
            default: return ReportEvent("Bestseller", governor, planet);
        }
    }

    internal Notice? flavorLocalLegend()
    {
        if (World.randomCity(includeMoons: true) is not { } city) return null;

        switch (RKConstants.RKRand(2))
        {
            case 0 when city is not QVMoon && !World.canSupportFauna():
                return AddLegend(city, "Local Legend: The Hiker", "The Hiker",
                    GetStory("The Hiker", city.name, World.WorldNameInSentence()));
            case 1 when city is not QVMoon && World.airPressure > 300:
                return AddLegend(city, "Local Legend: Stone Face", "Faces in a Storm", GetStory("Faces in a Storm", city.name));
            case 2 when city.population > 1000:
                var hero = PickWordFavoringMiddle(WordKind.Hero);
                return AddLegend(city, Translate("Local Legend: %@", Translate(hero.Name)), "Hero of the Hour",
                    GetStory(PickGenderedStory("Hero of the Hour"), city.name, Translate(hero.Phrase), Translate(hero.Deed)));
            default:
                return null;
        }
    }

    internal Notice? flavorOlympicGames()
    {
        if (World.cities.Count < 4) return null;
        if (World.randomCity(includeMoons: true) is not { population: > LargeCity } city) return null;

        var year = QVGame.FormatYear(World.currentYear());
        var planet = World.WorldNameInSentence();
        var outcome = PickWord(WordKind.Games);
        AddLastingEffect(city, Translate("%d %@ Games: %@", year, planet, Translate(outcome.Name)));
        return ReportEvent("Spirit of Competition", year, planet, city.name, GetStory(outcome.Phrase!));
    }

    internal Notice? flavorUniqueArchitectureStyle() =>
        AddStyle(WordKind.Architecture, "Building the Future", static city => city.name);

    internal Notice? flavorUniqueCuisine() => AddStyle(WordKind.Cuisine, "Local Flavor", static _ => World.WorldNameInSentence());
    internal Notice? flavorUniqueFashion() => AddStyle(WordKind.Fashion, "In Style", static _ => World.WorldNameInSentence());

    internal Notice? flavorUniquePatternOfSpeech()
    {
        if (World.randomCity(includeMoons: true) is not { } city) return null;

        var nextStage = Array.FindLastIndex(languageStages, stage => city.effects.entryWithName(stage) != null) + 1;
        if (nextStage == languageStages.Length) return null;

        var title = languageStages[nextStage];
        AddLastingEffect(city, title, isExclusive: true);
        switch (nextStage)
        {
            case 0: return ReportEvent(title, city.name, Translate(PickWord(WordKind.Accent).Name), city.name);
            case 1: return ReportEvent(title, city.name);
            default:
                World.cultureBonus++;
                return ReportEvent(title, city.name, World.WorldNameInSentence());
        }
    }

    /// <summary>Returns a random building that suits the faction, in the player's language.</summary>
    static string PickBuildingOfFaction()
    {
        string[] buildings = World.factionID switch
        {
            QVFaction.Gaians => ["cathedral", "arboretum"],
            QVFaction.Sons => ["factory complex", "heavy freighter"],
            QVFaction.UNSA => ["library", "hospital"],
            _ => ["shopping mall", "bank"],
        };
        return Translate(buildings.RandomObject());
    }

    /// <summary>Adds a legend to a city. Returns null if the city already has it.</summary>
    /// <param name="name">The name in the city's list of effects.</param>
    /// <param name="title">The key of the title.</param>
    /// <param name="story">In the player's language.</param>
    static Notice? AddLegend(QVCity city, string name, string title, string story)
    {
        var wasAdded = AddLastingEffect(city, name, isExclusive: true) != null;
        return wasAdded ? ReportTranslated(Translate(title), story) : null;
    }

    /// <summary>Gives a city a style of its own.</summary>
    /// <param name="getPlace">Returns the name of the place that the end of the story mentions.</param>
    static Notice? AddStyle(WordKind kind, string title, Func<QVCity, string> getPlace)
    {
        if (World.randomCity(includeMoons: true) is not { } city) return null;

        var style = PickWord(kind);
        AddLastingEffect(city, style.Name, isExclusive: true);
        return ReportEvent(title, city.name, Translate(style.Phrase), getPlace(city));
    }
}
