namespace Verdanova.Game;

/// <summary>The store. Yet it is never shown, and offers nothing.</summary>
public sealed class StorePageViewController : Component
{
    const string QVStoreSalePurchases = nameof(QVStoreSalePurchases), QVStoreCurrentSale = nameof(QVStoreCurrentSale);

    public int selectedIndex;

    /// <summary>The offers of the page in view.</summary>
    public StorePageCollectionViewController? contentView;

    public IReadOnlyList<string> ContentArrayForIndex(int index) => [];

    public void UpdateOPCount() { }

    /// <summary>With another sale the packs of premium points that it offers are counted anew.</summary>
    public static void UpdateOPSaleTracking()
    {
        var sale = NXUtils.GetValue(VNRemoteResources.Instance.OrvexPoints, "op_promotion_id", "");
        if (QVArchiver.Exists(QVStoreSalePurchases) && QVArchiver.Load(QVStoreCurrentSale) == sale) return;
        QVArchiver.Save([], QVStoreSalePurchases);
        QVArchiver.Save(sale, QVStoreCurrentSale);
    }
}
