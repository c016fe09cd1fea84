namespace Verdanova.World;

// Describes the climate values that the world will have in a day.
public static partial class ForecastText
{
    /// <summary>
    /// Describes the climate value that the world will have in a day, including the effects of unfinished construction.
    /// Facilities keep changing a value even after the player's goal has been reached.
    /// </summary>
    /// <param name="zone">The kind of value.</param>
    public static ZoneForecast DescribeTomorrow(QVGame world, QVFacilityZone zone, QVGame.WorldForecast? forecast = null)
    {
        forecast ??= world.GetForecast();
        if (zone == QVFacilityZone.Water) return DescribeSea(world, forecast);
        if (zone == QVFacilityZone.Biomass) return DescribeBiomass(world, forecast);

        // If there will be no air left, describe the pressure even if the oxygen is asked for, because more oxygen wouldn't help.
        var isAboutAir = zone is QVFacilityZone.Pressure or QVFacilityZone.Oxygen;
        if (isAboutAir && WillLoseAir(world, forecast)) return DescribeLostAir(world);

        var value = forecast.GetValue(QVGame.MinutesPerDay, zone);
        var text = zone.Format(value);
        var range = world.GetRangeForPeople(zone);
        if (value > range.Max) return CreateWarning("In a day, more than people bear", text, range.Max, Harm.TooHigh);
        if (value < range.Min) return CreateWarning("In a day, less than people need", text, range.Min, Harm.TooLow);
        return new(QVLocalization.stringForKey("In a day: %@", text), Harm.None);
    }

    static bool WillLoseAir(QVGame world, QVGame.WorldForecast forecast) =>
        world.airPressure > 0 && forecast.GetValue(QVGame.MinutesPerDay, QVFacilityZone.Pressure) <= 0;

    /// <summary>
    /// Describes the pressure when no air is left. The text names the pressure, because it also appears in place of the oxygen.
    /// </summary>
    static ZoneForecast DescribeLostAir(QVGame world)
    {
        var name = QVGame.ZoneNameInSentence(QVFacilityZone.Pressure);
        var minimum = world.GetRangeForPeople(QVFacilityZone.Pressure).Min;
        return DescribeAmount(0, $"{name} {QVFacilityZone.Pressure.Format(0)}", minimum);
    }

    static ZoneForecast DescribeSea(QVGame world, QVGame.WorldForecast forecast)
    {
        var range = world.GetRangeForPeople(QVFacilityZone.Water);
        var highestLevel = forecast.GetHighestSeaLevel(); // the sea may fall again before the day is over
        var highestText = QVFacilityZone.Water.Format(highestLevel);
        if (highestLevel > range.Max)
            return CreateWarning("In a day, higher than a city", highestText, range.Max, Harm.TooHigh);
        if (highestLevel > world.LowestMineHeight)
            return CreateWarning("In a day, higher than a mine", highestText, world.LowestMineHeight, Harm.FloodsMine);

        var seaLevel = forecast.GetValue(QVGame.MinutesPerDay, QVFacilityZone.Water);
        if (!forecast.IsMostWaterIceOrVapor) return DescribeAmount(seaLevel, QVFacilityZone.Water.Format(seaLevel), range.Min);

        var totalWater = forecast.GetTotalWater(QVGame.MinutesPerDay);
        return DescribeAmount(totalWater, DescribeIceOrVapor(forecast, totalWater - seaLevel), range.Min);
    }

    /// <summary>
    /// Describes the biomass or, on worlds with designed species, the food that these provide. Plants that die because of the
    /// climate don't count as harm, because people then die of the same cause.
    /// </summary>
    static ZoneForecast DescribeBiomass(QVGame world, QVGame.WorldForecast forecast)
    {
        var food = forecast.GetFood(QVGame.MinutesPerDay);
        var biomass = world.isUsingBiospheres ? food : forecast.GetValue(QVGame.MinutesPerDay, QVFacilityZone.Biomass);
        var minimum = world.GetRangeForPeople(QVFacilityZone.Biomass).Min;
        var harm = food < minimum ? Harm.TooLow : Harm.None;
        return DescribeAmount(biomass, QVFacilityZone.Biomass.Format(biomass), minimum) with { Harm = harm };
    }

    /// <param name="text">The amount as text.</param>
    /// <param name="minimum">The amount that people need.</param>
    static ZoneForecast DescribeAmount(double amount, string text, double minimum)
    {
        if (amount < minimum) return CreateWarning("In a day, less than people need", text, minimum, Harm.TooLow);
        return new(QVLocalization.stringForKey("In a day: %@", text), Harm.None);
    }

    static string DescribeIceOrVapor(QVGame.WorldForecast forecast, double amount)
    {
        var isVapor = forecast.GetValue(QVGame.MinutesPerDay, QVFacilityZone.Heat) > QVConstants.PeakSeaHeat;
        return QVLocalization.stringForKey(isVapor ? "%@ of vapor" : "%@ of ice", QVFacilityZone.Water.Format(amount));
    }

    /// <param name="text">The text of the warning, with placeholders for the value and for the limit that it passes.</param>
    static ZoneForecast CreateWarning(string text, string value, double limit, Harm harm)
    {
        var line = QVLocalization.stringForKey(text, value, Numbers.Format(limit));
        return new(Label.Colored(line, QVConstants.WarningColor), harm);
    }

    /// <summary>Returns a line for each zone, without repetitions.</summary>
    static string DescribeZones(QVGame world, IEnumerable<QVFacilityZone> zones, QVGame.WorldForecast forecast) =>
        string.Concat(zones.Select(zone => "\n" + DescribeTomorrow(world, zone, forecast).Line).Distinct());
}
