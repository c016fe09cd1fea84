namespace Verdanova.Game;

sealed class HeatPage() : FigurePage("Temperature", "Zone_0", "About temperature")
{
    public override StatsValue Current(QVGame world) => new("current", QVFacilityZone.Heat.Shown(world.heat()));
    public override StatsValue Goal(QVGame world) => new("goal", QVFacilityZone.Heat.Shown(world.factionGoalStats(QVFacilityZone.Heat, world.factionID)));

    public override double Explain(QVGame world, SourceList lowering, SourceList raising)
    {
        foreach (var city in world.cities)
            foreach (var facility in city.facilities)
                if (facility.heatIgnoreDisabling(true) is not 0 and var heat)
                    (heat < 0 ? lowering : raising).Add(city, new(facility.fullName(true), QVConstants.QVAddPlusIfNecessary(facility.heat())));
        return world.heatGrowthStatus();
    }
}
