namespace Verdanova.Game;

public static partial class QVConstants
{
    public static string QVFormatOrvexPointsWithPlus(double x) => Plus(x) + QVFormatOrvexPoints(x);

    public static long QVFormatIncrementsToYear(long increments) => increments / 365;

    /// <summary>Seconds between offers of a rewarded video, and by how many they vary.</summary>
    public static int QVRewardTimerInterval() => NXUtils.GetValue(VNRemoteResources.Instance.Ads, "ad_time_interval", 90);

    public static int QVRewardTimerIntervalVariance() => NXUtils.GetValue(VNRemoteResources.Instance.Ads, "ad_time_variance", 60);
}
