namespace Verdanova.Game;

// The conditions in which plants and animals can live: heat in millikelvin, pressure in pascals, oxygen in parts per million.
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

    /// <summary>The temperature at which all water is liquid. Below it some water is ice, above it some is vapor.</summary>
    public const int PeakSeaHeat = 300000;

    /// <summary>The names of all playable worlds, and "Random" for a generated one.</summary>
    public static readonly IReadOnlyList<string> allPlanets = [.. StartingWorlds.All.Select(w => w.Name), "Random"];

    public static double QVToleranceFaunaBiomassMinimum(QVPlanetSize planetSize) =>
        QVGameMaximumBiomass(planetSize) * QVMinBiomassPercentForFauna;

    /// <summary>In megatonnes.</summary>
    public static double QVGameMaximumBiomass(QVPlanetSize planetSize) => (int)planetSize / 3f * 900000.0;

    /// <summary>Returns the scale of distances on the map: 1 on a planet of normal size, more on a smaller one.</summary>
    public static double QVPlanetSizeModifier(QVPlanetSize planetSize) => 3.0 / (int)planetSize;

    /// <summary>
    /// Returns how close a ratio is to its target: 1 for an exact match, 0 for the worst value between 0 and 1, and less than 0
    /// for anything further off.
    /// </summary>
    public static double QVRatioAccuracy(double ratio, double target)
    {
        var (r, t) = ((float)ratio, (float)target);
        return 1 - MathF.Abs(r - t) / MathF.Abs(t - MathF.Round(1 - t));
    }
}
