namespace Verdanova.Game;

// The packs of premium points, and their sales.
public sealed partial class StorePageViewController
{
    public static void UpdateOPSaleTracking() => PointPacks.RefreshSale();

    /// <summary>Whether this pack, from 1, is offered as the one of the sale.</summary>
    public static bool IsEligibleForOPSaleDiscount(int tier) => PointPacks.IsOnSale(tier);

    public static bool HasEverBoughtOPYet() => PointPacks.HasEverBought();
}
