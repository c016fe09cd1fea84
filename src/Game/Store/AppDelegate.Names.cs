namespace Verdanova.Game;

// What the player reads and sees of goods.
public sealed partial class AppDelegate
{
    /// <summary>Those of packs whose id has this in it. What stands further up comes first.</summary>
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

    /// <summary>The products in a pack, or for the store a text that names them.</summary>
    public static string DescriptionForPack(string productID, bool store)
    {
        var key = Array.Find(packs, pack => productID.Contains(pack.Id, StringComparison.Ordinal)).Contents;
        var contents = NXUtils.GetValue(VNRemoteResources.Instance.Store, key, "");
        return store ? Goods.FormatList(contents, contents.Count(',') > 2) : contents;
    }

    /// <summary>Each product of a list once, with how many there are of it.</summary>
    public static string DescriptionForPackContents(string packContents, bool insertNewline) => Goods.FormatList(packContents, insertNewline);
}
