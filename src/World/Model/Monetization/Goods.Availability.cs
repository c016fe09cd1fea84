using System.Globalization;

namespace Verdanova.World;

// Limits what players can get from the store. Nobody is charged, so there would otherwise be nothing left to wait for. Consumable
// products are available once, or once per day or rotation. Other sources of the same products have no such limits.
public static partial class Goods
{
    /// <summary>
    /// The key for products that are available once per day or rotation. Each entry ends with the day or rotation in which the
    /// player got the product. Products that are available only once are looked up in the purchase history.
    /// </summary>
    const string QVStoreTimedPurchases = nameof(QVStoreTimedPurchases);

    /// <summary>
    /// Whether a product is still available, for each kind that a player gets a limited number of times. Some kinds are counted
    /// as a whole, because the number at the end of an ID may only be a former price.
    /// </summary>
    static readonly Dictionary<string, Func<Product, bool>> limited = new()
    {
        ["orvexpoint"] = static pack => IsNew(pack) || PointPacks.IsOnSale(pack.Id),
        ["pack.fastforward"] = IsNew,
        ["pack.starter"] = UpTo("starter_pack_purchase_limit"),
        ["pack.conspiracy"] = static pack => TimesSold(pack.Kind) == 0,
        ["pack.limitedtimeevent"] = UpTo("limited_time_event_pack_purchase_limit"),
    };

    /// <summary>The current day or rotation, for each kind of product that is available once during that time.</summary>
    static readonly Dictionary<string, Func<string>> timed = new()
    {
        ["dailyop"] = Epoch.CurrentDateString,
        ["pack.dailybenefits"] = Epoch.CurrentDateString,
        ["pack.oneyuan.1"] = Epoch.CurrentDateString,
        ["pack.threeyuan.1"] = Epoch.CurrentDateString,
        ["pack.sixyuan.1"] = Epoch.CurrentDateString,
        ["pack.usdgovernor"] = static () => Governors.usdNextRotation.value.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture),
    };

    static List<string> History => QVArchiver.LoadList(QVConstants.QVPurchaseHistoryUDKey) ?? [];
    static List<string> TimedPurchases => QVArchiver.LoadList(QVStoreTimedPurchases) ?? [];

    /// <summary>Returns whether the player can get a product from the store now.</summary>
    public static bool IsAvailable(string product)
    {
        if (Find(product) is not var (_, item)) return true;
        if (timed.TryGetValue(item.Kind, out var getPeriod)) return !TimedPurchases.Contains($"{product} {getPeriod()}");
        return !limited.TryGetValue(item.Kind, out var isLeft) || isLeft(item);
    }

    /// <summary>Delivers a product from the store, unless it has become unavailable since the player saw it.</summary>
    public static void DeliverIfAvailable(string product)
    {
        if (IsAvailable(product))
            Deliver(product, isPurchase: true);
        IsNextPackOnSale = false;
    }

    /// <summary>
    /// Returns how often the store has delivered products with this text in their ID. Only whole parts count, so "orvexpoint.1"
    /// doesn't match "orvexpoint.10".
    /// </summary>
    public static int TimesSold(string product) =>
        History.Count(sold => $".{sold}.".Contains($".{product}.", StringComparison.Ordinal));

    static void RecordPurchase(string product)
    {
        QVArchiver.Save([.. History, product], QVConstants.QVPurchaseHistoryUDKey);
        if (Find(product) is var (_, item) && timed.TryGetValue(item.Kind, out var getPeriod))
        {
            var otherPurchases = TimedPurchases.Where(purchase => !purchase.StartsWith($"{product} ", StringComparison.Ordinal));
            QVArchiver.Save([.. otherPurchases, $"{product} {getPeriod()}"], QVStoreTimedPurchases);
        }
        PointPacks.RefreshSale();
    }

    static bool IsNew(Product pack) => TimesSold(pack.Id) == 0;

    static Func<Product, bool> UpTo(string setting) => pack => TimesSold(pack.Kind) < Settings.Get<int>(setting);
}
