namespace Verdanova.Game;

// The part of a step that deals with cities, colonies, outposts and mines, and with their loss to the sea and lava.
public sealed partial class QVGame
{
    void CheckOutposts()
    {
        List<QVOutpost> lostOutposts = [];
        List<(QVOutpost Outpost, QVMine Mine)> lostMines = [];
        foreach (var outpost in outposts)
        {
            if (outpost.elevation < lavaRatio()) Lose(outpostMelted);
            else if (outpost.heightAboveSeaLevel() < 0) Lose(outpostDrowned);
            else
                foreach (var mine in outpost.modules)
                {
                    if (mine.heightAboveSeaLevel() < 0) LoseMine(mine, mineDrowned);
                    else if (mine.elevation < lavaRatio()) LoseMine(mine, mineMelted);
                }

            void Lose(News news)
            {
                Announce(news, outpost.name, NameInSentence());
                lostOutposts.Add(outpost);
            }

            void LoseMine(QVMine mine, News news)
            {
                Announce(news, mine.fullName(), NameInSentence());
                lostMines.Add((outpost, mine));
            }
        }
        if (lostOutposts.Count + lostMines.Count == 0) return;
        ShowLights();
        foreach (var outpost in lostOutposts) outpost.Remove();
        foreach (var (outpost, mine) in lostMines) outpost.modules.Remove(mine);
    }

    /// <summary>Advances construction in a city and, if anybody lives there, applies the city's effects to the world.</summary>
    void AdvanceCity(QVCity city, int count, int realCount)
    {
        foreach (var facility in city.facilities)
        {
            facility.constructionTimer.incrementWithCount(realCount);
            facility.upgradeTimer.incrementWithCount(realCount);
            if (!city.isErisable()) continue;
            baseHeat += Sum(facility.heat(), count);
            airPressure += Sum(facility.airPressure(), count);
            oxygenContent += Sum(facility.oxygenContent(), count);
            baseSeaLevel += Sum(facility.seaLevel(), count);
            biomass += Sum(facility.biomass(), count);
            money += Sum(facility.money(), count);
        }
        if (!city.isErisable()) return;
        money += Sum(city.facilityMaintenanceCost(), count);
        money += Sum(city.populationMaintenanceCost(), count);
        biomass -= Sum(city.GetBiomassConsumption(city.Adults, city.habitations), count);
        AddEffects(city.effects, count);
        money += Sum(city.cultureRevenue(), count);
        money += Sum(city.RevenueByElevator(), count);
    }

    void CheckSeaAndLava(QVCity city, int count)
    {
        if (city.elevation < lavaRatio()) Lose(cityMelted);
        else if (city.heightAboveSeaLevel() < 0)
        {
            Achievement.StorageStatu(Achievement.FloodedCity);
            Lose(cityDrowned);
        }
        else if (city.isEvacuating())
        {
            if (city.warnedAboutEvacuation) Evacuate(city, count);
            else Announce(cityEvacuating, NameInSentence(), city.name);
            city.warnedAboutEvacuation = true;
        }
        else WarnAboutFlood(city);

        void Lose(News news)
        {
            TakeBack(cityThreatened, NameInSentence(), city.name);
            TakeBack(cityEvacuating, NameInSentence(), city.name);
            foreach (var facility in city.facilities) facility.TakeBackNews();
            Announce(news, city.name, NameInSentence(), QVConstants.QVFormatPopulation(city.Inhabitants));
            city.Remove();
            ClearValueCaches();
            ShowLights();
            if (city.siteID != orbit.elevatorBase) return;
            LoseElevator();
            orbit.elevatorBase = "";
        }
    }

    /// <summary>Moves a group of people to another city. If there is no other one, they have to stay.</summary>
    void Evacuate(QVCity city, int count)
    {
        if (cities.RandomObjectExcluding(city) is not { } refuge) return;
        var group = Numbers.Round((float)city.evacuationGroupSize() / QVConstants.QVGameIncrementCountPerMin * count);
        var moved = Numbers.Round(RKConstants.RKMinMax(0, group, city.population));
        city.changePopulation(-moved);
        refuge.changePopulation(moved);
    }

    void CheckElevatorBase()
    {
        if (!orbit.hasBuiltSpaceElevator) return;
        if (orbit.elevatorBase == "" || !cities.Exists(city => city.siteID == orbit.elevatorBase)) LoseElevator();
    }

    void LoseElevator()
    {
        orbit.constructSpaceElevator.stopCountdown();
        orbit.hasBuiltSpaceElevator = false;
    }

    /// <summary>
    /// Removes people without a home from moons and, if nobody can live outside, from cities. Tells the player if a city is
    /// abandoned.
    /// </summary>
    void UpdateInhabitants(QVCity city, bool hasAnimals)
    {
        if (!hasAnimals || city is QVMoon)
        {
            city.RemoveHomeless();
            ClearPopulationCaches();
        }
        if (!city.isErisable())
        {
            if (city.effects.countOfEffects() > 0) city.effects.effects = [];
            if (Numbers.Round(city.previousPopulation) >= 1) AnnounceAbandonedCity(city);
        }
        city.previousPopulation = city.population;
    }

    void AnnounceAbandonedCity(QVCity city)
    {
        Ashgrove.Log($"=========== POPULATION CRASH ({city.name}) =============");
        Ashgrove.Log($"    Starting: {city.previousPopulation}");
        Ashgrove.Log($"    Habs:     {city.habitations}");
        Ashgrove.Log($"    Current:  {city.population}");
        Announce(cityAbandoned, city.name);
        Tracking.Log("City Abandoned", new() { ["Planet Name"] = planetName });
        ShowRoads();
    }
}
