namespace Verdanova.World;

// Events that are good for the player and don't require a decision.
public sealed partial class QVEris
{
    const string MuseumTitle = "Echoes of the Past";

    static readonly Attraction[] attractions =
    [
        new("Lights, Camera, Action!", "Film Studio", 15, 25, static (_, city) => [city, city], HasFounder: true),
        new("Great Library of %@", "Great Library of %@", 5, 15,
            static (planet, city) => [planet, city, city, planet], HasFounder: true),
        new(MuseumTitle, "%@ Museum", 10, 20, static (planet, city) => [planet, city]),
        new("Genetic Park", "Genetic Park", 15, 25, static (_, city) => [city]),
        new("Ready to Rumble", "Sports Stadium", 5, 15, static (planet, city) => [planet, city, planet, city]),
    ];

    internal Notice? boonAttractionBuilt()
    {
        if (World.randomCity(includeMoons: true) is not { population: > LargeCity } city) return null;

        var attraction = attractions.RandomObject()!;
        if (attraction.Title == MuseumTitle && !CanFoundMuseum()) return null;

        var planet = World.WorldNameInSentence();
        var effectName = attraction.EffectName.Contains("%@") ? Translate(attraction.EffectName, planet) : attraction.EffectName;
        var revenue = RKConstants.RKRandBetween(attraction.MinRevenue, attraction.MaxRevenue) / 10.0;
        var change = AddLastingEffect(city, effectName, Effect.Money, revenue);
        var storyName = attraction.HasFounder ? PickGenderedStory(attraction.Title) : attraction.Title;
        var story = GetStory(storyName, attraction.GetStoryValues(planet, city.name));
        return ReportTranslated(TranslateWithPlace(attraction.Title, planet), story + DescribeChanges(change));

        // Returns whether one of the first explorers of the world can found the museum, as the story says.
        static bool CanFoundMuseum() =>
            World.planetName != "Earth" && !World.IsInBundle(QVWorldBundle.HistoricalEarths) && World.missionYear() <= 200;
    }

    internal Notice? boonDroppingCrimeRate()
    {
        if (World.randomCity(includeMoons: true) is not { } city) return null;
        if (city.effects.entryWithName("Organized Crime") is not { } crime) return null;

        city.effects.effects.Remove(crime);
        var formerLoss = crime.ValueForKey(Effect.Population.ToKey()).doubleValue();
        return ReportEvent("Dropping Crime Rates", [new(Effect.Population, -formerLoss)], city.name, city.name);
    }

    internal Notice? boonGlamorousPortrayal()
    {
        if (World.randomCity(includeMoons: true) is not { } city) return null;

        var work = Translate(PickWord(WordKind.Hit).Name);
        var effectName = Translate("Featured in %@", ToMidSentence(work));
        var newcomers = AddLastingEffect(city, effectName, Effect.Population, RKConstants.RKRandBetween(2, 8));
        return ReportEvent("Local Mystique", [newcomers], work, city.name, World.WorldNameInSentence(), city.name);
    }

    internal Notice? boonMasterpieceCreated()
    {
        if (World.randomCity(includeMoons: true) is not { } city) return null;

        var work = PickWordFavoringMiddle(WordKind.Masterpiece);
        AddLastingEffect(city, Translate("Masterpiece: %@", Translate(work.Name)));
        GiveCulturePoint();
        return ReportEvent("Masterpiece", city.name, Translate(work.Phrase), World.WorldNameInSentence());
    }

    internal Notice? boonMineHitsPaydirt()
    {
        if (World.randomMine() is not { } mine) return null;

        var resource = QVMine.nameForResource(mine.resourceID);
        mine.resourceQuantity = RKConstants.RKRandBetween(2 * World.MaxKgPerMine, 4 * World.MaxKgPerMine);
        mine.Richness = 1;
        AddLastingEffect(mine.outpost()!, Translate("Paydirt: %@", resource));
        return ReportEvent("Paydirt", mine.fullName(), resource);
    }

