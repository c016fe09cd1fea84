namespace Verdanova.Game;

// The step that advances the world, by any number of increments at once.
public sealed partial class QVGame
{
    /// <summary>Ten years in seconds. Only a damaged date says more, and at any speed even these can be counted.</summary>
    const double LongestAbsence = 315_360_000;

    /// <summary>Increments in each part of an absence that doesn't go in one: ten minutes, unless there would be too many parts.</summary>
    const int LongestPart = 300, MostParts = 500;

    readonly List<string> removeCitiesFromTradeRoutes = [];

    // What the globe shows of it.
    internal partial void ShowLights();
    internal partial void ShowRoads();
    partial void ShowLava(float level);

    /// <summary>The player has been away or has skipped hours: the next step tells him anew what threatens.</summary>
    bool isBack;

    /// <summary>When <see cref="lastIncrement"/> was set, by a clock that nobody sets.</summary>
    Stamp lastStep = Stamp.Now;

    /// <summary>While the support desk is open.</summary>
    public static bool DoAllWait { get; set; }

    /// <summary>The player's pause, an open support desk or an event that is over all stop the world.</summary>
    public bool paused
    {
        get => isPaused || DoAllWait || (isLTE && limitedTimeEvent?.IsActive(false) != true);
        set
        {
            if (isPaused && !value) Arrive(); // nothing makes up for a pause, also when the game was closed
            isPaused = value;
            Ashgrove.Log($"Toggled Pause: {value}");
            saveGame(false);
        }
    }

    /// <summary>What the player has read and chosen before has cost the world no time.</summary>
    public void Start()
    {
        if (hasStarted || planetName == "") return; // what only stands in for a world doesn't run
        (hasStarted, lastIncrement, lastStep) = (true, Time.UtcNow, Stamp.Now);
        Track("planet.progress", new() { ["action"] = "open_planet" });
    }

    /// <summary>
    /// Seconds since the last step. No date comes twice: while the clock is behind what the world has lived through, it counts for
    /// nothing, only how long the step has really been ago.
    /// </summary>
    double SinceLastStep => Math.Min(Math.Max((Time.UtcNow - lastIncrement).TotalSeconds, lastStep.Age), LongestAbsence);

    /// <summary>A night is a night: after more than a minute without a step the machine slept, or the game was closed.</summary>
    public void SlowDownAfterAbsence()
    {
        if (speedMultiplier <= 1 || SinceLastStep <= 60) return;
        speedMultiplier = 1;
        NSNotificationCenter.postNotification(QVConstants.QVNotificationSpeedChanged);
    }

    /// <summary>The world lives through the time since the last step.</summary>
    public void incrementResourcesFromLast()
    {
        var count = (int)Numbers.Round((float)SinceLastStep / QVConstants.QVGameIncrementTimeInterval);
        incrementResources(count * speedMultiplier, count);
    }

    /// <param name="iterationCount">As the world runs: faster when the player has speeded it up.</param>
    /// <param name="iterationsWithoutSpeedup">As time passes, for all that has a date.</param>
    public void incrementResources(int iterationCount, int iterationsWithoutSpeedup)
    {
        HandOverPoints();
        if (latestVersion != Device.Version)
        {
            ForgetMissions();
            latestVersion = Device.Version;
        }
        var isGoing = iterationCount >= 1 && !paused;
        if (isGoing)
        {
            ForgetTradeRoutes();
            saveGame(false); // as the last step left it, with the moment of that step: what follows can be done again from there
        }
        Arrive();
        RunDownBoosts(iterationCount);
        if (isGoing) SaveAfter(() => Advance(iterationCount, iterationsWithoutSpeedup));
        endingBoosts = default;
    }

    /// <summary>
    /// A clock that was ahead leaves a world with dates that are years away. Until then an absence is what has passed since the
    /// last save, unless that is a clock on its way back to where it was.
    /// </summary>
    void NoteAbsence()
    {
        var absence = Time.UtcNow - lastSavedDate;
        if (absence > TimeSpan.Zero && absence < (lastIncrement - lastSavedDate) / 2) lastStep = Stamp.Ago(absence);
    }

    /// <summary>The world has lived until now, or longer if the clock was set back since.</summary>
    void Arrive()
    {
        var lived = lastIncrement.AddSeconds(lastStep.Age);
        (lastIncrement, lastStep) = (lived > Time.UtcNow ? lived : Time.UtcNow, Stamp.Now);
    }

