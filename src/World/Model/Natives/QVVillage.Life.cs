namespace Verdanova.World;

// How a village changes over time. Rates are per minute.
public sealed partial class QVVillage
{
    /// <summary>The happiness below which the villagers end their trade treaty.</summary>
    const float MinTradeHappiness = 0.3f;

    /// <summary>
    /// The population at which a village stops growing. Without a limit, the income from its trade treaty would become infinite
    /// in an absence of several years.
    /// </summary>
    const double MaxPopulation = 100_000_000_000;

    /// <summary>
    /// Returns how happy the villagers are, from 0 to 1. It depends on how the player treats them and, unless they have a dome,
    /// on how well the climate suits them.
    /// </summary>
    public float happiness() => hasDome ? baseHappiness : baseHappiness * (float)World.natives.totalToleranceScore();

    /// <summary>
    /// Returns what will force the villagers to leave within a day, soonest first. If it is the sea, only that.
    /// </summary>
    public List<QVGame.Danger> FindThreats()
    {
        var forecast = World.GetForecast();
        var floods = World.FindFloodedVillages(forecast).FindAll(danger => danger.Place == this);
        if (floods.Count > 0) return floods;
        return hasDome ? [] : World.natives.FindDangers(forecast, QVGame.MinutesPerDay);
    }

    /// <summary>Returns the population growth. It is negative during a plague.</summary>
    public double naturalPopulationGrowthRate()
    {
        var healthFactor = hasPlague ? -3 : 1;
        return population * QVConstants.QVNativePopulationNaturalGrowthRate * (int)techLevel * healthFactor;
    }

    public double TradeTreatyRevenue() => population * 0.00001 * (int)techLevel;

    public void changePopulation(double amount) => population = Math.Max(0, population + amount);

    // The results can be outside the range from 0 to 1 until the next step clamps them.
    public void ChangeHappiness(float amount) => baseHappiness += amount;
    public void ChangeFamiliarity(float amount) => familiarity += amount;

    /// <summary>Advances the village and its mission. If nobody can live here anymore, removes the village.</summary>
    public void IncrementWithCount(int iterationCount)
    {
        currentMission?.missionTimer.incrementWithCount(iterationCount);

        if (happiness() < MinTradeHappiness)
            hasTradeTreaty = false;
        ApplyPopulationGrowth(iterationCount);
        World.RemoveVillageIfUninhabitable(this);
        baseHappiness = Math.Clamp(baseHappiness, 0, 1);
        familiarity = Math.Clamp(familiarity, 0, 1);
    }

    void ApplyPopulationGrowth(int iterationCount)
    {
        var growthPerIncrement = QVGame.Accumulate(naturalPopulationGrowthRate(), increments: 1);
        if (growthPerIncrement >= 0)
        {
            population = Math.Min(population + growthPerIncrement * iterationCount, MaxPopulation);
            return;
        }

        // The population shrinks by the same share in every increment, so that some people survive a plague even in a long step.
        var remainingShare = Math.Max(0, 1 + growthPerIncrement / population);
        population *= Math.Pow(remainingShare, iterationCount);
    }

    /// <summary>
    /// Removes the village from the world. Cancels the mission in progress there, and those that would resettle the people of
    /// other villages to it.
    /// </summary>
    public void Remove()
    {
        if (!World.natives.villages.Remove(this)) return;

        World.natives.extinctVillages.AddIfAbsent(this);
        UserInterface.Current.RefreshCityLights();
        RunningMission?.CancelMission();
        foreach (var village in World.natives.villages)
        {
            if (village.RunningMission?.targetVillageID == siteID)
                village.RunningMission.CancelMission();
        }
        NSNotificationCenter.postNotification(QVConstants.QVNotificationSiteRemoved);
    }

    /// <summary>Marks the village as contacted, unless it already is.</summary>
    /// <param name="isCelebrated">
    /// Whether to announce the contact as news. <c>false</c> if another notice tells the player how it came about, which may be
    /// bad news.
    /// </param>
    public void FirstContact(bool isCelebrated = true)
    {
        if (hasBeenContacted) return;

        hasBeenContacted = true;
        hasBeenScouted = true;
        ChangeFamiliarity(0.05f);
        firstContacted = World.currentYear();
        if (isCelebrated)
            World.AnnounceFirstContact(this);
        effects.addEntryWithEffects(QVLocalization.stringForKey("First Contact: %@", QVGame.FormatYear(firstContacted)), new());
        Tracking.Log("NATIVES: First Contact");
    }

    /// <summary>Founds another village with the same culture. Returns null if no free place was found.</summary>
    public QVVillage? FoundChildVillage()
    {
        if (World.natives.FoundVillage(World, QVNatives.PickPlaces().Take(15)) is not { } child) return null;

        child.techLevel = techLevel;
        child.aggressionLevel = aggressionLevel;
        child.religionType = religionType;
        child.socialStructure = socialStructure;
        child.governmentStructure = governmentStructure;
        child.scientificName = scientificName;
        child.baseHappiness = baseHappiness;

        child.originalPopulation = Math.Max((float)population * 0.1f, 10);
        child.population = child.originalPopulation;

        child.effects.addEntryWithEffects(
            QVLocalization.stringForKey("%@: Founded by %@", QVGame.FormatYear(World.currentYear()), name), new());
        return child;
    }
}
