namespace Verdanova.Game;

// Advances the world by one step, which can cover any number of increments of two seconds.
public sealed partial class QVGame
{
    /// <summary>
    /// Ten years in seconds, the longest time that a step covers. More can only come from a corrupt date, and might overflow the
    /// number of increments at high speed.
    /// </summary>
    const double LongestAbsence = 315_360_000;

    /// <summary>
    /// A long step can be split into parts of ten minutes, counted in increments. If that would make too many parts, they are
    /// longer.
    /// </summary>
    const int LongestPart = 300, MaxParts = 500;

    readonly List<string> removeCitiesFromTradeRoutes = [];

    // Update the globe. Implemented in Planet/QVGame.Globe.cs.
    internal partial void ShowLights();
    internal partial void ShowRoads();
    partial void ShowLava(float level);

    /// <summary>
    /// Whether the player was away or has skipped hours, so that the next step repeats all warnings that still apply.
    /// </summary>
    bool wasAway;

    /// <summary>When <see cref="lastIncrement"/> was set, by a monotonic clock that ignores changes to the system time.</summary>
    Stamp lastStep = Stamp.Now;

    /// <summary>Whether all worlds stand still, as they do while the support screen is open.</summary>
    public static bool IsSupportOpen { get; set; }

    /// <summary>
    /// Whether the world stands still: the player has paused it, the support screen is open, or its limited-time event is over.
    /// </summary>
    public bool paused
    {
        get => isPaused || IsSupportOpen || (isLTE && limitedTimeEvent?.IsActive(false) != true);
        set
        {
            if (isPaused && !value) SetLastStepToNow(); // the paused time is skipped, even if the game was closed during it
            isPaused = value;
            Ashgrove.Log($"Toggled Pause: {value}");
            saveGame(false);
        }
    }

    /// <summary>Starts the world's clock. The time that the player has spent reading and choosing before doesn't count.</summary>
    public void Start()
    {
        if (hasStarted || planetName == "") return; // the blank placeholder world never runs
        (hasStarted, lastIncrement, lastStep) = (true, Time.UtcNow, Stamp.Now);
        Track("planet.progress", new() { ["action"] = "open_planet" });
    }

    /// <summary>
    /// The seconds since the last step. If the system time was set back, a monotonic clock measures them, so that the world never
    /// lives through the same time twice.
    /// </summary>
    double SinceLastStep => Math.Min(Math.Max((Time.UtcNow - lastIncrement).TotalSeconds, lastStep.Age), LongestAbsence);

    /// <summary>
    /// Resets the speed to normal after an absence, so that the absence isn't multiplied by it. More than a minute without a step
    /// means that the game was closed or the machine asleep.
    /// </summary>
    public void SlowDownAfterAbsence()
    {
        if (speedMultiplier <= 1 || SinceLastStep <= 60) return;
        speedMultiplier = 1;
        NSNotificationCenter.postNotification(QVConstants.QVNotificationSpeedChanged);
    }

    /// <summary>Advances the world by the time since the last step.</summary>
    public void incrementResourcesFromLast()
    {
        var count = (int)Numbers.Round((float)SinceLastStep / QVConstants.QVGameIncrementTimeInterval);
        incrementResources(count * speedMultiplier, count);
    }

    /// <param name="iterationCount">The number of increments for the world, multiplied by the game speed.</param>
    /// <param name="iterationsWithoutSpeedup">The number of increments in real time, for all countdowns.</param>
    public void incrementResources(int iterationCount, int iterationsWithoutSpeedup)
    {
        MigratePoints();
        if (latestVersion != Device.Version)
        {
            ForgetMissions();
            latestVersion = Device.Version;
        }
        var isGoing = iterationCount >= 1 && !paused;
        if (isGoing)
        {
            ForgetTradeRoutes();
            // Saves the world as the last step left it, and with the time of that step, so that this step can be repeated if the
            // game crashes.
            saveGame(false);
        }
        SetLastStepToNow();
        RunDownBoosts(iterationCount);
        if (isGoing) SaveAfter(() => Advance(iterationCount, iterationsWithoutSpeedup));
        endingBoosts = default;
    }

    /// <summary>
    /// Corrects a save from when the system clock was ahead, whose <see cref="lastIncrement"/> can be years in the future. The
    /// time since it was saved then counts as the absence. If that covers half of the gap or more, the clock was probably set
    /// ahead again, and nothing is corrected.
    /// </summary>
    void CorrectTimeSinceLastStep()
    {
        var absence = Time.UtcNow - lastSavedDate;
        if (absence > TimeSpan.Zero && absence < (lastIncrement - lastSavedDate) / 2) lastStep = Stamp.Ago(absence);
    }

    /// <summary>
    /// Sets the world's time to now or, if the system clock was set back, to the later time that the world has reached.
    /// </summary>
    void SetLastStepToNow()
    {
        var lived = lastIncrement.AddSeconds(lastStep.Age);
        (lastIncrement, lastStep) = (lived > Time.UtcNow ? lived : Time.UtcNow, Stamp.Now);
    }

