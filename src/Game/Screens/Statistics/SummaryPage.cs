namespace Verdanova.Game;

/// <summary>Shows which values already suit plants and animals, and which don't.</summary>
sealed class SummaryPage() : TolerancePage("Icon_Stats")
{
    public override bool ShowsParadise => true;

    public override string Title(QVGame world) =>
        QVLocalization.stringForKey("%@: %@", QVLocalization.stringForKey("Summary"), world.localizedPlanetName());

    public override string Emblem(QVGame world) => world.factionIcon();

    public override Side[] Sides(QVGame world)
    {
        QVFacilityZone[] zones = [QVFacilityZone.Heat, QVFacilityZone.Pressure, QVFacilityZone.Oxygen, QVFacilityZone.Water];
        var floraRanges = Array.ConvertAll(zones, zone => new DesiredRange(zone, world.GetFloraRange(zone)));
        var faunaRanges = Array.ConvertAll(zones, zone => new DesiredRange(zone, world.GetFaunaRange(zone)));
        return
        [
            new("PLANTS/MICROBES", world.canSupportFlora(), floraRanges),
            new("ANIMALS/HUMANS", world.canSupportFauna(), [.. faunaRanges, GetBiomassForFauna(world)]),
        ];
    }

    public override StatsValues Values(QVGame world)
    {
        var habitability = new StatsValue("habitability", QVLocalization.stringForKey(world.habitabilityDesc()).InCapitals());
        var victory = world.hasBeenVictorious
            ? new StatsValue("victory", QVLocalization.stringForKey("Achieved").InCapitals())
            : new StatsValue(FormatLabel(world.VictoryTerm()), FormatIndependence(world));
        var population = new StatsValue("population", QVConstants.QVFormatPopulation(world.population()));
        return new(habitability, victory, population);
    }

    /// <summary>Returns how much biomass animals need. On worlds with designed species, the bar has a different scale.</summary>
    static DesiredRange GetBiomassForFauna(QVGame world)
    {
        var divisor = world.isUsingBiospheres ? QVConstants.QVGameBiosphereRatioDivisor : 1;
        var maxBiomass = QVConstants.QVGameMaximumBiomass(world.planetSize) / divisor;
        return new(QVFacilityZone.Biomass, new(maxBiomass * QVConstants.QVMinBiomassPercentForFauna, maxBiomass));
    }

    /// <summary>Returns a noun in lowercase, like the other labels. In German, nouns keep their capital letter.</summary>
    static string FormatLabel(string noun) =>
        QVLocalization.CurrentLanguage() == "German" ? noun : noun.ToLower(QVLocalization.Culture);
}
