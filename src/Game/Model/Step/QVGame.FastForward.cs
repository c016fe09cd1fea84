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
        Skip(hours);
        increments += hours * IncrementsPerHour;
        lastIndependenceIncrement += hours * IncrementsPerHour;
        ShowLights();

        if (!watchedAd) Goods.DeliverHours(-hours, false);
        fastForwardHours += hours;
        QVArchiver.Save(QVArchiver.LoadInt(QVConstants.QVFastForwardHours) + hours, QVConstants.QVFastForwardHours);
        Tracking.Log("Fast-Forward", new() { ["Hours"] = Numbers.Shown(hours) });
        saveGame(false);
    }

    /// <summary>
    /// Where a fast-forward would lead, for each zone from heat to population. The world goes there, sees who is left, and comes
    /// back: rules that only foretell would not be the same for long.
    /// </summary>
    public double[] Forecast(int hours)
    {
        var (now, life) = ((baseHeat, airPressure, oxygenContent, baseSeaLevel, biomass, money), biosphere);
        var people = allCitiesAndMoons(onlySettledMoons: true).ConvertAll(static city => (city, city.population, city.habitations));
        if (isUsingBiospheres) biosphere = Records.Read<QVBiosphere>(Records.Write(life));
        try
        {
            Skip(hours);
            var survivors = people.Sum(place => Survivors(place.city));
            KeepWithinBounds(canSupportFlora());
            return [heat(), airPressure, oxygenContent, seaLevel(forceRefresh: true), biomass, survivors];
        }
        finally
        {
            ((baseHeat, airPressure, oxygenContent, baseSeaLevel, biomass, money), biosphere) = (now, life);
            foreach (var (city, population, habitations) in people) (city.population, city.habitations) = (population, habitations);
            ForgetFigures();
        }
    }

    /// <summary>All that the hours do to the world itself, to its life and to its people.</summary>
    void Skip(int hours)
    {
        var (minutes, count) = (hours * 60, hours * IncrementsPerHour);
        (baseHeat, airPressure, oxygenContent, baseSeaLevel, biomass) =
        (
            (float)(baseHeat + BaseHeatGrowth() * minutes),
            (float)(airPressure + pressureGrowthStatus() * minutes),
            (float)(oxygenContent + oxygenGrowthStatus() * minutes),
            (float)(baseSeaLevel + BaseSeaLevelGrowth() * minutes),
            (float)(biomass + biomassGrowthStatus() * minutes)
        );
        if (orbit.hasBuiltSoletta) orbit.incrementSolettaWithCount(count);
        ForgetFigures(); // the sea is another one now
        if (isUsingBiospheres) biosphere.incrementWithCount(count, true);
        else if (!canSupportFlora()) biomass = 0;
        foreach (var city in allCitiesAndMoons(onlySettledMoons: true)) city.IncrementPopulationValues(count);
    }

    /// <summary>Who will be there after the next step.</summary>
    double Survivors(QVCity city) =>
        city.elevation < lavaRatio() || city.heightAboveSeaLevel() < 0 ? 0
        : city.NeedsHomes ? Math.Min(city.population, city.habitations)
        : city.population;
}
