namespace Verdanova.Game;

// Delivers products. Goods does the work, because the model needs it, too.
public sealed partial class AppDelegate
{
    /// <summary>Whether the next pack of points to be delivered is the one that is on sale.</summary>
    public static bool isPurchasingDiscountedOP
    {
        get => Goods.IsNextPackOnSale;
        set => Goods.IsNextPackOnSale = value;
    }

    /// <summary>Opens the store on a page. If the store is already open, it only changes the page.</summary>
    public static void showStore(StorePage page)
    {
        if (Scenes.FindComponent<StorePageViewController>() is { } store)
        {
            store.setIndexForSegmentControl(page, store.segmentedControl);
        }
        else
        {
            presetButtonTag = (int)page;
            Scenes.Load(nameof(StorePageViewController));
        }
    }

    public static void deliverProduct(string productID, bool isPurchase) => Goods.Deliver(productID, isPurchase);

    public static void deliverCredits(double amount, bool showPopup) => Goods.DeliverCredits(amount, showPopup);

    public static void deliverOrvexPointsWasPurchase(int amount, bool wasPurchase, bool shouldGetFirstPurchaseBonus,
        bool wasFromAd, bool allowPopup) =>
        Goods.DeliverPoints(amount, wasPurchase, shouldGetFirstPurchaseBonus, wasFromAd, allowPopup);
}
