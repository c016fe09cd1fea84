namespace Verdanova.World;

// For some hours mines or culture bring in more, or more children are born.
public sealed partial class QVGame
{
    /// <summary>Those that run out in the step under way, by the part of it that they have lasted.</summary>
    (double Mine, double Culture, double Birthrate) endingBoosts;

    // What they make of a rate: nobody loses the rest of a boost by being away when it ends.
    internal double MineBoost => Factor(mineBoostSecondsRemaining, mineBoostFactor, endingBoosts.Mine);
    internal double CultureBoost => Factor(cultureBoostSecondsRemaining, cultureBoostFactor, endingBoosts.Culture);
    internal double BirthrateBoost => Factor(birthrateBoostSecondsRemaining, birthrateBoostFactor, endingBoosts.Birthrate);

    /// <summary>In seconds.</summary>
    public static int LongestBoost => NXUtils.GetValue(VNRemoteResources.Instance.Ads, "boost_maximum_hours", 12) * 3600;

    /// <summary>In seconds; of two boosts together, that of the longer one.</summary>
    public int BoostLeft(AdReward boost) => boost switch
    {
        AdReward.CreditBoostMines => mineBoostSecondsRemaining,
        AdReward.CreditBoostCulture => cultureBoostSecondsRemaining,
        AdReward.CreditBoostBoth => Math.Max(mineBoostSecondsRemaining, cultureBoostSecondsRemaining),
        AdReward.BirthrateBoost => birthrateBoostSecondsRemaining,
        _ => 0,
    };

    /// <summary>An hour more of it.</summary>
    public void Boost(AdReward boost)
    {
        if (boost is AdReward.CreditBoostMines or AdReward.CreditBoostBoth) Extend(ref mineBoostSecondsRemaining);
        if (boost is AdReward.CreditBoostCulture or AdReward.CreditBoostBoth) Extend(ref cultureBoostSecondsRemaining);
        if (boost is AdReward.BirthrateBoost) Extend(ref birthrateBoostSecondsRemaining);
        clearMineValueCaches();

        static void Extend(ref int seconds) => seconds = Math.Clamp(seconds + 3600, 0, LongestBoost);
    }

    /// <summary>Also while the world is paused. The increment in which a boost runs out has none of it.</summary>
    void RunDownBoosts(int count)
    {
        const int Length = QVConstants.QVGameIncrementTimeInterval;
        endingBoosts = (RunDown(ref mineBoostSecondsRemaining), RunDown(ref cultureBoostSecondsRemaining),
            RunDown(ref birthrateBoostSecondsRemaining));

        double RunDown(ref int seconds)
        {
            var boosted = (seconds - 1) / Length;
            seconds = (int)Math.Max(0, seconds - (long)Length * count);
            return boosted / Math.Max(1.0, count);
        }
    }

    static double Factor(int secondsLeft, double factor, double lastPart) => secondsLeft > 0 ? factor : 1 + (factor - 1) * lastPart;

    /// <summary>What mines bring in is worked out anew.</summary>
    public void clearMineValueCaches()
    {
        foreach (var outpost in outposts)
            foreach (var mine in outpost.modules) mine.clearValueCaches();
    }
}
