using static Verdanova.Game.QVConstants;

namespace Verdanova.Game;

// What plants and animals can live with. People are among the animals.
public sealed partial class QVGame
{
    static readonly Band nowhere = new(double.NaN, double.NaN);

    /// <summary>Where plants thrive.</summary>
    internal Band Flora(QVFacilityZone zone) => zone switch
    {
        QVFacilityZone.Heat => new(QVToleranceFloraHeatMinimum, QVToleranceFloraHeatMaximum),
        QVFacilityZone.Pressure => new(QVToleranceFloraPressureMinimum, QVToleranceFloraPressureMaximum),
        QVFacilityZone.Oxygen => new(QVToleranceFloraOxygenMinimum, QVToleranceFloraOxygenMaximum),
        QVFacilityZone.Water => new(idealSeaLevel * QVMinSeaLevelPercentForFlora, idealSeaLevel * 1.75),
        _ => nowhere,
    };

    /// <summary>Where animals thrive.</summary>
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

    /// <summary>What they die without. No sea is too high for life, but it has to be above the least; animals can do with farms in orbit.</summary>
    /// <param name="minutes">From now.</param>
    internal Band Need(QVFacilityZone zone, bool ofAnimals, double minutes = 0)
    {
        var band = ofAnimals ? Fauna(zone) : Flora(zone);
        return zone != QVFacilityZone.Water ? band
            : new(ofAnimals && orbit.FarmsAhead <= minutes ? 0 : Math.BitIncrement(band.Min), double.MaxValue);
    }

    public bool canSupportFlora() => AreMet(ofAnimals: false);

    public bool canSupportFauna() => AreMet(ofAnimals: true) && HasFoodOutside;

    bool HasFoodOutside => orbit.hasBuiltSkyFarm || biomassRatio() > QVMinBiomassPercentForFauna;

    /// <summary>All needs but that of biomass.</summary>
    /// <param name="ahead">Then, and not now.</param>
    bool AreMet(bool ofAnimals, Outlook? ahead = null, double minutes = 0)
    {
        for (var zone = QVFacilityZone.Heat; zone <= QVFacilityZone.Water; zone++)
            if (!Need(zone, ofAnimals, minutes).Has(Math.Max(0, ahead?.In(minutes, zone) ?? valueForZone(zone)))) return false; // a step may have taken too much
        return true;
    }

    /// <summary>Neither farms in orbit nor designed species feed those who live outside.</summary>
    internal bool NeedsPlants => !orbit.hasBuiltSkyFarm && !isUsingBiospheres;

    /// <summary>What people can live with. A sea that reaches one of their cities is too high.</summary>
    internal Band Bearable(QVFacilityZone zone)
    {
        var band = Need(zone, ofAnimals: true);
        return zone == QVFacilityZone.Water && cities.Count > 0 ? band with { Max = cities.Min(static city => city.heightAboveNadir()) } : band;
    }
}
