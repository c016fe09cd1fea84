namespace Verdanova.Game;

// The offers on each page. An offer is a dictionary of texts, which StoreOffer reads.
public sealed partial class StorePageViewController
{
    /// <summary>The amounts of premium points that can be exchanged for credits. Credits are in thousands.</summary>
    static readonly (int Points, int Credits)[] exchanges = [(1, 100), (5, 1000), (20, 5000), (30, 10000)];

    /// <summary>
    /// The titles of the fast-forward packs, and the beginnings of their configuration keys. The key for the product ID ends with
    /// "_sku", and the one for the contents with "_items".
    /// </summary>
    static readonly (string Title, string Key)[] fastForwardPacks =
    [
        ("24 Hour Pack", "24_hour_fastforward_pack"),
        ("7 Day Pack", "7_day_fastforward_pack"),
        ("15 Day Pack", "15_day_fastforward_pack"),
        ("30 Day Pack", "30_day_fastforward_pack"),
    ];

    static SettingGroup Settings => VNRemoteResources.Instance.Store;

    /// <summary>
    /// Returns what a page offers now. Also updates the balances in the store's header, and tracks when the page with credits is
    /// shown.
    /// </summary>
    internal static List<QVDictionary> LoadOffers(StorePage page)
    {
        if (page == StorePage.Credits)
            PluginZephra.Data_Event("resources");
        var offers = GetOffers(page);
        Scenes.FindComponent<StorePageViewController>()?.UpdateOPCount();
        return offers;
    }

    static List<QVDictionary> GetOffers(StorePage page)
    {
        var offers = page switch
        {
            StorePage.Featured => GetFeaturedOffers(),
            StorePage.OrvexPoints => GetPointPackOffers(),
            StorePage.PlayableWorlds => GetWorldOffers(),
            StorePage.Credits => exchanges.Select(CreateExchangeOffer),
            StorePage.FastForward => fastForwardPacks.Select(CreateFastForwardOffer),
            StorePage.Governors => GetGovernorOffers(),
            StorePage.Discount => GetDailyPacks(),
            _ => GetRewardOffers(),
        };
        return [.. offers];
    }

    static IEnumerable<QVDictionary> GetFeaturedOffers()
    {
        var isSignalTowerOver = Device.Settings.GetString(Goods.SignalTower) == "false";
        if (!AppDelegate.HasPurchasedPlanet(Goods.SignalTower) || isSignalTowerOver)
        {
            yield return CreateProductOffer("com.corvane.verdanova.Planets.SignalTower", "Signal tower", "Reward description",
                "Signal tower unlocked", ("note", "Monthly card"));
        }

        // The starter pack is only offered during the first hours after the installation.
        var hours = Settings.Get<int>("starter_pack_window");
        var end = QVArchiver.firstInstalled().AddHours(hours);
        var isStarterPackOffered = end.TimeLeft(longest: 3600 * hours) > 0;
        if (isStarterPackOffered)
        {
            yield return CreatePackOffer("starter_pack_sku", "Starter Pack", "Bundle_Starter",
                ("countdown", Numbers.ToInvariantString(FileTime.FromDate(end))));
        }

        if (Settings.Get<bool>("daily_op_enabled"))
            yield return CreateDailyPointsOffer();
        if (!AppDelegate.hasBoughtAllPlanets())
            yield return CreateAllWorldsOffer(AppDelegate.nameForProductID("Planets.All"));
        yield return CreatePackOffer("conspiracy_pack_sku", "Conspiracy Pack", "Bundle_FlatPlanet");
    }

    static QVDictionary CreateDailyPointsOffer()
    {
        var daily = Settings.Get<int>("daily_op_amount");
        var bonus = Settings.Get<int>("daily_on_purchase_bonus");
        var days = Settings.Get<int>("daily_reward_number_of_days");
        var daysLeft = QVArchiver.DailyRewards().upcomingDeliveries.Count;

        var title = QVLocalization.stringForKey("%@ OP PER DAY", Numbers.Format(daily));
        var subtitle = QVLocalization.stringForKey("FOR %@ DAYS", Numbers.Format(days));
        var badge = bonus > 0 ? QVLocalization.stringForKey("+%@ OP NOW!", Numbers.ToInvariantString(bonus)) : null;
        var note = daysLeft > 0
            ? QVLocalization.stringForKey("%@ Days Remaining\nIn Current Boost", Numbers.ToInvariantString(daysLeft))
            : QVLocalization.stringForKey("%@ OP Total!", Numbers.ToInvariantString(bonus + daily * days));

        return CreateProductOffer(Settings.Get<string>("daily_op_sku"), title, subtitle, "Store_DailyOP", ("badge", badge),
            ("note", note));
    }

    static IEnumerable<QVDictionary> GetPointPackOffers()
    {
        for (var tier = 1; tier <= PointPacks.Count; tier++)
        {
            if (PointPackSetting<bool>(tier, "enabled"))
                yield return CreatePointPackOffer(tier);
        }
    }

