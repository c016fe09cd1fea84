namespace Verdanova.World;

// Advances cities during a step and removes places that the sea or lava has reached. Moon bases are cities, too (QVMoon).
public sealed partial class QVGame
{
    /// <summary>Removes the outposts and mines that the sea or lava has reached, and tells the player.</summary>
    void RemoveLostOutposts()
    {
        List<QVOutpost> lostOutposts = [];
        List<(QVOutpost Outpost, QVMine Mine)> lostMines = [];
        foreach (var outpost in outposts)
        {
            if (GetNewsOfLoss(outpost.elevation, News.OutpostMelted, News.OutpostDrowned) is { } news)
            {
                Announce(news, outpost.name, WorldNameInSentence());
                lostOutposts.Add(outpost);
                continue;
            }

            foreach (var mine in outpost.modules)
            {
                if (GetNewsOfLoss(mine.elevation, News.MineMelted, News.MineDrowned) is not { } newsOfMine) continue;

                Announce(newsOfMine, mine.fullName(), WorldNameInSentence());
                lostMines.Add((outpost, mine));
            }
        }
        if (lostOutposts.Count == 0 && lostMines.Count == 0) return;

        UserInterface.Current.RefreshCityLights();
        foreach (var outpost in lostOutposts)
            outpost.Remove();
        foreach (var (outpost, mine) in lostMines)
            outpost.modules.Remove(mine);
    }

    /// <summary>Returns the news about a place that lava or the sea has reached, or null if neither has.</summary>
    News? GetNewsOfLoss(double elevation, News newsIfMelted, News newsIfDrowned) => FindGroundObstacle(elevation) switch
    {
        FoundingObstacle.Lava => newsIfMelted,
        FoundingObstacle.Water => newsIfDrowned,
        _ => null,
    };

    static void AdvanceConstruction(QVCity city, int realIncrements)
    {
        foreach (var facility in city.facilities)
        {
            facility.constructionTimer.incrementWithCount(realIncrements);
            facility.upgradeTimer.incrementWithCount(realIncrements);
        }
    }

    /// <summary>Removes a city that the sea or lava has reached. If the sea is close, lets people leave the city.</summary>
    void ApplySeaAndLava(QVCity city, int worldIncrements)
    {
        var obstacle = FindGroundObstacle(city.elevation);
        if (obstacle == FoundingObstacle.Lava)
        {
            RemoveLostCity(city, News.CityMelted, News.EmptyCityMelted);
        }
        else if (obstacle == FoundingObstacle.Water)
        {
            Achievement.Unlock(Achievement.FloodedCity);
            RemoveLostCity(city, News.CityDrowned, News.EmptyCityDrowned);
        }
        else if (city.IsBeingEvacuated)
        {
            if (city.warnedAboutEvacuation)
                Evacuate(city, worldIncrements);
            city.warnedAboutEvacuation = true; // the player is told at the end of the step, and nobody leaves before that
        }
    }

    /// <param name="news">The news to tell the player if people have died.</param>
    /// <param name="newsIfEmpty">The news to tell the player if nobody was left in the city.</param>
    void RemoveLostCity(QVCity city, News news, News newsIfEmpty)
    {
        foreach (var facility in city.facilities)
            facility.WithdrawNews();
        AnnounceLostCity(city, news, newsIfEmpty);

        city.Remove();
        ClearValueCaches();
        UserInterface.Current.RefreshCityLights();
        if (city.siteID == orbit.elevatorBase)
        {
            RemoveElevator();
            orbit.elevatorBase = "";
        }
    }

    /// <inheritdoc cref="RemoveLostCity"/>
    void AnnounceLostCity(QVCity city, News news, News newsIfEmpty)
    {
        var deaths = city.Inhabitants;
        var havePeopleDied = Numbers.Round(deaths) >= 1;
        var text = havePeopleDied
            ? QVLocalization.stringForKey(news.Text, city.name, WorldNameInSentence(), QVConstants.QVFormatPopulation(deaths))
            : QVLocalization.stringForKey(newsIfEmpty.Text, city.name, WorldNameInSentence());
        if (orbit.IsElevatorBase(city))
            text += "\n\n" + QVLocalization.stringForKey("Space elevator is lost with its city");
        AnnounceText(havePeopleDied ? news : newsIfEmpty, text);
    }

