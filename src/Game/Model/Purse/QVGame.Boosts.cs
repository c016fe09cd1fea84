namespace Verdanova.Game;

// For some hours mines or culture bring in more, or more children are born.
public sealed partial class QVGame
{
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

    /// <summary>What mines bring in is worked out anew.</summary>
    public void clearMineValueCaches()
    {
        foreach (var outpost in outposts)
            foreach (var mine in outpost.modules) mine.clearValueCaches();
    }
}
