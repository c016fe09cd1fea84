namespace Verdanova.Game;

// What the player gets. Goods does it: it is known to the worlds, too.
public sealed partial class AppDelegate
{
    /// <summary>The next pack of points that is delivered is the one of the sale.</summary>
    public static bool isPurchasingDiscountedOP
    {
        get => Goods.IsNextPackOnSale;
        set => Goods.IsNextPackOnSale = value;
    }

    /// <summary>Opens it on this page, or turns to the page if it is open.</summary>
    public static void showStore(StorePage page)
    {
        if (Scenes.FindComponent<StorePageViewController>() is { } store) store.setIndexForSegmentControl(page, store.segmentedControl);
        else
        {
            presetButtonTag = (int)page;
            Scenes.Load(nameof(StorePageViewController));
        }
    }

    public static void deliverProduct(string productID, bool isPurchase) => Goods.Deliver(productID, isPurchase);

    public static void deliverCredits(double amount, bool showPopup) => Goods.DeliverCredits(amount, showPopup);

    public static void deliverOrvexPointsWasPurchase(int amount, bool wasPurchase, bool shouldGetFirstPurchaseBonus, bool wasFromAd,
        bool allowPopup) => Goods.DeliverPoints(amount, wasPurchase, shouldGetFirstPurchaseBonus, wasFromAd, allowPopup);
}
