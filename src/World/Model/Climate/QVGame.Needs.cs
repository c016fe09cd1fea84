using static Verdanova.World.QVConstants;

namespace Verdanova.World;

// The climate that plants (flora) and animals (fauna) need. People need the same as animals.
public sealed partial class QVGame
{
    /// <summary>The climate values that can kill both plants and animals. Animals also need biomass.</summary>
    static readonly QVFacilityZone[] vitalZones =
        [QVFacilityZone.Heat, QVFacilityZone.Pressure, QVFacilityZone.Oxygen, QVFacilityZone.Water];

    // The highest sea level at which plants and animals thrive, as a share of the ideal one.
    const double MaxSeaForFlora = 1.75, MaxSeaForFauna = 1.5;

    /// <summary>A range that contains no value at all.</summary>
    static readonly Band emptyRange = new(double.NaN, double.NaN);

    /// <summary>Returns the range in which plants thrive.</summary>
    public Band GetFloraRange(QVFacilityZone zone) => zone switch
    {
        QVFacilityZone.Heat => new(QVToleranceFloraHeatMinimum, QVToleranceFloraHeatMaximum),
        QVFacilityZone.Pressure => new(QVToleranceFloraPressureMinimum, QVToleranceFloraPressureMaximum),
        QVFacilityZone.Oxygen => new(QVToleranceFloraOxygenMinimum, QVToleranceFloraOxygenMaximum),
        QVFacilityZone.Water => new(idealSeaLevel * QVMinSeaLevelPercentForFlora, idealSeaLevel * MaxSeaForFlora),
        _ => emptyRange,
    };

    /// <summary>Returns the range in which animals thrive.</summary>
    public Band GetFaunaRange(QVFacilityZone zone) => zone switch
    {
        QVFacilityZone.Heat => new(QVToleranceFaunaHeatMinimum, QVToleranceFaunaHeatMaximum),
        QVFacilityZone.Pressure => new(QVToleranceFaunaPressureMinimum, QVToleranceFaunaPressureMaximum),
        QVFacilityZone.Oxygen => new(QVToleranceFaunaOxygenMinimum, QVToleranceFaunaOxygenMaximum),
        QVFacilityZone.Water => new(idealSeaLevel * QVMinSeaLevelPercentForFauna, idealSeaLevel * MaxSeaForFauna),
        QVFacilityZone.Biomass => new(QVToleranceFaunaBiomassMinimum(planetSize), 9_999_999), // more than any world can have
        _ => emptyRange,
    };

    /// <summary>Whether animals can live with this value.</summary>
    public bool isZoneHabitable(double value, QVFacilityZone zone) => GetFaunaRange(zone).Contains(value);

    /// <summary>
    /// Returns the range in which plants or animals survive. It is the range in which they thrive, except that the sea can't be
    /// too high for them, and that farms in orbit make it unnecessary for animals.
    /// </summary>
    /// <param name="minutes">A time from now, by which farms in orbit may be finished.</param>
    internal Band GetSurvivalRange(QVFacilityZone zone, bool forFauna, double minutes = 0)
    {
        var range = forFauna ? GetFaunaRange(zone) : GetFloraRange(zone);
        if (zone != QVFacilityZone.Water) return range;

        var hasSkyFarm = orbit.MinutesUntilSkyFarm <= minutes;
        var needsSea = !forFauna || !hasSkyFarm;
        var lowestSea = needsSea ? Math.BitIncrement(range.Min) : 0; // the sea must be higher than the minimum, not equal to it
        return new(lowestSea, double.MaxValue);
    }

    /// <summary>Returns the range in which people survive. The sea must not reach the lowest city.</summary>
    internal Band GetRangeForPeople(QVFacilityZone zone)
    {
        var range = GetSurvivalRange(zone, forFauna: true);
        if (zone != QVFacilityZone.Water || cities.Count == 0) return range;
        return range with { Max = cities.Min(static city => city.heightAboveNadir()) };
    }

    public bool canSupportFlora() => IsClimateSuitable(forFauna: false);

    public bool canSupportFauna() => IsClimateSuitable(forFauna: true) && HasFoodOutside;

    /// <summary>Whether there is enough food for people who live outside.</summary>
    bool HasFoodOutside => orbit.hasBuiltSkyFarm || biomassRatio() > QVMinBiomassPercentForFauna;

    /// <summary>
    /// Whether the food of people who live outside comes from the biomass, not from farms in orbit or designed species.
    /// </summary>
    internal bool NeedsPlants => !orbit.hasBuiltSkyFarm && !isUsingBiospheres;

    /// <summary>Whether plants or animals survive the climate. Doesn't check whether there is enough food for animals.</summary>
    /// <param name="forecast">The forecast from which to take the values, or <c>null</c> for the current values.</param>
    /// <param name="minutes">The time in the forecast.</param>
    bool IsClimateSuitable(bool forFauna, WorldForecast? forecast = null, double minutes = 0)
    {
        foreach (var zone in vitalZones)
        {
            var value = forecast?.GetValue(minutes, zone) ?? valueForZone(zone);
            value = Math.Max(0, value); // it can be negative during a step, because values are only clamped at the end
            if (!GetSurvivalRange(zone, forFauna, minutes).Contains(value)) return false;
        }
        return true;
    }
}
