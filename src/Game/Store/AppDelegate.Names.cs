namespace Verdanova.Game;

// The names and contents of products, as the player sees them.
public sealed partial class AppDelegate
{
    /// <summary>The configuration keys for the contents of packs, by a part of the product ID. The first match counts.</summary>
    static readonly (string Id, string Contents)[] packs =
    [
        ("sixyuan", "starter_pack_sixyuansku"),
        ("dailybenefits", "starter_pack_dailybenefitssku"),
        ("threeyuan", "starter_pack_threeyuansku"),
        ("yuan", "starter_pack_yuansku"),
        ("starter", "starter_pack_items"),
        ("pack.limitedtimeevent", "limited_time_event_pack_items"),
        ("", "conspiracy_pack_items"),
    ];

    public static string nameForProductID(string productID) => Goods.NameOf(productID);

    /// <summary>Returns the product IDs in a pack or, for the store, a text that names them.</summary>
    public static string DescriptionForPack(string productID, bool store)
    {
        var pack = Array.Find(packs, pack => productID.Contains(pack.Id, StringComparison.Ordinal));
        var contents = VNRemoteResources.Instance.Store.Get<string>(pack.Contents);
        if (!store) return contents;

        var hasManyProducts = contents.Count(',') > 2;
        return Goods.FormatList(contents, isLong: hasManyProducts);
    }

    /// <summary>Returns a text that names the products in a list. Repeated products are named once, with their number.</summary>
    public static string DescriptionForPackContents(string packContents, bool insertNewline) =>
        Goods.FormatList(packContents, insertNewline);
}
