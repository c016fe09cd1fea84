namespace Verdanova.Game;

/// <summary>The page of one of the five climate values.</summary>
abstract class ZonePage(QVFacilityZone zone, string title, string description) : MetricPage(title, $"Zone_{(int)zone}", description)
{
    public override StatsValue Current(QVGame world) => new("current", zone.Format(world.valueForZone(zone)));

    /// <summary>
    /// Returns the forecast for 24 hours, which includes the effects of unfinished construction. Empty for biomass, and for
    /// values that won't change.
    /// </summary>
    public override string Remark(QVGame world) =>
        zone != QVFacilityZone.Biomass && IsChanging(world) ? ForecastText.DescribeTomorrow(world, zone).Line : "";

    protected virtual bool IsChanging(QVGame world) =>
        Numbers.Round(world.ForecastValue(QVGame.MinutesPerDay, zone)) != Numbers.Round(world.valueForZone(zone));

    public override StatsValue Goal(QVGame world) =>
        new(zone == QVFacilityZone.Biomass ? "maximum" : "goal", zone.Format(world.factionGoalStats(zone, world.factionID)));

    public override double Explain(QVGame world, SourceList lowering, SourceList raising) =>
        new EffectBreakdown(world, (Effect)zone, lowering, raising).List();

    public override bool IsAtLimit(QVGame world, double change) => zone.IsAtLimit(world, change);

    /// <summary>
    /// Formats an amount that doesn't change the value. The parentheses set it apart from the changes per minute.
    /// </summary>
    protected static string InBrackets(double amount) => $"({Numbers.Format(amount)})";
}

sealed class HeatPage() : ZonePage(QVFacilityZone.Heat, "Temperature", "About temperature")
{
    public override double Explain(QVGame world, SourceList lowering, SourceList raising)
    {
        if (world.naturalHeatFromPressure() is var kept && Numbers.Round(kept) != 0)
            raising.Add(new(QVLocalization.stringForKey("Retained by Atmosphere"), InBrackets(kept)));
        return base.Explain(world, lowering, raising);
    }
}

sealed class PressurePage() : ZonePage(QVFacilityZone.Pressure, "Pressure", "About pressure");

sealed class OxygenPage() : ZonePage(QVFacilityZone.Oxygen, "Oxygen", "About oxygen")
{
    public override Hindrance? Hindrance(QVGame world) =>
        Numbers.Round(world.airPressure) < 1 ? new(QVLocalization.stringForKey("(insufficient pressure)")) : null;
}

sealed class WaterPage() : ZonePage(QVFacilityZone.Water, "Water", "About water")
{
    const float FloodRiskThreshold = 0.8f;

    /// <summary>
    /// Returns the current share of liquid water, and the forecast for 24 hours. If the sea level will fall, the forecast
    /// includes the share of liquid water, because the sea may freeze or boil away even if water flows into it.
    /// </summary>
    public override string Remark(QVGame world)
    {
        var (now, tomorrow) = (Share(world, world.heat(), world.airPressure), base.Remark(world));
        if (tomorrow != "" && !world.GetForecast().IsMostWaterIceOrVapor && world.GetForecast().GetHighestSeaLevel() < world.seaLevel())
            tomorrow += QVLocalization.ListSeparator + Share(world, world.ForecastValue(QVGame.MinutesPerDay, QVFacilityZone.Heat), world.ForecastValue(QVGame.MinutesPerDay, QVFacilityZone.Pressure));
        return $"{now}\n{tomorrow}".Trim();
    }

    /// <summary>
    /// Also returns true if the total amount of water will change, because ice can disappear even if there is no sea.
    /// </summary>
    protected override bool IsChanging(QVGame world) =>
        base.IsChanging(world) || Numbers.Round(world.GetForecast().GetTotalWater(QVGame.MinutesPerDay)) != Numbers.Round(world.baseSeaLevel);

    static string Share(QVGame world, double heat, double pressure)
    {
        if (heat < 200000) return QVLocalization.stringForKey("100% Ice");
        if (heat > 400000) return QVLocalization.stringForKey("100% Vapor");
        var liquid = world.baseSeaLevel > 0 ? Math.Truncate(QVGame.seaLevel(heat, pressure, world.baseSeaLevel) / world.baseSeaLevel * 100) : 0;
        return QVLocalization.stringForKey(heat > QVConstants.PeakSeaHeat ? "%@%% Liquid, %@%% Vapor" : "%@%% Liquid, %@%% Ice",
            Numbers.Format(liquid), Numbers.Format(100 - liquid));
    }

    public override double Explain(QVGame world, SourceList lowering, SourceList raising)
    {
        var heat = Numbers.Round(world.heat());
        if (heat != QVConstants.PeakSeaHeat)
            lowering.Add(new(QVLocalization.stringForKey(heat < QVConstants.PeakSeaHeat ? "Frozen in Ice" : "Vapor in Atmosphere"),
                InBrackets(world.baseSeaLevel - world.seaLevel())));
        if (world.baseSeaLevel > world.elevationRange * FloodRiskThreshold)
            lowering.Add(new(QVLocalization.stringForKey("FLOODING RISK")) { Color = new(0, 1, 1), Tapped = ExplainRisk });
        return base.Explain(world, lowering, raising);
    }

    public override Hindrance? Hindrance(QVGame world) => Numbers.Round(world.airPressure) < 1
        ? new(QVLocalization.stringForKey("(surface water requires at least\n600 pascals of pressure)"))
        : null;

    static void ExplainRisk() =>
        new Node(nameof(QVMultipleMessagePopup)).Add<QVMultipleMessagePopup>().tutorialMultiStepWithTitleAndMessageAndHighlightFrame(
            "Flooding Risk",
            [
                "Flooding risk: hidden water", "Flooding risk: ice and vapor", "Flooding risk: thin air",
                "Flooding risk: what it means", "Flooding risk: what to do",
            ],
            default, FramePosition.BottomRight);
}

sealed class BiomassPage(Action openBiosphere) : ZonePage(QVFacilityZone.Biomass, "Biomass", "About biomass")
{
    public override Hindrance? Hindrance(QVGame world) =>
        world.isUsingBiospheres ? new(QVLocalization.stringForKey("Biospheres can be visited"), openBiosphere)
        : world.canSupportFlora() ? null
        : new(Missing(world) is { } missing
            ? QVLocalization.stringForKey(missing)
            : QVLocalization.stringForKey("(plantlife requires a sea level\nof at least %@ cm)", Numbers.Format(world.GetFloraRange(QVFacilityZone.Water).Min)));

    /// <summary>Returns the first reason why plants can't grow, or null if it is only the lack of water.</summary>
    static string? Missing(QVGame world) => world switch
    {
        _ when world.heat() < QVConstants.QVToleranceFloraHeatMinimum => "(plantlife requires at least\n200,000 mK of heat)",
        _ when world.heat() > QVConstants.QVToleranceFloraHeatMaximum => "(plantlife requires no more than\n374,000 mK of heat)",
        { airPressure: < QVConstants.QVToleranceFloraPressureMinimum } => "(plantlife requires at least\n10,000 pascals of pressure)",
        { airPressure: > QVConstants.QVToleranceFloraPressureMaximum } => "(plantlife requires no more than\n190,000 pascals of pressure)",
        { oxygenContent: < QVConstants.QVToleranceFloraOxygenMinimum } => "(plantlife requires at least\n100,000 ppm of oxygen)",
        { oxygenContent: > QVConstants.QVToleranceFloraOxygenMaximum } => "(plantlife requires no more than\n320,000 ppm of oxygen)",
        _ => null,
    };
}
