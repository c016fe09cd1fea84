namespace Verdanova.World;

// Advances the world in steps. While the game is open, each step covers two seconds. An absence is covered by a single step.
public sealed partial class QVGame
{
    /// <summary>How far the lava has to rise before the globe is updated, as a share of the elevation range.</summary>
    const float VisibleLavaRise = 0.05f;

    /// <summary>The IDs of the cities that the next step removes from all trade routes.</summary>
    readonly List<string> removeCitiesFromTradeRoutes = [];

    /// <summary>Advances the world by the time that has passed since the last step.</summary>
    public void incrementResourcesFromLast()
    {
        var count = (int)Numbers.Round((float)SecondsSinceLastStep / QVConstants.QVGameIncrementTimeInterval);
        incrementResources(count * speedMultiplier, count);
    }

    /// <summary>Saves the world and advances it by one step, unless it is paused.</summary>
    /// <param name="iterationCount">The number of increments, multiplied by the game speed.</param>
    /// <param name="iterationsWithoutSpeedup">The number of increments in real time, which all countdowns use.</param>
    public void incrementResources(int iterationCount, int iterationsWithoutSpeedup)
    {
        AdoptNewVersion();
        var isRunning = iterationCount >= 1 && !paused;
        if (isRunning)
        {
            RemoveLostTradeRoutes();
            Save(); // before the time of the last step changes, so that this step is repeated if the game crashes
        }

        SetLastStepToNow();
        if (isRunning)
            SaveAfter(() => Advance(new(iterationCount, iterationsWithoutSpeedup)));
        else
            RunDownBoosts(Math.Min(iterationCount, iterationsWithoutSpeedup)); // even while paused, but not at high speed
        shareOfStepWithBoost = default; // boosts that ran out during this step don't affect the next one
    }

    /// <summary>Updates a world that was last played with another version of the game.</summary>
    void AdoptNewVersion()
    {
        MigratePoints();
        if (latestVersion == Device.Version) return;

        ForgetMissions();
        latestVersion = Device.Version;
    }

    /// <summary>Runs one step: advances the world, tells the player what has changed, and clamps all values.</summary>
    void Advance(StepLength step)
    {
        PrepareAnnouncements(step);
        var moneyBefore = money;
        var cityCountBefore = cities.Count;

        increments += step.World;
        if (StepLength.IsLong(step.Real))
            incrementsAway += step.World;

        var start = Time.UtcNow.AddSeconds(-step.Real * QVConstants.QVGameIncrementTimeInterval);
        var run = new SimulationRun(this, step, start);
        AdvanceUntilImpact(run);
        AdvanceCountdowns(step.Real);
        run.UpdateMines(); // an asteroid may have destroyed some
        var hadHiddenOceans = deservesWaterWarning();
        AdvanceInParts(run, end: step.World);

        var supportsFlora = canSupportFlora();
        var supportsFauna = canSupportFauna();
        var hasLostFlora = couldSupportFlora && !supportsFlora;
        var hasLostFauna = couldSupportFauna && !supportsFauna;
        var hasLostCities = cities.Count < cityCountBefore;
        var hasLostAnything = hasLostFlora || hasLostFauna || hasLostCities; // the forecast still warns of that
        var isNewMinute = increments % IncrementsPerMinute < step.World; // always true after steps of a minute or more
        if (hasLostAnything || isNewMinute)
            ForgetForecast();
        ClearValueCaches(); // some values were cached before the step

        AnnounceHabitability(supportsFlora, supportsFauna, run.Deaths);
        AnnounceExtinctions();
        ShowWarnings();
        AnnounceParadise();
        if (!hadHiddenOceans && deservesWaterWarning())
            Announce(News.HiddenOceans, WorldNameInSentence());

        money = Math.Max(0, money);
        WelcomeBack(money - moneyBefore, step.Real);
        AdvanceMissions(isDisaster: hasLostCities || hasLostFauna || run.Deaths >= 1);
        if (IsInPlay)
        {
            eris.countdown.incrementWithCount(step.Real); // the time until the next random event
            AdManager.Current.rewardTimer.incrementWithCount(step.Real); // the time until the next video with a reward
        }
        if (isLTE)
            limitedTimeEvent?.Increment();

        EnforceLimits(run.Places, supportsFlora, supportsFauna);
        AnnounceAbandonedCities(havePeopleDied: run.Deaths >= 1);
        QVArchiver.DeliverDailyRewards();
        couldSupportFlora = supportsFlora;
        couldSupportFauna = supportsFauna;
        RefreshLavaIfRisen();
    }

