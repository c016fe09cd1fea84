using System.Globalization;

namespace Verdanova.Game;

/// <summary>Reads an offer of the store: what its card shows, and what happens when the player takes it.</summary>
/// <param name="Fields">All values of the offer, as texts.</param>
readonly record struct StoreOffer(QVDictionary Fields)
{
    /// <summary>The text on the button of an offer that costs nothing.</summary>
    public const string FreeButton = "FREE";

    /// <summary>The text on the button of an offer that the player has already taken.</summary>
    public const string ReceivedButton = "Received";

    public string TitleKey => Fields.ValueForKey("title")!;
    public string Title => Translate("title");
    public string Subtitle => Translate("subtitle");
    public string Note => Translate("note");
    public string ButtonText => Translate("button");

    public bool HasNote => Fields.ContainsKey("note");

    /// <summary>
    /// Whether the button says that the offer is free. The price can't tell, because it is also 0 for products that the player
    /// has already taken.
    /// </summary>
    public bool IsFree => Fields.ValueForKey("button") == FreeButton;

    public bool IsReceived => Fields.ValueForKey("button") == ReceivedButton;

    /// <summary>The name of the picture.</summary>
    public string Icon => Fields.ValueForKey("icon")!;

    /// <summary>A message about the offer, or null if there is none.</summary>
    public string? Info => Fields.ValueForKey("info");

    /// <summary>The tier of the governor in the picture, or null if the offer isn't about a single governor.</summary>
    public string? GovernorTier => Fields.ValueForKey("governorTier");

    /// <summary>The time at which the offer ends, as a file time, or null if it doesn't.</summary>
    public long? End => Fields.ValueForKey("countdown")?.longValue();

    /// <summary>The text on the ribbon, or null if there is none. Free offers have no discounts.</summary>
    public string? Badge
    {
        get
        {
            var badge = Fields.ValueForKey("badge");
            var isUselessDiscount = IsFree && badge?.Contains('%') == true;
            return IsReceived || isUselessDiscount ? null : badge;
        }
    }

    /// <summary>The kind of offer, which decides what happens when the player takes it.</summary>
    public string? Action => Fields.ValueForKey("action");

    /// <summary>The price in premium points. 0 for products and links.</summary>
    public int Price => Fields.ValueForKey("OPCost").intValue();

    // Only for the actions "product" and "productFastForwardHours".
    public string ProductId => Fields.ValueForKey("productID")!;
    public bool IsPointSale => Fields.ContainsKey("isPurchasingDiscountedOP");

    // Only for the action "purchaseCredits".
    /// <summary>In thousands.</summary>
    public int Credits => Fields.ValueForKey("creditAmount").intValue();

    // Only for the action "governorPack".
    /// <summary>The type of the pack, which is its <see cref="CardPack.Number"/>.</summary>
    public int GovernorPackType => Fields.ValueForKey("packType").intValue();
    public bool IsFreeGovernorPack => Action == "governorPack" && IsFree;

    // Only for the action "link".
    public string Website => Fields.ValueForKey("url")!;

    /// <summary>The setting that is true after the player has visited the website.</summary>
    public string VisitedKey => Fields.ValueForKey("archiverKey")!;

    /// <summary>The premium points for visiting the website.</summary>
    public int PointsForVisit =>
        int.Parse(Fields.ValueForKey("rewardOP")!, NumberStyles.AllowThousands, QVLocalization.Culture);

    /// <summary>
    /// Returns a text of the offer in the player's language, or "" if there is none. Texts with values in them are already
    /// translated.
    /// </summary>
    string Translate(string key)
    {
        if (Fields.ValueForKey(key) is not { } text) return "";
        return LanguageTables.Has(text) ? QVLocalization.stringForKey(text) : text;
    }
}
