using System.Globalization;

namespace Verdanova.World;

/// <summary>
/// Delivers products to the player. A product ID consists of a kind and an item or amount, such as "OP.5" or "governor.3.1". Most
/// IDs in the store have a prefix, as in "com.corvane.verdanova.pack.starter.4".
/// </summary>
public static partial class Goods
{
    const string ProductPrefix = "com.corvane.verdanova.";

    /// <param name="Detail">The part of the ID after the kind.</param>
    /// <param name="IsPurchase">Whether the product comes from the store, which records it.</param>
    /// <param name="IsTold">Whether to tell the player about the product. False if the caller does this.</param>
    /// <param name="World">The world that receives credits and culture points, or null for the world in play.</param>
    public readonly record struct Product(
        string Id, string Kind, string Detail, bool IsPurchase = false, bool IsTold = true, QVGame? World = null)
    {
        /// <summary>The amount after the kind, or null if there is anything but digits.</summary>
        public int? Amount =>
            int.TryParse(Detail, NumberStyles.None, CultureInfo.InvariantCulture, out var amount) ? amount : null;
    }

    /// <summary>
    /// A kind of product, with functions for its name and its icon, and a method that delivers it. Products with an empty name
    /// can't be delivered.
    /// </summary>
    public sealed record Kind(Func<Product, string> Name, Func<Product, string> Icon, Action<Product> Deliver)
    {
        public Kind(string name, string icon, Action<Product> deliver) : this(_ => QVLocalization.stringForKey(name), _ => icon,
            deliver)
        { }

        /// <summary>Creates a kind of product whose IDs end with an amount.</summary>
        public static Kind Counted(Func<int, string> getName, string icon, Action<int, Product> deliver)
        {
            return new(GetName, _ => icon, Deliver);

            string GetName(Product product) => product.Amount is { } amount ? getName(amount) : "";

            void Deliver(Product product)
            {
                if (product.Amount is { } amount)
                    deliver(amount, product);
            }
        }
    }

    static readonly Dictionary<string, Kind> kinds = new(StringComparer.OrdinalIgnoreCase)
    {
        ["OP"] = Kind.Counted(static points => QVConstants.QVFormatOrvexPoints(points), "Currency_OP",
            static (points, product) => DeliverPoints(points, product.IsPurchase, showPopup: product.IsTold)),
        ["credits"] = Kind.Counted(static credits => QVConstants.QVFormatCurrency(credits / 1000), "Currency_Credits",
            static (credits, product) => DeliverCredits(credits / 1000, product.IsTold, product.World)),
        ["fastforward"] = Kind.Counted(static hours => FormatCount(hours, "1 Fast-Forward Hour", "%@ Fast-Forward Hours"),
            "Currency_FastForward",
            static (hours, product) => DeliverHours(hours, product.IsTold)),
        ["culturepoints"] = Kind.Counted(static points => FormatCount(points, "1 Culture Point", "%@ Culture Points"),
            "Icon_Culture",
            static (points, product) => (product.World ?? QVGame.Current).cultureBonus += points),

        ["planets"] = new(static world => NameOfWorld(world.Detail), static world => IconOfWorld(world.Detail),
            static world => DeliverWorld(world.Detail)),
        ["planets.all"] = new("All-Access Pass", "Bundle_All", static _ => DeliverAllWorlds()),
        ["generator"] = new("Random Planet Generator", "Bundle_Random", static _ => DeliverGenerator()),
        ["mode"] = new("Flat Planet Mode", "Bundle_FlatPlanet", static _ => UnlockFlatPlanet()),

        ["pack.starter"] = new("Starter Pack", "Bundle_Starter", Items("starter_pack_items")),
        ["pack.conspiracy"] = new("Conspiracy Pack", "Bundle_FlatPlanet", Items("conspiracy_pack_items")),
        ["pack.limitedtimeevent"] = new("Limited Time Event", "Bundle_Starter", Items("limited_time_event_pack_items")),
        ["pack.dailybenefits"] = new("Daily benefits", "oneYuan", Items("starter_pack_dailybenefitssku", areSold: false)),
        ["pack.oneyuan.1"] = new("Daily gift pack", "oneYuan", Items("starter_pack_yuansku", areSold: false)),
        ["pack.threeyuan.1"] = new("Daily gift pack", "threeyuan", Items("starter_pack_threeyuansku", areSold: false)),
        ["pack.sixyuan.1"] = new("Daily gift pack", "OPTier_1", Items("starter_pack_sixyuansku", areSold: false)),
        ["pack.fastforward"] = new("Fast-Forward Pack", "Currency_FastForward", DeliverHourPack),
        ["orvexpoint"] = new(static pack => QVConstants.QVFormatOrvexPoints(PointPacks.AmountOf(pack.Id, false)),
            static _ => "Currency_OP", DeliverPointPack),
        ["dailyop"] = new(static _ => QVLocalization.stringForKey("%@ OP PER DAY", Numbers.Format(DailyPoints)),
            static _ => "Store_DailyOP", DeliverDailyPoints),

        // The screen that announces these cards also delivers them.
        ["pack.governors"] = new("Check in Sir", "governorsUI", static _ => { }),
        ["pack.governor.1"] = new("Bronze Governor Pack", "GovernorPack_1", Cards(1)),
        ["pack.governor.2"] = new("Silver Governor Pack", "GovernorPack_2", Cards(2)),
        ["pack.governor.3"] = new("Gold Governor Pack", "GovernorPack_3", Cards(3)),
        ["pack.usdgovernor"] = new(static _ => NameOfCards(Governors.usdGovernorType, DealCards),
            static _ => IconOfGovernor(Governors.usdGovernorType),
            static _ => Governors.Award(QVGovernor.GovernorForType(Governors.usdGovernorType), DealCards)),
    };

