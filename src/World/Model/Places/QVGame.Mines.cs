namespace Verdanova.World;

// Mines, wherever they are.
public sealed partial class QVGame
{
    /// <summary>Those that work; <see cref="QVMineResource.Count"/> counts them all.</summary>
    public int totalMines(QVMineResource mineType) => outposts.Sum(outpost => outpost.modules.Count(mine =>
        !mine.isDepleted && (mineType == QVMineResource.Count || mine.resourceID == mineType)));

    /// <inheritdoc cref="QVOutpost.LowestMine"/>
    internal double LowestMine => outposts.Select(static outpost => outpost.LowestMine).DefaultIfEmpty(double.MaxValue).Min();
}
