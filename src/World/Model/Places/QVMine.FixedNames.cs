namespace Verdanova.World;

// Fixed names of members that have a clearer name, too. They are about the world in play.
public sealed partial class QVMine
{
    /// <inheritdoc cref="QVGame.MaxKgPerMine"/>
    public static double maxKgPerMine() => QVGame.Current.MaxKgPerMine;

    /// <inheritdoc cref="QVGame.GetPricePerKg"/>
    public static double priceForResource(QVMineResource resource) => QVGame.Current.GetPricePerKg(resource);
}
