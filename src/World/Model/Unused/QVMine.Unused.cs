namespace Verdanova.World;

public sealed partial class QVMine
{
    /// <summary>Extracts and sells ore. If nothing is left afterward, tells the player.</summary>
    public void incrementWithCount(int iterationCount)
    {
        SellOre(iterationCount);
        ExtractOre(iterationCount);
    }

    /// <summary>Returns the height above the sea, in centimeters. It is negative if the mine is under water.</summary>
    public double heightAboveSeaLevel() => heightAboveNadir() - World.seaLevel();

    /// <summary>Returns how many kilograms the mine would yield per increment on the richest ground.</summary>
    public double levelModifier() => levelModifierForLevel(level);
}
