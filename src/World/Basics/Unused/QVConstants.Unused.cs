namespace Verdanova.World;

public static partial class QVConstants
{
    public static string QVFormatOrvexPointsWithPlus(double x) => GetPlus(x) + QVFormatOrvexPoints(x);

    public static long QVFormatIncrementsToYear(long increments) => increments / 365;
}
