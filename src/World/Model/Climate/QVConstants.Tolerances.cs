namespace Verdanova.World;

// Defines the climate in which plants (flora) and animals (fauna) can live. Heat is in millikelvin, pressure in pascals, and
// oxygen in parts per million.
public static partial class QVConstants
{
    public const int QVToleranceFloraHeatMinimum = 200000, QVToleranceFloraHeatMaximum = 374000;
    public const int QVToleranceFloraPressureMinimum = 10000, QVToleranceFloraPressureMaximum = 190000;
    public const int QVToleranceFloraOxygenMinimum = 100000, QVToleranceFloraOxygenMaximum = 320000;
    public const int QVToleranceFaunaHeatMinimum = 237000, QVToleranceFaunaHeatMaximum = 337000;
    public const int QVToleranceFaunaPressureMinimum = 50000, QVToleranceFaunaPressureMaximum = 150000;
    public const int QVToleranceFaunaOxygenMinimum = 180000, QVToleranceFaunaOxygenMaximum = 240000;

    /// <summary>The ideal climate for people, which is also the goal of every faction except the Sons of Hephaestus.</summary>
    public const int IdealHeat = 287000, IdealPressure = 100000, IdealOxygen = 210000;

    /// <summary>
    /// 300 K, the only temperature at which all water is liquid. Below that, some water is ice. Above that, some is vapor.
    /// </summary>
    public const int PeakSeaHeat = 300000;

    /// <summary>The names of all playable worlds, and "Random" for a generated world.</summary>
    public static readonly IReadOnlyList<string> allPlanets = [.. StartingWorlds.All.Select(w => w.Name), "Random"];

    public static double QVToleranceFaunaBiomassMinimum(QVPlanetSize planetSize) =>
        QVGameMaximumBiomass(planetSize) * QVMinBiomassPercentForFauna;

    /// <summary>Returns the maximum biomass of a planet, in millions of metric tons.</summary>
    public static double QVGameMaximumBiomass(QVPlanetSize planetSize) => (int)planetSize / 3f * 900000.0;

    /// <summary>
    /// Returns the factor for sizes and distances on the map: 1 for a planet of normal size, more for smaller planets, and less
    /// for larger ones.
    /// </summary>
    public static double QVPlanetSizeModifier(QVPlanetSize planetSize) => 3.0 / (int)planetSize;

    /// <summary>
    /// Returns how close a ratio is to its target: 1 if they are equal, and 0 if the ratio is as far off as possible within the
    /// range from 0 to 1. The result is negative if the ratio is even farther off.
    /// </summary>
    public static double QVRatioAccuracy(double ratio, double target)
    {
        var worstRatio = MathF.Round(1 - (float)target); // 0 or 1, whichever is farther from the target
        var distance = MathF.Abs((float)ratio - (float)target);
        var worstDistance = MathF.Abs((float)target - worstRatio);
        return 1 - distance / worstDistance;
    }
}
