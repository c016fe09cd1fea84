using System.Numerics;

namespace Verdanova.World;

// How well the current world suits the natives. A score is 1 in the middle of what they tolerate, 0 at both ends, and less than 0
// outside.
public sealed partial class QVNatives
{
    public const float MinBiomassRatio = 0.3f;

    public double heatToleranceScore() => Score(heatTolerance, QVGame.Current.heat());
    public double pressureToleranceScore() => Score(pressureTolerance, QVGame.Current.airPressure);
    public double oxygenToleranceScore() => Score(oxygenTolerance, QVGame.Current.oxygenContent);
    public double waterToleranceScore() => Score(waterTolerance, QVGame.Current.seaLevel());

    /// <summary>Returns the lowest of the four scores, but never less than 0.</summary>
    public double totalToleranceScore() => Math.Max(0, Math.Min(
        Math.Min(heatToleranceScore(), pressureToleranceScore()),
        Math.Min(oxygenToleranceScore(), waterToleranceScore())));

    /// <summary>
    /// Returns the values that will be too high or too low for the natives in the given number of minutes. For biomass, only the
    /// current value is checked.
    /// </summary>
    public QVFacilityZone[] FindDeadlyZones(double minutes = 0)
    {
        var world = QVGame.Current;
        var ahead = world.GetForecast();
        (QVFacilityZone Zone, Vector2 Band)[] needs =
        [
            (QVFacilityZone.Heat, heatTolerance), (QVFacilityZone.Pressure, pressureTolerance),
            (QVFacilityZone.Oxygen, oxygenTolerance), (QVFacilityZone.Water, waterTolerance),
        ];
        var zones = needs.Where(need => Score(need.Band, ahead.GetValue(minutes, need.Zone)) <= 0)
            .Select(static need => need.Zone);
        return [.. zones, .. world.biomassRatio() <= MinBiomassRatio ? [QVFacilityZone.Biomass] : (QVFacilityZone[])[]];
    }

    static float Score(Vector2 band, double current)
    {
        var value = (float)current;
        var width = band.Y - band.X;
        if (width == 0) return value == band.X ? 1 : 0; // for example, natives of a world without air don't tolerate any
        return 1 - MathF.Abs(2 * (value - band.X) / width - 1);
    }
}
