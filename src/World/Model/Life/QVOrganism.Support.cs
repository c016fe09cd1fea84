namespace Verdanova.World;

/// <summary>
/// The kinds of support that species offer to those that feed on them. Each kind feeds the next tier, and all animals offer the
/// last kind.
/// </summary>
public enum Support { Micro, Plant, Animal }

// The support that a species needs, gets, and offers.
public sealed partial class QVOrganism
{
    const float MaxPredation = 0.75f;

    Stamp microSupportOfferedUpdated, plantSupportOfferedUpdated, animalSupportOfferedUpdated;

    QVBiosphere Biosphere => World.biosphere;

    /// <summary>
    /// Returns how much support of this kind the species needs. Each tier needs the kind that the tier before it offers.
    /// Microorganisms need none.
    /// </summary>
    public double SupportRequired(Support kind)
    {
        var isNeeded = (int)tier == (int)kind + 1;
        return isNeeded ? ApplyGenes(Trait.SupportRequired, KingdomTraits?.SupportRequired ?? 0) : 0;
    }

    /// <summary>
    /// Returns how much support of this kind the species offers at full health if the player neither protects nor culls it.
    /// </summary>
    public double SupportOfferedBase(Support kind)
    {
        if (KingdomTraits is not { } traits) return 0;

        var offeredKind = (Support)((int)traits.Type % KingdomsPerTerrain); // each kingdom on a terrain offers another kind
        return kind == offeredKind ? ApplyGenes(Trait.SupportOffered, traits.SupportOffered) : 0;
    }

    /// <summary>
    /// Returns how much support of this kind the species offers at its current health. If the player starts to protect or cull
    /// the species, it takes one to two minutes until the result changes.
    /// </summary>
    public double SupportOffered(Support kind) => SupportOffered(kind, Stamp.Now);

    internal double SupportOffered(Support kind, Stamp now) => SupportAtFullHealth(kind, now) * currentHealth / 100;

    /// <summary>
    /// Returns how much support of this kind the species would offer at full health. Cached for one to two minutes.
    /// </summary>
    internal double SupportAtFullHealth(Support kind, Stamp now) => kind switch
    {
        Support.Micro => GetCachedSupport(kind, now, maxAge: 60, ref microSupportOfferedCached, ref microSupportOfferedUpdated),
        Support.Plant => GetCachedSupport(kind, now, maxAge: 90, ref plantSupportOfferedCached, ref plantSupportOfferedUpdated),
        _ => GetCachedSupport(kind, now, maxAge: 120, ref animalSupportOfferedCached, ref animalSupportOfferedUpdated),
    };

    /// <param name="maxAge">The time after which the cached support is calculated again, in seconds.</param>
    double GetCachedSupport(Support kind, Stamp now, int maxAge, ref double cached, ref Stamp updated)
    {
        if (updated.AgeAt(now) > maxAge)
        {
            cached = SupportOfferedBase(kind) * (1 + conservation);
            updated = now;
        }
        return cached;
    }

    /// <summary>
    /// Returns how much support of this kind the species gets. All species on its terrain share the support in proportion to
    /// their needs, but get at most twice as much as they need.
    /// </summary>
    public double SupportReceived(Support kind)
    {
        var required = SupportRequired(kind);
        var offered = Biosphere.SupportOffered(terrainType(), kind);
        if (required == 0 || offered == 0) return 0;

        var share = required / GetTotalNeed(kind) * offered;
        return MathF.Min((float)(2 * required), (float)share);
    }

    /// <summary>
    /// Returns how much support of this kind all species on the terrain need. Includes this species even if the player is still
    /// designing it.
    /// </summary>
    double GetTotalNeed(Support kind) => Biosphere.SupportRequired(terrainType(), kind) + (IsDraft ? SupportRequired(kind) : 0);

    /// <summary>
    /// Returns the support that the species gets in relation to its needs: 1 if it is just enough, and 2 at most. Always 1 for
    /// microorganisms.
    /// </summary>
    public double totalSupportScore()
    {
        if (tier == QVOrganismTier.Micro) return 1;

        var kind = (Support)tier - 1;
        var required = SupportRequired(kind);
        return required == 0 ? 0 : SupportReceived(kind) / required;
    }

    /// <summary>
    /// Returns how predators affect the projected health. The result is positive if they need less support than all species like
    /// this one would offer together at full health, and negative if they need more. Always 0 below Expert difficulty.
    /// </summary>
    /// <remarks>
    /// The current health doesn't count. Otherwise, prey that offers slightly too little would get weaker, offer even less, and
    /// get weaker again. Within a day, this would destroy most of the life on worlds such as Earth.
    /// </remarks>
    public double predationPenalty()
    {
        if (World.difficulty != QVGameDifficulty.Expert) return 0;

        var offered = Biosphere.SupportAtFullHealth(terrainType(), OfferedSupport);
        if (IsDraft)
            offered += SupportAtFullHealth(OfferedSupport, Stamp.Now);
        var needed = GetTotalNeed(OfferedSupport);
        if (needed == 0) return MaxPredation;
        if (offered == 0) return 0;

        // The share of the support that predators leave, or a negative one for what they lack. From -1 to 1.
        var surplus = RKConstants.RKMinMax(0, 2 - needed / offered, 2) - 1;
        return RKConstants.RKRoundByFactor((float)surplus * MaxPredation, 0.01f);
    }

    /// <summary>The kind of support that the species offers.</summary>
    Support OfferedSupport => (Support)Math.Min((int)tier, (int)Support.Animal);
}