    /// <summary>Runs one step. The order matters, because each part works with the changes made by those before it.</summary>
    void Advance(int count, int realCount)
    {
        var (moneyBefore, citiesBefore) = (money, cities.Count);
        wasAway |= living == null && increments > 0 || realCount >= IncrementsPerHour;
        wasParadise ??= IsParadiseNow;
        living ??= biosphere.Living;
        increments += count;
        AdvanceCountdowns(realCount);
        var hadHiddenOceans = deservesWaterWarning();
        foreach (var outpost in outposts) outpost.incrementWithCount(count); // mines that run out are paid for the whole step
        var (places, dead) = AdvanceInParts(count, realCount);

        var (hasPlants, hasAnimals, hasLostCities) = (canSupportFlora(), canSupportFauna(), cities.Count < citiesBefore);
        AnnounceLife(hasPlants, hasAnimals, dead);
        ShowWarnings(hasLostCities);
        AnnounceParadise();
        if (!hadHiddenOceans && deservesWaterWarning()) Announce(hiddenOceans, NameInSentence());
        money = Math.Max(0, money);
        WelcomeBack(money - moneyBefore, realCount);
        AdvanceMissions(isDisaster: hasLostCities || dead >= 1 || couldSupportFauna && !hasAnimals);
        eris.countdown.incrementWithCount(realCount);
        if (isLTE) limitedTimeEvent?.Increment();

        SetRight(places, hasPlants, hasAnimals);
        QVArchiver.DeliverDailyRewards();
        (couldSupportFlora, couldSupportFauna) = (hasPlants, hasAnimals);
        if (lavaRatio() is var lava && lava > highestLavaPercentage + 0.05f) ShowLava((float)lava);
    }

    /// <summary>Advances the world in one or more parts.</summary>
    /// <returns>
    /// The cities and moons of the last part, and how many people died because living outside became impossible.
    /// </returns>
    (List<QVCity> Places, double Dead) AdvanceInParts(int count, int realCount)
    {
        var (parts, dead, hasAnimals) = (CountParts(count, realCount), 0.0, couldSupportFauna);
        // People who are born during a step neither eat nor have children in it. The same must be true if the step is split, for
        // example because a building is finished. The exception is a danger to people, as the player could be warned of it before
        // leaving.
        if (parts > 1 && !WillKillPeople(count)) foreach (var city in allCitiesAndMoons(onlySettledMoons: false)) city.Children = 0;
        for (var part = 1; ; part++)
        {
            var places = AdvancePart(Share(count), Share(realCount));
            var hadAnimals = hasAnimals;
            hasAnimals = canSupportFauna();
            if (hadAnimals && !hasAnimals) dead += HomelessCount; // count them now, as the world may be habitable again by the end
            if (part == parts)
            {
                foreach (var city in places) city.Children = null;
                return (places, dead);
            }
            SetRight(places, canSupportFlora(), hasAnimals);

            int Share(int all) => (int)((long)all * part / parts - (long)all * (part - 1) / parts);
        }
    }

    /// <summary>
    /// Returns the number of parts in which to run a step. Long steps are split if people die, places are lost or construction is
    /// finished on the way, so that their effects end or begin on time, as if the game had been open.
    /// </summary>
    int CountParts(int count, int realCount)
    {
        if (count <= LongestPart) return 1;
        ClearValueCaches(); // some may have been cached before the machine went to sleep
        return WillKillPeople(count) || WillFinishConstruction(realCount) || WillFloodPlaces(count) ? PartsOf(count) : 1;
    }

    static int PartsOf(int count) => Math.Min(count / LongestPart, MaxParts);

    /// <summary>Whether any construction will be finished during the step.</summary>
    bool WillFinishConstruction(int realCount) => allCitiesAndMoons(onlySettledMoons: false).Exists(city =>
        city.facilities.Exists(facility => facility.PendingLevelChange is { Minutes: var left } && left * QVConstants.QVGameIncrementCountPerMin < realCount))
        || Array.Exists(orbit.ClimateConstructions, helper => helper.isActive() && helper.SecondsLeft() / QVConstants.QVGameIncrementTimeInterval < realCount);

    /// <summary>Whether living outside will become impossible for people during the step.</summary>
    bool WillKillPeople(int count) =>
        Dangers().Any(danger => danger.Who == Endangered.People && danger.Minutes * QVConstants.QVGameIncrementCountPerMin < count);

