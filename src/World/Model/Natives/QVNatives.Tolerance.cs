using System.Numerics;

namespace Verdanova.World;

// How well the world suits its natives. A score is 1 in the middle of what they tolerate, 0 at both ends, and less than 0
// outside.
public sealed partial class QVNatives
{
    public const float MinBiomassRatio = 0.3f;

    /// <summary>The values that decide whether natives survive.</summary>
    static readonly QVFacilityZone[] vitalZones =
        [QVFacilityZone.Heat, QVFacilityZone.Pressure, QVFacilityZone.Oxygen, QVFacilityZone.Water, QVFacilityZone.Biomass];

    public double heatToleranceScore() => GetScore(heatTolerance, World.heat());
    public double pressureToleranceScore() => GetScore(pressureTolerance, World.airPressure);
    public double oxygenToleranceScore() => GetScore(oxygenTolerance, World.oxygenContent);
    public double waterToleranceScore() => GetScore(waterTolerance, World.seaLevel());

    /// <summary>Returns the lowest of the four scores, but never less than 0.</summary>
    public double totalToleranceScore() => Math.Max(0, Math.Min(
        Math.Min(heatToleranceScore(), pressureToleranceScore()),
        Math.Min(oxygenToleranceScore(), waterToleranceScore())));

    /// <summary>
    /// Returns the values that are too high or too low for natives without a dome, or will be at any moment in the given number
    /// of minutes, soonest first.
    /// </summary>
    internal List<QVGame.Danger> FindDangers(QVGame.WorldForecast forecast, int minutes)
    {
        var dangers = new List<QVGame.Danger>();
        foreach (var zone in vitalZones)
        {
            if (FindDeadlyMinute(forecast, zone, minutes) is not { } minutesLeft) continue;

            var isTooHigh = IsTooHigh(zone, forecast.GetValue(minutesLeft, zone));
            dangers.Add(new(QVGame.DangerTarget.Natives, zone, isTooHigh, minutesLeft));
        }
        return [.. dangers.OrderBy(static danger => danger.MinutesLeft)];
    }

    /// <summary>Returns whether a deadly value is too high, instead of too low.</summary>
    bool IsTooHigh(QVFacilityZone zone, double value)
    {
        if (zone == QVFacilityZone.Biomass) return false;

        var tolerance = ToleranceOf(zone);
        return value > (tolerance.X + tolerance.Y) / 2;
    }

    /// <summary>
    /// Returns when a value will first be deadly, or null if it won't be in the given number of minutes. Every moment counts,
    /// because nobody comes back when the value has recovered.
    /// </summary>
    int? FindDeadlyMinute(QVGame.WorldForecast forecast, QVFacilityZone zone, int minutes)
    {
        if (IsDeadlyIn(0)) return 0;
        return minutes > 0 ? forecast.FindFirstMinute(IsDeadlyIn, minutes) : null;

        bool IsDeadlyIn(double minute) => zone == QVFacilityZone.Biomass
            ? forecast.GetBiomassRatio(minute) <= MinBiomassRatio
            : GetScore(ToleranceOf(zone), forecast.GetValue(minute, zone)) <= 0;
    }

    Vector2 ToleranceOf(QVFacilityZone zone) => zone switch
    {
        QVFacilityZone.Heat => heatTolerance,
        QVFacilityZone.Pressure => pressureTolerance,
        QVFacilityZone.Oxygen => oxygenTolerance,
        QVFacilityZone.Water => waterTolerance,
        _ => throw new ArgumentOutOfRangeException(nameof(zone), zone, null),
    };

    static float GetScore(Vector2 tolerance, double currentValue)
    {
        var value = (float)currentValue;
        var low = tolerance.X;
        var width = tolerance.Y - low;
        if (width == 0) return value == low ? 1 : 0; // for example, natives of a world without air don't tolerate any
        return 1 - MathF.Abs(2 * (value - low) / width - 1);
    }
}
