namespace Verdanova.World;

// What all mines of a world have in common, how many there are, and which one is the lowest.
public sealed partial class QVGame
{
    /// <summary>How many kilograms a mine on the richest ground contains.</summary>
    internal double MaxKgPerMine => QVConstants.MaxKgPerMine * (difficulty == QVGameDifficulty.Beginner ? 3 : 1);

    /// <summary>Returns the price of a resource per kilogram, in thousands of credits.</summary>
    internal double GetPricePerKg(QVMineResource resource)
    {
        var difficultyFactor = difficulty == QVGameDifficulty.Beginner ? 2 : 1;
        return MineBoost * QVMine.valueForResource(resource) * difficultyFactor / QVMine.KgPerValue;
    }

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

    /// <summary>Extracts ore in all mines. Mines in which nothing is left are closed.</summary>
    void ExtractOre(int iterationCount)
    {
        foreach (var outpost in outposts)
        {
            foreach (var mine in outpost.modules)
                mine.ExtractOre(iterationCount);
        }
    }

    /// <inheritdoc cref="QVOutpost.LowestMineHeight"/>
    internal double LowestMineHeight =>
        outposts.Select(static outpost => outpost.LowestMineHeight).DefaultIfEmpty(double.MaxValue).Min();
}
