namespace Verdanova.World;

public sealed partial class QVMine
{
    /// <summary>Kilograms per increment on the richest ground.</summary>
    public double levelModifier() => levelModifierForLevel(level);
}
