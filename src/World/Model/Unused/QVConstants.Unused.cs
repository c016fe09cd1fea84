namespace Verdanova.World;

// The sea levels at which plants and animals thrive on the world in play.
public static partial class QVConstants
{
    public static double QVToleranceFloraWaterMinimum() => QVGame.Current.GetFloraRange(QVFacilityZone.Water).Min;
    public static double QVToleranceFloraWaterMaximum() => QVGame.Current.GetFloraRange(QVFacilityZone.Water).Max;
    public static double QVToleranceFaunaWaterMinimum() => QVGame.Current.GetFaunaRange(QVFacilityZone.Water).Min;
    public static double QVToleranceFaunaWaterMaximum() => QVGame.Current.GetFaunaRange(QVFacilityZone.Water).Max;
}
