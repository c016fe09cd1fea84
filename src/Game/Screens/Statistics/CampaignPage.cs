namespace Verdanova.Game;

/// <summary>
/// The page that only historical Earths have. Shows what the rivals Duvu and Rozor want, and how many of these worlds the player
/// has won for each of them.
/// </summary>
sealed class CampaignPage() : TolerancePage("Icon_Zevize")
{
    public override string Title(QVGame world) => QVLocalization.stringForKey("Project Zevize");

    /// <summary>Returns the world's number in the campaign, and the explanation of the markers.</summary>
    public override string Remark(QVGame world)
    {
        var worlds = AppDelegate.planetsInBundleAtIndex(QVWorldBundle.HistoricalEarths).ToList();
        var number = worlds.IndexOf(world.planetName) + 1;
        return $"{QVLocalization.stringForKey("Simulation %@ of 7", Numbers.Format(number))}\n{base.Remark(world)}".Trim();
    }

    public override Side[] Sides(QVGame world)
    {
        DesiredRange[] natural =
        [
            GetRangeAround(QVFacilityZone.Heat, world.baseHeatNative),
            GetRangeAround(QVFacilityZone.Pressure, world.airPressureNative),
            GetRangeAround(QVFacilityZone.Oxygen, world.oxygenContentNative),
            GetRangeAround(QVFacilityZone.Water, world.baseSeaLevelNative),
        ];
        var paradise = Array.ConvertAll(natural, range => GetParadiseRange(world, range.Zone));
        return
        [
            new(world.KnowsDuvuAsRed ? "RED'S MISSION" : "DUVU'S MISSION", AreSatisfied(world, natural), natural,
                "preserve natural starting conditions"),
            new("ROZOR'S MISSION", AreSatisfied(world, paradise), paradise, "achieve Paradise habitability"),
        ];
    }

    /// <summary>
    /// Returns the numbers of worlds won for each rival, with the progress toward victory between them. On Vaalbara, where the
    /// story begins, only returns the progress.
    /// </summary>
    public override StatsValues Values(QVGame world)
    {
        var progress = new StatsValue("victory", FormatIndependence(world));
        if (world.planetName == "Vaalbara") return new(Left: null, progress, Right: null);

        var duvuTitle = world.KnowsDuvuAsRed ? "sided with Red" : "sided with Duvu";
        var wonForDuvu = new StatsValue(duvuTitle, FormatWorldCount(world, QVFaction.Sons));
        var wonForRozor = new StatsValue("sided with Rozor", FormatWorldCount(world, QVFaction.Gaians));
        return new(wonForDuvu, progress, wonForRozor);
    }

    /// <summary>Returns the range within 5% of a value.</summary>
    static DesiredRange GetRangeAround(QVFacilityZone zone, double value)
    {
        const float MinFactor = 0.95f, MaxFactor = 1.05f;
        return new(zone, new((float)value * MinFactor, (float)value * MaxFactor));
    }

    static DesiredRange GetParadiseRange(QVGame world, QVFacilityZone zone)
    {
        var range = world.GetParadiseRange(zone);
        return new(zone, new(range.Min, range.Max));
    }

    static bool AreSatisfied(QVGame world, DesiredRange[] ranges) => Array.TrueForAll(ranges, range =>
        RKConstants.RKIsBetween(range.Tolerance.X, world.valueForZone(range.Zone), range.Tolerance.Y));

    /// <summary>Returns the number of historical Earths that the player has won for a faction.</summary>
    static string FormatWorldCount(QVGame world, QVFaction faction)
    {
        var count = world.ProjectZevizePreviousWorldCount(faction);
        return count == 1
            ? QVLocalization.stringForKey("1 world")
            : QVLocalization.stringForKey("%@ worlds", Numbers.Format(count));
    }
}
