namespace Verdanova.Game;

public static class StorePageViewController
{
    const string QVStoreSalePurchases = nameof(QVStoreSalePurchases), QVStoreCurrentSale = nameof(QVStoreCurrentSale);

    /// <summary>With another sale the packs of premium points that it offers are counted anew.</summary>
    public static void UpdateOPSaleTracking()
    {
        var sale = NXUtils.GetValue(VNRemoteResources.Instance.OrvexPoints, "op_promotion_id", "");
        if (QVArchiver.Exists(QVStoreSalePurchases) && QVArchiver.Load(QVStoreCurrentSale) == sale) return;
        QVArchiver.Save([], QVStoreSalePurchases);
        QVArchiver.Save(sale, QVStoreCurrentSale);
    }
}
