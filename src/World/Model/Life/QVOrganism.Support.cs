namespace Verdanova.World;

/// <summary>What species give to those that live on them, each kind to the next tier. All animals give the last one.</summary>
public enum Support { Micro, Plant, Animal }

// What a species needs from others, gets and gives.
public sealed partial class QVOrganism
{
    const float MaxPredation = 0.75f;

    Stamp microSupportOfferedUpdated, plantSupportOfferedUpdated, animalSupportOfferedUpdated;

    static QVBiosphere Biosphere => QVGame.Current.biosphere;

    /// <summary>Each tier needs what the one before it gives; the first needs nothing.</summary>
    public double SupportRequired(Support kind) =>
        (int)tier == (int)kind + 1 ? effectForKey(Trait.SupportRequired, KingdomTraits?.SupportRequired ?? 0) : 0;

    /// <summary>In full health.</summary>
    public double SupportOfferedBase(Support kind) =>
        KingdomTraits is { } nature && (int)nature.Type % 3 == (int)kind ? effectForKey(Trait.SupportOffered, nature.SupportOffered) : 0;

    /// <summary>In its present health. What the player does for or against it shows after one to two minutes.</summary>
    public double SupportOffered(Support kind) => SupportOffered(kind, Stamp.Now);

    internal double SupportOffered(Support kind, Stamp now) => kind switch
    {
        Support.Micro => Offered(kind, now, 60, ref microSupportOfferedCached, ref microSupportOfferedUpdated),
        Support.Plant => Offered(kind, now, 90, ref plantSupportOfferedCached, ref plantSupportOfferedUpdated),
        _ => Offered(kind, now, 120, ref animalSupportOfferedCached, ref animalSupportOfferedUpdated),
    };

    double Offered(Support kind, Stamp now, int seconds, ref double cached, ref Stamp updated)
    {
        if (updated.AgeAt(now) > seconds) (cached, updated) = (SupportOfferedBase(kind) * (1 + conservation), now);
        return cached * currentHealth / 100;
    }

    /// <summary>Its share of what there is on its terrain, by its need, and at most twice that.</summary>
    public double SupportMet(Support kind)
    {
        var (required, offered) = (SupportRequired(kind), Biosphere.SupportOffered(terrainType(), kind));
        if (required == 0 || offered == 0) return 0;
        return MathF.Min((float)(2 * required), (float)(required / Needed(kind) * offered));
    }

    /// <summary>By all on its terrain. A design isn't among them yet, but will want its share, too.</summary>
    double Needed(Support kind) => Biosphere.SupportRequired(terrainType(), kind) + (IsDraft ? SupportRequired(kind) : 0);

    /// <summary>1 with just enough, and up to 2. Microorganisms always have enough.</summary>
    public double totalSupportScore()
    {
        if (tier == QVOrganismTier.Micro) return 1;
        var kind = (Support)tier - 1;
        return SupportRequired(kind) is not 0 and var required ? SupportMet(kind) / required : 0;
    }

    /// <summary>On the hardest worlds it does well where few live on its kind, and badly where too many do.</summary>
    public double predationPenalty() =>
        QVGame.Current.difficulty == QVGameDifficulty.Expert ? Predation(Biosphere.SupportOffered(terrainType(), Gives), Needed(Gives)) : 0;

    internal static double Predation(double offered, double needed) =>
        needed == 0 ? MaxPredation
        : offered == 0 ? 0
        : RKConstants.RKRoundByFactor((float)(RKConstants.RKMinMax(0, 2 - needed / offered, 2) - 1) * MaxPredation, 0.01f);

    /// <summary>All animals give the same.</summary>
    internal Support Gives => (Support)Math.Min((int)tier, (int)Support.Animal);
}
