using System.Numerics;

namespace Verdanova.World;

// How well the world suits its natives. A score is 1 in the middle of what they tolerate, 0 at both ends, and less than 0
// outside.
public sealed partial class QVNatives
{
    public const float MinBiomassRatio = 0.3f;

    public double heatToleranceScore() => GetScore(heatTolerance, World.heat());
    public double pressureToleranceScore() => GetScore(pressureTolerance, World.airPressure);
    public double oxygenToleranceScore() => GetScore(oxygenTolerance, World.oxygenContent);
    public double waterToleranceScore() => GetScore(waterTolerance, World.seaLevel());

    /// <summary>Returns the lowest of the four scores, but never less than 0.</summary>
    public double totalToleranceScore() => Math.Max(0, Math.Min(
        Math.Min(heatToleranceScore(), pressureToleranceScore()),
        Math.Min(oxygenToleranceScore(), waterToleranceScore())));

    /// <summary>Returns the values that will be too high or too low for the natives in the given number of minutes.</summary>
    public QVFacilityZone[] FindDeadlyZones(double minutes = 0)
    {
        var forecast = World.GetForecast();
        List<QVFacilityZone> zones = [];
        AddIfDeadly(QVFacilityZone.Heat, heatTolerance);
        AddIfDeadly(QVFacilityZone.Pressure, pressureTolerance);
        AddIfDeadly(QVFacilityZone.Oxygen, oxygenTolerance);
        AddIfDeadly(QVFacilityZone.Water, waterTolerance);
        if (forecast.GetBiomassRatio(minutes) <= MinBiomassRatio)
            zones.Add(QVFacilityZone.Biomass);
        return [.. zones];

        void AddIfDeadly(QVFacilityZone zone, Vector2 tolerance)
        {
            if (GetScore(tolerance, forecast.GetValue(minutes, zone)) <= 0)
                zones.Add(zone);
        }
    }

    static float GetScore(Vector2 tolerance, double currentValue)
    {
        var value = (float)currentValue;
        var low = tolerance.X;
        var width = tolerance.Y - low;
        if (width == 0) return value == low ? 1 : 0; // for example, natives of a world without air don't tolerate any
        return 1 - MathF.Abs(2 * (value - low) / width - 1);
    }
}
