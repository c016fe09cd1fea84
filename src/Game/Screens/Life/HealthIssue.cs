namespace Verdanova.Game;

/// <summary>The most serious problem of a species.</summary>
/// <param name="Name">The name of the problem, in two or three words in the player's language.</param>
/// <param name="Advice">An explanation in the player's language, which also says what would help.</param>
sealed record HealthIssue(string Icon, string Name, string Advice)
{
    /// <summary>The names for climate values that are too low or too high, indexed by zone.</summary>
    static readonly (string Less, string More)[] climateTexts =
    [
        ("Too cold", "Too hot"), ("Thin air", "Thick air"), ("Little oxygen", "Much oxygen"), ("Too dry", "Too wet"),
    ];

    /// <summary>The texts for a lack of support, indexed by terrain and by the tier that offers the support.</summary>
    static readonly (string Name, string Advice)[][] supportTexts =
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
    public static HealthIssue? Find(QVOrganism species)
    {
        if (QVGame.Current.FindDangerTo(species) is { } danger && FindUpcoming(danger) is { } upcomingIssue) return upcomingIssue;
        return species.totalProjectedHealth() < Health.Healthy ? FindWorst(species) : null;
    }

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
        {
            if (species.totalProjectedHealth() < Health.Healthy) return null;
            return Create("Zone_4", "", "It will have nothing to live on") with { Name = name };
        }

        var range = species.toleranceForZone(zone);
        var value = QVGame.Current.valueForZone(zone);
        if (!species.Tolerates(zone, value)) return null;

        var advice = danger.IsRising ? "It bears at most" : "It needs at least";
        var limit = danger.IsRising ? range.Y : range.X;
        return Create($"Zone_{(int)zone}", "", advice, zone.Format(limit), zone.Format(value)) with { Name = name };
    }

    /// <summary>
    /// Returns what limits the health of a species, or null if nothing does. Unlike <see cref="Find"/>, also looks at healthy
    /// species, which can have too little support or be losing health.
    /// </summary>
    public static HealthIssue? FindLimitingFactor(QVOrganism species)
    {
        if (species.phylum == QVOrganismGeneType.Empty) return null; // without a phylum, its needs are unknown
        if (Find(species) is { } issue) return issue;

        var support = species.totalSupportScore();
        if (Numbers.Round(100 * support) < 100) return CreateSupportIssue(species, support);

        var isLosingHealth = species.currentHealth - species.totalProjectedHealth() > 1;
        return isLosingHealth && !species.IsDraft ? FindWorst(species) : null;
    }

    static HealthIssue? FindWorst(QVOrganism species)
    {
        if (species.phylum == QVOrganismGeneType.Empty) return null;

        var climate = species.totalToleranceScore();
        var support = species.totalSupportScore();
        var modifiers = species.modifierEffects();
        var conservation = 1 + species.conservation;
        var worst = Math.Min(Math.Min(climate, support), Math.Min(modifiers, conservation));
        if (Numbers.Round(100 * worst) >= 100) return null; // no problem; its health was just even higher before
        if (worst == climate) return CreateClimateIssue(species);
        if (worst == support) return CreateSupportIssue(species, support);

        if (worst == conservation)
            return Create("Icon_Genetics", "Culled", "We cull it", Numbers.Format(species.baseProjectedHealth()));
        return species.predationPenalty() < 0
            ? Create("Icon_Genetics", "Overhunted", "Hunters take too many")
            : Create("Icon_Genetics", "Weakened", "Something weakens it");
    }

    /// <summary>
    /// Returns the problem with the climate value that suits a species least. If several values are deadly, the first one counts.
    /// Heat comes first, because deadly temperatures also freeze the sea or boil it away.
    /// </summary>
    static HealthIssue CreateClimateIssue(QVOrganism species)
    {
        var (zone, score) = FindWorstClimateValue(species);
        var range = species.toleranceForZone(zone);
        var value = QVGame.Current.valueForZone(zone);
        var best = (range.X + range.Y) / 2;
        var isTooLow = value < best;

        var name = isTooLow ? climateTexts[(int)zone].Less : climateTexts[(int)zone].More;
        var advice = isTooLow ? "It needs at least" : "It bears at most";
        var limit = isTooLow ? range.X : range.Y;

        var isTolerable = score > 0;
        if (isTolerable)
        {
            advice = "It is at its best at";
            limit = best;
        }

        return Create($"Zone_{(int)zone}", name, advice, zone.Format(limit), zone.Format(value));
    }

    static (QVFacilityZone Zone, float Score) FindWorstClimateValue(QVOrganism species)
    {
        var worst = QVFacilityZone.Heat;
        var lowestScore = float.MaxValue;
        for (var zone = QVFacilityZone.Heat; zone <= QVFacilityZone.Water && lowestScore > 0; zone++)
        {
            var score = QVOrganism.ToleranceScore(species.toleranceForZone(zone), QVGame.Current.valueForZone(zone));
            if (score >= lowestScore) continue;

            worst = zone;
            lowestScore = score;
        }
        return (worst, lowestScore);
    }

    static HealthIssue CreateSupportIssue(QVOrganism species, double score)
    {
        var terrain = species.terrainType();
        var food = species.tier - 1;
        var (name, advice) = supportTexts[(int)terrain][(int)food];
        return Create(BiosphereTableViewController.IconOf(terrain, food), name, advice, Numbers.Format(score * 100));
    }

    static HealthIssue Create(string icon, string name, string advice, params ReadOnlySpan<string?> values) =>
        new(icon, QVLocalization.stringForKey(name), QVLocalization.stringForKey(advice, values));
}

/// <summary>Formats the health of a species, and chooses its color. All values are in percent.</summary>
static class Health
{
    public const double Threatened = 33, Healthy = 67;

    static readonly Color threatened = Color.FromBytes(255, 200, 96), endangered = Color.FromBytes(255, 112, 104);

    public static Color ColorOf(double health)
    {
        if (health >= Healthy) return QVConstants.QVParadiseGreen;
        return health >= Threatened ? threatened : endangered;
    }

    public static string Colored(string text, double health) => Label.Colored(text, ColorOf(health));

    public static string Format(double health) => Numbers.FormatPercent(health);
}
