using System.Globalization;

namespace Verdanova.Game;

// Actions for in-app messages and for an offerwall. There is no service for either of them.
public sealed partial class AppDelegate
{
    static readonly Dictionary<string, StorePage> pagesOfMessages = new()
    {
        ["store_op"] = StorePage.OrvexPoints,
        ["store_credits"] = StorePage.Credits,
        ["store_playableworlds"] = StorePage.PlayableWorlds,
        ["store_rewards"] = StorePage.Rewards,
        ["store_featured"] = StorePage.Featured,
    };

    public static void addPlanet(string planetName) => addPlanetAndShowPopup(planetName, showPopup: true, alwaysShowPopup: false);

    /// <summary>Opens a page of the store. Returns whether there is such a page.</summary>
    public static bool OnGoToAction(string screenId)
    {
        var isKnown = pagesOfMessages.TryGetValue(screenId, out var page);
        if (isKnown)
            showStore(page);
        else
            Log.Warning($"GoToAction Failed, reason: incorrect screenId: {screenId}");
        return isKnown;
    }

    /// <summary>Gives the player a gift. Returns whether there is such a type of gift.</summary>
    /// <param name="itemCount">How much the player gets. Credits are in thousands.</param>
    public static bool OnGiftAction(string itemType, string itemName, int itemCount)
    {
        switch (itemType)
        {
            case "op": currentGame.changeOrvexPoints(itemCount); break;
            case "credits": currentGame.changeMoney(itemCount); break;
            case "planet": addPlanet(itemName); break;
            default:
                Log.Warning($"GiftAction Failed, reason: incorrect itemType: {itemType}");
                return false;
        }
        return true;
    }

    public static void OfferwallAvailable(bool isAvailable) => Log.Info($"[Ads] Offerwall available: {isAvailable}");
    public static void OfferwallOpened() => Log.Info("[Ads] Offerwall Opened");
    public static void OfferwallClosed() => Log.Info("[Ads] Offerwall Closed");
    public static void OnAdsOfferwallShowBtn() { }

    /// <summary>Delivers the points for an offer, and any points for earlier offers that haven't been delivered yet.</summary>
    public static void OfferwallAdCredited(IReadOnlyDictionary<string, string> credits)
    {
        Log.Info("[Ads] Offerwall ad credited");
        Deliver(Read("credits"), "Offerwall OP delivered");
        Deliver(Read("totalCredits") - QVArchiver.LoadInt(QVConstants.QVOfferwallTotal), "Missed inital Delivery");

        int Read(string key) =>
            int.TryParse(credits.GetValueOrDefault(key), CultureInfo.InvariantCulture, out var points) ? points : 0;

        static void Deliver(int points, string news)
        {
            if (points <= 0) return;
            Ashgrove.Log($"{news}: {points}");
            currentGame.SaveAfter(() =>
            {
                deliverOrvexPointsWasPurchase(
                    points, wasPurchase: true, shouldGetFirstPurchaseBonus: false, wasFromAd: false, allowPopup: true);
                QVArchiver.Save(QVArchiver.LoadInt(QVConstants.QVOfferwallTotal) + points, QVConstants.QVOfferwallTotal);
            });
            Scenes.FindComponent<StorePageViewController>()?.UpdateOPCount();
        }
    }
}
