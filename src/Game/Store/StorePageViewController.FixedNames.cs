namespace Verdanova.Game;

// Old names for members of the store. Tests still use some of them.
public sealed partial class StorePageViewController
{
    public static List<QVDictionary> ContentArrayForIndex(int page) => LoadOffers((StorePage)page);

    public static void UpdateOPSaleTracking() => PointPacks.RefreshSale();

    /// <summary>Returns whether a pack of premium points is on sale. Packs are numbered from 1.</summary>
    public static bool IsEligibleForOPSaleDiscount(int tier) => PointPacks.IsOnSale(tier);

    public static bool HasEverBoughtOPYet() => PointPacks.HasEverBought();
}
