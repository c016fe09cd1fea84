namespace Verdanova.Game;

// Where plants and animals can live: heat in millikelvin, pressure in pascal, oxygen in parts per million.
public static partial class QVConstants
{
    public const int QVToleranceFloraHeatMinimum = 200000, QVToleranceFloraHeatMaximum = 374000;
    public const int QVToleranceFloraPressureMinimum = 10000, QVToleranceFloraPressureMaximum = 190000;
    public const int QVToleranceFloraOxygenMinimum = 100000, QVToleranceFloraOxygenMaximum = 320000;
    public const int QVToleranceFaunaHeatMinimum = 237000, QVToleranceFaunaHeatMaximum = 337000;
    public const int QVToleranceFaunaPressureMinimum = 50000, QVToleranceFaunaPressureMaximum = 150000;
    public const int QVToleranceFaunaOxygenMinimum = 180000, QVToleranceFaunaOxygenMaximum = 240000;

    /// <summary>What people are used to, and all factions but one want to have.</summary>
    public const int IdealHeat = 287000, IdealPressure = 100000, IdealOxygen = 210000;

    /// <summary>At this heat all water is liquid: below there is ice, above vapour.</summary>
    public const int SeaHeat = 300000;

    /// <summary>All that can be played: the named worlds, and one that is drawn.</summary>
    public static readonly IReadOnlyList<string> allPlanets = [.. StartingWorlds.All.Select(w => w.Name), "Random"];

    public static double QVToleranceFaunaBiomassMinimum(QVPlanetSize planetSize) =>
        QVGameMaximumBiomass(planetSize) * QVMinBiomassPercentForFauna;

    /// <summary>In megatonnes.</summary>
    public static double QVGameMaximumBiomass(QVPlanetSize planetSize) => (int)planetSize / 3f * 900000.0;

    /// <summary>Distances on the map count more on small worlds.</summary>
    public static double QVPlanetSizeModifier(QVPlanetSize planetSize) => 3.0 / (int)planetSize;

    /// <summary>1 at the target, 0 at the farther end of 0 to 1, and below 0 beyond.</summary>
    public static double QVRatioAccuracy(double ratio, double target)
    {
        var (r, t) = ((float)ratio, (float)target);
        return 1 - MathF.Abs(r - t) / MathF.Abs(t - MathF.Round(1 - t));
    }
}