    /// <summary>
    /// Runs everything that goes on all the time, in the world and in all its places. The sea and lava only destroy places at the
    /// end, because in a step of several hours one change can make up for another.
    /// </summary>
    /// <returns>All cities and moons, including those that were lost on the way.</returns>
    List<QVCity> AdvancePart(int count, int realCount)
    {
        foreach (var helper in orbit.ClimateConstructions) helper.incrementWithCount(realCount);
        AddEffects(effects, count);
        money += Sum(effects.totalEffectForZone(Effect.Money), count);
        var places = allCitiesAndMoons(onlySettledMoons: false);
        foreach (var city in places) AdvanceCity(city, count, realCount);
        biomass += Sum(naturalBiomassGrowthRate(), count);

        if (orbit.hasBuiltSoletta) orbit.incrementSolettaWithCount(count);
        seaLevelCached.Clear();
        if (isUsingBiospheres) biosphere.incrementWithCount(count, false);
        cachedForecast.Clear();
        CheckOutposts();
        if (natives.villages.Count > 0) natives.IncrementWithCount(count);
        if (research.projects.Count > 0) research.IncrementWithCount(count);

        foreach (var city in places)
        {
            city.IncrementPopulationValues(count);
            CheckSeaAndLava(city, count);
        }
        CheckElevatorBase();
        return places;
    }

    /// <summary>Removes people who need a home and have none, and clamps all values to their valid ranges.</summary>
    void SetRight(List<QVCity> places, bool hasPlants, bool hasAnimals)
    {
        foreach (var city in places) UpdateInhabitants(city, hasAnimals);
        KeepWithinBounds(hasPlants);
        if (difficulty == QVGameDifficulty.Beginner) EndFlood();
        ClearValueCaches(); // some were cached before these corrections
    }

    /// <summary>Returns how much a rate per minute adds up to over the given number of increments.</summary>
    internal static double Sum(double rate, int count) => rate / QVConstants.QVGameIncrementCountPerMin * count;

    /// <summary>
    /// Marks a city to be removed from all trade routes in the next step. This is the only method of the world that may be called
    /// from another thread.
    /// </summary>
    public void RemoveCityFromTradeRoutes(string cityId)
    {
        lock (removeCitiesFromTradeRoutes) removeCitiesFromTradeRoutes.Add(cityId);
    }

    void ForgetTradeRoutes()
    {
        lock (removeCitiesFromTradeRoutes)
        {
            foreach (var id in removeCitiesFromTradeRoutes)
                foreach (var city in cities) city.tradeRoutes.Remove(id);
            removeCitiesFromTradeRoutes.Clear();
        }
    }

    /// <summary>
    /// Advances the countdowns before the rest of the step, in the order in which they are due. Otherwise a defense that is
    /// finished too late could still be in time if the game was closed.
    /// </summary>
    void AdvanceCountdowns(int count)
    {
        RKCountdown[] countdowns =
        [
            AdManager.Current.rewardTimer, trappistTimer, zorazovodTimer, worldkillerRescueTimer, worldkillerTimer,
            .. orbit.Constructions.Except(orbit.ClimateConstructions),
        ];
        foreach (var countdown in countdowns.OrderBy(static countdown => countdown.SecondsToFire)) countdown.incrementWithCount(count);
    }

    void AddEffects(QVBackgroundEffects effects, int count)
    {
        baseHeat += Sum(effects.totalEffectForZone(Effect.Heat), count);
        airPressure += Sum(effects.totalEffectForZone(Effect.Pressure), count);
        oxygenContent += Sum(effects.totalEffectForZone(Effect.Oxygen), count);
        baseSeaLevel += Sum(effects.totalEffectForZone(Effect.Water), count);
        biomass += Sum(effects.totalEffectForZone(Effect.Biomass), count);
    }

    void AdvanceMissions(bool isDisaster)
    {
        RemoveObsoleteMissions(isDisaster);
        var completed = currentMissions.FindAll(mission => mission.ShouldComplete());
        foreach (var mission in completed) Ashgrove.Log($"Completed Mission: {mission.title}");
        foreach (var mission in completed) mission.CompleteMission();
        if (IsLost && currentMissions is not [{ missionType: QVMissionType.StartNewGame }])
        {
            Announce(worldLost, NameInSentence());
            ForgetMissions();
        }
        if (!isLTE || IsLost) SetPriority();
    }

    /// <summary>Clamps all values to their valid ranges, and rounds them to single precision.</summary>
    void KeepWithinBounds(bool hasPlants)
    {
        if (airPressure <= 0) oxygenContent = 0;
        if (!hasPlants) biomass = 0;
        baseHeat = Math.Max((float)-naturalHeatFromPressure(), (float)baseHeat); // so that heat() is never below 0
        airPressure = Math.Max(0, (float)airPressure);
        oxygenContent = RKConstants.RKMinMax(0, oxygenContent, 1_000_000);
        baseSeaLevel = Math.Max(0, (float)baseSeaLevel);
        biomass = RKConstants.RKMinMax(0, biomass, QVConstants.QVGameMaximumBiomass(planetSize));
        money = Math.Max(0, (float)money);
    }

    /// <summary>Finishes overdue construction and upgrades when the player opens the world or comes back to it.</summary>
    public void checkForCompletedConstruction()
    {
        foreach (var facility in cities.SelectMany(city => city.facilities))
        {
            if (IsOverdue(facility.constructionTimer)) facility.finishConstruction();
            if (IsOverdue(facility.upgradeTimer)) facility.finishUpgrade();
        }

        static bool IsOverdue(RKCountdown timer) => timer.isActive() && timer.nextFireDate().TimeIntervalSinceNow() <= 0;
    }
}
