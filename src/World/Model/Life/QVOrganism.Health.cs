using System.Numerics;

namespace Verdanova.World;

// Which values a species tolerates, and how healthy it will be in its world. Ranges and scores are in single precision.
public sealed partial class QVOrganism
{
    Stamp tolerancesUpdated, totalProjectedHealthUpdated;

    public void updateTolerances()
    {
        heatTolerance = CalculateTolerance(QVFacilityZone.Heat, KingdomTraits?.Heat);
        pressureTolerance = CalculateTolerance(QVFacilityZone.Pressure, KingdomTraits?.Pressure);
        oxygenTolerance = CalculateTolerance(QVFacilityZone.Oxygen, KingdomTraits?.Oxygen);
        var waterDistance = KingdomTraits?.Water * World.idealSeaLevel / 100; // the trait is a percentage
        waterTolerance = CalculateTolerance(QVFacilityZone.Water, waterDistance);
        tolerancesUpdated = Stamp.Now;
    }

    /// <param name="distance">
    /// How far below and above the ideal value species of the kingdom can live, before other genes change that. Null if the
    /// player hasn't chosen a phylum yet.
    /// </param>
    Vector2 CalculateTolerance(QVFacilityZone zone, double? distance)
    {
        if (distance == null) return default;

        var ideal = World.GetIdealValue(zone, ofNatives: IsNative);
        var lowTolerance = (Trait)((int)zone * 2); // each zone has two traits, in the order of the zones
        var highTolerance = lowTolerance + 1;
        var distanceBelow = Math.Min((float)ApplyGenes(lowTolerance, distance.Value), (float)ideal); // no value is below 0
        var distanceAbove = ApplyGenes(highTolerance, distance.Value);
        return new((float)(ideal - distanceBelow), (float)(ideal + distanceAbove));
    }

    /// <summary>Whether a tolerance hasn't been calculated yet. Its upper end is then 0.</summary>
    bool IsAnyToleranceMissing =>
        heatTolerance.Y == 0 || pressureTolerance.Y == 0 || oxygenTolerance.Y == 0 || waterTolerance.Y == 0;

    public Vector2 toleranceForZone(QVFacilityZone zone)
    {
        RefreshToleranceCache();
        return GetTolerance(zone);
    }

    /// <summary>Updates the tolerances if they are more than ten minutes old, because the world may have changed.</summary>
    void RefreshToleranceCache()
    {
        if (tolerancesUpdated.Age > 600)
            updateTolerances();
    }

    Vector2 GetTolerance(QVFacilityZone zone) => zone switch
    {
        QVFacilityZone.Heat => heatTolerance,
        QVFacilityZone.Pressure => pressureTolerance,
        QVFacilityZone.Oxygen => oxygenTolerance,
        QVFacilityZone.Water => waterTolerance,
        _ => throw new ArgumentOutOfRangeException(nameof(zone), zone, null),
    };

    /// <summary>
    /// Returns how well a value suits a range: 1 in the middle, 0 at both ends, and less than 0 outside. Always 0 if the ends are
    /// the same.
    /// </summary>
    public static float ToleranceScore(Vector2 tolerance, double value)
    {
        var low = tolerance.X;
        var high = tolerance.Y;
        if (low == high) return 0;
        return 1 - MathF.Abs(2 * ((float)value - low) / (high - low) - 1);
    }

    public double totalToleranceScore()
    {
        RefreshToleranceCache();
        return ToleranceScore([World.heat(), World.airPressure, World.oxygenContent, World.seaLevel()]);
    }

    /// <summary>
    /// Returns the average score of heat, pressure, oxygen, and water, or 0 if the species can't survive one of them.
    /// </summary>
    /// <param name="values">The four values, in this order.</param>
    internal double ToleranceScore(ReadOnlySpan<double> values)
    {
        var sum = 0.0;
        for (var zone = QVFacilityZone.Heat; zone <= QVFacilityZone.Water; zone++)
        {
            var score = ToleranceScore(GetTolerance(zone), values[(int)zone]);
            if (!(score > 0)) return 0; // also if the score is NaN
            sum += score;
        }
        return sum / 4;
    }

    public bool Tolerates(QVFacilityZone zone, double value) => ToleranceScore(toleranceForZone(zone), value) > 0;

    /// <summary>
    /// Whether the species can survive in the world as it is now. If it can't, it has no effects and costs nothing.
    /// </summary>
    public bool CanLive => totalToleranceScore() > 0;

    /// <summary>Whether the species has died out. It keeps its slot, and recovers when it can survive again.</summary>
    public bool IsExtinct => Numbers.Round(currentHealth) <= 0;

    public double naturalBirthrate() => ApplyGenes(Trait.Birthrate, amount: 1);

    /// <summary>Returns how much the health can change per minute, in percent.</summary>
    public double growthRate() => naturalBirthrate() * CultureFactor();

    /// <summary>Returns the factor by which the culture of the world changes the birthrate of all species.</summary>
    double CultureFactor() => CombineCulture(World.environmentalism, World.economy);

    /// <summary>
    /// Returns the combined effect of two cultural values as a factor. The first value raises it, and the second lowers it.
    /// </summary>
    static double CombineCulture(double more, double less) =>
        (1 + QVConstants.QVCultureEffectRange * more) * (1 - QVConstants.QVCultureEffectRange * less);

    public double modifierEffects() => 1 + effects.totalEffectForZone(Effect.Health) + predationPenalty();

    /// <summary>
    /// Returns the health in percent that the species would reach if the player neither protected nor culled it. The result is
    /// never below 0, even if events and predators together take more than all of the health.
    /// </summary>
    public double baseProjectedHealth() =>
        totalToleranceScore() * totalSupportScore() * Math.Max(0, modifierEffects()) * 100;

    /// <summary>Returns the health in percent that the species will reach if nothing changes. Cached for a minute.</summary>
    public double totalProjectedHealth(bool forceRefresh = false)
    {
        if (forceRefresh || totalProjectedHealthUpdated.Age > 60)
        {
            totalProjectedHealthCached = baseProjectedHealth() * (1 + conservation);
            totalProjectedHealthUpdated = Stamp.Now;
        }
        return totalProjectedHealthCached;
    }

    /// <summary>Whether the player culls all of the species, so that it dies out.</summary>
    public bool IsCulledCompletely => Numbers.Round(100 * conservation) <= -100;

    /// <summary>
    /// Sets how much the player protects or culls the species, from -1 to 1. The projected health and the forecast are updated at
    /// once.
    /// </summary>
    public void SetConservation(double newConservation)
    {
        conservation = newConservation;
        totalProjectedHealth(forceRefresh: true);
        World.ForgetForecast();
    }

    public static string stringForHealth(double level)
    {
        var key = level switch
        {
            _ when Numbers.Round(level) == 0 => "EXTINCT",
            < 33 => "ENDANGERED",
            < 67 => "THREATENED",
            < 133 => "HEALTHY",
            < 167 => "RAMPANT",
            _ => "OVERPOPULATED",
        };
        return QVLocalization.stringForKey(key);
    }

    public string currentHealthString() => stringForHealth(currentHealth);
    public string projectedHealthString() => stringForHealth(totalProjectedHealth());

    /// <summary>
    /// Returns the projected health as text, such as "→ HEALTHY (100%)". Empty if the health will stay as it is.
    /// </summary>
    public string healthChangeString()
    {
        var projected = totalProjectedHealth();
        if (Math.Abs(currentHealth - projected) <= 1) return "";
        return $"→ {stringForHealth(projected)} ({Numbers.FormatPercent(projected)})";
    }
}
