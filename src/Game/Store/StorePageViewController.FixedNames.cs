namespace Verdanova.Game;

// Old names for members of the store. Some of them are still used by the start of the game and by tests.
public sealed partial class StorePageViewController
{
    public static List<QVDictionary> ContentArrayForIndex(int page) => LoadOffers((StorePage)page);

    public static void UpdateOPSaleTracking() => PointPacks.RefreshSale();

    /// <summary>Returns whether a pack of premium points is on sale. Packs are numbered from 1.</summary>
    public static bool IsEligibleForOPSaleDiscount(int tier) => PointPacks.IsOnSale(tier);

    public static bool HasEverBoughtOPYet() => PointPacks.HasEverBought();
}
