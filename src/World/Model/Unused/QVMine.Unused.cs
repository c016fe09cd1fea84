namespace Verdanova.World;

public sealed partial class QVMine
{
    /// <summary>Extracts and sells ore. If nothing is left afterward, tells the player.</summary>
    public void incrementWithCount(int iterationCount)
    {
        SellOre(iterationCount);
        ExtractOre(iterationCount);
    }

    /// <summary>Returns how many kilograms the mine would yield per increment on the richest ground.</summary>
    public double levelModifier() => levelModifierForLevel(level);
}
