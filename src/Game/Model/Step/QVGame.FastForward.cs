namespace Verdanova.Game;

// Whole hours at once: the world changes and its people multiply, but nothing that has a date comes nearer.
public sealed partial class QVGame
{
    const int IncrementsPerHour = 3600 / QVConstants.QVGameIncrementTimeInterval;

    /// <summary>In premium points, for the hours that the player does not own yet. The more of them, the cheaper.</summary>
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

    /// <returns>How many of today's people it costs. The next step finds them dead.</returns>
    public double FastForward(int hours, bool watchedAd)
    {
        var people = Census();
        Skip(hours);
        var lost = PeopleLost(people);
        increments += hours * IncrementsPerHour;
        lastIndependenceIncrement += hours * IncrementsPerHour;
        ShowLights();
        isBack = true;

        if (!watchedAd) Goods.DeliverHours(-hours, false);
        fastForwardHours += hours;
        QVArchiver.Save(QVArchiver.LoadInt(QVConstants.QVFastForwardHours) + hours, QVConstants.QVFastForwardHours);
        Tracking.Log("Fast-Forward", new() { ["Hours"] = Numbers.Shown(hours) });
        if (lost >= 1)
        {
            var (title, text) = (QVLocalization.stringForKey("Fast-Forward"),
                QVLocalization.stringForKey("World fast-forwarded, and people lost", QVConstants.QVFormatPopulation(lost)));
            AddNotificationPopup(title, text, "", kind: null, shouldShowPopup: false);
            new Notice(title, text) { IsMessage = true, StaysInFront = true }.Show();
        }
        saveGame(false);
        return lost;
    }

    /// <summary>
    /// Where a fast-forward would lead, for each zone from heat to population, and how many of today's people and which outposts it
    /// would cost. The world goes there, sees what is left, and comes back: rules that only foretell would not be the same for long.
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
            ForgetFigures();
        }
    }

    /// <summary>All that the hours do to the world itself, to its life and to its people.</summary>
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
        ForgetFigures(); // the sea is another one now
        if (isUsingBiospheres)
        {
            biosphere.incrementWithCount(count, true);
            ChangeByLife(count, 0, 0, biosphere.populationGrowthFromBiosphere, 0); // the rest is in the rates above
        }
        else if (!canSupportFlora()) biomass = 0;
        foreach (var city in allCitiesAndMoons(onlySettledMoons: true)) city.IncrementPopulationValues(count);
    }

    List<(QVCity City, double Population, double Habitations)> Census() =>
        allCitiesAndMoons(onlySettledMoons: true).ConvertAll(static city => (city, city.population, city.habitations));

    /// <summary>Whoever has moved away lives.</summary>
    double PeopleLost(List<(QVCity City, double Population, double Habitations)> before) => Numbers.Round(before.Sum(place =>
        Math.Max(0, Math.Min(place.Population, place.City.population) - Survivors(place.City))));

    /// <summary>Who will be there after the next step, which counts them in single precision where they need homes.</summary>
    double Survivors(QVCity city) =>
        IsGone(city) ? 0
        : city.NeedsHomes ? (float)QVCity.Housed(city.population, city.habitations)
        : city.population;

    /// <summary>Below lava or the sea.</summary>
    bool IsGone(QVSite site) => site.elevation < lavaRatio() || site.heightAboveSeaLevel() < 0;
}
