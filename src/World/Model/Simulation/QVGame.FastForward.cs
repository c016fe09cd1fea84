namespace Verdanova.World;

// Lets the player skip hours. The climate, species, and population advance, but money, construction, and other countdowns don't.
public sealed partial class QVGame
{
    const int IncrementsPerMinute = 60 / QVConstants.QVGameIncrementTimeInterval;
    const int IncrementsPerHour = 60 * IncrementsPerMinute;

    /// <summary>Returns the price in premium points, with a bulk discount. Hours that the player already owns are free.</summary>
    /// <param name="totalCost">Not used.</param>
    public int FastForwardOPCost(int hours, bool totalCost)
    {
        var settings = VNRemoteResources.Instance.FastForward;
        var fullPrice = settings.Get<int>("op_per_hour");
        var hoursPerDiscountStep = settings.Get<int>("ff_bulk_discount_step_size");
        var discountPerStep = settings.Get<int>("ff_bulk_discount_step_drop");

        var missingHours = hours - QVArchiver.LoadInt(QVConstants.QVFastForwardTokens);
        var cost = 0;
        for (var hour = 0; hour < missingHours; hour++)
        {
            var discountSteps = hoursPerDiscountStep > 0 ? hour / hoursPerDiscountStep : 0;
            var discount = Math.Min(discountPerStep * discountSteps, fullPrice - 1); // an hour costs at least one point
            cost += fullPrice - discount;
        }
        return Math.Max(0, cost);
    }

    /// <summary>Skips a number of hours and deducts them from the hours that the player owns.</summary>
    /// <param name="watchedAd">Whether the player has watched an ad instead of using their own hours.</param>
    /// <returns>The number of people who won't survive the next step.</returns>
    public double FastForward(int hours, bool watchedAd)
    {
        var census = TakeCensus();
        SkipHours(hours);
        var deaths = CountDeaths(census);
        RemoveHomelessNewcomers(census);
        increments += hours * IncrementsPerHour;
        lastIndependenceIncrement += hours * IncrementsPerHour;
        UserInterface.Current.RefreshCityLights();
        RepeatWarnings();

        if (!watchedAd)
            Goods.DeliverHours(-hours, false);
        fastForwardHours += hours;
        QVArchiver.Save(QVArchiver.LoadInt(QVConstants.QVFastForwardHours) + hours, QVConstants.QVFastForwardHours);
        Tracking.Log("Fast-Forward", new() { ["Hours"] = Numbers.Format(hours) });
        if (deaths >= 1)
            AnnounceFastForwardDeaths(deaths);
        SaveChange();
        return deaths;
    }

    void AnnounceFastForwardDeaths(double deaths)
    {
        var title = QVLocalization.stringForKey("Fast-Forward");
        var text = QVLocalization.stringForKey("World fast-forwarded, and people lost", QVConstants.QVFormatPopulation(deaths));
        AddNotificationPopup(title, text, "", kind: null, shouldShowPopup: false);
        new Notice(title, text) { IsMessage = true, StaysOnTop = true }.Show();
    }

    /// <summary>The state of the world after a fast-forward.</summary>
    /// <param name="Zones">The value of each <see cref="QVFacilityZone"/>, including the population.</param>
    /// <param name="PeopleLost">The number of people alive now who won't survive.</param>
    public readonly record struct FastForwardForecast(
        double[] Zones, double PeopleLost, List<QVOutpost> OutpostsLost, List<QVVillage> VillagesLost)
    {
        public bool IsSafe => PeopleLost < 1 && OutpostsLost.Count == 0 && VillagesLost.Count == 0;
    }

    /// <summary>Returns what the world would be like if the player skipped a number of hours. A copy really skips them.</summary>
    public FastForwardForecast ForecastFastForward(int hours)
    {
        var copy = Copy();
        return Sandbox.Run(() =>
        {
            var census = copy.TakeCensus();
            copy.SkipHours(hours);
            var survivors = census.Sum(entry => copy.CountSurvivors(entry.City));
            var deaths = copy.CountDeaths(census);
            var lostOutposts = outposts.Where((_, index) => copy.IsUnderSeaOrLava(copy.outposts[index])).ToList();
            var lostVillages = natives.villages.Where((_, index) => !copy.CanLiveIn(copy.natives.villages[index])).ToList();

            double[] zones =
                [copy.heat(), copy.airPressure, copy.oxygenContent, copy.seaLevel(forceRefresh: true), copy.biomass, survivors];
            return new FastForwardForecast(zones, deaths, lostOutposts, lostVillages);
        });
    }

    /// <summary>
    /// Advances the climate, species, and population by a number of hours, in parts that are as long as those of an absence.
    /// Places and people that can't survive at the end are removed by the next step. Dangers that have passed by then do no harm.
    /// </summary>
    void SkipHours(int hours)
    {
        const int Part = SimulationRun.MinutesPerPart * IncrementsPerMinute;
        var moneyBefore = money;
        StartCountingNewborns();
        SuspendPowerBoosts(); // because no real time passes
        for (var elapsed = 0; elapsed < hours * IncrementsPerHour; elapsed += Part)
        {
            // The other boosts stand still, because they only increase the income.
            shareOfStepWithBoost.Birthrate = RunDownBoost(ref birthrateBoostSecondsRemaining, Part);
            AdvanceClimateAndLife(Part);
            EnforceClimateLimits(canSupportFlora());
        }
        StopCountingNewborns();
        RestoreGovernors();
        shareOfStepWithBoost = default;
        money = moneyBefore;
    }

    /// <summary>The number of people that a city had at the time of a census.</summary>
    readonly record struct CensusEntry(QVCity City, double Population);

    /// <summary>Records the number of people in all cities and moon bases, to compare it later.</summary>
    List<CensusEntry> TakeCensus() => allCitiesAndMoons(onlySettledMoons: true)
        .ConvertAll(static city => new CensusEntry(city, city.population));

    /// <summary>Returns how many people from an earlier census won't survive the next step.</summary>
    double CountDeaths(List<CensusEntry> census)
    {
        return Numbers.Round(census.Sum(entry => CountDeathsIn(entry.City, entry.Population)));

        double CountDeathsIn(QVCity city, double populationBefore)
        {
            // People who were born after the census don't count, and neither do those who have left the city.
            var peopleAtRisk = Math.Min(populationBefore, city.population);
            return Math.Max(0, peopleAtRisk - CountSurvivors(city));
        }
    }

    /// <summary>
    /// Removes people who were born or arrived after a census, but found no home although they need one. Otherwise, they would
    /// count until the next step, which could be enough for victory. If there were already too few homes for the people in the
    /// census, leaves all homeless people to the next step, which tells the player about the dead.
    /// </summary>
    void RemoveHomelessNewcomers(List<CensusEntry> census)
    {
        foreach (var (city, populationBefore) in census)
        {
            var hadEnoughHomes = populationBefore <= city.habitations;
            if (city.NeedsHomes && hadEnoughHomes)
                city.population = QVCity.CountHoused(city.population, city.habitations);
        }
        ClearPopulationCaches();
    }

    /// <summary>Returns how many people in a city will survive the next step.</summary>
    double CountSurvivors(QVCity city)
    {
        if (IsUnderSeaOrLava(city)) return 0;
        return city.NeedsHomes ? QVCity.CountHoused(city.population, city.habitations) : city.population;
    }

    bool IsUnderSeaOrLava(QVSite site) => FindGroundObstacle(site.elevation) != FoundingObstacle.None;
}
