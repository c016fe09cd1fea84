namespace Verdanova.World;

// Counts the mines of all outposts, and finds the lowest one.
public sealed partial class QVGame
{
    /// <summary>Returns how many mines aren't depleted. <see cref="QVMineResource.Count"/> includes all resources.</summary>
    public int totalMines(QVMineResource mineType)
    {
        return outposts.Sum(outpost => outpost.modules.Count(IsIncluded));

        bool IsIncluded(QVMine mine)
        {
            var hasRightType = mineType == QVMineResource.Count || mine.resourceID == mineType;
            return hasRightType && !mine.isDepleted;
        }
    }

    /// <inheritdoc cref="QVOutpost.LowestMineHeight"/>
    internal double LowestMineHeight =>
        outposts.Select(static outpost => outpost.LowestMineHeight).DefaultIfEmpty(double.MaxValue).Min();
}
