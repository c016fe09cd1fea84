using System.Globalization;

namespace Verdanova.World;

// Nobody is charged here. So that there is still something to wait for, the store has one of what is used up for each player, or one
// in its time. Only the shelf counts: whatever else delivers the same may do so twice.
public static partial class Goods
{
    /// <summary>What was taken from there, and in which time. What is there only once stands in the history.</summary>
    const string QVStoreTimedPurchases = nameof(QVStoreTimedPurchases);

    /// <summary>By kind: whether there is one left. The number at the end of a pack's id may tell only what it cost once.</summary>
    static readonly Dictionary<string, Func<Product, bool>> single = new()
    {
        ["orvexpoint"] = static pack => IsNew(pack) || PointPacks.IsOnSale(pack.Id),
        ["pack.fastforward"] = IsNew,
        ["pack.starter"] = UpTo("starter_pack_purchase_limit"),
        ["pack.conspiracy"] = static pack => TimesSold(pack.Kind) == 0,
        ["pack.limitedtimeevent"] = UpTo("limited_time_event_pack_purchase_limit"),
    };

    /// <summary>By kind: what the present day or rotation is called. In the next one there is another.</summary>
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
    static List<string> TakenInTime => QVArchiver.LoadList(QVStoreTimedPurchases) ?? [];

    /// <summary>Whether the store has it for the player, still or again.</summary>
    public static bool IsAvailable(string product) => Find(product) is not var (_, item)
        || (timed.TryGetValue(item.Kind, out var time) ? !TakenInTime.Contains($"{product} {time()}")
            : !single.TryGetValue(item.Kind, out var isLeft) || isLeft(item));

    /// <summary>The player takes it, unless it has gone since he saw it.</summary>
    public static void DeliverIfAvailable(string product)
    {
        if (IsAvailable(product)) Deliver(product, isPurchase: true);
        IsNextPackOnSale = false;
    }

    /// <summary>How often the store has sold what has these words in its id. "orvexpoint.1" isn't in "orvexpoint.10".</summary>
    public static int TimesSold(string product) => History.Count(sold => $".{sold}.".Contains($".{product}.", StringComparison.Ordinal));

    static void RecordPurchase(string product)
    {
        QVArchiver.Save([.. History, product], QVConstants.QVPurchaseHistoryUDKey);
        if (Find(product) is var (_, item) && timed.TryGetValue(item.Kind, out var time))
            QVArchiver.Save([.. TakenInTime.Where(taken => !taken.StartsWith($"{product} ", StringComparison.Ordinal)), $"{product} {time()}"],
                QVStoreTimedPurchases);
        PointPacks.RefreshSale();
    }

    static bool IsNew(Product pack) => TimesSold(pack.Id) == 0;

    static Func<Product, bool> UpTo(string setting) =>
        pack => TimesSold(pack.Kind) < NXUtils.GetValue(VNRemoteResources.Instance.Store, setting, 1);
}
