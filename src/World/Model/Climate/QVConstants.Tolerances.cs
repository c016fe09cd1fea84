namespace Verdanova.World;

// The climate in which plants (flora) and animals (fauna) can live. Heat is in millikelvin, pressure in pascals, oxygen in parts
// per million.
public static partial class QVConstants
{
    public const int QVToleranceFloraHeatMinimum = 200000, QVToleranceFloraHeatMaximum = 374000;
    public const int QVToleranceFloraPressureMinimum = 10000, QVToleranceFloraPressureMaximum = 190000;
    public const int QVToleranceFloraOxygenMinimum = 100000, QVToleranceFloraOxygenMaximum = 320000;
    public const int QVToleranceFaunaHeatMinimum = 237000, QVToleranceFaunaHeatMaximum = 337000;
    public const int QVToleranceFaunaPressureMinimum = 50000, QVToleranceFaunaPressureMaximum = 150000;
    public const int QVToleranceFaunaOxygenMinimum = 180000, QVToleranceFaunaOxygenMaximum = 240000;

    /// <summary>The ideal values for people, which are also the goals of every faction except the Sons of Hephaestus.</summary>
    public const int IdealHeat = 287000, IdealPressure = 100000, IdealOxygen = 210000;

    /// <summary>
    /// 300 K, the only temperature at which all water is liquid. Below it some water is ice, above it some is vapor.
    /// </summary>
    public const int PeakSeaHeat = 300000;

    /// <summary>The names of all playable worlds, and "Random" for a generated one.</summary>
    public static readonly IReadOnlyList<string> allPlanets = [.. StartingWorlds.All.Select(w => w.Name), "Random"];

    public static double QVToleranceFaunaBiomassMinimum(QVPlanetSize planetSize) =>
        QVGameMaximumBiomass(planetSize) * QVMinBiomassPercentForFauna;

    /// <summary>Returns the biomass of a planet that is full of plants, in megatonnes.</summary>
    public static double QVGameMaximumBiomass(QVPlanetSize planetSize) => (int)planetSize / 3f * 900000.0;

    /// <summary>Returns the factor for sizes on the map: 1 on a planet of normal size, more on a smaller one.</summary>
    public static double QVPlanetSizeModifier(QVPlanetSize planetSize) => 3.0 / (int)planetSize;

    /// <summary>
    /// Returns how close a ratio is to its target: 1 if they are equal, 0 if the ratio is as far off as it can be between 0 and
    /// 1, and a negative number if it is even further off.
    /// </summary>
    public static double QVRatioAccuracy(double ratio, double target)
    {
        var worstRatio = MathF.Round(1 - (float)target); // 0 or 1, whichever is further from the target
        var distance = MathF.Abs((float)ratio - (float)target);
        var worstDistance = MathF.Abs((float)target - worstRatio);
        return 1 - distance / worstDistance;
    }
}