    static QVDictionary CreatePointPackOffer(int tier)
    {
        var isOnSale = PointPacks.IsOnSale(tier);
        var prefix = isOnSale ? "sale_" : "";
        var amount = PointPackSetting<int>(tier, $"{prefix}amount");
        var product = PointPackSetting<string>(tier, $"{prefix}sku");
        var title = $"+{QVConstants.QVFormatOrvexPoints(amount)}";
        var badge = PointPacks.HasEverBought()
            ? QVLocalization.stringForKey(PointPackSetting<string>(tier, $"{prefix}flag"))
            : QVLocalization.stringForKey("First Purchase!\n+%@ OP", Numbers.Format(PointPacks.BonusFor(amount)));
        return CreateProductOffer(product, title, "Useable on Any World", $"OPTier_{tier - 1}",
            ("badge", badge != "" ? badge : null),
            ("opQuantity", Numbers.ToInvariantString(amount)),
            ("isPurchasingDiscountedOP", isOnSale ? "true" : null));
    }

    static T PointPackSetting<T>(int tier, string key) => VNRemoteResources.Instance.OrvexPoints.Get<T>($"op_{tier}_{key}");

    static QVDictionary CreateExchangeOffer((int Points, int Credits) exchange, int tier)
    {
        var title = $"+{QVConstants.QVFormatCurrency(exchange.Credits)}";
        var subtitle = $"{Numbers.ToInvariantString(exchange.Points)} OP";
        return CreateOffer("purchaseCredits", title, subtitle, $"CreditTier_{tier}",
            ("button", $"{Numbers.Format(exchange.Points)} OP"),
            ("OPCost", Numbers.ToInvariantString(exchange.Points)),
            ("creditAmount", Numbers.ToInvariantString(exchange.Credits)));
    }

    static QVDictionary CreateFastForwardOffer((string Title, string Key) pack, int tier)
    {
        var contents = AppDelegate.DescriptionForPackContents(Settings.Get<string>($"{pack.Key}_items"), insertNewline: true);
        return CreateOffer("productFastForwardHours", pack.Title, contents, $"FFTier_{tier}",
            ProductFields(Settings.Get<string>($"{pack.Key}_sku")));
    }

    static IEnumerable<QVDictionary> GetDailyPacks() =>
    [
        CreatePackOffer("starter_pack_dailybenefits", "Daily benefits", "oneYuan"),
        CreatePackOffer("starter_pack_yuan", "Daily gift pack", "oneYuan"),
        CreatePackOffer("starter_pack_threeyuan", "Daily gift pack", "threeyuan"),
        CreatePackOffer("starter_pack_sixyuan", "Daily gift pack", "OPTier_1",
            ("badge", QVLocalization.stringForKey("Multiple gift packs"))),
    ];

    static IEnumerable<QVDictionary> GetRewardOffers()
    {
        var points = Numbers.Format(SocialPage.Points);
        var subtitle = QVLocalization.stringForKey("+%@ Orvex Points", points);
        return SocialPage.Unvisited().Select(CreateRewardOffer);

        QVDictionary CreateRewardOffer(SocialPage page) => CreateOffer("link", page.Title, subtitle, page.Icon,
            ("note", page.Note),
            ("button", StoreOffer.FreeButton),
            ("url", page.Address),
            ("archiverKey", page.Taken),
            ("rewardOP", points));
    }

    /// <summary>Creates the offer of a pack that the configuration defines. The card lists its contents.</summary>
    static QVDictionary CreatePackOffer(string key, string title, string icon, params ReadOnlySpan<(string, string?)> more)
    {
        var product = Settings.Get<string>(key);
        return CreateProductOffer(product, title, AppDelegate.DescriptionForPack(product, store: true), icon, more);
    }

    /// <summary>Creates the offer of a product. The player gets it immediately, without a question.</summary>
    static QVDictionary CreateProductOffer(string id, string title, string subtitle, string icon,
        params ReadOnlySpan<(string, string?)> more) =>
        CreateOffer("product", title, subtitle, icon, [.. ProductFields(id), .. more]);

    /// <summary>
    /// Returns the fields that every product has. The card of a product stays in the store after the player has taken it.
    /// </summary>
    static (string, string?)[] ProductFields(string product) =>
    [
        ("button", Goods.IsAvailable(product) ? StoreOffer.FreeButton : StoreOffer.ReceivedButton),
        ("productID", product),
    ];

    /// <param name="more">Additional fields. Those without a value are left out.</param>
    static QVDictionary CreateOffer(string action, string title, string subtitle, string icon,
        params ReadOnlySpan<(string Key, string? Value)> more)
    {
        var offer = new QVDictionary("title", title);
        offer.Add("subtitle", subtitle);
        offer.Add("icon", icon);
        offer.Add("action", action);
        foreach (var (key, value) in more)
        {
            if (value != null)
                offer.Add(key, value);
        }
        return offer;
    }
}
