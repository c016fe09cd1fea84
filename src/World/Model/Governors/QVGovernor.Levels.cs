namespace Verdanova.World;

// Cards make a governor better, once the player says so.
public sealed partial class QVGovernor
{
    /// <param name="Shards">All the cards that lead there.</param>
    /// <param name="Boost">What a talent is worth that gives more.</param>
    /// <param name="Reduction">What is left of a cost.</param>
    /// <param name="Power">Takes the place of the boost for some minutes.</param>
    sealed record Rank(int Level, int Shards, float Boost, float Reduction, float Power, int Minutes);

    static readonly List<Rank> ranks = Table.Read<Rank>("GovernorLevels.txt");

    Rank CurrentRank => ranks[Math.Clamp(level, 0, ranks.Count - 1)];
    Rank? Next => level < ranks.Count - 1 ? ranks[Math.Max(0, level) + 1] : null;

    /// <summary>The level that the cards are enough for.</summary>
    public int CalculateLevel() => ranks.Count(rank => rank.Level > 0 && rank.Shards <= shards);

    /// <summary>There is a card. Whether the governor serves is another matter: that takes a level.</summary>
    public bool HasBeenUnlocked() => CalculateLevel() > 0;

    public bool CanBeUpgraded() => level < CalculateLevel();

    public int ShardsAboveThreshold() => shards - CurrentRank.Shards;

    /// <summary>-1 at the top.</summary>
    public int ShardsNeededForNextThreshold() => Next == null ? -1 : Next.Shards - CurrentRank.Shards;

    /// <summary>From 0 to 1, and 1 at the top.</summary>
    public float ProgressToNextLevel() =>
        Next == null ? 1 : Math.Clamp((float)ShardsAboveThreshold() / ShardsNeededForNextThreshold(), 0, 1);

    /// <summary>What a talent of this kind is worth while the governor does as always.</summary>
    float modifierForEffectType(QVGovernorEffect effect) =>
        effect == QVGovernorEffect.Reduction ? CurrentRank.Reduction : CurrentRank.Boost;
}
