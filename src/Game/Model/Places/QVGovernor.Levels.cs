namespace Verdanova.Game;

// Cards make a governor better, once the player says so.
public sealed partial class QVGovernor
{
    /// <summary>As many cards each level needs.</summary>
    static readonly int[] thresholds = [1, 6, 16, 31, 56, 91, 136, 196, 271, 371];

    /// <summary>The level that the cards are enough for.</summary>
    public int CalculateLevel() => thresholds.Count(needed => needed <= shards);

    public bool CanBeUpgraded() => level < CalculateLevel();
}
