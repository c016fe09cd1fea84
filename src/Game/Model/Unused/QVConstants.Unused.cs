namespace Verdanova.Game;

// On the world in play.
public static partial class QVConstants
{
    public static double QVToleranceFloraWaterMinimum() => QVGame.Current.Flora(QVFacilityZone.Water).Min;
    public static double QVToleranceFloraWaterMaximum() => QVGame.Current.Flora(QVFacilityZone.Water).Max;
    public static double QVToleranceFaunaWaterMinimum() => QVGame.Current.Fauna(QVFacilityZone.Water).Min;
    public static double QVToleranceFaunaWaterMaximum() => QVGame.Current.Fauna(QVFacilityZone.Water).Max;
}
