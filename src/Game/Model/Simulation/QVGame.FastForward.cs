namespace Verdanova.Game;

// Skips whole hours: the world changes and its population grows, but countdowns such as construction don't advance.
public sealed partial class QVGame
{
    const int IncrementsPerHour = 3600 / QVConstants.QVGameIncrementTimeInterval;

    /// <summary>
    /// Returns the price in premium points of the hours that the player doesn't own yet. There is a discount for many hours.
    /// </summary>
    public int FastForwardOPCost(int hours, bool totalCost)
    {
        var settings = VNRemoteResources.Instance.FastForward;
        var perHour = NXUtils.GetValue(settings, "op_per_hour", 0);
        var hoursPerDrop = NXUtils.GetValue(settings, "ff_bulk_discount_step_size", 0f);
        var drop = NXUtils.GetValue(settings, "ff_bulk_discount_step_drop", 0);
        var missing = hours - QVArchiver.LoadInt(QVConstants.QVFastForwardTokens);
        var cost = 0;
        for (var hour = 0; hour < missing; hour++)
        {
            var drops = hoursPerDrop > 0 ? (int)(hour / hoursPerDrop) : 0;
            cost += perHour - Math.Min(perHour - 1, drop * drops);
        }
        return Math.Max(0, cost);
    }

    /// <returns>How many of the people who live now won't survive. The next step removes them.</returns>
    public double FastForward(int hours, bool watchedAd)
    {
        var people = Census();
        Skip(hours);
        var lost = PeopleLost(people);
        increments += hours * IncrementsPerHour;
        lastIndependenceIncrement += hours * IncrementsPerHour;
        ShowLights();
        wasAway = true;

        if (!watchedAd) Goods.DeliverHours(-hours, false);
        fastForwardHours += hours;
        QVArchiver.Save(QVArchiver.LoadInt(QVConstants.QVFastForwardHours) + hours, QVConstants.QVFastForwardHours);
        Tracking.Log("Fast-Forward", new() { ["Hours"] = Numbers.Format(hours) });
        if (lost >= 1)
        {
            var (title, text) = (QVLocalization.stringForKey("Fast-Forward"),
                QVLocalization.stringForKey("World fast-forwarded, and people lost", QVConstants.QVFormatPopulation(lost)));
            AddNotificationPopup(title, text, "", kind: null, shouldShowPopup: false);
            new Notice(title, text) { IsMessage = true, StaysOnTop = true }.Show();
        }
        saveGame(false);
        return lost;
    }

    /// <summary>
    /// Returns what a fast-forward would lead to: the value of each zone from heat to population, how many of the people who live
    /// now wouldn't survive, and which outposts would be lost. It skips the hours and then restores the world, because separate
    /// formulas would sooner or later differ from the real rules.
    /// </summary>
    public (double[] Zones, double PeopleLost, List<QVOutpost> OutpostsLost) Forecast(int hours)
    {
        var (now, life, people) = ((baseHeat, airPressure, oxygenContent, baseSeaLevel, biomass, money), biosphere, Census());
        if (isUsingBiospheres) biosphere = Records.Read<QVBiosphere>(Records.Write(life));
        try
        {
            Skip(hours);
            var (survivors, lost, outpostsLost) = (people.Sum(place => Survivors(place.City)), PeopleLost(people), outposts.FindAll(IsGone));
            KeepWithinBounds(canSupportFlora());
            return ([heat(), airPressure, oxygenContent, seaLevel(forceRefresh: true), biomass, survivors], lost, outpostsLost);
        }
        finally
        {
            ((baseHeat, airPressure, oxygenContent, baseSeaLevel, biomass, money), biosphere) = (now, life);
            foreach (var (city, population, habitations) in people) (city.population, city.habitations) = (population, habitations);
            ClearValueCaches();
        }
    }

    /// <summary>Applies all changes of the given hours to the world, its species and its people.</summary>
    void Skip(int hours)
    {
        var (minutes, count) = (hours * 60, hours * IncrementsPerHour);
        (baseHeat, airPressure, oxygenContent, baseSeaLevel, biomass) =
        (
            (float)(baseHeat + BaseHeatGrowth() * minutes),
            (float)(airPressure + pressureGrowthStatus() * minutes),
            (float)(oxygenContent + oxygenGrowthStatus() * minutes),
            (float)(baseSeaLevel + BaseSeaLevelGrowth() * minutes),
            (float)(biomass + biomassGrowthStatus() * minutes)
        );
        if (orbit.hasBuiltSoletta) orbit.incrementSolettaWithCount(count);
        ClearValueCaches(); // the sea level has changed
        if (isUsingBiospheres)
        {
            biosphere.incrementWithCount(count, true);
            // The effects of species on heat and oxygen are already part of the rates above.
            ApplyBiosphereGrowth(count, 0, 0, biosphere.populationGrowthFromBiosphere, 0);
        }
        else if (!canSupportFlora()) biomass = 0;
        foreach (var city in allCitiesAndMoons(onlySettledMoons: true)) city.IncrementPopulationValues(count);
    }

    List<(QVCity City, double Population, double Habitations)> Census() =>
        allCitiesAndMoons(onlySettledMoons: true).ConvertAll(static city => (city, city.population, city.habitations));

    /// <summary>
    /// Returns how many people of an earlier census won't survive. Those who have moved away since then don't count as lost.
    /// </summary>
    double PeopleLost(List<(QVCity City, double Population, double Habitations)> before) => Numbers.Round(before.Sum(place =>
        Math.Max(0, Math.Min(place.Population, place.City.population) - Survivors(place.City))));

    /// <summary>
    /// Returns how many people in a city will be left after the next step. Where they need homes, that step rounds them to single
    /// precision.
    /// </summary>
    double Survivors(QVCity city) =>
        IsGone(city) ? 0
        : city.NeedsHomes ? (float)QVCity.Housed(city.population, city.habitations)
        : city.population;

    /// <summary>Whether a place is covered by lava or the sea.</summary>
    bool IsGone(QVSite site) => site.elevation < lavaRatio() || site.heightAboveSeaLevel() < 0;
}