    internal Notice? boonMineUpgraded()
    {
        const int MaxLevel = 5;
        if (World.randomMine() is not { level: < MaxLevel } mine) return null;

        var formerLevel = mine.level;
        mine.level = RKConstants.RKRandBetween(formerLevel + 1, MaxLevel);
        return ReportEvent("Miner Miracle", mine.fullName(), ToRoman(formerLevel), ToRoman(mine.level));
    }

    internal Notice? boonResearchBreakthrough()
    {
        if (World.research.RandomResearch() is not { } project || RKConstants.RKRand(4) != 0) return null;
        if (World.randomCity(includeMoons: true) is not { } city) return null;

        var research = QVFacility.LocalizedName(project.type);
        var storyName = RKConstants.RKRand(3) switch
        {
            2 => "Eureka! A meal",
            3 => "Eureka! A mistake",
            _ => "Eureka!",
        };
        project.FinishResearch();
        AddLastingEffect(city, Translate("Breakthrough: %@", research));
        return ReportTranslated(Translate("Eureka!"), GetStory(storyName, city.name, research));
    }

    internal Notice? boonResourceDiscovered()
    {
        if (World.randomCity(includeMoons: true) is not { } city) return null;

        var deposit = Translate(PickWord(WordKind.Deposit).Name);
        var revenue = AddLastingEffect(city, deposit.capitalizedString(), Effect.Money, RKConstants.RKRandBetween(10, 25) / 10.0);
        return ReportEvent("The Mother Lode", [revenue], deposit, city.name);
    }

    internal Notice? boonSportsLeague()
    {
        if (World.cities.Count < 5) return null;

        var league = PickWord(WordKind.League).Name;
        var planet = World.WorldNameInSentence();
        List<LastingChange?> changes = [];
        foreach (var city in World.cities)
        {
            if (city.IsInhabited)
                changes.Add(AddLastingEffect(city, league, Effect.Money, RKConstants.RKRandBetween(1, 5)));
        }
        return ReportEvent("The League", [.. changes], Translate(league), planet, planet);
    }

    internal Notice? boonTradeRouteEstablished()
    {
        var cities = World.cities.shuffledArray();
        if (cities.Count < 2) return null;

        var first = cities[0];
        var second = cities[1];
        if (!first.IsInhabited || !second.IsInhabited) return null;
        if (first.tradeRoutes.Contains(second.siteID)) return null;

        // If the first city already has the effect, the second one doesn't get it either.
        var firstRevenue = AddRevenue(first, second);
        var secondRevenue = firstRevenue == null ? null : AddRevenue(second, first);
        first.tradeRoutes.Add(second.siteID);
        second.tradeRoutes.Add(first.siteID);
        UserInterface.Current.RefreshRoads();
        return ReportEvent("Trade Route Established", [firstRevenue, secondRevenue], first.name, second.name);

        static LastingChange? AddRevenue(QVCity city, QVCity partner)
        {
            var effectName = Translate("Trade Route with %@", partner.name);
            return AddLastingEffect(city, effectName, Effect.Money, RKConstants.RKRandBetween(3, 9), isExclusive: true);
        }
    }

    /// <summary>A building that attracts visitors.</summary>
    /// <param name="EffectName">The name in the city's list of effects. May have a placeholder for the planet.</param>
    /// <param name="MinRevenue">In hundreds of credits per minute.</param>
    /// <param name="MaxRevenue">In hundreds of credits per minute.</param>
    /// <param name="GetStoryValues">Returns the values for the story, given the names of the planet and the city.</param>
    /// <param name="HasFounder">Whether the story is about a man or a woman.</param>
    sealed record Attraction(string Title, string EffectName, int MinRevenue, int MaxRevenue,
        Func<string, string, string[]> GetStoryValues, bool HasFounder = false);
}
