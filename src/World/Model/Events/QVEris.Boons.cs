namespace Verdanova.World;

// Events that are good for the player and don't require a decision.
public sealed partial class QVEris
{
    /// <param name="Least">The minimum revenue, in hundreds of credits per minute.</param>
    /// <param name="Most">The maximum revenue, in hundreds of credits per minute.</param>
    /// <param name="Values">Returns the values for the story, given the names of the planet and the city.</param>
    sealed record Attraction(string Title, string Effect, int Least, int Most, Func<string, string, string[]> Values, bool HasFounder = false);

    const string Museum = "Echoes of the Past";

    static readonly Attraction[] attractions =
    [
        new("Lights, Camera, Action!", "Film Studio", 15, 25, static (_, city) => [city, city], HasFounder: true),
        new("Great Library of %@", "Great Library of %@", 5, 15, static (planet, city) => [planet, city, city, planet], HasFounder: true),
        new(Museum, "%@ Museum", 10, 20, static (planet, city) => [planet, city]),
        new("Genetic Park", "Genetic Park", 15, 25, static (_, city) => [city]),
        new("Ready to Rumble", "Sports Stadium", 5, 15, static (planet, city) => [planet, city, planet, city]),
    ];

    internal Notice? boonAttractionBuilt()
    {
        if (World.randomCity(includeMoons: true) is not { population: > 10000 } city) return null;
        var attraction = attractions.RandomObject()!;
        if (attraction.Title == Museum && (World.planetName == "Earth" || World.IsInBundle(QVWorldBundle.HistoricalEarths) || World.missionYear() > 200))
            return null; // there is no first explorer who could found a museum
        var (title, effect, planet) = (attraction.Title, attraction.Effect, World.NameInSentence());
        if (effect.Contains("%@")) effect = Text(effect, planet);
        var revenue = AddLastingEffect(city, effect, Effect.Money, RKConstants.RKRandBetween(attraction.Least, attraction.Most) / 10.0);
        var story = Story(attraction.HasFounder ? PickGenderedStory(title) : title, attraction.Values(planet, city.name));
        return TellText(Of(planet, title), story + Ending(revenue));
    }

    internal Notice? boonDroppingCrimeRate()
    {
        if (World.randomCity(includeMoons: true) is not { } city || city.effects.entryWithName("Organized Crime") is not { } crime) return null;
        city.effects.effects.Remove(crime);
        return Tell("Dropping Crime Rates", [new(Effect.Population, -crime.ValueForKey(Effect.Population.ToKey()).doubleValue())], city.name, city.name);
    }

    internal Notice? boonGlamorousPortrayal()
    {
        if (World.randomCity(includeMoons: true) is not { } city) return null;
        var work = Text(RandomWord(About.Hit).Name);
        var newcomers = AddLastingEffect(city, Text("Featured in %@", WithinSentence(work)), Effect.Population, RKConstants.RKRandBetween(2, 8));
        return Tell("Local Mystique", [newcomers], work, city.name, World.NameInSentence(), city.name);
    }

    internal Notice? boonMasterpieceCreated()
    {
        if (World.randomCity(includeMoons: true) is not { } city) return null;
        var work = RandomWordFavoringMiddle(About.Masterpiece);
        AddLastingEffect(city, Text("Masterpiece: %@", Text(work.Name)));
        GiveCulturePoint();
        return Tell("Masterpiece", city.name, Text(work.Phrase), World.NameInSentence());
    }

    internal Notice? boonMineHitsPaydirt()
    {
        if (World.randomMine() is not { } mine) return null;
        var resource = QVMine.nameForResource(mine.resourceID);
        (mine.resourceQuantity, mine.resourceScarcity) = (RKConstants.RKRandBetween(2 * QVMine.maxKgPerMine(), 4 * QVMine.maxKgPerMine()), 1);
        AddLastingEffect(mine.outpost()!, Text("Paydirt: %@", resource));
        return Tell("Paydirt", mine.fullName(), resource);
    }

    internal Notice? boonMineUpgraded()
    {
        if (World.randomMine() is not { level: < 5 } mine) return null;
        var level = mine.level;
        mine.level = RKConstants.RKRandBetween(level + 1, 5);
        return Tell("Miner Miracle", mine.fullName(), Roman(level), Roman(mine.level));
    }

    internal Notice? boonResearchBreakthrough()
    {
        if (World.research.RandomResearch() is not { } project || RKConstants.RKRand(4) != 0 || World.randomCity(includeMoons: true) is not { } city)
            return null;
        var (research, way) = (QVFacility.LocalizedName(project.type), RKConstants.RKRand(3));
        project.FinishResearch();
        AddLastingEffect(city, Text("Breakthrough: %@", research));
        return TellText(Text("Eureka!"), Story(way switch { 2 => "Eureka! A meal", 3 => "Eureka! A mistake", _ => "Eureka!" }, city.name, research));
    }

    internal Notice? boonResourceDiscovered()
    {
        if (World.randomCity(includeMoons: true) is not { } city) return null;
        var deposit = Text(RandomWord(About.Deposit).Name);
        var revenue = AddLastingEffect(city, deposit.capitalizedString(), Effect.Money, RKConstants.RKRandBetween(10, 25) / 10.0);
        return Tell("The Mother Lode", [revenue], deposit, city.name);
    }

    internal Notice? boonSportsLeague()
    {
        if (World.cities.Count <= 4) return null;
        var (league, planet) = (RandomWord(About.League).Name, World.NameInSentence());
        var revenue = World.cities.Where(city => city.isErisable()).Select(city => AddLastingEffect(city, league, Effect.Money, RKConstants.RKRandBetween(1, 5)));
        return Tell("The League", [.. revenue], Text(league), planet, planet);
    }

    internal Notice? boonTradeRouteEstablished()
    {
        if (World.cities.shuffledArray() is not [var one, var other, ..] || !one.isErisable() || !other.isErisable()) return null;
        if (one.tradeRoutes.Contains(other.siteID)) return null;
        Change?[] revenue = Trade(one, other) is { } first ? [first, Trade(other, one)] : [];
        one.tradeRoutes.Add(other.siteID);
        other.tradeRoutes.Add(one.siteID);
        UserInterface.Current.ShowRoads();
        return Tell("Trade Route Established", revenue, one.name, other.name);

        static Change? Trade(QVCity city, QVCity with) =>
            AddLastingEffect(city, Text("Trade Route with %@", with.name), Effect.Money, RKConstants.RKRandBetween(3, 9), isOnlyOne: true);
    }
}
