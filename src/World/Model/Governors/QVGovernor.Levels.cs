namespace Verdanova.World;

// The levels of governors. Cards make a level available, and the player then decides when to upgrade the governor.
public sealed partial class QVGovernor
{
    /// <param name="Shards">The total number of cards that the level takes.</param>
    /// <param name="Boost">The factor for talents that increase a value.</param>
    /// <param name="Reduction">The factor for talents that reduce a cost or a time.</param>
    /// <param name="Power">The factor that replaces <paramref name="Boost"/> during a power boost.</param>
    /// <param name="Minutes">The duration of a power boost.</param>
    sealed record Rank(int Level, int Shards, float Boost, float Reduction, float Power, int Minutes);

    static readonly List<Rank> ranks = Table.Read<Rank>("GovernorLevels.txt");

    Rank CurrentRank => ranks[Math.Clamp(level, 0, ranks.Count - 1)];
    Rank? Next => level < ranks.Count - 1 ? ranks[Math.Max(0, level) + 1] : null;

    /// <summary>Returns the highest level for which the player has enough cards.</summary>
    public int CalculateLevel() => ranks.Count(rank => rank.Level > 0 && rank.Shards <= shards);

    /// <summary>
    /// Returns whether the player has any cards of this governor. The governor can only serve after being upgraded to level 1.
    /// </summary>
    public bool HasBeenUnlocked() => CalculateLevel() > 0;

    public bool CanBeUpgraded() => level < CalculateLevel();

    public int ShardsAboveThreshold() => shards - CurrentRank.Shards;

    /// <summary>Returns how many more cards the next level takes than the current one, or -1 at the highest level.</summary>
    public int ShardsNeededForNextThreshold() => Next == null ? -1 : Next.Shards - CurrentRank.Shards;

    /// <summary>Returns the progress toward the next level, from 0 to 1. At the highest level, it is 1.</summary>
    public float ProgressToNextLevel() =>
        Next == null ? 1 : Math.Clamp((float)ShardsAboveThreshold() / ShardsNeededForNextThreshold(), 0, 1);

    /// <summary>Returns the factor for a talent when there is no power boost.</summary>
    float modifierForEffectType(QVGovernorEffect effect) =>
        effect == QVGovernorEffect.Reduction ? CurrentRank.Reduction : CurrentRank.Boost;
}
