namespace Verdanova.World;

// Boosts increase the income from mines or culture, or the birth rate, for a few hours of the world's time. The power boosts of
// governors run in real time instead.
public sealed partial class QVGame
{
    /// <summary>For each boost that runs out during the current step, the share of the step that it lasted.</summary>
    (double Mine, double Culture, double Birthrate) shareOfStepWithBoost;

    // The factors for boosted rates. A boost that runs out during a step counts for a share of it, so that the player
    // loses nothing by being away.
    internal double MineBoost => GetBoostFactor(mineBoostSecondsRemaining, mineBoostFactor, shareOfStepWithBoost.Mine);
    internal double CultureBoost =>
        GetBoostFactor(cultureBoostSecondsRemaining, cultureBoostFactor, shareOfStepWithBoost.Culture);
    internal double BirthrateBoost =>
        GetBoostFactor(birthrateBoostSecondsRemaining, birthrateBoostFactor, shareOfStepWithBoost.Birthrate);

    /// <summary>The maximum duration of a boost, in seconds.</summary>
    public static int LongestBoost => VNRemoteResources.Instance.Ads.Get<int>("boost_maximum_hours") * 3600;

    /// <summary>Returns the remaining seconds of a boost. For a boost of mines and culture, the longer time counts.</summary>
    public int BoostLeft(AdReward boost) => boost switch
    {
        AdReward.CreditBoostMines => mineBoostSecondsRemaining,
        AdReward.CreditBoostCulture => cultureBoostSecondsRemaining,
        AdReward.CreditBoostBoth => Math.Max(mineBoostSecondsRemaining, cultureBoostSecondsRemaining),
        AdReward.BirthrateBoost => birthrateBoostSecondsRemaining,
        _ => 0,
    };

    /// <summary>Extends a boost by one hour, up to the maximum duration.</summary>
    public void Boost(AdReward boost)
    {
        if (boost is AdReward.CreditBoostMines or AdReward.CreditBoostBoth)
            Extend(ref mineBoostSecondsRemaining);
        if (boost is AdReward.CreditBoostCulture or AdReward.CreditBoostBoth)
            Extend(ref cultureBoostSecondsRemaining);
        if (boost is AdReward.BirthrateBoost)
            Extend(ref birthrateBoostSecondsRemaining);
        clearMineValueCaches();

        static void Extend(ref int seconds) => seconds = Math.Clamp(seconds + 3600, 0, LongestBoost);
    }

    /// <summary>Reduces the remaining time of all boosts, even while the world is paused.</summary>
    void RunDownBoosts(int increments)
    {
        shareOfStepWithBoost.Mine = RunDownBoost(ref mineBoostSecondsRemaining, increments);
        shareOfStepWithBoost.Culture = RunDownBoost(ref cultureBoostSecondsRemaining, increments);
        shareOfStepWithBoost.Birthrate = RunDownBoost(ref birthrateBoostSecondsRemaining, increments);
    }

    /// <summary>
    /// Reduces the remaining time of a boost, and returns the share of the step in which the boost lasted. The increment in which
    /// a boost runs out doesn't benefit from it.
    /// </summary>
    static double RunDownBoost(ref int secondsLeft, int increments)
    {
        const int SecondsPerIncrement = QVConstants.QVGameIncrementTimeInterval;
        var boostedIncrements = (secondsLeft - 1) / SecondsPerIncrement;
        secondsLeft = (int)Math.Max(0, secondsLeft - (long)SecondsPerIncrement * increments);
        return boostedIncrements / Math.Max(1.0, increments);
    }

    /// <summary>
    /// Makes cities ignore the power boosts of governors that are shorter than a given time, until
    /// <see cref="ResumePowerBoosts"/> is called. Otherwise, ten minutes could count for days.
    /// </summary>
    /// <param name="shorterThan">In increments of real time.</param>
    void SuspendPowerBoosts(int shorterThan) => SuspendPowerBoosts(governor =>
        governor.PowerBoostDuration() / QVConstants.QVGameIncrementTimeInterval < shorterThan);

    /// <summary>Makes the cities of a forecast ignore the power boosts that have run out by then.</summary>
    /// <param name="elapsed">The time since the start of the forecast, in increments.</param>
    void EndPowerBoosts(int elapsed) => SuspendPowerBoosts(governor => CountBoostedIncrements(governor) <= elapsed);

    /// <summary>
    /// Returns for how long a governor's power boost still affects the world. At high speed, this is a multiple of the real time.
    /// </summary>
    int CountBoostedIncrements(QVGovernor governor) => governor.BoostedIncrementsLeft * speedMultiplier;

    void SuspendPowerBoosts(Predicate<QVGovernor> condition)
    {
        foreach (var city in allCitiesAndMoons(onlySettledMoons: false))
        {
            var governor = city.Governor();
            if (governor.IsPowerActive() && condition(governor))
                city.AssumedGovernor = new(governor.type) { level = governor.level };
            city.ClearFacilityCaches(); // the cached effects may include a boost
        }
    }

    void ResumePowerBoosts()
    {
        foreach (var city in allCitiesAndMoons(onlySettledMoons: false))
        {
            if (city.AssumedGovernor == null) continue;

            city.AssumedGovernor = null;
            city.ClearFacilityCaches();
        }
    }

    static double GetBoostFactor(int secondsLeft, double factor, double shareOfStep) =>
        secondsLeft > 0 ? factor : 1 + (factor - 1) * shareOfStep;

    /// <summary>Clears the cached income of all mines.</summary>
    public void clearMineValueCaches()
    {
        foreach (var outpost in outposts)
        {
            foreach (var mine in outpost.modules)
                mine.clearValueCaches();
        }
    }
}
