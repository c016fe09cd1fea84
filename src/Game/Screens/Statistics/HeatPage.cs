namespace Verdanova.Game;

sealed class HeatPage() : FigurePage("Temperature", "Zone_0",
    "Space is a harsh place, and humans are delicate creatures. The first step toward habitability is achieving a stable, survivable temperature. This is measured in millikelvins, or 1/1000 of a kelvin. By this scale 273,000 mK is freezing and 373,000 mK is boiling, and Earth has an average temperature of 287,000 mK.")
{
    public override StatsValue Current(QVGame world) => new("current", Shown(world.heat()));
    public override StatsValue Goal(QVGame world) => new("goal", Shown(world.factionGoalStats(QVFacilityZone.Heat, world.factionID)));

    public override double Explain(QVGame world, SourceList lowering, SourceList raising)
    {
        foreach (var city in world.cities)
            foreach (var facility in city.facilities)
                if (facility.heatIgnoreDisabling(true) is not 0 and var heat)
                    (heat < 0 ? lowering : raising).Add(city, new(facility.fullName(true), QVConstants.QVAddPlusIfNecessary(facility.heat())));
        return world.heatGrowthStatus();
    }

    static string Shown(double heat) => Numbers.Shown(heat) + QVLocalization.stringForKey(" mK");
}
