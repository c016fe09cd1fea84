namespace Verdanova.Game;

// Whole hours at once: the world changes and its people multiply, but nothing that has a date comes nearer.
public sealed partial class QVGame
{
    const int IncrementsPerHour = 3600 / QVConstants.QVGameIncrementTimeInterval;

    /// <summary>In premium points, for the hours that the player does not own yet. The more of them, the cheaper.</summary>
    public int FastForwardOPCost(int hours, bool totalCost)
    {
        var settings = VNRemoteResources.Instance.FastForward;
        var perHour = NXUtils.GetValue(settings, "op_per_hour", 0);
        var hoursPerDrop = NXUtils.GetValue(settings, "ff_bulk_discount_step_size", 0f);
        var drop = NXUtils.GetValue(settings, "ff_bulk_discount_step_drop", 0);
        var missing = hours - QVArchiver.LoadInt(QVConstants.QVFastForwardTokens);
        var cost = 0;
        for (var hour = 0; hour < missing; hour++)
        {
            var drops = hoursPerDrop > 0 ? (int)(hour / hoursPerDrop) : 0;
            cost += perHour - Math.Min(perHour - 1, drop * drops);
        }
        return Math.Max(0, cost);
    }

    public void FastForward(int hours, bool watchedAd)
    {
        var count = hours * IncrementsPerHour;
        (baseHeat, airPressure, oxygenContent, baseSeaLevel, biomass) = Grown(hours * 60);
        if (orbit.hasBuiltSoletta) orbit.incrementSolettaWithCount(count);
        if (isUsingBiospheres) biosphere.incrementWithCount(count, true);
        else if (!canSupportFlora()) biomass = 0;
        foreach (var city in allCitiesAndMoons(onlySettledMoons: true)) city.IncrementPopulationValues(count);
        increments += count;
        lastIndependenceIncrement += count;
        ShowLights();

        if (!watchedAd) Goods.DeliverHours(-hours, false);
        fastForwardHours += hours;
        QVArchiver.Save(QVArchiver.LoadInt(QVConstants.QVFastForwardHours) + hours, QVConstants.QVFastForwardHours);
        Tracking.Log("Fast-Forward", new() { ["Hours"] = Numbers.Shown(hours) });
        saveGame(false);
    }

    (float BaseHeat, float AirPressure, float OxygenContent, float BaseSeaLevel, float Biomass) Grown(int minutes) =>
    (
        (float)(baseHeat + BaseHeatGrowth() * minutes),
        (float)(airPressure + pressureGrowthStatus() * minutes),
        (float)(oxygenContent + oxygenGrowthStatus() * minutes),
        (float)(baseSeaLevel + BaseSeaLevelGrowth() * minutes),
        (float)(biomass + biomassGrowthStatus() * minutes)
    );

    /// <summary>Where a fast-forward would lead, for each zone from heat to population.</summary>
    public double[] Forecast(int hours)
    {
        var (warmth, pressure, oxygen, water, life) = Grown(hours * 60);
        var heat = (float)orbit.HeatAfter(warmth + naturalHeatFromPressure(pressure), hours * IncrementsPerHour);
        var people = 0f;
        foreach (var city in allCitiesAndMoons(onlySettledMoons: true)) people += (float)city.predictedPopulationAfterHours(hours);
        if (!canSupportFauna()) people = MathF.Min(people, (float)habitations());
        return
        [
            MathF.Max(0, heat),
            MathF.Max(0, pressure),
            Math.Clamp(oxygen, 0, 1_000_000),
            Math.Max(0, seaLevel(heat, pressure, water)),
            canSupportFlora() ? Math.Clamp(life, 0, QVConstants.QVGameMaximumBiomass(planetSize)) : 0,
            people,
        ];
    }
}