    static Goods()
    {
        foreach (var (bundle, (key, title)) in StartingWorlds.Bundles.Index())
            kinds[$"bundle.{key}"] = new(title, $"Bundle_{(QVWorldBundle)bundle}", _ => DeliverBundle((QVWorldBundle)bundle));
        foreach (var tier in Enum.GetValues<QVGovernorTier>()[..(int)QVGovernorTier.Count])
        {
            kinds[$"governorcards.{tier}"] =
                Kind.Counted(cards => FormatCount(cards, $"1 {tier} Governor Card", $"%@ {tier} Governor Cards"),
                    $"GovernorHex_{tier}", (cards, _) => Governors.AwardShards(tier, cards));
        }
        foreach (var type in Enum.GetValues<QVGovernorType>()[..(int)QVGovernorType.Count])
        {
            kinds[$"governor.{(int)type}"] = Kind.Counted(cards => NameOfCards(type, cards), IconOfGovernor(type),
                (cards, _) => Governors.Award(QVGovernor.GovernorForType(type), cards));
        }
    }

    static QVGovernorRoster Governors => QVArchiver.LoadAll().governorRoster;
    static SettingGroup Settings => VNRemoteResources.Instance.Store;

    /// <summary>The number of cards in the governor pack that is sold for money.</summary>
    static int DealCards => VNRemoteResources.Instance.Governors.Get<int>("usd_pack_card_count");

    /// <summary>
    /// Delivers one or more products, separated by commas, and saves all of them together. Unknown products are skipped.
    /// </summary>
    /// <param name="isPurchase">Whether the products come from the store, which records them.</param>
    /// <param name="isTold">Whether to tell the player about each product.</param>
    /// <param name="world">The world that receives credits and culture points, or null for the world in play.</param>
    public static void Deliver(string products, bool isPurchase = false, bool isTold = true, QVGame? world = null)
    {
        var receiver = world ?? QVGame.Current;
        receiver.SaveAfter(() =>
        {
            DeliverAll(products, receiver, isPurchase, isTold);
            Save(receiver);
        });
        if (Governors.RecentReceipts().Count > 0)
            Governors.ShowGovernorCardReceipts();
        if (isPurchase)
            NSNotificationCenter.postNotification(QVConstants.QVNotificationPurchaseComplete);
    }

