namespace Verdanova.World;

// Fixed names of members that have a clearer name, too.
public sealed partial class QVOrganism
{
    /// <inheritdoc cref="ApplyGenes"/>
    public double effectForKey(Trait trait, double amount) => ApplyGenes(trait, amount);

    /// <inheritdoc cref="GetEffectAtFullHealth"/>
    public int staticEffectForKey(Trait trait) => GetEffectAtFullHealth(trait);
}
