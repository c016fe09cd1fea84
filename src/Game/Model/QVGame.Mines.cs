namespace Verdanova.Game;

public sealed partial class QVGame
{
    public QVOutpost? randomOutpost() => outposts.RandomObject();

    /// <summary>One that works.</summary>
    public QVMine? randomMine() => outposts.shuffledArray()
        .SelectMany(outpost => outpost.modules.shuffledArray()).FirstOrDefault(mine => !mine.isDepleted);

    /// <summary>Those that work; <see cref="QVMineResource.Count"/> counts them all.</summary>
    public int totalMines(QVMineResource mineType) => outposts.Sum(outpost => outpost.modules.Count(mine =>
        !mine.isDepleted && (mineType == QVMineResource.Count || mine.resourceID == mineType)));

    public void clearMineValueCaches()
    {
        foreach (var outpost in outposts)
            foreach (var mine in outpost.modules) mine.clearValueCaches();
    }
}