    /// <summary>Returns the name of a product in the player's language, or an empty string if it can't be delivered.</summary>
    public static string NameOf(string product) => Find(product) is var (kind, item) ? kind.Name(item) : "";

    /// <summary>Returns the name of a product's sprite, or an empty string if it has none.</summary>
    public static string IconOf(string product) =>
        Find(product) is var (kind, item) && kind.Name(item) != "" ? kind.Icon(item) : "";

    /// <summary>Returns the names of products as text, such as "100 OP &amp; 5 Culture Points".</summary>
    /// <param name="isLong">Whether to break the line after the first two products if there are more.</param>
    public static string FormatList(string products, bool isLong = false)
    {
        var counts = products.Split(',', StringSplitOptions.TrimEntries).CountBy(static product => product);
        string[] names = [.. counts.Select(static product => FormatProduct(product.Key, product.Value))];
        if (names.Length < 2) return string.Concat(names);

        var separator = QVLocalization.ListSeparator;
        var key = names.Length == 2 ? "%@ & %@" : "%@, & %@";
        var list = QVLocalization.stringForKey(key, string.Join(separator, names[..^1]), names[^1]);
        if (!isLong || names.Length == 2) return list;

        // Break the line after the second product, and after the comma that may follow it.
        var lineEnd = $"{names[0]}{separator}{names[1]}".Length;
        if (list.AsSpan(lineEnd).StartsWith(separator.Trim()))
            lineEnd += separator.Trim().Length;
        return $"{list[..lineEnd]}\n{list[lineEnd..].TrimStart()}";
    }

    static string FormatProduct(string product, int count) =>
        count > 1 ? $"{NameOf(product)} x{Numbers.Format(count)}" : NameOf(product);

    static void DeliverAll(string products, QVGame? world, bool isPurchase, bool isTold = true)
    {
        var ids = Array.ConvertAll(
            products.Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries),
            static id => id == "Planets.AllAccess" ? $"{ProductPrefix}Planets.All" : id);
        // Premium points come first, because the message about them only appears if no other one is open.
        foreach (var product in ids.OrderByDescending(static id => id.StartsWith("OP.", StringComparison.OrdinalIgnoreCase)))
        {
            Ashgrove.Log($"Delivering: {product} (isPurchase: {isPurchase})");
            if (Find(product) is var (kind, item))
                kind.Deliver(item with { IsPurchase = isPurchase, IsTold = isTold, World = world });
        }
        if (isPurchase)
            Array.ForEach(ids, RecordPurchase);
    }

    /// <summary>
    /// Returns a product and its kind, or null if the kind is unknown. If several kinds match the beginning of the
    /// ID, the longest one counts.
    /// </summary>
    static (Kind Kind, Product Product)? Find(string id)
    {
        var name = id.StartsWith(ProductPrefix, StringComparison.Ordinal) ? id[ProductPrefix.Length..] : id;
        for (var end = name.Length; end > 0; end = name.LastIndexOf('.', end - 1))
        {
            if (kinds.TryGetValue(name[..end], out var kind)) return (kind, new(id, name[..end], name[end..].TrimStart('.')));
        }
        return null;
    }

    /// <summary>Returns an action that delivers the products listed in a setting.</summary>
    /// <param name="areSold">Whether the store records each of them.</param>
    static Action<Product> Items(string key, bool areSold = true) =>
        pack => DeliverAll(Settings.Get<string>(key), pack.World, areSold);

    static Action<Product> Cards(int pack) => _ => new CardPack(pack).OpenFor(Governors);

    static string NameOfCards(QVGovernorType governor, int cards)
    {
        var name = QVLocalization.stringForKey(QVGovernor.GovernorForType(governor).Name());
        if (cards == 1) return QVLocalization.stringForKey("1 card for %@", name);
        return QVLocalization.stringForKey("%@ cards for %@", Numbers.Format(cards), name);
    }

    static string IconOfGovernor(QVGovernorType governor) => $"Governor_{(int)governor}_Hex";

    public static string FormatCount(int amount, string one, string many) =>
        amount == 1 ? QVLocalization.stringForKey(one) : QVLocalization.stringForKey(many, Numbers.Format(amount));
}