    /// <summary>
    /// Moves a group of people to a random other city. Where nobody can live outside, only cities with free homes take them in,
    /// because they would die in the others.
    /// </summary>
    void Evacuate(QVCity city, int worldIncrements)
    {
        var needHomes = !canSupportFauna();
        var refuges = needHomes ? cities.FindAll(static other => other.FreeHomes >= 1) : cities;
        if (refuges.RandomObjectExcluding(city) is not { } refuge) return;

        // At least one person goes to an empty city, because its homes only count when somebody lives there. Other groups aren't
        // rounded. Otherwise, nobody would ever leave a small city in steps of two seconds.
        var wasRefugeEmpty = !refuge.IsInhabited;
        var smallestGroup = wasRefugeEmpty ? 1 : 0;
        var largestGroup = needHomes ? Math.Min(city.population, refuge.FreeHomes) : city.population;
        var groupSize = Accumulate(city.evacuationGroupSize(), worldIncrements);
        var refugees = Math.Min(Math.Max(groupSize, smallestGroup), largestGroup);
        city.changePopulation(-refugees);
        refuge.changePopulation(refugees);
        if (wasRefugeEmpty)
            refuge.RecalculateHabitations();
    }

    /// <summary>Removes the space elevator, even one under construction, if its city no longer exists.</summary>
    void RemoveElevatorWithoutBase()
    {
        var hasElevator = orbit.hasBuiltSpaceElevator || orbit.constructSpaceElevator.isActive();
        if (!hasElevator) return;

        var hasBase = orbit.elevatorBase != "" && cities.Exists(city => city.siteID == orbit.elevatorBase);
        if (!hasBase)
            RemoveElevator();
    }

    void RemoveElevator()
    {
        orbit.constructSpaceElevator.stopCountdown();
        orbit.hasBuiltSpaceElevator = false;
    }

    /// <summary>
    /// Removes people who have no home, unless they can live outside. If nobody is left in the city, ends the effects of events
    /// on it.
    /// </summary>
    void UpdateInhabitants(QVCity city, bool supportsFauna)
    {
        var canLiveOutside = supportsFauna && city is not QVMoon;
        if (!canLiveOutside)
        {
            city.RemoveHomeless();
            ClearPopulationCaches();
        }
        if (!city.IsInhabited)
        {
            city.effects.Clear();
            var wasInhabited = Numbers.Round(city.previousPopulation) >= 1;
            if (wasInhabited)
                HandleAbandonment(city);
        }
        city.previousPopulation = city.population;
    }

    void HandleAbandonment(QVCity city)
    {
        Ashgrove.Log($"=========== POPULATION CRASH ({city.name}) =============");
        Ashgrove.Log($"    Starting: {city.previousPopulation}");
        Ashgrove.Log($"    Habs:     {city.habitations}");
        Ashgrove.Log($"    Current:  {city.population}");
        Tracking.Log("City Abandoned", new() { ["Planet Name"] = planetName });
        UserInterface.Current.RefreshRoads();
        city.IsNewlyAbandoned = true;
    }

    /// <summary>
    /// Tells the player about all cities where nobody is left since this step, in a single notice. Leaves out cities that were
    /// lost afterward, because there is other news about them.
    /// </summary>
    /// <param name="havePeopleDied">Whether people have died because living outside became impossible during the step.</param>
    void AnnounceAbandonedCities(bool havePeopleDied)
    {
        var places = allCitiesAndMoons(onlySettledMoons: false);
        var abandoned = places.FindAll(static city => city is { IsNewlyAbandoned: true, IsInhabited: false });
        foreach (var city in places)
            city.IsNewlyAbandoned = false;
        if (abandoned.Count == 0) return;

        var notice = abandoned.Count == 1 && !havePeopleDied
            ? Announce(News.CityAbandoned, abandoned[0].name)
            : Announce(News.CitiesEmpty, FormatFirstFew(abandoned.ConvertAll(static city => city.name)));
        notice!.IsStillRelevant = () => abandoned.Intersect(allCitiesAndMoons(onlySettledMoons: false)).Any();
    }
}
