namespace Verdanova.Game;

public sealed partial class StorePageViewController
{
    public static int OPAmountForSku(string sku, bool isSaleSku) => PointPacks.AmountOf(sku, isSaleSku);
}