    /// <summary>The order counts: each part finds what those before it have changed.</summary>
    void Advance(int count, int realCount)
    {
        var (moneyBefore, citiesBefore) = (money, cities.Count);
        isBack |= living == null && increments > 0 || realCount >= IncrementsPerHour;
        wasParadise ??= IsParadiseNow;
        living ??= biosphere.Living;
        increments += count;
        AdvanceCountdowns(realCount);
        var hadHiddenOceans = deservesWaterWarning();
        foreach (var outpost in outposts) outpost.incrementWithCount(count); // a mine that ends on the way is paid for all of it
        var (places, dead) = LiveOn(count, realCount);

        var (hasPlants, hasAnimals, hasLostCities) = (canSupportFlora(), canSupportFauna(), cities.Count < citiesBefore);
        TellOfLife(hasPlants, hasAnimals, dead);
        TellWhatThreatens(hasLostCities);
        TellOfParadise();
        if (!hadHiddenOceans && deservesWaterWarning()) Tell(hiddenOceans, NameWithin());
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

    /// <returns>The places of the last part, and how many died outside when nobody could live there any more.</returns>
    (List<QVCity> Places, double Dead) LiveOn(int count, int realCount)
    {
        var (parts, dead, hasAnimals) = (CutUp(count, realCount), 0.0, couldSupportFauna);
        // Children's children may eat up the world where the evening could warn of it, but not because something is being built.
        if (parts > 1 && !TakesLives(count)) foreach (var city in allCitiesAndMoons(onlySettledMoons: false)) city.Children = 0;
        for (var part = 1; ; part++)
        {
            var places = AdvancePart(Share(count), Share(realCount));
            var hadAnimals = hasAnimals;
            hasAnimals = canSupportFauna();
            if (hadAnimals && !hasAnimals) dead += Homeless; // by the morning it may be possible again
            if (part == parts)
            {
                foreach (var city in places) city.Children = null;
                return (places, dead);
            }
            SetRight(places, canSupportFlora(), hasAnimals);

            int Share(int all) => (int)((long)all * part / parts - (long)all * (part - 1) / parts);
        }
    }

    /// <summary>What people do ends with them, and what is being built begins when it is finished, also while the game is closed.</summary>
    /// <returns>In how many parts a step is lived.</returns>
    int CutUp(int count, int realCount)
    {
        if (count <= LongestPart) return 1;
        ForgetFigures(); // somebody may have asked for them before the machine slept
        return TakesLives(count) || Finishes(realCount) || TakesPlaces(count) ? PartsOf(count) : 1;
    }

    static int PartsOf(int count) => Math.Min(count / LongestPart, MostParts);

    /// <summary>Some of what is being built on the way.</summary>
    bool Finishes(int realCount) => allCitiesAndMoons(onlySettledMoons: false).Exists(city =>
        city.facilities.Exists(facility => facility.UnderWay is { Minutes: var left } && left * QVConstants.QVGameIncrementCountPerMin < realCount))
        || Array.Exists(orbit.Helpers, helper => helper.isActive() && helper.SecondsLeft() / QVConstants.QVGameIncrementTimeInterval < realCount);

    /// <summary>It will become unbearable outside.</summary>
    bool TakesLives(int count) =>
        Dangers().Any(danger => danger.Who == Endangered.People && danger.Minutes * QVConstants.QVGameIncrementCountPerMin < count);

    /// <summary>
    /// What goes on all the time, in the world and in all its places. Returns these, also those that are lost on the way. In hours one
    /// thing may balance another: sea and lava take nothing before all that changes the world has done so.
    /// </summary>
    List<QVCity> AdvancePart(int count, int realCount)
    {
        foreach (var helper in orbit.Helpers) helper.incrementWithCount(realCount);
        AddEffects(effects, count);
        money += Sum(effects.totalEffectForZone(Effect.Money), count);
        var places = allCitiesAndMoons(onlySettledMoons: false);
        foreach (var city in places) AdvanceCity(city, count, realCount);
        biomass += Sum(naturalBiomassGrowthRate(), count);

        if (orbit.hasBuiltSoletta) orbit.incrementSolettaWithCount(count);
        seaLevelCached.Clear(); // it may have changed since somebody asked
        if (isUsingBiospheres) biosphere.incrementWithCount(count, false);
        outlook.Clear();
        WatchOutposts();
        if (natives.villages.Count > 0) natives.IncrementWithCount(count);
        if (research.projects.Count > 0) research.IncrementWithCount(count);

        foreach (var city in places)
        {
            city.IncrementPopulationValues(count);
            WatchSeaAndLava(city, count);
        }
        CheckElevatorBase();
        return places;
    }

    /// <summary>Ends what a part of a step may have left: people without the home that they need, and figures beyond their bounds.</summary>
    void SetRight(List<QVCity> places, bool hasPlants, bool hasAnimals)
    {
        foreach (var city in places) CountPeople(city, hasAnimals);
        KeepWithinBounds(hasPlants);
        if (difficulty == QVGameDifficulty.Beginner) EndFlood();
        ForgetFigures(); // some were asked for before that
    }

    /// <summary>What a rate per minute comes to.</summary>
    internal static double Sum(double rate, int count) => rate / QVConstants.QVGameIncrementCountPerMin * count;

    /// <summary>The one call that may come from another thread.</summary>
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
    /// What is due acts at once, before the rest of the step, and what is due first acts first: no defence is in time because the
    /// game was closed.
    /// </summary>
    void AdvanceCountdowns(int count)
    {
        RKCountdown[] countdowns =
        [
            AdManager.Current.rewardTimer, trappistTimer, zorazovodTimer, worldkillerRescueTimer, worldkillerTimer,
            .. orbit.Constructions.Except(orbit.Helpers),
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
        ForgetLostCauses(isDisaster);
        var completed = currentMissions.FindAll(mission => mission.ShouldComplete());
        foreach (var mission in completed) Ashgrove.Log($"Completed Mission: {mission.title}");
        foreach (var mission in completed) mission.CompleteMission();
        if (IsLost && currentMissions is not [{ missionType: QVMissionType.StartNewGame }])
        {
            Tell(worldLost, NameWithin());
            ForgetMissions();
        }
        if (!isLTE || IsLost) SetPriority();
    }

    /// <summary>These values keep single precision only.</summary>
    void KeepWithinBounds(bool hasPlants)
    {
        if (airPressure <= 0) oxygenContent = 0;
        if (!hasPlants) biomass = 0;
        baseHeat = Math.Max((float)-naturalHeatFromPressure(), (float)baseHeat); // so that the world's heat is never below 0
        airPressure = Math.Max(0, (float)airPressure);
        oxygenContent = RKConstants.RKMinMax(0, oxygenContent, 1_000_000);
        baseSeaLevel = Math.Max(0, (float)baseSeaLevel);
        biomass = RKConstants.RKMinMax(0, biomass, QVConstants.QVGameMaximumBiomass(planetSize));
        money = Math.Max(0, (float)money);
    }

    /// <summary>For a world that comes back into play: finishes what should have been finished by now.</summary>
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
