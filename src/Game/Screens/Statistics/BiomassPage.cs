namespace Verdanova.Game;

/// <summary>Explains the biomass. On worlds with designed species, leads to the biosphere instead.</summary>
sealed class BiomassPage(Action openBiosphere) : ZonePage(QVFacilityZone.Biomass, "Biomass", "About biomass")
{
    public override Hindrance? FindHindrance(QVGame world)
    {
        if (world.isUsingBiospheres) return new(QVLocalization.stringForKey("Biospheres can be visited"), openBiosphere);
        return world.canSupportFlora() ? null : new(DescribeObstacle(world));
    }

    /// <summary>
    /// Returns the first reason why plants can't grow. If there is no other, the reason is a lack of water. The texts repeat the
    /// limits, because these texts are also the keys of their translations.
    /// </summary>
    static string DescribeObstacle(QVGame world)
    {
        var heat = world.heat();
        if (heat < QVConstants.QVToleranceFloraHeatMinimum)
            return QVLocalization.stringForKey("(plantlife requires at least\n200,000 mK of heat)");
        if (heat > QVConstants.QVToleranceFloraHeatMaximum)
            return QVLocalization.stringForKey("(plantlife requires no more than\n374,000 mK of heat)");
        if (world.airPressure < QVConstants.QVToleranceFloraPressureMinimum)
            return QVLocalization.stringForKey("(plantlife requires at least\n10,000 pascals of pressure)");
        if (world.airPressure > QVConstants.QVToleranceFloraPressureMaximum)
            return QVLocalization.stringForKey("(plantlife requires no more than\n190,000 pascals of pressure)");
        if (world.oxygenContent < QVConstants.QVToleranceFloraOxygenMinimum)
            return QVLocalization.stringForKey("(plantlife requires at least\n100,000 ppm of oxygen)");
        if (world.oxygenContent > QVConstants.QVToleranceFloraOxygenMaximum)
            return QVLocalization.stringForKey("(plantlife requires no more than\n320,000 ppm of oxygen)");

        var minSeaLevel = Numbers.Format(world.GetFloraRange(QVFacilityZone.Water).Min);
        return QVLocalization.stringForKey("(plantlife requires a sea level\nof at least %@ cm)", minSeaLevel);
    }
}
