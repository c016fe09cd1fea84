namespace Verdanova.World;

// Events that give cities a character of their own.
public sealed partial class QVEris
{
    /// <summary>The stages in which the people of a city develop their own language.</summary>
    static readonly string[] speech = ["Local Accent", "Local Dialect", "Local Language"];

    internal Notice? flavorCulturalHotspot()
    {
        if (World.randomCity(includeMoons: true) is not { } city) return null;
        var count = words[About.Community].Count();
        // The last community in the table consists of natives. It is left out if the world has none.
        var index = RKConstants.RKRand(World.natives.villages.Count > 0 ? count - 1 : count - 2);
        var community = words[About.Community].ElementAt(index);
        AddLastingEffect(city, community.Name);
        return Tell("Cultural Hotspot", city.name, Text(community.Phrase), city.name);
    }

    internal Notice? flavorGovernorEvent()
    {
        if (World.randomCity(includeMoons: true) is not { governorID: not QVGovernorType.Unknown } city) return null;
        var (governor, planet) = (Text(QVGovernor.GovernorForType(city.governorID).Name()), World.NameInSentence());
        switch (RKConstants.RKRand(6))
        {
            case 0:
                string[] buildings = World.factionID switch
                {
                    QVFaction.Gaians => ["cathedral", "arboretum"],
                    QVFaction.Sons => ["factory complex", "heavy freighter"],
                    QVFaction.UNSA => ["library", "hospital"],
                    _ => ["shopping mall", "bank"],
                };
                var building = Text(buildings.RandomObject());
                return Tell("In Their Honor", city.name, building, governor, building, planet);
            case 1: return Tell("What's In a Name?", city.name, governor, planet);
            case 2: return Tell("Greasy Spoon", governor, city.name);
            case 3: return Tell("Breakfast of Champions", governor, Text(RandomWord(About.Breakfast).Name), city.name, planet);
            case 4: return Tell("Relief Aid", governor);
            case 5: return Tell("Behind the Scenes", governor, city.name);
            default: return Tell("Bestseller", governor, planet);
        }
    }

    internal Notice? flavorLocalLegend()
    {
        if (World.randomCity(includeMoons: true) is not { } city) return null;
        switch (RKConstants.RKRand(2))
        {
            case 0 when city is not QVMoon && !World.canSupportFauna():
                return Legend("Local Legend: The Hiker", "The Hiker", Story("The Hiker", city.name, World.NameInSentence()));
            case 1 when city is not QVMoon && World.airPressure > 300:
                return Legend("Local Legend: Stone Face", "Faces in a Storm", Story("Faces in a Storm", city.name));
            case 2 when city.population > 1000:
                var hero = RandomWordFavoringMiddle(About.Hero);
                return Legend(Text("Local Legend: %@", Text(hero.Name)), "Hero of the Hour",
                    Story(PickGenderedStory("Hero of the Hour"), city.name, Text(hero.Phrase), Text(hero.Deed)));
            default: return null;
        }

        // Adds a legend to the city. Returns null if the city already has it.
        Notice? Legend(string name, string title, string story) =>
            AddLastingEffect(city, name, isOnlyOne: true) == null ? null : TellText(Text(title), story);
    }

    internal Notice? flavorOlympicGames()
    {
        if (World.cities.Count < 4 || World.randomCity(includeMoons: true) is not { population: > 10000 } city) return null;
        var (year, planet, outcome) = (QVGame.FormatYear(World.currentYear()), World.NameInSentence(), RandomWord(About.Games));
        AddLastingEffect(city, Text("%d %@ Games: %@", year, planet, Text(outcome.Name)));
        return Tell("Spirit of Competition", year, planet, city.name, Story(outcome.Phrase!));
    }

    internal Notice? flavorUniqueArchitectureStyle() => Style(About.Architecture, "Building the Future", static city => city.name);
    internal Notice? flavorUniqueCuisine() => Style(About.Cuisine, "Local Flavor", static _ => World.NameInSentence());
    internal Notice? flavorUniqueFashion() => Style(About.Fashion, "In Style", static _ => World.NameInSentence());

    internal Notice? flavorUniquePatternOfSpeech()
    {
        if (World.randomCity(includeMoons: true) is not { } city) return null;
        var stage = Array.FindLastIndex(speech, stage => city.effects.entryWithName(stage) != null) + 1;
        if (stage == speech.Length) return null;
        AddLastingEffect(city, speech[stage], isOnlyOne: true);
        if (stage == speech.Length - 1) World.cultureBonus++;
        return stage switch
        {
            0 => Tell(speech[0], city.name, Text(RandomWord(About.Accent).Name), city.name),
            1 => Tell(speech[1], city.name),
            _ => Tell(speech[2], city.name, World.NameInSentence()),
        };
    }

    static Notice? Style(About kind, string title, Func<QVCity, string> where)
    {
        if (World.randomCity(includeMoons: true) is not { } city) return null;
        var style = RandomWord(kind);
        AddLastingEffect(city, style.Name, isOnlyOne: true);
        return Tell(title, city.name, Text(style.Phrase), where(city));
    }
}
