using static Verdanova.World.QVConstants;

namespace Verdanova.World;

// Defines the climate that plants (flora) and animals (fauna) need. People have the same needs as animals.
public sealed partial class QVGame
{
    /// <summary>The climate values that can kill both plants and animals. Animals also need biomass.</summary>
    static readonly QVFacilityZone[] vitalZones =
        [QVFacilityZone.Heat, QVFacilityZone.Pressure, QVFacilityZone.Oxygen, QVFacilityZone.Water];

    // The maximum sea levels at which plants and animals thrive, as multiples of the ideal sea level.
    const double MaxSeaForFlora = 1.75, MaxSeaForFauna = 1.5;

    /// <summary>A range that contains no values.</summary>
    static readonly Band emptyRange = new(double.NaN, double.NaN);

    /// <summary>Returns the range of a climate value in which plants thrive.</summary>
    public Band GetFloraRange(QVFacilityZone zone) => zone switch
    {
        QVFacilityZone.Heat => new(QVToleranceFloraHeatMinimum, QVToleranceFloraHeatMaximum),
        QVFacilityZone.Pressure => new(QVToleranceFloraPressureMinimum, QVToleranceFloraPressureMaximum),
        QVFacilityZone.Oxygen => new(QVToleranceFloraOxygenMinimum, QVToleranceFloraOxygenMaximum),
        QVFacilityZone.Water => new(idealSeaLevel * QVMinSeaLevelPercentForFlora, idealSeaLevel * MaxSeaForFlora),
        _ => emptyRange,
    };

    /// <summary>Returns the range of a climate value in which animals thrive.</summary>
    public Band GetFaunaRange(QVFacilityZone zone) => zone switch
    {
        QVFacilityZone.Heat => new(QVToleranceFaunaHeatMinimum, QVToleranceFaunaHeatMaximum),
        QVFacilityZone.Pressure => new(QVToleranceFaunaPressureMinimum, QVToleranceFaunaPressureMaximum),
        QVFacilityZone.Oxygen => new(QVToleranceFaunaOxygenMinimum, QVToleranceFaunaOxygenMaximum),
        QVFacilityZone.Water => new(idealSeaLevel * QVMinSeaLevelPercentForFauna, idealSeaLevel * MaxSeaForFauna),
        QVFacilityZone.Biomass => new(QVToleranceFaunaBiomassMinimum(planetSize), 9_999_999), // more than any world can have
        _ => emptyRange,
    };

    /// <summary>Returns whether a climate value is in the range in which animals thrive.</summary>
    public bool isZoneHabitable(double value, QVFacilityZone zone) => GetFaunaRange(zone).Contains(value);

    /// <summary>
    /// Returns the range in which plants or animals survive. This is the range in which they thrive, with two exceptions: there
    /// is no maximum sea level, and animals don't need a sea if there are farms in orbit.
    /// </summary>
    internal Band GetSurvivalRange(QVFacilityZone zone, bool forFauna)
    {
        var range = forFauna ? GetFaunaRange(zone) : GetFloraRange(zone);
        if (zone != QVFacilityZone.Water) return range;

        var needsSea = !forFauna || !orbit.hasBuiltSkyFarm;
        var lowestSea = needsSea ? Math.BitIncrement(range.Min) : 0; // the sea must be higher than the minimum, not equal to it
        return new(lowestSea, double.MaxValue);
    }

    /// <summary>
    /// Returns the range in which people survive. The maximum sea level is the height of the lowest city. People don't need any
    /// biomass if there are farms in orbit.
    /// </summary>
    internal Band GetRangeForPeople(QVFacilityZone zone)
    {
        var range = GetSurvivalRange(zone, forFauna: true);
        if (zone == QVFacilityZone.Biomass && orbit.hasBuiltSkyFarm) return range with { Min = 0 };
        if (zone != QVFacilityZone.Water || cities.Count == 0) return range;
        return range with { Max = cities.Min(static city => city.heightAboveNadir()) };
    }

    public bool canSupportFlora() => IsClimateSuitable(forFauna: false);

    public bool canSupportFauna() => IsClimateSuitable(forFauna: true) && HasFoodOutside;

    /// <summary>Whether there is enough food for people who live outside.</summary>
    bool HasFoodOutside => orbit.hasBuiltSkyFarm || biomassRatio() > QVMinBiomassPercentForFauna;

    /// <summary>
    /// Whether people who live outside depend on the world's biomass for food, rather than on farms in orbit or designed species.
    /// </summary>
    internal bool NeedsPlants => !orbit.hasBuiltSkyFarm && !isUsingBiospheres;

    /// <summary>
    /// Returns whether the climate allows plants or animals to survive. Doesn't check whether animals have enough food.
    /// </summary>
    bool IsClimateSuitable(bool forFauna) => FindDeadlyZone(forFauna) == null;

    /// <summary>Returns the first climate value that plants or animals can't survive, or null if there is none.</summary>
    QVFacilityZone? FindDeadlyZone(bool forFauna)
    {
        foreach (var zone in vitalZones)
        {
            // A value can be negative during a step, because values are clamped only at the end.
            var value = Math.Max(0, valueForZone(zone));
            if (!GetSurvivalRange(zone, forFauna).Contains(value)) return zone;
        }
        return null;
    }
}