    /// <summary>
    /// Remembers the state of the world before its first step since it was created or loaded, so that changes can be announced.
    /// Also makes sure that a player who was away for an hour or more sees all warnings that still apply.
    /// </summary>
    void PrepareAnnouncements(StepLength step)
    {
        if (step.Real >= IncrementsPerHour)
            RepeatWarnings();
        wasParadise ??= IsParadiseNow;
        livingSpecies ??= biosphere.Living;
    }

    void RefreshLavaIfRisen()
    {
        var lavaLevel = lavaRatio();
        if (lavaLevel > highestLavaPercentage + VisibleLavaRise)
            UserInterface.Current.RefreshLava(this, (float)lavaLevel);
    }

    /// <summary>
    /// If an asteroid may hit the world during an absence, advances the world until just before that. This way, whatever the
    /// asteroid destroys counts until then.
    /// </summary>
    void AdvanceUntilImpact(SimulationRun run)
    {
        if (run.MomentBeforeImpact is not { } momentBeforeImpact) return;

        AdvanceInParts(run, momentBeforeImpact);
        run.EnforceLimits();
    }

    /// <summary>
    /// Advances the climate, all places, and mines until a given moment. The caller has to enforce the limits afterward.
    /// </summary>
    /// <param name="end">In increments from the start of the run.</param>
    void AdvanceInParts(SimulationRun run, int end)
    {
        var increments = end - run.Elapsed;
        StartCountingNewborns();
        run.AdvancePart();
        while (run.Elapsed < end)
        {
            run.EnforceLimits();
            run.AdvancePart();
        }
        StopCountingNewborns();
        RestoreGovernors();
        ExtractOre(increments);
    }

    /// <summary>
    /// Makes people who are born from now on neither eat nor have children, as long as <see cref="QVCity.Newborns"/> counts them.
    /// This way, it makes no difference into how many parts a step is divided.
    /// </summary>
    void StartCountingNewborns()
    {
        foreach (var city in allCitiesAndMoons(onlySettledMoons: false))
            city.Newborns = 0;
    }

    void StopCountingNewborns()
    {
        foreach (var city in allCitiesAndMoons(onlySettledMoons: false))
            city.Newborns = null;
    }

    /// <summary>
    /// Advances the climate and all places. The sea and lava destroy places only after all other changes to the climate, because
    /// these can cancel each other out.
    /// </summary>
    /// <returns>All cities and moon bases, including those that were lost.</returns>
    List<QVCity> AdvanceClimateAndPlaces(StepLength part)
    {
        var places = allCitiesAndMoons(onlySettledMoons: false);
        foreach (var construction in orbit.ClimateConstructions)
            construction.incrementWithCount(part.Real);
        foreach (var city in places)
            AdvanceConstruction(city, part.Real);
        AdvanceClimateAndLife(part.World);

        RemoveLostOutposts();
        if (natives.villages.Count > 0)
            natives.IncrementWithCount(part.World);
        if (research.projects.Count > 0)
            research.IncrementWithCount(part.World);
        foreach (var city in places)
            ApplySeaAndLava(city, part.World);
        RemoveElevatorWithoutBase();
        return places;
    }

    /// <summary>
    /// Advances the climate, species, and population. When the player skips hours, only this method is called, so that everything
    /// else stands still.
    /// </summary>
    void AdvanceClimateAndLife(int increments)
    {
        var heatBefore = heat();
        ApplySteadyGrowth(city: null, increments); // the growth outside cities
        var places = allCitiesAndMoons(onlySettledMoons: false);
        foreach (var city in places)
            ApplySteadyGrowth(city, increments);
        biomass += Accumulate(naturalBiomassGrowthRate(), increments); // after all other changes of the biomass

        if (orbit.hasBuiltSoletta)
            orbit.AdvanceSoletta(increments, otherChange: heat() - heatBefore);
        seaLevelCached.Clear();
        if (isUsingBiospheres)
            biosphere.incrementWithCount(increments, isFastForward: false);

        foreach (var city in places)
            city.IncrementPopulationValues(increments);
    }

    /// <summary>
    /// Removes people who need a home but have none, clamps all values, and restores flooded land for beginners.
    /// </summary>
    void EnforceLimits(List<QVCity> places, bool supportsFlora, bool supportsFauna)
    {
        foreach (var city in places)
            UpdateInhabitants(city, supportsFauna);
        EnforceClimateLimits(supportsFlora);
    }

