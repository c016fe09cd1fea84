namespace Verdanova.World;

// Fixed names of members that have a clearer name, too. They are about the world in play.
public sealed partial class QVMine
{
    /// <summary>Returns how many kilograms a mine on the richest ground contains.</summary>
    public static double maxKgPerMine() => QVGame.Current.MaxKgPerMine;

    /// <summary>Returns the price per kilogram, in thousands of credits.</summary>
    public static double priceForResource(QVMineResource resource) => QVGame.Current.GetPricePerKg(resource);
}
