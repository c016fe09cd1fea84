namespace Verdanova.Game;

// What a step does in cities, colonies, outposts and mines, and what the sea and the lava do to them.
public sealed partial class QVGame
{
    void WatchOutposts()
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
                Tell(news, outpost.name, NameWithin());
                lostOutposts.Add(outpost);
            }

            void LoseMine(QVMine mine, News news)
            {
                Tell(news, mine.fullName(), NameWithin());
                lostMines.Add((outpost, mine));
            }
        }
        if (lostOutposts.Count + lostMines.Count == 0) return;
        ShowLights();
        foreach (var outpost in lostOutposts) outpost.Remove();
        foreach (var (outpost, mine) in lostMines) outpost.modules.Remove(mine);
    }

    /// <summary>Building goes on everywhere, all else needs people.</summary>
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
        biomass -= Sum(city.Eaten(city.Adults, city.habitations), count);
        AddEffects(city.effects, count);
        money += Sum(city.cultureRevenue(), count);
        money += Sum(city.RevenueByElevator(), count);
    }

    void WatchSeaAndLava(QVCity city, int count)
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
            else Tell(cityEvacuating, NameWithin(), city.name);
            city.warnedAboutEvacuation = true;
        }
        else WarnOfSea(city);

        void Lose(News news)
        {
            TakeBack(cityThreatened, NameWithin(), city.name);
            TakeBack(cityEvacuating, NameWithin(), city.name);
            foreach (var facility in city.facilities) facility.TakeBackNews();
            Tell(news, city.name, NameWithin(), QVConstants.QVFormatPopulation(city.Inhabitants));
            city.Remove();
            ForgetFigures();
            ShowLights();
            if (city.siteID != orbit.elevatorBase) return;
            LoseElevator();
            orbit.elevatorBase = "";
        }
    }

    /// <summary>A group goes to another city. From the only one nobody can leave.</summary>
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

    /// <summary>Where nobody can live outside, those who have no home are gone.</summary>
    void CountPeople(QVCity city, bool hasAnimals)
    {
        if (!hasAnimals || city is QVMoon)
        {
            city.KeepHoused();
            ClearPopulationCaches();
        }
        if (!city.isErisable())
        {
            if (city.effects.countOfEffects() > 0) city.effects.effects = [];
            if (Numbers.Round(city.previousPopulation) >= 1) TellOfAbandoned(city);
        }
        city.previousPopulation = city.population;
    }

    void TellOfAbandoned(QVCity city)
    {
        Ashgrove.Log($"=========== POPULATION CRASH ({city.name}) =============");
        Ashgrove.Log($"    Starting: {city.previousPopulation}");
        Ashgrove.Log($"    Habs:     {city.habitations}");
        Ashgrove.Log($"    Current:  {city.population}");
        Tell(cityAbandoned, city.name);
        Tracking.Log("City Abandoned", new() { ["Planet Name"] = planetName });
        ShowRoads();
    }
}
