namespace Verdanova.World;

// Counts the mines of all outposts, and finds the lowest one.
public sealed partial class QVGame
{
    /// <summary>Returns how many mines aren't depleted. <see cref="QVMineResource.Count"/> includes all resources.</summary>
    public int totalMines(QVMineResource mineType) => outposts.Sum(outpost => outpost.modules.Count(mine =>
        !mine.isDepleted && (mineType == QVMineResource.Count || mine.resourceID == mineType)));

    /// <inheritdoc cref="QVOutpost.LowestMine"/>
    internal double LowestMine => outposts.Select(static outpost => outpost.LowestMine).DefaultIfEmpty(double.MaxValue).Min();
}
