namespace Verdanova.Game;

/// <summary>Explains the sea level, and how much of the water is ice or vapor.</summary>
sealed class WaterPage() : ZonePage(QVFacilityZone.Water, "Water", "About water")
{
    /// <summary>
    /// The total amount of water from which the page warns of floods, as a fraction of the world's highest elevation.
    /// </summary>
    const float FloodRiskThreshold = 0.8f;

    /// <summary>
    /// Returns the current share of liquid water, and the forecast for 24 hours. If the sea level will fall, the forecast
    /// includes the share of liquid water, because the sea may freeze or boil away even if water flows into it.
    /// </summary>
    public override string Remark(QVGame world)
    {
        var current = DescribeState(world, world.heat(), world.airPressure);
        var forecast = base.Remark(world);
        if (forecast != "" && IsSeaFalling(world))
        {
            var heat = world.ForecastValue(QVGame.MinutesPerDay, QVFacilityZone.Heat);
            var pressure = world.ForecastValue(QVGame.MinutesPerDay, QVFacilityZone.Pressure);
            forecast += QVLocalization.ListSeparator + DescribeState(world, heat, pressure);
        }
        return $"{current}\n{forecast}".Trim();
    }

    public override double Explain(QVGame world, SourceList lowering, SourceList raising)
    {
        var heat = Numbers.Round(world.heat());
        if (heat != QVConstants.PeakSeaHeat)
        {
            var name = heat < QVConstants.PeakSeaHeat ? "Frozen in Ice" : "Vapor in Atmosphere";
            var missingWater = world.baseSeaLevel - world.seaLevel();
            lowering.Add(new(QVLocalization.stringForKey(name), FormatConstant(missingWater)));
        }
        if (world.baseSeaLevel > world.elevationRange * FloodRiskThreshold)
            lowering.Add(new(QVLocalization.stringForKey("FLOODING RISK")) { Color = new(0, 1, 1), Tapped = ExplainFloodRisk });
        return base.Explain(world, lowering, raising);
    }

    public override Hindrance? FindHindrance(QVGame world)
    {
        var hasAir = Numbers.Round(world.airPressure) >= 1;
        return hasAir ? null : new(QVLocalization.stringForKey("(surface water requires at least\n600 pascals of pressure)"));
    }

    /// <summary>
    /// Also returns true if the total amount of water will change, because ice can disappear even if there is no sea.
    /// </summary>
    protected override bool IsChanging(QVGame world)
    {
        if (base.IsChanging(world)) return true;

        var futureWater = world.GetForecast().GetTotalWater(QVGame.MinutesPerDay);
        return Numbers.Round(futureWater) != Numbers.Round(world.baseSeaLevel);
    }

    static bool IsSeaFalling(QVGame world)
    {
        var forecast = world.GetForecast();
        return !forecast.IsMostWaterIceOrVapor && forecast.GetHighestSeaLevel() < world.seaLevel();
    }

    /// <summary>Returns how much of the world's water would be liquid at a temperature and pressure.</summary>
    static string DescribeState(QVGame world, double heat, double pressure)
    {
        const double FrozenBelow = 200000, VaporAbove = 400000; // in millikelvins
        if (heat < FrozenBelow) return QVLocalization.stringForKey("100% Ice");
        if (heat > VaporAbove) return QVLocalization.stringForKey("100% Vapor");

        var liquidPercent = 0.0;
        if (world.baseSeaLevel > 0)
            liquidPercent = Math.Truncate(QVGame.seaLevel(heat, pressure, world.baseSeaLevel) / world.baseSeaLevel * 100);
        var text = heat > QVConstants.PeakSeaHeat ? "%@%% Liquid, %@%% Vapor" : "%@%% Liquid, %@%% Ice";
        return QVLocalization.stringForKey(text, Numbers.Format(liquidPercent), Numbers.Format(100 - liquidPercent));
    }

    static void ExplainFloodRisk()
    {
        var popup = new Node(nameof(QVMultipleMessagePopup)).Add<QVMultipleMessagePopup>();
        popup.tutorialMultiStepWithTitleAndMessageAndHighlightFrame(
            "Flooding Risk",
            [
                "Flooding risk: hidden water", "Flooding risk: ice and vapor", "Flooding risk: thin air",
                "Flooding risk: what it means", "Flooding risk: what to do",
            ],
            default, FramePosition.BottomRight);
    }
}
