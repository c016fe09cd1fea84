namespace Verdanova.Game;

/// <summary>What species give to those that live on them, each kind to the next tier. All animals give the last one.</summary>
public enum Support { Micro, Plant, Animal }

// What a species needs from others, gets and gives.
public sealed partial class QVOrganism
{
    const float MostPredation = 0.75f;

    Stamp microSupportOfferedUpdated, plantSupportOfferedUpdated, animalSupportOfferedUpdated;

    static QVBiosphere Biosphere => QVGame.Current.biosphere;

    /// <summary>Microorganisms need nothing.</summary>
    bool Needs(Support kind) => (int)tier == (int)kind + 1;

    public double microSupportRequired() => SupportRequired(Support.Micro);
    public double plantSupportRequired() => SupportRequired(Support.Plant);
    public double animalSupportRequired() => SupportRequired(Support.Animal);

    public double SupportRequired(Support kind) => Needs(kind) ? effectForKey(Trait.SupportRequired, Nature?.SupportRequired ?? 0) : 0;

    // In full health.
    public double microSupportOfferedBase() => SupportOfferedBase(Support.Micro);
    public double plantSupportOfferedBase() => SupportOfferedBase(Support.Plant);
    public double animalSupportOfferedBase() => SupportOfferedBase(Support.Animal);

    double SupportOfferedBase(Support kind) =>
        Nature is { } nature && (int)nature.Type % 3 == (int)kind ? effectForKey(Trait.SupportOffered, nature.SupportOffered) : 0;

    // What the player does for or against it takes one to two minutes to get there.
    public double microSupportOffered() => Offered(Support.Micro, 60, ref microSupportOfferedCached, ref microSupportOfferedUpdated);
    public double plantSupportOffered() => Offered(Support.Plant, 90, ref plantSupportOfferedCached, ref plantSupportOfferedUpdated);
    public double animalSupportOffered() => Offered(Support.Animal, 120, ref animalSupportOfferedCached, ref animalSupportOfferedUpdated);

    double Offered(Support kind, int seconds, ref double cached, ref Stamp updated)
    {
        if (updated.Age > seconds) (cached, updated) = (SupportOfferedBase(kind) * (1 + conservation), Stamp.Now);
        return cached * currentHealth / 100;
    }

    public double SupportOffered(Support kind) => kind switch
    {
        Support.Micro => microSupportOffered(),
        Support.Plant => plantSupportOffered(),
        _ => animalSupportOffered(),
    };

    public double microSupportMet() => SupportMet(Support.Micro);
    public double plantSupportMet() => SupportMet(Support.Plant);
    public double animalSupportMet() => SupportMet(Support.Animal);

    /// <summary>Its share of what there is on its terrain, by its need, and at most twice that.</summary>
    double SupportMet(Support kind)
    {
        var required = SupportRequired(kind);
        if (required == 0) return 0;
        var (offered, needed) = (Biosphere.SupportOffered(terrainType(), kind), Biosphere.SupportRequired(terrainType(), kind));
        return MathF.Min((float)(2 * required), (float)(required / needed * offered));
    }

    /// <summary>1 with just enough, and up to 2. Microorganisms always have enough.</summary>
    public double totalSupportScore()
    {
        if (tier == QVOrganismTier.Micro) return 1;
        var kind = (Support)tier - 1;
        var score = SupportMet(kind) / SupportRequired(kind);
        return double.IsNaN(score) ? 0 : score; // where nothing is needed or nobody else needs the nothing that there is
    }

    /// <summary>On the hardest worlds it does well where few live on its kind, and badly where too many do.</summary>
    public double predationPenalty()
    {
        if (QVGame.Current.difficulty != QVGameDifficulty.Expert) return 0;
        var kind = (Support)Math.Min((int)tier, (int)Support.Animal);
        var (offered, needed) = (Biosphere.SupportOffered(terrainType(), kind), Biosphere.SupportRequired(terrainType(), kind));
        if (needed == 0) return MostPredation;
        if (offered == 0) return 0;
        return RKConstants.RKRoundByFactor((float)(RKConstants.RKMinMax(0, 2 - needed / offered, 2) - 1) * MostPredation, 0.01f);
    }
}
