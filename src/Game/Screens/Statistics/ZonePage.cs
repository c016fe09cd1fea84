namespace Verdanova.Game;

/// <summary>The page of one of the five climate values.</summary>
abstract class ZonePage(QVFacilityZone zone, string title, string description)
    : MetricPage(title, $"Zone_{(int)zone}", description)
{
    public override StatsValue Current(QVGame world) => new("current", zone.Format(world.valueForZone(zone)));

    /// <summary>
    /// Returns the forecast for 24 hours, which includes the effects of unfinished construction. Empty for biomass, and for
    /// values that won't change.
    /// </summary>
    public override string Remark(QVGame world)
    {
        var hasForecast = zone != QVFacilityZone.Biomass && IsChanging(world);
        return hasForecast ? ForecastText.DescribeTomorrow(world, zone).Line : "";
    }

    public override StatsValue Goal(QVGame world)
    {
        var goal = world.factionGoalStats(zone, world.factionID);
        return new(zone == QVFacilityZone.Biomass ? "maximum" : "goal", zone.Format(goal));
    }

    public override double Explain(QVGame world, SourceList lowering, SourceList raising) =>
        new EffectBreakdown(world, (Effect)zone, lowering, raising).FillLists();

    public override bool IsAtLimit(QVGame world, double change) => zone.IsAtLimit(world, change);

    /// <summary>Returns whether the value will be different in 24 hours.</summary>
    protected virtual bool IsChanging(QVGame world) =>
        Numbers.Round(world.ForecastValue(QVGame.MinutesPerDay, zone)) != Numbers.Round(world.valueForZone(zone));

    /// <summary>
    /// Formats an amount that doesn't change the value. The parentheses set it apart from the changes per minute.
    /// </summary>
    protected static string FormatConstant(double amount) => $"({Numbers.Format(amount)})";
}

sealed class HeatPage() : ZonePage(QVFacilityZone.Heat, "Temperature", "About temperature")
{
    public override double Explain(QVGame world, SourceList lowering, SourceList raising)
    {
        var retainedHeat = world.naturalHeatFromPressure();
        if (Numbers.Round(retainedHeat) != 0)
            raising.Add(new(QVLocalization.stringForKey("Retained by Atmosphere"), FormatConstant(retainedHeat)));
        return base.Explain(world, lowering, raising);
    }
}

sealed class PressurePage() : ZonePage(QVFacilityZone.Pressure, "Pressure", "About pressure");

sealed class OxygenPage() : ZonePage(QVFacilityZone.Oxygen, "Oxygen", "About oxygen")
{
    public override Hindrance? FindHindrance(QVGame world)
    {
        var hasAir = Numbers.Round(world.airPressure) >= 1;
        return hasAir ? null : new(QVLocalization.stringForKey("(insufficient pressure)"));
    }
}
