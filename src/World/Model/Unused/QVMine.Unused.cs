namespace Verdanova.World;

public sealed partial class QVMine
{
    /// <summary>Returns how many kilograms the mine would yield per increment on the richest ground.</summary>
    public double levelModifier() => levelModifierForLevel(level);
}
