using static Verdanova.Game.QVConstants;

namespace Verdanova.Game;

// Where the world will be in a day if nobody changes anything. What is being built counts as built.
public sealed partial class QVGame
{
    internal const int Day = 24 * 60;

    bool hasWarnedOfTomorrow;

    /// <summary>Who would die if nobody could live outside.</summary>
    double Homeless => cities.Sum(static city => Math.Max(0, city.population - city.habitations));

    /// <summary>Heat, pressure, oxygen or the level of the sea.</summary>
    /// <param name="minutes">From now.</param>
    internal double ValueIn(double minutes, QVFacilityZone zone)
    {
        if (zone == QVFacilityZone.Heat && minutes > 0 && orbit is { hasBuiltSoletta: true, solettaGoal: > 1 and var goal }) return goal;
        var effect = (Effect)zone;
        var growth = zone switch
        {
            QVFacilityZone.Heat => heatGrowthStatus(),
            QVFacilityZone.Pressure => pressureGrowthStatus(),
            QVFacilityZone.Oxygen => oxygenGrowthStatus(),
            _ => waterGrowthStatus(),
        };
        return valueForZone(zone) + (growth + cities.Sum(city => city.facilities.Sum(facility => facility.Coming(effect)))) * minutes;
    }

    /// <summary>Once for each danger, and again when the player comes back to it.</summary>
    void WarnOfTomorrow(bool canLiveOutside)
    {
        (QVFacilityZone Zone, double Min, double Max)[] needs =
        [
            (QVFacilityZone.Heat, QVToleranceFaunaHeatMinimum, QVToleranceFaunaHeatMaximum),
            (QVFacilityZone.Pressure, QVToleranceFaunaPressureMinimum, QVToleranceFaunaPressureMaximum),
            (QVFacilityZone.Oxygen, QVToleranceFaunaOxygenMinimum, QVToleranceFaunaOxygenMaximum),
            (QVFacilityZone.Water, QVToleranceFaunaWaterMinimum(), QVToleranceFaunaWaterMaximum()),
        ];
        var unmet = canLiveOutside && Homeless >= 1
            ? Array.FindAll(needs, need => ValueIn(Day, need.Zone) is var value && (value < need.Min || value > need.Max))
            : [];
        if (unmet.Length > 0 && !hasWarnedOfTomorrow)
            Tell(livesInDanger, NameWithin(), QVFormatPopulation(Homeless), Unbearable([.. unmet.Select(static need => need.Zone)]));
        hasWarnedOfTomorrow = unmet.Length > 0;
    }

    /// <summary>A line below the news.</summary>
    static string Unbearable(QVFacilityZone[] zones)
    {
        string[] names = ["Temperature", "Pressure", "Oxygen", "Water", "Biomass"];
        return "\n\n" + QVLocalization.stringForKey("What they can't bear: %@",
            string.Join(QVLocalization.Comma, zones.Select(zone => QVLocalization.stringForKey(names[(int)zone]))));
    }
}
