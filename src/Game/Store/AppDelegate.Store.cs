namespace Verdanova.Game;

public sealed partial class AppDelegate
{
    public static void showStore(StorePage page) => throw new NotImplementedException();

    public static void deliverProduct(string productID, bool isPurchase)
    {
        if (isPurchase) throw new NotImplementedException();
        Goods.Deliver(productID);
    }

    public static string nameForProductID(string productID) => Goods.NameOf(productID);

    public static void deliverCredits(double amount, bool showPopup) => Goods.DeliverCredits(amount, showPopup);

    public static void DeliverFastForwardHours(int amount, bool showPopup) => Goods.DeliverHours(amount, showPopup);

    public static void deliverOrvexPointsWasPurchase(int amount, bool wasPurchase, bool shouldGetFirstPurchaseBonus, bool wasFromAd,
        bool allowPopup)
    {
        if (wasPurchase) throw new NotImplementedException();
        Goods.DeliverPoints(amount, wasFromAd, allowPopup);
    }

    public static void insufficientMoneyPopupWithSummaryAndIcon(string summary, string icon) => Goods.TellOfMissingCredits(summary, icon);
}
