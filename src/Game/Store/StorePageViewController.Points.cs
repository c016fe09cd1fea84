namespace Verdanova.Game;

// Packs of premium points, and their sales.
public sealed partial class StorePageViewController
{
    public static void UpdateOPSaleTracking() => PointPacks.RefreshSale();

    /// <summary>Returns whether a pack is on sale. Packs are numbered from 1.</summary>
    public static bool IsEligibleForOPSaleDiscount(int tier) => PointPacks.IsOnSale(tier);

    public static bool HasEverBoughtOPYet() => PointPacks.HasEverBought();
}