    /// <summary>Clamps all values, and restores flooded land for beginners.</summary>
    internal void EnforceClimateLimits(bool supportsFlora)
    {
        ClampValues(supportsFlora);
        if (difficulty == QVGameDifficulty.Beginner)
            RestoreFloodedLand();
        ClearValueCaches(); // some values were cached before these corrections
    }

    /// <summary>Converts a rate per minute into the change over a number of increments.</summary>
    internal static double Accumulate(double rate, int increments) => rate / QVConstants.QVGameIncrementCountPerMin * increments;

    /// <summary>
    /// Makes the next step remove a city from all trade routes. Unlike all other methods of the world, this one can be called
    /// from any thread.
    /// </summary>
    public void RemoveCityFromTradeRoutes(string cityId)
    {
        lock (removeCitiesFromTradeRoutes)
            removeCitiesFromTradeRoutes.Add(cityId);
    }

    void RemoveLostTradeRoutes()
    {
        lock (removeCitiesFromTradeRoutes)
        {
            foreach (var city in cities)
            {
                foreach (var id in removeCitiesFromTradeRoutes)
                    city.tradeRoutes.Remove(id);
            }
            removeCitiesFromTradeRoutes.Clear();
        }
    }

    /// <summary>
    /// Advances the countdowns of special events and all satellites except <see cref="QVOrbit.ClimateConstructions"/>, in the
    /// order in which they end. Otherwise, after an absence, a planetary defense that was finished too late could count as
    /// finished in time.
    /// </summary>
    void AdvanceCountdowns(int realIncrements)
    {
        RKCountdown[] countdowns =
        [
            trappistTimer, zorazovodTimer, worldkillerRescueTimer, worldkillerTimer,
            .. orbit.Constructions.Except(orbit.ClimateConstructions),
        ];
        foreach (var countdown in countdowns.OrderBy(static countdown => countdown.SecondsToFire))
            countdown.incrementWithCount(realIncrements);
    }

    /// <summary>
    /// Removes obsolete missions, completes those whose goal is reached, and tells the player if the world is lost.
    /// </summary>
    /// <param name="isDisaster">Whether cities were lost, people died, or living outside became impossible in this step.</param>
    void AdvanceMissions(bool isDisaster)
    {
        if (HasAnnouncedLoss && !IsLost)
            ForgetMissions(); // there is land again, or people have settled on a moon
        RemoveObsoleteMissions(isDisaster);
        var completed = currentMissions.FindAll(static mission => mission.ShouldComplete());
        foreach (var mission in completed)
            Ashgrove.Log($"Completed Mission: {mission.title}");
        foreach (var mission in completed)
            mission.CompleteMission();

        if (IsLost && !HasAnnouncedLoss)
        {
            Announce(News.WorldLost, WorldNameInSentence());
            ForgetMissions();
        }
        if (!isLTE || IsLost)
            UpdateMostImportantMission();
    }

    /// <summary>
    /// Clamps all values to their valid ranges. They aren't rounded, because a step often changes them by less than one
    /// millionth.
    /// </summary>
    void ClampValues(bool supportsFlora)
    {
        if (airPressure <= 0)
            oxygenContent = 0;
        if (!supportsFlora)
            biomass = 0;
        baseHeat = Math.Max(-naturalHeatFromPressure(), baseHeat); // so that heat() is never below 0
        airPressure = Math.Max(0, airPressure);
        oxygenContent = Math.Clamp(oxygenContent, 0, 1_000_000);
        baseSeaLevel = Math.Max(0, baseSeaLevel);
        biomass = Math.Clamp(biomass, 0, QVConstants.QVGameMaximumBiomass(planetSize));
        money = Math.Max(0, money);
    }

    /// <summary>Finishes all construction and upgrades whose time is up.</summary>
    public void checkForCompletedConstruction()
    {
        foreach (var facility in cities.SelectMany(city => city.facilities))
        {
            if (IsOverdue(facility.constructionTimer))
                facility.finishConstruction();
            if (IsOverdue(facility.upgradeTimer))
                facility.finishUpgrade();
        }

        static bool IsOverdue(RKCountdown timer) => timer.isActive() && timer.nextFireDate().TimeIntervalSinceNow() <= 0;
    }
}
