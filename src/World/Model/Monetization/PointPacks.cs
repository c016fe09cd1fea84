namespace Verdanova.World;

/// <summary>The six packs of premium points. During a sale each is another one for a few times, as the settings say.</summary>
public static class PointPacks
{
    public const int Count = 6;

    const string QVStoreSalePurchases = nameof(QVStoreSalePurchases), QVStoreCurrentSale = nameof(QVStoreCurrentSale);

    /// <summary>None is "".</summary>
    static string Sale => Setting("op_promotion_id", "");

    /// <summary>With another sale its packs are counted anew.</summary>
    public static void RefreshSale()
    {
        if (QVArchiver.Exists(QVStoreSalePurchases) && QVArchiver.Load(QVStoreCurrentSale) == Sale) return;
        QVArchiver.Save([], QVStoreSalePurchases);
        QVArchiver.Save(Sale, QVStoreCurrentSale);
    }

    /// <param name="tier">From 1.</param>
    public static bool IsOnSale(int tier)
    {
        RefreshSale();
        return Sale != "" && Sold().Count(pack => pack == Setting($"op_{tier}_sale_sku", "")) < Setting($"op_{tier}_sale_limit", 0);
    }

    public static bool IsOnSale(string pack) =>
        Enumerable.Range(1, Count).Any(tier => Setting($"op_{tier}_sale_sku", "") == pack && IsOnSale(tier));

    public static void NoteSale(string pack) => QVArchiver.Save([.. Sold(), pack], QVStoreSalePurchases);

    /// <summary>The pack and the one of the sale may have the same id. 0 for one that isn't sold.</summary>
    public static int AmountOf(string pack, bool isSale)
    {
        foreach (var kind in isSale ? ["sale_", ""] : new[] { "", "sale_" })
            for (var tier = 1; tier <= Count; tier++)
                if (Setting($"op_{tier}_{kind}sku", "") == pack) return Setting($"op_{tier}_{kind}amount", 0);
        Log.Error($"Couldn't find amount for Product SKU: {pack}");
        return 0;
    }

    public static bool HasEverBought() =>
        QVArchiver.LoadList(QVConstants.QVPurchaseHistoryUDKey)?.Exists(sold => sold.Contains("orvexpoint.", StringComparison.OrdinalIgnoreCase)) == true;

    /// <summary>What the first pack brings beyond its amount.</summary>
    public static int BonusFor(int amount) =>
        HasEverBought() ? 0 : (int)Numbers.Round(Setting("first_purchase_bonus_percent", 0f) / 100 * amount);

    static List<string> Sold() => QVArchiver.LoadList(QVStoreSalePurchases) ?? [];

    static T Setting<T>(string key, T missing) => NXUtils.GetValue(VNRemoteResources.Instance.OrvexPoints, key, missing);
}
