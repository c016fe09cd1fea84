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
    /// Returns for how long the power boost of a governor strengthens a city after a given moment, in increments. At high speed,
    /// this is a multiple of the real time.
    /// </summary>
    /// <param name="start">Now, or the beginning of a step.</param>
    int CountBoostedIncrements(QVGovernor governor, DateTime start)
    {
        var duration = governor.PowerBoostDuration();
        var secondsLeft = (governor.powerBoostUntil - start).TotalSeconds;

        // The boost can have begun after the start, because the player may have used it between the last step and leaving. If it
        // began more than a minute later, the player was in another world, where nobody could warn them of what it does here.
        var isFromOtherWorld = secondsLeft > duration + ShortestAbsence;
        if (secondsLeft <= 0 || isFromOtherWorld) return 0;

        var increments = Math.Ceiling(Math.Min(secondsLeft, duration) / QVConstants.QVGameIncrementTimeInterval);
        return (int)increments * speedMultiplier;
    }

    /// <summary>Makes all cities ignore power boosts until <see cref="RestoreGovernors"/> is called.</summary>
    void SuspendPowerBoosts()
    {
        ClearFacilityCaches(); // the cached effects may include a boost that has just run out
        foreach (var city in allCitiesAndMoons(onlySettledMoons: false))
            city.AssumePowerBoost(isActive: false);
    }

    /// <summary>Makes all cities use their real governors again.</summary>
    void RestoreGovernors()
    {
        foreach (var city in allCitiesAndMoons(onlySettledMoons: false))
            city.AssumedGovernor = null;
    }

    /// <summary>Clears the cached effects of all facilities.</summary>
    void ClearFacilityCaches()
    {
        foreach (var city in allCitiesAndMoons(onlySettledMoons: false))
            city.ClearFacilityCaches();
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
