using static Verdanova.Game.QVConstants;

namespace Verdanova.Game;

// The conditions that plants and animals need. People count as animals.
public sealed partial class QVGame
{
    static readonly Band nowhere = new(double.NaN, double.NaN);

    /// <summary>Returns the range in which plants thrive.</summary>
    internal Band Flora(QVFacilityZone zone) => zone switch
    {
        QVFacilityZone.Heat => new(QVToleranceFloraHeatMinimum, QVToleranceFloraHeatMaximum),
        QVFacilityZone.Pressure => new(QVToleranceFloraPressureMinimum, QVToleranceFloraPressureMaximum),
        QVFacilityZone.Oxygen => new(QVToleranceFloraOxygenMinimum, QVToleranceFloraOxygenMaximum),
        QVFacilityZone.Water => new(idealSeaLevel * QVMinSeaLevelPercentForFlora, idealSeaLevel * 1.75),
        _ => nowhere,
    };

    /// <summary>Returns the range in which animals thrive.</summary>
    internal Band Fauna(QVFacilityZone zone) => zone switch
    {
        QVFacilityZone.Heat => new(QVToleranceFaunaHeatMinimum, QVToleranceFaunaHeatMaximum),
        QVFacilityZone.Pressure => new(QVToleranceFaunaPressureMinimum, QVToleranceFaunaPressureMaximum),
        QVFacilityZone.Oxygen => new(QVToleranceFaunaOxygenMinimum, QVToleranceFaunaOxygenMaximum),
        QVFacilityZone.Water => new(idealSeaLevel * QVMinSeaLevelPercentForFauna, idealSeaLevel * 1.5),
        QVFacilityZone.Biomass => new(QVToleranceFaunaBiomassMinimum(planetSize), 9999999),
        _ => nowhere,
    };

    /// <summary>Whether animals can live with this value.</summary>
    public bool isZoneHabitable(double value, QVFacilityZone zone) => Fauna(zone).Has(value);

    /// <summary>
    /// Returns the range outside which plants or animals die. The sea only has a lower limit, which it has to exceed. Animals
    /// need no sea once there are farms in orbit.
    /// </summary>
    /// <param name="minutes">How far ahead to look, because farms in orbit may be finished by then.</param>
    internal Band Need(QVFacilityZone zone, bool ofAnimals, double minutes = 0)
    {
        var band = ofAnimals ? Fauna(zone) : Flora(zone);
        return zone != QVFacilityZone.Water ? band
            : new(ofAnimals && orbit.MinutesUntilSkyFarm <= minutes ? 0 : Math.BitIncrement(band.Min), double.MaxValue);
    }

    public bool canSupportFlora() => AreNeedsMet(ofAnimals: false);

    public bool canSupportFauna() => AreNeedsMet(ofAnimals: true) && HasFoodOutside;

    bool HasFoodOutside => orbit.hasBuiltSkyFarm || biomassRatio() > QVMinBiomassPercentForFauna;

    /// <summary>Whether plants or animals have everything they need, apart from biomass.</summary>
    /// <param name="ahead">The forecast to check at the given time, or <c>null</c> to check the world as it is now.</param>
    bool AreNeedsMet(bool ofAnimals, WorldForecast? ahead = null, double minutes = 0)
    {
        // During a step a value can be below 0, because it is only clamped at the end.
        for (var zone = QVFacilityZone.Heat; zone <= QVFacilityZone.Water; zone++)
            if (!Need(zone, ofAnimals, minutes).Has(Math.Max(0, ahead?.GetValue(minutes, zone) ?? valueForZone(zone)))) return false;
        return true;
    }

    /// <summary>Whether people outside live on the world's biomass, and not on farms in orbit or designed species.</summary>
    internal bool NeedsPlants => !orbit.hasBuiltSkyFarm && !isUsingBiospheres;

    /// <summary>Returns the range in which people can live. The sea is too high when it reaches the lowest city.</summary>
    internal Band Bearable(QVFacilityZone zone)
    {
        var band = Need(zone, ofAnimals: true);
        return zone == QVFacilityZone.Water && cities.Count > 0 ? band with { Max = cities.Min(static city => city.heightAboveNadir()) } : band;
    }
}
