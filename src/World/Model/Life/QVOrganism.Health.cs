using System.Numerics;

namespace Verdanova.World;

// What a species can bear, how well it does in its world, and where that leads. Ranges and scores are in single precision.
public sealed partial class QVOrganism
{
    Stamp tolerancesUpdated, totalProjectedHealthUpdated;

    public void updateTolerances()
    {
        heatTolerance = Tolerance(QVFacilityZone.Heat, KingdomTraits?.Heat);
        pressureTolerance = Tolerance(QVFacilityZone.Pressure, KingdomTraits?.Pressure);
        oxygenTolerance = Tolerance(QVFacilityZone.Oxygen, KingdomTraits?.Oxygen);
        waterTolerance = Tolerance(QVFacilityZone.Water, KingdomTraits?.Water * QVGame.Current.idealSeaLevel / 100);
        tolerancesUpdated = Stamp.Now;
    }

    /// <param name="width">How far most of its kingdom can live below and above the ideal.</param>
    Vector2 Tolerance(QVFacilityZone zone, double? width)
    {
        if (width == null) return default;
        var ideal = QVGame.Current.GetIdealValue(zone, ofNatives: isAlienOrganism);
        var low = (Trait)((int)zone * 2);
        return new(
            (float)(ideal - Math.Min((float)effectForKey(low, width.Value), (float)ideal)),
            (float)(ideal + effectForKey(low + 1, width.Value)));
    }

    public Vector2 toleranceForZone(QVFacilityZone zone)
    {
        RenewTolerances();
        return Range(zone);
    }

    /// <summary>The world may have become another one.</summary>
    void RenewTolerances()
    {
        if (tolerancesUpdated.Age > 600) updateTolerances();
    }

    Vector2 Range(QVFacilityZone zone) => zone switch
    {
        QVFacilityZone.Heat => heatTolerance,
        QVFacilityZone.Pressure => pressureTolerance,
        QVFacilityZone.Oxygen => oxygenTolerance,
        QVFacilityZone.Water => waterTolerance,
        _ => throw new ArgumentOutOfRangeException(nameof(zone), zone, null),
    };

    /// <summary>1 in the middle, 0 at both ends and below 0 beyond them. Where there is no range, nothing is right: 0.</summary>
    public static float ToleranceScore(Vector2 tolerance, double value)
    {
        var (low, high) = (tolerance.X, tolerance.Y);
        return low == high ? 0 : 1 - MathF.Abs(2 * ((float)value - low) / (high - low) - 1);
    }

    public double totalToleranceScore()
    {
        RenewTolerances();
        var world = QVGame.Current;
        return ToleranceScore([world.heat(), world.airPressure, world.oxygenContent, world.seaLevel()]);
    }

    /// <summary>0 as soon as it cannot bear one of the four, which stand in the order of their zones.</summary>
    internal double ToleranceScore(ReadOnlySpan<double> figures)
    {
        var sum = 0.0;
        for (var zone = QVFacilityZone.Heat; zone <= QVFacilityZone.Water; zone++)
        {
            var score = ToleranceScore(Range(zone), figures[(int)zone]);
            if (!(score > 0)) return 0; // nor if it is no number
            sum += score;
        }
        return sum / 4;
    }

    public bool CanBear(QVFacilityZone zone, double value) => ToleranceScore(toleranceForZone(zone), value) > 0;

    /// <summary>Beyond what it can bear it does nothing and costs nothing.</summary>
    public bool CanLive => totalToleranceScore() > 0;

    /// <summary>Its place stays taken, and it comes back as soon as it can.</summary>
    public bool IsExtinct => Numbers.Round(currentHealth) <= 0;

    public double naturalBirthrate() => effectForKey(Trait.Birthrate, 1);

    /// <summary>How fast its health moves, in percent a minute.</summary>
    public double growthRate() => naturalBirthrate() * CultureFactor();

    /// <summary>What the ways of the people make of all births.</summary>
    public static double CultureFactor() => Culture(QVGame.Current.environmentalism, QVGame.Current.economy);

    /// <summary>The one raises what the other lowers.</summary>
    static double Culture(double more, double less) =>
        (1 + QVConstants.QVCultureEffectRange * more) * (1 - QVConstants.QVCultureEffectRange * less);

    public double modifierEffects() => 1 + effects.totalEffectForZone(Effect.Health) + predationPenalty();

    /// <summary>Without what the player does for or against it.</summary>
    public double baseProjectedHealth() => totalToleranceScore() * totalSupportScore() * modifierEffects() * 100;

    /// <summary>Where its health is going. Kept for a minute.</summary>
    public double totalProjectedHealth(bool forceRefresh = false)
    {
        if (forceRefresh || totalProjectedHealthUpdated.Age > 60)
            (totalProjectedHealthCached, totalProjectedHealthUpdated) = (baseProjectedHealth() * (1 + conservation), Stamp.Now);
        return totalProjectedHealthCached;
    }

    public static string stringForHealth(double level) => QVLocalization.stringForKey(
        Numbers.Round(level) == 0 ? "EXTINCT"
        : level < 33 ? "ENDANGERED"
        : level < 67 ? "THREATENED"
        : level < 133 ? "HEALTHY"
        : level < 167 ? "RAMPANT"
        : "OVERPOPULATED");

    public string currentHealthString() => stringForHealth(currentHealth);
    public string projectedHealthString() => stringForHealth(totalProjectedHealth());

    /// <summary>"→ HEALTHY (100%)"; nothing where it stays as it is.</summary>
    public string healthChangeString()
    {
        var projected = totalProjectedHealth();
        return Math.Abs(currentHealth - projected) <= 1 ? "" : $"→ {stringForHealth(projected)} ({Numbers.Percent(projected)})";
    }
}
