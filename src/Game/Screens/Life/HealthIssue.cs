namespace Verdanova.Game;

/// <summary>The most serious problem of a species.</summary>
/// <param name="Name">The name of the problem, in two or three words in the player's language.</param>
/// <param name="Advice">An explanation in the player's language, which also says what would help.</param>
sealed record HealthIssue(string Icon, string Name, string Advice)
{
    /// <summary>The names for climate values that are too low or too high, indexed by zone.</summary>
    static readonly (string Less, string More)[] climates =
    [
        ("Too cold", "Too hot"), ("Thin air", "Thick air"), ("Little oxygen", "Much oxygen"), ("Too dry", "Too wet"),
    ];

    /// <summary>The texts for a lack of support, indexed by terrain and by the tier that offers the support.</summary>
    static readonly (string Name, string Advice)[][] hungers =
    [
        [("Poor water", "Too few microorganisms in the sea"), ("Few algae", "Too few algae"), ("Few prey", "Too few prey")],
        [("Poor soil", "Too few microorganisms"), ("Few plants", "Too few plants"), ("Few prey", "Too few prey")],
    ];

    /// <summary>
    /// Returns the tint for the icon: the given color for symbols, or white for pictures, which have colors of their own.
    /// </summary>
    public Color Tint(Color color) => Icon.StartsWith("Bio_", StringComparison.Ordinal) ? Color.White : color;

    /// <summary>
    /// Returns the reason why a species will die out within a day or, if it won't, why its projected health is low. Null if the
    /// species is healthy.
    /// </summary>
    public static HealthIssue? Of(QVOrganism species) =>
        QVGame.Current.FindDangerTo(species) is { } danger && FindUpcoming(danger) is { } end ? end
            : species.totalProjectedHealth() < Health.Healthy ? Worst(species)
            : null;

    /// <summary>
    /// Returns the problem that a danger will cause, with the remaining time as its name. Null if the species already has the
    /// problem.
    /// </summary>
    static HealthIssue? FindUpcoming(QVGame.Danger danger)
    {
        var species = danger.Species!;
        var zone = danger.Zone;
        var name = $"{danger.Arrow} {danger.TimeLeftText}";
        if (zone == QVFacilityZone.Biomass)
            return species.totalProjectedHealth() < Health.Healthy
                ? null
                : Make("Zone_4", "", "It will have nothing to live on") with { Name = name };
        var range = species.toleranceForZone(zone);
        var value = QVGame.Current.valueForZone(zone);
        if (!species.Tolerates(zone, value)) return null;
        return Make($"Zone_{(int)zone}", "", danger.IsRising ? "It bears at most" : "It needs at least",
            zone.Format(danger.IsRising ? range.Y : range.X), zone.Format(value)) with
        { Name = name };
    }

    /// <summary>
    /// Returns what limits the health of a species, or null if nothing does. Unlike <see cref="Of"/>, also looks at healthy
    /// species, which can have too little support or be losing health.
    /// </summary>
    public static HealthIssue? FindLimitingFactor(QVOrganism species) =>
        species.phylum == QVOrganismGeneType.Empty ? null // without a phylum, its needs are unknown
            : Of(species) is { } ailment ? ailment
            : species.totalSupportScore() is var support && Numbers.Round(100 * support) < 100 ? OfHunger(species, support)
            : !species.IsDraft && species.currentHealth - species.totalProjectedHealth() > 1 ? Worst(species)
            : null;

    static HealthIssue? Worst(QVOrganism species)
    {
        if (species.phylum == QVOrganismGeneType.Empty) return null;
        var climate = species.totalToleranceScore();
        var support = species.totalSupportScore();
        var modifiers = species.modifierEffects();
        var care = 1 + species.conservation;
        var worst = Math.Min(Math.Min(climate, support), Math.Min(modifiers, care));
        if (Numbers.Round(100 * worst) >= 100) return null; // no problem; its health was just even higher before
        return worst == climate ? OfClimate(species)
            : worst == support ? OfHunger(species, support)
            : worst == care ? Make("Icon_Genetics", "Culled", "We cull it", Numbers.Format(species.baseProjectedHealth()))
            : species.predationPenalty() < 0 ? Make("Icon_Genetics", "Overhunted", "Hunters take too many")
            : Make("Icon_Genetics", "Weakened", "Something weakens it");
    }

    /// <summary>
    /// Returns the problem with the climate value that suits a species least. If several values are deadly, the first one counts.
    /// Heat comes first, because deadly temperatures also freeze the sea or boil it away.
    /// </summary>
    static HealthIssue OfClimate(QVOrganism species)
    {
        var world = QVGame.Current;
        var worst = QVFacilityZone.Heat;
        var lowest = float.MaxValue;
        for (var zone = QVFacilityZone.Heat; zone <= QVFacilityZone.Water && lowest > 0; zone++)
        {
            if (QVOrganism.ToleranceScore(species.toleranceForZone(zone), world.valueForZone(zone)) is var score
                && score < lowest)
            {
                worst = zone;
                lowest = score;
            }
        }
        var range = species.toleranceForZone(worst);
        var value = world.valueForZone(worst);
        var best = (range.X + range.Y) / 2;
        var (less, more) = climates[(int)worst];
        var (advice, limit) = lowest > 0
            ? ("It is at its best at", best)
            : value < best ? ("It needs at least", range.X) : ("It bears at most", range.Y);
        return Make($"Zone_{(int)worst}", value < best ? less : more, advice, worst.Format(limit), worst.Format(value));
    }

    static HealthIssue OfHunger(QVOrganism species, double share)
    {
        var terrain = species.terrainType();
        var food = species.tier - 1;
        var (name, advice) = hungers[(int)terrain][(int)food];
        return Make(BiosphereTableViewController.IconOf(terrain, food), name, advice, Numbers.Format(share * 100));
    }

    static HealthIssue Make(string icon, string name, string advice, params ReadOnlySpan<string?> values) =>
        new(icon, QVLocalization.stringForKey(name), QVLocalization.stringForKey(advice, values));
}

/// <summary>Formats the health of a species, and chooses its color. All values are in percent.</summary>
static class Health
{
    public const double Threatened = 33, Healthy = 67;

    static readonly Color threatened = Color.FromBytes(255, 200, 96), endangered = Color.FromBytes(255, 112, 104);

    public static Color ColorOf(double health) =>
        health >= Healthy ? QVConstants.QVParadiseGreen : health >= Threatened ? threatened : endangered;

    public static string Colored(string text, double health) => Label.Colored(text, ColorOf(health));

    public static string Format(double health) => Numbers.FormatPercent(health);
}
