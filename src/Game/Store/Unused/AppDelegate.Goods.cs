namespace Verdanova.Game;

public sealed partial class AppDelegate
{
    public static void DeliverFastForwardHours(int amount, bool showPopup) => Goods.DeliverHours(amount, showPopup);
    public static void ChangeFastForwardHours(int amount) => Goods.DeliverHours(amount, false);
    public static void addPlanetsFromBundleAtIndex(QVWorldBundle bundle) => Goods.DeliverBundle(bundle);
    public static void addAllPlanets() => Goods.DeliverAllWorlds();

    public static Sprite? iconForProductID(string productID) =>
        Goods.IconOf(productID) is var icon and not "" ? Assets.Get<Sprite>(icon) : null;

    public static void ShowCountingPopup(string title, string baseText, double amount) =>
        Goods.ShowCounting(title, baseText, amount);
    public static void insufficientMoneyPopupWithSummaryAndIcon(string summary, string icon) =>
        Goods.ShowNotEnoughCredits(summary, icon);
}
