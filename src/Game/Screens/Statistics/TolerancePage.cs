using System.Numerics;

namespace Verdanova.Game;

/// <summary>A page that compares the world with the needs of two sides, such as plants and animals.</summary>
abstract class TolerancePage(string icon) : StatsPage
{
    /// <summary>The range that a side wants for one of the world's values.</summary>
    public readonly record struct Want(QVFacilityZone Zone, Band Band)
    {
        public Vector2 Range => new((float)Band.Min, (float)Band.Max);
    }

    /// <param name="IsMet">Whether all values are in the ranges that the side wants.</param>
    /// <param name="Wish">A short description of what the side wants. Like the title, it is a translation key.</param>
    public sealed record Side(string Title, bool IsMet, Want[] Wants, string Wish = "");

    public override string Icon => icon;

    /// <summary>Returns the sides for the left and the right column.</summary>
    public abstract Side[] Sides(QVGame world);

    public abstract (StatsValue, StatsValue, StatsValue) Values(QVGame world);

    /// <summary>Whether values in the range for Paradise are shown in green.</summary>
    public virtual bool ShowsParadise => false;

    /// <summary>Explains the pale markers for forecast values, if any are visible.</summary>
    public override string Remark(QVGame world) => Sides(world).SelectMany(static side => side.Wants).Any(want => IsMoving(world, want))
        ? Label.Colored(QVLocalization.stringForKey("In a day: %@", "▼"), QVToleranceView.ForecastColor) : "";

    /// <summary>Returns whether a value will move by at least 1% of the bar's length within 24 hours.</summary>
    static bool IsMoving(QVGame world, Want want) => Math.Abs(QVToleranceView.Share(want.Range, world.ForecastValue(QVGame.MinutesPerDay, want.Zone))
        - QVToleranceView.Share(want.Range, world.valueForZone(want.Zone))) >= 0.01;

    protected static string FormatIndependence(QVGame world) => Numbers.Percent(world.independence * 100);
}

/// <summary>Shows which values already suit plants and animals, and which don't.</summary>
sealed class SummaryPage() : TolerancePage("Icon_Stats")
{
    public override bool ShowsParadise => true;

    public override string Title(QVGame world) => QVLocalization.stringForKey("%@: %@", QVLocalization.stringForKey("Summary"), world.localizedPlanetName());

    public override string Emblem(QVGame world) => world.factionIcon();

    public override Side[] Sides(QVGame world)
    {
        QVFacilityZone[] zones = [QVFacilityZone.Heat, QVFacilityZone.Pressure, QVFacilityZone.Oxygen, QVFacilityZone.Water];
        var life = QVConstants.QVGameMaximumBiomass(world.planetSize) / (world.isUsingBiospheres ? QVConstants.QVGameBiosphereRatioDivisor : 1);
        return
        [
            new("PLANTS/MICROBES", world.canSupportFlora(), Array.ConvertAll(zones, zone => new Want(zone, world.GetFloraRange(zone)))),
            new("ANIMALS/HUMANS", world.canSupportFauna(),
            [
                .. zones.Select(zone => new Want(zone, world.GetFaunaRange(zone))),
                new(QVFacilityZone.Biomass, new(life * QVConstants.QVMinBiomassPercentForFauna, life)),
            ]),
        ];
    }

    public override (StatsValue, StatsValue, StatsValue) Values(QVGame world) =>
    (
        new("habitability", QVLocalization.stringForKey(world.habitabilityDesc()).InCapitals()),
        world.hasBeenVictorious
            ? new("victory", QVLocalization.stringForKey("Achieved").InCapitals())
            : new(AsLabel(world.VictoryTerm()), FormatIndependence(world)),
        new("population", QVConstants.QVFormatPopulation(world.population()))
    );

    /// <summary>Returns a noun in lowercase, like the other labels. In German, nouns keep their capital letter.</summary>
    static string AsLabel(string noun) => QVLocalization.CurrentLanguage() == "German" ? noun : noun.ToLower(QVLocalization.Culture);
}

/// <summary>
/// The page that only historical Earths have. Shows what the rivals Duvu and Rozor want, and how many of these worlds the player
/// has won for each of them.
/// </summary>
sealed class CampaignPage() : TolerancePage("Icon_Zevize")
{
    const float Less = 0.95f, More = 1.05f;

    public override string Title(QVGame world) => QVLocalization.stringForKey("Project Zevize");

    public override string Remark(QVGame world)
    {
        var age = AppDelegate.planetsInBundleAtIndex(QVWorldBundle.HistoricalEarths).ToList().IndexOf(world.planetName) + 1;
        return $"{QVLocalization.stringForKey("Simulation %@ of 7", Numbers.Format(age))}\n{base.Remark(world)}".Trim();
    }

    public override Side[] Sides(QVGame world)
    {
        Want[] natural =
        [
            Around(QVFacilityZone.Heat, world.baseHeatNative),
            Around(QVFacilityZone.Pressure, world.airPressureNative),
            Around(QVFacilityZone.Oxygen, world.oxygenContentNative),
            Around(QVFacilityZone.Water, world.baseSeaLevelNative),
        ];
        var paradise = Array.ConvertAll(natural, want => want with { Band = new(world.GetParadiseRange(want.Zone).Min, world.GetParadiseRange(want.Zone).Max) });
        return
        [
            new(world.KnowsDuvuAsRed ? "RED'S MISSION" : "DUVU'S MISSION", IsMet(natural), natural, "preserve natural starting conditions"),
            new("ROZOR'S MISSION", IsMet(paradise), paradise, "achieve Paradise habitability"),
        ];

        bool IsMet(Want[] wants) => Array.TrueForAll(wants, want => RKConstants.RKIsBetween(want.Range.X, world.valueForZone(want.Zone), want.Range.Y));
    }

    /// <summary>
    /// Returns the numbers of worlds won for each rival, with the progress toward victory between them. On Vaalbara, where the
    /// story begins, only returns the progress.
    /// </summary>
    public override (StatsValue, StatsValue, StatsValue) Values(QVGame world)
    {
        var isFirst = world.planetName == "Vaalbara";
        return
        (
            isFirst ? default : new(world.KnowsDuvuAsRed ? "sided with Red" : "sided with Duvu", Worlds(QVFaction.Sons)),
            new("victory", FormatIndependence(world)),
            isFirst ? default : new("sided with Rozor", Worlds(QVFaction.Gaians))
        );

        string Worlds(QVFaction faction) => world.ProjectZevizePreviousWorldCount(faction) is not 1 and var count
            ? QVLocalization.stringForKey("%@ worlds", Numbers.Format(count))
            : QVLocalization.stringForKey("1 world");
    }

    static Want Around(QVFacilityZone zone, double value) => new(zone, new((float)value * Less, (float)value * More));
}
