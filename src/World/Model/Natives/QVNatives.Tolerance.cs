using System.Numerics;

namespace Verdanova.World;

// How well the world in play still suits the species: 1 in the middle of what it can live in, 0 at its edges, less beyond.
public sealed partial class QVNatives
{
    public const float MinBiomassRatio = 0.3f;

    public double heatToleranceScore() => Score(heatTolerance, QVGame.Current.heat());
    public double pressureToleranceScore() => Score(pressureTolerance, QVGame.Current.airPressure);
    public double oxygenToleranceScore() => Score(oxygenTolerance, QVGame.Current.oxygenContent);
    public double waterToleranceScore() => Score(waterTolerance, QVGame.Current.seaLevel());

    /// <summary>That of the worst of them, never below 0.</summary>
    public double totalToleranceScore() => Math.Max(0, Math.Min(
        Math.Min(heatToleranceScore(), pressureToleranceScore()),
        Math.Min(oxygenToleranceScore(), waterToleranceScore())));

    /// <summary>What will be too much for them, or too little, in so many minutes.</summary>
    public QVFacilityZone[] Unbearable(double minutes = 0)
    {
        var world = QVGame.Current;
        var ahead = world.GetForecast();
        (QVFacilityZone Zone, Vector2 Band)[] needs =
        [
            (QVFacilityZone.Heat, heatTolerance), (QVFacilityZone.Pressure, pressureTolerance),
            (QVFacilityZone.Oxygen, oxygenTolerance), (QVFacilityZone.Water, waterTolerance),
        ];
        var zones = needs.Where(need => Score(need.Band, ahead.GetValue(minutes, need.Zone)) <= 0).Select(static need => need.Zone);
        return [.. zones, .. world.biomassRatio() <= MinBiomassRatio ? [QVFacilityZone.Biomass] : (QVFacilityZone[])[]];
    }

    static float Score(Vector2 band, double current)
    {
        var (value, width) = ((float)current, band.Y - band.X);
        if (width == 0) return value == band.X ? 1 : 0; // where there is no air, they are used to none
        return 1 - MathF.Abs(2 * (value - band.X) / width - 1);
    }
}
