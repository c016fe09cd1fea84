namespace Verdanova.World;

/// <summary>
/// The six packs of premium points. During a sale, each is replaced by another pack, which the player can get a limited number of
/// times. The settings define the packs and the limits.
/// </summary>
public static class PointPacks
{
    public const int Count = 6;

    const string QVStoreSalePurchases = nameof(QVStoreSalePurchases), QVStoreCurrentSale = nameof(QVStoreCurrentSale);

    static SettingGroup Settings => VNRemoteResources.Instance.OrvexPoints;

    /// <summary>The ID of the current sale, or an empty string if there is none.</summary>
    static string Sale => Settings.Get<string>("op_promotion_id");

    /// <summary>Clears the list of packs that the player got on sale, if a different sale has begun.</summary>
    public static void RefreshSale()
    {
        if (QVArchiver.Exists(QVStoreSalePurchases) && QVArchiver.Load(QVStoreCurrentSale) == Sale) return;

        QVArchiver.Save([], QVStoreSalePurchases);
        QVArchiver.Save(Sale, QVStoreCurrentSale);
    }

    /// <param name="tier">From 1 to 6.</param>
    public static bool IsOnSale(int tier)
    {
        RefreshSale();
        if (Sale == "") return false;

        var timesSold = GetSoldPacks().Count(pack => pack == Settings.Get<string>($"op_{tier}_sale_sku"));
        return timesSold < Settings.Get<int>($"op_{tier}_sale_limit");
    }

    public static bool IsOnSale(string pack) =>
        Enumerable.Range(1, Count).Any(tier => Settings.Get<string>($"op_{tier}_sale_sku") == pack && IsOnSale(tier));

    public static void NoteSale(string pack) => QVArchiver.Save([.. GetSoldPacks(), pack], QVStoreSalePurchases);

    /// <summary>Returns how many premium points a pack contains, or 0 if there is no such pack.</summary>
    /// <param name="isSale">Whether to prefer the pack on sale, because the regular pack can have the same ID.</param>
    public static int AmountOf(string pack, bool isSale)
    {
        const string Regular = "", OnSale = "sale_";
        string[] kinds = isSale ? [OnSale, Regular] : [Regular, OnSale];
        foreach (var kind in kinds)
        {
            for (var tier = 1; tier <= Count; tier++)
            {
                if (Settings.Get<string>($"op_{tier}_{kind}sku") == pack) return Settings.Get<int>($"op_{tier}_{kind}amount");
            }
        }
        Log.Error($"Couldn't find amount for Product SKU: {pack}");
        return 0;
    }

    public static bool HasEverBought()
    {
        var purchases = QVArchiver.LoadList(QVConstants.QVPurchaseHistoryUDKey) ?? [];
        return purchases.Exists(static product => product.Contains("orvexpoint.", StringComparison.OrdinalIgnoreCase));
    }

    /// <summary>Returns the bonus for the player's first pack, or 0 if they already have one.</summary>
    public static int BonusFor(int amount)
    {
        if (HasEverBought()) return 0;

        var percent = Settings.Get<int>("first_purchase_bonus_percent");
        return (int)Numbers.Round(percent / 100f * amount);
    }

    static List<string> GetSoldPacks() => QVArchiver.LoadList(QVStoreSalePurchases) ?? [];
}
